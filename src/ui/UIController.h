#pragma once
#include "core/Core.h"
#include "engine/interface/Graphic.h"
#include "levels/LevelManager.h"
#include "ui/menus/OptionsWidget.h"

class BossHealth;
class DialogWidget;
class Entity;
class GameplayWidget;
class PopUpWidget;
class SubtitleWidget;
enum class ItemType;

// The hub of the interface: every other part of the game shows and hides screens through it.
class UIController : public engine::Component {
  COMPONENT(UIController, engine::Component)
  // Authored: its widgets.
  engine::Ref<engine::Object> content;
  engine::Ref<engine::Object> loadWidget;
  engine::Ref<BossHealth> bossHealth;
  engine::Ref<GameplayWidget> gameplayWidget;
  engine::Ref<DialogWidget> dialogWidget;
  engine::Ref<SubtitleWidget> subtitleWidget;
  engine::Ref<PopUpWidget> popUpWidget;
  engine::Ref<engine::Object> tutorialWidget;  // holds the page that is shown
  std::string TutorialPrayer;

  static inline engine::Ref<UIController> instance;

  bool Paused() const;
  // The loading screen, tinted like the fade that follows it.
  void ShowLoad(bool show, LevelManager::Background background = {});

  // ---- what has just happened; 0 seconds: until the player presses a button
  enum class PopupItemAction { GetObejct, GiveObject };
  void ShowPopUp(const std::string& message, const std::string& eventSound = "", float timeToWait = 0,
                 bool blockPlayer = true);
  void ShowCherubPopUp(const std::string& message, const std::string& eventSound = "", float timeToWait = 0,
                       bool blockPlayer = true);
  void ShowPopUpObjectUse(const std::string& itemName, const std::string& eventSound = "");
  void ShowObjectPopUp(PopupItemAction action, const std::string& itemName, engine::Sprite* image, ItemType objType,
                       float timeToWait = 3, bool blockPlayer = false);
  bool IsShowingPopUp() const;

  // ---- tutorials
  engine::Object* GetTutorialRoot() const { return tutorialWidget; }
  bool IsTutorialActive() const { return tutorialWidget && tutorialWidget->ActiveSelf(); }
  void CheckPrayerTutorial();  // tells of prayers once the player has chosen his first

  // ---- the in-game display
  void ShowPurgePoints();
  void HidePurgePoints();
  void UpdatePurgePoints();
  void UpdateGuiltLevel(bool whenDead);
  void ShowGameplayLeftPart();
  void HideGameplayLeftPart();
  void ShowGameplayRightPart();
  void HideGameplayRightPart();
  void ShowVevidaTimer();
  void HideVevidaTimer();
  void SetVevidaTimerTargetTime(float targetTime);
  void StartVevidaTimer();
  void StopVevidaTimer();

  // ---- the options
  OptionsWidget* GetOptionsWidget() const { return OptionsWidget::Instance; }
  OptionsWidget::SCALING_STRATEGY GetScalingStrategy() const { return OptionsWidget::Instance->GetScalingStrategy(); }

  void ShowBossHealth(Entity& entity);
  void HideBossHealth();

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;

 private:
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  bool firstRun = true;
};
