/*
 * Frees the player when his feet end up inside this solid box. After a short wait in the scene,
 * each physics step tests a point slightly above his feet and, if the box contains it, teleports
 * him to the exit that WayOut picks.
 */
#include "player/PopZerizazuFromGeo.h"

#include "core/LogicManager.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"

DESCRIBE(PopZerizazuFromGeo)

static engine::LayerMask Solid() {
  static const engine::LayerMask layers = engine::LayerMask::Named("Wall") | engine::LayerMask::Named("Floor");
  return layers;
}

void PopZerizazuFromGeo::Begin() {
  boxCollider = Get<engine::BoxCollider>();
  checkToPopUpZerizazu = boxCollider && Solid().Has(Host().Layer());
}

void PopZerizazuFromGeo::PhysicsStep() {
  if (!checkToPopUpZerizazu || !Core::ready || !Core::Logic->Zerizazu) return;
  if (currentSecondsOnScene < MIN_SECONDS_BEFORE_POPUP) {
    currentSecondsOnScene += engine::Time::delta;
    return;
  }
  Zerizazu& player = *Core::Logic->Zerizazu;
  const glm::vec2 feet = player.Position();
  if (boxCollider->WorldBounds().Contains(feet + glm::vec2(0, V_THRESHOLD_FOR_CHECKING))) player.Teleport(WayOut(feet));
}

// Boxes at least as wide as they are high prefer the way up, higher ones the nearer side; the
// other way is the fallback and isn't probed. In a box of 4 by 1 around (0, 0), a player at x -1
// goes just above 0.5, or just left of -2 if that is blocked.
glm::vec2 PopZerizazuFromGeo::WayOut(glm::vec2 player) const {
  const auto blocked = [](glm::vec2 from, glm::vec2 direction) {
    return bool(engine::Physics::Ray(from, direction, 0.1f, Solid()));
  };
  const glm::vec2 centre = glm::vec2(Position()) + boxCollider->Offset(), half = boxCollider->Size() / 2.f;
  const float side = player.x < centre.x ? -1 : 1;
  const glm::vec2 above{player.x, centre.y + half.y + Y_OFFSET_TO_POP_UP};
  const glm::vec2 beside{centre.x + side * (half.x + X_OFFSET_TO_POP_SIDEWAYS), player.y};
  if (half.x >= half.y) return blocked(above, {0, 1}) ? beside : above;
  return blocked(beside, beside - player) ? above : beside;
}
