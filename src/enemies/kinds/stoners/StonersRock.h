#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/physics/Body.h"
#include "entities/audio/EntityAudio.h"

class Enemy;

// Hands out a stoner's rocks: those that were stored, or else new ones.
class RockPool : public engine::Component {
  COMPONENT(RockPool, engine::Component)
  // Authored.
  engine::Ref<Enemy> EnemyOwner;
  engine::Ref<engine::Object> Rock;  // a template with a StonersRock

  engine::Object& GetRock(const glm::vec3& position);
  void StoreRock(engine::Object& rock);

 private:
  std::vector<engine::Ref<engine::Object>> Rocks;
};

class StonersRockAudio : public EntityAudio {
  COMPONENT(StonersRockAudio, EntityAudio)
  static constexpr const char* StonersBrokenRockEventKey = "StonersBrokenRock";

  void BrokenRock();

 private:
  engine::EventInstance _brokenRockEventInstance;
};

// Breaks on whatever it meets, and on the sword. It hurts only the player.
class StonersRock : public EnemyWeapon, public IDamageable {
  COMPONENT(StonersRock, EnemyWeapon)
  std::string hitSound;  // authored

  engine::Ref<Enemy> AttackingEntity;
  engine::Ref<engine::Body> RigidBody;
  bool IsBroken = false;

  void SetOwner(Enemy& enemy);
  void Damage(Hit) override;
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void OnAwake() override;

 private:
  void OnEnter(ICollisionEmitter&, const Collider2DParam& touched);
  void BreakRock();

  engine::Ref<::AttackArea> AttackArea;
  engine::Ref<engine::Animator> _animator;
  engine::Ref<StonersRockAudio> Audio;
};

// Destroys the rock near the end of its breaking.
class RockHittingBehaviour : public engine::StateBehaviour {
  DESCRIBED(RockHittingBehaviour, engine::StateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
};
