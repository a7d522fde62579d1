#pragma once
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/audio/EntityAudio.h"

class MeltedLadyBehaviour;
class RootMotionDriver;

class FloatingLadyAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(FloatingLadyAnimatorInjector, EnemyAnimatorInyector)
  virtual void TeleportIn() { Set("TELEPORT_IN", true); }
  virtual void TeleportOut() { Set("TELEPORT_OUT", true); }
  virtual void Attack() { Set(AttackParam, true); }
  virtual void Hurt() {}

  void TriggerTeleport();  // at the end of the clip "Hurt"

 protected:
  bool Flinch();  // false if she is flinching already
};

// The body of both ladies. They hover, and move only by teleporting.
class FloatingLady : public Enemy {
  COMPONENT(FloatingLady, Enemy)
  engine::Ref<MeltedLadyBehaviour> Behaviour;
  engine::Ref<RootMotionDriver> ProjectileLaunchRoot;

  FloatingLady();
  FloatingLadyAnimatorInjector& Driver() const { return static_cast<FloatingLadyAnimatorInjector&>(*AnimatorInyector); }
  void OnPlayerSpawn(Zerizazu&) override;
  void SetPositionAtStart() override;
  void SetTangible(bool tangible);  // her hurt box and her touch

 protected:
  void OnAwake() override;
  void OnUpdate() override;
  void React(const Hit&) override { Driver().Hurt(); }
  void Die() override;
};

class MeltedLadyAudio : public EntityAudio {
  COMPONENT(MeltedLadyAudio, EntityAudio)
  static constexpr const char *AttackEventKey = "MeltedLadyAttack", *AppearingEventKey = "MeltedLadyAppearing",
                              *DisappearingEventKey = "MeltedLadyDisappearing", *DeathEventKey = "MeltedLadyDeath",
                              *MeltedLadyDamage = "MeltedLadyHit";

 protected:
  void OnStart() override;
};
