#include "engine/scene/Frame.h"

#include <algorithm>
#include <array>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/Roster.h"
#include "engine/scene/Sequences.h"

namespace engine {

static std::vector<void (*)()>& TurnsAt(Stage stage) {
  static auto& turns = *new std::array<std::vector<void (*)()>, size_t(Stage::Count)>;
  return turns[size_t(stage)];
}

void Frame::At(Stage stage, void (*turn)()) { TurnsAt(stage).push_back(turn); }

static void Take(Stage stage) {
  for (const auto turn : TurnsAt(stage)) Guarded("frame", turn);
}

static void PhysicsStep() {
  const float frameDelta = std::exchange(Time::delta, Time::kStep);
  Roster::Steps();
  Take(Stage::Bodies);
  Take(Stage::Contacts);
  Sequences::Resume(Moment::Step);
  Time::delta = frameDelta;
  Roster::BeginPending();
}

static void AdvanceClocks(float seconds) {
  ++Time::frame;
  Time::real += seconds;
  Time::unscaledDelta = std::min(seconds, Time::kLongestFrame);
  Time::delta = Time::unscaledDelta * Time::scale;
  Time::unscaledClock += Time::unscaledDelta;
  Time::clock += Time::delta;
  Time::smoothed += (seconds - Time::smoothed) * 0.1f;
}

void Frame::Run(float seconds) {
  static float untilStep = 0;  // scaled time that no physics step has used yet
  AdvanceClocks(seconds);
  Take(Stage::Input);
  Take(Stage::Sound);
  Roster::BeginPending();

  for (untilStep += Time::delta; untilStep >= Time::kStep - Time::kSlack; untilStep -= Time::kStep) PhysicsStep();
  if (Time::scale == 0) Sequences::Resume(Moment::Step);  // they must not hang while the game stands still

  Take(Stage::Loads);
  Roster::BeginPending();
  Sequences::Resume(Moment::Load);
  Roster::Ticks();
  Take(Stage::Interface);
  Take(Stage::Trees);
  Take(Stage::Scripts);
  Sequences::Resume(Moment::Frame);
  Take(Stage::Tweens);
  Take(Stage::Animators);
  Roster::LateTicks();
  Take(Stage::CameraRig);
  Take(Stage::Visibility);
  Take(Stage::Layout);
  Take(Stage::Drawing);
  Take(Stage::Screens);
  Take(Stage::DebugText);
  Take(Stage::Showing);
  Sequences::Resume(Moment::FrameEnd);
  RemoveDestroyed();
}

void Frame::RemoveDestroyed() {
  Roster::CallLeaving();
  Take(Stage::Leaving);
  Roster::CallLeaving();  // what the last turn destroyed
  Roster::FreeLeaving();
}

}  // namespace engine
