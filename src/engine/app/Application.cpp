#include "engine/app/Application.h"

#include <SDL_messagebox.h>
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
#include <optional>
#include <thread>

#include "engine/app/CommandLine.h"
#include "engine/app/LogFile.h"
#include "engine/classes/ValueType.h"
#include "engine/content/Project.h"
#include "engine/content/Scenes.h"
#include "engine/files/Files.h"
#include "engine/input/Devices.h"
#include "engine/input/PressScript.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scripts/ScriptAction.h"
#include "engine/sound/Device.h"
#include "engine/sound/Sounds.h"
#include "engine/sound/WavFile.h"

namespace engine {

namespace {
std::vector<std::string> arguments;

std::string FromProject(std::string_view key) {
  std::string text;
  TypeOf<std::string>().read(&text, Project::Section(key));
  return text;
}

// An unseen run saves into a new temporary folder, unless DATA names one, so that every run starts the same.
class TemporaryData {
 public:
  TemporaryData() {
    if (const char* const set = std::getenv("DATA"); set && *set) return;
    std::string path = (std::filesystem::temp_directory_path() / "game-unseen-XXXXXX").string();
    if (mkdtemp(path.data())) _folder = path;
    setenv("DATA", path.c_str(), 1);  // never the player's own folder, even if this one can't be made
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

// Keeps the frame rate at targetFrameRate. A display that isn't faster does so itself with vertical sync: frames may
// then start a little earlier, since one that starts late misses a refresh.
class FrameLimiter {
 public:
  // Waits until the next frame is due, and returns the seconds since the last one.
  float Wait() {
    const int rate = std::max(Application::targetFrameRate, 1);
    const bool displayWaits = Window::VerticalSync() && Window::CurrentResolution().rate <= rate;
    const std::chrono::duration<double> shortest(1.0 / rate - (displayWaits ? 0.001 : 0));
    // Counted from when the last one was due, so that wakings which are slightly late don't add up.
    const auto next = _due + std::chrono::duration_cast<Clock::duration>(shortest);
    _due = Application::IsLoadingFast() ? Clock::now() : std::max(next, Clock::now());
    std::this_thread::sleep_until(_due);
    const auto now = Clock::now();
    const float seconds = std::chrono::duration<float>(now - std::exchange(_last, now)).count();
    return Application::IsLoadingFast() ? std::max(seconds, Time::kFrame) : seconds;
  }

 private:
  using Clock = std::chrono::steady_clock;
  Clock::time_point _last = Clock::now(), _due = _last;
};
}  // namespace

std::vector<std::string>& Application::Arguments() { return arguments; }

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

// Pauses the game while its window is minimised or the player uses another one.
static void Rest() {
  Device::SetPaused(true);
  while (Devices::WindowIsLeft()) {
    Devices::AwaitEvent();
    Frame::Draw();  // the window may have been covered, or have another size
  }
  Device::SetPaused(false);
}

void Application::PlayFrame() {
  static FrameLimiter limiter;
  if (Devices::WindowIsLeft()) {
    Rest();
    limiter = {};
  }
  _paced = true;
  Scenes::budget = IsLoadingFast() ? 0 : Scenes::kBudgetInPlay;
  Frame::Run(limiter.Wait());
}

int Application::Run(int count, char** texts) {
  arguments.assign(texts + 1, texts + count);
  const CommandLine options(arguments);
  if (!options.mistake.empty()) {
    std::fprintf(stderr, "%s\n", options.mistake.c_str());
    return 1;
  }
  if (options.help) {
    std::fputs(CommandLine::kHelp, stdout);
    return 0;
  }
  if (options.actions) {
    std::fputs(ScriptAction::Catalogue().c_str(), stdout);
    return 0;
  }

  std::optional<TemporaryData> passing;
  if (options.unseen) passing.emplace();
  if (!FolderIsFree()) {
    constexpr const char* kWhy = "The game is running already.";
    std::fprintf(stderr, "%s\n", kWhy);
    if (!options.unseen)  // a player who starts it from an icon sees no terminal
      SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, FromProject("title").c_str(), kWhy, nullptr);
    return 1;
  }
  const LogFile log(Files::Folder() + "/game.log", options.verbose);
  if (const std::string problem = Files::FolderProblem(); !problem.empty()) Error(problem);
  if (options.unseen) {
    Window::SetSize(options.size);
    if (!options.pictures.empty()) Window::OpenOffscreen(options.size);
    if (!options.sound.empty() && !Sounds::Record(WavFile(options.sound))) return 1;
  } else if (Window::Open(FromProject("title"), options.size) && Window::Handle()) {
    Sounds::OpenDevice();
  } else {
    constexpr const char* kHow = "./play --unseen --frames 600 --picture 599 picture.png";
    const std::string why = Window::Problem().empty() ? "no display" : Window::Problem();
    std::fprintf(stderr, "The game can't open a window: %s. To play unseen: %s\n", why.c_str(), kHow);
    return 1;
  }

  PressScript presses;
  if (!options.presses.empty()) presses = PressScript::FromFile(options.presses);
  const auto first = Scenes::Load(options.scene.empty() ? FromProject("opens") : options.scene);

  int saved = 0;
  for (int frame = 0; frame != options.frames && !_quitRequested && !first->Failed(); ++frame) {
    presses.Play(frame);
    if (options.unseen) {
      // water mirrors the frame before
      Window::SetDrawing(options.pictures.contains(frame) || options.pictures.contains(frame + 1));
      Frame::Run();
    } else {
      PlayFrame();
    }
    const auto [from, to] = options.pictures.equal_range(frame);
    for (auto picture = from; picture != to; ++picture) saved += Window::SavePicture(picture->second);
  }
  for (const std::string& line : PressScript::linesForConsole) Error("no player has come for \"console " + line + '"');
  EndWorld();
  Window::Close();
  return !first->Failed() && saved == int(options.pictures.size()) ? 0 : 1;
}

}  // namespace engine
