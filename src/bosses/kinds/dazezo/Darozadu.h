#pragma once
#include "bosses/framework/BossBody.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "entities/audio/EntityAudio.h"

class BossAreaSummonAttack;
class BossDashAttack;
class BossInstantProjectileAttack;
class DarozaduBehaviour;

// Marks the middle of the arena's floor.
class DarozaduPoints : public engine::Component {
  COMPONENT(DarozaduPoints, engine::Component)
  engine::Ref<engine::Object> centerPoint;  // authored
  glm::vec2 GetCenterPos() const { return centerPoint->Position(); }
};

// Dazezo's sister, who flies. She can be killed, but only his death ends the fight.
class Darozadu : public BossBody {
  COMPONENT(Darozadu, BossBody)
  Darozadu();

  engine::Ref<DarozaduBehaviour> Behaviour;
  engine::Ref<::DarozaduPoints> DarozaduPoints;  // set by her spawner

 protected:
  void OnAwake() override;
  bool Ignores(const Hit&) const override;
  void Die() override;
};

// Creates her at the start, and keeps her switched off until she is called.
class DarozaduFightSpawner : public engine::Component {
  COMPONENT(DarozaduFightSpawner, engine::Component)
  // Authored.
  engine::Ref<engine::Object> darozaduTemplate;
  engine::Ref<engine::Object> initDarozaduPosition;
  engine::Ref<engine::Object> debugIcon;  // switched on with her; may be empty

  engine::Ref<Darozadu> darozadu;
  bool IsSpawned = false;

  void SpawnFightInPosition(glm::vec3 position);  // at its x, and the height of initDarozaduPosition
  void SpawnFight();                              // at initDarozaduPosition; she then outlives her brother
  void DismissDarozadu();

 protected:
  void Begin() override { LoadDarozadu(); }

 private:
  void LoadDarozadu();
  void Summon(glm::vec3 position);
};

class DarozaduAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(DarozaduAnimatorInyector, EnemyAnimatorInyector)
  void Appear() { Set("APPEAR", true); }
  void Spell() { Set("SPELL", true); }
  void Flap(bool on) { Set("FLAP", on); }
  void ChargeDash(bool on) { Set("CHARGE", on); }
  void Dash() { Set("DASH", true); }
  void Vanish() { Set("VANISH", true); }
  void AnimationEvent_Dispose() { Dispose(); }
};

class DarozaduAudio : public EntityAudio {
  COMPONENT(DarozaduAudio, EntityAudio)
};

// She hangs still while she casts.
class DarozaduSpellBehaviour : public EnemyStateBehaviour {
  DESCRIBED(DarozaduSpellBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

SUBCLASS(DarozaduDeathBehaviour, GenericDeathDestructionBehaviour)

class DarozaduBalanceImporter : public BossBalanceImporter {
  COMPONENT(DarozaduBalanceImporter, BossBalanceImporter)
 protected:
  void ApplyLoadedStats() override;
};
