#pragma once
#include <vector>

#include "core/Trait.h"

// An execution is a finishing move: a hit leaves an enemy standing, stunned, until the player finishes it or it comes
// round.

// Rations executions: after one, a number of executable enemies must die before a killing hit may stun again.
class ExecutionController : public engine::Referable {
 public:
  ExecutionController();
  bool CurrentEnemyCanBeExecuted = false;

  void OnEnemyDeath(Entity* entity);
  void AddKilledEnemyToList(Entity* entity);
  void SetExecutionFlag();

  void OnExecutionFired();
  void ClearKilledEntityList() { _killedEnemyList.clear(); }
  void SetCurrentPointer();  // a random number from the tier of the player's combo skill

 private:
  std::vector<engine::Identity> _killedEnemyList;  // since the last execution; each once
  int _currentPointer = 0;                         // the number of kills needed, plus one
};

// Creates the Execution object where its stunned owner stands.
class EntityExecution : public Trait {
  COMPONENT(EntityExecution, Trait)
  // Authored.
  engine::Ref<engine::Object> ExecutionPrefab;
  std::string ExecutionAwareness = "event:/SFX/Executions/Stun";  // the sound of the stun

  glm::vec2 ExecutionPosition{0};

  void InstantiateExecution();
  void DestroyExecution();  // hits the Execution once its safe time is over, which kills the owner

 protected:
  void OnStart() override;

 private:
  engine::Sequence EndExecution();
  engine::Ref<engine::Object> execution;
};

// Uses the objects of `activate` once all enemies that entered its trigger are dead. With no enemy inside it does so at
// once, so keep its object inactive until the fight begins.
class CombatFinisher : public engine::Component {
  COMPONENT(CombatFinisher, engine::Component)
  // Authored.
  float refreshRate = 0.5f;
  std::vector<engine::Ref<engine::Object>> activate;

  void Refresh();
  void RemoveDeadEnemies();
  void FinishLogic();

 protected:
  void Begin() override;
  void ContactEnter(engine::Collider& other) override;
  std::vector<engine::Ref<Entity>> enemies;

 private:
  engine::Sequence Watch();
};
