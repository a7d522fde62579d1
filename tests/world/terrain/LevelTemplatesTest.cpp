// With the game's own templates.
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/content/Assets.h"
#include "engine/content/ObjectBuilder.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"

using namespace engine;

// Collects what is logged while a template is built. The listener and the tests share it, so it is
// emptied before each test.
static std::vector<std::string> mistakes;

class LevelTemplatesTest : public testing::Test {
 protected:
  // The static makes the listener register once per program, however many fixtures are built.
  LevelTemplatesTest() {
    static const bool listens =
        (ListenToLog([](const LogMessage& message) { mistakes.push_back(message.text); }), true);
    EXPECT_TRUE(listens);
    mistakes.clear();
  }
  ~LevelTemplatesTest() override { Frame::RemoveDestroyed(); }
};

// Making comes before reading, so an object can refer to one that is listed after it.
static void Finish(ObjectBuilder& builder) {
  while (builder.MakeNext()) continue;
  while (builder.ReadNext()) continue;
}

static Object& Build(const std::string& text) {
  const Json json = Json::parse(text);
  const std::string name = "piece";
  ObjectBuilder builder(Scene::Active());
  builder.Add(Reader(json, name), name);
  Finish(builder);
  return *builder.Top();
}

TEST_F(LevelTemplatesTest, GrowsToItsSize) {
  struct Case {
    const char *piece, *size;
    Rect bounds;
  };
  // A piece hangs from its place: ground of 20 by 6 at (10, 5) reaches right to 30 and down to -1.
  // Only the upward slope rises above it, from 5 to 9.
  const Case cases[] = {{"ground", "[20, 6]", {{10, -1}, {30, 5}}},
                        {"slope-up", "[8, 4]", {{10, 5}, {18, 9}}},
                        {"slope-down", "[8, 4]", {{10, 1}, {18, 5}}},
                        {"ladder", "[1, 7]", {{9.15f, -1.6875f}, {10.85f, 5}}},
                        {"platform", "[3, 0.25]", {{10, 4.75f}, {13, 5}}}};
  for (const Case& one : cases) {
    Object& piece =
        Build(R"({"like": "level/)" + std::string(one.piece) + R"(", "at": [10, 5], "size": )" + one.size + "}");
    EXPECT_EQ(piece.GetBelow<Collider>()->WorldBounds(), one.bounds) << one.piece;
    // Pieces with a separate right end must move it along with their size; others have no such
    // child.
    const Object* end = piece.Child("right");
    EXPECT_TRUE(!end || end->Position().x == one.bounds.high.x) << one.piece;
  }
  EXPECT_EQ(mistakes, std::vector<std::string>());
}
