// The whole story with real buttons: from the landing screen along the main road, past its five bosses and the credits,
// and into a new game plus. It prints how each boss fared; with the setting PICTURES it leaves pictures in that folder.
#include "PlayedGame.h"
#include "engine/base/LogEvent.h"
#include "map/NewMapManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "story/Cinematics.h"
#include "trials/Road.h"
#include "trials/Trial.h"
#include "ui/UIController.h"
#include "ui/menus/title/Landing.h"
#include "world/interactables/PrieDieu.h"

namespace {

constexpr const char *kHill = "D17Z01S01", *kSquare = "D01Z02S01", *kBell = "D07Z01S03";

// From the hill past both chains to the bell, back and forth as the doors lead.
const Steps kRoad = {
    kHill,       "D01Z01S01", "D01Z01S02", "D01Z01S03", "D01Z01S04", "D01Z02S02", kSquare,      // the town
    "D02Z01S01", "D02Z01S02", "D02Z01S03", "D02Z01S04", "D02Z01S06",                            // the first chain
    "D02Z01S04", "D02Z01S03", "D02Z01S02", "D02Z01S01", kSquare,                                //
    "D01Z02S03", "D03Z01S01", "D03Z01S02", "D03Z01S03", "D03Z01S04", "D03Z01S07",               // the second chain
    "D03Z01S04", "D03Z01S03", "D03Z01S02", "D03Z01S01", "D01Z02S03", kSquare,                   //
    "D01Z02S02", "D04Z01S01", "D04Z01S02", "D04Z01S03", "D04Z01S04", "D07Z01S01", "D07Z01S05",  // the gardens
    "D07Z01S02", kBell};

class PlaythroughTest : public PlayedGame {
 protected:
  PlaythroughTest() {
    engine::ListenToLog([](const engine::LogMessage&) {});
    fighter.onFrame = [this] { ReadTutorial(); };
    fighter.onBoss = [this](Enemy& boss) { Beat(boss); };
  }

  void OpenMenu() {
    if (std::getenv("PICTURES")) engine::Window::OpenUnseen({1280, 720}), engine::Window::SetDrawing(false);
    engine::Scenes::Load("Splash");
    ASSERT_TRUE(fighter.RunUntil([] { return engine::Scene::FindAny<Landing>(); }));
    fighter.RunFrames(120);
    Picture("landing");
    Press({"Return"});
    ASSERT_TRUE(Reaches("MainMenu"));
    fighter.RunFrames(60);
  }

  // Until he has the controls on the hill.
  void WatchOpening(const std::string& name) {
    ASSERT_TRUE(fighter.RunUntil([] { return Core::ready && Core::Cinematics->Running(); }, 30));
    Picture(name);
    ASSERT_TRUE(
        fighter.RunUntil([] { return Core::Events->GetFlag("D17Z01S01_INTRO") && Fighter::HasControl(); }, 40));
    BeginInRoom(fighter);
  }

  void WalkRoad() {
    std::string from = "D17Z01S02";
    for (size_t i = 0; i + 1 < kRoad.size(); from = kRoad[i++]) {
      SCOPED_TRACE(kRoad[i] + " to " + kRoad[i + 1]);
      BeginInRoom(fighter);
      if (from == "D01Z02S02" && kRoad[i] == kSquare) RestInTown();
      fighter.Follow(RouteThrough(kRoad[i], from, kRoad[i + 1]));
      fighter.GoThrough(Fighter::DoorTo(kRoad[i + 1]));
    }
    BeginInRoom(fighter);
  }

  // Walks there, uses what is there, and reads on until he may move again for a while.
  void UseAt(float x) {
    fighter.Do("walk " + std::to_string(x));
    Press({"E"});
    int free = 0;
    for (int press = 0; press < 60 && free < 3; ++press) {
      Press({"Return"});
      free = Fighter::HasControl() ? free + 1 : 0;
    }
    ASSERT_EQ(free, 3);
  }

  static Zerizazu& Pilgrim() { return *Core::Logic->Zerizazu; }

  LoggedErrors errors;

 private:
  // Hears of the chains, prays, leaves the game, and continues it from its file.
  void RestInTown() {
    constexpr float kRinger = 65.9f;
    UseAt(kRinger);
    EXPECT_TRUE(Core::Events->GetFlag("D01Z02S01_RINGER_MET"));
    UseAt(engine::Scene::FindAny<PrieDieu>()->Position().x - fighter.origin.x);
    const float strength = Pilgrim().Stats.Strength.Final(), tears = Pilgrim().Stats.Purge.Current();
    Press({"Escape", "O", "Up", "Up", "Return"});
    ASSERT_TRUE(Reaches("MainMenu"));
    fighter.RunFrames(90);
    Press({"Return"});
    Picture("slots");
    Press({"Return"});
    ASSERT_TRUE(Reaches(kSquare));
    ASSERT_TRUE(fighter.RunUntil(Fighter::HasControl));
    EXPECT_EQ(Pilgrim().Stats.Strength.Final(), strength);
    EXPECT_EQ(Pilgrim().Stats.Purge.Current(), tears);
    BeginInRoom(fighter);
  }

  // Closes a page that explains a move, once he has looked at it for a second.
  void ReadTutorial() {
    const bool open = UIController::instance && UIController::instance->IsTutorialActive();
    _reading = open ? _reading + 1 : 0;
    const bool presses = _reading % 60 > 56;
    if (presses != std::exchange(_pressing, presses))
      presses ? engine::Input::PressKey("Escape") : engine::Input::ReleaseKey("Escape");
  }

  // The last boss climbs to a higher floor, twice. Boards lead up to each; a blow may throw him off them.
  void FollowUp() {
    constexpr float kFloor = 8.5f;
    const bool below = Pilgrim().Position().y - fighter.origin.y < kFloor - 0.5f;
    const Steps first = {"walk 20", "walk 24.2", "jump 24.2", "jump 21.5", "jump 24.2", "jump 23"};
    const Steps second = {"walk 23", "jump 21 19", "jump 16.2 14", "jump 14", "jump 16", "jump 14", "jump 14"};
    for (const std::string& step : below ? first : second) {
      const float height = Pilgrim().Position().y;
      fighter.Do(step);
      if (Pilgrim().Position().y < height + (step.starts_with("jump") ? 0.5f : -0.5f)) return;
    }
  }

  void Beat(Enemy& boss) {
    constexpr int kLongest = 10 * 60 * 60;  // frames
    constexpr float kOutOfReach = 7;
    const engine::Ref<Enemy> foe = &boss;
    const std::string name = boss.EntityName;
    struct : engine::Referable {
      float pain = 0;
      int strokes = 0;
    } tally;
    Pilgrim().OnDamageTaken.Add(&tally, [&tally](float life) { tally.pain += life; });
    boss.OnDamageTaken.Add(&tally, [&tally](float) { ++tally.strokes; });
    int frame = 0;
    for (; foe && !foe->Dead(); ++frame) {
      if (frame > kLongest) throw std::runtime_error(name + " can't be beaten");
      foe->Position().y - Pilgrim().Position().y > kOutOfReach ? FollowUp() : fighter.Fight(*foe);
      if (frame == 600) Picture(name);
    }
    fighter.Wait();
    std::printf("%-14s %4d s, %3d strokes, cost %3.0f of %3.0f life\n", name.c_str(), frame / 60, tally.strokes,
                tally.pain, Pilgrim().Stats.Life.CurrentMax());
  }

  int _reading = 0;  // frames for which a page has been open
  bool _pressing = false;
};

TEST_F(PlaythroughTest, FromTheLandingScreenToTheCreditsAndIntoANewGamePlus) {
  ASSERT_NO_FATAL_FAILURE(OpenMenu());
  Press({"Return", "Return"});
  ASSERT_NO_FATAL_FAILURE(WatchOpening("opening"));
  ASSERT_NO_FATAL_FAILURE(WalkRoad());
  const EntityStats& stats = Pilgrim().Stats;
  EXPECT_GT(stats.Purge.Current(), 0);
  EXPECT_GT(stats.Life.GetUpgrades(), 0);
  const float strength = stats.Strength.Final(), grade = stats.SwordGrade.Final();

  fighter.Do("walk 26");
  Press({"E"});
  ASSERT_TRUE(fighter.RunUntil([] { return Core::Cinematics->Running(); }, 20));
  Picture("bell");
  ASSERT_TRUE(Reaches(LogicManager::CREDITS_LEVEL_NAME));
  ASSERT_TRUE(Reaches("MainMenu"));

  fighter.RunFrames(90);
  Picture("unlocked");
  Press({"Return", "Return"});  // the first closes the news that there is a boss rush now
  Picture("finished");
  Press({"O", "Left", "Return"});
  ASSERT_NO_FATAL_FAILURE(WatchOpening("opening-again"));
  EXPECT_TRUE(Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS));
  EXPECT_EQ(Core::GameModeManager->GetNewGamePlusUpgrades(), 1);
  EXPECT_EQ(Core::LevelManager->GetCurrentLevelName(), kHill);
  for (const char* flag : {"D01Z01S04_BOSSDEAD", "BELL_PUZZLE1_ACTIVATED", "D07Z01S03_ENDING_A"})
    EXPECT_FALSE(Core::Events->GetFlag(flag)) << flag;
  const EntityStats& again = Pilgrim().Stats;
  EXPECT_EQ(again.Purge.Current(), 0);
  for (const Attribute* stat : std::initializer_list<const Attribute*>{&again.Life, &again.Fervour, &again.Flask})
    EXPECT_EQ(stat->GetUpgrades(), 0);
  EXPECT_EQ(again.Strength.Final(), strength);
  EXPECT_EQ(again.SwordGrade.Final(), grade);
  fighter.Follow(RouteThrough(kHill, "D17Z01S02", "D01Z01S01"));
  fighter.GoThrough(Fighter::DoorTo("D01Z01S01"));
  EXPECT_EQ(errors.lines, Steps());
}

}  // namespace
