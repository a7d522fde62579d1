/*
 * Holds what the two rolling enemies have in common: the sound, animation flags and resting state
 * of a roll, and a pooled projectile. A subclass starts the roll, and StopMovement ends it by
 * resetting the timer, stick, velocity, contact damage, animation and sound together. Stuns come
 * through the same StopMovement. The projectile keeps its authored velocity from OnAwake and
 * derives each flight from it in SetOwner.
 */
#include "enemies/kinds/roller/RollingEnemy.h"

#include <array>

#include "audio/FMODAudioManager.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/senses/CollisionSensor.h"
#include "projectiles/Projectile.h"

// ---- their sounds

template <class Keys>
static constexpr std::array<EntitySound, 6> kRollerSounds = {
    {{"PlayDeath", Keys::DeathEventKey, EntitySound::Damage},
     {"PlayAttack", Keys::AttackEventKey, EntitySound::Attack},
     {"PlayBreath", Keys::BreathEventKey, EntitySound::Motion, true},
     {"PlayScratch", Keys::ScratchEventKey, EntitySound::Motion, true},
     {"PlayPreAttack", Keys::PreAttackEventKey, EntitySound::Attack},
     {"PlayReloadAttack", Keys::ReloadEventKey, EntitySound::Attack, true}}};
// The roll isn't in the shared table, because PlayRolling has to deal with an earlier roll sound
// that is still ending.
DESCRIBE(RollingAudio, CALLS(PlayRolling, StopRolling))
DESCRIBE(RollerAudio, DescribeSounds<kRollerSounds<RollerAudio>>(info);)
DESCRIBE(AxeRollerAudio, CALLS(PlayAnticipateRoll) DescribeSounds<kRollerSounds<AxeRollerAudio>>(info);)

void RollingAudio::PlayRolling() {
  // Roller calls this on every frame of a roll, so the flag lets the cut happen just once, on the
  // first call after StopRolling. Cutting each time would chop up the new sound.
  if (std::exchange(_disposeFlag, false)) CutEvent(Held(rollKey));
  Play({"PlayRolling", rollKey, EntitySound::Held});
}

void RollingAudio::StopRolling() {
  _disposeFlag = true;
  Held(rollKey).SetParameter("End", 1);
}

// ---- body, animation and decisions

DESCRIBE(RollingEnemy)
DESCRIBE(RollingAnimatorInjector, CALLS(DestroyEnemy))
DESCRIBE(RollingBehaviour, FIELDS(EscapeDistance, ProjectileCoolDown, MaxRollingTime))

void RollingEnemy::OnUpdate() {
  constexpr float kGravityScale = 3;
  PlatformCharacterPhysics& physics = Controller->PlatformCharacterPhysics();
  // A positive scale is left alone; zero or less would keep him from falling while he lands.
  if (Landing && physics.GravityScale() <= 0) physics.SetGravityScale(kGravityScale);
  WalkingEnemy::OnUpdate();
}

void RollingAnimatorInjector::Rolling(bool isRolling) {
  Set("ROLLING", isRolling);
  Set(AttackParam, false);
}

void RollingAnimatorInjector::DestroyEnemy() {
  Set(AttackParam, false);
  OwnerEntity->Host().Destroy();
}

void RollingBehaviour::StopMovement() {
  IsRolling = false;
  // The next roll gets the whole of MaxRollingTime again.
  _currentRollingTime = 0;
  ReleaseStick();
  Entity->Controller->PlatformCharacterPhysics().SetVelocity({});
  Entity->DamageByContact = true;
  Driver().Rolling(false);
  Sounds().StopRolling();
}

void RollingBehaviour::Execution() {
  EnemyBehaviour::Execution();
  // The call is virtual, so a stun in the middle of a roll also reaches the subclass: Roller
  // switches his damage area back on there.
  StopMovement();
  Entity->OfferExecution();
}

void RollingBehaviour::Alive() {
  EnemyBehaviour::Alive();
  Entity->ComeRoundAtHalfLife();
}

void RollingBehaviour::OnDisable() {
  // If he is disabled while rolling, this lets the held sound end.
  if (Entity && Entity->Audio) Sounds().StopRolling();
}

// ---- a weapon for their shots

DESCRIBE(RollerProjectile, FIELDS(DamageAmount, HitSoundId, DestroyedByHitFx))

void RollerProjectile::OnAwake() {
  ProjectileAnimator = Host().GetBelow<engine::Animator>();
  Motion = Get<StraightProjectile>();
  SpriteRenderer = Host().GetBelow<engine::SpriteRenderer>();
  CollisionSensor = Host().GetBelow<::CollisionSensor>();
  // Must be read before SetOwner or an impact changes the velocity.
  _defaultMotionVelocity = Motion->velocity;
  AttackAreas.front()->OnEnter.Add(this, &RollerProjectile::OnEnter);
  _projectileHit = {.HitSoundId = HitSoundId, .AttackingEntity = &Host(), .DamageAmount = DamageAmount};
}

void RollerProjectile::OnObjectReuse() {
  _wallImpact = false;
  // An impact left the velocity at zero. SetOwner afterwards supplies the full vector and its
  // sign.
  Motion->velocity.x = std::abs(_defaultMotionVelocity.x);
}

void RollerProjectile::SetOwner(Entity& owner) {
  Motion->owner = AttackAreas.front()->Entity = WeaponOwner = &owner;
  SpriteRenderer->flipX = owner.Status.Orientation == EntityOrientation::Left;
  // Starts from the stored value, not the current one, so reuse can't flip it twice: (8, 0)
  // becomes (-8, 0) for an owner who faces left, whatever the last flight was.
  Motion->velocity = _defaultMotionVelocity * glm::vec2(SpriteRenderer->flipX ? -1 : 1, 1);
}

void RollerProjectile::OnUpdate() {
  if (!Entity::IsVisibleFrom(SpriteRenderer)) return Destroy();
  // The exchange is reached only on contact, so a wall touched for many frames triggers one
  // impact.
  if (CollisionSensor && CollisionSensor->IsColliding() && !std::exchange(_wallImpact, true)) StopByImpact();
}

void RollerProjectile::OnEnter(ICollisionEmitter&, const Collider2DParam&) {
  Attack(_projectileHit);
  StopByImpact();
}

void RollerProjectile::Damage(Hit) {
  Core::Audio->PlaySfx(DestroyedByHitFx);
  StopByImpact();
}

void RollerProjectile::StopByImpact() {
  Motion->velocity = {};
  ProjectileAnimator->SetTrigger("IMPACT");
}
