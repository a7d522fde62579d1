/*
 * Supplies the steps that the pontiff's attacks are built from: riding on the camera anchor,
 * coming out of hiding, gliding over the player and finding a platform by casting rays. The
 * sequences wait on the animator's state or on a sub-action, so they go on only when that state is
 * reached or that sub-action ends.
 */
#include "bosses/kinds/huskpontiff/RazoridIdurBossActions.h"

#include "bosses/kinds/huskpontiff/RazoridIdurBossScrollManager.h"
#include "world/mechanisms/WaypointsMovingPlatform.h"

void RazoridIdurBossBehaviour::Action::DoOnStop() {
  // The sub-actions stop first, so that no move is still running when his parent changes.
  StopSubs();
  Driver().ResetAll();
  Detach();
}

bool RazoridIdurBossBehaviour::Action::FacesLeft() const {
  return Boss().Entity->Status.Orientation == EntityOrientation::Left;
}

void RazoridIdurBossBehaviour::Action::Anchor() { owner->Host().SetParent(&Boss().CameraAnchor->Host()); }
void RazoridIdurBossBehaviour::Action::Detach() { owner->Host().SetParent(Boss()._home); }

engine::Sequence RazoridIdurBossBehaviour::Action::ComeOutOfHiding(bool atTheRight) {
  if (Driver().Shows("IDLE TO HIDE") || Driver().GetHide())
    co_await engine::Until([this] { return Driver().Shows("HIDE"); });
  // He changes corners only while fully hidden. If he is already on his way out, it is too late to
  // jump, and he just finishes where he is.
  if (Driver().Shows("HIDE")) {
    JumpTo(atTheRight ? Boss().ArenaGetTopRightCorner() : Boss().ArenaGetTopLeftCorner());
    Boss().InstantLookAtDir(atTheRight ? kLeft : kRight);
  } else if (!Driver().Shows("HIDE TO IDLE")) {
    co_return;
  }
  Driver().StopHide();
  co_await engine::Until([this] { return Driver().Shows("IDLE"); });
}

glm::vec2 RazoridIdurBossBehaviour::Action::PointOverPlayer() const {
  // In an arena 20 wide, a player less than 10 away sends him towards the other half; otherwise he
  // stays in his own.
  const bool crowded = glm::length(Boss().GetDirToZerizazu()) < Arena().Size().x / 2;
  return crowded ? Boss().ArenaGetTopFarRandomPoint() : Boss().ArenaGetTopNearRandomPoint();
}

engine::Sequence RazoridIdurBossBehaviour::Action::RiseOverPlayer(glm::vec2 point) {
  constexpr float kSeconds = 2, kTurnsAfter = 1.8f;
  // Not awaited here, so the wait runs alongside: he asks for the turn at 1.8 seconds, and the
  // last line sits out the remaining 0.2.
  MoveTo(point, kSeconds);
  co_await Wait(kTurnsAfter);
  Boss().LookAtTarget();
  co_await ACT_MOVE.waitForCompletion;
}

WaypointsMovingPlatform* RazoridIdurBossBehaviour::Action::FindPlatform(glm::vec2 straightFrom,
                                                                        glm::vec2 slantingFrom) const {
  constexpr int kProbes = 20;
  constexpr float kSlant = 0.1f;
  if (auto* below = Boss().GetPlatformInDirection(-kUp, straightFrom)) return below;
  // The rays fan out from {0.1, -1} to {2, -1}, about 63 degrees off the vertical. The whole right
  // side is tried before the left.
  for (const float side : {kSlant, -kSlant})
    for (int i = 1; i <= kProbes; ++i)
      if (auto* aside = Boss().GetPlatformInDirection({side * float(i), -1}, slantingFrom)) return aside;
  return nullptr;
}

glm::vec2 RazoridIdurBossBehaviour::Action::HigherEnd(const WaypointsMovingPlatform& platform) {
  return platform.GetDestination().y > platform.GetOrigin().y ? platform.GetDestination() : platform.GetOrigin();
}
