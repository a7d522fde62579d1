#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/content/Scenes.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "world/terrain/GroundRenderer.h"

using namespace engine;

namespace {
constexpr int kPixels = 32, kStep = 9;  // pixels to a unit, and from one place that is looked at to the next

bool IsSolid(glm::vec2 place) {
  Ref<Collider> found[1];
  return Physics::OverlapPoint(place, LayerMask::Named("Floor"), found) > 0 && !found[0]->Host().Get<SpriteRenderer>();
}

// The pixels to look at, and whether they are solid. Those at a slope's edge are left out, since it has steps.
std::vector<std::pair<glm::ivec2, bool>> Places(const Rect& bounds) {
  std::vector<std::pair<glm::ivec2, bool>> places;
  const glm::ivec2 size(bounds.Size() * float(kPixels));
  for (int y = 2; y < size.y - 2; y += kStep)
    for (int x = 2; x < size.x - 2; x += kStep) {
      const auto solid = [&](int down) {
        return IsSolid(bounds.low + glm::vec2(float(x) + 0.5f, float(size.y - y - down) - 0.5f) / float(kPixels));
      };
      const bool here = solid(0);
      if (solid(-2) == here && solid(2) == here) places.push_back({{x, y}, here});
    }
  return places;
}
}  // namespace

// Draws nothing but the ground of every zone, on magenta: it fills all that is solid, also along slopes and in corners,
// and nothing sticks out. A gate shows itself.
TEST(GroundTest, IsSeenExactlyWhereItIsSolid) {
  std::string log;
  ListenToLog([&log](const LogMessage& message) { log += message.text + '\n'; });
  Scenes::Load("ground");
  Frame::Run();
  for (Renderer* renderer : Scene::FindAll<Renderer>()) renderer->SetEnabled(dynamic_cast<GroundRenderer*>(renderer));
  Camera& camera = *Object::Create("camera").Add<Camera>();
  camera.background = {1, 0, 1};

  const std::string file = testing::TempDir() + "ground.png";
  const auto grounds = Scene::FindAll<GroundRenderer>();  // all of the same shape
  const auto places = Places(grounds.front()->Bounds());
  Window::OpenOffscreen(glm::ivec2(grounds.front()->Bounds().Size() * float(kPixels)));
  for (const GroundRenderer* ground : grounds) {
    const Rect bounds = ground->Bounds();
    camera.size = bounds.Size().y / 2;
    camera.Host().SetPosition({bounds.Centre(), 0});
    Frame::Run();
    ASSERT_TRUE(Window::SavePicture(file));
    const Pixels seen = Pixels::Read(file);
    const auto wrong = std::ranges::count_if(places, [&seen](const auto& place) {
      const unsigned char* pixel = seen.At(place.first.x, place.first.y);
      return place.second == (pixel[0] == 255 && pixel[1] == 0 && pixel[2] == 255);
    });
    EXPECT_EQ(wrong, 0) << ground->Host().name;
  }
  Window::Close();
  for (Scene* scene : Scene::All()) scene->Clear();
  Frame::Run();
  ListenToLog({});
  EXPECT_EQ(log, "");
}
