/*
 * Reads the project's sound section once, on the first Get, and hands out that same object from
 * then on.
 */
#include "engine/sound/SoundSettings.h"

#include "engine/content/Project.h"

namespace engine {

DESCRIBE(SoundSettings, FIELDS(ImportType, AutomaticEventLoading, AutomaticSampleLoading, MasterBanks))

SoundSettings& SoundSettings::Get() {
  static SoundSettings settings = [] {
    SoundSettings read;
    TypeOf<SoundSettings>().read(&read, Project::Section("sound"));
    return read;
  }();
  return settings;
}

}  // namespace engine
