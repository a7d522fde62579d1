#pragma once
#include "core/Core.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "ui/UIWidget.h"
#include "ui/hud/BossRushTimer.h"
#include "ui/hud/PlayerFervour.h"
#include "ui/hud/VevidaTimer.h"
#include "ui/menus/title/SelectSaveSlots.h"

class IPenitence;
class Level;
class PlayerHealth;
class PlayerHealthDemake;
class PlayerHealthPE02;
class PlayerPurgePoints;

// The display that stays on the screen while the player plays a level. The arcade mode has its own life and counter.
// The rest of the game reaches it through UIController, which has most of these operations under the same names.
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
  void NotEnoughFervour() { fervour->NotEnoughFervour(); }
  void ShowBossRushTimer() { bossRushTimer->Show(); }
  void HideBossRushTimer() { bossRushTimer->Hide(); }
  void ShowVevidaTimer() { vevidaTimer->Show(); }
  void HideVevidaTimer() { vevidaTimer->Hide(); }
  void SetVevidaTimerTargetTime(float seconds) { vevidaTimer->SetTargetTime(seconds); }
  void StartVevidaTimer() { vevidaTimer->StartTimer(); }
  void StopVevidaTimer() { vevidaTimer->StopTimer(true); }  // as completed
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
  bool demakeUiIsActive = false;  // the arcade layout is shown
  bool _layoutIsDue = false;      // a level of the arcade is about to load; the next frame applies the layout anew
};
