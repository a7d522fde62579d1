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

void ContentFolder::Write(const std::string& file, const std::string& text) {
  const fs::path path = Folder::Get().top / "content" / file;
  fs::create_directories(path.parent_path());
  fs::remove(path);  // it may be a link to the game's own
  std::ofstream(path) << text;
}

void ContentFolder::LinkGame() {
  const fs::path game = fs::current_path() / "content", own = Folder::Get().top / "content";
  for (const auto& entry : fs::recursive_directory_iterator(game)) {
    const fs::path link = own / entry.path().lexically_relative(game);
    if (entry.is_directory())
      fs::create_directories(link);
    else if (!fs::exists(link))
      fs::create_symlink(entry.path(), link);
  }
}

std::vector<std::string> ContentFolder::TakeLog() { return std::exchange(logged, {}); }
