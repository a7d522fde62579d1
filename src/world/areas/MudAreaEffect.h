#pragma once
#include "core/PoolClaim.h"
#include "world/areas/AreaEffect.h"

// Slows walking, jumping and dashing. Each creature gets its own values back when it leaves.
class MudAreaEffect : public AreaEffect {
  COMPONENT(MudAreaEffect, AreaEffect)
  struct DashValues {
    RECORD(DashValues)
    float Drag = 0, Speed = 0;
  };

  // Authored. The first four are explained in PlatformCharacterController.
  float JumpingSpeed = 0, WalkingDrag = 0, WalkingAcceleration = 0, MaxWalkingSpeed = 0;
  DashValues DashSettings;
  bool unafectedByRelic = false;
  engine::Ref<engine::Object> vfxOnEnter, vfxOnExit;  // templates of the splashes; may be empty
  float vfxYOffset = 0;                               // their height above the area's origin

  void EnableEffect(bool enableEffect) override;

 protected:
  void OnStart() override;
  void OnEnterAreaEffect(engine::Object& other) override { Splash(vfxOnEnter, other); }
  void OnExitAreaEffect(engine::Object& other) override;
  void OnStayAreaEffect() override;
  void OnDisable() override;

 private:
  static constexpr float kRunAnimationSpeed = 0.7f;
  static constexpr int kSplashes = 2;

  void ApplyMudEffects(engine::Object& creature) const;
  void OnMotionProfileLoaded();
  void FreePopulation();
  void Splash(engine::Object* effect, const engine::Object& creature) const;

  PoolClaim _enterSplashes, _exitSplashes;
};
