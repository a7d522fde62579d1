#pragma once
#include "engine/scene/Component.h"

// Marks where something comes to lie, for those who build levels. It deactivates its object in its first frame, so the
// player never sees it.
class DestinationMarker : public engine::Component {
  COMPONENT(DestinationMarker, engine::Component)

 protected:
  void Tick() override { Host().SetActive(false); }
};
