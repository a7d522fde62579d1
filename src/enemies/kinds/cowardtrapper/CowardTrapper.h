#pragma once
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"
#include "entities/combat/Weapon.h"

class BossAreaSummonAttack;
class CowardTrap;

// Never attacks: he runs from the player, and drops traps behind him.
class CowardTrapper : public WalkingEnemy {
  COMPONENT(CowardTrapper, WalkingEnemy)
  CowardTrapper();

  engine::Ref<BossAreaSummonAttack> Attack;  // places the traps

  void OnPlayerSpawn(Zerizazu&) override { EnemyBehaviour->SetEnabled(true); }

 protected:
  void OnAwake() override;
  void ContactEnter(engine::Collider& other) override;  // spikes kill him
};

class CowardTrapperBehaviour : public EnemyBehaviour {
  COMPONENT(CowardTrapperBehaviour, EnemyBehaviour)
  // Authored.
  engine::LayerMask OneWayDownLayer;  // he drops no trap above these
  float ActivationDistance = 6;
  float SpawningTrapInterval = 1;  // seconds
  int MaxTrapsAmount = 3;
  float TimeRunning = 4, TimeAwaiting = 1;  // seconds: the longest flight, and the rest after it

  bool IsRunAway = false;         // from the fright to the end of the flight
  bool ReverseDirection = false;  // he is cornered: the next flight leads past the player

  void StartRun();
  void StopMovement() override;
  void Chase(engine::Object*) override {}
  void Damage() override;
  void RemoveTrap(const CowardTrap& trap);

 protected:
  void OnStart() override { ResetTimers(); }
  void OnUpdate() override;

 private:
  bool IsCornered() const;
  void ResetTimers();
  engine::Sequence Flee();
  void RunAway(float direction);
  void SpawnTraps();

  std::vector<engine::Ref<CowardTrap>> _cowardTraps;
  float _currentTrapInterval = 0, _currentTimeRunning = 0, _currentTimeAwaiting = 0;  // seconds left
  engine::SequenceHandle _flight;
};

// A pooled pair of jaws. It breaks when it has bitten, when it is struck, and after a while. The clip that follows the
// trigger "DESTROY" must call Destroy.
class CowardTrap : public Weapon, public IDamageable {
  COMPONENT(CowardTrap, Weapon)
  // Authored.
  bool UseLifeTime = true;
  float SelfDestructTime = 4;                    // seconds
  std::string HitSound, GrowSound, DamageSound;  // when it breaks, is placed, and is struck
  std::string PlayerDamage;                      // the sound of its bite

  void SetOwner(::CowardTrapperBehaviour& trapper);
  void Dispose();

  void OnObjectReuse() override;
  void Attack(Hit) override {}
  void OnHit(Hit) override {}
  void Damage(Hit) override;
  bool SparkOnImpact() const override { return false; }
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  void Bite(ICollisionEmitter&, const Collider2DParam& contact);

  engine::Ref<::AttackArea> AttackArea;
  engine::Ref<engine::Animator> Animator;
  engine::Ref<::CowardTrapperBehaviour> CowardTrapperBehaviour;
  float _lifeTime = 0;
  bool _destroyed = false;
};

class CowardTrapperAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(CowardTrapperAnimatorInjector, EnemyAnimatorInyector)
  void Scared();
  void Run();  // a clip event: the flight begins
  void StopRun() { Set("RUNNING", false); }
  void Hurt() { Set("HURT", true); }
};

class CowardTrapperAudio : public EntityAudio {
  COMPONENT(CowardTrapperAudio, EntityAudio)
  static constexpr const char *IdleEventKey = "CowardTrapperIdle", *RunEventKey = "CowardTrapperRun",
                              *DeathEventKey = "CowardTrapperDeath";
};
