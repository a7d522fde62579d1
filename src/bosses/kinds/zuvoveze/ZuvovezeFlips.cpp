// Her flips, which she steers with stick and jump button as a player would, and the dives from their tops.
#include "bosses/kinds/zuvoveze/Zuvoveze.h"
#include "bosses/kinds/zuvoveze/ZuvovezeAnimatorInyector.h"
#include "bosses/kinds/zuvoveze/ZuvovezeBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "entities/motion/PlatformCharacterController.h"
#include "projectiles/Projectile.h"

// A low flip is a short, quick hop that ends on landing. A great one is slower and higher, and
// turns into a dive at its top; `forward` changes nothing but the way she flies.
engine::Sequence ZuvovezeBehaviour::Flip(bool greatJump, bool forward) {
  constexpr float kGreatPace = 0.6f, kLowPace = 1.4f, kAimDegrees = 3;
  StartAttackAction();
  _recovering = false;
  LookAtZerizazu();
  // She has just turned to the player, so -1 times her facing carries her away from him and 1
  // towards him.
  TakeOff((forward ? 1 : -1) * GetDirFromOrientation(), (greatJump ? kGreatPace : kLowPace) * backflipSpeedFactor);
  co_await JumpPress(greatJump);
  if (!greatJump) {
    // Land returns at once while she is still grounded, so she gets time to leave the floor first.
    co_await engine::Seconds(0.2f);
    co_await Land();
    Entity->Sound("PlayLanding_AUDIO");
    co_return;
  }
  co_await WaitApexOfJump();
  const glm::vec2 direction = AimDive(kAimDegrees * backflipAngleFactor, -GetDirFromOrientation());
  EndFlight();
  co_await DivingSlash(direction, false);
  LookAtZerizazu();
  SetGhostTrail(false);
}

// It ends in a hop backwards. After a dive that a wall has stopped in the air, she dives once more from that hop.
engine::Sequence ZuvovezeBehaviour::DivingSlash(glm::vec2 direction, bool alreadyBounced) {
  constexpr float kDistance = 35, kGap = 0.1f, kHopSpeed = 8, kBounceAimDegrees = 15;
  Hover();
  LookAtTarget(Position() + glm::vec3(direction, 0));
  _driver->AirAttack(true);
  Entity->Sound("PlayAirAttack_AUDIO");
  co_await engine::Seconds(0.4f);
  diagonalSlashDashAttack->RenewContacts();
  // The direction has to be made a unit vector: her usual slope (1, -0.75), for one, is 1.25 long.
  diagonalSlashDashAttack->Dash(Host(), Projectile::Unit(direction), kDistance, kGap);
  co_await engine::Seconds(0.2f);

  _driver->AirAttack(false);
  // AimDive may have tilted her towards the player, and this sets her upright again.
  Host().SetTurn(0);
  Entity->Sound("PlayLanding_AUDIO");
  const EntityMotionChecker& probes = *Entity->MotionChecker;
  glm::vec2 floor;
  // The probe tells a dive that reached the floor from one that a wall stopped in the air. The
  // first makes a shockwave, the second earns another dive.
  const bool grounded = probes.HitsFloorInPosition(Position(), probes.RangeGroundDetection, floor);
  if (grounded) LandingShockwave();
  _recovering = false;
  // TakeOff also gives back the weight that Hover took, without which the hop would never come
  // down.
  TakeOff(-GetDirFromOrientation(), 1);
  ForceJump(kHopSpeed);
  co_await engine::Seconds(0.2f);
  // alreadyBounced limits the recursion to one extra dive, even if that one ends in the air too.
  if (grounded || alreadyBounced) {
    co_await Land();
    co_return;
  }

  SetGhostTrail(false);
  EndFlight();
  co_await WaitApexOfJump();
  LookAtZerizazu();
  const glm::vec2 second = AimDive(kBounceAimDegrees * backflipSpeedFactor, GetDirFromOrientation());
  co_await DivingSlash(second, true);
}

// She turns towards a player who is less than `limit` degrees off her usual slope.
glm::vec2 ZuvovezeBehaviour::AimDive(float limit, float turnSign) {
  // With her factors at 1, a player along (1, -1) is 45 degrees down against her usual 36.9. Those
  // 8.1 degrees are too many for the first dive, whose limit is 3, but within the 15 of the dive
  // after a bounce.
  const glm::vec2 usual(GetDirFromOrientation(), kDiveSlope), toPlayer = GetDirToZerizazu();
  const float lengths = glm::length(usual) * glm::length(toPlayer), dot = glm::dot(usual, toPlayer);
  // A player exactly on her position gives no direction, and the division below would be by zero.
  if (lengths < 1e-15f) return usual;
  // Rounding can push the cosine slightly past 1, for which acos has no result.
  const float angle = glm::degrees(std::acos(std::clamp(dot / lengths, -1.f, 1.f)));
  if (angle >= limit) return usual;
  Host().SetTurn(angle * (dot > 0 ? turnSign : -turnSign));
  return toPlayer;
}

void ZuvovezeBehaviour::LandingShockwave() {
  lightningAttack->SummonAreas({1, 0, 0});
  lightningAttack->SummonAreas({-1, 0, 0});
}

// ---- flying

void ZuvovezeBehaviour::TakeOff(float way, float speedFactor) {
  PlatformCharacterController& controller = *Entity->Controller;
  Physics().SetGravityScale(1);
  // The speed is stored before it is scaled, so EndFlight must come between two take-offs.
  // Otherwise a second one would take a speed already cut to 0.6 for her own.
  _walkingSpeed = controller.MaxWalkingSpeed();
  controller.SetMaxWalkingSpeed(*_walkingSpeed * speedFactor);
  Entity->Input->HorizontalInput = way;
  SetGhostTrail(true);
  _driver->Backflip();
}

// The stored speed marks a flight in progress; without one the call does nothing, so it may be
// repeated.
void ZuvovezeBehaviour::EndFlight() {
  if (!_walkingSpeed) return;
  ReleaseStick();
  Entity->Controller->SetMaxWalkingSpeed(*_walkingSpeed);
  _walkingSpeed.reset();
}

engine::Sequence ZuvovezeBehaviour::Land() {
  co_await WaitCloseToGround();
  _driver->BackflipLand();
  SetGhostTrail(false);
  EndFlight();
}

void ZuvovezeBehaviour::ForceJump(float vSpeed) { Physics().SetVSpeed(vSpeed); }

engine::Sequence ZuvovezeBehaviour::JumpPress(bool isLongPress) {
  return EnemyBehaviour::JumpPress(isLongPress ? 0.5f : 0.1f);
}

// Touching the ground also ends the wait, so a jump that fails to rise can't hold up the attack.
engine::Sequence ZuvovezeBehaviour::WaitApexOfJump() {
  while (Physics().VSpeed() >= 0 && !Entity->Controller->IsGrounded()) co_await engine::NextFrame();
}

// It waits for actual contact with the ground, not for nearness.
engine::Sequence ZuvovezeBehaviour::WaitCloseToGround() {
  while (!Entity->Controller->IsGrounded()) co_await engine::NextFrame();
}
