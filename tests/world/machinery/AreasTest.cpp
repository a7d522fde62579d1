/*
 * Puts the player into mud, poison and wind and compares his movement, place and lost life before,
 * during and after. Movement() takes a snapshot that one comparison can check as a whole, and
 * Gale() gives a wind that needs no waiting. Where the gust or poison timers matter, the tests set
 * them by hand and look just before and after a change is due.
 */
#include "MachineryTest.h"
#include "entities/motion/PlatformCharacterController.h"
#include "inventory/InventoryManager.h"
#include "player/ZerizazuMoveAnimations.h"
#include "player/abilities/Dash.h"
#include "story/DialogManager.h"
#include "world/areas/MudAreaEffect.h"
#include "world/areas/PoisonAreaEffect.h"
#include "world/areas/WindAreaEffect.h"

class AreasTest : public MachineryTest {
 protected:
  // The order matters to the mud test, which reads index 0 as walking speed and index 3 as jump
  // strength.
  static std::vector<float> Movement() {
    const PlatformCharacterController& own = *Player().PlatformCharacterController;
    return {own.MaxWalkingSpeed(),
            own.WalkingAcc(),
            own.WalkingDrag(),
            own.JumpingSpeed() * own.jumpFactor,
            Player().Animator->speed,
            Player().Dash->DashMoveSetting.Speed,
            float(Player().RigidBody->Type())};
  }
  // Without timers and with the force already at its maximum, the wind blows from the start.
  WindAreaEffect& Gale() {
    auto& wind = Make<WindAreaEffect>("traps/wind", {0, 3});
    wind.useTimers = false;
    wind.CurrentWindForce = wind.MaxWindForce;
    return wind;
  }
};

TEST_F(AreasTest, EveryWayOutOfMudAndWindGivesThePlayerHisOwnMovementBack) {
  const std::vector<float> own = Movement();
  const std::pair<const char*, std::function<void(std::span<AreaEffect* const>)>> ways[] = {
      {"walking",
       [](auto) {
         Fighter().Do("walk " + std::to_string(Here({12, 0}).x));
       }},
      {"a finisher's jump",
       [](auto) {
         Player().ZerizazuMoveAnimations->ComboFinisherJump(), Put({15, 0});
       }},
      {"a relic",
       [](auto areas) {
         for (AreaEffect* area : areas) area->EnableEffect(false);
       }},
      {"another level", [](auto) { Enter(kOtherLevel); }},
      {"death", [](auto) {
         Player().KillInstanteneously(), ComesBackAtAKey(), Put({15, 0});
       }}};
  for (const auto& [name, leave] : ways) {
    SCOPED_TRACE(name);
    // Two patches of mud one unit apart act together with the wind, so a value already slowed by
    // one must not be kept as the player's own and given back by the other.
    AreaEffect* const areas[] = {&Make<AreaEffect>("traps/mud", {-2, 0}), &Make<AreaEffect>("traps/mud", {-1, 0}),
                                 &Gale()};
    // The plain pointers serve the way out; the Refs serve the clean-up, because a change of level
    // can take the areas away first.
    const std::vector<engine::Ref<AreaEffect>> alive(std::begin(areas), std::end(areas));
    Put({0, 0});
    RunSeconds(0.5f);
    EXPECT_LT(Movement()[0], own[0]);
    EXPECT_LT(Movement()[3], own[3]);
    Put({0, 0.3f});
    RunFrames(3);
    leave(areas);
    RunSeconds(1.5f);
    // Exact equality: the old values have to come back as they were, without rounding drift.
    EXPECT_EQ(Movement(), own);
    for (const AreaEffect* area : alive)
      if (area) area->Host().Destroy();
    Enter(kFirstLevel);
  }
}

TEST_F(AreasTest, PoisonStrikesOnceAnIntervalAndLeavingStartsItAnew) {
  auto& poison = Make<PoisonAreaEffect>("traps/poison", {-3, 0});
  poison.EffectLapse = 1;
  RunSeconds(0.9f);
  Put({8, 0});
  // 0.9 s inside, 0.2 s outside and 0.9 s inside would make 1.8 s if the time added up, enough for
  // one strike. As it starts anew, the second stay then lasts 2.5 s and strikes at 1 and 2 s.
  RunSeconds(0.2f);
  Put({0, 0});
  RunSeconds(0.9f);
  EXPECT_EQ(LostLife(), 0);
  RunSeconds(1.6f);
  EXPECT_EQ(LostLife(), 2 * poison.DamageAmount);
}

TEST_F(AreasTest, TheRelicSparesHimAFogThatComesAndGoesToo) {
  Make<PoisonAreaEffect>("traps/breathing-poison", {-3, 0});
  Core::InventoryManager->AddRelic("RE02");
  constexpr float kRound = 12;  // seconds, in which the fog clears and gathers
  for (const bool worn : {true, false}) {
    Core::InventoryManager->SetRelicInSlot(0, worn ? "RE02" : "");
    // Lost life adds up over both rounds, so each round compares with its own start.
    const float before = LostLife();
    RunSeconds(kRound);
    EXPECT_EQ(LostLife() > before, !worn);
  }
  Core::InventoryManager->RemoveRelic("RE02");
}

TEST_F(AreasTest, WindBlowsInGustsFromBothSides) {
  auto& wind = Make<WindAreaEffect>("traps/wind", {0, 3});
  // The cycle is 2 s of calm, 1 s of rise, 3 s of gust and 1 s of fall. The checks thus fall at
  // 1.9 s (calm), 5.9 s (full gust), 7.4 s (calm again) and 10.4 s (full gust the other way).
  wind.WindPauseTime = 2, wind.WindAccelerationTime = 1, wind.WindGustTime = 3;
  RunSeconds(1.9f);
  EXPECT_EQ(Where().x, 0);
  RunSeconds(4);
  EXPECT_EQ(wind.GetWindForce().x, wind.MaxWindForce);
  EXPECT_GT(Where().x, 3);
  RunSeconds(1.5f);
  EXPECT_EQ(wind.CurrentWindForce, 0);
  RunSeconds(3);
  EXPECT_EQ(wind.GetWindForce().x, -wind.MaxWindForce);
}

TEST_F(AreasTest, WindMovesNobodyWhoIsHeldInATalk) {
  Gale();
  ASSERT_TRUE(Core::Dialog->StartConversation("DLG_0190"));
  RunSeconds(2);
  EXPECT_EQ(Where().x, 0);
  Core::Dialog->EndDialog();
  RunSeconds(2);
  EXPECT_GT(Where().x, 1);
}

TEST_F(AreasTest, WindCarriesAJumpButGathersNothingInAPause) {
  Gale().WindImpulse = 50;
  engine::Input::Press(InputActions::Jump);
  RunSeconds(0.4f);
  EXPECT_GT(Where().y, 2);
  EXPECT_NEAR(Player().RigidBody->Velocity().x, 3.5f, 1);
  engine::Input::Release(InputActions::Jump);
  RunSeconds(1);
  EXPECT_NEAR(Where().y, 0, 0.05f);
  EXPECT_EQ(Player().RigidBody->Type(), engine::BodyType::Kinematic);

  const float before = Where().x;
  // If the wind's push piled up over the 120 paused frames, it would break out in the three frames
  // after the pause and carry him further than 0.15.
  Core::Logic->PauseGame();
  RunFrames(120);
  Core::Logic->ResumeGame();
  RunFrames(3);
  EXPECT_NEAR(Where().x, before, 0.15f);
}
