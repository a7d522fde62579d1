/*
 * Drives the player with scripted or direct input and checks the animation states, positions and
 * input blockers that result. Play is the common path: it places the player, feeds in a script
 * frame by frame and returns the states that followed. The fixture enters kToClimb for each test,
 * and the coordinates refer to the ladder, ledge, gate and wall there. Several tests run many
 * cases on one player, so a case must leave no button held and no move unfinished for the next.
 */
#include "camera/CameraShakeManager.h"
#include "enemies/kinds/combatdummy/CombatDummy.h"
#include "engine/input/PressScript.h"
#include "entities/motion/PlatformCharacterController.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "player/PlayerTest.h"
#include "player/abilities/Dash.h"
#include "player/abilities/DrivePlayer.h"
#include "player/abilities/PlayerIdleMode.h"
#include "player/sword/Parry.h"

namespace {

class MovesTest : public PlayerTest {
 protected:
  MovesTest() : PlayerTest(kToClimb) {}

  // From a standing start; answers what was seen, one state after the other.
  static std::string Play(glm::vec2 from, const std::string& presses, int frames) {
    Player().Teleport(Here(from));
    Player().SetOrientation(EntityOrientation::Right);
    RunFrames(70);  // until a new dash is ready
    engine::PressScript script = engine::PressScript::FromText(presses, "test");
    // The state before the first frame goes into last but not into seen, so a list begins with the
    // first change. Idle is therefore listed only when the player returns to it, and a state that
    // follows itself is not listed twice.
    std::string seen, last = State();
    for (int frame = 0; frame < frames; ++frame) {
      // Input for a frame is set before that frame runs, so its effect can already be listed in
      // the same frame.
      script.Play(frame);
      RunFrames(1);
      if (State() != last) seen += (seen.empty() ? "" : ", ") + State();
      last = State();
    }
    // A script may end with something still held, as "0 press Dash" does. The extra frame after
    // the release is not recorded, so State() may afterwards differ from the last entry in seen.
    engine::Input::ReleaseAll();
    RunFrames(1);
    return seen;
  }
};

TEST_F(MovesTest, EachMoveIsShownAndArrives) {
  // The list in seen must match in full, so a skipped or additional state fails the case. The
  // places are in level units: the dash below the gate goes from x -9 to -5, past the gate at -6,
  // and the ladder cases go between y 0 and 5. Since frames limits the recording, it must be long
  // enough for the closing Idle to show.
  struct {
    const char *name, *presses;
    int frames;
    glm::vec2 from, to;
    const char* seen;
  } const cases[] = {
      {"run",
       "0 axis Move_Horizontal 1\n40 axis Move_Horizontal 0",
       90,
       {-4, 0},
       {0.3f, 0},
       "Run Start, Run, Run Stop, Idle"},
      {"leap",
       "0 axis Move_Horizontal 1\n20 press Jump\n40 release Jump\n90 axis Move_Horizontal 0",
       110,
       {-4, 0},
       {3.65f, 0},
       "Run Start, Run, Jump Forward, Falling Forward, Landing Running, Run Stop, Idle"},
      {"dash", "0 press Dash\n3 release Dash", 70, {-4, 0}, {-0.3f, 0}, "Dash, Dash Stop, Idle"},
      {"dash below a gate", "0 press Dash\n3 release Dash", 70, {-9, 0}, {-5, 0}, "Dash, Dash Stop, Idle"},
      {"up a ladder from beside it",
       "0 axis Move_Vertical 1\n140 axis Move_Vertical 0",
       160,
       {-13.3f, 0},
       {-14, 5},
       "grab_ladder_to_go_up, ladder_going_up, release_ladder_to_floor_up, Idle"},
      {"up a ladder out of a crouch",
       "0 axis Move_Vertical -1\n20 axis Move_Vertical 1\n160 axis Move_Vertical 0",
       180,
       {-13.9f, 0},
       {-14, 5},
       "Crouch Down, Crouch Up, grab_ladder_to_go_up, ladder_going_up, release_ladder_to_floor_up, Idle"},
      {"up a ladder out of a dash",
       "0 press Dash\n3 release Dash\n10 axis Move_Vertical 1\n160 axis Move_Vertical 0",
       180,
       {-17.7f, 0},
       {-14, 5},
       "Dash, Dash Stop, grab_ladder_to_go_up, ladder_going_up, release_ladder_to_floor_up, Idle"},
      {"dash over a ladder's top",
       "0 axis Move_Vertical -1\n0 press Dash\n3 release Dash\n3 axis Move_Vertical 0",
       80,
       {-13.9f, 5},
       {-11.2f, 0},
       "Dash, Falling Forward, Landing, Idle"},
      {"down a ladder",
       "0 axis Move_Vertical -1\n110 axis Move_Vertical 0",
       140,
       {-13.9f, 5},
       {-14, 0},
       "Crouch Down, grab_ladder_to_go_down, ladder_going_down, release_ladder_to_floor_down, Idle"},
      {"slide down a ladder",
       "0 axis Move_Vertical -1\n30 press Jump\n70 axis Move_Vertical 0\n70 release Jump",
       120,
       {-13.9f, 5},
       {-14, 0},
       "Crouch Down, grab_ladder_to_go_down, ladder_going_down, ladder_sliding, Idle, Crouch Down, Crouch Up, Idle"},
      {"leap off a ladder",
       "0 axis Move_Vertical 1\n60 axis Move_Vertical 0\n70 axis Move_Horizontal 1\n70 press Jump\n75 release Jump\n"
       "90 axis Move_Horizontal 0",
       150,
       {-13.9f, 0},
       {-11.8f, 0},
       "grab_ladder_to_go_up, ladder_going_up, Jump Forward, Falling Forward, Landing, Idle"},
      {"over a ledge",
       "0 press Jump\n2 axis Move_Horizontal 1\n30 release Jump\n60 axis Move_Horizontal 0\n70 axis Move_Vertical 1",
       120,
       {3, 0},
       {4.2f, 4},
       "Jump, Falling, Hang On Ledge, Player_Climb_Edge, Idle"},
      {"let go of a ledge",
       "0 press Jump\n2 axis Move_Horizontal 1\n30 release Jump\n60 axis Move_Horizontal 0\n90 axis Move_Vertical -1\n"
       "100 axis Move_Vertical 0",
       180,
       {3, 0},
       {3.3f, 0},
       "Jump, Falling, Hang On Ledge, Falling, Landing, Idle"},
      {"from a wall",
       "0 press Jump\n2 axis Move_Horizontal 1\n15 press Attack\n30 release Jump\n40 release Attack\n60 press Jump\n"
       "62 axis Move_Horizontal -1\n80 release Jump\n100 axis Move_Horizontal 0",
       150,
       {11, 0},
       {7.5f, 4},
       "Jump, WallClimbContact, WallClimbIdle, Jump Forward, Falling Forward, Landing, Idle"}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.name);
    EXPECT_EQ(Play(one.from, one.presses, one.frames), one.seen);
    EXPECT_NEAR(At().x, one.to.x, 0.3f);
    // Height is held to 0.01 where x has 0.3 to spare, because the player must stand on the floor
    // and not hang just above it.
    EXPECT_NEAR(At().y, one.to.y, 0.01f);
    EXPECT_FALSE(Core::Input->InputBlocked());
  }
}

// The same presses lead to the same place, to the last digit.
TEST_F(MovesTest, ARecordedRunEndsAtTheSamePlaceEveryTime) {
  const char* run =
      "0 axis Move_Horizontal 1\n25 press Dash\n28 release Dash\n70 press Jump\n90 release Jump\n"
      "120 axis Move_Horizontal -1\n150 press Jump\n160 release Jump\n165 press Attack\n168 release Attack\n"
      "200 axis Move_Horizontal 0\n205 axis Move_Vertical -1\n230 axis Move_Vertical 0\n240 axis Move_Horizontal 1\n"
      "300 press Jump\n330 release Jump\n340 axis Move_Horizontal 0";
  const std::string seen = Play({-5, 0}, run, 400);
  const glm::vec2 end = At();
  // Going to kTraps and back loads the level again before the repetition. The end is compared
  // without tolerance, so anything carried over from the first run or left to chance can fail it.
  Enter(kTraps);
  Enter(kToClimb);
  EXPECT_EQ(Play({-5, 0}, run, 400), seen);
  EXPECT_EQ(At(), end);
}

TEST_F(MovesTest, ADashIsCutShortInItsMoments) {
  // Only the first two states count, because starts_with ignores what comes later. The pairs mark
  // the moments: Attack in frame 1 is ignored and the dash runs out into Dash Stop, while in frame
  // 4 it becomes Attack_Running, or GroundUpwardAttack if the stick is up.
  struct {
    const char* presses;
    const char* next;
  } const cases[] = {{"", "Dash Stop"},
                     {"1 press Attack\n2 release Attack", "Dash Stop"},  // too early
                     {"4 press Attack\n6 release Attack", "Attack_Running"},
                     {"1 axis Move_Vertical 1\n4 press Attack\n6 release Attack", "GroundUpwardAttack"},
                     {"5 press Parry\n7 release Parry", "ParryChance"},
                     {"5 press Jump", "Jump Forward"},
                     {"8 axis Move_Vertical -1", "Crouch Down"},
                     {"8 axis Move_Horizontal 1", "Start_Run_After_Dash"}};
  for (const auto& one : cases) {
    const std::string seen = Play({-4, 0}, std::string("0 press Dash\n3 release Dash\n") + one.presses, 27);
    EXPECT_TRUE(seen.starts_with(std::string("Dash, ") + one.next)) << one.presses << ": " << seen;
    // The recording stops after 27 frames, perhaps in the middle of the answering move, which gets
    // a second to finish before the blockers are checked.
    RunSeconds(1);
    EXPECT_FALSE(Core::Input->InputBlocked()) << one.presses;
    EXPECT_FALSE(Player().IsDashing());
  }
}

// In each frame of its second half, in which it also turns into a run if the stick is held, and in the next one.
TEST_F(MovesTest, ADashSwallowsNoButton) {
  const std::pair<const char*, const char*> cases[] = {
      {"Jump", "Jump"}, {"Parry", "ParryChance"}, {"Attack", "Attack_Running"}};
  // Two stick positions, three buttons and the frames 11 to 25 make 90 runs. The last press lasts
  // from frame 25 to 29, inside the 35 recorded frames. The answer may stand anywhere in the list,
  // so "Jump" is also found in "Jump Forward".
  for (const char* stick : {"0", "1"})
    for (const auto& [button, answer] : cases)
      for (int frame = 11; frame < 26; ++frame) {
        const std::string at = std::to_string(frame), until = std::to_string(frame + 4);
        const std::string seen = Play({-5, 0},
                                      "0 press Dash\n1 release Dash\n0 axis Move_Horizontal " + std::string(stick) +
                                          "\n" + at + " press " + button + "\n" + until + " release " + button,
                                      35);
        EXPECT_NE(seen.find(answer), std::string::npos)
            << button << " at " << at << ", stick " << stick << ": " << seen;
        RunSeconds(0.5f);
      }
}

// Out of short moves that end by themselves, too.
TEST_F(MovesTest, AStrokeOrADashNeedNotWait) {
  const std::string rise = "0 axis Move_Vertical -1\n20 axis Move_Vertical 0\n",
                    leaveLadder = "0 axis Move_Vertical -1\n108 axis Move_Vertical 0\n",
                    dash = "0 press Dash\n2 release Dash\n";
  // Each recording ends two frames after the press begins: with Attack in frame 24 and a length of
  // 26, only frames 24 and 25 are left to show it. A stroke that waited for Crouch Up to end would
  // come too late.
  const struct {
    glm::vec2 from;
    std::string presses;
    int frames;
    const char* last;
  } cases[] = {{{-4, 0}, rise + "24 press Attack", 26, "Crouch Up, Attack"},
               {{-4, 0}, dash + "30 axis Move_Vertical 1\n30 press Attack", 32, "Dash Stop, GroundUpwardAttack"},
               {{-13.9f, 5}, leaveLadder + "112 press Attack", 114, "release_ladder_to_floor_down, Attack"},
               {{-13.9f, 5}, leaveLadder + "112 press Dash", 114, "release_ladder_to_floor_down, Dash"}};
  for (const auto& one : cases) {
    const std::string seen = Play(one.from, one.presses, one.frames);
    EXPECT_TRUE(seen.ends_with(one.last)) << one.last << ": " << seen;
    RunSeconds(1);
  }
}

TEST_F(MovesTest, ADeepFallStunsUntilADashOrTheEndOfIt) {
  // Both rounds hold the stick to the right from the landing on, and the second holds Dash too.
  // After 0.4 s neither has moved the player from x -1; by 0.6 s the dash has broken the stun,
  // while without it HardLanding goes on.
  for (const bool dashes : {false, true}) {
    Player().Teleport(Here({-1, 12}));
    ASSERT_TRUE(RunUntil([] { return State() == "HardLanding"; }));
    engine::Input::SetAxis(InputActions::Move_Horizontal, 1);
    if (dashes) engine::Input::Press(InputActions::Dash);
    RunSeconds(0.4f);
    EXPECT_EQ(State(), "HardLanding");
    EXPECT_NEAR(At().x, -1, 0.001f);
    RunSeconds(0.2f);
    EXPECT_EQ(State(), dashes ? "Dash" : "HardLanding");
    EXPECT_TRUE(Core::Input->InputBlocked()) << "he would drink, or guard, and slide on";
    RunSeconds(1);
    EXPECT_GT(At().x, 1);
    EXPECT_FALSE(Core::Input->InputBlocked());
    engine::Input::ReleaseAll();
    RunSeconds(1);
  }
}

TEST_F(MovesTest, AHardLandingStrikesWhoIsNearAndOneBeadMakesItLast) {
  auto& dummy = Spawn<CombatDummy>("Enemies/CombatDummy", {0.2f, 0});
  // Counts from the first frame in which HardLanding is seen until it is left. The player falls
  // anew from y 12 each time, so the results can be compared.
  const auto framesStunned = [] {
    Player().Teleport(Here({-1, 12}));
    RunUntil([] { return State() == "HardLanding"; });
    int frames = 0;
    for (; State() == "HardLanding"; ++frames) RunFrames(1);
    return frames;
  };
  struct Listener : engine::Referable {
    int hits = 0;
    void Struck() { ++hits; }
  } listener;
  dummy.OnDamaged.Add(&listener, &Listener::Struck);
  framesStunned();
  EXPECT_EQ(listener.hits, 1);
  // The dummy goes before anything is measured, so the landings that are counted strike nobody.
  dummy.Host().Destroy();
  RunSeconds(1);

  // Without the bead 27 + 21.6 = 48.6 frames are expected, which admits 47 to 50; with it 54,
  // which admits 52 to 56. The two ranges don't overlap, so a bead without effect would fail.
  EXPECT_NEAR(framesStunned(), 27 + 27 / 1.25f, 2);
  ASSERT_TRUE(Core::InventoryManager->AddRosaryBead("RB15"));
  ASSERT_TRUE(Core::InventoryManager->SetRosaryBeadInSlot(0, "RB15"));
  EXPECT_NEAR(framesStunned(), 54, 2);
  Core::InventoryManager->RemoveRosaryBead("RB15");
}

// Else the player would hang in the air for ever, held and without its abilities.
TEST_F(MovesTest, HoweverTheHangingOnAWallEndsThePlayerIsFreeAgain) {
  const std::pair<const char*, void (*)()> ends[] = {
      {"a wound", [] { Player().Damage(1); }},
      {"a quake", [] { Core::Logic->CameraShakeManager->Shake("HardFall", true); }},
      {"letting go", [] { Press(InputActions::Grab_Cancel, 2); }}};
  for (const auto& [name, end] : ends) {
    SCOPED_TRACE(name);
    Play({11, 0}, "0 press Jump\n2 axis Move_Horizontal 1\n15 press Attack", 40);
    // These two conditions show that the player really hangs on the wall. Without them a missed
    // grip would let the checks below pass for nothing.
    ASSERT_TRUE(Core::Input->InputBlocked());
    ASSERT_FALSE(Player().Parry->Enabled());
    end();
    ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 3));
    EXPECT_NEAR(At().y, 0, 0.01f);
    EXPECT_FALSE(Core::Input->InputBlocked());
    EXPECT_TRUE(Player().Parry->Enabled());
  }
}

TEST_F(MovesTest, WhoDiesOnALedgeFallsFromIt) {
  Play({3, 0}, "0 press Jump\n2 axis Move_Horizontal 1\n30 release Jump", 70);
  ASSERT_EQ(State(), "Hang On Ledge");
  // This death is to wait for a key, and the spawn is set to the same level, so ComesBackAtAKey
  // can bring the player back at the end.
  Core::SpawnManager->IgnoreNextAutomaticRespawn = true;
  Core::SpawnManager->SetInitialSpawn(kToClimb);
  Player().Kill();
  RunFrames(3);
  EXPECT_EQ(State(), "Hurt In The Air");
  EXPECT_TRUE(RunUntil([] { return State() == "Staying Down"; }, 2));
  EXPECT_NEAR(At().y, 0, 0.01f);
  ASSERT_TRUE(ComesBackAtAKey());
}

// Where a board meets solid ground, one foot may stay on that.
TEST_F(MovesTest, ADropThroughABoardNeverKeepsThePlayer) {
  // The step begins at x -19 and is 3 wide, so it ends at -16, where the board begins. The starts
  // move away from that seam by 0.04 at a time.
  for (float x = -15.9f; x < -15.5f; x += 0.04f) {
    Play({x, 5}, "0 axis Move_Vertical -1\n20 press Jump\n25 release Jump\n30 axis Move_Vertical 0", 110);
    EXPECT_EQ(State(), "Idle") << x;
    EXPECT_FALSE(Core::Input->InputBlocked() || Player().Status.Invulnerable || Player().IsJumpingOff()) << x;
  }
  EXPECT_NEAR(At().y, 0, 0.01f);
}

TEST_F(MovesTest, AWoundEndsADashAndKeepsThePlayerLowForAWhile) {
  const auto height = [] { return Player().PlatformCharacterController->SmartPlatformCollider()->Size().y; };
  // Measured before the dash, as the height to which the collider must return exactly. It is still
  // low 0.8 s after the wound and whole again at 0.9 s.
  const float standing = height();
  Play({-4, 0}, "0 press Dash", 5);
  Player().Damage(1);
  EXPECT_FALSE(Player().IsDashing());
  RunSeconds(0.8f);
  EXPECT_LT(height(), standing);
  RunSeconds(0.1f);
  EXPECT_EQ(height(), standing);
}

// What keeps blows from him ends each in its own time: the rest after a wound is longer than a dash.
TEST_F(MovesTest, ADashTakesNoProtectionAway) {
  Play({-4, 0}, "", 1);
  Player().Damage({.DamageAmount = 1});
  ASSERT_TRUE(RunUntil([] { return State() == "Hurt"; }, 1));
  ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 2)) << State();
  Tap(InputActions::Dash);
  ASSERT_TRUE(RunUntil([] { return State() == "Dash Stop"; }, 1)) << State();
  // The protection comes from the wound and must still be there when the dash is over. It ends
  // within the next 0.2 s, so the dash has not made it permanent either.
  EXPECT_TRUE(Player().Status.Unattacable);
  RunSeconds(0.2f);
  EXPECT_FALSE(Player().Status.Unattacable);
}

TEST_F(MovesTest, WhoIsLeftAloneRestsUntilAnyButton) {
  Player().Host().GetBelow<PlayerIdleMode>()->timeToIdleMode = 2;
  // The two seconds must run out while Play is recording and before the press in frame 100, or
  // "Idle Mode" would be missing from the list.
  EXPECT_EQ(Play({0, 0}, "100 press Interact", 110), "Idle Mode, Idle");
}

TEST_F(MovesTest, ADoorCanWalkThePlayer) {
  struct Listener : engine::Referable {
    int arrived = 0;
    void Arrive() { ++arrived; }
  } listener;
  DrivePlayer& walk = *Player().DrivePlayer;
  walk.OnStopMotion.Add(&listener, &Listener::Arrive);
  Play({0, 0}, "", 1);
  walk.MoveToPosition(Here({-3.2f, 0}), EntityOrientation::Right);
  // A walk under way keeps its goal: the player arrives at -3.2 and not at 2. The stick held to
  // the right does not turn him back either, and at the end he faces right although he walked
  // left.
  walk.MoveToPosition(Here({2, 0}), EntityOrientation::Right);  // too late
  engine::Input::SetAxis(InputActions::Move_Horizontal, 1);
  ASSERT_TRUE(RunUntil([&] { return listener.arrived > 0; }, 3));
  EXPECT_NEAR(At().x, -3.2f, 0.0001f);
  EXPECT_EQ(Player().Status.Orientation, EntityOrientation::Right);
}

}  // namespace
