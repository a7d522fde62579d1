#pragma once
#include <vector>

#include "engine/content/Assets.h"
#include "engine/scene/Component.h"

// Components for developers' test scenes. None is part of the game.

// Writes a slot as large as a slot can get.
class CheckMapRuntime : public engine::Component {
  COMPONENT(CheckMapRuntime, engine::Component)
  int slot = 4, mapReveals = 10, elementPerScene = 10;

  void TestMap();
};

// Hangs each link of a chain below its object from the link above it. Unused so far.
class AutoConnectLinks : public engine::Component {
  COMPONENT(AutoConnectLinks, engine::Component)
  void ConnectAllJoints();
};

// A camera that trails its target, or else the object "Character". Unused so far.
class CameraController : public engine::Component {
  COMPONENT(CameraController, engine::Component)
  engine::Ref<engine::Object> target;
  float trackingSpeed = 2;

 protected:
  void Begin() override;
  void Tick() override;
};

// ---- an example of a record that is authored in a data asset and in a component

struct LinkedPercentage {
  RECORD(LinkedPercentage)
  float percentage = 0;
};

class PercentageExampleData : public engine::DataAsset {
  DESCRIBED(PercentageExampleData, engine::DataAsset)
  LinkedPercentage first;
  std::vector<LinkedPercentage> more;
};

// Unused so far.
class PercentageExample : public engine::Component {
  COMPONENT(PercentageExample, engine::Component)
  LinkedPercentage spawnChance, rarePickUpChance;
};

// Logs the first percentage of the data asset "New Object", as an error so that it is seen. Unused so far.
class PercentageExampleReader : public engine::Component {
  COMPONENT(PercentageExampleReader, engine::Component)
 protected:
  void Begin() override;
};
