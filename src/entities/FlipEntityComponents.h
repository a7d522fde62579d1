#pragma once
#include "core/EntityStatus.h"
#include "core/Trait.h"

// Mirrors some objects whenever the owner turns. Author them for the way that it faces at first.
class FlipEntityComponents : public Trait {
  COMPONENT(FlipEntityComponents, Trait)
  std::vector<engine::Ref<engine::Object>> EntityComponents;  // authored

  void FlipComponents();
  void SetXRotateScale(float xRotateScale);

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  EntityOrientation _currentOrientation = EntityOrientation::Right, _prevOrientation = EntityOrientation::Right;
};
