#include "persistence/FileTools.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>

#include "core/Core.h"
#include "core/Log.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"

namespace fs = std::filesystem;

// Errors that may be gone a frame later.
static bool IsBusy(int error) {
  constexpr int kPassing[] = {EBUSY, EAGAIN, EINTR, ETXTBSY, EMFILE, ENFILE, EIO};
  return std::ranges::find(kPassing, error) != std::end(kPassing);
}

bool FileTools::Lock(const std::string& path) {
  if (std::ranges::find(lockedFiles, path) != lockedFiles.end()) return false;
  lockedFiles.push_back(path);
  return true;
}

void FileTools::SaveSecure(const std::string& path, std::string encryptedData) {
  _waitingTexts[path] = encryptedData;
  Core::Instance()->Start(SaveSecureCorutine(path, std::move(encryptedData)));
}

std::optional<std::string> FileTools::ReadNewest(const std::string& path) {
  const auto waiting = _waitingTexts.find(path);
  return waiting != _waitingTexts.end() ? waiting->second : engine::Files::Read(path);
}

engine::Sequence FileTools::SaveSecureCorutine(std::string path, std::string encryptedData) {
  bool locked = false, written = false;
  ++engine::Application::unfinished;
  for (int ticks = TICKS_TIMEOUT - 1;; --ticks) {
    if (!locked) locked = Lock(path);
    if (locked) {
      written = engine::Files::Write(path, encryptedData);
      if (written) break;
      const int error = errno;
      if (!IsBusy(error)) {
        Log::Error("*** CAN'T SAVE FILE " + path + "\nException:\n" + std::strerror(error));
        break;
      }
      Log::Raw("-- File is locked is bussy, trying another frame");
    }
    if (ticks == 0) {
      Log::Error("-- Operation Write cancelled, all tries are wasted, file:" + path);
      break;
    }
    co_await engine::EndOfFrame();
  }
  --engine::Application::unfinished;
  if (locked) std::erase(lockedFiles, path);
  if (const auto newest = _waitingTexts.find(path); newest != _waitingTexts.end() && newest->second == encryptedData)
    _waitingTexts.erase(newest);
  OnWritten(path, written);
}

void FileTools::CopyFile(const std::string& source, const std::string& destination, bool overwrite) {
  if (!overwrite && engine::Files::Exists(destination)) throw std::runtime_error(destination + " already exists");
  const std::optional<std::string> text = engine::Files::Read(source);
  if (!text) throw std::runtime_error(source + " can't be read");
  if (!engine::Files::Write(destination, *text)) throw std::runtime_error(destination + " can't be written");
}

void FileTools::DirectoryCopy(const std::string& sourceDirName, const std::string& destDirName, bool copySubDirs,
                              bool overwrite) {
  if (!fs::is_directory(sourceDirName))
    throw std::runtime_error("Source directory does not exist or could not be found: " + sourceDirName);
  fs::create_directories(destDirName);
  for (const fs::directory_entry& entry : fs::directory_iterator(sourceDirName)) {
    const fs::path copy = destDirName / entry.path().filename();
    if (!entry.is_directory())
      CopyFile(entry.path().string(), copy.string(), overwrite);
    else if (copySubDirs)
      DirectoryCopy(entry.path().string(), copy.string(), copySubDirs, overwrite);
  }
}
