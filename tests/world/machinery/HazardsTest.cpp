/*
 * Sets traps beside or above the player and judges them by the life he loses, by their colliders
 * and by their animation states. The waits fall on either side of a warning, a strike or a rest,
 * so a changed delay in a trap's template can fail a test though the trap still works. LostLife()
 * adds up through a test, so later strikes are measured against an earlier reading or a running
 * sum.
 */
#include "MachineryTest.h"
#include "engine/scene/Scene.h"
#include "entities/motion/BezierSplineDataAccess.h"
#include "world/traps/CauldronTrap.h"
#include "world/traps/ElmFireTrapManager.h"
#include "world/traps/GhostTriggerTrap.h"
#include "world/traps/GuillotineTrap.h"
#include "world/traps/TrapLiquid.h"

using HazardsTest = MachineryTest;

TEST_F(HazardsTest, EachFireChainStrikesWithItsOwnDamageAgainAndAgain) {
  Make<ElmFireTrapManager>("traps/fire-chain", {-2.2f, 4.5f}).DamageForNG = 7;
  // The second chain stands out of reach with another damage; a loss of exactly 7 shows that the
  // first has kept its own value.
  Make<ElmFireTrapManager>("traps/fire-chain", {10, 4.5f}).DamageForNG = 30;
  RunSeconds(2.2f);
  EXPECT_EQ(LostLife(), 0) << "the warning is harmless";
  RunSeconds(0.6f);
  EXPECT_EQ(LostLife(), 7);
  // The hit may have moved him, so he goes back to the same spot for the second strike, which
  // brings the sum to 14.
  Put({0, 0});
  RunSeconds(4.2f);
  EXPECT_EQ(LostLife(), 14);
}

TEST_F(HazardsTest, ALoopedFireChainIsCutAndStillShowsAndHides) {
  auto& chain = Make<ElmFireTrapManager>("traps/fire-chain", {8, 4.5f});
  ElmFireTrap& last = *chain.elmFireTrapNodes.back();
  // The last node now points back to the first, so following the targets alone would never come to
  // an end.
  last.target = chain.elmFireTrapNodes.front();
  chain.AutoLoops = true;
  chain.WaitTimeToStart = chain.WaitTimeBeforeStartCharging = chain.WaitTimeBeforeStartHiding = 1;
  chain.ChargingTime = 0.2f;
  // The last flame is looked at 0.5 and 2 s after the start and again at 3.6 and 5.1 s, so it has
  // to go out and light up a second time.
  for (int pass = 0; pass < 2; ++pass) {
    RunSeconds(0.5f);
    EXPECT_FALSE(last.Collider->Enabled());
    RunSeconds(1.5f);
    EXPECT_TRUE(last.Collider->Enabled());
    RunSeconds(1.1f);
  }
  EXPECT_EQ(last.chargingTime, 0.2f);
}

TEST_F(HazardsTest, ABranchOfAFireChainCountsOnlyWithItsFlagAndALoneFlameKeepsItsOwnTime) {
  ElmFireTrap& core = *Make<ElmFireTrapManager>("traps/fire-chain", {3, 1}).elmFireTrapNodes.front();
  auto& lone = Make<ElmFireTrap>("traps/fire-trap", {-3, 1});
  lone.linkType = ElmFireTrap::LinkType::Static;
  lone.maxTimeActive = lone.maxTimeInactive = 2;
  // Listing the extra target is not enough: until hasMoreTargets is set, the lone flame stays dark
  // and the player unhurt.
  core.additionalTargets = {&lone};
  RunSeconds(3);
  EXPECT_EQ(LostLife(), 0);
  EXPECT_FALSE(lone.Collider->Enabled());
  core.hasMoreTargets = true;
  EXPECT_TRUE(RunUntil([&] { return lone.Collider->Enabled(); }, 2));
  EXPECT_TRUE(RunUntil([] { return LostLife() > 0; }, 4));
  RunSeconds(1);  // the hit pushes and protects him
}

TEST_F(HazardsTest, AFlameWithoutAChainBurnsToo) {
  Make<ElmFireTrap>("traps/fire-trap", {0, 0.5f});
  RunSeconds(1);
  EXPECT_GT(LostLife(), 0);
}

TEST_F(HazardsTest, ASpoutWarnsPoursDownToTheGroundAndRests) {
  const auto& spout = Make<TrapLiquid>("traps/spout", {0, 7});
  RunSeconds(0.8f);
  // From a height of 7 the stream needs six pieces to reach the floor, and they are there before
  // the first damage.
  EXPECT_EQ(spout.bodyAnimators.size(), 6u);
  EXPECT_EQ(LostLife(), 0);
  ASSERT_TRUE(RunUntil([] { return LostLife() > 0; }, 1));
  // Dry and then Gush on the last piece show that the cycle rests and begins again by itself.
  EXPECT_TRUE(RunUntil([&] { return spout.bodyAnimators.back()->IsName("Dry"); }, 3));
  EXPECT_TRUE(RunUntil([&] { return spout.bodyAnimators.back()->IsName("Gush"); }, 3));
}

TEST_F(HazardsTest, ACauldronPoursForItsTimeAtEachUseAndTheFloorBurnsOn) {
  auto& cauldron = Make<CauldronTrap>("traps/cauldron", {-0.7f, 8});
  for (int use = 0; use < 2; ++use) {
    Put({0, 0});
    RunSeconds(1);
    const float before = LostLife();
    cauldron.Use();
    EXPECT_TRUE(RunUntil([&] { return LostLife() > before; }, 2));
    // He steps aside while the beam runs dry, so the 5 points lost on his return can come from the
    // burning floor alone.
    Put({5, 0});
    RunSeconds(3);
    EXPECT_TRUE(cauldron.beamAnimator->IsName("Dry"));
    const float dry = LostLife();
    Put({0, 0});
    RunSeconds(0.2f);
    EXPECT_EQ(LostLife(), dry + 5);
    Put({5, 0});
    RunSeconds(2);
  }
}

TEST_F(HazardsTest, AGuillotineThrowsThePlayerTheWayItSwings) {
  Make<GuillotineTrap>("traps/guillotine", {0, 7.5f});
  RunSeconds(1.6f);
  EXPECT_GT(Where().x, 1);
  // He waits out of reach until 4.8 s, three times the 1.6 s of the first throw, and so meets a
  // stroke in the opposite direction.
  Put({-12, 0});
  RunSeconds(3.2f);
  Put({0, 0});
  RunSeconds(1.6f);
  EXPECT_LT(Where().x, -1);
  Put({-12, 0});
  RunSeconds(2);
}

TEST_F(HazardsTest, PagesFlyOnlyAroundWhoMoves) {
  Make<GhostTriggerTrap>("scenery/papers", {0, 0}).Offset = {0, 0.5f};
  const auto flying = [] { return engine::Scene::FindAll<GhostTriggerEffect>().size(); };
  // The trap appears around the player, which is enough to raise pages; as he then stands still,
  // none are left two seconds later.
  RunSeconds(0.2f);
  EXPECT_GT(flying(), 0u);
  RunSeconds(2);
  EXPECT_EQ(flying(), 0u);
}

TEST_F(HazardsTest, AFallWithoutEndKills) {
  Put({40, 0});
  // The fall is fatal between 4.9 and 5.3 s. Waiting for his return also leaves a living player to
  // the next test.
  RunSeconds(4.9f);
  EXPECT_FALSE(Player().Status.Dead);
  RunSeconds(0.4f);
  EXPECT_TRUE(Player().Status.Dead);
  EXPECT_TRUE(ComesBackAtAKey());
}

TEST_F(HazardsTest, TheSplineStoreKeepsOneShapeOfEachKind) {
  BezierSplineScriptableDatabase database;
  engine::Object& object = Make<engine::Component>("scenery/post", {0, 0}).Host();
  auto& access = *object.Add<BezierSplineDataAccess>();
  access.database = &database;
  access.SetSpline(object.Add<engine::Spline>());
  // Saving 4 and then 7 points under one kind must replace the entry, not add a second. Loading
  // brings the 7 points back into the emptied spline, and the later load under VERTICAL must leave
  // them there.
  for (const size_t points : {4, 7}) {
    access.spline->points.resize(points);
    access.SaveSpline();
  }
  EXPECT_EQ(database.splines.size(), 1u);
  access.spline->points.clear();
  access.LoadSpline();
  access.splineReference = SPLINE_TYPES::VERTICAL;
  access.LoadSpline();
  EXPECT_EQ(access.spline->points.size(), 7u);
}
