/*
 * Works out a height for the camera in each late tick and writes it as the vertical offset of the
 * player's rig target. HasHold tells when the remembered floor may move to the player, HeightFor
 * derives the wanted height from that floor, and the result is smoothed and then limited.
 */
#include "camera/CameraFloor.h"

#include <algorithm>

#include "camera/CameraPlayerOffset.h"
#include "core/LogicManager.h"
#include "engine/math/Motion.h"
#include "player/Zerizazu.h"

DESCRIBE(CameraFloor, FIELDS(secondsToNewFloor, headroom, fallBeforeLook, lookBelow, lookBelowOnLadder))

void CameraFloor::Wake() { _cameraPlayerOffset = Get<CameraPlayerOffset>(); }

bool CameraFloor::HasHold(const Zerizazu& player) {
  return player.Status.IsGrounded || player.IsClimbingLadder() || player.IsGrabbingCliffLede() ||
         player.IsClimbingCliffLede() || player.IsStickedOnWall();
}

float CameraFloor::HeightFor(const Zerizazu& player) const {
  const float y = player.Position().y;
  if (player.IsClimbingLadder()) return y - lookBelowOnLadder;
  // With the floor at 0 and headroom 4, a jump to 3 keeps the height at 0, and one to 6 raises it
  // to 2.
  if (y >= _floor) return std::max(_floor, y - headroom);
  constexpr float kShareOfFall = 0.5f;
  // With the floor at 10 and the default values, a player at 4 has fallen 6: (6 - 2) * 0.5 puts
  // the view 2 below him. From a fall of 7 on, it stays at 2.5.
  return y - std::clamp((_floor - y - fallBeforeLook) * kShareOfFall, 0.f, lookBelow);
}

void CameraFloor::LateTick() {
  constexpr float kFartherThanAnyStep = 3;  // he came through a door, or back from death
  const Zerizazu* player = Core::Logic->Zerizazu;
  engine::RigTarget* target = _cameraPlayerOffset->PlayerTarget();
  if (!player || !target) return;
  const glm::vec2 at = player->Position();
  const bool elsewhere = glm::distance(at, std::exchange(_last, at)) > kFartherThanAnyStep;
  if (elsewhere || HasHold(*player)) _floor = at.y;
  // Jumps there without smoothing, and clears the speed so that no earlier movement carries over.
  if (elsewhere) _height = at.y, _speed = 0;
  _height = engine::SmoothDamp(_height, HeightFor(*player), _speed, secondsToNewFloor);
  _height = std::clamp(_height, at.y - headroom, at.y);  // it never lags behind a fall
  target->offset.y = _height - at.y;
}
