/*
 * Checks what the three penitences do to the player and how their state is saved. A test activates
 * one through the manager, lets time pass or wounds the player, and compares life, fervour or
 * strength with exact figures. Since the helpers let time pass too, a Wound takes a second in
 * which regeneration could go on. Switching, abandoning and completing are tried as well, because
 * the effects of one penitence have to end without disturbing what another source still gives.
 */
#include "ProgressionTest.h"
#include "enemies/framework/Enemy.h"
#include "engine/scene/Scene.h"
#include "inventory/InventoryManager.h"
#include "player/abilities/Healing.h"
#include "progression/PenitenceManager.h"
#include "ui/UIManager.h"
#include "ui/hud/GameplayWidget.h"
#include "ui/hud/PlayerHealth.h"

namespace {

class PenitenceTest : public ProgressionTest {
 protected:
  PenitenceManager& penitences = *Core::PenitenceManager;

  // Takes back what the flask itself heals, so that only the regeneration is left.
  static void Drink() {
    // The flask must heal at once, or the check fails. Setting life back afterwards makes later
    // figures depend on the regeneration alone.
    const float life = Player().CurrentLife();
    Player().Healing->Cast();
    EXPECT_GT(Player().CurrentLife(), life);
    Player().SetCurrentLife(life);
    RunFrames(1);
  }
  // A candle counts as lit when its first child is active, so each stock must have at least one
  // child.
  static int CandlesLit() {
    const auto& stocks = Core::UI->GameplayUI->pe02PlayerHealth->stocks;
    return int(std::ranges::count_if(stocks, [](const auto& stock) { return stock->Children().front()->Active(); }));
  }
};

TEST_F(PenitenceTest, TheFirstWeakensTheSwordAndGivesFervourUntilAnotherIsChosen) {
  // Taken before the penitence begins, as the measure for both the halved and the restored
  // strength.
  const float strength = Stats().Strength.Final();
  penitences.ActivatePE01();
  RunSeconds(6.1f);
  EXPECT_EQ(Stats().Fervour.Current(), 20);
  // A blow costs ten fervour: 20 becomes 10, although Wound lets another second pass.
  Wound(1);
  EXPECT_EQ(Stats().Fervour.Current(), 10);
  Enter(kFirstLevel);
  EXPECT_EQ(Stats().Strength.Final(), strength / 2);

  // Choosing the second ends the first: four seconds bring no fervour, the blow costs none, and
  // strength is whole again.
  penitences.ActivatePE02();
  RunSeconds(4);
  Wound(1);
  EXPECT_EQ(Stats().Fervour.Current(), 10);
  EXPECT_EQ(Stats().Strength.Final(), strength);
}

TEST_F(PenitenceTest, UnderTheSecondEachBlowTakesACandleAndAFlaskLetsThemGrowBack) {
  penitences.ActivatePE02();
  // A candle is worth 30, so 75 is two whole ones and half of a third. However strong the blow, it
  // takes the candle that is burning: 75 becomes 60, then 30.
  Stats().Life.SetCurrent(75);
  for (const float left : {60.f, 30.f}) {
    Wound(500);
    EXPECT_EQ(Stats().Life.Current(), left);
  }
  EXPECT_EQ(CandlesLit(), 1);
  EXPECT_FALSE(Core::UI->GameplayUI->normalPlayerHealth->health->Host().Active());

  penitences.AddFlasksPassiveHealthRegen(9);  // two seconds for each
  Drink();
  RunSeconds(1);
  // 5 / 11 after one second means that a candle needs about 2.2 seconds. After two and a half it
  // is whole, and life goes from 30 to 60 in one step.
  EXPECT_EQ(PlayerHealthPE02::FillAmount, 5.f / 11);
  RunSeconds(1.5f);
  EXPECT_EQ(Stats().Life.Current(), 60);
  // The blow takes the new candle and also ends the regeneration, so three more seconds change
  // nothing.
  Wound(1);
  RunSeconds(3);
  EXPECT_EQ(Stats().Life.Current(), 30);
  EXPECT_EQ(CandlesLit(), 1);

  penitences.DeactivateCurrentPenitence();  // what was added goes on, point by point
  Drink();
  RunSeconds(2);
  // Nine flasks give nine points a second, so two seconds raise life from 30 to 48. The margin is
  // there because life now grows gradually.
  EXPECT_NEAR(Stats().Life.Current(), 48, 0.5f);
}

TEST_F(PenitenceTest, UnderTheSecondTheDeadRiseWheneverALevelIsEntered) {
  // Goes by way of another level, so that the arena is truly left and entered again. Its one spawn
  // point makes the result 0 or 1.
  const auto comeBack = [] {
    Enter(kFirstLevel);
    Enter(kArena);
    return engine::Scene::FindAll<Enemy>().size();
  };
  ASSERT_EQ(comeBack(), 1u);
  engine::Scene::FindAny<Enemy>()->KillInstanteneously();
  RunSeconds(1);
  EXPECT_EQ(comeBack(), 0u);
  penitences.ActivatePE02();
  EXPECT_EQ(comeBack(), 1u);
  // Nobody was killed since the last visit, so this shows that the nun isn't doubled.
  EXPECT_EQ(comeBack(), 1u);
}

TEST_F(PenitenceTest, WhatWasBorneIsSaved) {
  penitences.ActivatePE01();
  penitences.MarkCurrentPenitenceAsAbandoned();
  EXPECT_FALSE(Core::UI->GameplayUI->CurrentPenitence->Enabled());
  penitences.ActivatePE03();
  penitences.MarkCurrentPenitenceAsCompleted();

  const engine::Json saved = Saved("ID_PENITENCE");
  EXPECT_EQ(saved["currentPenitence"]["$type"], "Framework.Penitences.PenitencePE03");
  // The current penitence is written out whole, and its place in the list holds a reference to it.
  // Both must load as one object, which the comparison with all[2] checks.
  EXPECT_EQ(saved["allPenitences"][2], (engine::Json{{"$ref", saved["currentPenitence"]["$id"]}}));

  SaveAndLoad();
  const auto all = penitences.GetAllPenitences();
  EXPECT_EQ(penitences.GetCurrentPenitence(), all[2]);
  EXPECT_TRUE(penitences.UseFervourFlasks);
  EXPECT_EQ(penitences.GetAllAbandonedPenitences(), std::vector{all[0]});
  EXPECT_EQ(penitences.GetAllCompletedPenitences(), std::vector{all[2]});
  EXPECT_EQ(penitences.GetPercentageCompletition(), 12.5f);
  EXPECT_EQ(Core::UI->GameplayUI->CurrentPenitence->sprite->path, "ui/display/medal-PE03");
}

TEST_F(PenitenceTest, AWornBeadKeepsTheFervourFlasksOfAnAbandonedPenitence) {
  Core::InventoryManager->AddRosaryBead("RB103");
  ASSERT_TRUE(Core::InventoryManager->SetRosaryBeadInSlot(0, "RB103"));
  penitences.ActivatePE03();
  penitences.MarkCurrentPenitenceAsAbandoned();
  EXPECT_TRUE(penitences.UseFervourFlasks);
  // Two sources can keep the flag up, the penitence and the bead. The penitence is already gone,
  // so once RB103 leaves the slot nothing holds it.
  Core::InventoryManager->SetRosaryBeadInSlot(0, "");
  EXPECT_FALSE(penitences.UseFervourFlasks);
}

}  // namespace
