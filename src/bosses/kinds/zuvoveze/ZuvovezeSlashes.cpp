// Her slashes, her guard, and the lunges and hops that go with them.
#include "bosses/kinds/zuvoveze/Zuvoveze.h"
#include "bosses/kinds/zuvoveze/ZuvovezeAnimatorInyector.h"
#include "bosses/kinds/zuvoveze/ZuvovezeBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/picture/Particles.h"
#include "engine/scene/Time.h"

// Starts the action and turns her before the animation begins, then ends when
// BlockUntilAnimationEnds sees the flag cleared. The downward slash runs the same steps.
engine::Sequence ZuvovezeBehaviour::IssueUpwardsSlash() {
  StartAttackAction();
  LookAtZerizazu();
  _driver->UpwardsSlash();
  co_await BlockUntilAnimationEnds();
}

engine::Sequence ZuvovezeBehaviour::IssueDownwardsSlash() {
  StartAttackAction();
  LookAtZerizazu();
  _driver->DownwardsSlash();
  co_await BlockUntilAnimationEnds();
}

// Changes stance first, then runs the ordinary downward slash to its end, so both share one path.
engine::Sequence ZuvovezeBehaviour::IssueInstantDownwardsSlash() {
  _driver->ChangeStance();
  co_await IssueDownwardsSlash();
}

engine::Sequence ZuvovezeBehaviour::BlockUntilAnimationEnds() {
  // The flag is set before the first check, since a finished slash leaves it false and the loop
  // would otherwise end at once.
  _waitingForAnimationFinish = true;
  while (_waitingForAnimationFinish) co_await engine::NextFrame();
  engine::Note("<color=yellow>Melee animation ended</color>");
}

// This is what releases BlockUntilAnimationEnds; until it is called, a slash that waits there goes
// on waiting.
void ZuvovezeBehaviour::OnExitMeleeAttack() {
  engine::Note("TIME: " + std::to_string(engine::Time::clock) + " OnExitMeleeAttack called.");
  _waitingForAnimationFinish = false;
}

// ---- the guard

engine::Sequence ZuvovezeBehaviour::IssueGuard() {
  StartAttackAction();
  _driver->Guard(true);
  co_await engine::Seconds(guardWaitTime);
  _driver->Guard(false);
  // She rests half as long after a guard in the Redux fight: 0.5 instead of 1.
  _rest = Zuvoveze->IsZuvovezeRedux ? 0.5f : 1;
}

engine::Sequence ZuvovezeBehaviour::IssueInstantGuard() {
  _driver->ChangeStance();
  // Pushed before the guard's wait begins, so the slash is already queued while she holds the
  // guard.
  QueuedActionsPush(Zuvoveze_ATTACKS::DOWNWARDS_SLASH);
  co_await IssueGuard();
}

void ZuvovezeBehaviour::OnExitGuard() {
  ChangeToAction();
  Entity->Sound("StopGuard_AUDIO");
}

void ZuvovezeBehaviour::CounterImpactShockwave() {
  instantLightningAttack->SummonAreaOnPoint(Position() - glm::vec3(GetDirFromOrientation(), 0, 0));
}

// ---- lunges and hops

void ZuvovezeBehaviour::AttackDisplacement(float duration, float displacement, bool trail) {
  SetGhostTrail(trail);
  DisplaceClamped(shortDisplLengthFactor * displacement * GetDirFromOrientation(), shortDisplDurationFactor * duration);
}

void ZuvovezeBehaviour::AttackDisplacementToPoint(glm::vec2 point, float offset, float baseSpeed, bool trail) {
  constexpr float kShortest = 2;
  SetGhostTrail(trail);
  sparkParticles->Play();
  // She must face the point before the next lines, as both the target and the displacement take
  // their sign from her orientation.
  LookAtTarget({point, 0});
  // Aims short of the point by the scaled offset. With factors of 1, a point at x 10, an offset of
  // 2 and her at x 0 facing right, the target is x 8; at speed 4 the lunge takes 2 seconds.
  const glm::vec2 target = point - glm::vec2(mediumDisplOffsetFactor * offset * GetDirFromOrientation(), 0);
  float distance = glm::distance(glm::vec2(Position()), target);
  if (distance < kShortest) distance = 0;
  DisplaceClamped(distance * GetDirFromOrientation(), distance / (mediumDisplSpeedFactor * baseSpeed));
}

void ZuvovezeBehaviour::BackDisplacement(float duration, float displacement) {
  SetGhostTrail(true);
  DisplaceClamped(-displacement * GetDirFromOrientation(), duration);
}

// Ends what the displacements began: the sparks of a lunge to a point and the ghost trail.
void ZuvovezeBehaviour::OnDisplaced() {
  sparkParticles->Stop();
  BossBrain::OnDisplaced();
  SetGhostTrail(false);
}
