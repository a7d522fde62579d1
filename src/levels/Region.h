#pragma once
#include "core/Core.h"
#include "engine/physics/Collider.h"

// An area of a level. Level scripts hear who comes and goes; its layer decides who counts.
class Region : public engine::Component {
  COMPONENT(Region, engine::Component)
  static inline Core::RegionEvent OnRegionEnter, OnRegionExit;  // once for each collider

  engine::Ref<engine::Collider> regionCollider;

 protected:
  void Begin() override;
  void ContactEnter(engine::Collider&) override { OnRegionEnter(this); }
  void ContactExit(engine::Collider&) override { OnRegionExit(this); }
};
