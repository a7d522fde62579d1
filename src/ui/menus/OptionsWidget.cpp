/*
 * Leads the player through the pages of the options menu, from the list page to accepting, going
 * back or leaving the game. ShowMenu opens a page, Tick turns the stick or the touch arrows into
 * steps of its selected line, and GoBack returns to the outer page by way of LeavePage.
 * OptionPages keeps the values and the lines; the render mode and the floating joystick are
 * stepped and shown here. Most methods act on currentMenu, so a page has to be left before the
 * next one is shown. Questions about leaving or resetting go through Ask, which comes back to a
 * method of this class on yes.
 */
#include "ui/menus/OptionsWidget.h"

#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "camera/CustomImageEffect.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/analytics/Analytics.h"
#include "engine/picture/RigParts.h"
#include "engine/scene/Scene.h"
#include "input/InputManager.h"
#include "input/TouchRemapManager.h"
#include "localization/LocalizationManager.h"
#include "persistence/PersistentManager.h"
#include "persistence/cloud/CloudMobileSaveManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "progression/TutorialManager.h"
#include "screen/PictureSettings.h"
#include "screen/ScreenManager.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/controls/TouchOptionSelector.h"
#include "ui/menus/ControlsMenuScreen.h"
#include "ui/menus/PauseWidget.h"

DESCRIBE(OptionsWidget, FIELDS(gameElements, accessibilityElements, videoElements, audioElements, renderModesElements,
                               touchControlsElements, acceptButton, navigationButtonsRoot, control,
                               renderModesLeftArrow, renderModesRightArrow, controlsMenuScreen)
                            CALLS(Option_MenuGame, Option_MenuAccessibility, Option_MenuVideo, Option_RenderModes,
                                  Option_MenuAudio, Option_Tutorial, ShowControlsRemap, ShowTouchRemap,
                                  Option_TouchAcceptOptions, Option_AcceptControlsOptions, Option_CancelControlsOptions,
                                  GoBackFromControlsRemapScreen, Option_AcceptTouchRemap, Option_RestoreTouchRemap,
                                  Option_Resume, Option_MainMenu, Option_Exit, AskToReset, Option_Reset))

// ---- life cycle

void OptionsWidget::Wake() {
  OptionPages::Wake();
  Instance = this;
  // Tick and RefreshPixelPerfectCamera use this without a test, so the widget has to sit below a
  // PauseWidget.
  _pauseMenu = Host().GetAbove<PauseWidget>(engine::Search::All);
  // A key counts only together with its page, so equal numbers in two enumerations don't clash.
  AddLines(MENU::GAME, gameElements);
  AddLines(MENU::ACCESSIBILITY, accessibilityElements);
  AddLines(MENU::VIDEO, videoElements);
  AddLines(MENU::AUDIO, audioElements);
  AddLines(MENU::RENDER_MODES, renderModesElements);
  AddLines(MENU::TOUCH_REMAP, touchControlsElements);
}

void OptionsWidget::OnEnable() {
  ScreenManager::OnSettingsChanged.Add(this, &OptionsWidget::RefreshPixelPerfectCamera);
}

// The event belongs to the class ScreenManager and would go on calling this widget, so each Add
// needs its Remove.
void OptionsWidget::OnDisable() {
  ScreenManager::OnSettingsChanged.Remove(this, &OptionsWidget::RefreshPixelPerfectCamera);
}

// A closed menu stays enabled, and must not undo the zoom of a fight when the window changes.
void OptionsWidget::RefreshPixelPerfectCamera() {
  if (!_pauseMenu->IsActive()) return;
  CameraManager::Instance->RigPixelPerfect->Resize();
  // Only this page shows what a new window size changes. currentResolution is an index into the
  // list of resolutions, so the list is renewed before the values are shown.
  if (currentMenu != MENU::VIDEO) return;
  InitializeSupportedResolutions();
  currentFullScreen = PictureSettings::Current().fullScreen;  // a key may have switched it
  ShowValues(MENU::VIDEO);
}

// Besides going back to the list page, this puts the stored render mode into effect.
void OptionsWidget::Initialize() {
  currentMenu = MENU::OPTIONS;
  ResetMenus();
  ReadRenderModeSettings();
}

// initialOptions comes first, because the entries of the list page depend on whether the main menu
// opened it.
void OptionsWidget::OnShow(bool optionsIsInitial) {
  initialOptions = optionsIsInitial;
  UpdateMenuButtons();
  UpdateTutorials();
  ShowMenu(MENU::OPTIONS);
}

// ---- pages

static bool HasJoystick() { return engine::Input::Player().First(engine::ControllerKind::Joystick); }

// A machine without touch controls is played with a keyboard.
static bool HasButtonsToRebind() { return HasJoystick() || !TouchRemapManager::Instance; }

void OptionsWidget::ShowMenu(MENU menu) {
  using enum MENU;
  // LeavePage switches the root of this page off, so it has to be on again before the page is
  // shown.
  if (menu == TOUCH_REMAP && RootOf(menu)) RootOf(menu)->SetActive(true);
  if (menu == RENDER_MODES) GetCurrentRenderModeSettings();
  if (menu == GAME && control) control->SetActive(HasJoystick());
  if (menu == GAME) {
    // Neither result is tested, so gameElements must hold both keys.
    FindLine(GAME, int(GAME_OPTIONS::CONTROLSREMAP))->object->SetActive(HasButtonsToRebind());
    FindLine(GAME, int(GAME_OPTIONS::TOUCH_REMAP))->object->SetActive(bool(TouchRemapManager::Instance));
  }
  ShowPage(menu);
  if (menu == CONTROLS) controlsMenuScreen->Open();
  if (menu == TOUCH_REMAP) TouchRemapManager::Instance->ChangeRemapMode(true);
  navigationButtonsRoot->SetActive(menu != TUTORIAL && menu != CONTROLS && menu != TOUCH_REMAP);
  // The list page has nothing to accept, and the render mode is saved when its page is left.
  acceptButton->SetActive(menu != OPTIONS && menu != RENDER_MODES);
  // Comes last, after the entries and buttons above have been switched on or off.
  SelectFirstEntry();
}

void OptionsWidget::Option_MenuAccessibility() {
  constexpr int kLanguageWithLongLabels = 6;
  const engine::Object* root = RootOf(MENU::ACCESSIBILITY);
  // Moves the values from 159 to 222, which is 63 further right, to make room for the labels. It
  // is decided at each opening, since the language may have changed in between.
  if (engine::Object* values = root ? root->Child("Data") : nullptr)
    values->SetLocalPosition(
        {Core::Localization->GetCurrentLanguageIndex() == kLanguageWithLongLabels ? 222 : 159, 22, 0});
  ShowMenu(MENU::ACCESSIBILITY);
}

void OptionsWidget::Option_Tutorial() {
  if (!tutorialOrder.empty()) ShowMenu(MENU::TUTORIAL);
}

void OptionsWidget::ShowControlsRemap() {
  // Opens from the game page alone, which is also where GoBack returns to.
  if (currentMenu == MENU::GAME && HasButtonsToRebind()) ShowMenu(MENU::CONTROLS);
}

void OptionsWidget::ShowTouchRemap() {
  // ShowMenu and LeavePage use the manager without a test on this page, so this check protects
  // both.
  if (TouchRemapManager::Instance) ShowMenu(MENU::TOUCH_REMAP);
}

// False means that the list page was showing and there is no outer page, so the caller has to
// close the menu itself. True means that the press was used up, even if the controls screen
// refused to close and its page stays.
bool OptionsWidget::GoBack() {
  using enum MENU;
  Core::Audio->PlayOneShot(soundBack);
  if (currentMenu == OPTIONS) return false;
  if (controlsMenuScreen->currentlyActive() && !controlsMenuScreen->TryClose()) return true;
  // From the render modes it takes two calls to reach the list page: the first leads to VIDEO, the
  // second to OPTIONS.
  const MENU outer = currentMenu == RENDER_MODES ? VIDEO : currentMenu == CONTROLS ? GAME : OPTIONS;
  LeavePage();
  ShowMenu(outer);
  return true;
}

// Called whenever a page is left, also when the pause menu closes.
void OptionsWidget::LeavePage() {
  if (currentMenu == MENU::RENDER_MODES) Option_SaveRenderModesOptions();
  if (currentMenu == MENU::TUTORIAL) HideTutorials();
  if (currentMenu == MENU::CONTROLS) controlsMenuScreen->Close();
  if (currentMenu == MENU::TOUCH_REMAP) {
    TouchRemapManager::Instance->ChangeRemapMode(false);
    // After accepting, _touchLayout already holds the new layout, so this shows the same one
    // again.
    ShowTouchLayout(_touchLayout.positions, _touchLayout.scales);  // what was moved and not saved goes back
    RootOf(currentMenu)->SetActive(false);
  }
}

// ---- stepping

void OptionsWidget::Tick() {
  if (!_pauseMenu->TakesOptionsInput()) return;
  float axis = engine::Input::Player().AxisRaw(InputActions::UI_Horizontal);
  // The touch arrows count only while the stick or the keys give exactly 0.
  if (axis == 0) axis = TouchOptionSelector::Axis();
  if (currentMenu == MENU::TOUCH_REMAP) {
    if (axis >= kMenuDeadZone || axis < -kMenuDeadZone) StepSelected(axis < 0 ? -1 : 1);
  } else if (const int direction = lastHorizontalInOptions.Step(axis)) {
    StepSelected(direction);
  }
}

void OptionsWidget::Step(const Line& line, int direction) {
  if (line.page == MENU::VIDEO && line.key == int(VIDEO_OPTIONS::RENDERMODES)) engine::Note("Esto no hace nada :D");
  // It is a switch, so a step to either side turns it over.
  if (line.page == MENU::TOUCH_REMAP)
    TouchRemapManager::Instance->SetMoveToTouchPosition(!TouchRemapManager::Instance->MoveToTouchPosition());
  // Stops at both ends instead of going round: with four presets, a step right from 3 stays at 3,
  // and steps left end at RENDERMODE_NONE. Without a filter the mode stays as it is.
  if (const TelevisionFilter* filter = CameraManager::Instance->CrtFilter; filter && line.page == MENU::RENDER_MODES)
    currentRenderMode = std::clamp(currentRenderMode + direction, RENDERMODE_NONE, int(filter->presets.size()) - 1);
  OptionPages::Step(line, direction);
}

void OptionsWidget::ShowValues(MENU page) {
  OptionPages::ShowValues(page);
  if (page == MENU::RENDER_MODES) ShowRenderModesValues();
  // A key is a bare number and may find an unrelated line on another page, hence the test of the
  // page.
  if (const Line* line = FindLine(page, int(TOUCH_CONTROLS::FLOATING_JOYSTICK)); line && page == MENU::TOUCH_REMAP)
    line->value->text = SwitchText(TouchRemapManager::Instance->MoveToTouchPosition());
}

// Does more than show: it also loads the chosen preset into the filter or switches the filter off,
// so each step is seen at once.
void OptionsWidget::ShowRenderModesValues() {
  TelevisionFilter* filter = CameraManager::Instance->CrtFilter;
  if (!filter) return;
  const int presets = int(filter->presets.size());
  // The number may come from the file, where nothing has compared it with the presets, and is used
  // as an index below. The corrected value reaches the file when the page is left.
  if (currentRenderMode < RENDERMODE_NONE || currentRenderMode >= presets) {
    engine::Warn("<color=red>Invalid render mode preset: " + std::to_string(currentRenderMode) + "</color>");
    currentRenderMode = RENDERMODE_NONE;
  }
  const bool on = currentRenderMode != RENDERMODE_NONE;
  if (const Line* line = FindLine(MENU::RENDER_MODES, int(RENDER_MODE_OPTIONS::PRESET)))
    line->value->text = on ? filter->presets[currentRenderMode].name : SwitchText(false);
  renderModesLeftArrow->SetActive(on);
  renderModesRightArrow->SetActive(currentRenderMode != presets - 1);
  // Has to return before the last line, as RENDERMODE_NONE is no index into the presets.
  if (!on) return filter->SetEnabled(false);
  filter->Load(filter->presets[currentRenderMode]);
}

// ---- accepting

void OptionsWidget::Option_TouchAcceptOptions() {
  struct Accept {
    MENU page;
    std::string_view entry;  // of the list page
    void (OptionsWidget::*call)();
  };
  // On the list page the name of the last selected entry picks the row; a row without an entry
  // holds for its whole page. Where no row fits, nothing is called and no sound is played.
  static constexpr Accept kAccepts[] = {{MENU::OPTIONS, "Game", &OptionsWidget::Option_MenuGame},
                                        {MENU::OPTIONS, "Accessibility", &OptionsWidget::Option_MenuAccessibility},
                                        {MENU::OPTIONS, "Sound", &OptionsWidget::Option_MenuAudio},
                                        {MENU::GAME, "", &OptionsWidget::Option_AcceptGameOptions},
                                        {MENU::ACCESSIBILITY, "", &OptionsWidget::Option_AcceptAccesibilityOptions},
                                        {MENU::VIDEO, "", &OptionsWidget::Option_AcceptVideoOptions},
                                        {MENU::AUDIO, "", &OptionsWidget::Option_AcceptAudioOptions}};
  for (const auto& [page, entry, call] : kAccepts) {
    if (page != currentMenu || !(entry.empty() || (optionLastSelected && optionLastSelected->name == entry))) continue;
    (this->*call)();
    // Leaving the loop here matters. Opening the game page changes currentMenu, and going on would
    // find the GAME row further down and accept the page at once.
    return Core::Audio->PlayOneShot("event:/SFX/UI/EquipItem");
  }
}

void OptionsWidget::SettleCloudSwitch() {
  // The manager's answer replaces the wish, so the field holds what was really settled.
  currentEnableCloudSave = CloudMobileSaveManager::Instance().Switch(currentEnableCloudSave);
}

void OptionsWidget::Option_AcceptTouchRemap() {
  // Writing stores the moved buttons in _touchLayout. In the other order, GoBack would put the old
  // layout back first and the changes would be lost.
  WriteWithOtherPages(MENU::TOUCH_REMAP);
  GoBack();
}

// Changes only what is on the screen: unless it is accepted, LeavePage brings the stored layout
// back.
void OptionsWidget::Option_RestoreTouchRemap() { TouchRemapManager::Instance->RestoreMapping(); }

// ---- leaving

// It waits, so that the press that chose this is not also a jump.
engine::Sequence OptionsWidget::ResumeGame() {
  co_await engine::EndOfFrame();
  co_await engine::EndOfFrame();
  Core::UI->ShowTouchGamePlayUI = true;
  UIController::instance->HidePauseMenu();
}

// Shared by leaving for the main menu and by the reset. Unlike ResumeGame it closes at once,
// without waiting for frames.
void OptionsWidget::CloseForGood() {
  Core::Logic->ResumeGame();
  ResetMenus();
  UIController::instance->HidePauseMenu();
}

void OptionsWidget::Option_MainMenu() {
  // The question appears only if saving failed; the menu then stays open, and LeaveForMainMenu
  // runs only on yes.
  if (!Core::Persistence->SaveBeforeLeaving())
    return Ask("UI_Options/UNSAVED_QUESTION", &OptionsWidget::LeaveForMainMenu, *ExitToMainMenuOption);
  LeaveForMainMenu();
}

void OptionsWidget::LeaveForMainMenu() {
  CloseForGood();
  UIController::instance->HideVevidaTimer();
  // Reported before the menu scene is loaded, while the active scene is still the one being left.
  engine::Analytics::Custom("QUIT_GAME", {{"Scene", engine::Scene::Active().name}});
  Core::Logic->LoadMenuScene(true);
}

void OptionsWidget::AskToReset() {
  using enum GameModeManager::GAME_MODES;
  const GameModeManager& mode = *Core::GameModeManager;
  // The first match decides, so in a boss rush the other tests no longer count, and the last text
  // is for the ordinary story.
  Ask(mode.IsCurrentMode(BOSS_RUSH)      ? "UI_Options/RESET_RUSH_QUESTION"
      : mode.IsCurrentMode(DEMAKE)       ? "UI_Options/RESET_ARCADE_QUESTION"
      : Core::Events->AreInVevidaLevel() ? "UI_Options/RESET_RACE_QUESTION"
                                         : "UI_Options/RESET_QUESTION",
      &OptionsWidget::Option_Reset, *ResetOption);
}

void OptionsWidget::Ask(std::string_view question, void (OptionsWidget::*onYes)(), engine::Object& entry) {
  // With nothing selected, a press can't reach the menu behind the question. On no, the entry that
  // asked is selected again; it is held by reference, so it must outlive the question.
  engine::Interface::Select(nullptr);
  UIController::instance->ShowConfirmationWidget(Core::Localization->Get(question), {this, onYes},
                                                 {this, [&entry] { engine::Interface::Select(&entry); }});
}

void OptionsWidget::Option_Reset() {
  // The game runs again before the player is killed. Without a player, only the menu closes.
  CloseForGood();
  if (Core::Logic->Zerizazu) Core::Logic->Zerizazu->KillInstanteneously();
}
