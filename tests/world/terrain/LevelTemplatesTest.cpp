// With the game's own templates and scenes.
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <set>

#include "engine/base/Log.h"
#include "engine/content/Assets.h"
#include "engine/content/AuthoredFile.h"
#include "engine/content/Building.h"
#include "engine/content/Scenes.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "world/interactables/Door.h"

using namespace engine;

static std::vector<std::string> mistakes;

class LevelTemplatesTest : public testing::Test {
 protected:
  LevelTemplatesTest() {
    static const bool listens =
        (ListenToLog([](const LogMessage& message) { mistakes.push_back(message.text); }), true);
    EXPECT_TRUE(listens);
    mistakes.clear();
  }
  ~LevelTemplatesTest() override { Frame::RemoveDestroyed(); }
};

static void Finish(Building& building) {
  while (building.MakeNext()) continue;
  while (building.ReadNext()) continue;
}

static Object& Build(const std::string& text) {
  const Json json = Json::parse(text);
  const std::string name = "piece";
  Building building(Scene::Active());
  building.Add(Reader(json, name), name);
  Finish(building);
  return *building.Top();
}

TEST_F(LevelTemplatesTest, GrowsToItsSize) {
  struct Case {
    const char *piece, *size;
    Rect bounds;
  };
  const Case cases[] = {{"ground", "[20, 6]", {{10, -1}, {30, 5}}},
                        {"slope-up", "[8, 4]", {{10, 5}, {18, 9}}},
                        {"slope-down", "[8, 4]", {{10, 1}, {18, 5}}},
                        {"ladder", "[1, 7]", {{9.5f, -1.6875f}, {10.5f, 5}}},
                        {"platform", "[3, 0.25]", {{10, 4.75f}, {13, 5}}}};
  for (const Case& one : cases) {
    Object& piece =
        Build(R"({"like": "level/)" + std::string(one.piece) + R"(", "at": [10, 5], "size": )" + one.size + "}");
    EXPECT_EQ(piece.GetBelow<Collider>()->WorldBounds(), one.bounds) << one.piece;
    const Object* end = piece.Child("right");
    EXPECT_TRUE(!end || end->Position().x == one.bounds.high.x) << one.piece;
  }
  EXPECT_EQ(mistakes, std::vector<std::string>());
}

// Objects and fields are read, but nothing comes to life: a level would start the game.
TEST_F(LevelTemplatesTest, EverySceneOfTheGameIsWrittenWithoutAMistakeAndEveryDoorLeadsToAnother) {
  std::set<std::string> doors, targets, ids;
  for (const std::string& name : Scenes::Build()) {
    const AuthoredFile file(Scenes::File(name));
    ASSERT_TRUE(file) << name;
    Scene& scene = Scene::Prepare(name);
    Building building(scene);
    const Reader top = file.Start(), children = top.At("children", file.json()["children"]);
    building.AddChildren(children);
    Finish(building);
    for (const Object* root : scene.Roots()) {
      for (const Door* door : root->GetAllBelow<Door>(Search::All)) {
        doors.insert(name.substr(0, name.find('_')) + ' ' + door->identificativeName);
        targets.insert(door->targetScene + ' ' + door->targetDoor);
      }
      for (const UniqueId* id : root->GetAllBelow<UniqueId>(Search::All))
        EXPECT_TRUE(ids.insert(id->uniqueId).second) << name << " uses the id \"" << id->uniqueId << "\" again";
      // The other sections stay in memory, where a new game would find it as the last one left it.
      if (const auto* saved = root->GetBelow<PersistentObject>(Search::All); saved && !name.ends_with("_LOGIC"))
        ADD_FAILURE() << name << ": \"" << saved->Host().name << "\" is saved, so it belongs in the LOGIC section";
    }
    scene.Leave();
  }
  EXPECT_EQ(mistakes, std::vector<std::string>());
  EXPECT_EQ(doors, targets);
}
