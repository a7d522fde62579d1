#include "engine/sound/SoundFile.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb/stb_vorbis.h>
#undef STB_VORBIS_HEADER_ONLY

#include <cmath>
#include <condition_variable>
#include <deque>
#include <fstream>
#include <mutex>
#include <thread>

#include "engine/sound/Device.h"

namespace engine {
DESCRIBE(SoundFile)

// Decodes sound files on a thread of its own, one after the other.
class Decoder {
 public:
  static Decoder& Get() {
    static Decoder decoder;
    return decoder;
  }
  ~Decoder() {
    {
      const std::lock_guard lock(_mutex);
      _ending = true;
    }
    _changed.notify_all();
    if (_thread.joinable()) _thread.join();
  }

  void Add(SoundFile& file) {
    const std::lock_guard lock(_mutex);
    if (!_thread.joinable()) _thread = std::thread(&Decoder::Run, this);
    _waiting.push_back(&file);
    _changed.notify_all();
  }
  void Finish() {
    std::unique_lock lock(_mutex);
    _changed.wait(lock, [this] { return _waiting.empty(); });
  }

 private:
  void Run() {
    std::unique_lock lock(_mutex);
    for (;;) {
      _changed.wait(lock, [this] { return _ending || !_waiting.empty(); });
      if (_ending) return;
      SoundFile& file = *_waiting.front();
      lock.unlock();
      file.Decode();
      lock.lock();
      _waiting.pop_front();
      _changed.notify_all();
    }
  }

  std::mutex _mutex;
  std::condition_variable _changed;
  std::deque<SoundFile*> _waiting;  // the first one is being decoded
  std::thread _thread;
  bool _ending = false;
};

void SoundFile::Load() {
  Use();
  if (_wanted || !Device::IsOpen()) return;
  _wanted = true;
  _samples.resize(_frames * _channels);
  Decoder::Get().Add(*this);
}

void SoundFile::FinishLoads() { Decoder::Get().Finish(); }

void SoundFile::Release() {
  if (players || Decoded() < _frames) return Use();  // asks again after the next level
  _samples = std::vector<int16_t>();                 // = {} would keep the memory
  _decoded = 0;
  _wanted = false;
}

// Compression changes the first and last samples a little, so that a loop would click. This bends the last samples
// towards the first one.
static void JoinEnds(int16_t* samples, size_t frames, int channels) {
  constexpr size_t kBend = 200;
  if (frames < 4 * kBend) return;
  for (int channel = 0; channel < channels; ++channel) {
    int16_t* const last = samples + (frames - 1) * channels + channel;
    const float next = *last + (*last - *(last - channels)), gap = samples[channel] - next;
    for (size_t i = 0; i < kBend; ++i) {
      int16_t& sample = *(last - i * channels);
      const float share = 1 - float(i) / kBend;
      sample = int16_t(std::clamp(sample + gap * share * share, -32768.f, 32767.f));
    }
  }
}

void SoundFile::Decode() {
  stb_vorbis* const stream = stb_vorbis_open_filename(_file.c_str(), nullptr, nullptr);
  const size_t step = _rate / 4;
  size_t done = 0;
  while (stream && done < _frames) {
    const size_t wanted = std::min(step, _frames - done);
    const int got = stb_vorbis_get_samples_short_interleaved(stream, _channels, _samples.data() + done * _channels,
                                                             int(wanted * _channels));
    if (got <= 0) break;
    done += got;
    if (done + step < _frames) _decoded.store(done, std::memory_order_release);  // the end only after JoinEnds
  }
  if (stream) stb_vorbis_close(stream);
  JoinEnds(_samples.data(), _frames, _channels);
  _decoded.store(_frames, std::memory_order_release);
}

static uint32_t NumberAt(const std::string& bytes, size_t place) {
  uint32_t number = 0;
  for (size_t i = 4; i--;) number = number << 8 | uint8_t(bytes[place + i]);
  return number;
}

// The last page of an Ogg file holds the number of its frames.
static size_t FramesIn(std::ifstream& stream) {
  constexpr size_t kPageHead = 27, kPlace = 6;  // bytes
  const auto size = size_t(stream.seekg(0, std::ios::end).tellg());
  for (const size_t usualAndLargestPage : {8192, 65307}) {
    std::string end(std::min(size, usualAndLargestPage), 0);
    stream.seekg(std::streamoff(size - end.size())).read(end.data(), std::streamsize(end.size()));
    const size_t page = end.rfind("OggS");
    if (page != end.npos && page + kPageHead <= end.size()) return NumberAt(end, page + kPlace);
  }
  return 0;
}

// Reads the header itself, since all sounds are listed when the game starts, and opening the decoder takes ten times as
// long.
std::unique_ptr<Asset> LoadSoundFile(const std::string& file, const std::string&) {
  constexpr size_t kFormat = 28, kChannels = kFormat + 11, kRate = kFormat + 12;  // bytes
  std::ifstream stream;
  stream.rdbuf()->pubsetbuf(nullptr, 0);  // only the two ends are read, each at once
  stream.open(file, std::ios::binary);
  std::string first(kRate + 4, 0);
  stream.read(first.data(), std::streamsize(first.size()));
  if (!first.starts_with("OggS") || first.compare(kFormat, 7, "\1vorbis") != 0) {
    Error(file + ": is no Ogg Vorbis sound");
    return nullptr;
  }
  auto sound = std::make_unique<SoundFile>();
  sound->_file = file;
  sound->_channels = uint8_t(first[kChannels]);
  sound->_rate = int(NumberAt(first, kRate));
  sound->_frames = FramesIn(stream);
  if (sound->_channels < 1 || sound->_channels > 2 || sound->_rate <= 0 || !sound->_frames) {
    Error(file + ": has no samples, or more than two channels");
    return nullptr;
  }
  return sound;
}
static const AssetFiles files(SoundFile::StaticClass(), "sounds", ".ogg", &LoadSoundFile);

}  // namespace engine
