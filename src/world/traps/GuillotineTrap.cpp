/*
 * Swings the blade to and fro with an endless tween and keeps the damage area's dummy attacker
 * facing along with it. StepComplete runs at the end of each swing, plays the sound and turns the
 * dummy round.
 */
#include "world/traps/GuillotineTrap.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/AreaOwners.h"
#include "world/traps/SimpleDamageArea.h"

DESCRIBE(GuillotineTrap, FIELDS(oscillationTime, oscillationCurve, oscillationAngle, MotionAudioFx))

void GuillotineTrap::Begin() {
  // SimpleDamageArea creates the dummy in its OnAwake, so it can't be fetched before that.
  if (const auto* damageArea = Host().GetBelow<SimpleDamageArea>()) dummyEntity = damageArea->GetDummyEntity();
  if (dummyEntity)
    dummyEntity->SetOrientation(oscillationAngle > 0 ? EntityOrientation::Right : EntityOrientation::Left, false);
  if (oscillationTime <= 0) return engine::WarnOnce(Host().name + ": a guillotine needs an oscillationTime above 0");
  // The first swing starts from the far side: an angle of 40 gives -40 to 40 in one
  // oscillationTime, and the way back takes another.
  Host().SetTurn(-oscillationAngle);
  tweener = engine::Tween::Turn(Host(), oscillationAngle, oscillationTime,
                                {.ease = oscillationCurve,
                                 .loops = engine::kEndless,
                                 .loopType = engine::LoopType::Yoyo,
                                 .onLoop = {this, &GuillotineTrap::StepComplete}});
}

void GuillotineTrap::Tick() { Core::Logic->IsPaused() ? tweener.Pause() : tweener.Play(); }

void GuillotineTrap::StepComplete() {
  PlayMotionAudio();
  if (dummyEntity) dummyEntity->SetOrientation(Opposite(dummyEntity->Status.Orientation), false);
}

// The tween goes on in a level that is switched off.
void GuillotineTrap::PlayMotionAudio() const {
  if (Host().Active()) Core::Audio->PlayOneShot(MotionAudioFx, Position());
}
