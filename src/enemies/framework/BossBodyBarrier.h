#pragma once
#include "engine/physics/Collider.h"
#include "engine/scene/Component.h"

// Keeps the player out of a large enemy's body, by the box collider on its own object. It gives way when the enemy
// dies.
class BossBodyBarrier : public engine::Component {
  COMPONENT(BossBodyBarrier, engine::Component)
  engine::Ref<engine::BoxCollider> BossBodyBarrierCollider;

  void EnableCollider() { BossBodyBarrierCollider->SetEnabled(true); }
  void DisableCollider() { BossBodyBarrierCollider->SetEnabled(false); }
  void EnemyOnEntityDie() { DisableCollider(); }

 protected:
  void Wake() override { BossBodyBarrierCollider = Get<engine::BoxCollider>(); }
  void Begin() override;
};
