#pragma once
#include <atomic>
#include <cstdint>
#include <vector>

#include "engine/content/Assets.h"

namespace engine {

// A file of content/sounds. Its length is known at once; its samples are decoded in the background when a device is to
// play them.
class SoundFile : public Asset {
  DESCRIBED(SoundFile, Asset)
  double Seconds() const { return double(_frames) / _rate; }
  size_t Frames() const { return _frames; }  // one for each moment, with a sample for each channel
  int Channels() const { return _channels; }
  int Rate() const { return _rate; }

  void Load();
  size_t Decoded() const { return _decoded.load(std::memory_order_acquire); }  // frames that may be read by now
  const int16_t* At(size_t frame) const { return _samples.data() + frame * _channels; }
  static void FinishLoads();

  int players = 0;  // events that play it; it keeps its samples while there are any
  void Release() override;

 private:
  friend class Decoder;
  friend std::unique_ptr<Asset> LoadSoundFile(const std::string& file, const std::string& path);
  void Decode();

  std::string _file;
  size_t _frames = 0;
  int _channels = 1, _rate = 44100;
  bool _wanted = false;
  std::vector<int16_t> _samples;
  std::atomic<size_t> _decoded = 0;
};

}  // namespace engine
