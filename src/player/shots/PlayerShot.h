#pragma once
#include "engine/animation/Animator.h"
#include "entities/combat/Weapon.h"

class Zerizazu;

// The base of what the player throws: a pooled weapon that strikes everything inside its attack area. It takes the
// current player as its owner at each launch, since the pool outlives him.
class PlayerShot : public Weapon {
  COMPONENT(PlayerShot, Weapon)
  void Attack(Hit hit) override;
  void OnHit(Hit) override {}
  void OnObjectReuse() final;

 protected:
  virtual void Launch() = 0;
  void OnAwake() override;
  glm::vec3 OwnerDirection() const;  // the way the player faces

  engine::Ref<Zerizazu> Owner;
  engine::Ref<::AttackArea> AttackArea;
  engine::Ref<engine::Animator> _animator;
};
