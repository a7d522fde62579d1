#pragma once
#include "core/Core.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "ui/UIWidget.h"
#include "ui/menus/title/SelectSaveSlots.h"

class BossRushTimer;
class IPenitence;
class Level;
class PlayerFervour;
class PlayerHealth;
class PlayerHealthDemake;
class PlayerHealthPE02;
class PlayerPurgePoints;
class VevidaTimer;

// The display that stays on the screen while the player plays a level. The arcade mode has its own life and counter.
class GameplayWidget : public UIWidget {
  COMPONENT(GameplayWidget, UIWidget)
  using Objects = std::vector<engine::Ref<engine::Object>>;

  // Authored.
  engine::Ref<engine::Object> leftPartRoot, rightPartRoot;
  engine::Ref<PlayerPurgePoints> purgePoints, purgePointsDemake;
  engine::Ref<PlayerFervour> fervour;
  Objects keys;  // an icon for each boss key
  engine::Ref<BossRushTimer> bossRushTimer;
  engine::Ref<VevidaTimer> vevidaTimer;
  Objects normalHealthObjects, pe02HealthObjects, demakeHealthObjects;
  Objects deactivateInDemakeObjects;
  engine::Ref<PlayerHealth> normalPlayerHealth;
  engine::Ref<PlayerHealthPE02> pe02PlayerHealth;
  engine::Ref<PlayerHealthDemake> demakePlayerHealth;
  engine::Ref<engine::Image> CurrentPenitence;
  std::vector<SelectSaveSlots::PenitenceData> PenitencesConfig;

  void ShowPurgePoints();
  void HidePurgePoints();
  void UpdatePurgePoints();
  void UpdateGuiltLevel(bool whenDead);
  void NotEnoughFervour();
  void ShowBossRushTimer();
  void HideBossRushTimer();
  void ShowVevidaTimer();
  void HideVevidaTimer();
  void SetVevidaTimerTargetTime(float seconds);
  void StartVevidaTimer();
  void StopVevidaTimer();  // as completed
  void RestoreDefaultPanelsStatus();
  void ShowLeftPart() { leftPartRoot->SetActive(true); }
  void HideLeftPart() { leftPartRoot->SetActive(false); }
  void ShowRightPart() { rightPartRoot->SetActive(true); }
  void HideRightPart() { rightPartRoot->SetActive(false); }

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void OnPenitenceChanged(IPenitence* current, const std::vector<engine::Ref<IPenitence>>& completed);
  void ChooseHealthDisplay();
  void UpdateDemakeUI(bool enableDemakeUi);
  void OnBeforeLevelLoadDemake(Level* oldLevel, Level* newLevel);

  engine::Ref<engine::Group> canvas;
  bool demakeUiIsActive = false;
};
