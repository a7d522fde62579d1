// The whole story with real buttons: from the landing screen along the main road, past its five bosses and the credits,
// and into a new game plus. One thing is not as in play: his life is refilled after every blow, since he never dodges.
// It prints how each boss fared, and how long each room takes. The environment variable PICTURES names a folder for
// pictures, SEED makes chance fall otherwise.
#include "Hearing.h"
#include "PlayedGame.h"
#include "engine/base/LogEvent.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "story/Cinematics.h"
#include "trials/Road.h"
#include "trials/Trial.h"
#include "trials/playthrough/Duel.h"
#include "trials/playthrough/Traveller.h"
#include "ui/UIController.h"
#include "ui/menus/title/Landing.h"
#include "world/interactables/PrieDieu.h"

namespace {

constexpr const char *kHill = "D17Z01S01", *kSquare = "D01Z02S01";

float Minutes(int frames) { return float(frames) / 3600; }

class PlaythroughTest : public PlayedGame {
 protected:
  PlaythroughTest() {
    engine::ListenToLog([](const engine::LogMessage&) {});
    fighter.onFrame = [this] {
      ReadTutorial();
      traveller.OnFrame();
    };
    fighter.unkillable = true;
    fighter.onBoss = [this](Enemy& boss) { Beat(boss); };
  }

  void OpenMenu() {
    OpenForPictures({1280, 720});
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
    ASSERT_TRUE(fighter.RunUntil([] { return Core::Events->GetFlag("D17Z01S01_INTRO") && Fighter::HasControl(); }, 40));
    CountFromRoom(fighter);
  }

  void WalkRoad() {
    for (size_t i = 0; i + 1 < kMainRoad.size(); ++i) {
      const std::string &room = kMainRoad[i], &next = kMainRoad[i + 1];
      SCOPED_TRACE(room + " to " + next);
      const int began = fighter.Frames();
      CountFromRoom(fighter);
      if (room == kSquare && kMainRoad[i - 1] == "D01Z02S02") RestInTown();
      traveller.Travel(RouteOnMainRoad(i));
      fighter.GoThrough(Fighter::DoorTo(next));
      std::printf("%s to %s: %.0f s, peak so far %.1f dBFS\n", room.c_str(), next.c_str(),
                  Minutes(fighter.Frames() - began) * 60, hearing.Peak());
    }
    CountFromRoom(fighter);
    std::printf("The main road takes %.1f minutes.\n", Minutes(fighter.Frames()));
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

  Traveller traveller{fighter};
  LoggedErrors errors;
  const Hearing hearing;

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
    EXPECT_EQ(Hearing::Effects(), Steps());
    Press({"Return"});
    Picture("slots");
    Press({"Return"});
    ASSERT_TRUE(Reaches(kSquare));
    ASSERT_TRUE(fighter.RunUntil(Fighter::HasControl));
    EXPECT_EQ(Pilgrim().Stats.Strength.Final(), strength);
    EXPECT_EQ(Pilgrim().Stats.Purge.Current(), tears);
    CountFromRoom(fighter);
  }

  // Closes a page that explains a move, once he has looked at it for a second.
  void ReadTutorial() {
    const bool open = UIController::instance && UIController::instance->IsTutorialActive();
    _reading = open ? _reading + 1 : 0;
    const bool presses = _reading % 60 > 56;
    if (presses != std::exchange(_pressing, presses))
      presses ? engine::Input::PressKey("Escape") : engine::Input::ReleaseKey("Escape");
  }

  void Beat(Enemy& boss) {
    Picture(boss.EntityName);
    Duel(fighter, boss, [&] { return FollowUp(fighter, boss); });
  }

  int _reading = 0;  // frames for which a page has been open
  bool _pressing = false;
};

TEST_F(PlaythroughTest, FromTheLandingScreenToTheCreditsAndIntoANewGamePlus) {
  SeedDice();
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
  EXPECT_EQ(Hearing::Effects(), Steps());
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
  std::erase(errors.lines, "COULDNT JUMP, THERES NO FLOOR");  // a jar thrower says so, and stays where it is
  EXPECT_EQ(errors.lines, Steps());

  std::printf("%.1f LUFS, peak %.1f dBFS, silent for %.1f s at most\n", hearing.Loudness(), hearing.Peak(),
              hearing.LongestSilence());
  EXPECT_LT(hearing.Peak(), Hearing::kCeiling) << hearing.TooLoud();
  EXPECT_LT(hearing.LongestSilence(), 8) << "only words stand still for so long";
}

}  // namespace
