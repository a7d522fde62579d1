#pragma once
#include "core/GameSystem.h"
#include "engine/content/Assets.h"
#include "engine/math/Curve.h"

// The prices of the alms box and how the number runs while the player chooses what to give.
class AlmsConfigData : public engine::DataAsset {
  DESCRIBED(AlmsConfigData, engine::DataAsset)
  int Level2PrieDieus = 3, Level3PrieDieus = 5;  // the tiers that raise the altars
  std::string SoundAddedOk, SoundChange, SoundNewTier;
  engine::Curve SoundChangeUpdate;
  float InitialDelay = 1;
  float NumberSpeed = 0;
  int MaxNumber = 0;
  engine::Curve NumberFactorByTime;
  std::vector<int> TearsToUnlock{100, 200, 300, 400, 500, 600, 700};

  std::vector<int> GetTearsList() const;  // the lowest first
};

// What the player gave at the alms box, and what it brings.
class AlmsManager : public GameSystem {};
