#pragma once
#include "entities/Entity.h"
#include "player/companions/SmoothChase.h"

class Enemy;
class FamiliarBehaviour;
class StateMachine;
namespace engine {
class AfterImages;
}

// A fledgling that flutters after the player and shows him the level's caged cherub. Nothing hurts it.
class Familiar : public Entity, public IDamageable {
  COMPONENT(Familiar, Entity)
  engine::Ref<Entity> Owner;
  engine::Ref<engine::AfterImages> GhostTrail;
  engine::Ref<FamiliarBehaviour> Behaviour;
  engine::Ref<::StateMachine> StateMachine;

  void Dispose() { Host().Destroy(); }

  void Damage(Hit) override {}
  glm::vec3 GetPosition() const override { return Position(); }
  bool BleedOnImpact() const override { return false; }
  bool SparkOnImpact() const override { return false; }

 protected:
  void OnAwake() override;
};

// It looks for a cherub once, and stays with it until it is free.
class FamiliarBehaviour : public engine::Component {
  COMPONENT(FamiliarBehaviour, engine::Component)
  // Authored, in units and seconds.
  glm::vec2 PlayerOffsetPosition{0}, CherubOffsetPosition{0};  // behind and above
  float ChasingSpeed = 5;
  float CherubCriticalDistance = 4;       // nearer than this it follows the cherub tightly, and leaves no trail
  float AmplitudeX = 10, AmplitudeY = 5;  // of the drift, which moves only its picture
  float SpeedX = 1, SpeedY = 2;           // radians a second

  engine::Ref<::Familiar> Familiar;
  engine::Ref<Enemy> CherubInstance;
  float ChasingElongation = 0.5f;  // the smoothing time, which each state sets

  void Floating();
  void ChasingEntity(const Entity& entity, glm::vec2 offset);

 protected:
  void Wake() override { Familiar = Get<::Familiar>(); }
  void Begin() override;

 private:
  static constexpr std::string_view CherubName = "CollectibleCherubCaptor";
  static constexpr float kSearchAfter = 3, kDriftGrowsFor = 1;  // seconds

  engine::Sequence LookForCherub();
  bool FindCherub();
  void OnCherubRescued();
  void SetOrientationByVelocity(const glm::vec3& velocity);

  SmoothChase _chase;
  float _index = 0;  // seconds of drifting
  glm::vec2 _currentAmplitude{0};
};
