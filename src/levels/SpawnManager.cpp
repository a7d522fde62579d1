/*
 * Turns a request to appear somewhere into a level change and a player placed in that level.
 * SpawnPlayer stores the kind of spawn point and its id in pendingSpawn and spawnId, then hands
 * over to the level manager or finishes in the open level. SpawnPlayerOnLevelLoad reads the pair
 * back, so it must be set before: FindPendingPlace looks for the matching object, Fallback steps
 * in when there is none, and CreatePlayer makes or moves the player and raises the events. The
 * pair is saved too, beside the active prie-dieu and the unlocked teleports.
 */
#include "levels/SpawnManager.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "effects/GhostTrailGenerator.h"
#include "engine/content/Copy.h"
#include "levels/LevelMarkers.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "ui/UIController.h"
#include "world/interactables/Door.h"
#include "world/interactables/PrieDieu.h"
#include "world/interactables/Teleport.h"
#include "world/interactables/VevidaPortal.h"

DESCRIBE(TeleportDestination,
         FIELDS(id, caption, sceneName, teleportName, UseFade, UseCustomLoadColor, CustomLoadColor, useInUI,
                activeAtStart, selectedSlot, order, labelUnderIcon, useInCompletition, percentageType))
DESCRIBE(SpawnManager::CheckPointPersistenceData,
         FIELDS(activePrieDieuScene, activePrieDieuId, pendingSpawn, spawnId, activeTeleports)
             SAVED_AS("Framework.Managers.SpawnManager+CheckPointPersistenceData"))

SpawnManager::SpawnEvent SpawnManager::OnPlayerSpawn;
SpawnManager::TeleportEvent SpawnManager::OnTeleport;
SpawnManager::TeleportEvent SpawnManager::OnTeleportPrieDieu;

// Compares cells in their text form. A prie-dieu whose position has no cell is passed over.
// Without a match any prie-dieu will do, and the result is null if the scene has none.
static PrieDieu* PrieDieuInCell(const std::string& cell) {
  for (PrieDieu* prieDieu : engine::Scene::FindAll<PrieDieu>())
    if (const auto own = Core::NewMapManager->GetCellKeyFromPosition(prieDieu->Position());
        own && own->ToString() == cell)
      return prieDieu;
  return engine::Scene::FindAny<PrieDieu>();
}

void SpawnManager::AllInitialized() { Core::Persistence->AddPersistentManager(*this); }

// Leaves the active prie-dieu and the pending spawn point alone; ResetPersistence clears those.
void SpawnManager::Start() {
  HidePlayerInNextSpawn = FirstSpanw = AutomaticRespawn = IgnoreNextAutomaticRespawn = customIsVevida = false;
  customLevel = "";
  LoadTeleports();
}

// ---- arriving somewhere

void SpawnManager::SpawnPlayer(const std::string& level, PosibleSpawnPoints spawnType, const std::string& id,
                               bool usefade, bool forceLoad, Background background) {
  // Stored before the level changes, because FindPendingPlace and CreatePlayer read both on
  // arrival.
  spawnId = id;
  pendingSpawn = spawnType;
  const bool here = level == Core::LevelManager->GetCurrentLevelName();
  // SpawnFromMenu names no level, so a Menu spawn must not reach ChangeLevel and finishes in the
  // open level. For the other kinds, a different level or forceLoad ends the work here for now.
  if (spawnType != PosibleSpawnPoints::Menu && (!here || forceLoad))
    return Core::LevelManager->ChangeLevel(level, false, usefade, forceLoad, background);
  // Past the check above, !here can be true just for Menu, which thus gets a new player. A door or
  // prie-dieu in the open level moves the existing one.
  if (spawnType != PosibleSpawnPoints::Teleport) return SpawnPlayerOnLevelLoad(!here);

  // Inside the level a teleport bypasses CreatePlayer: OnPlayerSpawn is not raised, and a hide
  // request stays pending. Without a player no teleport is accepted, and the warning below is
  // logged.
  for (const ::Teleport* teleport : engine::Scene::FindAll<::Teleport>()) {
    if (teleport->telportName != spawnId || !Core::Logic->Zerizazu) continue;
    Core::Logic->Zerizazu->Teleport(teleport->Position());
    Core::Logic->Zerizazu->SetOrientation(teleport->spawnOrientation, true, true);
    return OnTeleport(spawnId);
  }
  Log::Warning("** TELEPORT inside level " + id + " Not found");
}

// forceLoad stays off, so a door that leads to another door of the same level moves the player
// without a load.
void SpawnManager::SpawnFromDoor(const std::string& targetScene, const std::string& targetDoor, bool useFade) {
  SpawnPlayer(targetScene, PosibleSpawnPoints::Door, targetDoor, useFade);
}
void SpawnManager::ReturnThroughDoor(const std::string& door, bool useFade) {
  SpawnPlayer(Core::LevelManager->GetCurrentLevelName(), PosibleSpawnPoints::Door, door, useFade, true);
}
// Loads the level even if it is the open one. FindPendingPlace does not search by the id here; it
// takes the level's VevidaStart or portal.
void SpawnManager::SpawnFromVevida(const std::string& targetScene, const std::string& targetTeleport, bool useFade) {
  SpawnPlayer(targetScene, PosibleSpawnPoints::Vevida, targetTeleport, useFade, true);
}
void SpawnManager::SpawnFromTeleportOnPrieDieu(const std::string& targetScene, bool useFade, const std::string& cell) {
  // The same level is reloaded, since he still kneels there.
  const bool sameLevel = targetScene == Core::LevelManager->GetCurrentLevelName();
  // The cell travels as the spawn id, and PrieDieuInCell compares it once the level is there.
  SpawnPlayer(targetScene, PosibleSpawnPoints::TeleportPrieDieu, cell, useFade, sameLevel);
}
void SpawnManager::SpawnFromMenu() { SpawnPlayer("", PosibleSpawnPoints::Menu, ""); }

// Whether the destination is unlocked is not checked here; IsTeleportActive tells that.
void SpawnManager::Teleport(const std::string& teleportId) {
  const auto found = TeleportDict.find(teleportId);
  if (found == TeleportDict.end())
    return Log::Error("The key " + teleportId + "is not present in the teleports dictionary!");
  Teleport(*found->second);
}

// forceLoad is off, so a destination in the open level is reached through the search loop in
// SpawnPlayer, without a load.
void SpawnManager::Teleport(const TeleportDestination& teleport) {
  Background background;
  if (teleport.UseCustomLoadColor) background = teleport.CustomLoadColor;
  SpawnPlayer(teleport.sceneName, PosibleSpawnPoints::Teleport, teleport.teleportName, teleport.UseFade, false,
              background);
}

// Remembers where the player is for a later SpawnFromCustom. Without a player the level is still
// stored, but position and facing keep their former values.
void SpawnManager::SetCurrentToCustomSpawnData(bool IsVevida) {
  customIsVevida = IsVevida;
  customLevel = Core::LevelManager->GetCurrentLevelName();
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  customPosition = player->Position();
  customOrientation = player->Status.Orientation;
}

void SpawnManager::SpawnFromCustom(bool usefade, Background background) {
  // The portal's scene is read at the time of return, not when SetCurrentToCustomSpawnData ran.
  const std::string level = customIsVevida ? Core::Events->VevidaCurrentScenePortalToReturn : customLevel;
  // The same level is reloaded, since the cutscene in it has left the screen black.
  const bool sameLevel = level == Core::LevelManager->GetCurrentLevelName();
  // An empty customLevel means that nothing was stored or that it was already used; then nobody is
  // spawned, except on a Vevida return.
  if (customIsVevida || !level.empty())
    SpawnPlayer(level, customIsVevida ? PosibleSpawnPoints::Vevida : PosibleSpawnPoints::CustomPosition, "", usefade,
                sameLevel, background);
  // One stored place serves one return, so a second call does nothing. customPosition and
  // customOrientation must survive, since FindPendingPlace reads them after the load.
  customLevel = "";
  customIsVevida = false;
}

void SpawnManager::Respawn() {
  if (IsBlank(activePrieDieuScene)) {
    Log::Error("Respawn: Respawn without scene, loading initial");
    // A level that --scene opened has no active prie-dieu, so it is entered again.
    activePrieDieuScene = IsBlank(InitialScene) ? Core::LevelManager->GetCurrentLevelName() : InitialScene;
  }
  // forceLoad reloads the level even if the prie-dieu stands in the open one. If no prie-dieu has
  // this id, Fallback picks the place.
  SpawnPlayer(activePrieDieuScene, PosibleSpawnPoints::PrieDieu, activePrieDieuId, true, true);
  UIController::instance->UpdatePurgePoints();
}

void SpawnManager::RespawnSafePosition() {
  if (Core::LevelManager->LastSafeLevel.empty()) return Respawn();  // he has not stood on safe ground yet
  // On arrival SpawnPlayerOnLevelLoad sees this flag and calls CherubRespawn on the player.
  Core::Events->SetFlag("CHERUB_RESPAWN", true);
  // Copied now, since the place is read back after the level change.
  safePosition = Core::LevelManager->LastSafePosition;
  SpawnPlayer(Core::LevelManager->LastSafeLevel, PosibleSpawnPoints::SafePosition, "", true, true);
  UIController::instance->UpdatePurgePoints();
}

// Sets the same flag as RespawnSafePosition, but the player arrives at the level's VevidaStart or,
// failing that, its portal.
void SpawnManager::RespawnVevidaSameLevel(bool useFade, Background background) {
  Core::Events->SetFlag("CHERUB_RESPAWN", true);
  safePosition = Core::LevelManager->LastSafePosition;
  SpawnPlayer(Core::LevelManager->GetCurrentLevelName(), PosibleSpawnPoints::Vevida, "", useFade, true, background);
  UIController::instance->UpdatePurgePoints();
}

// Coordinates from another level would mean nothing here, so the safe position counts just when it
// was recorded in the current level. That level must therefore be the current one when this is
// called.
void SpawnManager::PrepareForSpawnAtSafePosition() {
  const bool known = Core::LevelManager->LastSafeLevel == Core::LevelManager->GetCurrentLevelName();
  pendingSpawn = known ? PosibleSpawnPoints::SafePosition : PosibleSpawnPoints::Editor;
  safePosition = Core::LevelManager->LastSafePosition;
}

void SpawnManager::PrepareForCommandSpawn(const std::string& scene) {
  // With an empty spawnId, Fallback logs a plain line instead of a warning if no prie-dieu
  // matches.
  activePrieDieuId = spawnId = "";
  activePrieDieuScene = scene;
  pendingSpawn = PosibleSpawnPoints::PrieDieu;
}

void SpawnManager::PrepareForNewGamePlus(const std::string& initialScene) {
  // Has to come first, since it clears the scene and the pending spawn that are set next. It also
  // puts the teleports back to their starting state.
  ResetPersistence();
  activePrieDieuScene = initialScene;
  pendingSpawn = PosibleSpawnPoints::PrieDieu;
}

// ---- finding the spawn point

template <class T, class F>
static T* FindWhere(F holds) {
  // If several objects match, the first in the order of FindAll wins.
  for (T* one : engine::Scene::FindAll<T>())
    if (holds(*one)) return one;
  return nullptr;
}

// Does more than search: a door is kept in currentDoor for CreatePlayer, and a TeleportPrieDieu
// arrival makes its prie-dieu the active one. An empty result sends the caller to Fallback.
std::optional<SpawnManager::Place> SpawnManager::FindPendingPlace() {
  const auto at = [](const auto* object) -> std::optional<Place> {
    // A missing object gives no place at all rather than the origin, so that Fallback gets its
    // turn.
    if (!object) return {};
    return Place{object->Position(), object->spawnOrientation};
  };
  switch (pendingSpawn) {
    case PosibleSpawnPoints::Menu:  // also in a level that --scene or the menu's credits button opened
      if (const auto* debug = engine::Scene::FindAny<DebugSpawn>()) return Place{debug->Position()};
      // This is a real result, the origin facing right, so the menu does not go on to Fallback.
      return Place();
    case PosibleSpawnPoints::Editor:
      // A DebugSpawn goes before a prie-dieu here; Fallback tries them the other way round.
      if (const auto* debug = engine::Scene::FindAny<DebugSpawn>()) return Place{debug->Position()};
      return at(engine::Scene::FindAny<PrieDieu>());
    case PosibleSpawnPoints::PrieDieu:
      return at(FindWhere<PrieDieu>([&](const PrieDieu& one) { return one.GetPersistenID() == spawnId; }));
    case PosibleSpawnPoints::Teleport:
      return at(FindWhere<::Teleport>([&](const ::Teleport& one) { return one.telportName == spawnId; }));
    case PosibleSpawnPoints::Door: {
      currentDoor = FindWhere<::Door>([&](const ::Door& one) { return one.identificativeName == spawnId; });
      if (!currentDoor) return {};
      // A door without a spawn point of its own lets the player appear at the door itself. The
      // facing comes from the door in both cases.
      const engine::Object* point = currentDoor->spawnPoint;
      return Place{point ? point->Position() : currentDoor->Position(), currentDoor->exitOrientation};
    }
    case PosibleSpawnPoints::SafePosition:
      // No facing is recorded with a safe position, so the player looks left.
      return Place{safePosition, EntityOrientation::Left};
    case PosibleSpawnPoints::CustomPosition:
      return Place{customPosition, customOrientation};
    case PosibleSpawnPoints::TeleportPrieDieu: {
      PrieDieu* chosen = PrieDieuInCell(spawnId);
      // A null prie-dieu is fine for both calls: this one returns at once, and the next gives no
      // place.
      SetActivePrieDieu(chosen);
      return at(chosen);
    }
    case PosibleSpawnPoints::Vevida:
      // In a level that has both, the start wins over the portal.
      if (const auto* start = engine::Scene::FindAny<VevidaStart>()) return at(start);
      if (const auto* portal = engine::Scene::FindAny<VevidaPortal>())
        return Place{portal->Position(), portal->Orientation()};
      return {};
    case PosibleSpawnPoints::None:
      Log::Warning("SpawnManager: Pending spawn IS NONE");
      return {};
  }
  return {};
}

// The last resort: a prie-dieu, then a DebugSpawn, then the origin, so there is a place in any
// scene. The last two leave the facing at its default, right.
SpawnManager::Place SpawnManager::Fallback() const {
  const std::string line = "SpawnManager: Pending spawn " + std::string(engine::NameOf(pendingSpawn)) + " with id " +
                           spawnId + "not found, trying spanw first PrieDeu or Debug or Zero";
  spawnId.empty() ? Log::Raw(line) : Log::Warning(line);  // a new game, the menu and the console name only the level
  if (const auto* first = engine::Scene::FindAny<PrieDieu>()) return {first->Position(), first->spawnOrientation};
  if (const auto* debug = engine::Scene::FindAny<DebugSpawn>()) return {debug->Position()};
  return {};
}

void SpawnManager::SpawnPlayerOnLevelLoad(bool createNewInstance) {
  // CreatePlayer clears this at its end, but not when it returns early for want of the template,
  // so a door from an earlier arrival could still be here.
  currentDoor = nullptr;
  const std::optional<Place> place = FindPendingPlace();
  CreatePlayer(place ? *place : Fallback(), createNewInstance);
  // Must follow CreatePlayer, which may have replaced the player.
  if (Core::Events->GetFlag("CHERUB_RESPAWN") && Core::Logic->Zerizazu) Core::Logic->Zerizazu->CherubRespawn();
  // The exchange makes the rest a one-time step: the first arrival after FirstSpanw was set
  // refreshes the displays, later ones stop here.
  if (!std::exchange(FirstSpanw, false)) return;
  UIController::instance->UpdatePurgePoints();
  UIController::instance->UpdateGuiltLevel(true);
}

void SpawnManager::CreatePlayer(const Place& place, bool createNewInstance) {
  engine::Object* prefab = engine::Assets::Template("Core/Zerizazu");
  if (!prefab) return;
  // Without a request for a new instance, an existing player is moved and so keeps its state.
  if (createNewInstance || !Core::Logic->Zerizazu) {
    if (Core::Logic->Zerizazu) Core::Logic->Zerizazu->Host().Destroy();  // the same level is loaded again
    Core::Logic->Zerizazu = engine::Copy(*prefab, place.position).Get<::Zerizazu>();
  } else {
    Core::Logic->Zerizazu->Teleport(place.position);
  }
  GhostTrailGenerator::AreGhostTrailsAllowed = true;
  Zerizazu& player = *Core::Logic->Zerizazu;
  if (std::exchange(HidePlayerInNextSpawn, false)) player.Hide();
  player.SetOrientation(place.orientation, true, true);
  // Listeners receive a player that is already placed, turned and, if asked for, hidden. The
  // teleport events come after this one.
  OnPlayerSpawn(&player);

  // These events carry the id that was asked for, even if Fallback chose the place. For a
  // prie-dieu that is the cell, not the persistent id.
  if (pendingSpawn == PosibleSpawnPoints::TeleportPrieDieu) OnTeleportPrieDieu(spawnId);
  if (pendingSpawn == PosibleSpawnPoints::Teleport) OnTeleport(spawnId);
  if (pendingSpawn == PosibleSpawnPoints::Door && currentDoor) Core::LevelManager->PendingrDoorToExit = currentDoor;
  currentDoor = nullptr;
}

// ---- the prie-dieu where the player comes back

void SpawnManager::SetActivePrieDieu(PrieDieu* prieDieu) {
  // Null leaves the former active prie-dieu in force.
  if (!prieDieu) return;
  prieDieu->SetLigthed(true);
  // The open level is recorded with the id, so the prie-dieu has to stand in it.
  SetActivePriedieuManually(Core::LevelManager->GetCurrentLevelName(), prieDieu->GetPersistenID());
}

void SpawnManager::SetActivePriedieuManually(const std::string& levelName,
                                             const std::string& activePriedieuPersistentID) {
  activePrieDieuScene = levelName;
  activePrieDieuId = activePriedieuPersistentID;
}

// ---- places to travel to

void SpawnManager::LoadTeleports() {
  TeleportList.clear();
  TeleportDict.clear();
  for (TeleportDestination* one : engine::Assets::All<TeleportDestination>(TELEPORT_RESOURCE_DIR))
    TeleportList.push_back(one);
  // A stable sort keeps destinations of equal order as the assets delivered them.
  std::ranges::stable_sort(TeleportList, {}, [](const auto& one) { return one->order; });
  for (const auto& one : TeleportList) {
    // If two destinations share an id, the later one in the sorted list is found by id, while both
    // stay in the list.
    TeleportDict[one->id] = one;
    one->isActive = one->activeAtStart;
  }
}

std::vector<engine::Ref<TeleportDestination>> SpawnManager::GetAllUIActiveTeleports() const {
  std::vector<engine::Ref<TeleportDestination>> active;
  for (const auto& one : TeleportList)
    if (one->isActive && one->useInUI) active.push_back(one);
  return active;
}

void SpawnManager::SetTeleportActive(const std::string& teleportId, bool active) {
  const auto found = TeleportDict.find(teleportId);
  if (found == TeleportDict.end()) return;
  found->second->isActive = active;
  // Comes after the change so that the check sees the new state. An unknown id does not get this
  // far.
  Core::AchievementsManager->CheckProgressToAC46();
}

bool SpawnManager::IsTeleportActive(const std::string& teleportId) const {
  const auto found = TeleportDict.find(teleportId);
  return found != TeleportDict.end() && found->second->isActive;
}

// Adds up the unlocked destinations that count towards completion. If a type were worth 0.5, two
// such destinations would give 1.0.
float SpawnManager::GetPercentageCompletition() const {
  float sum = 0;
  for (const auto& one : TeleportList)
    if (one->isActive && one->useInCompletition) sum += GameConstants::PercentageValues.at(one->percentageType);
  return sum;
}

// Reads the assets at the first call and does not depend on TeleportList. The ids are sorted
// alphabetically, not by order.
const std::vector<std::string>& SpawnManager::GetAllTeleportsId() {
  if (!cachedTeleportId.empty()) return cachedTeleportId;
  for (const TeleportDestination* one : engine::Assets::All<TeleportDestination>(TELEPORT_RESOURCE_DIR))
    cachedTeleportId.push_back(one->id);
  std::ranges::sort(cachedTeleportId);
  return cachedTeleportId;
}

// ---- saving

std::unique_ptr<PersistentData> SpawnManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<CheckPointPersistenceData>();
  data->activePrieDieuScene = activePrieDieuScene;
  if (IsBlank(activePrieDieuScene)) {
    Log::Warning("PersistentManager get activePrieDieuScene, no scene yet");
    // Goes into the saved data alone; the member stays blank, so Respawn still chooses for itself.
    data->activePrieDieuScene = InitialScene;
  }
  data->activePrieDieuId = activePrieDieuId;
  data->pendingSpawn = pendingSpawn;
  data->spawnId = spawnId;
  for (const auto& one : TeleportList)
    if (one->isActive) data->activeTeleports.push_back(one->id);
  Log::Debug("<color=red> Active priedieu scene: " + activePrieDieuScene + "\n activePriedieuId" + activePrieDieuId +
             "</color>");
  return data;
}

// With isloading, the player goes to the active prie-dieu, whatever spawn was pending when the
// data was made, and the unlocked teleports are restored. Without it, the pending spawn is taken
// over and the teleports are left alone.
void SpawnManager::SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string&) {
  // A cast to a reference throws std::bad_cast if the data is of another type.
  const auto& saved = dynamic_cast<const CheckPointPersistenceData&>(data);
  activePrieDieuScene = saved.activePrieDieuScene;
  activePrieDieuId = saved.activePrieDieuId;
  if (isloading) {
    spawnId = activePrieDieuId;
    pendingSpawn = PosibleSpawnPoints::PrieDieu;
    // Back to the starting state first, or places unlocked in a game played before would stay
    // open.
    for (const auto& one : TeleportList) one->isActive = one->activeAtStart;
    // Saved ids that no destination has any more are skipped.
    for (const std::string& id : saved.activeTeleports)
      if (const auto found = TeleportDict.find(id); found != TeleportDict.end()) found->second->isActive = true;
    return;
  }
  pendingSpawn = saved.pendingSpawn;
  spawnId = saved.spawnId;
  if (pendingSpawn != PosibleSpawnPoints::TeleportPrieDieu) return;
  // Searches the current scene, so the level's objects must exist by now.
  SetActivePrieDieu(PrieDieuInCell(spawnId));
  // He has arrived. Otherwise a level that only a cutscene shows would make its own prie-dieu the active one.
  pendingSpawn = PosibleSpawnPoints::PrieDieu;
  // Replaces the cell with a persistent id, which is what the PrieDieu case compares. If the scene
  // has no prie-dieu, this is the saved id.
  spawnId = activePrieDieuId;
}

void SpawnManager::ResetPersistence() {
  // InitialScene is kept, since Respawn and saving fall back on it.
  activePrieDieuScene = activePrieDieuId = spawnId = "";
  pendingSpawn = PosibleSpawnPoints::None;
  LoadTeleports();
}
