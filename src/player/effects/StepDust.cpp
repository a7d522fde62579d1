/*
 * Hands out pooled dust clouds that match the spawner's current kind. The caller sets
 * CurrentStepDustSpawn before it calls GetStepDust, which places the cloud, gives it an owner and
 * turns it; the end of its animation state then stores it.
 */
#include "player/effects/StepDust.h"

#include "core/PoolManager.h"
#include "entities/Entity.h"
#include "levels/LevelMarkers.h"
#include "progression/DemakeManager.h"

DESCRIBE(StepDust, FIELDS(stepDustType))
DESCRIBE(StepDustSpawner, FIELDS(Owner, stepsDust))
DESCRIBE(StepDustBehaviour)

void StepDust::SetSpriteOrientation(EntityOrientation orientation) {
  if (_stepDustSpriteRenderer) _stepDustSpriteRenderer->flipX = orientation == EntityOrientation::Left;
}

void StepDustSpawner::Begin() {
  // The pools are prepared before the owner is checked, so they exist even when the error below is
  // raised.
  for (engine::Object* dust : stepsDust) PreparePoolOnce(dust, dustPoolSize);
  if (!Owner) return engine::Error("StepDust Spanwer needs an owner!");
  StepDustRoot = Owner->Host().GetBelow<::StepDustRoot>(engine::Search::All);
}

engine::Object* StepDustSpawner::TemplateOfKind() const {
  engine::Object* last = nullptr;
  // The loop does not stop at a match: if two templates share a kind, the later one in the list
  // wins.
  for (engine::Object* dust : stepsDust)
    if (dust && dust->Need<StepDust>().stepDustType == CurrentStepDustSpawn) last = dust;
  return last;
}

StepDust* StepDustSpawner::GetStepDust(const glm::vec3& stepDustPosition) {
  if (!Owner || DemakeManager::IsRunning()) return nullptr;
  const glm::vec3 place(glm::vec2(stepDustPosition), 0);
  engine::Object* cloud = TakeFromPool(TemplateOfKind(), place, {1, 0, 0, 0}, dustPoolSize);
  if (!cloud) return nullptr;
  // Puts the cloud under the current level's store, if there is one; otherwise its parent stays as
  // the pool left it.
  if (engine::Object* store = LevelEffectsStore::OfCurrentLevel()) cloud->SetParent(store);
  auto& dust = cloud->Need<StepDust>();
  dust.Owner = Owner;
  dust.SetSpriteOrientation(Owner->Status.Orientation);
  return &dust;
}

void StepDustBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* dust = animator.Get<StepDust>()) StepDustSpawner::StoreStepDust(*dust);
}
