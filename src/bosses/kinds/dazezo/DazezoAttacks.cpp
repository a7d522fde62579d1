// Each attack ends by saying how long he rests after it.
#include "bosses/kinds/dazezo/Darozadu.h"
#include "bosses/kinds/dazezo/DazezoBehaviour.h"
#include "core/PoolManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "screen/ScreenFreezeManager.h"

// ---- blows

engine::Sequence DazezoBehaviour::LightAttack() {
  co_await GetInRange(2.5f);
  _driver->LightAttack();
  // The blow comes from the clip, through AnimationEvent_LightAttack. The coroutine merely waits
  // while it plays.
  co_await engine::Seconds(1.1f);
  extraRecoverySeconds = 0.5f;
}

engine::Sequence DazezoBehaviour::HeavyAttack() {
  co_await GetInRange(2);
  // Set before the clip starts, since the clip's event is what uses it up.
  _awaitsLightning = true;
  _driver->HeavyAttack();
  co_await engine::Seconds(1.67f);
  extraRecoverySeconds = 0.5f;
}

void DazezoBehaviour::OnLightningSummon(MaceAnimatorInyector&) {
  // The exchange clears the flag as it reads it, so a second event from the same clip, or one that
  // arrives after an interruption, summons nothing.
  if (std::exchange(_awaitsLightning, false)) lightningAttack->SummonAreas(Ahead());
}

// ---- spins

engine::Sequence DazezoBehaviour::SingleSpin() {
  // The side is taken before he steps forward, as the step may carry him past the player. It is
  // used for the arc further down.
  const glm::vec2 side(WayToPlayer().x < 0 ? -1 : 1, 0);
  SetGhostTrail(true);
  co_await StepForward();
  _driver->SpinAttack();
  _audio->QueueSlideAttack_AUDIO();
  co_await engine::Seconds(0.3f);
  if (CurrentPhase() == int(DAZEZO_PHASES::SECOND)) LaunchArcProjectile(side);
  _driver->Run(false);
  co_await engine::Seconds(1.7f);
  _audio->StopSlideAttack_AUDIO();
  SetGhostTrail(false);
  extraRecoverySeconds = 0.6f;
}

// He whirls to the nearer end of the arena, and from there across it.
engine::Sequence DazezoBehaviour::SpinLoop() {
  const float x = Position().x, left = leftLimitTransform->Position().x, right = rightLimitTransform->Position().x;
  // With limits at 0 and 20 and him at 6, the left end is nearer (6 against 14), so he runs to 0
  // and dashes right. A tie goes to the right end.
  const bool fromLeft = std::abs(left - x) < std::abs(right - x);
  const float start = fromLeft ? left : right;
  const glm::vec2 across(fromLeft ? 1 : -1, 0);
  _audio->QueueSpinLoop();
  _driver->SpinLoop(true);
  co_await RunTo(start);
  spinLoopAttack->Dash(Host(), across, spinDistance);
  while (spinLoopAttack->IsMoving()) co_await engine::NextFrame();
  OnSpinAdvanced(1);  // for a dash that the player's guard has stopped
  _audio->StopSpinLoop_AUDIO();
  FaceTarget();
  extraRecoverySeconds = 1.2f;
}

void DazezoBehaviour::OnSpinAdvanced(float progress) {
  // The spin animation is ended once more than 0.8 of the dash is done, before he comes to rest.
  // Later calls set the same two values again, which changes nothing.
  if (progress <= 0.8f) return;
  _driver->Run(false);
  _driver->SpinLoop(false);
}

engine::Sequence DazezoBehaviour::SpinProjectiles() {
  // Starting from zero makes each of these attacks pass over the same number of points before its
  // first arc.
  _spinsToProjectile = 0;
  SetGhostTrail(true);
  co_await StepForward();
  _driver->SpinLoop(true);
  _audio->QueueSpinProjectile();
  // Spin points arrive as events from the animator; this flag limits the shooting to the 2.2
  // seconds until it is cleared.
  _shootsAtSpinPoints = true;
  co_await engine::Seconds(0.2f);
  SetGhostTrail(false);
  singleSpinAttack->SetDealsDamage(true);
  instantLightningAttack->SummonAreaOnPoint(Position());
  co_await engine::Seconds(2);
  singleSpinAttack->SetDealsDamage(false);
  instantLightningAttack->SummonAreaOnPoint(Position());
  _shootsAtSpinPoints = false;
  _driver->SpinLoop(false);
  _driver->Run(false);
  _audio->StopSpinProjectile_AUDIO();
  co_await engine::Seconds(0.5f);
  FaceTarget();
  extraRecoverySeconds = 1.2f;
}

void DazezoBehaviour::OnSpinPoint(MaceAnimatorInyector&, glm::vec2 direction) {
  if (_shootsAtSpinPoints) LaunchArcProjectile(direction);
}

void DazezoBehaviour::LaunchArcProjectile(glm::vec2 direction) {
  // The counter is compared before it grows. With a maximum of 2, the calls see 0 and 1 and
  // return, the third sees 2 and shoots, and the count starts again. A maximum of 0 shoots at each
  // call. SingleSpin shares this counter.
  if (_spinsToProjectile++ < maxSpinsToProjectile) return;
  _spinsToProjectile = 0;
  arcProjectiles->Shoot(direction, direction, 1);
}

// ---- taunts; their clip calls CounterImpactShockwave

engine::Sequence DazezoBehaviour::CounterImpact() {
  _driver->Taunt();
  co_await engine::Seconds(1.5f);
  extraRecoverySeconds = 0.7f;
}

void DazezoBehaviour::CounterImpactShockwave() {
  // The lightning strikes behind him, the shockwave at his own position.
  instantLightningAttack->SummonAreaOnPoint(Position() - Ahead());
  TakeFromPool(shockwave, Position());
}

engine::Sequence DazezoBehaviour::SummonDarozadu() {
  _driver->Taunt();
  co_await engine::Seconds(0.5f);
  // Both directions are given outright, so it strikes on either side of him whichever way he
  // faces.
  lightningAttack->SummonAreas({1, 0, 0});
  lightningAttack->SummonAreas({-1, 0, 0});
  co_await engine::Seconds(0.5f);
  _audio->Perform("PlayCallSister_AUDIO");
  if (darozaduSummoner) darozaduSummoner->SpawnFightInPosition(Position());
  ScreenFreezeManager::SlowTime(0.05f, 0.2f);
  co_await engine::Seconds(1);
  _audio->ChangeDazezoMusic();
  extraRecoverySeconds = 2;
}
