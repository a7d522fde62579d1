/*
 * Keeps the body and weapon sprites in step by sending the same parameters, turn states, flips and
 * tints to both. Triggers and flags alike travel through SetOnBoth as numbers, while colour and
 * weapon pick figures from the authored lists. Wake caches the two sprite renderers, so the
 * methods for looks and aiming need it to have run. Aiming is split into a mirroring of the
 * sprites and a turn of their shared parent, and ClearRotationAndFlip undoes both.
 */
#include "bosses/kinds/veduzorude/VeduzorudeAnimatorInyector.h"

#include <algorithm>

#include "effects/MasterShaderEffects.h"

DESCRIBE(VeduzorudeAnimatorInyector::VeduzorudeBodyAnimators,
         FIELDS(color, animatorController, tintColor, beamMaterial))
DESCRIBE(VeduzorudeAnimatorInyector::VeduzorudeWeaponAnimators, FIELDS(weapon, animatorController, recolorMaterial))
DESCRIBE(VeduzorudeAnimatorInyector, FIELDS(bodyAnimator, weaponAnimator, energyChargeAnimator, bodyAnimatorsByType,
                                            weaponAnimatorsByType, rotationParent, shaderEffects, shaderEffectsWeapon))

void VeduzorudeAnimatorInyector::Wake() {
  bodySpr = bodyAnimator->Get<engine::SpriteRenderer>();
  wpnSpr = weaponAnimator->Get<engine::SpriteRenderer>();
}

// ---- parameters

void VeduzorudeAnimatorInyector::SetOnBoth(engine::AnimatorId name, double value) {
  bodyAnimator->Set(name, value);
  weaponAnimator->Set(name, value);
}

void VeduzorudeAnimatorInyector::SetVelocity(glm::vec2 v) {
  SetOnBoth("xVelocity", v.x);
  SetOnBoth("yVelocity", v.y);
}

void VeduzorudeAnimatorInyector::PlayStompAttack(bool doStompDamage) {
  SetDualTrigger(TRIGGER_STOMP_ATTACK);
  // Written on each stomp, false included, so that the choice made for an earlier stomp cannot
  // carry over.
  SetDualBool(TRIGGER_DO_STOMP_DAMAGE, doStompDamage);
}

void VeduzorudeAnimatorInyector::PlayChargeAnticipation(bool isHorizontalCharge) {
  SetDualTrigger(TRIGGER_CHARGE_ANTICIPATION);
  SetHorizontalCharge(isHorizontalCharge);
}

void VeduzorudeAnimatorInyector::SetCharge(bool v) {
  // An anticipation still waiting to be taken up is withdrawn whether the loop starts or stops, or
  // it could fire later and wind the boss up again.
  ResetDualTrigger(TRIGGER_CHARGE_ANTICIPATION);
  SetDualBool("CHARGE_LOOP", v);
}

void VeduzorudeAnimatorInyector::ClearAllTriggers() {
  // PARRY and DEATH are not in this list, so a pending one survives. DO_STOMP_DAMAGE is left out
  // too, since it is used as a flag despite its name.
  for (const engine::AnimatorId trigger : {TRIGGER_HURT, TRIGGER_CHARGE_ANTICIPATION, TRIGGER_BLINKSHOT,
                                           TRIGGER_MELEE_ATTACK, TRIGGER_STOMP_ATTACK, TRIGGER_SUMMON_WEAPON})
    ResetDualTrigger(trigger);
}

void VeduzorudeAnimatorInyector::ClearAll(bool includeTriggers) {
  if (includeTriggers) ClearAllTriggers();
  SetRecharging(false);
  SetMeleeAnticipation(false);
  SetLunge(false);
  SetBlink(false);
  // This also resets the charge anticipation trigger, even when includeTriggers is false.
  SetCharge(false);
}

// A turn that is under way is not begun again: leaving it twice would face the boss the old way.
void VeduzorudeAnimatorInyector::PlayTurnAround(bool instant) {
  // An instant turn still passes through the state, entered at 96 percent, because it is leaving
  // the state that turns the boss.
  constexpr float kAlmostOver = 0.96f;
  // Read once, before the loop: IsTurning asks the body animator, which is played first, so asking
  // again for the weapon could give a different answer and leave the two out of step.
  const bool turning = IsTurning();
  for (const engine::Ref<engine::Animator>& animator : {bodyAnimator, weaponAnimator}) {
    if (!turning)
      animator->Play(kTurn, instant ? kAlmostOver : 0);
    else if (instant)
      animator->Skip(kAlmostOver);
  }
}

// ---- looks

auto VeduzorudeAnimatorInyector::CurrentBody() const -> const VeduzorudeBodyAnimators& {
  // Static, so that the returned reference stays valid. A colour without an entry gets no figure,
  // a clear tint and no beam material.
  static const VeduzorudeBodyAnimators none;
  const auto entry = std::ranges::find(bodyAnimatorsByType, currentColor, &VeduzorudeBodyAnimators::color);
  return entry == bodyAnimatorsByType.end() ? none : *entry;
}

void VeduzorudeAnimatorInyector::SetVeduzorudeColor(VEDUZORUDE_COLOR color) {
  // Must come first, because CurrentBody looks up currentColor.
  currentColor = color;
  bodySpr->figure = CurrentBody().animatorController;
  veduzorudeColor = CurrentBody().tintColor;
}

void VeduzorudeAnimatorInyector::SetVeduzorudeWeapon(VEDUZORUDE_WEAPON weapon) {
  currentWeapon = weapon;
  const auto found = std::ranges::find(weaponAnimatorsByType, weapon, &VeduzorudeWeaponAnimators::weapon);
  // A copy, so that a weapon without an entry can fall back on a default record, which clears the
  // figure and the recolour material.
  const VeduzorudeWeaponAnimators entry = found == weaponAnimatorsByType.end() ? VeduzorudeWeaponAnimators() : *found;
  wpnSpr->figure = entry.animatorController;
  energyChargeAnimator->Host().NeedBelow<engine::SpriteRenderer>().SetMaterial(entry.recolorMaterial);
}

void VeduzorudeAnimatorInyector::ShowSprites(bool show) {
  bodySpr->SetEnabled(show);
  wpnSpr->SetEnabled(show);
}

void VeduzorudeAnimatorInyector::Tint(bool on) {
  // Uses the colour that SetVeduzorudeColor stored last, so that call has to come before the tint.
  shaderEffects->SetColorTint(veduzorudeColor, 1, on);
  shaderEffectsWeapon->SetColorTint(veduzorudeColor, 1, on);
}

// ---- aiming

// Turned past the vertical, the figure is mirrored about the middle of its body, so that it stays upright.
void VeduzorudeAnimatorInyector::FlipVertically(bool flip) {
  constexpr float kMiddle = 1.5f;  // units above its feet
  for (const engine::Ref<engine::SpriteRenderer>& sprite : {bodySpr, wpnSpr}) {
    sprite->flipY = flip;
    // The rotation parent sits at the middle of the body. Upright, the feet are at -1.5 and the
    // middle at -1.5 + 1.5 = 0; mirrored, the feet are at 1.5 and the middle at 1.5 - 1.5 = 0, so
    // the pivot does not shift.
    sprite->Host().SetLocalPosition({0, flip ? kMiddle : -kMiddle, 0});
  }
}

void VeduzorudeAnimatorInyector::FlipSpriteWithAngle(float angle) {
  // The aim is shown by rotation and vertical mirroring alone; a horizontal flip left over from
  // walking about would point the figure backwards.
  Flip(false);
  engine::Note("ANGLE: " + std::to_string(angle));
  engine::Note(AimsLeft(angle) ? "FLIP Y" : "NO FLIP Y");
  FlipVertically(AimsLeft(angle));
}

void VeduzorudeAnimatorInyector::SetSpriteRotation(float angle, float bowAngleDifference) {
  // The bow's offset changes sign with the mirroring. With an offset of 10, an aim of 30 becomes
  // 40 and its mirror image 150 becomes 140. Exactly 90 and 270 count as not left.
  rotationParent->SetLocalTurn(AimsLeft(angle) ? angle - bowAngleDifference : angle + bowAngleDifference);
}

glm::vec2 VeduzorudeAnimatorInyector::GetCurrentUp() const {
  // Mirroring reverses the drawn figure but not its object, so the object's up is negated to match
  // what is seen.
  return bodySpr->Host().Up() * (bodySpr->flipY ? -1.f : 1.f);
}

void VeduzorudeAnimatorInyector::ClearRotationAndFlip() {
  FlipVertically(false);
  SetSpriteRotation(0, 0);
}
