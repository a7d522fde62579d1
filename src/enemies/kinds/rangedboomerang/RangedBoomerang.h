#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/TreeWalkerBehaviour.h"
#include "entities/audio/EntityAudio.h"

class BoomerangProjectile;
class ProjectilePool;
class RangedBoomerangAttack;

// Throws a blade or a book at the player, and stands with his hand held out until it has come back.
class RangedBoomerang : public WalkingEnemy {
  COMPONENT(RangedBoomerang, WalkingEnemy)
  RangedBoomerang();
};

// His cool-down runs only while he sees the player.
class RangedBoomerangBehaviour : public TreeWalkerBehaviour {
  COMPONENT(RangedBoomerangBehaviour, TreeWalkerBehaviour)
  RangedBoomerangBehaviour();

  // Authored.
  engine::Ref<RangedBoomerangAttack> rangedBoomerangAttack;
  bool doPatrol = true;  // a spawn point's dontWalk clears it

  bool CanAttack() const { return _currentAttackLapse >= AttackCoolDown; }
  bool ShouldPatrol() const { return doPatrol; }

  void Wander() override;
  using TreeWalkerBehaviour::Chase;
  void Chase(glm::vec3) {}
  void Attack() override;

  void ReadSpawnerConfig(const SpawnBehaviourConfig& config) override;
  void OnBoomerangRecovered();
  void Execution() override;
  void Death() override;

 protected:
  void Tick() override;
};

class RangedBoomerangAttack : public WeaponAttack {
  COMPONENT(RangedBoomerangAttack, WeaponAttack)
  RangedBoomerangAttack() { buildsHitOnce = true; }

  // Authored.
  engine::Ref<ProjectilePool> pool;              // only its place counts: the throw begins and ends there
  engine::Ref<engine::Object> projectilePrefab;  // a template with a BoomerangProjectile and a BoomerangBlade
  engine::Ref<RangedBoomerangBehaviour> ownerBehaviour;

  engine::Ref<engine::Object> target;

  using WeaponAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;  // the throw

 protected:
  void OnStart() override;
  void Gone() override;

 private:
  static constexpr float kSpeed = 12;         // units a second
  static constexpr float kAimsAbove = 1.25f;  // units above the target's feet

  void OnBoomerangBack(BoomerangProjectile&);
  void TakeBack();

  engine::Ref<BoomerangProjectile> _inFlight;
  PoolClaim _boomerangs;
};

class RangedBoomerangAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(RangedBoomerangAnimatorInyector, EnemyAnimatorInyector)
  void Recover() { Set("RECOVER", true); }
};

// ---- two sets of sounds for the same body

class RangedBoomerangAudio : public EntityAudio {
  COMPONENT(RangedBoomerangAudio, EntityAudio)
  static constexpr const char *WalkRightFootEventKey = "RangedBoomerangFootStepRight",
                              *WalkLeftFootEventKey = "RangedBoomerangFootStepLeft";

  void PlayLeftFootWalk() { PlayIfSeenAlive(WalkLeftFootEventKey, FxSoundCategory::Motion); }
  void PlayRightFootWalk() { PlayIfSeenAlive(WalkRightFootEventKey, FxSoundCategory::Motion); }
  void PlayThrow() { PlayEvent(Held(ThrowEventKey), ThrowEventKey); }
  void StopThrow() { StopHeld(ThrowEventKey); }
  void PlayGrab() { PlayIfSeenAlive(GrabEventKey, FxSoundCategory::Attack); }
  void PlayDeath() { PlayOneShotEvent(DeathEventKey, FxSoundCategory::Damage); }
  void StopAll() {}

 protected:
  const char *ThrowEventKey = "RangedBoomerangThrow", *GrabEventKey = "RangedBoomerangGrab",
             *DeathEventKey = "RangedBoomerangDeath";

 private:
  void PlayIfSeenAlive(const char* key, FxSoundCategory category);
};

class BookThrowerAudio : public RangedBoomerangAudio {
  COMPONENT(BookThrowerAudio, RangedBoomerangAudio)
  BookThrowerAudio();
};

// ---- the states of his graph

// Sets IsAttacking, which lasts until the end of the catch.
class RangedBoomerangAttackBehaviour : public GenericEnemyAttackBehaviour {
  DESCRIBED(RangedBoomerangAttackBehaviour, GenericEnemyAttackBehaviour)
  void OnStateExit(engine::Animator&, const engine::StateInfo&) override {}
};

class RangedBoomerangRecoverBehaviour : public EnemyStateBehaviour {
  DESCRIBED(RangedBoomerangRecoverBehaviour, EnemyStateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

SUBCLASS(RangedBoomerangDeathBehaviour, GenericDeathDestructionBehaviour)
