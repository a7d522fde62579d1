#pragma once
#include "core/Trait.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

class PlatformCharacterController;
class RootMotionDriver;
class Zerizazu;

// Tracks the ladder that the player touches, and lets other moves switch climbing off. The controller and the states in
// Ladders.h do the climbing.
class GrabLadder : public Trait {
  COMPONENT(GrabLadder, Trait)
  static constexpr float MAX_CLIMB_SPEED = 2.25f;

  // Authored.
  float TakeOffLadderCoolDown = 0.5f;  // seconds without climbing after he lets go
  float ladderWidthFactor = 0.2f;      // how near its middle he must stand to step on, in ladder widths

  bool IsBottomLadderRepositioning = false;  // he stands at its foot and holds up
  bool IsTopLadderReposition = false;        // he was moved to its middle to climb down
  bool StartGoingDown = false;               // he stands on its top and holds down
  engine::Ref<engine::Collider> CurrentLadderCollider;
  glm::vec3 LadderTopPoint{0};

  void EnableClimbLadderAbility(bool enable);
  void SetClimbingSpeed(float speed);
  float GetClimbingSpeed() const;
  bool IsTakingOffLadder() const;
  void TakeOffLadder();
  void GrabLadderPlayerReposition();  // moves him to its middle

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnTraitEnable() override;
  void OnTraitDisable() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  void OnStepLadder(engine::Referable* ladder);
  void OnDamaged();
  void OnDeath() { EnableClimbLadderAbility(false); }
  bool IsLadder(const engine::Collider& other) const { return _layerMaskLadder.Has(other.Host().Layer()); }
  float DistanceToTopLadder(const glm::vec3& position) const;
  glm::vec3 GetLadderCenteredPosition(const engine::Collider& ladder) const;
  void TopLadderReposition() { GrabLadderPlayerReposition(); }
  float PlayerBottomPointCollider() const;
  static float LadderBottomPointCollider(const engine::Collider& ladder) { return ladder.WorldBounds().low.y; }
  engine::Sequence DisabledClimbAbilityLapse(float seconds);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<RootMotionDriver> _rootMotionDriver;
  engine::Ref<PlatformCharacterController> _playerController;
  engine::LayerMask _layerMaskLadder;          // the controller's authored climbing layers
  engine::LayerMask _climbingLadderLayermask;  // the same without ladders while climbing is off
  int _ladderLayer = 0;
  engine::SequenceHandle _lapse;
  bool _enableClimbLadderAbility = true;
};
