/*
 * Lets a character who doesn't fight be hit, killed and heard. NPC::Damage passes a hit to the
 * hurt box, which hands the amount to the owner and plays the hurt animation; the NPC then raises
 * SAttacked and kills himself if he was left dead. The hurt box listens to the owner's OnDeath for
 * the death animation and for switching off its collider. The sound component works apart from
 * both.
 */
#include "story/NPC.h"

#include "audio/FMODAudioManager.h"

DESCRIBE(NpcDamage, CALLS(PlayHurtAnim, PlayDeathAnim))
DESCRIBE(NPC, FIELDS(CanTakeDamage))
DESCRIBE(NPCAudio, FIELDS(stopOnDisable) CALLS(PlayEvent, PlayEventOneShot, StopEvent))

Core::ObjectEvent NPC::SCreated;
Core::SimpleEvent NPC::SAttacked;

void NPC::OnAwake() {
  DamageArea = Host().GetBelow<NpcDamage>();
  SCreated(&Host());
}

void NPC::OnStart() {
  Status.CastShadow = Status.IsGrounded = true;
  // Read for the layer only here: if CanTakeDamage is set later, Damage obeys it, but the hurt box
  // stays on this layer.
  if (!CanTakeDamage && DamageArea)
    DamageArea->Host().SetLayer(engine::Layers::Find("Default"));  // attacks don't search that layer
}

void NPC::OnUpdate() { Status.IsVisibleOnCamera = IsVisibleFrom(SpriteRenderer); }

void NPC::Damage(Hit hit) {
  if (!DamageArea || !CanTakeDamage) return;
  DamageArea->TakeDamage(std::move(hit));
  SAttacked();
  if (Status.Dead) Kill();
}

// ---- the hurt box

void NpcDamage::OnStart() {
  if (OwnerEntity) OwnerEntity->OnDeath.Add(this, &NpcDamage::OnOwnerDeath);
}

void NpcDamage::TakeDamage(Hit hit, bool force) {
  DamageArea::TakeDamage(hit, force);
  OwnerEntity->Damage(hit.DamageAmount, hit.HitSoundId.Text());
  // Asked after the damage is done, so a killing hit doesn't start "Hurt".
  if (!OwnerEntity->Status.Dead) PlayHurtAnim();
}

void NpcDamage::PlayHurtAnim() {
  engine::Animator* animator = OwnerEntity->Animator;
  // A further hit during "Hurt" lets the animation run on instead of starting it again.
  if (animator && !animator->IsName("Hurt")) animator->Play("Hurt");
}

void NpcDamage::OnOwnerDeath() {
  PlayDeathAnim();
  if (damageAreaCollider) damageAreaCollider->SetEnabled(false);
}

void NpcDamage::PlayDeathAnim() {
  if (ContainsParam("DEATH")) OwnerEntity->Animator->SetTrigger("DEATH");
}

bool NpcDamage::ContainsParam(const std::string& name) const {
  return OwnerEntity->Animator && OwnerEntity->Animator->HasParameter(name);
}

// ---- sounds

void NPCAudio::PlayEvent(const std::string& eventKey) {
  // There is one handle, so the old sound is stopped before the handle is used for the new one.
  StopEvent();
  Core::Audio->PlayEventNoCatalog(eventInstance, eventKey, Position());
}

void NPCAudio::PlayEventOneShot(const std::string& eventKey) { Core::Audio->PlayOneShot(eventKey, Position()); }

void NPCAudio::StopEvent() { FMODAudioManager::StopEvent(eventInstance); }

void NPCAudio::OnDisable() {
  if (stopOnDisable) StopEvent();
}
