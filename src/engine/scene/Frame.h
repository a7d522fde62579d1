#pragma once
#include "engine/scene/Time.h"

namespace engine {

// The stages of a frame, in order. Services register callbacks for them. The comments between them show when components
// are called and sequences resume.
enum class Stage {
  Input,  // window events; what went down or up holds for this frame
  Sound,  // the sound clock and its callbacks
  // first calls (Begin)
  Bodies,    // in each physics step, after the components' PhysicsStep
  Contacts,  // in each physics step: exit, enter, stay
  // sequences that wait for a step; first calls again
  Loads,  // finished scene loads; then the sequences that wait for one
  // updates (Tick)
  Interface,  // its events
  Trees,
  Scripts,
  // timed sequences and delayed calls
  Tweens,
  Animators,
  // late updates (LateTick)
  CameraRig,
  Visibility,
  Layout,
  Drawing,    // cameras
  Screens,    // the interface, above what they drew
  DebugText,  // over everything
  Showing,    // the finished picture
  // sequences that wait for the end of the frame
  Leaving,  // destroyed objects have got OnDisable and Gone, and can still be read
  Count
};

class Frame {
 public:
  // One frame of the whole engine. Tests and unseen runs step a fixed time.
  static void Run(float seconds = Time::kFrame);

  // Calls OnDisable and Gone on what was destroyed, and empties the references to it. Each frame ends with this.
  static void RemoveDestroyed();

  static void Draw();  // the last frame once more; Run does it too

  // Registers a function to run at a stage of every frame. Within a stage they run in the order of registration.
  static void AddCallback(Stage stage, void (*callback)());
};

// Registers a callback from a service's own file: static const StageCallback tweens(Stage::Tweens, &Tweens::Advance);
struct StageCallback {
  StageCallback(Stage stage, void (*callback)()) { Frame::AddCallback(stage, callback); }
};

}  // namespace engine
