#pragma once
#include "GameTest.h"
#include "enemies/framework/Enemy.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "player/Zerizazu.h"
#include "trials/Trial.h"

// A ring between two walls for each template of content/templates/Enemies whose name begins with a capital letter. A
// kind that needs it has a row in content/trials/sparring, named like its template:
//   "harmless": true   it hurts nobody            "immortal": true   it can't be killed
//   "logs": "text"     an error that it logs on purpose
//   "spares": "why"    it doesn't go on striking a player who stands still
//   "spawn": {...}     merged into its spawn point: another place, a configurator, a path
//   "room": {...}      more objects that it needs, by name
class SparringRing : public GameTest, public testing::WithParamInterface<std::string> {
 public:
  static constexpr float kWall = 19;  // where the walls begin, beside the middle
  static std::vector<std::string> Kinds() { return ShippedKinds("Enemies"); }

 protected:
  SparringRing() { Core::Logic->EnemySpawner->Reset(); }  // or whom an earlier test has killed would stay away

  static engine::Json Row() { return RowOf(GetParam()); }
  static std::string Level() { return LevelOf(GetParam()); }
  // Nobody, if the kind is no enemy.
  static engine::Ref<Enemy> MeetAnew() {
    Core::Logic->EnemySpawner->Reset();
    SeedDice();
    Enter(kFirstLevel);
    Enter(Level());
    return engine::Scene::FindAny<EnemySpawnPoint>()->SpawnedEnemy;
  }

 private:
  static engine::Json RowOf(const std::string& kind) { return TrialRow("sparring/" + kind); }
  // In a district without a name, so that no title covers the fight.
  static std::string LevelOf(const std::string& kind) {
    const std::vector<std::string> kinds = Kinds();
    return "D19Z97S" + std::to_string(10 + (std::ranges::find(kinds, kind) - kinds.begin()));
  }
  static bool AddLevels() {
    for (const std::string& kind : Kinds()) {
      const engine::Json row = RowOf(kind);
      engine::Json things = engine::Json::parse(R"({
        "sounds": {"AudioLoader": {"AudioCatalogs": ["FMODCatalogs/Zerizazu"]}},
        "floor": {"like": "level/layout", "children": [{"like": "level/ground", "at": [-20, 0], "size": [40, 6]},
          {"like": "level/ground", "at": [-20, 14], "size": [1, 14]},
          {"like": "level/ground", "at": [19, 14], "size": [1, 14]}]},
        "wall": {"like": "level/backdrop", "at": [-20, 14], "size": [40, 14]},
        "opponent": {"at": [7, 0], "EnemySpawnPoint": {}}})");
      things["opponent"]["EnemySpawnPoint"]["selectedEnemy"] = "Enemies/" + kind;
      things["opponent"].merge_patch(row.value("spawn", engine::Json::object()));
      things.merge_patch(row.value("room", engine::Json::object()));
      AddLevel(LevelOf(kind), things.dump());
    }
    return true;
  }
  static inline const bool levels = AddLevels();
};
