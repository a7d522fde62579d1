#pragma once
#include "bosses/framework/BossBody.h"
#include "engine/picture/SpriteRenderer.h"

class VodoDizuvBehaviour;

// The giant with three faces. A face lights up and calls out before its attack.
class VodoDizuv : public BossBody {
  COMPONENT(VodoDizuv, BossBody)
  // Authored.
  engine::Ref<engine::SpriteRenderer> LeftHWEyes, MiddleHWEyes, RightHWEyes;  // transparent until they are activated
  std::string leftVoice, middleVoice, rightVoice;

  engine::Ref<VodoDizuvBehaviour> Behaviour;

  VodoDizuv();
  void DamageByZuvoveze();

  // In seconds: fading in, lit, fading out.
  void ActivateLeftHWEyes(float activationTime, float activatedTime, float deactivationTime);
  void ActivateMiddleHWEyes(float activationTime, float activatedTime, float deactivationTime);
  void ActivateRightHWEyes(float activationTime, float activatedTime, float deactivationTime);
  void LightRightHWEyes(float activatedTime);  // for level scripts, which pass only one argument

  static constexpr float kEyeFadeSeconds = 0.2f;

 protected:
  void OnAwake() override;

 private:
  static constexpr float kBlinkSeconds = 0.07f;
  static constexpr float kZuvovezeDamage = 20;

  void StartEyesActivationSequence(engine::SpriteRenderer& eyes, const std::string& voice, float activationTime,
                                   float activatedTime, float deactivationTime);
};
