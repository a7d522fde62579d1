#pragma once
#include <string>
#include <vector>

#include "engine/classes/Describe.h"

namespace engine {

// The section "sound" of content/project.json: how banks are to be loaded.
struct SoundSettings {
  RECORD(SoundSettings)
  enum class Import { StreamingAssets, AssetBundle };  // as files of content/events, or packed with other things

  Import ImportType = Import::StreamingAssets;
  bool AutomaticEventLoading = false;    // true: the game need not load banks
  bool AutomaticSampleLoading = false;   // with their sounds; else each comes when it is first played
  std::vector<std::string> MasterBanks;  // each has one of the ending ".strings" beside it

  static SoundSettings& Get();
};

}  // namespace engine
