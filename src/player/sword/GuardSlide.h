#pragma once
#include "core/EntityStatus.h"
#include "engine/math/Curve.h"
#include "entities/Ability.h"
#include "entities/combat/Hit.h"

class Zerizazu;

// Blocks a heavy hit that lands during the parry chance: the player takes no damage and slides away from the attacker.
// A dash can cancel the end of the slide.
class GuardSlide : public Ability {
  COMPONENT(GuardSlide, Ability)
  static constexpr float GuardToIdleDuration = 0.35f;  // the last seconds of the slide, in which the guard is lowered

  // Authored.
  engine::Curve SlideAnimationCurve = engine::Curve::Linear();
  float DistanceFactorByImpactForce = 1;  // units for each point of the hit's Force
  float HitLapse = 0;                     // seconds before the slide, and of its hit-stop
  float TimeTakenDuringLerp = 0.5f;       // seconds
  engine::Ref<engine::Object> GuardSlideImpactEffect;
  std::string GuardSlideSoundFx;

  bool IsGuard = false;  // the guard pose is still held

  void CastSlide(const Hit& hit);

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;

 private:
  bool CanSlide() const;
  void SetOwnerOrientation();
  void SetOwnerOrientationByAttackingEntity(const Entity& attacker);
  void SetLerping(const Hit& hit);
  engine::Sequence ImpactGamePause();
  void Slide();
  void OnLerpStart();
  void OnLerpStop();
  void EnableParticleSystem(bool enable);

  engine::Ref<Zerizazu> _zerizazu;
  engine::SequenceHandle _impact;
  glm::vec3 guardingHitPosition{0};  // of the attacker when the hit landed
  bool orientationBeingForced = false;
  EntityOrientation forcedOrientation = EntityOrientation::Right;
  float _timeLerpingRemaining = 0;  // seconds
};
