/*
 * Runs the title menu as a set of states, with one page open at a time. An entry is accepted only
 * in MENU; the campaign, boss rush and options entries then start a sequence that waits for the
 * other screen and goes back to MENU or, when a game was chosen, on to OFF. ChooseSlot leaves the
 * slot, isContinue and mustConvertToNewgamePlus for InternalPlay, which starts the game once the
 * screen is dark. Tick keeps the main buttons in step with the state and the pop-ups, and passes
 * the input to the background choice or the hidden sequence. bgIndex is shared by preview and
 * storage, so leaving the choice without accepting reads it back from the settings.
 */
#include "ui/menus/title/NewMainMenu.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "console/DebugComponents.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/app/Application.h"
#include "input/InputManager.h"
#include "levels/SpawnManager.h"
#include "persistence/AppSettings.h"
#include "persistence/PersistentManager.h"
#include "progression/BossRushManager.h"
#include "progression/ColorPaletteManager.h"
#include "progression/GameModeManager.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/bossrush/BossRushWidget.h"
#include "ui/controls/KeepFocus.h"
#include "ui/controls/MenuAxis.h"
#include "ui/controls/MenuButton.h"
#include "ui/menus/title/SelectSaveSlots.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(NewMainMenu,
         FIELDS(trackIdentifier, soundOnAccept, soundOnBack, soundOnMove, SkinUnlockedSFX, SkinAlreadyUnlockedSFX,
                initialSceneName, selectSaveSlotsWidget, mainMenuKeepFocus, mainMenuOptions, choosingBackgroundOptions,
                availableBackgrounds, background, backgroundAnimator, backgroundLabel, BossRushButton, bossRushWidget,
                AllButtons) CALLS(OptionCampain, OptionBossRush, OptionOptions, OptionExtras, OptionExitGame,
                                  TouchProcessMoveInput, TouchProcessSubmitInput, TouchProcessBackInput))

static void SetAllActive(const NewMainMenu::Objects& objects, bool active) {
  for (const auto& object : objects) object->SetActive(active);
}

void NewMainMenu::PlaySoundOnAccept() const { Core::Audio->PlayOneShot(soundOnAccept); }
void NewMainMenu::PlaySoundOnBack() const { Core::Audio->PlayOneShot(soundOnBack); }
void NewMainMenu::PlaySoundOnMove() const { Core::Audio->PlayOneShot(soundOnMove); }

// ---- opening and closing

void NewMainMenu::Wake() {
  // The animator has to be found before SetState, which writes to it, and the index read before
  // ShowBackground, which uses it.
  animator = Get<engine::Animator>();
  selectSaveSlotsWidget->Host().SetActive(true);
  selectSaveSlotsWidget->Clear();
  SetState(MenuState::OFF);
  bossRushWidget->InitializeWidget();
  ReadStoredBackground();
  ShowBackground();
  ShowBackgroundChoice(false);
}

// The attract mode may close the menu on any of its pages.
void NewMainMenu::OnDisable() {
  // Set directly, so the animator isn't touched while the menu is being disabled. The picture
  // isn't redrawn here either; Opened does that the next time.
  currentState = MenuState::OFF;
  bossRushWidget->InitializeWidget();
  ReadStoredBackground();  // one may have been previewed
  ShowBackgroundChoice(false);
}

// The animator receives the position in MenuState, for example 1 for MENU and 6 for
// CHOOSE_BACKGROUND, so reordering the enum changes which page is shown.
void NewMainMenu::SetState(MenuState state) {
  currentState = state;
  animator->Set(ANIMATOR_STATE, int(state));
}

// The steps common to both ways of opening the menu, ShowMenu and ShowChooseBackground.
void NewMainMenu::Opened() {
  OnMenuOpen();
  Core::Audio->Ambient->SetSceneParams(trackIdentifier, "", {}, "");
  ShowBackground();
}

void NewMainMenu::ShowMenu(const std::string& newInitialScene) {
  PersistentManager::ResetAutomaticSlot();
  // Kept for the whole visit: InternalPlay starts new and converted games in it, and
  // ReturnFromFailure reopens the menu with it.
  sceneName = newInitialScene.empty() ? initialSceneName : newInitialScene;
  Opened();
  SetState(MenuState::MENU);
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::MENU);
  ShowMainMenuOptions();
  EnableMenuButtonsNav();
  TouchCanvasDebugConsole(false);
}

// Relinks the neighbours of the boss rush button, so that moving up or down steps over it while it
// is hidden. The button's own up and down links aren't changed, which is why they can still name
// the neighbours on a later call.
void NewMainMenu::ShowMainMenuOptions() {
  SetAllActive(mainMenuOptions, true);
  Core::BossRushManager->CheckCoursesUnlockBySlots();
  ShowBossRush = Core::BossRushManager->IsAnyCourseUnlocked();
  engine::Selectable *above = BossRushButton->up, *below = BossRushButton->down;
  above->down = ShowBossRush ? BossRushButton.Get() : below;
  below->up = ShowBossRush ? BossRushButton.Get() : above;
  BossRushButton->Host().SetActive(ShowBossRush);
  if (ShowBossRush) UIController::instance->ShowModeUnlockedWidget(ModeUnlockedWidget::ModesToUnlock::BossRush);
}

void NewMainMenu::TouchCanvasDebugConsole(bool enable) {
  if (auto* buttons = UIController::instance->content->GetBelow<DebugConsoleTouch>()) buttons->DebugCanvas(enable);
}

void NewMainMenu::Tick() {
  if (currentState == MenuState::OFF) return;
  UpdateButtons();
  if (isChoosingBackground)
    ReadBackgroundInput();
  else
    FeedSkinSequence();
}

// ---- the main buttons

void NewMainMenu::SwitchButtons(bool usable, bool pictured) {
  using Navigation = engine::Selectable::Navigation;
  // Remembers the last switch, so that UpdateButtons acts on a change and not in each frame.
  menuButtonsNavEnabled = usable;
  for (const auto& button : AllButtons) {
    button->navigation = usable ? Navigation::Explicit : Navigation::None;
    button->interactable = usable;
    button->Need<engine::Image>().SetEnabled(pictured);
    // A button that stayed selected while it was unusable is told to show its selected look again.
    if (usable && button->Selected()) button->Need<MenuButton>().ShowSelected(true);
  }
}

void NewMainMenu::EnableMenuButtonsNav() {
  SwitchButtons(true, true);
  mainMenuKeepFocus->SetEnabled(true);
}

// Unlike DisableMenuButtonsNav, this leaves the buttons visible behind the widget, so their images
// have to stop taking touches as well.
void NewMainMenu::DisableMenuButtonsNavForModeUnlocked() {
  SwitchButtons(false, true);
  for (const auto& button : AllButtons) button->Need<engine::Image>().touchable = false;
}

// Also the way back from DisableMenuButtonsNav when UpdateButtons finds the main page free again.
// It doesn't switch mainMenuKeepFocus, so a sequence that turned that off must turn it on itself.
void NewMainMenu::EnableMenuButtonsNavForModeUnlocked() {
  SwitchButtons(true, true);
  for (const auto& button : AllButtons) button->Need<engine::Image>().touchable = true;
}

// Compares the last switch with what the frame needs. When the unlock widget appears over the main
// page, the first frame disables the buttons but keeps them visible; the next frames change
// nothing, as popUp still holds; the first frame after it closes enables them. OPTIONS is left out
// of the last case because ShowOptions enables the buttons just before it leaves that state.
void NewMainMenu::UpdateButtons() {
  using enum MenuState;
  const bool modeUnlocked = UIController::instance->IsModeUnlockedShowing();
  const bool popUp =
      modeUnlocked || UIController::instance->IsPatchNotesShowing() || UIController::instance->IsUnlockActive();
  const bool mainPage = currentState == MENU || currentState == FADEOUT;
  if (!menuButtonsNavEnabled) {
    if (!popUp && mainPage) EnableMenuButtonsNavForModeUnlocked();
  } else if (modeUnlocked) {
    DisableMenuButtonsNavForModeUnlocked();
  } else if (popUp || (!mainPage && currentState != OPTIONS)) {
    DisableMenuButtonsNav();
  }
}

// ---- the campaign

void NewMainMenu::OptionCampain() {
  // The state leaves MENU further down, so a second press while the list is open ends here.
  if (currentState != MenuState::MENU) return;
  DisableMenuButtonsNav();
  TouchCanvasDebugConsole(false);
  SetState(MenuState::SLOT);
  // Has to come before ChooseSlot starts: it sets IsShowing, and without that the sequence would
  // take the list for closed at once.
  selectSaveSlotsWidget->SetAllData(this, SelectSaveSlots::SlotsModes::Normal);
  selectSaveSlotsWidget->TouchEnableSlots();
  Start(ChooseSlot());
}

// Waits until the list drops IsShowing, then reads the outcome from its fields: a negative
// SelectedSlot means the player went back, any other is the slot taken.
engine::Sequence NewMainMenu::ChooseSlot() {
  const engine::Ref<SelectSaveSlots> list = selectSaveSlotsWidget;
  while (list->IsShowing) co_await engine::EndOfFrame();
  list->TouchDisableSlots();
  engine::Interface::Select(nullptr);
  if (list->SelectedSlot < 0) {
    // The main buttons needn't be enabled here; UpdateButtons does it in the next Tick, since the
    // state is MENU again.
    SetState(MenuState::MENU);
    co_return;
  }
  PersistentManager::SetAutomaticSlot(list->SelectedSlot);
  isContinue = list->CanLoadSelectedSlot();
  mustConvertToNewgamePlus = list->MustConvertToNewgamePlus;
  Log::Trace(!isContinue                ? "Play pressed, starting the game..."
             : mustConvertToNewgamePlus ? "Continue pressed and new game plus, starting the game..."
                                        : "Continue pressed, starting the game...");
  // With the state OFF, Tick stops handling buttons and input while the screen darkens.
  SetState(MenuState::OFF);
  Core::Audio->Ambient->StopCurrent();
  co_await Darken();
  InternalPlay();
}

// The loading screen is black, and appears at once.
engine::Sequence NewMainMenu::Darken() {
  Core::UI->Fade->Fade(true, 0.5f);
  while (Core::UI->Fade->Fading()) co_await engine::EndOfFrame();
}

// The screen is dark when a start fails, so it has to be lightened again along with reopening the
// menu.
void NewMainMenu::ReturnFromFailure() {
  Core::UI->Fade->Fade(false, 0.5f);
  UIController::instance->ShowMainMenu(sceneName);
}

// Starts one of three games in the slot that ChooseSlot stored. The conversion is tested first,
// because a slot to be converted can also be loaded and so has isContinue set too.
void NewMainMenu::InternalPlay() {
  const int slot = PersistentManager::GetAutomaticSlot();
  Core::SpawnManager->InitialScene = sceneName;
  Core::LevelManager->ActivatePrecachedScene();
  UIController::instance->HideMainMenu();
  TouchCanvasDebugConsole(true);

  if (mustConvertToNewgamePlus) {
    if (!ConvertSlot(slot)) return ReturnFromFailure();
  } else if (isContinue) {
    if (!Core::Persistence->LoadGame(slot)) ReturnFromFailure();
    // Continuing ends here on success and on failure. The lines below are for new and converted
    // games, which begin in sceneName.
    return;
  } else {
    // The list shows a damaged slot as an empty one.
    if (!Core::Persistence->SetSlotAside(slot)) return ReturnFromFailure();
    PrepareNewGame(slot);
  }
  Core::SpawnManager->FirstSpanw = true;
  Core::SpawnManager->SetInitialSpawn(sceneName);
  Core::LevelManager->ChangeLevel(sceneName);
}

// A failed load returns before anything is converted or saved, so the slot's file isn't written
// from a game that didn't load.
bool NewMainMenu::ConvertSlot(int slot) {
  if (!Core::Persistence->LoadGameWithOutRespawn(slot)) return false;
  Core::GameModeManager->ConvertCurrentGameToPlus();
  Core::Persistence->SaveGame(false);
  return true;
}

// Deletes the slot's save, so InternalPlay calls it only after SetSlotAside has succeeded.
void NewMainMenu::PrepareNewGame(int slot) {
  Core::Logic->ResetAllData();
  Core::Persistence->DeleteSaveGame(slot);
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
}

// ---- the other entries

void NewMainMenu::OptionBossRush() {
  if (currentState != MenuState::MENU) return;
  DisableMenuButtonsNav();
  TouchCanvasDebugConsole(false);
  Start(ChooseCourse());
}

// Works like ChooseSlot: it waits for the widget to close, and IsAllSelected tells a finished
// choice from going back.
engine::Sequence NewMainMenu::ChooseCourse() {
  // Focus keeping would pull the selection back to the main buttons while the widget is open. It
  // is turned on again after the wait, whatever the outcome.
  mainMenuKeepFocus->SetEnabled(false);
  engine::Interface::Select(nullptr);
  currentState = MenuState::BOSSRUSH;  // not by SetState: the animator keeps showing the main page
  bossRushWidget->PopulateMainMenu(this);
  bossRushWidget->FadeShow(false, false, true);
  while (bossRushWidget->IsActive()) co_await engine::EndOfFrame();
  mainMenuKeepFocus->SetEnabled(true);
  if (!bossRushWidget->IsAllSelected) co_return SetState(MenuState::MENU);
  SetState(MenuState::OFF);  // the screen is dark by now
  UIController::instance->HideMainMenu();
  TouchCanvasDebugConsole(true);
  Core::BossRushManager->StartCourse(bossRushWidget->SelectedCourse, bossRushWidget->SelectedMode,
                                     bossRushWidget->CurrentSlot);
}

void NewMainMenu::OptionOptions() {
  if (currentState != MenuState::MENU) return;
  DisableMenuButtonsNav();
  TouchCanvasDebugConsole(false);
  SetState(MenuState::OPTIONS);
  Start(ShowOptions());
}

engine::Sequence NewMainMenu::ShowOptions() {
  mainMenuKeepFocus->SetEnabled(false);  // or it would take the selection away from the options
  co_await UIController::instance->ShowOptions();
  // Turns mainMenuKeepFocus back on along with the buttons, which the switch in UpdateButtons
  // wouldn't do.
  EnableMenuButtonsNav();
  SetState(MenuState::MENU);
}

// No sequence waits for the extras. The menu stays OFF until a call such as ShowMenu or
// ShowChooseBackground opens it again.
void NewMainMenu::OptionExtras() {
  if (currentState != MenuState::MENU) return;
  TouchCanvasDebugConsole(false);
  SetState(MenuState::OFF);
  DisableMenuButtonsNav();
  UIController::instance->ShowExtras();
}

void NewMainMenu::OptionExitGame() {
  if (currentState == MenuState::MENU) engine::Application::Quit();
}

// ---- the background

void NewMainMenu::ReadStoredBackground() {
  bgIndex = LATEST_BACKGROUND_INDEX;
  const engine::Json settings = AppSettings::Read();
  // A missing key gives a null value, which fails the integer test below and so leaves the newest
  // background in place.
  const engine::Json latest = settings.value(APP_SETTINGS_LATEST_BACKGROUND_INDEX_KEY, engine::Json());
  const engine::Json chosen = settings.value(APP_SETTINGS_MAIN_MENU_BG_KEY, engine::Json());
  // After an update that adds a background, the new one is shown instead of the player's old choice.
  if (latest.is_number_integer() && latest == LATEST_BACKGROUND_INDEX && chosen.is_number_integer())
    bgIndex = int(std::clamp<double>(chosen.get<double>(), 0, LATEST_BACKGROUND_INDEX));
  // Keeps the index inside the authored list: with three pictures, 3 becomes 2. At least one
  // picture is required, as an empty list would give -1.
  bgIndex = std::min(bgIndex, int(availableBackgrounds.size()) - 1);
}

// Both keys are written together, because ReadStoredBackground accepts the choice only beside a
// matching latest index.
void NewMainMenu::WriteFileAppSettings() const {
  const engine::Json choice = {{APP_SETTINGS_MAIN_MENU_BG_KEY, bgIndex},
                               {APP_SETTINGS_LATEST_BACKGROUND_INDEX_KEY, LATEST_BACKGROUND_INDEX}};
  AppSettings::WriteAndUpload(choice, "[NewMainMenu] WriteFileAppSettings");
}

// Picture, animation and label all follow bgIndex: 2 shows the third sprite and the term
// UI_Extras/BACKGROUND_2_LABEL. An index outside the list makes at() throw.
void NewMainMenu::ShowBackground() {
  background->sprite = availableBackgrounds.at(size_t(bgIndex));
  backgroundAnimator->Set("BG_INDEX", bgIndex);
  backgroundLabel->SetTerm(Formatted("UI_Extras/BACKGROUND_%d_LABEL", bgIndex));
}

// The flag does more than record what is visible: Tick chooses the reader of the input by it, and
// the Touch methods refuse to act without it.
void NewMainMenu::ShowBackgroundChoice(bool shown) {
  isChoosingBackground = shown;
  SetAllActive(choosingBackgroundOptions, shown);
}

void NewMainMenu::ShowChooseBackground() {
  Opened();
  ShowBackgroundChoice(true);
  SetAllActive(mainMenuOptions, false);
  SetState(MenuState::CHOOSE_BACKGROUND);
}

// Leads to the main page even if the choice was opened directly by ShowChooseBackground, so the
// main options have to be shown here.
void NewMainMenu::CloseBackgroundChoice() {
  ShowBackgroundChoice(false);
  ShowMainMenuOptions();
  SetState(MenuState::MENU);
}

// Handles one action a frame, so a press that closes the choice can't also move it.
void NewMainMenu::ReadBackgroundInput() {
  const engine::InputPlayer& inputPlayer = engine::Input::Player();
  if (inputPlayer.WentDown(InputActions::UI_Submit)) return TouchProcessSubmitInput();
  if (inputPlayer.WentDown(InputActions::UI_Back)) return TouchProcessBackInput();
  if (const int side = AxisFlick(InputActions::UI_Horizontal)) TouchProcessMoveInput(side > 0);
}

void NewMainMenu::TouchProcessMoveInput(bool movingRight) {
  if (!isChoosingBackground) return;
  PlaySoundOnMove();
  const int count = int(availableBackgrounds.size());
  // Wraps at both ends. With four pictures, right from 3 gives (3 + 1) % 4 = 0, and left from 0
  // gives (0 + 3) % 4 = 3; adding count - 1 instead of subtracting 1 avoids a negative remainder.
  bgIndex = (bgIndex + (movingRight ? 1 : count - 1)) % count;
  ShowBackground();
}

void NewMainMenu::TouchProcessSubmitInput() {
  if (!isChoosingBackground) return;
  PlaySoundOnAccept();
  WriteFileAppSettings();
  CloseBackgroundChoice();
}

void NewMainMenu::TouchProcessBackInput() {
  if (!isChoosingBackground) return;
  PlaySoundOnBack();
  // Drops the preview by reading the stored choice again, so the picture has to be redrawn after
  // it.
  ReadStoredBackground();
  ShowBackground();
  CloseBackgroundChoice();
}

// ---- the hidden sequence

static NewMainMenu::SequenceButtons FlickOfThisFrame() {
  using enum NewMainMenu::SequenceButtons;
  // Horizontal is asked first, so a diagonal flick counts as LEFT or RIGHT.
  if (const int side = AxisFlick(InputActions::UI_Horizontal)) return side > 0 ? RIGHT : LEFT;
  if (const int side = AxisFlick(InputActions::UI_Vertical)) return side > 0 ? UP : DOWN;
  return DUMMY;
}

void NewMainMenu::FeedSkinSequence() {
  using enum SequenceButtons;
  constexpr SequenceButtons skinSequence[] = {UP, UP, DOWN, DOWN, LEFT, RIGHT, LEFT, RIGHT};
  const SequenceButtons flick = FlickOfThisFrame();
  if (flick == DUMMY) return;
  // A wrong flick sets the count to 0 and isn't itself counted as a first step: UP, UP, UP gives
  // 1, 2, 0. The count is also reset when the sequence is complete, so it never indexes past the
  // end.
  _flicksEntered = flick == skinSequence[_flicksEntered] ? _flicksEntered + 1 : 0;
  if (_flicksEntered < std::size(skinSequence)) return;
  _flicksEntered = 0;
  ColorPaletteManager& skins = *Core::ColorPaletteManager;
  if (skins.IsColorPaletteUnlocked(skins.KONAMI_SKIN)) return Core::Audio->PlayOneShot(SkinAlreadyUnlockedSFX);
  skins.UnlockBossKonamiColorPalette();
  Core::Audio->PlayOneShot(SkinUnlockedSFX);
}
