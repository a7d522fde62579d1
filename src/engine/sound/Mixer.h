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
  float ducking = 1;  // the gain that what sounds now leaves it
  float echo = 0;     // the gain of its reverb, from running snapshots
  bool paused = false;
  float effectiveVolume = 1;       // multiplied with that of its parents
  bool effectivelyPaused = false;  // itself or a parent

  bool Within(const BusState& outer) const { return this == &outer || (parent && parent->Within(outer)); }
};

// All buses. They stay for good, so that their volumes outlive the banks.
class Mixer {
 public:
  static BusState& GetOrCreate(std::string_view path);  // and its parents
  static BusState* Find(std::string_view path);
  static std::span<const std::unique_ptr<BusState>> All();  // parents first
  static void Update();
};

}  // namespace engine
