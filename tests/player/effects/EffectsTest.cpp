/*
 * Checks the short-lived effects around the player: his ghost trail, sparks, step dust, the flash
 * of a wound and a distortion wave. Each test sets one off, lets frames run and reads what is
 * shown. What a test changes or creates it also puts back or destroys, since the switch for ghost
 * trails is shared by all generators.
 */
#include "effects/GhostTrailGenerator.h"
#include "engine/picture/Particles.h"
#include "levels/LevelMarkers.h"
#include "player/PlayerTest.h"
#include "player/effects/BodyDust.h"
#include "player/effects/DamagedFlash.h"
#include "player/effects/Impacts.h"
#include "player/effects/StepDust.h"

namespace {

using EffectsTest = PlayerTest;

TEST_F(EffectsTest, ATrailReusesItsPicturesAndOutlivesTheirLoss) {
  auto& trail = *Player().Host().GetBelow<GhostTrailGenerator>();
  engine::Object& store = *LevelEffectsStore::OfCurrentLevel();
  const auto ghosts = [&](engine::Search search) {
    std::vector<engine::SpriteRenderer*> all = store.GetAllBelow<engine::SpriteRenderer>(search);
    // The store can hold other effects too, so ghosts are told apart by their name.
    std::erase_if(all, [](const auto* one) { return one->Host().name != "ghost"; });
    return all;
  };
  trail.DoEnableTrail();
  RunSeconds(1);
  EXPECT_GE(ghosts(engine::Search::Active).size(), 2u);
  EXPECT_LE(ghosts(engine::Search::All).size(), 5u);
  // The generator loses its stored pictures while it runs, and has to make new ones.
  for (auto* ghost : ghosts(engine::Search::All)) ghost->Host().Destroy();
  RunFrames(10);
  EXPECT_FALSE(ghosts(engine::Search::Active).empty());

  Player().SpriteRenderer->SetEnabled(false);
  RunFrames(10);
  EXPECT_TRUE(ghosts(engine::Search::Active).empty()) << "of one who can't be seen";
  Player().SpriteRenderer->SetEnabled(true);

  // The checks up to the line that allows trails again do not end the test when they fail, so that
  // line is reached in any case.
  GhostTrailGenerator::AreGhostTrailsAllowed = false;
  RunFrames(10);
  EXPECT_FALSE(trail.EnableGhostTrail);
  EXPECT_TRUE(ghosts(engine::Search::Active).empty());
  GhostTrailGenerator::AreGhostTrailsAllowed = true;
}

// The dust of walls stands still on the ground; the sparks of a wound must not stand with it.
TEST_F(EffectsTest, SparksFlyOnTheGround) {
  auto& sparks = *Player().Host().GetBelow<PushBackSpark>();
  Put({0, 0});
  sparks.TriggerPushBackSparks();
  RunFrames(2);
  EXPECT_TRUE(sparks.Get<engine::SpriteRenderer>()->Enabled());
  RunSeconds(0.4f);
  EXPECT_FALSE(sparks.Get<engine::SpriteRenderer>()->Enabled());
}

TEST_F(EffectsTest, ALeapAndALandingRaiseTheirOwnDust) {
  const auto dust = [] { return Player().StepDustSpawner->CurrentStepDustSpawn; };
  Put({-6, 0});
  Push(1);
  RunFrames(20);
  EXPECT_EQ(dust(), StepDust::StepDustType::Running);
  Press(InputActions::Jump, 5);
  EXPECT_EQ(dust(), StepDust::StepDustType::Jump) << State();
  Push(0);
  ASSERT_TRUE(RunUntil([] { return State() == "Landing"; }, 2));
  EXPECT_EQ(dust(), StepDust::StepDustType::Landing);
}

TEST_F(EffectsTest, EveryFlashRisesHoldsAndSinks) {
  auto& flash = *engine::Object::Create("flash").Add<DamagedFlash>();
  RunFrames(1);
  const engine::Graphic& screen = *flash.Host().GetBelow<engine::Graphic>();
  for (int time = 0; time < 2; ++time) {
    flash.TookDamage();
    // Read every quarter of a second: half risen at 0.25, full from 0.5 to 1, half sunk at 1.25,
    // gone from 1.5. The second round shows that it can start again.
    for (const float alpha : {0.5f, 1.f, 1.f, 1.f, 0.5f, 0.f, 0.f}) {
      RunSeconds(0.25f);
      EXPECT_NEAR(screen.colour.a, alpha, 0.1f);
    }
  }
  flash.Host().Destroy();
}

TEST_F(EffectsTest, APrewarmedWaveIsThereAtOnceAndRunsOnce) {
  engine::Object& object = engine::Object::Create("wave");
  auto& air = *object.Add<engine::Particles>();
  auto& wave = *object.Add<DistortionWave>();
  wave.DistortionParticleSystem = &air;
  wave.PreWarm();
  wave.Play();
  // No frame has run since Play, so this size can come only from the prewarming.
  EXPECT_GT(air.Bounds().Size().y, 0.8f);
  RunSeconds(2.2f);
  EXPECT_FALSE(air.Playing());
  object.Destroy();
}

}  // namespace
