#pragma once
#include <vector>

#include "core/PoolObject.h"
#include "engine/base/Event.h"

class AlliedCherub;
class Enemy;

// The pooled flight of cherubs. It deploys them, launches one at a time at the nearest enemy that it can reach, and
// goes back to its pool when all have vanished.
class AlliedCherubSystem : public PoolObject {
  COMPONENT(AlliedCherubSystem, PoolObject)
  struct AlliedCherubSlot {
    RECORD(AlliedCherubSlot)
    glm::vec2 Offset{0};                       // from the player
    engine::Ref<engine::Object> AlliedCherub;  // the template
  };

  // Authored.
  std::vector<AlliedCherubSlot> AlliedCherubs;
  float MinDistanceAttack = 7;    // units from the player
  float CheckEnemyLapse = 0.75f;  // seconds between two searches

  engine::Event<AlliedCherubSystem&> OnCherubsDepleted;  // none is left to launch
  bool IsEnable = false;          // from the deployment until every cherub has been stored; unused so far
  bool IsCherubDeployed = false;  // the whole flight has appeared

  void OnObjectReuse() override { FindLevelEnemies(); }
  void DeployCherubs();
  void StoreCherub(AlliedCherub& cherub);
  void DisposeSystem();  // the prayer is over; only cherubs on their way to an enemy stay
  bool IsDisposed() const { return _disposed; }
  void Abandon();  // the player is gone, and all cherubs go with him

 protected:
  void Tick() override;

 private:
  using Cherubs = std::vector<engine::Ref<AlliedCherub>>;
  static constexpr float kBetweenCherubs = 0.1f, kSettlingSeconds = 0.75f;
  static constexpr float kHeadStart = 0.9f;  // the share of CheckEnemyLapse that a search without a target skips

  engine::Sequence Deploy();
  void GetCherub(const AlliedCherubSlot& slot);
  void FindLevelEnemies();
  Enemy* GetCloserEnemy() const;
  bool CanAttackEnemy(const Enemy& e) const;
  bool LaunchCherubToEnemy(Enemy& e);
  void EndIfAllAreStored();

  Cherubs _flight;           // those that are in the air
  Cherubs AvailableCherubs;  // those of them that have not been launched
  Cherubs cherubList;        // stored ones, for later casts
  std::vector<engine::Ref<Enemy>> LevelEnemies, LevelEnemiesChecked;
  float currentCheckEnemyLapse = 0;
  bool _disposed = false;
  engine::SequenceHandle _deploying;
};

// Keeps the player's flight of cherubs, and ends his prayer when the last one is launched.
class AlliedCherubPrayer : public engine::Component {
  COMPONENT(AlliedCherubPrayer, engine::Component)
  engine::Ref<engine::Object> systemTemplate;  // authored

  void InstantiateCherubs();
  void DisposeCherubs();

 protected:
  void Begin() override;
  void OnDisable() override;

 private:
  void OnCherubsDepleted(AlliedCherubSystem& system);

  engine::Ref<AlliedCherubSystem> _system;
};
