#include "bosses/kinds/snake/SnakeAnimation.h"

#include "bosses/kinds/snake/Snake.h"
#include "bosses/kinds/snake/SnakeBehaviour.h"
#include "bosses/kinds/snake/SnakeStages.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"

DESCRIBE(SnakeAnimatorInyector, FIELDS(LeftHeadAnimator, RightHeadAnimator))
DESCRIBE(SnakeAnimationEventsController,
         FIELDS(SnakeBehaviour, AlwaysListensEvents)
             CALLS(DoActivateCollisionsOpenMouth, DoActivateCollisionsIdle, Animation_OnMeleeAttackStarts,
                   Animation_OnMeleeAttackFinished, Animation_SetWeapon, Animation_PlayOneShot, Animation_PlayAudio,
                   Animation_StopAudio, Animation_StopAllAudios)
                 CALLS(Animation_PlaySnakeGrunt1, Animation_PlaySnakeGrunt2, Animation_PlaySnakeGrunt3,
                       Animation_PlaySnakeGrunt4, Animation_PlaySnakeBite, Animation_PlaySnakeBack,
                       Animation_PlaySnakeTongueExplosion, Animation_PlayDeathStinger))

// ---- parameters

void SnakeAnimatorInyector::SetHeadDualBool(engine::AnimatorId parameter, bool value) {
  LeftHeadAnimator->Set(parameter, value);
  RightHeadAnimator->Set(parameter, value);
}

void SnakeAnimatorInyector::PlayOpenMouth(OPEN_MOUTH_INTENTIONS intention) {
  SetHeadDualBool(std::array{B_Bite, B_Cast, B_SummonSpikes}[int(intention)], true);
}

void SnakeAnimatorInyector::StopOpenMouth() {
  for (const engine::AnimatorId flag : {B_Bite, B_Cast, B_SummonSpikes}) SetHeadDualBool(flag, false);
}

void SnakeAnimatorInyector::ResetAll() {
  StopOpenMouth();
  StopCloseMouth();
  ResetHeadDualTrigger(T_CounterBite);
}

SnakeBackgroundAnimator* SnakeAnimatorInyector::Background() {
  if (!bgAnimator) bgAnimator = engine::Scene::FindAny<SnakeBackgroundAnimator>();
  return bgAnimator;
}

void SnakeAnimatorInyector::BackgroundAnimationSetActive(bool active) {
  if (Background()) bgAnimator->Activate(active);
}

void SnakeAnimatorInyector::BackgroundAnimationSetSpeed(float spd, float seconds) {
  if (Background()) bgAnimator->LerpSpeed(spd, seconds);
}

// ---- the clips' events

void SnakeAnimationEventsController::Wake() {
  spriteRenderer = Get<engine::SpriteRenderer>();
  if (!SnakeBehaviour) SnakeBehaviour = Host().GetAbove<::SnakeBehaviour>();
}

bool SnakeAnimationEventsController::Listens() const { return AlwaysListensEvents || spriteRenderer->Visible(); }

void SnakeAnimationEventsController::DoActivateCollisionsOpenMouth(bool activate) {
  if (Listens()) SnakeBehaviour->DoActivateCollisionsOpenMouth(activate);
}

void SnakeAnimationEventsController::DoActivateCollisionsIdle(bool activate) {
  if (Listens()) SnakeBehaviour->DoActivateCollisionsIdle(activate);
}

void SnakeAnimationEventsController::Animation_OnMeleeAttackStarts() {
  if (Listens()) SnakeBehaviour->OnMeleeAttackStarts();
}

void SnakeAnimationEventsController::Animation_OnMeleeAttackFinished() {
  if (Listens()) SnakeBehaviour->OnMeleeAttackFinished();
}

void SnakeAnimationEventsController::Animation_SetWeapon(SNAKE_WEAPONS weapon) {
  if (Listens()) SnakeBehaviour->SetWeapon(weapon);
}

void SnakeAnimationEventsController::Sound(std::string_view operation) {
  if (Listens()) SnakeBehaviour->Snake->Sound(operation);
}

void SnakeAnimationEventsController::Animation_PlayOneShot(const std::string& eventId) {
  if (Listens()) SnakeBehaviour->Snake->Audio->PlayOneShot_AUDIO(eventId, EntityAudio::FxSoundCategory::Attack);
}

void SnakeAnimationEventsController::Animation_PlayAudio(const std::string& eventId) {
  if (Listens()) SnakeBehaviour->Snake->Audio->Play_AUDIO(eventId);
}

void SnakeAnimationEventsController::Animation_StopAudio(const std::string& eventId) {
  if (Listens()) SnakeBehaviour->Snake->Audio->Stop_AUDIO(eventId);
}

void SnakeAnimationEventsController::Animation_StopAllAudios() {
  if (Listens()) SnakeBehaviour->Snake->Audio->StopAll();
}

// ---- state behaviours; their percentages are fractions of the state's clip

// Switches the hurt box of the tongue.
class SnakeActivateCollisionAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(SnakeActivateCollisionAnimationBehaviour, engine::StateBehaviour)
  enum class TONGUE_COLLIDER { IDLE, OPEN_MOUTH };

  // Authored.
  TONGUE_COLLIDER colliderType = TONGUE_COLLIDER::IDLE;
  bool collisionOnEnter = false, collisionOnExit = false;
  bool useAnimationPercentage = false, collisionOnPercentage = false;
  float percentageToUse = 0;

  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    if (!eventsController) eventsController = animator.Get<SnakeAnimationEventsController>();
    collisionOnPercentageUsed = false;
    Apply(collisionOnEnter);
  }
  void OnStateUpdate(engine::Animator&, const engine::StateInfo& state) override {
    if (useAnimationPercentage && state.time >= percentageToUse && !std::exchange(collisionOnPercentageUsed, true))
      Apply(collisionOnPercentage);
  }
  void OnStateExit(engine::Animator&, const engine::StateInfo&) override { Apply(collisionOnExit); }

 private:
  void Apply(bool on) {
    if (colliderType == TONGUE_COLLIDER::IDLE) return eventsController->DoActivateCollisionsIdle(on);
    eventsController->DoActivateCollisionsOpenMouth(on);
  }

  engine::Ref<SnakeAnimationEventsController> eventsController;
  bool collisionOnPercentageUsed = false;
};
DESCRIBE(SnakeActivateCollisionAnimationBehaviour,
         FIELDS(colliderType, collisionOnEnter, collisionOnExit, useAnimationPercentage, percentageToUse,
                collisionOnPercentage))

// Arms a bite for a part of its state.
class SnakeMeleeAttackAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(SnakeMeleeAttackAnimationBehaviour, engine::StateBehaviour)
  // Authored.
  float percentageStart = 0, percentageEnd = 0;
  bool alwaysActive = false;  // it stays armed until the state is left
  SNAKE_WEAPONS weaponToUse{};

  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    if (!eventsController) eventsController = animator.Get<SnakeAnimationEventsController>();
    started = finished = false;
  }
  void OnStateUpdate(engine::Animator&, const engine::StateInfo& state) override {
    if (state.time >= percentageStart && !std::exchange(started, true)) {
      eventsController->Animation_SetWeapon(weaponToUse);
      eventsController->Animation_OnMeleeAttackStarts();
    }
    if (state.time >= percentageEnd && !alwaysActive && !std::exchange(finished, true))
      eventsController->Animation_OnMeleeAttackFinished();
  }
  void OnStateExit(engine::Animator&, const engine::StateInfo&) override {
    eventsController->Animation_OnMeleeAttackFinished();
  }

 private:
  engine::Ref<SnakeAnimationEventsController> eventsController;
  bool started = false, finished = false;
};
DESCRIBE(SnakeMeleeAttackAnimationBehaviour, FIELDS(percentageStart, percentageEnd, alwaysActive, weaponToUse))

// Sets "SHOW" or "HIDE" once its state has lasted for a while.
class SnakePoisonAreaAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(SnakePoisonAreaAnimationBehaviour, engine::StateBehaviour)
  enum class POSION_AREA_TRIGGER { SHOW, HIDE };

  // Authored.
  POSION_AREA_TRIGGER TriggerToSet = POSION_AREA_TRIGGER::SHOW;
  float WaitTimeBeforeSettingTrigger = 0;  // seconds

  void OnStateEnter(engine::Animator&, const engine::StateInfo&) override { timeWaited = 0; }
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override {
    if ((timeWaited += engine::Time::delta) > WaitTimeBeforeSettingTrigger)
      animator.SetTrigger(TriggerToSet == POSION_AREA_TRIGGER::HIDE ? T_HIDE : T_SHOW);
  }

 private:
  static constexpr engine::AnimatorId T_SHOW = "SHOW", T_HIDE = "HIDE";
  float timeWaited = 0;
};
DESCRIBE(SnakePoisonAreaAnimationBehaviour, FIELDS(TriggerToSet, WaitTimeBeforeSettingTrigger))
