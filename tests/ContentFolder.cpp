#include "ContentFolder.h"

#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <utility>

#include "engine/base/Log.h"

namespace fs = std::filesystem;

static std::vector<std::string> logged;

namespace {
struct Folder {
  fs::path top = fs::temp_directory_path() / ("content-test-" + std::to_string(getpid()));
  Folder() {
    setenv("CONTENT", top.c_str(), 1);
    fs::remove_all(top);  // a run that crashed may have had the same process id
    fs::create_directories(top / "content");
    std::ofstream(top / "content/project.json") << R"({
      "layers": {"Default": ["Default", "Floor"], "Floor": [], "Enemy": "Floor"},
      "tags": ["Pilgrim", "Lamp"],
      "scenes": ["Street", "Cellar"]
    })";
    // Where costs are measured, kept lines would count as the game's allocations.
    engine::ListenToLog([measured = std::getenv("COSTS")](const engine::LogMessage& message) {
      if (!measured) logged.push_back(message.text);
    });
  }
  ~Folder() { fs::remove_all(top); }

  static const Folder& Get() {
    static const Folder folder;
    return folder;
  }
};
}  // namespace

// Links what the game has in a folder. Folders of the same name that are there already stay the test's own.
static void LinkAll(const fs::path& game, const fs::path& own) {
  for (const auto& entry : fs::directory_iterator(game)) {
    const fs::path link = own / entry.path().filename();
    if (fs::is_directory(link))
      LinkAll(entry.path(), link);
    else if (!fs::exists(link))
      fs::create_symlink(entry.path(), link);
  }
}

// Puts a folder of the test's own in place of a link to the game's, so that nothing is ever written to the game's.
static void MakeOwn(const fs::path& folder) {
  if (folder == Folder::Get().top) return;
  MakeOwn(folder.parent_path());
  if (!fs::is_symlink(folder)) return void(fs::create_directory(folder));
  const fs::path game = fs::read_symlink(folder);
  fs::remove(folder);
  fs::create_directory(folder);
  LinkAll(game, folder);
}

void ContentFolder::Write(const std::string& file, const std::string& text) {
  const fs::path path = Folder::Get().top / "content" / file;
  MakeOwn(path.parent_path());
  fs::remove(path);  // it may be a link to the game's own
  std::ofstream(path) << text;
}

void ContentFolder::LinkGame() {
  const fs::path own = Folder::Get().top / "content";
  // The console's exporters write below these, and begin without any maps.
  for (const char* folder : {"data", "pictures", "texts"}) fs::create_directories(own / folder);
  LinkAll(fs::current_path() / "content", own);
  for (const fs::path& maps : {own / "data/Maps", own / "pictures/Maps"}) {
    if (fs::is_symlink(maps)) fs::remove(maps);
    fs::create_directory(maps);
  }
}

std::vector<std::string> ContentFolder::TakeLog() { return std::exchange(logged, {}); }
