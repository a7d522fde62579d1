/*
 * Carries out sign-in, saved games and achievements on plain files in one folder. Each request is
 * queued by Later and run by Answer in the Loads stage, in the order of the calls, with either a
 * refusal or Success as its argument. A saved game is one file, a line of JSON followed by its
 * data. Commit compares the caller's version with the one on disk and puts a late one into a
 * second file, which Resolve settles at the next Open. Saved games and achievements are read from
 * disk for each request, so changes by another device are seen.
 */
#include "engine/stores/LocalStore.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/classes/Describe.h"
#include "engine/files/Files.h"
#include "engine/files/StoredJson.h"
#include "engine/scene/Frame.h"

namespace engine {
namespace fs = std::filesystem;

// ---- which one is in use

static std::unique_ptr<Store>& InUse() {
  // STORE is read at the first call, even if that call comes from Use, which then replaces the
  // result.
  static std::unique_ptr<Store> store = [] {
    const char* const folder = std::getenv("STORE");
    return std::make_unique<LocalStore>(folder ? folder : "");
  }();
  return store;
}
Store& Store::Current() { return *InUse(); }
void Store::Use(std::unique_ptr<Store> store) { InUse() = store ? std::move(store) : std::make_unique<LocalStore>(); }

// ---- requests are carried out, and answered, in the next frame

static std::vector<std::function<void()>> requests;

static void Answer() {
  // The queue is emptied before the loop. A request made from within a callback therefore goes
  // into a fresh vector and waits for the next Answer, instead of growing the one being walked.
  for (const auto& request : std::exchange(requests, {})) Guarded("store", request);
}
static const StageCallback update(Stage::Loads, &Answer);

void LocalStore::Later(std::function<void(StoreStatus refusal)> request) {
  requests.push_back([self = Ref<LocalStore>(this), request = std::move(request)] {
    // The requests use the store through a bare this, so they must not run once it is gone. They
    // are dropped then, and their callbacks are not called.
    if (!self) return;
    // This comes first, so a failure set by hand hides a missing folder or sign-in.
    if (self->failure != StoreStatus::Success) return request(self->failure);
    request(self->_folder.empty() ? StoreStatus::NotAvailable
            : self->_signedIn     ? StoreStatus::Success
                                  : StoreStatus::AuthenticationError);
  });
}

void LocalStore::SignIn(Callback<StoreStatus> done) {
  Later([this, done](StoreStatus refusal) {
    // Before the first sign-in the refusal is AuthenticationError, which must not stop this one
    // request. The failure field is tested separately because it may hold that same status.
    if (refusal == StoreStatus::NotAvailable || failure != StoreStatus::Success) return done(refusal);
    std::error_code error;
    fs::create_directories(_folder, error);
    // A folder that exists already is no error, so signing in again succeeds.
    _signedIn = !error;
    done(error ? StoreStatus::InternalError : StoreStatus::Success);
  });
}

// A name becomes part of a path. Without separators, colons and a leading dot it can't lead out of
// the folder, as ".." would. The longest has 99 bytes.
static bool IsName(std::string_view name) {
  return !name.empty() && name.size() < 100 && name.front() != '.' && name.find_first_of("/\\:") == name.npos;
}

// ---- saved games: a line that describes it, then its data

struct SavedGameLine {
  RECORD(SavedGameLine)
  std::string description;
  // A double holds whole seconds exactly up to 2^53, so the time survives being saved and loaded.
  double secondsPlayed = 0, modified = 0;
  int version = 0;
};
DESCRIBE(SavedGameLine, FIELDS(description, secondsPlayed, modified, version))
DESCRIBE(AchievementProgress, FIELDS(steps, unlocked))

std::string LocalStore::FileOf(const std::string& name, const char* ending) const {
  return _folder + '/' + name + ending;
}

// Gives nothing if the file is missing, has no line break or doesn't begin with a JSON object.
// Callers treat all of these as a game that isn't there.
std::optional<LocalStore::Kept> LocalStore::Load(const std::string& file) {
  const std::optional<std::string> text = Files::Read(file);
  const size_t end = text ? text->find('\n') : std::string::npos;
  if (end == std::string::npos) return {};
  const Json json = ParseJsonOrNull(std::string_view(*text).substr(0, end));
  if (!json.is_object()) return {};
  SavedGameLine line;
  ReadRecord(&line, SavedGameLine::StaticClass(), Reader(json, file));
  // The line doesn't hold the name, so it is taken from the file: "slot.1.game" gives "slot.1".
  return Kept{
      {fs::path(file).stem().string(), line.description, line.secondsPlayed, int64_t(line.modified), line.version},
      text->substr(end + 1)};
}

bool LocalStore::Save(const std::string& file, const Kept& kept) {
  const SavedGameLine line{kept.game.description, kept.game.secondsPlayed, double(kept.game.modified),
                           kept.game.version};
  Json json;
  WriteRecord(&line, SavedGameLine::StaticClass(), json);
  // Without an indent, dump() stays on one line and escapes line breaks in the description. The
  // first '\n' thus ends the JSON, and the data may hold any bytes.
  return Files::Write(file, json.dump() + '\n' + kept.data);
}

static constexpr const char* kGame = ".game";
static constexpr const char* kUnmerged = ".unmerged";  // committed to a version that was no longer the last
static constexpr const char* kCover = ".png";

StoreStatus LocalStore::Resolve(Kept& original, const Callback<SavedGameConflict&>& decide) const {
  const std::string other = FileOf(original.game.name, kUnmerged);
  const std::optional<Kept> unmerged = Load(other);
  if (!unmerged) return StoreStatus::Success;
  SavedGameConflict conflict{original.game, unmerged->game, original.data, unmerged->data, {}};
  // Without a callback, equal playing times keep the original.
  if (decide)
    decide(conflict);
  else
    conflict.Choose(unmerged->game.secondsPlayed > original.game.secondsPlayed ? unmerged->game : original.game);
  // Both files stay as they are, so the conflict comes up again at the next Open.
  if (!conflict.chosen) return StoreStatus::InternalError;
  // An unmerged version is stored as a negative number. With 6 on disk and -7 unmerged, last is 7
  // and the result becomes 8, which makes copies of either one outdated.
  const int last = std::max(original.game.version, -unmerged->game.version);
  // The sign tells the two apart, as the original is never below 0. Only the version of the choice
  // counts; other changes to it are not saved.
  if (conflict.chosen->version == unmerged->game.version) original = *unmerged;
  original.game.version = last + 1;
  if (!Save(FileOf(original.game.name, kGame), original)) return StoreStatus::InternalError;
  std::error_code none;
  // Removed only after the result is saved, so a failed write loses neither version.
  fs::remove(other, none);
  return StoreStatus::Success;
}

void LocalStore::Open(std::string name, Callback<SavedGameConflict&> decide, Opened done) {
  Later([=, this](StoreStatus status) {
    // What a name without a file opens as: version 0 and no data. Open writes to disk only when it
    // settles a conflict.
    Kept kept{{name, {}, 0, 0, 0}, {}};
    if (status == StoreStatus::Success && !IsName(name)) status = StoreStatus::BadInputError;
    if (status == StoreStatus::Success) {
      if (std::optional<Kept> found = Load(FileOf(name, kGame))) kept = std::move(*found);
      status = Resolve(kept, decide);
    }
    done(status, kept.game);
  });
}

void LocalStore::Read(const SavedGame& game, Callback<StoreStatus, const std::string&> done) {
  Later([this, name = game.name, done](StoreStatus status) {
    // Stays empty for a game without a file, which is answered with Success and empty data.
    std::optional<Kept> kept;
    if (status == StoreStatus::Success) {
      if (!IsName(name))
        status = StoreStatus::BadInputError;
      else
        kept = Load(FileOf(name, kGame));
    }
    done(status, kept ? kept->data : std::string());
  });
}

void LocalStore::Commit(const SavedGame& game, std::string data, SavedGameUpdate update, Opened done) {
  Later([=, this](StoreStatus status) {
    Kept kept{game, data};
    if (status == StoreStatus::Success && !IsName(game.name)) status = StoreStatus::BadInputError;
    if (status != StoreStatus::Success) return done(status, kept.game);
    const std::optional<Kept> last = Load(FileOf(game.name, kGame));
    const int lastVersion = last ? last->game.version : 0;
    // Two devices open version 5. The first commits and makes 6; the second still says 5, so it is
    // late and is kept as -6 - 1 = -7. The conflicts switch needs a game on disk, so the first
    // Commit of a new name still goes through.
    const bool late = game.version != lastVersion || (conflicts && last);
    kept.game.version = late ? -lastVersion - 1 : lastVersion + 1;
    kept.game.modified = std::chrono::system_clock::to_time_t(std::chrono::system_clock::now());
    if (update.secondsPlayed) kept.game.secondsPlayed = *update.secondsPlayed;
    if (update.description) kept.game.description = *update.description;
    bool written = Save(FileOf(game.name, late ? kUnmerged : kGame), kept);
    if (written && update.cover) written = Files::Write(FileOf(game.name, kCover), *update.cover);
    done(written ? StoreStatus::Success : StoreStatus::InternalError, kept.game);
  });
}

void LocalStore::Delete(const SavedGame& game) {
  Later([this, name = game.name](StoreStatus status) {
    if (status != StoreStatus::Success || !IsName(name)) return;
    std::error_code none;
    // An unmerged file left behind would bring the deleted game back as a conflict when its name
    // is next opened.
    for (const char* ending : {kGame, kUnmerged, kCover}) fs::remove(FileOf(name, ending), none);
  });
}

void LocalStore::List(Listed done) {
  Later([this, done](StoreStatus status) {
    std::vector<SavedGame> games;
    std::error_code none;
    if (status == StoreStatus::Success)
      for (const auto& entry : fs::directory_iterator(_folder, none))
        if (entry.path().extension() == kGame)
          if (const std::optional<Kept> kept = Load(entry.path().string())) games.push_back(kept->game);
    // A directory is walked in no particular order.
    std::ranges::sort(games, {}, &SavedGame::name);
    done(status, games);
  });
}

// ---- achievements

LocalStore::Achievements LocalStore::LoadAchievements() const {
  Achievements achievements;
  const std::string file = _folder + "/achievements.json";
  const Json json = ParseJsonOrNull(Files::Read(file).value_or("{}"));
  TypeOf<Achievements>().read(&achievements, Reader(json, file));
  return achievements;
}

void LocalStore::Change(std::string achievement, int steps, bool unlock, Callback<StoreStatus> done) {
  Later([=, this](StoreStatus status) {
    if (status == StoreStatus::Success) {
      Achievements achievements = LoadAchievements();
      // An achievement not seen before starts here with 0 steps and locked; its name isn't checked
      // against a list.
      AchievementProgress& progress = achievements[achievement];
      progress.steps += steps;
      // Only ever sets the flag, so Increment, which passes false, can't lock an achievement
      // again.
      progress.unlocked |= unlock;
      Json json;
      TypeOf<Achievements>().write(&achievements, json);
      if (!Files::Write(_folder + "/achievements.json", json.dump(1))) status = StoreStatus::InternalError;
    }
    done(status);
  });
}

void LocalStore::Unlock(std::string achievement, Callback<StoreStatus> done) {
  Change(std::move(achievement), 0, true, done);
}
void LocalStore::Increment(std::string achievement, int steps, Callback<StoreStatus> done) {
  Change(std::move(achievement), steps, false, done);
}
void LocalStore::ListAchievements(Callback<StoreStatus, const Achievements&> done) {
  Later([this, done](StoreStatus status) {
    done(status, status == StoreStatus::Success ? LoadAchievements() : Achievements());
  });
}

}  // namespace engine
