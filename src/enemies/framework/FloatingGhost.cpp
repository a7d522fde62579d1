/*
 * A ghost's body, touch, fading, sounds and animation states work together here. FloatingGhost
 * gathers the parts in OnAwake, and the attack and the states reach them through it. The sprite's
 * alpha, changed by the fades, decides in IsSolid whether the ghost can be hit and can strike. The
 * MotionLerper's start and stop events switch the contact damage for a ram. The animation states
 * follow the behaviour's flags to run or stop the sounds, and the death state shuts everything
 * down before it calls Remove.
 */
#include "enemies/framework/FloatingGhost.h"

#include "effects/GhostTrailGenerator.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyHealthBar.h"
#include "enemies/framework/FloatingGhostBehaviour.h"
#include "enemies/framework/FloatingMotion.h"
#include "entities/motion/MotionLerper.h"

// ---- the body

DESCRIBE(FloatingGhost)

void FloatingGhost::OnAwake() {
  Enemy::OnAwake();
  Sprite = SpriteRenderer;
  // The attack area may be missing, and its users test for it. MotionLerper, FloatingMotion and
  // Behaviour are used without a test, so a ghost needs all three.
  AttackArea = Host().GetBelow<::AttackArea>();
  MotionLerper = Get<::MotionLerper>();
  FloatingMotion = Host().GetBelow<BellGhostFloatingMotion>();
  Behaviour = Get<FloatingGhostBehaviour>();
  GhostTrail = Host().GetBelow<GhostTrailGenerator>();
  Behaviour->SetEnabled(false);  // until there is a target
  Behaviour->PauseBehaviour();
}

void FloatingGhost::OnStart() {
  Enemy::OnStart();
  FloatingMotion->IsFloating = true;
}

void FloatingGhost::OnUpdate() {
  Status.IsVisibleOnCamera = IsVisibleFrom(Sprite);
  // Only switches on: losing the target later does not disable the behaviour here.
  if (Target) Behaviour->SetEnabled(true);
  // Stands before the return for the dead, so that a dying ghost's collider is switched off too.
  // An alpha of exactly 0.5 is not solid yet.
  DamageArea->EnableCollider(IsSolid() && !Status.Dead);
  if (Status.Dead) return;
  // The range includes its limit, and the choice is made anew in each frame.
  DistanceToTarget <= ActivationRange ? Behaviour->StartBehaviour() : Behaviour->PauseBehaviour();
}

FloatingGhostAudio& FloatingGhost::Sounds() const { return static_cast<FloatingGhostAudio&>(*Audio); }

void FloatingGhost::EnableWeaponAreaCollider(bool enable) {
  if (AttackArea) AttackArea->WeaponCollider->SetEnabled(enable);
}

void FloatingGhost::TakeHit(const Hit& hit) {
  TakeWound(hit);
  ShowFlash();
  // Status is read after the wound has been taken, so a fatal blow shows the death and not the
  // usual reaction.
  Status.Dead ? ShowDeath(hit) : React(hit);
  SleepTimeByHit(hit);
}

// ---- its touch

DESCRIBE(FloatingGhostAttack)

void FloatingGhostAttack::OnStart() {
  WeaponAttack::OnStart();
  Ghost().MotionLerper->OnLerpStart.Add(this, &FloatingGhostAttack::OnLerpStart);
  Ghost().MotionLerper->OnLerpStop.Add(this, &FloatingGhostAttack::OnLerpStop);
  if (!Ghost().AttackArea) return;
  Ghost().AttackArea->OnStay.Add(this, &FloatingGhostAttack::AttackAreaOnStay);
  Ghost().AttackArea->OnExit.Add(this, &FloatingGhostAttack::AttackAreaOnExit);
}

Hit FloatingGhostAttack::WeaponHit() const {
  // Strength is read for each strike, so a changed stat counts from the next one.
  return {.HitSoundId = HitSound,
          .AttackingEntity = &EntityOwner->Host(),
          .DamageAmount = EntityOwner->Stats.Strength.Final()};
}

void FloatingGhostAttack::AttackAreaFloatingReposition() {
  if (!Ghost().AttackArea) return;
  // Copies the sway of the floating child, so that the area moves up and down with it.
  Ghost().AttackArea->Host().SetLocalPosition({glm::vec2(Ghost().FloatingMotion->Host().LocalPosition()), 0});
}

void FloatingGhostAttack::AttackAreaOnStay(ICollisionEmitter&, const Collider2DParam&) {
  // The flag is set only after the other tests have passed. If the player enters while the ghost
  // is transparent, the strike is still to come and falls when the ghost turns solid during the
  // same stay.
  if (Ghost().Status.Dead || !Ghost().IsSolid() || std::exchange(EntityAttacked, true)) return;
  CurrentWeaponAttack();
  // Ends the area's contact for the rest of the ram; OnLerpStop switches it on again.
  if (Ghost().MotionLerper->IsLerping()) Ghost().EnableWeaponAreaCollider(false);
}

void FloatingGhostAttack::OnLerpStart() {
  SetContactDamage(EntityOwner->Stats.Strength.Final());
  // Lets the ram strike a player who was already in the area and had been struck there.
  EntityAttacked = false;
}

void FloatingGhostAttack::OnLerpStop() {
  SetContactDamage(ContactDamageAmount);
  Ghost().EnableWeaponAreaCollider(true);
}

// ---- fading

DESCRIBE(FloatingGhostAnimatorInyector, FIELDS(SpriteRenderer, IsFading))

void FloatingGhostAnimatorInyector::OnAwake() {
  if (!SpriteRenderer) SpriteRenderer = Get<engine::SpriteRenderer>();
}

void FloatingGhostAnimatorInyector::Appear(float time) {
  // A call during a fade is dropped and not queued, so a caller that needs it must ask again
  // afterwards.
  if (!IsFading) Fade(1, time);
}

void FloatingGhostAnimatorInyector::Disappear(float time) {
  if (!IsFading) Fade(0, time);
}

void FloatingGhostAnimatorInyector::Fade(float fadeValue, float time) {
  if (SpriteRenderer->colour.a == fadeValue) return;
  // Marked before the tween is made, so that OnFadeCompleted, which clears the mark, comes after
  // it even for a very short fade.
  OnFadeStart();
  _fade =
      engine::Tween::Alpha(*SpriteRenderer, fadeValue, time,
                           {.ease = fadeEase, .onComplete = {this, &FloatingGhostAnimatorInyector::OnFadeCompleted}});
}

void FloatingGhostAnimatorInyector::OnDisable() {
  if (Host().Destroyed()) return;
  // The running fade must end first, or it would go on changing the alpha against the one below,
  // which makes the ghost transparent with no duration.
  _fade.Kill();
  IsFading = false;
  Fade(0, 0);
}

void FloatingGhostAnimatorInyector::LateTick() {
  const Enemy& owner = BodyAs<Enemy>();
  // Searched for until one is found, and only for an owner that uses a bar.
  if (!_healthBar && owner.UseHealthBar) _healthBar = owner.Host().GetBelow<EnemyHealthBar>();
  if (_healthBar) _healthBar->SetPosition(Position() + glm::vec3(owner.healthOffset, 0));
}

// ---- its sounds

DESCRIBE(FloatingGhostAudio)

void FloatingGhostAudio::StartOnce(engine::EventInstance& instance, const char* key) {
  if (!instance) PlayEvent(instance, key, false);
}

void FloatingGhostAudio::Dissapear() {
  if (IsOnCamera()) PlayOnce(keys.disappear);
}

void FloatingGhostAudio::ChargeAttack() {
  if (!IsOnCamera()) return;
  // Can be called in every frame of a charge: the sound starts once, and its panning is brought up
  // to date each time.
  StartOnce(_chargingEventInstance, keys.charge);
  SetPanning(_chargingEventInstance);
}

void FloatingGhostAudio::PlayShoot() {
  if (IsOnCamera()) PlayEvent(_shootEventInstance, keys.shoot, true);
}

void FloatingGhostAudio::StopFloating() {
  if (_floatingEventInstance) StopEvent(_floatingEventInstance);
}

// Covers all four held events. The charge is cut, while the others end through StopEvent.
void FloatingGhostAudio::Gone() {
  StopFloating();
  StopChargeAttack();
  StopAttack(true);
  StopShoot();
}

// ---- the states of its animation

DESCRIBE(FloatingGhostIdleBehaviour)
DESCRIBE(FloatingGhostHurtBehaviour)
DESCRIBE(FloatingGhostDeathBehaviour)

void FloatingGhostIdleBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) {
  auto& ghost = BodyAs<FloatingGhost>(animator);
  const bool hovers = ghost.Behaviour->IsAppear && !ghost.Behaviour->Asleep && !ghost.IsAttacking;
  // StopFloating is called in each update without hovering; its test for a running event makes the
  // repeats do nothing.
  hovers ? OnHovering(ghost) : ghost.Sounds().StopFloating();
}

void FloatingGhostHurtBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) {
  EnemyHurtBehaviour::OnStateEnter(animator, state);
  BodyAs<FloatingGhost>(animator).Sounds().StopChargeAttack();
  // False cuts the attack sound at once, where the death state lets it fade.
  BodyAs<FloatingGhost>(animator).Sounds().StopAttack(false);
}

void FloatingGhostDeathBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  auto& ghost = BodyAs<FloatingGhost>(animator);
  // Cleared on entry, so that a ghost which dies again after a revival is removed again.
  _destroy = false;
  // Must come before the collider is switched off, because OnLerpStop switches it on.
  ghost.MotionLerper->StopIfLerping();
  ghost.EnableWeaponAreaCollider(false);
  ghost.Sounds().StopFloating();
  ghost.Sounds().StopChargeAttack();
  ghost.Sounds().StopAttack(true);
}

void FloatingGhostDeathBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) {
  constexpr float kGone = 0.95f;
  // Runs once for each death: with updates at 0.93, 0.96 and 0.99 of the clip, Remove is called at
  // 0.96 alone.
  if (state.time >= kGone && !std::exchange(_destroy, true)) Remove(BodyAs<FloatingGhost>(animator));
}
