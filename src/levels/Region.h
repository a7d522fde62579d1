#pragma once
#include "core/Core.h"
#include "engine/physics/Collider.h"

// A trigger area whose enter and exit events level scripts listen to. Its layer decides which colliders count.
class Region : public engine::Component {
  COMPONENT(Region, engine::Component)
  static inline Core::RegionEvent OnRegionEnter, OnRegionExit;  // once for each collider

  engine::Ref<engine::Collider> regionCollider;

 protected:
  void Begin() override;
  void ContactEnter(engine::Collider&) override { OnRegionEnter(this); }
  void ContactExit(engine::Collider&) override { OnRegionExit(this); }
};
