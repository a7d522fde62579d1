/*
 * Turns moments of animation clips into calls on the boss. State behaviours watch a state's entry,
 * exit or running time, find the controller through the animator and call it; the controller
 * passes the call on only while it listens and has a boss. Behaviours that wait for a point in the
 * clip are updated repeatedly, so the audio and melee ones keep flags that stop a report from
 * being repeated. The ghost's behaviour bypasses the controller and calls its projectile directly.
 */
#include "bosses/kinds/veduzorude/VeduzorudeAnimationEventsController.h"

#include <cmath>

#include "bosses/kinds/veduzorude/Veduzorude.h"
#include "bosses/kinds/veduzorude/VeduzorudeAnimatorInyector.h"
#include "bosses/kinds/veduzorude/VeduzorudeAudio.h"
#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "core/util/GameplayUtils.h"
#include "projectiles/ParriableProjectile.h"

DESCRIBE(VeduzorudeAnimationEventsController,
         FIELDS(veduzorudeBehaviour, listenEvents)
             CALLS(DoActivateCollisions, AnimationEvent_PlayAnimationOneShot, AnimationEvent_PlayAnimationAudio,
                   AnimationEvent_StopAnimationAudio, AnimationEvent_MeleeAttackStart,
                   AnimationEvent_MeleeAttackFinished, AnimationEvent_SummonWeapon,
                   AnimationEvent_ShowWeaponIfBowDedari, AnimationEvent_HideWeaponIfBowDedari, OnTurnAnimationEnded))
DESCRIBE(VeduzorudeActivateCollisionAnimationBehaviour)
DESCRIBE(VeduzorudeAnimationAudioBehaviour,
         FIELDS(eventId, isOneShot, playSfxOnlyInBattlebounds, soundCategory, playsAudioEvent, percentageToPlayEvent,
                stopsAudioEvent, percentageToStopEvent))
DESCRIBE(VeduzorudeMeleeAttackAnimationBehaviour, FIELDS(percentageStart, percentageEnd, alwaysActive))
DESCRIBE(VeduzorudEummonWeaponAnimationBehaviour)
DESCRIBE(VeduzorudeTurnAroundAnimationBehaviour)
DESCRIBE(DedariBowVisibilityAnimationBehaviour)
DESCRIBE(VeduzorudeGhostDeathAnimationBehaviour)

bool VeduzorudeAnimationEventsController::Listens() const { return listenEvents && veduzorudeBehaviour; }

void VeduzorudeAnimationEventsController::DoActivateCollisions(bool act) {
  if (Listens()) veduzorudeBehaviour->DoActivateCollisions(act);
}

void VeduzorudeAnimationEventsController::AnimationEvent_PlayAnimationOneShot(const std::string& eventId,
                                                                              EntityAudio::FxSoundCategory category) {
  if (Listens()) veduzorudeBehaviour->Audio().PlayOneShot_AUDIO(eventId, category);
}

void VeduzorudeAnimationEventsController::AnimationEvent_PlayAnimationAudio(const std::string& eventId) {
  if (Listens()) veduzorudeBehaviour->Audio().Play_AUDIO(eventId);
}

void VeduzorudeAnimationEventsController::AnimationEvent_StopAnimationAudio(const std::string& eventId) {
  if (Listens()) veduzorudeBehaviour->Audio().Stop_AUDIO(eventId);
}

void VeduzorudeAnimationEventsController::AnimationEvent_MeleeAttackStart() {
  if (Listens()) veduzorudeBehaviour->OnMeleeAttackStarts();
}

void VeduzorudeAnimationEventsController::AnimationEvent_MeleeAttackFinished() {
  if (Listens()) veduzorudeBehaviour->OnMeleeAttackFinished();
}

void VeduzorudeAnimationEventsController::AnimationEvent_SummonWeapon() {
  if (Listens()) veduzorudeBehaviour->SummonWeapon();
}

void VeduzorudeAnimationEventsController::ShowWeaponIfBowDedari(bool show) {
  // In other fights, or with another weapon in hand, the weapon's visibility is left as it is.
  if (Listens() && veduzorudeBehaviour->IsDedariWithBow()) veduzorudeBehaviour->Animator().SetWeaponVisible(show);
}

void VeduzorudeAnimationEventsController::OnTurnAnimationEnded() {
  // The orientation is reversed when the turning state is left, not when it begins.
  if (Listens()) veduzorudeBehaviour->ReverseOrientation();
}

// ---- state behaviours

static VeduzorudeAnimationEventsController& EventsOf(const engine::Animator& animator) {
  // A state that reports through here needs the controller on its animator's object.
  return *engine::Ref<VeduzorudeAnimationEventsController>(animator.Get<VeduzorudeAnimationEventsController>());
}

void VeduzorudeActivateCollisionAnimationBehaviour::Switch(engine::Animator& animator, bool on) {
  EventsOf(animator).DoActivateCollisions(on);
}

void VeduzorudeAnimationAudioBehaviour::OnStateEnter(engine::Animator&, const engine::StateInfo&) {
  played = stopped = false;
  // Below the first loop's number, 0, so the first update already counts as a new loop.
  lastLoop = -1;
}

void VeduzorudeAnimationAudioBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) {
  // The whole part of the time counts the loops. Converting an infinite time or NaN to int is
  // undefined, so these give the lowest int, which never counts as a new loop.
  const int loop = std::isfinite(state.time) ? int(std::floor(state.time)) : std::numeric_limits<int>::min();
  if (loop > lastLoop) {
    lastLoop = loop;
    // A new loop re-arms both sounds and does nothing else, so even a sound due at 0 waits for the
    // next update.
    played = stopped = false;
    return;
  }
  // The share of the current loop: a time of 2.35 is loop 2 at 0.35.
  const float time = state.time - float(loop);
  const bool due = !played && time >= percentageToPlayEvent;
  // A one-shot ignores the play and stop switches, which serve the tracked sound alone.
  if (isOneShot) {
    if (due) PlayOneShot(animator);
    return;
  }
  if (playsAudioEvent && due) {
    played = true;
    EventsOf(animator).AnimationEvent_PlayAnimationAudio(eventId);
  }
  // The exchange stands last, so the flag is set only once the stop is due. If one update passes
  // both points, the sound is started before it is stopped.
  if (stopsAudioEvent && time >= percentageToStopEvent && !std::exchange(stopped, true))
    EventsOf(animator).AnimationEvent_StopAnimationAudio(eventId);
}

void VeduzorudeAnimationAudioBehaviour::PlayOneShot(engine::Animator& animator) {
  const auto* sprite = animator.Host().GetBelow<engine::SpriteRenderer>();
  // Returns before the flag is set, so the sound is tried again at each later update of this loop.
  // If the sprite stays unseen until the loop ends, that loop has no sound.
  if (playSfxOnlyInBattlebounds && !(sprite && sprite->Visible())) return;
  played = true;
  EventsOf(animator).AnimationEvent_PlayAnimationOneShot(eventId, soundCategory);
}

void VeduzorudeMeleeAttackAnimationBehaviour::OnStateUpdate(engine::Animator& animator,
                                                            const engine::StateInfo& state) {
  // The time is not cut to one loop here, so a looping state opens its window once per entry, not
  // once per loop. A long frame that passes both points still reports the start before the end.
  if (state.time >= percentageStart && !std::exchange(started, true))
    EventsOf(animator).AnimationEvent_MeleeAttackStart();
  if (state.time >= percentageEnd && !alwaysActive && !std::exchange(finished, true))
    EventsOf(animator).AnimationEvent_MeleeAttackFinished();
}

void VeduzorudeMeleeAttackAnimationBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  // Closes the window when the state is cut short or is always active. After a normal end this is
  // a second report, so the receiver has to accept repeats.
  EventsOf(animator).AnimationEvent_MeleeAttackFinished();
}

void VeduzorudEummonWeaponAnimationBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  // Leaving the state is the signal, so the weapon is summoned even if the clip is interrupted.
  EventsOf(animator).AnimationEvent_SummonWeapon();
}

void VeduzorudeTurnAroundAnimationBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  EventsOf(animator).OnTurnAnimationEnded();
}

void DedariBowVisibilityAnimationBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  EventsOf(animator).AnimationEvent_ShowWeaponIfBowDedari();
}

void DedariBowVisibilityAnimationBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  EventsOf(animator).AnimationEvent_HideWeaponIfBowDedari();
}

void VeduzorudeGhostDeathAnimationBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  // Looked up on the first entry and kept for later ones.
  if (!parriableProjectile) parriableProjectile = animator.Host().GetAbove<ParriableProjectile>();
}

void VeduzorudeGhostDeathAnimationBehaviour::OnStateUpdate(engine::Animator&, const engine::StateInfo& state) {
  // There is no flag here: from nine tenths of the clip on, the call is made at each update until
  // the state is left.
  if (state.time >= 0.9f) parriableProjectile->OnDeathAnimation();
}
