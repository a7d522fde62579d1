/*
 * Checks the words and button pictures that a player is shown, on the running game's one
 * localization manager and its global input. One test follows a label through changes of language,
 * two turn marks such as [ACT:Jump] into sprites for the active controller, and the last listens
 * to changes of the voices' language. Manager and input are shared, so changes have to be put
 * back: the fixture's destructor sees to the language and the pretended controllers, while the
 * tests themselves take away the bindings and pads that they added.
 */
#include "PresentationTest.h"
#include "engine/input/Input.h"
#include "engine/interface/Text.h"
#include "input/InputManager.h"
#include "localization/LocalizationManager.h"

using engine::Input;

namespace {

class LocalizationTest : public PresentationTest {
 protected:
  // Runs even when an ASSERT ends a test early, so the next test starts in the first language and
  // without a pretended controller.
  ~LocalizationTest() override {
    Texts().SetLanguageByIdx(0);
    Core::Input->UseDebugControllers = false;
  }
  static LocalizationManager& Texts() { return *Core::Localization; }
};

TEST_F(LocalizationTest, TextsFollowTheLanguage) {
  // The label holds a key instead of words, and nothing below assigns its text, so the checks on
  // label->text show that the component itself follows each change of language.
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
  // Only two languages are enabled, so index 2 can't be chosen and leads back to English. Spanish
  // is set first, or a call that did nothing would pass as well.
  Texts().SetLanguageByIdx(2);
  EXPECT_EQ(Texts().GetCurrentLanguageCode(), "en");
  EXPECT_EQ(Texts().Get("Nothing/here"), "[!LOC_NOTHING/HERE]");
  // Fonts are found for languages that aren't enabled, too.
  EXPECT_EQ(Texts().GetFontByLanguageName("Korean"), "NotoSerifKR-VF");
  EXPECT_EQ(Texts().GetFontByLanguageName("Spanish"), "Forum-Regular");
  screen.Destroy();
}

TEST_F(LocalizationTest, MarksBecomeKeysAndButtons) {
  // Builds the expected markup: picture("KB_J") gives <size=17><sprite name="KB_J"></size>. Some
  // pictures are shown smaller or larger than 17, and their cases name the number.
  const auto picture = [](const std::string& name, const std::string& rows = "17") {
    return "<size=" + rows + "><sprite name=\"" + name + "\"></size>";
  };
  engine::Text& label = *engine::Object::Create("label").Add<engine::Text>();
  // A key without a picture shows its sign; the text goes on behind the key, or behind the sign if that is wider.
  engine::ControllerMap& keyboard = *Input::Player().Map(Input::Keyboard());
  // Only bound for this test. The number is kept because the keyboard's map outlives the test and
  // the binding has to be removed at the end.
  const int binding = keyboard.Add(InputActions::Dash, engine::Pole::Positive, Input::Keyboard().Find(";"));
  // The sign is set 12 back, onto the blank key. What follows then moves on by 13 less the sign's
  // width, but by 5 at least: a sign 4 wide leaves 9, and one 10 wide leaves 5 instead of 3. The
  // width is measured, since it depends on the font.
  const std::string semicolon = picture("KB_BLANK") + "<space=-12><voffset=1px><color=#F8E4C7FF>;</color><space=" +
                                std::to_string(std::max(5, 13 - int(label.PreferredWidth(";")))) + "></voffset>";
  // An empty warning means that the log isn't looked at, not that it has to be empty.
  struct Case {
    JoystickType pad;
    const char* text;
    std::string shown;
    const char* warning = "";
  };
  // The prefix may be in small letters, and + or - behind an axis picks the key for that
  // direction. Brackets around a line break and a bracket that is never closed stay as they are. A
  // faulty mark loses its brackets, except that an unknown action keeps them and loses only its
  // prefix.
  const Case cases[] = {
      {JoystickType::None, "Press [act:Attack]!", "Press " + picture("KB_J") + "!"},
      {JoystickType::None, "[ACT:Jump]", R"(<size=17><sprite name="KB_SPACE"></size>)"},
      {JoystickType::None, "[ACT:Move Horizontal+]", picture("KB_D")},
      {JoystickType::None, "[a\nb] [ACT:Move Horizontal-]", "[a\nb] " + picture("KB_A")},
      {JoystickType::None, "[ACT:Dash]", semicolon},
      {JoystickType::None, "[ICON:TEAR]", picture("ICON_TEAR", "13")},
      {JoystickType::PlayStation, "[ACT:Jump][ACT:Flask]", picture("PS_CROSS") + picture("PS_L1", "15")},
      {JoystickType::PlayStation, "[ACT:Inventory]", picture("PS_BACK", "11")},
      {JoystickType::XBOX, "[ACT:Attack]", picture("XBOX_X")},
      {JoystickType::Switch, "[ACT:Attack]", picture("SWITCH_BUTTON 3")},
      {JoystickType::Switch, "[ACT:UI Center]", picture("SWITCH_RIGHT STICK BUTTON", "19")},
      {JoystickType::None, "[Jump]", "Jump", "Tag element different 2"},
      {JoystickType::None, "[VAR:Life]", "VAR:Life", "VAR NOT IMPLEMENTED"},
      {JoystickType::None, "[KEY:Jump]", "KEY:Jump", "Unknow prefix KEY"},
      {JoystickType::None, "[ACT:Fly] away [", "[Fly] away [", "Action not found: Fly"}};
  // One pad serves for the three models, because debugJoystickType decides whose pictures are
  // used.
  engine::Controller& pad = Input::ConnectJoystick("A pad", "0300");
  for (const Case& one : cases) {
    const bool keys = one.pad == JoystickType::None;
    Core::Input->UseDebugControllers = true;
    Core::Input->debugJoystickType = one.pad;
    Core::Input->debugControllerType = keys ? engine::ControllerKind::Keyboard : engine::ControllerKind::Joystick;
    Core::Input->SetActiveControllerType(Core::Input->debugControllerType);
    // Drops what was logged earlier, so that back() below can only find a line of this case.
    ContentFolder::TakeLog();
    EXPECT_EQ(Texts().ParseRichText(one.text, "TEST", &label), one.shown) << one.text;
    if (!*one.warning) continue;
    EXPECT_EQ(ContentFolder::TakeLog().back(), std::string("Localization PARSE error ID : TEST ") + one.warning);
  }
  Core::Input->SetActiveControllerType(engine::ControllerKind::Keyboard);
  keyboard.Remove(binding);
  Input::Disconnect(pad);
  label.Host().Destroy();
}

TEST_F(LocalizationTest, EachButtonOfAPadThatAPlayerMayChooseHasAPicture) {
  Core::Input->UseDebugControllers = true;
  Core::Input->debugControllerType = engine::ControllerKind::Joystick;
  const std::pair<JoystickType, const char*> pads[] = {{JoystickType::PlayStation, "PlayStation pad"},
                                                       {JoystickType::XBOX, "Xbox pad"},
                                                       {JoystickType::Switch, "Switch pad"}};
  for (const auto& [model, name] : pads) {
    engine::Controller& pad = Input::ConnectJoystick(name, "0300");
    Core::Input->debugJoystickType = model;
    Core::Input->SetActiveControllerType(engine::ControllerKind::Joystick);
    // The bindings below go into this pad's map, so the loop would prove nothing if another
    // controller were the active one.
    ASSERT_EQ(Core::Input->ActiveController(), &pad);
    engine::ControllerMap& map = *Input::Player().Map(pad);
    // Numbers without a button have an empty name and are skipped. The count makes sure that a pad
    // whose names are all missing doesn't pass with nothing checked.
    int shown = 0;
    for (int element = 0; element < 40; ++element) {
      const std::string& button = pad.NameOf(element);
      if (button.empty() || button == "Touch Pad" || button == "PS Button") continue;  // these are not for the game
      const int binding = map.Add(InputActions::Dash, engine::Pole::Positive, element);
      const std::string text = Texts().ParseRichText("[ACT:Dash]", "TEST", nullptr);
      // Only the beginning is compared, since the size differs from picture to picture.
      EXPECT_TRUE(text.starts_with("<size=")) << name << ", " << button << ": " << text;
      // Removed before the next round, or [ACT:Dash] could be answered with the button before.
      map.Remove(binding);
      ++shown;
    }
    EXPECT_GT(shown, 20);
    Input::Disconnect(pad);
  }
  Core::Input->SetActiveControllerType(engine::ControllerKind::Keyboard);
}

TEST_F(LocalizationTest, VoicesHaveALanguageOfTheirOwn) {
  engine::Referable listener;
  std::string heard;
  LocalizationManager::OnLocalizeAudioEvent.Add(&listener, [&heard](const std::string& code) { heard += code + ' '; });
  // 1 announces ES and 0 announces EN, while 2 and -1 are out of range and announce nothing.
  // Ending with 0 also leaves the voices in English for later tests.
  for (const int index : {1, 2, -1, 0}) Texts().SetCurrentAudioLanguageIndex(index);
  EXPECT_EQ(heard, "ES EN ");
}

}  // namespace
