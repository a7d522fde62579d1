/*
 * Plays quests through in their own rooms: two timed races, the bones and the basin in the
 * ossuary, a gate held by two chains, and the fallen pilgrims. The tests set the story's flags or
 * items, enter a level, act with keys or a route, and then compare flags, items, places and logged
 * errors. Most waiting goes through ArrivesIn, which also puts the enemies to sleep, so a fight
 * can't disturb the quest. The fixture collects logged errors through a whole test and judges them
 * at its end.
 */
#include <set>

#include "../Road.h"
#include "../TalkTrial.h"
#include "core/util/Text.h"
#include "engine/scripts/LevelScript.h"
#include "map/NewMapManager.h"
#include "progression/GuiltManager.h"
#include "story/DialogManager.h"
#include "ui/hud/GameplayWidget.h"
#include "ui/hud/VevidaTimer.h"
#include "ui/overlays/FadeWidget.h"
#include "world/interactables/VevidaPortal.h"
#include "world/mechanisms/Gate.h"
#include "world/quests/OssuaryManager.h"

namespace {

class QuestsTest : public TalkTrial {
 protected:
  static constexpr const char *kOssuary = "D01Z02S04", *kSquare = "D01Z02S01";
  static constexpr const char *kTannery = "D02Z01S02", *kGardens = "D04Z01S02";
  static constexpr float kKeeper = -521.2f, kBasin = -508;

  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static VevidaTimer& Timer() { return *UIController::instance->gameplayWidget->vevidaTimer; }
  static std::string Where() { return Core::LevelManager->GetCurrentLevelName(); }
  static void Give(const std::string& id, ItemType type) {
    Core::InventoryManager->AddBaseObject(Core::InventoryManager->GetBaseObject(id, type));
  }
  // Enemies belong to the loaded level, so this has to be done again after each arrival.
  static void Calm() {
    for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->Host().SetActive(false);
  }
  // The level's name alone isn't enough, since control may come back later. The result is decided
  // before the enemies are switched off, and they are switched off even when the wait has failed.
  static bool ArrivesIn(const std::string& level) {
    const bool there = Fighter().RunUntil([&] { return Where() == level && Fighter::HasControl(); });
    Calm();
    return there;
  }
  // Put just above it, he must come to stand beside it.
  static void StepUpTo(const engine::Component& thing) {
    Calm();
    // He is put 0.3 above the thing, and may be at most 0.2 away after the fall. So it fails both
    // when he hangs where he was put and when he drops past the thing.
    Player().Teleport(thing.Position() + glm::vec3(0, 0.3f, 0));
    RunSeconds(0.7f);
    EXPECT_LT(glm::distance(Player().Position(), thing.Position()), 0.2f) << thing.Host().name << " stands on no floor";
  }
  static VevidaPortal& Portal() { return *engine::Scene::FindAny<VevidaPortal>(); }
  // Returns straight after the key, while the journey may still lie ahead. Callers wait with
  // ArrivesIn.
  static void UsePortal() {
    StepUpTo(Portal());
    Key("E");
  }
  // The steps are cut to the route's length, because resizing to more would add empty ones: 100
  // takes the whole of a shorter route, and 1 only its first step. The places in the route count
  // from the parent of "race".
  static void Run(const std::string& race, size_t steps = 100) {
    Steps route = RouteOf(race);
    route.resize(std::min(steps, route.size()));
    Fighter runner;
    runner.hurries = true;
    runner.origin = engine::Scene::FindNamed("race")->Parent()->Position();
    runner.Follow(route);
  }
  static void ExpectAtTheStart(const std::string& race) {
    // A lost race loads the same level again, so its name can't tell the old one from the new. The
    // reference to the old start turns empty when that object is gone, and only then does the wait
    // for arrival mean anything.
    const engine::Ref<VevidaStart> old = engine::Scene::FindAny<VevidaStart>();
    ASSERT_TRUE(Fighter().RunUntil([&] { return !old; }, 70));
    ASSERT_TRUE(ArrivesIn(race));
    // The clock must still be full after three seconds at the start, so it may not run before he
    // sets off.
    RunSeconds(3);
    EXPECT_NEAR(Player().Position().x, engine::Scene::FindAny<VevidaStart>()->Position().x, 0.1f);
    EXPECT_EQ(Timer().remainingTime, Timer().targetTime);
  }

  LoggedErrors errors;
  // A test that provokes an error on purpose has to take it out of the list before it ends, or it
  // fails here.
  void TearDown() override { EXPECT_EQ(errors.lines, std::vector<std::string>()); }
};

TEST_F(QuestsTest, BothRacesAreLeftLostAndWon) {
  Enter(kTannery);
  UsePortal();
  // Before the keeper has given the quest, the portal must leave him where he is and in control.
  EXPECT_TRUE(Fighter::HasControl() && Portal().PortalPreRoot->Active());
  Enter(kOssuary, kSquare);
  UseAt(kKeeper);
  Picture("keeper");
  ReadToTheEnd();
  EXPECT_TRUE(Owns("QI75", ItemType::Quest));

  for (const auto& [room, race] : {std::pair{kGardens, "D14Z01S01"}, {kTannery, "D14Z01S02"}}) {
    SCOPED_TRACE(race);
    Enter(room);
    UsePortal();
    Picture("portal");
    ASSERT_TRUE(ArrivesIn(race));
    // Five units are enough to start the clock. Going back to the start then has to lead him out
    // to the portal he came by.
    Fighter().Do("walk " + std::to_string(Player().Position().x + 5));
    EXPECT_LT(Timer().remainingTime, Timer().targetTime);
    UseAt(engine::Scene::FindAny<VevidaStart>()->Position().x);
    ASSERT_TRUE(ArrivesIn(room));
    EXPECT_FALSE(Timer().Host().Active());
    EXPECT_NEAR(Player().Position().x, Portal().Position().x, 0.1f);

    UsePortal();
    ASSERT_TRUE(ArrivesIn(race));
    // The first step alone starts the race, and then he stands until the time has run out. The
    // second loss is a death, which must leave no guilt behind.
    Run(race, 1);
    Picture(race);
    ExpectAtTheStart(race);  // when the time is up
    Run(race, 1);
    Player().KillInstanteneously();
    ExpectAtTheStart(race);
    EXPECT_EQ(Core::GuiltManager->GetDropsCount(), 0);

    Run(race);
    EXPECT_GT(Timer().remainingTime, 3) << "a clean run leaves too little";
    EXPECT_LT(Timer().remainingTime, 5) << "nobody has to hurry";
    Picture(std::string("goal-") + race);
    Key("E");
    ASSERT_TRUE(Fighter().RunUntil([] { return Where() == kOssuary && Core::Dialog->InDialog; }));
    RunSeconds(0.5f);
    Picture("vevida");
    // The number of pages isn't fixed here: Return is pressed until the talk has sent him out of
    // the ossuary, 30 times at most.
    for (int press = 0; press < 30 && Where() == kOssuary; ++press) Key("Return");
    ASSERT_TRUE(ArrivesIn(room));
    EXPECT_TRUE(Portal().PortalOffRoot->Active() && Player().SpriteRenderer->Enabled());
    Picture("broken");
  }
  EXPECT_TRUE(Core::Events->IsVevidaQuestFinished && Core::Events->GetFlag("VEVIDA_CHALLENGE_2_RETURN"));
  EXPECT_TRUE(Owns("PR201", ItemType::Prayer) && Granted("AC32"));
}

TEST_F(QuestsTest, ARefusalOrTheMenuLeavesNobodyInARace) {
  Core::Events->IsVevidaQuestStarted = true;
  Core::Events->IsVevidaQuestFinished = false;
  Core::Events->VevidaClosedPortals.clear();
  Enter(kGardens);
  // The quest counts as started while the room loads and is withdrawn before he uses the portal.
  // He must come back to the same room, visible and with no fade left, and exactly one error is
  // logged.
  Core::Events->IsVevidaQuestStarted = false;
  UsePortal();
  ASSERT_TRUE(ArrivesIn(kGardens));
  EXPECT_TRUE(Player().SpriteRenderer->Enabled() && !FadeWidget::instance->IsActive());
  EXPECT_EQ(std::exchange(errors.lines, {}), std::vector<std::string>{"*** VevidaQuest. quest was not started"});

  Core::Events->StartVevidaQuest();
  UsePortal();
  ASSERT_TRUE(ArrivesIn("D14Z01S01"));
  Run("D14Z01S01", 1);
  StepUpTo(*engine::Scene::FindAny<VevidaStart>());
  // Leaving and losing now overlap, and either may win. The checks accept the garden or the race,
  // as long as he has control and the events agree with the level he is in.
  Timer().remainingTime = 0.9f;  // it runs out while he is leaving
  Key("E");
  RunSeconds(6);
  EXPECT_TRUE(Fighter::HasControl() && Player().SpriteRenderer->Enabled() && !FadeWidget::instance->IsActive());
  EXPECT_EQ(Core::Events->AreInVevidaLevel(), Where() != kGardens);
  if (Where() == kGardens) UsePortal();
  ASSERT_TRUE(ArrivesIn("D14Z01S01"));
  Run("D14Z01S01", 1);
  EXPECT_TRUE(Core::Events->TeleportZerizazuToGoal());
  RunSeconds(1);
  EXPECT_LT(glm::distance(Player().Position(), engine::Scene::FindAny<VevidaExit>()->Position()), 4);
  Core::Logic->LoadMenuScene();
  ASSERT_TRUE(ArrivesIn("MainMenu"));
  EXPECT_FALSE(Core::Events->AreInVevidaLevel() || Timer().isTimerRunning);
  // Leaves the main menu behind and chooses slot and mode again, so that the state after the visit
  // doesn't reach later tests.
  UIController::instance->HideMainMenu();
  PersistentManager::SetAutomaticSlot(0);
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
}

TEST_F(QuestsTest, TheOssuaryPaysOnceForEachBone) {
  Core::Events->SetFlag("D01Z02S04_KEEPER_MET", true);
  Enter(kOssuary, kSquare);
  Tears().SetCurrent(0);
  int delivered = 0;
  // The totals are 3, 3 and 12, so the tears must be 900, 900 and 3600. The visit with nothing new
  // shows that bones already handed over aren't paid again.
  for (const int carried : {3, 0, 9}) {
    for (int bone = 0; bone < carried; ++bone) Give(Formatted("CO%02d", ++delivered), ItemType::Collectible);
    UseAt(kKeeper);
    ReadToTheEnd();
    EXPECT_EQ(Tears().Current(), delivered * 300);
    EXPECT_EQ(std::ssize(engine::Scene::FindAll<OssuaryItem>()), delivered);
  }
  EXPECT_FALSE(Granted("AC19"));
  // The achievement isn't there right after the last delivery. It comes with the next entry into
  // the room.
  Enter(kOssuary, kSquare);
  EXPECT_TRUE(Granted("AC19"));
  Fighter().Do("walk -516");
  Picture("ossuary");
  OssuaryManager::ResetAlreadyRetrievedCollectibles();
  EXPECT_TRUE(engine::Scene::FindAll<OssuaryItem>().empty());
  EXPECT_EQ(OssuaryManager::GetNonClaimedCollectibles().size(), 12u);

  UseAt(kBasin);
  EXPECT_FALSE(Core::Events->GetFlag("D01Z05S23_CHALICEPUZZLE"));
  Give("QI77", ItemType::Quest);
  // He still stands at the basin from the first try, so the key alone repeats it, now with the
  // item.
  Key("E");
  Picture("basin");
  EXPECT_TRUE(Core::Events->GetFlag("D01Z05S23_CHALICEPUZZLE") && !Owns("QI77", ItemType::Quest) && Granted("AC31"));
}

TEST_F(QuestsTest, OnlyBothChainsOpenTheGate) {
  const auto comeToTheClapper = [](const std::string& picture) {
    Enter("D07Z01S01", "D04Z01S04");
    Fighter walker;
    walker.unkillable = true;  // the belfry's people are no match for a beginner
    walker.Do("walk -519");
    RunSeconds(2.5f);
    Picture(picture);
    return engine::Scene::FindAny<Gate>()->IsOpenOrActivated();
  };
  EXPECT_FALSE(comeToTheClapper("chains"));
  Core::Events->SetFlag("BELL_PUZZLE2_ACTIVATED", true);
  EXPECT_FALSE(comeToTheClapper("one-chain"));
  Core::Events->SetFlag("BELL_PUZZLE1_ACTIVATED", true);
  // The first visit with both flags shows the gate opening, the second that it stays open and the
  // left chain is gone.
  EXPECT_TRUE(comeToTheClapper("breaking"));
  EXPECT_TRUE(comeToTheClapper("free"));
  EXPECT_EQ(engine::Scene::FindNamed("left chain"), nullptr);
}

TEST_F(QuestsTest, AChainIsSeenToFallAfterItsKeeper) {
  const std::string arena = "D02Z01S06";
  for (const char* flag : {"BELL_PUZZLE1_ACTIVATED", "D07Z01S01_CHAIN1_FELL", "D07Z01S01_CLAPPER_FREE"})
    Core::Events->SetFlag(flag, false);
  Enter("D02Z01S04");
  // Forgets the cells revealed so far. The loop at the end can then demand that only the arena is
  // on the map, and that the look at the other level has revealed nothing.
  Core::NewMapManager->ResetPersistence();
  Core::SpawnManager->SpawnFromTeleportOnPrieDieu(arena, true);
  ASSERT_TRUE(ArrivesIn(arena));
  const glm::vec2 place = Player().Position();
  Core::Events->SetFlag("BELL_PUZZLE1_ACTIVATED", true);
  Core::Events->LaunchEvent("BOSS_FIGHT_WON");
  // ArrivesIn would wait in vain here, because he has no control while the chain falls.
  ASSERT_TRUE(Fighter().RunUntil([] { return Where() == "D07Z01S01" && !Core::LevelManager->InsideChangeLevel; }));
  RunSeconds(2.5f);
  EXPECT_TRUE(Core::Events->GetFlag("D07Z01S01_CHAIN1_FELL"));
  EXPECT_FALSE(Fighter::HasControl());
  Picture("chain-falls");
  ASSERT_TRUE(ArrivesIn(arena));
  EXPECT_NEAR(Player().Position().x, place.x, 0.1f);
  EXPECT_EQ(engine::Scene::FindNamed("links"), nullptr);
  EXPECT_EQ(Core::SpawnManager->GetActivePriedieuScene(), arena);
  for (const CellData* cell : Core::NewMapManager->GetAllRevealedCells()) EXPECT_EQ(cell->ZoneId.GetLevelName(), arena);
}

TEST_F(QuestsTest, EveryFallenPilgrimIsHeardAndEveryPortalStands) {
  std::set<std::string> flags;
  for (const std::string& level : ShippedLevels()) {
    SCOPED_TRACE(level);
    Enter(level);
    if (const auto* portal = engine::Scene::FindAny<VevidaPortal>()) StepUpTo(*portal);
    if (const engine::Object* bone = engine::Scene::FindNamed("bone")) StepUpTo(*bone->Get<Interactable>());
    engine::LevelScript* fallen = engine::LevelScript::Named("people/fallen-pilgrim");
    if (!fallen) continue;
    const std::string flag = std::get<std::string>(fallen->Variable("heard"));
    // The insertion fails when two pilgrims share a flag, in which case hearing one would silence
    // the other.
    EXPECT_TRUE(flags.insert(flag).second) << flag;
    StepUpTo(*fallen);
    Key("E");
    Picture("fallen-" + level);
    ReadToTheEnd();
    EXPECT_TRUE(Core::Events->GetFlag(flag));
  }
}

}  // namespace
