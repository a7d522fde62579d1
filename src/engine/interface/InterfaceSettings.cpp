/*
 * Finds sprites by name, with null for an unknown one, and reads the interface settings from the
 * project on the first call of Get.
 */
#include "engine/interface/InterfaceSettings.h"

#include "engine/content/Project.h"

namespace engine {

DESCRIBE(SpriteSheet, FIELDS(sprites))
DESCRIBE(InterfaceSettings, FIELDS(horizontal, vertical, submit, repeatAfter, repeatEvery, dragAfter, keys))

Sprite* SpriteSheet::Find(const std::string& name) const {
  const auto found = sprites.find(name);
  return found == sprites.end() ? nullptr : found->second.Get();
}

const InterfaceSettings& InterfaceSettings::Get() {
  static const InterfaceSettings& settings = *[] {
    // Never deleted, so the reference stays valid until the program ends.
    auto* read = new InterfaceSettings;
    TypeOf<InterfaceSettings>().read(read, Project::Section("interface"));
    return read;
  }();
  return settings;
}

}  // namespace engine
