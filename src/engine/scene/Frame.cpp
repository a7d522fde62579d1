/*
 * Runs one frame as a fixed sequence of stages, mixing the callbacks of services with the
 * component calls of the Roster and the resuming of sequences. Clocks advance first, then physics
 * catches up in fixed steps, then updates, drawing and the removal of destroyed objects follow.
 * Much of the engine relies on this order.
 */
#include "engine/scene/Frame.h"

#include <algorithm>
#include <array>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/Roster.h"
#include "engine/scene/Sequences.h"

namespace engine {

static std::vector<void (*)()>& CallbacksOf(Stage stage) {
  // Built on first use and never freed, since static StageCallback objects register from other
  // files, whose order of construction is not fixed.
  static auto& callbacks = *new std::array<std::vector<void (*)()>, size_t(Stage::Count)>;
  return callbacks[size_t(stage)];
}

void Frame::AddCallback(Stage stage, void (*callback)()) { CallbacksOf(stage).push_back(callback); }

static void RunStage(Stage stage) {
  for (const auto callback : CallbacksOf(stage)) Guarded("frame", callback);
}

static void PhysicsStep() {
  // Code that reads Time::delta during a step gets the step's length; the frame's own value is put
  // back below.
  const float frameDelta = std::exchange(Time::delta, Time::kStep);
  Roster::Steps();
  RunStage(Stage::Bodies);
  RunStage(Stage::Contacts);
  Sequences::Resume(Moment::Step);
  Time::delta = frameDelta;
  Roster::BeginPending();
}

static void AdvanceClocks(float seconds) {
  ++Time::frame;
  Time::real += seconds;
  // Cutting a long frame limits how many physics steps it can cause. Time::real and Time::smoothed
  // use the uncut time.
  Time::unscaledDelta = std::min(seconds, Time::kLongestFrame);
  Time::delta = Time::unscaledDelta * Time::scale;
  Time::unscaledClock += Time::unscaledDelta;
  Time::clock += Time::delta;
  Time::smoothed += (seconds - Time::smoothed) * 0.1f;
}

void Frame::Run(float seconds) {
  static float accumulated = 0;  // scaled time that no physics step has used yet
  AdvanceClocks(seconds);
  RunStage(Stage::Input);
  RunStage(Stage::Sound);
  Roster::BeginPending();

  // The rest carries over: with a step of 0.02, a delta of 0.05 runs two steps and leaves 0.01.
  // The slack lets a sum that rounding left just short still count as a full step.
  for (accumulated += Time::delta; accumulated >= Time::kStep - Time::kSlack; accumulated -= Time::kStep) PhysicsStep();
  if (Time::scale == 0)
    Sequences::Resume(Moment::Step);  // at time scale 0 there are no steps, and these sequences must go on

  RunStage(Stage::Loads);
  Roster::BeginPending();
  Sequences::Resume(Moment::Load);
  Roster::Ticks();
  RunStage(Stage::Interface);
  RunStage(Stage::Trees);
  RunStage(Stage::Scripts);
  Sequences::Resume(Moment::Frame);
  RunStage(Stage::Tweens);
  RunStage(Stage::Animators);
  Roster::LateTicks();
  RunStage(Stage::CameraRig);
  Draw();
  Sequences::Resume(Moment::FrameEnd);
  RemoveDestroyed();
}

void Frame::Draw() {
  for (const Stage stage :
       {Stage::Visibility, Stage::Layout, Stage::Drawing, Stage::Screens, Stage::DebugText, Stage::Showing})
    RunStage(stage);
}

void Frame::RemoveDestroyed() {
  // The last calls come before the Leaving callbacks, and freeing comes after both rounds, so
  // those callbacks can still read the objects.
  Roster::CallLeaving();
  RunStage(Stage::Leaving);
  Roster::CallLeaving();  // for objects that these callbacks have destroyed
  Roster::FreeLeaving();
}

}  // namespace engine
