#pragma once
#include "engine/scene/Component.h"

// What helps those who build the game, and what players don't see of it.

// Art that only guides authors. The game hides it.
class HideOnBuild : public engine::Component {
  COMPONENT(HideOnBuild, engine::Component)
 protected:
  void Begin() override;
};

// Shows how long a frame takes, in debug builds.
class FPSDisplay : public engine::Component {
  COMPONENT(FPSDisplay, engine::Component)
 protected:
  void Wake() override;
  void Tick() override;

 private:
  float _deltaTime = 0;  // smoothed
};

// Tells the section of a level in which things act from its other ones.
class BundleLoader : public engine::Component {
  COMPONENT(BundleLoader, engine::Component)
  bool IsMainScene() const;  // the active one is such a section
};

class VantrellSetup {
 public:
  static constexpr const char* VANTRELL_MODE_ENVVAR = "VANTRELL_LAUNCH_MODE";
  static bool IsVantrellRelease();  // it was started as a release
};
