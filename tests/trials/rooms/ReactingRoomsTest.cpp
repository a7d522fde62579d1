// The sluice house, the flenser's floor and the hammer hall, opened with the real buttons and visited again.
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sounds.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "map/NewMapManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuAudio.h"
#include "player/ZerizazuDamageArea.h"
#include "progression/GameModeManager.h"
#include "trials/Road.h"
#include "trials/Trial.h"
#include "ui/UIController.h"
#include "ui/overlays/PopUpWidget.h"
#include "world/breakables/BreakableObject.h"
#include "world/interactables/Door.h"
#include "world/mechanisms/ActionableLadder.h"
#include "world/mechanisms/Gate.h"
#include "world/mechanisms/StraightMovingPlatform.h"
#include "world/traps/TriggerBasedTrap.h"

namespace {

// Changes a room with the player's own means and checks what is left of it on the next visit.
// Visit comes first in a test, because it finds the room and sets the origin for Thing, Play and
// the teleports.
class ReactingRoomsTest : public LevelTrial {
 protected:
  void Visit(const std::string& level, const std::string& from) {
    Enter(level, from);
    // Any door will do, since its parent is taken as the room. The ref goes empty when that room
    // is destroyed, which AwaitNewLevel relies on.
    _room = engine::Scene::FindAny<Door>()->Host().Parent();
    _fighter.origin = _room->Position();
    // Set again on every visit, because Die takes it away.
    _fighter.unkillable = true;
    _fighter.RunFrames(1);  // refills the life that spikes took at the last visit
  }
  void Play(const std::vector<std::string>& steps) { _fighter.Follow(steps); }
  template <class T>
  T& Thing(const std::string& path) {
    // The result is not tested, so the path must lead to an object with a T at or below it. The
    // room is looked up anew on each call, which keeps lambdas that use Thing valid after a
    // reload.
    return *_room->Child(path)->GetBelow<T>(engine::Search::All);
  }
  // Both gates have to block the way; with one of them open the hall does not count as shut.
  bool IsShut(const std::string& hall) {
    return Thing<Gate>(hall + "/west gate").collision->Enabled() &&
           Thing<Gate>(hall + "/east gate").collision->Enabled();
  }

  // Not the name of the zone.
  static bool ReadsALine() {
    const PopUpWidget& popUp = *UIController::instance->popUpWidget;
    return popUp.IsShowing && popUp.messageRoot->Active();
  }

  void AwaitNewLevel() {
    // Control alone would not do, as he may still have it in the old room. The empty ref shows
    // that the old room is gone.
    ASSERT_TRUE(_fighter.RunUntil([&] { return !_room && Fighter::HasControl(); }));
  }
  void Die() {
    // Taken off before the blow, so that the fighter's protection cannot interfere with the death.
    // The press of Jump after 400 frames leads on to the new level.
    _fighter.unkillable = false;
    Core::Logic->Zerizazu->KillInstanteneously();
    _fighter.RunFrames(400);
    engine::Input::Press(InputActions::Jump);
    _fighter.RunFrames(2);
    engine::Input::Release(InputActions::Jump);
    AwaitNewLevel();
  }
  void Restart() {
    // Saved, wiped and loaded in this order, so whatever is found afterwards must come from the
    // save and not from memory.
    Core::Persistence->SaveGame(true);
    Core::Logic->ResetAllData();
    ASSERT_TRUE(Core::Persistence->LoadGame(PersistentManager::GetAutomaticSlot()));
    AwaitNewLevel();
  }
  // The three absences follow each other without a reset, so the changes must outlast them in a
  // row. The given check runs three times, each time in a freshly loaded room, and may itself play
  // steps there.
  void AfterADoorADeathAndARestart(const std::string& level, const std::string& from, auto expect) {
    for (const std::string absence : {"door", "death", "restart"}) {
      SCOPED_TRACE("after a " + absence);
      if (absence == "door") Enter(from, level);
      if (absence == "death") Die();
      if (absence == "restart") Restart();
      Visit(level, from);
      expect();
    }
  }

  Fighter _fighter;
  engine::Ref<engine::Object> _room;
};

TEST_F(ReactingRoomsTest, TheSluiceHouseStaysOpen) {
  Visit("D02Z01S01", "D01Z02S01");
  // Counted before the wall is struck. Afterwards there must be exactly one more on each return,
  // so the secret is neither lost nor added twice.
  const size_t secrets = Core::NewMapManager->GetAllRevealSecretsCells().size();
  Play({"walk 26.5", "use", "walk 22.3", "strike 21 3", "walk 20.5", "strike 20 2", "walk 13.2", "strike 12 3",
        "walk 7", "strike 5 6", "walk 2.5", "use"});
  Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(32.6f, 0));
  Play({"use"});
  AfterADoorADeathAndARestart("D02Z01S01", "D01Z02S01", [&] {
    EXPECT_TRUE(Core::InventoryManager->IsRelicOwned("RE04"));
    EXPECT_EQ(Core::NewMapManager->GetAllRevealSecretsCells().size(), secrets + 1);
    Play({"walk 2.5", "descend 9.5"});  // through the gate, over the bridge, past the wall, down the ladder
    EXPECT_NEAR(Thing<ActionableLadder>("ladder").collision->Size().y, 11.7f, 0.1f);
    for (const char* gate : {"sluice", "east gate"}) EXPECT_FALSE(Thing<Gate>(gate).collision->Enabled()) << gate;
    EXPECT_TRUE(Thing<StraightMovingPlatform>("lift").IsRunning());
  });

  auto& ladder = Thing<ActionableLadder>("ladder");
  // The ladder is down at this point. Three uses 20 frames apart send it up, down and up again,
  // each before the last movement is over, so an odd number must leave it rolled up.
  for (int use = 0; use < 3; ++use) ladder.Use(), _fighter.RunFrames(20);
  _fighter.RunFrames(90);
  EXPECT_FALSE(ladder.collision->Enabled()) << "rolled up in the midst of unrolling";
}

TEST_F(ReactingRoomsTest, TheFlensersDeathLetsALadderDownForGood) {
  Visit("D02Z01S04", "D02Z01S03");
  // Looks the ladder up on every call, because the room, and the ladder with it, is another object
  // after each return.
  const auto hangs = [&] { return Thing<ActionableLadder>("ladder").collision->Enabled(); };
  _fighter.RunFrames(60);
  EXPECT_FALSE(hangs());
  Thing<EnemySpawnPoint>("axe roller").SpawnedEnemy->Kill();
  EXPECT_TRUE(_fighter.RunUntil(hangs, 3));
  Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(25, 0));
  Play({"climb 20", "walk 18.7", "use"});
  AfterADoorADeathAndARestart("D02Z01S04", "D02Z01S03", [&] {
    EXPECT_TRUE(Core::InventoryManager->IsSwordOwned("HE01"));
    EXPECT_TRUE(hangs());
  });
}

TEST_F(ReactingRoomsTest, TheFlensersHeirsShutTheirHallUntilTheyAreDead) {
  // Set before the visit, so that the room is loaded in its state after the boss's death.
  Core::Events->SetFlag("D02Z01S06_BOSSDEAD", true);
  const auto isShut = [&] { return IsShut("heirs' hall"); };
  Visit("D02Z01S04", "D02Z01S06");
  // For 150 frames he waits outside while the heirs live, and the hall must stay open. It is his
  // step inside that shuts it.
  _fighter.RunFrames(150);
  EXPECT_FALSE(isShut());
  Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(16.5f, 0));
  EXPECT_TRUE(_fighter.RunUntil(isShut, 1));
  _fighter.RunFrames(120);
  EXPECT_TRUE(isShut()) << "though they live";
  for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->Kill();
  EXPECT_TRUE(_fighter.RunUntil([&] { return !isShut(); }, 3));

  Enter("D02Z01S06", "D02Z01S04");
  // The heirs were killed before this return, so standing in the same place for a second must not
  // shut the hall again.
  Visit("D02Z01S04", "D02Z01S06");
  Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(16.5f, 0));
  _fighter.RunFrames(60);
  EXPECT_FALSE(isShut());
}

TEST_F(ReactingRoomsTest, AHallIsShutOnlyWhileSomebodyInsideCanBeFought) {
  struct Entrance {
    const char *level, *from, *hall;
    glm::vec2 before;
    float way;
  };
  const Entrance kings{"D01Z01S02", "D01Z01S01", "king's hall", {18.5f, -4}, 1};
  // Walks towards the hall for at most 2.5 seconds and tells whether both gates shut in that time.
  // The input is released in either case, so he does not run on in the next step.
  const auto enter = [&](const Entrance& entrance) {
    engine::Input::SetAxis(InputActions::Move_Horizontal, entrance.way);
    const bool shut = _fighter.RunUntil([&] { return IsShut(entrance.hall); }, 2.5f);
    engine::Input::ReleaseAll();
    return shut;
  };
  const auto visit = [&](const Entrance& entrance) {
    // The spawner is reset and another level entered first, so that each entrance meets living
    // guards. The player then starts just outside, and 1 or -1 leads him in.
    Core::Logic->EnemySpawner->Reset();
    Enter(entrance.from);
    Visit(entrance.level, entrance.from);
    Core::Logic->Zerizazu->Teleport(_fighter.origin + entrance.before);
    _fighter.RunFrames(2);
  };
  for (const Entrance& entrance : {kings,
                                   Entrance{"D01Z01S02", "D01Z01S03", "king's hall", {51.5f, -4}, -1},
                                   {"D05Z01S02", "D05Z01S03", "masters' gallery", {35.7f, 0}, 1},
                                   {"D05Z01S02", "D05Z01S01", "masters' gallery", {56.3f, 0}, -1},
                                   {"D04Z01S02", "D04Z01S03", "hall below the aqueduct", {54, 0}, -1}}) {
    SCOPED_TRACE(std::string(entrance.hall) + " from " + entrance.from);
    visit(entrance);
    EXPECT_TRUE(enter(entrance));
    EXPECT_FALSE(_fighter.RunUntil([&] { return !IsShut(entrance.hall); }, 3)) << "though they live";
  }

  visit(kings);
  EXPECT_TRUE(enter(kings));
  _fighter.RunFrames(60);
  // The condition has an effect of its own: on every frame it switches off the guards' damage
  // areas again, in case their behaviour switches them on. The hall has to open within seven
  // seconds though the guards live.
  const auto opensWhenTheyHide = [&] {
    for (Enemy* guard : engine::Scene::FindAll<Enemy>()) guard->DamageArea->EnableCollider(false);
    return !IsShut(kings.hall);
  };
  EXPECT_TRUE(_fighter.RunUntil(opensWhenTheyHide, 7)) << "he is locked in alone";

  // Taken back so that the hall counts as unwon on the next visit, and once more at the end for
  // the tests after this one.
  Core::Events->SetFlag("D01Z01S02_KING", false);
  visit(kings);
  for (Enemy* guard : engine::Scene::FindAll<Enemy>()) guard->Kill();
  EXPECT_FALSE(enter(kings)) << "they were killed from outside";
  Core::Events->SetFlag("D01Z01S02_KING", false);
}

TEST_F(ReactingRoomsTest, AHallStaysGuardedWhenThoseWhoKilledHimHide) {
  Core::Logic->EnemySpawner->Reset();
  Visit("D01Z01S02", "D01Z01S01");
  Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(27, -4));
  ASSERT_TRUE(_fighter.RunUntil([&] { return IsShut("king's hall"); }));
  // The hook runs on each frame, including those that Die lets pass, so the guards stay hidden
  // through his whole death. The opening of the hall must not be taken for a victory then, and the
  // king's flag stays unset.
  _fighter.onFrame = [] {
    for (Enemy* guard : engine::Scene::FindAll<Enemy>()) guard->DamageArea->EnableCollider(false);
  };
  Die();
  EXPECT_FALSE(Core::Events->GetFlag("D01Z01S02_KING"));
}

TEST_F(ReactingRoomsTest, TheKingsChestTellsOfItsLockWhoeverStandsThereInPeace) {
  Core::Events->SetFlag("D17Z01S01_INTRO", true);
  // The second round comes after leaving and resetting the spawner, so the chest has to speak
  // again once the returned guards are dead too.
  for (const std::string guards : {"the first guards", "those who came back"}) {
    SCOPED_TRACE(guards);
    Visit("D01Z01S02", "D01Z01S01");
    Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(38.3f, -4));
    // Silent while the guards live, even though he already stands at the chest.
    EXPECT_FALSE(_fighter.RunUntil(&ReadsALine, 0.7f));
    for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->Kill();
    EXPECT_TRUE(_fighter.RunUntil(&ReadsALine, 3));
    // First waits for the line to vanish, then for another one. Finding both would mean that it
    // was told twice to someone who never left.
    EXPECT_FALSE(_fighter.RunUntil([] { return !ReadsALine(); }, 4) && _fighter.RunUntil(&ReadsALine, 4))
        << "a second time";
    Enter("D01Z01S01", "D01Z01S02");
    Core::Logic->EnemySpawner->Reset();
  }
}

TEST_F(ReactingRoomsTest, AGateOpensWhenItsOwnGuardIsDeadAndSaysSoBefore) {
  const struct {
    const char *level, *from, *guard, *gate, *stranger;
    glm::vec2 before;  // where one reads
  } cases[] = {{"D03Z01S01", "D01Z02S03", "flagellant", "first gate", "acolyte", {47.5f, 2.7f}},
               {"D02Z01S04", "D02Z01S03", "axe roller", "flenser's gate", "roller", {13.6f, 1.1f}}};
  for (const auto& it : cases) {
    SCOPED_TRACE(it.level);
    Enter(it.from);
    // Wiped while another level is loaded, so that the next visit starts with a shut gate and
    // without what the case before has done.
    Core::Logic->ResetAllData();
    Core::Events->SetFlag("D17Z01S01_INTRO", true);
    Visit(it.level, it.from);
    _fighter.RunFrames(60);
    const engine::Ref<Enemy> guard = Thing<EnemySpawnPoint>(it.guard).SpawnedEnemy;
    const engine::Ref<Enemy> stranger = Thing<EnemySpawnPoint>(it.stranger).SpawnedEnemy;
    // Stands the stranger on the very place of the guard. If the gate went by who is near instead
    // of by its own guard, it would stay shut after the kill.
    stranger->SetPosition(guard->Position());  // he has followed the player
    _fighter.RunFrames(10);
    const Gate& gate = Thing<Gate>(it.gate);
    EXPECT_FALSE(gate.IsOpenOrActivated());
    // Everybody is hidden while he reads, so no fight disturbs the message. Guard and stranger
    // return before the kill.
    for (const EnemySpawnPoint* point : engine::Scene::FindAll<EnemySpawnPoint>())
      if (point->SpawnedEnemy) point->SpawnedEnemy->Host().SetActive(false);
    Core::Logic->Zerizazu->Teleport(_fighter.origin + it.before);
    EXPECT_TRUE(_fighter.RunUntil(&ReadsALine, 3)) << "why it stays shut";
    guard->Host().SetActive(true);
    stranger->Host().SetActive(true);
    guard->Kill();
    EXPECT_TRUE(_fighter.RunUntil([&] { return gate.IsOpenOrActivated(); }, 3)) << "a stranger keeps it shut";
    EXPECT_FALSE(stranger->Status.Dead);
  }
}

TEST_F(ReactingRoomsTest, WhoKillsTheGuardBesideItsGateIsNotToldThatItStaysShut) {
  // At 60 frames a second the gate looks every 30 frames, so these counts fall 0, 7, 14 and 21
  // frames into its round. The kill is thus tried at different moments between two looks.
  for (const int frames : {30, 37, 44, 51}) {  // the gate looks for the dead twice a second
    Enter("D01Z02S03");
    Core::Logic->ResetAllData();
    Core::Events->SetFlag("D17Z01S01_INTRO", true);
    Visit("D03Z01S01", "D01Z02S03");
    _fighter.RunFrames(30);
    const engine::Ref<Enemy> guard = Thing<EnemySpawnPoint>("flagellant").SpawnedEnemy;
    Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(47.5f, 2.7f));
    guard->SetPosition(Core::Logic->Zerizazu->Position() - glm::vec3(2, 0, 0));
    bool told = false;
    // Once set it stays set, so a line that shows for a single frame is caught, before the kill,
    // during the opening or in the second after it.
    _fighter.onFrame = [&] { told |= ReadsALine(); };
    _fighter.RunFrames(frames);
    guard->Kill();
    EXPECT_TRUE(_fighter.RunUntil([&] { return Thing<Gate>("first gate").IsOpenOrActivated(); }, 3));
    _fighter.RunFrames(60);
    // The hook refers to a variable of this round of the loop, so it has to go before that
    // variable does.
    _fighter.onFrame = {};
    EXPECT_FALSE(told) << frames;
  }
}

TEST_F(ReactingRoomsTest, AGateThatOpensFromTheOtherSideSaysSoWhileItIsShut) {
  const struct {
    const char *level, *from, *gate;
    glm::vec2 before;  // where one reads
  } cases[] = {{"D02Z01S01", "D02Z01S02", "sluice", {6.2f, 0}},
               {"D02Z01S03", "D02Z01S04", "west sluice", {25.5f, 0}},
               {"D02Z01S03", "D02Z01S07", "mains gate", {63.4f, 12}},
               {"D02Z01S04", "D02Z01S06", "flenser's gate", {11, 0}},
               {"D03Z01S05", "D03Z01S06", "gate", {75, 0}}};
  for (const auto& it : cases)
    for (const bool open : {true, false}) {  // shut again at the end
      SCOPED_TRACE(std::string(it.level) + ", " + it.gate + (open ? ", open" : ", shut"));
      Enter("D01Z02S03");
      Core::Logic->ResetAllData();
      Core::Events->SetFlag("D17Z01S01_INTRO", true);
      Visit(it.level, it.from);
      for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->Host().SetActive(false);
      if (open) Thing<Gate>(it.gate).OpenAtOnce();
      EXPECT_FALSE(_fighter.RunUntil(&ReadsALine, 2)) << "at the door";
      Core::Logic->Zerizazu->Teleport(_fighter.origin + it.before);
      EXPECT_EQ(_fighter.RunUntil(&ReadsALine, 3), !open);
    }
}

TEST_F(ReactingRoomsTest, NobodyFallsFromTheMainsBehindTheShutSluice) {
  Visit("D02Z01S03", "D02Z01S02");
  Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(30, 12));
  engine::Input::SetAxis(InputActions::Move_Horizontal, -1);
  // Two seconds of running west would carry him over the edge if nothing held him. His height must
  // still be the 12 at which he was put.
  _fighter.RunFrames(120);
  engine::Input::ReleaseAll();
  EXPECT_NEAR(Core::Logic->Zerizazu->Position().y, _fighter.origin.y + 12, 0.1f);
}

TEST_F(ReactingRoomsTest, TheMillStaysOpenAndItsGuardDead) {
  Visit("D04Z01S01", "D04Z01S02");
  for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->Damage({.DamageAmount = 1000});
  Play({"walk 71.6", "use", "walk 55.2", "use"});
  AfterADoorADeathAndARestart("D04Z01S01", "D04Z01S02", [&] {
    // Asked on every return, after the way was opened once with two levers. The guard must be gone
    // and his grave shown in his place, which makes two objects that have to agree.
    for (const char* gate : {"east gate", "inner gate", "mill gate"})
      EXPECT_TRUE(Thing<Gate>(gate).IsOpenOrActivated()) << gate;
    EXPECT_FALSE(_room->Child("stoner below the wheel/guard")->Active());
    EXPECT_TRUE(_room->Child("stoner below the wheel/grave")->Active());
  });
}

TEST_F(ReactingRoomsTest, BrokenJarsKeepTheirGatesOpen) {
  Visit("D04Z01S03", "D04Z01S02");
  BeginInRoom(_fighter);
  // Pairs of a starting place and the steps from there. The teleports spare him the ways between
  // the jars, so only the blows themselves are played.
  for (const auto& [place, steps] : {std::pair<glm::vec2, std::vector<std::string>>{{46.2f, 0}, {"strike 47 3"}},
                                     {{42.5f, 5}, {"walk 42", "strike 40.3 3"}},
                                     {{26, 5}, {"walk 27.2", "strike 28.7 3", "walk 15.9", "strike 14.2 3"}}}) {
    Core::Logic->Zerizazu->Teleport(_fighter.origin + place);
    Play(steps);
  }
  AfterADoorADeathAndARestart("D04Z01S03", "D04Z01S02", [&] {
    for (const char* gate : {"pan gate", "widow's gate", "yard gate", "second yard gate"})
      EXPECT_FALSE(Thing<Gate>(gate).collision->Enabled()) << gate;
    // The jars must come back in their Broken state as well, so that gate and jar tell the same
    // story.
    for (const char* jar : {"pan jar", "widow's jar", "yard jar", "second yard jar"})
      EXPECT_EQ(Thing<engine::Animator>(jar).State().id.Text(), "Broken") << jar;
  });
}

TEST_F(ReactingRoomsTest, TheChimesOpenTheHammerHallForGood) {
  Visit("D03Z01S05", "D03Z01S02");
  Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(59.5f, 0));
  Play({"walk 60.8", "strike 62 4", "await bars 74 3", "walk 70.8", "jump 73", "walk 76", "use"});
  AfterADoorADeathAndARestart("D03Z01S05", "D03Z01S02", [&] {
    EXPECT_TRUE(Core::InventoryManager->IsPrayerOwned("PR202"));
    EXPECT_FALSE(Thing<Gate>("gate").collision->Enabled());
  });
}

TEST_F(ReactingRoomsTest, TheFoundrysLiftIsFreedFromBelowAndOpensItsGateForGood) {
  Visit("D03Z01S02", "D03Z01S01");
  BeginInRoom(_fighter);
  const engine::Object& lift = *_room->Child("lift");
  // The lever is tried before the lift is freed. Four seconds later the lift must still be less
  // than 1 above the floor of the room.
  Play({"walk 16.4", "use", "wait 4"});
  EXPECT_LT(lift.Position().y - _fighter.origin.y, 1) << "it is tied up";
  Play({"walk 13.5", "descend 13.5", "descend 4.5", "jump 14 16", "strike 17 4", "walk 20.8", "use", "await lift 18 12",
        "wait 0.5", "walk 32", "use", "wait 1.5"});
  AfterADoorADeathAndARestart("D03Z01S02", "D03Z01S01", [&] {
    EXPECT_FALSE(Thing<Gate>("gate").collision->Enabled());
    // Played on each of the three returns: the same lever that failed at first must now bring the
    // lift up without anything being freed again.
    Play({"walk 16.4", "use", "await lift 18 24"});
  });
}

TEST_F(ReactingRoomsTest, AFarLeverOpensAtOnceAndNobodyIsHurtWhileHeLooks) {
  Visit("D03Z01S03", "D03Z01S02");
  // With nobody active, no enemy can interrupt the use of the lever.
  for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->Host().SetActive(false);
  const Zerizazu& pilgrim = *Core::Logic->Zerizazu;
  Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(64.6f, 10));
  _fighter.RunFrames(30);
  engine::Input::Press(InputActions::Interact);
  _fighter.RunFrames(3);
  engine::Input::Release(InputActions::Interact);
  ASSERT_TRUE(_fighter.RunUntil([&] { return pilgrim.Status.Invulnerable; }, 3));
  // Asked in the moment he becomes invulnerable, without a further wait, so the gate must be open
  // before the camera has finished its look. Control and vulnerability then have to return
  // together within three seconds.
  EXPECT_TRUE(Thing<Gate>("gate").IsOpenOrActivated()) << "whoever dies now would be locked out";
  EXPECT_TRUE(_fighter.RunUntil([&] { return Fighter::HasControl() && !pilgrim.Status.Invulnerable; }, 3));
}

TEST_F(ReactingRoomsTest, AGateOpensForWhoComesFromBehindBeforeHeIsInIt) {
  // Both share a field with real starting places, which are all above 0, so -1 and 0 cannot be
  // mistaken for one.
  constexpr float kOnlyLands = -1, kFromTheDoor = 0;
  struct Way {
    const char *level, *from, *gate;
    float side;      // 1: behind is east of it
    float runsFrom;  // with nothing in his way
  };
  const auto come = [&](const Way& way) {
    Enter("D01Z02S03");
    Core::Logic->ResetAllData();
    Core::Events->SetFlag("D17Z01S01_INTRO", true);
    // The first visit comes from no door and finds the gate shut, so the shut state is what the
    // room remembers. Only the second visit comes from behind, and the gate has to open against
    // that memory.
    Visit(way.level, "");
    EXPECT_TRUE(Thing<Gate>(way.gate).collision->Enabled());  // which is remembered
    Enter("D01Z02S03");
    Visit(way.level, way.from);
    for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->Host().SetActive(false);
  };
  for (const Way& way : {Way{"D01Z01S01", "D01Z01S02", "nave gate", 1, kOnlyLands},
                         {"D01Z01S02", "D01Z01S03", "terrace gate", 1, 68},
                         {"D01Z01S03", "D01Z01S04", "clock gate", 1, 65.5f},
                         {"D01Z02S01", "D01Z02S04", "west gate", -1, 20},
                         {"D01Z02S01", "D02Z01S01", "west gate", 1, kFromTheDoor},
                         {"D01Z02S01", "D02Z01S01", "east gate", -1, kFromTheDoor},
                         {"D01Z02S02", "D01Z02S01", "gate", -1, kFromTheDoor},
                         {"D03Z01S01", "D03Z01S02", "first gate", 1, kOnlyLands},
                         {"D03Z01S01", "D03Z01S02", "gate", 1, kOnlyLands},
                         {"D03Z01S02", "D03Z01S03", "gate", 1, kOnlyLands},
                         {"D03Z01S02", "D03Z01S05", "shaft gate", 1, kOnlyLands},
                         {"D03Z01S03", "D03Z01S04", "gate", 1, kOnlyLands},
                         {"D04Z01S03", "D04Z01S04", "widow's gate", -1, 25},
                         {"D07Z01S05", "D07Z01S02", "gate", 1, kFromTheDoor}}) {
    SCOPED_TRACE(std::string(way.level) + ", " + way.gate + " from " + way.from);
    come(way);
    // Puts him 0.75 beside the gate on its far side and 1 above the ground: east of it with a side
    // of 1, west of it with -1. Five frames must be enough to open it.
    Core::Logic->Zerizazu->Teleport(Thing<Gate>(way.gate).Position() + glm::vec3(way.side * 0.75f, 1, 0));
    _fighter.RunFrames(5);
    EXPECT_TRUE(Thing<Gate>(way.gate).IsOpenOrActivated()) << "he lands beside it";
    if (way.runsFrom == kOnlyLands) continue;

    // Arranged anew, because the landing has just opened the gate and come wipes that.
    come(way);
    Zerizazu& pilgrim = *Core::Logic->Zerizazu;
    if (way.runsFrom != kFromTheDoor) pilgrim.Teleport(_fighter.origin + glm::vec2(way.runsFrom, 0));
    const engine::Object& bars = Thing<Gate>(way.gate).Host().NeedChild("bars");
    engine::Input::SetAxis(InputActions::Move_Horizontal, -way.side);
    // Multiplying by the side gives the distance still to go from either direction: with side -1,
    // he at 10 and the bars at 12, it is (10 - 12) * -1 = 2. The wait ends below 0.5, just before
    // he is in the gate.
    EXPECT_TRUE(_fighter.RunUntil([&] { return (pilgrim.Position().x - bars.Position().x) * way.side < 0.5f; }, 3));
    // It is not enough that the gate counts as open. The bars themselves must have risen above the
    // top of his damage area.
    EXPECT_GT(bars.Position().y, pilgrim.DamageArea->DamageAreaCollider()->WorldBounds().high.y)
        << "he runs through it";
    engine::Input::ReleaseAll();
  }
}

TEST_F(ReactingRoomsTest, TheThreeBellsBringTheBridgeDownForGood) {
  const char *tower = "D07Z01S01", *gardens = "D04Z01S04";
  // Two of the three bells are taken as rung, so only the last one is left for the route through
  // the tower.
  for (const char* chain : {"BELL_PUZZLE1_ACTIVATED", "BELL_PUZZLE2_ACTIVATED"}) Core::Events->SetFlag(chain, true);
  Visit(tower, gardens);
  BeginInRoom(_fighter);
  // The colliders are asked, not the looks, since they decide whether he can stand or climb there.
  const auto carries = [&](const char* way) { return Thing<engine::BoxCollider>(way).Enabled(); };
  EXPECT_FALSE(carries("bridge/planks") || carries("ladder/rungs"));
  Play(RouteThrough(tower, gardens, "D07Z01S05"));
  AfterADoorADeathAndARestart(tower, gardens, [&] {
    EXPECT_TRUE(carries("bridge/planks"));
    EXPECT_TRUE(carries("ladder/rungs")) << "the short way";
  });
}

TEST_F(ReactingRoomsTest, ANewGamePlusHasMoreEnemiesAnotherFindAndAllWeapons) {
  Core::Logic->ResetAllData();
  // Loads the level and counts its enemies after half a second. It is used before and after the
  // change of mode, so that both numbers are taken in the same way.
  const auto visit = [&] {
    Visit("D01Z01S01", "D17Z01S01");
    _fighter.RunFrames(30);
    return engine::Scene::FindAll<Enemy>().size();
  };
  const auto lies = [&](const char* find) { return _room->Child(find)->Active(); };
  const size_t before = visit();
  EXPECT_TRUE(lies("prayer") && !lies("hand bell"));
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS);
  // Another level is entered after the change, so that the next visit loads the courtyard anew in
  // the new mode.
  Enter("D17Z01S01");
  EXPECT_EQ(visit(), before + 2) << "one of each company that comes later";
  EXPECT_TRUE(lies("hand bell") && !lies("prayer"));
  Visit("D02Z01S01", "D01Z02S01");
  EXPECT_TRUE(lies("prayer") && !lies("relic"));
  Visit("D07Z01S05", "D07Z01S01");
  EXPECT_TRUE(lies("stands") && !lies("empty stands"));
  // The mode belongs to the shared game, not to this test. The checks above are EXPECTs, which do
  // not leave the test on failure, so this line is still reached.
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
}

TEST_F(ReactingRoomsTest, ALoneGuardFallsOnceAndLiesThereForGood) {
  for (const auto& [level, from, guard] :
       {std::tuple("D05Z01S02", "D05Z01S01", "guard"), {"D07Z01S05", "D07Z01S01", "squire"}}) {
    SCOPED_TRACE(level);
    // Made anew for each room, so the errors found at the end belong to this guard alone.
    const LoggedErrors errors;
    Visit(level, from);
    // The guard's object may be gone altogether on a return, so it is tested before it is asked
    // whether it is active.
    const auto stands = [&] { return _room->Child(guard) && _room->Child(guard)->Active(); };
    const auto lies = [&] { return _room->Child(std::string(guard) + "'s remains")->Active(); };
    EXPECT_TRUE(stands() && !lies());
    Thing<Enemy>(guard).Kill();
    _fighter.RunFrames(240);
    AfterADoorADeathAndARestart(level, from, [&] { EXPECT_TRUE(!stands() && lies()); });
    EXPECT_EQ(errors.lines, Steps());
  }
}

TEST_F(ReactingRoomsTest, AJarStaysBrokenUntilARest) {
  Visit("D02Z01S01", "D02Z01S02");
  Play({"walk 4.2", "strike 5.4 1"});
  Enter("D02Z01S02", "D02Z01S01");
  Visit("D02Z01S01", "D02Z01S02");
  auto& jar = Thing<BreakableObject>("jar 3");
  EXPECT_TRUE(jar.IsBroken());
  // The neighbouring jar was not struck and must be whole, so the room remembers its jars one by
  // one.
  EXPECT_FALSE(Thing<BreakableObject>("jar 4").IsBroken());
  // The rest happens without leaving the room, so the reference to the jar stays good. The jar has
  // to mend in place and then break a second time.
  Core::Logic->UsePrieDieu();
  _fighter.RunFrames(2);
  EXPECT_TRUE(jar.animator->State().id == engine::NameId("idle"));
  Play({"walk 4.2", "strike 5.4 1"});
  EXPECT_TRUE(jar.animator->State().id != engine::NameId("idle"));
}

TEST_F(ReactingRoomsTest, BramblesHurtUntilTheyAreCutDown) {
  Visit("D02Z01S01", "D02Z01S02");
  const engine::Object& brambles = *_room->Child("brambles");
  _fighter.RunFrames(90);  // a pilgrim who has just appeared takes no hit
  Core::Logic->Zerizazu->Teleport(brambles.Position());
  EXPECT_TRUE(_fighter.RunUntil([&] { return _fighter.wounds > 0; }, 1));
  _fighter.RunFrames(90);
  // Moved out of the thorns to a place from which he walks up and cuts them. They must become
  // inactive within three seconds.
  Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(14.5f, 1));
  Play({"walk 15.4", "strike 17 5"});
  EXPECT_TRUE(_fighter.RunUntil([&] { return !brambles.Active(); }, 3));
}

TEST_F(ReactingRoomsTest, EveryTrapHurtsWhoStaysInItAndNobodyBetween) {
  const std::pair<float, bool> places[] = {{15, true},     {19, false},   {23, true}, {36.5f, true},
                                           {40.2f, false}, {47.5f, true}, {53, true}};
  // The room is loaded anew for each place and its guards are killed, so a wound can come from a
  // trap alone. At the two places between the traps the wait of eight seconds has to run out.
  for (const auto& [x, hurts] : places) {
    Visit("D03Z01S05", "D03Z01S02");
    for (Enemy* guard : engine::Scene::FindAll<Enemy>()) guard->Kill();
    Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(x, 1));
    _fighter.wounds = 0;
    EXPECT_EQ(_fighter.RunUntil([&] { return _fighter.wounds > 0; }, 8), hurts) << "at x = " << x;
  }
}

TEST_F(ReactingRoomsTest, AStruckTrapWithADelayFiresOnce) {
  struct Counter : engine::Referable {
    int uses = 0;
    void Count(TriggerBasedTrap&) { ++uses; }
  } counter;
  Visit("D03Z01S05", "D03Z01S02");
  auto& chime = Thing<TriggerBasedTrap>("chime 1");
  // Equal limits leave no range, so the delay is 1 on every run.
  chime.minDelay = chime.maxDelay = 1;
  chime.OnUsedEvent.Add(&counter, &Counter::Count);
  chime.Damage({});
  _fighter.RunFrames(80);
  // Looked at twice: 80 frames after the blow it still charges, and after 100 it is active, with a
  // single use counted. A trap that fired at the blow and again after the delay would count two.
  EXPECT_EQ(chime.currentState, TriggerBasedTrap::TRIGGER_TRAP_STATES::CHARGING);
  _fighter.RunFrames(20);
  EXPECT_EQ(chime.currentState, TriggerBasedTrap::TRIGGER_TRAP_STATES::ACTIVE);
  EXPECT_EQ(counter.uses, 1);
}

TEST_F(ReactingRoomsTest, StepsInTheVatsSoundOfWater) {
  // For each level one dry place and one in a vat, 1 below the floor. The dry ones show that the
  // value is not simply on for the whole level.
  const std::tuple<const char*, const char*, glm::vec2, bool> places[] = {{"D02Z01S02", "D02Z01S01", {72, 0}, false},
                                                                          {"D02Z01S02", "D02Z01S01", {64, -1}, true},
                                                                          {"D02Z01S04", "D02Z01S03", {70, 0}, false},
                                                                          {"D02Z01S04", "D02Z01S03", {60, -1}, true}};
  for (const auto& [level, from, place, wet] : places) {
    Visit(level, from);
    Core::Logic->Zerizazu->Teleport(_fighter.origin + place);
    _fighter.RunFrames(20);
    EXPECT_EQ(Core::Logic->Zerizazu->Host().GetBelow<ZerizazuAudio>()->WaterValue, wet) << level << " at " << place.x;
  }
}

TEST_F(ReactingRoomsTest, TheGoldenCorpsesHaveMusicWhileThePlayerIsAmongThem) {
  Visit("D02Z01S02", "D02Z01S01");
  // Several instances of the music may exist, and one that plays is enough.
  const auto plays = [] {
    return std::ranges::any_of(engine::Sounds::Find("event:/Music/GoldenCorpses").Instances(),
                               [](const auto& one) { return one.State() == engine::PlaybackState::PLAYING; });
  };
  // He comes from outside, goes in, leaves on the other side and returns, so the music must stop
  // and be able to start again.
  for (const auto& [x, heard] : {std::pair(46.f, false), {29, true}, {15.5f, false}, {29, true}}) {
    Core::Logic->Zerizazu->Teleport(_fighter.origin + glm::vec2(x, 0));
    _fighter.RunFrames(12 * 60);  // once left behind, it goes on to its last bar
    EXPECT_EQ(plays(), heard) << "at " << x;
  }
  // He leaves from among the corpses while the music plays, so the change of level has to end it
  // without the twelve seconds granted above.
  Enter("D02Z01S01", "D02Z01S02");
  EXPECT_FALSE(plays());
}

}  // namespace
