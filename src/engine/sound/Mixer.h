#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace engine {

struct BusState {
  std::string path;
  BusState* parent = nullptr;
  float volume = 1;
  float quiet = 1;  // what running snapshots leave of it
  float echo = 0;   // and how much of it the room gives back
  bool paused = false;
  float heard = 1;  // with all that it lies within
  bool halted = false;

  bool Within(const BusState& outer) const { return this == &outer || (parent && parent->Within(outer)); }
};

// All buses. They stay for good, so that their volumes outlive the banks.
class Mixer {
 public:
  static BusState& Take(std::string_view path);  // and what it lies within
  static BusState* Find(std::string_view path);
  static std::span<const std::unique_ptr<BusState>> All();  // each after the one that it lies within
  static void Update();
};

}  // namespace engine
