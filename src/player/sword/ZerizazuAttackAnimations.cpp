/*
 * Carries out the events of the player's combat clips, so the clips set the moment of strikes,
 * windows, shots and shakes. Window events let ZerizazuAttack strike by contact, while strike
 * events go through it to the weapon at once, whether a window is open or not. Abilities such as
 * Parry or LungeAttack are reached through _zerizazu and tested first, so an event for one he
 * lacks does nothing. Wounds take another way: OnStart subscribes to the damage area, and
 * OnDamaged answers with a flash or a blink.
 */
#include "player/sword/ZerizazuAttackAnimations.h"

#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "effects/MasterShaderEffects.h"
#include "entities/combat/AttackArea.h"
#include "levels/LevelInitializer.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuAudio.h"
#include "player/ZerizazuDamageArea.h"
#include "player/effects/BodyDust.h"
#include "player/prayers/PrayerUse.h"
#include "player/shots/RangeAttack.h"
#include "player/sword/ActiveRiposte.h"
#include "player/sword/ChargedAttack.h"
#include "player/sword/LungeAttack.h"
#include "player/sword/Parry.h"
#include "player/sword/SwordAnimatorInyector.h"
#include "player/sword/VerticalAttack.h"
#include "player/sword/ZerizazuAttack.h"

// Pairs of names for DescribeClipSounds. They differ in some rows, as in StartParry and
// PlayStartParry, so one can't be derived from the other and both must be written out.
static constexpr ClipSound kSounds[] = {{"PlayBasicAttack1", "PlayBasicAttack1"},
                                        {"PlayBasicAttack2", "PlayBasicAttack2"},
                                        {"PlayAirAttack1", "PlayAirAttack1"},
                                        {"PlayAirAttack2", "PlayAirAttack2"},
                                        {"PlayHeavyAttack", "PlayHeavyAttack"},
                                        {"PlayReleaseChargeAttack", "PlayReleaseChargedAttack"},
                                        {"PlayOverThrow", "PlayOverthrow"},
                                        {"PlayDeath", "PlayDeath"},
                                        {"PlayDeathSpikes", "PlayDeathSpikes"},
                                        {"PlayDeathFall", "PlayDeathFall"},
                                        {"PlaySimpleDamage", "PlaySimpleDamage"},
                                        {"PlayPushBack", "PlayPushBack"},
                                        {"StartParry", "PlayStartParry"},
                                        {"PlayParryHit", "PlayParryHit"},
                                        {"PlayParry", "PlayParryAttack"},
                                        {"PlayRangeAttack", "PlayRangeAttack"},
                                        {"PlayVerticalAttackStart", "PlayVerticalAttackStart"},
                                        {"PlayVerticalAttackFalling", "PlayVerticalAttackFalling"},
                                        {"PlayVerticalAttackLanding", "PlayVerticalAttackLanding"},
                                        {"PlayFinishingComboDown", "PlayFinishingComboDown"},
                                        {"PlayHealingExplosion", "HealingExplosion"},
                                        {"PlayPrayerUse", "ActivatePrayer"},
                                        {"PlayComboHit", "PlayComboHit"},
                                        {"PlayComboHitUp", "PlayComboHitUp"},
                                        {"PlayComboHitDown", "PlayComboHitDown"}};

DESCRIBE(MaterialsPerDamageElement, FIELDS(element, mat))
DESCRIBE(ZerizazuAttackAnimations,
         FIELDS(damageMaterials)
             CALLS(SetSwordSlash, CanLungeAttack, CastActiveRiposte, FinishingUpwardCombo, FinishingDownwardCombo,
                   OpenAttackWindow, CloseAttackWindow, OpenParryWindow, CloseParryWindow, DamageByFall, LevelSleepTime,
                   ComboCameraShake, ChargedAttackCameraShake, RaiseParryDust, PrayerUseAttack,
                   InstanceRangeAttackProjectile, FireChargedAttackProjectile, TriggerParryEffect,
                   PlayLoadingChargeAttack, PlayLoadedChargedAttack) DescribeClipSounds<kSounds>(info);)

void ZerizazuAttackAnimations::Wake() {
  // OnStart and the handlers use _zerizazu without a test, so this object must sit under the
  // player.
  _zerizazu = Host().GetAbove<Zerizazu>(engine::Search::All);
  // The search starts at the player, so it also finds dust that hangs on another branch than this
  // object.
  _parryDust = _zerizazu->Host().GetBelow<ParryDust>(engine::Search::All);
  _spriteEffects = Get<MasterShaderEffects>();
}

void ZerizazuAttackAnimations::OnStart() {
  AttackAnimationsEvents::OnStart();
  if (_zerizazu->DamageArea) _zerizazu->DamageArea->OnDamaged.Add(this, &ZerizazuAttackAnimations::OnDamaged);
}

// ---- the sword

void ZerizazuAttackAnimations::SetSwordSlash(ZerizazuSword::AttackType type) {
  const ZerizazuAttack* attack = _zerizazu->ZerizazuAttack;
  const ZerizazuSword* sword = attack ? attack->Sword() : nullptr;
  if (!sword || !sword->SlashAnimator) return;
  const int level = attack->CurrentLevel();
  // A sword of level 1 gets colour 0 whatever AttackColor says; at level 2 the colour counts.
  const int color = level >= 2 ? SwordAnimatorInyector::GetColorValue(attack->AttackColor) : 0;
  sword->SlashAnimator->SetSlashAnimation({type, level, color});
}

// Goes past the window and the list of struck objects, so a target already struck by contact can
// be hit again within the same stroke.
void ZerizazuAttackAnimations::Strike(DamageType damageType, bool multiplied) {
  if (_zerizazu->ZerizazuAttack) _zerizazu->ZerizazuAttack->CurrentWeaponAttack(damageType, multiplied);
}
void ZerizazuAttackAnimations::CurrentWeaponAttack(DamageType damageType) {
  if (_zerizazu->ZerizazuAttack) _zerizazu->ZerizazuAttack->CurrentWeaponAttack(damageType);
}
// Leaves out the heavy or parry factor; the player's damage multiplier and the chance of a
// critical hit still apply.
void ZerizazuAttackAnimations::CurrentWeaponRawAttack(DamageType damageType) { Strike(damageType, false); }

void ZerizazuAttackAnimations::OpenWindow(bool open) {
  if (_zerizazu->ZerizazuAttack) _zerizazu->ZerizazuAttack->OpenWindow(open);
}
void ZerizazuAttackAnimations::CanLungeAttack(Activation activation) {
  // A value other than True shuts the window.
  if (_zerizazu->LungeAttack) _zerizazu->LungeAttack->OpenWindow(activation == Activation::True);
}
void ZerizazuAttackAnimations::CastActiveRiposte() {
  if (_zerizazu->ActiveRiposte) _zerizazu->ActiveRiposte->Cast();
}
void ZerizazuAttackAnimations::OpenParry(bool open) {
  if (_zerizazu->Parry) _zerizazu->Parry->OpenChance(open);
}
void ZerizazuAttackAnimations::RaiseParryDust() {
  if (_parryDust) _parryDust->TriggerParryDust();
}

void ZerizazuAttackAnimations::PrayerUseAttack() {
  VerticalAttack* shock = _zerizazu->VerticalAttack;
  // In the air, or without the plunge ability, the prayer isn't cast either.
  if (!_zerizazu->Status.IsGrounded || !shock) return;
  // The area has to be on before the strike, which switches it off again. The false below asks for
  // a strike without the explosion.
  shock->EnableVerticalAttackCollider(true);
  shock->TriggerVerticalAttack(false);
  if (_zerizazu->PrayerCast) _zerizazu->PrayerCast->Cast();
}

void ZerizazuAttackAnimations::InstanceRangeAttackProjectile() {
  // An event that arrives after the cast has ended fires nothing.
  if (RangeAttack* shot = _zerizazu->RangeAttack; shot && shot->Casting()) shot->InstanceProjectile();
}

void ZerizazuAttackAnimations::FireChargedAttackProjectile() {
  if (_zerizazu->ChargedAttack) _zerizazu->ChargedAttack->InstantiateProjectile();
}

// A stroke that met no enemy leaves the camera still.
void ZerizazuAttackAnimations::ShakeIfItHit(const char* preset) {
  if (_zerizazu->AttackArea && _zerizazu->AttackArea->IsEnemyHit()) Core::Logic->CameraShakeManager->Shake(preset);
}

// ---- wounds

void ZerizazuAttackAnimations::LevelSleepTime(float sleepTime) {
  if (!currentLevel) return;
  // During a sleep, a further call stores the new time but doesn't start a second sleep.
  currentLevel->sleepTime = sleepTime;
  if (!currentLevel->IsSleeping) currentLevel->SleepTime();
}

// With 100 life and a threshold of 0.5, a fall that costs 40 wounds him and one that costs 50
// kills him, since the comparison is strict. A cost below 1 is ignored.
void ZerizazuAttackAnimations::DamageByFall(float fallingDamage, float killByFallDamageThreshold) {
  if (fallingDamage < 1) return;
  // Naming Entity in the call passes over any override of Damage in Zerizazu.
  if (_zerizazu->CurrentLife() * killByFallDamageThreshold > fallingDamage)
    return _zerizazu->Entity::Damage(fallingDamage);
  // The exchange sets IsSmashed and returns its old value, so a second event doesn't start the
  // death clip again. No life is taken off here.
  if (!std::exchange(_zerizazu->IsSmashed, true)) _zerizazu->Animator->Play("Death Fall");
}

void ZerizazuAttackAnimations::OnDamaged(Zerizazu&, const Hit& hit) {
  constexpr float kSeconds = 0.2f;
  if (!_spriteEffects) return;
  // These two need no entry in damageMaterials, because they flash and return before the lookup.
  if (hit.DamageElement == DamageElement::Normal || hit.DamageElement == DamageElement::Contact)
    return _spriteEffects->TriggerColorFlash();
  // The first entry for the element wins, and an element without an entry shows nothing.
  const auto look = std::ranges::find(damageMaterials, hit.DamageElement, &MaterialsPerDamageElement::element);
  if (look != damageMaterials.end()) _spriteEffects->DamageEffectBlink(0, kSeconds, look->mat);
}
