/*
 * Carries orders from the fight to the two head animators, and the clips' events back to the
 * fight. Parameters go to both heads alike, so both run through the same states. Each head's
 * events controller then drops the calls made while its sprite is not visible, unless it is set to
 * listen regardless. The two state behaviours at the end time the tongue's hurt boxes and the
 * bites, and they go through that same controller, so the same gate holds for them.
 */
#include "bosses/kinds/snake/SnakeAnimation.h"

#include "bosses/framework/HurtBoxBehaviour.h"
#include "bosses/kinds/snake/Snake.h"
#include "bosses/kinds/snake/SnakeBehaviour.h"
#include "bosses/kinds/snake/SnakeStages.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Scene.h"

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

// The intention is used as an index, so the array must keep the order of OPEN_MOUTH_INTENTIONS:
// TO_CAST is 1 and picks B_Cast. The flag stays set until StopOpenMouth clears it.
void SnakeAnimatorInyector::PlayOpenMouth(OPEN_MOUTH_INTENTIONS intention) {
  SetHeadDualBool(std::array{B_Bite, B_Cast, B_SummonSpikes}[int(intention)], true);
}

// B_Lunge is cleared with the intentions because PlayLunge sets it on top of B_Bite; left on, it
// would already be set when the next bite opens the mouth.
void SnakeAnimatorInyector::StopOpenMouth() {
  for (const engine::AnimatorId flag : {B_Bite, B_Cast, B_SummonSpikes, B_Lunge}) SetHeadDualBool(flag, false);
}

// Leaves B_DeathBite and T_Death as they are; those have their own calls.
void SnakeAnimatorInyector::ResetAll() {
  StopOpenMouth();
  StopCloseMouth();
  ResetHeadDualTrigger(T_CounterBite);
}

// Searches the scene only while the reference is empty, and may still return null.
SnakeBackgroundAnimator* SnakeAnimatorInyector::Background() {
  if (!bgAnimator) bgAnimator = engine::Scene::FindAny<SnakeBackgroundAnimator>();
  return bgAnimator;
}

// Background() fills bgAnimator as a side effect, so the field can be used right after the check.
// Without a background the call does nothing.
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

// Asked anew at every call, so a head that leaves the screen in the middle of a clip is cut off
// from then on. Calls that switch something off pass the same test as those that switch it on.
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

// Has to come before Animation_OnMeleeAttackStarts, because SetWeapon disarms the current bite
// before it picks the new one.
void SnakeAnimationEventsController::Animation_SetWeapon(SNAKE_WEAPONS weapon) {
  if (Listens()) SnakeBehaviour->SetWeapon(weapon);
}

void SnakeAnimationEventsController::Sound(std::string_view operation) {
  if (Listens()) SnakeBehaviour->Snake->Sound(operation);
}

void SnakeAnimationEventsController::Animation_PlayOneShot(const std::string& eventId) {
  if (Listens()) SnakeBehaviour->Snake->Audio->PlayOneShot_AUDIO(eventId, EntityAudio::FxSoundCategory::Attack);
}

// The sound is kept under its event id, so Animation_StopAudio needs the same id to end it.
void SnakeAnimationEventsController::Animation_PlayAudio(const std::string& eventId) {
  if (Listens()) SnakeBehaviour->Snake->Audio->Play_AUDIO(eventId);
}

void SnakeAnimationEventsController::Animation_StopAudio(const std::string& eventId) {
  if (Listens()) SnakeBehaviour->Snake->Audio->Stop_AUDIO(eventId);
}

// Not limited to sounds that clips have started: the same Audio also plays the rain.
void SnakeAnimationEventsController::Animation_StopAllAudios() {
  if (Listens()) SnakeBehaviour->Snake->Audio->StopAll();
}

// ---- state behaviours; their percentages are fractions of the state's clip

// Switches one of the two hurt boxes of the tongue.
class SnakeActivateCollisionAnimationBehaviour : public HurtBoxBehaviour {
  DESCRIBED(SnakeActivateCollisionAnimationBehaviour, HurtBoxBehaviour)
  enum class TONGUE_COLLIDER { IDLE, OPEN_MOUTH };

  TONGUE_COLLIDER colliderType = TONGUE_COLLIDER::IDLE;  // authored

 protected:
  // The base class decides when to switch, this override only which of the two boxes.
  void Switch(engine::Animator& animator, bool on) override {
    auto& events = animator.Need<SnakeAnimationEventsController>();
    if (colliderType == TONGUE_COLLIDER::IDLE) return events.DoActivateCollisionsIdle(on);
    events.DoActivateCollisionsOpenMouth(on);
  }
};
DESCRIBE(SnakeActivateCollisionAnimationBehaviour, FIELDS(colliderType))

// Arms a bite for a part of its state.
class SnakeMeleeAttackAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(SnakeMeleeAttackAnimationBehaviour, engine::StateBehaviour)
  // Authored.
  float percentageStart = 0, percentageEnd = 0;
  bool alwaysActive = false;  // it stays armed until the state is left
  SNAKE_WEAPONS weaponToUse{};

  // Clearing both flags on entry lets the bite be armed again each time the state is entered.
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    if (!eventsController) eventsController = animator.Get<SnakeAnimationEventsController>();
    started = finished = false;
  }
  void OnStateUpdate(engine::Animator&, const engine::StateInfo& state) override {
    // The exchange is reached only once the time has come, so the block runs once per entry. With
    // percentageStart 0.3, updates at 0.28, 0.33 and 0.4 arm the bite at 0.33 alone.
    if (state.time >= percentageStart && !std::exchange(started, true)) {
      eventsController->Animation_SetWeapon(weaponToUse);
      eventsController->Animation_OnMeleeAttackStarts();
    }
    // Tested after the start, so a long frame that jumps from 0.2 to 0.7 over a window of 0.3 to
    // 0.6 still arms first and disarms second.
    if (state.time >= percentageEnd && !alwaysActive && !std::exchange(finished, true))
      eventsController->Animation_OnMeleeAttackFinished();
  }
  void OnStateExit(engine::Animator&, const engine::StateInfo&) override {
    // Ends a bite whose state is left before percentageEnd, and one with alwaysActive. Finishing
    // twice is harmless, as it only clears DealsDamage again.
    eventsController->Animation_OnMeleeAttackFinished();
  }

 private:
  engine::Ref<SnakeAnimationEventsController> eventsController;
  bool started = false, finished = false;
};
DESCRIBE(SnakeMeleeAttackAnimationBehaviour, FIELDS(percentageStart, percentageEnd, alwaysActive, weaponToUse))
