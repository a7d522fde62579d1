// Plays the shipped arcade game from the machine in the inn.
#include <gtest/gtest.h>

#include "PlayedGame.h"
#include "camera/CameraManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/files/Files.h"
#include "engine/picture/RigShaker.h"
#include "engine/sound/Sounds.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "progression/ColorPaletteManager.h"
#include "progression/DemakeManager.h"
#include "progression/PenitenceManager.h"
#include "progression/SkillManager.h"
#include "trials/Road.h"
#include "ui/UIController.h"
#include "ui/menus/OptionsWidget.h"
#include "ui/overlays/IntroDemakeWidget.h"

namespace {
// Pays for an arcade run inside a story, plays it with keys and then checks what it has left
// behind. SetUp puts a story with known numbers into the inn, PayAndStart takes it to the run's
// first level, and Win or a test's own steps lead on from there. ExpectBackInTheInn and
// ExpectStory compare the end with what SetUp has put in. Story and run are read through the same
// managers and the same Stats(), so a number means the run's or the story's depending on when it
// is read.
constexpr const char* kInn = "D01Z02S05";
// SetUp gives 2500 + 40 = 2540 tears, so a paid run leaves 40, and 2499 is the largest purse that
// can't pay. Life 50 and the bonus of 20 have to come back unchanged.
constexpr float kPrice = 2500, kChange = 40, kLife = 50, kLifeBonus = 20;

class ArcadeTest : public PlayedGame {
 protected:
  // Asked for anew on each call and not kept, because the player that Core::Logic holds may be
  // another one after a change of level.
  static EntityStats& Stats() { return Core::Logic->Zerizazu->Stats; }
  static bool Shakes() { return CameraManager::Instance->RigShake->ShakesEnabled(); }
  static bool HasSkin(const char* skin) { return Core::ColorPaletteManager->IsColorPaletteUnlocked(skin); }

  // A story in slot 1, with a bead, more life than a new one, and a flag that is not saved yet.
  void SetUp() override {
    StartInMenu();
    UIController::instance->HideMainMenu();
    // The wipe comes before the slot, the spawn and the level, so that what is put in below is all
    // that the test relies on. Bead, life and tears wait until he has arrived, since they go
    // through the player.
    Core::Logic->ResetAllData();
    PersistentManager::SetAutomaticSlot(1);
    Core::SpawnManager->SetInitialSpawn("D17Z01S01");
    Core::SpawnManager->PrepareForSpawnFromEditor();
    Core::LevelManager->ChangeLevel(kInn, false, true, true);
    ASSERT_TRUE(ArrivesIn(kInn, {-420, 24}));
    Core::InventoryManager->AddRosaryBead("RB05");
    Core::InventoryManager->SetRosaryBeadInSlot(0, "RB05");
    Stats().Life.SetPermanentBonus(kLifeBonus);
    Stats().Life.SetCurrent(kLife);
    Stats().Purge.SetCurrent(kPrice + kChange);
    // ExpectStory asks for this flag after the run. As it is set after the last change of level,
    // it comes back only if the start of the run has kept the story as it stands now.
    Core::Events->SetFlag("D01Z01S04_BOSSDEAD", true);
  }
  // A test may end in the inn, in the run or in the menu already. Loading the menu from any of
  // these gives the next SetUp the same start.
  void TearDown() override {
    Core::Logic->LoadMenuScene(false);
    EXPECT_TRUE(Reaches("MainMenu"));
  }

  // The origin is set before the wait, because the steps given to the Fighter count from it: "walk
  // 30.5" in the inn ends near -420 + 30.5 = -389.5. Control is waited for after the level is
  // reached, and false means that one of the two never came.
  bool ArrivesIn(const std::string& level, glm::vec2 origin) {
    fighter.origin = origin;
    return Reaches(level) && fighter.RunUntil(&Fighter::HasControl);
  }
  // Walks to the machine, uses it and lets 240 frames pass, four seconds at 60 a second, so that
  // the keys meet the offer and not what comes before it. The first answer is chosen already:
  // "Return" alone accepts, "Down" and then "Return" declines.
  void Answer(std::initializer_list<const char*> keys) {
    fighter.Do("walk 30.5");
    Press({"E"});
    fighter.RunFrames(240);
    Picture("offer");
    Press(keys);
  }
  void PayAndStart() {
    Answer({"Return"});
    ASSERT_TRUE(fighter.RunUntil([] { return UIController::instance->introDemakeWidget->isOpen; }));
    fighter.RunFrames(70);
    Picture("title");
    Press({"Escape", "Return", "Return"});
    ASSERT_TRUE(ArrivesIn("D25Z01S01", {100, 36}));
    // The run begins with nothing of the story: the 40 tears that are left, the life bonus and the
    // rig's shaking must all be gone.
    EXPECT_TRUE(Stats().Purge.Current() == 0 && Stats().Life.PermanetBonus == 0 && !Shakes());
    fighter.RunFrames(90);
    EXPECT_EQ(fighter.allocations, 0);
    // Both have to be false: the bead from SetUp is not worn here, and the inventory stays shut.
    EXPECT_FALSE(Core::InventoryManager->IsRosaryBeadEquipped("RB05") || UIController::instance->CanOpenInventory);
  }
  // K is pressed six frames into the dash, while L is still held. Thirty frames after L is let go
  // he must be free to act again, so K may not have led him into a longer move.
  void ExpectThatADashCannotEndInAParry() {
    engine::Input::PressKey("L"), fighter.RunFrames(6);
    Press({"K"});
    engine::Input::ReleaseKey("L"), fighter.RunFrames(30);
    EXPECT_TRUE(Fighter::HasControl());
  }
  void ExpectItsOwnSounds() {
    const auto deaths = [] { return engine::Sounds::Played("event:/SFX/DEMAKE/EnemyDeath").size(); };
    // The record of played sounds reaches back beyond this blow, so the difference is what counts,
    // not the number itself. One death must add exactly one sound.
    const size_t before = deaths();
    const engine::Ref<Enemy> fool = engine::Scene::FindAny<Enemy>();
    fool->SetPosition(Core::Logic->Zerizazu->Position() + glm::vec3(6, 0, 0));
    fighter.RunFrames(2);
    // The player is named as the attacker, and 1000 is meant to kill at one blow.
    fool->Damage({.AttackingEntity = &Core::Logic->Zerizazu->Host(), .DamageAmount = 1000});
    fighter.RunFrames(5);
    EXPECT_EQ(deaths(), before + 1);
  }
  // Along the level's route, and on into its goal. Enemies fall before they are met.
  void Run(const std::string& level) {
    for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->Kill();
    // Pictures are numbered from 10, so the names keep two digits and sort in the order of the
    // route: "-10", "-11" and so on.
    int number = 0;
    for (const std::string& step : RouteOf(level)) {
      fighter.Do(step);
      Picture(level + "-" + std::to_string(10 + number++));
    }
    // The route ends before the goal. Holding the key for another 90 frames carries him into it.
    engine::Input::PressKey("Right"), fighter.RunFrames(90), engine::Input::ReleaseKey("Right");
    Picture(level + "-goal");
  }
  // Returns the tears that the run itself earned.
  float Win() {
    // This returns a number, and ASSERT works only in functions that return nothing, so the checks
    // in here are EXPECT.
    Run("D25Z01S01");
    EXPECT_TRUE(ArrivesIn("D25Z01S02", {240, 36}));
    Run("D25Z01S02");
    // Read before the run ends, while the purse is still the run's own. It began at zero, so this
    // is the whole gain.
    const float earned = Stats().Purge.Current();
    // Whichever comes first ends the wait. If he gets control while the run still counts as
    // running, the next line fails.
    fighter.RunUntil([] { return Fighter::HasControl() || !DemakeManager::IsRunning(); });
    EXPECT_FALSE(DemakeManager::IsRunning()) << "a menu could open while the screen turns white";
    return earned;
  }
  // Holds for both ways back, by the return to the inn and by loading slot 1. A bell's flag and
  // the healing stocks belong to the run and must not be found in the story.
  void ExpectStory(float tears) {
    EXPECT_EQ(Stats().Purge.Current(), tears);
    EXPECT_EQ(Stats().Life.PermanetBonus, kLifeBonus);
    EXPECT_TRUE(Core::Events->GetFlag("D01Z01S04_BOSSDEAD") && Core::InventoryManager->IsRosaryBeadEquipped("RB05"));
    EXPECT_FALSE(Core::Events->GetFlag("D25_BELLS_1") || Core::PenitenceManager->UseStocksOfHealth);
    EXPECT_TRUE(Shakes() && UIController::instance->CanOpenInventory && !DemakeManager::IsRunning());
  }
  void ExpectBackInTheInn(float tears) {
    ASSERT_TRUE(Reaches(kInn));
    fighter.origin = {-420, 24};
    // Sixteen seconds in steps of one. Unlock messages can come one after another, and an open one
    // would keep him from control, so each step closes what it finds.
    for (int second = 0; second < 16; ++second) {
      fighter.RunFrames(60);
      if (UIController::instance->IsUnlockActive()) Press({"Escape"});
    }
    Picture("back");
    ASSERT_TRUE(Fighter::HasControl());
    // He stands at the machine again, at -389, give or take half a unit, where Answer had led him.
    EXPECT_NEAR(Core::Logic->Zerizazu->Position().x, -420 + 31, 0.5);
    EXPECT_TRUE(Core::Logic->Zerizazu->SpriteRenderer->Enabled());
    EXPECT_EQ(PersistentManager::GetAutomaticSlot(), 1);
    EXPECT_EQ(Stats().Life.Current(), kLife);
    ExpectStory(tears);
  }
};

// Neither way may cost anything. First he declines with 2540 tears, then he accepts with 2499. The
// further presses of Return in the second round go through whatever the machine says to that,
// until he has control again.
TEST_F(ArcadeTest, WhoDeclinesOrCannotPayStandsUpAgain) {
  Answer({"Down", "Return"});
  ASSERT_TRUE(fighter.RunUntil(&Fighter::HasControl));
  EXPECT_EQ(Stats().Purge.Current(), kPrice + kChange);
  Stats().Purge.SetCurrent(kPrice - 1);
  Answer({"Return", "Return", "Return", "Return"});
  ASSERT_TRUE(fighter.RunUntil(&Fighter::HasControl));
  EXPECT_EQ(Stats().Purge.Current(), kPrice - 1);
}

// The floor is at 36, so the blow meets him once on the ground and three times in the air, at
// 38.75, 40 and 40.25. Control must be lost at once and come back after the landing.
TEST_F(ArcadeTest, AHeavyBlowLetsHimGoOnOnceHeHasLanded) {
  PayAndStart();
  fighter.unkillable = true;
  Zerizazu& player = *Core::Logic->Zerizazu;
  for (const float height : {0.f, 2.75f, 4.f, 4.25f}) {
    player.SetPosition({110, 36 + height, 0});
    fighter.RunFrames(1);
    // The blow before may have left him unattackable for a while, and then this one would not
    // land.
    player.Status.Unattacable = false;
    player.Damage({.DamageType = DamageType::Heavy, .DamageAmount = 1, .Force = 1});
    EXPECT_FALSE(Fighter::HasControl());
    EXPECT_TRUE(fighter.RunUntil(&Fighter::HasControl, 5)) << "from a height of " << height;
  }
}

// Attack is held for 5 frames and released for 10, so the presses start at frames 0, 15, 30, 45
// and 60. The enemy stands 2.5 to his right and has to be dead after the last, without having
// wounded him.
TEST_F(ArcadeTest, PressesAfterAHitStrikeAgain) {
  PayAndStart();
  Enemy& fool = *engine::Scene::FindAny<Enemy>();
  fool.SetPosition(Core::Logic->Zerizazu->Position() + glm::vec3(2.5f, 0, 0));
  constexpr int kFramesBetween = 15;
  for (int press = 0; press < 5; ++press) {
    engine::Input::Press(InputActions::Attack), fighter.RunFrames(5), engine::Input::Release(InputActions::Attack);
    fighter.RunFrames(kFramesBetween - 5);
  }
  EXPECT_TRUE(fool.Status.Dead) << "three strokes take five presses";
  EXPECT_EQ(fighter.wounds, 0);
}

// The first win pays in skins: 2540 - 2500 leaves 40, and the tears of the run are not added. For
// the second the purse holds just the price, so it falls to 0, and the win brings the run's tears
// and 3000 more.
TEST_F(ArcadeTest, AllBellsWinASkinAtFirstAndTearsAfterwards) {
  PayAndStart();
  ExpectThatADashCannotEndInAParry();
  ExpectItsOwnSounds();
  Win();
  ExpectBackInTheInn(kChange);
  EXPECT_TRUE(HasSkin(ColorPaletteManager::DEMAKE1_SKIN) && HasSkin(ColorPaletteManager::DEMAKE2_SKIN));
  EXPECT_TRUE(Core::AchievementsManager->CheckAchievementGranted("AC42"));
  Stats().Purge.SetCurrent(kPrice);
  PayAndStart();
  const float earned = Win();
  ExpectBackInTheInn(earned + 3000);
}

// The skills are unlocked in the story without being bought. A short dash followed by a held
// attack would call up the lunge, and a short attack followed by a held one the charge. Both waits
// have to run out without either animation.
TEST_F(ArcadeTest, WhatTheSwordHasLearnedStaysOutside) {
  for (const char* skill : {"CHARGED_1", "LUNGE_1"}) Core::SkillManager->GetSkill(skill)->unlocked = true;
  PayAndStart();
  const auto usesSkills = [] {
    engine::Animator& hero = *Core::Logic->Zerizazu->Animator;
    return hero.IsName("Charging") || hero.IsName("LungeAttack");
  };
  for (const engine::Action first : {InputActions::Dash, InputActions::Attack}) {
    engine::Input::Press(first), fighter.RunFrames(2), engine::Input::Release(first);
    engine::Input::Press(InputActions::Attack);
    EXPECT_FALSE(fighter.RunUntil(usesSkills, 2));
    engine::Input::Release(InputActions::Attack);
    fighter.RunFrames(30);
  }
  Core::SkillManager->ResetPersistence();
}

// Goes through a fight, a first touch of the spikes and a death on them. The return pays the 40
// that were left and what the sword earned, without the 3000 of a win.
TEST_F(ArcadeTest, ALostRunPaysOnlyWhatItsSwordEarned) {
  PayAndStart();
  fighter.Do("walk 13");
  ASSERT_TRUE(
      fighter.RunUntil([&] { return fighter.wounds > 0 || Stats().Life.Current() < Stats().Life.CurrentMax(); }, 30));
  // Stops at the first tears, so that the sum to be paid is more than zero, or after 1800 frames.
  // The leftmost enemy is chosen anew in each frame.
  for (int frame = 0; frame < 1800 && Stats().Purge.Current() == 0; ++frame) {
    const auto enemies = engine::Scene::FindAll<Enemy>();
    fighter.Fight(**std::ranges::min_element(enemies, {}, [](Enemy* enemy) { return enemy->Position().x; }));
    if (frame == 30) Picture("fight");
  }
  fighter.Wait();
  const float earned = Stats().Purge.Current();
  EXPECT_GT(earned, 0);
  fighter.Do("jump 22.3 26");
  fighter.Do("walk 31");
  engine::Input::PressKey("Right"), fighter.RunFrames(18), engine::Input::ReleaseKey("Right");
  // Taken just before the spikes, so that the wounds from the fight above don't count as theirs.
  const float before = Stats().Life.Current();
  ASSERT_TRUE(fighter.RunUntil([&] { return Stats().Life.Current() < before; }, 2)) << "on the spikes";
  fighter.Do("jump 36.5");
  EXPECT_FALSE(Core::Logic->Zerizazu->Status.Dead) << "one step ends a game that he has paid for";
  fighter.Do("on 0");
  // Leads him back onto the spikes. No further key is pressed, so staying there has to be enough
  // to kill him.
  engine::Input::PressKey("Left"), fighter.RunFrames(30), engine::Input::ReleaseKey("Left");
  ASSERT_TRUE(fighter.RunUntil([] { return Core::Logic->Zerizazu->Status.Dead; })) << "he stays on them";
  fighter.RunFrames(45);
  Picture("sparks");
  fighter.RunFrames(420);
  Picture("game-over");
  Press({"Return"});
  ExpectBackInTheInn(kChange + earned);
}

// The file is read after the payment, so it holds the story with 40 tears already. Neither the
// first level nor leaving by the options may change a byte of it, and loading it brings back all
// that ExpectStory asks for.
TEST_F(ArcadeTest, ARunThatIsLeftNeverTouchesTheStory) {
  PayAndStart();
  const std::string file = PersistentManager::GetSaveGameFile(1);
  const auto story = engine::Files::Read(file);
  Run("D25Z01S01");
  ASSERT_TRUE(ArrivesIn("D25Z01S02", {240, 36}));
  Press({"Escape"});
  engine::Scene::FindAll<OptionsWidget>(engine::Search::All).at(0)->Option_MainMenu();
  ASSERT_TRUE(Reaches("MainMenu"));
  EXPECT_EQ(engine::Files::Read(file), story);  // so ending the program anywhere in between loses nothing either
  ASSERT_TRUE(Core::Persistence->LoadGameWithOutRespawn(1));
  ExpectStory(kChange);
}

// The slot is deleted in the middle of the run, and then the run is ended from outside. With no
// story to return to he must come out in the main menu, and slot 1 must stay empty rather than be
// filled with the run's state.
TEST_F(ArcadeTest, AStoryThatCannotBeLoadedIsNotOverwritten) {
  PayAndStart();
  Core::Persistence->DeleteSaveGame(1);
  Core::DemakeManager->EndDemakeRun(true, 99);
  ASSERT_TRUE(Reaches("MainMenu"));
  EXPECT_FALSE(Core::Persistence->ExistSlot(1));
}
}  // namespace
