#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Sequence.h"

namespace engine {

// A scene that is being loaded or unloaded: co_await load->End(), or poll Done(). Keep the shared_ptr until then.
class SceneLoad : public Referable {
 public:
  SceneLoad();
  ~SceneLoad() override;
  float Progress() const { return _progress; }  // 0.9 while it is held back
  bool Done() const { return _progress >= 1; }  // also if it failed
  bool Failed() const { return _failed; }       // there is no such scene, which is reported
  void Allow() { _heldBack = false; }           // lets a held-back scene be activated
  Scene* Loaded() const { return _failed ? nullptr : _scene.Get(); }

  // Its waiter resumes before the updates of the frame in which the scene is activated.
  auto End() {
    return Condition{[load = Ref<SceneLoad>(this)] { return !load || load->Done(); }, Moment::Load};
  }

 private:
  friend class Scenes;
  struct Work;
  class LoadWork;
  struct UnloadWork;
  static std::shared_ptr<SceneLoad> Start(std::unique_ptr<Work> work);
  static void AdvanceAll();
  static void AbandonAll();

  std::unique_ptr<Work> _work;  // until it is done
  float _progress = 0;
  bool _failed = false, _heldBack = false;
  Ref<Scene> _scene;
};

// Loads scenes from content/scenes by name, spread over several frames so that none of them takes long.
class Scenes {
 public:
  enum class Mode { Single, Add };  // Single: all other scenes are unloaded when it is activated
  static std::shared_ptr<SceneLoad> Load(std::string_view name, Mode mode = Mode::Single, bool holdBack = false);
  static void ReadAhead(std::string_view name);  // its file, on another thread, so that Load finds it read
  static std::shared_ptr<SceneLoad> Unload(std::string_view name);
  static void UnloadAll();  // at once, also scenes that are still loading; only the kept objects stay

  static Scene* Find(std::string_view name);       // a loaded one
  static const std::vector<std::string>& Build();  // every scene of the game, in the order of content/project.json
  static inline Event<Scene&> OnLoaded;            // after its objects began

  // The file of "Street_DECO" is scenes/Street_DECO.json or, if that is not there, scenes/Street/DECO.json.
  static std::string File(std::string_view name);

  // Seconds of each frame that loading may take. 0 loads everything within one frame; unseen runs do so, to be the same
  // each time.
  static inline float budget = 0;
  static constexpr float kBudgetInPlay = 0.002f;  // seconds; drawing without a graphics chip needs most of the rest
};

}  // namespace engine
