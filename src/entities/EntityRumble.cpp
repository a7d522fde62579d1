/*
 * Applies the rumble with the given Id, which must occur exactly once: a missing or doubled Id
 * leaves only a note.
 */
#include "entities/EntityRumble.h"

#include "core/Core.h"
#include "input/InputManager.h"

DESCRIBE(RumblePreset, FIELDS(Id, RumbleAsset))
DESCRIBE(EntityRumble, FIELDS(RumblePresets) CALLS(UsePreset))

void EntityRumble::UsePreset(const std::string& presetId) {
  if (std::ranges::count(RumblePresets, presetId, &RumblePreset::Id) != 1)
    return engine::Note("There is not exactly one rumble preset " + presetId);
  Core::Input->ApplyRumble(std::ranges::find(RumblePresets, presetId, &RumblePreset::Id)->RumbleAsset);
}
