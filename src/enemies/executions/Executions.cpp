/*
 * Rations executions, sets out the object by which a stunned enemy is finished, and sets off a
 * group of objects when a fight is won. Deaths and executions reach ExecutionController as events:
 * deaths fill its list until CurrentEnemyCanBeExecuted is set, which Enemy reads when a hit would
 * kill, and an execution empties the list and draws a new number. EntityExecution and
 * CombatFinisher share no state with it; the latter keeps its own list of enemies and polls it.
 */
#include "enemies/executions/Executions.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/content/Copy.h"
#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "player/sword/Combo.h"
#include "world/IActionable.h"
#include "world/interactables/Execution.h"

// ---- ExecutionController

ExecutionController::ExecutionController() {
  Entity::Death.Add(this, &ExecutionController::OnEnemyDeath);
  Enemy::OnExecutionFired.Add(this, &ExecutionController::OnExecutionFired);
}

void ExecutionController::OnEnemyDeath(Entity* entity) {
  AddKilledEnemyToList(entity);
  SetExecutionFlag();
}

void ExecutionController::AddKilledEnemyToList(Entity* entity) {
  const engine::Referable* dead = entity;
  if (entity->IsExecutable && std::ranges::find(_killedEnemyList, engine::Identity(dead)) == _killedEnemyList.end())
    _killedEnemyList.emplace_back(dead);
}

// With a _currentPointer of 4 the third death sets the flag, since 3 >= 4 - 1. With 2 or less a
// single one does. The test for an empty list matters there: this also runs when something that
// isn't executable dies.
void ExecutionController::SetExecutionFlag() {
  if (!_killedEnemyList.empty() && int(_killedEnemyList.size()) >= _currentPointer - 1)
    CurrentEnemyCanBeExecuted = true;
}

void ExecutionController::OnExecutionFired() {
  ClearKilledEntityList();
  SetCurrentPointer();
  CurrentEnemyCanBeExecuted = false;
}

// Without a player or his Combo the previous number stays in force.
void ExecutionController::SetCurrentPointer() {
  const Combo* combo = Core::Logic->Zerizazu ? Core::Logic->Zerizazu->Host().GetBelow<Combo>() : nullptr;
  if (!combo) return;
  const Combo::ExecutionTier& tier = !combo->IsAvailable()               ? combo->DefaulExecutionTier
                                     : combo->GetMaxSkill() == "COMBO_1" ? combo->FirstUpgradeExecutionTier
                                                                         : combo->SecondUpgradeExecutionTier;
  _currentPointer = engine::Random::Range(tier.MinExecutionTier, tier.MaxExecutionTier);
}

// ---- EntityExecution

DESCRIBE(EntityExecution, FIELDS(ExecutionPrefab, ExecutionAwareness))

void EntityExecution::OnStart() {
  if (!ExecutionPrefab) engine::Error("An Execution Prefab Is Needed!");
}

// The sound plays even without a prefab. If the owner is no Enemy, the cast leaves ExecutedEntity
// empty.
void EntityExecution::InstantiateExecution() {
  Core::Audio->PlaySfx(ExecutionAwareness);
  if (!ExecutionPrefab) return;
  execution = &engine::Copy(*ExecutionPrefab, EntityOwner->Position());
  ExecutionPosition = execution->Position();
  if (auto* offered = execution->GetBelow<::Execution>())
    offered->ExecutedEntity = dynamic_cast<Enemy*>(EntityOwner.Get());
  const auto& player = Core::Logic->Zerizazu;
  for (auto* shown : execution->GetAllBelow<engine::SpriteRenderer>())
    if (shown->Host().tag == "Interactable") {
      shown->flipX = player && player->Position().x < execution->Position().x;  // it faces the player
      break;
    }
}

void EntityExecution::DestroyExecution() {
  if (execution) Start(EndExecution());
}

// The Execution may be gone before the wait is over, so a Ref holds it and is tested again. With
// the default SafeTimeThreshold of 0.5 the blow falls after 0.6 seconds; without the extra 0.1 it
// could still fall within the safe time.
engine::Sequence EntityExecution::EndExecution() {
  constexpr float kLater = 0.1f, kDeadly = 100;
  const engine::Ref<::Execution> offered = execution->GetBelow<::Execution>();
  if (!offered) co_return;
  co_await engine::Seconds(offered->SafeTimeThreshold + kLater);
  const Hit last{.DamageAmount = kDeadly};
  if (offered) offered->Damage(last);
}

// ---- CombatFinisher

DESCRIBE(CombatFinisher, FIELDS(refreshRate, activate) CALLS(Refresh))

void CombatFinisher::Begin() { Start(Watch()); }

// Waits until the saved state of the objects in `activate` is restored, and until ContactEnter has listed the enemies.
engine::Sequence CombatFinisher::Watch() {
  co_await engine::Until([] { return !Core::LevelManager->InsideChangeLevel; });
  co_await engine::NextStep();
  CallEvery(0, refreshRate, engine::OperationName("Refresh"));
}

// An enemy with several colliders enters more than once but is listed once. Leaving the trigger
// doesn't take it off the list: it still has to die.
void CombatFinisher::ContactEnter(engine::Collider& other) {
  if (other.Host().tag != "NPC") return;
  Entity* entity = other.Host().GetAbove<Entity>();
  if (entity && std::ranges::find(enemies, entity, &engine::Ref<Entity>::Get) == enemies.end())
    enemies.emplace_back(entity);
}

void CombatFinisher::Refresh() {
  RemoveDeadEnemies();
  if (!enemies.empty()) return;
  // Ends the repetition that Watch began, or the objects would be used again at every refresh.
  CancelCalls();
  FinishLogic();
}

// An empty Ref counts as dead, or an enemy removed from the scene would hold up the finish for
// ever.
void CombatFinisher::RemoveDeadEnemies() {
  std::erase_if(enemies, [](const engine::Ref<Entity>& enemy) { return !enemy || enemy->Dead(); });
}

void CombatFinisher::FinishLogic() {
  for (const auto& object : activate)
    if (object)
      for (IActionable* actionable : object->GetAll<IActionable>()) actionable->Use();
}
