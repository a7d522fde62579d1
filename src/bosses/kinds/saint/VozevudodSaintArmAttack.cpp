/*
 * Aims the saint's staff arm, strikes with it, and counts strikes and hits to tell when a sweep is
 * due. StaffBasicAttack is the whole strike: it turns the owner, attacks with the weapon, counts,
 * and shows the effects. It is called by a clip, or when something enters the attack area during
 * an attack. Hits come back through the static event of the staff, so the two counters are raised
 * on separate paths.
 */
#include "bosses/kinds/saint/VozevudodSaintArmAttack.h"

#include "bosses/kinds/saint/VozevudodSaintBehaviour.h"
#include "camera/CameraManager.h"
#include "core/PoolManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "engine/tween/Tween.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/RootMotionDriver.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"

DESCRIBE(VozevudodSaintStaff)
DESCRIBE(BsBasicAttackBehaviour)
DESCRIBE(VozevudodSaintArmAttack::FailedAttackTier, FIELDS(MinFailedAttackAmount, MaxFailedAttackAmount))
DESCRIBE(VozevudodSaintArmAttack,
         FIELDS(FailedAttackTiers, StaffRoot, Owner, angleCastCenter, impactTransform, fxStaffSlash, fxStaffImpact,
                screenshakeOnEnd, vibrato, shakeForce, shakeDuration, maxArmAngle)
             CALLS(StaffBasicAttack, PlayLiftUpArm, PlayAttack, CanFireSweepAttack, ResetAttackCounters))

Core::SimpleEvent VozevudodSaintStaff::OnSucceedHit;

void VozevudodSaintArmAttack::OnAwake() {
  constexpr int kEffects = 3;
  CurrentEnemyWeapon = Get<Weapon>();
  EntityOwner = Owner.Get();
  animator = Get<engine::Animator>();
  _slashes.Claim(fxStaffSlash, kEffects);
  _impacts.Claim(fxStaffImpact, kEffects);
}

void VozevudodSaintArmAttack::OnStart() {
  EnemyAttack::OnStart();
  // The event is shared by all staffs, so a hit by any of them counts for this arm.
  VozevudodSaintStaff::OnSucceedHit.Add(this, &VozevudodSaintArmAttack::OnSucceedHit);
  ZerizazuDamageArea::OnDamagedGlobal.Add(this, &VozevudodSaintArmAttack::OnDamagedGlobal);
  Host().NeedBelow<AttackArea>().OnEnter.Add(this, &VozevudodSaintArmAttack::OnEnterAttackArea);
  // Made once and used for each strike from then on.
  _weaponHit = MakeHit();
  _weaponHit.Unnavoidable = true;
}

// ---- aiming

void VozevudodSaintArmAttack::SetArmAngle() {
  if (!Owner->Target) return;
  const glm::vec2 way = Owner->Target->Position() - angleCastCenter->Position();
  // The added 90 makes straight down zero, the arm's rest. A target one unit right and two below
  // gives about -63 + 90 = 27, which the default limit cuts to 22.
  const float unclamped = glm::degrees(std::atan2(way.y, way.x)) + 90;
  const float angle = glm::clamp(unclamped, -maxArmAngle, maxArmAngle);
  engine::Note("UNCLAMPED: " + std::to_string(unclamped));
  engine::Note("ANGLE:" + std::to_string(angle));
  TurnTo(angle, 0.4f);
}

void VozevudodSaintArmAttack::TurnTo(float degrees, float seconds) {
  // A turn that is still running, such as the return to rest, would pull against the new one.
  engine::Tween::Kill(Host());
  engine::Tween::TurnLocal(Host(), degrees, seconds, {.ease = engine::Ease::InOutCubic});
}

// At double speed the clip's events come in half the time, but TurnTo keeps its own seconds.
void VozevudodSaintArmAttack::QuickAttackMode(bool mode) { animator->speed = mode ? 2 : 1; }

void VozevudodSaintArmAttack::SetCurrentFailedAttackLimit() {
  // At least one tier has to be authored, as at() throws on an empty list. A tier of 2 and 4 gives
  // a limit of 2 or 3. Until the first call the limit is 0, and equal counters already allow a
  // sweep.
  const FailedAttackTier& tier = FailedAttackTiers.at(0);
  _currentFailedAttacksLimit = engine::Random::Range(tier.MinFailedAttackAmount, tier.MaxFailedAttackAmount);
}

void BsBasicAttackBehaviour::RotateArm(engine::Animator& animator) {
  engine::Tween::TurnLocal(animator.Host(), engine::Random::Unit() > 0.5f ? -30.f : 30.f, 0.5f);
}

void BsBasicAttackBehaviour::SetDefaultRotation(engine::Animator& animator) {
  engine::Tween::TurnLocal(animator.Host(), 0, 0.5f);
}

// ---- striking

void VozevudodSaintArmAttack::StaffBasicAttack() {
  CurrentWeaponAttack();
  PlaySlashFX();
  PlayImpactFX();
}

void VozevudodSaintArmAttack::OnEnterAttackArea(ICollisionEmitter&, const Collider2DParam&) {
  // Such an entry strikes in addition to the clip's event, so one swing may be counted more than
  // once.
  if (Owner->Need<VozevudodSaintBehaviour>().IsPerformingAttack) StaffBasicAttack();
}

void VozevudodSaintArmAttack::CurrentWeaponAttack() {
  // Before the attack, because the hit uses the way that the owner faces.
  SetAttackOrientation();
  CurrentEnemyWeapon->Attack(_weaponHit);
  // A strike that lands one hit raises both counters and leaves their difference alone: 2 made and
  // 0 landed become 3 and 1. Just a miss brings the sweep nearer.
  ++AttacksMadeAmount;
}

// The player is thrown the way that the attacker faces.
void VozevudodSaintArmAttack::SetAttackOrientation() {
  // Measured from the staff and not from the body, so a player between the two is thrown left.
  // Without a target the owner faces right.
  const bool left = Owner->Target && Owner->Target->Position().x < StaffRoot->Position().x;
  Owner->SetOrientation(left ? EntityOrientation::Left : EntityOrientation::Right, false, false);
}

void VozevudodSaintArmAttack::OnDamagedGlobal(Zerizazu& damaged, const Hit& hit) {
  // The event reports damage from any source. Normal hits leave the player's orientation as it is.
  if (hit.DamageType != ::DamageType::Normal) damaged.SetOrientationbyHit(StaffRoot->Position());
}

// The pivot's own downward direction: a turn of 0 gives straight down, and a turned arm gives the
// line along the staff.
static glm::vec2 DownOf(const engine::Object& pivot) { return engine::DirectionOf(pivot.Turn() - 90); }

void VozevudodSaintArmAttack::PlaySlashFX() {
  constexpr float kBelowPivot = 4.5f;
  const glm::vec3 place = angleCastCenter->Position() + glm::vec3(DownOf(*angleCastCenter) * kBelowPivot, 0);
  // The pool may have nothing to give, and then the strike goes without its slash.
  if (engine::Object* slash = TakeFromPool(fxStaffSlash, place)) slash->SetTurn(angleCastCenter->Turn());
}

void VozevudodSaintArmAttack::PlayImpactFX() {
  TakeFromPool(fxStaffImpact, impactTransform->Position());
  // The impact shows in any case; the shake needs both the setting and a camera.
  if (!screenshakeOnEnd || !CameraManager::Instance) return;
  CameraManager::Instance->RigShake->Shake({.seconds = shakeDuration,
                                            .strength = DownOf(*angleCastCenter) * shakeForce,
                                            .vibrato = vibrato,
                                            .randomness = 0.01f,
                                            .smoothness = 0.06f,
                                            .realTime = true});
}

void VozevudodSaintArmAttack::PlayLiftUpArm() {
  if (Owner) Owner->Sound("PlayLiftUpMace");
}

void VozevudodSaintArmAttack::PlayAttack() {
  if (Owner) Owner->Sound("PlaySmashMace");
}
