/*
 * Ties a cherub's spawn point to a saved record, so that one already rescued does not come back.
 * OnSpawn listens for the enemy's death, which travels through OnCherubDeath to OnCherubKilled;
 * there the flag is set, the achievement advances and a pop-up is started. On loading,
 * SetCurrentPersistentState instead stops the spawner and removes a cherub that is already there.
 * The persistent object and the configurator use each other unchecked, so both references must be
 * authored.
 */
#include "world/interactables/CherubCaptor.h"

#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/picture/Camera.h"
#include "levels/LevelManager.h"
#include "progression/AchievementsManager.h"
#include "story/DialogManager.h"
#include "ui/UIController.h"
#include "ui/overlays/PopUpWidget.h"

static void NoteInRed(const std::string& text) { engine::Note("<color=red>" + text + "</color>"); }

DESCRIBE(CherubCaptorPersistentObject, FIELDS(cherubId, spawner))
DESCRIBE(CherubCaptorPersistentObject::CherubSpawnPersistenceData,
         FIELDS(cherubId, destroyed) SAVED_AS("CherubCaptorPersistentObject+CherubSpawnPersistenceData"))

// ---- the rescue

void CherubCaptorPersistentObject::OnCherubKilled() {
  destroyed = true;
  OnCherubDestroyed(cherubId);
  spawner->DisableCherubSpawn();
  // Must precede AddProgressToAC13 and ShowPopUp, which both count the flags; set later, this
  // cherub would be missing from them.
  Core::Events->SetFlag(cherubId, true);
  AddProgressToAC13();
  // The camera is still there if the player leaves the level meanwhile.
  if (engine::Camera* camera = engine::Camera::Main()) camera->Start(ShowPopUp());
}

int CherubCaptorPersistentObject::CountRescuedCherubs() {
  int count = 0;
  // The flags are RESCUED_CHERUB_01, RESCUED_CHERUB_02 and so on, so a cherubId must match one of
  // these names to be counted.
  for (int number = 1; number <= TOTAL_NUMBER_OF_CHERUBS_FOR_AC13; ++number)
    count += Core::Events->GetFlag(Formatted("RESCUED_CHERUB_%02d", number));
  return count;
}

// Adds one cherub's share, unless the achievement already counts as many cherubs as there are flags.
void CherubCaptorPersistentObject::AddProgressToAC13() {
  constexpr float kStep = 100.f / TOTAL_NUMBER_OF_CHERUBS_FOR_AC13;
  constexpr float kSlack = 0.001f;  // summed steps are never exact
  auto& achievements = Core::AchievementsManager->Achievements;
  const auto found = achievements.find("AC13");
  // With three flags set and two steps of progress, 2.001 < 3 adds a step; with three steps
  // already there, 3.001 < 3 is false and nothing is added. A missing achievement is passed over.
  if (found != achievements.end() && found->second.Progress / kStep + kSlack < float(CountRescuedCherubs()))
    found->second.AddProgress(kStep);
}

engine::Sequence CherubCaptorPersistentObject::ShowPopUp() {
  constexpr float kAfter = 1, kShown = 3;
  // Count and level are taken before the waits, so the pop-up shows the number as it was at the
  // rescue, and a change of level can be noticed afterwards.
  const std::string count = Formatted("%d/%d", CountRescuedCherubs(), TOTAL_NUMBER_OF_CHERUBS_FOR_AC13);
  const std::string level = Core::LevelManager->GetCurrentLevelName();
  co_await engine::Seconds(kAfter);
  co_await engine::Until([] { return !Core::Dialog->InDialog; });  // he reads that first
  if (Core::Logic->IsMenuScene()) co_return;
  UIController::instance->ShowCherubPopUp(count, RELEASE_CHERUB_SFX, kShown, false);
  if (Core::LevelManager->GetCurrentLevelName() != level) UIController::instance->popUpWidget->LeaveOutTutorial();
}

// ---- saving

std::unique_ptr<PersistentData> CherubCaptorPersistentObject::GetCurrentPersistentState(const std::string&, bool) {
  auto data = CreatePersistentData<CherubSpawnPersistenceData>();
  data->cherubId = cherubId;
  data->destroyed = destroyed;
  NoteInRed("SAVING CHERUB OF ID:" + cherubId + ". Destroyed = " + (destroyed ? "True" : "False"));
  return data;
}

// A level makes its enemies before it gets its records back.
void CherubCaptorPersistentObject::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  destroyed = dynamic_cast<const CherubSpawnPersistenceData&>(data).destroyed;
  if (!destroyed) return;
  // The first call bars later spawns, the second removes a cherub spawned before the record
  // arrived; either alone would leave the other case open.
  spawner->DisableCherubSpawn();
  spawner->DestroySpawnedCherub();
}

// ---- CherubCaptorSpawnConfigurator

DESCRIBE(CherubCaptorSpawnConfigurator, FIELDS(cherubPersistentObject))

void CherubCaptorSpawnConfigurator::OnSpawn(Enemy& enemy) {
  NoteInRed("SPAWNING CHERUB OF ID:" + cherubPersistentObject->cherubId + " ");
  FlyingPatrollingEnemySpawnConfigurator::OnSpawn(enemy);
  enemy.OnDeath.Add(this, &CherubCaptorSpawnConfigurator::OnCherubDeath);
  cherub = &enemy;
}

void CherubCaptorSpawnConfigurator::OnCherubDeath() {
  NoteInRed("CHERUB OF ID:" + cherubPersistentObject->cherubId + " DIED");
  cherubPersistentObject->OnCherubKilled();
}

void CherubCaptorSpawnConfigurator::DisableCherubSpawn() {
  NoteInRed("CHERUB OF ID:" + cherubPersistentObject->cherubId + " already destroyed. Won't spawn.");
  spawnPoint->EnemySpawnDisabled = true;
}

void CherubCaptorSpawnConfigurator::DestroySpawnedCherub() {
  if (spawnPoint->HasEnemySpawned && cherub) cherub->Host().Destroy();
}
