/*
 * Checks small helpers on objects built by hand, without entering a level. The first test calls
 * its helper directly, the second runs one engine frame and looks at what moved and what vanished.
 */
#include "GameTest.h"
#include "console/tools/CheckFonts.h"
#include "console/tools/TestSceneTools.h"
#include "engine/interface/Text.h"
#include "engine/scene/Frame.h"
#include "persistence/stores/DesktopStores.h"

namespace {
using engine::Object;

class DeveloperToolsTest : public GameTest {};

TEST_F(DeveloperToolsTest, TheFontCheckChangesOnlyTheListedFontsAlsoOfHiddenTexts) {
  Object& root = Object::Create("texts");
  const auto textIn = [&](const char* font) {
    Object& line = Object::Create(font, &root);
    // Hidden on purpose: a search that visits active objects only would miss these texts.
    line.SetActive(false);
    line.Add<engine::ScreenRect>();
    engine::Text* text = line.Add<engine::Text>();
    text->font = font;
    return text;
  };
  const engine::Text *listed = textIn("old"), *other = textIn("other");
  CheckFonts* check = root.Add<CheckFonts>();
  check->goodFont = "good";
  check->fontsToChange = {"old"};
  check->CheckChild();
  EXPECT_EQ(listed->font, "good");
  EXPECT_EQ(other->font, "other");
  root.Destroy();
}

TEST_F(DeveloperToolsTest, TheTestCameraMakesATenthOfItsWayInAFrameAndStoresRemoveThemselves) {
  // One frame takes the camera from 0 to 1, a tenth of the way to 10, which is one unit beyond the
  // character.
  Object &character = Object::Create("Character"), &camera = Object::Create("camera");
  character.SetPosition({9, 0, 0});
  camera.Add<CameraController>();
  // Held as Ref, which turns false once its object is gone; a plain reference would dangle after
  // the frame.
  const engine::Ref<Object> gog = &GogGalaxyManager::Instance().Host(), epic = &Object::Create("store");
  epic->Add<EOSSDKComponent>();
  engine::Frame::Run();
  EXPECT_NEAR(camera.Position().x, 1, 0.001f);
  EXPECT_FALSE(gog || epic);
  character.Destroy();
  camera.Destroy();
}
}  // namespace
