/*
 * Checks that texts, fonts, button marks and voices follow the chosen language and the controller
 * in use. Language and controller belong to managers shared through Core, so the destructor goes
 * back to the first language and turns the debug controllers off. The marks are tried from a
 * table, each row setting its controller before the text is parsed.
 */
#include <regex>

#include "engine/input/Input.h"
#include "engine/interface/Text.h"
#include "input/InputManager.h"
#include "presentation/LocalizationManager.h"
#include "presentation/PresentationTest.h"

using engine::Input;

namespace {

class LocalizationTest : public PresentationTest {
 protected:
  ~LocalizationTest() override {
    Texts().SetLanguageByIdx(0);
    Core::Input->UseDebugControllers = false;
  }
  static LocalizationManager& Texts() { return *Core::Localization; }
};

TEST_F(LocalizationTest, TextsFollowTheLanguage) {
  // The label's text is a key, and the copy made from this template must show the translation and
  // change it with the language, without being asked again.
  ContentFolder::Write("templates/Test/label.json",
                       R"({"canvas": {}, "children": {"label": {"text": "UI_Map/LABEL_BUTTON_BACK"}}})");
  engine::Object& screen = engine::Copy(*engine::Assets::Template("Test/label"));
  const auto* label = screen.Child("label")->Get<engine::Text>();

  EXPECT_EQ(Texts().GetAllEnabledLanguagesNames(), (std::vector<std::string>{"English", "Spanish"}));
  EXPECT_EQ(Texts().Get("UI_Map/LABEL_BUTTON_BACK"), "Back");
  Texts().SetNextLanguage();
  EXPECT_EQ(Texts().GetCurrentLanguageIndex(), 1);
  EXPECT_EQ(Texts().Get("UI_Map/LABEL_BUTTON_BACK"), "Volver");
  EXPECT_EQ(label->text, "Volver");
  Texts().SetNextLanguage();  // past the Russian one, which nobody may choose
  EXPECT_EQ(label->text, "Back");
  Texts().SetLanguageByIdx(1);
  // Two languages may be chosen, 0 and 1. Asking for 2 while Spanish is set doesn't leave Spanish
  // in place but leads to English.
  Texts().SetLanguageByIdx(2);
  EXPECT_EQ(Texts().GetCurrentLanguageCode(), "en");
  // A missing text shows its own key in capitals, so the gap can be seen on the screen.
  EXPECT_EQ(Texts().Get("Nothing/here"), "[!LOC_NOTHING/HERE]");
  EXPECT_EQ(Texts().GetFontByLanguageName("Korean"), "NotoSerifKR-VF");
  EXPECT_EQ(Texts().GetFontByLanguageName("Spanish"), "Forum-Regular");
  screen.Destroy();
}

TEST_F(LocalizationTest, MarksBecomeKeysAndButtons) {
  // How a letter key begins: a blank key's picture and the colour of the letter. Space has no such
  // picture in its row.
  const std::string key = "<sprite name=\"KB_BLANK\"><color=#F8E4C7FF>";
  struct Case {
    JoystickType pad;
    const char* text;
    std::string shown;
    const char* warning = "";
  };
  // The rows also show that the prefix may be in small letters, that + and - choose the two keys
  // of an axis, that an unknown action keeps its brackets, and that a bracket left open stays as
  // it is.
  const Case cases[] = {
      {JoystickType::None, "Press [act:Attack]!", "Press " + key + "J</color>!"},
      {JoystickType::None, "[ACT:Jump]", "<color=#F8E4C7FF>Space</color>"},
      {JoystickType::None, "[ACT:Move Horizontal+]", key + "D</color>"},
      {JoystickType::None, "[ACT:Move Horizontal-]", key + "A</color>"},
      {JoystickType::PlayStation, "[ACT:Jump][ACT:Flask]", "<sprite name=\"PS_CROSS\"><sprite name=\"PS_L1\">"},
      {JoystickType::XBOX, "[ACT:Attack]", "<sprite name=\"XBOX_X\">"},
      {JoystickType::Switch, "[ACT:Attack]", "<sprite name=\"SWITCH_BUTTON 3\">"},
      {JoystickType::None, "[Jump]", "Jump", "Tag element different 2"},
      {JoystickType::None, "[VAR:Life]", "VAR:Life", "VAR NOT IMPLEMENTED"},
      {JoystickType::None, "[KEY:Jump]", "KEY:Jump", "Unknow prefix KEY"},
      {JoystickType::None, "[ACT:Fly] away [", "[Fly] away [", "Action not found: Fly"}};
  engine::Controller& pad = Input::ConnectJoystick("A pad", "0300");
  for (const Case& one : cases) {
    const bool keyboard = one.pad == JoystickType::None;
    Core::Input->UseDebugControllers = true;
    Core::Input->debugJoystickType = one.pad;
    Core::Input->debugControllerType = keyboard ? engine::ControllerKind::Keyboard : engine::ControllerKind::Joystick;
    Core::Input->SetActiveControllerType(Core::Input->debugControllerType);
    // Emptied before parsing, so the last line read below comes from this row.
    ContentFolder::TakeLog();
    // But for where the letters stand on their keys.
    const std::string shown =
        std::regex_replace(Texts().ParseRichText(one.text, "TEST"), std::regex("</?(space|voffset)[^>]*>"), "");
    EXPECT_EQ(shown, one.shown) << one.text;
    // Rows without a warning are compared by their text alone.
    if (!*one.warning) continue;
    EXPECT_EQ(ContentFolder::TakeLog().back(), std::string("Localization PARSE error ID : TEST ") + one.warning);
  }
  // The keyboard is made active before the pad is taken away.
  Core::Input->SetActiveControllerType(engine::ControllerKind::Keyboard);
  Input::Disconnect(pad);
}

TEST_F(LocalizationTest, VoicesHaveALanguageOfTheirOwn) {
  engine::Referable listener;
  std::string heard;
  LocalizationManager::OnLocalizeAudioEvent.Add(&listener, [&heard](const std::string& code) { heard += code + ' '; });
  // The indexes 2 and -1 name no voice language and tell the listener nothing, so two codes are
  // heard for four calls.
  for (const int index : {1, 2, -1, 0}) Texts().SetCurrentAudioLanguageIndex(index);
  EXPECT_EQ(heard, "ES EN ");
}

}  // namespace
