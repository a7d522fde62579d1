/*
 * Writes a small figure and its pictures into the content folder once, then gives each test a
 * fresh object that shows it. The tests change single parts of the current pose and compare the
 * bounds of the whole with sums done by hand, at 32 pixels to the unit. Messages collect in the
 * content folder's log, which must be empty at the end, so a test that provokes some has to take
 * them itself.
 */
#include <gtest/gtest.h>

#include "ContentFolder.h"
#include "engine/content/Assets.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"

using namespace engine;

// A trunk of one unit carries an arm, and that a sword.
class FigureTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    Write("project.json", R"({"layers": {"Default": ["Default"]}})");
    // The sword is listed before the arm that carries it, so the order in the file need not follow
    // who carries whom.
    Write("figures/monk.json", R"({"pictures": "monk/", "parts": {
      "sword": {"on": "arm", "at": [1, 0], "pivot": [0, 0.5]},
      "trunk": {"pivot": [0.5, 0]},
      "arm": {"on": "trunk", "at": [0, 1], "picture": ""}}})");
    Write("figures/red-monk.json", R"({"like": "monk", "pictures": "monk-red/"})");
    Draw("monk/trunk", {32, 32});
    Draw("monk/sword", {64, 2});
    Draw("monk/axe", {32, 16});
    Draw("monk-red/sword", {96, 2});
  }
  static void Write(const std::string& file, const std::string& text) { ContentFolder::Write(file, text); }
  static void Draw(const std::string& path, glm::ivec2 size) {
    ContentFolder::Write("pictures/" + path + ".png", "");
    Pixels{size, std::vector<unsigned char>(size_t(size.x) * size.y * 4, 255)}.Save(
        Assets::File("pictures", path, ".png"));
  }
  void SetUp() override {
    renderer = Object::Create("monk").Add<SpriteRenderer>();
    renderer->figure = Assets::Get<Figure>("monk");
  }
  void TearDown() override {
    Scene::Active().Clear();
    Frame::Run();
    EXPECT_EQ(ContentFolder::TakeLog(), std::vector<std::string>());
  }
  void ExpectBounds(glm::vec2 low, glm::vec2 high) const {
    const Rect bounds = renderer->Bounds();
    EXPECT_LT(glm::distance(bounds.low, low) + glm::distance(bounds.high, high), 0.001f)
        << bounds.low.x << ", " << bounds.low.y << " to " << bounds.high.x << ", " << bounds.high.y;
  }
  // Gives a reference into the live pose, so writing to it changes what is shown. The name must be
  // that of a part, since the result of Find is used as an index as it comes.
  PartPose& Part(std::string_view name) const { return renderer->CurrentPose()[size_t(renderer->figure->Find(name))]; }

  SpriteRenderer* renderer = nullptr;
};

TEST_F(FigureTest, PartsFollowWhatCarriesThem) {
  // The trunk covers -0.5 to 0.5 and 0 to 1. The sword starts at the arm's (0, 1) plus (1, 0) and
  // is 64 by 2 pixels, so it reaches x = 1 + 2 = 3 and y = 1 + 0.03125.
  ExpectBounds({-0.5f, 0}, {3, 1.03125f});
  Part("arm").turn = 90;
  // Turned by 90 degrees, the arm points up: the sword now runs from y = 1 + 1 = 2 to 4 and is too
  // thin to widen the trunk.
  ExpectBounds({-0.5f, 0}, {0.5f, 4});
  Part("arm").alpha = 0;  // with the sword
  ExpectBounds({-0.5f, 0}, {0.5f, 1});
}

TEST_F(FigureTest, FlipAndScaleHoldForAllOfIt) {
  renderer->flipX = true;
  ExpectBounds({-3, 0}, {0.5f, 1.03125f});
  renderer->Host().SetLocalScale({-2, 1, 1});
  // Flipped, it spans -3 to 0.5; times -2 that becomes 6 and -1, so the ends change places.
  ExpectBounds({-1, 0}, {6, 1.03125f});
}

TEST_F(FigureTest, VariantsShowTheirOwnPicturesWhereTheyHaveThem) {
  renderer->figure = Assets::Get<Figure>("red-monk");
  // The sword of 96 pixels reaches 1 + 3 = 4, while the trunk still comes from the monk, as no red
  // one was drawn.
  ExpectBounds({-0.5f, 0}, {4, 1.03125f});
  EXPECT_EQ(renderer->figure->Picture("axe"), Assets::Get<Sprite>("monk/axe"));
  Part("sword").picture = renderer->figure->Picture("axe");
  // The axe is 1 by 0.5 units and hangs by the middle of its left edge: x from 1 to 2, y from 0.75
  // to 1.25.
  ExpectBounds({-0.5f, 0}, {2, 1.25f});
}

TEST_F(FigureTest, AnotherRendererShowsWhatThisOneShowedThen) {
  auto* image = Object::Create("image").Add<SpriteRenderer>();
  Part("arm").turn = 90;
  image->ShowLike(*renderer);
  // Turning the arm back must not reach the image, which keeps the pose it was given and so its
  // height of 4.
  Part("arm").turn = 0;
  EXPECT_NEAR(image->Bounds().high.y, 4, 0.001);
}

TEST_F(FigureTest, MistakesAreNamedAndTheRestLoads) {
  // Holds an unknown field in the figure and one in a part, a missing carrier, two parts that
  // carry each other, and a missing picture. All four parts are still there afterwards.
  Write("figures/wrong.json", R"({"pictures": "monk/", "colour": 1, "parts": {
      "trunk": {"on": "hips"},
      "arm": {"on": "sword", "picture": ""},
      "sword": {"on": "arm", "bends": 3},
      "horn": {"picture": "none"}}})");
  const Figure* figure = Assets::Get<Figure>("wrong");
  ASSERT_TRUE(figure);
  EXPECT_EQ(figure->Parts().size(), 4u);
  const std::vector<std::string> log = ContentFolder::TakeLog();
  const char* expected[] = {"colour: a figure has", "parts/sword/bends: ", "parts/horn: there is no picture \"none\"",
                            "parts/trunk/on: there is no part hips", "parts/arm: it would carry itself"};
  // Only pieces of the messages are looked for, in whatever order they come.
  for (const char* text : expected)
    EXPECT_TRUE(std::ranges::any_of(log, [&](const std::string& line) { return line.find(text) != line.npos; }))
        << text;
}
