#pragma once
#include <map>

#include "engine/scene/Component.h"

class CutsceneData;
enum class LogicStates;
namespace engine {
class Image;
}

enum class TouchAction { Flask };

struct TouchButtonAction {
  RECORD(TouchButtonAction)
  TouchAction Action = TouchAction::Flask;
  int buttonId = -1;  // a TouchButton's element
};

// Decides which groups of touch controls are shown. A machine without touch controls has no Instance; the static
// operations then do nothing.
class TouchControllerVisibility : public engine::Component {
  COMPONENT(TouchControllerVisibility, engine::Component)
  static inline engine::Ref<TouchControllerVisibility> Instance;
  static inline engine::Event<> OnFingersTakeOver;  // from the keyboard or a pad; prompts then show the touch controls

  // Authored.
  engine::Ref<engine::Object> mainGameplayController;
  engine::Ref<engine::Object> dockedGameplayController;  // shown with it, but can't be rearranged
  engine::Ref<engine::Object> uiController;              // for debugging
  engine::Ref<engine::Object> cinematicsController, dialogueController, mapController;
  engine::Ref<engine::Object> cinematicsSkipText;  // tells a player with a pad how to skip
  float cinematicsSkipTextTime = 3;                // seconds
  engine::Ref<engine::Image> backgroundFade;       // darkens the game during a button tutorial
  bool showDebugController = false;
  engine::Ref<engine::Object> flaskButton;
  std::vector<TouchButtonAction> buttonActions;

  bool AfterPontiff = false;  // the main controls are shown without the in-game display

  static bool FingersInUse();
  static void UpdateVisibility();
  static void setViewTutorial(bool enable);
  static void ShowMapController() { SetMapController(true); }
  static void HideMapController() { SetMapController(false); }
  static void FlaskButtonEnable(bool enable);  // called when the flasks change
  void UpdateShowDebugController() { showDebugController = !showDebugController; }

  // Shows only the button that is being taught.
  void StartButtonTutorial(TouchAction action);
  void StopButtonTutorial();

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;

 private:
  static void FingersTakeOver();
  static void SetMapController(bool shown);
  void SwitchGroups();
  bool IsPlaying() const;
  engine::Sequence ShowSkipText();
  void OnStateChanged(LogicStates state);
  void OnPlayingCinematics();
  void OnStoppedCinematics(bool cancelled);
  void OnPlayingVideo(const CutsceneData& cutscene);
  void OnStoppedVideo();

  bool playingCinematics = false, playingVideo = false;
  bool stateChanged = true;
  bool flagViewTouchController = false, flagViewTutorial = false, flagTutorial = false;
  bool _watchedWithPad = false;  // a cutscene plays, and its hint has been started
  engine::SequenceHandle _skipHint;
  std::map<int, bool> previousStates;  // by the ids of the groups' children
};
