#pragma once
#include <optional>

#include "engine/scene/BoundEvent.h"
#include "engine/sound/Sound.h"
#include "entities/combat/HitFields.h"
#include "entities/combat/Weapon.h"

class Projectile;
class ProjectileReaction;
class Zerizazu;

// The damage half of a projectile, on the same object as the Projectile that moves it. It hits whatever enters its
// attack area and plays sounds while it is visible. When it dies it spawns its explosion and returns to its pool.
class ProjectileWeapon : public Weapon, public IDamageable, public HitFields {
  COMPONENT(ProjectileWeapon, Weapon)
  static constexpr std::string_view PROJECTILE_BARRIER_LAYER =
      "ProjectileBarrier";  // added to every attack area's mask

  ProjectileWeapon() { unavoidable = true; }

  int damage = 10;  // authored, like the HitFields; a launcher sets it for each shot

  // Authored: how long it lasts.
  bool destroyOnHit = true;        // when its hits are used up
  bool multiHit = false;           // uses numberOfHits, and keeps hitting an enemy that it overlaps
  int numberOfHits = 1;            // of each flight
  float _hitCooldown = 0.1f;       // seconds between repeated hits
  engine::LayerMask pierceLayers;  // hits on these layers are not counted

  // Authored: templates of effects, and paths of sounds. Each may be missing.
  engine::Ref<engine::Object> explosion;
  bool hasAdditionalExplosions = false;
  std::vector<engine::Ref<engine::Object>> additionalExplosions;
  engine::Ref<engine::Object> onHitEffect;     // spawned at every hit
  engine::Ref<engine::Object> onDamageEffect;  // spawned when the hit damages the player
  std::string shootSound, explosionSound;
  std::string flightSound;  // a loop; if it has the parameter "End", that is set to 1 at death

  engine::BoundEvent OnSpawn, OnDeath;
  engine::Event<ProjectileWeapon&> OnProjectileDeath, OnProjectileHitsSomething;

  engine::Ref<engine::Object> AttackingEntity;  // the attacker named in the hit; if empty, the projectile
  Hit weaponHit;
  std::optional<engine::LayerMask> ExplosionTargets;  // overrides the mask of the explosion's attack area
  engine::Ref<Projectile> projectile;
  engine::Ref<::AttackArea> AttackArea;
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  engine::Ref<::ProjectileReaction> ProjectileReaction;

  void SetDamage(int dmg);
  void SetDamageStrength(float strength);                            // multiplies the damage of this flight
  void SetOwner(engine::Object* enemy) { AttackingEntity = enemy; }  // from the next CreateHit on
  void CreateHit();
  void ForceDestroy() { BulletDestruction(); }
  static bool IsInLayermask(int layer, engine::LayerMask layermask) { return layermask.Has(layer); }

  void PlayFlightFx();
  void StopFlightFx();          // lets the loop play its ending, if it has one
  void DisposeFxFlightEvent();  // stops the loop without its ending
  void UpdateEvent(engine::EventInstance& instance) const;
  void SetPanning(engine::EventInstance& instance) const;
  void PlayExplosionSound() const;
  void CreateOnHitEffect() const;
  void CreateOnDamageEffect() const;

  void OnObjectReuse() override;
  void Attack(Hit hit) override;
  void OnHit(Hit) override {}

  void Damage(Hit) override {}  // the ProjectileReaction receives the player's hits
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
