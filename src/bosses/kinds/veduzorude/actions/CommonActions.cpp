/*
 * Plays the boss's scripted moments as coroutines: entrance, flinch, death, shield recharge,
 * weapon change and the lift of the battle area. A sequence awaits its steps in turn and ends with
 * FinishAction; a step that runs beside others is started first and awaited later. The weapon
 * change wraps a whole recharge and swaps the weapon in the middle of it. A stop can cut a
 * sequence at a wait, so the recharge and the lift use DoOnStop to settle the pose, the guard or
 * the bounds that later steps would have set.
 */
#include "bosses/kinds/veduzorude/actions/CommonActions.h"

#include "bosses/kinds/veduzorude/VeduzorudEhield.h"
#include "bosses/kinds/veduzorude/VeduzorudeArena.h"
#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"
#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "bosses/kinds/veduzorude/lance/VeduzorudeLanceAttacks.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/AreaAttacks.h"

namespace VeduzorudeActions {

// ---- the intro

engine::Sequence Intro_EnemyAction::BaseCoroutine() {
  const glm::vec2 beside = Bounds().Centre() - glm::vec2(5, 0);
  if (Body().IsDedari)
    co_await Descend(beside);
  else
    co_await Rise(beside.x);
  Mind().SetGhostTrail(true);
  Mind().axeAttacks->ShowBothAxes(false);
  FinishAction();
}

engine::Sequence Intro_EnemyAction::Descend(glm::vec2 beside) {
  PlaceAt(beside + glm::vec2(0, 5.5f));
  co_await Move(beside - glm::vec2(0, 1.5f), 7, Ease::OutCubic);
}

// It appears at the player's height, hidden for 0.7 seconds while only the light shows. The climb
// of 4 units in 4 seconds then runs beside the next steps: the weapon is summoned 1.3 seconds into
// it, and the last await lets the climb end.
engine::Sequence Intro_EnemyAction::Rise(float x) {
  const glm::vec2 entry(x, Player().Position().y);
  Mind().ShowSprites(false);
  Animator().ActivateIntroColor();
  const engine::Object* light = Mind().introBeamAttack->SummonAreaOnPoint(glm::vec3(entry, 0));
  // The light may be missing, so both uses of the beam test it first.
  const engine::Ref<engine::SpriteRenderer> beam = light ? light->GetBelow<engine::SpriteRenderer>() : nullptr;
  if (beam) beam->SetMaterial(Animator().GetCurrentBeamMaterial());
  PlaceAt(entry);
  Mind().SetGhostTrail(false);
  co_await Wait(0.7f);

  Mind().ShowSprites(true);
  const auto risen = Move(entry + glm::vec2(0, 4), 4, Ease::OutCubic);
  co_await Wait(0.5f);
  Animator().DeactivateIntroColor();
  if (beam) beam->sortingLayer = engine::SortingLayer("Before Player");
  co_await Wait(0.8f);
  Mind().DoSummonWeaponAnimation();
  co_await risen;
}

// ---- hurt and death

engine::Sequence HurtDisplacement_EnemyAction::BaseCoroutine() {
  const glm::vec2 target = Mind().GetValidPointInDirection(-Mind().GetDirToZerizazu(), displacementAmount);
  co_await ACT_MOVE_CHARACTER.StartAction(*owner, *Mind().agent, target).waitForCompletion;
  FinishAction();
}

// The weapon stays hidden for the push of half a unit and the half second after it. EndRowOfHurts
// also runs from DoOnStop, so a last hurt that is cut short still ends the interruptions.
engine::Sequence Hurt_EnemyAction::BaseCoroutine() {
  Animator().PlayHurt();
  Animator().SetWeaponVisible(false);
  co_await ACT_DISP.StartAction(*owner, 0.5f).waitForCompletion;
  EndRowOfHurts();
  co_await Wait(0.5f);
  Animator().SetWeaponVisible(true);
  FinishAction();
}

void Hurt_EnemyAction::EndRowOfHurts() const {
  if (isLastHurt) Mind().SetInterruptable(false);
}

// Destroy comes last because it takes away the object that this action's owner sits on; the player
// is released before that.
engine::Sequence Death_EnemyAction::BaseCoroutine() {
  Mind().DoActivateCollisions(false);
  Animator().PlayDeath();
  co_await Wait(1.2f);
  Mind().ReleasePlayer();
  FinishAction();
  owner->Host().Destroy();
}

// ---- the shield

static constexpr float kRechargeRise = 1;  // units that it rises before the shockwave

engine::Sequence ShieldShockwave::BaseCoroutine() {
  // The recharge has lifted the boss by 1 unit, so the floor may be 0.9 + 1 = 1.9 units below.
  // From 0.5 above the floor it is now at 1.5 and the spikes come; from 1.2 it is at 2.2 and only
  // the shockwave does.
  constexpr float kFloorWithin = 0.9f + kRechargeRise;
  if (ProbeGround(Here(), kFloorWithin, Mind().floorMask))
    Mind().groundAttacks->SpikeWave(Mind().GetPointBelowMe(false, 100), 1, 14, true, 1.5f);
  Mind().ShakeWave(true);
  TakeFromPool(Mind().shieldShockwave, glm::vec3(Here() + Mind().centerBodyOffset, 0));
  Audio().PlayShieldExplosion_AUDIO();
  co_await Wait(0.15f);
  FinishAction();
}

// The two comparisons refuse a point exactly on the right or top edge, even if Contains accepts
// it.
bool RechargeShield_EnemyAction::IsInValidRechargePoint(glm::vec2 p) const {
  return Bounds().Contains(p) && p.x < Bounds().high.x && p.y < Bounds().high.y;
}

engine::Sequence RechargeShield_EnemyAction::BaseCoroutine() {
  const auto rechargeTime = float(Mind().currentFightParameters.shieldRechargeTime);
  const auto anticipationTime = float(Mind().currentFightParameters.shieldShockwaveAnticipationTime);
  if (!IsInValidRechargePoint(Here()))
    co_await ACT_BLINK.StartAction(*owner, Bounds().Centre(), 0.1f, true, false).waitForCompletion;
  if (Mind().currentWeapon == VEDUZORUDE_WEAPON::LANCE && Mind().lanceAttacks->DoCrystalLancesPlatformsExist())
    co_await SmashCrystals();
  const glm::vec2 floor = Mind().GetPointBelowMe(true, 100);
  // The time grows with the height: 6 units take 0.5 + 0.25 * 6 = 2 seconds, and on the floor
  // already it still takes half a second.
  co_await Move(floor, 0.5f + 0.25f * glm::distance(Here(), floor), Ease::InOutQuad);
  if (Mind().currentWeapon == VEDUZORUDE_WEAPON::AXE && !Mind().IsWieldingAxe()) co_await RecallAxes();

  Mind().DoRechargeShield();
  co_await Wait(rechargeTime);
  Mind().DoAnticipateShockwave();
  // The start is kept so that it can drop back after the blast, in a tenth of the time of the
  // rise.
  const glm::vec2 start = Here(), explosionPoint = start + glm::vec2(0, kRechargeRise);
  co_await Move(explosionPoint, anticipationTime, Ease::InCubic);
  Mind().DoShieldShockwave();
  co_await Wait(0.5f);
  co_await Move(start, 0.1f * anticipationTime, Ease::InOutCubic);
  co_await UntilIdle();
  ShowWeapon();
  // Reached only by a recharge that ran to its end; DoOnStop leaves this flag as it is.
  Mind().lastShieldRechargeWasInterrupted = false;
  FinishAction();
}

// Lasts at least 2.5 seconds: one of spinning, then 1.5 that run while the pose ends.
engine::Sequence RechargeShield_EnemyAction::SmashCrystals() {
  Mind().lanceAttacks->DestroyCrystalLancesPlatforms(0.75f, 2.5f);
  SpinPose(true);
  co_await Wait(1);
  const auto crumbled = Wait(1.5f);
  co_await LeaveStompPose();
  co_await crumbled;
}

engine::Sequence RechargeShield_EnemyAction::RecallAxes() {
  const glm::vec2 chest = Here() + glm::vec2(0, 1.75f);
  co_await CallAxes(chest, chest, 0.1f);
}

void RechargeShield_EnemyAction::ShowWeapon() const {
  Animator().SetWeaponVisible(true);
  Mind().ShowCurrentWeapon(true);
}

// The stop can fall into any step, so the animator flags are cleared whether or not they were set.
// If the shield is no longer broken, the recharge has done its work: the boss keeps its guard and
// nothing is interrupted.
void RechargeShield_EnemyAction::DoOnStop() {
  Animator().SetRecharging(false);
  Animator().SetShockwaveAnticipation(false);
  Animator().SetMeleeHold(false);
  ShowWeapon();
  Body().IsGuarding = !Mind().IsShieldBroken();  // the anticipation guards before the points are back
  if (Mind().IsShieldBroken()) Body().shield->InterruptShieldRecharge();
}

// ---- in the fight with all weapons

engine::Sequence ChangeWeapon_EnemyAction::BaseCoroutine() {
  // Not awaited here: the weapon is exchanged 2 seconds into the running recharge, and the rise
  // begins only when that is complete.
  ACT_RECHARGE.StartAction(*owner);
  co_await Wait(2);
  Mind().SetWeapon(Mind().currentFightParameters.weapon);
  Mind().SummonWeapon();
  co_await ACT_RECHARGE.waitForCompletion;

  StompPose(false);
  Audio().PlayDedariChangeWeapon_AUDIO();
  Body().SetNextDedariArena();
  // The rise and waitSeconds run side by side, so this step lasts as long as the longer of the
  // two.
  ACT_MOVE_CHARACTER.StartAction(*owner, *Mind().agent, glm::vec2(Here().x, Bounds().high.y));
  co_await Wait(waitSeconds);
  co_await ACT_MOVE_CHARACTER.waitForCompletion;
  co_await LeaveStompPose();
  // A stage that began after it took up the weapon still gets its own change.
  Mind().needsToSwapWeapon = Mind().currentWeapon != Mind().currentFightParameters.weapon;
  FinishAction();
}

engine::Sequence MoveBattleBounds_EnemyAction::BaseCoroutine() {
  const glm::vec2 centre = Bounds().Centre();
  // Computed before the first wait because DoOnStop assigns it too. As it is a finished rectangle
  // and not an offset, assigning it again can't lift the area twice.
  _lifted = Bounds().Moved(direction);
  co_await ACT_MOVE_CHARACTER.StartAction(*owner, *Mind().agent, centre + glm::vec2(0, 1.5f)).waitForCompletion;
  StompPose(false);
  co_await Wait(0.5f);
  ShowPhase();
  // Ends 2 units above the middle of the new area. With the centre at height 0 and a lift of 10 it
  // flies from 1.5 to 12, while the new centre is at 10. Only the vertical part of the direction
  // counts for this flight.
  co_await Move(centre + glm::vec2(0, direction.y + 2), 5, Ease::InOutCirc);
  co_await LeaveStompPose(1);
  Mind().currentMeleeAttack = Mind().meleeFalcataAttack;
  Bounds() = _lifted;
  co_await Wait(transitionTime);
  FinishAction();
}

void MoveBattleBounds_EnemyAction::ShowPhase() const {
  Body().DedariArena->ActivateGameObjectsByWeaponFightPhase(Mind().currentWeapon, fightPhase);
}

// The phase has been counted already. Without its boards the player could not follow the next lift.
void MoveBattleBounds_EnemyAction::DoOnStop() {
  ClearMeleePose();
  // A dead boss leaves the boards and the area as they are.
  if (Mind().IsDead()) return;
  ShowPhase();
  Bounds() = _lifted;
}

}  // namespace VeduzorudeActions
