/*
 * Checks two enemies that shoot from a fixed place, one with homing shots and a barrier, the other
 * with volleys of four. The tests wait for her animator states or for projectiles in the scene,
 * and test the barrier by running and dashing against it.
 */
#include "ThrowerTest.h"
#include "engine/math/Motion.h"
#include "projectiles/HomingProjectile.h"

class TurretTest : public ThrowerTest {};

TEST_F(TurretTest, HomingTurretShootsWhomSheSeesAndBarsTheWayUntilSheDies) {
  Meet("HomingTurret", 12);
  RunSeconds(3);
  EXPECT_TRUE(Shows("Sleep"));
  Player().Teleport(Here({5, 0}));
  EXPECT_TRUE(RunUntil([] { return LostLife() > 0; }, 7));
  EXPECT_EQ(LostLife(), 5);

  // Holds the key to the right for 2.2 seconds and tells how far the player got. The input is
  // released again, as he would otherwise run on through the rest of the test.
  const auto runOn = [] {
    engine::Input::SetAxis(InputActions::Move_Horizontal, 1);
    RunSeconds(2.2f);
    engine::Input::ReleaseAll();
    return Player().Position().x - Here().x;
  };
  EXPECT_LT(runOn(), 12);
  enemy->SetCurrentLife(1);
  Fighter fighter;
  // Ends at her death or after 600 frames, so a fight that fails can't hang the test.
  for (int frame = 0; frame < 600 && !enemy->Status.Dead; ++frame) fighter.Fight(*enemy);
  fighter.Wait();
  Player().Teleport(Here({11, 0}));
  RunSeconds(0.5f);
  EXPECT_GT(runOn(), 13);
}

TEST_F(TurretTest, HomingTurretFlinchesThriceBetweenTwoShots) {
  Meet("HomingTurret", 8);
  ASSERT_TRUE(Reaches("Idle"));
  const auto flinches = [&] {
    enemy->Damage(Blow(DamageType::Normal));
    // Three frames let the animator change its state before it is read.
    RunFrames(3);
    const bool hurt = Shows("Hurt");
    RunUntil([&] { return !Shows("Hurt"); });
    return hurt;
  };
  for (int blow = 1; blow <= 4; ++blow) EXPECT_EQ(flinches(), blow <= 3) << blow;
  ASSERT_TRUE(Reaches("Release"));
  // The shot is over, and with it the count of her flinches begins anew.
  ASSERT_TRUE(Reaches("Idle"));
  EXPECT_TRUE(flinches());
}

TEST_F(TurretTest, CrossCannonTurnsAfterEachVolleyAndFallsSilentWithItsFlier) {
  enemy = &Spawn<Enemy>("Enemies/Weathercock", {12, 5});
  // The fraction is cut off: 12.7 gives shots of 12 and not 13.
  enemy->Stats.Strength.Build(12.7f, 0);
  for (const float turn : {0.f, 45.f, 0.f}) {
    // The last volley has to be gone first, or its shots would be taken for the next one.
    ASSERT_TRUE(RunUntil([] { return InFlight<StraightProjectile>().empty(); }));
    ASSERT_TRUE(RunUntil([] { return !InFlight<StraightProjectile>().empty(); }));
    EXPECT_EQ(InFlight<StraightProjectile>().size(), 4u);
    for (const StraightProjectile* shot : InFlight<StraightProjectile>()) {
      // The remainder folds the four directions into one: 0, 90 and 180 degrees give 0, while 45
      // and 135 give 45 or -45, hence the absolute value.
      EXPECT_NEAR(std::abs(std::remainder(engine::AngleOf(shot->velocity), 90.f)), turn, 0.1f);
      EXPECT_EQ(shot->Get<ProjectileWeapon>()->damage, 12);
    }
  }
  // Any shot still in flight would fail the last check, so the third volley gets this time to
  // disappear.
  RunSeconds(2.1f);
  enemy->Damage(Blow(DamageType::Normal, 1000));
  EXPECT_FALSE(RunUntil([] { return !InFlight<StraightProjectile>().empty(); }, 3));
}

TEST_F(TurretTest, TurretsBarrierThrowsADashBack) {
  Meet("HomingTurret", 2);
  Player().SetOrientation(EntityOrientation::Right);
  Press(InputActions::Dash);
  RunSeconds(1.2f);
  EXPECT_LT(Player().Position().x, Here().x - 0.5f);
  EXPECT_TRUE(RunUntil(&Fighter::HasControl, 2));
}
