#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "entities/SpawnPoint.h"
#include "entities/audio/EntityAudio.h"

// Stands still and calls reeks out of the level's ReekSpawnPoints. They vanish when he dies.
class ReekLeader : public Enemy {
  COMPONENT(ReekLeader, Enemy)
  ReekLeader();

  void SetPositionAtStart() override;

 protected:
  void OnStart() override;
};

class ReekSpawnPoint : public SpawnPoint {
  COMPONENT(ReekSpawnPoint, SpawnPoint)
  int SpawnedEntityId = 0;  // of the reek that came out of it; 0: it is free

 protected:
  void Begin() override;
};

// Creates a leader's reeks and keeps count of them.
class ReekSpawner : public Trait {
  COMPONENT(ReekSpawner, Trait)
  engine::Ref<engine::Object> Reek;  // authored: a template with an ExplodingEnemy

  std::vector<engine::Ref<ReekSpawnPoint>> ReekSpawnPoints;

  engine::Object* InstanceReek(glm::vec3 position);
  static void SetStatsByGameMode(Enemy& enemy);
  int SummonedReekAmount() const;

  // These look only at free points.
  ReekSpawnPoint* GetNearestReekSpawnPoint(glm::vec3 position) const;
  ReekSpawnPoint* GetNearestReekSpawnPoint() const { return GetNearestReekSpawnPoint(Position()); }
  ReekSpawnPoint* GetPlayerClosestReekSpawnPoint() const;

  // For the reeks.
  void DisposeReek(engine::Object& reekGo);
  void ResetSpawnPoint(int id);

 protected:
  void OnStart() override;

 private:
  std::vector<engine::Ref<engine::Object>> _activedReeks;
};

// He sends reeks at the player. Once the player has come close, he calls them to himself instead.
class ReekLeaderBehaviour : public EnemyBehaviour {
  COMPONENT(ReekLeaderBehaviour, EnemyBehaviour)
  // Authored.
  float DefensiveDistance = 4;
  float SummoningLapse = 5;              // seconds
  int DefensiveModeMaxReekSummoned = 1;  // one more than this may live
  int OffensiveModeMaxReekSummoned = 3;

  engine::Ref<::ReekSpawner> ReekSpawner;
  bool IsDefensiveMode = false;

  void Idle() override {}
  void Wander() override {}
  void Chase(engine::Object*) override {}
  void Attack() override {}
  void Damage() override;

 protected:
  void OnStart() override { ReekSpawner = Host().GetBelow<::ReekSpawner>(); }
  void OnUpdate() override;

 private:
  void SummonReek();

  float _currentSummoningLapse = 0;
};

class ReekLeaderAttack : public EnemyAttack {
  COMPONENT(ReekLeaderAttack, EnemyAttack)
  bool IsTargetReachable = false;

  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;

 protected:
  void OnStart() override;

 private:
  engine::Ref<::AttackArea> AttackArea;
  Hit _reekHit;
};

class ReekLeaderAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(ReekLeaderAnimatorInyector, EnemyAnimatorInyector)
  void Spawn() { Set("CAST", true); }
  void Hurt();
  void Attack() { AttackAnimationEvent(); }  // a clip event
};

class ReekLeaderAudio : public EntityAudio {
  COMPONENT(ReekLeaderAudio, EntityAudio)
  static constexpr const char *IdleEventKey = "LeperLeaderIdle", *CallEventKey = "LeperLeaderCall",
                              *DeathEventKey = "LeperLeaderDeath";
};

SUBCLASS(ReekLeaderDeathBehaviour, GenericDeathDestructionBehaviour)
