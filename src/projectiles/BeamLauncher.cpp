/*
 * Builds a beam from a fixed stock of pieces. Begin copies enough of them for the full range. Tick
 * then casts a ray, shows as many as the free length takes and spreads them along it.
 */
#include "projectiles/BeamLauncher.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/content/Copy.h"
#include "engine/physics/Physics.h"

DESCRIBE(BeamLauncher, FIELDS(maxRange, distanceBetweenBodySprites, beamCollisionMask, beamBodyTemplate, endSprite)
                           CALLS(TriggerBeamBodyAnim))

// Halves round to the even number.
int BeamLauncher::PiecesFor(float length) const {
  // At a spacing of 2, a length of 5 gives 2.5 and so 2 pieces, while 7 gives 3.5 and so 4.
  return distanceBetweenBodySprites > 0 ? int(std::nearbyint(length / distanceBetweenBodySprites)) : 0;
}

void BeamLauncher::Begin() {
  if (!beamBodyTemplate) return;
  for (int i = 0; i < PiecesFor(maxRange); ++i) beamParts.push_back(&engine::Copy(*beamBodyTemplate, &Host()));
}

void BeamLauncher::Tick() {
  const engine::Hit wall = engine::Physics::Ray(Position(), Host().Right(), maxRange, beamCollisionMask);
  if (endSprite && wall) endSprite->SetPosition({wall.point, 0});
  if (endSprite) endSprite->SetActive(bool(wall));

  const float length = wall ? wall.distance : maxRange;
  const int shown = PiecesFor(length);
  for (int i = 0; i < int(beamParts.size()); ++i) {
    engine::Object& piece = *beamParts[i];
    piece.SetActive(i < shown);
    if (i >= shown) continue;
    // The gap stretches to fill the length: 2 pieces over a length of 5 stand at 0 and 2.5.
    piece.SetPosition(Position() + Host().Right() * (length * float(i) / float(shown)));
    piece.SetRotation(Host().Rotation());
  }
}

void BeamLauncher::TriggerBeamBodyAnim() {
  for (const auto& piece : beamParts)
    if (auto* animator = piece->GetBelow<engine::Animator>()) animator->SetTrigger("BEAM");
}
