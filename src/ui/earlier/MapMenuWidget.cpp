/*
 * Runs a pause screen with three open states: map, legend and options. Show and
 * ShowOptionsOutsideMap go through Open, which blocks input, makes the logic unresponsive and
 * pauses the game, and Close takes these back. SetState passes each change on to the animator. The
 * option pages exist only within STATE_OPTIONS, so the state must be set before OpenPage is
 * called. The stored options are read once the core is ready, and writing them keeps the keys that
 * this screen doesn't know.
 */
#include "ui/earlier/MapMenuWidget.h"

#include <nlohmann/json.hpp>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/animation/Animator.h"
#include "engine/files/StoredJson.h"
#include "input/ControlRemapManager.h"
#include "input/InputManager.h"
#include "input/RumbleSystem.h"
#include "localization/LocalizationManager.h"
#include "persistence/FileTools.h"
#include "player/Zerizazu.h"
#include "progression/TutorialManager.h"
#include "ui/controls/BaseMenuScreen.h"
#include "ui/earlier/InGameMenuWidget.h"
#include "ui/menus/OptionsWidget.h"

DESCRIBE(MapMenuWidget::RangePixels, FIELDS(cellMin, cellMax, value))
DESCRIBE(MapMenuWidget,
         FIELDS(mapBigLayout, domainCaption, zoneCaption, scrollSpeedX, scrollSpeedY, scrollLimitsMin, scrollLimitsMax,
                mapElementColor, mapPlayerColor, mapNotSelected, mapSelected, playerSprite, mapGateVertical,
                mapDoorOpen, mapDoorClose, mapPrieDieuLight, mapPrieDieuOff, mapSwordGrade, mapTravel, mapGuiltDrop,
                mapEpsilonSqrDistance, automaticFactor, CELL_WIDTH, CELL_HEIGHT, FACTOR_X, FACTOR_Y, cellPixelFix,
                elementsWhenEnabled, elementsWhenDisabled, gameElements, accessibilityElements, videoElements,
                audioElements, controlsMenuScreen)
             CALLS(Show, ShowOptionsOutsideMap, GoBack, ShowOrHideLeyend, ShowOptions, Option_MenuGame,
                   Option_MenuAccessibility, Option_MenuVideo, Option_MenuAudio, Option_Tutorial, ShowControlsRemap,
                   Option_AcceptControlsOptions, GoBackFromControlsRemapScreen, Option_Resume, Option_MainMenu,
                   Option_Exit, Option_Reset))

// ---- opening and closing

void MapMenuWidget::Wake() {
  OptionPages::Wake();
  AddLines(MENU::GAME, gameElements);
  AddLines(MENU::ACCESSIBILITY, accessibilityElements);
  AddLines(MENU::VIDEO, videoElements);
  AddLines(MENU::AUDIO, audioElements);
  SetState(STATE::STATE_OFF);
  ResetMenus();
}

void MapMenuWidget::Begin() { Start(ReadOptionsWhenReady()); }

// Lifts the pause set by Open when the screen goes while still open. Core::Logic is tested because
// it may be null by then.
void MapMenuWidget::Gone() {
  if (currentlyActive() && Core::Logic) Core::Logic->ResumeGame();
}

void MapMenuWidget::SetState(STATE state) {
  currentState = state;
  // The animator gets the enum's number, from 0 for off to 3 for the options, so the order of
  // STATE has to match its conditions. Without an animator the state still changes.
  if (auto* animator = Get<engine::Animator>()) animator->Set("STATUS", int(state));
}

void MapMenuWidget::Open(STATE state) {
  // Remembers how the screen was opened: GoBack on the first options page closes the screen if
  // this is true, and returns to the map if not.
  initialOptions = state == STATE::STATE_OPTIONS;
  UpdateMenuButtons();
  Core::Input->SetBlocker("INGAME_MENU", true);
  Core::Logic->SetState(LogicStates::Unresponsive);
  SetState(state);
  Core::Logic->PauseGame();
}

// Doesn't ask MayChange, unlike Show. Option_MainMenu and Option_Reset call it directly, so they
// close the screen even when Show would be refused.
void MapMenuWidget::Close() {
  initialOptions = false;
  UpdateMenuButtons();
  Core::Input->SetBlocker("INGAME_MENU", false);
  engine::Interface::Select(nullptr);
  ResetMenus();
  Core::Logic->ResumeGame();
  Core::Logic->SetState(LogicStates::Playing);
  SetState(STATE::STATE_OFF);
}

void MapMenuWidget::Show(bool b) {
  if (!InGameMenuWidget::MayChange(b)) return;
  if (!b) return Close();
  UpdateTutorials();
  Open(STATE::STATE_MAP);
  ShowMap();
}

void MapMenuWidget::ShowOptionsOutsideMap() {
  // The state comes first, since OpenPage does nothing outside STATE_OPTIONS.
  Open(STATE::STATE_OPTIONS);
  OpenPage(MENU::OPTIONS);
}

// Goes back one level per call. From the controls page the first call leads to the game page, the
// second to the options' first page, and the third to the map, or out of the screen if it was
// opened on the options.
void MapMenuWidget::GoBack() {
  using enum STATE;
  if (InOptions() && currentMenu != MENU::OPTIONS) {
    if (IsInControlRemapScreen() && controlsMenuScreen) controlsMenuScreen->Close();
    OpenPage(currentMenu == MENU::CONTROLS ? MENU::GAME : MENU::OPTIONS);
  } else if (currentState == STATE_MAP || (InOptions() && initialOptions)) {
    Show(false);
  } else if (currentlyActive()) {
    engine::Interface::Select(nullptr);
    SetState(STATE_MAP);
  }
  // Plays whichever branch ran, even if nothing changed.
  Core::Audio->PlayOneShot(soundBack);
}

void MapMenuWidget::ShowOrHideLeyend() {
  if (!mapEnabled || !currentlyActive() || InOptions()) return;
  SetState(currentState == STATE::STATE_MAP ? STATE::STATE_LEYEND : STATE::STATE_MAP);
  Core::Audio->PlayOneShot(soundBack);
}

void MapMenuWidget::Tick() {
  // The legend is a state of its own, so the map stands still while it is shown.
  if (currentState == STATE::STATE_MAP && mapEnabled) UpdateMap();
  if (!InOptions()) return;
  if (const int direction = lastHorizontalInOptions.Step(engine::Input::Player().AxisRaw(InputActions::UI_Horizontal)))
    StepSelected(direction);
}

// ---- the options

void MapMenuWidget::ShowOptions() {
  if (InOptions()) return;
  SetState(STATE::STATE_OPTIONS);
  OpenPage(MENU::OPTIONS);
}

void MapMenuWidget::OpenPage(MENU page) {
  if (!InOptions()) return;
  ShowPage(page);
  SelectFirstEntry();
  if (page == MENU::CONTROLS && controlsMenuScreen) controlsMenuScreen->Open();
}

void MapMenuWidget::Option_Tutorial() {
  if (!tutorialOrder.empty()) OpenPage(MENU::TUTORIAL);
}

// The language of voices can't be changed on this screen.
void MapMenuWidget::Step(const Line& line, int direction) {
  // Compares addresses, not contents, so the line must be the very object that FindLine returns,
  // not a copy.
  if (&line != FindLine(MENU::GAME, int(GAME_OPTIONS::AUDIOLANGUAGE))) OptionPages::Step(line, direction);
}

void MapMenuWidget::ShowValues(MENU page) {
  OptionPages::ShowValues(page);
  // Lines are found by bare number, and AUDIOLANGUAGE is 0, as are RUMBLEENABLED, VSYNC and
  // MASTERVOLUME. Without the test of the page, the first line of those pages would get this text
  // too.
  if (const Line* line = FindLine(page, int(GAME_OPTIONS::AUDIOLANGUAGE)); line && page == MENU::GAME)
    line->value->SetTerm("UI_Map/LABEL_MENU_" + UpperCase(Core::Localization->GetLanguageCodeByIndex(1)) +
                         "_LANGUAGENAME");
}

void MapMenuWidget::InitializeSupportedResolutions() {
  const auto sizeOf = [](const Resolution& one) { return one.size; };
  resolutions = GetValidResolutions(engine::Window::Resolutions());
  // unique merges only neighbours, so equal sizes have to stand next to each other in the list.
  resolutions.erase(std::ranges::unique(resolutions, {}, sizeOf).begin(), resolutions.end());
  // An index of -1 means that none is chosen yet; an earlier choice is kept. An empty list leaves
  // it at -1.
  if (currentResolution != -1 || resolutions.empty()) return;
  auto chosen = std::ranges::find(resolutions, engine::Window::CurrentResolution().size, sizeOf);
  // If the current size isn't listed, the widest is taken, and the first of those equally wide: of
  // 1280x720, 1920x1080 and 1920x1200 it is index 1.
  if (chosen == resolutions.end())
    chosen = std::ranges::max_element(resolutions, {}, [](const Resolution& one) { return one.size.x; });
  currentResolution = int(chosen - resolutions.begin());
}

void MapMenuWidget::ApplyVideo() {
  // As an unsigned number -1 is larger than any list, so without a chosen resolution the window
  // keeps its size.
  if (size_t(appliedResolutionIndex) < resolutions.size())
    engine::Window::SetSize(resolutions[appliedResolutionIndex].size);
  OptionPages::ApplyVideo();
}

void MapMenuWidget::Option_AcceptControlsOptions() {
  Core::ControlRemapManager->WriteControlsSettingsToFile();
  GoBack();
}

// ---- leaving

void MapMenuWidget::Option_Resume() {
  if (InOptions()) Start(ResumeGame());
}

engine::Sequence MapMenuWidget::ResumeGame() {
  // The screen stays open, and input blocked, through the rest of the frame in which the entry was
  // pressed and the one after it.
  co_await engine::EndOfFrame();
  co_await engine::EndOfFrame();
  Show(false);
}

void MapMenuWidget::Option_MainMenu() {
  if (!InOptions()) return;
  Close();
  InGameMenuWidget::LeaveForMainMenu();
}

void MapMenuWidget::Option_Reset() {
  if (!InOptions()) return;
  // The game runs again before the player is killed, so his death doesn't happen in a paused game.
  Close();
  if (Core::Logic->Zerizazu) Core::Logic->Zerizazu->KillInstanteneously();
}

// ---- the file

static engine::Json StoredOptions() {
  // A missing or blank file gives null, as does one that fails to parse. Both callers take null to
  // mean that nothing is stored.
  const std::string text = FileTools::ReadNewest(OptionsWidget::GetPathOptionsSettings()).value_or("");
  try {
    return IsBlank(text) ? engine::Json() : engine::ParseJson(text);
  } catch (const std::runtime_error& failure) {
    engine::Error(std::string("ReadOptionsFromFile: parsing error: ") + failure.what());
    return nullptr;
  }
}

engine::Sequence MapMenuWidget::ReadOptionsWhenReady() {
  co_await engine::Until([] { return Core::ready; });
  ReadOptionsFromFile();
}

// Reads the keys in their order, and stops at the first that is missing or has the wrong type.
void MapMenuWidget::ReadOptionsFromFile() {
  const engine::Json options = StoredOptions();
  if (options.is_null()) return;
  // Volumes are stored as percentages: 80 gives 0.8, and 250 is cut to 1. A missing key or a value
  // that isn't a number throws, so this may be called only inside the try below.
  const auto volume = [&options](const char* key) { return std::clamp(options.at(key).get<float>() / 100, 0.f, 1.f); };
  try {
    Core::Localization->SetLanguageByIdx(options.at("textLanguageIndex"));
    Core::TutorialManager->TutorialsEnabled = options.at("enableTips");
    RumbleSystem::Instance()->RumblesEnabled = options.at("enableControllerRumble");
    SetCameraShake(options.at("enableCameraRumble"));
    Core::Audio->SetMasterVolume(volume("masterVolume"));
    Core::Audio->SetSfxVolume(volume("effectsVolume"));
    Core::Audio->SetMusicVolume(volume("musicVolume"));
    Core::Audio->SetVoiceoverVolume(volume("voiceVolume"));
  } catch (const engine::Json::exception& fault) {
    // What was set before the fault stays set. Without "musicVolume", for example, the language,
    // the switches and the first two volumes are applied, but the music and voice volumes are not.
    engine::Error(std::string("ReadOptionsFromFile: ") + fault.what());
  }
}

void MapMenuWidget::WriteOptionsToFile() {
  engine::Json options = {{"textLanguageIndex", currentTextLanguageIndex},
                          {"enableTips", currentEnableHowToPlay},
                          {"enableControllerRumble", currentEnableRumble},
                          {"enableCameraRumble", currentEnableShake},
                          {"masterVolume", currentMasterVolume},
                          {"effectsVolume", currentEffectsVolume},
                          {"musicVolume", currentMusicVolume},
                          {"voiceVolume", currentVoiceoverVolume}};
  // Current values win over stored ones, and keys that only the file has are carried over. If the
  // file holds no JSON object, there is nothing to carry over and it is simply replaced.
  if (const engine::Json stored = StoredOptions(); stored.is_object())
    for (const auto& [key, value] : stored.items())
      if (!options.contains(key)) options[key] = value;
  FileTools::SaveSecure(OptionsWidget::GetPathOptionsSettings(), options.dump());
}
