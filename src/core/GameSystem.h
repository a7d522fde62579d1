#pragma once
#include <string_view>

#include "engine/base/Ref.h"

// One long-lived service of the game. Core makes them all, in a fixed order, and calls them in that order.
class GameSystem : public engine::Referable {
 public:
  bool ShowDebug = false;  // Core calls OnGUI while it is set

  virtual void Initialize() {}         // may use only the systems that were made before
  virtual void AllPreInitialized() {}  // all systems exist
  virtual void AllInitialized() {}
  virtual void Awake() {}  // with Core's object, which as a rule is before there are systems
  virtual void Start() {}
  virtual void Update() {}
  virtual void Dispose() {}
  virtual void OnGUI() {}

 protected:
  static constexpr int FontSize = 10;
  static constexpr int SeparationY = 3;

  // Lines of text over the picture, for this frame, one below the other.
  void DebugResetLine();
  void DebugDrawTextLine(std::string_view text, int posx = 10, int sizex = 1500);

 private:
  int posYGUI = 0;
};
