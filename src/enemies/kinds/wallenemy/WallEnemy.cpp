/*
 * Runs a stationary enemy that strikes when its sensor touches a living player and its cooldown is
 * over. The behaviour only starts the attack animation; the blow comes later, from the clip's
 * event. The ranged attack adds a pooled projectile to that blow, and gives it its owner and
 * damage each time it is fired. The body also keeps a list of the climbable walls it has switched
 * off, so that it can restore them when it goes.
 */
#include "enemies/kinds/wallenemy/WallEnemy.h"

#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/LivingTarget.h"
#include "engine/scene/Time.h"
#include "entities/motion/RootMotionDriver.h"
#include "entities/senses/CollisionSensor.h"

// ---- the body

DESCRIBE(WallEnemy, FIELDS(WallLayer))

void WallEnemy::TakeHit(const Hit& hit) {
  Sound("PlayDamage");
  TakeWound(hit);
  // The answer is not used, so the killing blow also blinks and calls SleepTimeByHit.
  FallsDead();
  ShowBlink();
  SleepTimeByHit(hit);
}

void WallEnemy::ContactEnter(engine::Collider& other) {
  // A dead enemy hides no more walls; those already listed stay off until Gone.
  if (Status.Dead || !WallLayer.Has(other.Host().Layer())) return;
  ClimbableWalls.emplace_back(&other.Host());
  other.Host().SetActive(false);
}

void WallEnemy::Gone() {
  // A wall's object may have been destroyed in the meantime, which leaves its reference empty.
  for (const auto& wall : ClimbableWalls)
    if (wall) wall->SetActive(true);
  Enemy::Gone();
}

// ---- his decisions

DESCRIBE(WallEnemyBehaviour, FIELDS(AttackCooldown))

void WallEnemyBehaviour::OnStart() { _sensor = Host().GetBelow<CollisionSensor>(); }

void WallEnemyBehaviour::OnUpdate() {
  PlayerSeen = HasLivingTarget(*Entity) && _sensor->IsColliding();
  if (IsDead()) return;
  // Held at zero during the "Attack" clip, so the cooldown starts at its end: a clip of 1 second
  // and a cooldown of 2 put strikes at least 3 seconds apart. It also runs with nobody near, so a
  // late arrival can be struck at once.
  _currentAttackLapse = Entity->Animator->IsName("Attack") ? 0 : _currentAttackLapse + engine::Time::delta;
  if (!PlayerSeen || _currentAttackLapse < AttackCooldown) return;
  // The animator may need a moment to enter "Attack". Without this reset, every update until then
  // would attack again.
  _currentAttackLapse = 0;
  Attack();
}

// ---- his attacks

DESCRIBE(WallEnemyAttack)
DESCRIBE(WallEnemyRangedAttack, FIELDS(Projectile))
DESCRIBE(WallEnemyProjectile, CALLS(Dispose))

Hit WallEnemyAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.ThrowbackDirByOwnerPosition = true;
  return hit;
}

Hit WallEnemyRangedAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.DamageType = DamageType::Normal;
  return hit;
}

void WallEnemyRangedAttack::OnStart() {
  constexpr int kProjectiles = 2;
  WeaponAttack::OnStart();
  FiringPosition = EntityOwner->Host().GetBelow<RootMotionDriver>();
  _projectiles.Claim(Projectile, kProjectiles);
}

void WallEnemyRangedAttack::CurrentWeaponAttack() {
  WeaponAttack::CurrentWeaponAttack();
  FireProjectile();
}

void WallEnemyRangedAttack::FireProjectile() {
  // If the pool yields nothing, no shot is fired. The owner is set on every shot because a reused
  // projectile still carries the owner and damage of its last flight.
  if (const engine::Object* shot = TakeFromPool(Projectile, GetFireProjectilePosition()))
    shot->NeedBelow<WallEnemyProjectile>().SetOwner(*EntityOwner);
}

glm::vec3 WallEnemyRangedAttack::GetFireProjectilePosition() const {
  // Mirrored to the side he faces, with the depth dropped: the shot always starts at z = 0.
  return {glm::vec2(MirroredPoint(FiringPosition->Host(), EntityOwner->Status.Orientation)), 0};
}

void WallEnemyProjectile::OnAwake() {
  SpriteRenderer = Host().GetBelow<engine::SpriteRenderer>();
  // The template needs at least one attack area, as front() on an empty list is undefined.
  AttackArea = AttackAreas.front();
  // Subscribed once, but the hit is read at the moment of contact, so a reused projectile deals
  // the damage set by its latest SetOwner. Colliders with no IDamageable above them are passed
  // over.
  AttackArea->OnEnter.Add(this, [this](ICollisionEmitter&, const Collider2DParam& contact) {
    if (auto* victim = contact.Collider2DArg->Host().GetAbove<IDamageable>()) victim->Damage(_rangedProjectileHit);
  });
}

void WallEnemyProjectile::SetOwner(Entity& owner) {
  AttackArea->Entity = WeaponOwner = &owner;
  // Strength is read when the shot is fired; a later change to the owner's stats does not alter a
  // projectile in flight.
  _rangedProjectileHit = {.AttackingEntity = &owner.Host(), .DamageAmount = owner.Stats.Strength.Final()};
}

void WallEnemyProjectile::OnUpdate() {
  if (!Entity::IsVisibleFrom(SpriteRenderer)) Dispose();
}

// ---- his clips and sounds

DESCRIBE(WallEnemyAnimatorInyector, CALLS(Attack))

void WallEnemyAnimatorInyector::Attack() {
  BodyAs<Enemy>().Sound("PlayWoosh");
  AttackAnimationEvent();
}

static constexpr EntitySound kSounds[] = {{"PlayAttack", WallEnemyAudio::AttackEventKey, EntitySound::Restarted},
                                          {"StopAttack", WallEnemyAudio::AttackEventKey, EntitySound::Stopped},
                                          {"PlayDamage", WallEnemyAudio::DamageEventKey, EntitySound::Damage},
                                          {"PlayDeath", WallEnemyAudio::DeathEventKey, EntitySound::Damage},
                                          {"PlayWoosh", WallEnemyAudio::WooshEventKey, EntitySound::Damage}};
DESCRIBE(WallEnemyAudio, DescribeSounds<kSounds>(info);)

void WallEnemyAudio::OnStart() {
  // Death can come in mid-strike, and the held attack sound would then play on.
  Owner->OnDeath.Add(this, [this] { StopHeld(AttackEventKey); });
}
