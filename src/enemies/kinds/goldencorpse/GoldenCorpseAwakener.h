#pragma once
#include <vector>

#include "engine/scene/Component.h"

class GoldenCorpseBehaviour;

// Wakes the golden corpses of a level one by one, for a level script. `allCorpses` must be filled before its first
// frame: for corpses that come from spawn points, the script calls GetCorpsesInScene and then activates its object.
class GoldenCorpseAwakener : public engine::Component {
  COMPONENT(GoldenCorpseAwakener, engine::Component)
  using Corpses = std::vector<engine::Ref<GoldenCorpseBehaviour>>;

  Corpses allCorpses;  // authored
  Corpses awakenedOnes, asleepOnes;

  void GetCorpsesInScene();
  void AwakenCorpse(GoldenCorpseBehaviour& corpse);
  void BackToSleep(GoldenCorpseBehaviour& corpse);
  void AllBackToSleep();  // they stay in awakenedOnes, so none of them is chosen again
  void AwakenRandomCorpse();
  GoldenCorpseBehaviour* GetRandomAsleepCorpse() const;  // null if none is left

 protected:
  void Begin() override;
};
