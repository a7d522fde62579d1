#pragma once
#include <cstddef>
#include <cstdint>

namespace engine {
class SoundFile;

// The audio output device. It is opened only when the game runs in a window.
class Device {
 public:
  static bool Start();
  static bool Open();
  static void SetRoom(float seconds);  // the reverb's decay time
};

// A stream of samples queued on the device. Pieces follow each other without a gap; where one does not go on where the
// last one ended, the two cross over. Use it only while the device is open.
class Strand {
 public:
  Strand() = default;
  Strand(Strand&& other) noexcept;
  Strand& operator=(Strand&& other) noexcept;
  ~Strand() { Stop(); }

  // A first piece fades in unless it begins with an attack.
  void Queue(const SoundFile& file, size_t from, size_t count, bool attack = false);
  // Pan runs from -1, the left, to 1; echo is the share that the room gives back, from what isn't stereo.
  void Play(float gain, float pan, float pitch, float echo);
  void Pause();
  void Cut();  // drops what has not been heard yet
  void Stop();
  void LetEnd();  // the device is a moment behind: what is on its way is still heard
  static void DropEnded();

  double Waiting() const;  // seconds that are queued and not heard yet

 private:
  void Push(const int16_t* samples, size_t frames);
  void DropHeard();
  int State() const;

  unsigned _source = 0;
  const SoundFile* _file = nullptr;  // whose samples were queued last, and up to where
  size_t _frame = 0;
  size_t _queued = 0;  // frames that the source holds
  float _gain = -1, _pan = -2, _pitch = -1, _echo = 0;
};

}  // namespace engine
