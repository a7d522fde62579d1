#pragma once
#include "engine/physics/Body.h"

// Hangs a chain below itself, link by link, with something at its end. The first link is driven, so that it swings.
class ChainHook : public engine::Component {
  COMPONENT(ChainHook, engine::Component)
  // Authored. Both templates have a body and a hinge.
  engine::Ref<engine::Object> chainLinkTemplate, lastLinkTemplate;
  float linkVerticalOffset = 0.15f, lastLinkVerticalOffset = -1.3f;
  int numLinks = 5;
  float motorSpeed = 10, maxMotorForce = 10;

  void UpdateChainLink();  // builds it anew

 protected:
  void Begin() override { UpdateChainLink(); }

 private:
  engine::Body* Hang(engine::Object& prefab, const std::string& name, float height, engine::Body* from);
};
