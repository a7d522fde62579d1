#pragma once
#include <string>
#include <vector>

#include "engine/physics/Physics.h"
#include "engine/scene/Component.h"

struct BossAwarenessArea {
  RECORD(BossAwarenessArea)
  std::string id;
  engine::Ref<engine::Collider> area;
  bool containsPlayer = false;
};

// Tells a boss in which named regions of its arena the player is.
class BossPlayerAwareness : public engine::Component {
  COMPONENT(BossPlayerAwareness, engine::Component)
  // Authored.
  std::vector<BossAwarenessArea> awarenessAreas;
  engine::ContactFilter playerFilter;

  bool AreaContainsPlayer(const std::string& id) const;  // as of its last update; false for an unknown id

 protected:
  void Tick() override;
};
