/*
 * Tries the ringers, the wall enemies and the head thrower of one hall, and what their deaths
 * leave behind. Each test meets its enemy, waits for the first wound as proof that the danger is
 * real, and then kills him, leaves the level or lets his own weapon work on him. Refs kept from
 * before are read afterwards, since an empty one tells that its object is gone.
 */
#include "ResidentTest.h"
#include "enemies/kinds/headthrower/ChasingHead.h"
#include "enemies/kinds/headthrower/HeadThrower.h"
#include "enemies/kinds/ringers/Ringers.h"
#include "enemies/kinds/wallenemy/WallEnemy.h"
#include "projectiles/TileableBeamLauncher.h"
#include "world/traps/CauldronTrap.h"
#include "world/traps/TriggerBasedTrap.h"

class TuningHallTest : public ResidentTest {};

TEST_F(TuningHallTest, BellsTollUntilTheRingerIsDead) {
  const auto ringer = Meet<ChimeRinger>(kTuningHall, "ringer", {18, 0});
  EXPECT_EQ(ringer->Status.Orientation, EntityOrientation::Left);
  std::vector<double> rung;
  // The handler notes the game clock at each toll, so the test can measure the pause between two
  // of them.
  engine::Scene::FindAny<TriggerBasedTrap>()->OnUsedEvent.Add(
      &fighter, [&rung](TriggerBasedTrap&) { rung.push_back(engine::Time::clock); });
  ASSERT_TRUE(IsWounded(4));
  Picture("toll");
  Pass(1);
  StandAt({20.75f, 0});
  EXPECT_FALSE(IsWounded(7)) << "between the bells";
  ASSERT_GE(rung.size(), 3u);
  EXPECT_NEAR(rung[2] - rung[1], 3.2, 0.05);
  Kill(*ringer);
  rung.clear();
  // Seven seconds span two pauses of 3.2, so a bell that still tolled would leave an entry in the
  // emptied list.
  Pass(7);
  EXPECT_TRUE(rung.empty() && !ringer);
}

TEST_F(TuningHallTest, CauldronsPourUntilTheNunIsDead) {
  const auto nun = Meet<CauldronNun>(kTuningHall, "nun", {40.2f, 0});
  auto& mind = *nun->Get<CauldronNunBehaviour>();
  EXPECT_EQ(mind.pullLapse, 5) << "her spawn point names no delay";
  const CauldronTrap& cauldron = *engine::Scene::FindNamed("cauldron 2")->Get<CauldronTrap>();
  ASSERT_TRUE(IsWounded(7));
  EXPECT_GT(cauldron.beam->maxRange, 3) << "it burns before the melt has come down";
  Picture("nun");
  mind.ReadSpawnerConfig({.floatParams = {{"DELAY", 4}}});
  EXPECT_EQ(mind.pullLapse, 4);
  Kill(*nun);
  Pass(5);
  StandAt({40.2f, 0});
  // Eight seconds outlast her delay of 4, and the five before let a pour already begun run out.
  EXPECT_FALSE(IsWounded(8));
}

TEST_F(TuningHallTest, TheGalleryIsClimbedOverTheDeadOfItsWalls) {
  const struct {
    const char* spawnPoint;
    glm::vec2 foot;  // of his wall
    float reach;
  } walls[] = {{"mason", {38, 10}, 2.2f}, {"pourer", {26, 14}, 1.7f}};
  for (const auto& wall : walls) {
    SCOPED_TRACE(wall.spawnPoint);
    const auto enemy = Meet<WallEnemy>(kTuningHall, wall.spawnPoint, wall.foot + glm::vec2(wall.reach, 0));
    ASSERT_EQ(enemy->ClimbableWalls.size(), 1u);
    // Held by a ref of its own, because the enemy and his list are gone when the wall is looked at
    // again.
    const engine::Ref<engine::Object> soft = enemy->ClimbableWalls[0];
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
    // Left stays pressed through both jumps. The first strikes in the air to hook into the wall,
    // the second goes on from there to the ledge 4 above the foot, which is 14 for the mason and
    // 18 for the pourer.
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

TEST_F(TuningHallTest, AWallEnemyGivesBackEveryWallWhenHisLevelIsLeft) {
  const auto mason = Meet<WallEnemy>(kTuningHall, "mason", {50, 12});
  const engine::Ref<engine::Object> first = mason->ClimbableWalls.at(0);
  // Place runs once, when the lambda is made, and not on each frame. The wall added late must be
  // switched off within a second like the first.
  EXPECT_TRUE(fighter.RunUntil([second = &Place("level/soft-wall", {37, 12.5f})] { return !second->Active(); }, 1));
  Enter(kYard);
  EXPECT_TRUE(first->ActiveSelf());
}

TEST_F(TuningHallTest, ABurningHeadIsNotKnockedBackAndItsBlastHurtsItsThrower) {
  const auto thrower = Meet<HeadThrower>(kTuningHall, "thrower", {20.3f, 18});
  ASSERT_TRUE(fighter.RunUntil([] { return Count<ChasingHead>() > 0; }));
  const engine::Ref<ChasingHead> head = engine::Scene::FindAny<ChasingHead>();
  const float life = thrower->CurrentLife();
  ASSERT_TRUE(IsWounded(5));
  EXPECT_EQ(thrower->CurrentLife(), life) << "the bite spares him";
  ASSERT_TRUE(RunInto(*head, "Death", 0.92f));
  Pass(0.1f);
  Picture("blast");
  ASSERT_TRUE(fighter.RunUntil([&] { return !head; }));
  EXPECT_LT(thrower->CurrentLife(), life);

  StandAt({15.3f, 18});
  ASSERT_TRUE(fighter.RunUntil([] { return Count<ChasingHead>() > 0; }));
  const engine::Ref<ChasingHead> next = engine::Scene::FindAny<ChasingHead>();
  fighter.Do("walk 16.3");
  ASSERT_TRUE(fighter.RunUntil([&] { return next->DistanceToTarget < 2.2f; }));
  Tap(InputActions::Attack);
  // It also stops waiting when the head is gone, and the last operand then fails the test before
  // anything is read through an empty ref.
  ASSERT_TRUE(fighter.RunUntil([&] { return !next || next->CurrentLife() < next->Stats.Life.Base; }, 1) && next);
  const float x = At(*next).x;
  Pass(0.4f);
  EXPECT_NEAR(At(*next).x, x, 0.3f);
}
