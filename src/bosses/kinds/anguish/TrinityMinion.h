#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "entities/audio/EntityAudio.h"
#include "entities/motion/Steering.h"

// A flying mask that the shield body summons.
class TrinityMinion : public Enemy {
  COMPONENT(TrinityMinion, Enemy)
 protected:
  void TakeHit(const Hit& hit) override;
};

// It flies at what its summoner gives it, overshoots, and curves back.
class TrinityMinionBehaviour : public EnemyBehaviour {
  COMPONENT(TrinityMinionBehaviour, EnemyBehaviour)
  // Authored.
  engine::Ref<Tolvan::SteeringBehaviors::Seek> seekBehavior;
  engine::Ref<Tolvan::SteeringBehaviors::AutonomousAgent> agent;
  glm::vec2 chaseOffset{0};
  float randomMaxSpeedRange = 2;  // by so much one minion may be faster or slower than its template

  void SetTarget(engine::Object* t) { _currentTarget = t; }
  void Damage() override {}
  void Death() override;

 protected:
  void OnStart() override;
  void OnUpdate() override { UpdateTarget(); }

 private:
  void UpdateTarget();
  void MirrorCollider();

  engine::Ref<engine::Object> _currentTarget;
};

// Hits once, and again only after the player has left its area.
class TrinityMinionAttack : public WeaponAttack {
  COMPONENT(TrinityMinionAttack, WeaponAttack)
  engine::Ref<::AttackArea> AttackArea;
  bool EntityAttacked = false;

 protected:
  void OnStart() override;
  Hit WeaponHit() const override;

 private:
  void OnStay(ICollisionEmitter&, const Collider2DParam&);
  void OnExit(ICollisionEmitter&, const Collider2DParam&) { EntityAttacked = false; }
  void OnOwnerDeath() { AttackArea->WeaponCollider->SetEnabled(false); }
};

SUBCLASS(TrinityMinionAnimatorInyector, EnemyAnimatorInyector)

class TrinityMinionAudio : public EntityAudio {
  COMPONENT(TrinityMinionAudio, EntityAudio)
  static constexpr const char *DeathEventKey = "TrinityMinionDeath", *FlyEventKey = "TrinityMinionFly";

  void PlayFlap();
  void PlayDeath() { PlayOneShotEvent(DeathEventKey, FxSoundCategory::Damage); }
};

class TrinityMinionDeathBehaviour : public GenericDeathDestructionBehaviour {
  DESCRIBED(TrinityMinionDeathBehaviour, GenericDeathDestructionBehaviour)
  TrinityMinionDeathBehaviour() { removedAt = 0.9f; }
};
