/*
 * Writes settings files by hand, has the options widget read them, and checks what the game's
 * systems then hold and what is written back. Both sample files give the keys in the order in
 * which the widget writes them, because results are compared as whole strings. The widget, the
 * systems and the settings file outlive a test, so the fixture reads the usual settings before and
 * after it. The render mode lies in a file of its own and is checked separately.
 */
#include <filesystem>

#include "GameTest.h"
#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "camera/CustomImageEffect.h"
#include "core/util/Text.h"
#include "engine/files/Files.h"
#include "engine/picture/Window.h"
#include "input/RumbleSystem.h"
#include "localization/LocalizationManager.h"
#include "screen/ScreenManager.h"
#include "ui/menus/OptionsWidget.h"

using engine::Files;

namespace {

const std::string kUsual =
    R"j({"audioLanguageIndex":0,"textLanguageIndex":0,"enableTips":true,"enableControllerRumble":true,)j"
    R"j("enableCameraRumble":true,"enableAchievementsPopup":false,"resolutionMode":"PIXEL_PERFECT","masterVolume":100,)j"
    R"j("effectsVolume":100,"musicVolume":100,"voiceVolume":100,"touchButtonsPositionPhone":"(1.00, 2.00, 0.00)&(3.00, 4.00, 0.00)",)j"
    R"j("touchButtonsScalePhone":"(1.00, 1.00, 1.00)&(1.00, 1.00, 1.00)","moveToTouchPosition":true})j";
// No value here equals its counterpart in the usual settings, so a setting that failed to arrive
// shows in the written text.
const std::string kAllChanged =
    R"j({"audioLanguageIndex":1,"textLanguageIndex":1,"enableTips":false,"enableControllerRumble":false,)j"
    R"j("enableCameraRumble":false,"enableAchievementsPopup":true,"resolutionMode":"SCALE","masterVolume":90,)j"
    R"j("effectsVolume":80,"musicVolume":70,"voiceVolume":0,"touchButtonsPositionPhone":"(412.50, -180.25, 0.00)&(7.00, 8.00, 0.00)",)j"
    R"j("touchButtonsScalePhone":"(1.50, 1.50, 0.00)&(2.00, 2.00, 0.00)","moveToTouchPosition":false})j";

class OptionsTest : public GameTest {
 protected:
  OptionsTest() { Read(kUsual); }
  ~OptionsTest() override {
    Resize({1280, 720});
    Read(kUsual);
  }

  static OptionsWidget& Options() { return *OptionsWidget::Instance; }
  static std::string Path() { return OptionsWidget::GetPathOptionsSettings(); }
  static void Resize(glm::ivec2 size) {
    engine::Window::SetSize(size);
    Core::Screen->FitScreenCamera();
  }
  // What reading it reported.
  static std::string Read(const std::string& text) {
    Files::Write(Path(), text);
    // Emptying the log first leaves for the second call just the lines that this reading produced.
    ContentFolder::TakeLog();
    EXPECT_TRUE(Options().ReadOptionsFromFile());
    for (const std::string& line : ContentFolder::TakeLog())
      if (line.starts_with("ReadOptionsFromFile")) return line;
    return "";
  }
  static std::string Written() {
    // These calls come before the writing so that the file shows the present settings and not what
    // was gathered earlier.
    Options().GetCurrentGameSettings();
    Options().GetCurrentAccessibilitySettings();
    Options().GetCurrentAudioSettings();
    Options().WriteOptionsToFile();
    return Files::Read(Path()).value_or("");
  }
};

TEST_F(OptionsTest, TheFileReachesEverySystemAndComesBackTheSame) {
  Resize({1600, 900});
  EXPECT_EQ(Read(kAllChanged), "");
  EXPECT_EQ(Core::Localization->GetCurrentLanguageCode(), "es");
  EXPECT_EQ(Core::Localization->GetCurrentAudioLanguageCode(), "ES");
  EXPECT_FALSE(RumbleSystem::Instance()->RumblesEnabled);
  EXPECT_EQ(Core::Screen->VirtualCamera()->size, 180);
  EXPECT_EQ(Core::Audio->GetMusicVolume(), 0.7f);
  CameraManager::Instance->RigShake->Shake("HardFall");
  RunFrames(3);
  EXPECT_EQ(CameraManager::Instance->GameCamera->shakeOffset, glm::vec2(0));
  EXPECT_EQ(Written(), kAllChanged);
}

TEST_F(OptionsTest, OfADamagedFileCountsWhatStandsBeforeTheFault) {
  struct Case {
    std::string file;
    const char* firstUnread;  // this key and all later ones keep their values
    const char* logged;
  };
  const auto with = [](const char* what, const char* instead) { return Replaced(kAllChanged, what, instead); };
  // A text that cannot be parsed changes nothing: the first 80 characters hold three whole
  // settings, and yet none is taken. A fault in one key lets the earlier ones through, so a bad
  // resolutionMode still leaves the languages and tips changed. 4294967346 is 2^32 + 50, which
  // would pass for a volume of 50 if it were cut to 32 bits.
  const Case cases[] = {{"", "audioLanguageIndex", ""},
                        {"null", "audioLanguageIndex", ""},
                        {kAllChanged.substr(0, 80), "audioLanguageIndex", "ReadOptionsFromFile: parsing error: "},
                        {"\xff\xfe", "audioLanguageIndex", "ReadOptionsFromFile: parsing error: "},
                        {"[1]", "audioLanguageIndex", "\"textLanguageIndex\" is missing"},
                        {with("enableTips", "tips"), "enableTips", "\"enableTips\" is missing"},
                        {with("SCALE", "WIDE"), "resolutionMode", "resolutionMode"},
                        {with(":70", ":\"70\""), "musicVolume", "musicVolume"},
                        {with(":90", ":4294967346"), "masterVolume", "masterVolume"}};
  for (const Case& one : cases) {
    Read(kUsual);
    const std::string log = Read(one.file);
    EXPECT_TRUE(*one.logged ? log.find(one.logged) != log.npos : log.empty()) << one.file << '\n' << log;
    // The expected text is spliced: with enableTips unread, both language indexes are 1 as in the
    // changed file, and the rest from enableTips on is as usual.
    EXPECT_EQ(Written(),
              kAllChanged.substr(0, kAllChanged.find(one.firstUnread)) + kUsual.substr(kUsual.find(one.firstUnread)));
  }
  // A number out of range is no fault: 9000 is held to full volume, which the audio system gives
  // as 1.
  Read(with(":90", ":9000"));
  EXPECT_EQ(Core::Audio->MasterVolume(), 1);
  std::filesystem::remove(Path());
  EXPECT_FALSE(Options().ReadOptionsFromFile());
  // After an absent file was asked for, an empty one stands in its place.
  EXPECT_EQ(Files::Read(Path()), "");
}

TEST_F(OptionsTest, TheRenderModeSwitchesItsTelevisionOn) {
  const std::string path = OptionsWidget::GetPathOptionsSettings("rendermodes.conf");
  const auto& effects = Core::Screen->VirtualCamera()->effects;
  const std::pair<const char*, int> cases[] = {{R"({"rendermode":2})", 2},
                                               {R"({"rendermode":0})", 0},
                                               {R"({"rendermode":5})", -1},
                                               {R"({"rendermode":"1"})", -1},
                                               {"{", -1}};
  for (const auto& [file, mode] : cases) {
    Files::Write(path, file);
    Options().ReadRenderModeSettings();
    // A mode of -1 stands for no effect, so the count is 0 there and 1 otherwise. This assertion
    // has to stop the test, because the next line takes the first element.
    ASSERT_EQ(effects.size(), size_t(mode >= 0)) << file;
    EXPECT_TRUE(mode < 0 || effects[0] == CameraManager::Instance->CrtFilter->presets[mode].material);
    Options().Option_SaveRenderModesOptions();
    EXPECT_EQ(Files::Read(path), "{\"rendermode\":" + std::to_string(mode) + "}");
  }
}

}  // namespace
