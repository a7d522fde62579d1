/*
 * Streams stereo float samples into a WAV file and rewrites the header after each block, so that
 * its lengths match the samples written so far.
 */
#include "engine/sound/WavFile.h"

#include <bit>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/sound/Device.h"

namespace engine {

static_assert(std::endian::native == std::endian::little, "the format is little-endian");

struct WavHeader {
  char riff[4] = {'R', 'I', 'F', 'F'};
  uint32_t bytesAfter = 0;
  char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
  uint32_t formatBytes = 16;
  uint16_t format = 3, channels = 2;  // samples are floats, so they may exceed full scale
  uint32_t rate = Device::kRate, bytesPerSecond = Device::kRate * 8;
  uint16_t frameBytes = 8, bits = 32;
  char data[4] = {'d', 'a', 't', 'a'};
  uint32_t bytes = 0;
};
static_assert(sizeof(WavHeader) == 44);

WavFile::WavFile(const std::string& path) : _file(std::make_shared<std::ofstream>(path, std::ios::binary)) {
  if (!*_file) Error(path + ": can't be written");
  // An empty block puts the header down at once, with a data length of 0.
  operator()({});
}

void WavFile::operator()(std::span<const float> stereo) {
  WavHeader header;
  // The previous call ended just behind the header, so the end of the samples has to be sought
  // again.
  _file->seekp(std::streamoff(sizeof header + _bytes));
  _file->write(reinterpret_cast<const char*>(stereo.data()), std::streamsize(stereo.size_bytes()));
  _bytes += uint32_t(stereo.size_bytes());
  header.bytes = _bytes;
  // Leaves out the first 8 bytes, the tag and this length itself: 800 bytes of samples give 800 +
  // 44 - 8 = 836.
  header.bytesAfter = _bytes + sizeof header - 8;
  _file->seekp(0);
  _file->write(reinterpret_cast<const char*>(&header), sizeof header);
}

}  // namespace engine
