#pragma once
#include "engine/scene/Component.h"

// The layer and the tags by which entities know a deadly trap. Unused so far.
class DeathFall : public engine::Component {
  COMPONENT(DeathFall, engine::Component)
  static constexpr std::string_view TRAP_LAYER = "Trap";
  static constexpr std::string_view SPIKE_TRAP_TAG = "SpikeTrap", ABYSS_TRAP_TAG = "AbyssTrap";
  static constexpr std::string_view UNNAVOIDABLE_TRAP_TAG = "UnnavoidableTrap", HW_TRAP_TAG = "HWTrap";
};
