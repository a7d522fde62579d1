/*
 * Plays the active rumbles by adding up their curves and sending the two sums to the gamepad's
 * motors. In each frame Tick advances every entry, samples its curves at the elapsed share of the
 * duration, calls SendLevels and then drops the entries that are over.
 */
#include "input/RumbleSystem.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/Time.h"

DESCRIBE(RumbleData, FIELDS(duration, left, right, sameCurve, loop, loopCount, type))
DESCRIBE(RumbleSystem)

void RumbleData::TestRummble() {
  if (auto* system = RumbleSystem::Instance()) system->ApplyRumble(*this);
}

void RumbleData::StopRummble() {
  if (auto* system = RumbleSystem::Instance()) system->StopAllRumbles();
}

void RumbleSystem::ApplyRumble(RumbleData& rumble) {
  // While rumbles are off, a new one is dropped; those already in the list keep their time.
  // Applying the same rumble twice makes two entries, whose strengths add up.
  if (RumblesEnabled) activeRumbles.push_back({&rumble});
}

void RumbleSystem::StopRumble(std::string_view name) {
  std::erase_if(activeRumbles, [&](const ActiveRumble& one) { return !one.rumble || one.rumble->Name() == name; });
}

void RumbleSystem::StopAllRumbles() { activeRumbles.clear(); }

std::vector<std::string> RumbleSystem::AppliedRumbles() const {
  std::vector<std::string> names;
  for (const ActiveRumble& one : activeRumbles)
    if (one.rumble) names.push_back(one.rumble->Name());
  return names;
}

bool RumbleSystem::IsRumbling() const {
  return std::ranges::any_of(activeRumbles, [](const ActiveRumble& one) { return bool(one.rumble); });
}

void RumbleSystem::ActiveRumble::Advance() {
  currentTime += engine::Time::unscaledDelta;
  if (!Over() || !rumble || !rumble->loop || rumble->duration <= 0) return;
  ++currentLoop;
  // Subtracting keeps the overshoot: 2.01 s of a 2 s rumble goes on at 0.01 s. With loopCount 3 it
  // plays four times, the first run and three repeats.
  if (rumble->loopCount < 1 || currentLoop <= rumble->loopCount) currentTime -= rumble->duration;
}

void RumbleSystem::Tick() {
  using Type = RumbleData::RumbleType;
  float left = 0, right = 0;
  if (RumblesEnabled)
    for (ActiveRumble& one : activeRumbles) {
      one.Advance();
      // Also keeps the division below from a duration of zero.
      if (!one.rumble || one.rumble->duration <= 0 || (one.Over() && !one.rumble->loop)) continue;
      const RumbleData& rumble = *one.rumble;
      const float share = one.currentTime / rumble.duration;
      if (rumble.type != Type::Rigth) left += rumble.left.At(share);
      if (rumble.type == Type::All) right += (rumble.sameCurve ? rumble.left : rumble.right).At(share);
      if (rumble.type == Type::Rigth) right += rumble.right.At(share);
    }
  SendLevels(left, right);
  if (RumblesEnabled) std::erase_if(activeRumbles, [](const ActiveRumble& one) { return one.Over(); });
}

// A pad keeps its last levels, so silence is told once.
void RumbleSystem::SendLevels(float left, float right) {
  const bool shakes = RumblesEnabled && !activeRumbles.empty();
  if (!shakes && !_shaking) return;
  _shaking = shakes;
  engine::InputPlayer& player = engine::Input::Player();
  // Sums can pass the motor's range: 0.7 and 0.6 give 1.3, sent as 1.
  player.SetMotor(0, std::clamp(left, 0.f, 1.f));
  player.SetMotor(1, std::clamp(right, 0.f, 1.f));
}
