#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "engine/tween/Tween.h"
#include "entities/audio/EntityAudio.h"

class BellGhostFloatingMotion;
class EnemyHealthBar;
class FloatingGhostAudio;
class FloatingGhostBehaviour;
class GhostTrailGenerator;
class MotionLerper;

// The body of the bell ghost and the husks. It floats through walls, and touches and is hit only while it is more than
// half opaque. Its tree runs while the player is within ActivationRange.
class FloatingGhost : public Enemy {
  COMPONENT(FloatingGhost, Enemy)
  engine::Ref<engine::SpriteRenderer> Sprite;
  engine::Ref<::AttackArea> AttackArea;
  engine::Ref<::MotionLerper> MotionLerper;
  engine::Ref<BellGhostFloatingMotion> FloatingMotion;
  engine::Ref<FloatingGhostBehaviour> Behaviour;
  engine::Ref<GhostTrailGenerator> GhostTrail;  // may be empty

  float TargetDistance() const { return DistanceToTarget; }
  FloatingGhostAudio& Sounds() const;
  bool IsSolid() const { return SpriteRenderer->colour.a > 0.5f; }
  void EnableWeaponAreaCollider(bool enable);

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
  void TakeHit(const Hit& hit) override;  // calls React or ShowDeath
  virtual void ShowDeath(const Hit& hit) = 0;
};

// Strikes once when the player comes into the attack area, and once in each ram. While the ghost rams or is pushed, its
// contact hit has its full Strength.
class FloatingGhostAttack : public WeaponAttack {
  COMPONENT(FloatingGhostAttack, WeaponAttack)
  bool EntityAttacked = false;  // during this stay in the area

 protected:
  FloatingGhost& Ghost() const { return static_cast<FloatingGhost&>(*EntityOwner); }
  Hit WeaponHit() const override;  // Normal, and without force
  virtual void OnLerpStart();
  virtual void OnLerpStop();

  void OnStart() override;
  void OnUpdate() override { AttackAreaFloatingReposition(); }

 private:
  void AttackAreaFloatingReposition();
  void AttackAreaOnStay(ICollisionEmitter&, const Collider2DParam&);
  void AttackAreaOnExit(ICollisionEmitter&, const Collider2DParam&) { EntityAttacked = false; }
};

// Fades the ghost in and out, and makes its health bar sway with it.
class FloatingGhostAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(FloatingGhostAnimatorInyector, EnemyAnimatorInyector)
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;  // authored; if empty, the one on its object

  bool IsFading = false;

  // These two do nothing during a fade.
  virtual void Appear(float time);
  void Disappear(float time);
  void Fade(float fadeValue, float time);  // does nothing, and calls nothing, if it has that alpha

 protected:
  virtual void OnFadeCompleted() { IsFading = false; }
  void OnAwake() override;
  void LateTick() override;
  void OnDisable() override;

  engine::Ease fadeEase = engine::Ease::OutQuad;

 private:
  void OnFadeStart() { IsFading = true; }

  engine::Tween _fade;
  engine::Ref<EnemyHealthBar> _healthBar;
};

// A subclass names the sounds. A long one is not started again until it has been stopped.
class FloatingGhostAudio : public EntityAudio {
  COMPONENT(FloatingGhostAudio, EntityAudio)
  void Appear() { PlayOnce(keys.appear); }
  void Dissapear();
  void PlayAttack() { StartOnce(_attackEventInstance, keys.attack); }
  void UpdateAttackPanning() { SetPanning(_attackEventInstance); }
  void StopAttack(bool allowFade) { allowFade ? StopEvent(_attackEventInstance) : CutEvent(_attackEventInstance); }
  void ChargeAttack();
  void StopChargeAttack() { CutEvent(_chargingEventInstance); }
  virtual void PlayShoot();
  void StopShoot() { StopEvent(_shootEventInstance); }
  void UpdateFloatingPanning() { UpdateEvent(_floatingEventInstance); }
  void StopFloating();

 protected:
  struct Keys {
    const char *appear, *disappear, *attack, *charge, *shoot;
  } keys{};

  bool IsOnCamera() const { return Owner->Status.IsVisibleOnCamera; }
  void PlayOnce(std::string_view key) { PlayOneShotEvent(key, FxSoundCategory::Motion); }
  void StartOnce(engine::EventInstance& instance, const char* key);
  void Gone() override;

  engine::EventInstance _attackEventInstance, _chargingEventInstance, _shootEventInstance, _floatingEventInstance;
};

// ---- the states of its animation

class FloatingGhostIdleBehaviour : public EnemyStateBehaviour {
  DESCRIBED(FloatingGhostIdleBehaviour, EnemyStateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;

 protected:
  virtual void OnHovering(FloatingGhost&) {}  // it has appeared, and neither sleeps nor attacks
};

class FloatingGhostHurtBehaviour : public EnemyHurtBehaviour {
  DESCRIBED(FloatingGhostHurtBehaviour, EnemyHurtBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
};

class FloatingGhostDeathBehaviour : public EnemyStateBehaviour {
  DESCRIBED(FloatingGhostDeathBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;

 protected:
  virtual void Remove(FloatingGhost& ghost) = 0;  // near the end of the clip

 private:
  bool _destroy = false;  // that has been done
};
