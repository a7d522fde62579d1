/*
 * Gives the giant's body its damage entry point and the signals of its three faces. Each face's
 * method passes its own eyes and voice to one shared sequence, which plays the voice and fades the
 * eyes in and out. The calls return at once, so an attack that should follow the light has to do
 * its own waiting.
 */
#include "bosses/kinds/vododizuv/VodoDizuv.h"

#include "audio/FMODAudioManager.h"
#include "bosses/kinds/vododizuv/VodoDizuvBehaviour.h"
#include "engine/tween/Tween.h"

DESCRIBE(VodoDizuv, FIELDS(LeftHWEyes, MiddleHWEyes, RightHWEyes, leftVoice, middleVoice, rightVoice)
                        CALLS(GetHpPercentage, DamageByZuvoveze, ActivateLeftHWEyes, ActivateMiddleHWEyes,
                              ActivateRightHWEyes, LightRightHWEyes))

VodoDizuv::VodoDizuv() { blinkSeconds = kBlinkSeconds; }

void VodoDizuv::OnAwake() {
  BossBody::OnAwake();
  Behaviour = Get<VodoDizuvBehaviour>();
}

void VodoDizuv::DamageByZuvoveze() { Damage(Hit{.DamageAmount = kZuvovezeDamage}); }

void VodoDizuv::ActivateLeftHWEyes(float activationTime, float activatedTime, float deactivationTime) {
  StartEyesActivationSequence(*LeftHWEyes, leftVoice, activationTime, activatedTime, deactivationTime);
}

void VodoDizuv::ActivateMiddleHWEyes(float activationTime, float activatedTime, float deactivationTime) {
  StartEyesActivationSequence(*MiddleHWEyes, middleVoice, activationTime, activatedTime, deactivationTime);
}

void VodoDizuv::ActivateRightHWEyes(float activationTime, float activatedTime, float deactivationTime) {
  StartEyesActivationSequence(*RightHWEyes, rightVoice, activationTime, activatedTime, deactivationTime);
}

void VodoDizuv::LightRightHWEyes(float activatedTime) {
  // Both fades take the standard time, so an activatedTime of 1 makes 0.2 + 1 + 0.2 = 1.4 seconds
  // in all.
  ActivateRightHWEyes(kEyeFadeSeconds, activatedTime, kEyeFadeSeconds);
}

void VodoDizuv::StartEyesActivationSequence(engine::SpriteRenderer& eyes, const std::string& voice,
                                            float activationTime, float activatedTime, float deactivationTime) {
  // The voice starts together with the fade in, not once the eyes are fully lit.
  Core::Audio->PlayOneShot(voice);
  engine::TweenSequence flash(&eyes);
  flash.Then(engine::TweenPart::Alpha(eyes, 1, activationTime));
  flash.Wait(activatedTime);
  flash.Then(engine::TweenPart::Alpha(eyes, 0, deactivationTime));
  flash.Start();
}
