#pragma once
#include <vector>

#include "core/Trait.h"

// An execution is a finishing move: a hit leaves an enemy standing, stunned, until the player finishes it or it comes
// round.

// Rations them. After an execution some enemies must die in the ordinary way before a blow may lead to the next.
class ExecutionController : public engine::Referable {
 public:
  ExecutionController();
  bool CurrentEnemyCanBeExecuted = false;

  void OnEnemyDeath(Entity* entity);
  void AddKilledEnemyToList(Entity* entity);
  void SetExecutionFlag();

  void OnExecutionFired();
  void ClearKilledEntityList() { _killedEnemyList.clear(); }
  void SetCurrentPointer();  // by chance, within the tier of the player's combo

 private:
  std::vector<engine::Identity> _killedEnemyList;  // since the last execution; each once
  int _currentPointer = 0;                         // one more than must die
};

// Puts the thing that the player uses for the finishing move where its stunned owner stands.
class EntityExecution : public Trait {
  COMPONENT(EntityExecution, Trait)
  // Authored.
  engine::Ref<engine::Object> ExecutionPrefab;
  std::string ExecutionAwareness;  // its sound

  glm::vec2 ExecutionPosition{0};

  void InstantiateExecution();
  void DestroyExecution();  // the owner dies instead

 protected:
  void OnStart() override;

 private:
  engine::Sequence EndExecution();
  engine::Ref<engine::Object> execution;
};

// Uses the gates of an arena once all enemies that entered its trigger are dead. With nobody inside that is at once, so
// keep its object off until the fight begins.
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

 private:
  std::vector<engine::Ref<Entity>> enemies;
};
