/*
 * Declares the two ends of her animation: an injector that writes parameters and speed to both
 * animators, and a controller that receives what their clips and states call. The behaviour sets
 * poses through the first and is called back through the second. They meet in the twirl, whose
 * speed is reset when the controller asks the injector to check its flag.
 */
#pragma once
#include "bosses/kinds/rarazod/Rarazod.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "engine/tween/Tween.h"

// Sets every parameter on two animators that play in step: her body, and the fire on her scythe.
class RarazodAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(RarazodAnimatorInyector, EnemyAnimatorInyector)
  static constexpr float VANISH_ANIMATION_DURATION = 1.4f;

  // Authored.
  engine::Ref<engine::Animator> mainAnimator, vfxAnimator;
  engine::Ref<engine::SpriteRenderer> vfxSprite;  // if empty, the one below vfxAnimator
  float minSpeed = 0.5f, maxSpeed = 2;            // of a twirl

  bool resetAnimationSpeedFlag = false;  // the speed returns to 1 when the twirl's state is left

  // Slash and rising are held values like the others, so each stays set until its Stop call or
  // ResetAll.
  void PlaySlashAttack() { SetBoth(T_Slash, true); }
  void StopSlashAttack() { SetBoth(T_Slash, false); }
  void PlayRisingSlash() { SetBoth(T_Rising, true); }
  void StopRisingSlash() { SetBoth(T_Rising, false); }
  void SetAttackAnticipation(bool hold) { SetBoth(B_Hold, hold); }
  void SetCasting(bool active) { SetBoth(B_Cast, active); }
  void SetHidden(bool hidden) { SetBoth(B_Hide, hidden); }
  void SetFadeSlash(bool fade) { SetBoth(B_Fade, fade); }
  void SetTwirl(bool twirl);
  void PlayDeath();
  void StopDeath() { SetBoth(B_Death, false); }
  void ResetAll();
  void SetFireScythe(bool on);
  bool IsScytheOnFire() const { return fireScythe; }
  static float GetVanishAnimationDuration() { return VANISH_ANIMATION_DURATION; }

  // Both animators get the same speed, or the fire would drift away from the scythe.
  // GetAnimatorSpeed can therefore read just one of them.
  void SetAnimatorSpeed(float s) { mainAnimator->speed = vfxAnimator->speed = s; }
  float GetAnimatorSpeed() const { return mainAnimator->speed; }
  void Accelerate(float seconds) { EaseTwirl(maxSpeed, seconds); }
  void Decelerate(float seconds) { EaseTwirl(minSpeed, seconds); }
  void ResetAnimationSpeed();
  void CheckFlagAnimationSpeed();

 private:
  // These strings must match the parameters of both animators.
  static constexpr engine::AnimatorId T_Slash = "SLASH", T_Rising = "RISING", B_Death = "DEATH", B_Hold = "HOLD",
                                      B_Twirl = "TWIRL", B_Hide = "HIDING", B_Cast = "CASTING", B_Fade = "FADE_SLASH";

  void SetBoth(engine::AnimatorId parameter, bool value);
  void EaseTwirl(float speed, float duration);

  // Remembers the last SetFireScythe, which RarazodAudio reads to choose between the burning and
  // the plain sounds.
  bool fireScythe = false;
  // The one easing of the speed; a new one or a reset kills it first.
  engine::Tween easeTween;
};

// On each of her animators: passes the calls of clips and states on, if it listens.
class RarazodAnimationEventsController : public engine::Component {
  COMPONENT(RarazodAnimationEventsController, engine::Component)
  // Authored.
  engine::Ref<RarazodBehaviour> rarazodBehaviour;
  // To be set on one of the two animators' controllers, or calls made by both would arrive twice.
  bool listenEvents = false;

  void Animation_OnMeleeAttackStarts();
  void Animation_OnMeleeAttackFinished();
  void Animation_SetWeapon(RARAZOD_WEAPONS weaponToUse);
  void Animation_FlipCollider();
  void Animation_CheckFlagAndResetSpeed();
  void Animation_PlayOneShot(const std::string& eventId);
  void Animation_PlayAudio(const std::string& eventId);
  void Animation_PlayRisingScytheSlashAudio();
  void Animation_PlayRisingScytheAnticipationLoopAudio();
  void Animation_StopAudio(const std::string& eventId);
  void Animation_StopAllAudios();
  void Animation_SpawnOrb();
  void DoActivateCollisions(bool act);

 private:
  RarazodAudio& Audio() const;
};
