// Her slashes, her guard, and the lunges and hops that go with them.
#include "bosses/kinds/zuvoveze/Zuvoveze.h"
#include "bosses/kinds/zuvoveze/ZuvovezeAnimatorInyector.h"
#include "bosses/kinds/zuvoveze/ZuvovezeBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/picture/Particles.h"
#include "engine/scene/Time.h"
#include "projectiles/Projectile.h"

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

engine::Sequence ZuvovezeBehaviour::IssueInstantDownwardsSlash() {
  _driver->ChangeStance();
  co_await IssueDownwardsSlash();
}

engine::Sequence ZuvovezeBehaviour::BlockUntilAnimationEnds() {
  _waitingForAnimationFinish = true;
  while (_waitingForAnimationFinish) co_await engine::NextFrame();
  engine::Note("<color=yellow>Melee animation ended</color>");
}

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
  _rest = Zuvoveze->IsZuvovezeRedux ? 0.5f : 1;
}

engine::Sequence ZuvovezeBehaviour::IssueInstantGuard() {
  _driver->ChangeStance();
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
  Displace(shortDisplLengthFactor * displacement * GetDirFromOrientation(), shortDisplDurationFactor * duration);
}

void ZuvovezeBehaviour::AttackDisplacementToPoint(glm::vec2 point, float offset, float baseSpeed, bool trail) {
  constexpr float kShortest = 2;
  SetGhostTrail(trail);
  sparkParticles->Play();
  LookAtTarget({point, 0});
  const glm::vec2 target = point - glm::vec2(mediumDisplOffsetFactor * offset * GetDirFromOrientation(), 0);
  float distance = glm::distance(glm::vec2(Position()), target);
  if (distance < kShortest) distance = 0;
  Displace(distance * GetDirFromOrientation(), distance / (mediumDisplSpeedFactor * baseSpeed));
}

void ZuvovezeBehaviour::BackDisplacement(float duration, float displacement) {
  SetGhostTrail(true);
  Displace(-displacement * GetDirFromOrientation(), duration);
}

void ZuvovezeBehaviour::Displace(float offset, float seconds) {
  _displacement.Kill();
  Entity->DamageByContact = false;
  _displacement = engine::Tween::MoveX(
      Host(), Position().x + ClampToFightBoundaries({offset, 0}).x, seconds,
      {.ease = engine::Ease::OutQuad, .onComplete = {this, &ZuvovezeBehaviour::AfterDisplacement}});
}

void ZuvovezeBehaviour::AfterDisplacement() {
  sparkParticles->Stop();
  Entity->DamageByContact = true;
  SetGhostTrail(false);
}

// From her knees, since a ray from her feet would hit the floor.
engine::Hit ZuvovezeBehaviour::WallAlong(glm::vec2 direction) const {
  if (direction == glm::vec2(0)) return {};
  const glm::vec2 knee = glm::vec2(Position()) + glm::vec2(0, 0.5f);
  return engine::Physics::Ray(knee, direction, glm::length(direction), fightBoundariesLayerMask);
}

bool ZuvovezeBehaviour::HasSpaceInDirection(glm::vec2 direction) const { return !WallAlong(direction); }

glm::vec2 ZuvovezeBehaviour::ClampToFightBoundaries(glm::vec2 direction) const {
  constexpr float kShareOfFreeWay = 0.9f;
  engine::Note("<color=cyan>DRAWING DIR LINE IN GREEN</color>");
  const engine::Hit wall = WallAlong(direction);
  if (!wall) return direction;
  engine::Note("<color=cyan>CLAMPING DISPLACEMENT</color>");
  return Projectile::Unit(direction) * kShareOfFreeWay * wall.distance;
}
