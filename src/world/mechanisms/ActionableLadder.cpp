/*
 * Each change of state goes through Open, whether it comes from a use, a restored state or waking.
 * Opening either sets the full length at once or runs Unroll over several frames; closing cuts
 * that short and sets both lengths to zero. The drawn and the climbable length are kept apart, so
 * a ladder still unrolling can be seen but not climbed.
 */
#include "world/mechanisms/ActionableLadder.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "engine/scene/Time.h"
#include "projectiles/TileableBeamLauncher.h"

DESCRIBE(ActionableLadder, FIELDS(animator, collision, startOpen, openSound, closeSound, tileableLadder, maxSeconds,
                                  maxRange) CALLS(StartGrow))

void ActionableLadder::Wake() {
  // Must be read before Open, which resizes the collider from these two values.
  if (collision) _rolledSize = collision->Size(), _rolledOffset = collision->Offset();
  Open(startOpen, false, true);
}

void ActionableLadder::Open(bool b, bool playAudio, bool automatic) {
  open = b;
  if (open) {
    StartGrow(automatic ? 0 : maxSeconds);
  } else {
    _unrolling.Stop();
    SetDrawnLength(0);
    SetClimbableLength(0);
  }
  if (playAudio) Core::Audio->PlaySfx(open ? openSound : closeSound);
}

void ActionableLadder::StartGrow(float seconds) {
  // Without this, an earlier Unroll would go on writing its own lengths.
  _unrolling.Stop();
  if (seconds > 0) return Start(Unroll(seconds), _unrolling);
  SetDrawnLength(maxRange);
  SetClimbableLength(maxRange);
}

engine::Sequence ActionableLadder::Unroll(float seconds) {
  for (float passed = 0; passed < seconds; passed += engine::Time::delta) {
    SetDrawnLength(maxRange * passed / seconds);
    co_await engine::NextFrame();
  }
  // The loop's last step falls short of maxRange, so the exact length is set here.
  SetDrawnLength(maxRange);
  SetClimbableLength(maxRange);
}

void ActionableLadder::SetDrawnLength(float length) {
  if (tileableLadder) tileableLadder->maxRange = length;
}

void ActionableLadder::SetClimbableLength(float length) {
  if (!collision) return;
  collision->SetSize(_rolledSize + glm::vec2(0, length));
  // The box grows both ways from its centre, so moving it down by half keeps its top in place: a
  // length of 15 shifts it by 7.5.
  collision->SetOffset(_rolledOffset - glm::vec2(0, length / 2));
  collision->SetEnabled(length > 0);
}
