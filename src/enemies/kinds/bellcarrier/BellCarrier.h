#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/HeavyWalker.h"
#include "entities/audio/MaterialAudio.h"

class BellCarrierAnimatorInyector;
class BellCarrierBehaviour;
class BossBodyBarrier;
class MotionLerper;

// Sleeps beneath a bell, and runs at the player with it held before him. Only his back can be hurt. He has no gravity:
// give him a flat floor between two walls.
class BellCarrier : public HeavyWalker {
  COMPONENT(BellCarrier, HeavyWalker)
  engine::Ref<::BellCarrierBehaviour> BellCarrierBehaviour;
  engine::Ref<::MotionLerper> MotionLerper;  // throws him back from a wall
  engine::Ref<BossBodyBarrier> BodyBarrier;

  BellCarrierAnimatorInyector& Driver() const;
  void EnablePhysics(bool enable) override { Enemy::EnablePhysics(enable); }
  void SetPositionAtStart() override;
  void SetGravityScale(float gravityScale);
  engine::Sequence RestoreGravityScale(float gravityScale, float lapse);

 protected:
  void TakeHit(const Hit& hit) override;
  void SwitchPhysics() override;
  void OnAwake() override;

 private:
  bool IsInFront(const Hit& hit) const;
};

// While he runs, it hits the player once each time that they meet. A dash does not help against it.
class BellCarrierAttack : public WeaponAttack {
  COMPONENT(BellCarrierAttack, WeaponAttack)
  engine::Ref<AttackArea> BellCarrierAttackArea;  // authored

  using WeaponAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack(::DamageType damageType) override;
  Hit GetAttackHit() const;

 protected:
  Hit WeaponHit() const override { return GetAttackHit(); }
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kUntouchableSeconds = 0.5f;  // after he has hit

  BellCarrier& Carrier() const { return static_cast<BellCarrier&>(*EntityOwner); }
  void OnStay(ICollisionEmitter&, const Collider2DParam& touched);
  void OnExit(ICollisionEmitter&, const Collider2DParam& touched);
  engine::Sequence HideDamageArea();

  bool _attacked = false;  // during this stay of the player
};

SUBCLASS(BellCarrierWeapon, MeleeWeapon)

class BellCarrierAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(BellCarrierAnimatorInyector, EnemyAnimatorInyector)
  enum class DamageSoundType { BeforeTurnAround, AfterTurnAround };
  static constexpr engine::AnimatorId kChasing = "CHASING", kTurnAround = "TURN_AROUND";

  DamageSoundType CurrentDamageSoundType = DamageSoundType::BeforeTurnAround;

  void Awaken() { Set("AWAKE", true); }
  void PlayBellHidden() { Play("IdleToHidden"); }
  void Chasing() { Set(kChasing, true); }
  void Stop();
  void PlayStopAnimation() { Play("StopRun"); }
  void PlayWallCrushAnimation();
  bool IsInWallCrashAnim() const { return Shows("WallCrash"); }
  bool Shows(engine::AnimatorId state) const;
  void TurnAround() override { Set(kTurnAround, true); }
  void ResetTurnAround() { Set(kTurnAround, false); }
  void TriggerColorFlash();

  // ---- for the clips; their other sounds are operations of BellCarrierAudio
  void StartToRun() { Sound("PlayStartToRun"); }
  void PlayWallCrush() { Sound("PlayBellCarrierWallCrush"); }
  void PlayDropBell() { Sound("DropBell"); }
  void PlayFrontHit() { Sound("PlayBellCarrierFrontHit"); }
  void DropBellCameraShake() { Shake("SimpleHit", false); }
  void WallCrushCameraShake() { Shake("SimpleHit", true); }
  void HeavyStepCameraShake() { Shake("LadderLanding", false); }
  void SetDamageSoundType(DamageSoundType soundType) { CurrentDamageSoundType = soundType; }
  void Idle() {}

 protected:
  void OnUpdate() override;

 private:
  void Sound(std::string_view operation) { BodyAs<BellCarrier>().Sound(operation); }
  void Shake(std::string_view preset, bool overthrows);
};

class BellCarrierAudio : public MaterialAudio {
  COMPONENT(BellCarrierAudio, MaterialAudio)
  void PlayDamageSound();
  void PlayDamageSoundByHit(const Hit& hit);
};
