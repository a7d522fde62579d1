#pragma once
#include <algorithm>
#include <array>
#include <cmath>
#include <span>
#include <string>
#include <vector>

// What has been heard since it was made. From the first one on the process plays with a device that is only measured,
// at its full height: no limiter hides what is too loud.
class Hearing {
 public:
  static constexpr float kCeiling = 3;  // dBFS, which a device's limiter takes away unheard

  Hearing();
  ~Hearing();
  Hearing(const Hearing&) = delete;
  Hearing& operator=(const Hearing&) = delete;

  float Peak() const { return 20 * std::log10(std::max(_peak, 1e-6f)); }  // dBFS

  // What sounded when the highest peak above the ceiling was heard.
  const std::string& TooLoud() const { return _tooLoud; }

  // Without its pauses, in LUFS as ITU-R BS.1770 counts them; -70 is silence.
  float Loudness() const;

  float LongestSilence() const { return float(_longestSilence) / 10; }  // seconds

  // "music" or "effects" silences the rest; anything else brings it back. For by-hand measurements the environment
  // variable ONLY does.
  static void Only(std::string_view part);
  static void OnlyAsSet();

  // The effects that sound now, without those of menus.
  static std::vector<std::string> Effects();

 private:
  // The two filters by which an ear weighs frequencies, at 44,100 Hz.
  struct Filter {
    std::array<double, 5> by;
    std::array<double, 4> past;
    double operator()(double in);
  };
  static constexpr Filter kHead{
      {1.5308412300503478, -2.6509799951547297, 1.1690790799215869, -1.6636551132560204, 0.7125954280732254}, {}};
  static constexpr Filter kLowCut{{1, -2, 1, -1.9891696736297957, 0.9891990357870394}, {}};
  static constexpr size_t kSteps = 4;  // a window's

  void Hear(std::span<const float> stereo);

  std::array<Filter, 2> _head{kHead, kHead}, _lowCut{kLowCut, kLowCut};
  std::array<double, kSteps> _last{};
  std::vector<double> _windows;
  double _power = 0;
  size_t _frames = 0;
  int _silence = 0, _longestSilence = 0;  // windows
  float _peak = 0;
  std::string _tooLoud;
};
