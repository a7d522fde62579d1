#pragma once
#include "engine/picture/Material.h"
#include "engine/scene/Component.h"

// While it is enabled, the camera on its object draws its picture through a material, after the effects it already has.
class CustomImageEffect : public engine::Component {
  COMPONENT(CustomImageEffect, engine::Component)
  engine::Ref<engine::Material> material;  // authored

 protected:
  void OnEnable() override;
  void OnDisable() override;
};

// The shader "Custom/CRT" as such an effect. The filters that the options offer are TelevisionFilter's.
class CRT : public CustomImageEffect {
  COMPONENT(CRT, CustomImageEffect)
 protected:
  void Wake() override;

 private:
  static constexpr const char* kShader = "Custom/CRT";
  engine::Material _own{kShader};
};
