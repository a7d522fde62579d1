#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "engine/animation/StateBehaviour.h"

class ColorFlash;
class Enemy;
class EnemyDamageArea;
class GhostTrailGenerator;
class PietyMonster;
class PietyMonsterBehaviour;

// Spits a volley of thorns at a player who keeps away after two stomps.
class PietySpitAttack : public EnemyAttack {
  COMPONENT(PietySpitAttack, EnemyAttack)
  // Authored.
  engine::Ref<::PietyMonsterBehaviour> PietyMonsterBehaviour;
  engine::Ref<engine::Object> SpitPrefab;
  float SpitDamage = 0;    // the charts overwrite it
  float SpitDistance = 6;  // units from which it spits

  engine::Ref<engine::Object> Target;
  int CurrentSpitAmount = 1, Spitsthrown = 0;
  std::vector<float> HorPositions;  // where the rest of the volley will land

  void SetCurrentSpitAmount();
  void RefillSpitPositions();
  float GetHorSpitPosition();
  void Spit();

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  engine::Ref<PietyMonster> _pietyMonster;
};

// Flies in an arc, and breaks on the player, on his sword or on the floor.
class ThornProjectile : public EnemyWeapon, public IDamageable, public IProjectileAttack {
  COMPONENT(ThornProjectile, EnemyWeapon)
  static constexpr float MinHorizontalDistance = 3.5f;  // it lands at least so far in front of the boss

  // Authored.
  std::string HitSound;
  float DamageAmount = 15;

  engine::Ref<Enemy> AttackingEntity;
  bool IsBroken = false;

  void SetOwner(Enemy& enemy);
  void Throw(glm::vec2 target);
  void HitsOnFloor();

  void SetProjectileWeaponDamage(int damage) override { DamageAmount = float(damage); }
  void SetProjectileWeaponDamage(Projectile&, int) override {}
  void OnHit(Hit) override { StopMovement(); }
  void Damage(Hit) override;
  bool SparkOnImpact() const override { return false; }
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void OnAwake() override;

 private:
  static constexpr float kLift = 7;  // units a second; under a gravity of 14 it is at its target after one second

  void OnEnter(ICollisionEmitter&, const Collider2DParam& touched);
  void StopMovement();
  void Break();

  engine::Ref<::AttackArea> AttackArea;
  engine::Ref<engine::SpriteRenderer> Renderer;
  engine::Ref<GhostTrailGenerator> GhostTrail;
  engine::Ref<EnemyDamageArea> DamageArea;
  engine::Ref<engine::Animator> _animator;
};

// A trigger whose top is the arena's floor. A thorn that falls into it grows a bush.
class PietyBushManager : public engine::Component {
  COMPONENT(PietyBushManager, engine::Component)
  // Authored.
  engine::Ref<::PietyMonster> PietyMonster;  // or found in the scene
  engine::Ref<engine::Object> PietyBushPrefab;
  int BushDamage = 0;  // the charts overwrite it

  void DestroyBushes();

 protected:
  void Begin() override;
  void Tick() override;
  void ContactEnter(engine::Collider& other) override;

 private:
  engine::Ref<engine::BoxCollider> Collider;
};

// Hurts whoever touches it, even in a dash, and withers then. It can be cut down, and the giant tramples it.
class PietyBush : public EnemyWeapon, public IDamageable, public IDirectAttack {
  COMPONENT(PietyBush, EnemyWeapon)
  // Authored.
  float Life = 7;
  std::string HitSound;
  float DamageAmount = 0;

  engine::Ref<PietyMonster> Owner;

  void SetOwner(PietyMonster* boss);
  void DestroyBush();

  void CreateHit() override {}
  void SetDamage(int damage) override { bushHit.DamageAmount = DamageAmount = float(damage); }
  void OnHit(Hit) override { DestroyBush(); }
  void Damage(Hit hit) override;
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void OnAwake() override;
  void OnStart() override;
  void ContactEnter(engine::Collider& other) override;

 private:
  void Sting();

  engine::Ref<engine::BoxCollider> Collider;
  engine::Ref<engine::Animator> Animator;
  engine::Ref<ColorFlash> Flash;
  Hit bushHit;
};

// Hides a broken thorn, and removes it once its trail is sure to have faded.
class PietyProjectileDestroyBehaviour : public engine::StateBehaviour {
  DESCRIBED(PietyProjectileDestroyBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;

 private:
  static engine::Sequence RemoveLater(engine::Ref<engine::Object> thorn);

  engine::Ref<engine::Object> _thorn;
  engine::Ref<engine::SpriteRenderer> _renderer;
};

class PietyBushDestroyBehaviour : public engine::StateBehaviour {
  DESCRIBED(PietyBushDestroyBehaviour, engine::StateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
};
