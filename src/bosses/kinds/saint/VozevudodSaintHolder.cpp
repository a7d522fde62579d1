/*
 * Breaks the saint's holders hit by hit and reports when enough are gone. A holder that runs out
 * of hits leaves the body, starts its crumbling clip and fires a static event; the manager counts
 * these, and at holdersToFall it switches all holders off and fires OnBossCollapse.
 * SetDefaultLocalPositions and HealHolders together undo a collapse, the one restoring place and
 * collider, the other the hits.
 */
#include "bosses/kinds/saint/VozevudodSaintHolder.h"

#include "audio/FMODAudioManager.h"
#include "effects/MasterShaderEffects.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"

DESCRIBE(VozevudodSaintHolder, FIELDS(Id, MaxLife, DamageSoundId, DownFallSoundId) CALLS(OnDisappear))
DESCRIBE(BsHolderManager, FIELDS(Holders, holdersToFall))

Core::SimpleEvent VozevudodSaintHolder::OnHolderCollapse;

void VozevudodSaintHolder::Begin() {
  Animator = Get<engine::Animator>();
  SpriteRenderer = Get<engine::SpriteRenderer>();
  DamageEffect = Get<MasterShaderEffects>();
  DamageArea = Get<engine::BoxCollider>();
  Animator->Set("ID", Id);
  _defaultParent = Host().Parent();
  _defaultLocalPosition = Host().LocalPosition();
  Heal();
}

void VozevudodSaintHolder::Damage(Hit) {
  DamageEffect->DamageEffectBlink(0, 0.1f);
  --_currentLife;
  Core::Audio->PlaySfx(DamageSoundId);
  // The collider stays on until the clip calls OnDisappear, so hits can still land on a broken
  // holder; IsCollapsed keeps it from being counted twice.
  if (_currentLife >= 1 || IsCollapsed) return;
  IsCollapsed = true;
  GetDown();
  Animator->SetTrigger("DISAPPEAR");
  Core::Audio->PlaySfx(DownFallSoundId);
}

void VozevudodSaintHolder::GetDown() {
  engine::Object* top = Host().Parent();
  while (top->Parent()) top = top->Parent();
  // Under the topmost object it no longer follows the body down.
  Host().SetParent(top);
  OnHolderCollapse();
}

void VozevudodSaintHolder::OnDisappear() {
  SpriteRenderer->SetEnabled(false);
  EnableDamageArea(false);
}

void VozevudodSaintHolder::EnableDamageArea(bool enable) { DamageArea->SetEnabled(enable); }

void VozevudodSaintHolder::SetDefaultLocalPosition() {
  // The stored position is local to this parent, so the parent must be back first.
  Host().SetParent(_defaultParent);
  Host().SetLocalPosition({_defaultLocalPosition, 0});
  IsCollapsed = false;
  SpriteRenderer->SetEnabled(true);
  EnableDamageArea(true);
}

// ---- all of them

void BsHolderManager::OnHolderCollapse() {
  if (++CollapsedHoldersAmount < holdersToFall) return;
  CollapsedHoldersAmount = 0;
  EnableHoldersDamageArea(false);
  OnBossCollapse();
}

void BsHolderManager::EnableHoldersDamageArea(bool enable) {
  // A broken holder stays off even when the others are switched on.
  for (const auto& holder : Holders) holder->EnableDamageArea(enable && !holder->IsCollapsed);
}

void BsHolderManager::SetDefaultLocalPositions() {
  for (const auto& holder : Holders) holder->SetDefaultLocalPosition();
}

void BsHolderManager::HealHolders() {
  for (const auto& holder : Holders) holder->Heal();
}
