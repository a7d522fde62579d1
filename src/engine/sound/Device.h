#pragma once
#include <cstddef>
#include <cstdint>

namespace engine {
class SoundFile;

// The audio output device. It is opened only when the game runs in a window or is recorded.
class Device {
 public:
  static constexpr int kRate = 44100;  // of a recording

  static bool Open();
  static bool OpenLoopback();  // plays into Render, and not to the loudspeakers
  static void Render(float* stereo, int frames);
  static bool IsOpen();
  static bool IsLost();   // the sound server has ended, or the headphones were pulled out
  static void Replace();  // opens another one if there is one; no stream may hold samples
  static void SetReverb(float decaySeconds);
  static void SetPaused(bool paused);  // all that sounds stops where it is
};

// A stream of samples queued on the device. What is queued plays without gaps, and is cross-faded where it doesn't
// continue the samples before it. Use it only while the device is open.
class SampleStream {
 public:
  SampleStream() = default;
  SampleStream(SampleStream&& other) noexcept;
  SampleStream& operator=(SampleStream&& other) noexcept;
  ~SampleStream() { Stop(); }

  // The first samples of a stream fade in, unless the sound has an attack that must be kept.
  void Queue(const SoundFile& file, size_t from, size_t count, bool attack = false);
  // The pan is -1 on the left and 1 on the right. Echo is the gain of the reverb; stereo files get none.
  void Play(float gain, float pan, float pitch, float echo);
  void Pause();
  void Flush();  // drops the samples that were queued and not played yet
  void Stop();
  void PlayOut();             // stops it once the queued samples are played; the object can be used again at once
  static void RemoveEnded();  // frees the streams whose PlayOut is over
  static void StopEnding();   // all of them

  double QueuedSeconds() const;  // that are not played yet

 private:
  void Push(const int16_t* samples, size_t frames);
  void UnqueuePlayed();
  int State() const;

  unsigned _source = 0;
  const SoundFile* _file = nullptr;  // whose samples were queued last
  size_t _frame = 0;                 // the one after the last that was queued
  size_t _queued = 0;                // frames that the source holds
  float _gain = -1, _pan = -2, _pitch = -1, _echo = 0;
};

}  // namespace engine
