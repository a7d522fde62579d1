/*
 * Runs a trap whose animation sets the pace. Use starts a cycle, and OnUse locks it against
 * another until events from the clips reach OnUseFinish, which frees it and, for a looping trap,
 * plans the next. Other events open and close the time in which it hurts. The sensor keeps targets
 * up to date, and Tick strikes them once for each such opening.
 */
#include "world/traps/BasicTrap.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/animation/Clips.h"
#include "entities/EntityAnimationEvents.h"
#include "entities/senses/CollisionSensor.h"
#include "player/Zerizazu.h"

DESCRIBE(BasicTrap, FIELDS(looping, DamageWhileUnattacable, syncType, activationDelay, reactivationTime, damage,
                           startActive, damageType, animationSpeed, OnDamage, OnHurtModeEnter, OnHurtModeExit,
                           activationSound, deactivationSound, anticipationEndSound, HitSound, animator, spriteRenderer,
                           animationEvent, sensor) CALLS(Use))

void BasicTrap::Wake() {
  sensor->OnEntityEnter.Add(this, &BasicTrap::OnTargetEnter);
  sensor->OnEntityExit.Add(this, &BasicTrap::OnTargetExit);
  animationEvent->OnEventLaunched.Add(this, &BasicTrap::OnEventLaunched);
  animator->speed = animationSpeed;
  // An empty path leaves an empty instance, which Tick passes over.
  const auto create = [](const std::string& path) {
    return path.empty() ? engine::EventInstance() : Core::Audio->CreateEvent(path, glm::vec3(0));
  };
  activationSoundInstnace = create(activationSound);
  deactivationSoundInstance = create(deactivationSound);
  anticipationEndSoundInstnace = create(anticipationEndSound);
  const engine::Clip* anticipation = FindAnticipationClip();
  anticipationAnimExists = anticipation != nullptr;
  realReactivationTime = anticipation ? CalculateRealReactivationTime(*anticipation) : reactivationTime;
}

std::array<engine::EventInstance*, 3> BasicTrap::Sounds() {
  return {&activationSoundInstnace, &deactivationSoundInstance, &anticipationEndSoundInstnace};
}

void BasicTrap::Gone() {
  for (engine::EventInstance* sound : Sounds()) FMODAudioManager::StopEvent(*sound);
}

const engine::Clip* BasicTrap::FindAnticipationClip() const {
  if (!animator->clips) return nullptr;
  for (const auto& clip : animator->clips->clips)
    if (UpperCase(clip->id.Text()).ends_with(ANTICIPATION_STRING)) return clip.get();
  return nullptr;
}

// An anticipation that is longer than the pause is played faster.
float BasicTrap::CalculateRealReactivationTime(const engine::Clip& clip) {
  constexpr float kShortestPause = 0.01f;
  // The anticipation is part of the pause. With a pause of 2 seconds and a clip of 0.5, the wait
  // is 1.5; with a pause of 0.5 and a clip of 2, there is no wait and the clip plays at speed 4.
  // The shortest pause prevents a division by zero.
  if (reactivationTime > clip.seconds) return reactivationTime - clip.seconds;
  anticipationClipSpeed = clip.seconds / std::max(reactivationTime, kShortestPause);
  return 0;
}

// ---- a cycle

void BasicTrap::Begin() {
  if (!startActive) return;
  if (syncType == TimeSyncType::Delay) return UseAfter(activationDelay);
  const engine::StateInfo now = animator->State();
  // Starts the current clip so far in that activationDelay seconds of it remain at normal speed:
  // at 0.75 for a length of 2 and a delay of 0.5. A length of 0 can't be divided by.
  if (now.length > 0) animator->Play(now.id, (now.length - activationDelay) / now.length);
  Use();
}

void BasicTrap::UseAfter(float seconds) {
  static const engine::OperationName kUse("Use");
  CallAfter(seconds, kUse);
}

void BasicTrap::Use() {
  if (!_locked) Start(OnUse());
}

engine::Sequence BasicTrap::OnUse() {
  if (state != TrapState::Idle) co_return;
  // Only a trap that doesn't start by itself waits here, and only before its first cycle.
  if (firstActivation && !startActive) {
    co_await engine::Seconds(activationDelay);
    firstActivation = false;
  }
  state = TrapState::Moving;
  NotifyAnimator(true);
  // The sound is merely requested; Tick plays it once the trap is in view.
  _locked = waitingForActivationSound = true;
}

void BasicTrap::NotifyAnimator(bool active) {
  // Without an anticipation the animator follows a lasting flag; with one, each change is a single
  // trigger.
  if (!anticipationAnimExists) return animator->Set("ACTIVE", active);
  active ? animator->SetTrigger("ACTIVATE") : animator->SetTrigger("DEACTIVATE");
}

void BasicTrap::OnEventLaunched(const std::string& id) {
  if (id == DAMAGE_START_EVENT) damaging = true;
  if (id == DAMAGE_END_EVENT) damaging = false;
  if (id == TRAP_RETREAT_EVENT) OnTrapRetreat();
  if (id == LOOP_END_EVENT) OnUseFinish();
  if (id == ANTICIPATION_END_EVENT) OnAnticipationEnd();
}

void BasicTrap::OnUseFinish() {
  state = TrapState::Idle;
  NotifyAnimator(false);
  // Also drops the request for a sound if nobody saw the trap during the cycle.
  _locked = waitingForActivationSound = false;
  if (looping) UseAfter(realReactivationTime);
}

void BasicTrap::UpdateAnimatorSpeed() {
  if (!anticipationAnimExists || anticipationClipSpeed == 1) return;
  // Set anew at each Tick, so the normal speed returns as soon as the anticipation is over.
  animator->speed = animator->IsName("ANTICIPATION") ? anticipationClipSpeed : animationSpeed;
}

bool BasicTrap::SoundIfSeen(engine::EventInstance& sound) const {
  if (!Entity::IsVisibleFrom(spriteRenderer)) return false;
  sound.start();
  return true;
}

void BasicTrap::Tick() {
  for (engine::EventInstance* sound : Sounds())
    if (*sound) FMODAudioManager::ModifyPanning(*sound, Host());
  UpdateAnimatorSpeed();
  if (damaging && sensor->EntitiesInside()) {
    const Zerizazu* player = Core::Logic->Zerizazu;
    // damaging stays set here, so the blow is put off and can still fall before the end event.
    if (player && player->Status.Unattacable && !DamageWhileUnattacable) return;
    DamageTargets();
    damaging = false;
  }
  if (waitingForActivationSound && SoundIfSeen(activationSoundInstnace)) waitingForActivationSound = false;
}

// ---- its victims

void BasicTrap::OnTargetEnter(Entity& entity) {
  // An entity that enters again while listed must not be hit twice by one blow.
  if (!std::ranges::count(targets, &entity, &engine::Ref<Entity>::Get)) targets.emplace_back(&entity);
}

void BasicTrap::OnTargetExit(Entity& entity) {
  // Also clears out entries whose entity no longer exists.
  std::erase_if(targets, [&](const engine::Ref<Entity>& one) { return !one || one.Get() == &entity; });
}

void BasicTrap::DamageTargets() {
  const Hit hit{.HitSoundId = HitSound,
                .AttackingEntity = &Host(),
                .DamageType = damageType,
                .Unnavoidable = true,
                .DamageAmount = float(damage)};
  for (const Entity* target : std::vector(targets))  // a victim that dies may leave the list
    if (auto* damageable = target ? target->Host().GetAbove<IDamageable>() : nullptr) damageable->Damage(hit);
}
