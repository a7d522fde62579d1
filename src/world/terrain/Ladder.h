#pragma once
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

class Zerizazu;

// A ladder's trigger. It is switched off while the player drops through a board, and for RecoverTime seconds after.
class Ladder : public engine::Component {
  COMPONENT(Ladder, engine::Component)
  static constexpr float RecoverTime = 0.5f;

 protected:
  void Begin() override;
  void Tick() override { SetLadderClimbable(); }

 private:
  void SetLadderClimbable();
  void Switch(const char* layer, bool climbable);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<engine::BoxCollider> _ladderBoxCollider;
  float _deltaRecoverTime = 0;  // since the player last dropped through
};

// A trigger at a ladder's upper end. It centres a player who stands in it and holds down.
class TopLadder : public engine::Component {
  COMPONENT(TopLadder, engine::Component)
  engine::LayerMask TargetLayerMask;
  bool TargetInside = false;

 protected:
  void Begin() override;
  void Tick() override;
  void OnDisable() override { TargetInside = false; }  // a disabled trigger gets no ContactExit
  void ContactEnter(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  engine::Ref<::Zerizazu> Zerizazu;
  engine::Ref<engine::BoxCollider> Collider2D;
};
