/*
 * These tests drive the gallery scene's projectile launchers, laser, beam of pieces, spline
 * follower and pupil through whole attacks, then check damage, events, flight and what is left on
 * screen. The fixture adds the scene before a test and removes it afterwards, and its lookup by
 * name supplies the launchers and paths, so those names must match the scene. Several tests give a
 * launcher a pool of one shot, so that the next launch takes back a shot still in flight; its old
 * listeners, counters and pending end must then not leak into the new one. Timings assume 60
 * frames a second.
 */
#include <glm/geometric.hpp>

#include "effects/LookAtZerizazu.h"
#include "enemies/attacks/BossMachinegunShooter.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/content/Scenes.h"
#include "engine/math/Motion.h"
#include "entities/motion/SplineFollower.h"
#include "projectiles/AcceleratedProjectile.h"
#include "projectiles/BeamLauncher.h"
#include "projectiles/BossHomingLaserAttack.h"
#include "projectiles/ProjectileTest.h"
#include "projectiles/TileableBeamLauncher.h"

namespace {

// The player stands in the gallery, which has one launcher of each kind.
class GalleryTest : public ProjectileTest {
 protected:
  // The log is emptied first, so that the comparison with an empty list covers only what loading
  // the gallery and its first three frames have written.
  GalleryTest() {
    ContentFolder::TakeLog();
    engine::Scenes::Load("gallery", engine::Scenes::Mode::Add);
    RunFrames(3);
    EXPECT_EQ(ContentFolder::TakeLog(), std::vector<std::string>());
  }
  // Shots still in flight are switched off before the scene that launched them is unloaded.
  ~GalleryTest() override {
    for (Projectile* shot : engine::Scene::FindAll<Projectile>()) shot->Host().SetActive(false);
    engine::Scenes::Unload("gallery");
    RunFrames(2);
  }

  // The gun is the anchor: name must be a child of the gun's parent, and that child must carry a
  // T, since the pointers are followed without a check.
  template <class T>
  static T& Find(std::string_view name) {
    return *engine::Scene::FindAny<BossMachinegunShooter>()->Host().Parent()->Child(name)->Get<T>();
  }
};

// The five damages differ, so a launcher that passed on another's value would show up. Life is
// refilled before each shot and the player put back to the origin, which keeps one case's wounds
// out of the next.
TEST_F(GalleryTest, EachLauncherHurtsThePlayerByItsDamage) {
  const struct {
    void (*shoot)();
    float damage;
  } cases[] = {{[] { Find<BossStraightProjectileAttack>("straight").Shoot(kLeft); }, 10},
               {[] { Find<BossCurvedProjectileAttack>("curved").Shoot(Here()); }, 11},
               {[] { Find<BossBoomerangProjectileAttack>("boomerang").Shoot(Player().Host()); }, 7},
               {[] {
                  Find<BossSplineFollowingProjectileAttack>("spline").Shoot(Find<engine::Spline>("sweep"),
                                                                            engine::Curve::Linear(), 1.5f);
                },
                13},
               {[] { Find<BossMachinegunShooter>("gun").StartAttack(&Player().Host()); }, 5}};
  for (const auto& one : cases) {
    Put({0, 0});
    Player().Stats.Life.SetToCurrentMax();
    one.shoot();
    RunUntil([] { return Wounds() > 0; }, 3);
    EXPECT_EQ(Wounds(), one.damage);
    // Only the last case starts the gun, but stopping it after each one keeps the loop simple; the
    // 2.5 seconds let the rest of a burst or a late shot pass before life is refilled.
    Find<BossMachinegunShooter>("gun").StopMachinegun();
    RunSeconds(2.5f);
  }
}

// A damage of 0 is taken over by the straight and boomerang launchers, whereas the curved and
// spline ones keep their 11 and 13.
TEST_F(GalleryTest, LaunchersDifferInWhatTheyDoWithNoDamage) {
  auto& straight = Find<BossStraightProjectileAttack>("straight");
  auto& curved = Find<BossCurvedProjectileAttack>("curved");
  auto& boomerang = Find<BossBoomerangProjectileAttack>("boomerang");
  auto& spline = Find<BossSplineFollowingProjectileAttack>("spline");
  for (const char* name : {"straight", "curved", "boomerang", "spline"})
    Find<IProjectileAttack>(name).SetProjectileWeaponDamage(0);
  EXPECT_EQ(straight.ProjectileDamageAmount, 0);
  EXPECT_EQ(curved.ProjectileDamageAmount, 11);
  EXPECT_EQ(boomerang.damage, 0);
  EXPECT_EQ(spline.PathFollowingProjectileDamage, 13);
}

TEST_F(GalleryTest, OffsetAndRotationDoNotChangeTheFlight) {
  // The shot starts at the given place plus the offset, (3, 4) + (1, 0) = (4, 4). The 30 degrees
  // turn only the object: its velocity still points straight up. The last argument is the
  // strength, which makes 10 * 0.5 = 5 damage.
  const auto& shot =
      *Find<BossStraightProjectileAttack>("straight").Shoot({0, 2}, Here({3, 4}), {1, 0}, {0, 0, 30}, 0.5f);
  EXPECT_EQ(Place(shot), glm::vec2(4, 4));
  EXPECT_EQ(shot.velocity, glm::vec2(0, 8));
  EXPECT_NEAR(shot.Host().Turn(), 30, 0.01f);
  EXPECT_EQ(WeaponOf(shot).weaponHit.DamageAmount, 5);
  EXPECT_EQ(Shown("muzzle-flash"), 1);
}

// With one blade in the pool, the second throw interrupts the first. The launcher must not be told
// twice of the one return, as it would be if the listener of the abandoned throw were still
// attached.
TEST_F(GalleryTest, TheSwordSendsABladeBackAndEachThrowReportsOneReturn) {
  auto& launcher = Find<BossBoomerangProjectileAttack>("boomerang");
  int returns = 0;
  Count(launcher.OnBoomerangReturnEvent, returns);
  launcher.projectileTemplate = &Template("Blade");
  PreparePool(launcher.projectileTemplate, 1);
  launcher.Shoot(Here({12, 4}));
  RunFrames(5);
  launcher.Shoot(Player().Host());  // the same blade, in mid-flight
  RunFrames(12);
  Press(InputActions::Attack, 2);
  RunSeconds(2);
  EXPECT_EQ(returns, 1);
  EXPECT_EQ(Wounds(), 0);
}

TEST_F(GalleryTest, ASplineShotReportsEachStepOnceAndScrapesTheFloor) {
  // The path runs from x = 6 to x = -6, so the player waits at -12, beyond its end.
  Put({-12, 0});
  auto& launcher = Find<BossSplineFollowingProjectileAttack>("spline");
  launcher.projectileTemplate = &Template("Axe");
  PreparePool(launcher.projectileTemplate, 1);
  int steps = 0, ends = 0;
  Count(launcher.OnPathAdvanced, steps);
  Count(launcher.OnPathFinished, ends);
  for (const float seconds : {1.2f, 0.2f, 0.6f}) {  // the last takes it in mid-flight
    launcher.Shoot(Find<engine::Spline>("sweep"), engine::Curve::Linear(), 1, Here({6, 2}), Here({-6, 4}));
    // Zeroed after each launch, so that in the end only the last flight counts. It runs 0.6 + 0.6
    // seconds, enough for a path of 1 second, which takes about 60 steps at 60 frames a second. A
    // listener left over from the earlier launches would multiply that.
    steps = ends = 0;
    RunSeconds(seconds);
  }
  EXPECT_GT(Shown("guard-sparks"), 0);
  RunSeconds(0.6f);
  EXPECT_NEAR(steps, 60, 1);
  EXPECT_EQ(ends, 1);
  EXPECT_LT(glm::distance(launcher.lastPosition, glm::vec2(Here({-6, 4}))), 0.3f);
  EXPECT_FALSE(Flies(*launcher.GetCurrentProjectile()));
}

TEST_F(GalleryTest, TheGunFiresFasterAndFasterUntilItsBurstEnds) {
  auto& gun = Find<BossMachinegunShooter>("gun");
  gun.projectileAttack->projectileTemplate = &Template("Nail");
  PreparePool(&Template("Nail"), 1);
  int shots = 0;
  // The pool holds a single nail, so the gun fires this same one again and again, and its OnSpawn
  // event counts the shots.
  const auto& nail = Take<AcceleratedProjectile>("Nail", {0, 9});
  Count(WeaponOf(nail).OnSpawn, shots);
  gun.StartAttack(&Block({-7, 20}, "Default"));
  // Bounds for the number of shots in three successive windows of 1.52 seconds. The second window
  // has more than the first, and by the third the burst is over.
  for (const auto& [least, most] : {std::pair{3, 4}, {6, 7}, {0, 0}}) {
    shots = 0;
    RunSeconds(1.52f);
    EXPECT_TRUE(shots >= least && shots <= most) << shots;
  }
  EXPECT_NEAR(nail.acceleration.y, 10, 0.01f);

  // The second burst starts 2 seconds after the first and is checked 2 seconds later. By then the
  // first one's own end is past due, as the windows above show no shots after about 3 seconds, so
  // FIRE stays set only if restarting has cancelled that end.
  for (int burst = 0; burst < 2; ++burst) {
    gun.StartAttack(&Player().Host());
    RunSeconds(2);
  }
  EXPECT_TRUE(gun.machinegunAnimator->Flag("FIRE")) << "the first burst's end has cut the second one short";
}

TEST_F(GalleryTest, ALaserWarnsBurnsAndEndsEvenIfStoppedDuringItsWarning) {
  auto& laser = Find<BossHomingLaserAttack>("laser");
  auto& beam = *laser.beamLauncher;
  int finished = 0;
  Count(laser.OnAttackFinished, finished);
  // Warning time and beam time are not added up: with 0.5 and 1 the beam is off 1.3 seconds after
  // the start, not still burning until 1.5.
  laser.DelayedTargetedBeam(&Player().Host(), 0.5f, 1);
  RunSeconds(0.3f);
  EXPECT_TRUE(beam.bodyAnimator->IsName("Warning") && !beam.endSprite->Active());
  RunSeconds(0.4f);
  EXPECT_TRUE(beam.bodyAnimator->IsName("Active") && beam.endAnimator->IsName("Impact"));
  // The beam runs diagonally, 5 units across and 5 in height, so its body has to be stretched to
  // about 7.07. The collider must be centred halfway along it.
  EXPECT_NEAR(beam.bodySprite->size.x, std::hypot(5.f, 5.f), 0.2f);
  EXPECT_LT(glm::distance(beam.collider->WorldBounds().Centre(), glm::vec2(Here({-1.5f, 2.5f}))), 0.1f);
  RunSeconds(0.6f);
  EXPECT_TRUE(beam.bodyAnimator->IsName("Off") && !beam.endSprite->Active());
  EXPECT_EQ(finished, 1);

  // The 0.2 seconds are up before the warning of 0.5 is, so the end arrives while the beam still
  // warns. It must go off all the same and not light up afterwards. With nothing in its way the
  // distance is the full range again.
  laser.DelayedTargetedBeam(&Block({0, 9}, "Default"), 0.5f, 0.2f);
  RunSeconds(2);
  EXPECT_TRUE(beam.bodyAnimator->IsName("Off"));
  EXPECT_EQ(beam.GetDistance(), beam.maxRange);

  laser.DelayedTargetedBeam(&Player().Host(), 0.1f, 1);
  RunSeconds(0.5f);
  // Without the stop cancelling it, the end of the first beam would fall about half a second into
  // the second one, well within the 0.8 seconds that are run here.
  laser.StopBeam();
  laser.DelayedTargetedBeam(&Player().Host(), 0.1f, 1);
  RunSeconds(0.8f);
  EXPECT_TRUE(beam.bodyAnimator->IsName("Active")) << "the stopped beam's end has cut the next one short";
}

// The band lies between 240 and 300 degrees. A beam coming from 230 stops at 240 even though its
// target at 290 is nearer the other edge, and one from 310 stops at 300. If it starts inside, it
// is put on an edge: 260 gives 240, and 270, the very middle, gives 300.
TEST_F(GalleryTest, ALaserFollowsSlowlyAndNeverPointsIntoItsBand) {
  auto& laser = Find<BossHomingLaserAttack>("laser");
  // With no offset the laser aims at the target's own position, so the angle used by place is
  // exactly the angle aimed at.
  laser.targetOffset = {0, 0};
  engine::Object& target = Block({0, 0}, "Default");
  const auto place = [&](float degrees) {
    target.SetPosition(laser.Position() + glm::vec3(engine::DirectionOf(degrees) * 3.f, 0));
  };
  const struct {
    float from, to, after100Frames;
  } cases[] = {{0, 90, 57.06f}, {230, 290, 240}, {310, 250, 300}, {270, 270, 300}, {260, 260, 240}};
  for (const auto& one : cases) {
    place(one.from);
    laser.DelayedTargetedBeam(&target, 0.1f, 1);
    place(one.to);
    RunFrames(100);
    // Compared as a difference of angles, because -60 and 300 are the same direction.
    EXPECT_NEAR(engine::DeltaAngle(laser.Host().Turn(), one.after100Frames), 0, 0.1f) << one.from;
  }
}

TEST_F(GalleryTest, ABeamOfPiecesRoundsHalvesToEven) {
  for (const auto& [spacing, made, shown] : {std::tuple{3.f, 3u, 2u}, {4.f, 2u, 1u}, {0.f, 0u, 0u}}) {
    auto& beam = Spawn<BeamLauncher>("Projectiles/BeadBeam", {0, 8});
    beam.distanceBetweenBodySprites = spacing;
    beam.Host().SetParent(&Block({4.75f, 8}, "Wall"));
    RunFrames(2);
    // Search::All also finds the pieces that are switched off. Those made but not shown lie beyond
    // the wall. A spacing of 0 must give no pieces instead of a division by zero.
    EXPECT_EQ(beam.Host().GetAllBelow<BeamBody>(engine::Search::All).size(), made);
    EXPECT_EQ(beam.Host().GetAllBelow<BeamBody>().size(), shown);
  }
}

TEST_F(GalleryTest, AFollowerCompletesOnceAtTheEndUnlessItLoops) {
  auto& follower = *Block({0, 0}, "Default").Add<SplineFollower>();
  int completions = 0;
  Count(follower.OnMovementCompleted, completions);
  // 91 frames are about a lap and a half of 1 second: a follower that loops is halfway along the 6
  // units again, at 3, and one that doesn't rests at the end. With a duration of 0 both stand at
  // the end at once, but only the one without a loop reports completion.
  for (const auto& [seconds, loops, x] :
       {std::tuple{1.f, false, 6.f}, {1.f, true, 3.f}, {0.f, false, 6.f}, {0.f, true, 6.f}}) {
    completions = 0;
    follower.SetData({.duration = seconds, .spline = &Find<engine::Spline>("line")});
    follower.StartFollowing(loops);
    RunFrames(91);
    EXPECT_EQ(completions, !loops);
    EXPECT_NEAR(follower.Position().x, Here({x, 0}).x, 0.01f);
  }
}

TEST_F(GalleryTest, APupilLooksAtThePlayerLessWhenHeIsNear) {
  // The offset is the radius times the share of maxDistance, capped at 1: 0.5 * 2 / 4 = 0.25 at a
  // distance of 2, and the full 0.5 at 10.
  for (const auto& [distance, offset] : {std::pair{2.f, 0.25f}, {10.f, 0.5f}}) {
    auto& pupil =
        *engine::Object::Create("pupil", &Block(At() - glm::vec2(distance, 0), "Default")).Add<LookAtZerizazu>();
    pupil.radius = 0.5f;
    pupil.maxDistance = 4;
    RunSeconds(1);
    EXPECT_NEAR(pupil.Host().LocalPosition().x, offset, 0.001f);
  }
}

}  // namespace
