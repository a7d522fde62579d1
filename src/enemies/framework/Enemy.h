#pragma once
#include "entities/Entity.h"

class EnemyAttack;
class EnemyBehaviour;
class EnemyBumper;
class EnemyDamageArea;
class EnemyFloorChecker;
class MasterShaderEffects;
class PlatformCharacterController;

// What a body does with a hit, one after the other. Each kind has its own row of them.
enum class HitStep {
  Ignore,     // a hit that it doesn't even feel ends here
  Guard,      // a hit that it blocks ends here
  Execution,  // so does one that stuns it for the finishing move
  Hurt,       // its hurt box takes the hit
  Death,      // a dead body falls, and that is all
  Flash,      // it shows the pain for a moment in one colour
  Blink,      // or in flickering ones
  React,      // its mind hears of the pain
  Turn,       // it looks at the attacker
  Push,       // it is driven away from him
  Sleep       // the game holds its breath; before Death in the row, also for the last hit
};

// The body of every enemy and boss: what the player's blows do to it. What it does of its own accord is decided by the
// EnemyBehaviour beside it.
class Enemy : public Entity, public IDamageable {
  COMPONENT(Enemy, Entity)
  enum class GuardSide { Front, Back, Both };

  static Core::SimpleEvent OnExecutionFired;  // any of them was beaten into its stun
  engine::Event<const Hit&> OnHitGuarded;

  // ---- authored
  bool CanGuard = false;
  engine::Ref<engine::Object> GuardEffect;
  glm::vec2 GuardEffectOffset{0};
  GuardSide Guard = GuardSide::Front;
  bool bleedOnImpact = true, sparksOnImpact = true;
  bool UseHealthBar = true;
  glm::vec2 healthOffset{0, 2};  // where the bar floats while it faces right
  bool DisableBehaviourWhenInvisible = false;
  bool IsParryable = false;
  float ActivationRange = 20, ExecutionChance = 100;
  float StuntTime = 5;             // seconds in which the stunned one can be finished
  float purgePointsWhenDead = 10;  // the charts overwrite it
  bool DamageByContact = true;

  // ---- what it is doing, as its behaviour and its animation say
  bool IsGuarding = false;
  bool IsFalling = false, IsAttacking = false, IsChasing = false;
  bool Landing = false;       // it was put onto the floor below its place
  bool IsVulnerable = false;  // its clips open and close the window
  bool IsStunt = false;       // stunned, and open to an execution
  bool DebugExecutionActive = false;
  float DistanceToTarget = 0;
  engine::Ref<engine::Object> Target;  // the player
  int SpawningId = 0;                  // of the spawn point that made it
  engine::Ref<engine::Object> Root;    // all that came with it from its template; it may lie deeper in that

  // ---- its parts; a kind that lacks one has an empty reference
  engine::Ref<::EnemyBehaviour> EnemyBehaviour;
  engine::Ref<PlatformCharacterController> Controller;
  engine::Ref<EnemyDamageArea> DamageArea;
  engine::Ref<::EnemyAttack> EnemyAttack;
  engine::Ref<::EnemyFloorChecker> EnemyFloorChecker;
  engine::Ref<::EnemyBumper> EnemyBumper;
  engine::Ref<MasterShaderEffects> DamageEffect;

  // ---- being hit
  void Damage(Hit hit) override;
  using Entity::Damage;
  glm::vec3 GetPosition() const override { return Position(); }
  virtual bool WillDieByHit(const Hit& hit) const;
  virtual void Parry();  // the player parried its blow
  // Whether the hit stuns it instead of killing it. If so, the damage was done, down to the last point of life.
  virtual bool Execution(const Hit& hit);
  virtual void GetStun(const Hit&) {}     // it is beaten, and waits for the finishing move
  virtual void GetStun() {}               // the same without a blow
  virtual bool GuardHit(const Hit& hit);  // blocks it, with sparks, if it can
  bool IsHitOnGuardedSide(const Hit& hit) const;
  bool IsHitGuarded(const Hit& hit) const { return IsGuarding && CanGuard && IsHitOnGuardedSide(hit); }
  void InstantiateGuardEffect(float offsetSign);
  bool IsOnNonExecutionPlatform() const;  // or in the air

  virtual void SetPositionAtStart() {}  // puts it onto the floor
  virtual void EnablePhysics(bool /*enable*/) { throw engine::NotImplemented(); }

  bool BleedOnImpact() const override { return bleedOnImpact; }
  bool SparkOnImpact() const override { return sparksOnImpact; }
  bool HurtsByContact() const override { return DamageByContact && !IsStunt && !Status.Dead; }

 protected:
  // A kind that differs writes its own row when it is made.
  std::vector<HitStep> hitSteps{HitStep::Execution, HitStep::Hurt, HitStep::Death, HitStep::Blink, HitStep::Sleep};
  float blinkSeconds = 0.1f;
  virtual bool Ignores(const Hit&) const { return false; }
  virtual void Guarded(const Hit&) {}  // it blocked the hit
  virtual void Die();                  // it falls; its hurt box is off by then
  virtual void React(const Hit& hit);  // to pain

  void OnAwake() override;
  void OnStart() override;

 private:
  bool Ends(HitStep step, const Hit& hit);
  bool TurnsIntoExecution(const Hit& hit);
  bool IsAttackerAtRight(const Hit& hit) const;
};
