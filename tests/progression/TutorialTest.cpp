/*
 * Checks when tutorial pages and the signs in the levels appear, and when they hold back. A page
 * is asked for by the player, a script, a place or an event, and then waits until he stands still,
 * no foe is near and nothing else has his attention. While it is shown, the game is paused and
 * input blocked. Tests therefore ask, run some time, read Title and call Close, which lets the
 * next page come. Signs work differently: they stay in the world and fade when their move has been
 * made.
 */
#include "Allocations.h"
#include "ProgressionTest.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "engine/input/PressScript.h"
#include "engine/picture/Camera.h"
#include "engine/texts/Texts.h"
#include "input/InputIcon.h"
#include "input/TouchControllerVisibility.h"
#include "input/TouchRemapManager.h"
#include "inventory/Items.h"
#include "localization/LocalizationManager.h"
#include "persistence/PersistentObject.h"
#include "progression/TutorialManager.h"
#include "ui/UIController.h"
#include "ui/overlays/TutorialWidget.h"
#include "world/interactables/CherubCaptor.h"
#include "world/interactables/Execution.h"

namespace {

class TutorialTest : public ProgressionTest {
 protected:
  static constexpr const char* kLessons = "D98Z01S04";
  // The spot is narrow but eight high, so that a jump passes through it. The two blocks have a
  // ledge at the same height, one with the climbing sign before it, the other with the sign for
  // pulling up.
  static inline const bool level =
      AddLevel(kLessons, R"({"spot": {"at": [3, 4], "TutorialSpot": {"tutorial": "09_DEFENCE", "size": [1, 8]}},
        "wall": {"like": "level/soft-wall", "at": [12, 12], "size": [1, 10]},
        "block": {"like": "level/ground", "at": [-14, 4], "size": [4, 4]}, "ledge": {"like": "level/ledge-right", "at": [-14, 4]},
        "sign": {"like": "level/lessons/climb", "at": [-15.4, 0]},
        "far block": {"like": "level/ground", "at": [-30, 4], "size": [4, 4]}, "far ledge": {"like": "level/ledge-right", "at": [-30, 4]},
        "corner": {"like": "level/lessons/pull-up", "at": [-30, 4]}})");

  TutorialManager& tutorials = *Core::TutorialManager;
  TutorialTest() { tutorials.TutorialsEnabled = true; }

  static TutorialWidget* Page() { return UIController::instance->GetTutorialRoot()->GetBelow<TutorialWidget>(); }
  // Gives an empty title when no page is open, which is how the tests state that none has come.
  static std::string Title() { return Page() ? Page()->texts.at(0).mesh->text : ""; }
  static bool Held() { return UIController::instance->Paused() && Core::Input->HasBlocker("TUTORIAL"); }
  // Also called where no page is expected, so that a page shown by mistake doesn't spoil the next
  // round.
  static void Close() {
    Press(InputActions::UI_Back);
    RunSeconds(0.6f);
  }
};

TEST_F(TutorialTest, TheFirstTwoDeathsThatLeaveGuiltAreExplainedOnceInAGame) {
  // A death without guilt must show nothing and must not use up the first page, which the loop
  // then expects at the next death.
  Player().GuiltDrop = false;
  Die();
  RunSeconds(3);
  EXPECT_EQ(Title(), "") << "it tells of guilt that he doesn't have";
  for (const std::string title : {"Guilt", "Seven Candles", ""}) {
    Die();
    RunSeconds(3);
    EXPECT_EQ(Title(), title);
    EXPECT_EQ(Held(), !title.empty());
    Close();
    EXPECT_FALSE(UIController::instance->Paused() || Core::Input->InputBlocked());
    // What was explained has to survive the file: without that, the second round would show the
    // first page again.
    SaveAndLoad();
  }
  EXPECT_EQ(tutorials.GetUnlockedTutorials().size(), 2u);
  Core::Logic->ResetAllData();
  EXPECT_FALSE(tutorials.AnyTutorialIsUnlocked());
}

TEST_F(TutorialTest, PagesWaitTheirTurnAndOutliveWhoAskedForThem) {
  engine::Object& asker = engine::Object::Create("asker");
  // The routine runs on a component of the asker, who is destroyed before a single frame has
  // passed. The page must come all the same, and the unknown id in between must not block the
  // queue.
  asker.Add<UniqueId>()->Start(tutorials.ShowTutorial("04_RELICS", true));
  Player().ShowTutorial("nothing known");
  Player().ShowTutorial("06_PRAYERS");
  asker.Destroy();
  RunSeconds(1);
  EXPECT_EQ(Title(), "Relics");
  Close();
  RunSeconds(1.3f);
  EXPECT_EQ(Title(), "Prayers");
  EXPECT_EQ(UIController::instance->GetTutorialRoot()->Get<engine::Group>()->alpha, 1);
  EXPECT_TRUE(Held());

  // A copy of the text with the keyboard's keys. Moving the pad's axis makes the pad the active
  // device, and the open page must change its text without being opened anew.
  const std::string withKey = Page()->texts.at(1).mesh->text;
  engine::Controller& pad = engine::Input::ConnectJoystick("Xbox 360 Controller", "0300");
  engine::Input::Set(pad, 0, 1);
  RunFrames(2);
  EXPECT_NE(Page()->texts.at(1).mesh->text, withKey);
  engine::Input::Disconnect(pad);
  Close();
  EXPECT_FALSE(Page());
}

TEST_F(TutorialTest, APageThatFallsDueTwiceBeforeItCanBeShownComesOnce) {
  // In the air no page can be shown, so both requests fall due while he is still dropping. They
  // must merge into one, and after Close nothing may follow.
  Player().Teleport(Player().Position() + glm::vec3(0, 3, 0));
  RunFrames(2);
  for (int stunned = 0; stunned < 2; ++stunned) Player().ShowTutorial("07_EXECUTIONS");
  RunSeconds(2);
  EXPECT_EQ(Title(), "Executions");
  Close();
  RunSeconds(1);
  EXPECT_FALSE(Page());
}

TEST_F(TutorialTest, APageStopsNoRunAndNoTalkThatFollowsAGift) {
  engine::Input::SetAxis(InputActions::Move_Horizontal, 1);
  RunFrames(20);
  // Asked for in full run. The page waits although 0.7 seconds pass, and ten frames after he stops
  // the dialogue takes over, before the page has found its moment.
  Player().ShowTutorial("04_RELICS");
  RunSeconds(0.7f);
  EXPECT_FALSE(Page());
  engine::Input::SetAxis(InputActions::Move_Horizontal, 0);
  RunFrames(10);
  Core::Input->SetBlocker("DIALOG", true);
  RunSeconds(1);
  EXPECT_FALSE(Page());
  Core::Input->SetBlocker("DIALOG", false);
  RunSeconds(1);
  EXPECT_EQ(Title(), "Relics");
  Close();
}

TEST_F(TutorialTest, OnlyAPageAboutAStunnedEnemyComesBesideOne) {
  // With a fighting nun beside him nothing comes. In the other three cases the stun itself brings
  // the page about executions, while the page about defence, asked for in each round, keeps
  // waiting.
  for (const std::string nun : {"fights", "lies stunned", "was struck down before it came", "dies by a blow"}) {
    SCOPED_TRACE("the nun " + nun);
    auto& enemy = Spawn<Enemy>("Enemies/Nun", {2.2f, 0});
    RunSeconds(0.5f);
    // Loads the tutorials afresh, so that the page about executions can come in more than one
    // round.
    tutorials.LoadAllTutorials();
    Player().ShowTutorial("09_DEFENCE");
    const bool stunned = nun != "fights";
    if (stunned) enemy.Damage({.DamageType = DamageType::Stunt, .DamageAmount = 1});
    // Stops just before the page is due, which leaves time to strike the nun down first.
    RunSeconds(0.55f);
    if (nun.starts_with("was"))
      engine::Scene::FindAny<Execution>()->Damage({.AttackingEntity = &Player().Host(), .DamageAmount = 1});
    if (nun.starts_with("dies")) {
      Press(InputActions::Attack);
      EXPECT_TRUE(RunUntil([] { return !engine::Scene::FindAny<Execution>(); }));
      RunSeconds(0.1f);
      // A tenth of a second after the death the page is still held back. It is expected 0.55
      // seconds later, at the check shared by the cases.
      EXPECT_EQ(Title(), "");
      RunSeconds(0.4f);
    }
    RunSeconds(0.15f);
    EXPECT_EQ(Title(), stunned ? "Executions" : "");
    Close();
    enemy.Root->Destroy();
  }
  RunSeconds(1);
  // With the last nun destroyed, the waiting page of 09_DEFENCE gets its turn, and it comes once
  // despite four requests.
  EXPECT_EQ(Title(), "White and Red");
  Close();
}

TEST_F(TutorialTest, NoPageInterruptsAFightWithABossWhoIsFarAway) {
  auto& boss = Spawn<Enemy>("Enemies/StrawMan", {15, 0});
  // The nearness of the boss can't be what holds the page back, as he stands 15 away and stays
  // there. The page comes as soon as his health bar is hidden.
  UIController::instance->ShowBossHealth(boss);
  Player().ShowTutorial("04_RELICS");
  RunSeconds(2);
  EXPECT_EQ(Title(), "");
  UIController::instance->HideBossHealth();
  RunSeconds(2);
  EXPECT_EQ(Title(), "Relics");
  Close();
  boss.Root->Destroy();
}

TEST_F(TutorialTest, APageThatWaitsLooksForEnemiesOnlyNowAndThen) {
  auto& enemy = Spawn<Enemy>("Enemies/Nun", {2.2f, 0});
  // The nun is needed as a neighbour who keeps the page waiting, not as a fighter.
  enemy.EnemyBehaviour->SetEnabled(false);
  Player().ShowTutorial("04_RELICS");
  RunSeconds(1);
  int looks = 0;  // frames in which memory is allocated
  for (int frame = 0; frame < 60; ++frame) {
    const Allocations allocations;
    RunFrames(1);
    // A frame counts once, however much it allocates. A search in each frame would give 60, while
    // up to 4 are accepted for the whole second.
    looks += allocations.Count() > 0;
  }
  EXPECT_LE(looks, 4);
  enemy.Root->Destroy();
  RunSeconds(1);
  EXPECT_EQ(Title(), "Relics");
  Close();
}

TEST_F(TutorialTest, WhoeverHasMadeAMoveNeedsNoPageAboutIt) {
  Enter(kLessons);
  // One step before the soft wall at 12. The script jumps at it, strikes to cling to it and leaps
  // off to the left, all while the page about walls is waiting.
  Put(11);
  Player().ShowTutorial("11_WALLS");
  auto leap = engine::PressScript::FromText(
      "0 press Jump\n2 axis Move_Horizontal 1\n15 press Attack\n30 release Jump\n40 release Attack\n60 press Jump\n"
      "62 axis Move_Horizontal -1\n80 release Jump\n100 axis Move_Horizontal 0",
      "leap");
  for (int frame = 0; frame < 200; ++frame) leap.Play(frame), RunFrames(1);
  EXPECT_EQ(Title(), "");
  Close();

  Enter(kChapel);
  // In the first round he executes the nun, and in the second he leaves her alone. The page stays
  // away the second time as well, because he has shown that he knows the move.
  for (const bool executes : {true, false}) {
    auto& enemy = Spawn<Enemy>("Enemies/Nun", {1.5f, 0});
    RunSeconds(0.5f);
    enemy.Damage({.DamageType = DamageType::Stunt, .DamageAmount = 1});
    RunSeconds(0.3f);
    if (executes) Press(InputActions::Interact);
    EXPECT_EQ(Player().IsOnExecution, executes);
    RunSeconds(0.5f);
    EXPECT_EQ(Title(), "");
    Close();
    // Waits for the stunned nun's execution to be over, so that the next round doesn't find it.
    ASSERT_TRUE(RunUntil([] { return !engine::Scene::FindAny<Execution>(); }));
  }
}

TEST_F(TutorialTest, ThePageAboutCagesStaysBehindWhereACherubWasFreed) {
  const auto free = [] { engine::Camera::Main()->Start(CherubCaptorPersistentObject::ShowPopUp()); };
  // Before its message comes, while it is shown, and after it is gone.
  for (const auto& [seconds, next] : {std::pair{0.1f, kArena}, {2, kChapel}, {5, kArena}}) {
    free();
    // Walking keeps the page from opening before he leaves, since a page doesn't stop a run.
    // Without it the longest wait would show the page here.
    engine::Input::SetAxis(InputActions::Move_Horizontal, -1);
    RunSeconds(seconds);
    engine::Input::SetAxis(InputActions::Move_Horizontal, 0);
    // Each target differs from the level he is in, beginning with the chapel, so that he really
    // leaves the place.
    Enter(next);
    RunSeconds(5);
    EXPECT_EQ(Title(), "") << seconds;
    Close();
  }
  // The same once more without leaving, which proves that the page would have come.
  free();
  RunSeconds(5);
  EXPECT_EQ(Title(), "Caged Cherubs");
  Close();
}

TEST_F(TutorialTest, APlaceTeachesAlsoWhoeverRunsAndJumpsPastIt) {
  Enter(kLessons);
  RunSeconds(0.5f);
  engine::Input::SetAxis(InputActions::Move_Horizontal, 1);
  engine::Input::Press(InputActions::Jump);
  // Four units on he is past the spot at 3 and still in the air. The spot must have noticed him in
  // flight, and the page opens after he lands.
  ASSERT_TRUE(RunUntil([] { return Player().Position().x > Here().x + 4; }));
  EXPECT_FALSE(Player().Status.IsGrounded);
  engine::Input::ReleaseAll();
  RunSeconds(1.5f);
  EXPECT_EQ(Title(), "White and Red");
  Close();
}

TEST_F(TutorialTest, AScriptThatHoldsThePlayerCanTeachHimTwice) {
  Core::Input->SetBlocker("SCRIPT", true);
  // Two requests give two pages here, unlike those the player makes himself, which merge. The
  // script's blocker must not hold them back either, as the one of a dialogue does.
  for (int asked = 0; asked < 2; ++asked) Player().Start(tutorials.ShowTutorial("04_RELICS", true));
  for (int shown = 0; shown < 2; ++shown) {
    RunSeconds(1);
    EXPECT_EQ(Title(), "Relics");
    Close();
  }
  Core::Input->SetBlocker("SCRIPT", false);
}

TEST_F(TutorialTest, OneFollowsTheFirstBeadUnlessTheyAreSwitchedOff) {
  // The bead found while tutorials are off must not use up the page, which comes with the next
  // one. The third time it has been seen.
  for (const auto& [enabled, title] : {std::pair{false, ""}, {true, "Rosary Beads"}, {true, ""}}) {
    tutorials.TutorialsEnabled = enabled;
    UIController::instance->ShowObjectPopUp(UIController::PopupItemAction::GetObejct, "", nullptr, ItemType::Bead, 1);
    // Asks whether the title has a first character, so the blocker is expected just in the round
    // that brings a page.
    EXPECT_EQ(Core::Input->HasBlocker("POP_UP"), *title != 0) << "he is held only for a page that follows";
    RunSeconds(2);
    EXPECT_EQ(Title(), title);
    Close();
  }
}

TEST_F(TutorialTest, ASignShowsItsKeyUntilTheMoveIsMade) {
  const InputIcon& key = Spawn<InputIcon>("level/lessons/strike");
  RunSeconds(0.5f);
  EXPECT_EQ(key.gpIcon->colour.a, 1);
  Press(InputActions::Attack);
  RunSeconds(0.5f);
  EXPECT_EQ(key.gpIcon->colour.a, 0);
  EXPECT_TRUE(tutorials.IsTutorialUnlocked("08_SWORD"));
  // The icon lies below the sign, so its parent is destroyed to remove the whole sign.
  key.Host().Parent()->Destroy();
}

TEST_F(TutorialTest, ASignStaysThroughTheMovesOfAFight) {
  const InputIcon& key = Spawn<InputIcon>("level/lessons/defend");
  RunSeconds(0.5f);
  // Two of the three moves this sign waits for, so it must remain at full strength through both.
  for (const int move : {InputActions::Parry, InputActions::Dash}) {
    bool blocked = false;
    Press(move);
    for (int frame = 0; frame < 60; ++frame, RunFrames(1)) {
      blocked |= Core::Input->InputBlocked();
      ASSERT_EQ(key.gpIcon->colour.a, 1) << move;
    }
    // Shows that the moves really blocked input for a while. Otherwise the loop would prove
    // nothing about such moments.
    EXPECT_TRUE(blocked) << move;
  }
  key.Host().Parent()->Destroy();
}

TEST_F(TutorialTest, KeysPressedByWhoLiesWoundedDoNotEndASign) {
  const InputIcon& key = Spawn<InputIcon>("level/lessons/defend");
  const int moves[] = {InputActions::Parry, InputActions::Dash, InputActions::Flask};
  RunSeconds(0.5f);
  Player().DamageArea->TakeDamage({.AttackingEntity = &key.Host(), .DamageType = DamageType::Heavy, .DamageAmount = 1});
  RunSeconds(0.2f);
  for (const int move : moves) {
    // Checked before each press, as a press after he has recovered would count and spoil the test.
    ASSERT_TRUE(Core::Input->InputBlocked());
    Press(move);
  }
  // Pressed while he lies there and held until he is up again. A key that was already down at that
  // moment must not count as a move.
  engine::Input::Press(moves[2]);
  ASSERT_TRUE(RunUntil([] { return !Core::Input->InputBlocked(); }));
  RunSeconds(0.5f);
  engine::Input::Release(moves[2]);
  EXPECT_EQ(key.gpIcon->colour.a, 1);
  // Now each move is made freely. The sign is still full before the third, so none of the earlier
  // presses was counted.
  for (const int move : moves) {
    EXPECT_EQ(key.gpIcon->colour.a, 1) << move;
    Press(move);
    RunSeconds(1.5f);
  }
  EXPECT_EQ(key.gpIcon->colour.a, 0);
  key.Host().Parent()->Destroy();
}

TEST_F(TutorialTest, TheSignAtALedgeStaysUntilHeHasClimbedIt) {
  Enter(kLessons);
  // Beneath the ledge at -14. The script first looks up on the ground, then jumps and hangs, and
  // presses jump once more. None of that may end the sign, and it is the upward push at frame 150
  // that climbs.
  Put(-15);
  auto climb = engine::PressScript::FromText(
      "0 axis Move_Vertical 1\n20 axis Move_Vertical 0\n30 axis Move_Horizontal 1\n32 press Jump\n60 release Jump\n"
      "110 axis Move_Horizontal 0\n120 press Jump\n125 release Jump\n150 axis Move_Vertical 1\n170 axis Move_Vertical "
      "0",
      "climb");
  for (int frame = 0; frame < 200; ++frame) {
    climb.Play(frame), RunFrames(1);
    if (frame == 149) EXPECT_FALSE(tutorials.IsTutorialUnlocked("10_CLIMBING")) << "he still hangs there";
  }
  EXPECT_TRUE(tutorials.IsTutorialUnlocked("10_CLIMBING"));
}

TEST_F(TutorialTest, OnlyWhoHangsFromALedgeSeesTheKeyToPullHimselfUp) {
  Enter(kLessons);
  const InputIcon& key = *engine::Scene::FindNamed("corner")->GetBelow<InputIcon>();
  Player().Teleport(Here({-29.8f, 4}));
  RunSeconds(1);
  EXPECT_EQ(key.gpIcon->colour.a, 0) << "he stands on it";
  // Beside the edge and 1.2 below its top, pushing towards it, so that he catches the ledge. The
  // key must appear now, though it was hidden while he stood above.
  Player().Teleport(Here({-30.9f, 2.8f}));
  engine::Input::SetAxis(InputActions::Move_Horizontal, 1);
  RunSeconds(1);
  engine::Input::ReleaseAll();
  EXPECT_EQ(key.gpIcon->colour.a, 1);
  engine::Input::SetAxis(InputActions::Move_Vertical, 1);
  RunSeconds(0.5f);
  engine::Input::ReleaseAll();
  EXPECT_TRUE(tutorials.IsTutorialUnlocked("10_CLIMBING"));
}

TEST_F(TutorialTest, EveryPageFitsInEveryLanguageOnKeysPadsAndTouch) {
  using engine::ControllerKind;
  const std::pair<ControllerKind, JoystickType> devices[] = {{ControllerKind::Keyboard, JoystickType::None},
                                                             {ControllerKind::Joystick, JoystickType::PlayStation},
                                                             {ControllerKind::Joystick, JoystickType::XBOX},
                                                             {ControllerKind::Joystick, JoystickType::Switch},
                                                             {ControllerKind::Mouse, JoystickType::None}};
  engine::Controller& pad = engine::Input::ConnectJoystick("A pad", "0300");
  engine::Object& touch = engine::Scene::FindAny<TouchScreen>()->controls->Host();
  // Makes the kind and model set below count instead of the device really in use. The mouse stands
  // for touch here, and so the touch controls are switched on with it.
  Core::Input->UseDebugControllers = true;
  for (const auto& [kind, model] : devices) {
    Core::Input->debugControllerType = kind;
    Core::Input->debugJoystickType = model;
    Core::Input->SetActiveControllerType(kind);
    touch.SetActive(kind == ControllerKind::Mouse);
    // Counts down, so each device ends with the first language of the list and the test leaves
    // that one set.
    for (int language = int(Core::Localization->GetAllEnabledLanguages().size()); language-- > 0;) {
      Core::Localization->SetLanguageByIdx(language);
      for (const Tutorial* tutorial : engine::Assets::All<Tutorial>("Tutorial/")) {
        Player().Start(tutorials.ShowTutorial(tutorial->id, false));
        // On touch, the buttons of the last page still glow.
        ASSERT_TRUE(RunUntil([] { return Page() != nullptr; })) << tutorial->id;
        for (const auto& [mesh, term] : Page()->texts) {
          EXPECT_TRUE(engine::Texts::Find(term)) << term;
          // The height the text needs in this language, with the key pictures of this device, must
          // not exceed its field.
          EXPECT_LE(mesh->PreferredHeight(), mesh->Area().Size().y) << mesh->text;
        }
        Close();
      }
    }
  }
  // Gives back the controls, the debug setting and the pad, which would otherwise carry over into
  // later tests.
  touch.SetActive(false);
  Core::Input->UseDebugControllers = false;
  Core::Input->SetActiveControllerType(ControllerKind::Keyboard);
  engine::Input::Disconnect(pad);
}

}  // namespace
