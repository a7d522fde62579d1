#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"

// On a beam's animator. Its clips lead one sound event from the charge through the fire to its end.
class BeamAudio : public engine::Component {
  COMPONENT(BeamAudio, engine::Component)
  static constexpr std::string_view AttackParamKey = "Attack", EndParamKey = "End";

  virtual void PlayBeamCharge() {}  // a kind starts _beamFireEventInstance here
  void PlayBeamFire() { SetParam(_beamFireEventInstance, AttackParamKey, 1); }
  void StopBeamFire() { SetParam(_beamFireEventInstance, EndParamKey, 1); }
  static void SetParam(engine::EventInstance& eventInstance, std::string_view paramKey, float value);

 protected:
  void OnDisable() override;

  engine::EventInstance _beamFireEventInstance;
};
