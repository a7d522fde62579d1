#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

class ContactDamage;

// A small man in a barrel full of nails, who waddles after the player and hurts whoever touches him. He has no gravity
// once he has landed, so he belongs on level ground.
class Fool : public WalkingEnemy {
  COMPONENT(Fool, WalkingEnemy)
  Fool();

  bool IsSummoned = false;
  void ReuseObject() { IsSummoned = true; }
};

class FoolBehaviour : public WalkingBehaviour {
  COMPONENT(FoolBehaviour, WalkingBehaviour)
  // Authored, in units.
  float ActivationDistance = 0;  // within it the tree is started whenever it does not run
  float MaxVisibleHeight = 2;

  void Chase(glm::vec3 position);  // stops at walls and ledges, and turns only to a target that is not upon him
  void Chase(engine::Object*) override {}
  void Wander() override {}
  void Attack() override {}
  void ChargeExplosion();  // stops him and his tree
  bool TargetCanBeVisible() { return IsTargetWithinHeight(MaxVisibleHeight); }
  bool CanWalk() const { return true; }  // he has no spawn animation to wait for
  void Death() override;                 // leaves the tree running

 protected:
  void OnUpdate() override;
};

// Strikes a grounded player in every physics step that he spends in the attack area, and repeats the contact hit.
class FoolAttack : public WeaponAttack {
  COMPONENT(FoolAttack, WeaponAttack)
 protected:
  Hit WeaponHit() const override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float coolDown = 0.1f;  // seconds between two contact hits

  void OnStay(ICollisionEmitter&, const Collider2DParam&);

  engine::Ref<::ContactDamage> ContactDamage;
  float contactDamageCoolDown = coolDown;
};

SUBCLASS(FoolWeapon, MeleeWeapon)

class FoolAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(FoolAnimatorInyector, EnemyAnimatorInyector)
  void StopWalk() { Stop(); }
};

class FoolAudio : public EntityAudio {
  COMPONENT(FoolAudio, EntityAudio)
  static constexpr const char *FootStepEventKey = "FoolFootStep", *DeathEventKey = "FoolDeath";
};

SUBCLASS(FoolTurnAroundBehaviour, EnemyTurnBehaviour)
SUBCLASS(FoolDeathBehaviour, GenericDeathDestructionBehaviour)
