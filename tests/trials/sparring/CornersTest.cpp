// What all enemies share (stuns, pushes, probes) is tried with each kind where room is short.
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/input/Input.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "story/DialogManager.h"
#include "trials/sparring/SparringRing.h"

namespace {

// Adds blocks to the ring, so that an enemy can be tried at a wall, a step or an edge. Places are
// given relative to the ring's middle and turned into the world's by Here. MeetAnew enters the
// ring again, so blocks are added after it, in every round.
class CornersTest : public SparringRing {
 protected:
  static constexpr float kBlock = 4;
  // Four units wide and as deep; its place is the left end of its surface.
  static void AddBlock(float x, float top) { Spawn<engine::Collider>("level/ground", {x, top}); }
  // Probes a hair's breadth at chest height, so that feet touching the floor don't count as being
  // inside it.
  static bool IsInside(const engine::Component& body) {
    constexpr float kChest = 0.7f;
    return bool(engine::Physics::Segment(body.Position() + glm::vec3(0, kChest, 0),
                                         body.Position() + glm::vec3(0, kChest + 0.01f, 0), Solid()));
  }
  // An enemy with a Controller is moved through its platform collider, any other by its position
  // alone. Both arrive slightly above the floor.
  static void Put(Enemy& enemy, glm::vec2 at) {
    constexpr float kAboveFloor = 0.05f;
    const glm::vec3 place = Here(at + glm::vec2(0, kAboveFloor));
    enemy.Controller ? enemy.Controller->SmartPlatformCollider()->TeleportTo(place) : enemy.SetPosition(place);
  }
  static engine::LayerMask Solid() { return engine::LayerMask::Named("Floor") | engine::LayerMask::Named("Wall"); }
};

// Stuns the enemy in each corner, finishes it with Interact, and checks that the player has
// control again and stands where he should. A kind without EntExecution passes at once.
TEST_P(CornersTest, IsFinishedWhereverItStands) {
  constexpr float kLedge = 4;
  const struct {
    const char* where;
    float enemy, player, height;  // beside the ring's middle
  } cases[] = {{"its back to the wall", 18.2f, 17, 0},        {"the player's back to the wall", 17.2f, 18.5f, 0},
               {"its back to a step", 9.4f, 8.2f, 0},         {"the player's back to a step", 8.4f, 9.5f, 0},
               {"its back to an edge", -8.6f, -7.4f, kLedge}, {"the player's back to an edge", -7.4f, -8.7f, kLedge}};
  for (const auto& it : cases) {
    SCOPED_TRACE(it.where);
    const engine::Ref<Enemy> enemy = MeetAnew();
    if (!enemy || !enemy->EntExecution) return;
    // This step reaches from 10 to 14 and is 1 high. The next block reaches from -9 to -5 and is 4
    // high, so an enemy at -8.6 has its back to the edge.
    AddBlock(10, 1);
    AddBlock(-9, kLedge);
    Zerizazu& player = *Core::Logic->Zerizazu;
    Fighter fighter;
    fighter.unkillable = true;
    player.Teleport(Here({it.player, it.height}));
    Put(*enemy, {it.enemy, it.height});
    fighter.RunFrames(10);
    Put(*enemy, {it.enemy, it.height});  // it may have begun to walk
    enemy->Damage({.DamageType = DamageType::Stunt, .DamageAmount = 1});
    ASSERT_TRUE(enemy->IsStunt);
    // Ten frames have passed since he was first placed, so he too is put back before the
    // execution.
    player.Teleport(Here({it.player, it.height}));
    fighter.RunFrames(30);
    engine::Input::Press(InputActions::Interact);
    fighter.RunFrames(2);
    engine::Input::ReleaseAll();
    // The Ref turns false once the enemy is gone, which is how the loops below notice it as well.
    EXPECT_TRUE(fighter.RunUntil([&] { return !enemy; }, 10));
    EXPECT_TRUE(fighter.RunUntil(&Fighter::HasControl, 2));
    fighter.RunFrames(30);
    EXPECT_FALSE(IsInside(player));
    // Whoever had dropped off the ledge would be at 0 instead of 4.
    EXPECT_NEAR(player.Position().y, Here({0, it.height}).y, 0.1f);
  }
}

// Each blow drives it outwards.
TEST_P(CornersTest, NoBlowDrivesItIntoAWallOrOffItsLedge) {
  constexpr float kLedge = 8;
  for (const bool ledge : {false, true}) {
    SCOPED_TRACE(ledge ? "at an edge" : "at a wall");
    const engine::Ref<Enemy> enemy = MeetAnew();
    if (!enemy) return;
    // A kind that lacks either part is tried at the wall only, and starts 1 above the floor there.
    const bool stands = enemy->Controller && enemy->EnemyFloorChecker;
    if (ledge && !stands) return;
    // Three columns of two blocks make a platform from -4 to 8, with its top at 8. The place at 7
    // is thus one unit from the edge, and 17.5 is one and a half from the wall.
    for (const float x : {-4.f, 0.f, 4.f})
      for (const float top : {kBlock, kLedge}) AddBlock(x, top);
    const float height = ledge ? kLedge : 0, place = ledge ? 7 : 17.5f;
    Zerizazu& player = *Core::Logic->Zerizazu;
    Fighter fighter;
    fighter.unkillable = true;
    Put(*enemy, {place, stands ? height : 1});
    player.Teleport(Here({place - 1.5f, height}));
    for (int blow = 0; blow < 12 && enemy && !enemy->Status.Dead; ++blow) {
      // He is set on its left before each blow, so that it is pushed to the right. The limit of 17
      // keeps him out of the wall when it stands beyond 18.5.
      player.Teleport({std::min(enemy->Position().x - 1.5f, Here({17, 0}).x), Here({0, height}).y});
      // Its life is refilled, or a weak one might die before the twelve blows are done.
      enemy->SetCurrentLife(enemy->Stats.Life.Base);
      // Blows 3, 7 and 11 meet an enemy that has just been parried.
      if (blow % 4 == 3) enemy->Parry();
      enemy->Damage(
          {.AttackingEntity = &player.Host(), .DamageType = DamageType::Heavy, .DamageAmount = 1, .Force = 2});
      for (int frame = 0; frame < 40 && enemy; ++frame) {
        fighter.Wait();
        if (!enemy) break;
        if (stands) ASSERT_LT(enemy->Position().x, Here({19.1f, 0}).x);
        // The top is at 8, so sinking below 7 counts as a fall.
        if (ledge) ASSERT_GT(enemy->Position().y, Here({0, kLedge - 1}).y) << "blow " << blow;
      }
    }
  }
}

// He stands between it and the edge.
TEST_P(CornersTest, NeverFallsOffItsLedge) {
  constexpr float kLedge = 8;
  for (const float side : {-1.f, 1.f}) {
    const engine::Ref<Enemy> enemy = MeetAnew();
    if (!enemy || !enemy->Controller || !enemy->EnemyFloorChecker) return;
    // Four columns this time, from -8 to 8, so that both edges are alike for the two sides.
    for (const float x : {-8.f, -4.f, 0.f, 4.f})
      for (const float top : {kBlock, kLedge}) AddBlock(x, top);
    Fighter fighter;
    fighter.unkillable = true;
    Put(*enemy, {2 * side, kLedge});
    for (int frame = 0; frame < 20 * 60 && enemy && !enemy->Status.Dead; ++frame) {
      // He changes between 7, one unit from the edge, at frames 0, 480 and 960, and 5 at frames
      // 240 and 720.
      if (frame % 240 == 0) Core::Logic->Zerizazu->Teleport(Here({(frame % 480 ? 5 : 7) * side, kLedge}));
      fighter.Wait();
      if (enemy) ASSERT_GT(enemy->Position().y, Here({0, kLedge - 1}).y) << "frame " << frame << ", side " << side;
    }
  }
}

// A leap, or his own step, may bring it there.
TEST_P(CornersTest, IsPushedOutOfThePlayer) {
  constexpr int kAgain = 150;  // frames
  constexpr float kInside = 0.6f;
  for (const auto& [where, x] : {std::pair{"on the floor", 4.f}, {"at a wall", 18.4f}, {"at a step", 9.5f}}) {
    SCOPED_TRACE(where);
    const engine::Ref<Enemy> enemy = MeetAnew();
    if (!enemy || !enemy->EnemyBumper || !enemy->Controller) return;
    AddBlock(10, 1);
    Zerizazu& player = *Core::Logic->Zerizazu;
    Fighter fighter;
    fighter.unkillable = true;
    int inside = 0;  // frames, without a pause
    for (int frame = 0; frame < 4 * kAgain && enemy && !enemy->Status.Dead; ++frame) {
      if (frame % kAgain == 0) {
        Put(*enemy, {x, 0});
        // The two are set 0.1 apart, he on its left at frames 0 and 300 and on its right at 150
        // and 450.
        player.Teleport(Here({x + (frame % (2 * kAgain) ? 0.1f : -0.1f), 0}));
      }
      fighter.Wait();
      if (!enemy) break;
      const glm::vec2 away = glm::abs(glm::vec2(enemy->Position() - player.Position()));
      const bool meet = player.Status.IsGrounded && enemy->DamageArea->DamageAreaCollider()->Enabled();
      // Any frame in which they are apart, he is hurt or off the ground, or its damage area is off
      // starts the count again. Only 150 such frames in a row fail.
      inside = meet && !player.Status.IsHurt && away.x < kInside && away.y < kInside ? inside + 1 : 0;
      ASSERT_LT(inside, kAgain);
    }
  }
}

// What it has begun may end, a volley too.
TEST_P(CornersTest, BeginsNoAttackOnADeadPlayerNorOnOneWhoTalks) {
  constexpr int kReaction = 60, kPeace = 5 * 60, kSoon = 50 * 60;  // frames
  for (const bool talks : {true, false}) {
    SCOPED_TRACE(talks ? "talks" : "dead");
    const engine::Ref<Enemy> enemy = MeetAnew();
    if (!enemy) return;
    // It faces left and he stands two units to its left, so it has him before it when the peace
    // begins.
    enemy->SetOrientation(EntityOrientation::Left, true, true);
    Zerizazu& player = *Core::Logic->Zerizazu;
    player.Teleport({enemy->Position().x - 2, Here().y});
    RunFrames(60);
    talks ? void(Core::Dialog->StartConversation("DLG_1490")) : player.Kill();
    RunFrames(kReaction);
    // They start as true so that what is already under way isn't taken for a beginning. Only a
    // change from false to true fails: true, true, false, true fails at the fourth frame.
    bool attacked = true, chased = true, struck = true;
    for (int frame = 0; frame < kPeace && enemy; ++frame, RunFrames(1)) {
      // The name of the animation's state is a second sign of a strike, beside IsAttacking.
      const bool strikes = enemy->Animator && enemy->Animator->State().id.Text().find("Attack") != std::string::npos;
      EXPECT_FALSE(!std::exchange(attacked, enemy->IsAttacking) && enemy->IsAttacking) << "frame " << frame;
      EXPECT_FALSE(!std::exchange(chased, enemy->IsChasing) && enemy->IsChasing) << "frame " << frame;
      EXPECT_FALSE(!std::exchange(struck, strikes) && strikes) << "frame " << frame;
    }
    // Only the round with the talk goes on: once the dialog ends, the enemy has to wound him
    // within 3000 frames, unless it dies or its row excuses it.
    if (!talks) continue;
    Core::Dialog->EndDialog();
    const engine::Json row = Row();
    if (row.value("harmless", false) || row.contains("spares")) continue;
    Fighter fighter;
    fighter.unkillable = true;
    for (int frame = 0; frame < kSoon && enemy && !enemy->Status.Dead && fighter.wounds == 0; ++frame) {
      if (frame % 240 == 0) player.Teleport({enemy->Position().x - 2, Here().y});
      fighter.Wait();
    }
    EXPECT_TRUE(!enemy || enemy->Status.Dead || fighter.wounds > 0) << "it has forgotten him";
  }
  // This relies on the round in which he is killed being the last.
  EXPECT_TRUE(ComesBackAtAKey());
}

// Every kind runs every test; one that lacks the parts a test needs returns early and counts as
// passed.
INSTANTIATE_TEST_SUITE_P(Kind, CornersTest, testing::ValuesIn(SparringRing::Kinds()), RowName);

}  // namespace
