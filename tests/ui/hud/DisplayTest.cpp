/*
 * Changes the player's stats, items and game mode and checks that the display shown during play
 * follows. Most tests set a value through the managers, run some frames and read fills, texts or
 * the active state of parts by their path in the display. Several fills and counters move over
 * time, so how long a test waits is part of what it checks: a short wait catches a bar on its way,
 * a long one finds it arrived. Player, display and managers are shared by the tests, so the
 * fixture resets the stats before each one and the mode after it.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/sound/Sounds.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "progression/GameModeManager.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/hud/BossHealth.h"
#include "ui/hud/GameplayWidget.h"
#include "ui/hud/PlayerFervour.h"
#include "ui/hud/PlayerGuiltPanel.h"
#include "ui/hud/PlayerHealth.h"
#include "ui/hud/PlayerPurgePoints.h"
#include "ui/hud/VevidaTimer.h"

namespace {

using GameMode = GameModeManager::GAME_MODES;

class DisplayTest : public GameTest {
 protected:
  DisplayTest() { Player().Stats.ResetPersistence(); }
  // Done here and not at the end of the arcade test, so the usual mode returns even if that test
  // stops halfway.
  ~DisplayTest() override { Core::GameModeManager->ChangeMode(GameMode::NEW_GAME); }

  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static GameplayWidget& Display() { return *Core::UI->GameplayUI; }
  static float Alpha() { return Display().Get<engine::Group>()->alpha; }
  static const engine::Object& Part(const std::string& path) { return *Display().Host().Child(path); }
};

TEST_F(DisplayTest, LossTrailsBehindLife) {
  const PlayerHealth& bar = *Display().normalPlayerHealth;
  // Both fills have to be full at the start, or the trailing one could not be told from one that
  // is still filling.
  ASSERT_TRUE(RunUntil([&] { return LifeFills::Near(bar.health->amount, 1) && LifeFills::Near(bar.loss->amount, 1); }));
  RunSeconds(1);  // who has just arrived can't be hurt
  Player().DamageArea->TakeDamage({.DamageAmount = 40}, true);
  // Taken from the player, since the life lost need not be the 40 that was dealt. Life is 100 at
  // most here, which makes this the share that the bar shows.
  const float left = Player().CurrentLife() / 100;
  ASSERT_LT(left, 1);
  // Long enough for the front fill to arrive, yet so short that the one behind has not begun to
  // move.
  RunSeconds(0.3f);
  EXPECT_NEAR(bar.health->amount, left, 0.01f);
  EXPECT_NEAR(bar.loss->amount, 1, 0.00001f);
  EXPECT_TRUE(RunUntil([&] { return LifeFills::Near(bar.loss->amount, left); }, 6));
}

TEST_F(DisplayTest, TheBarGrowsWithLife) {
  const PlayerHealth& bar = *Display().normalPlayerHealth;
  // The middle piece is the life less 70, and never under 0: a life of 130 gives 60. The map sorts
  // its keys, so 70 comes first and the bar then grows twice.
  for (const auto& [life, middle] : std::map<float, float>{{100, 30}, {130, 60}, {70, 0}}) {
    Player().Stats.Life.SetPermanentBonus(life - 100);
    RunFrames(1);
    EXPECT_EQ(bar.health->Area().Size().x, life);
    EXPECT_EQ(bar.backgroundMid->Size().x, middle);
  }
}

TEST_F(DisplayTest, FervourComesSlowlyAndGoesAtOnce) {
  const PlayerFervour& bar = *Display().fervour;
  VariableAttribute& fervour = Player().Stats.Fervour;
  // Half of the fervour the player starts with, hence the 0.5 that the fill reaches in the end.
  fervour.SetCurrent(20);
  RunFrames(2);
  EXPECT_LT(bar.fillExact->amount, 0.5f);
  RunSeconds(3);
  EXPECT_EQ(bar.fillExact->amount, 0.5f);
  // Going down, the exact fill drops at once and the animated one still stands at 0.5, which
  // leaves the loss visible.
  fervour.SetCurrent(0);
  RunFrames(2);
  EXPECT_EQ(bar.fillExact->amount, 0);
  EXPECT_EQ(bar.fillAnimable->amount, 0.5f);
}

TEST_F(DisplayTest, FlasksAreFullEmptyOrNotOwned) {
  // One full flask of the two owned: the first two parts differ in picture and the third is
  // hidden.
  Player().Stats.Flask.SetCurrent(1);
  RunFrames(1);
  EXPECT_NE(Part("left/flasks/Flask0").Get<engine::Image>()->sprite,
            Part("left/flasks/Flask1").Get<engine::Image>()->sprite);
  EXPECT_TRUE(Part("left/flasks/Flask1").Active());
  EXPECT_FALSE(Part("left/flasks/Flask2").Active());
}

TEST_F(DisplayTest, TheDryHeartEmptiesAndHidesTheFlasks) {
  InventoryManager& items = *Core::InventoryManager;
  ASSERT_TRUE(items.AddSword("HE06") && items.SetSwordInSlot(0, "HE06"));
  RunFrames(1);
  EXPECT_FALSE(Part("left/flasks/Flask0").Active());
  // Taking the heart off brings the flasks back, but not what was in them.
  items.RemoveEquipableObjects();
  RunFrames(1);
  EXPECT_TRUE(Part("left/flasks/Flask0").Active());
  EXPECT_EQ(Player().Stats.Flask.Current(), 0);
}

TEST_F(DisplayTest, MarksDivideFervourAtThePrayersCost) {
  InventoryManager& items = *Core::InventoryManager;
  ASSERT_TRUE(items.AddPrayer("PR01") && items.SetPrayerInSlot(0, "PR01"));
  items.GetPrayer("PR01")->fervourNeeded = 25;
  VariableAttribute& fervour = Player().Stats.Fervour;
  // Brings the maximum to exactly 100, so that a prayer costing 25 fits four times.
  fervour.SetPermanentBonus(100 - fervour.Final());
  fervour.SetCurrent(60);
  RunFrames(1);
  const PlayerFervour& bar = *Display().fervour;
  const auto seen = [&](const char* path) { return bar.marksParent->Child(path)->Active(); };
  // Mark n stands at n times 25, so marks 0 to 3 are shown. A mark's bar closes its own stretch,
  // and the last one needs none because it ends where the whole bar ends.
  EXPECT_TRUE(seen("3") && !seen("4"));
  EXPECT_EQ(bar.marksParent->Child("3")->Get<engine::ScreenRect>()->At().x, 75);
  EXPECT_TRUE(seen("2/Bar") && !seen("3/Bar"));
  // 60 pays for two prayers, so the marks 0 and 1 are lit and the full part covers 2 * 25 / 100 =
  // 0.5.
  EXPECT_TRUE(seen("1/Mask/Anim") && !seen("2/Mask/Anim"));
  EXPECT_EQ(bar.fillExactFull->amount, 0.5f);

  // Now the maximum is 90 and three prayers fit. The third stretch ends at 75, short of the end,
  // so this time it has a bar. The display itself keeps its length of 100.
  fervour.SetMaxFactor(0.9f);
  RunFrames(1);
  EXPECT_TRUE(seen("2/Bar") && !seen("3"));
  EXPECT_EQ(bar.fillExact->Area().Size().x, 100);
  fervour.SetMaxFactor(1);

  const size_t heard = engine::Sounds::Played(bar.notEnoughSound).size();
  // Two calls in quick succession may play the sound just once.
  for (int twice = 0; twice < 2; ++twice) {
    UIController::instance->NotEnoughFervour();
    RunFrames(2);
  }
  EXPECT_EQ(engine::Sounds::Played(bar.notEnoughSound).size(), heard + 1);
  EXPECT_GT(bar.fillNotEnough->colour.a, 0);
  items.RemoveEquipableObjects();
  RunSeconds(0.5f);
  EXPECT_FALSE(seen("0") || bar.fillNotEnough->colour.a > 0);
}

TEST_F(DisplayTest, TearsAreCountedWhilePaused) {
  const std::string& shown = Display().purgePoints->text->text;
  Player().Stats.Purge.SetCurrent(100);
  RunSeconds(1.1f);
  EXPECT_EQ(shown, "100");
  Core::Logic->PauseGame();
  Player().Stats.Purge.SetCurrent(400);
  // Half a second covers half the way from 100 to 400, so the count takes about one second, and it
  // runs on although the game is paused.
  RunSeconds(0.5f);
  EXPECT_NEAR(std::stoi(shown), 250, 10);
  RunSeconds(0.6f);
  EXPECT_EQ(shown, "400");
  Core::Logic->ResumeGame();
}

TEST_F(DisplayTest, GuiltPutsOutOneCandleAfterAnother) {
  PlayerGuiltPanel& panel = *Display().purgePoints->guiltPanel;
  const auto seen = [&] {
    return panel.Get<engine::Image>()->sprite == engine::Assets::Get<engine::Sprite>("ui/display/guilt-2");
  };
  panel.SetGuiltLevel(2, false);
  RunFrames(3);
  EXPECT_FALSE(seen());
  RunSeconds(0.5f);
  EXPECT_TRUE(seen());
  // Level 8 is not shown at once: two frames later the picture is still that of level 2.
  panel.SetGuiltLevel(8, true);
  RunFrames(2);
  EXPECT_TRUE(seen());
  panel.SetGuiltLevel(0, true);
}

TEST_F(DisplayTest, TheBossIsNamedAndWatched) {
  auto& boss = Spawn<Enemy>("Enemies/CombatDummy", {4, 0});
  BossHealth& bar = *UIController::instance->bossHealth;
  UIController::instance->ShowBossHealth(boss);
  // This enemy has no name set, so the bar shows its placeholder.
  EXPECT_EQ(bar.text->text, "NAME NOT SET, PLEASE FIX SCENE");
  RunFrames(2);
  EXPECT_EQ(bar.Get<engine::Group>()->alpha, 1);
  boss.Stats.Life.SetCurrent(boss.Stats.Life.Final() / 2);
  RunSeconds(1);
  EXPECT_NEAR(bar.health->amount, 0.5f, 0.01f);
  UIController::instance->HideBossHealth();
  EXPECT_FALSE(bar.Host().Active());
  boss.Host().Destroy();
}

TEST_F(DisplayTest, TimeRunsOutOnce) {
  int heard = 0;
  engine::Referable listener;
  // The event is static and outlives this test, while the callback writes to a local. It is
  // registered under listener, which is declared after heard and so dies before it.
  VevidaTimer::OnTimerRunOut.Add(&listener, [&heard] { ++heard; });
  UIController& front = *UIController::instance;
  VevidaTimer& timer = *Display().vevidaTimer;
  // 65.25 seconds read as 1 minute, 5 seconds and 25 hundredths.
  front.SetVevidaTimerTargetTime(65.25f);
  front.ShowVevidaTimer();
  RunFrames(2);
  EXPECT_EQ(timer.Text->text, "01 : 05 : 25");
  EXPECT_FALSE(Display().purgePoints->Host().Active());
  front.SetVevidaTimerTargetTime(0.5f);
  front.StartVevidaTimer();
  // Twice the target time, so the clock would have gone below zero or called the listener again if
  // it did not stop.
  RunSeconds(1);
  EXPECT_EQ(timer.Text->text, "00 : 00 : 00");
  EXPECT_EQ(timer.Text->colour, timer.FailedColor);
  EXPECT_EQ(heard, 1);
  front.HideVevidaTimer();
  EXPECT_TRUE(Display().purgePoints->Host().Active());
}

TEST_F(DisplayTest, TheArcadeModeCountsCandles) {
  Core::GameModeManager->ChangeMode(GameMode::DEMAKE);
  Enter(kFirstLevel);
  Player().Stats.Life.SetCurrent(45);
  RunFrames(2);
  EXPECT_FALSE(Part("left/life").Active());
  EXPECT_TRUE(Part("left/arcade life/stock3").Active());
  EXPECT_FALSE(Part("left/arcade life/stock4").Active());
  EXPECT_TRUE(Part("left/arcade life/stock1/fill").Active());
  EXPECT_FALSE(Part("left/arcade life/stock2/fill").Active());
  // The figures fit candles of 30. A life of 45 lights two of them, the second in part; 15 less
  // leaves one whole candle, and 45 more makes 90, three whole ones.
  EXPECT_EQ(HealthStocks::StocksDamage(), 15);
  EXPECT_EQ(HealthStocks::StocksHeal(), 45);
  Core::GameModeManager->ChangeMode(GameMode::NEW_GAME);
  RunFrames(2);
  EXPECT_TRUE(Part("left/life").Active());
  EXPECT_FALSE(Part("left/arcade life").Active());
}

TEST_F(DisplayTest, TheMenuHasNone) {
  RunFrames(1);
  EXPECT_EQ(Alpha(), 1);
  Core::Logic->LoadMenuScene();
  // Waits for the level change to end as well, since the display is checked in the menu and not on
  // the way there.
  ASSERT_TRUE(RunUntil([] { return Core::Logic->IsMenuScene() && !Core::LevelManager->InsideChangeLevel; }));
  RunFrames(1);
  EXPECT_EQ(Alpha(), 0);
}

}  // namespace
