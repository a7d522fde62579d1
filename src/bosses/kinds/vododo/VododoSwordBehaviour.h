#pragma once
#include "bosses/framework/HoveringWeapon.h"
#include "bosses/framework/StatelessFSM.h"

class GhostTrailGenerator;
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
class VododoSwordBehaviour : public HoveringWeapon {
  COMPONENT(VododoSwordBehaviour, HoveringWeapon)
  // Authored.
  float invertedYOffset = 0;                                    // added to its height while he hangs upside down
  float smoothTranslationFactor = 0, smoothRotationFactor = 0;  // the shares of the way that it makes in a frame

  void SetSpinning(bool spin);
  void SetVisible(bool visible) { Animator->Set("VISIBLE", visible); }
  void SetGhostTrail(bool active);
  void SetReversed(bool reversed) { _inverted = reversed; }
  void GoToPoint(glm::vec2 point);
  void ReturnToSpinFollow() { _fsm.ChangeState(stSpinning); }
  void SetSpeedFactor(float f) { _oldSmoothTranslationFactor = std::exchange(smoothTranslationFactor, f); }
  void SetNormalSpeed() { smoothTranslationFactor = _oldSmoothTranslationFactor; }
  bool IsCloseToPoint() const;

  // ---- for its states
  void SetTargetPosition();
  void SetTargetRotation();
  void ApplyPosition();
  void ApplyRotation();
  void ResetRotation() { Host().SetTurn(0); }

 protected:
  void OnAwake() override;
  void OnUpdate() override { _fsm.DoUpdate(); }

 private:
  engine::Ref<GhostTrailGenerator> ghostTrail;
  bool _inverted = false;  // he hangs upside down
  float _targetAngle = 0;
  float _oldSmoothTranslationFactor = 0;
  VododoSwordSt_Idle stIdle;
  VododoSwordSt_Spinning stSpinning;
  VododoSwordSt_SpinToPoint stSpinToPoint;
  Plugins::Tolvan::StateMachine<VododoSwordBehaviour> _fsm{*this, &stIdle};
};
