#pragma once
#include <vector>

#include "engine/scene/Component.h"

// A wall of flames in an arena moves in its parent's space, so the parent may move too.
namespace FlameWall {
void Raise(engine::Object& wall, float height, float swaySeconds);  // and sways up there until it is lowered
void Lower(engine::Object& wall);                                   // switches off the collider on it or above it
}  // namespace FlameWall

// Sets an arena on fire when its boss, the baby, dies.
class EffectsOnBabyDeath : public engine::Component {
  COMPONENT(EffectsOnBabyDeath, engine::Component)
  // Authored.
  std::vector<engine::Ref<engine::Object>> flameWalls;  // each has a sprite
  engine::Ref<engine::Object> effectsParent;

  void ActivateEffects();
  void HideFlameWall(engine::Object* flameWall) { FlameWall::Lower(*flameWall); }
};
