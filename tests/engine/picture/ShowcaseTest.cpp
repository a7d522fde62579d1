/*
 * Loads the showcase scene and runs it to a fixed frame, then checks it in two ways: by the bytes
 * of the pictures its cameras draw, and by what moves and changes during 240 more frames. Both
 * tests share the log, which must still be empty after the scenes have been cleared.
 */
#include <gtest/gtest.h>

#include "engine/content/Scenes.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scripts/LevelScript.h"

using namespace engine;

static constexpr int kStrike = 184;  // the frame in which most happens at once

class ShowcaseTest : public testing::Test {
 protected:
  void SetUp() override {
    // Listening starts before the load, so a message from loading fails the test as well.
    ListenToLog([this](const LogMessage& message) { log += message.text + '\n'; });
    Scenes::Load("showcase");
    RunFrames(kStrike);
  }
  void TearDown() override {
    // One test stops time, and that would carry over into whatever runs next.
    Time::scale = 1;
    for (Scene* scene : Scene::All()) scene->Clear();
    Frame::Run();
    Window::Close();
    ListenToLog({});
    EXPECT_EQ(log, "");
  }
  static void RunFrames(int count) {
    for (int i = 0; i < count; ++i) Frame::Run();
  }
  static Pixels Seen(const Camera& camera) {
    const std::string file = testing::TempDir() + "showcase.png";
    // A frame has to pass before saving, or the picture would not show what the caller has just
    // changed.
    Frame::Run();
    EXPECT_TRUE(camera.target->SavePicture(file));
    return Pixels::Read(file);
  }

  std::string log;
};

TEST_F(ShowcaseTest, EveryKindOfRendererIsSeenAndEveryCameraSeesItDifferently) {
  Window::OpenOffscreen({640, 360});
  Time::scale = 0;
  std::map<std::vector<unsigned char>, std::string> seen;
  for (Camera* camera : Camera::All())
    if (camera->target) {
      // The bytes are the key: a second camera with the same picture is not inserted, and same
      // then leads to the one that had it first.
      const auto [same, isNew] = seen.emplace(Seen(*camera).bytes, camera->Host().name);
      EXPECT_TRUE(isNew) << camera->Host().name << " shows the same as " << same->second;
    }

  const Camera& camera = *Scene::FindNamed("Game camera")->Get<Camera>();
  for (Camera* other : Scene::FindAll<Camera>()) other->SetEnabled(other == &camera);
  std::set<std::string> known;
  const Pixels all = Seen(camera);
  for (Renderer* renderer : Scene::FindAll<Renderer>()) {
    // The class is noted only when one of its renderers is in view, so one out of view does not
    // use up its class.
    if (!renderer->VisibleFrom(camera) || !known.insert(renderer->Class().name).second) continue;
    const float alpha = std::exchange(renderer->colour.a, 0);
    EXPECT_NE(Seen(camera).bytes, all.bytes) << renderer->Class().name;
    renderer->colour.a = alpha;
  }
  EXPECT_EQ(known.size(), 7u);
}

TEST_F(ShowcaseTest, ATreeAndAScriptRunInIt) {
  const Object& nun = *Scene::FindNamed("nun");
  const LevelScript& script = *Scene::FindAny<LevelScript>();
  const float before = nun.Position().x;
  std::set<std::string> states;
  for (int i = 0; i < 240; ++i) {
    RunFrames(1);
    states.emplace(script.State());
  }
  EXPECT_GT(nun.Position().x, before + 1);
  EXPECT_EQ(states, (std::set<std::string>{"burning", "guttering", "flaring", "dark"}));
}
