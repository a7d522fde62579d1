/*
 * Lets the running game play on for moments at a time and checks how casts, upgrades, bonuses,
 * pushes, pooled effects and states behave meanwhile. A test that needs a component of its own
 * writes a small template, spawns from it and runs frames before it looks. What hangs on Core
 * doesn't belong to one test, so the tests that change the inventory or the player's stats reset
 * them at the end.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "effects/SimpleVFX.h"
#include "engine/scene/Time.h"
#include "entities/Ability.h"
#include "entities/StateMachine.h"
#include "entities/motion/MotionLerper.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "progression/GameModeManager.h"

namespace {

class ActorTest : public GameTest {
 protected:
  // The inventory reads its items when the game starts.
  static void SetUpTestSuite() {
    ContentFolder::Write("templates/Inventory/Sword/HE90.json", R"({"Sword": {"id": "HE90"}})");
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  // Names the template after T alone, so a second call for the same T writes over the first one's
  // file.
  template <class T>
  static T& Make(const std::string& text) {
    const std::string name = "Test/" + T::StaticClass().name;
    ContentFolder::Write("templates/" + name + ".json", text);
    return Spawn<T>(name, {5, 5});
  }
};

TEST_F(ActorTest, ACastCostsFervourAndLessWithItsHeart) {
  auto& ability = Make<Ability>(R"({"Entity": {}, "Ability": {
    "ConsumeFervour": true, "SwordHeart": "Inventory/Sword/HE90", "cooldown": 0.5}})");
  RunFrames(1);
  Entity& owner = *ability.EntityOwner;
  owner.SetCurrentFervour(9.8f);
  ability.Cast();
  EXPECT_FLOAT_EQ(owner.CurrentFervour(), 4.8f);
  EXPECT_FALSE(ability.HasEnoughFervour());
  // Fervour is short for both tries, 4.8 against a cost of 5, yet the running cast and then the
  // cooldown are what they report.
  ability.Cast();
  EXPECT_EQ(ability.castInformation, "ALREADY CASTING");
  ability.StopCast();
  ability.Cast();
  EXPECT_EQ(ability.castInformation, "ABILITY NOT READY");

  ASSERT_TRUE(Core::InventoryManager->AddSword("HE90"));
  EXPECT_FALSE(ability.HasEnoughFervour());
  // Owning the heart changes nothing until it sits in a slot. Then a cast costs 4.75, so 4.8 is
  // enough and 0.05 remains.
  ASSERT_TRUE(Core::InventoryManager->SetSwordInSlot(0, "HE90"));
  EXPECT_TRUE(ability.HasEnoughFervour());
  RunSeconds(0.6f);
  engine::Time::delta = 0;  // as in a pause: such a cast must be one that can end
  ability.Cast();
  EXPECT_NEAR(owner.CurrentFervour(), 0.05f, 0.001f);
  ability.StopCast();
  EXPECT_FALSE(ability.IsUsingAbility);
  Core::InventoryManager->ResetPersistence();
}

TEST_F(ActorTest, UpgradesOfLifeFervourAndSwordCountTowardsCompletion) {
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
  Core::AchievementsManager->CheckProgressToAC46();
  const float& progress = Core::AchievementsManager->Achievements.at("AC46").Progress;
  const float before = progress;
  EntityStats& stats = Player().Stats;
  stats.Strength.Upgrade();
  EXPECT_EQ(progress, before);
  for (Attribute* counted : std::initializer_list<Attribute*>{&stats.Life, &stats.Fervour, &stats.SwordGrade}) {
    const float last = progress;
    counted->Upgrade();
    EXPECT_FLOAT_EQ(progress, last + 0.5f);
  }
  stats.ResetPersistence();
}

TEST_F(ActorTest, ATimedBonusLeavesByItself) {
  Attribute attribute;
  attribute.Build(10, 1);
  FinalBonus bonus(500, 2, 2);
  attribute.AddFinalBonus(bonus);
  bonus.StartTimer(attribute);
  RunSeconds(0.4f);
  // One 2 adds and the other multiplies, in that order: (10 + 2) * 2 = 24. The 500 are
  // milliseconds: the bonus is still there after 0.4 s and gone by 0.6 s.
  EXPECT_EQ(attribute.Final(), 24);
  RunSeconds(0.2f);
  EXPECT_EQ(attribute.Final(), 10);
}

TEST_F(ActorTest, APushNeverCarriesBeyondItsEnd) {
  auto& push = Make<MotionLerper>(R"({"MotionLerper": {"speedCurve": [[0, 0], [0.5, 1.5], [1, 1]]}})");
  RunFrames(1);
  int stops = 0;
  push.OnLerpStop.Add(&push, [&stops] { ++stops; });
  push.StartLerping({1, 0, 0});
  RunSeconds(0.5f);
  // The curve's peak of 1.5 would carry it 15 on, from x = 5 to 20; it is held at its end, 10
  // away.
  EXPECT_NEAR(push.Position().x, Here({15, 0}).x, 0.01f);
  RunSeconds(0.6f);
  EXPECT_NEAR(push.Position().x, Here({15, 0}).x, 0.01f);
  EXPECT_EQ(stops, 1);
}

TEST_F(ActorTest, AnEffectStartsAfreshEachTimeThatItIsHandedOut) {
  ContentFolder::Write("templates/Test/puff.json", R"({
    "SimpleVFX": {"maxTTL": 2, "fadeWithAlpha": true, "snapToGround": true, "groundMask": ["Floor"]},
    "MoveOnStart": {"motionObject": "picture", "MoveDuration": 0.5, "HorizontalDistanceToMove": 2},
    "children": {"picture": {"at": [1, 1], "SpriteRenderer": {}}}})");
  for (const float x : {3.f, 8.f}) {
    engine::Object& puff = *TakeFromPool(engine::Assets::Template("Test/puff"), Here({x, 4}));
    const auto& picture = *puff.GetBelow<engine::SpriteRenderer>();
    // The second turn must find the picture back at its own offset of 1 and fully opaque, though
    // the first left it 2 further on and almost faded.
    EXPECT_EQ(picture.Position(), Here({x + 1, 1}));
    RunSeconds(0.9f);
    EXPECT_EQ(picture.Position(), Here({x + 3, 1}));
    EXPECT_EQ(picture.colour.a, 1);
    RunSeconds(1);
    EXPECT_LT(picture.colour.a, 0.2f);
    RunSeconds(0.15f);
    EXPECT_FALSE(puff.Active());
  }
}

std::string told;
template <char name>
struct Telling : State {
  void OnStateInitialize(StateMachine&) override { told += {'*', name}; }
  void OnStateEnter() override { told += {'+', name}; }
  void OnStateExit() override { told += {'-', name}; }
  void Destroy() override { told += {'x', name}; }
};

TEST_F(ActorTest, StatesAreMadeOnceAndKept) {
  auto& machine = Make<StateMachine>(R"({"StateMachine": {}})");
  EXPECT_TRUE(machine.SwitchState<Telling<'a'>>());
  EXPECT_FALSE(machine.SwitchState<Telling<'a'>>());
  machine.SwitchState<Telling<'b'>>();
  machine.SwitchState<Telling<'a'>>();
  machine.Host().Destroy();
  RunFrames(1);
  // A new state is set up before the old one is left, and only once: the return to a brings no
  // second *a. Destroying the machine destroys the idle b too, and a gets no -a first.
  EXPECT_EQ(told, "*a+a*b-a+b-b+axaxb");
}

}  // namespace
