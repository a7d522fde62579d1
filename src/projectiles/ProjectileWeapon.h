#pragma once
#include <optional>

#include "engine/scene/BoundEvent.h"
#include "engine/sound/Sound.h"
#include "entities/combat/Weapon.h"

class Projectile;
class ProjectileReaction;
class Zerizazu;

// What a projectile does: it strikes whatever enters its attack area, sounds while it is seen, and at its end bursts
// and goes back to its pool. It lies on the same object as the Projectile that moves it.
class ProjectileWeapon : public Weapon, public IDamageable {
  COMPONENT(ProjectileWeapon, Weapon)
  static constexpr std::string_view PROJECTILE_BARRIER_LAYER = "ProjectileBarrier";  // it stops all of them

  // Authored: its hit.
  int damage = 10;
  ::DamageType damageType = ::DamageType::Normal;
  ::DamageElement damageElement = ::DamageElement::Normal;
  float force = 0;
  bool unavoidable = true, unparryable = false, unblockable = false, forceGuardslide = false;

  // Authored: how long it lasts.
  bool destroyOnHit = true;        // when its hits are used up
  bool multiHit = false;           // it has more than one, and goes on hitting an enemy that it stays in
  int numberOfHits = 1;            // of each flight
  float _hitCooldown = 0.1f;       // seconds between two on the same enemy
  engine::LayerMask pierceLayers;  // what it strikes without using one up

  // Authored: templates of effects, and paths of sounds. Each may be missing.
  engine::Ref<engine::Object> explosion;
  bool hasAdditionalExplosions = false;
  std::vector<engine::Ref<engine::Object>> additionalExplosions;
  engine::Ref<engine::Object> onHitEffect;     // whatever it meets
  engine::Ref<engine::Object> onDamageEffect;  // the player is hurt
  std::string shootSound, hitSound, explosionSound;
  std::string flightSound;  // a loop; one with the parameter "End" is led to its ending by that

  engine::BoundEvent OnSpawn, OnDeath;
  engine::Event<ProjectileWeapon&> OnProjectileDeath, OnProjectileHitsSomething;

  engine::Ref<engine::Object> AttackingEntity;  // whom its hit names; none: itself
  Hit weaponHit;
  std::optional<engine::LayerMask> ExplosionTargets;  // instead of those that the explosion's template names
  engine::Ref<Projectile> projectile;
  engine::Ref<::AttackArea> AttackArea;
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  engine::Ref<::ProjectileReaction> ProjectileReaction;

  void SetDamage(int dmg);
  void SetDamageStrength(float strength);                            // a factor, for later flights too
  void SetOwner(engine::Object* enemy) { AttackingEntity = enemy; }  // from the next CreateHit on
  void CreateHit();
  void ForceDestroy() { BulletDestruction(); }
  static bool IsInLayermask(int layer, engine::LayerMask layermask) { return layermask.Has(layer); }

  void PlayFlightFx();
  void StopFlightFx();          // with its ending, if it has one
  void DisposeFxFlightEvent();  // without
  void UpdateEvent(engine::EventInstance& instance) const;
  void SetPanning(engine::EventInstance& instance) const;
  void PlayExplosionSound() const;
  void CreateOnHitEffect() const;
  void CreateOnDamageEffect() const;

  void OnObjectReuse() override;
  void Attack(Hit hit) override;
  void OnHit(Hit) override {}

  bool BleedOnImpact() const override { return false; }
  bool SparkOnImpact() const override { return true; }
  void Damage(Hit) override {}  // blows count only at its ProjectileReaction
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDisable() override;
  void Gone() override { DisposeFxFlightEvent(); }

 private:
  void OnEnter(ICollisionEmitter&, const Collider2DParam& met);
  void OnStay(ICollisionEmitter&, const Collider2DParam& met);
  void UseUpHit(int layer);
  void OnReaction(::ProjectileReaction& reaction);
  void OnPlayerDamaged(Zerizazu&, const Hit& hit);
  void OnLifeEnded(Projectile&) { BulletDestruction(); }
  void StopListening();
  void BulletDestruction();
  void Explode() const;
  bool IsSeen() const { return Entity::IsVisibleFrom(SpriteRenderer); }

  float _hitStrength = 1;
  int _hitsRemaining = 0;
  float _cdCounter = 0;     // seconds until it hits the same enemy again
  bool _destroyed = false;  // this flight is over
  engine::EventInstance _ghostBulletFlightAudioInstance;
};
