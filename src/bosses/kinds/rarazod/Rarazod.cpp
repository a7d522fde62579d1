#include "bosses/kinds/rarazod/Rarazod.h"

#include "bosses/kinds/rarazod/RarazodBehaviour.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/physics/Collider.h"

DESCRIBE(Rarazod, FIELDS(spriteRendererVfx))
DESCRIBE(RarazodWeapon)
DESCRIBE(RarazodMeleeAttack, FIELDS(unavoidable, forceGuardSlideDirection, damage))

Rarazod::Rarazod() {
  blinkSeconds = 0.07f;
  freezeTimeScale = 0.05f;
  freezeSeconds = 4;
}

void Rarazod::OnAwake() {
  BossBody::OnAwake();
  Behaviour = Get<RarazodBehaviour>();
  AnimatorInyector = Host().GetBelow<RarazodAnimatorInyector>();
  Audio = Get<RarazodAudio>();
  spriteRenderer = SpriteRenderer;
}

void Rarazod::SetOrientation(EntityOrientation orientation, bool allowFlipRenderer, bool searchForRenderer) {
  BossBody::SetOrientation(orientation, allowFlipRenderer, searchForRenderer);
  if (allowFlipRenderer) spriteRendererVfx->flipX = orientation == EntityOrientation::Left;
}

bool Rarazod::IsCurrentlyDamageable() const { return DamageArea->DamageAreaCollider()->Enabled(); }

float Rarazod::GetHpPercentage() const { return Behaviour->LifeFraction(); }

void Rarazod::React(const Hit& hit) { Behaviour->Damage(hit); }

// ---- the scythe

void RarazodMeleeAttack::OnAwake() {
  CreateHit();
  CurrentEnemyWeapon = Host().GetBelow<RarazodWeapon>();
}

void RarazodMeleeAttack::OnStart() {
  EnemyAttack::OnStart();
  AttackArea& area = *CurrentEnemyWeapon->AttackAreas.at(0);
  area.OnEnter.Add(this, &RarazodMeleeAttack::OnEnterOrStayAttackArea);
  area.OnStay.Add(this, &RarazodMeleeAttack::OnEnterOrStayAttackArea);
}

void RarazodMeleeAttack::OnEnterOrStayAttackArea(ICollisionEmitter&, const Collider2DParam&) {
  if (dealsDamage) CurrentWeaponAttack();
}

void RarazodMeleeAttack::CreateHit() {
  WeaponHit = WeaponHitFields().BuildHit(&EntityOwner->Host(), damage);
  WeaponHit.Unnavoidable = unavoidable;
  WeaponHit.ForceGuardSlideDirection = forceGuardSlideDirection;
  WeaponHit.OnGuardCallback = {this, &RarazodMeleeAttack::OnGuardCallback};
}

void RarazodMeleeAttack::SetDamage(int amount) {
  if (amount < 0) return;
  damage = float(amount);
  CreateHit();
}
