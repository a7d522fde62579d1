/*
 * Puts the interface's widgets on the screen group by group, in Spanish and then in English,
 * checks that their words fit and takes pictures. The LookAt functions prepare the game state
 * their widgets need, show them and clear up afterwards, because the next one works on the same
 * hub. The screens come last in a round, since they kill the player and bring him back.
 */
#include "OverlayTest.h"
#include "enemies/framework/Enemy.h"
#include "engine/interface/Selectable.h"
#include "engine/texts/Texts.h"
#include "inventory/InventoryManager.h"
#include "localization/LocalizationManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "progression/GameModeManager.h"
#include "progression/PenitenceManager.h"
#include "ui/UIManager.h"
#include "ui/hud/InteractionSignal.h"
#include "ui/hud/PlayerDecipher.h"
#include "ui/overlays/CinematicBars.h"

namespace {

class GalleryTest : public OverlayTest {
 protected:
  static std::string Words(const char* term) { return Core::Localization->Get(term); }

  // The wait lets widgets finish coming in before the words are measured and the picture is taken.
  // The trace adds the picture's name to a failure.
  static void Look(const std::string& name) {
    SCOPED_TRACE(name);
    RunSeconds(1.4f);
    ExpectWordsFit(*Hub().content);
    Picture(name);
  }
  // Some widgets close at Back and others at Interact, so both are pressed, and 1.2 s pass for the
  // closing.
  static void Leave() {
    Tap(InputActions::UI_Back);
    Tap(InputActions::Interact);
    RunSeconds(1.2f);
  }
  // The caller has to destroy the copy, or it stays on the hub for the following looks.
  static engine::Object& Add(const char* widget) {
    return engine::Copy(*engine::Assets::Template(widget), Hub().content);
  }

  // Goes through the items of six types without running a frame, so an item replaces the one
  // before it and is measured as soon as it is set. PR04 is shown last and is therefore the one
  // left for the picture named item.
  static void LookAtFinds() {
    const auto show = [](const BaseInventoryObject& item) {
      Hub().ShowObjectPopUp(UIController::PopupItemAction::GetObejct, item.NameWhenFound(), item.picture,
                            item.GetItemType(), 0, false, item.description);
      ExpectWordsFit(Hub().popUpWidget->Host());
    };
    for (const ItemType type :
         {ItemType::Relic, ItemType::Bead, ItemType::Sword, ItemType::Quest, ItemType::Collectible, ItemType::Prayer})
      for (const BaseInventoryObject* item : Core::InventoryManager->GetAll(type)) show(*item);
    show(*Core::InventoryManager->GetPrayer("PR04"));
  }

  static void LookAtNotices() {
    Hub().ShowAreaPopUp(Words("Map/D01_Z01"), 1);
    Hub().ShowKneelMenu(KneelPopUpWidget::Modes::PrieDieu_all);
    Look("area");
    Hub().ShowKneelMenu(KneelPopUpWidget::Modes::Altar);
    // Without this the achievement would not be shown at all.
    Core::AchievementsManager->ShowPopUp = true;
    Hub().ShowPopupAchievement(Core::AchievementsManager->Achievements.at("AC01"));
    Look("altar");
    Hub().HideKneelMenu();
    LookAtFinds();
    Hub().ShowFullMessage(UIController::FullMensages::EndBossDefeated, 1.5f, 0.1f, 0.1f);
    Look("item");
    Leave();
    Core::UI->Cinematic->CinematicMode(true);
    Hub().ShowCherubPopUp("3 / 38");
    Hub().ShowGlow({1, 0.8f, 0.4f, 0.3f}, 1.5f);
    Look("cherub");
    Core::UI->Cinematic->CinematicMode(false);
    Leave();
  }

  static void LookAtOtherModes() {
    using enum GameModeManager::GAME_MODES;
    Core::GameModeManager->ChangeMode(DEMAKE);
    Hub().ShowLoad(true, engine::Colour(0, 0, 0, 0.3f));
    Look("arcade");
    Hub().ShowLoad(false);
    Core::GameModeManager->ChangeMode(NEW_GAME);
  }

  static void LookAtStocksAndControls() {
    Core::PenitenceManager->ActivatePE02();
    Core::Logic->Zerizazu->Stats.Life.SetCurrent(50);
    engine::Object &entry = Add("ui/menu-entry"), &pane = Add("ui/text-pane");
    entry.Get<engine::ScreenRect>()->SetAt({0, 90});
    entry.Get<engine::Text>()->text = Words("UI_Kneel/RISE");
    entry.Get<engine::Selectable>()->Select();
    pane.GetBelow<engine::Text>()->text = Words("UI_Penitences/CHOOSE_PENITENCE_CONFIRMATION");
    Look("stocks");
    for (engine::Object* shown : {&entry, &pane}) shown->Destroy();
    Core::PenitenceManager->DeactivateCurrentPenitence();
  }

  static void LookAtScreens() {
    engine::Object& slots = Add("ui/save-slots");
    ExpectWordsFit(slots.NeedChild("box"));  // what is lost by a new game plus
    slots.Destroy();
    Hub().ShowConfirmationWidget(Words("UI_Penitences/CHOOSE_PENITENCE_CONFIRMATION"), {}, {});
    Look("question");
    Leave();
    Hub().ShowQuoteWidget(1, 9, 1, {});
    Look("quote");
    Leave();
    Hub().ShowUnlockPopup("ZERIZAZU_ALMS");
    Look("unlock");
    Leave();
    Core::Logic->Zerizazu->Kill();
    RunSeconds(4);
    Look("death");
    // The death is undone here; otherwise the second language would begin with a dead player. A
    // failure leaves this function but not the test that called it.
    ASSERT_TRUE(ComesBackAtAKey());
    Look("awake");
  }

  static void LookAtDisplay() {
    InventoryManager& inventory = *Core::InventoryManager;
    inventory.AddPrayer("PR01");
    inventory.SetPrayerInSlot(0, "PR01");
    // Key 2 is left out, so held and missing keys are seen together.
    for (const int key : {0, 1, 3}) inventory.AddBossKey(key);
    Core::Logic->Zerizazu->Stats.Fervour.SetPermanentBonus(100);
    Core::Logic->Zerizazu->Stats.Fervour.SetCurrent(95);
    auto& boss = Spawn<Enemy>("Enemies/CombatDummy", {4, 0});
    boss.displayName = "Map/D01";
    Hub().ShowBossHealth(boss);
    Hub().ShowVevidaTimer();
    engine::Object &signal = Add("ui/interaction-signal"), &decipher = Add("ui/decipher");
    signal.Get<InteractionSignal>()->SetText(Words("UI_Kneel/RISE"));
    signal.Get<InteractionSignal>()->Show(PadButton::Y);
    Prayer& prayer = *inventory.GetPrayer("PR01");
    // One step of three, so the deciphering is caught part of the way.
    prayer.decipherMax = 3, prayer.CurrentDecipher = 1;
    decipher.Get<PlayerDecipher>()->SetDechiperData(prayer);
    Look("display");
    // The health display goes before the boss it was given is destroyed below.
    Hub().HideBossHealth();
    Hub().HideVevidaTimer();
    for (engine::Object* shown : {&signal, &decipher, &boss.Host()}) shown->Destroy();
  }
};

TEST_F(GalleryTest, EveryWidgetFitsItsWordsInBothLanguages) {
  // English comes second and so stays set for whatever test runs next.
  for (const char* language : {"es", "en"}) {
    engine::Texts::SetLanguage(language);
    LookAtDisplay();
    LookAtStocksAndControls();
    LookAtNotices();
    LookAtOtherModes();
    LookAtScreens();
  }
}

}  // namespace
