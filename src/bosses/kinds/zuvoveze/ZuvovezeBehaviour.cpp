/*
 * Runs her fight as a cycle of drawing an action, launching it and waiting. GetNewAttack serves
 * queued actions first and otherwise draws from those of the phase; LaunchAction starts the
 * result, and WaitingPeriod announces when she is ready again. Combos, the rest after them and her
 * recoveries after a hit all go through that queue. Hits, guards and parries break into the cycle:
 * they clear the queue, the parameters and the open slashes before they start something new, so
 * that nothing of the old action runs on.
 */
#include "bosses/kinds/zuvoveze/ZuvovezeBehaviour.h"

#include "bosses/kinds/zuvoveze/Zuvoveze.h"
#include "bosses/kinds/zuvoveze/ZuvovezeAnimatorInyector.h"
#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyInputs.h"
#include "engine/math/Random.h"
#include "engine/picture/Figure.h"
#include "engine/picture/Particles.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"
#include "screen/ScreenFreezeManager.h"
#include "screen/ShockwaveManager.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(ZuvovezeBehaviour,
         FIELDS(lightningAttack, instantLightningAttack, dramaLightningAttack, bladeAttack, slashDashAttack,
                diagonalSlashDashAttack, lightAttack, heavyAttack, comboSlashesA, comboSlashesB, comboBlinkA,
                comboBlinkB, comboBackflipSlashesA, fightCenterTransform, zerizazuWaypointLeft, zerizazuWaypointRight,
                secondPhaseController, secondPhaseFigure, particleParent, particleParentMid, zuvovezeNPC,
                executionTemplate, trueEndingExecutionTemplate)
             FIELDS(maxHitsInRecovery, introWaitTime, comboRestTime, afterBlinkComboWaitTime, guardWaitTime,
                    afterParryWaitTime, shortDisplDurationFactor, shortDisplLengthFactor, mediumDisplOffsetFactor,
                    mediumDisplSpeedFactor, backDisplDurationFactor, backDisplLengthFactor, backflipAngleFactor,
                    backflipSpeedFactor, _keepRunningAnimation, _attackIfEnemyClose)
                 CALLS(StartIntroSequence, StartReduxIntroSequence, LaunchRandomAction, LaunchAction, GetNewAttack,
                       ChangeToAction, IsRecovering, SetRecovering, KeepRunningAnimation, AttackIfEnemyClose,
                       RunToPoint, StopRunning, CounterImpactShockwave, CanChase, LookAtZerizazu, SetGhostTrail,
                       AttackDisplacement, BackDisplacement))

void Zuvoveze_StGuard::Enter(ZuvovezeBehaviour& owner) { owner.Entity->IsGuarding = true; }
// Tied to the state, so the guard drops whichever way the state is left.
void Zuvoveze_StGuard::Exit(ZuvovezeBehaviour& owner) { owner.Entity->IsGuarding = false; }

void ZuvovezeBehaviour::OnAwake() {
  using enum Zuvoveze_ATTACKS;
  using Self = ZuvovezeBehaviour;
  // The colons are needed, since the member has the same name as the class.
  Zuvoveze = Get<::Zuvoveze>();
  _driver = Host().GetBelow<ZuvovezeAnimatorInyector>();
  sparkParticles = particleParent->GetBelow<engine::Particles>();
  sparkParticlesMid = particleParentMid->GetBelow<engine::Particles>();
  onePhaseAtEachHit = true;
  // GetNewAttack reads this without a test, so it needs a value before the first draw. That draw
  // therefore treats UPWARDS_SLASH as just used.
  lastAttack = int(UPWARDS_SLASH);

  AddAttack(UPWARDS_SLASH, &Self::IssueUpwardsSlash);
  AddAttack(DOWNWARDS_SLASH, &Self::IssueDownwardsSlash);
  AddAttack(INSTANT_DOWNWARDS, &Self::IssueInstantDownwardsSlash);
  AddAttack(GUARD, &Self::IssueGuard);
  AddAttack(INSTANT_GUARD, &Self::IssueInstantGuard);
  AddAttack(BACKFLIP_LOW, &Self::IssueBackflip);
  AddAttack(BACKFLIP_HIGH, &Self::IssueHighBackflip);
  AddAttack(FORWARD_FLIP, &Self::IssueEscapeAttack);
  AddAttack(LEFT_HORIZONTAL_BLINK, &Self::IssueLeftBlinkSlash);
  AddAttack(RIGHT_HORIZONTAL_BLINK, &Self::IssueRightBlinkSlash);
  AddAttack(LEFT_DIAGONAL_BLINK, &Self::IssueLeftBlinkDiagonalSlash);
  AddAttack(RIGHT_DIAGONAL_BLINK, &Self::IssueRightBlinkDiagonalSlash);
  AddAttack(CORNER_SHOCKWAVES, &Self::IssueCornerShockwaves);
  AddAttack(COMBO_SLASHES_A, &Self::IssueComboOf<&Self::comboSlashesA>);
  AddAttack(COMBO_SLASHES_B, &Self::IssueComboOf<&Self::comboSlashesB>);
  AddAttack(COMBO_BLINK_A, &Self::IssueComboOf<&Self::comboBlinkA>);
  AddAttack(COMBO_BLINK_B, &Self::IssueComboOf<&Self::comboBlinkB>);
  AddAttack(COMBO_BACKFLIP_SLASH_A, &Self::IssueComboOf<&Self::comboBackflipSlashesA>);
  // The rest is registered like an attack so that it can be queued behind the last part of a
  // combo.
  AddAttack(COMBO_REST, &Self::RestAfterCombo);
  // Her Redux form begins unsealed, and GetNewAttack does not ask for it there either.
  if (!Zuvoveze->IsZuvovezeRedux) AddAttack(UNSEAL, &Self::IssueUnseal);
}

void ZuvovezeBehaviour::OnStart() {
  heavyAttack->OnMeleeAttackGuarded.Add(this, &ZuvovezeBehaviour::OnHeavyAttackGuarded);
  diagonalSlashDashAttack->OnDashBlockedEvent.Add(this, &ZuvovezeBehaviour::OnDashBlocked);
  ActivateCollisions(false);
  // Starts facing left, towards a point one unit beside her.
  LookAtTarget(Position() - glm::vec3(1, 0, 0));
}

// ---- choosing and launching

static std::string GameTimeText() { return std::to_string(engine::Time::clock); }

void ZuvovezeBehaviour::OnPhaseBegins(int phase) {
  ClassicBossBrain::OnPhaseBegins(phase);
  ChangePhase(Zuvoveze_PHASES(phase));
}

void ZuvovezeBehaviour::ChangePhase(Zuvoveze_PHASES p) {
  _currentPhase = p;
  // Rebuilt from the names of the phase. A name that matches no attack is dropped, and one listed
  // twice is kept twice, which doubles its chance. Actions already queued are not touched.
  currentlyAvailableAttacks.clear();
  for (const std::string& name : AttacksOfPhase())
    if (const auto attack = Named(name)) currentlyAvailableAttacks.push_back(Zuvoveze_ATTACKS(*attack));
}

// Asks in a fixed order: the queue, then the unsealing that the second phase owes, then a draw
// among what the rules below leave. The rules thus never hold back a queued action.
Zuvoveze_ATTACKS ZuvovezeBehaviour::GetNewAttack() {
  using enum Zuvoveze_ATTACKS;
  using List = std::initializer_list<Zuvoveze_ATTACKS>;
  constexpr float kTooFarToRetreat = 5;
  if (const std::optional<int> queued = QueuedActionsPop()) return Zuvoveze_ATTACKS(*queued);
  if (_currentPhase == Zuvoveze_PHASES::SECOND && !unveiled && !Zuvoveze->IsZuvovezeRedux) return UNSEAL;

  // An attack that is listed twice keeps one of its chances.
  Attacks left = currentlyAvailableAttacks;
  // Takes out one entry for each attack named. From GUARD, GUARD, BACKFLIP_LOW, removing GUARD
  // leaves GUARD, BACKFLIP_LOW.
  const auto remove = [&](List attacks) {
    for (const Zuvoveze_ATTACKS attack : attacks)
      if (const auto found = std::ranges::find(left, attack); found != left.end()) left.erase(found);
  };
  const auto last = Zuvoveze_ATTACKS(*lastAttack);
  const auto follows = [&](const auto& attacks) { return std::ranges::count(attacks, last) > 0; };
  const List flips{BACKFLIP_HIGH, BACKFLIP_LOW, FORWARD_FLIP};
  const List crossings{LEFT_HORIZONTAL_BLINK, RIGHT_HORIZONTAL_BLINK, CORNER_SHOCKWAVES};
  remove({last});
  // The flag is used up by the first real draw after a parry. Queued actions return earlier and
  // leave it standing.
  if (std::exchange(justParried, false)) remove({COMBO_SLASHES_A, COMBO_SLASHES_B});
  if (DistanceToZerizazu() > kTooFarToRetreat) remove({BACKFLIP_LOW});
  // Looks for the last attack among the parts of the combos, so it also applies after such a part
  // was launched alone.
  if (follows(comboBlinkA) || follows(comboBlinkB)) remove({COMBO_BLINK_A, COMBO_BLINK_B});
  if (last == INSTANT_DOWNWARDS || last == DOWNWARDS_SLASH)
    remove({INSTANT_DOWNWARDS, INSTANT_GUARD, COMBO_SLASHES_A, COMBO_BACKFLIP_SLASH_A});
  if (follows(flips)) remove(flips);
  if (Zuvoveze->IsZuvovezeRedux && follows(crossings)) remove(crossings);

  // If the rules leave nothing, she repeats the last attack, provided the phase has it. A phase
  // with GUARD alone thus gives GUARD each time. Resting is the last resort, for instance when the
  // phase has no attacks.
  if (!left.empty()) return engine::Random::Pick(left);
  if (follows(currentlyAvailableAttacks)) return last;
  engine::Warn("Zuvoveze has no attack to draw, and rests");
  return COMBO_REST;
}

void ZuvovezeBehaviour::LaunchAction(Zuvoveze_ATTACKS attack) {
  engine::Note("TIME: " + GameTimeText() + " Launching action: " + std::string(engine::NameOf(attack)));
  _recovering = false;
  if (attack == Zuvoveze_ATTACKS::DEATH) DeathAction();
  // The counter runs as the downward slash but is remembered as COUNTER_BLINK, so the next draw
  // does not apply the rules that follow a downward slash.
  const int runs = int(attack == Zuvoveze_ATTACKS::COUNTER_BLINK ? Zuvoveze_ATTACKS::DOWNWARDS_SLASH : attack);
  // An action without a registered attack starts nothing here, yet still becomes the last one.
  if (HasAttack(runs)) LaunchAttack(runs);
  lastAttack = int(attack);
}

void ZuvovezeBehaviour::StartAttackAction() {
  currentState = BOSS_STATES::MID_ACTION;
  // Counts down the parts of a combo. From 3, the third call finds 1, queues the rest and leaves
  // 0. Below that the count runs on without effect until IssueCombo sets it anew.
  if (comboActionsRemaining-- == 1) QueuedActionsPush(Zuvoveze_ATTACKS::COMBO_REST);
}

engine::Sequence ZuvovezeBehaviour::WaitingPeriod(float seconds) {
  constexpr float kBeforeOpening = 1;
  // Exchanged, so the opening slash comes once at most. It takes the place of the whole wait: no
  // WAITING state and no OnActionFinished.
  if (std::exchange(_opensWithSlash, false)) {
    co_await engine::Seconds(kBeforeOpening);
    LaunchAction(Zuvoveze_ATTACKS::DOWNWARDS_SLASH);
  } else {
    engine::Note(">> WAITING PERIOD: " + std::to_string(seconds));
    currentState = BOSS_STATES::WAITING;
    co_await engine::Seconds(seconds);
    engine::Note(">> READY FOR ACTION: " + GameTimeText());
    AfterWaitingPeriod();
    // Raised after the state and AfterWaitingPeriod are done, as a listener may launch the next
    // action from here.
    OnActionFinished(*this);
  }
  for (;;) co_await engine::NextFrame();  // LaunchAction ends this
}

// Launches nothing itself: the parts are fetched one by one through GetNewAttack. The count must
// match the queued parts, or the rest would come too early or too late.
engine::Sequence ZuvovezeBehaviour::IssueCombo(const Attacks& list) {
  for (const Zuvoveze_ATTACKS attack : list) QueuedActionsPush(attack);
  comboActionsRemaining = int(list.size());
  _driver->ComboMode(true);
  co_return;
}

engine::Sequence ZuvovezeBehaviour::RestAfterCombo() {
  _driver->ComboMode(false);
  _rest = comboRestTime;
  co_return;
}

// ---- being hit

void ZuvovezeBehaviour::OnInterrupted() {
  // Undoes what an attack may leave behind when it is broken off: a held jump, a flight,
  // shockwaves, sparks and a dash. Only a dash under way is stopped.
  _rest = kShortRest;
  Entity->Input->Jump = false;
  EndFlight();
  EndCornerShockwaves();
  sparkParticlesMid->Stop();
  for (const auto& dash : {slashDashAttack, diagonalSlashDashAttack})
    if (dash->IsMoving()) dash->StopDash(&Host());
}

void ZuvovezeBehaviour::CancelCombo() {
  // Clears the parameters as well, so whoever wants a reaction shown must set it after this call.
  _driver->CancelAll();
  ClearQueue();
  // Any value below 1 keeps StartAttackAction from queueing a rest for the combo that was dropped.
  comboActionsRemaining = -1;
}

void ZuvovezeBehaviour::CancelAttacks() { lightAttack->damageOnEnterArea = heavyAttack->damageOnEnterArea = false; }

void ZuvovezeBehaviour::Damage() {
  // Hits outside the recovery window do not interrupt her.
  if (!_recovering || HasFlinchedOut()) return;
  CancelCombo();
  CancelAttacks();
  _driver->Hurt();
  // The old move is settled before BackDisplacement begins a new one.
  _displacement.Complete();
  ClearFastFade();
  LookAtZerizazu();
  BackDisplacement(0.3f, 0.4f);
  engine::Note("HURT //" + std::to_string(_currentRecoveryHits) + " // Recovering = TRUE");
  ++_currentRecoveryHits;
  // A hit below the limit earns a wait of one second. The one that reaches it is answered at once
  // with a backflip.
  if (!HasFlinchedOut()) return StartWaitingPeriod(1);
  engine::Note("<color=magenta>COUNTER</color>");
  // Reset before the counter, since the test at the top would otherwise ignore hits in her next
  // recovery.
  _currentRecoveryHits = 0;
  LaunchAction(Zuvoveze_ATTACKS::BACKFLIP_LOW);
}

void ZuvovezeBehaviour::OnHitReactionAnimationCompleted() {
  engine::Note("ZUVOVEZE HURT BEHAVIOR");
  engine::Note("HIT REACTION COMPLETED. RECOVERING FALSE");
  Flinching::OnHitReactionAnimationCompleted();
  // Queued before the wait, so that the next call of GetNewAttack finds this move and draws
  // nothing else.
  QueueRecoveryAction();
  StartWaitingPeriod(0.5f);
}

void ZuvovezeBehaviour::QueueRecoveryAction() {
  using enum Zuvoveze_ATTACKS;
  constexpr float kNear = 3, kRoomBehind = 3;
  // From 3 units on she takes the high flip. Nearer, she flips back low if 3 units behind her are
  // free: facing 1, the test looks along -3. With no room she either jumps forward or guards, at
  // even odds.
  if (DistanceToZerizazu() >= kNear) return QueuedActionsPush(BACKFLIP_HIGH);
  if (HasSpaceInDirection({-kRoomBehind * GetDirFromOrientation(), 0})) return QueuedActionsPush(BACKFLIP_LOW);
  QueuedActionsPush(engine::Random::Chance(0.5f) ? FORWARD_FLIP : INSTANT_GUARD);
}

void ZuvovezeBehaviour::OnGuardHit() {
  // Clips can raise IsGuarding too, through SetShielded, so a guarded hit may arrive outside the
  // guard state. Such a hit brings no counter.
  if (!_fsm.IsInState(stGuard)) return;
  HitStop(0.2f);
  Entity->Sound("PlayParry_AUDIO");
  // Empties the queue first, so that no remaining part of a combo follows the counter.
  CancelCombo();
  _displacement.Complete();
  ClearFastFade();
  LaunchAction(Zuvoveze_ATTACKS::COUNTER_BLINK);
}

// ---- being parried

void ZuvovezeBehaviour::Parry() {
  if (!IsFighting()) return;
  // Read before gravity is restored below. Hover sets it to 0, which is how a parry in flight is
  // told from one on the ground.
  const bool inMidAir = Physics().GravityScale() == 0;
  Host().SetTurn(0);
  sparkParticles->Stop();
  // Puts her where she already is, to switch the collider's collisions back on.
  PlaceAt(Position(), true);
  Physics().SetGravityScale(1);
  ActivateCollisions(true);  // a blink that is cut short never reaches the state that does this
  Entity->DamageByContact = true;
  CancelAttacks();
  CancelCombo();
  SetGhostTrail(false);
  _displacement.Kill();
  ClearFastFade();
  // In the air she flips away instead: no parry pose, no push back and no recovery window.
  if (inMidAir) return LaunchReaction(int(Zuvoveze_ATTACKS::BACKFLIP_LOW));
  _driver->Parry();
  if (Zuvoveze->IsZuvovezeRedux) ShowClash();
  BackDisplacement(backDisplDurationFactor, backDisplLengthFactor);
  // The first flag lets hits make her flinch while she waits, and the second keeps the slash
  // combos out of her next draw.
  _recovering = justParried = true;
  StartWaitingPeriod(afterParryWaitTime);
}

void ZuvovezeBehaviour::ShowClash() {
  // Halfway between the two, at her own height: with x at 2 and 6, the clash is at 4.
  const glm::vec3 between((Position().x + PlayerPosition().x) / 2, Position().y, 0);
  HitStop(0.2f);
  // Kept in _fastFade so that ClearFastFade can stop it.
  Start(FastFade(), _fastFade);
  dramaLightningAttack->SummonAreaOnPoint(between);
  lightningAttack->SummonAreaOnPoint(between);
  if (CameraManager::Instance) CameraManager::Instance->ShockwaveManager->Shockwave(between, 0.5f, 0.3f, 1.5f);
}

// Three blends of 0.05 seconds, 0.15 in all: darkening, whitening, then from full white to clear.
// Run to its end it leaves the screen clear; stopped midway it does not, which is why
// ClearFastFade also clears the widget.
engine::Sequence ZuvovezeBehaviour::FastFade() {
  constexpr float kSeconds = 0.05f;
  static const std::pair<engine::Colour, engine::Colour> kFades[] = {
      {{0, 0, 0, 0.2f}, {0, 0, 0, 0.4f}}, {{1, 1, 1, 0.4f}, {1, 1, 1, 0.8f}}, {{1, 1, 1, 1}, {0, 0, 0, 0}}};
  for (const auto& fade : kFades) {
    // Asked anew before each blend, since the widget may have gone during the last one.
    if (!FadeWidget::instance) co_return;
    engine::Sequence blend = FadeWidget::instance->FadeCoroutine(fade.first, fade.second, kSeconds, false, {});
    co_await std::move(blend);
  }
}

// Clears only what FastFade has started: any other fade belongs to a change of level.
void ZuvovezeBehaviour::ClearFastFade() {
  if (!_fastFade) return;
  _fastFade.Stop();
  if (FadeWidget::instance) FadeWidget::instance->ClearFade();
}

// ---- her body and its surroundings

PlatformCharacterPhysics& ZuvovezeBehaviour::Physics() const { return Entity->Controller->PlatformCharacterPhysics(); }

// Stops her as well as lifting gravity, or she would drift on with her old speed. Parry sets
// gravity back to 1 if the flight is cut short.
void ZuvovezeBehaviour::Hover() {
  Physics().SetVelocity({});
  Physics().SetGravityScale(0);
}

void ZuvovezeBehaviour::PlaceAt(glm::vec2 place, bool collides) {
  SmartPlatformCollider& collider = *Entity->Controller->SmartPlatformCollider();
  collider.TeleportTo({place, 0});
  collider.EnableCollision2D = collides;
  // Comes last, when the collider already stands at its new place.
  Entity->Controller->ResetPreviousPosition();
}

void ZuvovezeBehaviour::SetGhostTrail(bool active) {
  // In her Redux form the trail stays on, even when false is passed.
  Zuvoveze->GhostTrail->EnableGhostTrail = active || Zuvoveze->IsZuvovezeRedux;
}

void ZuvovezeBehaviour::HitStop(float seconds, const engine::Curve& curve) {
  // Time runs at a twentieth of its speed while the stop lasts.
  constexpr float kTimeScale = 0.05f;
  ScreenFreezeManager::SlowTime(kTimeScale, seconds, curve);
}

void ZuvovezeBehaviour::LookAtTarget(glm::vec3 position) {
  TurnAtOnce(position);
  // After the turn, as it reads the new orientation; a negative x mirrors the sparks to her side.
  particleParent->SetLocalScale({GetDirFromOrientation(), 1, 1});
}

void ZuvovezeBehaviour::LookAtZerizazu() {
  // Without a player she keeps facing as she did.
  if (Core::Logic->Zerizazu) LookAtTarget(Core::Logic->Zerizazu->Position());
}

glm::vec2 ZuvovezeBehaviour::GetDirToZerizazu() const {
  constexpr glm::vec3 kChest(0, 1, 0);
  // Aims one unit above the player's position. From (1, 0) to a player at (4, 0) this gives (3,
  // 1), a distance of about 3.16. Without a player it is zero, so the distance rules treat her as
  // near.
  return Core::Logic->Zerizazu ? PlayerPosition() + kChest - Position() : glm::vec3(0);
}

float ZuvovezeBehaviour::DistanceToZerizazu() const { return glm::length(GetDirToZerizazu()); }

// Turns her and starts the run; arrival at the point is not checked here.
void ZuvovezeBehaviour::RunToPoint(glm::vec3 point) {
  LookAtTarget(point);
  PushStick();
}
