#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/MindState.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

class DrownedCorpseAnimatorInjector;
class DrownedCorpseHelmet;

// He lies under the floor, where only his helmet shows. When the player comes near he rises, runs straight ahead and
// sinks again. Hits do him no damage, but make him sink.
class DrownedCorpse : public WalkingEnemy {
  COMPONENT(DrownedCorpse, WalkingEnemy)
  DrownedCorpse() { hitSteps = {HitStep::Sound, HitStep::React, HitStep::Flash, HitStep::Sleep}; }

  std::vector<engine::Ref<engine::Object>> drownedCorpseHelmets;  // authored templates, of which he wears one

  engine::Ref<DrownedCorpseHelmet> Helmet;

  void SetPositionAtStart() override;

 protected:
  void OnStart() override;

 private:
  void SetHelmet();
};

class DrownedCorpseHelmet : public engine::Component {
  COMPONENT(DrownedCorpseHelmet, engine::Component)
  void Initialize(Entity* owner);

 protected:
  void OnEnable() override;  // takes its owner's facing

 private:
  engine::Ref<Entity> _owner;
};

class DrownedCorpseBehaviour : public EnemyBehaviour {
  COMPONENT(DrownedCorpseBehaviour, EnemyBehaviour)
  enum class CorpseState { Sleep, Chase };

  // Authored.
  float ActivationDistance = 0;                        // units to either side
  float MaxVisibleHeight = 2;                          // units above or below
  float MinChasingTime = 0.2f, MaxChasingTime = 0.5f;  // seconds that he runs on after passing the player
  float minSleepTime = 8, maxSleepTime = 16;           // seconds
  float MaxTimeAwaitingBeforeChase = 0;                // seconds from rising to running

  CorpseState CurrentCorpseState = CorpseState::Sleep;

  void Chase(engine::Object* target) override;
  void Damage() override;
  void Idle() override {}
  void Wander() override {}
  void Attack() override {}
  void Death() override { StopMovement(); }
  void StopMovement() override { Halt(); }
  void StopMovement(float elapse);  // slides to a halt
  void LookAtTarget(glm::vec3 targetPos) override;
  void SwitchToState(CorpseState targetState);
  bool TargetCanBeVisible() { return IsTargetWithin(ActivationDistance, MaxVisibleHeight); }
  void VanishAfterRun();
  DrownedCorpseAnimatorInjector& Animation() const;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Sleep();
  void SleepAgain();
  void SetColliderScale();
  bool TargetIsLost(glm::vec3 position) const;

  float sleepTime = 0;                          // seconds left
  float currentChasingTimeAfterLostTarget = 0;  // seconds left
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

// While he runs, hits the player once each time he enters the attack area.
class DrownedCorpseAttack : public WeaponAttack {
  COMPONENT(DrownedCorpseAttack, WeaponAttack)
 protected:
  Hit WeaponHit() const override;
  void OnStart() override;

 private:
  bool _attackDone = false;  // until the player leaves the area
};

SUBCLASS(DrownedCorpseWeapon, MeleeWeapon)

class DrownedCorpseAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(DrownedCorpseAnimatorInjector, EnemyAnimatorInyector)
  static constexpr float VanishAfterRunAnimDuration = 0.75f;

  void Run() { Set(RunParam, true); }
  void DontRun() { Set(RunParam, false); }
  void Rise() { Set(Vanish, false); }
  void VanishAfterRun() { Set(Vanish, true); }
  void VanishAfterDamage();

  // ---- for the clips
  void AnimEvent_EnableDamageArea() { EnableDamageArea(true); }
  void AnimEvent_DisableDamageArea() { EnableDamageArea(false); }
  void ShowHelmet();
  void HideHelmet();

 protected:
  void OnStart() override { EnableDamageArea(false); }

 private:
  static constexpr engine::AnimatorId RunParam = "RUN", Vanish = "VANISH", Damage = "DAMAGE";
  void EnableDamageArea(bool enable);
};

class DrownedCorpseAudio : public EntityAudio {
  COMPONENT(DrownedCorpseAudio, EntityAudio)
};
