#pragma once
#include <cstdint>
#include <iosfwd>
#include <memory>
#include <span>
#include <string>

namespace engine {

// Writes what Sounds::Record hands to it. The file can be read at any time, since its length is kept up to date.
class WavFile {
 public:
  explicit WavFile(const std::string& path);
  void operator()(std::span<const float> stereo);

 private:
  std::shared_ptr<std::ofstream> _file;
  uint32_t _bytes = 0;
};

}  // namespace engine
