#include <gtest/gtest.h>

#include "engine/picture/Camera.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"

using namespace engine;

// A picture of one colour, 32 pixels to a unit.
static Sprite& Plain(glm::ivec2 size, std::array<unsigned char, 4> colour) {
  Pixels pixels{size, {}};
  for (int i = 0; i < size.x * size.y; ++i) pixels.bytes.insert(pixels.bytes.end(), colour.begin(), colour.end());
  static std::vector<std::unique_ptr<Sprite>> sprites;  // kept, as all assets are
  return *sprites.emplace_back(std::make_unique<Sprite>(std::move(pixels)));
}

class PictureTest : public testing::Test {
 protected:
  void TearDown() override {
    Scene::Active().Clear();
    Frame::Run();
    Window::Close();
  }
  static SpriteRenderer& Show(Sprite& sprite, glm::vec3 at) {
    auto* renderer = Object::Create("picture").Add<SpriteRenderer>();
    renderer->sprite = &sprite;
    renderer->SetPosition(at);
    return *renderer;
  }
  // The colours of a saved picture, as "#rrggbb".
  static std::string At(const Pixels& pixels, int x, int y) {
    char text[8];
    const unsigned char* pixel = pixels.At(x, y);
    std::snprintf(text, sizeof text, "#%02x%02x%02x", pixel[0], pixel[1], pixel[2]);
    return text;
  }
  static Pixels Picture() {
    const std::string file = testing::TempDir() + "picture.png";
    EXPECT_TRUE(Window::SavePicture(file));
    return Pixels::Read(file);
  }
};

TEST_F(PictureTest, AFrameIsWrittenWithoutADisplay) {
  ASSERT_TRUE(Window::OpenUnseen({320, 180}));
  auto* camera = Object::Create("camera").Add<Camera>();
  camera->size = 2.8125f;
  camera->background = {0, 0, 1};
  Show(Plain({32, 32}, {255, 0, 0, 255}), {0, 0, 0});
  Show(Plain({16, 16}, {0, 255, 0, 255}), {0, 0, -1});  // nearer, so it covers the other
  Frame::Run();
  const Pixels picture = Picture();
  EXPECT_EQ(At(picture, 160, 90), "#00ff00");
  EXPECT_EQ(At(picture, 148, 90), "#ff0000");
  EXPECT_EQ(At(picture, 10, 90), "#0000ff");
}
