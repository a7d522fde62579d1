#pragma once
#include <map>

#include "core/Core.h"
#include "core/EntityStatus.h"
#include "core/PersistentInterface.h"
#include "levels/LevelManager.h"

class PrieDieu;
class Zerizazu;

// A place that the player can travel to once it is unlocked. One file for each lies in content/data/Teleport.
class TeleportDestination : public engine::DataAsset {
  DESCRIBED(TeleportDestination, engine::DataAsset)
  std::string id, caption;
  std::string sceneName;     // the level
  std::string teleportName;  // the arrival point inside it
  bool UseFade = true;
  bool UseCustomLoadColor = false;
  engine::Colour CustomLoadColor = engine::Colour::Black();
  bool useInUI = true, activeAtStart = false;
  int selectedSlot = -1, order = 0;
  bool labelUnderIcon = false;
  bool useInCompletition = false;
  ::PercentageType percentageType = ::PercentageType::Teleport_A;

  bool isActive = false;  // unlocked
};

// Decides where the player appears. A caller names a level, a kind of spawn point and its id; once that level is
// active, the player is created at, or moved to, the door, prie-dieu or teleport of that id.
class SpawnManager : public GameSystem, public PersistentInterface {
 public:
  enum class PosibleSpawnPoints {
    None,
    Menu,
    Editor,
    PrieDieu,
    Teleport,
    Door,
    SafePosition,
    CustomPosition,
    TeleportPrieDieu,
    Vevida
  };
  using SpawnEvent = engine::Event<::Zerizazu*>;
  using TeleportEvent = engine::Event<const std::string&>;
  using Background = LevelManager::Background;

  struct CheckPointPersistenceData : PersistentData {
    DESCRIBED(CheckPointPersistenceData, PersistentData)
    CheckPointPersistenceData() : PersistentData(std::string(CHECK_PERSITENT_ID)) {}
    std::string activePrieDieuScene, activePrieDieuId;
    PosibleSpawnPoints pendingSpawn = PosibleSpawnPoints::None;
    std::string spawnId;
    std::vector<std::string> activeTeleports;
  };

  static SpawnEvent OnPlayerSpawn;
  static TeleportEvent OnTeleport, OnTeleportPrieDieu;

  std::string InitialScene;       // when no prie-dieu was used yet
  bool AutomaticRespawn = false;  // a death leads back to the last safe place
  bool IgnoreNextAutomaticRespawn = false;
  bool HidePlayerInNextSpawn = false;
  bool FirstSpanw = false;  // after a game was loaded

  // ---- arriving somewhere
  void SpawnPlayer(const std::string& level, PosibleSpawnPoints spawnType, const std::string& id, bool usefade = true,
                   bool forceLoad = false, Background background = {});
  void SpawnFromDoor(const std::string& targetScene, const std::string& targetDoor, bool useFade);
  void ReturnThroughDoor(const std::string& door, bool useFade);  // reloads this level and arrives at that door
  void SpawnFromVevida(const std::string& targetScene, const std::string& targetTeleport, bool useFade);
  // At the prie-dieu in that cell of the world map, written as CellKey::ToString does; else at the level's first one.
  void SpawnFromTeleportOnPrieDieu(const std::string& targetScene, bool useFade, const std::string& cell = "");
  void SpawnFromMenu();
  void SpawnFromCustom(bool usefade, Background background = {});
  void Teleport(const std::string& teleportId);
  void Teleport(const TeleportDestination& teleport);
  void Respawn();              // at the active prie-dieu
  void RespawnSafePosition();  // where the player last stood safely
  void RespawnVevidaSameLevel(bool useFade, Background background = {});
  void SetCurrentToCustomSpawnData(bool IsVevida);

  // ---- set the next spawn point, for a caller that changes the level itself
  void PrepareForSpawnFromEditor() { pendingSpawn = PosibleSpawnPoints::Editor; }
  void PrepareForSpawnFromMenu() { pendingSpawn = PosibleSpawnPoints::Menu; }
  void PrepareForBossRush() { pendingSpawn = PosibleSpawnPoints::PrieDieu; }
  void PrepareForSpawnAtSafePosition();  // without one in this level: at its DebugSpawn or first prie-dieu
  void PrepareForCommandSpawn(const std::string& scene);
  void PrepareForNewGamePlus(const std::string& initialScene);
  void SetInitialSpawn(const std::string& level) { activePrieDieuScene = level; }

  void SpawnPlayerOnLevelLoad(bool createNewInstance);

  // ---- the prie-dieu where the player comes back
  void SetActivePrieDieu(PrieDieu* prieDieu);
  void SetActivePriedieuManually(const std::string& levelName, const std::string& activePriedieuPersistentID);
  const std::string& GetActivePriedieuScene() const { return activePrieDieuScene; }
  const std::string& GetActivePriedieuId() const { return activePrieDieuId; }

  // ---- places to travel to
  const std::vector<engine::Ref<TeleportDestination>>& GetAllTeleports() const { return TeleportList; }
  std::vector<engine::Ref<TeleportDestination>> GetAllUIActiveTeleports() const;
  void SetTeleportActive(const std::string& teleportId, bool active);
  bool IsTeleportActive(const std::string& teleportId) const;
  float GetPercentageCompletition() const;
  static const std::vector<std::string>& GetAllTeleportsId();

  void Start() override;
  void AllInitialized() override;

  std::string GetPersistenID() const override { return std::string(CHECK_PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override;

 private:
  static constexpr std::string_view TELEPORT_RESOURCE_DIR = "Teleport/", CHECK_PERSITENT_ID = "ID_CHECKPOINT_MANAGER";

  struct Place {
    glm::vec3 position{0};
    EntityOrientation orientation = EntityOrientation::Right;
  };
  std::optional<Place> FindPendingPlace();
  Place Fallback() const;
  void CreatePlayer(const Place& place, bool createNewInstance);
  void LoadTeleports();

  std::string activePrieDieuScene, activePrieDieuId;
  PosibleSpawnPoints pendingSpawn = PosibleSpawnPoints::None;
  std::string spawnId;  // of a prie-dieu, a teleport or a door
  glm::vec3 safePosition{0};
  engine::Ref<::Door> currentDoor;
  std::string customLevel;
  glm::vec3 customPosition{0};
  EntityOrientation customOrientation = EntityOrientation::Left;
  bool customIsVevida = false;
  std::vector<engine::Ref<TeleportDestination>> TeleportList;
  std::map<std::string, engine::Ref<TeleportDestination>> TeleportDict;
  static inline std::vector<std::string> cachedTeleportId;
};
