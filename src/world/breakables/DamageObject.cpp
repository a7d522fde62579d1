/*
 * Hurts what enters the trigger and can be cut down itself. ContactEnter passes the hit that Wake
 * prepared to a damageable below the other object's root. TakeDamage works the other way: it
 * lowers ObjectLife, and at zero starts the end animation and turns the collider off, while the
 * object itself stays active so that the animation can be seen.
 */
#include "world/breakables/DamageObject.h"

#include "audio/FMODAudioManager.h"
#include "effects/ColorFlash.h"
#include "engine/physics/Collider.h"
#include "screen/ScreenFreezeManager.h"

DESCRIBE(DamageObject, FIELDS(ObjectLife, DamageAmount, HitSoundFx, DamageSoundFx, DestroySoundFx, AffectedEntities)
                           CALLS(DisableDamageObject))
DESCRIBE(BushDamageObject, CALLS(Destroy))
DESCRIBE(DestroyDamageObjectBehaviour)

void DamageObject::Wake() {
  // Built once, so a later change of HitSoundFx or DamageAmount does not reach ObjectHit.
  ObjectHit = {
      .HitSoundId = HitSoundFx, .AttackingEntity = &Host(), .Unnavoidable = true, .DamageAmount = DamageAmount};
  SpriteRenderer = Get<engine::SpriteRenderer>();
  Animator = Get<engine::Animator>();
  OnAwake();
}

void DamageObject::ContactEnter(engine::Collider& other) {
  if (!AffectedEntities.Has(other.Host().Layer())) return;
  // The collider may sit on a child while the IDamageable is elsewhere in the same hierarchy, so
  // the search starts from the top.
  const engine::Object* root = &other.Host();
  while (root->Parent()) root = root->Parent();
  if (auto* damageable = root->GetBelow<IDamageable>()) Attack(*damageable);
}

void DamageObject::TakeDamage(const Hit& hit) {
  constexpr float kTimeScale = 0.1f, kFreezeSeconds = 0.1f;
  if (IsDestroyed) return;
  ObjectLife -= hit.DamageAmount;
  ScreenFreezeManager::SlowTime(kTimeScale, kFreezeSeconds);
  Core::Audio->PlaySfx(DamageSoundFx);
  if (ObjectLife > 0) return;
  IsDestroyed = true;
  SetDestroyAnimation();
  if (auto* collider = Get<engine::Collider>()) collider->SetEnabled(false);
  Core::Audio->PlaySfx(DestroySoundFx);
}

void DamageObject::SetDestroyAnimation() {
  if (Animator) Animator->SetTrigger("DESTROY");
}

void BushDamageObject::OnAwake() { ColorFlash = Host().GetBelow<::ColorFlash>(); }

void BushDamageObject::Damage(Hit hit) {
  TakeDamage(hit);
  if (ColorFlash) ColorFlash->TriggerColorFlash();
}
