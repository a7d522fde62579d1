#include "engine/content/Scenes.h"

#ifdef __linux__
#include <malloc.h>
#endif

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <future>
#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/content/Assets.h"
#include "engine/content/AuthoredFile.h"
#include "engine/content/ObjectBuilder.h"
#include "engine/content/Project.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Roster.h"

namespace engine {

using Clock = std::chrono::steady_clock;
static Clock::time_point deadline;  // the end of this frame's budget

static bool HasTime() { return Scenes::budget <= 0 || Clock::now() < deadline; }

// Loads or unloads one scene over several frames.
struct SceneLoad::Work {
  virtual ~Work() = default;
  virtual bool Advance(SceneLoad& load) = 0;  // while HasTime allows; true once it has finished
};

namespace {
#ifdef M_TRIM_THRESHOLD
// Makes the C library return the memory of unloaded levels to the system. By default it would keep more and more.
const int returnsMemory = mallopt(M_TRIM_THRESHOLD, 4 << 20);
#endif

std::vector<std::shared_ptr<SceneLoad>> working;
std::unordered_map<std::string, std::future<AuthoredFile>> readAhead;  // by scene, until it is loaded

std::future<AuthoredFile> StartReading(const std::string& name) {
  return std::async(std::launch::async, &AuthoredFile::Silent, Scenes::File(name));
}

void RemoveOthers() {
  const Scene* kept = &Scene::Kept();
  std::vector<Scene*> others(Scene::All().begin(), Scene::All().end());
  std::erase(others, kept);
  for (Scene* scene : others) scene->Leave();
  Frame::RemoveDestroyed();  // so that their Gone calls come before the new scene's first calls
}
}  // namespace

class SceneLoad::LoadWork : public Work {
 public:
  LoadWork(std::string name, Scenes::Mode mode) : _name(std::move(name)), _removesOthers(mode == Scenes::Mode::Single) {
    auto ahead = readAhead.extract(_name);
    _reading = ahead ? std::move(ahead.mapped()) : StartReading(_name);
  }

  bool Advance(SceneLoad& load) override {
    if (!_builder) {
      if (Scenes::budget > 0 && _reading.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
      load._failed = !Open();
      if (load._failed) return true;
      load._scene = _scene;
    }
    while (_builder->MakeNext() || _builder->ReadNext()) {
      load._progress = 0.9f * _builder->Progress();
      if (!HasTime()) return false;
    }
    if (load._heldBack) return false;
    // Waking starts in a frame of its own, since the root objects often prepare everything below them in one long call.
    if (!std::exchange(_built, true) && Scenes::budget > 0) return false;
    if (std::exchange(_removesOthers, false)) RemoveOthers();
    return _scene->WakeUp(&HasTime);
  }

 private:
  bool Open() {
    _file.emplace(_reading.get());
    _file->ReportMistakes();
    if (!*_file) {
      Error("the scene \"" + _name + "\" can't be loaded");
      return false;
    }
    _scene = &Scene::Prepare(_name);
    _builder.emplace(*_scene);
    _top = _file->Start();
    if (!_top->json().is_object()) {
      _top->Expected("{ } with children");
      return true;
    }
    for (const auto& [key, json] : _top->json().items()) {
      if (key != "children") {
        _top->At(key, json).Wrong("scenes have nothing but children");
        continue;
      }
      _children = _top->At(key, json);
      _builder->AddChildren(*_children);
    }
    return true;
  }

  const std::string _name;
  bool _removesOthers;
  bool _built = false;
  std::future<AuthoredFile> _reading;
  std::optional<AuthoredFile> _file;
  std::optional<Reader> _top, _children;
  std::optional<ObjectBuilder> _builder;
  Scene* _scene = nullptr;
};

// Finished when the scene is removed, at the end of the frame.
struct SceneLoad::UnloadWork : Work {
  bool Advance(SceneLoad& load) override { return !load._scene; }
};

SceneLoad::SceneLoad() = default;
SceneLoad::~SceneLoad() = default;

void SceneLoad::AdvanceAll() {
  deadline = Clock::now() + std::chrono::microseconds(int64_t(Scenes::budget * 1e6f));
  for (size_t i = 0; i < working.size();) {  // waking objects may load further scenes
    const std::shared_ptr<SceneLoad> kept = working[i];
    SceneLoad& load = *kept;
    if (!load._work->Advance(load)) {
      ++i;
      continue;
    }
    working.erase(working.begin() + i);
    load._work.reset();
    Roster::BeginPending();
    load._progress = 1;
    if (Scene* scene = load.Loaded()) Scenes::OnLoaded(*scene);
  }
}

void SceneLoad::AbandonAll() {
  for (const auto& load : std::exchange(working, {})) {
    const bool coming = dynamic_cast<LoadWork*>(load->_work.get());
    load->_work.reset();  // waits for the thread that reads its file
    if (coming && load->_scene) load->_scene->Leave();
  }
  readAhead.clear();  // the files may have changed by the next load
}

std::shared_ptr<SceneLoad> SceneLoad::Start(std::unique_ptr<Work> work) {
  static const StageCallback update(Stage::Loads, &AdvanceAll);
  const auto load = std::make_shared<SceneLoad>();
  load->_work = std::move(work);
  working.push_back(load);
  return load;
}

std::shared_ptr<SceneLoad> Scenes::Load(std::string_view name, Mode mode, bool holdBack) {
  auto load = SceneLoad::Start(std::make_unique<SceneLoad::LoadWork>(std::string(name), mode));
  load->_heldBack = holdBack;
  return load;
}

void Scenes::ReadAhead(std::string_view name) {
  std::future<AuthoredFile>& reading = readAhead[std::string(name)];
  if (!reading.valid()) reading = StartReading(std::string(name));
}

std::shared_ptr<SceneLoad> Scenes::Unload(std::string_view name) {
  auto load = SceneLoad::Start(std::make_unique<SceneLoad::UnloadWork>());
  load->_scene = Find(name);
  load->_failed = !load->_scene;
  if (load->_failed)
    Error("the scene \"" + std::string(name) + "\" isn't loaded, so it can't leave");
  else
    load->_scene->Leave();
  return load;
}

void Scenes::UnloadAll() {
  SceneLoad::AbandonAll();
  RemoveOthers();
}

Scene* Scenes::Find(std::string_view name) {
  for (Scene* scene : Scene::All())
    if (scene->name == name) return scene;
  return nullptr;
}

std::string Scenes::File(std::string_view name) {
  const std::string alone = Assets::File("scenes", name, ".json");
  const size_t cut = name.find('_');
  if (cut == name.npos || std::filesystem::exists(alone)) return alone;
  std::string inFolder(name);
  inFolder[cut] = '/';
  return Assets::File("scenes", inFolder, ".json");
}

// Only files with names in capitals are scenes. A folder may hold other files beside them.
static std::vector<std::string> ScenesInFolders() {
  namespace fs = std::filesystem;
  std::vector<std::string> names;
  std::error_code none;
  for (const auto& folder : fs::directory_iterator(Assets::File("scenes", "", ""), none))
    for (const auto& file : fs::directory_iterator(folder.path(), none)) {
      const std::string part = file.path().stem().string();
      if (file.path().extension() == ".json" && std::ranges::all_of(part, [](char c) { return c >= 'A' && c <= 'Z'; }))
        names.push_back(folder.path().filename().string() + '_' + part);
    }
  std::ranges::sort(names);
  return names;
}

const std::vector<std::string>& Scenes::Build() {
  static const auto scenes = [] {
    std::vector<std::string> names;
    TypeOf<std::vector<std::string>>().read(&names, Project::Section("scenes"));
    if (std::erase(names, "*"))
      for (std::string& name : ScenesInFolders()) names.push_back(std::move(name));
    return names;
  }();
  return scenes;
}

}  // namespace engine
