/*
 * Short steps from which the boss's attacks are put together. Each coroutine switches animator
 * flags or starts an effect, lets a given time pass through the base's Wait, and then calls
 * FinishAction so that whoever awaits it goes on. Flags that are set at the start are cleared
 * after the wait. Where a DoOnStop exists, it repeats the clean-up that a halted coroutine would
 * not reach.
 */
#include "bosses/kinds/veduzorude/actions/Toolkit.h"

#include "core/PoolManager.h"
#include "effects/SimpleVFX.h"
#include "engine/math/Motion.h"
#include "engine/picture/Particles.h"

namespace VeduzorudeActions {

engine::Sequence LookAtZerizazu_EnemyAction::BaseCoroutine() {
  const float facing = Mind().GetDirFromOrientation(), way = Mind().GetDirToZerizazu().x;
  Mind().LookAtZerizazu(false);
  // Only the signs count, and 0 counts as positive. Facing 1 with the player at x -0.5 needs a
  // turn, while the player at exactly 0 needs none.
  const bool turns = (facing >= 0) != (way >= 0);
  engine::Note((turns ? "Turn needed. Orientation: " : "Turn NOT needed. Orientation: ") +
               std::string(engine::NameOf(Body().Status.Orientation)) + (turns ? " " : " . ") +
               "dirFromOrientation:" + std::to_string(int(facing)) + " . dirToZerizazu.x:" + std::to_string(way) + " ");
  if (turns) {
    // The animator needs a moment to leave its idle state. Without this pause UntilIdle could
    // still find the old idle state and end before the turn has begun.
    co_await Wait(0.2f);
    co_await UntilIdle();
  }
  FinishAction();
}

// ---- blinking

engine::Sequence BlinkToPoint_EnemyAction::BaseCoroutine() {
  Animator().SetBlink(true);
  Mind().SetGhostTrail(false);
  // With seconds at 0.3 it waits 0.85 s before the move. The move, the pause and the reappearance
  // add 0.1, 0.01 and 0.4 s, so the whole blink takes about 1.36 s.
  co_await Wait(seconds + baseBlinkoutSeconds);
  co_await Move(targetPoint, 0.1f, Ease::InCubic);
  if (lookAtZerizazu) Mind().LookAtZerizazuUsingOrientation();
  co_await Wait(0.01f);
  if (reappear) {
    Reappear();
    co_await Wait(baseBlinkinSeconds);
  }
  FinishAction();
}

void BlinkToPoint_EnemyAction::Reappear() const {
  Mind().SetGhostTrail(true);
  Animator().SetBlink(false);
}

void BlinkToPoint_EnemyAction::DoOnStop() {
  // Without reappear the blink flag stays set even after a stop, so the caller still has to clear
  // it.
  if (reappear) Reappear();
  if (lookAtZerizazu) Mind().LookAtZerizazuUsingOrientation();
}

// ---- effects

engine::Sequence ShowSimpleVFX_EnemyAction::BaseCoroutine() {
  const engine::Object* shown = TakeFromPool(vfxGO, glm::vec3(targetPoint, 0));
  // If the pool yields nothing, or an object without SimpleVFX, the action still lasts its full
  // time, so the rhythm of an attack doesn't depend on the effect.
  if (auto* effect = shown ? shown->Get<SimpleVFX>() : nullptr) effect->SetMaxTTL(seconds);
  co_await Wait(seconds);
  FinishAction();
}

engine::Sequence ShowDashAnticipationTrail_EnemyAction::BaseCoroutine() {
  engine::Particles& trail = *Mind().dashTrail;
  trail.SetPosition(glm::vec3(startPoint, 0));
  trail.Host().SetTurn(engine::AngleOf(endPoint - startPoint));
  trail.Play();
  co_await Wait(duration);
  FinishAction();
}

// ---- before a strike

engine::Sequence EaseAnticipation_EnemyAction::BaseCoroutine() {
  engine::Object& body = owner->Host();
  engine::TweenSequence twitch(body);
  // Here() is read for both parts before the tween starts, so the second part leads back to the
  // starting point. With easeSeconds at 0.4 it goes out for 0.3 s and snaps back in 0.1 s.
  twitch.Then(
      engine::TweenPart::Move(body, Here() + targetDir * distance, easeSeconds * 0.75f, {.ease = Ease::OutCirc}));
  twitch.Then(engine::TweenPart::Move(body, Here(), easeSeconds * 0.25f, {.ease = Ease::InCirc}));
  twitch.Start();
  co_await Wait(easeSeconds);
  FinishAction();
}

engine::Sequence LungeAnimation_EnemyAction::BaseCoroutine() {
  Animator().PlayChargeAnticipation(isHorizontalCharge);
  // The fixed additions in the three waits sum to 0.4 s, so the poses last that much longer than
  // the three given times together. A user that moves the boss alongside has to reckon with it.
  co_await Wait(anticipationSeconds + 0.13f);
  Animator().SetCharge(true);
  co_await Wait(chargeSeconds + 0.15f);
  Animator().SetCharge(false);
  Animator().SetLunge(true);
  co_await Wait(lungeSeconds + 0.12f);
  Animator().SetLunge(false);
  if (isHorizontalCharge) Animator().SetHorizontalCharge(false);
  FinishAction();
}

// ---- periods

engine::Sequence InterruptablePeriod_EnemyAction::BaseCoroutine() {
  Mind().SetInterruptable(true);
  co_await Wait(seconds);
  Mind().SetInterruptable(false);
  FinishAction();
}

engine::Sequence EnergyChargePeriod_EnemyAction::BaseCoroutine() {
  if (playSfx) Audio().PlayEnergyCharge_AUDIO();
  Animator().SetEnergyCharge(true);
  co_await Wait(seconds);
  Animator().SetEnergyCharge(false);
  FinishAction();
}

engine::Sequence TiredPeriod_EnemyAction::BaseCoroutine() {
  Animator().SetTired(true);
  Animator().SetWeaponVisible(false);
  // The sub action raises the interruptable flag and lowers it again. If this period is stopped,
  // the base stops the sub action too, whose own DoOnStop lowers the flag.
  if (interruptable)
    co_await ACT_INTERRUPTABLE.StartAction(*owner, seconds).waitForCompletion;
  else
    co_await Wait(seconds);
  Animator().SetTired(false);
  // The weapon stays hidden until the recovery has reached the idle state, or until UntilIdle
  // times out after 5 s.
  co_await UntilIdle();
  Animator().SetWeaponVisible(true);
  FinishAction();
}

void TiredPeriod_EnemyAction::DoOnStop() {
  Animator().SetTired(false);
  Animator().SetWeaponVisible(true);
  Mind().LookAtZerizazu(true);
}

}  // namespace VeduzorudeActions
