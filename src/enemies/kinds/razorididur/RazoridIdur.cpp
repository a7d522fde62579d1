/*
 * Gives two floating husks their hits, attacks, animation flags and sounds; one dashes, the other
 * lays mines. Flags set on the animator start and stop the dash and the shooting, and clip events
 * come back through the same animator class, which looks up the melee or ranged component on its
 * owner and calls it. The end of a fade writes IsAppear on the behaviour. A dash that lasts too
 * long is ended by its animation state.
 */
#include "enemies/kinds/razorididur/RazoridIdur.h"

#include <algorithm>

#include "core/PoolManager.h"
#include "enemies/attacks/RangedMine.h"
#include "enemies/kinds/razorididur/RazoridIdurMeleeBehaviour.h"
#include "enemies/kinds/razorididur/RazoridIdurRangedBehaviour.h"
#include "engine/scene/Time.h"

DESCRIBE(RazoridIdur)
DESCRIBE(RazoridIdurMelee)
DESCRIBE(RazoridIdurRanged)
DESCRIBE(RazoridIdurMeleeAttack)
DESCRIBE(RazoridIdurRangedVariantAttack, FIELDS(MinePrefab, LeftShootingPoint, RightShootingPoint))
DESCRIBE(RazoridIdurAnimatorInyector, CALLS(Ramming, ShootAnimationEvent, PlayFiringProjectile))
DESCRIBE(RazoridIdurAnimatorBridge, CALLS(PlayChargeAttack))
DESCRIBE(RazoridIdurAudio)
DESCRIBE(RazoridIdurDeathBehaviour)
DESCRIBE(RazoridIdurDashingBehaviour, FIELDS(MaxDashTime))
DESCRIBE(RazoridIdurRangedIdleToShootBehaviour)
DESCRIBE(RazoridIdurRangedShootToIdleBehaviour)

// ---- their bodies

void RazoridIdur::React(const Hit& hit) { Behaviour->HurtDisplacement(hit.AttackingEntity); }

void RazoridIdur::ShowDeath(const Hit& hit) {
  // The element of the killing hit decides once for both picture and sound, so the two can't
  // disagree.
  const bool cut = hit.DamageElement == DamageElement::Normal;
  static_cast<RazoridIdurAnimatorInyector&>(*AnimatorInyector).Death(cut);
  static_cast<RazoridIdurAudio&>(*Audio).Death(cut);
}

void RazoridIdurRanged::OnUpdate() {
  if (Core::ready) RazoridIdur::OnUpdate();
}

// Works on a copy because the hit is const. Damage of 20 becomes 999, while 1500 stays as it is.
void RazoridIdurRanged::TakeHit(const Hit& hit) {
  constexpr float kLeastDamage = 999;
  Hit deadly = hit;
  deadly.DamageAmount = std::max(hit.DamageAmount, kLeastDamage);
  RazoridIdur::TakeHit(deadly);
}

// ---- their attacks

Hit RazoridIdurMeleeAttack::WeaponHit() const {
  Hit hit = FloatingGhostAttack::WeaponHit();
  // The base class fills in the hit first; these two values then replace its own.
  hit.DamageType = DamageType;
  hit.Force = Force;
  return hit;
}

void RazoridIdurMeleeAttack::OnLerpStart() {
  FloatingGhostAttack::OnLerpStart();
  Ghost().EnableWeaponAreaCollider(true);
}

void RazoridIdurRangedVariantAttack::OnStart() {
  EnemyAttack::OnStart();
  _mines.Claim(MinePrefab, kPooledMines);
}

RangedMine* RazoridIdurRangedVariantAttack::Shoot() {
  const engine::Object& point = EntityOwner->SpriteRenderer->flipX ? *RightShootingPoint : *LeftShootingPoint;
  // The pool size goes along again, since MinePrefab may by now differ from the one claimed in
  // OnStart.
  RangedMine* mine = RangedMine::Lay(MinePrefab, point.Position(), kPooledMines);
  // Lay can return null, and the caller gets that null too. Strength loses its fraction, so 8.9
  // gives 8.
  if (mine) mine->SetDamage(int(EntityOwner->Stats.Strength.Final()));
  return mine;
}

// ---- their animator

void RazoridIdurAnimatorInyector::Appear(float time) {
  // A fade under way is left to finish. OnFadeCompleted has to clear IsFading, or every later
  // Appear would be refused.
  if (IsFading) return;
  Fade(1, time);
  PlayAppear();
}

void RazoridIdurAnimatorInyector::OnFadeCompleted() {
  IsFading = false;
  // One callback serves both directions, so the alpha reached tells which it was: 1 means faded
  // in, 0 faded out.
  SpriteRenderer->colour.a > 0.5f ? OnFadeInCompleted() : OnFadeOutCompleted();
}

void RazoridIdurAnimatorInyector::OnFadeInCompleted() { BehaviourAs<FloatingGhostBehaviour>().IsAppear = true; }
void RazoridIdurAnimatorInyector::OnFadeOutCompleted() { BehaviourAs<FloatingGhostBehaviour>().IsAppear = false; }

// The death state deactivates the husk's body, and from then on these flags are left untouched.
void RazoridIdurAnimatorInyector::SetIfActive(engine::AnimatorId flag, bool value) {
  if (OwnerEntity->Host().Active()) Set(flag, value);
}

void RazoridIdurAnimatorInyector::StopAttack() {
  // DASH belongs to the melee husk, so a call for the ranged one changes nothing.
  if (OwnerEntity->Get<RazoridIdurMelee>()) SetIfActive("DASH", false);
}

void RazoridIdurAnimatorInyector::Death(bool cut) {
  // This is the inherited Death without arguments; CUT is added to it as a variant.
  Death();
  if (cut) Set("CUT", true);
}

void RazoridIdurAnimatorInyector::Ramming() {
  if (auto* melee = OwnerEntity->Get<RazoridIdurMeleeBehaviour>()) melee->Ramming();
}

void RazoridIdurAnimatorInyector::ShootAnimationEvent() {
  if (auto* ranged = OwnerEntity->Get<RazoridIdurRangedBehaviour>()) ranged->Shoot();
}

void RazoridIdurAnimatorInyector::PlayFiringProjectile() {
  if (auto* ranged = OwnerEntity->Get<RazoridIdurRanged>()) ranged->Sounds().PlayShoot();
}

void RazoridIdurDashingBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) {
  time += engine::Time::delta;
  // The limit itself still counts as dashing: with a limit of 2 and frames of 0.5 seconds, the
  // dash ends at 2.5.
  if (time <= MaxDashTime) return;
  static_cast<RazoridIdurAnimatorInyector&>(*Body(animator).AnimatorInyector).StopAttack();
  BehaviourAs<RazoridIdurMeleeBehaviour>(animator).Disappear(1);
  // Without this reset, each further update before the state is left would call Disappear again.
  time = 0;
}

// ---- their sounds

void RazoridIdurAudio::PlayShoot() {
  // Ends the former shot's sound before the next begins, so that they don't overlap.
  if (IsOnCamera()) StopShoot();
  FloatingGhostAudio::PlayShoot();
}

void RazoridIdurAudio::Death(bool cut) {
  // A shot's sound would otherwise run on over the death.
  StopShoot();
  PlayOnce(cut ? CutDeathEventKey : DeathEventKey);
}
