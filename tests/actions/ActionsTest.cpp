/*
 * Runs script actions in the real game and checks where they lead. Most tests hand a few actions
 * to Run, which wraps them in a small script, and then look at the state it has reached or at what
 * has changed in the player, the enemies or the interface. One test plays a longer script instead,
 * which belongs to the trial level and ends in the refuge. The tests share one running game, so
 * several enter a level anew or reset the spawner first. The last one needs no game and compares
 * the page about the actions with the program's own catalogue.
 */
#include <fstream>
#include <functional>
#include <sstream>

#include "GameTest.h"
#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/input/Input.h"
#include "engine/scripts/LevelScript.h"
#include "engine/trees/BehaviourTree.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/AnimatorInyector.h"
#include "player/Zerizazu.h"
#include "player/abilities/Healing.h"
#include "progression/GameModeManager.h"
#include "story/DialogManager.h"
#include "ui/UIController.h"
#include "ui/overlays/FadeWidget.h"

namespace {

using engine::LevelScript;

class ActionsTest : public GameTest {
 protected:
  static constexpr const char *kTrial = "D98Z01S02", *kRefuge = "D98Z01S03";

  static void SetUpTestSuite() {
    // The teleportName has to equal the telportName of an object in the refuge level, which is
    // where he arrives.
    ContentFolder::Write("data/Teleport/refuge.json", R"({"TeleportDestination": {
      "id": "REFUGE", "sceneName": "D98Z01S03", "teleportName": "arrival"}})");
    ContentFolder::Write("data/Dialog/DLG_9801.json",
                         R"({"DialogObject": {"id": "DLG_9801", "dialogLines": ["Well fought."]}})");
    ContentFolder::Write("data/Dialog/MSG_9801.json", R"({"MsgObject": {"id": "MSG_9801", "msgLines": ["Shut."]}})");
    // A lever, a death, a gift, a dialogue and a fade lead to the journey. The states "kill" and
    // "who" form a loop: a death that isn't an Enemy's sends the script back to wait for the next
    // one.
    ContentFolder::Write("scripts/trial.json", R"({"variables": {"dead": null}, "states": {
      "lever": {"do": {"EventListener": "trial lever"}, "then": "kill"},
      "kill": {"do": {"EntityDead": {"entity": "$dead", "onSuccess": "who"}}},
      "who": {"do": {"ObjectIsType": {"entity": "$dead", "type": "Enemy", "onSuccess": "give", "onFailure": "kill"}}},
      "give": {"do": {"ItemAddition": {"itemType": "Bead", "objectId": "RB01", "showMessage": true}}, "then": "speak"},
      "speak": {"do": {"DialogStart": "DLG_9801"}, "then": "darken"},
      "darken": {"do": {"CameraFade": {"FadeOut": true, "Duration": 0.2, "originColor": "#00000000"}}, "then": "spawn"},
      "spawn": {"do": [{"EnableStandByEnemies": ["../guard"]},
                       {"CameraFade": {"Duration": 1.5, "endColor": "#00000000"}}], "then": "leave"},
      "leave": {"do": {"Teleport": "REFUGE"}}}})");
    ContentFolder::Write("scripts/refuge.json", R"({"states": {
      "arrive": {"on": {"ON LEVEL READY": "save"}},
      "save": {"do": {"SaveManually": {"levelID": "D98Z01S03", "prieDieuPersistentID": "altar"}}}}})");
    // The lever stands within reach of the start, so that no walking is needed. The nun's
    // behaviour is off, so she stays out of the way until a test wants her, and the guard waits
    // for the script to call him by "../guard".
    AddLevel(kTrial, R"({
      "lever": {"like": "level/mechanisms/lever", "at": [0.5, 0], "Lever": {"onActivation": "TRIAL_LEVER"}},
      "nun": {"at": [12, 0], "EnemySpawnPoint": {"selectedEnemy": "Enemies/Nun", "EnableBehaviourOnLoad": false}},
      "guard": {"at": [-15, 0], "EnemySpawnPoint": {"selectedEnemy": "Enemies/Nun", "SpawnOnArena": true}},
      "trial": {"LevelScript": {"script": "trial"}}})");
    AddLevel(kRefuge, R"({"arrival": {"at": [5, 0], "Teleport": {"telportName": "arrival"}},
                          "refuge": {"LevelScript": {"script": "refuge"}}})");
  }

  // Starts a script whose first state, "start", holds the actions. "done" follows when they have finished.
  static LevelScript& Run(const std::string& actions, engine::Object* parent = nullptr) {
    // Each call gets a file name of its own, so that it can't meet a script already loaded under
    // the same one.
    static int files = 0;
    const std::string path = "case" + std::to_string(++files);
    // The actions are pasted in as raw JSON, so a single string, an object or an array will do.
    // The state "stored" makes a result visible: an action writes into "truth" and goes there, and
    // true leads on to "yes", false to "no".
    ContentFolder::Write("scripts/" + path + ".json",
                         R"({"variables": {"number": 0, "truth": false, "tint": "#00000000"},
                             "states": {"start": {"then": "done", "do": )" +
                             actions + R"(}, "done": {}, "yes": {}, "no": {},
                             "stored": {"do": {"Compare": {"value": "$truth", "than": true, "yes": "yes", "no": "no"}}}}})");
    LevelScript& script = *engine::Object::Create("script", parent).Add<LevelScript>();
    script.script = engine::Assets::Get<engine::ScriptFile>(path);
    // In this frame the script enters "start" and carries out what is instant, so the caller
    // already sees where that led.
    RunFrames(1);
    return script;
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static void Tap(engine::Action action) {
    // Two frames down and two up, so that taps in a row count as separate presses.
    engine::Input::Press(action);
    RunFrames(2);
    engine::Input::Release(action);
    RunFrames(2);
  }
  static EnemySpawnPoint& SpawnPoint(const char* name) {
    return *engine::Scene::FindNamed(name)->Get<EnemySpawnPoint>();
  }
  static bool Logged(std::string_view text) {
    return std::ranges::any_of(ContentFolder::TakeLog(),
                               [&](const std::string& line) { return line.find(text) != line.npos; });
  }
  static bool Settled() { return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked(); }
};

TEST_F(ActionsTest, EachShapeLeadsItsScriptOn) {
  // The state atOnce is expected after the one frame in Run, later after meanwhile and two more
  // frames. Without later the script must still be where it was.
  struct Case {
    const char *actions, *atOnce;
    const char* later = nullptr;
    std::function<void()> meanwhile = [] {};
  };
  // The first case sets 5 and adds -9, and expects 0 rather than -4. The flags are written in
  // different ways on purpose: "gate open" must be found as "Gate Open", and "bell rung" must
  // answer a wait for BELL_RUNG.
  const Case cases[] = {
      // instant
      {R"([{"PurgeSet": 5}, {"PurgeAdd": -9}, {"Purge": "$number"}, {"Compare": {"value": "$number", "than": 0, "yes": "yes"}}])",
       "yes"},
      {R"([{"SetProperty": {"property": "Object.active", "value": true}}, "Tools.Script2.Action.LifeRefill"])", "done"},
      {R"({"CameraFade": {"endColor": "$tint"}})", "done"},
      // branch
      {R"([{"SetFlag": {"flagName": "gate open", "state": true, "runtimeFlag": true}},
           {"FlagExists": {"flagName": "Gate Open", "outValue": "$truth", "flagAvailable": "stored"}}])",
       "yes"},
      {R"(["BossKeySet", {"BossKeyCheck": {"outValue": "$truth", "bossKeyFound": "stored"}}])", "no"},
      {R"({"IsEntityDead": {"onSuccess": "yes"}})", "yes"},
      {R"({"ItemIsOwned": {"itemType": 9, "objectId": "RB01", "onSuccess": "yes"}})", "done"},
      {R"({"ItemAddition": {"itemType": 2, "objectId": "RB99", "onSuccess": "yes", "onFailure": "no"}})", "no"},
      {R"([{"TeleportSetActive": "REFUGE"}, {"TeleportIsActive": {"teleportId": "REFUGE", "teleportAvailable": "yes"}}])",
       "yes"},
      {R"([{"TeleportSetActive": {"teleportId": "REFUGE", "active": null}},
           {"TeleportIsActive": {"teleportId": "REFUGE", "teleportUnavailable": "no"}}])",
       "no"},
      // blank ids
      {R"("Teleport")", "start", "start"},
      {R"("ItemEquip")", "start", "start"},
      {R"(["ShowMessage", "RumbleStop", "IsTipUnlocked", "TeleportIsActive", "ItemUnequip"])", "done"},
      // waits for an event
      {R"({"FlagRaised": {"flagName": "BELL_RUNG", "onSuccess": "yes"}})", "start", "yes",
       [] { Core::Events->SetFlag("bell rung", true); }},
      {R"("WaitForLevel")", "start", "done", [] { LevelScript::Broadcast("POST CUTSCENE"); }},
      {R"({"FlagRaised": "bell rung"})", "start", "start", [] { Core::Events->SetFlag("bell rung", true); }},
      {R"({"EntityAttacked": {"onSuccess": "yes"}})", "start", "yes", [] { Player().Damage(1); }},
      {R"({"TearsAddition": {"Tears": 5, "ShowMessage": true, "onSuccess": "yes"}})", "start", "yes",
       [] { RunSeconds(4.5f); }},
      // polls
      {R"({"WaitForInput": "Interact"})", "start", "done", [] { Tap(InputActions::Interact); }},
      {R"({"ShowMessage": {"textId": "MSG_9801", "timeToWait": 0.5}})", "start", "done",
       [] {
         // Only one frame of the message's 0.5 s has passed here, so it must still be up; the 1.5
         // s after it are ample for it to go.
         EXPECT_TRUE(UIController::instance->IsShowingPopUp());
         RunSeconds(1.5f);
       }},
      {R"([{"InputBlock": {"inputBlockName": "POP_UP", "active": true}}, "WaitForPopUp"])", "start", "done",
       [] { Core::Input->SetBlocker("POP_UP", false); }},
      // runs a sequence
      {R"({"ShowFullMessage": {"type": "BossDefeated", "totalTime": 0.2}})", "start", "done", [] { RunSeconds(1.5f); }},
      // is answered later
      {R"({"ShowQuotePopup": {"fadeInTime": 0.1, "timeActive": 0.2, "fadeOutTime": 0.1, "continueAfterFadeOut": "yes"}})",
       "done", "yes", [] { RunSeconds(1); }},
      // stays active
      {R"(["NoItemEquiped", {"PlayerGrounded": true}])", "start", "start"},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.actions);
    LevelScript& script = Run(each.actions);
    EXPECT_EQ(script.State(), each.atOnce);
    each.meanwhile();
    RunFrames(2);
    EXPECT_EQ(script.State(), each.later ? each.later : each.atOnce);
    // Some cases end while their script still waits. Left alive, it could react to the events of
    // the next ones.
    script.Host().Destroy();
    for (const std::string& line : ContentFolder::TakeLog()) EXPECT_FALSE(line.starts_with("content/")) << line;
  }
}

TEST_F(ActionsTest, APlayerIsKeptFullAndCarriedAndEnemiesSleepAtAWord) {
  Enter(kTrial);
  Run(R"(["EnableUnlimitedFervour", {"SetZerizazuInvincible": true}])");
  // Both are lowered first; otherwise finding them full would prove nothing.
  Player().Stats.Fervour.SetCurrent(0);
  Player().SetCurrentLife(1);
  RunFrames(2);
  EXPECT_EQ(Player().Stats.Fervour.Current(), Player().Stats.Fervour.CurrentMax());
  EXPECT_EQ(Player().CurrentLife(), Player().Stats.Life.CurrentMax());

  engine::Object& cart = engine::Object::Create("cart");
  cart.SetPosition(Player().Position());
  // The script is a child of the cart, so ".." means the cart. He must follow it 3 to the right
  // and 2 up, and not fall back in the 5 frames after.
  Run(R"({"ZerizazuOnElevator": {"enableZerizazuPhysics": false, "parentToElement": ".."}})", &cart);
  cart.SetPosition(cart.Position() + glm::vec3(3, 2, 0));
  RunFrames(5);
  EXPECT_NEAR(glm::distance(Player().Position(), cart.Position()), 0, 0.1f);
  Run(R"({"ZerizazuOnElevator": {"enableZerizazuPhysics": true}})");
  // Time enough to fall the 2 units back to the floor.
  RunSeconds(1);
  EXPECT_TRUE(Player().Status.IsGrounded);
  cart.Destroy();

  const Enemy& nun = *SpawnPoint("nun").SpawnedEnemy;
  // She starts with her behaviour off, so it has to be turned on first for both rounds to show a
  // change. The path climbs from the script to "trial" and from there to the parent of all things
  // in the level.
  for (const bool awake : {true, false}) {
    Run(std::string(R"({"EnableEnemiesBehaviour": {"array": ["../../nun"], "EnableBehaviour": )") +
            (awake ? "true}}" : "false}}"),
        engine::Scene::FindNamed("trial"));
    EXPECT_EQ(nun.Get<engine::BehaviourTree>()->Running(), awake);
  }
}

TEST_F(ActionsTest, NobodyHurtsHimWhileTheCameraIsAwayNorAtOnceWhenItIsBack) {
  // This is no mere look: it strikes him, and a blow that lands takes life. The one blow that is
  // expected to land therefore comes last.
  const auto isHurt = [] {
    const float life = Player().CurrentLife();
    Player().Damage({.DamageAmount = 1});
    return Player().CurrentLife() < life;
  };
  RunSeconds(0.5f);  // in which a new player takes no blow
  Run(R"("CameraModeFree")");
  RunSeconds(1);
  EXPECT_FALSE(isHurt());
  Run(R"("CameraModeNormal")");
  // His protection is expected to outlast the camera's return by more than about 0.3 s and less
  // than about 0.6 s.
  RunSeconds(0.3f);
  EXPECT_FALSE(isHurt());
  RunSeconds(0.3f);
  EXPECT_TRUE(isHurt());
}

TEST_F(ActionsTest, WhoIsThrownCanBePutElsewhere) {
  // The blow is followed by the teleport after 4, 13, 22 and 31 frames, to catch him at different
  // moments of the throw.
  for (int frames = 4; frames < 40; frames += 9) {
    Enter(kTrial);
    RunSeconds(1);
    Player().Damage({.DamageType = DamageType::Heavy, .DamageAmount = 1, .Force = 1});
    RunFrames(frames);
    engine::Object& start = engine::Object::Create("start");
    start.SetPosition(Here({5, 0.5f}));
    Run(R"({"PlayerTeleport": ".."})", &start);
    // Free input alone wouldn't show that the throw is over, so he must also be back in his idle
    // clip.
    EXPECT_TRUE(RunUntil([] { return Settled() && Player().Animator->IsName("Idle"); }, 5)) << frames;
    start.Destroy();
  }
}

TEST_F(ActionsTest, ALeverAndAKillEarnAGiftAWordAndAJourney) {
  // The refuge's script saves on arrival, and the check for slot 1 below looks for the result.
  PersistentManager::SetAutomaticSlot(1);
  Enter(kTrial);
  const engine::Ref<LevelScript> script = LevelScript::Named("trial");
  Tap(InputActions::Interact);
  // The lever raises TRIAL_LEVER, which the script awaits as "trial lever".
  ASSERT_TRUE(RunUntil([&] { return script->State() == "kill" && Settled(); }));
  SpawnPoint("nun").SpawnedEnemy->Kill();
  // No frame passes after the kill: the death itself takes the script through "who" to "give", and
  // the bead is owned although that state hasn't finished.
  EXPECT_EQ(script->State(), "give");
  EXPECT_TRUE(Core::InventoryManager->IsRosaryBeadOwned("RB01"));
  ASSERT_TRUE(RunUntil([] { return Core::Dialog->InDialog; }));
  // At most 50 rounds of 8 frames, so that a dialogue that won't close fails at the wait for
  // "spawn" below instead of hanging.
  for (int i = 0; i < 50 && script->State() == "speak"; ++i)
    Tap(InputActions::UI_Submit), Tap(InputActions::Dialog_Skip);
  const engine::Ref<Enemy> guard = SpawnPoint("guard").SpawnedEnemy;
  EXPECT_FALSE(guard->Host().Active());
  ASSERT_TRUE(RunUntil([&] { return script->State() == "spawn"; }));
  EXPECT_TRUE(FadeWidget::instance->IsActive());
  // The state "spawn" also starts a fade of 1.5 s. The limit of 1.4 s makes sure that the guard
  // doesn't wait for its end.
  EXPECT_TRUE(RunUntil([&] { return guard->Host().Active(); }, 1.4f));
  ASSERT_TRUE(RunUntil([] { return Core::LevelManager->GetCurrentLevelName() == kRefuge && Settled(); }));
  // Here counts from the current level, so this is the place of "arrival" in the refuge.
  EXPECT_NEAR(Player().Position().x, Here({5, 0}).x, 0.1f);

  EXPECT_TRUE(Core::Persistence->ExistSlot(1));
  // Neither this level nor the dialogue DLG_9802 is written by this suite. Each action is expected
  // to name what it can't find in the log.
  Run(R"({"SaveManually": "D98Z99S99"})");
  EXPECT_TRUE(Logged("D98Z99S99"));
  Run(R"({"DialogStart": {"conversation": "DLG_9802", "enablePlayerDialogueMode": false}})");
  EXPECT_TRUE(Logged("DLG_9802"));
  // The save for the unknown level mustn't have replaced the refuge as the active place.
  EXPECT_EQ(Core::SpawnManager->GetActivePriedieuScene(), kRefuge);
}

TEST_F(ActionsTest, ARevivedEnemyIsTheSameAndItsDeathCountsAgain) {
  // Other tests of this suite kill the nun of the same level; the reset keeps their kills from
  // counting here.
  Core::Logic->EnemySpawner->Reset();
  Enter(kTrial);
  EnemySpawnPoint& point = SpawnPoint("nun");
  const engine::Ref<Enemy> nun = point.SpawnedEnemy;
  // The level turns this off. It is needed for her to act again after the revival, which the check
  // of her behaviour tree relies on.
  nun->EnemyBehaviour->EnableBehaviourOnLoad = true;
  Hit deadly;
  deadly.DamageAmount = 9999;
  deadly.AttackingEntity = &Player().Host();
  nun->Damage(deadly);
  ASSERT_TRUE(nun->Status.Dead);
  RunFrames(30);
  // Half a second after the blow her death clip is still playing, so the revival must also call
  // off whatever would follow at its end. The lever is given no spawn point by the level and is
  // listed to show that such an entry does no harm.
  Run(R"({"SpawnEnemies": ["../nun", "../lever"]})", point.Host().Parent());
  EXPECT_EQ(point.SpawnedEnemy, nun);
  EXPECT_FALSE(nun->Status.Dead);
  EXPECT_TRUE(point.HasEnemySpawned);
  RunSeconds(2.5f);  // longer than her death clip
  ASSERT_TRUE(nun && nun->Host().Active());
  EXPECT_TRUE(nun->Get<engine::BehaviourTree>()->Running());

  // With one life left, and him 1.5 units to her left and facing her, a single stroke is enough.
  // The second death comes from a real attack, so she must be open to blows again.
  nun->SetCurrentLife(1);
  Player().Teleport(nun->Position() - glm::vec3(1.5f, 0, 0));
  Player().SetOrientation(EntityOrientation::Right);
  Tap(InputActions::Attack);
  EXPECT_TRUE(RunUntil([&] { return nun->Status.Dead; }, 1));
  EXPECT_FALSE(point.HasEnemySpawned);
}

TEST_F(ActionsTest, AnEnemyWhomAScriptKillsFalls) {
  Core::Logic->EnemySpawner->Reset();
  Enter(kTrial);
  const engine::Ref<Enemy> nun = SpawnPoint("nun").SpawnedEnemy;
  // The script is created beside her under the same parent, and the new name keeps the path from
  // meaning her spawn point, which is called "nun".
  nun->Host().name = "victim";
  Run(R"({"EntityKill": {"entity": "../victim"}})", nun->Host().Parent());
  EXPECT_TRUE(nun->Status.Dead);
  // A Ref becomes false when its object is gone, so this waits for her removal, not just for her
  // death.
  EXPECT_TRUE(RunUntil([&] { return !nun; }, 4));
}

TEST_F(ActionsTest, AnotherSendersUseFinishesAWaitForOneselfWithoutItsEvent) {
  Enter(kTrial);
  engine::Object& lever = *engine::Scene::FindNamed("lever");
  // Two equal waits, of which only the owner will have the lever below it.
  LevelScript& stranger = Run(R"({"InteractableLocked": {"listenOnlySelf": true, "onSuccess": "yes"}})");
  LevelScript& owner = Run(R"({"InteractableLocked": {"listenOnlySelf": true, "onSuccess": "yes"}})");
  lever.SetParent(&owner.Host());
  // Here ".." is the lever. The use of it ends both waits, but only the owner, to whom the lever
  // now belongs, may send its "yes"; the stranger just finishes.
  Run(R"({"UnlockActionable": {"target": "..", "locked": true}})", &lever);
  EXPECT_EQ(stranger.State(), "done");
  EXPECT_EQ(owner.State(), "yes");
}

TEST_F(ActionsTest, WhatIsTakenUntilAnotherLevelSurvivesAReloadAndTheScript) {
  const float stunningSpeed = Player().AnimatorInyector->MaxVSpeedFallStunt;
  // The stunt fall is disabled twice, because a second time might take the changed speed for the
  // original one; the last check would show that. The script is destroyed at once, so the effects
  // can't depend on it.
  Run(R"(["DisableStuntFall", "DisableStuntFall", "DisableZerizazuHealing", "DisableInventoryAndUnequip"])")
      .Host()
      .Destroy();
  EXPECT_FALSE(Player().Healing->Enabled());
  // The constructor has made sure that this is the current level, so entering it is a reload, and
  // what was taken must stay taken. Only the trial level after it gives things back.
  Enter(kFirstLevel);
  EXPECT_FALSE(UIController::instance->CanOpenInventory || Player().Healing->Enabled());
  Enter(kTrial);
  EXPECT_TRUE(UIController::instance->CanOpenInventory);
  EXPECT_TRUE(Player().Healing->Enabled());
  EXPECT_EQ(Player().AnimatorInyector->MaxVSpeedFallStunt, stunningSpeed);
}

TEST_F(ActionsTest, AnEasyFadeClearsAndNamedSoundsHearTheMenuOnceAfterTheirScriptIsGone) {
  // Two sounds under one name must add one listener between them, not two.
  const size_t listeners = Core::GameModeManager->OnEnterMenuMode.Count();
  Run(R"([{"EasyFadeOutAndIn": 0.2}, {"AudioPlayNamedSound": {"soundName": "a", "eventName": "event:/Key Event/HordeAppear"}},
          {"AudioPlayNamedSound": {"soundName": "a", "eventName": "event:/Key Event/HordeAppear"}}])")
      .Host()
      .Destroy();
  EXPECT_TRUE(Core::Audio->IsPlayingNamedSound("a"));
  EXPECT_EQ(Core::GameModeManager->OnEnterMenuMode.Count(), listeners + 1);
  // Raised by hand, as if the menu were entered. The script is gone by now, so the listener must
  // work without it.
  Core::GameModeManager->OnEnterMenuMode();
  EXPECT_FALSE(Core::Audio->IsPlayingNamedSound("a"));
  // The fade is still to be seen after about 1.1 s and must be over after about 2.4 s.
  RunSeconds(1.1f);
  EXPECT_TRUE(FadeWidget::instance->IsActive());
  RunSeconds(1.3f);
  EXPECT_FALSE(FadeWidget::instance->IsActive());
  EXPECT_TRUE(Settled());
}

TEST_F(ActionsTest, AMistakeNamesFileAndStateAndTheRestStillRuns) {
  for (const char* mistake :
       {R"("LifeRefil")", R"({"LifeAdd": {"valeu": 1}})", R"({"FlagRaised": {"onSuccess": "nowhere"}})"}) {
    SCOPED_TRACE(mistake);
    // The round before has set the flag, which would hide a failure in this one.
    Core::Events->SetFlag("RAN", false);
    // The mistakes are an unknown action, an unknown field and an unknown state. They come first
    // in the list, so the flag is raised only if the script goes on after them.
    Run(std::string("[") + mistake + R"(, {"FlagModification": {"flagName": "RAN", "state": true}}])").Host().Destroy();
    EXPECT_TRUE(std::ranges::any_of(ContentFolder::TakeLog(), [](const std::string& line) {
      return line.find("scripts/case") != line.npos && line.find("states/start") != line.npos;
    }));
    EXPECT_TRUE(Core::Events->GetFlag("RAN"));
  }
}

TEST(ActionCatalogue, ThePageIsUpToDate) {
  std::stringstream page;
  // The path is relative to the working directory. If the page can't be read, the text stays
  // empty, and the comparison fails.
  page << std::ifstream("docs/actions.md").rdbuf();
  EXPECT_TRUE(page.str() == engine::ScriptAction::Catalogue()) << "run: ./play --actions > docs/actions.md";
}

}  // namespace
