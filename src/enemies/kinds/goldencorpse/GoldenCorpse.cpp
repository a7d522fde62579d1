/*
 * Runs an enemy who sleeps, wakes, follows and hurts by contact, and whom a hit puts back to
 * sleep. Waking takes two steps: Awaken or ReAwaken sets the animator going, and when the waking
 * state exits, OnAwakeAnimationFinished makes him touchable and starts his behaviour. LieDown
 * reverses this for both kinds of sleep; isAwake and isNapping tell a nap, which ends by its own
 * timer, from a sleep that lasts until Awaken. The attack component reads isNapping in each update
 * to switch the contact damage off.
 */
#include "enemies/kinds/goldencorpse/GoldenCorpse.h"

#include "core/LogicManager.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/combat/ContactDamage.h"
#include "player/Zerizazu.h"

DESCRIBE(GoldenCorpse, CALLS(ReuseObject))
DESCRIBE(GoldenCorpseBehaviour, FIELDS(ActivationDistance, MaxVisibleHeight, startAwaken, minSleepTime, maxSleepTime,
                                       totalAnimationVariants, isAwake, isNapping) CALL(Chase, void(glm::vec3))
                                    CALLS(TargetCanBeVisible, IsAwaken, CanWalk, FreezeAnimation, UnFreezeAnimation,
                                          Awaken, ReAwaken, Sleep, SleepForever))
DESCRIBE(GoldenCorpseAttack, FIELDS(damageContactCooldown))
DESCRIBE(GoldenCorpseAnimatorInyector,
         FIELDS(totalAnimationVariants) CALLS(TurnAround, PlayRandomSleepAnim, PlayCrouchedAnim, PlayFreezeAnim,
                                              FreezeAnimation, UnFreezeAnimation))
DESCRIBE(GoldenCorpseAwakenBehaviour)

void GoldenCorpse::Damage(Hit hit) {
  Status.Dead ? EnemyBehaviour->Death() : EnemyBehaviour->Damage();
  SleepTimeByHit(hit);
}

static constexpr float kFrozenSpeed = 0.01f, kSlowestUnfrozen = 0.1f;

void AnimationFreeze::Freeze(engine::Animator* animator) {
  // The threshold keeps a second Freeze from saving the frozen speed as the original. Speed 1 is
  // saved and becomes 0.01; on the next call 0.01 is not above 0.1, so the saved 1 survives.
  if (animator && animator->speed > kSlowestUnfrozen) origAnimationSpeed = std::exchange(animator->speed, kFrozenSpeed);
}

void AnimationFreeze::UnFreeze(engine::Animator* animator) const {
  // An animator that isn't frozen is left alone, so callers may unfreeze at any time without
  // overwriting a speed set elsewhere.
  if (animator && animator->speed < kSlowestUnfrozen) animator->speed = origAnimationSpeed;
}

// ---- walking

void GoldenCorpseBehaviour::Idle() {
  FreezeAnimation();
  StopMovement();
}

void GoldenCorpseBehaviour::Chase(glm::vec3 position) {
  UnFreezeAnimation();
  LookAtTarget(position);
  // The qualified call asks the base class, since this class's own CanWalk returns true
  // unconditionally. He has already turned to the target by now, even if he may not walk.
  if (!EnemyBehaviour::CanWalk() || IsDead()) return StopMovement();
  Walk();
}

void GoldenCorpseBehaviour::StopMovement() {
  Halt();
  static_cast<GoldenCorpseAnimatorInyector&>(*Entity->AnimatorInyector).StopWalk();
}

// ---- sleeping and waking

void GoldenCorpseBehaviour::OnStart() {
  // The pose goes to the animator as "ID" and also names the state played at once: pose 1 sets ID
  // to 1 and plays "sleep1".
  const int pose = engine::Random::Range(0, totalAnimationVariants);
  Entity->Animator->Set("ID", pose);
  Entity->Animator->Play(engine::AnimatorId("sleep" + std::to_string(pose)));
  if (engine::Random::Chance(0.5f)) Entity->SetOrientation(EntityOrientation::Left, true, true);
  if (startAwaken) Start(AwakenSoon());
}

engine::Sequence GoldenCorpseBehaviour::AwakenSoon() {
  co_await engine::Seconds(1);
  Awaken();
}

void GoldenCorpseBehaviour::OnUpdate() {
  Entity->Status.CastShadow = isAwake && !isNapping;
  // The countdown runs during a nap alone. SleepForever clears isAwake, so such a sleeper never
  // gets past this line.
  if (!isAwake || !isNapping) return;
  sleepTime -= engine::Time::delta;
  if (sleepTime >= 0) return;
  // Cleared before waking, or the next update would find the nap still on and the time still below
  // zero, and would wake him again.
  isNapping = false;
  ReAwaken();
}

void GoldenCorpseBehaviour::Awaken() {
  isAwake = true;
  ReAwaken();
}

void GoldenCorpseBehaviour::ReAwaken() {
  UnFreezeAnimation();
  static_cast<GoldenCorpseAnimatorInyector&>(*Entity->AnimatorInyector).PlayAwaken();
}

void GoldenCorpseBehaviour::OnAwakeAnimationFinished() {
  // The waking state can also exit because SleepForever interrupted it; he must then stay
  // untouchable and his behaviour stopped.
  if (!isAwake) return;
  SetTouchable(true);
  StartBehaviour();
}

void GoldenCorpseBehaviour::Sleep() {
  LieDown();
  isNapping = true;
  // Drawn anew for each nap: with the defaults it lies between 8 and 16 seconds, and OnUpdate
  // counts it down.
  sleepTime = engine::Random::Range(minSleepTime, maxSleepTime);
}

void GoldenCorpseBehaviour::SleepForever() {
  LieDown();
  isAwake = false;
}

void GoldenCorpseBehaviour::LieDown() {
  StopMovement();
  SetTouchable(false);
  // Idle may have left the animator at speed 0.01, at which the change to the sleeping pose would
  // hardly advance.
  UnFreezeAnimation();
  static_cast<GoldenCorpseAnimatorInyector&>(*Entity->AnimatorInyector).PlaySleep();
  // The behaviour stays stopped until OnAwakeAnimationFinished starts it again.
  StopBehaviour();
}

void GoldenCorpseBehaviour::SetTouchable(bool touchable) {
  Entity->DamageArea->EnableCollider(touchable);
  Entity->DamageByContact = touchable;
}

void GoldenCorpseBehaviour::Damage() {
  Entity->Sound("PlayHit");
  Sleep();
}

void GoldenCorpseBehaviour::Death() {
  StopMovement();
  Entity->AnimatorInyector->Death();
}

// ---- his touch

Hit GoldenCorpseAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.DamageType = DamageType::Normal;
  hit.DamageAmount = ContactDamageAmount;
  return hit;
}

void GoldenCorpseAttack::OnAwake() {
  WeaponAttack::OnAwake();
  // OnUpdate uses this without a check, so the owner needs a ContactDamage somewhere below its
  // object.
  _contactDamage = EntityOwner->Host().GetBelow<ContactDamage>();
}

void GoldenCorpseAttack::OnUpdate() {
  const bool naps = EntityOwner->Need<GoldenCorpseBehaviour>().isNapping;
  _contactDamage->SetEnabled(!naps);
  // A disabled collider gets no ContactExit when the player leaves.
  if (!_contactDamage->ContactDamageCollider->Enabled()) _contactDamage->IsTargetOverlapped = false;
  if (!_contactDamage->IsTargetOverlapped) {
    cooldown = 0;
    return;
  }
  // Strikes don't reset the time; leaving does. With frames of 0.04 s and the default 0.1 s, the
  // sums are 0.04, 0.08 and 0.12, so the third frame strikes and so does each one after it while
  // the touch lasts.
  cooldown += engine::Time::delta;
  if (Zerizazu* player = Core::Logic->Zerizazu; player && cooldown >= damageContactCooldown) ContactAttack(*player);
}

// ---- his poses and sounds

void GoldenCorpseAnimatorInyector::PlayRandomSleepAnim() {
  if (!EntityAnimator) return;
  const int pose = engine::Random::Range(0, totalAnimationVariants);
  EntityAnimator->Set("ID", pose);
  // These state names count from 1 while "ID" counts from 0: pose 0 plays "Sleep1".
  Play(engine::AnimatorId("Sleep" + std::to_string(pose + 1)));
}

void GoldenCorpseAnimatorInyector::SleepAs(int pose) {
  // The pose is set before the sleep is triggered, so the animator already has the right "ID" when
  // it changes state.
  if (EntityAnimator) EntityAnimator->Set("ID", pose);
  PlaySleep();
}

// "PlayAwake" takes DeathEventKey, whose value is the waking event "GoldenCorpseWakeUp".
static constexpr EntitySound kSounds[] = {
    {"PlayFootStep", GoldenCorpseAudio::FootStepEventKey, EntitySound::Motion, true},
    {"PlayAwake", GoldenCorpseAudio::DeathEventKey, EntitySound::Motion, true},
    {"PlayHit", GoldenCorpseAudio::HitEventKey, EntitySound::Damage}};
DESCRIBE(GoldenCorpseAudio, DescribeSounds<kSounds>(info);)
