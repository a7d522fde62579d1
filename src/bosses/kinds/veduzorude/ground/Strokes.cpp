/*
 * Plays the weapon strokes as sequences of poses, waits and moves. The leap and slash approaches
 * the player, winds up, jumps past him and drifts on. The single stroke stays put or advances, and
 * reports its blow through its callback. The blade attack repeats that single stroke and shoots at
 * each callback, so the callback has to stay at the moment of the blow.
 */
#include "bosses/kinds/veduzorude/ground/Strokes.h"

#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"

namespace VeduzorudeActions {

// ---- the leap and slash

engine::Sequence MeleeAttackTowardsZerizazu_EnemyAction::BaseCoroutine() {
  constexpr float kLongestLeap = 10;
  // Any weapon other than these two keeps the melee attack that is already current.
  if (Mind().currentWeapon == VEDUZORUDE_WEAPON::SWORD) Mind().currentMeleeAttack = Mind().meleeFalcataAttack;
  if (Mind().currentWeapon == VEDUZORUDE_WEAPON::AXE) Mind().currentMeleeAttack = Mind().meleeAxeAttack;
  co_await Approach();
  co_await ACT_LOOK.StartAction(*owner).waitForCompletion;
  Animator().SetMeleeAnticipation(true);
  Animator().PlayMeleeAttack();
  Mind().ShowGlint(true);
  co_await Wait(anticipationTime);

  ACT_MOVE_AGENT.StopAction();  // if it has not quite arrived, the agent would pull it back
  const float facing = Mind().GetDirFromOrientation();
  // One unit past the player, but 10 at most: a player 4 units away gives 5, one 15 away gives 10.
  // The target is then held inside the battle area.
  const float length = std::min(std::abs(Mind().GetDirToZerizazu().x) + 1, kLongestLeap);
  const glm::vec2 target(glm::clamp(Here().x + facing * length, Bounds().low.x, Bounds().high.x), Here().y);
  co_await LeapAndStrike(target);
  co_await Drift(target, facing);
  FinishAction();
}

engine::Sequence MeleeAttackTowardsZerizazu_EnemyAction::Approach() {
  const glm::vec2 way = Mind().GetDirToZerizazu();
  // It stays on its own side of the player: if he is 6 units to the right, it goes to a place 4 to
  // the left of him. The gap is only 2 when they are less than a unit apart.
  const float gap = glm::length(way) < 1 ? 2 : 4;
  const glm::vec2 beside =
      Mind().GetPointBelowZerizazu(true) + glm::vec2(Mind().BesideZerizazu(way.x >= 0 ? -gap : gap), 0);
  co_await ACT_MOVE_AGENT.StartAction(*owner, *Mind().agent, beside).waitForCallback;
}

engine::Sequence MeleeAttackTowardsZerizazu_EnemyAction::LeapAndStrike(glm::vec2 target) {
  constexpr float kSeconds = 0.8f, kOvershoot = 2;
  Animator().SetMeleeHold(true);
  ACT_MOVE.StartAction(*owner, target, kSeconds, Ease::InBack, nullptr, true, {}, true, true, kOvershoot);
  // The waits add up to marks at 10, 45 and 75 percent of the move, that is 0.08, 0.36 and 0.6
  // seconds. The stroke falls on the second mark, and the last wait covers the remaining 0.2.
  co_await Wait(kSeconds * 0.1f);
  Audio().PlaySwordPreattack_AUDIO();
  co_await Wait(kSeconds * 0.35f);
  Animator().SetMeleeAnticipation(false);
  if (blinkOut) Animator().SetBlink(true);
  // Called without a check, so a launcher has to supply it: an empty std::function throws.
  launchAudioMethod();
  co_await Wait(kSeconds * 0.3f);
  Animator().SetMeleeHold(false);
  co_await ACT_MOVE.waitForCompletion;
}

engine::Sequence MeleeAttackTowardsZerizazu_EnemyAction::Drift(glm::vec2 from, float direction) {
  const glm::vec2 to = from + glm::vec2(direction, 0);
  // Not awaited yet, so that the axe's dust rises at both ends while the drift is still going on.
  const auto drifted = Move(to, 0.2f, Ease::OutExpo);
  if (Mind().currentWeapon == VEDUZORUDE_WEAPON::AXE) {
    RaiseDust(from);
    co_await Wait(0.1f);
    RaiseDust(to);
  }
  co_await drifted;
}

void MeleeAttackTowardsZerizazu_EnemyAction::RaiseDust(glm::vec2 at) {
  // Both puffs share one action, and the second comes while the 0.3 seconds of the first still
  // run.
  ACT_DUST_VFX.StopAction();
  ACT_DUST_VFX.StartAction(*owner, at - glm::vec2(0, 0.2f), Mind().groundAttacks->dustVFX, 0.3f);
}

// ---- one stroke

engine::Sequence MeleeAttack_EnemyAction::BaseCoroutine() {
  co_await ACT_LOOK.StartAction(*owner).waitForCompletion;
  Mind().LookAtZerizazu(true);
  Animator().SetMeleeAnticipation(true);
  Animator().PlayMeleeAttack();
  Mind().ShowGlint(false);  // for the blade that it sends
  co_await Wait(anticipationTime);

  Mind().LookAtZerizazuUsingOrientation();
  // Fixed before the blow, so the player cannot bend the advance by moving during the next 0.15
  // seconds.
  const glm::vec2 advanced = Here() + Projectile::Unit(Mind().GetDirToZerizazu()) * 5.f;
  Animator().SetMeleeAnticipation(false);
  Animator().SetMeleeHold(true);
  co_await Wait(0.15f);
  Callback();
  if (advanceDistance > 0) co_await Move(advanced, 0.3f, Ease::OutQuad);
  co_await Wait(afterAttackSeconds);
  Animator().SetMeleeHold(false);
  co_await Wait(0.15f);
  FinishAction();
}

// ---- blades

engine::Sequence MeleeAttackProjectile_EnemyAction::BaseCoroutine() {
  co_await ACT_MOVE_AGENT.StartAction(*owner, *Mind().agent, originPoint).waitForCompletion;
  co_await ACT_LOOK.StartAction(*owner).waitForCompletion;
  ACT_CHARGE.StartAction(*owner, anticipationTime * 0.5f, true);
  Audio().PlayHorizontalPreattack_AUDIO();
  // Zeroed first, so that only extra time gathered during these strokes can delay the next one.
  Mind().throwbackExtraTime = 0;
  for (int i = 0; i < n; ++i) {
    if (i > 0 && Mind().throwbackExtraTime > 0) co_await Wait(Mind().throwbackExtraTime);
    // Only the first stroke has the long wind-up; later ones take 0.7 seconds. The advance of 0
    // keeps it in its place.
    co_await ACT_MELEE.StartAction(*owner, i == 0 ? anticipationTime : 0.7f, 0, 0.5f).waitForCallback;
    playSfxAction();
    projectileAttack->Shoot({Mind().GetDirFromOrientation(), 0});
    co_await ACT_MELEE.waitForCompletion;
  }
  co_await Wait(0.5f);
  FinishAction();
}

}  // namespace VeduzorudeActions
