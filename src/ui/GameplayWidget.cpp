/*
 * Keeps the in-game display in step with the game's state. Every frame Tick sets the visibility of
 * the whole canvas and compares the game mode with demakeUiIsActive; only a difference makes
 * UpdateDemakeUI switch the two sets of objects. The remaining methods pass requests on to the
 * counters, mostly to those that are active.
 */
#include "ui/GameplayWidget.h"

#include "core/LevelManager.h"
#include "core/LogicManager.h"
#include "core/UIManager.h"
#include "progression/GameModeManager.h"
#include "ui/PlayerFervour.h"
#include "ui/PlayerHealth.h"
#include "ui/PlayerPurgePoints.h"
#include "ui/VevidaTimer.h"

DESCRIBE(GameplayWidget,
         FIELDS(leftPartRoot, rightPartRoot, purgePoints, purgePointsDemake, fervour, vevidaTimer, normalHealthObjects,
                demakeHealthObjects, deactivateInDemakeObjects, normalPlayerHealth, demakePlayerHealth))

void GameplayWidget::Wake() { canvas = Get<engine::Group>(); }

void GameplayWidget::Tick() {
  const bool playing = !Core::Logic->IsMenuScene() && !Core::Logic->IsAttrackScene();
  // Only the alpha changes, so the counters stay active and can still be refreshed while the
  // display can't be seen.
  canvas->alpha = playing && Core::UI->MustShowGamePlayUI() ? 1 : 0;
  UpdateDemakeUI(Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::DEMAKE));
}

// ---- tears and guilt

void GameplayWidget::ShowPurgePoints() { purgePoints->Host().SetActive(true); }
void GameplayWidget::HidePurgePoints() { purgePoints->Host().SetActive(false); }

void GameplayWidget::UpdatePurgePoints() {
  // The normal counter comes first, and the loop ends at the first active one: if both are active,
  // only the normal one is refreshed.
  for (PlayerPurgePoints* counter : {purgePoints.Get(), purgePointsDemake.Get()})
    if (counter->Host().Active()) return counter->RefreshPoints(true);
}

void GameplayWidget::UpdateGuiltLevel(bool whenDead) {
  if (purgePoints->Host().Active()) purgePoints->RefreshGuilt(whenDead);
  if (fervour->Host().Active()) fervour->RefreshGuilt(whenDead);
}

void GameplayWidget::RestoreDefaultPanelsStatus() {
  vevidaTimer->Hide();
  purgePointsDemake->Host().SetActive(true);
  ShowPurgePoints();
}

// ---- the arcade mode

static void SetActive(const GameplayWidget::Objects& objects, bool active) {
  for (const auto& object : objects) object->SetActive(active);
}

void GameplayWidget::UpdateDemakeUI(bool enableDemakeUi) {
  // Without a change nothing is touched, so a counter hidden through HidePurgePoints isn't shown
  // again by the next Tick.
  if (demakeUiIsActive == enableDemakeUi) return;
  demakeUiIsActive = enableDemakeUi;
  SetActive(deactivateInDemakeObjects, !enableDemakeUi);
  SetActive(normalHealthObjects, !enableDemakeUi);
  SetActive(demakeHealthObjects, enableDemakeUi);
  normalPlayerHealth->SetEnabled(!enableDemakeUi);
  demakePlayerHealth->SetEnabled(enableDemakeUi);
  purgePoints->Host().SetActive(!enableDemakeUi);
  purgePointsDemake->Host().SetActive(enableDemakeUi);
  if (!enableDemakeUi) return;
  // Removed first so that entering the mode repeatedly leaves one subscription.
  LevelManager::OnBeforeLevelLoad.Remove(this, &GameplayWidget::OnBeforeLevelLoadDemake);
  LevelManager::OnBeforeLevelLoad.Add(this, &GameplayWidget::OnBeforeLevelLoadDemake);
}

// Each level makes the next frame set out the display that it needs, whatever the level's own things switched.
void GameplayWidget::OnBeforeLevelLoadDemake(Level*, Level* newLevel) {
  // Stores the opposite of what the level needs, to make UpdateDemakeUI see a difference. For a
  // "D25" level it stores false, so in DEMAKE mode the next Tick sets out the arcade display
  // again; for others it stores true, so outside that mode the next Tick sets out the normal one.
  demakeUiIsActive = !newLevel->LevelName.starts_with("D25");
}
