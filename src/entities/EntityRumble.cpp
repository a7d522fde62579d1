#include "entities/EntityRumble.h"

#include "core/Core.h"
#include "input/InputManager.h"

DESCRIBE(RumblePreset, FIELDS(Id, RumbleAsset))
DESCRIBE(EntityRumble, FIELDS(RumblePresets) CALLS(UsePreset))

void EntityRumble::UsePreset(const std::string& presetId) {
  const auto found = std::ranges::find(RumblePresets, presetId, &RumblePreset::Id);
  if (found == RumblePresets.end()) return engine::Note("There is no rumble preset " + presetId);
  Core::Input->ApplyRumble(found->RumbleAsset);
}
