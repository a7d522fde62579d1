#pragma once
#include <cmath>
#include <limits>

#include "entities/Entity.h"

class ColorFlash;
class EnemyAnimatorInyector;
class EnemyAttack;
class EnemyBehaviour;
class EnemyBumper;
class EnemyDamageArea;
class EnemyFloorChecker;
class EntityAudio;
class EntityExecution;
class EntityMotionChecker;
class MasterShaderEffects;
class NPCInputs;
class PlatformCharacterController;
class StateMachine;
class VisionCone;
class Zerizazu;

// The steps of taking a hit, for Enemy::hitSteps. Each calls the function of Enemy that is named beside it.
enum class HitStep {
  Ignore,     // Ignores; ends the hit if true
  Guard,      // Blocks; ends the hit if true
  Execution,  // FallsStunned; ends the hit if true
  Sound,      // PlayHitSound
  Hurt,       // TakeWound
  Death,      // FallsDead; ends the hit if true
  EndParry,   // EndParry
  Flash,      // ShowFlash
  Blink,      // ShowBlink
  React,      // React
  Turn,       // FaceAttacker
  Push,       // PushAway
  Sleep       // SleepTimeByHit, the hit-stop; put it before Death to get it on the killing hit too
};

// The body of every enemy and boss: it takes hits, guards, is stunned and dies. The EnemyBehaviour on the same object
// decides what it does.
class Enemy : public Entity, public IDamageable {
  COMPONENT(Enemy, Entity)
  enum class GuardSide { Front, Back, Both };

  static Core::SimpleEvent OnExecutionFired;  // raised when Execution accepts a hit on any enemy
  engine::Event<const Hit&> OnHitGuarded;

  // ---- authored
  bool CanGuard = false;
  engine::Ref<engine::Object> GuardEffect;
  glm::vec2 GuardEffectOffset{0};
  GuardSide Guard = GuardSide::Front;
  bool bleedOnImpact = true, sparksOnImpact = true;
  bool UseHealthBar = true;
  glm::vec2 healthOffset{0, 2};  // where the bar floats while the enemy faces right
  bool DisableBehaviourWhenInvisible = false;
  bool IsParryable = false;
  float ActivationRange = 20, ExecutionChance = 100;
  float StuntTime = 5;             // seconds in which the stunned enemy can be executed
  float purgePointsWhenDead = 10;  // the balance charts overwrite it
  bool DamageByContact = true;
  float Territory = 0;  // units to either side of where it began, in which it sees the player; 0: everywhere

  // ---- set by its behaviour and its animation
  bool IsGuarding = false;
  bool IsFalling = false, IsAttacking = false, IsChasing = false;
  bool Landing = false;       // SetPositionAtStart has been called
  bool IsVulnerable = false;  // see VulnerablePeriodTrait
  bool IsStunt = false;       // stunned, and open to an execution
  bool EndsItself = false;    // nobody slays it: its death earns the player nothing
  bool DebugExecutionActive = false;

  // ---- refreshed in each frame before OnUpdate
  engine::Ref<engine::Object> Target;                          // the player, unless a kind sets another
  float DistanceToTarget = std::numeric_limits<float>::max();  // in x and y

  int SpawningId = 0;                // of the spawn point that created it
  engine::Ref<engine::Object> Root;  // the top object of its template; the enemy may be a child of it

  // ---- its components, found in OnAwake; empty where a kind has none
  engine::Ref<::EnemyBehaviour> EnemyBehaviour;
  engine::Ref<PlatformCharacterController> Controller;
  engine::Ref<NPCInputs> Input;
  engine::Ref<EnemyDamageArea> DamageArea;
  engine::Ref<::EnemyAttack> EnemyAttack;
  engine::Ref<EnemyAnimatorInyector> AnimatorInyector;
  engine::Ref<EntityAudio> Audio;
  engine::Ref<::StateMachine> StateMachine;
  engine::Ref<::VisionCone> VisionCone;
  engine::Ref<EntityMotionChecker> MotionChecker;
  engine::Ref<::EnemyFloorChecker> EnemyFloorChecker;
  engine::Ref<::EnemyBumper> EnemyBumper;
  engine::Ref<EntityExecution> EntExecution;
  engine::Ref<::ColorFlash> ColorFlash;
  engine::Ref<MasterShaderEffects> DamageEffect;

  // ---- being hit
  void Damage(Hit hit) override;  // calls TakeHit unless the enemy is dead
  using Entity::Damage;
  glm::vec3 GetPosition() const override { return Position(); }
  virtual bool WillDieByHit(const Hit& hit) const;
  virtual void Parry();                           // the player parried its attack; forwards to the behaviour
  virtual bool GuardHit(const Hit& hit);          // true if it blocks the hit; then it shows GuardEffect
  bool IsHitOnGuardedSide(const Hit& hit) const;  // one without an attacker only if Guard is Both
  bool IsHitGuarded(const Hit& hit) const { return IsGuarding && CanGuard && IsHitOnGuardedSide(hit); }
  void InstantiateGuardEffect(float offsetSign);

  // ---- stun and revival
  // True if the hit stuns it. The damage has then been applied, leaving at least 1 life: don't call the hurt box too.
  virtual bool Execution(const Hit& hit);
  // Plays the hit's sound and calls the behaviour's Execution, unless it is stunned already, stands on a slope or has
  // no EntityExecution.
  virtual void GetStun(const Hit& hit);
  virtual void GetStun() {}
  bool IsOnNonExecutionPlatform() const;  // also true in the air
  // For a behaviour's Execution: hides the body, puts it on the layer "Default", plays "Idle", disables its attack and
  // creates the execution object, which shows it stunned.
  void OfferExecution();
  void OfferExecutionSilently();  // without the sound of the player's hit
  // For a behaviour's Alive: undoes that.
  void ComeRound();
  void ComeRoundAtHalfLife();  // half of its base life, whatever it had

  // ---- standing and moving
  virtual void SetPositionAtStart() {}  // a kind puts itself onto the floor here, with one of the next two
  void LandByController();              // moves down by the controller's ground distance
  void LandByRay(float length, float heightAboveFloor = 0);  // against BlockLayerMask; stays if the ray hits nothing
  // Switches the controller on and starts the tree, or off and pauses the tree. Does nothing if it is so already.
  virtual void EnablePhysics(bool enable);
  // The same, and also the stick, the collisions and gravity (scale 1 or 0).
  void EnablePhysicsAndCollisions(bool enable);

  bool HasInTerritory(float x) const { return Territory <= 0 || std::abs(x - _home) <= Territory; }
  bool Strays() const;  // has left its territory, and faces away from it

  // Called once, as soon as both the enemy and a player exist, whichever came first. Target is set by then.
  virtual void OnPlayerSpawn(Zerizazu&) {}
  void Sound(std::string_view operation);  // calls an operation of its Audio, as a clip would: Sound("PlayDeath")

  bool BleedOnImpact() const override { return bleedOnImpact; }
  bool SparkOnImpact() const override { return sparksOnImpact; }
  bool HurtsByContact() const override { return DamageByContact && !IsStunt && !Status.Dead; }

 protected:
  // A kind sets its own order in its constructor. If no order of steps fits, it overrides TakeHit and calls the steps:
  //   TakeWound(hit);
  //   if (!FallsDead()) ShowFlash();
  //   SleepTimeByHit(hit);
  std::vector<HitStep> hitSteps{HitStep::Execution, HitStep::Hurt, HitStep::Death, HitStep::Blink, HitStep::Sleep};
  virtual void TakeHit(const Hit& hit);

  // ---- the steps
  virtual bool Ignores(const Hit&) const { return false; }
  bool Blocks(const Hit& hit);         // GuardHit and, if true, Guarded
  bool FallsStunned(const Hit& hit);   // Execution and, if true, GetStun
  void PlayHitSound(const Hit& hit);   // for hits that don't reach the hurt box, which plays it itself
  void TakeWound(const Hit& hit);      // passes it to the hurt box
  bool FallsDead();                    // Die, if it is dead
  void EndParry();                     // clears the behaviour's GotParry
  void ShowFlash();                    // in one colour, by its ColorFlash
  void ShowBlink();                    // in flickering colours, for blinkSeconds
  virtual void React(const Hit& hit);  // calls the behaviour's Damage
  void FaceAttacker(const Hit& hit);
  void PushAway(const Hit& hit);  // by HitDisplacement

  virtual void Guarded(const Hit&) {}  // the kind's reaction to a blocked hit
  virtual void Die();                  // switches the hurt box off and calls the behaviour's Death
  float blinkSeconds = 0.1f;

  void OnAwake() override;
  void OnStart() override;
  void Begin() override;
  void Tick() override;

 private:
  bool Ends(HitStep step, const Hit& hit);
  bool TurnsIntoExecution(const Hit& hit);
  bool IsAttackerAtRight(const Hit& hit) const;
  void ShowBody(bool shown);
  void TrackTarget();

  bool _metPlayer = false;
  float _home = 0;  // x where it began
};
