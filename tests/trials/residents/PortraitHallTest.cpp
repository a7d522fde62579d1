/*
 * Puts the player before one enemy at a time and follows its states, its life and the wounds it
 * deals. Each test begins with Meet, which reloads the room, switches the other enemies off and
 * makes places relative to the room. From there the order of the calls is the course of the fight,
 * since RunInto, RunUntil and Pass run the game on while they wait. Where a wait is expected to be
 * false, it has to run out in full to show that nothing happened.
 */
#include <set>

#include "ResidentTest.h"
#include "camera/CameraManager.h"
#include "camera/CameraPlayerOffset.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/kinds/flyingportrait/FlyingPortrait.h"
#include "enemies/kinds/ghost/Ghost.h"
#include "enemies/kinds/lanceangel/LanceAngel.h"
#include "enemies/kinds/lanceangel/LanceAngelBehaviour.h"

class PortraitHallTest : public ResidentTest {};

TEST_F(PortraitHallTest, TheGhostVisitsItsWaypointsAndStaysIfItHasOnlyOne) {
  const auto ghost = Meet<Ghost>(kPortraitHall, "ghost", {61, 0});
  std::set<int> visited;
  // One flight is Attack followed by Idle within 1.4 seconds. The waypoint is read before and
  // after it, so every flight must end somewhere else, and eight of them must touch three places.
  for (int flight = 0; flight < 8; ++flight) {
    const int from = ghost->CurrentWayPointId;
    ASSERT_TRUE(fighter.RunUntil([&] { return ghost->entityCurrentState == EntityStates::Attack; }));
    ASSERT_TRUE(fighter.RunUntil([&] { return ghost->entityCurrentState == EntityStates::Idle; }, 1.4f));
    EXPECT_NE(ghost->CurrentWayPointId, from);
    visited.insert(ghost->CurrentWayPointId);
  }
  Picture("ghost");
  EXPECT_EQ(visited.size(), 3u);
  // With one waypoint there is no other to fly to, so it has to stay Idle for the full seven
  // seconds.
  ghost->ghostPath->waypoints.resize(1);
  EXPECT_FALSE(fighter.RunUntil([&] { return ghost->entityCurrentState != EntityStates::Idle; }, 7));
}

TEST_F(PortraitHallTest, ThePortraitHangsUntilItHearsIsParriedAndExecuted) {
  const auto portrait = Meet<FlyingPortrait>(kPortraitHall, "portrait", {48.5f, 0});
  auto& mind = *portrait->Get<FlyingPortraitBehaviour>();
  portrait->Stats.Life.Build(400, 0, 400);
  Pass(2);
  Picture("portrait-hangs");
  EXPECT_TRUE(mind.PlayerSeen && !mind.IsAwake && !portrait->DamageArea->DamageAreaCollider()->Enabled());
  fighter.Do("walk 46");
  // Returns 0.66 seconds into the clip, so the claws must land within the next 0.2.
  ASSERT_TRUE(RunInto(*portrait, "Attack", 0.66f));
  EXPECT_TRUE(IsWounded(0.2f));
  Picture("portrait-claws");

  // Idle is awaited first, because the attack that just wounded him is already past 0.55 seconds
  // and could satisfy the next wait at once.
  ASSERT_TRUE(RunInto(*portrait, "Idle"));
  ASSERT_TRUE(RunInto(*portrait, "Attack", 0.55f));
  Tap(InputActions::Parry);
  ASSERT_TRUE(fighter.RunUntil([&] { return mind.GotParry; }, 1));
  ASSERT_TRUE(fighter.RunUntil([&] { return !mind.GotParry; }, 4));

  const Hit stunning{.AttackingEntity = &Player().Host(), .DamageType = DamageType::Stunt, .DamageAmount = 1};
  Pass(1);
  portrait->Damage(stunning);
  ASSERT_TRUE(portrait->IsStunt);
  ASSERT_TRUE(fighter.RunUntil([&] { return !portrait->IsStunt; }));
  // The hit carries an amount of 1, yet 200 of 400 must be left, so the amount alone does not
  // decide the loss.
  EXPECT_EQ(portrait->CurrentLife(), 200);
  ASSERT_TRUE(RunInto(*portrait, "Attack"));
  portrait->Damage(stunning);
  fighter.Do("walk " + std::to_string(At(*portrait).x + 0.7f));
  Key("E");
  ASSERT_TRUE(Player().IsOnExecution);
  Pass(0.8f);
  Picture("portrait-executed");
  // The ref may be empty after the execution, so it is tested before Status is read through it.
  EXPECT_TRUE(fighter.RunUntil([&] { return (!portrait || portrait->Status.Dead) && Fighter::HasControl(); }));
}

TEST_F(PortraitHallTest, APortraitThatHasLostThePlayerWandersFromWallToWall) {
  const auto portrait = Meet<FlyingPortrait>(kPortraitHall, "portrait", {45, 0});
  ASSERT_TRUE(RunInto(*portrait, "Idle"));
  Place("level/ground", {50, 4});
  StandAt({70, 0});
  ASSERT_TRUE(fighter.RunUntil([&] { return At(*portrait).x > 48.5f; }));
  EXPECT_TRUE(fighter.RunUntil([&] { return At(*portrait).x < 45; }));
  EXPECT_FALSE(portrait->DamageByContact);
}

TEST_F(PortraitHallTest, AnAngelWithoutAFloorStillCharges) {
  const auto angel = Meet<LanceAngel>(kPortraitHall, "angel", {30, 0});
  angel->EnemyBehaviour->BlockLayerMask = {};
  // The operands run from left to right and each runs the game on, so this is one sequence:
  // charge, fly, charge again.
  EXPECT_TRUE(RunInto(*angel, "Charge") && RunInto(*angel, "Fly") && RunInto(*angel, "Charge"));
}

TEST_F(PortraitHallTest, TheAngelSwoopsChargesAndHangsStillWhenParried) {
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
  Player().SetOrientationbyHit(angel->Position());
  // The parry is timed by nearness during the charge, not by seconds of a clip.
  ASSERT_TRUE(fighter.RunUntil([&] { return angel->IsAttacking && angel->DistanceToTarget < 3; }));
  Tap(InputActions::Parry);
  ASSERT_TRUE(fighter.RunUntil([&] { return angel->StateMachine->IsInState<LanceAngelParryState>(); }, 1));
  EXPECT_FALSE(IsWounded(5));
  EXPECT_LT(At(*angel).y, 1.3f);
  FightUntil(*angel, [&] { return angel->CurrentLife() < 400; });
  ASSERT_TRUE(RunInto(*angel, "Swoop", 0.3f));

  angel->Damage(Hit{.DamageAmount = 500});
  // The blow of 500 exceeds his 400 at most, in the middle of a swoop. The place is noted at once
  // and compared exactly, so even a small drift before he disappears fails.
  const glm::vec2 where = At(*angel);
  ASSERT_TRUE(fighter.RunUntil([&] { return !angel->Host().Active(); }));
  EXPECT_EQ(At(*angel), where) << "its swoop ends with it";
  Core::Logic->EnemySpawner->RespawnDeadEnemies();
  StandAt({30, 0});
  EXPECT_TRUE(IsWounded(8)) << "one that returns after a rest wakes too";
}

TEST_F(PortraitHallTest, AnAngelKilledInItsChargeHurtsNobody) {
  const auto angel = Meet<LanceAngel>(kPortraitHall, "angel", {30, 0});
  ASSERT_TRUE(fighter.RunUntil([&] { return angel->IsAttacking; }));
  ASSERT_EQ(fighter.wounds, 0);
  angel->Damage(Hit{.DamageAmount = 500});
  EXPECT_FALSE(IsWounded(1.5f));
}

TEST_F(PortraitHallTest, RoziruWakesOnceAndGivesTheCameraBack) {
  Meet<Ghost>(kPortraitHall, "ghost", {18, 0});
  engine::Object& roziru = *engine::Scene::FindNamed("scene")->Child("roziru");
  roziru.SetActive(true);
  // A reference, which follows the camera's present value, while the next line copies the value
  // from before she wakes.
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
