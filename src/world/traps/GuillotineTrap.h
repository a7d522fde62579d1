#pragma once
#include "engine/math/Curve.h"
#include "engine/tween/Tween.h"

class Entity;

// A blade that swings about its object's origin. The SimpleDamageArea below it throws victims the way it swings.
class GuillotineTrap : public engine::Component {
  COMPONENT(GuillotineTrap, engine::Component)
  // Authored.
  float oscillationTime = 0;  // seconds of one swing
  engine::Curve oscillationCurve = engine::Curve::Linear();
  float oscillationAngle = 0;  // degrees to each side; above 0 the first swing goes to the right
  std::string MotionAudioFx;

  void StepComplete();
  void PlayMotionAudio() const;

 protected:
  void Begin() override;
  void Tick() override;

 private:
  engine::Ref<Entity> dummyEntity;
  engine::Tween tweener;
};
