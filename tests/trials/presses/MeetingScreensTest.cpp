// Whatever opens, another screen, a talk, a death or a level change may begin at that moment. The player gets out of
// all of it with the usual buttons, and the game goes on as before.
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "story/DialogManager.h"
#include "trials/Trial.h"
#include "trials/presses/WayOut.h"
#include "ui/overlays/FadeWidget.h"

namespace {

constexpr const char *kLevel = "D01Z02S03", *kNextLevel = "D01Z02S01";  // the chapel and the square

UIController& Hub() { return *UIController::instance; }
// Only one frame runs while the key is down. The release comes after it, so nothing sees the key
// up until the caller runs the next frame.
void Key(const char* key) {
  engine::Input::PressKey(key);
  engine::Frame::Run();
  engine::Input::ReleaseKey(key);
}

// The map is sorted by name, and the test below relies on that string order to choose its delays.
// The lambdas capture nothing, so they fit plain function pointers.
const std::map<std::string, void (*)()> kMoments = {
    {"Map", [] { Key("Escape"); }},
    {"Inventory", [] { Key("Tab"); }},
    {"Message", [] { Hub().ShowPopUp("Read this"); }},
    {"Question", [] { Hub().ShowConfirmationWidget("Well?", {}, {}); }},
    {"Quote", [] { Hub().ShowQuoteWidget(0.3f, 1, 0.3f, {}); }},
    {"FullMessage", [] { Hub().ShowFullMessage(UIController::FullMensages::BossDefeated, 1, 0.3f, 0.3f); }},
    {"Alms", [] { Hub().Start(Hub().ShowAlmsWidgetCourrutine()); }},
    {"Stones", [] { Hub().ShowTeleportUI(); }},
    {"Flasks", [] { Hub().ShowUpgradeFlasksWidget(1, {}, {}); }},
    {"Penitences", [] { Hub().ShowChoosePenitenceWidget({}, {}); }},
    {"Unlock", [] { Hub().ShowUnlockPopup("ZERIZAZU_ALMS"); }},
    {"Talk", [] { Core::Dialog->StartConversation("DLG_0101"); }},
    {"Death", [] { Core::Logic->Zerizazu->Kill(); }},
    {"Door",
     [] { Core::SpawnManager->SpawnPlayer(kNextLevel, SpawnManager::PosibleSpawnPoints::Door, kLevel, true); }}};

// Death and Door come only second in a pair, since these names become the test's parameters and
// neither of the two is a screen that could be left.
std::vector<std::string> Screens() {
  std::vector<std::string> names;
  for (const auto& [name, begins] : kMoments)
    if (name != "Death" && name != "Door") names.push_back(name);
  return names;
}

// Stricter than IsFree, which doesn't ask about pop-ups or talks. It is handed to FindsTheWayOut,
// which checks it before each frame and presses a key only after 60 frames without success.
bool PlaysOn() {
  return IsFree() && !Hub().IsShowingScreen() && !Hub().IsShowingPopUp() && !Hub().IsUnlockActive() &&
         !Core::Dialog->InDialog;
}

using MeetingScreensTest = LevelTrial;

TEST_P(MeetingScreensTest, LeaveAWayOut) {
  LoggedErrors errors;
  for (const auto& [name, begins] : kMoments) {
    // With the parameter Map, Alms comes 20 frames after it, but Talk after one. In the run for
    // Alms, Map follows after one frame. So two different screens meet in both orders, once early
    // and once late.
    const int later = name < GetParam() ? 20 : 1;  // frames; each pair meets at once, and while the first fades in
    SCOPED_TRACE("then " + name);
    Enter(kLevel, kNextLevel);
    kMoments.at(GetParam())();
    for (int frame = 0; frame < later; ++frame) engine::Frame::Run();
    begins();
    ASSERT_TRUE(FindsTheWayOut(&PlaysOn));
    // What the second moment has set going may show only after the first way out was found. If
    // nothing has, the second search returns at once without a key.
    for (int frame = 0; frame < 90; ++frame) engine::Frame::Run();
    ASSERT_TRUE(FindsTheWayOut(&PlaysOn)) << "something opened later";
    engine::Frame::Run();  // in which time goes on
    EXPECT_EQ(engine::Time::scale, 1);
    EXPECT_FALSE(engine::Tween::byRealTime || Core::Logic->Zerizazu->Status.Invulnerable);
    // The exchange empties the list, so that an error is blamed on the pair that caused it and not
    // on the following ones.
    EXPECT_EQ(std::exchange(errors.lines, {}), std::vector<std::string>());
  }
}

TEST_P(MeetingScreensTest, AreSeenAlthoughTheLevelStillFadesIn) {
  Enter(kLevel, kNextLevel);
  kMoments.at("Door")();
  // Waits for the short while in which the level change is over but the picture still fades in.
  // Opening the screen earlier would test the change itself.
  ASSERT_TRUE(
      Fighter().RunUntil([] { return !Core::LevelManager->InsideChangeLevel && FadeWidget::instance->FadingIn; }));
  kMoments.at(GetParam())();
  for (int frame = 0; frame < 60; ++frame) engine::Frame::Run();
  // The fade must have ended within these 60 frames although a screen has opened over it.
  EXPECT_FALSE(FadeWidget::instance->IsActive());
  ASSERT_TRUE(FindsTheWayOut(&PlaysOn));
}

INSTANTIATE_TEST_SUITE_P(Screen, MeetingScreensTest, testing::ValuesIn(Screens()), RowName);

}  // namespace
