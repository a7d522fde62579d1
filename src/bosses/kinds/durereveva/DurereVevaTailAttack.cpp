/*
 * Makes a tail strike by placing a spline at the target and sending a follower along it, while the
 * head of the chain turns to face each next point. ShowTail and TailAttack both go through Follow,
 * but only TailAttack starts the sequence that waits for the end of the run and then retracts.
 * Retract drives the chain backwards from its end link.
 */
#include "bosses/kinds/durereveva/DurereVevaTailAttack.h"

#include <glm/geometric.hpp>

#include "enemies/attacks/BodyChain.h"
#include "engine/math/Motion.h"
#include "entities/motion/SplineFollower.h"

DESCRIBE(DurereVevaTailAttack, FIELDS(pathConfigShow, pathConfig, pathfollower, tailEnd, tailMaster))

void DurereVevaTailAttack::Begin() {
  if (pathfollower) pathfollower->OnMovingToNextPoint.Add(this, &DurereVevaTailAttack::Face);
}

void DurereVevaTailAttack::ShowTail(glm::vec2 point, bool rightSide, float delay) {
  if (!pathfollower || !pathConfigShow.spline) return;
  retractDelay = delay;
  Follow(*pathConfigShow.spline, point, rightSide);
}

void DurereVevaTailAttack::TailAttack(glm::vec2 point, bool rightSide, float delay) {
  retractDelay = delay;
  Follow(*pathConfig.spline, point, rightSide);
  // Has to come after Follow, whose StopSequences would end it at once.
  Start(RetractAfterStrike());
}

void DurereVevaTailAttack::Follow(engine::Spline& spline, glm::vec2 point, bool rightSide) {
  // Ends a retreat still pending from the last strike, which would otherwise pull this one back
  // in.
  StopSequences();
  engine::Tween::Kill(tailEnd->Host());
  tailMaster->chainMode = BodyChainMaster::CHAIN_UPDATE_MODES::NORMAL;
  spline.SetPosition({point, 0});
  // Only x is mirrored. The y scale is kept because its sign tells a tail from below from one that
  // strikes from above.
  spline.Host().SetLocalScale({rightSide ? 1 : -1, spline.Host().LocalScale().y, 1});
  pathConfig.SendAlong(*pathfollower);
  // Set after SendAlong, which puts in pathConfig's own spline; the other way round, ShowTail
  // would run along the striking spline.
  pathfollower->spline = &spline;
}

void DurereVevaTailAttack::Face(glm::vec2 point) {
  constexpr float kLeast = 0.001f;  // units; a shorter step has no direction
  const glm::vec2 way = point - glm::vec2(tailMaster->Position());
  if (glm::length(way) > kLeast) tailMaster->Host().SetTurn(engine::AngleOf(way));
}

engine::Sequence DurereVevaTailAttack::RetractAfterStrike() {
  while (pathfollower->followActivated) co_await engine::NextFrame();
  co_await engine::Seconds(retractDelay);
  Retract();
}

void DurereVevaTailAttack::Retract() {
  constexpr float kDepth = 20, kSeconds = 2;
  pathfollower->followActivated = false;
  tailMaster->chainMode = BodyChainMaster::CHAIN_UPDATE_MODES::BACKWARDS;
  // The sign of the y scale picks the way out: an end at y = 5 goes to -15 with a scale of 1, and
  // to 25 with -1.
  const float to = tailEnd->Position().y - kDepth * pathConfig.spline->Host().LocalScale().y;
  engine::Tween::Kill(tailEnd->Host());
  engine::Tween::MoveY(tailEnd->Host(), to, kSeconds, {.ease = engine::Ease::InOutQuad});
}
