/*
 * Holds the body of a boss, the wrappers for his animator and sounds, and the behaviours attached
 * to his animation states. A hit goes through TakeHit to the brain and then to his life. In the
 * other direction, the state behaviours watch how far an animation has played and call the events
 * controller, which passes collisions, guard, sounds and turns on to the brain.
 */
#include "bosses/kinds/huskpontiff/RazoridIdurBoss.h"

#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "bosses/kinds/huskpontiff/RazoridIdurBossBehaviour.h"
#include "core/util/Text.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "localization/LocalizationManager.h"

DESCRIBE(RazoridIdurBoss)
DESCRIBE(RazoridIdurBossAnimatorInyector, FIELDS(mainAnimator))
DESCRIBE(RazoridIdurBossAudio, CALLS(PlayVanishIn, PlayVanishOut, PlayTurnAround, PlayExecution))
DESCRIBE(RazoridIdurBossMeleeAttack)
DESCRIBE(RazoridIdurBossAnimationEventsController,
         FIELDS(razoridIdurBossBehaviour, listenEvents)
             CALLS(Animation_DoActivateCollisions, Animation_DoActivateGuard, Animation_PlayOneShot,
                   Animation_PlayAudio, Animation_StopAudio, Animation_FlipOrientation))
DESCRIBE(RazoridIdurBossStateBehaviour)
DESCRIBE(RazoridIdurBossFlipOrientationAnimationBehaviour)
DESCRIBE(RazoridIdurBossActivateCollisionAnimationBehaviour)
DESCRIBE(RazoridIdurBossLoopMarksBehaviour)
DESCRIBE(RazoridIdurBossActivateGuardAnimationBehaviour,
         FIELDS(activatesGuard, deactivatesGuard, percentageToActivateGuard, percentageToDeactivateGuard))
DESCRIBE(RazoridIdurBossAnimationAudioBehaviour,
         FIELDS(eventId, isOneShot, playsAudioEvent, stopsAudioEvent, percentageToPlayEvent, percentageToStopEvent))

// ---- the body

RazoridIdurBoss::RazoridIdurBoss() {
  finalHit = "event:/SFX/Zerizazu/Damage/ZerizazuBossDeathHit";
  freezeTimeScale = 0.05f;
  freezeSeconds = 4;
  blinkSeconds = 0.07f;
}

RazoridIdurBossBehaviour& RazoridIdurBoss::Behaviour() const {
  // The cast is unchecked: EnemyBehaviour must be set and must be of this very type.
  return static_cast<RazoridIdurBossBehaviour&>(*EnemyBehaviour);
}

// Calls the brain before TakeWound, so that it sees the life before the hit.
void RazoridIdurBoss::TakeHit(const Hit& hit) {
  if (Ignores(hit) || Blocks(hit)) return;
  // A copy, because only the sound differs for a killing hit; the brain and the time stop get the
  // hit as it came.
  Hit wound = hit;
  // Must be asked before TakeWound, while his life is still what it was before the hit.
  if (WillDieByHit(hit)) wound.HitSoundId = finalHit;
  // A hit that gets this far switches a disabled damage area back on, with its accumulated damage
  // starting from zero. If the area is already on, the sum is kept.
  if (!DamageArea->Enabled()) {
    DamageArea->SetEnabled(true);
    DamageArea->ClearAccumDamage();
  }
  Behaviour().Damage(hit);
  TakeWound(wound);
  if (Status.Dead) return;
  DamageFlash();
  SleepTimeByHit(hit);
}

// ---- his animator

void RazoridIdurBossAnimatorInyector::PlayDeath() {
  // Clears the death flag along with the others, so it has to run before that flag is set.
  ResetAll();
  // Needed as well, since ResetAll leaves the hide flag alone.
  StopHide();
  SetDualBool(B_Death, true);
}

void RazoridIdurBossAnimatorInyector::PlayHide() {
  // Drops a turn that was asked for but not yet played, so that it can't cut in on the hiding.
  ResetDualTrigger(T_Turn);
  SetDualBool(B_Hide, true);
}

void RazoridIdurBossAnimatorInyector::PlayTurn() {
  // Cast and beam are not in this list, so a turn leaves those two flags as they are.
  for (const engine::AnimatorId flag : {B_Charge, B_Shoot, B_AltShoot}) SetDualBool(flag, false);
  SetDualTrigger(T_Turn);
}

void RazoridIdurBossAnimatorInyector::ResetAll() {
  for (const engine::AnimatorId flag : {B_Death, B_Charge, B_Shoot, B_AltShoot, B_Cast, B_Beam})
    SetDualBool(flag, false);
}

// ---- his sounds

void RazoridIdurBossAudio::SetMusic(const char* parameter, float value) {
  Core::Audio->Ambient->SetSceneParam(parameter, value);
}

void RazoridIdurBossAudio::PlayLocalized_AUDIO(const std::string& eventId) {
  engine::EventInstance voice = Core::Audio->CreateCatalogEvent(eventId);
  if (!voice) return engine::Error("ERROR: Couldn't find catalog sound event called <" + eventId + ">");
  // Any code that begins with ES in either case counts: "es" and "es-MX" give 1, "en" gives 0. It
  // is set before the start so that the voice begins in the right language.
  voice.SetParameter("spanish", UpperCase(Core::Localization->GetCurrentAudioLanguageCode()).starts_with("ES"));
  SetPanning(voice);
  voice.start();
  // FMOD frees a released event once it has stopped, so the line plays to its end and nothing here
  // has to keep the handle.
  voice.release();
}

// ---- the calls of his animation

void RazoridIdurBossAnimationEventsController::Animation_DoActivateCollisions(bool activate) {
  // With listenEvents off, this call and the others of this controller are dropped, not put off: a
  // missed switch or stop is not made up for later.
  if (listenEvents) razoridIdurBossBehaviour->DoActivateCollisions(activate);
}

void RazoridIdurBossAnimationEventsController::Animation_DoActivateGuard(bool activate) {
  if (listenEvents) razoridIdurBossBehaviour->DoActivateGuard(activate);
}

void RazoridIdurBossAnimationEventsController::Animation_PlayOneShot(const std::string& eventId) {
  if (listenEvents) razoridIdurBossBehaviour->Sounds().PlayOneShot_AUDIO(eventId);
}

void RazoridIdurBossAnimationEventsController::Animation_PlayAudio(const std::string& eventId) {
  if (listenEvents) razoridIdurBossBehaviour->Sounds().Play_AUDIO(eventId);
}

void RazoridIdurBossAnimationEventsController::Animation_StopAudio(const std::string& eventId) {
  if (listenEvents) razoridIdurBossBehaviour->Sounds().Stop_AUDIO(eventId);
}

void RazoridIdurBossAnimationEventsController::Animation_FlipOrientation() {
  if (listenEvents) razoridIdurBossBehaviour->FlipOrientation();
}

void RazoridIdurBossStateBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  // Looked up on the first entry and then kept; the Mark methods below use it without a test, so
  // this must run before them.
  if (!eventsController) eventsController = animator.Get<RazoridIdurBossAnimationEventsController>();
}

void RazoridIdurBossActivateCollisionAnimationBehaviour::OnStateEnter(engine::Animator& animator,
                                                                      const engine::StateInfo& state) {
  collisionOnPercentage = collisionOnExit;
  HurtBoxBehaviour::OnStateEnter(animator, state);
}

void RazoridIdurBossActivateCollisionAnimationBehaviour::Switch(engine::Animator& animator, bool on) {
  // Goes through the controller rather than straight to the brain, so that listenEvents holds for
  // this switch too.
  animator.Need<RazoridIdurBossAnimationEventsController>().Animation_DoActivateCollisions(on);
}

void RazoridIdurBossLoopMarksBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) {
  RazoridIdurBossStateBehaviour::OnStateEnter(animator, state);
  _switchedOn = _switchedOff = false;
}

void RazoridIdurBossLoopMarksBehaviour::OnStateUpdate(engine::Animator&, const engine::StateInfo& state) {
  const int loop = int(state.time);
  // The whole part of the time counts the loops and the rest is the position in the current one.
  // With lastLoop at 1, a time of 2.1 only re-arms both marks; the next frame, at 2.15, calls Mark
  // with 0.15.
  if (loop <= lastLoop) return Mark(state.time - float(loop));
  lastLoop = loop;
  _switchedOn = _switchedOff = false;
}

void RazoridIdurBossActivateGuardAnimationBehaviour::Mark(float fraction) {
  // The exchange stands last, so the flag is set only once the mark is reached. With a mark at
  // 0.3, the fractions 0.2, 0.31 and 0.4 switch the guard on once, at 0.31.
  if (activatesGuard && fraction >= percentageToActivateGuard && !std::exchange(_switchedOn, true))
    eventsController->Animation_DoActivateGuard(true);
  // Has its own flag and comes second, so a long frame that passes both marks, the off mark being
  // the later, still leaves the guard down.
  if (deactivatesGuard && fraction >= percentageToDeactivateGuard && !std::exchange(_switchedOff, true))
    eventsController->Animation_DoActivateGuard(false);
}

void RazoridIdurBossAnimationAudioBehaviour::Mark(float fraction) {
  // A one-shot plays even without playsAudioEvent, and wins if both are set.
  if ((isOneShot || playsAudioEvent) && fraction >= percentageToPlayEvent && !std::exchange(_switchedOn, true))
    isOneShot ? eventsController->Animation_PlayOneShot(eventId) : eventsController->Animation_PlayAudio(eventId);
  // One-shots are left out and play to their end; only a sound begun with Animation_PlayAudio is
  // meant to be stopped by its id.
  if (!isOneShot && stopsAudioEvent && fraction >= percentageToStopEvent && !std::exchange(_switchedOff, true))
    eventsController->Animation_StopAudio(eventId);
}
