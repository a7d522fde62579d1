/*
 * Passes the type, level and color of a slash to the sword's own animator and keeps that animator
 * in step with the player's. Each tick mirrors the sprite to his facing and sends the effect back
 * to "Default" when his state changes or restarts. Leaving "Default" clears the parameters again.
 */
#include "player/sword/SwordAnimatorInyector.h"

#include <algorithm>
#include <stdexcept>

#include "entities/Entity.h"
#include "progression/DemakeManager.h"

DESCRIBE(SwordAnimatorInyector, FIELDS(OwnerEntity, SwordAnimator))
DESCRIBE(DefaultSwordSlashBehaviour)

void SwordAnimatorInyector::Begin() {
  if (!SwordAnimator) engine::Error("A Sprite Animator is needed");
  if (!OwnerEntity) return engine::Error("A Owner is needed");
  SpriteRenderer = Get<engine::SpriteRenderer>();
  // Gives the first tick a real state to compare with.
  _lastEntityAnimatorState = OwnerEntity->Animator->State();
}

// Ends the slash when the player's animator changes its state, or begins it again.
void SwordAnimatorInyector::Tick() {
  if (!OwnerEntity || !SwordAnimator) return;
  SpriteRenderer->flipX = OwnerEntity->Status.Orientation == EntityOrientation::Left;
  const engine::StateInfo state = OwnerEntity->Animator->State();
  const engine::StateInfo last = std::exchange(_lastEntityAnimatorState, state);
  // The same state with a smaller time has restarted: 0.8 followed by 0.1 ends the slash, 0.1
  // followed by 0.8 doesn't.
  if ((last.id == state.id && last.time <= state.time) || DemakeManager::IsRunning()) return;
  SwordAnimator->Play("Default");
}

void SwordAnimatorInyector::SetSlashAnimation(const ZerizazuSword::SwordSlash& slash) {
  // Relies on Crouch and AirUpward being the lowest and highest slash types.
  if (slash.Type < ZerizazuSword::AttackType::Crouch || slash.Type > ZerizazuSword::AttackType::AirUpward)
    throw std::out_of_range("The sword has no slash of type " + std::to_string(int(slash.Type)));
  if (SwordAnimator && !SwordAnimator->IsName("Default")) SwordAnimator->Play("Default");  // the last slash still shows
  // Zero is the reset value, so types are sent one higher.
  SetAnimatorParameters(int(slash.Type) + 1, slash.Level, slash.Color);
}

void SwordAnimatorInyector::SetAnimatorParameters(int type, int level, int color) {
  if (!SwordAnimator) return;
  SwordAnimator->Set("TYPE", type);
  SwordAnimator->Set("LEVEL", level);
  SwordAnimator->Set("COLOR", color);
}

void SwordAnimatorInyector::SetAnimatorSpeed(float speed) {
  // A speed of 0.5 becomes 1, and 2.6 becomes 2.
  if (SwordAnimator) SwordAnimator->speed = std::clamp(speed, 1.f, 2.f);
}

void DefaultSwordSlashBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* slash = animator.Get<SwordAnimatorInyector>()) slash->ResetParameters();
}
