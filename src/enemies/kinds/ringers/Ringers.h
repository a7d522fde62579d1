#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "entities/audio/EntityAudio.h"

class CauldronTrap;
class GlobalTrapTriggerer;

// The chime ringer and the cauldron nun stand still and set off the traps of their level until they are killed.

class RingerBehaviour : public EnemyBehaviour {
  COMPONENT(RingerBehaviour, EnemyBehaviour)
  engine::Ref<GlobalTrapTriggerer> trapTriggerer;  // authored; the nun needs none

  virtual void TriggerAllTraps() {}
  void Idle() override {}
  void Wander() override {}
  void Chase(engine::Object*) override {}
  void Attack() override {}
  void Damage() override {}

 protected:
  bool IsDue(float& waited, float lapse) const;  // counts this frame, and begins anew when it answers true
};

class RingerAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(RingerAnimatorInyector, EnemyAnimatorInyector)
  void Death() override;
  virtual void RingAnimationEvent() { BehaviourAs<RingerBehaviour>().TriggerAllTraps(); }

 protected:
  static constexpr engine::AnimatorId CastParam = "CAST";
};

class RingerAudio : public EntityAudio {
  COMPONENT(RingerAudio, EntityAudio)
  float maxAudioDistance = 20, minAudioDistance = 7;  // authored: between them the call fades

 protected:
  virtual std::string_view CallKey() const { return {}; }
  void OnUpdate() override;
};

// ---- the chime ringer

class ChimeRinger : public Enemy {
  COMPONENT(ChimeRinger, Enemy)
  ChimeRinger();

  void OnPlayerSpawn(Zerizazu& player) override;
  void SetDefaultOrientation(glm::vec3 targetPos);
};

// Rings by the lapses of the level's TriggerTrapManager.
class ChimeRingerBehaviour : public RingerBehaviour {
  COMPONENT(ChimeRingerBehaviour, RingerBehaviour)
  float ringLapse = 5;  // seconds; kept only where the level has no manager

  void RingTheBell();
  void TriggerAllTraps() override;
  void Damage() override;

 protected:
  void OnStart() override;
  void Tick() override;

 private:
  float _currentRingLapse = 0;
};

class ChimeRingerAnimatorInyector : public RingerAnimatorInyector {
  COMPONENT(ChimeRingerAnimatorInyector, RingerAnimatorInyector)
  void Ring() { Set(CastParam, true); }
  void Hurt();
  void RingAnimationEvent() override;
};

class ChimeRingerAudio : public RingerAudio {
  COMPONENT(ChimeRingerAudio, RingerAudio)
  static constexpr const char *DeathEventKey = "ChimeRingerDeath", *CallEventKey = "ChimeRingerCall";

 protected:
  std::string_view CallKey() const override { return CallEventKey; }
};

SUBCLASS(ChimeRingerAttack, EnemyAttack)
SUBCLASS(ChimeRingerDeathBehaviour, GenericDeathDestructionBehaviour)

// ---- the cauldron nun

class CauldronNun : public Enemy {
  COMPONENT(CauldronNun, Enemy)
  CauldronNun();
};

// Tips all cauldrons that existed when she began. Her spawn point's "DELAY" replaces pullLapse.
class CauldronNunBehaviour : public RingerBehaviour {
  COMPONENT(CauldronNunBehaviour, RingerBehaviour)
  float pullLapse = 5;  // authored, in seconds

  void PullChain();
  void TriggerAllTraps() override;
  void ReadSpawnerConfig(const SpawnBehaviourConfig& config) override;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  float _currentPullLapse = 0;
  std::vector<engine::Ref<CauldronTrap>> _cauldronTraps;
};

class CauldronNunAnimatorInyector : public RingerAnimatorInyector {
  COMPONENT(CauldronNunAnimatorInyector, RingerAnimatorInyector)
  void PullChain();
};

class CauldronNunAudio : public RingerAudio {
  COMPONENT(CauldronNunAudio, RingerAudio)
  static constexpr const char *DeathEventKey = "CauldronNunDeath", *CallEventKey = "CauldronNunCall";

 protected:
  std::string_view CallKey() const override { return CallEventKey; }
};

SUBCLASS(CauldronNunAttack, EnemyAttack)
SUBCLASS(CauldronNunDeathBehaviour, GenericDeathDestructionBehaviour)
