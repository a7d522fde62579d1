// The hub's life cycle and the routing of the menu buttons. Its operations are in UIControllerOperations.cpp.
#include "ui/UIController.h"

#include "audio/FMODAudioManager.h"
#include "bosses/kinds/rarazod/RarazodBehaviour.h"
#include "console/ConsoleWidget.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/app/Application.h"
#include "engine/content/Copy.h"
#include "engine/content/TemplateFolder.h"
#include "engine/input/Devices.h"
#include "input/InputManager.h"
#include "levels/SpawnManager.h"
#include "localization/LocalizationManager.h"
#include "persistence/PersistentManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "ui/chapel/AlmsWidget.h"
#include "ui/controls/BaseMenuScreen.h"
#include "ui/controls/BasicUIBlockingWidget.h"
#include "ui/controls/ButtonReader.h"
#include "ui/controls/TouchOptionSelector.h"
#include "ui/controls/UITrigger.h"
#include "ui/credits/CreditsWidget.h"
#include "ui/extras/ExtrasMenuWidget.h"
#include "ui/menus/ControlsMenuScreen.h"
#include "ui/menus/PauseWidget.h"
#include "ui/menus/title/NewMainMenu.h"
#include "ui/overlays/DialogWidget.h"
#include "ui/overlays/FullMessageWidget.h"
#include "ui/overlays/PopUpWidget.h"
#include "ui/overlays/QuoteWidget.h"

DESCRIBE(UIController, FIELDS(content, loadWidget, loadWidgetDemake, TutorialPrayer, waitTimeToShowZone, sfxOpenOptions)
                           CALLS(TouchBack, TouchOptionFromMap, TouchTravelFromMap, CloseInventory))

// ---- life cycle

void UIController::Wake() {
  // Must come first: Screen searches instance->content, so the Widget fields used below depend on
  // it.
  instance = this;
  CreateWidgets();
  tutorialWidget = content->Child("tutorial");
  fade = content->NeedChild("cross-fade").Get<engine::Image>();
  tutorialWidget->SetActive(false);
  if (GetUnlockRoot()) GetUnlockRoot()->SetActive(false);
  fullMessages->Hide();
  HideMainMenu();
  engine::Interface::Select(nullptr);
  ShowPurgePoints();
  // The list is filled here once, in the order of the children. Death, level loads and the back
  // button go through it, so a blocking screen added to the canvas later would be missed by them.
  for (engine::Object* widget : content->Children()) {
    if (widget->Get<BaseMenuScreen>()) widget->SetActive(false);
    if (auto* blocking = widget->Get<BasicUIBlockingWidget>()) allUIBLockingWidgets.push_back(blocking);
  }
  for (const auto& widget : allUIBLockingWidgets) widget->InitializeWidget();
  EnableCanvas(newInventoryMenu->Host(), false);
}

// The template "40-dialog" becomes the child "dialog".
void UIController::CreateWidgets() {
  for (engine::Object* original : engine::TemplatesIn("ui/widgets")) {
    engine::Object& widget = engine::Copy(*original, content);
    // Only the first hyphen counts: "10-cross-fade" gives "cross-fade". Without one, find returns
    // npos, npos + 1 wraps round to 0, and the whole name is kept.
    widget.name = original->name.substr(original->name.find('-') + 1);
  }
  for (engine::Object* widget : content->Children())
    if (widget->name != "UNUSED") widget->SetActive(true);
}

void UIController::Begin() {
  SpawnManager::OnPlayerSpawn.Add(this, &UIController::OnZerizazuReady);
  LevelManager::OnLevelLoaded.Add(this, &UIController::OnLevelLoaded);
  LevelManager::OnBeforeLevelLoad.Add(this, &UIController::OnBeforeLevelLoad);
  engine::Application::OnClosing.Add(this, &UIController::OnClosing);
  // The answer is dropped: unlike OnClosing, this asks no question if saving fails.
  engine::Devices::OnPutAway.Add(this, [this] { SaveBeforeLeaving(); });
  engine::Input::OnLeaving.Add(this, &UIController::OnPadLeaving);
}

// Saves whenever "Save and leave" could have been chosen. False if the disk refuses.
bool UIController::SaveBeforeLeaving() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  // True means that nothing stands in the way of leaving, not that something was saved. Without a
  // slot, during a level change or in the credits no save is tried.
  if (PersistentManager::GetAutomaticSlot() < 0 || Core::LevelManager->InsideChangeLevel || CreditsWidget::instance)
    return true;
  const bool free = CanOpenBlockWidget() && !Core::Input->InputBlocked();  // no script is halfway through a trade
  // An open inventory makes CanOpenBlockWidget false, so IsShowingMenu has to admit that case
  // separately. The save comes last and is reached only with a living player.
  return !player || player->Status.Dead || !(free || IsShowingMenu()) || Core::Persistence->SaveBeforeLeaving();
}

// Asks if the game can't be saved. Closing the window again meanwhile ends the game.
void UIController::OnClosing() {
  int& questions = engine::Application::unfinished;
  // The first closing with a refused save finds 0, sets 1 and asks. A second one tries the save
  // again, finds 1 even if that fails, and puts back 0. Choosing to stay also puts back 0, so a
  // later closing asks anew.
  if (SaveBeforeLeaving() || questions > 0) {
    questions = 0;
    return;
  }
  questions = 1;
  // Static because the stay callback uses it after this function has returned. It is filled before
  // the selection is cleared, or there would be nothing to go back to.
  static engine::Ref<engine::Object> selected;  // in the menu behind the question
  selected = engine::Interface::Selected();
  engine::Interface::Select(nullptr);
  // Kept for the stay callback, which resumes the game only if it was paused here and not if a
  // menu was already open.
  const bool playing = !IsShowingMenu();
  if (playing) Core::Logic->PauseGame();
  const Callback leave(this, [] { engine::Application::Quit(); });
  const Callback stay(this, [playing] {
    engine::Application::unfinished = 0;
    engine::Interface::Select(selected.Get());
    if (playing) Core::Logic->ResumeGame();
  });
  ShowConfirmationWidget(Core::Localization->Get("UI_Options/UNSAVED_QUESTION"), leave, stay);
}

// Pauses the game if the pad in use is gone: its battery may be empty.
void UIController::OnPadLeaving(engine::Controller& pad) {
  if (&pad == Core::Input->ActiveController()) Start(PauseWithoutPad());
}

// Waits until the pause menu can open, unless the player uses another device meanwhile.
engine::Sequence UIController::PauseWithoutPad() {
  while (!IsShowingMenu()) {
    // Goes round OpenPauseMenu, so the Rarazod fight, which answers the pause button with a
    // message, doesn't prevent this pause.
    if (CanOpenBlockWidget() && !Core::Input->InputBlocked()) ShowPauseMenu();
    co_await engine::NextFrame();
    if (engine::Input::AnyHeld()) co_return;
  }
}

void UIController::OnZerizazuReady(Zerizazu* zerizazu) {
  zerizazu->OnDead.Remove(this, &UIController::OnDead);  // a respawn can keep the player
  zerizazu->OnDead.Add(this, &UIController::OnDead);
}

void UIController::OnDead() {
  popUpWidget->WaitingToShowArea = false;
  popUpWidget->MakeWay();
  for (const auto& widget : allUIBLockingWidgets) widget->Hide();
  newInventoryMenu->Show(false);
}

void UIController::FadeHideBlockingWidgets() {
  for (const auto& widget : allUIBLockingWidgets) widget->FadeHide();
}

void UIController::OnBeforeLevelLoad(Level*, Level*) { popUpWidget->HideAreaPopup(); }

void UIController::OnLevelLoaded(Level*, Level*) {
  // The first level loaded reads the options and lifts the initial input block; later loads only
  // do the hiding below.
  if (std::exchange(firstRun, false)) {
    pauseWidget->ReadOptionConfigurations();
    engine::Note("<color=yellow>Removing initial input block</color>");
    Core::Input->SetBlocker("InitialBlocker", false);
  }
  for (const auto& widget : allUIBLockingWidgets) widget->Hide();
  HideInventory();
  fullMessages->Hide();
}

// ---- routing

static bool Pressed(int action) { return engine::Input::Player().WentDown(action); }

void UIController::Tick() {
  // The order is the priority. A press isn't used up by being read: every step in the same frame
  // sees it again, and only an answer of true keeps it from the steps after.
  if (RouteDialog() || ButtonReader::AnyTakesButtons() || RouteBack()) return;
  if (RoutePauseMenu() || RouteInventory() || RouteAlms() || RouteInventoryButton()) return;
  RoutePauseButton();
}

// The key that began the talk reads on, too. If a menu was opened just before the conversation began, the buttons go to
// the menu until it is closed.
bool UIController::RouteDialog() {
  // During a talk this answers true even without a press, so back, inventory and pause are not
  // routed until the talk ends or a screen is open.
  if (!dialogWidget->IsShowingDialog() || IsShowingScreen()) return false;
  if (Pressed(InputActions::Dialog_Skip) || Pressed(InputActions::Interact)) dialogWidget->DialogButtonPressed();
  return true;
}

void UIController::CloseConsole() {
  if (ConsoleWidget::Instance) ConsoleWidget::Instance->SetEnabled(false);
}

bool UIController::RouteBack() {
  // A touch waits in touchBack while earlier steps hold up the routing. It is cleared together
  // with a key press, so both in one frame count as one.
  if (!Pressed(InputActions::UI_Back) && !touchBack) return false;
  touchBack = false;
  if (IsShowingInventory()) {
    CloseInventory();
    return true;
  }

  if (extrasMenu->currentlyActive()) {
    Start(SafeGoBackExtras());
    return true;
  }
  // With a screen open as well, the press goes to that screen and the quote stays.
  if (quoteWidget->IsOpen && !IsShowingScreen()) {
    quoteWidget->Close();
    return false;
  }
  for (const auto& widget : allUIBLockingWidgets) {
    // GoBack stands last because it acts: it is asked only of an active screen that isn't fading
    // yet. If it answers true, the screen isn't closed here.
    if (!widget->AutomaticBack() || !widget->IsActive() || widget->IsFading || widget->GoBack()) continue;
    widget.Get() == pauseWidget.Get() ? ClosePauseMenu() : widget->FadeHide();
    mainMenuWidget->TouchCanvasDebugConsole(true);
  }
  // Closing a screen above doesn't use up the press. RoutePauseMenu holds it back from the pause
  // button as long as the pause menu is active.
  return false;
}

bool UIController::RoutePauseMenu() {
  if (!IsPauseMenuActive()) return false;
  // Both touches are cleared before the choice, so one that loses isn't kept for the next frame.
  // If both are set, the options win and the travel touch is dropped.
  const bool options = std::exchange(touchOptionFromMap, false), submit = std::exchange(touchTravelFromMap, false);
  if (Pressed(InputActions::UI_Options) || options) {
    if (pauseWidget->ChangeToOptions()) Core::Audio->PlayOneShot(sfxOpenOptions);
  } else if (Pressed(InputActions::UI_Center)) {
    pauseWidget->CenterView();
  } else if (Pressed(InputActions::UI_Submit) || submit) {
    pauseWidget->SubmitPressed();
  } else if (Pressed(InputActions::Inventory_Left) || TouchOptionSelector::Left) {
    pauseWidget->UITabLeft();
  } else if (Pressed(InputActions::Inventory_Right) || TouchOptionSelector::Right) {
    pauseWidget->UITabRight();
  }
  return Pressed(InputActions::UI_Back);  // Escape is also the pause button, which would close the whole menu
}

bool UIController::RouteInventory() {
  if (!IsShowingInventory()) return false;
  // Lore uses up the frame, while a change of category lets the later steps read the buttons too.
  if (Pressed(InputActions::Inventory_Lore)) {
    newInventoryMenu->ShowLore();
    return true;
  }
  if (Pressed(InputActions::Inventory_Left)) newInventoryMenu->SelectPreviousCategory();
  if (Pressed(InputActions::Inventory_Right)) newInventoryMenu->SelectNextCategory();
  return false;
}

bool UIController::RouteAlms() {
  if (!almsWidget->IsActive() || !Pressed(InputActions::UI_Submit)) return false;
  almsWidget->SubmitPressed();
  return true;
}

bool UIController::RouteInventoryButton() {
  if (!Pressed(InputActions::Inventory) || Core::Input->HasBlocker("INTERACTABLE")) return false;
  // Uses up the press while the player's input is blocked or the game runs in slow mode. With the
  // inventory open this test is passed over.
  if ((Core::Input->HasBlocker(PlatformCharacterInput::PlayerInputBlocker) || Core::Logic->IsSlowMode()) &&
      !IsShowingInventory())
    return true;
  if (!CanOpenBlockWidget() || kneelMenuWidget->IsShowing || !CanOpenInventory) return false;
  // Tested after the other refusals, so the message appears only where the inventory could
  // otherwise have opened.
  if (IsInRarazodBossfight()) {
    ShowMenuForbidden();
    return true;
  }
  mainMenuWidget->TouchCanvasDebugConsole(false);
  ToggleInventoryMenu();
  if (IsInventoryClosed()) CheckPrayerTutorial();
  return true;
}

void UIController::RoutePauseButton() {
  if (!Pressed(InputActions::Pause) || Core::Input->HasBlocker(PlatformCharacterInput::PlayerInputBlocker)) return;
  // The pause button does nothing while the controls screen is running, so the menu around it
  // isn't closed.
  if (GetOptionsWidget()->controlsMenuScreen->Running()) return;
  IsPauseMenuActive() ? ClosePauseMenu() : OpenPauseMenu();
}

void UIController::OpenPauseMenu() {
  if (!CanOpenBlockWidget()) return;
  IsInRarazodBossfight() ? ShowMenuForbidden() : ShowPauseMenu();
}

void UIController::ShowPauseMenu() {
  // Set before the menu is shown and read again by ClosePauseMenu, which takes OPTIONS as the sign
  // that the menu was opened from the main menu.
  pauseWidget->InitialWidget = PauseWidget::ChildWidgets::MAP;
  pauseWidget->InitialMapMode = PauseWidget::MapModes::SHOW;
  mainMenuWidget->TouchCanvasDebugConsole(false);
  pauseWidget->FadeShow(true);
  // FadeShow may leave the menu closed, so the sound waits for proof that it is active.
  if (IsPauseMenuActive()) Core::Audio->PlayOneShot(sfxOpenOptions);
}

void UIController::ClosePauseMenu() {
  // A second press during the fade would otherwise play the sound and start the fade again.
  if (pauseWidget->IsFading) return;
  const bool inMainMenu = pauseWidget->InitialWidget == PauseWidget::ChildWidgets::OPTIONS;
  if (!inMainMenu) Core::Audio->PlayOneShot("event:/SFX/UI/Back");
  pauseWidget->FadeHide();
}

void UIController::ShowMenuForbidden() {
  // With 0 the pop-up would stay until a button is pressed. Two seconds, and no block on the
  // player, let the fight go on.
  constexpr float kSeconds = 2;
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (player && !player->Status.Dead)
    ShowPopUp(Core::Localization->Get("UI/RARAZOD_MENU_FORBIDDEN"), "", kSeconds, false);
}

bool UIController::IsShowingScreen() const {
  return IsShowingInventory() ||
         std::ranges::any_of(allUIBLockingWidgets, [](const auto& widget) { return widget->IsActive(); });
}

bool UIController::CanOpenBlockWidget() const {
  const Zerizazu* player = Core::Logic->Zerizazu;
  // Having no player is no obstacle here, but a dead one is.
  if (mainMenuWidget->currentlyActive() || (player && player->Status.Dead)) return false;
  if (IsShowingScreen() || Core::Input->HasBlocker("INVENTORY")) return false;
  // Compared in lower case, so the level is recognised however its name is written: "D07Z01S03" is
  // refused as well.
  return !Core::LevelManager->InsideChangeLevel && LowerCase(Core::LevelManager->GetCurrentLevelName()) != "d07z01s03";
}

bool UIController::IsInRarazodBossfight() const {
  const std::string level = Core::LevelManager->GetCurrentLevelName();
  // The cheap test of the name comes first, so the scene is searched only in these two levels.
  // There, too, the menus are barred only while a RarazodBehaviour exists.
  if (level != "D01BZ08S01" && level != "D22Z01S18") return false;
  return engine::Scene::FindAny<RarazodBehaviour>() != nullptr;
}

engine::Sequence UIController::SafeGoBackInventory() {
  // Until the frame ends the inventory still counts as open, so whatever runs later in this frame
  // doesn't take it for closed.
  co_await engine::EndOfFrame();
  newInventoryMenu->GoBack();
  // GoBack may only have gone back one step inside the inventory. The selection, the canvas and
  // the tutorial are dealt with once it has really closed.
  if (IsShowingInventory()) co_return;
  engine::Interface::Select(nullptr);
  EnableCanvas(newInventoryMenu->Host(), false);
  CheckPrayerTutorial();
  mainMenuWidget->TouchCanvasDebugConsole(true);
}

engine::Sequence UIController::SafeGoBackExtras() {
  co_await engine::EndOfFrame();
  extrasMenu->GoBack();
}

// ---- the buttons of the kneeling menu

bool UIController::IsInventoryMenuPressed() {
  // RouteInventoryButton doesn't open the inventory while the kneeling menu is showing, which
  // leaves the same key free for whoever asks here.
  return Pressed(InputActions::Inventory) || kneelMenuWidget->touchInventoryTrigger->Value();
}

bool UIController::IsStopKneelPressed() {
  return Pressed(InputActions::UI_Back) || kneelMenuWidget->touchBackTrigger->Value();
}

bool UIController::IsTeleportMenuPressed() {
  return Pressed(InputActions::Jump) || kneelMenuWidget->touchAcceptTrigger->Value();
}

void UIController::ShowJoysticksButtons() { throw engine::NotImplemented(); }
void UIController::ShowKeyboardButtons() { throw engine::NotImplemented(); }
