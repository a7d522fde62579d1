#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/MindState.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

class DrownedCorpseHelmet;

// He lies under the floor, where only his helmet shows. Who comes near wakes him: he rises, runs straight ahead and
// sinks again. No blow kills him, but any sends him back.
class DrownedCorpse : public WalkingEnemy {
  COMPONENT(DrownedCorpse, WalkingEnemy)
  DrownedCorpse() { hitSteps = {HitStep::React, HitStep::Flash, HitStep::Sleep}; }

  std::vector<engine::Ref<engine::Object>> drownedCorpseHelmets;  // authored templates, of which he wears one

  engine::Ref<DrownedCorpseHelmet> Helmet;

 protected:
  void OnStart() override;
  void React(const Hit& hit) override;

 private:
  void SetHelmet();
};

class DrownedCorpseHelmet : public engine::Component {
  COMPONENT(DrownedCorpseHelmet, engine::Component)
  void Initialize(Entity* owner);

 protected:
  void OnEnable() override;  // it lies as he looked

 private:
  engine::Ref<Entity> _owner;
};

class DrownedCorpseBehaviour : public WalkingBehaviour {
  COMPONENT(DrownedCorpseBehaviour, WalkingBehaviour)
  DrownedCorpseBehaviour() { turning = Turning::AtOnce; }
  enum class CorpseState { Sleep, Chase };

  // Authored.
  float MinChasingTime = 0.2f, MaxChasingTime = 0.5f;  // he runs on for so long after he has passed the player
  float minSleepTime = 8, maxSleepTime = 16;
  float MaxTimeAwaitingBeforeChase = 0;  // from rising to running

  CorpseState CurrentCorpseState = CorpseState::Sleep;

  using WalkingBehaviour::Chase;
  void Chase(engine::Object* target) override;
  void Damage() override;
  void StopMovement() override;
  void StopMovement(float elapse);  // slides to a halt
  void LookAtTarget(glm::vec3 targetPos) override;
  void SwitchToState(CorpseState targetState);
  bool IsAtAnEnd() const;  // by a wall or an edge
  void Show(bool risen);
  void Run(bool runs) { SetAnimator("RUN", runs); }
  void RunOn();

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Sleep();
  void SleepAgain();
  bool IsNear() const;
  bool TargetIsLost(glm::vec3 position) const;

  float sleepTime = 0;                          // left
  float currentChasingTimeAfterLostTarget = 0;  // left
};

class DrownedCorpseSleepState : public MindState<DrownedCorpseBehaviour> {
 public:
  void OnStateEnter() override;
  void Update() override;
};

class DrownedCorpseChaseState : public MindState<DrownedCorpseBehaviour> {
 public:
  void OnStateEnter() override;
  void OnStateExit() override { Mind->SetIsChasing(false); }
  void Update() override;

 private:
  float timeoutBeforeChase = 0;  // since he was woken
};

// Strikes everybody once whom he runs into.
class DrownedCorpseAttack : public WeaponAttack {
  COMPONENT(DrownedCorpseAttack, WeaponAttack)
 protected:
  Hit Stated() const override { return {.forceGuardslide = true}; }
  void OnStart() override;

 private:
  bool _attackDone = false;  // until they are apart again
};

class DrownedCorpseWeapon : public EnemyWeapon {
  COMPONENT(DrownedCorpseWeapon, EnemyWeapon)
};

class DrownedCorpseAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(DrownedCorpseAnimatorInjector, EnemyAnimatorInyector)
  void AnimEvent_EnableDamageArea() { EnableDamageArea(true); }
  void AnimEvent_DisableDamageArea() { EnableDamageArea(false); }
  void ShowHelmet();
  void HideHelmet();

 protected:
  void OnStart() override { EnableDamageArea(false); }

 private:
  void EnableDamageArea(bool enable);
};

class DrownedCorpseAudio : public EntityAudio {
  COMPONENT(DrownedCorpseAudio, EntityAudio)
};
