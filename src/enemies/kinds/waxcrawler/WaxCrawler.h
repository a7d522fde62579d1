#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/GroundProbes.h"
#include "entities/audio/EntityAudio.h"

// A heap of wax or mud that rises out of the floor, crawls after the player, and melts back to where it came from. It
// has no controller, and needs level ground.
class WaxCrawler : public Enemy {
  COMPONENT(WaxCrawler, Enemy)
  bool CanBeAttacked = false;  // set by the animation's states

  bool IsVisible() const { return IsVisibleFrom(SpriteRenderer); }
  void SetPositionAtStart() override;

 protected:
  void OnUpdate() override;
  void TakeHit(const Hit& hit) override;
};

class WaxCrawlerAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(WaxCrawlerAnimatorInyector, EnemyAnimatorInyector)
  void AnimatorSpeed(float speed);  // from 0 to 1
  void EnableSpriteRenderer(bool enable) { OwnerEntity->SpriteRenderer->SetEnabled(enable); }
  void Appear();
  void Hide() { Set("HIDE", true); }
  void Hurt() { Set("HURT", true); }
  void Dead() { Death(); }
};

class WaxCrawlerBehaviour : public EnemyBehaviour {
  COMPONENT(WaxCrawlerBehaviour, EnemyBehaviour)
  // Authored.
  float CurrentGroundDetection = 1, RangeBlockDectection = 1;  // lengths of the probes for floor and wall
  float Speed = 3;                                             // units a second
  float TimeChasing = 2;                                       // seconds without seeing the player until TargetLost

  glm::vec3 Origin{0};   // where it landed
  bool Awake = false;    // it is out of the floor
  bool Melting = false;  // it rises or sinks
  bool CanMove = false;  // there is floor ahead, and no wall
  bool TargetLost = false;
  bool Above = false, Below = false;  // these and the next are for a tree's own use
  engine::Ref<engine::Object> Target;

  void Rise();
  void Hide() { AnimatorInyector->Hide(); }
  void Fall() { Awake = false; }
  void Asleep();  // hidden, and back at Origin
  void MoveToOrigin() { Entity->SetPosition(Origin); }
  void Idle() override { AnimatorInyector->AnimatorSpeed(0); }
  void Wander() override {}
  void Chase(engine::Object* targetPosition) override;  // crawls the way it faces, wherever the target is

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Probe();

  engine::Ref<WaxCrawlerAnimatorInyector> AnimatorInyector;
  float _currentTimeChasing = 0;  // seconds since the player was last seen
  GroundProbes _probes;
};

// Strikes whoever enters its area, and again and again while he stays; but not while it rises or sinks.
class WaxCrawlerAttack : public WeaponAttack {
  COMPONENT(WaxCrawlerAttack, WeaponAttack)
  float AttackLapse = 0.75f;  // authored: seconds between two strikes

  void EnableAttackArea(bool enable);
  using WeaponAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack(::DamageType damageType) override;

 protected:
  Hit WeaponHit() const override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  void StrikeAndWait();

  engine::Ref<AttackArea> _attackArea;
  float _accumulatedAttackTime = 0;  // since the last strike
};

SUBCLASS(WaxCrawlerBodyWeapon, EnemyWeapon)

// ---- sounds

// On the body's object. A subclass names the sounds of one material.
class CreepCrawlerAudio : public EntityAudio {
  COMPONENT(CreepCrawlerAudio, EntityAudio)
  bool Spawned = false;  // the next Disappear is silent: the animation starts in that state

  void Appear();
  void Disappear();
  void Hurt() { PlayIfNamed(keys.hurt); }
  void Death() { PlayIfNamed(keys.death); }
  void Walk() { PlayIfNamed(keys.walk); }

 protected:
  struct Keys {
    std::string_view appear, disappear, hurt, death, walk;
  } keys;

  void OnEnable() override { Spawned = true; }

 private:
  void PlayIfNamed(std::string_view key);
};

class WaxCrawlerAudio : public CreepCrawlerAudio {
  COMPONENT(WaxCrawlerAudio, CreepCrawlerAudio)
  WaxCrawlerAudio() {
    keys = {"WaxCrawlerAppearing", "WaxCrawlerDisappearing", "WaxCrawlerHurt", "WaxCrawlerDeath", "WaxCrawlerWalk"};
  }
};

class MudCrawlerAudio : public CreepCrawlerAudio {
  COMPONENT(MudCrawlerAudio, CreepCrawlerAudio)
  MudCrawlerAudio() {
    keys = {"MudCrawlerAppearing", "MudCrawlerDisappearing", "", "MudCrawlerDeath", "MudCrawlerWalk"};
  }
};

// On the animator's object: passes the clips' events to the body's audio.
class WaxCrawlerAnimatorBridge : public engine::Component {
  COMPONENT(WaxCrawlerAnimatorBridge, engine::Component)
  engine::Ref<::WaxCrawler> WaxCrawler;  // authored

  void PlayWalk() { Sound("Walk"); }
  void PlayAppear() { Sound("Appear"); }
  void PlayDisappeaar() { Sound("Disappear"); }

 protected:
  void Begin() override;

 private:
  void Sound(std::string_view operation);
};

// ---- the states of its animation

// For "Appear", in which it can be hit, and "Disappear", near whose end it falls asleep.
class WaxCrawlerMeltingBehaviour : public EnemyStateBehaviour {
  DESCRIBED(WaxCrawlerMeltingBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;

 private:
  bool _goToOrigin = false;
};

class WaxCrawlerWalkBehaviour : public EnemyStateBehaviour {
  DESCRIBED(WaxCrawlerWalkBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

SUBCLASS(WaxCrawlerHurtBehaviour, EnemyHurtBehaviour)

class WaxCrawlerDeathBehaviour : public GenericDeathDestructionBehaviour {
  DESCRIBED(WaxCrawlerDeathBehaviour, GenericDeathDestructionBehaviour)
  WaxCrawlerDeathBehaviour() { removedAt = 0.9f; }
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    Behaviour(animator).SetIsHurt(true);
  }
};
