/*
 * Keeps the buses as a tree in one flat list, where parents stand before their children, so that a
 * single pass of Update can hand volume, echo and pause down.
 */
#include "engine/sound/Mixer.h"

#include <algorithm>
#include <vector>

namespace engine {

static std::vector<std::unique_ptr<BusState>> buses;

std::span<const std::unique_ptr<BusState>> Mixer::All() { return buses; }

BusState* Mixer::Find(std::string_view path) {
  for (const auto& bus : buses)
    if (bus->path == path) return bus.get();
  return nullptr;
}

BusState& Mixer::GetOrCreate(std::string_view path) {
  if (BusState* known = Find(path)) return *known;
  constexpr std::string_view kTop = "bus:/";
  BusState* parent = nullptr;
  if (path != kTop) {
    const size_t cut = path.rfind('/');
    // "bus:/ALLSFX/SFX" gets the parent "bus:/ALLSFX", and that one "bus:/".
    parent = &GetOrCreate(cut == path.npos || cut < kTop.size() ? kTop : path.substr(0, cut));
  }
  buses.push_back(std::make_unique<BusState>());
  buses.back()->path = path;
  buses.back()->parent = parent;
  return *buses.back();
}

void Mixer::Update() {
  for (const auto& bus : buses) {
    bus->effectiveVolume = bus->volume * bus->ducking * (bus->parent ? bus->parent->effectiveVolume : 1);
    // This only raises the echo, so a lower one must be set before Update.
    if (bus->parent) bus->echo = std::max(bus->echo, bus->parent->echo);
    bus->effectivelyPaused = bus->paused || (bus->parent && bus->parent->effectivelyPaused);
  }
}

}  // namespace engine
