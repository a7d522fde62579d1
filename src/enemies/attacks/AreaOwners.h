#pragma once
#include "enemies/framework/Enemy.h"

class ShockwaveArea;

// The entity that the hits of a ShockwaveArea on the same object name as their attacker.
class AreaAttackDummyEntity : public Entity {
  COMPONENT(AreaAttackDummyEntity, Entity)
  engine::Ref<ShockwaveArea> mArea;

 protected:
  void OnAwake() override;
};

// An enemy that only gives a contact damage area an owner. It has no floor checker, bumper or physics. Unused so far.
class ContactAreaDummyEnemy : public Enemy {
  COMPONENT(ContactAreaDummyEnemy, Enemy)
  void EnablePhysics(bool) override { throw engine::NotImplemented(); }
};
