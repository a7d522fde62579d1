// The kinds of the drying yard, the tuning hall and the portrait hall, each where it stands.
#include <set>

#include "../TalkTrial.h"
#include "camera/CameraManager.h"
#include "camera/CameraPlayerOffset.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/kinds/cowardtrapper/CowardTrapper.h"
#include "enemies/kinds/explodingenemy/ExplodingEnemy.h"
#include "enemies/kinds/explodingenemy/ReekLeader.h"
#include "enemies/kinds/flyingportrait/FlyingPortrait.h"
#include "enemies/kinds/ghost/Ghost.h"
#include "enemies/kinds/headthrower/ChasingHead.h"
#include "enemies/kinds/headthrower/HeadThrower.h"
#include "enemies/kinds/lanceangel/LanceAngel.h"
#include "enemies/kinds/lanceangel/LanceAngelBehaviour.h"
#include "enemies/kinds/ringers/Ringers.h"
#include "enemies/kinds/wallenemy/WallEnemy.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/content/Copy.h"
#include "engine/scene/Scene.h"
#include "projectiles/TileableBeamLauncher.h"
#include "world/traps/CauldronTrap.h"
#include "world/traps/TriggerBasedTrap.h"

namespace {

// The ground that the tests share. Meet loads a level, leaves one enemy active and sets the origin
// that all places in these tests are measured from; the other helpers then move the player, press
// buttons and run frames until something holds or time is up. Meet has to come first, as StandAt,
// At and Place all use that origin.
class FliersTest : public TalkTrial {
 protected:
  static constexpr const char *kYard = "D02Z01S05", *kTuningHall = "D03Z01S04", *kPortraitHall = "D05Z01S02";

  // Many tests wait for him to be hurt, some several times over, so he must outlive it. The wounds
  // are still counted.
  FliersTest() { fighter.unkillable = true; }
  void TearDown() override {
    // A failed ASSERT returns from the middle of a test, perhaps with a key still held; this lets
    // it go before the next one.
    engine::Input::ReleaseAll();
    // An error in the log fails the test even if its own checks held. Comparing with an empty list
    // prints the lines that were logged.
    EXPECT_EQ(errors.lines, std::vector<std::string>());
  }

  // The enemy of that spawn point, alone in its room.
  template <class Kind>
  engine::Ref<Kind> Meet(const char* level, const char* spawnPoint, glm::vec2 from) {
    Core::Logic->EnemySpawner->Reset();
    Enter("D01Z02S03");  // so that the level is loaded anew
    Enter(level);
    // The spawn points are children of one parent, so any of them leads to the one that is wanted
    // by name.
    const engine::Object* point = engine::Scene::FindAny<EnemySpawnPoint>()->Host().Parent()->Child(spawnPoint);
    Enemy* met = point->Get<EnemySpawnPoint>()->SpawnedEnemy;
    // With the others switched off, a wound or a count in the test can be put down to the enemy it
    // has met.
    for (Enemy* enemy : engine::Scene::FindAll<Enemy>())
      if (enemy != met) enemy->Host().SetActive(false);
    // Set before StandAt, which adds it to the place it is given.
    fighter.origin = point->Parent()->Position();
    StandAt(from);
    // Null if the spawn point holds an enemy of another kind.
    return dynamic_cast<Kind*>(met);
  }
  void StandAt(glm::vec2 place) {
    Player().Teleport(fighter.origin + place);
    fighter.RunFrames(2);
    // Cleared after the two frames, so that what struck him on arrival is not counted.
    fighter.wounds = 0;
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  glm::vec2 At(const engine::Component& thing) const { return glm::vec2(thing.Position()) - fighter.origin; }
  void Pass(float seconds) { fighter.RunFrames(int(seconds * 60)); }
  // Waits until the enemy is in that state and at least so many seconds into it. The animator
  // gives the time as a share of the state's length, so 0.5 of a state of 2 seconds counts as 1
  // second. With no seconds given it is true at once if the state already runs.
  bool RunInto(const Enemy& enemy, engine::AnimatorId state, float seconds = 0) {
    engine::Animator& animator = *enemy.Animator;
    return fighter.RunUntil(
        [&] { return animator.IsName(state) && animator.State().time * animator.State().length >= seconds; });
  }
  // Only a new wound counts, as the counter starts from zero. It returns at the first one, so
  // where a test expects false, the whole time has to pass.
  bool IsWounded(float seconds) {
    fighter.wounds = 0;
    return fighter.RunUntil([&] { return fighter.wounds > 0; }, seconds);
  }
  void Tap(engine::Action action) {
    engine::Input::Press(action);
    fighter.RunFrames(2);
    engine::Input::Release(action);
  }
  // Checks before each round, so he does not fight on once the condition holds, and gives up after
  // 3600 rounds rather than hang.
  void FightUntil(const Enemy& enemy, const std::function<bool()>& holds) {
    for (int frame = 0; frame < 3600 && !holds(); ++frame) fighter.Fight(enemy);
    fighter.Wait();
    EXPECT_TRUE(holds());
  }
  void Kill(const Enemy& enemy) {
    FightUntil(enemy, [&] { return enemy.Status.Dead; });
  }
  // Puts a copy of a template into the room of the spawn points, at a place given like all others
  // here, so that a test can add boards, spikes or walls that the level does not have there.
  engine::Object& Place(const char* kind, glm::vec2 at) {
    engine::Object* room = engine::Scene::FindAny<EnemySpawnPoint>()->Host().Parent();
    return engine::Copy(*engine::Assets::Template(kind), glm::vec3(fighter.origin + at, 0), 0, room);
  }
  template <class T>
  static int Count() {
    return int(engine::Scene::FindAll<T>().size());
  }

  Fighter fighter;
  LoggedErrors errors;
};

// ---- the drying yard

TEST_F(FliersTest, TheTrapperFleesDropsTrapsAndBreaksOutWhenCornered) {
  const auto trapper = Meet<CowardTrapper>(kYard, "trapper", {16.5f, 0});
  const auto& mind = *trapper->Get<CowardTrapperBehaviour>();
  // Enough life to outlast the strokes of the first part. It is cut to 45 further down, so that
  // the fight at the end is short.
  trapper->Stats.Life.Build(500, 0, 500);
  ASSERT_TRUE(RunInto(*trapper, "Scared"));
  Tap(InputActions::Attack);
  ASSERT_TRUE(RunInto(*trapper, "Startled"));
  ASSERT_TRUE(RunInto(*trapper, "Run"));
  Pass(1.5f);
  Picture("trapper");
  ASSERT_TRUE(fighter.RunUntil([&] { return !mind.IsRunAway; }));
  EXPECT_EQ(Count<CowardTrap>(), 3);
  EXPECT_NEAR(At(*trapper).x, 34.2f, 0.5f);
  EXPECT_EQ(trapper->Status.Orientation, EntityOrientation::Left);

  auto traps = engine::Scene::FindAll<CowardTrap>();
  // Sorted by the negative x, so the one farthest right comes first: traps at 20, 25 and 30 come
  // out as 30, 25, 20.
  std::ranges::sort(traps, {}, [](const CowardTrap* trap) { return -trap->Position().x; });
  StandAt({At(*traps[0]).x - 1.6f, 0});
  Tap(InputActions::Attack);
  Pass(0.9f);
  EXPECT_FALSE(traps[0]->Host().Active()) << "a stroke breaks it";
  EXPECT_EQ(fighter.wounds, 0);

  // He ended his flight near 34.2, so a player at 31 stands between him and the rest of the yard.
  StandAt({31, 0});
  ASSERT_TRUE(fighter.RunUntil([&] { return At(*trapper).x < 27; })) << "he runs past the player";
  engine::Input::PressKey("Left");
  EXPECT_TRUE(IsWounded(3));
  engine::Input::ReleaseKey("Left");
  trapper->SetCurrentLife(45);
  Kill(*trapper);
  Pass(5);
  EXPECT_EQ(Count<CowardTrap>(), 0);
}

TEST_F(FliersTest, TheTrapperDropsNothingOnBoardsAndDiesOnSpikes) {
  const auto trapper = Meet<CowardTrapper>(kYard, "trapper", {15, 0});
  Place("level/platform", {18, 0.02f});
  Place("level/spikes", {22, 0});
  // At this interval several traps fall due while he crosses the boards; with a long one, finding
  // none would prove nothing.
  trapper->Get<CowardTrapperBehaviour>()->SpawningTrapInterval = 0.2f;
  // He starts on the boards with the player to his left at 15, so his flight leads him right, onto
  // the spikes at 22. Nobody strikes him, so only the spikes can account for his death.
  trapper->SetPosition(glm::vec3(fighter.origin + glm::vec2(18.3f, 0.1f), 0));
  ASSERT_TRUE(fighter.RunUntil([&] { return trapper->Status.Dead; }, 4));
  EXPECT_EQ(Count<CowardTrap>(), 0);
  EXPECT_TRUE(fighter.RunUntil([&] { return !trapper->Host().Active(); }));
}

TEST_F(FliersTest, TheThrowerKeepsThreeHeadsAndNoneFollowsHisDeath) {
  const auto thrower = Meet<HeadThrower>(kYard, "thrower", {30, 0});
  auto& mind = *thrower->Get<HeadThrowerBehaviour>();
  Pass(4);
  EXPECT_EQ(Count<ChasingHead>(), 0);
  StandAt({38, 2});
  EXPECT_EQ(Count<ChasingHead>(), 1) << "his time ran while the player was away";
  Pass(1);
  Picture("thrower");
  EXPECT_TRUE(IsWounded(5));
  // A head that has bitten must leave the thrower's count, or it would go on filling one of his
  // three places.
  EXPECT_TRUE(fighter.RunUntil([&] { return mind.SpawnedHeadAmount() == 0; }, 1));

  mind.SpawningInterval = 0.1f;
  // Time for about eight heads at this interval, so a count of three shows the limit and not a
  // lack of time.
  Pass(0.8f);
  EXPECT_EQ(Count<ChasingHead>(), 3);
  Kill(*thrower);
  // Notes which heads are there when he dies. From then on each frame checks that no other id
  // turns up, which a count alone could miss if one head went as another came.
  std::set<int> heads;
  for (const ChasingHead* head : engine::Scene::FindAll<ChasingHead>()) heads.insert(head->Host().Id());
  fighter.onFrame = [&] {
    for (const ChasingHead* head : engine::Scene::FindAll<ChasingHead>())
      EXPECT_TRUE(heads.contains(head->Host().Id()));
  };
  EXPECT_TRUE(fighter.RunUntil([&] { return !thrower && Count<ChasingHead>() == 0; }));
}

TEST_F(FliersTest, TheLeaderCallsReeksToThePlayerThenToHimself) {
  const auto leader = Meet<ReekLeader>(kYard, "leader", {57.5f, 5});
  auto& mind = *leader->Get<ReekLeaderBehaviour>();
  const auto reeks = [] { return engine::Scene::FindAll<ExplodingEnemy>(); };
  Pass(22);
  // An ASSERT, as the first of them is read below.
  ASSERT_EQ(reeks().size(), 3u);
  Picture("leader");
  EXPECT_EQ(reeks()[0]->Stats.Life.Base, 25) << "from the chart";
  EXPECT_FALSE(mind.IsDefensiveMode);

  // He goes near the leader for a moment before he leaves. The reeks that are called after this
  // must come up at the leader's side, at 63, and there are only two of them where there were
  // three.
  StandAt({59.6f, 0});
  StandAt({5, 0});  // out of sight they vanish, and free their holes
  ASSERT_TRUE(fighter.RunUntil([&] { return reeks().empty(); }));
  StandAt({57.5f, 5});
  Pass(1);
  ASSERT_TRUE(fighter.RunUntil([&] { return reeks().size() == 1; }));
  EXPECT_NEAR(At(*reeks()[0]).x, 63, 0.1f);
  Pass(16);
  EXPECT_EQ(reeks().size(), 2u);

  // Holds the two reeks back, so that the wound below is the leader's own doing.
  for (ExplodingEnemy* reek : reeks()) reek->EnemyBehaviour->EnableBehaviourOnLoad = false;
  StandAt({59.4f, 0});
  Tap(InputActions::Attack);
  ASSERT_TRUE(RunInto(*leader, "Cast", 0.4f));
  Picture("leader-stamps");
  EXPECT_TRUE(IsWounded(0.6f));
  Kill(*leader);
  EXPECT_TRUE(fighter.RunUntil([&] { return !leader && reeks().empty(); }, 4));
}

// ---- the tuning hall

TEST_F(FliersTest, BellsTollUntilTheRingerIsDead) {
  const auto ringer = Meet<ChimeRinger>(kTuningHall, "ringer", {18, 0});
  EXPECT_EQ(ringer->Status.Orientation, EntityOrientation::Left);
  std::vector<double> rung;
  // Notes the clock at each toll of one bell, to measure the time between them.
  engine::Scene::FindAny<TriggerBasedTrap>()->OnUsedEvent.Add(
      &fighter, [&rung](TriggerBasedTrap&) { rung.push_back(engine::Time::clock); });
  ASSERT_TRUE(IsWounded(4));
  Picture("toll");
  Pass(1);
  StandAt({20.75f, 0});
  EXPECT_FALSE(IsWounded(7)) << "between the bells";
  ASSERT_GE(rung.size(), 3u);
  // Toll two at 10.0 needs toll three between 13.15 and 13.25. Both indexes rely on the ASSERT
  // above.
  EXPECT_NEAR(rung[2] - rung[1], 3.2, 0.05);
  Kill(*ringer);
  // Drops the tolls that rang during the fight. The 7 seconds that follow would hold at least two
  // more at 3.2 apart.
  rung.clear();
  Pass(7);
  EXPECT_TRUE(rung.empty() && !ringer);
}

TEST_F(FliersTest, CauldronsPourUntilTheNunIsDead) {
  const auto nun = Meet<CauldronNun>(kTuningHall, "nun", {40.2f, 0});
  auto& mind = *nun->Get<CauldronNunBehaviour>();
  EXPECT_EQ(mind.pullLapse, 5) << "her spawn point names no delay";
  const CauldronTrap& cauldron = *engine::Scene::FindNamed("cauldron 2")->Get<CauldronTrap>();
  ASSERT_TRUE(IsWounded(7));
  EXPECT_GT(cauldron.beam->maxRange, 3) << "it burns before the melt has come down";
  Picture("nun");
  // Hands her the setting directly, as a spawn point that names a delay would; it must replace the
  // default of 5.
  mind.ReadSpawnerConfig({.floatParams = {{"DELAY", 4}}});
  EXPECT_EQ(mind.pullLapse, 4);
  Kill(*nun);
  // Lets what was already pouring run out before he goes back under it. The 8 seconds after that
  // are twice her new delay, so a living nun would have poured again.
  Pass(5);
  StandAt({40.2f, 0});
  EXPECT_FALSE(IsWounded(8));
}

TEST_F(FliersTest, TheGalleryIsClimbedOverTheDeadOfItsWalls) {
  // Each row gives the foot of the wall and how far from it he must stand to be struck: 38 + 2.2
  // puts him at 40.2 for the mason, 26 + 1.7 at 27.7 for the pourer.
  const struct {
    const char* spawnPoint;
    glm::vec2 foot;  // of his wall
    float reach;
  } walls[] = {{"mason", {38, 10}, 2.2f}, {"pourer", {26, 14}, 1.7f}};
  for (const auto& wall : walls) {
    SCOPED_TRACE(wall.spawnPoint);
    const auto enemy = Meet<WallEnemy>(kTuningHall, wall.spawnPoint, wall.foot + glm::vec2(wall.reach, 0));
    ASSERT_EQ(enemy->ClimbableWalls.size(), 1u);
    const engine::Ref<engine::Object> soft = enemy->ClimbableWalls[0];
    // The soft wall is off while its enemy lives, so nobody can climb past him, and must be on
    // once he is gone.
    EXPECT_FALSE(soft->Active());
    ASSERT_TRUE(IsWounded(5));
    Picture(wall.spawnPoint);
    Kill(*enemy);
    ASSERT_TRUE(fighter.RunUntil([&] { return !enemy; }));
    EXPECT_TRUE(soft->Active());
    EXPECT_EQ(Count<WallEnemyProjectile>(), 0);

    StandAt(wall.foot + glm::vec2(1, 0));
    Pass(1);
    engine::Input::PressKey("Left");
    // The first jump strikes at its height to hook into the soft wall; the second starts from
    // there and carries him over the top. Left stays pressed throughout, to keep him against the
    // wall.
    for (const bool hooks : {true, false}) {
      engine::Input::Press(InputActions::Jump);
      Pass(0.35f);
      if (hooks) Tap(InputActions::Attack);
      engine::Input::Release(InputActions::Jump);
      Pass(hooks ? 0.5f : 1);
    }
    engine::Input::ReleaseKey("Left");
    Picture(std::string(wall.spawnPoint) + "-gone");
    EXPECT_NEAR(At(Player()).y, wall.foot.y + 4, 0.2f);
  }
}

TEST_F(FliersTest, AWallEnemyGivesBackEveryWallWhenHisLevelIsLeft) {
  const auto mason = Meet<WallEnemy>(kTuningHall, "mason", {50, 12});
  const engine::Ref<engine::Object> first = mason->ClimbableWalls.at(0);
  // The second wall is placed as the lambda is made, before the wait begins. The living mason has
  // to switch it off within a second, like the one he began with.
  EXPECT_TRUE(fighter.RunUntil([second = &Place("level/soft-wall", {37, 12.5f})] { return !second->Active(); }, 1));
  Enter(kYard);
  EXPECT_TRUE(first->ActiveSelf());
}

TEST_F(FliersTest, ABurningHeadIsNotKnockedBackAndItsBlastHurtsItsThrower) {
  const auto thrower = Meet<HeadThrower>(kTuningHall, "thrower", {19, 18});
  ASSERT_TRUE(fighter.RunUntil([] { return Count<ChasingHead>() > 0; }));
  const engine::Ref<ChasingHead> head = engine::Scene::FindAny<ChasingHead>();
  const float life = thrower->CurrentLife();
  ASSERT_TRUE(IsWounded(5));
  EXPECT_EQ(thrower->CurrentLife(), life) << "the bite spares him";
  // Waits until just before the blast, so that the picture a moment later shows it.
  ASSERT_TRUE(RunInto(*head, "Death", 0.92f));
  Pass(0.1f);
  Picture("blast");
  ASSERT_TRUE(fighter.RunUntil([&] { return !head; }));
  EXPECT_LT(thrower->CurrentLife(), life);

  StandAt({24, 18});
  ASSERT_TRUE(fighter.RunUntil([] { return Count<ChasingHead>() > 0; }));
  const engine::Ref<ChasingHead> next = engine::Scene::FindAny<ChasingHead>();
  // One step to the left, so that he faces the way the head comes from when he strikes.
  fighter.Do("walk 23");
  ASSERT_TRUE(fighter.RunUntil([&] { return next->DistanceToTarget < 2.2f; }));
  Tap(InputActions::Attack);
  // The wait also ends if the head is gone; the last part then fails the test, as the lines below
  // read its position.
  ASSERT_TRUE(fighter.RunUntil([&] { return !next || next->CurrentLife() < next->Stats.Life.Base; }, 1) && next);
  const float x = At(*next).x;
  Pass(0.4f);
  EXPECT_NEAR(At(*next).x, x, 0.3f);
}

// ---- the portrait hall

TEST_F(FliersTest, TheGhostVisitsItsWaypointsAndStaysIfItHasOnlyOne) {
  const auto ghost = Meet<Ghost>(kPortraitHall, "ghost", {61, 0});
  std::set<int> visited;
  for (int flight = 0; flight < 8; ++flight) {
    // Each flight must end at another waypoint than it began from, and eight of them have to touch
    // three in all.
    const int from = ghost->CurrentWayPointId;
    ASSERT_TRUE(fighter.RunUntil([&] { return ghost->entityCurrentState == EntityStates::Attack; }));
    ASSERT_TRUE(fighter.RunUntil([&] { return ghost->entityCurrentState == EntityStates::Idle; }, 1.4f));
    EXPECT_NE(ghost->CurrentWayPointId, from);
    visited.insert(ghost->CurrentWayPointId);
  }
  Picture("ghost");
  EXPECT_EQ(visited.size(), 3u);
  // With a single waypoint left there is nowhere to fly to, so it must stay idle for the whole 7
  // seconds.
  ghost->ghostPath->waypoints.resize(1);
  EXPECT_FALSE(fighter.RunUntil([&] { return ghost->entityCurrentState != EntityStates::Idle; }, 7));
}

TEST_F(FliersTest, ThePortraitHangsUntilItHearsIsParriedAndExecuted) {
  const auto portrait = Meet<FlyingPortrait>(kPortraitHall, "portrait", {51, 0});
  auto& mind = *portrait->Get<FlyingPortraitBehaviour>();
  portrait->Stats.Life.Build(400, 0, 400);
  Pass(2);
  Picture("portrait-hangs");
  EXPECT_TRUE(mind.PlayerSeen && !mind.IsAwake && !portrait->DamageArea->DamageAreaCollider()->Enabled());
  fighter.Do("walk 48.5");
  ASSERT_TRUE(RunInto(*portrait, "Attack", 0.66f));
  EXPECT_TRUE(IsWounded(0.2f));
  Picture("portrait-claws");

  ASSERT_TRUE(RunInto(*portrait, "Idle"));
  // The claws land soon after 0.66 seconds, as shown above, so the parry is pressed a little
  // earlier. Waiting for Idle first makes sure that this is a new attack.
  ASSERT_TRUE(RunInto(*portrait, "Attack", 0.55f));
  Tap(InputActions::Parry);
  ASSERT_TRUE(fighter.RunUntil([&] { return mind.GotParry; }, 1));
  ASSERT_TRUE(fighter.RunUntil([&] { return !mind.GotParry; }, 4));

  // Takes only 1 life, so what follows comes from the stun and not from the damage.
  const Hit stunning{.AttackingEntity = &Player().Host(), .DamageType = DamageType::Stunt, .DamageAmount = 1};
  Pass(1);
  portrait->Damage(stunning);
  ASSERT_TRUE(portrait->IsStunt);
  ASSERT_TRUE(fighter.RunUntil([&] { return !portrait->IsStunt; }));
  // Coming out of the stun leaves him exactly half of the 400 he was given.
  EXPECT_EQ(portrait->CurrentLife(), 200);
  ASSERT_TRUE(RunInto(*portrait, "Attack"));
  portrait->Damage(stunning);
  fighter.Do("walk " + std::to_string(At(*portrait).x + 0.7f));
  Key("E");
  ASSERT_TRUE(Player().IsOnExecution);
  Pass(0.8f);
  Picture("portrait-executed");
  // Both have to hold in the same frame: the portrait dead or gone, and the player free to move
  // again.
  EXPECT_TRUE(fighter.RunUntil([&] { return (!portrait || portrait->Status.Dead) && Fighter::HasControl(); }));
}

TEST_F(FliersTest, APortraitThatHasLostThePlayerWandersFromWallToWall) {
  const auto portrait = Meet<FlyingPortrait>(kPortraitHall, "portrait", {47.5f, 0});
  ASSERT_TRUE(RunInto(*portrait, "Idle"));
  // Something to run into on the right, so that its wandering has to turn: it must pass 48.5 and
  // then come back below 45.
  Place("level/ground", {50, 4});
  StandAt({70, 0});
  ASSERT_TRUE(fighter.RunUntil([&] { return At(*portrait).x > 48.5f; }));
  EXPECT_TRUE(fighter.RunUntil([&] { return At(*portrait).x < 45; }));
  EXPECT_FALSE(portrait->DamageByContact);
}

TEST_F(FliersTest, AnAngelWithoutAFloorStillCharges) {
  const auto angel = Meet<LanceAngel>(kPortraitHall, "angel", {30, 0});
  // With no layers to look for, it can find no floor beneath it. Its round must go on all the
  // same, from one charge through the flight to the next.
  angel->EnemyBehaviour->BlockLayerMask = {};
  EXPECT_TRUE(RunInto(*angel, "Charge") && RunInto(*angel, "Fly") && RunInto(*angel, "Charge"));
}

TEST_F(FliersTest, TheAngelSwoopsChargesAndHangsStillWhenParried) {
  auto angel = Meet<LanceAngel>(kPortraitHall, "angel", {30, 0});
  angel->Stats.Life.Build(400, 0, 400);
  EXPECT_NEAR(At(*angel).y, 4, 0.01f);
  ASSERT_TRUE(RunInto(*angel, "Swoop", 0.4f));
  Picture("angel-swoops");
  ASSERT_TRUE(RunInto(*angel, "Aim", 0.1f));
  Picture("angel-aims");
  EXPECT_NEAR(At(*angel).y, 1, 0.3f);
  ASSERT_TRUE(IsWounded(1));
  Picture("angel-charges");

  ASSERT_TRUE(RunInto(*angel, "Swoop"));
  ASSERT_TRUE(RunInto(*angel, "Aim"));
  // Turns him towards the angel, as he has to face the charge to parry it.
  Player().SetOrientationbyHit(angel->Position());
  ASSERT_TRUE(fighter.RunUntil([&] { return angel->IsAttacking && angel->DistanceToTarget < 3; }));
  Tap(InputActions::Parry);
  ASSERT_TRUE(fighter.RunUntil([&] { return angel->StateMachine->IsInState<LanceAngelParryState>(); }, 1));
  EXPECT_FALSE(IsWounded(5));
  // It hovered at 4 and came down to about 1 to charge, so this shows that it hangs where it was
  // parried and has not risen again.
  EXPECT_LT(At(*angel).y, 1.3f);
  FightUntil(*angel, [&] { return angel->CurrentLife() < 400; });
  ASSERT_TRUE(RunInto(*angel, "Swoop", 0.3f));

  // More than its 400 life, so it dies in the middle of the swoop. Its place is then compared
  // exactly, as any drift would mean that the swoop still moves it.
  angel->Damage(Hit{.DamageAmount = 500});
  const glm::vec2 where = At(*angel);
  ASSERT_TRUE(fighter.RunUntil([&] { return !angel->Host().Active(); }));
  EXPECT_EQ(At(*angel), where) << "its swoop ends with it";
  Core::Logic->EnemySpawner->RespawnDeadEnemies();
  StandAt({30, 0});
  EXPECT_TRUE(IsWounded(8)) << "one that returns after a rest wakes too";
}

TEST_F(FliersTest, AnAngelKilledInItsChargeHurtsNobody) {
  const auto angel = Meet<LanceAngel>(kPortraitHall, "angel", {30, 0});
  ASSERT_TRUE(fighter.RunUntil([&] { return angel->IsAttacking; }));
  // He must be unhurt up to here, so that the wait below tells whether the dead angel still
  // strikes.
  ASSERT_EQ(fighter.wounds, 0);
  angel->Damage(Hit{.DamageAmount = 500});
  EXPECT_FALSE(IsWounded(1.5f));
}

TEST_F(FliersTest, RoziruWakesOnceAndGivesTheCameraBack) {
  // The ghost itself is not used; this loads the hall, switches off the other enemies and sets the
  // origin.
  Meet<Ghost>(kPortraitHall, "ghost", {18, 0});
  engine::Object& roziru = *engine::Scene::FindNamed("scene")->Child("roziru");
  roziru.SetActive(true);
  // A reference, so each check reads the value of that moment, while the next line keeps a copy of
  // the usual one.
  const float& lookAhead = CameraManager::Instance->CameraPlayerOffset->XOffset;
  const float usual = lookAhead;
  fighter.Do("walk 15.5");
  Pass(2);
  Picture("roziru-sleeps");
  EXPECT_EQ(roziru.Get<engine::Animator>()->State().time, 0);
  fighter.Do("walk 13.5");
  Pass(2);
  Picture("roziru");
  EXPECT_TRUE(roziru.Get<Enemy>()->IsAttacking);
  EXPECT_GT(lookAhead, usual + 1);
  Pass(3);
  EXPECT_FALSE(roziru.Active());
  EXPECT_EQ(lookAhead, usual);
  Enter(kYard);
  Enter(kPortraitHall);
  EXPECT_FALSE(engine::Scene::FindNamed("scene")->Child("roziru")->Active());
}

}  // namespace
