/*
 * Connects a floating ghost's hits, shots, animation events and sounds. Clip events come in
 * through the animator driver or the bridge and go on to the behaviour or the audio. The shooting
 * variant's projectile is taken from a pool, aimed at the target and given its damage before its
 * hit is made. The sound of a shot is held until it is stopped, so the ways out of an attack,
 * whether its normal end, a wound or death, stop it.
 */
#include "enemies/kinds/bellghost/BellGhost.h"

#include "camera/CameraShakeManager.h"
#include "core/Log.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "enemies/kinds/bellghost/BellGhostBehaviour.h"
#include "entities/motion/RootMotionDriver.h"
#include "projectiles/Projectile.h"
#include "projectiles/ProjectileWeapon.h"

DESCRIBE(BellGhost)
DESCRIBE(BellGhostVariantAttack, FIELDS(bulletSpawnPoint, owner, projectilePrefab, projectileSpeed))
DESCRIBE(BellGhostAnimatorInyector, CALLS(ShootAnimationEvent, PlayFiringProjectile))
DESCRIBE(BellGhostAnimatorBridge, CALLS(PlayBrokenBell, PlayChargeAttack, Ramming))
DESCRIBE(BellGhostAudio)
DESCRIBE(BellGhostIdleBehaviour)
DESCRIBE(BellGhostVariantBAttackBehaviour)
DESCRIBE(BellGhostHurtBehaviour)
DESCRIBE(BellGhostDeathBehaviour)

static BellGhostAudio& SoundsOf(const BellGhost& ghost) { return static_cast<BellGhostAudio&>(ghost.Sounds()); }
// The cast is unchecked: a BellGhost must carry a BellGhostBehaviour.
static BellGhostBehaviour& MindOf(const BellGhost& ghost) { return static_cast<BellGhostBehaviour&>(*ghost.Behaviour); }

void BellGhost::React(const Hit& hit) {
  static_cast<BellGhostAnimatorInyector&>(*AnimatorInyector).Hurt();
  Behaviour->HurtDisplacement(hit.AttackingEntity);
  MindOf(*this).Shoots() ? SoundsOf(*this).HurtVariant() : SoundsOf(*this).Hurt();
}

void BellGhost::ShowDeath(const Hit&) {
  AnimatorInyector->Death();
  SoundsOf(*this).Death();
}

// ---- its shot

void BellGhostVariantAttack::OnStart() {
  EnemyAttack::OnStart();
  // Claims the pooled shots in advance, so that CurrentWeaponAttack can take them from there.
  _shots.Claim(projectilePrefab, MAX_PROJECTILES_POOLED);
  rootMotion = bulletSpawnPoint->Get<RootMotionDriver>();
}

void BellGhostVariantAttack::CurrentWeaponAttack() {
  constexpr glm::vec3 kHead(0, 1.5f, 0);
  Log::Raw("SHOOTING AT PLAYER");
  // A flipped sprite needs the mirrored spawn position, or the shot would leave from behind it.
  const glm::vec3 origin = owner->SpriteRenderer->flipX ? rootMotion->ReversePosition() : rootMotion->Position();
  // Without a target nothing is taken from the pool.
  engine::Object* shot = target ? TakeFromPool(projectilePrefab, origin) : nullptr;
  if (!shot) return;
  // The aim is 1.5 units above the target's position: a target at (4, 1) is shot at (4, 2.5).
  shot->Need<TargetedProjectile>().Init(origin, target->Position() + kHead, projectileSpeed);
  ProjectileWeapon& weapon = shot->NeedBelow<ProjectileWeapon>();
  weapon.AttackingEntity = &owner->Host();
  weapon.damage = int(owner->Stats.Strength.Final());
  // Comes after the attacker and damage are set, as a pooled shot may still hold those of its last
  // use.
  weapon.CreateHit();
}

// ---- its animator

void BellGhostAnimatorInyector::OnAwake() {
  FloatingGhostAnimatorInyector::OnAwake();
  OwnerBehaviour()->OnTurning.Add(this, &BellGhostAnimatorInyector::OnTurning);
}

void BellGhostAnimatorInyector::Hurt() {
  Set("HURT", true);
  Core::Logic->CameraShakeManager->Shake("SimpleHit");
}

void BellGhostAnimatorInyector::OnTurning() {
  // A turn already under way is not started again from its beginning.
  if (Host().Active() && !OwnerBehaviour()->TurningAround) Play(_turnAroundAnim);
}

void BellGhostAnimatorInyector::ShootAnimationEvent() { BehaviourAs<BellGhostBehaviour>().Shoot(); }
void BellGhostAnimatorBridge::PlayBrokenBell() { SoundsOf(*_bellGhost).BrokenBell(); }
void BellGhostAnimatorBridge::Ramming() { MindOf(*_bellGhost).Ramming(); }

// The shot's sound is let go here, or the next shot would be silent.
void BellGhostVariantBAttackBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  GenericEnemyAttackBehaviour::OnStateExit(animator, state);
  BodyAs<BellGhost>(animator).Sounds().StopShoot();
  Behaviour(animator).FaceTarget();
}

void BellGhostHurtBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  FloatingGhostHurtBehaviour::OnStateExit(animator, state);
  // The blow has pushed it away through HurtDisplacement, so it no longer counts as back at its
  // origin.
  BehaviourAs<BellGhostBehaviour>(animator).IsBackToOrigin = false;
}

// ---- its sounds

void BellGhostAudio::PlayFloating() {
  // Asked for while it hovers; the stored instance lets StartOnce keep to one floating sound.
  if (IsOnCamera()) StartOnce(_floatingEventInstance, FloatingEventKey);
}

void BellGhostAudio::HurtVariant() {
  // A blow can interrupt the shooting, so its sound is stopped before the cry.
  StopShoot();
  PlayOnce(VariantHurtKey);
}

void BellGhostAudio::Death() {
  StopShoot();
  PlayOnce(DeathEventKey);
}
