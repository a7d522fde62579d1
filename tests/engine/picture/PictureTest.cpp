/*
 * Checks what is really drawn: scenes and painted textures are rendered offscreen, saved as PNG
 * files, read back and compared pixel by pixel. Show puts sprites into the scene, and NextFrame
 * runs one frame and returns its picture. At 32 pixels to a unit, places in the world turn into
 * pixels around the middle at (160, 90), with rows counted from the top. The tests of visibility
 * and of view coordinates need no window at all.
 */
#include <gtest/gtest.h>

#include "engine/picture/Camera.h"
#include "engine/picture/Font.h"
#include "engine/picture/Painter.h"
#include "engine/picture/QuadRenderer.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"

using namespace engine;

// A picture of one colour, 32 pixels to a unit.
static Sprite& Plain(glm::ivec2 size, std::array<unsigned char, 3> colour) {
  Pixels pixels{size, {}};
  for (int i = 0; i < size.x * size.y; ++i) {
    pixels.bytes.insert(pixels.bytes.end(), colour.begin(), colour.end());
    pixels.bytes.push_back(255);
  }
  // Holding pointers keeps the returned references good while the vector grows; sprites stored by
  // value would move.
  static std::vector<std::unique_ptr<Sprite>> sprites;  // kept, as all assets are
  return *sprites.emplace_back(std::make_unique<Sprite>(std::move(pixels)));
}
// Red covers 1 unit and green half a unit, so a green one in the same place leaves a red rim to
// look at.
static Sprite& Red() { return Plain({32, 32}, {255, 0, 0}); }
static Sprite& Green() { return Plain({16, 16}, {0, 255, 0}); }

// The camera shows 10 by 5.625 units, on 320 by 180 pixels.
class PictureTest : public testing::Test {
 protected:
  void SetUp() override {
    Window::SetSize({320, 180});
    camera = Object::Create("camera").Add<Camera>();
    camera->size = 2.8125f;
    camera->background = {0, 0, 1};
  }
  // Closing the window makes each test begin without one. NextFrame opens it when needed; tests
  // that paint before that open it themselves.
  void TearDown() override {
    Scene::Active().Clear();
    Frame::Run();
    Window::Close();
  }
  static SpriteRenderer& Show(Sprite& sprite, glm::vec3 at = {0, 0, 0}) {
    auto* renderer = Object::Create("picture").Add<SpriteRenderer>();
    renderer->sprite = &sprite;
    renderer->SetPosition(at);
    return *renderer;
  }
  // The next frame, as it was saved; the colours as "#rrggbb".
  struct Saved {
    Pixels pixels;
    // The 8 characters are just enough for '#', six digits and the closing zero. Alpha is left out
    // of the text.
    std::string operator()(int x, int y) const {
      char text[8];
      const unsigned char* pixel = pixels.At(x, y);
      std::snprintf(text, sizeof text, "#%02x%02x%02x", pixel[0], pixel[1], pixel[2]);
      return text;
    }
  };
  static Saved NextFrame() {
    if (!Window::CanDraw()) Window::OpenOffscreen({320, 180});
    Frame::Run();
    const std::string file = testing::TempDir() + "picture.png";
    EXPECT_TRUE(Window::SavePicture(file));
    return {Pixels::Read(file)};
  }

  Camera* camera = nullptr;
};

TEST_F(PictureTest, AFrameIsSavedWithoutADisplay) {
  Show(Red(), {0, 1, 0});
  for (int frame = 0; frame < 2; ++frame) {  // the second one equals the first and is not drawn anew
    const Saved picture = NextFrame();
    EXPECT_EQ(picture(160, 58), "#ff0000");
    // One unit up is 32 rows up, so the sprite's middle is at row 58 and its 32 columns begin at
    // 144. Column 143 already shows the blue background, and so does row 122, where the sprite
    // would be if up were down.
    EXPECT_EQ(picture(144, 43), "#ff0000");  // to the pixel
    EXPECT_EQ(picture(143, 43), "#0000ff");
    EXPECT_EQ(picture(160, 122), "#0000ff");  // up is up
  }
}

TEST_F(PictureTest, TheOrderIsThatOfOrderThenDistanceThenAge) {
  SpriteRenderer& small = Show(Green());
  SpriteRenderer& large = Show(Red());
  EXPECT_EQ(NextFrame()(160, 90), "#ff0000");  // the younger one covers the older
  small.SetPosition({0, 0, -1});
  EXPECT_EQ(NextFrame()(160, 90), "#00ff00");  // the nearer one
  // A higher order wins even against the nearer sprite.
  large.order = 1;
  EXPECT_EQ(NextFrame()(160, 90), "#ff0000");
}

TEST_F(PictureTest, MasksCutWhatAsksForIt) {
  Show(Green()).masked = SpriteRenderer::Masked::IsMask;
  SpriteRenderer& large = Show(Red());
  struct Case {
    SpriteRenderer::Masked masked;
    const char *inside, *outside;
  };
  using Masked = SpriteRenderer::Masked;
  // The mask covers 16 pixels around the middle: column 160 is within it, column 146 is outside
  // but still on the red sprite. The mask paints nothing itself, so where it cuts a hole the blue
  // background shows, not its green.
  for (const Case& one : {Case{Masked::No, "#ff0000", "#ff0000"}, Case{Masked::Inside, "#ff0000", "#0000ff"},
                          Case{Masked::Outside, "#0000ff", "#ff0000"}}) {
    large.masked = one.masked;
    const Saved picture = NextFrame();
    EXPECT_EQ(picture(160, 90), one.inside);
    EXPECT_EQ(picture(146, 90), one.outside);
  }
}

TEST_F(PictureTest, TilesHaveNoGapsBetweenThemWhereverTheyLie) {
  SpriteRenderer& wall = Show(Red());
  wall.fill = SpriteRenderer::Fill::Tiled;
  wall.size = {8, 1};
  int gaps = 0;
  for (int place = 0; place < 100; ++place) {
    const float x = -200.f + float(place) * 0.37f;
    camera->SetPosition({x, 0, 0});
    // Half a pixel is 1 / 64 of a unit. The wall is 256 pixels wide, so the columns from 40 to 279
    // lie well within it and anything but red there is a gap.
    wall.SetPosition({x + 1 / 64.f, 0, 0});  // the tiles meet in the middle of a pixel
    const Saved picture = NextFrame();
    for (int column = 40; column < 280; ++column) gaps += picture(column, 90) != "#ff0000";
  }
  EXPECT_EQ(gaps, 0);
}

TEST_F(PictureTest, ACameraDrawsIntoATextureAndThroughItsEffects) {
  RenderTexture texture({320, 180});
  camera->target = &texture;
  const auto grey = std::make_unique<Material>("effects/grade");
  grey->Set("_Saturation", 0.f), grey->Set("_Contrast", 1.f);
  grey->Set("_Shadows", Colour::Clear()), grey->Set("_Lights", Colour::Clear());
  camera->effects = {grey.get()};
  Show(Red());
  NextFrame();
  const std::string file = testing::TempDir() + "texture.png";
  ASSERT_TRUE(texture.SavePicture(file));
  // Without saturation only brightness is left: red weighs 0.299, which makes 76 of 255 or 4c, and
  // blue 0.114, which makes 29 or 1d.
  const Saved picture{Pixels::Read(file)};
  EXPECT_EQ(picture(160, 90), "#4c4c4c");
  EXPECT_EQ(picture(10, 90), "#1d1d1d");
}

TEST_F(PictureTest, ATextureIsSeenWhereverItWasPainted) {
  Window::OpenOffscreen({320, 180});
  RenderTexture texture({64, 64});
  auto* shown = Object::Create("texture").Add<QuadRenderer>();
  shown->texture = &texture, shown->size = {2, 2};
  // With a background the texture is wiped first; with nullptr the earlier painting stays. The
  // second area lies outside the view and must leave no trace.
  const auto paint = [&texture](const Rect& area, const Colour* background) {
    Painter::Begin(&texture, {{0, 0}, {64, 64}}, background);
    Painter::Fill(area);
    Painter::Fill({{-90, -90}, {-80, -80}});  // not in view
    Painter::End();
  };
  // The texture is 2 units wide, 64 pixels around the middle. These two pixels are its lower left
  // corner, where painting counts from, and its upper right one. Blue there means the texture is
  // clear and the background shows through.
  const auto corners = [](const Saved& picture) { return picture(129, 120) + picture(190, 59); };
  const Colour clear = Colour::Clear();
  paint({{0, 0}, {4, 4}}, &clear);
  EXPECT_EQ(corners(NextFrame()), "#ffffff#0000ff");
  paint({{60, 60}, {64, 64}}, nullptr);
  EXPECT_EQ(corners(NextFrame()), "#ffffff#ffffff");
  paint({{60, 60}, {64, 64}}, &clear);
  EXPECT_EQ(corners(NextFrame()), "#0000ff#ffffff");
}

TEST_F(PictureTest, MaterialsAreSharedUntilWritten) {
  Material shared("Sprites/DefaultColorFlash");
  shared.path = "Flash";
  shared.Set("_FlashColor", Colour(0, 1, 0));
  SpriteRenderer &one = Show(Red()), &other = Show(Red(), {2, 0, 0});
  one.SetMaterial(&shared), other.SetMaterial(&shared);
  // Writing to its own material must leave the shared one alone: the first sprite flashes fully
  // green while the other, 64 pixels to the right, stays red. The own material still answers to
  // the shared one's path.
  one.OwnMaterial().Set("_FlashAmount", 1.f);
  EXPECT_EQ(one.SharedMaterial()->path, "Flash");
  const Saved picture = NextFrame();
  EXPECT_EQ(picture(160, 90), "#00ff00");
  EXPECT_EQ(picture(224, 90), "#ff0000");
}

TEST_F(PictureTest, ClipsLieInsideEachOther) {
  Window::OpenOffscreen({64, 64});
  RenderTexture texture({64, 64});
  Painter::Begin(&texture, {{0, 0}, {64, 64}}, Colour::Black());
  Painter::PushClip({{0, 0}, {32, 64}});
  // Clips cut each other: with the first one up to x = 32, this leaves 16 to 32 across and 16 to
  // 48 in height, although the fill covers the whole texture.
  Painter::PushClip({{16, 16}, {64, 48}});
  Painter::Fill({{0, 0}, {64, 64}});
  Painter::PopClip();
  // Only the first clip is in force again. This corner lies outside the second one, so it stays
  // black if that clip is not taken back.
  Painter::Fill({{0, 0}, {4, 4}});
  Painter::End();
  const std::string file = testing::TempDir() + "texture.png";
  ASSERT_TRUE(texture.SavePicture(file));
  const Saved picture{Pixels::Read(file)};
  // Painting counts y from below and the picture from above, so the corner filled last, y from 0
  // to 4, is looked for in row 62.
  const std::pair<glm::ivec2, const char*> expected[] = {
      {{24, 32}, "#ffffff"}, {{8, 32}, "#000000"}, {{40, 32}, "#000000"}, {{24, 8}, "#000000"}, {{2, 62}, "#ffffff"}};
  for (const auto& [at, colour] : expected) EXPECT_EQ(picture(at.x, at.y), colour) << at.x << ", " << at.y;
}

TEST_F(PictureTest, VisibilityIsKnownWithoutAWindow) {
  SpriteRenderer& picture = Show(Red());
  // The camera sees 5 units to each side and the sprite reaches half a unit further, so it goes
  // out of sight at 5.5.
  const std::pair<float, bool> places[] = {{0, true}, {5.4f, true}, {5.6f, false}, {-5.6f, false}};
  for (const auto& [x, visible] : places) {
    picture.SetPosition({x, 0, 0});
    EXPECT_EQ(picture.Visible(), visible) << x;
    EXPECT_EQ(picture.VisibleFrom(*camera), visible) << x;
  }
  // The sprite is still at -5.6, its last place in the loop, and comes into view as the camera
  // moves there.
  camera->SetPosition({-5, 0, 0});
  EXPECT_TRUE(picture.Visible());
  // An empty set of layers lets this camera see nothing.
  camera->layers = {};
  EXPECT_FALSE(picture.Visible());
  camera->SetEnabled(false);  // nobody looks, so nothing is out of sight
  EXPECT_TRUE(picture.Visible());
}

TEST_F(PictureTest, ViewAndWorldLeadToEachOther) {
  camera->SetPosition({10, 5, -10});
  // View coordinates go from (0, 0) at the lower left to (1, 1) at the upper right. The camera
  // shows 5 units to each side and 2.8125 up and down, so x = 5 is the left edge. ToWorld gives a
  // point at z = 0, not at the camera's depth.
  EXPECT_EQ(camera->ToView({10, 5, 0}), glm::vec2(0.5f));
  EXPECT_EQ(camera->ToView({5, 5 + 2.8125f, 0}), glm::vec2(0, 1));
  EXPECT_EQ(camera->ToWorld({1, 0}), glm::vec3(15, 5 - 2.8125f, 0));
}

// Letters higher than the font's ascent, too.
TEST_F(PictureTest, ALetterWithAnAccentStandsOnTheSameFoot) {
  // Opens the window, which the painting below needs.
  NextFrame();
  RenderTexture texture({64, 64});
  const std::string file = testing::TempDir() + "letter.png";
  // Paints one letter at height 24 and returns the row of pixels just above that line. Rows count
  // from the top, so this is row 64 - 25 = 39. Comparing the whole row finds a shift sideways as
  // well as one up or down.
  const auto foot = [&](const Font& font, const char* letter) {
    Painter::Begin(&texture, {{0, 0}, {64, 64}}, Colour::Black());
    font.Paint(letter, {8, 24});
    Painter::End();
    EXPECT_TRUE(texture.SavePicture(file));
    const Saved picture{Pixels::Read(file)};
    std::string row;
    for (int x = 0; x < 64; ++x) row += picture(x, 64 - 25);
    return row;
  };
  // Many sizes are tried because a foot that is off by rounding may show at some of them and not
  // at others. The first letter is a U with an acute accent, which must change nothing in the
  // lowest row.
  for (int size = 11; size <= 40; ++size)
    EXPECT_EQ(foot(Font::Named("", size), "\u00da"), foot(Font::Named("", size), "U")) << size;
}
