#pragma once
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

class Zerizazu;

// A ladder lets go of whoever drops down through it, and can be held again a moment later.
class Ladder : public engine::Component {
  COMPONENT(Ladder, engine::Component)
  static constexpr float RecoverTime = 0.5f;

 protected:
  void Begin() override;
  void Tick() override { SetLadderClimbable(); }

 private:
  void KeepAboveGround();
  void SetLadderClimbable();
  void Switch(const char* layer, bool climbable);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<engine::BoxCollider> _ladderBoxCollider;
  float _deltaRecoverTime = 0;  // since the player last dropped through
};

// The upper end of a ladder. Who stands on it and wants down is led to its middle.
class TopLadder : public engine::Component {
  COMPONENT(TopLadder, engine::Component)
  engine::LayerMask TargetLayerMask;
  bool TargetInside = false;

 protected:
  void Begin() override;
  void Tick() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  engine::Ref<::Zerizazu> Zerizazu;
  engine::Ref<engine::BoxCollider> Collider2D;
};
