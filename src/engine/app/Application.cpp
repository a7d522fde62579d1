#include "engine/app/Application.h"

#include <SDL_platform.h>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <optional>
#include <thread>

#include "engine/app/LogFile.h"
#include "engine/classes/ValueType.h"
#include "engine/content/Project.h"
#include "engine/content/Scenes.h"
#include "engine/files/Files.h"
#include "engine/input/PressScript.h"
#include "engine/math/Random.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scripts/ScriptAction.h"
#include "engine/sound/Sounds.h"

namespace engine {

namespace {
constexpr const char* kHelp = R"(Plays the game in a window.

  --unseen               without a window, as fast as it goes; saves nothing, unless the setting DATA names a folder
  --frames N             ends after so many frames
  --presses FILE         presses keys and buttons: "30 press Jump", "45 release Jump", "50 axis Move Horizontal 1",
                         "60 key Escape" (frame first); "90 console kill enemies" hands a line to the console
  --picture FRAME FILE   writes what that frame shows to a PNG file; may be given several times
  --scene NAME           opens this scene of content/scenes instead of the first one
  --seed N               the same chance in every run
  --size WIDTHxHEIGHT    of the window
  --touch                shows the controls for fingers; the mouse is one
  --debug                counts as a debug build: F2 opens the console
  --actions              prints what level scripts can do: the text of docs/actions.md
  --verbose              prints the whole log, not only errors; game.log in the data folder always has it all
)";

std::vector<std::string> arguments;

struct Options {
  bool help = false, unseen = false, verbose = false;
  int frames = -1;
  std::string presses, scene;
  std::multimap<int, std::string> pictures;  // by frame
  glm::ivec2 size{1280, 720};
};

// Ignores unknown arguments, since the game has some of its own.
Options ReadOptions() {
  Options options;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string& argument = arguments[i];
    const auto next = [&]() -> std::string { return i + 1 < arguments.size() ? arguments[++i] : ""; };
    if (argument == "--help") options.help = true;
    if (argument == "--unseen") options.unseen = true;
    if (argument == "--verbose") options.verbose = true;
    if (argument == "--frames") options.frames = std::atoi(next().c_str());
    if (argument == "--presses") options.presses = next();
    if (argument == "--scene") options.scene = next();
    if (argument == "--seed") Random::Seed(std::strtoull(next().c_str(), nullptr, 10));
    if (argument == "--size") std::sscanf(next().c_str(), "%dx%d", &options.size.x, &options.size.y);
    if (argument == "--picture") {
      const int frame = std::atoi(next().c_str());
      options.pictures.emplace(frame, next());
    }
  }
  return options;
}

std::string FromProject(std::string_view key) {
  std::string text;
  TypeOf<std::string>().read(&text, Project::Section(key));
  return text;
}

// An unseen run saves into a temporary folder, unless DATA names one, so that every run starts the same.
class TemporaryData {
 public:
  TemporaryData() {
    if (const char* const set = std::getenv("DATA"); set && *set) return;
    _folder = std::filesystem::temp_directory_path() / ("game-unseen-" + std::to_string(getpid()));
    setenv("DATA", _folder.c_str(), 1);
  }
  ~TemporaryData() {
    std::error_code none;
    if (!_folder.empty()) std::filesystem::remove_all(_folder, none);
  }

 private:
  std::filesystem::path _folder;
};

// Locks the data folder, since two running games would overwrite each other's saves. The system releases the lock when
// the program ends or crashes.
bool FolderIsFree() {
  std::error_code none;
  std::filesystem::create_directories(Files::Folder(), none);
  const int file = open((Files::Folder() + "/running").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644);
  return file < 0 || flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

// Keeps the frame rate at targetFrameRate.
class FrameLimiter {
 public:
  // Waits until the next frame is due, and returns the seconds since the last one.
  float Wait() {
    const std::chrono::duration<double> shortest(1.0 / std::max(Application::targetFrameRate, 1));
    if (!Application::IsLoadingFast())
      std::this_thread::sleep_until(_last + std::chrono::duration_cast<Clock::duration>(shortest));
    const auto now = Clock::now();
    const float seconds = std::chrono::duration<float>(now - std::exchange(_last, now)).count();
    return Application::IsLoadingFast() ? std::max(seconds, Time::kFrame) : seconds;
  }

 private:
  using Clock = std::chrono::steady_clock;
  Clock::time_point _last = Clock::now();
};
}  // namespace

const std::vector<std::string>& Application::Arguments() { return arguments; }

bool Application::OnPhone() {
  const std::string_view platform = SDL_GetPlatform();
  return platform == "Android" || platform == "iOS";
}

bool Application::IsDebugBuild() {
#ifdef NDEBUG
  return std::ranges::count(arguments, "--debug") > 0;
#else
  return true;
#endif
}

// Destroys the levels first, since their objects still call the game's systems, which are kept objects.
void Application::EndWorld() {
  Scenes::UnloadAll();
  _quitting = true;
  Scene::Kept().Clear();
  Frame::RemoveDestroyed();
}

void Application::PlayFrame() {
  static FrameLimiter limiter;
  _paced = true;
  Scenes::budget = IsLoadingFast() ? 0 : Scenes::kBudgetInPlay;
  Frame::Run(limiter.Wait());
}

int Application::Run(int count, char** texts) {
  arguments.assign(texts + 1, texts + count);
  const Options options = ReadOptions();
  if (options.help) {
    std::fputs(kHelp, stdout);
    return 0;
  }
  if (std::ranges::count(arguments, "--actions")) {
    std::fputs(ScriptAction::Catalogue().c_str(), stdout);
    return 0;
  }

  std::optional<TemporaryData> passing;
  if (options.unseen) passing.emplace();
  if (!FolderIsFree()) {
    std::fputs("The game is running already.\n", stderr);
    return 1;
  }
  const LogFile log(Files::Folder() + "/game.log", options.verbose);
  if (options.unseen) {
    Window::SetSize(options.size);
    if (!options.pictures.empty()) Window::OpenOffscreen(options.size);
  } else if (Window::Open(FromProject("title"), options.size) && Window::Handle()) {
    Sounds::OpenDevice();
  } else {
    constexpr const char* kHow = "./play --unseen --frames 600 --picture 599 picture.png";
    std::fprintf(stderr, "There is no display to open a window on. To play unseen: %s\n", kHow);
    return 1;
  }

  PressScript presses;
  if (!options.presses.empty()) presses = PressScript::FromFile(options.presses);
  const auto first = Scenes::Load(options.scene.empty() ? FromProject("opens") : options.scene);

  int saved = 0;
  for (int frame = 0; frame != options.frames && (!_quitRequested || unfinished > 0) && !first->Failed(); ++frame) {
    presses.Play(frame);
    if (options.unseen) {
      Window::SetDrawing(options.pictures.contains(frame));
      Frame::Run();
    } else {
      PlayFrame();
    }
    const auto [from, to] = options.pictures.equal_range(frame);
    for (auto picture = from; picture != to; ++picture) saved += Window::SavePicture(picture->second);
  }
  EndWorld();
  Window::Close();
  return !first->Failed() && saved == int(options.pictures.size()) ? 0 : 1;
}

}  // namespace engine
