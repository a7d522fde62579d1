/*
 * Each tick casts a ray along the object's right axis, puts the tip pieces at the hit or at full
 * range, and stretches the body to the same length. The activation calls work apart from this:
 * they set animator flags and displayEndAnimation, which the next tick reads to decide whether
 * impacts show.
 */
#include "projectiles/TileableBeamLauncher.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "engine/math/Motion.h"

DESCRIBE(TileableBeamLauncher,
         FIELDS(beamCollisionMask, maxRange, bodySprite, bodyAnimator, stretchWidth, stretchCollider, collider,
                hasSfxOnActivation, sfxOnActivation, endSprite, endSprite2, endAnimator, growSprite, permanentEndSprite,
                displayEndAnimation)
             CALLS(ActivateDelayedBeam, ActivateBeamAnimation, ActivateEndAnimation, TriggerBeamBodyAnim, ClearAll))

// ---- phases

void TileableBeamLauncher::ActivateDelayedBeam(float delay, bool warningAnimation) {
  if (warningAnimation && bodyAnimator) bodyAnimator->SetTrigger(Warning);
  if (hasSfxOnActivation) Core::Audio->PlayOneShot(sfxOnActivation);
  // Impacts stay hidden during the delay, until ActivateAfter switches them on together with the
  // body.
  displayEndAnimation = false;
  Start(ActivateAfter(delay));
}

engine::Sequence TileableBeamLauncher::ActivateAfter(float delay) {
  co_await engine::Seconds(delay);
  ActivateBeamAnimation(true);
}

void TileableBeamLauncher::ActivateBeamAnimation(bool active) {
  displayEndAnimation = active;
  if (bodyAnimator) bodyAnimator->Set(Active, active);
}

void TileableBeamLauncher::ActivateEndAnimation(bool active, bool applyChanges) {
  // Without applyChanges the animator keeps its flag for now. Switching on reaches it at the next
  // tick that hits a wall.
  displayEndAnimation = active;
  if (applyChanges && endAnimator) endAnimator->Set(Active, active);
}

void TileableBeamLauncher::TriggerBeamBodyAnim() {
  if (auto* animator = bodySprite ? bodySprite->Host().GetBelow<engine::Animator>() : nullptr)
    animator->SetTrigger(Beam);
}

// ---- length

engine::Hit TileableBeamLauncher::Cast() const {
  return engine::Physics::Ray(Position(), Host().Right(), maxRange, beamCollisionMask);
}

float TileableBeamLauncher::GetDistance() const {
  const engine::Hit wall = Cast();
  return wall ? wall.distance : maxRange;
}

void TileableBeamLauncher::Tick() {
  const engine::Hit wall = Cast();
  if (wall)
    EndOnWall(wall);
  else
    EndInAir();
  Stretch(wall ? wall.distance : maxRange);
}

void TileableBeamLauncher::EndOnWall(const engine::Hit& wall) {
  for (const engine::Ref<engine::Object>& impact : {endSprite, endSprite2}) {
    if (!impact) continue;
    impact->SetPosition({wall.point, 0});
    // The turn leads from straight up to the wall's normal, so a level floor with normal (0, 1)
    // leaves the impact unturned.
    impact->SetTurn(engine::SignedAngle({0, 1}, wall.normal));
    impact->SetActive(displayEndAnimation);
  }
  if (displayEndAnimation && endAnimator) endAnimator->Set(Active, true);
  if (growSprite) growSprite->SetActive(false);
}

void TileableBeamLauncher::EndInAir() {
  // An active beam that loses its wall only clears the animator's flag and leaves the impact
  // sprites enabled; an inactive one hides them at once.
  if (displayEndAnimation) {
    if (endAnimator) endAnimator->Set(Active, false);
  } else if (endSprite) {
    endSprite->SetActive(false);
    if (endSprite2) endSprite2->SetActive(false);
  }
  const glm::vec3 tip = Position() + Host().Right() * maxRange;
  if (permanentEndSprite) permanentEndSprite->SetPosition(tip);
  if (!growSprite) return;
  growSprite->SetPosition(tip);
  growSprite->SetActive(true);
}

void TileableBeamLauncher::Stretch(float length) {
  const int axis = stretchWidth ? 0 : 1;
  if (bodySprite) bodySprite->size[axis] = length;
  if (!stretchCollider || !collider) return;
  glm::vec2 size = collider->Size(), offset = collider->Offset();
  size[axis] = length;
  // A length of 10 puts the centre 5 units along the beam. It is converted because the offset is
  // in the collider's own space, and the other axis keeps its value.
  offset[axis] = collider->Host().ToLocal(Position() + Host().Right() * length / 2.f)[axis];  // a box grows both ways
  collider->SetSize(size);
  collider->SetOffset(offset);
}
