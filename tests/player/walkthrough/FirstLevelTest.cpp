/*
 * Plays the first level by watching the player's position and state, then plays the written
 * presses again and expects the same states and the same final place. The moves are built from Do,
 * which writes a press down and carries it out, and RunFrame, which steps the game and notes the
 * state. Both runs go through StartRun, which brings level, physics and bier to the same
 * beginning; without that the second would drift away from the first.
 */
#include <gtest/gtest.h>

#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/content/Scenes.h"
#include "engine/input/Input.h"
#include "engine/input/PressScript.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "progression/TutorialManager.h"
#include "world/mechanisms/Gate.h"
#include "world/mechanisms/StraightMovingPlatform.h"

namespace {

constexpr const char* kLevel = "D01Z01S01";
// The tests' distances count from here: a player at world x -854 is at X() 26.
constexpr float kLevelX = -880;

// The game as it is shipped, from the courtyard to the chapel. The test plays as a player does, by what it sees, and
// writes its presses down: so a change of speeds doesn't break it, but a gap that can't be crossed any more does.
class FirstLevelTest : public testing::Test {
 protected:
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static float X() { return Player().Position().x - kLevelX; }
  static float Y() { return Player().Position().y; }
  static std::string State() { return std::string(Player().Animator->State().id.Text()); }

  static void RunUntilPlaying() {
    // Core::ready is asked first, so the managers aren't touched before it holds.
    const auto plays = [] {
      return Core::ready && Core::LevelManager->GetCurrentLevelName() == kLevel &&
             !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked();
    };
    for (int frame = 0; !plays(); ++frame) {
      // Throwing ends the whole test, where a failed ASSERT would only leave this helper.
      if (frame > 6000) throw std::runtime_error("the first level doesn't open");
      engine::Frame::Run();
    }
  }

  // Never ends by itself, and adds one after each physics step it has waited for.
  static engine::Sequence CountSteps(int* steps) {
    for (;; ++*steps) co_await engine::NextStep();
  }

  // Five steps of physics fall on six frames: every run begins after the frame without one.
  static void FallIntoStep() {
    int steps = 0, before = 0;
    engine::SequenceHandle counting = Core::Instance()->Start(CountSteps(&steps));
    do {
      before = steps;
      engine::Frame::Run();
    } while (steps != before);
    // The sequence writes to a local variable of this function, so it has to stop before the
    // function returns.
    counting.Stop();
  }

  // Without enemies and shut gates, which are tried elsewhere.
  void StartRun() {
    engine::Input::ReleaseAll();
    Core::SpawnManager->PrepareForSpawnFromEditor();
    Core::LevelManager->ChangeLevel(kLevel, true, true);
    RunUntilPlaying();
    for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->Host().SetActive(false);
    for (Gate* gate : engine::Scene::FindAll<Gate>()) gate->Open(true, false, true);
    for (int frame = 0; frame < 30; ++frame) engine::Frame::Run();
    // This takes a varying number of frames, so the bier is set going and _frame is zeroed after
    // it; done earlier, the bier would be elsewhere in the second run.
    FallIntoStep();
    _bier = engine::Scene::FindAny<StraightMovingPlatform>();
    _bier->Reset();
    _bier->Use();
    _frame = 0;
    // _presses is kept, because the second run is played from it.
    _seen.clear();
  }

  void RunFrame() {
    engine::Frame::Run();
    ++_frame;
    if (_seen.empty() || _seen.back() != State()) _seen.push_back(State());
  }

  // ---- the hands

  void Do(const std::string& what) {
    // The written line carries the frame of the run, while the press itself is played at once as a
    // script of one line. At frame 120, "press Jump" is written as "120 press Jump" and played as
    // "0 press Jump".
    _presses += std::to_string(_frame) + " " + what + "\n";
    engine::PressScript::FromText("0 " + what, "test").Play(0);
  }
  void Steer(int way) { Do("axis Move_Horizontal " + std::to_string(way)); }
  void Lean(int way) { Do("axis Move_Vertical " + std::to_string(way)); }

  void Wait(int frames) {
    while (frames-- > 0) RunFrame();
  }
  template <class F>
  void Until(const std::string& what, F holds) {
    // The condition is asked before a frame is run, so one that already holds costs no time. After
    // 900 frames the error tells the state and place where he got stuck.
    for (const int since = _frame; !holds(); RunFrame())
      if (_frame > since + 900)
        throw std::runtime_error("never " + what + ", but " + State() + " at " + std::to_string(X()) + ", " +
                                 std::to_string(Y()));
  }
  void Until(const std::string& state) {
    Until(state, [&] { return State() == state; });
  }
  void Hold(const std::string& button, int frames) {
    Do("press " + button);
    Wait(frames);
    Do("release " + button);
  }
  void Rest() {
    Steer(0);
    Lean(0);
    Until("Idle");
  }

  // ---- the moves

  void HeadFor(float x) {
    // The sign lets one comparison serve both ways: heading left for 6, a player at 5.9 gives (5.9
    // - 6) * -1 = 0.1, which is enough. The stick is still pushed on return, so callers go on
    // running until they Rest.
    const int way = x > X() ? 1 : -1;
    Steer(way);
    Until("at " + std::to_string(x), [&] { return (X() - x) * way >= 0; });
  }
  void Leap(float from, float to) {
    // He walks to the edge only if it lies on his way: from 75, Leap(73.6, 72.3) first goes left
    // to 73.6, but from 104, Leap(103.8, 106.5) jumps where he is.
    if ((from > X()) == (to > X())) HeadFor(from);
    Do("press Jump");
    HeadFor(to);
    Rest();
    // Jump is held until he has landed, and the frame after it keeps this release apart from the
    // next press.
    Do("release Jump");
    Wait(1);
  }
  void DashInto(const std::string& press, const std::string& state) {
    Hold("Dash", 14);
    Do(press);
    Wait(2);
    // Attack and Jump are let go whichever was pressed, so one helper serves both buttons and the
    // stick. Jump is held longer, until the state has come.
    Do("release Attack");
    Until(state);
    Do("release Jump");
    Rest();
    Wait(30);
  }
  void OverLedge(float x) {
    HeadFor(x - 0.6f);
    Hold("Jump", 20);
    Until("Hang On Ledge");
    Steer(0);
    Lean(1);
    Until("Player_Climb_Edge");
    Rest();
  }
  void UpLadder(float x) {
    // After coming down he is already at the ladder and needn't walk.
    if (std::abs(X() - x) > 0.2f) HeadFor(x - 0.4f);
    Rest();
    Lean(1);
    Until("release_ladder_to_floor_up");
    Rest();
  }

  void InTheCourtyard() {
    Hold("Jump", 20);
    Until("Idle");
    DashInto("release Dash", "Dash Stop");
    DashInto("axis Move_Vertical -1", "Crouch Down");
    DashInto("press Attack", "Attack_Running");
    DashInto("axis Move_Horizontal 1", "Start_Run_After_Dash");
    HeadFor(26);
    Rest();
    DashInto("press Jump", "Jump Forward");
    Leap(38, 43);
    OverLedge(48);
    HeadFor(52.8f);
    Rest();
    HeadFor(54.9f);
    Rest();
    Leap(60.1f, 65);
    Lean(-1);
    Wait(20);
    Hold("Jump", 5);
    Until("Falling");
    Rest();
  }

  void AtTheFront() {
    UpLadder(75);
    Lean(-1);
    Until("release_ladder_to_floor_down");
    Rest();
    UpLadder(75);
    Lean(-1);
    Until("ladder_going_down");
    Do("press Jump");
    Until("Idle");
    Rest();
    Do("release Jump");
    UpLadder(75);
    Leap(73.6f, 72.3f);  // from the height of the house
    UpLadder(75);
  }

  void OverTheBrokenFloor() {
    HeadFor(103.5f);
    Rest();
    const auto bierAt = [this] { return _bier->Position().x - kLevelX; };
    // Waiting for it to be away first means that he boards a bier that has come back, not one that
    // is just leaving.
    Until("the bier away", [&] { return bierAt() > 107; });
    Until("the bier here", [&] { return bierAt() < 105.1f; });
    Leap(103.8f, 106.5f);
    Until("the bier over there", [&] { return bierAt() > 107.9f; });
    Leap(110.1f, 113);
    OverLedge(119);
  }

  void UpTheShaft() {
    HeadFor(126.3f);
    Rest();
    // Each pass jumps at the wall and drives the sword in after twenty frames. The limit of six
    // keeps a climb that gains no height from going on for ever.
    for (int leaps = 0; leaps < 6 && Y() < 16.5f; ++leaps) {
      Hold("Jump", 8);
      Steer(1);
      Wait(12);
      Do("press Attack");
      Until("WallClimbIdle");
      Do("release Attack");
    }
    Hold("Jump", 20);
    HeadFor(132);
    Rest();
  }

  engine::Ref<StraightMovingPlatform> _bier;
  std::string _presses;
  std::vector<std::string> _seen;  // one state after the other
  int _frame = 0;
};

TEST_F(FirstLevelTest, IsPlayedThroughWithEveryMoveAndItsRecordingEndsAtTheSamePlace) {
  engine::Scenes::Load(std::string(kLevel) + "_LOGIC");
  RunUntilPlaying();
  Core::TutorialManager->TutorialsEnabled = false;

  StartRun();
  InTheCourtyard();
  AtTheFront();
  OverTheBrokenFloor();
  UpTheShaft();
  EXPECT_NEAR(Y(), 19, 0.01f);
  // Most of these states are passed through without a helper waiting for them, so they are looked
  // for in the record.
  for (const char* move :
       {"Run Start", "Run", "Run Stop", "Jump", "Jump Forward", "Jump Off", "Falling", "Falling Forward", "Landing",
        "Landing Running", "HardLanding", "Crouch Up", "grab_ladder_to_go_up", "ladder_going_up",
        "grab_ladder_to_go_down", "ladder_sliding", "WallClimbContact"})
    EXPECT_TRUE(std::ranges::count(_seen, move)) << move;

  // Copied before StartRun, which empties _seen and sets _frame back to zero.
  const glm::vec3 end = Player().Position();
  const std::vector<std::string> seen = _seen;
  const int frames = _frame;
  StartRun();
  // Presses come before the frame is run, the same order as in the first run, where Do is followed
  // by RunFrame.
  for (auto recording = engine::PressScript::FromText(_presses, "recording"); _frame < frames; RunFrame())
    recording.Play(_frame);
  EXPECT_EQ(_seen, seen);
  // Compared without tolerance: equal presses on equal physics steps must end at the very same
  // place.
  EXPECT_EQ(Player().Position(), end);
}

}  // namespace
