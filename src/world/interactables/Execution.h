#pragma once
#include "engine/scene/Layers.h"
#include "entities/combat/Hit.h"
#include "world/interactables/FinishingMove.h"

class Enemy;

// Stands in for a stunned enemy; EntityExecution creates it. The player uses it to execute the enemy, or hits it to
// kill the enemy the ordinary way. If he does neither, its StuntBehaviour revives the enemy.
class Execution : public FinishingMove, public IDamageable {
  COMPONENT(Execution, FinishingMove)
  // Authored.
  engine::Ref<engine::Object> ExecutionAwareness;  // the template of the cue that marks the stun
  engine::LayerMask AllowedFloor;
  float SafeTimeThreshold = 0.5f;  // seconds in which hits are ignored
  std::string TutorialID;

  engine::Ref<Enemy> ExecutedEntity;

  bool PlayerIsOnSameFloor() const;
  bool CanBeConsumed() const override;
  void TriggerAwareness();
  void ShowTutorial();

  void Damage(Hit hit) override;
  bool SparkOnImpact() const override { return false; }
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnDispose() override;
  void OnMoveStarted() override;
  void InteractionEnd() override;
  void OnMoveOver() override;

 private:
  static constexpr float OverlappedInteractorDistanceOffset = 2.5f;
  static constexpr float AttackCooldown = 0.5f;  // seconds after a press of attack in which interact does not count
  static constexpr int TOTAL_NUMBER_OF_DIFFERENT_EXECUTIONS_FOR_AC27 = 5;

  void UpdatePrompt();                // shows the button only where it does something
  void SetOverlappedInteractables();  // makes those nearby ignore the button
  void ReleaseOverlappedInteractables();
  void AddFervourBonus();
  void AddProgressToAC27();

  std::vector<engine::Ref<Interactable>> overlappedInteractables;
  float _currentTimeThreshold = 0, attackCoolDown = 0;
  bool _offered = false;
};

// Marks the cue that an Execution creates, and destroys it once it has been shown.
class ExecutionAwareness : public engine::Component {
  COMPONENT(ExecutionAwareness, engine::Component)
  float seconds = 1;  // authored

 protected:
  void Begin() override { Start(Vanish()); }

 private:
  engine::Sequence Vanish();
};

// A finishing move with no enemy behind it, which a boss's death leaves where the boss fell.
class FakeExecution : public FinishingMove {
  COMPONENT(FakeExecution, FinishingMove)
  // Authored.
  bool IsZuvoveze = true;  // with the true sword heart equipped, level scripts are told of its start and end
  bool CreatesSomethingAfterExecution = true;
  engine::Ref<engine::Object> TemplateToCreateAfterExecution;
  EntityOrientation InstanceOrientation = EntityOrientation::Right;  // Right mirrors what is created

 protected:
  void OnUpdate() override;
  void OnMoveStarted() override { Announce("TRUE ENDING EXECUTION START"); }
  void InteractionEnd() override;

 private:
  void Announce(std::string_view event) const;
};
