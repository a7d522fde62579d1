#pragma once
#include "engine/physics/Body.h"
#include "engine/tween/Tween.h"
#include "world/areas/AreaEffect.h"
#include "world/scenery/WindAreaParticleEffector.h"

class PlatformCharacterController;
class Zerizazu;

// Pushes the player sideways: through his controller on the ground, and also through his body in the air. It blows in
// gusts, on its own timers or on command, and drives the parameter "Wind" of the level's music.
class WindAreaEffect : public AreaEffect, public IWindArea {
  COMPONENT(WindAreaEffect, AreaEffect)
  enum class Direction { Right, Left, Random, Alternate };  // the last two change after each gust

  // Authored.
  Direction WindDirection = Direction::Right;
  float MaxWindForce = 0;          // units a second, each second
  float WindAccelerationTime = 0;  // seconds of each rise and fall
  float WindImpulse = 10;          // the force on a body in the air
  bool useTimers = true;
  float WindGustTime = 0, WindPauseTime = 0;  // seconds of the full force, and of the calm

  float CurrentWindForce = 0;

  void SetMaxForce() { SetWindForce(MaxWindForce); }
  void SetMinForce() { SetWindForce(0); }
  void SetWindForce(float finalWindForce);
  glm::vec3 GetWindForce() const override;
  bool IsWindDisabled() const override { return IsDisabled; }
  float NormalizedWindForce() const { return MaxWindForce > 0 ? CurrentWindForce / MaxWindForce : 0; }
  static void SetAmbientWindParam(float value);
  void EnableEffect(bool enableEffect) override;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnEnterAreaEffect(engine::Object& other) override { Catch(other); }
  void OnExitAreaEffect(engine::Object& other) override;
  void OnStayAreaEffect() override;
  void OnDisable() override;
  void Gone() override {
    if (useTimers) SetAmbientWindParam(0);  // an area without timers never sets it
  }

 private:
  static constexpr float kTopSpeedInAir = 3.5f;  // units a second

  struct Blown {
    engine::Ref<PlatformCharacterController> controller;
    engine::Ref<engine::Body> body;
  };

  void RunTimers();
  void OnChangeStarted() { IsWindAcceleration = true; }
  void OnChangeCompleted();
  void Catch(const engine::Object& creature);
  void Blow(const Blown& blown) const;
  static void MakeKinematic(engine::Body* body);
  void ReleaseAll();

  glm::vec3 CurrentRandomWindDirection{1, 0, 0}, CurrentAlternateWindDirection{1, 0, 0};
  bool IsWindAcceleration = false;  // a rise or a fall is under way
  float CurrentWindGustTime = 0, CurrentWindPauseTime = 0;
  engine::Tween _change;
  std::vector<Blown> _blown;
};
