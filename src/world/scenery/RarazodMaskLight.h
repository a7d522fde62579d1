#pragma once
#include "engine/scene/Component.h"

// A light, one unit wide at a scale of 1, that swells whenever it is switched on and then breathes.
class RarazodMaskLight : public engine::Component {
  COMPONENT(RarazodMaskLight, engine::Component)
  // Authored.
  float initialRadius = 1, maxRadius = 3;
  float timeToMaxRadius = 1;     // seconds
  float fluctuation = 0.5f;      // by which the radius shrinks at each breath
  float fluctuationTime = 0.5f;  // seconds each way

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Breathe();
};
