#pragma once
#include "enemies/kinds/patrollingflyingenemy/PatrollingFlyingEnemy.h"
#include "persistence/PersistentObject.h"

class CherubCaptorSpawnConfigurator;

// One of the cherubs that are kept in flying cages. The cage is an enemy; when it dies, the cherub is free for good.
// The template "level/cherub" puts this, the spawn point and its configurator together.
class CherubCaptorPersistentObject : public PersistentObject {
  COMPONENT(CherubCaptorPersistentObject, PersistentObject)
  static constexpr int TOTAL_NUMBER_OF_CHERUBS_FOR_AC13 = 38;
  static constexpr const char* RELEASE_CHERUB_SFX = "event:/Key Event/RelicCollected";

  struct CherubSpawnPersistenceData : PersistentData {
    DESCRIBED(CherubSpawnPersistenceData, PersistentData)
    std::string cherubId;
    bool destroyed = false;
  };

  // Authored.
  std::string cherubId;  // its flag; only "RESCUED_CHERUB_01" to "RESCUED_CHERUB_38" are counted
  engine::Ref<CherubCaptorSpawnConfigurator> spawner;

  engine::Event<const std::string&> OnCherubDestroyed;  // with its id

  bool destroyed = false;  // the cage was broken

  void OnCherubKilled();
  static int CountRescuedCherubs();
  static void AddProgressToAC13();
  static engine::Sequence ShowPopUp();

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
};

// Stands beside a cage's spawn point: gives the cage its path, and reports its death to the saved object.
class CherubCaptorSpawnConfigurator : public FlyingPatrollingEnemySpawnConfigurator {
  COMPONENT(CherubCaptorSpawnConfigurator, FlyingPatrollingEnemySpawnConfigurator)
  engine::Ref<CherubCaptorPersistentObject> cherubPersistentObject;  // authored

  void DisableCherubSpawn();
  void DestroySpawnedCherub();

 protected:
  void OnSpawn(Enemy& enemy) override;

 private:
  void OnCherubDeath();

  engine::Ref<Enemy> cherub;
};
