#pragma once
#include <vector>

#include "bosses/kinds/veduzorude/VeduzorudeNames.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"

class MasterShaderEffects;

// Drives the boss's two animators, which run the same graph and clips in step: one shows the body in the colour of the
// fight, the other the weapon in its hands.
class VeduzorudeAnimatorInyector : public engine::Component {
  COMPONENT(VeduzorudeAnimatorInyector, engine::Component)
  using VEDUZORUDE_WEAPON = ::VEDUZORUDE_WEAPON;
  using VEDUZORUDE_COLOR = ::VEDUZORUDE_COLOR;
  struct VeduzorudeBodyAnimators {
    RECORD(VeduzorudeBodyAnimators)
    VEDUZORUDE_COLOR color{};
    engine::Ref<engine::Figure> animatorController;  // the figure that the animator poses
    engine::Colour tintColor = engine::Colour::Clear();
    engine::Ref<engine::Material> beamMaterial;
  };
  struct VeduzorudeWeaponAnimators {
    RECORD(VeduzorudeWeaponAnimators)
    VEDUZORUDE_WEAPON weapon{};
    engine::Ref<engine::Figure> animatorController;
    engine::Ref<engine::Material> recolorMaterial;  // of the energy charge
  };

  static constexpr engine::AnimatorId TRIGGER_CHARGE_ANTICIPATION = "CHARGE_ANTICIPATION", TRIGGER_HURT = "HURT",
                                      TRIGGER_BLINKSHOT = "BLINKSHOT", TRIGGER_SUMMON_WEAPON = "SUMMON_WEAPON",
                                      TRIGGER_MELEE_ATTACK = "MELEE_ATTACK", TRIGGER_STOMP_ATTACK = "STOMP_ATTACK",
                                      TRIGGER_DO_STOMP_DAMAGE = "DO_STOMP_DAMAGE";

  // Authored.
  engine::Ref<engine::Animator> bodyAnimator, weaponAnimator, energyChargeAnimator;
  std::vector<VeduzorudeBodyAnimators> bodyAnimatorsByType;
  std::vector<VeduzorudeWeaponAnimators> weaponAnimatorsByType;
  engine::Ref<engine::Object> rotationParent;  // of both, in the middle of the body
  engine::Ref<MasterShaderEffects> shaderEffects, shaderEffectsWeapon;

  engine::Ref<engine::SpriteRenderer> bodySpr, wpnSpr;
  VEDUZORUDE_COLOR currentColor{};
  VEDUZORUDE_WEAPON currentWeapon{};  // the one that is drawn
  engine::Colour veduzorudeColor;

  // ---- parameters of both animators
  void SetDualBool(engine::AnimatorId name, bool value) { SetOnBoth(name, value); }
  void SetDualTrigger(engine::AnimatorId name) { SetOnBoth(name, true); }
  void ResetDualTrigger(engine::AnimatorId name) { SetOnBoth(name, false); }
  void SetVelocity(glm::vec2 v);
  void PlayHurt() { SetDualTrigger(TRIGGER_HURT); }
  void PlayBlinkshot() { SetDualTrigger(TRIGGER_BLINKSHOT); }
  void PlaySummonWeapon() { SetDualTrigger(TRIGGER_SUMMON_WEAPON); }
  void PlayMeleeAttack() { SetDualTrigger(TRIGGER_MELEE_ATTACK); }
  void PlayStompAttack(bool doStompDamage);
  void ClearStompAttackTrigger() { ResetDualTrigger(TRIGGER_STOMP_ATTACK); }
  void PlayChargeAnticipation(bool isHorizontalCharge);
  void SetHorizontalCharge(bool v) { SetDualBool("HORIZONTAL_CHARGE", v); }
  void SetCharge(bool v);
  void SetRecharging(bool active) { SetDualBool("RECHARGE", active); }
  void SetMeleeAnticipation(bool v) { SetDualBool("MELEE_ANTICIPATION", v); }
  void SetLunge(bool v) { SetDualBool("LUNGE_LOOP", v); }
  void SetBlink(bool value) { SetDualBool("BLINK", value); }
  void SetStuck(bool active) { SetDualBool("STUCK_WEAPON", active); }
  void SetTired(bool active) { SetDualBool("TIRED", active); }
  void SetShockwaveAnticipation(bool v) { SetDualBool("SHOCKWAVE_ANTICIPATION", v); }
  void SetBow(bool value) { SetDualBool("BOW_LOOP", value); }
  void SetMeleeHold(bool value) { SetDualBool("MELEE_HOLD_LOOP", value); }
  void Parry() { SetDualTrigger("PARRY"); }
  void PlayDeath() { SetDualTrigger("DEATH"); }
  void SetEnergyCharge(bool active) { energyChargeAnimator->Set("ACTIVE", active); }
  void ClearAllTriggers();
  // Leaves tired, bow, stuck, melee hold, horizontal charge and shockwave anticipation to the action that set them.
  void ClearAll(bool includeTriggers);

  // ---- states
  void PlayTurnAround(bool instant);  // the boss faces the other way when that state is left
  bool IsTurning() const { return bodyAnimator->IsName(kTurn); }
  bool IsOut() const { return bodyAnimator->IsName("OUT"); }

  // ---- looks
  void SetVeduzorudeColor(VEDUZORUDE_COLOR color);
  engine::Material* GetCurrentBeamMaterial() const { return CurrentBody().beamMaterial; }
  void SetVeduzorudeWeapon(VEDUZORUDE_WEAPON weapon);
  VEDUZORUDE_WEAPON GetWeapon() const { return currentWeapon; }
  void SetWeaponVisible(bool visible) { wpnSpr->SetEnabled(visible); }
  void ShowSprites(bool show);
  void ActivateIntroColor() { Tint(true); }
  void DeactivateIntroColor() { Tint(false); }
  void SetParticlesColor(const engine::Colour&) {}

  // ---- facing and aiming; angles are degrees from 0 to 360
  void Flip(bool flip) { bodySpr->flipX = wpnSpr->flipX = flip; }
  void FlipSpriteWithAngle(float angle);
  void SetSpriteRotation(float angle, float bowAngleDifference);
  glm::vec2 GetCurrentUp() const;
  void ClearRotationAndFlip();

 protected:
  void Wake() override;

 private:
  static constexpr engine::AnimatorId kTurn = "TURN AROUND";
  static bool AimsLeft(float angle) { return angle > 90 && angle < 270; }

  void SetOnBoth(engine::AnimatorId name, double value);
  const VeduzorudeBodyAnimators& CurrentBody() const;
  void Tint(bool on);
  void FlipVertically(bool flip);
};
