/*
 * Turns the events of the player's movement clips into dust, sounds and changes of his body. Wake
 * finds the player, and OnStart then looks up the effects below him; those that are absent are
 * skipped when an event asks for them. Some events only set a state that other code reads, such as
 * the box for a forward fall or the evasion of a dash. Rebound, the finisher's jump and the freeze
 * go on after the event that starts them.
 */
#include "player/ZerizazuMoveAnimations.h"

#include <glm/geometric.hpp>

#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "entities/motion/MotionLerper.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/FloorDistanceChecker.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuAudio.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/Dash.h"
#include "player/effects/BodyDust.h"
#include "player/effects/DashDustGenerator.h"
#include "player/effects/StepDust.h"

// Events that do no more than play a sound: DescribeClipSounds takes them from these rows in the
// DESCRIBE below, without a method for each.
static constexpr ClipSound kMoveSounds[] = {{"PlayRunStop", "PlayRunStopSound"},
                                            {"PlayLanding", "PlayLandingSound"},
                                            {"PlayLandingRunning", "PlayLandingForward"},
                                            {"PlayJump", "PlayJumpSound"},
                                            {"PlayDash", "PlayDashSound"},
                                            {"PlayClimbLadder", "ClimbLadder"},
                                            {"GrabCliffLede", "GrabCliffLede"},
                                            {"ClimbCliffLede", "ClimbCliffLede"},
                                            {"JumpOff", "JumpOff"},
                                            {"PlaySlidingLadder", "SlidingLadderLanding"},
                                            {"PlaySlidingLadderLanding", "SlidingLadderLanding"},
                                            {"PlayStickToWall", "PlayStickToWall"},
                                            {"PlayUnHangFromWall", "PlayUnHangFromWall"},
                                            {"PlayHardLanding", "PlayHardLanding"},
                                            {"PlayIdleSword", "PlayIdleModeSword"},
                                            {"PlayEndDialogue", "PlayEndDialogue"}};

DESCRIBE(ZerizazuMoveAnimations, FIELDS(freezeTime, freezeTimeFactorPercentage)
                                     CALLS(GetStepDust, GetPushBackDust, GetPushBackSparks, GetThrowbackDust,
                                           DisablePhysics, SetDashInvulnerable, SetDashVulnerable, ComboFinisherJump,
                                           ResizeFallingDamageArea, RaiseStopDust, EnabledGhostTrail, FreezeEntity,
                                           PlayFootStep, PlayStartDialogue) DescribeClipSounds<kMoveSounds>(info);)

void ZerizazuMoveAnimations::Wake() { _zerizazu = Host().GetAbove<Zerizazu>(engine::Search::All); }

void ZerizazuMoveAnimations::OnStart() {
  EntityAnimationEvents::OnStart();
  const engine::Object& player = _zerizazu->Host();
  _stepDustSpawner = player.GetBelow<StepDustSpawner>(engine::Search::All);
  _pushBackDust = player.GetBelow<PushBackDust>(engine::Search::All);
  _pushBackSpark = player.GetBelow<PushBackSpark>(engine::Search::All);
  _throwbackDust = player.GetBelow<ThrowbackDust>(engine::Search::All);
  _ghostTrailGenerator = player.GetBelow<GhostTrailGenerator>(engine::Search::All);
}

// ---- dust

void ZerizazuMoveAnimations::GetStepDust() {
  constexpr float kNearGround = 0.5f;
  // A step that plays 0.5 or more above the ground raises no dust.
  if (!_stepDustSpawner || !_stepDustSpawner->StepDustRoot ||
      _zerizazu->PlatformCharacterController->GroundDist() >= kNearGround)
    return;
  _stepDustSpawner->GetStepDust(MirroredPoint(_stepDustSpawner->StepDustRoot->Host(), _zerizazu->Status.Orientation));
}

void ZerizazuMoveAnimations::GetPushBackDust() {
  if (_pushBackDust) _pushBackDust->TriggerPushBackDust();
}

void ZerizazuMoveAnimations::GetPushBackSparks() {
  // ZerizazuDamageArea::TakeDamage calls this too, for a normal hit in the air. Without a Dash the
  // sparks fly.
  if (_pushBackSpark && !(_zerizazu->Dash && _zerizazu->Dash->StopByDamage)) _pushBackSpark->TriggerPushBackSparks();
}

void ZerizazuMoveAnimations::GetThrowbackDust() {
  if (_throwbackDust) _throwbackDust->TriggerThrowbackDust();
}

void ZerizazuMoveAnimations::RaiseStopDust() {
  if (_zerizazu->DashDustGenerator) _zerizazu->DashDustGenerator->GetStopDashDust();
}

void ZerizazuMoveAnimations::EnabledGhostTrail(AttackAnimationsEvents::Activation activation) {
  // Any value but True switches the trail off.
  if (_ghostTrailGenerator)
    _ghostTrailGenerator->EnableGhostTrail = activation == AttackAnimationsEvents::Activation::True;
}

// ---- the body

void ZerizazuMoveAnimations::DisablePhysics() { _zerizazu->Physics->Enable2DCollision(false); }
void ZerizazuMoveAnimations::SetDashInvulnerable() { _zerizazu->Dash->Evade(true); }
void ZerizazuMoveAnimations::SetDashVulnerable() { _zerizazu->Dash->Evade(false); }
// The number is a mere switch: above 0 turns it on, 0 or less off. ResizeDamageArea reads it at
// its next call and still asks for a forward jump and enough height.
void ZerizazuMoveAnimations::ResizeFallingDamageArea(float resize) {
  _zerizazu->DamageArea->IsFallingForwardResized = resize > 0;
}

// Pushes the player back, along the slope of the ground.
void ZerizazuMoveAnimations::Rebound() {
  constexpr float kSeconds = 0.2f, kDistance = 2.5f;
  // A lerper other than the MotionLerper of the hurt push, so BePushed in ZerizazuDamageArea
  // neither checks nor stops this motion.
  MotionLerper& push = *_zerizazu->PlayerHitMotionLerper;
  push.TimeTakenDuringLerp = kSeconds;
  // The direction below follows the host's right, so the sign of his orientation turns it and the
  // minus makes it backwards: a sign of 1 gives -2.5.
  push.distanceToMove = -SignOf(_zerizazu->Status.Orientation) * kDistance;
  const glm::vec3 along =
      Entity::GetForwardTangent(Host().Right(), glm::vec3(_zerizazu->FloorChecker->BottonNormalCollision(), 0));
  // Normalising a vector of length 0 would divide by 0, so a vanishing tangent becomes a zero
  // direction.
  push.StartLerping(glm::length(along) < 0.00001f ? glm::vec3(0) : glm::normalize(along));
}

void ZerizazuMoveAnimations::ComboFinisherJump() { Start(FinisherJump()); }

// Holds the jump action for a second, as a pressed button would, with jumpFactor at 1.6.
// Afterwards the factor becomes 1, not the value it had before.
engine::Sequence ZerizazuMoveAnimations::FinisherJump() {
  constexpr float kHigher = 1.6f;
  PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  controller.jumpFactor = kHigher;
  controller.SetActionState(eControllerActions::Jump, true);
  co_await engine::Seconds(1);
  controller.jumpFactor = 1;
  controller.SetActionState(eControllerActions::Jump, false);
}

void ZerizazuMoveAnimations::FreezeEntity(DamageType damageType) {
  // With the default values a heavy hit freezes him for 0.2 * 1.2 = 0.24 s, any other for 0.2 s.
  const float longer = damageType == DamageType::Heavy ? 1 + freezeTimeFactorPercentage : 1;
  Start(_zerizazu->FreezeAnimator(freezeTime * longer));
}

// ---- sounds that are more

void ZerizazuMoveAnimations::PlayFootStep() {
  ZerizazuAudio::PlayFromClip("PlayFootStep");
  OnStep(_zerizazu->Position());
}

void ZerizazuMoveAnimations::PlayStartDialogue() {
  // Off camera, this sound is left out.
  if (_zerizazu->Status.IsVisibleOnCamera) ZerizazuAudio::PlayFromClip("PlayStartDialogue");
}
