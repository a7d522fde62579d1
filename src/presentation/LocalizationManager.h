#pragma once
#include "core/GameSystem.h"
#include "engine/content/Assets.h"

// How the letters of one language stand.
class LocalizationSpacingData : public engine::DataAsset {
  DESCRIBED(LocalizationSpacingData, engine::DataAsset)
  std::string Language;
  int extraSpacing = 0, extraAfterSpacing = 0;
  float verticalSpacing = 0;
  bool addCharacterWidth = false;
};

// The languages of texts and voices.
class LocalizationManager : public GameSystem {};
