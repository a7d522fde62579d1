/*
 * Gives the other lady her aimed shot with its tilt and recoil, and a boomerang. The clip of a
 * shot stores the target's position, tilts her picture, fires at the stored position and rights
 * the picture again; a flinch rights it early. While she is in the attack state the teleport's
 * rest is held at zero, and she turns to her target on entering and on leaving.
 */
#include "enemies/kinds/floatinglady/MeltedLady.h"

#include <algorithm>

#include "core/PoolManager.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/kinds/floatinglady/MeltedLadyBehaviour.h"
#include "engine/math/Motion.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/tween/Tween.h"
#include "entities/motion/RootMotionDriver.h"
#include "projectiles/BoomerangBlade.h"
#include "projectiles/BoomerangProjectile.h"

DESCRIBE(MeltedLady)

void MeltedLady::OnAwake() {
  FloatingLady::OnAwake();
  Attack = Host().GetBelow<BossInstantProjectileAttack>();
}

void MeltedLady::OnStart() {
  FloatingLady::OnStart();
  Attack->SetDamage(int(Stats.Strength.Final()));
}

void MeltedLady::React(const Hit& hit) {
  FloatingLady::React(hit);
  // Heard for each hit that gets this far, even when Flinch refuses because she is flinching
  // already.
  Sound("Hurt");
}

// ---- her shot

DESCRIBE(MeltedLadyAnimatorInyector,
         FIELDS(AttackAnimationCurve, RecoilLapse, RecoilDistance)
             CALLS(GetTarget, SetTargetRotation, LaunchProjectile, SetDefaultRotation, AttackAnimationEvent))
DESCRIBE(MeltedLadyAttackBehaviour)

void MeltedLadyAnimatorInyector::Hurt() {
  constexpr float kRightingSeconds = 0.1f;
  // The flinch may cut a shot short before its clip rights her, and the tilt would remain. Further
  // hits during the flinch don't restart the turn.
  if (Flinch()) SetDefaultRotation(kRightingSeconds);
}

void MeltedLadyAnimatorInyector::GetTarget() {
  // Keeps a copy of the position, so the target can dodge between aiming and firing. Without a
  // target the last position stays.
  if (const auto& target = BodyAs<Enemy>().Target) _target = target->Position();
}

float MeltedLadyAnimatorInyector::GetShotRotation() const {
  constexpr float kSteepest = 20;
  const auto& target = BodyAs<Enemy>().Target;
  if (!target) return 0;
  const glm::vec2 way = target->Position() - OwnerEntity->Position();
  // A way to the left is negated first, because the flipped picture needs the opposite tilt. A
  // target 3 to the left and 1 up gives (3, -1), about -18 degrees; one 3 to the right and 1 up
  // gives about 18. One at 45 degrees is held to 20, which limits the tilt but not the shot.
  return std::clamp(engine::SignedAngle({1, 0}, way.x < 0 ? -way : way), -kSteepest, kSteepest);
}

void MeltedLadyAnimatorInyector::SetTargetRotation(float timeLapse) {
  engine::Tween::Turn(OwnerEntity->SpriteRenderer->Host(), GetShotRotation(), timeLapse,
                      {.ease = AttackAnimationCurve});
}

void MeltedLadyAnimatorInyector::SetDefaultRotation(float timeLapse) {
  engine::Object& picture = OwnerEntity->SpriteRenderer->Host();
  // The tilt may still be running, and two turns of the same picture would work against each
  // other.
  engine::Tween::Kill(picture);
  engine::Tween::Turn(picture, 0, timeLapse);
}

void MeltedLadyAnimatorInyector::LaunchProjectile() {
  constexpr glm::vec2 kChest{0, 1};
  const auto& lady = BodyAs<MeltedLady>();
  const RootMotionDriver& root = *lady.ProjectileLaunchRoot;
  const glm::vec2 origin =
      lady.Status.Orientation == EntityOrientation::Left ? root.ReversePosition() : root.Position();
  // Aims one unit above the stored position. The tilt plays no part: the direction runs from the
  // launch root to that point.
  const glm::vec2 direction = Projectile::Unit(glm::vec2(_target) + kChest - origin);
  lady.Attack->Shoot(origin, direction);
  // Recoil takes the point to reach, not a direction. Firing along (1, 0) from x 4 with the
  // default distance of 0.5 sends her to x 3.5.
  Recoil(glm::vec2(lady.Position()) - direction * RecoilDistance);
}

void MeltedLadyAnimatorInyector::Recoil(glm::vec2 dir) { engine::Tween::Move(OwnerEntity->Host(), dir, RecoilLapse); }

void MeltedLadyAttackBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  Behaviour(animator).FaceTarget();
}

void MeltedLadyAttackBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) {
  BehaviourAs<MeltedLadyBehaviour>(animator).TeleportCooldownLapse = 0;
}

void MeltedLadyAttackBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  Behaviour(animator).FaceTarget();
}

// ---- her boomerang

DESCRIBE(MeltedLadyAttack, FIELDS(pool, projectileTemplate, target))

void MeltedLadyAttack::OnStart() {
  EnemyAttack::OnStart();
  _boomerangs.Claim(projectileTemplate, 1);
  // Built once and used for every throw; only the attacking entity changes between throws.
  _weaponHit = MakeHit();
  _weaponHit.DamageElement = ::DamageElement::Normal;
}

void MeltedLadyAttack::CurrentWeaponAttack() {
  constexpr glm::vec3 kAimAbove{0, 1.25f, 0};
  constexpr float kSpeed = 12;
  engine::Object* thrown = pool && target ? TakeFromPool(projectileTemplate, pool->Position()) : nullptr;
  // Covers a missing pool or target as well as a pool that gives nothing.
  if (!thrown) return;
  thrown->Need<BoomerangProjectile>().Init(thrown->Position(), target->Position() + kAimAbove, kSpeed);
  // The boomerang, not the lady, is named as attacker, and this has to be set before the blade
  // gets the hit.
  _weaponHit.AttackingEntity = thrown;
  thrown->Need<BoomerangBlade>().SetHit(_weaponHit);
}
