/*
 * Gets save and settings texts onto the disk even if a file is busy for a while. SaveSecure puts
 * the text into _unwritten and starts a coroutine that tries once a frame, and ReadNewest answers
 * from that list until the write is done. Finish does the same work in a blocking loop. The copy
 * functions work on the disk directly and throw.
 */
#include "persistence/FileTools.h"

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstring>
#include <filesystem>
#include <thread>

#include "core/Core.h"
#include "core/Log.h"
#include "engine/files/Files.h"

namespace fs = std::filesystem;

// Errors that may be gone a frame later.
static bool IsBusy(int error) {
  // Running out of file handles (EMFILE, ENFILE) counts as passing; a full disk (ENOSPC) does not,
  // and ends the attempts at once.
  constexpr int kPassing[] = {EBUSY, EAGAIN, EINTR, ETXTBSY, EMFILE, ENFILE, EIO};
  return std::ranges::find(kPassing, error) != std::end(kPassing);
}

bool FileTools::Lock(const std::string& path) {
  if (std::ranges::find(lockedFiles, path) != lockedFiles.end()) return false;
  lockedFiles.push_back(path);
  return true;
}

void FileTools::SaveSecure(const std::string& path, std::string encryptedData) {
  // A text that was given up has no coroutine left, so the new one takes its place.
  std::erase_if(_unwritten, [&](const auto& older) { return older->givenUp && older->IsAt(path); });
  // Coroutines still waiting for this path get the new text as well, so the order in which they
  // write doesn't matter.
  for (const auto& older : _unwritten)
    if (older->IsAt(path)) older->text = encryptedData;
  _unwritten.push_back(std::make_shared<Unwritten>(path, std::move(encryptedData)));
  Core::Instance()->Start(SaveSecureCorutine(_unwritten.back()));
}

std::optional<std::string> FileTools::ReadNewest(const std::string& path) {
  for (const auto& file : _unwritten)
    if (file->IsAt(path) && !file->done) return file->text;
  return engine::Files::Read(path);
}

bool FileTools::GaveUp(const std::string& path) {
  return std::ranges::any_of(_unwritten, [&](const auto& file) { return file->givenUp && file->IsAt(path); });
}

engine::Sequence FileTools::SaveSecureCorutine(std::shared_ptr<Unwritten> file) {
  bool locked = false;
  // Ticks run from 179 down to 0, which makes 180 tries; frames spent waiting for the lock count,
  // too. Finish and Cancel end the loop from outside by setting done.
  for (int ticks = TICKS_TIMEOUT - 1; !file->done; --ticks) {
    if (!locked) locked = Lock(file->path);
    if (locked) {
      file->done = engine::Files::Write(file->path, file->text);
      if (file->done) break;
      // Copied at once, since the calls that follow may change errno.
      const int error = errno;
      if (!IsBusy(error)) {
        Log::Error("*** CAN'T SAVE FILE " + file->path + "\nException:\n" + std::strerror(error));
        break;
      }
      Log::Raw("-- File is locked is bussy, trying another frame");
    }
    if (ticks == 0) {
      Log::Error("-- Operation Write cancelled, all tries are wasted, file:" + file->path);
      break;
    }
    co_await engine::EndOfFrame();
  }
  // Without the check, a coroutine that never got the lock would release another one's.
  if (locked) std::erase(lockedFiles, file->path);
  file->givenUp = !file->done;
  if (file->done) std::erase(_unwritten, file);
  OnWritten(file->path, file->done);
}

void FileTools::Finish(float seconds) {
  using Clock = std::chrono::steady_clock;
  constexpr std::chrono::milliseconds kBetweenAttempts(16);
  const auto end = Clock::now() + std::chrono::duration<float>(seconds);
  for (bool busy = true; busy;) {
    busy = false;
    // Goes through a copy, so that a handler of OnWritten may start another save. Texts given up
    // earlier get a new try here.
    for (const auto& file : std::vector(_unwritten)) {
      if (file->done) continue;
      file->done = engine::Files::Write(file->path, file->text);
      busy |= !file->done && IsBusy(errno);
      if (file->done) OnWritten(file->path, true);
    }
    if (Clock::now() >= end) break;
    if (busy) std::this_thread::sleep_for(kBetweenAttempts);
  }
  std::erase_if(_unwritten, [](const auto& file) { return file->done; });
}

void FileTools::Cancel(const std::string& path) {
  // Marking is enough: ReadNewest skips the entry, and a waiting coroutine removes it at its next
  // turn.
  for (const auto& file : _unwritten)
    if (file->IsAt(path)) file->done = true;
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
  // An existing folder is kept, so files that only the destination has stay there.
  fs::create_directories(destDirName);
  for (const fs::directory_entry& entry : fs::directory_iterator(sourceDirName)) {
    const fs::path copy = destDirName / entry.path().filename();
    if (!entry.is_directory())
      CopyFile(entry.path().string(), copy.string(), overwrite);
    else if (copySubDirs)
      DirectoryCopy(entry.path().string(), copy.string(), copySubDirs, overwrite);
  }
}
