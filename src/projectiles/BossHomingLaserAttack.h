#pragma once
#include "core/EntityStatus.h"
#include "engine/base/Event.h"
#include "engine/scene/Component.h"

class TileableBeamLauncher;

// Aims a beam at a target by turning its own object, and follows the target slowly enough to be outrun.
class BossHomingLaserAttack : public engine::Component {
  COMPONENT(BossHomingLaserAttack, engine::Component)
  // Authored.
  engine::Ref<TileableBeamLauncher> beamLauncher;
  float accuracy = 0.01f;                           // the fraction of the remaining turn that a frame makes
  float lowAngleLimit = 240, highAngleLimit = 300;  // degrees; the beam never points between them
  glm::vec2 targetOffset{0};

  engine::Event<BossHomingLaserAttack&> OnAttackFinished;

  // The warning is part of the duration. With forceOrientation the beam starts on that side, wherever the target is.
  void DelayedTargetedBeam(engine::Object* target, float warningDelay, float duration,
                           EntityOrientation orientation = EntityOrientation::Right, bool forceOrientation = false);
  void StopBeam();
  void Clear() { StopBeam(); }

  // An angle between the limits becomes the limit on the side where the beam is now, or at the start the nearer one.
  float ClampTargetAngle(float targetAngle) const;
  float ClampTargetAngleAtStart(float targetAngle) const;
  static float CloseToBoundary(float min, float max, float val);

 protected:
  void Wake() override;
  void Tick() override { UpdateAimingAngle(); }

 private:
  glm::vec2 ToTarget() const { return glm::vec2(_target->Position() - Position()) + targetOffset; }
  bool IsForbidden(float angle) const { return angle > lowAngleLimit && angle < highAngleLimit; }
  void SetRotationToTarget(EntityOrientation orientation, bool forceOrientation);
  void UpdateAimingAngle();
  engine::Sequence StopAfter(float duration);
  void SwitchOff();

  engine::Ref<engine::Object> _target;
  engine::SequenceHandle _ending;
};
