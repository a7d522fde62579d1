/*
 * Decides which groups of on-screen controls are visible. Game events and Tick set flags such as
 * stateChanged and playingCinematics, and SwitchGroups turns them, together with the device in
 * use, into active and inactive groups. Other code reaches the component through static functions
 * that go by Instance. The button tutorial works on the single buttons inside the gameplay groups
 * and puts their former states back at its end.
 */
#include "input/TouchControllerVisibility.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/animation/Animator.h"
#include "engine/tween/Tween.h"
#include "input/InputManager.h"
#include "input/TouchRemapManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "story/Cinematics.h"
#include "story/CutsceneData.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/chapel/UpgradeFlasksWidget.h"
#include "ui/menus/ControlsMenuScreen.h"
#include "ui/menus/title/Landing.h"
#include "ui/overlays/DialogWidget.h"
#include "ui/overlays/IntroDemakeWidget.h"
#include "ui/overlays/QuoteWidget.h"

DESCRIBE(TouchButtonAction, FIELDS(Action, buttonId))
DESCRIBE(TouchControllerVisibility,
         FIELDS(mainGameplayController, dockedGameplayController, uiController, cinematicsController,
                dialogueController, mapController, cinematicsSkipText, cinematicsSkipTextTime, backgroundFade,
                showDebugController, flaskButton, buttonActions)
             CALLS(UpdateShowDebugController, StartButtonTutorial, StopButtonTutorial))

// ---- life cycle

void TouchControllerVisibility::Wake() {
  Instance = this;
  // Hidden until SwitchGroups finds that the game is being played or the controls are being
  // edited.
  mainGameplayController->SetActive(false);
}

void TouchControllerVisibility::Begin() {
  for (engine::Event<>* event :
       {&Core::Input->JoystickPressed, &Core::Input->KeyboardPressed, &Core::GameModeManager->OnEnterMenuMode,
        &Core::GameModeManager->OnExitMenuMode, &NewInventoryWidget::OnInventoryStateChanged})
    event->Add(this, &Self::SwitchGroups);
  Core::Logic->OnStateChanged.Add(this, &Self::OnStateChanged);
  Core::Cinematics->CinematicStarted.Add(this, &Self::OnPlayingCinematics);
  Core::Cinematics->CinematicEnded.Add(this, &Self::OnStoppedCinematics);
  Core::Cinematics->VideoStarted.Add(this, &Self::OnPlayingVideo);
  Core::Cinematics->VideoEnded.Add(this, &Self::OnStoppedVideo);
  // The exchange clears the static flag, so one answer by finger is used for one Begin only.
  if (std::exchange(Landing::answeredByFinger, false)) FingersTakeOver();
}

void TouchControllerVisibility::Tick() {
  // During remapping the flags and groups stay as they are, and a touch does not change the
  // device.
  if (TouchRemapManager::Instance->RemapMode()) return;
  flagViewTutorial = Core::UI->ShowTouchGamePlayUI;
  // AfterPontiff, set when the video CTS08-Throne starts, stands in for ShowGamePlayUI. The event
  // flag is needed in both cases.
  flagViewTouchController = Core::Events->GetFlag("D17Z01S01_INTRO") && (Core::UI->ShowGamePlayUI || AfterPontiff);
  const bool touched = engine::Input::Held(engine::MouseButton::Left) || showDebugController;
  // A touch in the controls menu must not replace its rows, which are those of the pad.
  const bool rebinding = OptionsWidget::Instance->controlsMenuScreen->Running();
  if (touched && !FingersInUse() && !rebinding) FingersTakeOver();
  // Asked again in every such frame, because IsPlaying depends on things that Begin connects no
  // event for, such as the quote and flask widgets.
  if (flagViewTutorial || touched) SwitchGroups();
}

void TouchControllerVisibility::FingersTakeOver() {
  // The type is set before the event, so that listeners already find FingersInUse() true. The
  // setter itself raises nothing.
  Core::Input->SetActiveControllerType(engine::ControllerKind::Mouse);
  OnFingersTakeOver();
}

// ---- called by others

bool TouchControllerVisibility::FingersInUse() {
  return Instance && Core::Input->ActiveControllerType() == engine::ControllerKind::Mouse;
}

void TouchControllerVisibility::UpdateVisibility() {
  if (Instance) Instance->SwitchGroups();
}

void TouchControllerVisibility::setViewTutorial(bool enable) {
  // True hides the gameplay controls: IsPlaying answers false while flagTutorial is set.
  if (Instance) Instance->flagTutorial = enable;
  UpdateVisibility();
}

void TouchControllerVisibility::SetMapController(bool shown) {
  if (Instance) Instance->mapController->SetActive(shown);
  UpdateVisibility();
}

void TouchControllerVisibility::FlaskButtonEnable(bool enable) {
  if (Instance) Instance->flaskButton->SetActive(enable);
}

// ---- what is shown

static bool PlayerIsTalking() {
  static const engine::AnimatorId kDialogueMode("IS_DIALOGUE_MODE");
  const Zerizazu* player = Core::Logic->Zerizazu;
  // Either sign is enough: the animator's flag or the blocker DIALOG.
  return player && (player->Animator->Flag(kDialogueMode) || Core::Input->HasBlocker("DIALOG"));
}

// A level that --scene opens also runs in the mode MENU, so the mode alone doesn't tell.
static bool InMenuMode() {
  if (!Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::MENU)) return false;
  return Core::Logic->IsMenuScene() || Core::Logic->IsAttrackScene() ||
         Core::LevelManager->GetCurrentLevelName() == LogicManager::CREDITS_LEVEL_NAME;
}

bool TouchControllerVisibility::IsPlaying() const {
  // stateChanged is set for the length of one SwitchGroups call in OnStateChanged, and for as long
  // as a cutscene or video plays.
  if (stateChanged || playingCinematics || playingVideo) return false;
  if (!flagViewTouchController || !flagViewTutorial || flagTutorial) return false;
  if (InMenuMode()) return false;
  if (Core::Logic->CurrentState() != LogicStates::Playing || !Core::Logic->Zerizazu || PlayerIsTalking()) return false;
  const UIController& ui = *UIController::instance;
  return !NewInventoryWidget::currentlyActive() && !ui.isChoosePenitenceWidgetOpen() &&
         !ui.isAbandonPenitenceWidgetOpen() && !ui.quoteWidget->Host().Active() &&
         !ui.introDemakeWidget->Host().Active() && !ui.upgradeFlasksWidget->Host().Active();
}

void TouchControllerVisibility::SwitchGroups() {
  const bool pad = Core::Input->ActiveControllerType() == engine::ControllerKind::Joystick;
  const bool editing = TouchRemapManager::Instance->RemapMode();
  const bool playing = !pad && IsPlaying(), watching = playingCinematics || playingVideo;
  // Editing shows the main group even with a pad in use, and keeps the docked one hidden.
  mainGameplayController->SetActive(playing || editing);
  dockedGameplayController->SetActive(playing && !editing);
  const bool hinted = watching && pad;
  // Started only when the value changes. SwitchGroups can run in every frame, and the hint's time
  // would otherwise begin anew each time.
  if (std::exchange(_watchedWithPad, hinted) != hinted) Start(ShowSkipText(), _skipHint);
  cinematicsController->SetActive(watching && !pad);
  dialogueController->SetActive(!pad && PlayerIsTalking() && !UIController::instance->GetDialog()->IsWaitingResponse());
  uiController->SetActive(showDebugController);
}

engine::Sequence TouchControllerVisibility::ShowSkipText() {
  // When watching ends, _watchedWithPad is false and the text goes at once; when it begins, the
  // text stays for cinematicsSkipTextTime in real seconds.
  cinematicsSkipText->SetActive(_watchedWithPad);
  co_await engine::RealSeconds(cinematicsSkipTextTime);
  cinematicsSkipText->SetActive(false);
}

// ---- events

// Hides the main controls for a moment, which releases every button that a finger holds.
void TouchControllerVisibility::OnStateChanged(LogicStates) {
  stateChanged = true;
  SwitchGroups();
  // Goes back to what the cutscene flags say, so the next SwitchGroups can show the controls again
  // if nothing is being watched.
  stateChanged = playingVideo || playingCinematics;
}

void TouchControllerVisibility::OnPlayingCinematics() {
  if (!Core::Input->HasBlocker("CINEMATIC")) return;  // the cutscene failed, and has ended already
  playingCinematics = stateChanged = true;
  SwitchGroups();
}

void TouchControllerVisibility::OnStoppedCinematics(bool) {
  // playingCinematics is still set here, so the gameplay controls stay hidden in this call and can
  // return with the next one, such as that from Tick.
  SwitchGroups();
  playingCinematics = false;
  // A video may still be playing, and then the controls must stay hidden. OnStoppedVideo does the
  // same the other way round.
  stateChanged = playingVideo;
}

void TouchControllerVisibility::OnPlayingVideo(const CutsceneData& cutscene) {
  if (cutscene.Name() == "CTS08-Throne") AfterPontiff = true;
  playingVideo = stateChanged = true;
  SwitchGroups();
}

void TouchControllerVisibility::OnStoppedVideo() {
  SwitchGroups();
  playingVideo = false;
  stateChanged = playingCinematics;
}

// ---- button tutorials

static constexpr float kButtonTutorialFade = 0.5f;  // seconds

void TouchControllerVisibility::StartButtonTutorial(TouchAction action) {
  constexpr float kDarkened = 0.5f;
  const auto entry = std::ranges::find(buttonActions, action, &TouchButtonAction::Action);
  // An action without an entry in buttonActions starts no tutorial, and nothing is darkened.
  if (entry == buttonActions.end()) return;
  const auto taught = TouchRemapManager::Instance->FindButton(entry->buttonId);
  for (const auto& group : {mainGameplayController, dockedGameplayController})
    for (engine::Object* child : group->Children()) {
      // try_emplace keeps the first stored state. If a second tutorial starts before the first has
      // stopped, a button that was on at the beginning is still remembered as on, though the first
      // tutorial has switched it off.
      previousStates.try_emplace(child->Id(), child->ActiveSelf());
      // Several objects can belong to one button id, so each child is looked up among all of them;
      // the rest are switched off.
      child->SetActive(std::ranges::count(taught, child, &engine::Ref<engine::Object>::Get) > 0);
    }
  engine::Tween::Alpha(*backgroundFade, kDarkened, kButtonTutorialFade);
}

void TouchControllerVisibility::StopButtonTutorial() {
  for (const auto& group : {mainGameplayController, dockedGameplayController})
    for (engine::Object* child : group->Children())
      if (const auto before = previousStates.extract(child->Id())) child->SetActive(before.mapped());
  engine::Tween::Alpha(*backgroundFade, 0, kButtonTutorialFade);
}
