/*
 * Clip events that show an effect end in Show, which mirrors the place and the scale with the
 * sprite and takes a copy from that effect's pool. Begin must have run first, as it finds the
 * sprite, loads the templates and prepares the pools. Glints also bring the sprite to the front,
 * while arcs and thrusts turn a size in units into a scale.
 */
#include "enemies/attacks/ClipEffects.h"

#include "camera/CameraManager.h"
#include "core/PoolManager.h"
#include "engine/content/Assets.h"
#include "engine/picture/SpriteRenderer.h"

DESCRIBE(ClipEffects, FIELDS(remains) CALLS(ShowGlint, ShowRedGlint, ShowArc, ShowThrust, ShowSlam, ShowRemains))

void ClipEffects::Begin() {
  constexpr int kAtOnce = 4;
  // In the order of the enum Effect, whose values index both arrays.
  const std::string paths[kCount] = {"effects/glint",        "effects/glint-red", "effects/enemy-arc",
                                     "effects/enemy-thrust", "effects/slam",      remains};
  _sprite = Get<engine::SpriteRenderer>();
  for (int effect = 0; effect < kCount; ++effect) {
    _templates[effect] = engine::Assets::Template(paths[effect]);
    PreparePoolOnce(_templates[effect], kAtOnce);
  }
}

void ClipEffects::Show(Effect effect, glm::vec2 at, glm::vec2 scale) {
  // Facing left, an x of 0.3 becomes -0.3, and the negative scale flips the picture too. Without a
  // sprite the figure counts as facing right.
  const float side = _sprite && _sprite->flipX ? -1 : 1;
  engine::Object* shown = TakeFromPool(_templates[effect], Position() + glm::vec3(at.x * side, at.y, 0));
  if (shown) shown->SetLocalScale({scale.x * side, scale.y, 1});
}

void ClipEffects::Announce(Effect glint, glm::vec2 at) {
  if (_sprite) _sprite->ComeToFront();
  Show(glint, at);
}

void ClipEffects::ShowGlint(float x, float y) { Announce(Glint, {x, y}); }
void ClipEffects::ShowRedGlint(float x, float y) { Announce(RedGlint, {x, y}); }
void ClipEffects::ShowRemains(float x, float y) { Show(Remains, {x, y}); }

void ClipEffects::ShowArc(float x, float y, float radius) {
  // A radius of 1.9 gives a scale of 0.95.
  constexpr float kDrawnRadius = 2;
  Show(Arc, {x, y}, glm::vec2(radius / kDrawnRadius));
}

void ClipEffects::ShowThrust(float x, float y, float length) {
  constexpr float kDrawnLength = 2;
  // Placed by its middle: from x 0.5 with length 3 it is shown at x 2, scaled by 1.5, and so
  // reaches from 0.5 to 3.5.
  Show(Thrust, {x + length / 2, y}, {length / kDrawnLength, 1});
}

void ClipEffects::ShowSlam(float x) {
  Show(Slam, {x, 0});
  // A figure whose sprite is not visible still leaves its dust, but does not shake the camera.
  if (CameraManager::Instance && _sprite && _sprite->Visible()) CameraManager::Instance->RigShake->Shake("HardFall");
}

void ClipEffects::Shake(float seconds, glm::vec2 strength, int vibrato, float smoothness) {
  if (!CameraManager::Instance) return;
  CameraManager::Instance->RigShake->Shake(
      {.seconds = seconds, .strength = strength, .vibrato = vibrato, .randomness = 0.01f, .smoothness = smoothness});
}
