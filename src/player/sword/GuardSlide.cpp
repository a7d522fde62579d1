/*
 * Carries a blocked hit from the impact to the recovery. CastSlide turns the player, loads
 * MotionLerper and casts; the cast waits for a moment in ImpactGamePause and then starts the
 * motion. From there the lerper leads: its start event plays "GuardSlide", OnUpdate stops it early
 * where he can't slide on, and its stop event ends the cast. OnCastEnd then cleans up, so whatever
 * cuts the slide short has to end the cast too.
 */
#include "player/sword/GuardSlide.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/picture/Particles.h"
#include "engine/scene/Time.h"
#include "entities/motion/MotionLerper.h"
#include "input/InputManager.h"
#include "levels/LevelInitializer.h"
#include "player/FloorDistanceChecker.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/abilities/Dash.h"
#include "player/states/PlayerStateBehaviour.h"
#include "player/sword/Parry.h"

DESCRIBE(GuardSlide, FIELDS(SlideAnimationCurve, DistanceFactorByImpactForce, HitLapse, TimeTakenDuringLerp,
                            GuardSlideImpactEffect, GuardSlideSoundFx))

void GuardSlide::OnStart() {
  Ability::OnStart();
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  _zerizazu->MotionLerper->OnLerpStart.Add(this, &GuardSlide::OnLerpStart);
  _zerizazu->MotionLerper->OnLerpStop.Add(this, &GuardSlide::OnLerpStop);
  PreparePoolOnce(GuardSlideImpactEffect, 1);
}

// ---- the hit is blocked

void GuardSlide::CastSlide(const Hit& hit) {
  // A further hit during the slide neither restarts it nor has its callback called from here.
  if (Casting()) return;
  hit.OnGuardCallback(hit);
  const engine::Object* attacker = hit.AttackingEntity;
  // Without an attacker, the hit counts as coming from one unit in front of him, so he keeps his
  // direction and slides backwards.
  const glm::vec3 ahead = _zerizazu->Position() + glm::vec3(SignOf(_zerizazu->Status.Orientation), 0, 0);
  guardingHitPosition = attacker ? attacker->Position() : ahead;
  if (const auto* entity = attacker ? attacker->Get<Entity>() : nullptr; entity && hit.ForceGuardSlideDirection)
    SetOwnerOrientationByAttackingEntity(*entity);
  else
    SetOwnerOrientation();
  // Has to come before Cast, since the motion that follows uses these values.
  SetLerping(hit);
  Cast();
}

void GuardSlide::SetOwnerOrientation() {
  const bool right = guardingHitPosition.x > _zerizazu->Position().x;
  const EntityOrientation towardsAttacker = right ? EntityOrientation::Right : EntityOrientation::Left;
  _zerizazu->SetOrientation(orientationBeingForced ? forcedOrientation : towardsAttacker);
}

void GuardSlide::SetOwnerOrientationByAttackingEntity(const Entity& attacker) {
  orientationBeingForced = true;
  // The attacker's direction decides here, not his position: one who looks right makes the player
  // look left, even if he stands to the player's right.
  forcedOrientation = Opposite(attacker.Status.Orientation);
  SetOwnerOrientation();
}

void GuardSlide::SetLerping(const Hit& hit) {
  MotionLerper& lerper = *_zerizazu->MotionLerper;
  // A harder hit pushes him farther in the same time. A factor of 0.5 and a force of 4 give a
  // distance of 2.
  lerper.distanceToMove = DistanceFactorByImpactForce * hit.Force;
  lerper.speedCurve = SlideAnimationCurve;
  lerper.TimeTakenDuringLerp = TimeTakenDuringLerp;
}

void GuardSlide::OnCastStart() {
  Ability::OnCastStart();
  IsGuard = true;
  Start(ImpactGamePause(), _impact);
  TakeFromPool(GuardSlideImpactEffect, _zerizazu->Position());
  if (_zerizazu->Parry) _zerizazu->Parry->StopCast();  // first, since it clears the blocker
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
  EnableParticleSystem(true);
  Core::Audio->EventOneShotPanned(GuardSlideSoundFx, _zerizazu->Position());
}

engine::Sequence GuardSlide::ImpactGamePause() {
  co_await engine::Seconds(HitLapse);
  if (LevelInitializer* level = Core::Logic->CurrentLevelConfig) {
    level->sleepTime = HitLapse;
    level->SleepTime();
  }
  // Set only after the pause, so that the wait takes nothing from the time of the slide.
  _timeLerpingRemaining = TimeTakenDuringLerp;
  Slide();
}

// ---- the slide

void GuardSlide::Slide() {
  constexpr float kSlope = 5, kLift = 0.25f;  // degrees from which the direction is tilted, and by how much
  // He slides away from the side he faces, so Right gives a movement to the left. The choice
  // mirrors SetOwnerOrientation; if only one of the two changed, he would slide forwards.
  const bool left = orientationBeingForced ? forcedOrientation == EntityOrientation::Right
                                           : guardingHitPosition.x > _zerizazu->Position().x;
  const float slope = _zerizazu->SlopeAngle;
  MotionLerper& lerper = *_zerizazu->MotionLerper;
  lerper.StartLerping({left ? -1 : 1, slope >= kSlope ? kLift : slope <= -kSlope ? -kLift : 0, 0});
  // A hit without force moves him nowhere. Stopping at once lets OnLerpStop end the cast.
  if (lerper.distanceToMove == 0) lerper.StopLerping();
}

void GuardSlide::OnLerpStart() {
  // The event comes from the player's lerper, so a motion that started outside this cast must not
  // play the slide.
  if (Casting()) Animator->Play("GuardSlide");
}

bool GuardSlide::CanSlide() const {
  return _zerizazu->FloorChecker->IsGrounded && !_zerizazu->FloorChecker->IsSideBlocked;
}

void GuardSlide::OnUpdate() {
  if (!Casting() || !_zerizazu->Status.IsGrounded) return;
  MotionLerper& lerper = *_zerizazu->MotionLerper;
  _timeLerpingRemaining -= engine::Time::delta;
  if (lerper.IsLerping()) SetOwnerOrientation();
  // He stops at a ledge or a wall instead of being pushed on.
  if (lerper.IsLerping() && !CanSlide()) lerper.StopLerping();
  // The recovery starts before the motion ends, while he is still sliding. IsGuard lets it start
  // once for each cast, and IsLerping keeps a countdown left from an earlier slide from starting
  // it during the pause.
  if (_timeLerpingRemaining <= GuardToIdleDuration && IsGuard && lerper.IsLerping()) {
    IsGuard = false;
    Animator->Play("GuardToIdle");
  }
  // A held dash button can cut short the recovery, but not the slide before it.
  if (!InputPlayer->Held(InputActions::Dash) || !Animator->IsName("GuardToIdle") || !_zerizazu->Dash->ReadyToUse())
    return;
  _zerizazu->Dash->CastAtOnce();
  lerper.StopLerping();
}

void GuardSlide::OnLerpStop() {
  // The forced direction holds for one slide; the next hit chooses again.
  orientationBeingForced = false;
  StopCast();
}

// A trap can throw or kill the player during the slide; that animation goes on. "GuardToIdle" gives the buttons back.
void GuardSlide::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  // Without this, a cast that ends during the pause would still start to slide afterwards.
  _impact.Stop();
  if (!Animator->IsName("GuardToIdle")) Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, false);
  if (!_zerizazu->Status.Dead && !_zerizazu->Status.IsHurt) Animator->Play("GuardToIdle");
  EnableParticleSystem(false);
}

void GuardSlide::EnableParticleSystem(bool enable) {
  if (engine::Particles* sparks = _zerizazu->ParticleSystem) enable ? sparks->Play() : sparks->Stop();
}

// ---- its last state

class GuardToIdleBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GuardToIdleBehaviour, PlayerStateBehaviour)
 protected:
  // Holds the buttons through the recovery, as OnCastEnd doesn't release them when this state is
  // already playing.
  void Enter() override { _blocker.Hold(); }
  void Exit() override { _blocker.Release(); }

 private:
  StateBlocker _blocker;
};
DESCRIBE(GuardToIdleBehaviour)
