#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Sequence.h"

// Writes save and settings files, retrying while a file is busy.
class FileTools {
 public:
  // Done when the call returns, unless the file is busy: then it is tried again at the end of the next frames. A file
  // that can't be written keeps what it held, and the log says so.
  static void SaveSecure(const std::string& path, std::string encryptedData);
  // At the end of each write: the path, and whether the file was written.
  static inline engine::Event<const std::string&, bool> OnWritten;
  // What the file holds, or will hold once the writes that wait for it are done.
  static std::optional<std::string> ReadNewest(const std::string& path);

  // Both throw if something can't be copied. A file is replaced whole or not at all.
  static void CopyFile(const std::string& source, const std::string& destination, bool overwrite);
  static void DirectoryCopy(const std::string& sourceDirName, const std::string& destDirName, bool copySubDirs,
                            bool overwrite);

 private:
  static constexpr int TICKS_TIMEOUT = 180;  // attempts in all, one a frame

  static engine::Sequence SaveSecureCorutine(std::string path, std::string encryptedData);
  static bool Lock(const std::string& path);

  static inline std::vector<std::string> lockedFiles;  // paths with a write under way; later writes to them wait
  static inline std::map<std::string, std::string> _waitingTexts;  // the newest for each path
};
