/*
 * Three attacks in which balls circle in a ring: one sweeps across the top of the arena with the
 * boss, one stays with him at a corner, and one sends the ring across without him. Each flies to a
 * corner first, then calls ActivateAttack and moves or waits while the ring runs. The last two
 * share WindSpiralProjectilesAttack, so the travelling ring must be put back on him before it is
 * used again.
 */
#include "bosses/kinds/huskpontiff/RazoridIdurBossActions.h"

// The ring of the wind and of the alternate spiral.
static constexpr int kWindBalls = 8;
static constexpr float kWindGrowing = 3, kRingExtension = 1;  // seconds

static void MirrorRing(BossSpiralProjectiles& ring, bool mirrored) {
  // A negative x scale mirrors the ring, which also reverses the way it seems to turn.
  ring.Host().SetLocalScale({mirrored ? -1 : 1, 1, 1});
}

// ---- the sweep

engine::Sequence RazoridIdurBossBehaviour::SpiralProjectilesAttack_EnemyAction::BaseCoroutine() {
  co_await ComeOutOfHiding(true);
  const glm::vec2 corner(Boss().IsBossOnTheRightSide() ? Arena().high.x - 1 : Arena().low.x + 2, Arena().high.y - 1);
  Boss().LookAtDir(Arena().Centre() - corner);
  // Read before the flight and kept for Sweep too. Without a queued turn the flight takes half a
  // second longer and the wind-up is a second shorter.
  const bool turnQueued = Driver().IsTurnQeued();
  const float seconds = 0.2f * DistanceTo(corner) + (turnQueued ? 0 : 0.5f);
  co_await MoveTo(corner, seconds);
  co_await Sweep(turnQueued);
  Driver().StopCharge();
  Anchor();
  co_await Wait(kRingExtension);
  Detach();
  FinishAction();
}

engine::Sequence RazoridIdurBossBehaviour::SpiralProjectilesAttack_EnemyAction::Sweep(bool turnQueued) {
  // Both ends lie right of the arena's edges as they are now, because the arena scrolls on during
  // the sweep.
  const glm::vec2 target(Boss().IsBossOnTheRightSide() ? Arena().low.x + 6 : Arena().high.x + 3, Arena().high.y - 1);
  const float seconds = 0.2f * DistanceTo(target) + 1, windUp = turnQueued ? 1.5f : 0.5f;
  Driver().PlayCharge();
  MirrorRing(*Boss().SpiralProjectilesAttack, FacesLeft());
  Boss().SpiralProjectilesAttack->ActivateAttack(numBalls, seconds, kRingExtension);
  Anchor();
  co_await Wait(windUp);
  Detach();
  // Not awaited, so that he can turn round one second before he arrives. The time is at least 1 s,
  // so the wait below cannot be negative.
  MoveTo(target, seconds, engine::Ease::InQuad);
  co_await Wait(seconds - 1);
  Boss().LookAtDir(Arena().Centre() - target);
  co_await ACT_MOVE.waitForCompletion;
}

void RazoridIdurBossBehaviour::SpiralProjectilesAttack_EnemyAction::DoOnStop() {
  Action::DoOnStop();
  ClearAll();
}

// ---- the wind

engine::Sequence RazoridIdurBossBehaviour::WindAttack_EnemyAction::BaseCoroutine() {
  constexpr float kCasting = 4.3f;
  Driver().StopHide();
  const glm::vec2 corner = FacesLeft() ? Boss().ArenaGetTopRightCorner() : Boss().ArenaGetTopLeftCorner();
  // Shifted by the scroll during the flight: a corner 10 away is aimed at 2 further right.
  const glm::vec2 target = corner + 0.2f * DistanceTo(corner) * kRight;
  co_await MoveTo(target, 0.2f * DistanceTo(target) + 0.5f);
  Driver().PlayCharge();
  Boss().WindSpiralProjectilesAttack->ActivateAttack(kWindBalls, kWindGrowing, kRingExtension);
  Anchor();
  // Covers the growth and the extension of the ring, four seconds together, with 0.3 s to spare.
  co_await Wait(kCasting);
  Detach();
  Driver().StopCharge();
  FinishAction();
}

void RazoridIdurBossBehaviour::WindAttack_EnemyAction::DoOnStop() {
  Action::DoOnStop();
  ClearAll();
}

// ---- the ring that travels

static void PutBackOnHim(BossSpiralProjectiles& ring) {
  // The parent comes first, then the place, so the ring ends up centred on its host wherever it
  // was left.
  ring.spinningTransform->SetParent(&ring.Host());
  ring.spinningTransform->SetPosition(ring.Position());
}

engine::Sequence RazoridIdurBossBehaviour::AltSpiralProjectilesAttack_EnemyAction::BaseCoroutine() {
  constexpr float kWindUp = 0.3f, kCrossing = 4;
  co_await ComeOutOfHiding(false);
  const glm::vec2 corner(FacesLeft() ? Arena().high.x - 1 : Arena().low.x + 1, Arena().high.y);
  co_await MoveTo(corner, 0.1f * DistanceTo(corner) + 0.2f);
  Anchor();
  Driver().PlayCharge();
  co_await Wait(kWindUp);
  BossSpiralProjectiles& ring = *Boss().WindSpiralProjectilesAttack;
  // The last run leaves the ring in the arena, so it has to come back before it is started again.
  PutBackOnHim(ring);
  MirrorRing(ring, !FacesLeft());
  ring.ActivateAttack(kWindBalls, kWindGrowing, kRingExtension);
  const glm::vec2 edge(FacesLeft() ? Arena().low.x : Arena().high.x, ring.Position().y);
  // The move is given the ring's transform, so the ring crosses the arena while he stays anchored.
  ACT_MOVE.StartAction(*owner, edge, kCrossing, engine::Ease::InOutQuad, ring.spinningTransform);
  co_await ACT_MOVE.waitForCompletion;
  // It stays in the arena, whose left edge has scrolled past it. With him it would go out of the picture.
  ring.spinningTransform->SetParent(Boss().combatAreaParent);
  // If the left edge was at 10 at the start and is at 14 now, the ring is put at 14. On the right
  // the old edge is still the larger value.
  ring.spinningTransform->SetPosition({std::max(edge.x, Arena().low.x), edge.y, 0});
  Driver().StopCharge();
  Detach();
  FinishAction();
}

void RazoridIdurBossBehaviour::AltSpiralProjectilesAttack_EnemyAction::DoOnStop() {
  Action::DoOnStop();
  // Also needed when the action is stopped in mid-crossing, with the ring far from him.
  PutBackOnHim(*Boss().WindSpiralProjectilesAttack);
  ClearAll();
}
