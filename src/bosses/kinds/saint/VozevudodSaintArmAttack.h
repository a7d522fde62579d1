#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "engine/animation/StateBehaviour.h"

class Enemy;
class Zerizazu;

class VozevudodSaintStaff : public EnemyWeapon {
  COMPONENT(VozevudodSaintStaff, EnemyWeapon)
  static Core::SimpleEvent OnSucceedHit;

  void OnHit(Hit) override { OnSucceedHit(); }
};

// On the arm's strike. The state itself does nothing, and these two are unused so far.
class BsBasicAttackBehaviour : public engine::StateBehaviour {
  DESCRIBED(BsBasicAttackBehaviour, engine::StateBehaviour)
  static void RotateArm(engine::Animator& animator);  // to either side
  static void SetDefaultRotation(engine::Animator& animator);
};

// The arm with the staff. It turns about its own place, and counts its misses: after enough of them the tree sweeps.
class VozevudodSaintArmAttack : public EnemyAttack {
  COMPONENT(VozevudodSaintArmAttack, EnemyAttack)
  struct FailedAttackTier {
    RECORD(FailedAttackTier)
    int MinFailedAttackAmount = 0, MaxFailedAttackAmount = 0;  // the maximum is never drawn
  };

  // Authored.
  std::vector<FailedAttackTier> FailedAttackTiers;  // only the first counts
  engine::Ref<RootMotionDriver> StaffRoot;          // the point that a chase brings over the player; right of the body
  engine::Ref<Enemy> Owner;
  engine::Ref<engine::Object> angleCastCenter, impactTransform;
  engine::Ref<engine::Object> fxStaffSlash, fxStaffImpact;  // templates
  bool screenshakeOnEnd = false;
  int vibrato = 40;
  float shakeForce = 0, shakeDuration = 0;
  float maxArmAngle = 22;  // degrees to either side

  int AttacksMadeAmount = 0, SucceedAttacksAmount = 0;

  void SetArmAngle();  // towards the player
  void DefaultArmAngle(float s) { TurnTo(0, s); }
  void QuickAttackMode(bool mode);
  void SetCurrentFailedAttackLimit();
  bool CanFireSweepAttack() const { return AttacksMadeAmount - SucceedAttacksAmount >= _currentFailedAttacksLimit; }
  void ResetAttackCounters() { AttacksMadeAmount = SucceedAttacksAmount = 0; }

  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;
  void PlaySlashFX();
  void PlayImpactFX();

  // Clip events.
  void StaffBasicAttack();
  void PlayLiftUpArm();
  void PlayAttack();

 protected:
  void OnAwake() override;
  void OnStart() override;

 private:
  void TurnTo(float degrees, float seconds);
  void SetAttackOrientation();
  void OnEnterAttackArea(ICollisionEmitter&, const Collider2DParam&);
  void OnSucceedHit() { ++SucceedAttacksAmount; }
  void OnDamagedGlobal(Zerizazu& damaged, const Hit& hit);

  Hit _weaponHit;
  int _currentFailedAttacksLimit = 0;
  PoolClaim _slashes, _impacts;
};
