#pragma once
#include "enemies/framework/EnemyAnimatorInyector.h"

// Drives the animators of Dazezo and the legionaries, who swing the same mace.
class MaceAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(MaceAnimatorInyector, EnemyAnimatorInyector)
  engine::Event<MaceAnimatorInyector&> OnHeavyAttackLightningSummon;
  engine::Event<MaceAnimatorInyector&, glm::vec2> OnSpinProjectilePoint;  // with the side that the mace points to

  void LightAttack() { Set("LIGHT_ATTACK", true); }
  void Parry() { Set("PARRY", true); }

  // ---- for the clips
  void AnimationEvent_SetShieldedOn();
  void AnimationEvent_SetShieldedOff();
  void AnimationEvent_SpinProjectilePointRight() { OnSpinProjectilePoint(*this, glm::vec2(1, 0)); }
  void AnimationEvent_SpinProjectilePointLeft() { OnSpinProjectilePoint(*this, glm::vec2(-1, 0)); }
  void AnimationEvent_LightScreenShake();
  void AnimationEvent_HeavyFirstScreenShake();
  void AnimationEvent_HeavySecondScreenShake();
};
