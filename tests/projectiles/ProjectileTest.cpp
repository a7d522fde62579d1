/*
 * These tests launch single projectiles and follow them through flight, hits, deflection and their
 * end, first for what the weapon part does, then for the kinds of flight, and last for a turret
 * and a pool that hand them out. A typical test changes the template, takes a shot from its pool,
 * calls Init to launch it and runs frames before it reads position, wounds, effects or sounds.
 * Changes to a template come before the shot is taken. Because shots are reused, many tests launch
 * the same object twice and check that nothing of its former flight is left.
 */
#include "projectiles/ProjectileTest.h"

#include <glm/geometric.hpp>

#include "Allocations.h"
#include "core/util/GameplayUtils.h"
#include "engine/math/Motion.h"
#include "engine/scene/Frame.h"
#include "player/sword/ZerizazuSword.h"
#include "projectiles/AcceleratedProjectile.h"
#include "projectiles/BoomerangProjectile.h"
#include "projectiles/BouncingProjectile.h"
#include "projectiles/CurvedProjectile.h"
#include "projectiles/HomingProjectile.h"
#include "projectiles/ParriableProjectile.h"
#include "projectiles/SplineFollowingProjectile.h"
#include "world/traps/BasicTurret.h"

namespace {

const std::string kBurning = "event:/SFX/Projectiles/Burning", kFizzle = "event:/SFX/Projectiles/Fizzle";

// ---- the weapon

TEST_F(ProjectileTest, AStraightOneFliesUntilItsTimeIsUpAndEndsOnce) {
  Template("Ember").Get<Projectile>()->timeToLive = 0.25f;
  int deaths = 0;
  Count(WeaponOf(Take("Ember", {2, 1})).OnProjectileDeath, deaths);
  auto& ember = Take("Ember", {2, 1});  // the same one, out of its flight
  // Init uses only the direction of (3, 4) and gives it the speed 10, so the velocity is (6, 8)
  // and the turn 53.13 degrees. After 12 frames, or 0.2 seconds, the ember is at (3.2, 2.6).
  ember.Init({3, 4, 0}, 10);
  EXPECT_NEAR(ember.Host().Turn(), 53.13f, 0.01f);
  RunFrames(12);
  EXPECT_NEAR(glm::distance(Place(ember), glm::vec2(2, 1) + glm::vec2(6, 8) * 0.2f), 0, 0.01f);
  // That makes 17 frames, about 0.28 seconds, just past the lifetime of 0.25. Destroying it again
  // afterwards must not report a second death, nor may the first flight, which was only cut off,
  // have reported one.
  RunFrames(5);
  EXPECT_FALSE(Flies(ember));
  WeaponOf(ember).ForceDestroy();
  EXPECT_EQ(deaths, 1);
  EXPECT_EQ(Shown("fire-burst"), 1);
}

TEST_F(ProjectileTest, ItHurtsThePlayerByDamageTimesStrengthAndBursts) {
  Template("Ember").Get<ProjectileWeapon>()->onDamageEffect = engine::Assets::Template("effects/shards");
  auto& ember = Take("Ember", {3, 1});
  WeaponOf(ember).SetDamage(25);
  WeaponOf(ember).SetDamageStrength(0.5f);
  EXPECT_EQ(WeaponOf(ember).weaponHit.DamageAmount, 12.5f);
  ember.Init(kLeft, 8);
  ASSERT_TRUE(RunUntil([&] { return !Flies(ember); }, 1));
  // The player loses whole points, and the half of 12.5 is rounded up.
  EXPECT_EQ(Wounds(), 13);
  EXPECT_EQ(Shown("shards"), 1);
  EXPECT_EQ(engine::Sounds::Played(kFizzle).size(), 1u);
  // The burning sound is told to end through its parameter, so that it can fade out by itself.
  EXPECT_EQ(engine::Sounds::Played(kBurning).back().Parameter("End"), 1);
  EXPECT_EQ(WeaponOf(Take("Ember", {3, 4})).weaponHit.DamageAmount, 25) << "the strength is that of one flight";
}

// In each case a nail flies along a row of four blocks with three hits to spend. Blocks on a
// pierced layer are still reported but cost no hit, and without destroyOnHit the nail goes on when
// its hits are gone. So it is still flying exactly when it has met all four.
TEST_F(ProjectileTest, ItsHitsAreUsedUpByWhatItMeets) {
  const struct {
    const char *what, *layer;
    bool multiHit, destroyOnHit, pierces;
    int met;  // of four blocks in a row
  } cases[] = {{"three hits", "Floor", true, true, false, 3},
               {"only one without multiHit", "Floor", false, true, false, 1},
               {"none on a layer that it pierces", "Floor", false, true, true, 4},
               {"it outlasts them", "Floor", false, false, false, 4},
               {"a barrier that it doesn't name", "ProjectileBarrier", false, true, false, 1}};
  float height = 4;
  for (const auto& one : cases) {
    for (const float x : {2, 4, 6, 8}) Block({x, height}, one.layer);
    auto& nail = Take("Nail", {0, height});
    ProjectileWeapon& weapon = WeaponOf(nail);
    weapon.numberOfHits = 3;
    weapon.multiHit = one.multiHit;
    weapon.destroyOnHit = one.destroyOnHit;
    weapon.pierceLayers = one.pierces ? engine::LayerMask::Named(one.layer) : engine::LayerMask();
    int met = 0;
    Count(weapon.OnProjectileHitsSomething, met);
    // Taken a second time, so that the flight begins with the fields set above; the pool hands
    // back the same nail.
    Take("Nail", {0, height}).Init(kRight, 8);
    RunSeconds(1.2f);
    EXPECT_EQ(met, one.met) << one.what;
    EXPECT_EQ(Flies(nail), one.met == 4) << one.what;
    // The counter belongs to this pass of the loop while the nail is used again in the next, so
    // the listener has to go.
    weapon.OnProjectileHitsSomething.Clear();
    // The next row is 3 higher, clear of the blocks that stay behind.
    height += 3;
  }
}

TEST_F(ProjectileTest, OneWithManyHitsGoesOnHittingTheEnemyThatItStaysIn) {
  auto& weapon = *Template("Wisp").Get<ProjectileWeapon>();
  weapon.multiHit = true;
  weapon.numberOfHits = 3;
  weapon._hitCooldown = 0.2f;
  Template("Wisp").Child("area")->Get<AttackArea>()->enemyLayerMask = engine::LayerMask::Named("Enemy");
  Enemy& dummy = Dummy({6, 0});
  const float life = dummy.CurrentLife();
  auto& wisp = Take<Projectile>("Wisp", {6, 1});
  // 0.15 seconds are less than the cooldown of 0.2, so only the first blow of 10 has landed. Two
  // more follow without the wisp ever leaving the enemy, and the third uses up its hits and ends
  // it.
  RunSeconds(0.15f);
  EXPECT_EQ(dummy.CurrentLife(), life - 10);
  ASSERT_TRUE(RunUntil([&] { return !Flies(wisp); }, 2));
  EXPECT_EQ(dummy.CurrentLife(), life - 30);
}

TEST_F(ProjectileTest, OnlyWhatIsSeenIsHeard) {
  const auto burning = [] {
    return std::ranges::count(engine::Sounds::Find(kBurning).Instances(), engine::PlaybackState::PLAYING,
                              &engine::EventInstance::State);
  };
  auto& ember = Take("Ember", {-14, 3});
  // At 20 units a second the ember is still out of view on the left after two frames, near x =
  // -1.3 after the next 0.6 seconds, and out of view on the right, near 18.7, a second later. Its
  // sound has to start and stop accordingly, and its end out there makes no fizzle.
  ember.Init(kRight, 20);
  RunFrames(2);
  EXPECT_EQ(burning(), 0);
  RunSeconds(0.6f);
  EXPECT_EQ(burning(), 1);
  RunSeconds(1);
  EXPECT_EQ(burning(), 0);
  WeaponOf(ember).ForceDestroy();
  EXPECT_TRUE(engine::Sounds::Played(kFizzle).empty());

  // Switched off in the same frame as it was taken: the sound must not start later for a shot that
  // no longer flies.
  Take("Ember", {2, 3}).Host().SetActive(false);
  RunSeconds(0.5f);
  EXPECT_EQ(burning(), 0);
}

TEST_F(ProjectileTest, AllThatFlyCanBeDestroyedAtOnce) {
  auto &ember = Take("Ember", {3, 3}), &nail = Take("Nail", {4, 3});
  // This jar is put away beforehand, so destroying what flies must pass it over.
  Take<Projectile>("Jar", {5, 3}).Host().SetActive(false);
  GameplayUtils::DestroyAllProjectiles();
  EXPECT_FALSE(Flies(ember) || Flies(nail));
  EXPECT_EQ(Shown("fire-burst"), 1);
  EXPECT_EQ(Shown("shards"), 0);
}

TEST_F(ProjectileTest, FlyingNeedsNoMemory) {
  for (const char* name : {"Ember", "Nail", "Sickle", "Moth", "Blaze"})
    Take(name, {-9, 4}).Init(Here({-9, 4}), Here({20, 4}), 2);
  Take<CurvedProjectile>("Jar", {2, 2}).Init(Here({2, 2}), Here({6, 2}), 2);
  Take<HomingProjectile>("Skull", {15, 9});
  // The launches and whatever is set up on first use happen before the count begins. Frame::Run is
  // then called directly, so that only the frames themselves are measured.
  RunSeconds(1.5f);
  const Allocations allocations;
  for (int frame = 0; frame < 20; ++frame) engine::Frame::Run();
  EXPECT_EQ(allocations.Count(), 0);
}

TEST_F(ProjectileTest, ShotsThatCrossEachOtherNeedNoMemory) {
  constexpr int kEachWay = 20;
  PreparePool(&Template("Moth"), 2 * kEachWay);
  for (int i = 0; i < kEachWay; ++i) {
    Take("Moth", {-4, 8}).Init(-kLeft, 4);
    Take("Moth", {4, 8}).Init(kLeft, 4);
  }
  // The two groups start 8 units apart and close in at 4 units a second each, so they meet after 1
  // second. The 60 measured frames run from 0.3 to 1.3 seconds and so contain the moment when all
  // 40 overlap.
  RunSeconds(0.3f);
  const Allocations allocations;
  for (int frame = 0; frame < 60; ++frame) engine::Frame::Run();
  EXPECT_EQ(allocations.Count(), 0);
}

// ---- the kinds of flight

TEST_F(ProjectileTest, AnAcceleratedOneGathersSpeedTheWayItFlies) {
  auto& nail = Take<AcceleratedProjectile>("Nail", {9, 4});
  nail.Init(kLeft, 4);
  RunSeconds(1);
  // A gain of 5 in a second on top of the launch speed of 4. Two more seconds would make 19, but
  // maxSpeed caps it.
  EXPECT_NEAR(nail.velocity.x, -9, 0.01f);
  RunSeconds(2);
  EXPECT_NEAR(nail.velocity.x, -nail.maxSpeed, 0.01f);

  auto& forgetful = *Template("Nail").Get<AcceleratedProjectile>();
  forgetful.resetVelocityAndAccelerationWhenDisabled = true;
  forgetful.velocityMultiplier = 2;
  PreparePool(&forgetful.Host(), 1);  // already this takes the new copy's acceleration
  Take("Nail", {9, 8});
  auto& second = Take("Nail", {9, 4});
  second.Init(kLeft, 4);
  RunSeconds(1);
  // Here no fixed gain is left and the multiplier works alone: 2 a second adds a sixtieth of the
  // present speed in each frame, so 4 grows to about 10.8 in 60 frames.
  EXPECT_NEAR(second.velocity.x, -4 * std::pow(1 + 1 / 60.f, 60.f), 0.01f);
}

TEST_F(ProjectileTest, ADeflectedOneFindsATargetThatLiesRoughlyThatWay) {
  for (const auto& [off, flies] : {std::pair{20.f, 20.f}, {40.f, 0.f}}) {
    auto& nail = Take<AcceleratedProjectile>("Nail", {2, 1});
    RunFrames(1);
    nail.SetPosition(Player().Position() + glm::vec3(2, 1, 0));
    nail.Init(kLeft, 5);
    // The third argument's offset is chosen so that the point aimed at lies exactly off degrees
    // from the nail, seen along its way back. At 20 degrees the nail turns towards it; at 40 the
    // target is too far aside, and the nail flies straight back at 0.
    nail.SetBouncebackData(&Player().Host(), glm::vec2(2, 1) + engine::DirectionOf(off) * 5.f, 4);
    nail.projectileReaction->Damage({});
    RunFrames(10);
    EXPECT_NEAR(engine::AngleOf(nail.velocity), flies, 0.01f);
    EXPECT_NEAR(glm::length(nail.velocity), 7, 0.01f);
  }
}

TEST_F(ProjectileTest, TheSwordKnocksANailBackAtWhoShotItAndTheNextOneIsDangerousAgain) {
  Enemy& dummy = Dummy({7, 0});
  const float life = dummy.CurrentLife();
  auto& nail = Take<AcceleratedProjectile>("Nail", {3.5f, 1});
  int blows = 0;
  Count(nail.projectileReaction->OnProjectileHit, blows);
  // The last argument is the damage that the nail does once it is knocked back: 4 to the dummy,
  // against the 14 that an ordinary one does to the player further down.
  nail.SetBouncebackData(&dummy.Host(), {0, 1}, 4);
  nail.Init(kLeft, 5);
  Press(InputActions::Attack, 2);
  ASSERT_TRUE(RunUntil([&] { return !Flies(nail); }, 3));
  EXPECT_EQ(blows, 1);
  EXPECT_EQ(dummy.CurrentLife(), life - 4);
  EXPECT_EQ(Wounds(), 0);

  // The same nail after its deflection: what it can hurt, its damage and its direction have to be
  // those of a fresh shot again.
  Take("Nail", {3.5f, 1}).Init(kLeft, 5);
  ASSERT_TRUE(RunUntil([&] { return !Flies(nail); }, 3));
  EXPECT_EQ(Wounds(), 14);
}

TEST_F(ProjectileTest, ANailThatIsStruckInsideWhoShotItHurtsHim) {
  Enemy& dummy = Dummy({5, 0});
  const float life = dummy.CurrentLife();
  auto& nail = Take<AcceleratedProjectile>("Nail", {5, 1});
  nail.SetBouncebackData(&dummy.Host(), {0, 1}, 4);
  // The nail starts inside the dummy and moves less than 0.1 units in 5 frames, so it never enters
  // the dummy anew. The deflection has to make the overlap that already exists count as a hit.
  nail.Init(kLeft, 0.5f);
  RunFrames(5);
  nail.projectileReaction->Damage({});
  RunFrames(5);
  EXPECT_EQ(dummy.CurrentLife(), life - 4);
}

TEST_F(ProjectileTest, OnlyTheExplosionOfADeflectedOneHasOtherTargets) {
  const auto enemies = engine::LayerMask::Named("Enemy"), player = engine::LayerMask::Named("Zerizazu");
  engine::Object& blast = Template("Jar");  // anything with an attack area will do
  blast.Child("area")->Get<AttackArea>()->enemyLayerMask = player;
  Template("Nail").Get<ProjectileWeapon>()->explosion = &blast;
  Template("Nail").Get<AcceleratedProjectile>()->changeExplosionMaskAfterDeflection = true;
  Template("Nail").Get<AcceleratedProjectile>()->altExplosionMask = enemies;
  // The deflected one goes first, so that a mask left behind on the reused nail or its explosion
  // would show in the second pass.
  for (const bool deflected : {true, false}) {
    auto& nail = Take<AcceleratedProjectile>("Nail", {5, 4});
    nail.Init(kLeft, 5);
    RunFrames(1);
    if (deflected) nail.projectileReaction->Damage({});
    WeaponOf(nail).ForceDestroy();
    engine::Object& shown = engine::Scene::FindAny<CurvedProjectile>()->Host();
    EXPECT_EQ(shown.GetBelow<AttackArea>()->enemyLayerMask, deflected ? enemies : player);
    // Put away, so that the search in the next pass finds that pass's explosion and not this one.
    shown.SetActive(false);
  }
}

// A blow can be ignored, be heard without ending the shot, or end it. The ember minds only blows
// that destroy projectiles, the jar ends at either kind, and the sickle reacts but survives, since
// it is sent back instead.
TEST_F(ProjectileTest, WhichBlowsEndIt) {
  const struct {
    const char* name;
    bool destroys, noticed, ends;
  } cases[] = {{"Ember", false, false, false},
               {"Ember", true, true, true},
               {"Jar", false, true, true},
               {"Sickle", true, true, false}};
  for (const auto& one : cases) {
    auto& shot = Take<Projectile>(one.name, {4, 3});
    RunFrames(1);
    // Forgets the launch sounds, so that whatever is played afterwards comes from the blow.
    engine::Sounds::ForgetPlays();
    WeaponOf(shot).ProjectileReaction->Damage({.HitSoundId = kFizzle, .DestroysProjectiles = one.destroys});
    EXPECT_EQ(!engine::Sounds::Played().empty(), one.noticed) << one.name;
    EXPECT_EQ(!Flies(shot), one.ends) << one.name;
  }
}

TEST_F(ProjectileTest, ACurvedOnePeaksAboveItsHigherEndAndFallsOnBeyondItsTarget) {
  Template("Jar").Get<Projectile>()->timeToLive = 10;
  Take<CurvedProjectile>("Jar", {-9, 5}).Init(Here({-9, 5}), Here({-15, 9}), 1);
  RunFrames(5);
  auto& jar = Take<CurvedProjectile>("Jar", {22, 5});  // nothing of that arc is left; and there is no floor here
  jar.Init(Here({22, 5}), Here({30, 2}), 10);
  float peak = 0;
  int frames = 0;
  ASSERT_TRUE(RunUntil([&] { return ++frames, peak = std::max(peak, Place(jar).y), Place(jar).x > 29.999f; }, 2));
  EXPECT_NEAR(peak, 8, 0.01f);
  EXPECT_NEAR(Place(jar).y, 2, 0.01f);
  // The flight time is the length of two straight lines, up to the peak and down from it, divided
  // by the speed. The peak is 3 above the higher end and halfway across, so that is hypot(4, 3) =
  // 5 and hypot(4, 6) = 7.21, together about 1.22 seconds at speed 10.
  EXPECT_NEAR(frames / 60.f, (5 + std::hypot(4.f, 6.f)) / 10, 0.04f);

  RunFrames(2);
  const float falling = jar.velocity.y;
  Core::Logic->PauseGame();
  RunFrames(30);
  Core::Logic->ResumeGame();
  RunFrames(1);
  EXPECT_LT(falling, 0);
  // Beyond its target the jar falls a tenth faster with each frame. The 30 paused frames must not
  // count, so a single step separates the two speeds.
  EXPECT_NEAR(jar.velocity.y, falling * 1.1f, 0.01f);
  EXPECT_TRUE(RunUntil([&] { return !Flies(jar); }, 10));
  // With no floor to stop it, the jar has to end by itself before it has dropped this far.
  EXPECT_GT(Place(jar).y, -300);
}

TEST_F(ProjectileTest, ABoomerangComesBackFromItsTargetOrFromTheSword) {
  for (const bool struck : {false, true}) {
    auto& sickle = Take<BoomerangProjectile>("Sickle", {0, 5});
    int returns = 0;
    Count(sickle.OnBackToOrigin, returns);
    sickle.Init(Here({0, 5}), Here({8, 5}), 12);
    RunSeconds(0.4f);
    if (struck) {
      sickle.reactionChecker->Damage({});
      // A blow sets the speed to exactly 1 back towards the origin, and the sickle gathers speed
      // from there. The second blow comes when it is already on its way home and must not slow it
      // down to 1 again.
      EXPECT_EQ(sickle.velocity, glm::vec2(-1, 0));
      RunFrames(10);
      sickle.reactionChecker->Damage({});
      EXPECT_LT(sickle.velocity.x, -2);
    }
    float farthest = 0;
    ASSERT_TRUE(RunUntil([&] { return farthest = std::max(farthest, Place(sickle).x), returns > 0; }, 3));
    // Without a blow it overshoots its target at 8 a little; struck after 0.4 seconds, it turns
    // where it was hit, not much beyond 4.
    EXPECT_NEAR(farthest, struck ? 4.3f : 8.8f, 0.5f);
    EXPECT_NEAR(sickle.velocity.x, -12, 0.1f);
    sickle.OnBackToOrigin.Clear();
  }
}

TEST_F(ProjectileTest, OneOnAPathArrivesOnceAndWaitsThere) {
  auto& path = *Block({0, 8}, "Default").Add<engine::Spline>();
  path.points = {{0, 0, 0}, {2, 0, 0}, {4, 0, 0}, {6, 0, 0}};
  // Far shorter than the path's 1 second: on a path the lifetime must not end the shot, neither on
  // the way nor while it waits at the end.
  Template("Wisp").Get<Projectile>()->timeToLive = 0.1f;
  auto& wisp = Take<SplineFollowingProjectile>("Wisp", {-5, 5});
  int arrivals = 0;
  Count(wisp.OnSplineCompletedEvent, arrivals);
  wisp.Init(wisp.Position(), path, 1, engine::Curve::Linear());
  RunFrames(31);
  // The points are relative to the block at (0, 8), so half of the 6 units is (3, 8), wherever the
  // wisp was before.
  EXPECT_NEAR(glm::distance(Place(wisp), {3, 8}), 0, 0.01f);
  RunSeconds(1);
  EXPECT_EQ(arrivals, 1);
  EXPECT_TRUE(Flies(wisp) && !wisp.IsFollowing());

  wisp.Init(wisp.Position(), path, 1, engine::Curve::Linear());
  // A shot whose path is destroyed under it has nothing left to follow and must end.
  path.Host().Destroy();
  RunFrames(2);
  EXPECT_FALSE(Flies(wisp));
}

TEST_F(ProjectileTest, OnlyAParryThatMindsNoDirectionStopsADagger) {
  const struct {
    const char *what, *name;
    bool checksDirection, unparryable, parried;
  } cases[] = {{"as the sword is", "Dagger", true, false, false},
               {"from any side", "Dagger", false, false, true},
               {"one that can't be", "Dagger", false, true, false},
               {"another kind", "Nail", false, false, false}};
  auto& sword = *Player().Host().GetBelow<ZerizazuSword>();
  for (const auto& one : cases) {
    Put({0, 0});
    Player().Stats.Life.SetToCurrentMax();
    sword.CheckParryEnemyDirection = one.checksDirection;
    auto& shot = Take(one.name, {2, 1});
    WeaponOf(shot).unparryable = one.unparryable;
    // The hit is built from the weapon's fields, so it has to be made anew after unparryable has
    // changed.
    WeaponOf(shot).CreateHit();
    shot.Init(Here({2, 1}), Here({0, 1}), 8);
    Press(InputActions::Parry, 2);
    RunSeconds(0.4f);
    EXPECT_EQ(Wounds() == 0, one.parried) << one.what;
    EXPECT_EQ(shot.velocity == glm::vec2(0), one.parried) << one.what;
    if (one.parried) {
      EXPECT_TRUE(RunUntil([&] { return !Flies(shot); }, 1));
    }
    WeaponOf(shot).ForceDestroy();
    // The comparison is with 0 or 1: a dagger that wasn't parried bursts once, while a parried
    // dagger and the nail show no such burst. The 2 seconds that follow let the burst vanish
    // before the next case counts.
    EXPECT_EQ(Shown("pale-burst"), shot.Get<ParriableProjectile>() && !one.parried) << one.what;
    RunSeconds(2);
  }
  // The sword is the player's own, not a copy for this test, so its setting is put back.
  sword.CheckParryEnemyDirection = true;
}

TEST_F(ProjectileTest, AHomingOneTurnsAtItsRateFindsThePlayerAndKeepsItsSpeed) {
  auto& authored = *Template("Skull").Get<HomingProjectile>();
  // Without the random spread, the speed and the rate of turning can be compared with fixed
  // numbers.
  authored.speedRandomRange = authored.rotateSpeedRandomRange = 0;
  authored.TargetOffsetFactor = 3;
  PreparePool(&authored.Host(), 1);
  RunSeconds(1.5f);
  auto& skull = Take<HomingProjectile>("Skull", {4, 4});  // it flies to the right, with its target exactly behind
  // The aim is 1 plus TargetOffsetFactor above the target's position: 1 + 3 = 4 here. With the
  // factor 0 further down it is 1 above the goal at (7, 5), which is why the skull ends near (7,
  // 6).
  EXPECT_NEAR(skull.CalculateTargetPosition().y, Player().Position().y + 4, 0.001f);
  RunSeconds(0.1f);
  // A target exactly behind gives no side to turn to, yet the skull must begin to turn, at about
  // 120 degrees a second.
  EXPECT_NEAR(engine::AngleOf(skull.velocity), 12, 2.5f);
  EXPECT_NEAR(glm::length(skull.velocity), 2.7f, 0.1f);
  ASSERT_TRUE(RunUntil([&] { return !Flies(skull); }, 6));
  EXPECT_EQ(Wounds(), 12);

  Take<HomingProjectile>("Skull", {2, 6}).currentDirection = {1, 0};
  engine::Object& goal = Block({7, 5}, "Default");
  // The switch to another target works once in a flight. While it lasts, neither a second switch
  // nor a return to the player is accepted; once the flight is over, the player can be chosen
  // again.
  EXPECT_TRUE(skull.ChangeTargetToAlternative(&goal, 1, 1, 2));
  EXPECT_FALSE(skull.ChangeTargetToAlternative(&goal, 1, 1, 2) || skull.ChangeTargetToZerizazu(true));
  RunFrames(3);
  EXPECT_NEAR(glm::length(skull.velocity), 5, 0.01f);
  skull.TargetOffsetFactor = 0;
  ASSERT_TRUE(RunUntil([&] { return !Flies(skull); }, 2));
  EXPECT_LT(glm::distance(Place(skull), {7, 6}), 0.5f);
  EXPECT_TRUE(skull.ChangeTargetToZerizazu(true));
}

TEST_F(ProjectileTest, ABouncingOneEndsAtItsLastWallOrWhenItsImpulseIsSpent) {
  for (const float x : {3, 7}) Block({x, 1}, "Wall").Get<engine::BoxCollider>()->SetSize({0.5f, 12});
  Take("Coal", {5, 2}).Init(kLeft, 5);
  RunSeconds(1.5f);  // the next flight takes it with bounces used up
  for (const auto& [speed, walls] : {std::pair{5.f, 3}, {0.f, 0}}) {
    auto& coal = Take<BouncingProjectile>("Coal", {5, 2});
    coal.Init(kRight, speed);
    int turns = 0;
    float before = speed, fastestRise = 0;
    ASSERT_TRUE(RunUntil(
        [&] {
          // Exchange returns the speed of the frame before and stores the present one. Their
          // product is negative only if the direction has flipped, so a coal with speed 0 never
          // counts a turn.
          turns += std::exchange(before, coal.velocity.x) * coal.velocity.x < 0;
          fastestRise = std::max(fastestRise, coal.velocity.y);
          return !Flies(coal);
        },
        20));
    EXPECT_EQ(turns, walls);
    // No bounce may rise faster than the first impulse; later ones only lose height.
    EXPECT_EQ(fastestRise, coal.yImpulse);
    EXPECT_GT(Place(coal).y, -0.1f);
  }
}

TEST_F(ProjectileTest, ACrawlerClimbsOverABlockEitherWay) {
  Block({10, 1}, "Floor").Get<engine::BoxCollider>()->SetSize({2, 2});
  // The block reaches from 9 to 11 and up to a height of 2. The crawler starts 3 units before its
  // middle, at 13 going left or at 7 going right, and is done 3 units beyond it, back on the floor
  // and upright.
  for (const float way : {-1, 1}) {
    auto& blaze = Take("Blaze", {10 - 3 * way, 1.5f});
    blaze.Init(kRight * way, 4);
    float highest = 0;
    ASSERT_TRUE(
        RunUntil([&] { return highest = std::max(highest, Place(blaze).y), (Place(blaze).x - 10) * way > 3; }, 3));
    EXPECT_NEAR(highest, 2, 0.2f);
    EXPECT_NEAR(Place(blaze).y, 0, 0.1f);
    EXPECT_NEAR(blaze.Host().Turn(), 0, 0.01f);
    EXPECT_GT(blaze.velocity.x * way, 6);
  }
}

TEST_F(ProjectileTest, AnOscillatingOneSwingsAroundTheHeightOfEachLaunch) {
  for (const float height : {3, 6}) {
    auto& moth = Take("Moth", {2, 9});
    // Moved after it was taken at 9 but before Init, so the swing must be centred on the place of
    // launch, not on the place where the shot appeared.
    moth.SetPosition(Here({2, height}));
    moth.Init(kRight, 2);
    float low = height, high = height;
    // The condition returns false each time, so the full 2 seconds run while the extremes are
    // gathered.
    RunUntil([&] { return low = std::min(low, Place(moth).y), high = std::max(high, Place(moth).y), false; }, 2);
    EXPECT_NEAR((low + high) / 2, height, 0.01f);
    EXPECT_NEAR(high - height, 0.6f, 0.11f);
    EXPECT_NEAR(Place(moth).x, 6, 0.01f);
  }
}

// ---- who shoots them

TEST_F(ProjectileTest, ATurretShootsAtItsPaceAsFarAsItShouldAndThroughItsOwnWall) {
  auto& turret = Spawn<BasicTurret>("level/traps/gargoyle", {2, 4});
  engine::Object& wall = Block({3, 4}, "Floor");
  turret.Host().SetParent(&wall);
  // The wall stands right in front of the turret and would otherwise stop its shots at once.
  turret.Host().Add<TurretProjectileIgnoreCollision>()->collidersToIgnore = {wall.Get<engine::Collider>()};
  turret.ProjectileDamageAmount = 7;
  turret.destructionDistance = 3;
  turret.SetFireParameters(6, 1);
  std::vector<Projectile*> shots;
  turret.onProjectileFired.Add(&turret, [&shots](Projectile& shot) { shots.push_back(&shot); });
  RunSeconds(3);
  ASSERT_EQ(shots.size(), 2u);
  EXPECT_FALSE(Flies(*shots[0]));
  EXPECT_NEAR(Place(*shots[0]).x, 6, 0.15f);
  EXPECT_EQ(WeaponOf(*shots[0]).weaponHit.DamageAmount, 7);

  // Use switches the turret off, and then even a forced shot must not come out. The second Use
  // switches it on again, and it fires within 0.4 seconds.
  turret.Use();
  turret.ForceShoot();
  RunSeconds(2);
  EXPECT_EQ(shots.size(), 2u);
  turret.Use();
  RunSeconds(0.4f);
  EXPECT_EQ(shots.size(), 3u);
  GameplayUtils::DestroyAllProjectiles();
}

TEST_F(ProjectileTest, AStockOfOnesOwnGivesTheLastOneBackAndGrows) {
  auto& stock = *Block({0, 9}, "Default").Add<ProjectilePool>();
  stock.projectileTemplate = engine::Assets::Template("Projectiles/Wisp");
  stock.Initialize(1);
  Projectile* first = stock.Spawn(Here({3, 3}), &Player());
  stock.StoreProjectile(*first);
  // Storing the same shot twice must leave one entry. With two, the next two calls of Spawn would
  // both return this one, and the launch at (5, 3) would pull it out of its flight at (4, 3).
  stock.StoreProjectile(*first);
  EXPECT_FALSE(Flies(*first));
  EXPECT_EQ(stock.Spawn(Here({4, 3}), &Player()), first);
  Projectile* second = stock.Spawn(Here({5, 3}), &Player());
  EXPECT_NE(second, first);
  EXPECT_TRUE(Flies(*first) && Place(*first) == glm::vec2(4, 3) && second->owner.Get() == &Player());
  first->Host().Destroy();
  second->Host().Destroy();
}

}  // namespace
