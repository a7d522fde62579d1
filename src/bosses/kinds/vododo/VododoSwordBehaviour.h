#pragma once
#include "bosses/framework/StatelessFSM.h"
#include "engine/physics/Physics.h"
#include "entities/Entity.h"

class GhostTrailGenerator;
class RootMotionDriver;
class VododoSwordBehaviour;

// Floats beside his hand, unless doFollow is off.
struct VododoSwordSt_Idle : Tolvan::StatelessFSM::State<VododoSwordBehaviour> {
  void Enter(VododoSwordBehaviour&) override {}
  void Execute(VododoSwordBehaviour& sword) override;
  void Exit(VododoSwordBehaviour&) override {}
};

// The same while a clip spins it; it strikes sparks from the ground.
struct VododoSwordSt_Spinning : Tolvan::StatelessFSM::State<VododoSwordBehaviour> {
  void Enter(VododoSwordBehaviour& sword) override;
  void Execute(VododoSwordBehaviour& sword) override;
  void Exit(VododoSwordBehaviour&) override {}
};

// Drifts to a point, and goes on spinning there.
struct VododoSwordSt_SpinToPoint : Tolvan::StatelessFSM::State<VododoSwordBehaviour> {
  void Enter(VododoSwordBehaviour& sword) override;
  void Execute(VododoSwordBehaviour& sword) override;
  void Exit(VododoSwordBehaviour& sword) override;
};

// The sword that floats beside Vododo. It neither hits nor is hit: while he throws it, a projectile stands in for it.
// Unturned it points up and to the left, so that the angle -90 - z is the mirror image of z.
class VododoSwordBehaviour : public Entity {
  COMPONENT(VododoSwordBehaviour, Entity)
  // Authored: how it follows.
  engine::Ref<RootMotionDriver> rootMotion;  // where his clips want it
  engine::Ref<Entity> ownerEntity;
  float floatingFrequency = 0;  // radians a second
  float floatingAmplitude = 0, invertedYOffset = 0;
  float smoothTranslationFactor = 0, smoothRotationFactor = 0;  // the shares of the way that it makes in a frame
  bool doFollow = true;

  // Authored: its sparks.
  engine::Ref<engine::Object> sparksPrefab;
  glm::vec2 collisionPoint{0};  // where the ray to the ground starts, from the sword
  float collisionRadius = 0;    // its length
  engine::ContactFilter filter;
  float secondsBetweenInstances = 0.5f;

  void SetSpinning(bool spin);
  void SetVisible(bool visible) { Animator->Set("VISIBLE", visible); }
  void SetGhostTrail(bool active);
  void SetAutoFollow(bool follow) { doFollow = follow; }
  void SetReversed(bool reversed) { _inverted = reversed; }
  void GoToPoint(glm::vec2 point);
  void ReturnToSpinFollow() { _fsm.ChangeState(stSpinning); }
  void SetSpeedFactor(float f) { _oldSmoothTranslationFactor = std::exchange(smoothTranslationFactor, f); }
  void SetNormalSpeed() { smoothTranslationFactor = _oldSmoothTranslationFactor; }
  bool IsCloseToPoint() const;
  void UpdateFloatingOffset();

  // ---- for its states
  void SetTargetPosition();
  void SetTargetRotation();
  void ApplyPosition();
  void ApplyRotation();
  void ResetRotation() { Host().SetTurn(0); }
  void CheckCollision();

 protected:
  void OnAwake() override;
  void OnUpdate() override { _fsm.DoUpdate(); }

 private:
  engine::Ref<GhostTrailGenerator> ghostTrail;
  bool _inverted = false;  // he hangs upside down
  float _targetAngle = 0;
  glm::vec2 _targetPosition{0}, _floatingOffset{0};
  float _instantiationTimer = 0;  // seconds until the next ray
  float _oldSmoothTranslationFactor = 0;
  VododoSwordSt_Idle stIdle;
  VododoSwordSt_Spinning stSpinning;
  VododoSwordSt_SpinToPoint stSpinToPoint;
  Plugins::Tolvan::StateMachine<VododoSwordBehaviour> _fsm{*this, &stIdle};
};
