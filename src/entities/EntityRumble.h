#pragma once
#include "engine/scene/Component.h"
#include "input/RumbleSystem.h"

struct RumblePreset {
  RECORD(RumblePreset)
  std::string Id;
  engine::Ref<RumbleData> RumbleAsset;
};

// An entity's named gamepad rumbles, such as "NormalDamage" and "HardLanding".
class EntityRumble : public engine::Component {
  COMPONENT(EntityRumble, engine::Component)
  std::vector<RumblePreset> RumblePresets;  // authored
  void UsePreset(const std::string& presetId);
};
