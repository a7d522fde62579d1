/*
 * Measures what the game plays. A single recorder, installed with the first Hearing, hands each
 * block of samples to every living instance, which weighs them, adds up their power in overlapping
 * windows and follows the peak and the longest silence. The loudness is worked out from the stored
 * windows when it is asked for.
 */
#include "Hearing.h"

#include <cstdlib>
#include <utility>

#include "engine/sound/Sounds.h"

static constexpr double kSilent = 1e-6;  // -60 LUFS
static constexpr size_t kStep = 4410;    // a window lasts 0.4 s; ten begin in a second

static std::vector<Hearing*>& All() {
  static std::vector<Hearing*> all;
  return all;
}

Hearing::Hearing() {
  // The static installs the recorder once. If that fails, no instance joins the list, and each one
  // reports silence.
  static const bool records = engine::Sounds::Record([](std::span<const float> stereo) {
    for (Hearing* one : All()) one->Hear(stereo);
  });
  if (records) All().push_back(this);
}

Hearing::~Hearing() { std::erase(All(), this); }

float Hearing::Loudness() const {
  // As a loudness this is -0.691 - 69.3, about -70 LUFS.
  double gate = std::pow(10, -6.93);
  // The first round averages what passes the absolute gate and raises the gate to a tenth of that,
  // 10 dB lower; the second averages what passes then. Powers of 1, 1 and 0.01 have a mean of
  // 0.67, so the gate becomes 0.067, and the quiet window drops out.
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

void Hearing::Only(std::string_view part) {
  for (const char* effects : {"bus:/ALLSFX", "bus:/VO"})
    engine::Sounds::FindBus(effects).SetVolume(part == "music" ? 0 : 1);
  engine::Sounds::FindBus("bus:/MUSIC").SetVolume(part == "effects" ? 0 : 1);
}

void Hearing::OnlyAsSet() { Only(std::getenv("ONLY") ? std::getenv("ONLY") : ""); }

std::vector<std::string> Hearing::Effects() {
  std::vector<std::string> found;
  for (const engine::Bank& bank : engine::Sounds::Banks())
    for (const engine::EventDescription& event : bank.events)
      for (const engine::EventInstance& instance : event.Instances())
        if (event.Path().starts_with("event:/SFX/") && !event.Path().starts_with("event:/SFX/UI/") &&
            instance.State() == engine::PlaybackState::PLAYING)
          found.push_back(event.Path());
  return found;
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

double Hearing::Filter::operator()(double in) {
  // The past holds two inputs and then two outputs, newest first, so each channel needs a filter
  // of its own.
  const double out = by[0] * in + by[1] * past[0] + by[2] * past[1] - by[3] * past[2] - by[4] * past[3];
  past = {in, past[0], out, past[2]};
  return out;
}

void Hearing::Hear(std::span<const float> stereo) {
  const float before = _peak;
  for (size_t i = 0; i < stereo.size(); ++i) {
    _peak = std::max(_peak, std::abs(stereo[i]));
    const double heard = _lowCut[i % 2](_head[i % 2](stereo[i]));
    _power += heard * heard;
    // Only a right sample completes a frame, and only each 4410th frame ends a step.
    if (i % 2 == 0 || ++_frames % kStep) continue;
    std::ranges::rotate(_last, _last.begin() + 1);
    _last.back() = std::exchange(_power, 0);
    // Before 17,640 frames the window would still contain the zeros it began with.
    if (_frames < kStep * kSteps) continue;
    _windows.push_back((_last[0] + _last[1] + _last[2] + _last[3]) / (kStep * kSteps));
    _silence = _windows.back() < kSilent ? _silence + 1 : 0;
    _longestSilence = std::max(_longestSilence, _silence);
  }
  // The ceiling of 3 dBFS is a sample of about 1.41.
  if (_peak > before && Peak() >= kCeiling) _tooLoud = Sounding();
}
