/*
 * Follows a nun through her walk, turn and swing, her sounds, her oil, her stuns and her death.
 * Each test enters a small level that holds one nun; those that need special places or several
 * bodies spawn their own and often remove hers first. The stun tests deal a single prepared blow
 * and read life and IsStunt at once, before a frame can change them.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "enemies/executions/Executions.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/kinds/nun/Nun.h"
#include "engine/sound/Sounds.h"
#include "player/Zerizazu.h"

namespace {

// She stands 6 units to the right of the player, looking away.
class NunTest : public GameTest {
 protected:
  // The level is described once for the suite, and the constructor enters it for each test.
  static void SetUpTestSuite() {
    AddLevel("D98Z01S02", R"({"sounds": {"AudioLoader": {}}, "nun": {"at": [6, 0.5], "EnemySpawnPoint": {
      "selectedEnemy": "Enemies/Nun", "EnablePersistence": false}}})");
  }
  NunTest() {
    Enter("D98Z01S02");
    nun = engine::Scene::FindAny<Nun>();
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  bool Shows(engine::AnimatorId state) const { return nun->Animator->IsName(state); }

  // Turns empty once she is destroyed, which FallsAndIsGone waits for; tests that destroy her must
  // not use it afterwards.
  engine::Ref<Nun> nun;
};

TEST_F(NunTest, WalksUpTurnsAndSwings) {
  RunFrames(2);
  // She is placed half a unit up and must have reached the ground by now.
  EXPECT_NEAR(nun->Position().y, Here().y, 0.01f);
  ASSERT_TRUE(RunUntil([&] { return Shows("TurnAround"); }, 1));
  // The sprite keeps its old side while the turn plays and is flipped by the time she walks.
  EXPECT_FALSE(nun->SpriteRenderer->flipX);
  ASSERT_TRUE(RunUntil([&] { return Shows("Walk"); }, 1));
  EXPECT_TRUE(nun->SpriteRenderer->flipX);
  const float before = Player().CurrentLife();
  ASSERT_TRUE(RunUntil([&] { return nun->IsAttacking; }, 8));
  EXPECT_NEAR(nun->Position().x - Player().Position().x, 2, 0.1f);
  // The swing has begun but must not hurt yet; the wound has to follow within 1.2 seconds.
  EXPECT_EQ(Player().CurrentLife(), before);
  ASSERT_TRUE(RunUntil([&] { return Player().CurrentLife() < before; }, 1.2f));
  EXPECT_FALSE(engine::Sounds::Played("event:/SFX/Enemies/Nun/Step").empty());
}

TEST_F(NunTest, TwoWhoFollowHimStandApartAndBothStrike) {
  constexpr float kApart = 0.6f;  // units at which the figures can be told
  auto& other = Spawn<Nun>("Enemies/close-nun", {6.5f, 0});
  Player().Status.Unattacable = true;
  ASSERT_TRUE(RunUntil([&] { return nun->IsAttacking && other.IsAttacking; }, 20));
  // The difference is signed: the other started half a unit farther out and must end up nearer to
  // the player, not merely apart.
  EXPECT_GT(nun->Position().x - other.Position().x, kApart);
  Player().Status.Unattacable = false;
  other.Host().Destroy();
}

TEST_F(NunTest, SleepsUntilThePlayerIsNearAndStandsWithoutHerTree) {
  nun->Host().Destroy();
  const struct {
    float at;
    // At 9.5 units she stays asleep and at 8.5 she walks, so the limit lies between. The third
    // case repeats the nearer place without a tree, so distance cannot be what stops her.
    bool hasTree, walks;
  } cases[] = {{-9.5f, true, false}, {-8.5f, true, true}, {-8.5f, false, false}};
  for (const auto& it : cases) {
    auto& body = Spawn<Nun>("Enemies/Nun", {it.at, 0});
    if (!it.hasTree) body.Get<engine::BehaviourTree>()->tree = nullptr;
    RunSeconds(1);
    // Walking means having come more than half a unit nearer within the second.
    EXPECT_EQ(body.Position().x > Here({it.at + 0.5f, 0}).x, it.walks) << it.at;
    body.Host().Destroy();
  }
}

TEST_F(NunTest, FinishesATurnBeforeSheBeginsAnother) {
  ASSERT_TRUE(RunUntil([&] { return Shows("TurnAround"); }, 1));
  // Puts the player on her other side in mid turn, so the turn she is making is already the wrong
  // one.
  nun->SetPosition(Here({-6, 0}));
  ASSERT_TRUE(RunUntil([&] { return !Shows("TurnAround"); }, 1));
  EXPECT_TRUE(nun->SpriteRenderer->flipX);  // as her clip left her
  ASSERT_TRUE(RunUntil([&] { return Shows("Walk"); }, 1));
  // The first turn left flipX true; a second, whole turn has to bring it back before she walks.
  EXPECT_FALSE(nun->SpriteRenderer->flipX);
}

TEST_F(NunTest, HerCenserClinksOnlyWhileSheIsThere) {
  const auto clinks = [] {
    RunSeconds(0.6f);
    return engine::Sounds::Find("event:/SFX/Enemies/Nun/Censer").InstanceCount();
  };
  EXPECT_EQ(clinks(), 1);
  nun->Host().SetActive(false);
  EXPECT_EQ(clinks(), 0);
  nun->Host().SetActive(true);
  EXPECT_EQ(clinks(), 1);
  nun->Damage({.DamageAmount = 1000});
  EXPECT_EQ(clinks(), 0);
}

TEST_F(NunTest, OilBurnsForAWhileEachTimeItIsSpilt) {
  nun->Host().Destroy();
  engine::Object* oil = engine::Assets::Template("Enemies/OilPuddle");
  // One puddle serves both spills: each round waits until it is inactive again, so the second
  // shows that its time and its harm start anew.
  PreparePool(oil, 1);
  for (int time = 0; time < 2; ++time) {
    RunSeconds(1);
    const float life = Player().CurrentLife();
    const engine::Object& puddle = *TakeFromPool(oil, Player().Position());
    RunSeconds(4.8f);
    // Standing in it for 4.8 seconds costs 5 life in all, not 5 again and again. It must still lie
    // there now and be gone by 6.3 seconds.
    EXPECT_EQ(Player().CurrentLife(), life - 5);
    EXPECT_TRUE(puddle.Active());
    EXPECT_TRUE(RunUntil([&] { return !puddle.Active(); }, 1.5f));
  }
  EXPECT_EQ(engine::Sounds::Played("event:/SFX/Enemies/Nun/OilBoils").size(), 2u);
}

TEST_F(NunTest, FallsAndIsGone) {
  nun->Damage({.DamageAmount = 1000});
  RunFrames(2);
  EXPECT_TRUE(Shows("Death"));
  const glm::vec3 place = nun->Position();
  RunSeconds(1);
  EXPECT_NEAR(nun->Position().x, place.x, 0.1f);
  EXPECT_TRUE(RunUntil([&] { return !nun; }, 1.5f));
}

TEST_F(NunTest, WhatStunsHerAndWhatKills) {
  // The blow is type and amount; left is what remains of 20 life. The flags set the scene:
  // timeForIt opens the execution, attacks puts her in an attack, charged has the player in his
  // charged stroke.
  struct Case {
    const char* name;
    DamageType type;
    float amount, left;
    bool stunned;
    bool timeForIt = false, attacks = false, charged = false, inTheAir = false;
  };
  // A deadly blow that stuns leaves 1 life instead of 0: the heavy 30 does so when timeForIt is
  // set, the stunning 50 on the ground. In the air the same 50 kills, and OptionalStunt never
  // spares her: 5 leaves 15 and a stun, 30 leaves 0 and none.
  const Case cases[] = {{"a blow", DamageType::Normal, 5, 15, false},
                        {"a deadly blow", DamageType::Normal, 30, 0, false, true},
                        {"a deadly heavy one too early", DamageType::Heavy, 30, 0, false},
                        {"a deadly heavy one in time", DamageType::Heavy, 30, 1, true, true},
                        {"a charged one", DamageType::Heavy, 5, 15, false, false, false, true},
                        {"a charged one into her attack", DamageType::Heavy, 5, 15, true, false, true, true},
                        {"a stunning one", DamageType::Stunt, 5, 15, true},
                        {"a deadly stunning one", DamageType::Stunt, 50, 1, true},
                        {"one that stuns the living", DamageType::OptionalStunt, 5, 15, true},
                        {"or kills", DamageType::OptionalStunt, 30, 0, false},
                        {"a stunning one in the air", DamageType::Stunt, 5, 15, false, false, false, false, true},
                        {"a deadly one in the air", DamageType::Stunt, 50, 0, false, false, false, false, true}};
  for (const Case& it : cases) {
    SCOPED_TRACE(it.name);
    auto& body = Spawn<Nun>("Enemies/Nun", {-8, it.inTheAir ? 8.f : 0.f});
    RunFrames(1);
    // The frame just run may have let her drop, so she is lifted back before the blow.
    if (it.inTheAir) body.SetPosition(Here({-8, 8}));
    body.SetCurrentLife(20);
    body.IsAttacking = it.attacks;
    // The frame lets the animator enter the state before the blow is dealt; the comma keeps both
    // steps under the condition.
    if (it.charged) Player().Animator->Play("Charged Attack"), RunFrames(1);
    // Written in each case, false ones too, because the controller is shared and would keep the
    // value of the case before.
    Core::Logic->ExecutionController->CurrentEnemyCanBeExecuted = it.timeForIt;
    body.Damage({.DamageType = it.type, .DamageAmount = it.amount});
    EXPECT_EQ(body.CurrentLife(), it.left);
    EXPECT_EQ(body.IsStunt, it.stunned);
    body.Host().Destroy();
    RunFrames(1);
  }
}

TEST_F(NunTest, IsStunnedOnABoardUnlessItBreaks) {
  // The three boards differ in whether they stay put: the plain platform allows a stun, the
  // crumbling one and the lift do not.
  for (const auto& [board, stunned] : {std::pair("level/platform", true),
                                       {"level/platforms/crumbling-platform", false},
                                       {"level/platforms/lift", false}}) {
    auto& floor = Spawn<engine::BoxCollider>(board, {-16, 3});
    auto& body = Spawn<Nun>("Enemies/Nun", {-15, 3.1f});
    // Lets her settle on the board, since a nun in the air is not stunned either.
    RunSeconds(0.5f);
    body.Damage({.DamageType = DamageType::Stunt, .DamageAmount = 1});
    EXPECT_EQ(body.IsStunt, stunned) << board;
    body.Host().Destroy();
    floor.Host().Destroy();
    RunFrames(1);
  }
}

TEST_F(NunTest, IsNotStunnedOnASlope) {
  engine::Object& slope = engine::Object::Create("slope");
  slope.SetLayer(engine::Layers::Find("Floor"));
  slope.SetPosition(Here({-15, 3}));
  slope.SetLocalRotation(glm::angleAxis(glm::radians(20.f), glm::vec3(0, 0, 1)));
  slope.Add<engine::BoxCollider>()->SetSize({6, 1});
  auto& body = Spawn<Nun>("Enemies/Nun", {-15, 4});
  RunSeconds(0.5f);
  for (int blow = 1; blow <= 5; ++blow, RunFrames(1)) {
    body.Damage({.DamageType = DamageType::Stunt, .DamageAmount = 1});
    EXPECT_FALSE(body.IsStunt);
    // The slope refuses the stun but not the wound: each blow takes its 1 point, so after the
    // fifth she is 5 below her base.
    EXPECT_EQ(body.CurrentLife(), body.Stats.Life.Base - blow);
  }
  body.Host().Destroy();
  slope.Destroy();
}

TEST_F(NunTest, ComesRoundAndWalksOn) {
  ASSERT_TRUE(RunUntil([&] { return Shows("Walk"); }, 2));
  nun->Damage({.DamageType = DamageType::Stunt, .DamageAmount = 5});
  const float x = nun->Position().x;
  RunSeconds(1);
  EXPECT_NEAR(nun->Position().x, x, 0.1f);
  // Her own sprite is hidden for as long as she is stunned and must be back after Alive.
  EXPECT_FALSE(nun->SpriteRenderer->Enabled());
  nun->EnemyBehaviour->Alive();
  RunSeconds(1);
  EXPECT_TRUE(nun->SpriteRenderer->Enabled());
  // The player is to her left, so walking on makes x smaller.
  EXPECT_LT(nun->Position().x, x - 0.5f);
}

}  // namespace
