#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"

class EnemySpawnPoint;
class Entity;
class RazoridIdurRanged;
class StraightMovingPlatform;
class WaypointsMovingPlatform;

// Calls a horde of spinning husks when the player enters its trigger, and starts some platforms when all are dead.
class RazoridIduriesCombatTrigger : public engine::Component {
  COMPONENT(RazoridIduriesCombatTrigger, engine::Component)
  // Authored.
  std::vector<engine::Ref<EnemySpawnPoint>> Enemies;
  std::vector<engine::Ref<engine::Object>> MovingPlatformGameobjects;
  engine::LayerMask TriggerMask;
  bool RemovesCameraInfluenceDuringCombat = false;  // has no effect

  bool InCombat = false;  // until a second after the platforms have started

  void ResetState();  // the fight can be fought again; husks that live go back to their places
  std::vector<engine::Ref<EnemySpawnPoint>> ShuffleEnemiesArray() const;
  static float GetSpawnPointDelayInstantiation(const EnemySpawnPoint& point);

 protected:
  void Wake() override;
  void ContactEnter(engine::Collider& other) override { ContactStay(other); }
  void ContactStay(engine::Collider& other) override;

 private:
  engine::Sequence Combat();
  void Call(EnemySpawnPoint& point);
  void CheckForAliveEnemies(Entity* lastDeadEnemy);

  std::vector<engine::Ref<StraightMovingPlatform>> movingPlatformSs;
  std::vector<engine::Ref<WaypointsMovingPlatform>> movingPlatformWs;
  std::vector<engine::Ref<RazoridIdurRanged>> spawnedEnemies;  // that still live
  bool zerizazuEnteredTrigger = false;
  engine::SequenceHandle _combat;
};
