/*
 * Moves the blade, strikes with it and sets off its explosion. Launch() resets what the last
 * flight left behind and marks the ability as busy; OnDisable() frees it again. Between them, each
 * update chooses a straight or a returning flight by the skill id held in the ability. The end of
 * its time or a wall leads to Vanish(), whose animation state gives the blade back on exit. The
 * explosion is a separate pooled shot, which prepares its hit at launch and strikes when its own
 * state says so.
 */
#include "player/shots/RangeAttackProjectile.h"

#include <glm/geometric.hpp>

#include "audio/FMODAudioManager.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/shots/RangeAttack.h"
#include "progression/SkillManager.h"

DESCRIBE(RangeAttackProjectile, FIELDS(RangeAttackDamageBySwordLevel, MaxSpeed, Acceleration, Lifetime, EnemyLayer,
                                       BlockLayer, HitSound, VanishSound, FlightSound))
DESCRIBE(RangeAttackVanishBehaviour)
DESCRIBE(RangeAttackExplosion, FIELDS(RangeAttackBalance, DamageFactor, BlastSoundFx, BlastHitSoundFx))
DESCRIBE(RangeAttackExplosionBehaviour)

static float RangedDamage(const RangeAttackBalance* balance, const Zerizazu& player) {
  return balance ? balance->GetDamageBySwordLevel() * player.Stats.RangedStrength.Final() : 0;
}

void RangeAttackProjectile::Launch() {
  RangeAttackAbility = Owner->RangeAttack;
  if (RangeAttackAbility) RangeAttackAbility->ProjectileIsRunning = true;
  // Vanish() switched the collider off at the end of the previous flight, so a reused blade would
  // strike nothing without this.
  AttackArea->WeaponCollider->SetEnabled(true);
  ResetMotionStatus();
  PlayFlightFx();
}

void RangeAttackProjectile::ResetMotionStatus() {
  _currentLifeTime = _returningTime = Speed = 0;
  _vanishing = _returning = _blocked = _isExplode = false;
  // Taken once, so the player can turn around without bending the way out.
  _dir = OwnerDirection();
}

void RangeAttackProjectile::OnDisable() {
  // A tween left running would go on writing Speed, and could call OnDecelerationFinish() on a
  // blade that is already back in the pool.
  _deceleration.Kill();
  StopFlightFx();
  if (RangeAttackAbility) RangeAttackAbility->ProjectileIsRunning = false;
}

// ---- the flight

void RangeAttackProjectile::OnUpdate() {
  if (!RangeAttackAbility) return Vanish(0);  // the player who threw it is gone
  _currentLifeTime += engine::Time::delta;
  const std::string& skill = RangeAttackAbility->LastUnlockedSkillId;
  if (skill == UnlockableSkillId::RANGED_1) BasicMotion();
  if (skill == UnlockableSkillId::RANGED_2 || skill == UnlockableSkillId::RANGED_3) BoomerangMotion();
}

void RangeAttackProjectile::BasicMotion() {
  if (_blocked) return;
  if (_currentLifeTime >= Lifetime && !_vanishing) return Vanish(VanishingTime);
  LinearMotion();
}

void RangeAttackProjectile::BoomerangMotion() {
  // A wall ends the movement but not the updates, so the explosion follows in the next one.
  // _isExplode limits it to one.
  if (_blocked) return ProjectileExplosion();
  // Starts the turn once: the running tween blocks a second start, and _returning blocks it
  // afterwards. With a Lifetime of 0.5, the blade flies out for 0.5 seconds, brakes for 0.1, then
  // returns for up to 0.5 before it fades.
  if (_currentLifeTime >= Lifetime && !_returning && !_deceleration)
    Deceleration(kTurnSeconds, {this, &RangeAttackProjectile::OnDecelerationFinish});
  if (_returning) _returningTime += engine::Time::delta;
  if (_returningTime >= Lifetime) Vanish(VanishingTime);
  LinearMotion();
}

void RangeAttackProjectile::LinearMotion() {
  constexpr float kAboveCentre = 0.2f, kArrived = 0.00001f;
  // While a tween brakes the blade, Speed belongs to the tween. Accelerating here as well would
  // work against it.
  if (!_deceleration) Speed = std::min(Speed + Acceleration * engine::Time::delta, MaxSpeed);
  glm::vec3 direction = _dir;
  if (_returning) {
    const glm::vec3 way = Owner->DamageArea->Center() + glm::vec3(0, kAboveCentre, 0) - Position();
    // Normalizing a vector of no length would give an invalid position, so a blade that has
    // arrived stays where it is.
    direction = glm::length(way) < kArrived ? glm::vec3(0) : glm::normalize(way);
  }
  SetPosition(Position() + direction * Speed * engine::Time::delta);
}

void RangeAttackProjectile::Deceleration(float time, const engine::Callback<>& callback) {
  engine::TweenOptions options;
  options.onComplete = callback;
  _deceleration = engine::Tween::Value(
      this, [this] { return Speed; }, [this](float speed) { Speed = speed; }, 0.f, time, options);
}

void RangeAttackProjectile::OnDecelerationFinish() {
  _returning = true;
  ProjectileExplosion();
}

void RangeAttackProjectile::ProjectileExplosion() {
  // Marks the flight as exploded before the skill is tested. A blade that exploded at its turn
  // doesn't explode again if it meets a wall on the way back.
  if (std::exchange(_isExplode, true) || !RangeAttackAbility) return;
  if (RangeAttackAbility->LastUnlockedSkillId == UnlockableSkillId::RANGED_3)
    RangeAttackAbility->InstantiateExplosion(Position());
}

// ---- what it meets

void RangeAttackProjectile::ContactEnter(engine::Collider& other) {
  const int layer = other.Host().Layer();
  // Strikes before the wall test, because Vanish() below disables the collider. A layer in both
  // masks therefore gets the hit and also stops the blade.
  if (EnemyLayer.Has(layer) && Owner) Attack(GetHit());
  if (!BlockLayer.Has(layer)) return;
  _blocked = true;
  Speed = 0;
  Vanish(0);
}

Hit RangeAttackProjectile::GetHit() {
  return {.HitSoundId = HitSound,
          .AttackingEntity = &Host(),
          .DamageAmount = RangedDamage(RangeAttackDamageBySwordLevel, *Owner)};
}

void RangeAttackProjectile::Vanish(float vanishTime) {
  // The first call wins. BoomerangMotion() calls this on each update after its time is up, and the
  // trigger and sound must not repeat.
  if (!_animator || std::exchange(_vanishing, true)) return;
  _animator->SetTrigger("VANISH");
  AttackArea->WeaponCollider->SetEnabled(false);
  // A brake already under way is kept, together with its callback.
  if (!_deceleration) Deceleration(vanishTime);
  Core::Audio->EventOneShotPanned(VanishSound, Position());
  StopFlightFx();
}

void RangeAttackProjectile::PlayFlightFx() {
  Core::Audio->PlayEventNoCatalog(_rangeAttackFlightAudioInstance, FlightSound, Position());
}

void RangeAttackProjectile::StopFlightFx() { FMODAudioManager::StopEvent(_rangeAttackFlightAudioInstance); }

void RangeAttackVanishBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* projectile = animator.Get<RangeAttackProjectile>()) projectile->Store();
}

// ---- the explosion

void RangeAttackExplosion::Launch() {
  // The hit is fixed at launch and used later by Attack(). With 20 from the table, a ranged
  // strength of 1.5 and a factor of 0.5, it carries 15.
  _explosionHit = {.HitSoundId = BlastHitSoundFx,
                   .AttackingEntity = &Owner->Host(),
                   .DamageAmount = RangedDamage(RangeAttackBalance, *Owner) * DamageFactor};
  Core::Audio->EventOneShotPanned(BlastSoundFx, Position());
}

void RangeAttackExplosionBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) {
  constexpr float kShortest = 0.5f;
  // The length is tested first, so a state that is still too short doesn't use up the single
  // strike.
  if (state.length <= kShortest || std::exchange(attack, true)) return;
  if (auto* explosion = animator.Get<RangeAttackExplosion>()) explosion->Attack();
}

void RangeAttackExplosionBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* explosion = animator.Get<RangeAttackExplosion>()) explosion->Dispose();
}
