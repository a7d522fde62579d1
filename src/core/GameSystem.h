#pragma once
#include <string_view>

#include "engine/base/Ref.h"

// One long-lived service of the game. Core creates all systems in a fixed order, and calls them in that order.
class GameSystem : public engine::Referable {
 public:
  bool ShowDebug = false;  // Core calls OnGUI while it is set

  virtual void Initialize() {}         // may use only the systems that were created before it
  virtual void AllPreInitialized() {}  // all systems exist
  virtual void AllInitialized() {}
  virtual void Awake() {}  // called when Core wakes, which usually is before any system exists
  virtual void Start() {}
  virtual void Update() {}
  virtual void Dispose() {}
  virtual void OnGUI() {}

 protected:
  static constexpr int FontSize = 10;
  static constexpr int SeparationY = 3;

  // For OnGUI: draws lines of debug text for this frame, one below the other.
  void DebugResetLine();
  void DebugDrawTextLine(std::string_view text, int posx = 10, int sizex = 1500);

 private:
  int posYGUI = 0;
};
