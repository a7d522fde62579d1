/*
 * Drives an enemy that flees from its target and lays traps on the way. OnUpdate raises a fright
 * when the target is near and visible and the rest is over; the clip then calls Run, which starts
 * the Flee sequence. Flee pushes him on until time, a corner or death ends it, and StopMovement
 * refills the timers for the next round. The traps are pooled, and the behaviour lists the live
 * ones to keep to its limit; a trap strikes itself off when it breaks or is reused.
 */
#include "enemies/kinds/cowardtrapper/CowardTrapper.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "engine/scene/Time.h"
#include "entities/DeathFall.h"

// The cast is unchecked: a trapper has to carry this kind of injector.
static CowardTrapperAnimatorInjector& DriverOf(const Enemy& trapper) {
  return static_cast<CowardTrapperAnimatorInjector&>(*trapper.AnimatorInyector);
}

// ---- the body

DESCRIBE(CowardTrapper)

CowardTrapper::CowardTrapper() { hitSteps = {HitStep::Hurt, HitStep::Death, HitStep::React, HitStep::Flash}; }

void CowardTrapper::OnAwake() {
  WalkingEnemy::OnAwake();
  Attack = Host().GetBelow<BossAreaSummonAttack>();
  // He stays passive until OnPlayerSpawn enables the behaviour.
  EnemyBehaviour->SetEnabled(false);
}

void CowardTrapper::ContactEnter(engine::Collider& other) {
  // The first test keeps a body that already lies on the spikes from dying again.
  if (Status.Dead || other.Host().tag != DeathFall::SPIKE_TRAP_TAG) return;
  Kill();
  Die();
}

// ---- the flight

DESCRIBE(CowardTrapperBehaviour, FIELDS(OneWayDownLayer, ActivationDistance, SpawningTrapInterval, MaxTrapsAmount,
                                        TimeRunning, TimeAwaiting, IsRunAway, ReverseDirection) CALLS(StartRun))

void CowardTrapperBehaviour::OnUpdate() {
  if (IsDead()) return;
  // Runs on below zero, where only the sign matters. OnStart fills it too, so even the first
  // fright has to wait for TimeAwaiting.
  _currentTimeAwaiting -= engine::Time::delta;
  if (DistanceToTarget() <= ActivationDistance && _currentTimeAwaiting <= 0 && !IsRunAway && CanSeeTarget())
    DriverOf(*Entity).Scared();
  if (IsRunAway && IsCornered()) StopMovement();
  SpawnTraps();
}

bool CowardTrapperBehaviour::IsCornered() const { return !CanWalk() || Entity->MotionChecker->HitsPatrolBlock; }

void CowardTrapperBehaviour::StartRun() {
  // A clip that calls again during a flight does not start a second one.
  if (!_flight) Start(Flee(), _flight);
}

engine::Sequence CowardTrapperBehaviour::Flee() {
  IsRunAway = true;
  // Away from the target: with it at x = 8 and him at x = 5 he runs left. Without a target, or
  // with one at his own x, he runs right.
  float direction = HasTarget() && GetTarget()->Position().x > Position().x ? -1 : 1;
  // Reading the flag also clears it, so only one flight is reversed.
  if (std::exchange(ReverseDirection, false)) direction = -direction;
  while (_currentTimeRunning > 0) {
    _currentTimeRunning -= engine::Time::delta;
    RunAway(direction);
    if (IsCornered()) ReverseOrientation();
    if (IsCornered() || IsDead()) break;
    co_await engine::NextFrame();
  }
  StopMovement();
}

void CowardTrapperBehaviour::RunAway(float direction) {
  Entity->SetOrientation(direction > 0 ? EntityOrientation::Right : EntityOrientation::Left);
  PushStick();
}

// The product below is negative when he ran away from the target: with it 3 units to the right and
// the stick at -1 it is -3. If he is also cornered, the next flight goes the other way; had he
// been running towards the target, it would not.
void CowardTrapperBehaviour::StopMovement() {
  // Where he was blocked on his way past the player, he can still flee the other way.
  const bool fled = HasTarget() && (GetTarget()->Position().x - Position().x) * Entity->Input->HorizontalInput < 0;
  Halt();
  DriverOf(*Entity).StopRun();
  IsRunAway = false;
  ResetTimers();
  if (!IsCornered()) return;
  ReverseDirection = fled;
  FaceTarget();
}

void CowardTrapperBehaviour::ResetTimers() {
  _currentTimeRunning = TimeRunning;
  _currentTimeAwaiting = TimeAwaiting;
  _currentTrapInterval = SpawningTrapInterval;
}

void CowardTrapperBehaviour::Damage() { DriverOf(*Entity).Hurt(); }

void CowardTrapperBehaviour::SpawnTraps() {
  constexpr float kReach = 2;
  if (!IsRunAway || std::ssize(_cowardTraps) >= MaxTrapsAmount) return;
  // Returning before the countdown makes the interval stand still above such ground, as it does
  // while the list is full.
  if (ProbeGround(Position(), kReach, OneWayDownLayer)) return;
  _currentTrapInterval -= engine::Time::delta;
  if (_currentTrapInterval >= 0) return;
  // Refilled before the trap is placed, so a failed placement also costs a full interval.
  _currentTrapInterval = SpawningTrapInterval;
  engine::Object* placed = BodyAs<CowardTrapper>().Attack->SummonAreaOnPoint(Position());
  CowardTrap* trap = placed ? placed->GetBelow<CowardTrap>() : nullptr;
  if (!trap) return;
  // Through this link the trap can leave the list when it breaks; without it, its slot would stay
  // taken.
  trap->SetOwner(*this);
  _cowardTraps.emplace_back(trap);
}

void CowardTrapperBehaviour::RemoveTrap(const CowardTrap& trap) {
  // A trap that is not listed changes nothing, so one that broke earlier can be reported again on
  // reuse.
  std::erase_if(_cowardTraps, [&](const auto& listed) { return listed.Get() == &trap; });
}

// ---- the trap

DESCRIBE(CowardTrap, FIELDS(UseLifeTime, SelfDestructTime, HitSound, GrowSound, DamageSound, PlayerDamage))

void CowardTrap::OnAwake() {
  // The trap needs at least one attack area, since front() on an empty list is undefined.
  AttackArea = AttackAreas.front();
  Animator = Get<engine::Animator>();
  AttackArea->OnEnter.Add(this, &CowardTrap::Bite);
}

void CowardTrap::OnObjectReuse() {
  if (CowardTrapperBehaviour) CowardTrapperBehaviour->RemoveTrap(*this);  // the pool may take one that still lies there
  // Undoes what Dispose left behind. With the old life time the trap would break again at once,
  // and with the old flag it could never break.
  AttackArea->WeaponCollider->SetEnabled(true);
  _lifeTime = 0;
  _destroyed = false;
  Core::Audio->PlaySfx(GrowSound);
}

void CowardTrap::SetOwner(::CowardTrapperBehaviour& trapper) {
  CowardTrapperBehaviour = &trapper;
  AttackArea->Entity = WeaponOwner = trapper.Entity.Get();
}

void CowardTrap::OnUpdate() {
  if (UseLifeTime) _lifeTime += engine::Time::delta;
  // Without UseLifeTime the count stays at 0 and never reaches a positive limit. Past the limit
  // this calls Dispose every frame, which its flag absorbs.
  if (_lifeTime >= SelfDestructTime) Dispose();
}

void CowardTrap::Bite(ICollisionEmitter&, const Collider2DParam& contact) {
  const engine::Object& who = contact.Collider2DArg->Host();
  if (who.tag != "Zerizazu") return;
  // The damage is the trapper's strength, but the attacker named is the trap itself. Without an
  // owner no damage is dealt, yet the trap still breaks.
  if (auto* victim = who.GetAbove<IDamageable>(); victim && WeaponOwner)
    victim->Damage({.HitSoundId = PlayerDamage,
                    .AttackingEntity = &Host(),
                    .Unnavoidable = true,
                    .DamageAmount = WeaponOwner->Stats.Strength.Final()});
  Dispose();
}

void CowardTrap::Damage(Hit) {
  Core::Audio->PlaySfx(DamageSound);
  Dispose();
}

void CowardTrap::Dispose() {
  // A bite, a blow and the end of its time can all arrive for the same trap; only the first one
  // counts.
  if (std::exchange(_destroyed, true)) return;
  Core::Audio->PlaySfx(HitSound);
  Animator->SetTrigger("DESTROY");
  if (CowardTrapperBehaviour) CowardTrapperBehaviour->RemoveTrap(*this);
  // The jaws must not bite while the breaking clip still plays.
  AttackArea->WeaponCollider->SetEnabled(false);
}

// ---- his clips and sounds

DESCRIBE(CowardTrapperAnimatorInjector, CALLS(Run))

void CowardTrapperAnimatorInjector::Scared() {
  // Set now and not only in Flee, or OnUpdate could raise the fright again in the frames before
  // the clip calls Run.
  BehaviourAs<CowardTrapperBehaviour>().IsRunAway = true;
  Set("RUN", true);
}

void CowardTrapperAnimatorInjector::Run() {
  Set("RUNNING", true);  // first, since a flight that is blocked at once clears it
  BehaviourAs<CowardTrapperBehaviour>().StartRun();
}

static constexpr EntitySound kSounds[] = {{"PlayIdle", CowardTrapperAudio::IdleEventKey, EntitySound::Restarted},
                                          {"StopIdle", CowardTrapperAudio::IdleEventKey, EntitySound::Stopped},
                                          {"SetIdleParam", CowardTrapperAudio::IdleEventKey, EntitySound::Moves},
                                          {"PlayRun", CowardTrapperAudio::RunEventKey, EntitySound::Motion},
                                          {"PlayDeath", CowardTrapperAudio::DeathEventKey, EntitySound::Damage}};
DESCRIBE(CowardTrapperAudio, DescribeSounds<kSounds>(info);)
