/*
 * Plays executions from the stun to the moment the player walks on. A blow of type Stunt stuns an
 * enemy and puts an Execution into the scene; Interact beside it starts the move, and the test
 * knows it is over when the Execution or the enemy is gone. The tests then compare what the move
 * borrowed or paid out (input, time, camera, fervour, tears, life) with values noted before it.
 * Others cover the ways into a stun, the ground around the move, the fake execution, the rationing
 * of executions and the arena that opens after its last death.
 */
#include "camera/CameraManager.h"
#include "core/EventManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/DuelTest.h"
#include "enemies/executions/Executions.h"
#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"
#include "input/InputIcon.h"
#include "levels/LevelMarkers.h"
#include "progression/AchievementsManager.h"
#include "progression/GameModeManager.h"
#include "progression/SkillManager.h"
#include "world/interactables/Door.h"
#include "world/interactables/Execution.h"

namespace {

constexpr const char* kExecutable[] = {"Nun",         "ShieldMaiden",    "Runner",      "WheelCarrier", "ViciousDasher",
                                       "WalkingTomb", "Acolyte",         "Flagellant",  "Bishop",       "NewFlagellant",
                                       "Varivo",      "RangedBoomerang", "BookThrower", "CrossCrawler"};

// Serves two tests: as something an arena can activate, where the uses are counted, and as a mark
// in a template by which a newly made object can be found.
class Counted : public engine::Component, public IActionable {
  COMPONENT(Counted, engine::Component)
  int uses = 0;
  void Use() override { ++uses; }
  bool Locked() const override { return false; }
  void SetLocked(bool) override {}
};
DESCRIBE(Counted)

class ExecutionTest : public DuelTest {
 protected:
  // The blow takes one point of life, so the stun and not the wound decides what follows. The wait
  // of 0.3 seconds comes before the tests look for the offer or press a button.
  void Stun(const std::string& kind, float x = 1.5f) {
    Meet(kind, x);
    enemy->Damage({.DamageType = DamageType::Stunt, .DamageAmount = 1});
    RunSeconds(0.3f);
  }
  // Null while no execution is in the scene, which is why the tests use it both as the sign of an
  // offer and, negated, as the end of one.
  static Execution* Offered() { return engine::Scene::FindAny<Execution>(); }
  // Gathers all that a move takes from the player and has to give back. The time scale is compared
  // exactly, so a scale that merely comes close to 1 fails.
  static bool PlayerIsFree() {
    return !Core::Input->InputBlocked() && !Player().IsOnExecution && Player().SpriteRenderer->Enabled() &&
           engine::Time::scale == 1 && CameraManager::Instance->CameraRig->followX;
  }
};

TEST_F(ExecutionTest, EachKindIsExecutedInSlowMotionAndThePlayerWalksOn) {
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
  const engine::Camera& camera = *CameraManager::Instance->GameCamera;
  const float size = camera.size;
  float side = 1;
  for (const char* kind : kExecutable) {
    SCOPED_TRACE(kind);
    // The side flips before its first use: the first kind stands at -1.5, the second at 1.5, and
    // so on, so that the move is seen from both directions.
    side = -side;
    Stun(kind, 1.5f * side);
    ASSERT_TRUE(Offered());
    // These are noted now because the enemy no longer exists when the move is over.
    const float place = enemy->Position().x, tears = Player().Stats.Purge.Current();
    const float worth = enemy->purgePointsWhenDead * Player().Stats.PurgeStrength.Final();
    Player().SetCurrentFervour(0);
    Press(InputActions::Interact);
    ASSERT_TRUE(Player().IsOnExecution);
    Offered()->Damage({});                            // too late
    float slowest = 1, nearest = size, below = size;  // the floor's height in the picture
    ASSERT_TRUE(RunUntil([&] {
      // The extremes are gathered in every frame, as slow motion and zoom are over again by the
      // time the loop ends.
      slowest = std::min(slowest, engine::Time::scale);
      nearest = std::min(nearest, camera.size);
      below = std::min(below, Here().y - camera.ViewBounds().low.y);
      return !Offered();
    }));
    EXPECT_NEAR(slowest, 0.25f, 0.02f);
    EXPECT_LT(nearest, size * 0.8f);
    // If the camera came as near as size 4, the floor would have to stay more than 1.2 units above
    // the lower border of the picture.
    EXPECT_GT(below, nearest * 0.3f);
    RunSeconds(0.5f);
    EXPECT_FALSE(enemy);
    EXPECT_TRUE(PlayerIsFree());
    EXPECT_EQ(camera.size, size);
    // Multiplying by the side lets one comparison do for both directions. An enemy at 1.5 wants
    // the player left of 0.5 afterwards, and one at -1.5 wants him right of -0.5.
    EXPECT_GT((place - Player().Position().x) * side, 1);  // on the side from which he came
    // Fervour was set to 0 before the move, so what he has now is the reward itself.
    EXPECT_NEAR(Player().CurrentFervour(), 13.3f * Player().Stats.FervourStrength.Final(), 0.01f);
    // An execution pays one and a half times what the enemy is worth: 100 points after the
    // player's strength would come to 150 tears.
    EXPECT_NEAR(Player().Stats.Purge.Current() - tears, 1.5f * worth, 0.5f);
  }
  EXPECT_TRUE(Core::Events->GetFlag("WHEELCARRIER_EXECUTED_FOR_AC27"));
  EXPECT_TRUE(Core::AchievementsManager->CheckAchievementGranted("AC27"));
}

TEST_F(ExecutionTest, AStunnedOneDoesNothingUntilItComesRound) {
  for (const std::string kind : kExecutable) {
    SCOPED_TRACE(kind);
    Meet(kind, kind == "Runner" ? 6 : 1.8f);
    ASSERT_TRUE(RunUntil([&] { return enemy->IsAttacking; }));
    enemy->Damage({.DamageType = DamageType::Stunt, .DamageAmount = 1});
    // Noted after the stun has begun, so that neither the attack it interrupted nor the steps
    // before it count.
    const float x = enemy->Position().x, life = Player().CurrentLife();
    Player().Teleport(enemy->Position());  // nor is it pushed about
    RunSeconds(1);
    Player().Teleport(Here());
    // Together with the second above, this ends 0.1 seconds before the stun does. The offer must
    // still stand then, and half a second later it must be gone.
    RunSeconds(enemy->StuntTime - 1.1f);
    EXPECT_TRUE(enemy->IsStunt && Offered() && !enemy->SpriteRenderer->Enabled());
    EXPECT_NEAR(enemy->Position().x, x, 0.15f);
    EXPECT_EQ(Player().CurrentLife(), life);
    ASSERT_TRUE(RunUntil([&] { return !enemy->IsStunt; }, 0.5f));
    EXPECT_TRUE(enemy->SpriteRenderer->Enabled() && !Offered());
    // The Nun keeps the life that the one point of damage left her, while the other kinds come
    // round with 100.
    EXPECT_EQ(enemy->CurrentLife(), kind == "Nun" ? 199 : 100);
    // Coming round has to include fighting again, so a blow must reach the player within five
    // seconds.
    EXPECT_TRUE(RunUntil([&] { return Player().CurrentLife() < life; }, 5));
  }
}

TEST_F(ExecutionTest, AStrokeKillsAStunnedOneOnceItsSafeTimeIsOver) {
  for (const char* kind : kExecutable) {
    SCOPED_TRACE(kind);
    Stun(kind);
    // This comes 0.3 seconds after the stun and must do nothing; the stroke half a second later is
    // the one that kills.
    Offered()->Damage({});
    EXPECT_FALSE(enemy->Status.Dead);
    RunSeconds(0.5f);
    Press(InputActions::Attack);
    Press(InputActions::Interact);  // does not count so soon after an attack
    ASSERT_TRUE(RunUntil([&] { return enemy->Status.Dead; }, 0.5f));
    EXPECT_TRUE(Shows("Death") && enemy->SpriteRenderer->Enabled() && !Offered() && !Player().IsOnExecution);
    // A body may be destroyed or merely switched off. The reference is asked first, since an empty
    // one must not be followed.
    EXPECT_TRUE(RunUntil([&] { return !enemy || !enemy->Host().Active(); }, 3));
  }
}

TEST_F(ExecutionTest, ATimelyRiposteStunsAndALateCounterOnlyWounds) {
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
  // The number is how far into the attack the parry is pressed. It differs for each kind and has
  // to be set anew if the clip of the attack changes.
  const std::pair<const char*, float> guards[] = {{"Nun", 0.6f}, {"WheelCarrier", 0.75f}, {"ViciousDasher", 0.3f}};
  for (const auto& [kind, secondsIntoAttack] : guards)
    for (const bool timely : {false, true}) {
      SCOPED_TRACE(std::string(kind) + (timely ? ", timely" : ", late"));
      Meet(kind, 1.8f);
      const float life = Player().CurrentLife();
      ASSERT_TRUE(RunInto("Attack", secondsIntoAttack));
      Press(InputActions::Parry);
      ASSERT_TRUE(RunUntil([] { return Player().Animator->IsName("ParrySuccess"); }, 1));
      // The counter is struck 18 or 36 frames after the parry's clip is seen, and this gap is the
      // one thing in which the two rounds differ.
      RunFrames(timely ? 18 : 36);
      Press(InputActions::Attack);
      ASSERT_TRUE(RunUntil([&] { return enemy->CurrentLife() < 200; }, 0.5f));
      // Both counters take 20 from a life of 200, so the stun cannot be explained by a heavier
      // blow.
      EXPECT_EQ(enemy->CurrentLife(), 180);
      ASSERT_EQ(enemy->IsStunt, timely);
      // A late counter leaves nobody to execute, so the rest of the round is for the timely one.
      if (!timely) continue;
      RunSeconds(0.8f);
      Press(InputActions::Interact);
      ASSERT_TRUE(RunUntil([&] { return !enemy; }));
      RunSeconds(0.5f);
      EXPECT_TRUE(PlayerIsFree());
      EXPECT_EQ(Player().CurrentLife(), life);
    }
  // Each of the three kinds is executed once after a timely riposte, and these three bring the
  // progress to 60.
  EXPECT_EQ(Core::AchievementsManager->CheckAchievementProgress("AC28"), 60);
}

TEST_F(ExecutionTest, ItSilencesWhatIsNearAndIsNotUsedFromAnotherFloor) {
  Interactable& altar = Spawn<Interactable>("level/altar", {3, 0});
  Stun("Nun");
  EXPECT_TRUE(altar.OverlappedInteractor);
  // The step lifts the player 0.3 units while he stays beside the enemy. He is thus in range, yet
  // the button is hidden and Interact must do nothing.
  engine::Object& step = Spawn<engine::Collider>("level/ground", {-1, 0.3f}).Host();
  Player().Teleport(Here({-0.1f, 0.4f}));
  RunSeconds(0.5f);
  ASSERT_TRUE(Offered()->PlayerInRange && Player().Position().y > Here().y + 0.2f);
  EXPECT_EQ(Offered()->Host().GetBelow<InputIcon>()->gpIcon->colour.a, 0);
  Press(InputActions::Interact);
  EXPECT_FALSE(Player().IsOnExecution);
  // Nobody uses the offer, so it ends with the stun, and the altar must be free for use again.
  ASSERT_TRUE(RunUntil([] { return !Offered(); }));
  EXPECT_FALSE(altar.OverlappedInteractor);
  step.Destroy();
  altar.Host().Destroy();
}

TEST_F(ExecutionTest, ItsButtonStaysForWhoWalksThroughTheStunnedOne) {
  Stun("Nun");
  RunSeconds(0.3f);
  engine::Input::SetAxis(InputActions::Move_Horizontal, 1);
  // He walks on until he is more than one unit past the offer, so that he has crossed it and
  // stands on its other side.
  ASSERT_TRUE(RunUntil([] { return Player().Position().x > Offered()->Position().x + 1; }, 2));
  engine::Input::ReleaseAll();
  RunSeconds(0.3f);
  ASSERT_TRUE(Offered()->PlayerInRange);
  EXPECT_EQ(Offered()->Host().GetBelow<InputIcon>()->gpIcon->colour.a, 1);
  Press(InputActions::Interact);
  EXPECT_TRUE(Player().IsOnExecution);
}

TEST_F(ExecutionTest, ALungeStunsTheWheelCarrierAfterHisSwingButNotOnAPlatform) {
  Core::SkillManager->UnlockSkill("LUNGE_1", true);
  for (const bool platform : {false, true}) {
    Meet("WheelCarrier", 1.9f);
    engine::Object& mark = engine::Object::Create("mark");
    // The mark hangs below the very floor that the probe finds under the fighters. Destroying it
    // at the end of the round gives the floor back as it was.
    mark.SetParent(&ProbeGround(Here({0, 1}), 2, engine::LayerMask::Named("Floor")).collider->Host());
    if (platform) mark.Add<NonExecutionPlatform>();
    ASSERT_TRUE(RunInto("Attack", 0.1f));
    // The attack begins while the player is near. Then he is put three units back, to have room
    // for the dash that turns the stroke into a lunge.
    Player().Teleport(Here({-3, 0}));
    ASSERT_TRUE(RunInto("Attack", 0.85f));
    Press(InputActions::Dash);
    RunFrames(3);
    engine::Input::Press(InputActions::Attack);
    // On the platform the lunge still has to wound; without that, a lunge that missed would pass
    // for one that does not stun.
    EXPECT_TRUE(RunUntil([&] { return platform ? enemy->CurrentLife() < 200 : enemy->IsStunt && Offered(); }, 1));
    EXPECT_EQ(enemy->IsStunt, !platform);
    engine::Input::ReleaseAll();
    mark.Destroy();
  }
  // The skill belongs to Core and not to this fixture, so it is locked again for the tests that
  // follow.
  Core::SkillManager->LockSkill("LUNGE_1");
}

// The move is offered where they were stunned, and there they come round. One is still pushed back by a hit, and a
// fellow stands in the other's way.
TEST_F(ExecutionTest, NothingPushesTheStunnedAway) {
  constexpr float kHalt = 0.2f;  // units in which a walker comes to rest
  for (const char* kind : {"Bishop", "ShieldMaiden"}) {
    SCOPED_TRACE(kind);
    Meet(kind, 6);
    // A guarded blow might neither push nor stun, and the shield maiden could guard.
    enemy->CanGuard = false;
    // The fellow stands 0.2 units away from the enemy, close enough for the two to press against
    // each other.
    Enemy& fellow = Spawn<Enemy>("Enemies/StrawMan", {5.8f, 0});
    enemy->Damage({.AttackingEntity = &Player().Host(), .DamageAmount = 1});
    // Five frames later the push of the first blow is still at work when the stun sets in. The
    // place is noted only then, so the allowance covers just the rest of the movement.
    RunFrames(5);
    enemy->Damage({.AttackingEntity = &Player().Host(), .DamageType = DamageType::Stunt, .DamageAmount = 1});
    ASSERT_TRUE(enemy->IsStunt);
    const float x = enemy->Position().x;
    RunSeconds(1);
    EXPECT_NEAR(enemy->Position().x, x, kHalt);
    fellow.Host().Destroy();
  }
}

TEST_F(ExecutionTest, AMoveThatIsCutShortGivesEverythingBack) {
  Stun("Nun");
  Press(InputActions::Interact);
  // A time scale below 0.3 shows that the move is in its slow part, when all it borrows is in its
  // hands.
  ASSERT_TRUE(RunUntil([] { return engine::Time::scale < 0.3f; }));
  Offered()->Host().Destroy();
  RunFrames(3);
  EXPECT_TRUE(PlayerIsFree());
}

// Its clip shows him up to 2.6 units away from his victim.
TEST_F(ExecutionTest, TheMoveIsDoneOnTheGroundBesideEdgesSlopesWallsLiftsSpikesAndPassages) {
  // The knee is half a unit above the feet, so a ray of 0.7 finds ground down to 0.2 below them. A
  // point inside the floor means he is stuck in a wall, and the DOOR blocker means that he has
  // stepped into a passage.
  const auto standsFree = [] {
    const glm::vec2 knee = glm::vec2(Player().Position()) + glm::vec2(0, 0.5f);
    const engine::LayerMask floor = engine::LayerMask::Named("Floor");
    engine::Ref<engine::Collider> wall[1];
    return engine::Physics::Ray(knee, {0, -1}, 0.7f, floor) && !engine::Physics::OverlapPoint(knee, floor, wall) &&
           !Player().Status.Dead && !Core::Input->HasBlocker("DOOR");
  };
  engine::Object* made[] = {&Spawn<engine::Collider>("level/ground", {4, 1}).Host(),
                            &Spawn<engine::Collider>("level/slope-down", {8, 1}).Host(),
                            &Spawn<engine::Collider>("level/ground", {-12, 4}).Host(),
                            &Spawn<engine::Collider>("level/spikes", {15.5f, 0}).Host(),
                            &Spawn<Door>("level/passage-east", {-6.8f, 0}).Host(),
                            &Spawn<engine::Collider>("level/platforms/lift", {-24, 0}).Host()};
  // Both places are relative to the fixture's own. The enemy is stunned at the first, and the
  // player begins the move from the second, between the enemy and the hazard or beyond the edge of
  // his ground.
  const struct {
    const char* place;
    glm::vec2 enemy, player;
    const char* kind = "WheelCarrier";
  } cases[] = {{"edge", {-19, 0}, {-19.6f, 0}},
               {"lift", {-19, 0}, {-20.6f, 0}},
               {"slope", {7.4f, 1}, {8.6f, 0.8f}},
               {"foot of the slope", {10.3f, 0}, {9.4f, 0.4f}},
               {"wall", {-6.4f, 0}, {-7.3f, 0}},
               {"spikes", {13.5f, 0}, {14.8f, 0}},
               {"passage", {-5, 0}, {-3.8f, 0}},
               {"between spikes and an edge", {19.8f, 0}, {18.6f, 0}},
               {"passage, from further away", {-5, 0}, {-3.8f, 0}, "CrossCrawler"}};
  for (const auto& [place, at, his, kind] : cases) {
    SCOPED_TRACE(place);
    Meet(kind, at.x);
    enemy->SetPosition(Here(at));
    RunFrames(5);
    enemy->Damage({.DamageType = DamageType::Stunt, .DamageAmount = 1});
    Player().Teleport(Here(his));
    RunSeconds(0.5f);
    Press(InputActions::Interact);
    ASSERT_TRUE(Player().IsOnExecution);
    bool free = true;
    ASSERT_TRUE(RunUntil([&] {
      // One bad frame is remembered to the end, so a short slip through a wall fails even if he
      // lands well.
      free &= standsFree();
      return !enemy;
    }));
    RunSeconds(0.5f);
    EXPECT_TRUE(free && standsFree());
    // He has to end at the height of the enemy. On the slope he starts at 0.8 and must finish at
    // 1.
    EXPECT_NEAR(Player().Position().y, Here(at).y, 0.05f);
  }
  for (engine::Object* one : made) one->Destroy();
}

TEST_F(ExecutionTest, ALiftThatLeavesMeanwhileDoesNotTakeHimAlong) {
  engine::Object& lift = Spawn<engine::Collider>("level/platforms/moving-platform", {-1.5f, 0}).Host();
  // The destination is moved five units up, which makes the platform rise while the move is on.
  lift.Child("destination")->SetLocalPosition({0, 5, 0});
  Stun("Nun");
  Press(InputActions::Interact);
  ASSERT_TRUE(Player().IsOnExecution);
  ASSERT_TRUE(RunUntil([] { return !Offered(); }));
  RunFrames(10);
  EXPECT_GT(lift.Position().y, Here().y + 1);
  EXPECT_NEAR(Player().Position().y, Here().y, 0.05f);
  lift.Destroy();
}

TEST_F(ExecutionTest, AFakeOneLeavesSomethingBehind) {
  // The template takes over the ordinary move and swaps in a FakeExecution. Its finisher is a
  // child object with a clip of its own, and the last entry names the template that is made when
  // it is over.
  ContentFolder::Write("templates/fake.json", R"({"like": "Executions/move",
    "FakeExecution": {"sensors": ["left", "right"], "interactableAnimator": "stunned", "interactorAnimator": "finisher",
                      "TemplateToCreateAfterExecution": "left-behind"},
    "children": {"finisher": {"Animator": {"clips": "enemies/nun-finisher"}}}})");
  ContentFolder::Write("templates/left-behind.json", R"({"Counted": {}})");
  Player().Teleport(Here());
  Player().SetCurrentFervour(0);
  const engine::Ref<FakeExecution> fake = &Spawn<FakeExecution>("fake", {1, 0});
  RunFrames(10);
  Press(InputActions::Interact);
  ASSERT_TRUE(RunUntil([&] { return !fake; }));
  RunFrames(2);
  EXPECT_TRUE(PlayerIsFree());
  EXPECT_NEAR(Player().CurrentFervour(), 5 * Player().Stats.FervourStrength.Final(), 0.01f);
  ASSERT_TRUE(engine::Scene::FindAny<Counted>());
  // The player stands left of the fake one, and what is left behind must be mirrored accordingly.
  EXPECT_EQ(engine::Scene::FindAny<Counted>()->Host().LocalScale().x, -1);
}

TEST_F(ExecutionTest, AfterOneSomeMustDieInTheOrdinaryWay) {
  // A controller of its own keeps this count apart from that of the running game, and its deaths
  // are reported by hand below.
  ExecutionController rations;
  // A draw that is always 0 makes the ration the same in each run. The real source is put back as
  // soon as it has been drawn.
  engine::Random::Replace([] { return 0.f; });
  Enemy::OnExecutionFired();  // the player's tier begins at 8
  engine::Random::Replace(nullptr);
  int executable = 0;
  // The limit of 30 ends the loop even if no execution is ever granted.
  for (int kill = 0; kill < 30 && !rations.CurrentEnemyCanBeExecuted; ++kill) {
    Enemy& dummy = Spawn<Enemy>("Enemies/CombatDummy", {15, 0});
    dummy.IsExecutable = kill % 2;
    executable += dummy.IsExecutable;
    dummy.Kill();
    rations.OnEnemyDeath(&dummy);  // counts once
    dummy.Host().Destroy();
  }
  // Odd kills are the executable ones: 1, 3, 5, 7, 9, 11 and 13 make seven. The ration is
  // therefore open after the fourteenth death, and the seven others do not count towards it.
  EXPECT_EQ(executable, 7);
}

TEST_F(ExecutionTest, AnArenaOpensOnceWhenAllInsideAreDead) {
  engine::Object& arena = engine::Object::Create("arena");
  arena.SetPosition(Here({15, 1}));
  arena.Add<engine::BoxCollider>()->SetTrigger(true);
  const Counted& gate = *arena.Add<Counted>();
  auto& finisher = *arena.Add<CombatFinisher>();
  // The arena is both the area that is watched and the thing activated. The empty entry before it
  // must be passed over without stopping the rest.
  finisher.activate = {nullptr, &arena};
  Enemy* inside[] = {&Spawn<Enemy>("Enemies/CombatDummy", {15, 0}), &Spawn<Enemy>("Enemies/CombatDummy", {15, 0})};
  for (Enemy* enemy : inside) {
    RunFrames(3);
    // Looked at before each death: first with both alive, then with one left. Only the second
    // death may open the arena, and only once.
    EXPECT_EQ(gate.uses, 0);
    enemy->Kill();
    RunSeconds(1.2f);
  }
  EXPECT_EQ(gate.uses, 1);
  for (Enemy* enemy : inside) enemy->Host().Destroy();
  arena.Destroy();
}

}  // namespace
