#pragma once
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/input/ControllerMap.h"

namespace engine {

// An action of content/project.json, asked for by its number or its name ("Move Horizontal", also MOVE_HORIZONTAL).
class Action {
 public:
  Action(int id);
  Action(std::string_view name);
  Action(const char* name) : Action(std::string_view(name)) {}
  explicit operator bool() const { return _index >= 0; }
  int Index() const { return _index; }

 private:
  int _index;  // -1: there is none; said once in the log, and reads as never touched
};

// Someone who plays: the controllers in his hands, what they are bound to, and what he does with them in this frame.
class InputPlayer : public Referable {
 public:
  InputPlayer();
  ~InputPlayer() override;

  // ---- buttons; an axis that is pushed far enough counts as one
  bool Held(Action action) const;
  bool WentDown(Action action) const;
  bool WentUp(Action action) const;
  float HeldTime(Action action) const;                  // real seconds; 0 in the frame of the press
  bool HeldFor(Action action, float seconds) const;     // at least so long
  bool PressedFor(Action action, float seconds) const;  // reached that in this frame; with 0 the press itself
  bool LongPress(Action action) const;                  // held as long as the project calls long
  bool LongPressDown(Action action) const;              // reached that in this frame
  bool AnyHeld() const;
  bool AnyWentDown() const;

  // ---- axes, -1 to 1; keys push them at once (raw) or within a few frames (smoothed)
  float Axis(Action action) const;
  float AxisRaw(Action action) const;
  float AxisBefore(Action action) const;  // in the frame before
  float AxisRawBefore(Action action) const;
  float TimeOffCentre(Action action) const;  // real seconds since it was 0

  // ---- controllers; a new one is given to the player
  std::vector<Controller*> Controllers(ControllerKind kind) const;  // in the order in which they came
  Controller* First(ControllerKind kind) const;
  Controller* LastUsed(ControllerKind kind) const;  // none if none of the kind was ever used
  Controller* LastUsed() const;
  bool Has(const Controller& controller) const;
  void Give(Controller& controller);  // with its default maps, if he never had it
  void Take(Controller& controller);  // his maps for it are kept until he gets it back

  // ---- maps: one for each controller and category
  std::vector<ControllerMap*> Maps() const;
  std::vector<ControllerMap*> Maps(ControllerKind kind) const;
  ControllerMap* Map(const Controller& controller, std::string_view category = "Default") const;
  void LoadDefaults(ControllerKind kind);

  // ---- rumble: motor 0 is the left, strong one, motor 1 the right one; a level from 0 to 1 holds until it is changed
  void SetMotor(int motor, float level);
  float Motor(int motor) const;

 private:
  friend class Input;
  struct State;
  std::unique_ptr<State> _state;
};

}  // namespace engine
