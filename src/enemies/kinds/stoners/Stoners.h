#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "entities/audio/EntityAudio.h"

class CollisionSensor;
class RockPool;
class SpawnPoint;
class StonerAnimatorInyector;
class StonerBehaviour;
class StonersAttack;
class StonersRock;

// Lies buried until the player comes near, then rises to the waist and throws rocks. Her sprite is never flipped: the
// graph has each state twice, once for either side.
class Stoners : public Enemy {
  COMPONENT(Stoners, Enemy)
  engine::Ref<::StonerBehaviour> StonerBehaviour;
  engine::Ref<StonersAttack> Attack;
  engine::Ref<::RockPool> RockPool;
  engine::Ref<SpawnPoint> RockSpawnPoint;

  StonerAnimatorInyector& Driver() const;
  bool IsVisible() const { return IsVisibleFrom(SpriteRenderer); }
  void PumpBloodDecal() {}

 protected:
  void TakeHit(const Hit& hit) override;
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
};

class StonerBehaviour : public EnemyBehaviour {
  COMPONENT(StonerBehaviour, EnemyBehaviour)
  // Kept by the tree.
  float CurrentAtackWaitTime = 0;  // seconds until the next throw
  bool IsRaised = false;           // set it in the same tick as Raise, or the rising state holds her again

  bool IsVisible() const { return Entity->Status.IsVisibleOnCamera; }
  void Raise(glm::vec3 targetPos);
  void LookAtTarget(glm::vec3 targetPos) override;
  void Idle() override {}
  void Attack() override { Entity->AnimatorInyector->Attack(); }

 protected:
  void OnStart() override;

 private:
  void StonersOnEntityDie();
};

// Throws straight at a player who is near, and in an arc at one who is far.
class StonersAttack : public EnemyAttack {
  COMPONENT(StonersAttack, EnemyAttack)
  // Authored, in units.
  float CriticalDistance = 2;       // nearer than this she throws without a pause
  float NearDistanceRange = 4;      // up to this she throws straight
  float RndThrowHorOffset = 1;      // how far she may miss to either side
  float TargetHeightOffset = 0.5f;  // a straight throw aims so far above his feet
  float StraightImpulseForce = 30;  // the rock's mass times its speed
  engine::Ref<CollisionSensor> VisualSensor;

  engine::Ref<Entity> EntityTarget;  // who last entered the sensor
  glm::vec3 CurrentTargetPos{0};     // where he was when she was last on the screen
  glm::vec2 BullsEyePos{0};

  float GetDistanceToTarget(glm::vec2 target) const;
  void SetBullsEyeWhenThrow();
  void ThrowRock();

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kLift = 7;  // units a second; with a gravity of 14 the rock lands after one second

  Stoners& Stoner() const { return static_cast<Stoners&>(*EntityOwner); }
  float Scattered(float x) const;
  void SetProjectileMotion(StonersRock& rock, glm::vec2 target) const;
  void SetStraightMotion(StonersRock& rock, glm::vec2 target) const;
};

class StonerAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(StonerAnimatorInyector, EnemyAnimatorInyector)
  void Raise(glm::vec3 targetPos);
  void SetRaiseOrientation(glm::vec3 targetPos);
  void Hurt() { Set("HURT", true); }
  void AllowOrientation(bool allow) { Set("FLIP", allow); }
};

// Receives the events of her clips.
class StonerAnimatorBridge : public engine::Component {
  COMPONENT(StonerAnimatorBridge, engine::Component)
  engine::Ref<engine::Object> StonersGrave;  // authored: the template of what she leaves

  void SetBullsEyePos() { _stoners->Attack->SetBullsEyeWhenThrow(); }
  void ThrowRock() { _stoners->Attack->ThrowRock(); }
  void PlayStonersRaise() { _stoners->Sound("PlayRaise"); }
  void InstantiateStonersGrave();  // and destroys her

 protected:
  void Wake() override { _stoners = Host().GetAbove<Stoners>(engine::Search::All); }

 private:
  engine::Ref<Stoners> _stoners;
};

class StonersAudio : public EntityAudio {
  COMPONENT(StonersAudio, EntityAudio)
  static constexpr std::string_view RockHit = "StonersRockHit";
};

// Vanishes once it has been off the screen for a while.
class StonersGrave : public engine::Component {
  COMPONENT(StonersGrave, engine::Component)
 protected:
  void Begin() override { _spriteRenderer = Get<engine::SpriteRenderer>(); }
  void Tick() override;

 private:
  static constexpr float kUnseenSeconds = 2;

  engine::Ref<engine::SpriteRenderer> _spriteRenderer;
  float _timeInvisible = 0;
};
