#pragma once
#include "core/Core.h"
#include "core/LevelManager.h"
#include "engine/interface/Graphic.h"

class DialogWidget;
class GameplayWidget;
class SubtitleWidget;

// The hub of the interface: every other part of the game shows and hides screens through it.
class UIController : public engine::Component {
  COMPONENT(UIController, engine::Component)
  // Authored: its widgets.
  engine::Ref<engine::Object> content;
  engine::Ref<engine::Object> loadWidget;
  engine::Ref<GameplayWidget> gameplayWidget;
  engine::Ref<DialogWidget> dialogWidget;
  engine::Ref<SubtitleWidget> subtitleWidget;

  static inline engine::Ref<UIController> instance;

  bool Paused() const;
  // The loading screen, tinted like the fade that follows it.
  void ShowLoad(bool show, LevelManager::Background background = {});

  // ---- the in-game display
  void ShowPurgePoints();
  void HidePurgePoints();
  void UpdatePurgePoints();
  void UpdateGuiltLevel(bool whenDead);
  void ShowGameplayLeftPart();
  void HideGameplayLeftPart();
  void ShowGameplayRightPart();
  void HideGameplayRightPart();

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;

 private:
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  bool firstRun = true;
};
