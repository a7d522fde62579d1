/*
 * Plays the snake's fight in its room with simulated buttons and counted frames, then checks
 * wounds, life, places and boss state. The fixture stretches the pauses between actions so far
 * that, after its opening bite, the boss idles and the tests launch attacks themselves. Typically
 * a test sets the player at an offset from the first back segment, which also clears earlier
 * wounds, launches an attack, runs until the boss waits again and reads what was noted. The right
 * head comes out after a drop in life and a bite, so tests of both heads begin with the left.
 */
#include "bosses/RoomFight.h"
#include "bosses/kinds/snake/Snake.h"
#include "bosses/kinds/snake/SnakeBehaviour.h"
#include "bosses/kinds/snake/SnakeStages.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/sound/EventEmitter.h"
#include "engine/sound/Sounds.h"
#include "inventory/InventoryManager.h"
#include "player/ZerizazuDamageArea.h"
#include "projectiles/HomingProjectile.h"

namespace SnakeTests {
using enum SNAKE_ATTACKS;
using Stages = SnakeSegmentsMovementController::STAGES;

class SnakeTest : public RoomFight {
 protected:
  SnakeTest() {
    WalkInto("D05Z01S05");
    snake = boss->Get<Snake>();
    brain = snake->Behaviour;
    // Minimum and maximum are both 1000, so the pause is not random and outlasts a test. The
    // current set is assigned after this loop to get the long pause too; a test that wants the
    // boss to go on by itself shortens it there.
    for (auto& parameters : brain->AllFightParameters) parameters.MinMaxWaitingTimeBetweenActions = glm::vec2(1000);
    brain->currentFightParameters = brain->AllFightParameters[0];
    brain->OnAttackStarts.Add(&fighter, [this](std::string_view name) { attacks.emplace_back(name); });
  }

  Stages Stage() const { return snake->SnakeSegmentsMovementController->CurrentStage; }
  // Origin of the offsets in these tests. It rises with the snake during a climb, so read it anew
  // instead of keeping it.
  glm::vec2 Back() const { return snake->SnakeSegments[0]->Position(); }
  bool Rests() const { return brain->CurrentStage() == BossBrain::Stage::Waiting; }
  // Buttons go up first, as a held one could keep the player from Idle. Waiting until he is no
  // longer Unattacable keeps the after-effect of one wound from hiding the next, and clearing the
  // wounds last drops those taken during the wait.
  void StandOnBack(float x, EntityOrientation facing = EntityOrientation::Left) {
    engine::Input::ReleaseAll();
    fighter.RunUntil([] { return Player().Animator->IsName("Idle") && !Player().Status.Unattacable; });
    Player().Teleport(Back() + glm::vec2(x, 0));
    Player().SetOrientation(facing);
    wounds.clear();
  }
  void Play(SNAKE_ATTACKS attack) {
    brain->LaunchAction(attack);
    ASSERT_TRUE(fighter.RunUntil([&] { return Rests(); }, 25));
  }
  // The life must drop before the bite is played: the heads are checked once that bite has run its
  // course.
  void ChangeHeads() {
    LeaveLife(0.6f);
    Play(CHARGED_BITE);
    ASSERT_TRUE(snake->IsRightHeadVisible() && !snake->IsLeftHeadVisible());
  }
  // Sends a list of one attack through the brain's filter: if it is kept the count is 1, if it is
  // taken out 0.
  bool MayFollow(SNAKE_ATTACKS attack) const {
    return std::ranges::count(brain->GetFilteredAttacks({int(attack)}), int(attack));
  }
  bool StrokeWounds() {
    const float life = snake->CurrentLife();
    Press(InputActions::Attack);
    fighter.RunFrames(25);
    return snake->CurrentLife() < life;
  }

  // Tests false once the boss object is gone, which the execution test relies on.
  engine::Ref<Snake> snake;
  engine::Ref<SnakeBehaviour> brain;
  std::vector<std::string> attacks;
};

TEST_F(SnakeTest, OpensWithItsBiteAndIsHurtOnlyAtItsTongueWhileItsClosedHeadRings) {
  const auto rings = [] { return engine::Sounds::Played("event:/SFX/Zerizazu/Attack/StrikeIron").size(); };
  // The boss may also be waiting before its first attack, so a started attack is required as well
  // as rest.
  ASSERT_TRUE(fighter.RunUntil([&] { return !attacks.empty() && Rests(); }, 25));
  EXPECT_EQ(attacks, std::vector<std::string>{"CHARGED_BITE"});
  for (const float side : {-1.f, 1.f}) {
    SCOPED_TRACE(side);
    if (side > 0) ChangeHeads();
    StandOnBack(3.8f * side, side < 0 ? EntityOrientation::Left : EntityOrientation::Right);
    bool guarded = false;
    snake->OnHitGuarded.Add(&fighter, [&](const Hit&) { guarded = true; });
    fighter.RunFrames(30);
    // Rings are compared with this count, so earlier ones do not matter. The guarded stroke adds
    // one; the strokes into the open mouth must leave it at that.
    const size_t before = rings();
    const float fervour = Player().Stats.Fervour.Current();
    EXPECT_FALSE(StrokeWounds());
    EXPECT_TRUE(guarded);
    EXPECT_EQ(rings(), before + 1);
    EXPECT_EQ(Player().Stats.Fervour.Current(), fervour);
    // The frames are the moments at which the mouth stands open: 30 into the beam, 100 into the
    // bite. They must follow a change in the timing of either attack.
    for (const auto& [attack, frames] : {std::pair(TAIL_BEAM, 30), std::pair(CHARGED_BITE, 100)}) {
      brain->LaunchAction(attack);
      fighter.RunFrames(frames);
      EXPECT_TRUE(StrokeWounds());
      EXPECT_EQ(rings(), before + 1) << "an open mouth rings";
      ASSERT_TRUE(fighter.RunUntil([&] { return Rests(); }));
    }
  }
}

TEST_F(SnakeTest, ItsOpenMouthHurtsNobodyBeforeItLungesAndAGlintWarnsOfThat) {
  ASSERT_TRUE(fighter.RunUntil([&] { return !attacks.empty() && Rests(); }, 25));
  for (const float side : {-1.f, 1.f}) {
    SCOPED_TRACE(side);
    if (side > 0) ChangeHeads();
    const engine::Object& head = side < 0 ? *snake->HeadLeft : *snake->HeadRight;
    StandOnBack(6.5f * side);
    brain->LaunchAction(CHARGED_BITE);
    // The sign makes forward positive for both heads: the left one going from x -10 to -9.96 and
    // the right one from 10 to 9.96 both give 0.04.
    float before = -side * head.Position().x, fastest = 0;  // units that the head comes forward in a frame
    int warnedFor = 0;
    ASSERT_TRUE(fighter.RunUntil(
        [&] {
          const float at = -side * head.Position().x;
          fastest = std::max(fastest, at - std::exchange(before, at));
          const engine::Object* glint = engine::Scene::FindNamed("glint-red");
          // Adds 0 until the glint is first seen and 1 from then on, even if it has gone out. Seen
          // first at check 40 with the wound at check 75, it gives 36, within the 25 to 59
          // accepted below.
          warnedFor += warnedFor || (glint && glint->Active());
          return !wounds.empty();
        },
        5));
    EXPECT_GT(fastest, 0.03f);
    EXPECT_GT(warnedFor, 24);
    EXPECT_LT(warnedFor, 60);
    ASSERT_TRUE(fighter.RunUntil([&] { return Rests(); }, 25));
  }
}

TEST_F(SnakeTest, EachAttackHurtsWhoStandsStill) {
  // The number is the distance from the first back segment, on the side away from the visible
  // head.
  const std::pair<SNAKE_ATTACKS, float> rows[] = {
      {CHARGED_BITE, 0}, {SCALES_SPIKES, 0},         {CHAINED_LIGHTNING, 4}, {SEEKING_CHAINED_LIGHTNING, 2},
      {TAIL_ORBS, 0},    {BIG_CHAINED_LIGHTNING, 6}, {TAIL_BEAM, 0}};
  for (const float side : {1.f, -1.f}) {
    // ChangeHeads sets the life itself, so the other value has to come after it.
    if (side < 0) ChangeHeads(), LeaveLife(1);
    for (const auto& [attack, x] : rows) {
      StandOnBack(x * side);
      Play(attack);
      // Harm may still arrive when the boss is already back at rest.
      fighter.RunFrames(60);
      EXPECT_FALSE(wounds.empty()) << engine::NameOf(attack) << " " << side;
    }
  }
}

TEST_F(SnakeTest, TheBiteIsOutrunTheSpikesAreJumpedAndTheTailSheltersFromItsBeam) {
  // Same attacks as in the test above, at places out of reach: the bite hurts at 0 but not at 8,
  // the lightning at 4 but not at 1.5.
  for (const auto& [attack, x] : {std::pair{CHARGED_BITE, 8.f}, {CHAINED_LIGHTNING, 1.5f}, {TAIL_BEAM, 7.2f}}) {
    StandOnBack(x);
    Play(attack);
    EXPECT_TRUE(wounds.empty()) << engine::NameOf(attack);
  }
  StandOnBack(0);
  brain->LaunchAction(SCALES_SPIKES);
  fighter.RunFrames(85);
  engine::Input::Press(InputActions::Jump);
  ASSERT_TRUE(fighter.RunUntil([&] { return Rests(); }));
  EXPECT_TRUE(wounds.empty());
}

TEST_F(SnakeTest, TheLaterLightningStrikesToItsLastFlameAndLeavesASafePlace) {
  struct Row {
    SNAKE_PHASE phase;
    SNAKE_ATTACKS attack;
    float struck, safe;
  };
  for (const Row& row : {Row{SNAKE_PHASE::SECOND, CHAINED_LIGHTNING, -1, -3.8f},
                         {SNAKE_PHASE::THIRD, CHAINED_LIGHTNING, 7, 0.5f},
                         {SNAKE_PHASE::THIRD, SEEKING_CHAINED_LIGHTNING, 0, 3}}) {
    // Sets the phase directly, with no wound or climb, so the lightning is tried on the lowest
    // level.
    brain->currentFightParameters.Phase = row.phase;
    for (const float x : {row.struck, row.safe}) {
      // The attack starts with the player at 0 in both runs, and he is moved two frames later. So
      // the struck and the safe place are tried against the same opening.
      StandOnBack(0);
      brain->LaunchAction(row.attack);
      fighter.RunFrames(2);
      StandOnBack(x);
      ASSERT_TRUE(fighter.RunUntil([&] { return Rests(); }));
      EXPECT_EQ(wounds.empty(), x == row.safe) << engine::NameOf(row.phase) << " " << x;
    }
  }
}

TEST_F(SnakeTest, DashesLeadThroughTheOrbs) {
  StandOnBack(-2, EntityOrientation::Right);
  brain->LaunchAction(TAIL_ORBS);
  const auto isNear = [](const HomingProjectile* orb) {
    // Measured from a point one unit above the player's position, which lies at his feet.
    return glm::distance(glm::vec2(orb->Position()), glm::vec2(Player().Position()) + glm::vec2(0, 1)) < 2;
  };
  // Runs 420 frames whatever the boss does, so orbs that outlive the attack count too.
  for (int frame = 0; frame < 7 * 60; ++frame) {
    if (std::ranges::any_of(engine::Scene::FindAll<HomingProjectile>(), isNear)) Press(InputActions::Dash);
    fighter.RunFrames(1);
  }
  EXPECT_TRUE(wounds.empty());
}

TEST_F(SnakeTest, ItsBackCarriesThePlayerUpWhateverHeDoesAndAClimbAtTheTopEnds) {
  // The third climb starts at the top and must leave the stage at STAGE_TWO.
  for (const Stages next : {Stages::STAGE_ONE, Stages::STAGE_TWO, Stages::STAGE_TWO}) {
    brain->LaunchAction(GO_UP);
    for (int frame = 0; !Rests(); ++frame) {
      ASSERT_LT(frame, 600);
      engine::Input::SetAxis(InputActions::Move_Horizontal, next == Stages::STAGE_ONE ? 1 : -1);
      // Jump is held for frames 0 to 24 of every 50 and let go for 25 to 49, so he keeps leaving
      // the back.
      frame % 50 < 25 ? engine::Input::Press(InputActions::Jump) : engine::Input::Release(InputActions::Jump);
      fighter.RunFrames(1);
    }
    engine::Input::ReleaseAll();
    ASSERT_TRUE(fighter.RunUntil([] { return Player().Status.IsGrounded; }, 2));
    EXPECT_EQ(Stage(), next);
    EXPECT_NEAR(Player().Position().y, Back().y, 0.1f);
    EXPECT_LT(std::abs(Player().Position().x - Back().x), 9);
    EXPECT_EQ(brain->WindAtTheTopActivated, next == Stages::STAGE_TWO);
    EXPECT_FALSE(MayFollow(SEEKING_CHAINED_LIGHTNING));
    Play(TAIL_ORBS);
    EXPECT_TRUE(snake->IsLeftHeadVisible());
  }
}

TEST_F(SnakeTest, WhoDashesAtAWallInAClimbAndTurnsIsNotPushedIntoIt) {
  ASSERT_TRUE(fighter.RunUntil([&] { return !attacks.empty() && Rests(); }, 25));
  StandOnBack(-4);
  brain->LaunchAction(GO_UP);
  const float below = Back().y;
  // Three units of rise prove that the climb is under way before he dashes left, the way
  // StandOnBack turned him.
  ASSERT_TRUE(fighter.RunUntil([&] { return Back().y > below + 3; }));
  Press(InputActions::Dash);
  ASSERT_TRUE(fighter.RunUntil([] { return !Player().IsDashing(); }, 2));
  fighter.RunFrames(3);
  engine::Input::SetAxis(InputActions::Move_Horizontal, 1);
  fighter.RunFrames(30);
  EXPECT_GT(Player().Position().x - Back().x, -9);
}

TEST_F(SnakeTest, OneHitAcrossBothThresholdsQueuesOneClimbAndTheNextAnother) {
  StandOnBack(-3.8f);
  brain->LaunchAction(TAIL_BEAM);
  fighter.RunFrames(30);
  // Puts the life below both thresholds while the phase is still the first; the two strokes then
  // move it on by one phase apiece.
  LeaveLife(0.3f);
  for (const SNAKE_PHASE phase : {SNAKE_PHASE::SECOND, SNAKE_PHASE::THIRD}) {
    ASSERT_TRUE(StrokeWounds());
    EXPECT_EQ(brain->currentFightParameters.Phase, phase);
  }
  // Comes after the strokes, so that the brain now runs its queue by itself: both climbs, then the
  // bite.
  brain->currentFightParameters.MinMaxWaitingTimeBetweenActions = glm::vec2(0.1f);
  ASSERT_TRUE(fighter.RunUntil([&] { return attacks.size() == 4; }, 30));
  EXPECT_EQ(attacks, (std::vector<std::string>{"TAIL_BEAM", "GO_UP", "GO_UP", "CHARGED_BITE"}));
}

TEST_F(SnakeTest, ObstaclesKeepOtherAttacksAwayUntilAClimbOrTheLevelEnds) {
  EXPECT_FALSE(MayFollow(SCALES_SPIKES_OBSTACLES));
  ChangeHeads();
  EXPECT_FALSE(MayFollow(TAIL_BEAM));
  Play(SCALES_SPIKES_OBSTACLES);
  // The obstacles must still bar these attacks long after the boss has come to rest.
  fighter.RunFrames(600);
  for (const auto attack : {SCALES_SPIKES, SCALES_SPIKES_OBSTACLES, CHAINED_LIGHTNING, BIG_CHAINED_LIGHTNING})
    EXPECT_FALSE(MayFollow(attack)) << engine::NameOf(attack);
  EXPECT_TRUE(MayFollow(SEEKING_CHAINED_LIGHTNING));
  Play(GO_UP);
  EXPECT_EQ(Count<BossSpawnedAreaAttack>(), 0);

  Play(SCALES_SPIKES_OBSTACLES);
  // Without obstacles here, the zero after entering the level anew would prove nothing.
  EXPECT_GT(Count<BossSpawnedAreaAttack>(), 0);
  Enter("D05Z01S05");
  EXPECT_EQ(Count<BossSpawnedAreaAttack>(), 0);
}

TEST_F(SnakeTest, KilledAtTheTopItWaitsOnTheGroundForItsExecution) {
  const float ground = Manager().Position().y;
  Play(GO_UP);
  Play(GO_UP);
  brain->LaunchAction(BIG_CHAINED_LIGHTNING);
  // Kills it in the middle of an attack, with wounds cleared just before, so that lightning left
  // over from it would show.
  fighter.RunFrames(120);
  wounds.clear();
  snake->Kill();
  fighter.RunFrames(30 * 60);
  EXPECT_TRUE(wounds.empty());
  EXPECT_NEAR(Player().Position().y, ground, 0.1f);
  EXPECT_TRUE(snake && !Fighter::HasControl());

  Press(InputActions::Interact);
  ASSERT_TRUE(fighter.RunUntil([] { return Reached("peace") && Fighter::HasControl(); }, 20));
  EXPECT_FALSE(snake);
  EXPECT_TRUE(engine::Scene::FindAny<engine::EventEmitter>()->IsPlaying()) << "the rain is silent";
  EXPECT_TRUE(Core::InventoryManager->IsSwordOwned("HE10"));
  EXPECT_TRUE(Player().SpriteRenderer->Enabled() && Player().DamageArea->Enabled());
}
}  // namespace SnakeTests
