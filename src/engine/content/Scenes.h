#pragma once
#include <span>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Sequence.h"

namespace engine {

// A scene on its way in or out. Await it in a sequence, or ask.
class SceneLoad : public Referable {
 public:
  float Progress() const;  // 0.9 while activation is held back
  bool Done() const;
  bool Failed() const;  // there is no such scene; said in the log
  void Allow();         // lets a held-back scene come to life
  Scene* Loaded() const;
};

// Loads scenes from content/scenes by name, over several frames and without a long one.
class Scenes {
 public:
  enum class Mode { Single, Add };  // Single: all others leave when it comes to life
  static Ref<SceneLoad> Load(std::string_view name, Mode mode = Mode::Single, bool holdBack = false);
  static Ref<SceneLoad> Unload(std::string_view name);

  static Scene* Find(std::string_view name);    // a loaded one
  static std::span<const std::string> Build();  // every scene of the game, in the order of project.json
  static Event<Scene&> OnLoaded;                // after its objects began
};

}  // namespace engine
