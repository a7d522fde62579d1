#pragma once
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <span>
#include <string>
#include <vector>

#include "engine/sound/Sounds.h"

// What has been heard since it was made. From the first one on the process plays with a device that is only measured,
// at its full height: no limiter hides what is too loud.
class Hearing {
 public:
  static constexpr float kCeiling = 3;  // dBFS, which a device's limiter takes away unheard

  Hearing() {
    static const bool records = engine::Sounds::Record([](std::span<const float> stereo) {
      for (Hearing* one : All()) one->Hear(stereo);
    });
    if (records) All().push_back(this);
  }
  ~Hearing() { std::erase(All(), this); }
  Hearing(const Hearing&) = delete;
  Hearing& operator=(const Hearing&) = delete;

  float Peak() const { return 20 * std::log10(std::max(_peak, 1e-6f)); }  // dBFS

  // What sounded when the highest peak above the ceiling was heard.
  const std::string& TooLoud() const { return _tooLoud; }

  // Without its pauses, in LUFS as ITU-R BS.1770 counts them; -70 is silence.
  float Loudness() const {
    double gate = std::pow(10, -6.93);
    for (const double share : {0.1, 0.0}) {
      double sum = 0;
      int count = 0;
      for (const double power : _windows)
        if (power > gate) sum += power, ++count;
      if (!count) return -70;
      if (share == 0) return float(-0.691 + 10 * std::log10(sum / count));
      gate = std::max(gate, share * sum / count);
    }
    return -70;
  }

  float LongestSilence() const { return float(_longestSilence) / 10; }  // seconds

  // "music" or "effects" silences the rest; anything else brings it back. For by-hand measurements the environment
  // variable ONLY does.
  static void Only(std::string_view part) {
    for (const char* effects : {"bus:/ALLSFX", "bus:/VO"})
      engine::Sounds::FindBus(effects).SetVolume(part == "music" ? 0 : 1);
    engine::Sounds::FindBus("bus:/MUSIC").SetVolume(part == "effects" ? 0 : 1);
  }
  static void OnlyAsSet() { Only(std::getenv("ONLY") ? std::getenv("ONLY") : ""); }

  // The effects that sound now, without those of menus.
  static std::vector<std::string> Effects() {
    std::vector<std::string> found;
    for (const engine::Bank& bank : engine::Sounds::Banks())
      for (const engine::EventDescription& event : bank.events)
        for (const engine::EventInstance& instance : event.Instances())
          if (event.Path().starts_with("event:/SFX/") && !event.Path().starts_with("event:/SFX/UI/") &&
              instance.State() == engine::PlaybackState::PLAYING)
            found.push_back(event.Path());
    return found;
  }

 private:
  // The two filters by which an ear weighs frequencies, at 44,100 Hz.
  struct Filter {
    std::array<double, 5> by;
    std::array<double, 4> past;
    double operator()(double in) {
      const double out = by[0] * in + by[1] * past[0] + by[2] * past[1] - by[3] * past[2] - by[4] * past[3];
      past = {in, past[0], out, past[2]};
      return out;
    }
  };
  static constexpr Filter kHead{
      {1.5308412300503478, -2.6509799951547297, 1.1690790799215869, -1.6636551132560204, 0.7125954280732254}, {}};
  static constexpr Filter kLowCut{{1, -2, 1, -1.9891696736297957, 0.9891990357870394}, {}};
  static constexpr double kSilent = 1e-6;            // -60 LUFS
  static constexpr size_t kStep = 4410, kSteps = 4;  // windows of 0.4 s, ten a second

  static std::vector<Hearing*>& All() {
    static std::vector<Hearing*> all;
    return all;
  }

  static std::string Sounding() {
    std::string all;
    for (const engine::Bank& bank : engine::Sounds::Banks())
      for (const engine::EventDescription& event : bank.events)
        for (const engine::EventInstance& instance : event.Instances())
          if (instance.State() != engine::PlaybackState::STOPPED)
            all += event.Path() + " for " + std::to_string(instance.Milliseconds()) + " ms\n";
    return all;
  }

  void Hear(std::span<const float> stereo) {
    const float before = _peak;
    for (size_t i = 0; i < stereo.size(); ++i) {
      _peak = std::max(_peak, std::abs(stereo[i]));
      const double heard = _lowCut[i % 2](_head[i % 2](stereo[i]));
      _power += heard * heard;
      if (i % 2 == 0 || ++_frames % kStep) continue;
      std::ranges::rotate(_last, _last.begin() + 1);
      _last.back() = std::exchange(_power, 0);
      if (_frames < kStep * kSteps) continue;
      _windows.push_back((_last[0] + _last[1] + _last[2] + _last[3]) / (kStep * kSteps));
      _silence = _windows.back() < kSilent ? _silence + 1 : 0;
      _longestSilence = std::max(_longestSilence, _silence);
    }
    if (_peak > before && Peak() >= kCeiling) _tooLoud = Sounding();
  }

  std::array<Filter, 2> _head{kHead, kHead}, _lowCut{kLowCut, kLowCut};
  std::array<double, kSteps> _last{};
  std::vector<double> _windows;
  double _power = 0;
  size_t _frames = 0;
  int _silence = 0, _longestSilence = 0;  // windows
  float _peak = 0;
  std::string _tooLoud;
};
