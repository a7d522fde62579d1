/*
 * Runs the damage, effects and sounds of one flight at a time. OnObjectReuse resets the counters,
 * builds the hit and subscribes to events; contacts then send that hit and use up the allowed
 * number. Used-up hits, the end of the time to live, a destroying hit by the player and
 * ForceDestroy all lead to BulletDestruction, which runs once a flight. Damage and strength must
 * be set after the object is taken from the pool, since the reset sets the strength back to 1 and
 * rebuilds the hit.
 */
#include "projectiles/ProjectileWeapon.h"

#include <tuple>

#include "audio/FMODAudioManager.h"
#include "core/PoolManager.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "projectiles/Projectile.h"

DESCRIBE(ProjectileWeapon,
         FIELDS(damage, damageType, damageElement, force, unavoidable, unparryable, unblockable, forceGuardslide,
                destroyOnHit, multiHit, numberOfHits, _hitCooldown, pierceLayers, explosion, hasAdditionalExplosions,
                additionalExplosions, onHitEffect, onDamageEffect, shootSound, hitSound, explosionSound, flightSound,
                OnSpawn, OnDeath) CALLS(ForceDestroy))

void ProjectileWeapon::OnAwake() {
  projectile = Get<Projectile>();
  AttackArea = Host().GetBelow<::AttackArea>();
  SpriteRenderer = Host().GetBelow<engine::SpriteRenderer>();
  ProjectileReaction = Host().GetBelow<::ProjectileReaction>();
  // The barrier layer is added to the authored mask, so that barriers also raise OnEnter and use
  // up a hit.
  if (AttackArea)
    AttackArea->SetLayerMask(AttackArea->enemyLayerMask | engine::LayerMask::Named(PROJECTILE_BARRIER_LAYER));
  PreparePool(explosion, 1);
  if (hasAdditionalExplosions)
    for (engine::Object* additional : additionalExplosions) PreparePool(additional, 1);
  PreparePool(onHitEffect, numberOfHits);
  PreparePool(onDamageEffect, 1);
}

void ProjectileWeapon::OnStart() {
  if (AttackArea) AttackArea->OnEnter.Add(this, &ProjectileWeapon::OnEnter);
  // multiHit is read only here, so switching it on later does not add the repeated hits of OnStay.
  if (AttackArea && multiHit) AttackArea->OnStay.Add(this, &ProjectileWeapon::OnStay);
  if (ProjectileReaction) ProjectileReaction->OnProjectileHit.Add(this, &ProjectileWeapon::OnReaction);
}

// ---- start and end of a flight

void ProjectileWeapon::OnObjectReuse() {
  // The last flight may have left its loop playing its ending, which has to stop before a new loop
  // can start.
  DisposeFxFlightEvent();
  _destroyed = false;
  _hitsRemaining = numberOfHits;
  _hitStrength = 1;
  _cdCounter = 0;
  StopListening();  // a pool that has run out takes one from the middle of its flight
  if (projectile) {
    projectile->OnLifeEndedEvent.Add(this, &ProjectileWeapon::OnLifeEnded);
    projectile->ResetTTL();
  }
  // Needs the strength that was reset above. The damage itself is not reset, so the value from the
  // last SetDamage stays until a launcher sets another.
  CreateHit();
  if (IsSeen()) Core::Audio->PlayOneShot(shootSound);
  PlayFlightFx();
  ZerizazuDamageArea::OnDamagedGlobal.Add(this, &ProjectileWeapon::OnPlayerDamaged);
  OnSpawn();
}

void ProjectileWeapon::OnUpdate() {
  if (_cdCounter > 0) _cdCounter -= engine::Time::delta;
  if (flightSound.empty()) return;
  // Out of sight the loop is dropped entirely, and PlayFlightFx starts a new one when the sprite
  // is visible again.
  if (!IsSeen()) return DisposeFxFlightEvent();
  PlayFlightFx();
  if (_ghostBulletFlightAudioInstance) SetPanning(_ghostBulletFlightAudioInstance);
}

void ProjectileWeapon::StopListening() {
  if (projectile) projectile->OnLifeEndedEvent.Remove(this, &ProjectileWeapon::OnLifeEnded);
  ZerizazuDamageArea::OnDamagedGlobal.Remove(this, &ProjectileWeapon::OnPlayerDamaged);
}

// Once for each flight: its own hit may kill a boss, who then destroys all projectiles.
void ProjectileWeapon::BulletDestruction() {
  // The exchange sets the flag and returns its old value, so a nested call from one of the events
  // below stops here. For an inactive object the flag is left as it was.
  if (!Host().Active() || std::exchange(_destroyed, true)) return;
  // The events come before Destroy, so listeners still find the shot active and at the place where
  // it died.
  OnProjectileDeath(*this);
  OnDeath();
  StopListening();
  if (explosion) Explode();
  StopFlightFx();
  Destroy();
}

// Also ends the sound of a projectile that is deactivated in flight.
void ProjectileWeapon::OnDisable() {
  // After BulletDestruction the loop may still be playing its ending, which must not be cut off.
  if (!_destroyed) DisposeFxFlightEvent();
}

// ---- its hit

void ProjectileWeapon::CreateHit() {
  // The fallback is stored, so it stays the attacker in later flights until SetOwner names
  // another.
  if (!AttackingEntity) AttackingEntity = &Host();
  // The hit is a snapshot: changes to damage or strength count only after another CreateHit. A
  // damage of 10 with a strength of 1.5 gives 15.
  weaponHit = BuildHit(AttackingEntity, float(damage) * _hitStrength);
}

void ProjectileWeapon::SetDamage(int dmg) {
  damage = dmg;
  CreateHit();
}

void ProjectileWeapon::SetDamageStrength(float strength) {
  _hitStrength = strength;
  CreateHit();
}

void ProjectileWeapon::Attack(Hit hit) {
  GetDamageableEntities();
  // A shot that hits the layer "Enemy" also finds its own ProjectileReaction there.
  std::erase_if(DamageableEntities,
                [this](const engine::Ref<IDamageable>& target) { return target.Get() == ProjectileReaction.Get(); });
  AttackDamageableEntities(hit);
}

void ProjectileWeapon::OnEnter(ICollisionEmitter&, const Collider2DParam& met) {
  if (_destroyed) return;
  // Read before the attack, which may destroy the object that was met.
  const int layer = met.Collider2DArg->Host().Layer();
  Attack(weaponHit);
  // A new contact hits without waiting for the cooldown, but restarts it, so OnStay does not
  // strike again at once.
  _cdCounter = _hitCooldown;
  // This may end the flight, so listeners of the next event can receive a shot that is already
  // destroyed.
  UseUpHit(layer);
  OnProjectileHitsSomething(*this);
  CreateOnHitEffect();
}

void ProjectileWeapon::OnStay(ICollisionEmitter&, const Collider2DParam& met) {
  static const int enemies = engine::Layers::Find("Enemy");
  // One counter serves all overlapped enemies. With three hits and a cooldown of 0.1, a shot that
  // stays in an enemy hits on entry, after about 0.1 seconds and after about 0.2, and then dies.
  if (_destroyed || _cdCounter > 0 || met.Collider2DArg->Host().Layer() != enemies) return;
  _cdCounter = _hitCooldown;
  Attack(weaponHit);
  CreateOnHitEffect();
  UseUpHit(enemies);
}

void ProjectileWeapon::UseUpHit(int layer) {
  if (IsInLayermask(layer, pierceLayers)) return;
  --_hitsRemaining;
  // Without multiHit the first counted hit ends the flight, whatever numberOfHits says. Without
  // destroyOnHit the counter just goes on below zero.
  if (destroyOnHit && (_hitsRemaining <= 0 || !multiHit)) BulletDestruction();
}

void ProjectileWeapon::OnReaction(::ProjectileReaction& reaction) {
  // A physical reaction ends the shot only through DestroyedByNormalHits, even if the hit has
  // DestroysProjectiles.
  if ((!reaction.IsPhysical && reaction.DestructorHit) || reaction.DestroyedByNormalHits) BulletDestruction();
}

static auto FieldsOf(const Hit& hit) {
  // Ties references, so two hits are compared by value without copying them. A field that is not
  // listed here has no say in the match.
  return std::tie(hit.AttackingEntity, hit.DamageAmount, hit.Force, hit.DamageType, hit.DamageElement, hit.HitSoundId,
                  hit.Unnavoidable, hit.Unparriable, hit.Unblockable, hit.DestroysProjectiles, hit.DontSpawnBlood,
                  hit.forceGuardslide, hit.ForceGuardSlideDirection, hit.CheckOrientationsForGuardslide,
                  hit.ThrowbackDirByOwnerPosition, hit.OnGuardCallback);
}

void ProjectileWeapon::OnPlayerDamaged(Zerizazu&, const Hit& hit) {
  // The event is global and reports damage from other sources too, so the shot recognises its own
  // hit by its contents. The check for activity is needed because a shot deactivated without
  // BulletDestruction is still subscribed.
  if (Host().Active() && FieldsOf(hit) == FieldsOf(weaponHit)) CreateOnDamageEffect();
}

// ---- effects

void ProjectileWeapon::CreateOnHitEffect() const { TakeFromPool(onHitEffect, Position(), Host().Rotation()); }
void ProjectileWeapon::CreateOnDamageEffect() const { TakeFromPool(onDamageEffect, Position(), Host().Rotation()); }

void ProjectileWeapon::Explode() const {
  engine::Object* blast = TakeFromPool(explosion, Position());
  // A pooled blast may still carry the mask that an earlier shot gave it, so the mask is set every
  // time, from the template if there is no override. The fallback is evaluated even when an
  // override exists, so the template needs an attack area in either case.
  if (auto* area = blast ? blast->GetBelow<::AttackArea>(engine::Search::All) : nullptr)
    area->SetLayerMask(
        ExplosionTargets.value_or(explosion->NeedBelow<::AttackArea>(engine::Search::All).enemyLayerMask));
  PlayExplosionSound();
  if (hasAdditionalExplosions)
    for (engine::Object* additional : additionalExplosions) TakeFromPool(additional, Position());
}

// ---- sounds, played only while the sprite is visible

void ProjectileWeapon::PlayExplosionSound() const {
  if (IsSeen()) Core::Audio->EventOneShotPanned(explosionSound, Position());
}

void ProjectileWeapon::PlayFlightFx() {
  // OnUpdate calls this in every frame, and the check for a running instance keeps it from
  // starting a second loop.
  if (_ghostBulletFlightAudioInstance || flightSound.empty() || !IsSeen()) return;
  Core::Audio->PlayEventNoCatalog(_ghostBulletFlightAudioInstance, flightSound, glm::vec3(0));
}

void ProjectileWeapon::StopFlightFx() {
  engine::EventParameter end = _ghostBulletFlightAudioInstance.Parameter("End");
  // A loop without this parameter has no ending to play and would go on after the shot's death, so
  // it is stopped at once.
  if (!end) return DisposeFxFlightEvent();
  end.SetValue(1);
}

void ProjectileWeapon::DisposeFxFlightEvent() { FMODAudioManager::StopEvent(_ghostBulletFlightAudioInstance); }

void ProjectileWeapon::UpdateEvent(engine::EventInstance& instance) const {
  if (instance && IsSeen()) SetPanning(instance);
}

void ProjectileWeapon::SetPanning(engine::EventInstance& instance) const {
  FMODAudioManager::ModifyPanning(instance, Host());
}
