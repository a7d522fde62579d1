/*
 * Drives the body's animator and the fire's animator with the same parameters, and carries calls
 * from clips and animator states back to the boss. A state behaviour finds the events controller
 * on the animator that plays it, and the controller forwards a call only if listenEvents is set.
 * Since both animators play in step, two listening controllers would deliver a call twice. The
 * speed of a twirl is eased by a tween and goes back to 1 only through a flag that is checked when
 * the twirl's state is left.
 */
#include "bosses/kinds/rarazod/RarazodAnimation.h"

#include "bosses/framework/HurtBoxBehaviour.h"
#include "bosses/kinds/rarazod/RarazodBehaviour.h"

DESCRIBE(RarazodAnimatorInyector, FIELDS(mainAnimator, vfxAnimator, vfxSprite, minSpeed, maxSpeed))
DESCRIBE(RarazodAnimationEventsController,
         FIELDS(rarazodBehaviour, listenEvents)
             CALLS(Animation_OnMeleeAttackStarts, Animation_OnMeleeAttackFinished, Animation_SetWeapon,
                   Animation_FlipCollider, Animation_CheckFlagAndResetSpeed, Animation_PlayOneShot, Animation_PlayAudio,
                   Animation_PlayRisingScytheSlashAudio, Animation_PlayRisingScytheAnticipationLoopAudio,
                   Animation_StopAudio, Animation_StopAllAudios, Animation_SpawnOrb, DoActivateCollisions))

void RarazodAnimatorInyector::SetBoth(engine::AnimatorId parameter, bool value) {
  mainAnimator->Set(parameter, value);
  vfxAnimator->Set(parameter, value);
}

// Switching the twirl off leaves its speed alone and only raises the flag. The clip that is still
// playing thus keeps its slowed or raised speed until its state is left, instead of jumping to 1
// in view.
void RarazodAnimatorInyector::SetTwirl(bool twirl) {
  SetBoth(B_Twirl, twirl);
  if (!twirl) resetAnimationSpeedFlag = true;
}

void RarazodAnimatorInyector::PlayDeath() {
  ResetAll();
  SetBoth(B_Death, true);
}

// The death parameter is left out on purpose of this list, so a reset neither starts nor ends the
// death pose; StopDeath clears it.
void RarazodAnimatorInyector::ResetAll() {
  for (const engine::AnimatorId parameter : {T_Slash, T_Rising, B_Cast, B_Hide, B_Hold, B_Twirl, B_Fade})
    SetBoth(parameter, false);
  ResetAnimationSpeed();
}

void RarazodAnimatorInyector::SetFireScythe(bool on) {
  fireScythe = on;
  // Looked up at the first use and then kept, unless an author has set it.
  if (!vfxSprite) vfxSprite = vfxAnimator->Host().GetBelow<engine::SpriteRenderer>(engine::Search::All);
  vfxSprite->SetEnabled(on);
}

void RarazodAnimatorInyector::EaseTwirl(float speed, float duration) {
  // A reset still pending from an earlier twirl would cut this easing short, so the flag is
  // dropped first, and the old tween is killed so that two don't write the speed at once. The
  // cubic ease changes little at first: from 1 to 2 in 2 seconds, the speed after 1 second is 1 +
  // 0.5 * 0.5 * 0.5 = 1.125.
  resetAnimationSpeedFlag = false;
  easeTween.Kill();
  easeTween = engine::Tween::Value(
      this, [this] { return GetAnimatorSpeed(); }, [this](float s) { SetAnimatorSpeed(s); }, speed, duration,
      {.ease = engine::Ease::InCubic});
}

void RarazodAnimatorInyector::ResetAnimationSpeed() {
  // A tween left alive would overwrite the normal speed in its next step.
  easeTween.Kill();
  resetAnimationSpeedFlag = false;
  SetAnimatorSpeed(1);
}

void RarazodAnimatorInyector::CheckFlagAnimationSpeed() {
  if (resetAnimationSpeedFlag) ResetAnimationSpeed();
}

// ---- calls of clips

RarazodAudio& RarazodAnimationEventsController::Audio() const { return *rarazodBehaviour->Rarazod->Audio; }

void RarazodAnimationEventsController::Animation_OnMeleeAttackStarts() {
  if (listenEvents) rarazodBehaviour->OnMeleeAttackStarts();
}

void RarazodAnimationEventsController::Animation_OnMeleeAttackFinished() {
  if (listenEvents) rarazodBehaviour->OnMeleeAttackFinished();
}

void RarazodAnimationEventsController::Animation_SetWeapon(RARAZOD_WEAPONS weaponToUse) {
  if (listenEvents) rarazodBehaviour->SetWeapon(weaponToUse);
}

void RarazodAnimationEventsController::Animation_FlipCollider() {
  if (listenEvents) rarazodBehaviour->FlipCurrentWeaponCollider();
}

void RarazodAnimationEventsController::Animation_CheckFlagAndResetSpeed() {
  if (listenEvents) rarazodBehaviour->Rarazod->AnimatorInyector->CheckFlagAnimationSpeed();
}

void RarazodAnimationEventsController::Animation_PlayOneShot(const std::string& eventId) {
  if (listenEvents) Audio().PlayOneShot_AUDIO(eventId, EntityAudio::FxSoundCategory::Attack);
}

void RarazodAnimationEventsController::Animation_PlayAudio(const std::string& eventId) {
  if (listenEvents) Audio().Play_AUDIO(eventId);
}

void RarazodAnimationEventsController::Animation_PlayRisingScytheSlashAudio() {
  if (listenEvents) Audio().PlayRisingScytheSlashAudio();
}

void RarazodAnimationEventsController::Animation_PlayRisingScytheAnticipationLoopAudio() {
  if (listenEvents) Audio().PlayRisingScytheAnticipationLoopAudio();
}

void RarazodAnimationEventsController::Animation_StopAudio(const std::string& eventId) {
  if (listenEvents) Audio().Stop_AUDIO(eventId);
}

void RarazodAnimationEventsController::Animation_StopAllAudios() {
  if (listenEvents) Audio().StopAll();
}

void RarazodAnimationEventsController::Animation_SpawnOrb() {
  if (listenEvents) rarazodBehaviour->SpawnOrb();
}

void RarazodAnimationEventsController::DoActivateCollisions(bool act) {
  if (listenEvents) rarazodBehaviour->DoActivateCollisions(act);
}

// ---- what states do

static RarazodAnimationEventsController& RarazodEventsOf(engine::Animator& animator) {
  return animator.Need<RarazodAnimationEventsController>();
}

// Lets one shape of the scythe hurt during a part of the state. Times are shares of its clip.
class RarazodMeleeAttackAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(RarazodMeleeAttackAnimationBehaviour, engine::StateBehaviour)
  // Authored.
  RARAZOD_WEAPONS weaponToUse = RARAZOD_WEAPONS::SLASH;
  float percentageStart = 0, percentageEnd = 1;
  bool alwaysActive = false;  // from its start until the state is left
  bool flipCollider = false;
  float percentageToFlipCollider = 0;

  void OnStateEnter(engine::Animator&, const engine::StateInfo&) override { started = finished = flipped = false; }

  // One update may do several steps. With a window from 0.3 to 0.5, a slow frame that jumps from
  // 0.2 to 0.6 still arms the weapon and closes it at once, so starts and ends stay paired.
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override {
    if (finished || state.time < percentageStart) return;
    RarazodAnimationEventsController& events = RarazodEventsOf(animator);
    if (!std::exchange(started, true)) {
      // The weapon is chosen before the attack starts, because SetWeapon disarms the previous
      // shape and decides which one OnMeleeAttackStarts will arm.
      events.Animation_SetWeapon(weaponToUse);
      events.Animation_OnMeleeAttackStarts();
    }
    if (flipCollider && state.time >= percentageToFlipCollider && !std::exchange(flipped, true))
      events.Animation_FlipCollider();
    if (!alwaysActive && state.time >= percentageEnd) Close(events);
  }

  // Closes even if the window has ended already or never opened, so an interrupted swing can't
  // stay armed. A second close only disarms again, as the flip has been undone by then.
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override { Close(RarazodEventsOf(animator)); }

 private:
  void Close(RarazodAnimationEventsController& events) {
    finished = true;
    events.Animation_OnMeleeAttackFinished();
    // The mirrored scale stays on the weapon's object, so it is turned back here or the next swing
    // would begin mirrored.
    if (std::exchange(flipped, false)) events.Animation_FlipCollider();
  }

  bool started = false, finished = false, flipped = false;
};
DESCRIBE(RarazodMeleeAttackAnimationBehaviour,
         FIELDS(weaponToUse, percentageStart, percentageEnd, alwaysActive, flipCollider, percentageToFlipCollider))

class RarazodActivateCollisionAnimationBehaviour : public HurtBoxBehaviour {
  DESCRIBED(RarazodActivateCollisionAnimationBehaviour, HurtBoxBehaviour)
 protected:
  // Goes through the controller, so an animator that doesn't listen leaves the hurt box alone.
  void Switch(engine::Animator& animator, bool on) override { RarazodEventsOf(animator).DoActivateCollisions(on); }
};
DESCRIBE(RarazodActivateCollisionAnimationBehaviour)

// Returns a twirl that was slowed and then switched off to its normal speed.
class RarazodResetSpeedBehaviour : public engine::StateBehaviour {
  DESCRIBED(RarazodResetSpeedBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override {
    RarazodEventsOf(animator).Animation_CheckFlagAndResetSpeed();
  }
};
DESCRIBE(RarazodResetSpeedBehaviour)
