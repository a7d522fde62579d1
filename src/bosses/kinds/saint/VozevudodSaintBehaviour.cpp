/*
 * Drives the saint through his fight: rising, choosing attacks, moving the staff over the player,
 * collapsing and dying. Each attack is a sequence registered in OnAwake; LaunchAction notes its
 * record and starts it, and the attack leaves the length of the pause after it in _nextWait.
 * Movement belongs to the state machine: an attack enters a chasing or moving state and waits
 * until that state has changed back to stAction. The phase, read from the boss fight, decides
 * which attacks may be drawn and whether a staff strike brings a beam.
 */
#include "bosses/kinds/saint/VozevudodSaintBehaviour.h"

#include "bosses/framework/BossFightManager.h"
#include "bosses/kinds/saint/VozevudodDivineBeam.h"
#include "bosses/kinds/saint/VozevudodSaintArmAttack.h"
#include "bosses/kinds/saint/VozevudodSaintBoss.h"
#include "bosses/kinds/saint/VozevudodSaintHolder.h"
#include "bosses/kinds/saint/VozevudodSmashHand.h"
#include "camera/CameraManager.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "engine/scene/Scene.h"
#include "entities/motion/RootMotionDriver.h"

DESCRIBE(VozevudodSaintBehaviour::BejewelledAttackConfig, FIELDS(atk, cooldown, currentTimer, recovery))
DESCRIBE(VozevudodSaintBehaviour,
         FIELDS(attacksConfig, Phase1AvailableAttacks, Phase2AvailableAttacks, Phase3AvailableAttacks, ChaseCoolDown,
                MinChasingDistance, smoothTime, maxOffset, offsetFrequency, lastPhaseLooks, FightStarted,
                IsBossCollapsed, IsPerformingAttack, SweepAttacksAmount, HandsAttackInterval, MinHandsAttackInterval,
                MaxHandsAttackInterval)
             CALLS(IsFighting, LaunchRandomAction, LaunchAction, GetNewAttack, GetCurrentPhase, HandsUp, IssueStaff,
                   IssueMultiStaff, IssueOnslaught, IssueBeams, IssueHands, IssueHandsLine, SmashHandsAttack,
                   SmashLineHandsAttack, CanFireSweepAttack, DoSweep, StartChasingPlayer, ChangeToAction,
                   IsPlayerInStaffRange, LeaveWall, UpdateOffset, OnIntroEnds))

using SaintAttack = VozevudodSaintBehaviour::BEJEWELLED_ATTACKS;

VozevudodSaintHead& VozevudodSaintBehaviour::Head() const { return BodyAs<VozevudodSaintHead>(); }
VozevudodSaintBoss& VozevudodSaintBehaviour::Body() const { return *Head().WholeBoss; }

void VozevudodSaintBehaviour::OnAwake() {
  AddAttack(SaintAttack::STAFF, &VozevudodSaintBehaviour::StaffAttack);
  AddAttack(SaintAttack::BEAMS, &VozevudodSaintBehaviour::DivineBeamAttack);
  AddAttack(SaintAttack::HANDS, &VozevudodSaintBehaviour::Hands);
  AddAttack(SaintAttack::TRIPLE_STAFF, &VozevudodSaintBehaviour::MultiStaffAttack);
  AddAttack(SaintAttack::HANDS_LINE, &VozevudodSaintBehaviour::HandsLine);
  AddAttack(SaintAttack::ONSLAUGHT, &VozevudodSaintBehaviour::Onslaught);
  // GetNewAttack reads through lastAttack, so it has to hold a value before the first choice. The
  // first draw thus has one STAFF ticket less.
  lastAttack = int(SaintAttack::STAFF);
  // BossFight is not looked up until OnStart, so this takes the list of the first phase.
  SetCurrentAttacks();
}

void VozevudodSaintBehaviour::OnStart() {
  _currentChaseCoolDown = ChaseCoolDown;
  ArmAttack = Body().AttackArm;
  StaffRoot = ArmAttack->StaffRoot;
  BossFight = engine::Scene::FindAny<BossFightManager>();
  Body().HoldersManager->OnBossCollapse.Add(this, &VozevudodSaintBehaviour::OnBossCollapse);
  Body().OnRaised.Add(this, &VozevudodSaintBehaviour::OnRaised);
  HandsAttackInterval = engine::Random::Range(MinHandsAttackInterval, MaxHandsAttackInterval);
  Body().SetIntroPosition();
}

void VozevudodSaintBehaviour::OnUpdate() {
  UpdateAttackTimers();
  _fsm.DoUpdate();
}

// ---- rising, falling and dying

void VozevudodSaintBehaviour::Cackle(float seconds, float strength, int vibrato) {
  // Stays on until it is switched off, which is up to the attack, to OnIntroEnds or to a collapse.
  // Without a camera just the shake is left out.
  Head().AnimatorInyector->SetCackle(true);
  if (!CameraManager::Instance) return;
  CameraManager::Instance->RigShake->Shake({.seconds = seconds,
                                            .strength = {0, strength},
                                            .vibrato = vibrato,
                                            .randomness = 0.02f,
                                            .smoothness = 0.045f,
                                            .realTime = true});
}

engine::Sequence VozevudodSaintBehaviour::Intro() {
  FightStarted = true;
  Body().IntroRaise();
  co_await engine::Seconds(2);
  Cackle(2, 4, 60);
  co_await engine::Seconds(3);
  // Five seconds after the rise began, the state machine is free for the first attack.
  ChangeToAction();
  // Until this draw the limit is 0, and a sweep would be due without a single miss.
  ArmAttack->SetCurrentFailedAttackLimit();
  _nextWait = 1.5f;
}

void VozevudodSaintBehaviour::OnIntroEnds() { Head().AnimatorInyector->SetCackle(false); }

// An attack that is cut short leaves the arm's speed and angle as they are.
void VozevudodSaintBehaviour::OnBossCollapse() {
  IsBossCollapsed = true;
  IsPerformingAttack = false;
  Head().AnimatorInyector->SetCackle(false);
  // A wait without end keeps the next attack away while he lies there. The half second in OnRaised
  // takes its place.
  StartWaitingPeriod(std::numeric_limits<float>::infinity());
  Head().AnimatorInyector->ResetAttack();
  _fsm.ChangeState(stCollapsed);
}

void VozevudodSaintBehaviour::OnRaised() {
  IsBossCollapsed = false;
  ChangeToAction();
  // The phase may have changed since the list was last taken, so the attacks of a new phase come
  // in with this rise.
  SetCurrentAttacks();
  StartWaitingPeriod(0.5f);
}

void VozevudodSaintBehaviour::Damage() {
  // GetCurrentPhase also stores CurrentPhase, which the next line compares, so the order matters.
  // OnPhaseBegins is called at each damage, even if the phase is the same.
  OnPhaseBegins(int(GetCurrentPhase()));
  if (lastPhaseLooks) lastPhaseLooks->SetActive(CurrentPhase == Phases::Phase3);
}

engine::Sequence VozevudodSaintBehaviour::Dying() {
  constexpr float kSinkSeconds = 5;
  currentState = BOSS_STATES::WAITING;
  IsPerformingAttack = false;
  Head().AnimatorInyector->ResetAttack();
  // Leaves a chase or a move that may still be under way, so the dying body is not dragged along.
  ChangeToAction();
  Head().Sound("PlayDeath");
  EnemyBehaviour::Death();
  // The body stays active for the whole of his death, and is switched off as the last step.
  co_await engine::Seconds(kSinkSeconds);
  Body().Host().SetActive(false);
}

// ---- choosing

VozevudodSaintBehaviour::Phases VozevudodSaintBehaviour::GetCurrentPhase() {
  constexpr int kHoldersAtFirst = 3;
  // Without a boss fight he counts as being in the first phase.
  const std::string_view id = BossFight ? std::string_view(BossFight->CurrentBossPhaseId) : BossFightManager::State1;
  if (id == BossFightManager::State1) return CurrentPhase = Phases::Phase1;
  // An id that is none of the three keeps the phase reached before.
  if (id != BossFightManager::State2 && id != BossFightManager::State3) return CurrentPhase;
  CurrentPhase = id == BossFightManager::State2 ? Phases::Phase2 : Phases::Phase3;
  Body().HoldersManager->holdersToFall = kHoldersAtFirst + int(CurrentPhase);
  return CurrentPhase;
}

void VozevudodSaintBehaviour::SetCurrentAttacks() {
  const std::array lists{&Phase1AvailableAttacks, &Phase2AvailableAttacks, &Phase3AvailableAttacks};
  currentlyAvailableAttacks = *lists[int(GetCurrentPhase())];
}

std::vector<std::string> VozevudodSaintBehaviour::AttacksOfPhase() const {
  std::vector<std::string> names;
  for (const SaintAttack atk : currentlyAvailableAttacks) names.emplace_back(engine::NameOf(atk));
  return names;
}

auto VozevudodSaintBehaviour::ConfigOf(SaintAttack atk) -> BejewelledAttackConfig* {
  // The result points into attacksConfig, and _currentConfig keeps it during an attack, so the
  // list must not be resized while he fights.
  const auto found = std::ranges::find(attacksConfig, atk, &BejewelledAttackConfig::atk);
  return found == attacksConfig.end() ? nullptr : &*found;
}

bool VozevudodSaintBehaviour::IfAttackOnCooldown(SaintAttack atk) {
  const BejewelledAttackConfig* config = ConfigOf(atk);
  // An attack without a record has no cooldown, and can be drawn at any time.
  return config && !config->CanBeUsed();
}

void VozevudodSaintBehaviour::UpdateAttackTimers() {
  // Called from each update, so cooldowns run on during attacks and waits.
  for (BejewelledAttackConfig& config : attacksConfig)
    if (!config.CanBeUsed()) config.currentTimer -= engine::Time::delta;
}

// Draws from a bag of tickets. Each entry in the phase's list is one ticket, so an attack that is
// listed twice is twice as likely.
SaintAttack VozevudodSaintBehaviour::GetNewAttack() {
  using enum BEJEWELLED_ATTACKS;
  const auto removeOne = [this](SaintAttack atk) {
    if (const auto ticket = std::ranges::find(_tickets, atk); ticket != _tickets.end()) _tickets.erase(ticket);
  };
  _tickets = currentlyAvailableAttacks;
  // Takes out a single ticket: after STAFF, a list of STAFF, STAFF and BEAMS still holds one of
  // each, and STAFF can follow itself. An attack that is listed once cannot be drawn twice
  // running.
  removeOne(SaintAttack(*lastAttack));
  // Unlike the removal above, this takes all tickets of an attack on cooldown.
  std::erase_if(_tickets, [this](SaintAttack atk) { return IfAttackOnCooldown(atk); });
  // Hands already at work make these three less likely, by one ticket each.
  if (Body().HandsManager->IsBusy)
    for (const SaintAttack atk : {HANDS, HANDS_LINE, TRIPLE_STAFF}) removeOne(atk);
  // Picking needs at least one ticket. STAFF is the way out when none is left, even if it was the
  // last attack or is on cooldown.
  return _tickets.empty() ? STAFF : engine::Random::Pick(_tickets);
}

void VozevudodSaintBehaviour::LaunchAction(SaintAttack atk) {
  // Indexed by the attack's value, so the lines have to keep the order of BEJEWELLED_ATTACKS.
  constexpr const char* kLogLines[] = {"STAFF", "BEAMS", "HANDS", "TRIPLE STAFF", "HANDS LINE", "ONSLAUGHT"};
  BejewelledAttackConfig* config = ConfigOf(atk);
  // The attack starts all the same, and Recovery then gives 0.
  if (!config) engine::Error("The saint has no record for the attack " + std::string(engine::NameOf(atk)));
  // Set before the launch, because an attack such as Hands asks for Recovery without waiting
  // first.
  _currentConfig = config;
  lastAttack = int(atk);
  engine::Note(kLogLines[int(atk)]);
  Issue(atk);
  // The cooldown counts from the launch and not from the end of the attack.
  if (config) config->ResetCooldown();
}

void VozevudodSaintBehaviour::Issue(SaintAttack atk) {
  // Outside the fight nothing is launched, and the state stays as it was.
  if (!IsFighting()) return;
  currentState = BOSS_STATES::MID_ACTION;
  LaunchReaction(int(atk));
}

float VozevudodSaintBehaviour::Recovery() const {
  if (_currentConfig) return _currentConfig->recovery;
  engine::Warn("The saint attacks without a record, and needs no recovery");
  return 0;
}

engine::Sequence VozevudodSaintBehaviour::WaitingPeriod(float seconds) {
  // He remains WAITING after the seconds are over, until Issue sets MID_ACTION. LeaveWall moves
  // him in this state alone.
  currentState = BOSS_STATES::WAITING;
  co_await engine::Seconds(seconds);
  engine::Note("WAIT PERIOD FINISH");
  AfterWaitingPeriod();
  OnActionFinished(*this);
  for (;;) co_await engine::NextFrame();  // the next attack ends this
}

// ---- moving

float VozevudodSaintBehaviour::DistanceToTarget(glm::vec2 target) const {
  // Before OnStart has set StaffRoot, the distance is given as 0.
  return StaffRoot ? glm::distance(glm::vec2(StaffRoot->Position()), target) : 0;
}

float VozevudodSaintBehaviour::XDistanceToTarget(glm::vec2 target) const {
  return StaffRoot ? std::abs(StaffRoot->Position().x - target.x) : 0;
}

float VozevudodSaintBehaviour::DistanceToStaff() const { return XDistanceToTarget(Body().Position()); }

bool VozevudodSaintBehaviour::IsPlayerInStaffRange() {
  return HasTarget() && DistanceToTarget(GetTarget()->Position()) < MinChasingDistance;
}

// Moves the body so that the staff arrives at staffX. With the body at 10 and the staff at 14, a
// staffX of 20 sends the body to 20 - 4 = 16. This holds because the staff is to the right of the
// body. SmoothDamp keeps its speed in velocity from call to call, so this is one step of many.
void VozevudodSaintBehaviour::StepTowards(float staffX, float seconds) {
  glm::vec3 place = Body().Position();
  place.x = engine::SmoothDamp(place.x, staffX - DistanceToStaff(), velocity, seconds);
  Body().SetPosition(place);
}

void VozevudodSaintBehaviour::MoveTowards(glm::vec2 p) { StepTowards(p.x, 0.32f); }

void VozevudodSaintBehaviour::Idle() {
  SetIsChasing(false);
  // A full cooldown again, so the next chase also begins with a pause.
  _currentChaseCoolDown = ChaseCoolDown;
}

void VozevudodSaintBehaviour::Chase(engine::Object*) {
  // The time runs down before he starts to move. It is not refilled here, so once it is over he
  // follows in each call.
  _currentChaseCoolDown -= engine::Time::delta;
  if (_currentChaseCoolDown <= 0 && HasTarget()) StepTowards(GetTarget()->Position().x, smoothTime);
}

void VozevudodSaintBehaviour::LeaveWall() {
  const float limit = Body().LeftSweepAttackLimitPosition().x;
  // StepTowards takes the distance to the staff off again, so adding it here makes the limit the
  // goal of the body itself: with a limit of 5 and a distance of 4, 9 - 4 = 5.
  if (currentState == BOSS_STATES::WAITING && Body().Position().x < limit) MoveTowards({limit + DistanceToStaff(), 0});
}

void VozevudodSaintBehaviour::UpdateOffset() {
  // Worked out from the clock and set on the fixed height, not added to the last place, so the
  // sway cannot drift. It stays within maxOffset above and below.
  const float holdersOffset = maxOffset * float(std::sin(engine::Time::clock * offsetFrequency));
  engine::Object& body = Body().Host();
  body.SetLocalPosition({body.LocalPosition().x, Body().BossHeightPosition.y + holdersOffset, 0});
}

void VozevudodSaintBehaviour::StartMoveToPoint(glm::vec2 p) {
  // Before the change of state, whose Execute steers by movePoint.
  movePoint = p;
  _fsm.ChangeState(stMoveToPoint);
}

void VozevudodSaintBehaviour::VozevudodSaint_StChasePlayer::Execute(VozevudodSaintBehaviour& saint) {
  // Coming into range ends the chase by itself, and stAction is what the waiting attack looks for.
  saint.IsPlayerInStaffRange() ? saint.ChangeToAction() : saint.Chase(nullptr);
}

void VozevudodSaintBehaviour::VozevudodSaint_StMoveToPoint::Execute(VozevudodSaintBehaviour& saint) {
  saint.IsCloseToPoint(saint.movePoint) ? saint.ChangeToAction() : saint.MoveTowards(saint.movePoint);
}

// Looks before it waits, and so returns at once if the state already holds. Callers that wait for
// stAction have to enter the moving state first.
engine::Sequence VozevudodSaintBehaviour::WaitForState(const State& st) {
  while (!_fsm.IsInState(st)) co_await engine::NextFrame();
}

// ---- the staff

static constexpr float kArmReturnSeconds = 0.9f, kWaitAfterStaff = 0.5f;

engine::Sequence VozevudodSaintBehaviour::GetIntoStaffRange() {
  StartChasingPlayer();
  co_await WaitForState(stAction);
}

engine::Sequence VozevudodSaintBehaviour::Strike(float aimingSeconds, float recoverySeconds) {
  Head().AnimatorInyector->BasicStaffAttack();
  // The clip begins before the arm is aimed, which leaves the player this long to move before the
  // angle is taken.
  co_await engine::Seconds(aimingSeconds);
  ArmAttack->SetArmAngle();
  if (CurrentPhase == Phases::Phase3)
    Body().CastArm->CastSingleBeamDelayed(ArmAttack->impactTransform->Position(), 0.2f);
  co_await engine::Seconds(recoverySeconds);
}

// The strike runs on to its end, even if a collapse stops the attack.
engine::Sequence VozevudodSaintBehaviour::SeeThrough(engine::Sequence strike) {
  // The strike runs under its own handle, so stopping the attack ends just the waiting below.
  Start(std::move(strike), _strike);
  while (_strike.Running()) co_await engine::NextFrame();
}

engine::Sequence VozevudodSaintBehaviour::StaffAttack() {
  co_await GetIntoStaffRange();
  // Awaited directly and not through SeeThrough, so this strike ends with the attack if a collapse
  // stops it.
  co_await Strike(0.4f, 1.6f);
  ArmAttack->DefaultArmAngle(kArmReturnSeconds);
  _nextWait = kWaitAfterStaff;
}

engine::Sequence VozevudodSaintBehaviour::MultiStaffAttack() {
  constexpr int kStrikes = 3;
  Head().AnimatorInyector->SetCackle(true);
  engine::Note("ISSUE MULTI: WAITING FOR RANGE");
  co_await GetIntoStaffRange();
  engine::Note("MULTI STAFF ATTACK");
  ArmAttack->QuickAttackMode(true);
  // Each strike takes 1.1 seconds and is aimed anew, so the three follow a player who moves.
  for (int strike = 0; strike < kStrikes; ++strike) co_await SeeThrough(Strike(0.1f, 1));
  co_await engine::Seconds(0.4f);
  Head().AnimatorInyector->SetCackle(false);
  ArmAttack->DefaultArmAngle(kArmReturnSeconds);
  // The speed belongs to the arm and not to this attack; left as it is, later strikes would run at
  // double speed too.
  ArmAttack->QuickAttackMode(false);
  _nextWait = kWaitAfterStaff;
}

engine::Sequence VozevudodSaintBehaviour::Onslaught() {
  constexpr int kStops = 6;
  engine::Note("ISSUE ONSLAUGHT");
  // Read once, so the stops stay evenly spread however the body moves in between.
  const glm::vec2 origin = Body().LeftSweepAttackLimitPosition(), end = Body().RightSweepAttackLimitPosition();
  StartMoveToPoint(origin);
  co_await WaitForState(stAction);
  Cackle(1, 7, 30);
  co_await engine::Seconds(1);
  ArmAttack->QuickAttackMode(true);
  for (int stop = 1; stop <= kStops; ++stop) {
    // From 0 to 12 the stops are 2, 4, 6, 8, 10 and 12: the starting point itself gets no strike.
    StartMoveToPoint(glm::mix(origin, end, float(stop) / kStops));
    co_await WaitForState(stAction);
    co_await SeeThrough(OnslaughtStrike());
  }
  ArmAttack->QuickAttackMode(false);
  Head().AnimatorInyector->SetCackle(false);
  _nextWait = 2;
}

// Does not aim, and calls its beam under the arm's pivot in each phase, where Strike does so in
// the third alone.
engine::Sequence VozevudodSaintBehaviour::OnslaughtStrike() {
  Head().AnimatorInyector->BasicStaffAttack();
  co_await engine::Seconds(0.3f);
  Body().CastArm->CastSingleBeam(ArmAttack->angleCastCenter->Position());
  co_await engine::Seconds(0.4f);
}

bool VozevudodSaintBehaviour::CanFireSweepAttack() const { return ArmAttack->CanFireSweepAttack(); }

void VozevudodSaintBehaviour::DoSweep(bool isSweep) {
  Head().AnimatorInyector->DoSweep(isSweep);
  // Ending a sweep only tells the animator; counters and arm are prepared at its start.
  if (!isSweep) return;
  // The next sweep needs as many new misses again, as the limit itself is not drawn anew here.
  ArmAttack->ResetAttackCounters();
  ArmAttack->QuickAttackMode(false);  // the tree times the sweep for an arm at rest
  ArmAttack->DefaultArmAngle(kArmReturnSeconds / 2);
}

// ---- beams and hands

engine::Sequence VozevudodSaintBehaviour::DivineBeamAttack() {
  co_await engine::Seconds(0.2f);
  // This merely makes the sign. The beams follow when the arm's clip calls CastBeams, so the
  // attack is over before they fall, and the recovery has to leave them time.
  Body().CastArm->DoCastSign();
  _nextWait = Recovery();
}

bool VozevudodSaintBehaviour::HandsUp() const { return Body().HandsManager->HandsUp; }

void VozevudodSaintBehaviour::SmashHandsAttack() { Body().HandsManager->SmashAttack(); }

void VozevudodSaintBehaviour::SmashLineHandsAttack() {
  // Without a target the line runs to the right.
  const bool left = HasTarget() && GetTarget()->Position().x < Position().x;
  Body().HandsManager->LineAttack(Position(), {left ? -1 : 1, 0});
}

engine::Sequence VozevudodSaintBehaviour::Hands() {
  SmashHandsAttack();
  // The hands go on by themselves after this attack has ended, which is why GetNewAttack looks at
  // IsBusy.
  _nextWait = Recovery();
  // Nothing is awaited here, and co_return is what makes this function a coroutine.
  co_return;
}

engine::Sequence VozevudodSaintBehaviour::HandsLine() {
  SmashLineHandsAttack();
  _nextWait = Recovery();
  co_return;
}
