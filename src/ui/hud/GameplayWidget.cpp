/*
 * Keeps the in-game display in step with the game by polling and by events. Tick decides
 * visibility, boss keys and whether the arcade layout applies, while a change of penitence arrives
 * as an event. Both paths meet in ChooseHealthDisplay, which derives the life display from
 * demakeUiIsActive and the current penitence, so that flag must be set before it is called.
 */
#include "ui/hud/GameplayWidget.h"

#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "progression/DemakeManager.h"
#include "progression/PenitenceManager.h"
#include "ui/UIManager.h"
#include "ui/hud/PlayerHealth.h"
#include "ui/hud/PlayerPurgePoints.h"

DESCRIBE(GameplayWidget,
         FIELDS(leftPartRoot, rightPartRoot, purgePoints, purgePointsDemake, fervour, keys, bossRushTimer, vevidaTimer,
                normalHealthObjects, pe02HealthObjects, demakeHealthObjects, deactivateInDemakeObjects,
                normalPlayerHealth, pe02PlayerHealth, demakePlayerHealth, CurrentPenitence, PenitencesConfig))

void GameplayWidget::Wake() {
  canvas = Get<engine::Group>();
  PenitenceManager::OnPenitenceChanged.Add(this, &GameplayWidget::OnPenitenceChanged);
  // The event reports only later changes, so the penitence that is already current is applied
  // here.
  OnPenitenceChanged(Core::PenitenceManager->GetCurrentPenitence(), {});
}

void GameplayWidget::Tick() {
  const bool playing = !Core::Logic->IsMenuScene() && !Core::Logic->IsAttrackScene();
  const bool shown = playing && Core::UI->MustShowGamePlayUI();
  // Hiding works through the alpha and leaves the object active, so Tick can show it again.
  canvas->alpha = shown ? 1 : 0;
  if (shown)
    for (int slot = 0; slot < std::ssize(keys); ++slot)
      keys[slot]->SetActive(Core::InventoryManager->CheckBossKey(slot));
  UpdateDemakeUI(DemakeManager::IsRunning());
}

// ---- tears, guilt and fervour

void GameplayWidget::ShowPurgePoints() { purgePoints->Host().SetActive(true); }
void GameplayWidget::HidePurgePoints() { purgePoints->Host().SetActive(false); }

// Refreshes the first active counter only. If both are active that is purgePoints, and if neither
// is, nothing happens.
void GameplayWidget::UpdatePurgePoints() {
  for (const engine::Ref<PlayerPurgePoints>& counter : {purgePoints, purgePointsDemake})
    if (counter->Host().Active()) return counter->RefreshPoints(true);
}

void GameplayWidget::UpdateGuiltLevel(bool whenDead) {
  if (purgePoints->Host().Active()) purgePoints->RefreshGuilt(whenDead);
  if (fervour->Host().Active()) fervour->RefreshGuilt(whenDead);
}

void GameplayWidget::RestoreDefaultPanelsStatus() {
  vevidaTimer->Hide();
  bossRushTimer->Hide();
  purgePointsDemake->Host().SetActive(true);
  ShowPurgePoints();
}

// ---- penitences and the arcade mode

static void SetActive(const GameplayWidget::Objects& objects, bool active) {
  for (const auto& object : objects) object->SetActive(active);
}

void GameplayWidget::OnPenitenceChanged(IPenitence* current, const PenitenceManager::Penitences&) {
  ChooseHealthDisplay();
  // Cleared first, so that without a penitence or a matching medal the image is disabled below
  // instead of keeping the previous medal.
  CurrentPenitence->sprite = nullptr;
  for (const SelectSaveSlots::PenitenceData& medal : PenitencesConfig)
    if (current && UpperCase(medal.id) == UpperCase(current->Id())) CurrentPenitence->sprite = medal.InProgress;
  CurrentPenitence->SetEnabled(bool(CurrentPenitence->sprite));
}

void GameplayWidget::ChooseHealthDisplay() {
  // Exactly one of the three displays is chosen. The arcade layout wins over the penitence, and
  // having no penitence gives a null cast and thus the normal bar.
  const bool stocks = !demakeUiIsActive && dynamic_cast<PenitencePE02*>(Core::PenitenceManager->GetCurrentPenitence());
  const bool bar = !demakeUiIsActive && !stocks;
  SetActive(normalHealthObjects, bar);
  SetActive(pe02HealthObjects, stocks);
  SetActive(demakeHealthObjects, demakeUiIsActive);
  normalPlayerHealth->SetEnabled(bar);
  pe02PlayerHealth->SetEnabled(stocks);
  demakePlayerHealth->SetEnabled(demakeUiIsActive);
  if (stocks) pe02PlayerHealth->ForceUpdate();
}

void GameplayWidget::UpdateDemakeUI(bool enableDemakeUi) {
  // The flag is read first so that it is cleared even when the mode changes too. From one arcade
  // level to the next both mode values are true, and only the flag gets the layout applied again.
  if (!std::exchange(_layoutIsDue, false) && demakeUiIsActive == enableDemakeUi) return;
  demakeUiIsActive = enableDemakeUi;
  SetActive(deactivateInDemakeObjects, !enableDemakeUi);
  ChooseHealthDisplay();
  purgePoints->Host().SetActive(!enableDemakeUi);
  purgePointsDemake->Host().SetActive(enableDemakeUi);
  // Removing before adding keeps a single subscription when the arcade layout is applied
  // repeatedly, and ends it when the arcade mode is left.
  LevelManager::OnBeforeLevelLoad.Remove(this, &GameplayWidget::OnBeforeLevelLoadDemake);
  if (enableDemakeUi) LevelManager::OnBeforeLevelLoad.Add(this, &GameplayWidget::OnBeforeLevelLoadDemake);
}

void GameplayWidget::OnBeforeLevelLoadDemake(Level*, Level*) { _layoutIsDue = true; }
