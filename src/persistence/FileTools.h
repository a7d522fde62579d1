#pragma once
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Sequence.h"

// Writes save and settings files, retrying while a file is busy.
class FileTools {
 public:
  // Done when the call returns, unless the file is busy: then it is tried again at the end of the next frames. A file
  // that can't be written keeps what it held, and the log says so. The new text is then kept in memory, see ReadNewest.
  static void SaveSecure(const std::string& path, std::string encryptedData);
  // At the end of each write: the path, and whether the file was written.
  static inline engine::Event<const std::string&, bool> OnWritten;
  // What the file holds, or what it should hold if that could not be written yet.
  static std::optional<std::string> ReadNewest(const std::string& path);
  static bool GaveUp(const std::string& path);  // the newest text could not be written, and is kept in memory
  // Tries once more to write what is missing, and waits that long for busy files. For moments after which there may be
  // no further frame.
  static void Finish(float seconds);
  static void Cancel(const std::string& path);  // drops what could not be written to it yet

  // Both throw if something can't be copied. A file is replaced whole or not at all.
  static void CopyFile(const std::string& source, const std::string& destination, bool overwrite);
  static void DirectoryCopy(const std::string& sourceDirName, const std::string& destDirName, bool copySubDirs,
                            bool overwrite);

 private:
  static constexpr int TICKS_TIMEOUT = 180;  // attempts in all, one a frame

  struct Unwritten {
    std::string path, text;
    bool done = false, givenUp = false;
    // Callers differ in how many slashes they put between two folders.
    bool IsAt(const std::string& other) const { return std::filesystem::path(path) == other; }
  };

  static engine::Sequence SaveSecureCorutine(std::shared_ptr<Unwritten> file);
  static bool Lock(const std::string& path);

  static inline std::vector<std::string> lockedFiles;  // paths with a write under way; later writes to them wait
  static inline std::vector<std::shared_ptr<Unwritten>> _unwritten;  // all of one path hold its newest text
};
