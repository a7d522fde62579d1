/*
 * Links the player's death to his return. It subscribes to the player when he spawns; his death
 * then hides the boss's health and leads either to an immediate respawn or, after a short wait, to
 * restored progress and a respawn at the safe position.
 */
#include "ui/DeadScreenWidget.h"

#include "core/LogicManager.h"
#include "core/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "ui/UIController.h"

DESCRIBE(DeadScreenWidget)

void DeadScreenWidget::Wake() { SpawnManager::OnPlayerSpawn.Add(this, &DeadScreenWidget::OnZerizazuReady); }

void DeadScreenWidget::OnZerizazuReady(Zerizazu* zerizazu) { zerizazu->OnDead.Add(this, &DeadScreenWidget::OnDead); }

void DeadScreenWidget::OnDead() {
  UIController::instance->HideBossHealth();
  // Reading the flag clears it, even with AutomaticRespawn off, so it counts for one death.
  const bool ignored = std::exchange(Core::SpawnManager->IgnoreNextAutomaticRespawn, false);
  if (ignored || !Core::SpawnManager->AutomaticRespawn) return Core::Logic->Zerizazu->Respawn();
  Start(BringBack());
}

// The player sees what happened first.
engine::Sequence DeadScreenWidget::BringBack() {
  constexpr float kSeen = 1.2f;
  co_await engine::Seconds(kSeen);
  Core::Persistence->RestoreStored();
  Core::SpawnManager->RespawnSafePosition();
}
