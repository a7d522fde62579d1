#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/content/Scenes.h"
#include "engine/scene/Sequence.h"

enum class LevelStatus { Unloaded, Unloading, Loaded, Loading, Activated, Activating, Deactivated, Deactivating };

// One section of a level: a scene beside the others. A loaded one that is not activated keeps its objects switched off.
class LevelScene : public engine::Referable {
 public:
  LevelScene(std::string sceneName, std::string section)
      : SceneName(std::move(sceneName)), Section(std::move(section)) {}

  const std::string SceneName;
  const std::string Section;
  engine::Ref<engine::Scene> Scene;
  LevelStatus CurrentStatus = LevelStatus::Unloaded;
  bool InOperation = false;  // unused so far

  engine::Sequence Load();
  engine::Sequence Activate();
  void DeActivate();
  engine::Sequence Unload();

 private:
  void SwitchRoots(bool on);
  std::shared_ptr<engine::SceneLoad> operation;
};

// A level of the game: up to five scenes that come and go together. Names are district, zone and scene: "D07Z01S04".
class Level : public engine::Referable {
 public:
  static constexpr std::string_view LOGIC_SECTION = "LOGIC", MAIN_SECTION = "MAIN";
  static constexpr std::string_view sections[] = {"LAYOUT", "DECO", "AUDIO", MAIN_SECTION, LOGIC_SECTION};

  Level(std::string name, bool isBundle) : LevelName(std::move(name)), IsBundle(isBundle) {}

  const std::string LevelName;
  const bool IsBundle;  // has the five sections; otherwise it is one scene, named like the level
  LevelStatus CurrentStatus = LevelStatus::Unloaded;

  std::string ZoneName() const { return LevelName.substr(0, 6); }

  // Load leaves every section but LOGIC in memory, switched off. Activate loads LOGIC and switches all on. DeActivate
  // unloads LOGIC and switches the others off. If a section fails to load, the whole level is unloaded.
  engine::Sequence Load(bool streaming);
  engine::Sequence Activate();
  engine::Sequence DeActivate();
  engine::Sequence UnLoad();

  void ReadAhead() const;  // the files that Activate still needs

  LevelScene* GetLogicScene();

 private:
  LevelScene& AddSection(std::string_view section, std::string sceneName);
  engine::Sequence GiveUp();

  std::vector<std::unique_ptr<LevelScene>> scenes;  // in the order of the sections
};
