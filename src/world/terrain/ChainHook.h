#pragma once
#include "engine/physics/Body.h"

// Builds a chain of hinged links below itself, with a last link of its own kind. A motor swings the first link.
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
