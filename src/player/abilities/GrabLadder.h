#pragma once
#include "core/Trait.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

class PlatformCharacterController;
class RootMotionDriver;
class Zerizazu;

// Knows the ladder that the player touches, and forbids climbing for as long as another move lasts. The climbing itself
// is done by the controller and by the states that show it.
class GrabLadder : public Trait {
  COMPONENT(GrabLadder, Trait)
  static constexpr float MAX_CLIMB_SPEED = 2.25f;

  // Authored.
  float TakeOffLadderCoolDown = 0.5f;  // for so long the player who let go takes no ladder
  float ladderWidthFactor = 0.2f;      // how near to its middle one must stand to step onto it, as a share of its width

  bool IsBottomLadderRepositioning = false;  // stands at its foot and wants up
  bool IsTopLadderReposition = false;        // was led to its middle, to climb down
  bool StartGoingDown = false;               // stands on its top and wants down
  engine::Ref<engine::Collider> CurrentLadderCollider;
  glm::vec3 LadderTopPoint{0};

  void EnableClimbLadderAbility(bool enable);
  void SetClimbingSpeed(float speed);
  float GetClimbingSpeed() const;
  bool IsTakingOffLadder() const;
  void TakeOffLadder();
  void GrabLadderPlayerReposition();  // to its middle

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
  engine::LayerMask _layerMaskLadder;          // what the controller climbs, when it may
  engine::LayerMask _climbingLadderLayermask;  // and at the moment
  int _ladderLayer = 0;
  engine::SequenceHandle _lapse;
  bool _enableClimbLadderAbility = true;
};
