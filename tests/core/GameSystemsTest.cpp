// The game systems that keep something: flags, pools, metrics, the screen.
#include <sstream>

#include "GameTest.h"
#include "analytics/MetricManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyHealthBar.h"
#include "engine/files/Files.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Window.h"
#include "engine/scene/Time.h"
#include "levels/LevelInitializer.h"
#include "progression/AchievementsManager.h"
#include "progression/GameModeManager.h"
#include "screen/FpsLimiter.h"
#include "screen/ScreenFreezeManager.h"
#include "screen/ScreenManager.h"
#include "screen/ShockwaveManager.h"
#include "ui/menus/OptionsWidget.h"

namespace {

// Writes down flag changes and launched events in one list, so a test can compare their order
// across both kinds as well as their text.
class Ear : public engine::Referable {
 public:
  // Listens from construction on, so it must be created before the calls that a test wants to
  // hear.
  Ear() {
    Core::Events->OnFlagChanged.Add(this, &Ear::Flag);
    Core::Events->OnEventLaunched.Add(this, &Ear::Event);
  }
  std::vector<std::string> heard;

 private:
  void Flag(const std::string& id, bool value) { heard.push_back(id + (value ? " on" : " off")); }
  void Event(const std::string& id, const std::string& parameter) { heard.push_back(id + " " + parameter); }
};

class GameSystemsTest : public GameTest {
  // The initialiser runs at program start, before the tests, so the level is registered by the
  // time a test enters it. The value itself is not used.
  static inline const bool another = AddLevel("D98Z01S02");
};

// Ids are brought to capitals with underscores, both when set and when asked for: "gate open",
// "GATE_OPEN" and "Gate Open" are the same flag.
TEST_F(GameSystemsTest, FlagsAndEventsAreOneInEveryWriting) {
  EventManager& events = *Core::Events;
  Ear ear;
  events.SetFlag("gate open", true);
  // The flag is on already, yet setting it again is announced again, hence two equal entries in
  // the list.
  events.SetFlag("GATE_OPEN", true);
  events.SetFlag("", true);
  // Launched without a parameter, an event is heard with NO_PARAMS. The next call shows that a
  // given parameter is rewritten like an id: "by fire" becomes BY_FIRE.
  events.LaunchEvent("boss dead");
  events.LaunchEvent("Boss Dead", "by fire");
  EXPECT_TRUE(events.GetFlag("Gate Open"));
  EXPECT_EQ(ear.heard,
            (std::vector<std::string>{"GATE_OPEN on", "GATE_OPEN on", "BOSS_DEAD NO_PARAMS", "BOSS_DEAD BY_FIRE"}));
}

TEST_F(GameSystemsTest, ANewGamePlusKeepsWhatItMust) {
  EventManager& events = *Core::Events;
  events.SetFlag("MET_THE_MONK", true);
  // The third argument marks the flag to be kept in a new game plus. MET_THE_MONK has no such mark
  // and is lost.
  events.SetFlag("SEEN_THE_END", true, true);
  events.SetFlag("NUN_KILLED", true);
  const auto saved = events.GetCurrentPersistentState("", true);
  events.ResetPersistence();
  // Proves that the reset emptied the flags, so that finding the flag again below can be put down
  // to the restored state.
  EXPECT_FALSE(events.GetFlag("MET_THE_MONK"));

  // Brings back the marks as well as the values: the mark on SEEN_THE_END was set before the
  // reset, and the flag still survives PrepareForNewGamePlus.
  events.SetCurrentPersistentState(*saved, true, "");
  EXPECT_TRUE(events.GetFlag("MET_THE_MONK"));
  events.PrepareForNewGamePlus();
  EXPECT_FALSE(events.GetFlag("MET_THE_MONK"));
  EXPECT_TRUE(events.GetFlag("SEEN_THE_END"));
  EXPECT_TRUE(events.GetFlag("NUN_KILLED"));  // its ending says so
}

TEST_F(GameSystemsTest, DefinedFlagsCountAndKeepTheirMarks) {
  // "abbot dead" and "ABBOT_DEAD" become the same id, so the third entry is a duplicate of the
  // first. It alone asks for the flag to be kept in a new game plus.
  ContentFolder::Write("data/Dialog/Story.json", R"({"FlagObjectList": {"flagList": [
    {"id": "abbot dead", "sourceList": "Story", "addToPercentage": true},
    {"id": "ALL_SEEN", "addToPercentage": true, "percentageType": "Map"},
    {"id": "ABBOT_DEAD", "preserveInNewGamePlus": true}]}})");
  EventManager& events = *Core::Events;
  // Empties the log, so that the count below covers just what the reset writes. The reset reads
  // the definitions again and reports the duplicate.
  ContentFolder::TakeLog();
  events.ResetPersistence();
  EXPECT_EQ(std::ranges::count(ContentFolder::TakeLog(), "Duplicate Flag ABBOT_DEAD List:Story, Story"), 1);

  EventManager::FlagPersistenceData saved;
  // The saved state marks both flags as kept. ABBOT_DEAD is dropped all the same at the end, so
  // neither that mark nor the duplicate's outweighs the first definition.
  saved.flags = saved.flagsPreserve = {{"ABBOT_DEAD", true}, {"ALL_SEEN", true}};
  events.SetCurrentPersistentState(saved, true, "");
  EXPECT_EQ(events.GetPercentageCompletition(), 39);
  events.PrepareForNewGamePlus();
  EXPECT_FALSE(events.GetFlag("ABBOT_DEAD"));
}

TEST_F(GameSystemsTest, AShortFrameIsFilledUpToASixtieth) {
  const FpsLimiter& limiter = *engine::Scene::FindAny<FpsLimiter>();
  // A sixtieth of a second is 16.67 ms. After 10 ms there are 6.67 left, cut down to 6; after 20
  // ms the frame is already too long, and the answer is 0, not a negative number.
  EXPECT_EQ(limiter.MillisecondsLeft(0.010f), 6);
  EXPECT_EQ(limiter.MillisecondsLeft(0.020f), 0);
}

TEST_F(GameSystemsTest, APoolHandsOutWhatWasUsedLongestAgo) {
  engine::Object& prefab = *engine::Assets::Template("level/scenery/candles");
  PoolManager& pools = *PoolManager::Instance();
  // The pool is a queue: the object at its front is handed out and goes to the back, even if it is
  // still in use. With two objects the third take therefore returns the first one again.
  pools.CreatePool(prefab, 2);
  const auto take = [&] { return pools.ReuseObject(prefab, Here(), {1, 0, 0, 0})->GameObject(); };
  engine::Object *first = take(), *second = take();
  EXPECT_NE(first, second);
  EXPECT_EQ(take(), first);
  // Adds to the existing pool. The queue is then second, first, third, and the takes that follow
  // come out in that order.
  pools.CreatePool(prefab, 1);  // the new one queues behind both
  EXPECT_EQ(take(), second);
  EXPECT_EQ(take(), first);
  engine::Object* third = take();
  EXPECT_TRUE(third != first && third != second);
  // After those takes second is at the front again, so the next take meets the destroyed object.
  // The frame in between lets the destruction take effect.
  second->Destroy();
  RunFrames(1);
  EXPECT_TRUE(take()->Active());  // another one stands in for it
}

TEST_F(GameSystemsTest, NothingThatFliesFollowsIntoTheNextLevel) {
  // These references are used after the level change too, so the pooled objects have to be
  // switched off by it, not destroyed.
  std::vector<engine::Ref<engine::Object>> flying;
  for (const char* kind : {"Projectiles/Skull", "Projectiles/Sickle", "Mines/West", "effects/slam"})
    flying.emplace_back(TakeFromPool(engine::Assets::Template(kind), Here({3, 2})));
  RunFrames(1);
  // Checked before the change, so that finding them inactive afterwards is the work of entering
  // the level.
  for (const auto& one : flying) EXPECT_TRUE(one->Active()) << one->name;
  Enter("D98Z01S02");
  for (const auto& one : flying) EXPECT_FALSE(one->Active()) << one->name;
}

TEST_F(GameSystemsTest, OnlyWhatCountsIsSent) {
  MetricManager& metrics = *Core::Metrics;
  const auto sent = [] { return engine::Files::Read(engine::Files::Folder() + "/analytics.log").value_or(""); };
  // The log may hold lines from before this test. Remembering its length lets the test compare
  // just what is added; a missing file counts as empty.
  const size_t before = sent().size();
  metrics.MetricsReset();
  metrics.CustomEvent("PLAYER_DEATH", "Nun");
  // Counted but not sent, and so missing from the expected log. The unknown event and the timed
  // one leave no line there either.
  metrics.CustomEvent("PARRY_USED");
  metrics.CustomEvent("NORMAL_BOSS_KILLED", "", 0);
  metrics.CustomEvent("NO_SUCH_EVENT");
  metrics.CustomEventTime("PLAYER_DEATH", "D01Z01S01", 10);
  EXPECT_EQ(metrics.counters[MetricManager::PARRY_USED], 1);

  std::string log, line;
  // Drops what stands before the "event" field in each line. A line without that field makes
  // substr throw, which fails the test.
  for (std::istringstream lines(sent().substr(before)); std::getline(lines, line);)
    log += line.substr(line.find("\"event")) + '\n';
  EXPECT_EQ(log,
            "\"event\":\"D98Z01S01_LOGIC:PLAYER_DEATH:Nun\"}\n"
            "\"event\":\"D98Z01S01_LOGIC:NORMAL_BOSS_KILLED\",\"value\":0.0}\n");
}

TEST_F(GameSystemsTest, AWoundedEnemyShowsItsLifeOnDemand) {
  Enemy& dummy = Spawn<Enemy>("Enemies/CombatDummy", {4, 0});
  RunFrames(2);
  auto& bar = *dummy.Host().GetBelow<EnemyHealthBar>(engine::Search::All);
  // Takes a share of the full life, waits 0.3 seconds for the bar to react and tells whether it is
  // shown.
  const auto wound = [&](float share) {
    dummy.Damage(dummy.Stats.Life.Final() * share);
    RunSeconds(0.3f);
    return bar.barRoot->Active();
  };
  EXPECT_FALSE(wound(0.1f));
  Core::Events->SetFlag("SHOW_ENEMY_BAR", true);
  // Together with the first blow 0.1 + 0.58 = 0.68 of the life is gone. The remaining 0.32 of 16
  // is 5.12, and the bar is set to the whole number 5.
  EXPECT_TRUE(wound(0.58f));
  EXPECT_EQ(bar.instantBar->LocalScale().x, 5);  // 5.12 of 16
  // The second bar follows the first with a delay. By now it has come down to the same width.
  RunSeconds(2);
  EXPECT_EQ(bar.animatedBar->LocalScale().x, 5) << "a stump stays beside the life that is left";
  Core::Events->SetFlag("SHOW_ENEMY_BAR", false);
  dummy.Host().Destroy();
}

TEST_F(GameSystemsTest, AchievementsGrowInTheStoryOnly) {
  AchievementsManager& achievements = *Core::AchievementsManager;
  const GameModeManager::GAME_MODES before = Core::GameModeManager->GetCurrentGameMode();
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::MENU);
  // In the menu mode progress is ignored. The same achievement is then filled after the change to
  // NEW_GAME.
  achievements.AddAchievementProgress("ac46", 40);
  EXPECT_EQ(achievements.CheckAchievementProgress("AC46"), 0);
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
  // Seven times 100/7 in float need not add up to exactly 100. The achievement must be granted
  // despite such a rounding error.
  for (int i = 0; i < 7; ++i) achievements.Achievements["AC46"].AddProgressSafeTo99(100 / 7.f);
  EXPECT_TRUE(achievements.CheckAchievementGranted("AC46"));
  achievements.ResetPersistence();
  Core::GameModeManager->ChangeMode(before);
}

TEST_F(GameSystemsTest, TheVirtualScreenFitsEveryWindow) {
  using enum OptionsWidget::SCALING_STRATEGY;
  struct Case {
    glm::ivec2 window;
    OptionsWidget::SCALING_STRATEGY chosen;
    float shown;  // half the height that the last camera shows, in points
  };
  // PIXEL_PERFECT enlarges by a whole factor and shows more of the level in the rest: 1280 x 800
  // takes factor 2, so 800 / 2 / 2 = 200, and 768 / 2 / 2 = 192. SCALE fills the height and stays
  // at 180. At 320 x 180 no whole factor fits, and 180 is kept.
  const Case cases[] = {{{1920, 1080}, PIXEL_PERFECT, 180}, {{2400, 1080}, SCALE, 180},
                        {{1280, 800}, PIXEL_PERFECT, 200},  {{1366, 768}, PIXEL_PERFECT, 192},
                        {{1366, 768}, SCALE, 180},          {{320, 180}, PIXEL_PERFECT, 180},
                        {{1280, 720}, PIXEL_PERFECT, 180}};
  for (const Case& one : cases) {
    OptionsWidget::Instance->currentScalingStrategy = one.chosen;
    engine::Window::SetSize(one.window);
    Core::Screen->FitScreenCamera();
    EXPECT_FLOAT_EQ(Core::Screen->VirtualCamera()->size, one.shown) << one.window.x << " x " << one.window.y;
  }
}

TEST_F(GameSystemsTest, ASecondShockwaveTakesThePlaceOfTheFirst) {
  RunSeconds(2);  // the camera comes to rest
  auto& waves = *engine::Scene::FindAny<ShockwaveManager>();
  const engine::Material& wave = *waves.shockWaveMaterial;
  const glm::vec3 middle = Core::Screen->GameCamera()->Position();
  // The radius runs from 0.3 to 2 in 0.5 seconds, so halfway it is 0.3 + 1.7 / 2 = 1.15.
  waves.Shockwave(middle, 0.5f, 0.3f, 2);
  RunSeconds(0.25f);
  EXPECT_NEAR(wave.GetFloat("_Radius"), 1.15f, 0.06f);
  EXPECT_FALSE(wave.idle);
  waves.Shockwave(middle + glm::vec3(5, 0, 0), 0.5f, 0.3f, 2);
  EXPECT_FLOAT_EQ(wave.GetFloat("_Radius"), 0.3f);
  // The middle of the screen is 0.5. The new wave starts 5 units to the right in a view 20 units
  // wide: 0.5 + 5 / 20 = 0.75.
  EXPECT_NEAR(wave.GetFloat("_CenterX"), 0.75f, 0.02f);
  // The first wave would have ended during this wait and reset the radius. The second is at 0.3 +
  // 1.7 * 0.8 = 1.66 instead.
  RunSeconds(0.4f);
  EXPECT_GT(wave.GetFloat("_Radius"), 1.5f);
  RunSeconds(0.2f);
  // Once the wave is over the radius is parked below zero and the material is idle.
  EXPECT_FLOAT_EQ(wave.GetFloat("_Radius"), -0.2f);
  EXPECT_TRUE(wave.idle);
}

TEST_F(GameSystemsTest, APausedGameStaysPausedThroughAFreeze) {
  // Runs one frame first and then reads the scale, so a change made just before has had a frame to
  // arrive.
  const auto scale = [] { return RunFrames(1), engine::Time::scale; };
  ScreenFreezeManager& freeze = *Core::Logic->ScreenFreeze();
  freeze.Freeze(0.01f, 0.5f);
  RunFrames(2);
  // The freeze asked for 0.01, but the scale does not go below 0.1.
  EXPECT_FLOAT_EQ(scale(), 0.1f);
  Core::Logic->PauseGame();
  // Asked for during the pause. One second passes, longer than the freeze lasts, and the scale
  // must still be 0: the pause comes first, and the freeze waits.
  freeze.Freeze(0.3f, 0.5f);
  RunSeconds(1);
  EXPECT_EQ(scale(), 0);
  Core::Logic->ResumeGame();
  RunFrames(4);
  EXPECT_FLOAT_EQ(scale(), 0.3f);  // its time counts from here
  RunSeconds(0.4f);
  EXPECT_FLOAT_EQ(scale(), 0.3f);
  // The length is not stretched by the slowed time: 0.6 seconds at a scale of 0.3 would be just
  // 0.18, yet the freeze of 0.5 is over.
  RunSeconds(0.2f);
  EXPECT_EQ(scale(), 1);
  EXPECT_FALSE(freeze.IsScreenFreeze);
}

}  // namespace
