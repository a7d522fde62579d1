#pragma once
#include <string>
#include <vector>

#include "core/Core.h"
#include "core/EntityStatus.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"
#include "entities/combat/Hit.h"
#include "entities/stats/EntityStats.h"

class Attack;
class BlobShadow;
class DamageArea;
class EntityAnimationEvents;

enum class EntityStates { Wander, Attack, Hurt, Idle, Chasing };

// Every actor: the player, enemies, bosses, bystanders, companions, and projectiles that can be hit.
class Entity : public engine::Component {
  COMPONENT(Entity, engine::Component)
  using EntityFlagEvent = engine::Event<const std::string&, bool>;

  // Authored.
  std::string Id, EntityName;
  std::string displayName;  // a localisation term
  bool invulnerable = false;
  std::string GenericEntityDead = "ENTITY_DEAD";  // the event that is launched at every death
  std::string OnDead;                             // another event launched at this entity's death; may be empty
  EntityStats Stats;
  bool IsExecutable = false;  // can be finished by an execution
  bool Mute = false;          // its hits make no sound

  // Events raised for every entity.
  static Core::ObjectEvent OnCreated;
  static Core::EntityEvent Started;
  static Core::EntityEvent Death;
  static Core::EntityEvent Damaged;
  static std::vector<Entity*> LivingEntities();
  static engine::Ref<Entity> LastSpawned;

  // Events of this entity.
  Core::SimpleEvent OnDamaged;
  engine::Event<float> OnDamageTaken;  // the life that it lost
  Core::SimpleEvent OnDeath;
  Core::SimpleEvent OnDestroyEntity;
  Core::EntityEvent OnEntityDeath;
  EntityFlagEvent FlagChanged;

  EntityStatus Status;
  engine::Ref<engine::Animator> Animator;
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  engine::Ref<::Attack> EntityAttack;
  engine::Ref<DamageArea> EntityDamageArea;
  engine::Ref<::EntityAnimationEvents> EntityAnimationEvents;
  engine::Ref<BlobShadow> Shadow;
  bool IsImpaled = false;
  EntityOrientation OrientationBeforeHit = EntityOrientation::Right;
  EntityStates entityCurrentState = EntityStates::Wander;
  float SlopeAngle = 0;

  bool Dead() const { return Stats.Life.Current() <= 0; }
  float CurrentLife() const { return Stats.Life.Current(); }
  void SetCurrentLife(float life) { Stats.Life.SetCurrent(life); }
  float CurrentFervour() const { return Stats.Fervour.Current(); }
  void SetCurrentFervour(float fervour) { Stats.Fervour.SetCurrent(fervour); }
  float CurrentCriticalChance() const { return Stats.CriticalChance.Final(); }

  void Damage(float amount, std::string_view impactAudioId = "");
  float GetReducedDamage(const Hit& hit) const;  // after the element's reduction, before Defense
  virtual void Kill();
  void KillInstanteneously();
  void KillEntity();
  void SetHealth(float health);
  virtual void Revive();

  // The picture faces right unless it is flipped.
  virtual void SetOrientation(EntityOrientation orientation, bool allowFlipRenderer = true,
                              bool searchForRenderer = false);
  EntityOrientation SetOrientationbyHit(const glm::vec3& enemyPos);  // towards the attacker

  // "SIDE_BLOCKED", "FRONT_BLOCKED", "NEARBY_CLIFF", "HIDE_SHADOW"
  void SetFlag(const std::string& flag, bool active);
  bool HasFlag(const std::string& key) const;

  virtual void HitDisplacement(const glm::vec3& /*enemyPos*/, DamageType) {}
  virtual void SleepTimeByHit(const Hit& hit);  // starts the level's hit-stop
  virtual bool BleedOnImpact() const { return false; }
  virtual bool SparkOnImpact() const { return false; }
  virtual bool HurtsByContact() const { return false; }  // whether its ContactDamage is in force now

  engine::Sequence FreezeAnimator(float freezeTime);  // the caller starts the sequence
  static glm::vec3 GetForwardTangent(const glm::vec3& dir, const glm::vec3& up);
  static bool IsVisibleFrom(const engine::Renderer* renderer);

 protected:
  virtual void OnAwake() {}  // called before Stats.Initialize
  virtual void OnStart() {}
  virtual void OnUpdate() {}
  virtual void OnFixedUpdated() {}

  void Wake() override;
  void Begin() override;
  void Tick() override { OnUpdate(); }
  void PhysicsStep() final { OnFixedUpdated(); }
  void Gone() override;

  engine::Ref<engine::SpriteRenderer> spriteRenderer;  // what SetOrientation flips

 private:
  std::vector<std::string> flags;
  bool _deathRaised = false;  // cleared by Revive
};
