#pragma once
#include "engine/physics/Collider.h"
#include "engine/scene/Component.h"

// Keeps the player out of a large enemy's body, by the box collider on its own object. It gives way when the enemy
// dies. Make the box a trigger on the layer "Default": it then pushes him out sideways, and is no wall or floor to him.
class BossBodyBarrier : public engine::Component {
  COMPONENT(BossBodyBarrier, engine::Component)
  engine::Ref<engine::BoxCollider> BossBodyBarrierCollider;

  void EnableCollider() { BossBodyBarrierCollider->SetEnabled(true); }
  void DisableCollider() { BossBodyBarrierCollider->SetEnabled(false); }
  void EnemyOnEntityDie() { DisableCollider(); }

 protected:
  void Wake() override { BossBodyBarrierCollider = Get<engine::BoxCollider>(); }
  void Begin() override;
  void LateTick() override;

 private:
  static constexpr float kPushSpeed = 16;  // units a second; more than a dash has
};
