#pragma once
#include <cstdio>
#include <string>
#include <string_view>

#include "engine/base/Log.h"

namespace engine {

// While it lives, every line of the log goes into a file, which it begins anew. The terminal gets the errors only, or
// all lines if that is asked for.
class LogFile {
 public:
  LogFile(const std::string& path, bool verbose);
  ~LogFile();
  LogFile(const LogFile&) = delete;
  LogFile& operator=(const LogFile&) = delete;

 private:
  void Write(const LogMessage& message);

  std::FILE* _file = nullptr;  // none: the folder can't be written to
  const bool _verbose;
  std::string _line;  // kept, so that a line allocates nothing
};

}  // namespace engine
