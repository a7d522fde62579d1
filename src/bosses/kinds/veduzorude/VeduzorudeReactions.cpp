// What the boss does when it is hit, parried or killed, and its side of the shield's recharge.
#include "bosses/kinds/veduzorude/VeduzorudEhield.h"
#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "bosses/kinds/veduzorude/actions/CommonActions.h"
#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"
#include "bosses/kinds/veduzorude/bow/VeduzorudeBowAttacks.h"
#include "core/util/GameplayUtils.h"
#include "engine/scripts/LevelScript.h"
#include "projectiles/Projectile.h"

void VeduzorudeBehaviour::Damage(const Hit& hit) {
  if (IsIn(stDeath)) return;
  // The parameters are checked on every hit, even one that cannot interrupt. The flag only asks
  // for the change; Choose makes it at the next choice.
  if (CheckAndSwapFightParameters() && Veduzorude->IsDedari) needsToSwapWeapon = true;
  if (IsIn(stRecharge)) {
    // The recharge has a budget of damage, filled by InitShieldRechargeDamage and judged by
    // CheckShieldRechargeDamage.
    damageWhileRecharging -= hit.DamageAmount;
    engine::Note("DAMAGE BEFORE RECHARGE " + std::to_string(damageWhileRecharging));
  }
  // A maximum of 0 also ends here, which keeps the remainder below from dividing by zero.
  if (!CanBeInterrupted() || _currentHurtHits >= currentFightParameters.maxHitsInHurt) return;

  _fsm.ChangeState(stHurt);
  StopCurrentAction();
  engine::Tween::Complete(Host());
  LookAtZerizazu(true);
  // With a maximum of 3 the count runs 1, 2, 0, and the hit that brings it back to 0 plays the
  // last hurt.
  _currentHurtHits = (_currentHurtHits + 1) % currentFightParameters.maxHitsInHurt;
  StartHurt(_currentHurtHits == 0);
}

// Ordinary hits do not stop a recharge; only its damage budget does.
bool VeduzorudeBehaviour::CanBeInterrupted() const {
  return _interruptable && lastAttack != VEDUZORUDE_ATTACKS::COMMON_RechargeShield;
}

void VeduzorudeBehaviour::StartHurt(bool isLastHurt) {
  currentAction = &LaunchAction_Hurt(isLastHurt);
  // Removing first keeps the handler subscribed once, even if the action still has it from an
  // earlier hurt that was cut short.
  currentAction->OnActionEnds.Remove(this, &VeduzorudeBehaviour::OnHurtActionEnds);
  currentAction->OnActionEnds.Add(this, &VeduzorudeBehaviour::OnHurtActionEnds);
}

void VeduzorudeBehaviour::OnHurtActionEnds(EnemyAction& e) {
  e.OnActionEnds.Remove(this, &VeduzorudeBehaviour::OnHurtActionEnds);
  // The end of a hurt is where the boss returns to choosing its own moves.
  LaunchAutomaticAction();
}

// ---- the falcata's dodge, and the player's parry

void VeduzorudeBehaviour::SetDodge(bool active) {
  dodge = active;
  // Sparks on impact are off for as long as the dodge is on.
  Veduzorude->sparksOnImpact = !active;
}

void VeduzorudeBehaviour::CheckCounterAttack() {
  if (currentWeapon == VEDUZORUDE_WEAPON::SWORD) SetDodge(true);
}

// Returns true when the hit was answered with a counterattack. The launch bypasses
// LaunchAutomaticAction, so the shift of history made there does not take place.
bool VeduzorudeBehaviour::DodgeHit(const Hit&) {
  if (!IsDodging() || lastAttack == VEDUZORUDE_ATTACKS::COMMON_ChangeWeapon) return false;
  LaunchAction(VEDUZORUDE_ATTACKS::FALCATA_CounterAttack);
  dodgeCooldown = dodgeMaxCooldown;
  return true;
}

void VeduzorudeBehaviour::Parry() {
  if (IsIn(stDeath)) return;
  StopCurrentAction();
  LookAtZerizazu(true);
  SetGhostTrail(false);
  engine::Tween::Complete(Host());
  Animator().Parry();
  // Lets hits interrupt the boss during the wait that follows.
  _interruptable = true;
  WaitAfterParry();
}

// ---- the shield

bool VeduzorudeBehaviour::IsShieldBroken() const { return Veduzorude->shieldCurrentHP <= 0; }
void VeduzorudeBehaviour::InstantBreakShield() { Veduzorude->ForceBreakShield(); }

void VeduzorudeBehaviour::DoRechargeShield() {
  engine::Note("START RECHARGE SHIELD LOOP");
  Animator().SetWeaponVisible(false);
  axeAttacks->ShowBothAxes(false);
  Animator().SetRecharging(true);
  const auto recharge = float(currentFightParameters.shieldRechargeTime);
  const auto anticipation = float(currentFightParameters.shieldShockwaveAnticipationTime);
  // Each time is split in two parts that add up to the whole: a recharge of 5 seconds gives 4 and
  // 1, an anticipation of 2 gives 0.4 and 1.6.
  Veduzorude->shield->StartToRecoverShield(recharge * 0.8f, recharge * 0.2f, anticipation * 0.2f, anticipation * 0.8f);
  // From here on Damage charges hits to the recharge's budget.
  _fsm.ChangeState(stRecharge);
}

void VeduzorudeBehaviour::DoAnticipateShockwave() {
  engine::Note("SHIELD RECHARGE FINISHED");
  engine::Note("ANTICIPATE SHOCKWAVE");
  PlayChargeEnergy(1, false, false);
  Animator().SetShockwaveAnticipation(true);
  Animator().SetRecharging(false);
  Veduzorude->IsGuarding = true;
  Audio().PlayShieldRecharge_AUDIO();
}

void VeduzorudeBehaviour::DoShieldShockwave() {
  engine::Note("ACTIVATE SHIELD");
  Animator().SetShockwaveAnticipation(false);
  // Leaving stRecharge ends that counting before the shield comes back.
  _fsm.ChangeState(stAction);
  ShockwaveOnSelf();
  ResetShieldActions();
  Veduzorude->ActivateShield();
}

void VeduzorudeBehaviour::ShockwaveOnSelf() { _actions->shieldShockwave_EA.StartAction(*this); }

void VeduzorudeBehaviour::InitShieldRechargeDamage() {
  damageWhileRecharging = float(currentFightParameters.maxDamageBeforeInterruptingRecharge);
}

void VeduzorudeBehaviour::CheckShieldRechargeDamage() {
  // Using the budget up exactly is still allowed: with 30, hits of 20 and 10 leave 0 and the
  // recharge goes on, and any further damage breaks it.
  if (damageWhileRecharging >= 0) return;
  engine::Note("SHIELD RECHARGE INTERRUPTED!");
  InterruptShieldRecharge();
}

void VeduzorudeBehaviour::InterruptShieldRecharge() {
  // Must precede StartHurt, which puts the hurt in the place of the current action.
  StopCurrentAction();
  ResetShieldActions();
  Animator().SetRecharging(false);
  _fsm.ChangeState(stHurt);
  Veduzorude->shield->InterruptShieldRecharge();
  Audio().StopShieldRecharge_AUDIO();
  // This hurt is not added to _currentHurtHits, so it does not bring the last hurt nearer.
  StartHurt(false);
  // Makes GetFilteredAttacks withhold the combo that a freshly broken shield would otherwise
  // bring.
  lastShieldRechargeWasInterrupted = true;
}

// Not during a change of weapon, which would be made again and put the battle area back on the floor.
bool VeduzorudeBehaviour::MoveBattleBoundsIfNeeded() {
  // In the third phase the arena is not lifted again. The result tells the caller whether a move
  // was launched.
  if (dedariBowFightPhase == WEAPON_FIGHT_PHASE::THIRD || needsToSwapWeapon) return false;
  LaunchAction(VEDUZORUDE_ATTACKS::COMMON_MoveBattleBounds);
  return true;
}

// ---- death

void VeduzorudeBehaviour::Death() {
  if (IsIn(stDeath)) return;
  engine::LevelScript::Broadcast("BOSS DEAD");
  Audio().StopAll();
  StopCurrentAction();
  _actions->chargeEnergy_EA.StopAction();
  CleanAll();
  StopSequences();
  engine::Tween::Kill(Host());
  // Once in this state, Damage, Parry and a second Death return at once.
  _fsm.ChangeState(stDeath);
  LookAtZerizazuUsingOrientation();
  // Kept in a member, so the hold on the player outlasts this call.
  _playerShielded.emplace("", PlayerHold::Options{.shielded = true});
  Run(VEDUZORUDE_ATTACKS::COMMON_Death);
}

void VeduzorudeBehaviour::CleanAll() {
  axeAttacks->ShowBothAxes(false);
  bullets.SwitchOff();
  bowAttacks->ClearAll();
  GameplayUtils::DestroyAllProjectiles();
}
