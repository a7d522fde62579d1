#pragma once
#include "core/Core.h"
#include "core/EntityStatus.h"
#include "core/PoolObject.h"
#include "core/Trait.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"

// A pooled cloud of dust at the feet, for steps, jumps and landings.
class StepDust : public PoolObject {
  COMPONENT(StepDust, PoolObject)
  enum class StepDustType { Running, StartRun, Landing, StopRunning, Jump, Crouch, Attack1, Attack2, FinishingAttack };

  StepDustType stepDustType = StepDustType::Running;  // authored
  engine::Ref<Entity> Owner;

  void SetSpriteOrientation(EntityOrientation orientation);

 protected:
  void Wake() override { _stepDustSpriteRenderer = Get<engine::SpriteRenderer>(); }

 private:
  engine::Ref<engine::SpriteRenderer> _stepDustSpriteRenderer;
};

// Marks the point of an entity at which its step dust appears.
SUBCLASS(StepDustRoot, Trait)

class StepDustSpawner : public engine::Component {
  COMPONENT(StepDustSpawner, engine::Component)
  engine::Ref<Entity> Owner;                           // authored
  std::vector<engine::Ref<engine::Object>> stepsDust;  // authored: a template for each kind

  engine::Ref<::StepDustRoot> StepDustRoot;
  StepDust::StepDustType CurrentStepDustSpawn = StepDust::StepDustType::Running;

  StepDust* GetStepDust(const glm::vec3& stepDustPosition);  // null if the current kind has no template
  static void StoreStepDust(StepDust& stepDust) { stepDust.Destroy(); }

 protected:
  void Begin() override;

 private:
  static constexpr int dustPoolSize = 3;
  engine::Object* TemplateOfKind() const;
};

// Returns the dust to its pool when its state ends.
class StepDustBehaviour : public engine::StateBehaviour {
  DESCRIBED(StepDustBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};
