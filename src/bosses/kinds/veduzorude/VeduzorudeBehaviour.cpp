/*
 * Drives the fight by chaining actions through their end events. LaunchAction stops what is
 * running, and Run looks up the launcher, starts the action and listens to it. When an attack
 * ends, the handler begins a rest, and when the rest ends it asks for the next attack. The current
 * stage sets the length of the rest, and extraRecoverySeconds, left by the last attack, lengthens
 * it once. OnAwake has to build the actions and their dictionary before anything is launched, and
 * SetWeapon has to choose a list of stages before CheckAndSwapFightParameters reads it.
 */
#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"

#include "bosses/framework/BossFightManager.h"
#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"
#include "bosses/kinds/veduzorude/actions/CommonActions.h"
#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"
#include "bosses/kinds/veduzorude/bow/VeduzorudeBowAttacks.h"
#include "bosses/kinds/veduzorude/falcata/VeduzorudeFalcataAttacks.h"
#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "bosses/kinds/veduzorude/lance/VeduzorudeLanceAttacks.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/input/Input.h"
#include "engine/picture/DebugText.h"
#include "engine/picture/Particles.h"
#include "entities/motion/SplineFollower.h"
#include "levels/SpawnManager.h"
#include "player/abilities/Healing.h"
#include "player/abilities/ThrowBack.h"
#include "projectiles/TileableBeamLauncher.h"

DESCRIBE(VeduzorudeBehaviour::VeduzorudeFightParameters,
         FIELDS(weapon, hpPercentageBeforeApply, minMaxWaitingTimeBetweenActions, maxHitsInHurt,
                maxActionsBeforeShieldRecharge, shieldRechargeTime, shieldShockwaveAnticipationTime,
                maxDamageBeforeInterruptingRecharge))
DESCRIBE(VeduzorudeBehaviour,
         FIELDS(attackConfigData, dedariAttackConfigData, axeFightParameters, bowFightParameters, lanceFightParameters,
                falcataFightParameters, commonFightParameters, dedariFightParameters, dodgeMaxCooldown,
                maxThrowbackExtraTime, actionsBeforeMovingBattlebounds, debugDrawCurrentAction, combatAreaParent,
                introBeamAttack, chargeParticles, chargeParticlesLongRange, dashTrail, shieldShockwave)
             CALLS(LaunchAction, CheckDebugActions))

VeduzorudeBehaviour::VeduzorudeBehaviour() = default;
// Defined here because the header only declares CommonActions, and unique_ptr needs the whole type
// to delete it.
VeduzorudeBehaviour::~VeduzorudeBehaviour() = default;

void VeduzorudeBehaviour::OnAwake() {
  VeduzorudeServices::OnAwake();
  groundAttacks = Host().GetBelow<VeduzorudeGroundAttacks>();
  axeAttacks = Host().GetBelow<VeduzorudeAxeAttacks>();
  falcataAttacks = Host().GetBelow<VeduzorudeFalcataAttacks>();
  lanceAttacks = Host().GetBelow<VeduzorudeLanceAttacks>();
  bowAttacks = Host().GetBelow<VeduzorudeBowAttacks>();
  // Created once and reused for the whole fight, so the handlers below can tell actions apart by
  // their address.
  _actions = std::make_unique<VeduzorudeActions::CommonActions>();
  InitActionDictionary();
}

void VeduzorudeBehaviour::OnStart() {
  SetBalanceData();
  PreparePoolOnce(splineTemplate, 2);
  PreparePoolOnce(shieldShockwave, 3);
  for (auto* repertoire : Host().GetAllBelow<VeduzorudeRepertoire>()) repertoire->Join(*this);
  // Reads the current stage. If SetWeapon hasn't run yet, that is the default one and the count
  // becomes 0.
  ResetShieldActions();
  agent->SetConfig(actionConfig);
  // Detached first, so that the area doesn't travel with the boss.
  combatAreaParent->SetParent(nullptr);
  combatAreaParent->SetPosition(glm::vec3(battleBounds.Centre(), 0));
  ShowCurrentWeapon(false);
  // Called by hand for a player who is already there; the event covers later spawns. Null is
  // allowed and leaves the healing reference unchanged.
  OnPlayerSpawn(Core::Logic->Zerizazu);
  SpawnManager::OnPlayerSpawn.Add(this, &VeduzorudeBehaviour::OnPlayerSpawn);
}

void VeduzorudeBehaviour::OnPlayerSpawn(Zerizazu* zerizazu) {
  if (zerizazu) zerizazuHealing = zerizazu->Healing;
}

void VeduzorudeBehaviour::OnUpdate() {
  _fsm.DoUpdate();
  UpdateCooldowns();
  UpdateThrowbackCounter();
  if (debugDrawCurrentAction)
    engine::DebugText(currentAction ? currentAction->ToString() : "Waiting action", {8, 80}, {400, 20}, 14);
}

void VeduzorudeBehaviour::UpdateCooldowns() {
  // Has to land on exactly 0, because IsDodging compares with 0. With 0.01 left and a frame of
  // 0.016 the difference is -0.006, which becomes 0. A value above dodgeMaxCooldown is cut down to
  // it.
  if (dodgeCooldown > 0) dodgeCooldown = std::max(0.f, std::min(dodgeCooldown - engine::Time::delta, dodgeMaxCooldown));
}

bool VeduzorudeBehaviour::IsZerizazuThrown() { return Core::Logic->Zerizazu && Player().ThrowBack->IsThrown; }

void VeduzorudeBehaviour::UpdateThrowbackCounter() {
  // Written again in each frame of the throw, so the full extra time is still there when the throw
  // ends. Nothing counts it down here.
  if (IsZerizazuThrown()) throwbackExtraTime = maxThrowbackExtraTime;
}

void VeduzorudeBehaviour::CheckDebugActions() {
  for (const auto& [key, attack] : ActiveConfig().debugActions)
    if (engine::Input::WentDown(engine::Key(key))) LaunchAction(attack);
}

// ---- the loop

void VeduzorudeBehaviour::StartCombat() {
  if (IsIn(stDeath)) return;
  Player().OnDead.Add(&Audio(), &VeduzorudeAudio::StopAll);
  Start(OpenCombat());
}

engine::Sequence VeduzorudeBehaviour::OpenCombat() {
  // Keeps the boss out of the floating state until the half second has passed.
  _fsm.ChangeState(stAction);
  if (Veduzorude->IsDedari) DoSummonWeaponAnimation();
  co_await engine::Seconds(0.5f);
  extraRecoverySeconds = 1;
  WaitBetweenActions();
}

void VeduzorudeBehaviour::LaunchAction(VEDUZORUDE_ATTACKS action) {
  if (IsIn(stDeath)) return;
  // Goes before the launch, because the stop handler clears the animator and the rotation and
  // would otherwise wipe what the new action has set.
  StopCurrentAction();
  // Has to come before Run: an action with nothing to do ends inside Run and puts the boss into
  // stFloating, which a later change would overwrite.
  _fsm.ChangeState(stAction);
  Run(action);
}

void VeduzorudeBehaviour::Run(VEDUZORUDE_ATTACKS action) {
  // Throws if the action has no entry in the dictionary.
  const Launcher& launcher = actionsDictionary.at(action);
  // Comes before the launch, so the repetitions and the recovery already belong to this attack
  // when its action starts.
  Prepare(action, launcher.recovery);
  OnAttackLaunched(action);
  EnemyAction& started = launcher.launch(*this);
  currentAction = &started;
  // The same action object comes back at each launch, so old subscriptions are removed first; a
  // double one would handle a single end twice.
  StopListening(started);
  started.OnActionEnds.Add(this, &VeduzorudeBehaviour::CurrentAction_OnActionEnds);
  started.OnActionIsStopped.Add(this, &VeduzorudeBehaviour::CurrentAction_OnActionStops);
  // The listeners were added after the launch, so an end that came during it went unheard and is
  // handled here.
  if (started.Finished) CurrentAction_OnActionEnds(started);  // it had nothing to do
}

void VeduzorudeBehaviour::Prepare(VEDUZORUDE_ATTACKS id, Recovery recovery) {
  const VEDUZORUDE_WEAPON weapon = recovery == Recovery::OfSword ? VEDUZORUDE_WEAPON::SWORD : currentWeapon;
  // Looked up even for Recovery::None, since the repetitions come from the record too.
  const AttackConfig& record = ActiveConfig().GetAttackConfig(weapon, id);
  repetitions = GetAttackNumberOfRepetitions(record);
  // Leaves extraRecoverySeconds as it was, so a value set earlier still lengthens the next rest.
  if (recovery == Recovery::None) return;
  extraRecoverySeconds = recovery == Recovery::First ? record.recoverySeconds : GetAttackRecoverySeconds(record);
}

void VeduzorudeBehaviour::StopCurrentAction() {
  if (currentAction) currentAction->StopAction();
}

void VeduzorudeBehaviour::StopListening(EnemyAction& e) {
  e.OnActionEnds.Remove(this, &VeduzorudeBehaviour::CurrentAction_OnActionEnds);
  e.OnActionIsStopped.Remove(this, &VeduzorudeBehaviour::CurrentAction_OnActionStops);
}

void VeduzorudeBehaviour::CurrentAction_OnActionEnds(EnemyAction& e) {
  StopListening(e);
  // The intro is followed by nothing until StartCombat is called, and after death the loop stays
  // ended.
  if (&e == &_actions->intro_EA || IsIn(stDeath)) return;
  // An attack that ends leads to a rest; only the end of the rest gets past this line to the next
  // attack.
  if (&e != &_actions->wait_EA) return WaitBetweenActions();
  SetGhostTrail(true);
  LaunchAutomaticAction();
}

void VeduzorudeBehaviour::CurrentAction_OnActionStops(EnemyAction& e) {
  Animator().ClearAll(true);
  ClearRotationAndFlip();
  StopListening(e);
}

void VeduzorudeBehaviour::WaitBetweenActions() {
  _fsm.ChangeState(stFloating);
  DoWeaponSpecificOnWait();
  // The extra is added to both bounds: a stage with 1 to 2 seconds and an extra of 0.5 rests for
  // 1.5 to 2.5. StartWait raises a negative bound to 0.
  const glm::vec2 rest = currentFightParameters.minMaxWaitingTimeBetweenActions + extraRecoverySeconds;
  StartWait(rest.x, rest.y);
  // Used up, so that it lengthens one rest and not the ones after it.
  extraRecoverySeconds = 0;
}

// Runs whatever the current weapon is, not just with the axes.
void VeduzorudeBehaviour::DoWeaponSpecificOnWait() { axeAttacks->SetAxesSeek(true); }

void VeduzorudeBehaviour::StartWait(float min, float max) {
  StopCurrentAction();
  LookAtZerizazu(false);
  currentAction = &_actions->wait_EA.StartAction(*this, std::max(0.f, min), std::max(0.f, max));
  StopListening(*currentAction);  // a wait that was stopped is still heard
  // Only the end is subscribed to, so stopping a wait doesn't clear the animator or the rotation
  // as stopping an attack does.
  currentAction->OnActionEnds.Add(this, &VeduzorudeBehaviour::CurrentAction_OnActionEnds);
}

// Looks once per frame and returns at once if the state is already there. A state entered and left
// between two looks is missed.
engine::Sequence VeduzorudeBehaviour::WaitForState(const State* state) {
  while (!IsIn(*state)) co_await engine::NextFrame();
}

void VeduzorudeBehaviour::Veduzorude_StFloating::Enter(VeduzorudeBehaviour& mind) {
  mind.ActivateFloating(true);
  mind.CheckCounterAttack();
}

void VeduzorudeBehaviour::Veduzorude_StFloating::Exit(VeduzorudeBehaviour& mind) {
  mind.ActivateFloating(false);
  // Ties dodging to floating: whichever way the state is left, the dodge goes with it.
  mind.SetDodge(false);
}

// ---- the launchers of what it does with any weapon

EnemyAction& VeduzorudeBehaviour::LaunchAction_Intro() { return _actions->intro_EA.StartAction(*this); }
// The launchers only start an action and return it; Run does the listening. After a direct call
// the loop doesn't hear the end unless the caller subscribes.
EnemyAction& VeduzorudeBehaviour::LaunchAction_Death() { return _actions->death_EA.StartAction(*this); }
EnemyAction& VeduzorudeBehaviour::LaunchAction_ChangeWeapon() {
  return _actions->changeWeapon_EA.StartAction(*this, 1);
}
EnemyAction& VeduzorudeBehaviour::LaunchAction_RechargeShield() {
  return _actions->recoverShield_EA.StartAction(*this);
}
EnemyAction& VeduzorudeBehaviour::LaunchAction_Hurt(bool isLastHurt) {
  return _actions->hurt_EA.StartAction(*this, isLastHurt);
}
EnemyAction& VeduzorudeBehaviour::LaunchAction_HurtDisplacement() {
  return _actions->hurtDisplacement_EA.StartAction(*this, 0.5f);
}

EnemyAction& VeduzorudeBehaviour::LaunchAction_BlinkAway() {
  return _actions->blink_EA.StartAction(*this, RandomPointAwayFrom(Player().Position(), 2), 2, true, false);
}

EnemyAction& VeduzorudeBehaviour::LaunchAction_MoveBattleBounds() {
  auto& move = _actions->moveBattleBounds_EA;
  if (dedariBowFightPhase == WEAPON_FIGHT_PHASE::THIRD) return move;  // not started, so the rest follows at once
  // Uses the phase before it advances, while the action receives the one after. From FIRST the
  // direction is (-2, 8.5), from the next phase (2, 8.5), and then THIRD stops further moves.
  const glm::vec2 direction(dedariBowFightPhase == WEAPON_FIGHT_PHASE::FIRST ? -2 : 2, 8.5f);
  dedariBowFightPhase = WEAPON_FIGHT_PHASE(int(dedariBowFightPhase) + 1);
  return move.StartAction(*this, direction, 0.2f, dedariBowFightPhase);
}

// ---- weapons, and the stages of a fight

void VeduzorudeBehaviour::SetWeapon(VEDUZORUDE_WEAPON wpn) {
  const auto begin = [&](const Stages& ownStages) {
    const Stages& stages = ownStages.empty() ? commonFightParameters : ownStages;
    // Keeps a pointer to the authored list and not a copy, so that list mustn't be replaced or
    // resized during the fight.
    currentFightParameterList = &stages;
    // Throws if both the weapon's own list and the common one are empty.
    SetFightParameters(stages.at(0));
  };
  const auto beginWithout = [&](const Stages& stages, VEDUZORUDE_ATTACKS neverFirst) {
    begin(stages);
    // Fills both places of the attack history, as if this attack had just been chosen twice.
    lastAttack = attackBeforeLastAttack = neverFirst;
  };
  using enum ::VEDUZORUDE_ATTACKS;
  using enum VEDUZORUDE_WEAPON;
  currentWeapon = wpn;
  currentMeleeAttack = wpn == AXE ? meleeAxeAttack : meleeFalcataAttack;
  // Needs currentWeapon to be set already, as the list is asked for by weapon.
  RefreshAvailableAttacks();
  if (Veduzorude->IsDedari) {
    // Only the first weapon begins the list. Later changes of weapon keep the stage that the fight
    // has reached.
    if (!currentFightParameterList) begin(dedariFightParameters);
    return;
  }
  // clang-format off
  switch (wpn) {
    // Shares the falcata's stages but leaves the attack history alone.
    case HAND:  return begin(falcataFightParameters);
    case AXE:   return beginWithout(axeFightParameters, AXE_FlameBlade);
    case LANCE: return beginWithout(lanceFightParameters, LANCE_HorizontalBlinkDashes);
    case BOW:   return beginWithout(bowFightParameters, BOW_FastShot);
    case SWORD: return beginWithout(falcataFightParameters, FALCATA_SpinAttack);
  }
  // clang-format on
}

void VeduzorudeBehaviour::PlayChargeEnergy(float seconds, bool useLongRangeParticles, bool playSfx) {
  chargeParticles->Play();
  if (useLongRangeParticles) chargeParticlesLongRange->Play();
  // Stopped first, so a second call starts the charge afresh. It runs beside the loop: it never
  // becomes currentAction, and its end starts no rest.
  _actions->chargeEnergy_EA.StopAction();
  _actions->chargeEnergy_EA.StartAction(*this, seconds, playSfx);
}

void VeduzorudeBehaviour::ShowCurrentWeapon(bool show) {
  // Changes only what is shown; currentWeapon keeps its value, and the choice of attacks still
  // follows it.
  Animator().SetVeduzorudeWeapon(show ? currentWeapon : VEDUZORUDE_WEAPON::HAND);
}
void VeduzorudeBehaviour::DoSummonWeaponAnimation() { Animator().PlaySummonWeapon(); }
bool VeduzorudeBehaviour::IsDedariWithBow() const {
  return Veduzorude->IsDedari && currentWeapon == VEDUZORUDE_WEAPON::BOW;
}
float VeduzorudeBehaviour::GetHpPercentage() const { return Veduzorude->GetHpPercentage(); }

const VeduzorudeAttackScriptableConfig& VeduzorudeBehaviour::ActiveConfig() const {
  return Veduzorude->IsDedari ? *dedariAttackConfigData : *attackConfigData;
}

void VeduzorudeBehaviour::RefreshAvailableAttacks() {
  // Depends on the weapon and on the life, so it is asked for again when either may have changed.
  availableAttacks = ActiveConfig().GetAttackIdsByWeapon(currentWeapon, !Veduzorude->IsDedari, GetHpPercentage());
}

void VeduzorudeBehaviour::SetFightParameters(const VeduzorudeFightParameters& stage) {
  currentFightParameters = stage;
  // Leaves room for at least one more hurt: with 4 counted and a new limit of 3, the count drops
  // to 2. A limit of 0 or 1 gives 0.
  _currentHurtHits =
      std::min(_currentHurtHits, std::max(0, stage.maxHitsInHurt - 1));  // or it would never flinch again
}

// One stage at a time: a hit that passes two leaves the second to the next hit.
bool VeduzorudeBehaviour::CheckAndSwapFightParameters() {
  // Done even if no stage changes, since a loss of life alone can alter the list.
  RefreshAvailableAttacks();
  for (const VeduzorudeFightParameters& stage : *currentFightParameterList) {
    const float begins = stage.hpPercentageBeforeApply;
    // Skips stages already begun and those not yet reached. With stages at 1, 0.6 and 0.3, the
    // first one current and the life at 0.25, it takes 0.6 now and 0.3 on the next call. This
    // relies on the list running from high to low; with 0.3 placed before 0.6, the middle stage
    // would be passed over for good.
    if (begins >= currentFightParameters.hpPercentageBeforeApply || begins <= GetHpPercentage()) continue;
    SetFightParameters(stage);
    if (auto* music = Host().GetAbove<BossFightAudio>())
      music->SetBossTrackParam("BossPhase", float(&stage - currentFightParameterList->data() + 1));
    return true;
  }
  return false;
}

// Exactly on a border this gives the later third's value, while the list of attacks is still the earlier one's.
template <class T>
static T ByThirdOfLife(float life, T first, T second, T third) {
  // The borders are tested from high to low, so the second value is for a life above kLastThird
  // but not above kSecondThird.
  if (life > VeduzorudeAttackScriptableConfig::kSecondThird) return first;
  return life > VeduzorudeAttackScriptableConfig::kLastThird ? second : third;
}

float VeduzorudeBehaviour::GetAttackRecoverySeconds(const AttackConfig& config) const {
  // Prepare comes here for BySection and OfSword; Recovery::First takes recoverySeconds directly,
  // however low the life is.
  return ByThirdOfLife(GetHpPercentage(), config.recoverySeconds, config.recoverySeconds2, config.recoverySeconds3);
}

int VeduzorudeBehaviour::GetAttackNumberOfRepetitions(const AttackConfig& config) const {
  return ByThirdOfLife(GetHpPercentage(), config.repetitions, config.repetitions2nd, config.repetitions3rd);
}

float VeduzorudeBehaviour::GetAttackWeight(const AttackConfig& config) const {
  return ByThirdOfLife(GetHpPercentage(), config.weight, config.weight2, config.weight3);
}
