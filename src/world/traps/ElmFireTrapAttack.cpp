/*
 * Turns contacts with the flame and with the lightning into hits. Both components build their Hit
 * in Wake and subscribe to an attack area: the flame strikes once on entry, while the beam is
 * asked again as long as something stays inside, and lets a hit through only when its window is
 * open and its cooldown allows it.
 */
#include "world/traps/ElmFireTrapAttack.h"

#include "engine/scene/Time.h"
#include "projectiles/TileableBeamLauncher.h"

DESCRIBE(ElmFireTrapAttack,
         FIELDS(damage, hitSound, damageType, damageElement, force, unavoidable, unparryable, unblockable))

void ElmFireTrapAttack::Wake() {
  ProximityHitAttack = BuildHit(&Host(), damage);
  AttackArea = Host().GetBelow<CircleAttackArea>();
  if (AttackArea) AttackArea->OnEnter.Add(this, &ElmFireTrapAttack::OnEnterAttackArea);
}

void ElmFireTrapAttack::OnEnterAttackArea(ICollisionEmitter&, const Collider2DParam& e) {
  // The collider may sit on an object below the one that takes the damage.
  if (auto* damageable = e.Collider2DArg->Host().GetAbove<IDamageable>()) ProximityAttack(*damageable);
}

// ---- BeamAttack

DESCRIBE(BeamAttack,
         FIELDS(BeamLauncher, damage, UseAttackCooldown, TimeBetweenTicks, hitSound, damageType, damageElement, force,
                unavoidable, unparryable, unblockable) CALLS(OpenAttackWindow, CloseAttackWindow))

void BeamAttack::Wake() {
  lightningHit = BuildHit(&Host(), damage);
  if (auto* area = Get<AttackArea>()) area->OnStay.Add(this, &BeamAttack::AttackAreaOnStay);
  if (!BeamLauncher) engine::Error("The Beam launcher member is not set!");
}

// The pool may hand it out again in the middle of a strike.
void BeamAttack::OnEnable() {
  isAttackWindowOpen = false;
  currentAttackCd = 0;
  if (BeamLauncher) SetColliderWidth(BeamLauncher->maxRange);
}

void BeamAttack::SetColliderWidth(float width) {
  if (auto* box = Get<engine::BoxCollider>()) box->SetSize({width, box->Size().y});
}

void BeamAttack::Tick() {
  // The cooldown pauses while the window is closed.
  if (isAttackWindowOpen && UseAttackCooldown && currentAttackCd > 0) currentAttackCd -= engine::Time::delta;
}

void BeamAttack::AttackAreaOnStay(ICollisionEmitter&, const Collider2DParam& e) {
  if (auto* damageable = e.Collider2DArg->Host().GetAbove<IDamageable>()) Attack(*damageable);
}

// One cooldown serves the whole beam, whoever was hit. After a hit with 0.3, frames of 0.2 s leave
// 0.1 and then -0.1, so the next hit can land after the second frame.
void BeamAttack::Attack(IDamageable& damageable) {
  if (!isAttackWindowOpen || (UseAttackCooldown && currentAttackCd > 0)) return;
  currentAttackCd = TimeBetweenTicks;
  damageable.Damage(lightningHit);
}
