#pragma once
#include "core/Trait.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

class PlatformCharacterController;
class RootMotionDriver;
class Zerizazu;

// Decides all about ladders: when the player takes hold of one, climbs, slides, jumps off and lets go. The controller
// moves him along it, and the states at the end of GrabLadder.cpp show it.
class GrabLadder : public Trait {
  COMPONENT(GrabLadder, Trait)
  static constexpr float MAX_CLIMB_SPEED = 2.25f;

  // Authored.
  float TakeOffLadderCoolDown = 0.5f;  // seconds without climbing after he lets go
  float ladderWidthFactor = 0.2f;      // how near its middle he must stand to step on, in ladder widths

  // ---- what he is doing
  bool IsOnLadder() const { return _touched.ladder; }  // his body touches one
  bool IsClimbingLadder() const { return _isClimbing; }
  bool IsLadderSliding() const;
  bool IsGrabbingLadder() const { return _isGrabbing; }  // he has stepped onto one, and can't walk
  bool CanJumpFromLadder() const;
  bool IsBottomLadderRepositioning() const { return _touched.pushesUp; }  // he stands at its foot and holds up
  bool StartGoingDown() const { return _startsGoingDown; }                // he stands on its top and holds down
  bool StandsOnTop() const;
  bool StepsDown() const;  // from its top, although he still counts as grounded
  bool IsTakingOffLadder() const;
  bool ReachTopLadder() const { return _touched.top; }        // his hands have
  bool ReachBottonLadder() const { return _touched.bottom; }  // his feet have
  glm::vec3 Hands() const { return _touched.hands; }
  glm::vec3 Top() const { return LadderTopPoint; }

  // ---- what others ask for
  void Grab();
  void LetGo() { _isGrabbing = false; }
  void Leave();                                            // he falls
  void StepBack();                                         // from its foot, if he has only just begun to climb
  void OnGround(engine::Animator& graph) { Show(graph); }  // these two are called by AnimatorInyector
  void InTheAir(engine::Animator& graph);
  void EnableClimbLadderAbility(bool enable);
  void SetClimbingSpeed(float speed);
  float GetClimbingSpeed() const;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnTraitEnable() override { EnableClimbLadderAbility(true); }
  void OnTraitDisable() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  // The ladder that his body touches, as of the last physics step.
  struct Touch {
    bool ladder = false, top = false, bottom = false, pushesUp = false;
    glm::vec3 hands{0};
  };

  void Show(engine::Animator& graph) const;
  void OnStepLadder(engine::Referable* ladder);
  void OnDamaged();
  void OnDeath() { EnableClimbLadderAbility(false); }
  void TakeOffLadder();
  void GrabLadderPlayerReposition();
  bool IsLadder(const engine::Collider& other) const { return _layerMaskLadder.Has(other.Host().Layer()); }
  float DistanceToTopLadder(const glm::vec3& position) const;
  float PlayerBottomPointCollider() const;
  engine::Sequence DisabledClimbAbilityLapse(float seconds);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<RootMotionDriver> _rootMotionDriver;
  engine::Ref<PlatformCharacterController> _playerController;
  engine::LayerMask _layerMaskLadder;          // the controller's authored climbing layers
  engine::LayerMask _climbingLadderLayermask;  // the same without ladders while climbing is off
  int _ladderLayer = 0;
  engine::SequenceHandle _lapse;

  engine::Ref<engine::Collider> CurrentLadderCollider;
  glm::vec3 LadderTopPoint{0};
  Touch _touched;
  bool CanClimbLadder = true;  // no other move has switched climbing off
  bool _isClimbing = false;    // as the controller has it
  bool _isGrabbing = false, _startsGoingDown = false;
};
