#pragma once
#include <optional>

#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"

class SmartPlatformCollider;

// An enemy with a platform controller. It casts a shadow, keeps Status.IsGrounded true to the controller, and lands
// on its first frame.
class WalkingEnemy : public Enemy {
  COMPONENT(WalkingEnemy, Enemy)
  engine::Ref<SmartPlatformCollider> Collider;

  void SetPositionAtStart() override;

 protected:
  std::optional<float> gravityScaleOnceLanded;  // empty: as authored

  void OnAwake() override;
  void OnUpdate() override;
};

// Walks and turns, with the animator's "WALK" and "TURN". It decides nothing: a subclass, a tree or states do.
class WalkingBehaviour : public EnemyBehaviour {
  COMPONENT(WalkingBehaviour, EnemyBehaviour)
  // How LookAtTarget turns it.
  enum class Turning {
    Animated,  // sets "TURN"; EnemyTurnBehaviour flips the sprite when that state ends
    AtOnce,
    Lazy  // as EnemyBehaviour: at once, but not for a point within 1 unit
  };

  Turning turning = Turning::Animated;  // authored, or set by a kind's constructor

  void Walk();  // the way it faces
  void Idle() override { StopMovement(); }
  using EnemyBehaviour::Chase;
  void Chase(glm::vec3 position);  // turns to it, and walks unless hurt, turning, attacking or dead
  void StopMovement() override;
  void LookAtTarget(glm::vec3 targetPos) override;
  void Damage() override {}
  void Death() override;  // also stops it
};
