#pragma once
#include <memory>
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
  int _index;  // -1: there is none, which is reported once; it reads as never pressed
};

// A player's input: his controllers, their bindings, and the state of each action in this frame.
class InputPlayer : public Referable {
 public:
  InputPlayer();

  // ---- buttons; an axis that is pushed far enough counts as one
  bool Held(Action action) const { return Of(action).held; }
  bool WentDown(Action action) const { return Of(action).held && !Of(action).heldBefore; }
  bool WentUp(Action action) const { return !Of(action).held && Of(action).heldBefore; }
  float HeldTime(Action action) const { return Of(action).heldTime; }  // real seconds; 0 in the frame of the press
  bool HeldFor(Action action, float seconds) const;                    // at least so long
  bool PressedFor(Action action, float seconds) const;                 // reached that in this frame; 0 is the press
  bool LongPressDown(Action action) const;  // was held as long as the project calls long, reached in this frame
  bool AnyHeld() const;                     // of the actions that are buttons
  bool AnyWentDown() const;

  // ---- axes, -1 to 1; a key pushes them at once (raw) or within a few frames (smoothed)
  float Axis(Action action) const { return Of(action).axis; }
  float AxisRaw(Action action) const { return Of(action).raw; }
  float AxisRawBefore(Action action) const { return Of(action).rawBefore; }
  float TimeOffCentre(Action action) const { return Of(action).offCentre; }  // real seconds since the raw axis was 0

  // ---- controllers
  std::vector<Controller*> Controllers(ControllerKind kind) const;  // in the order in which they came
  Controller* First(ControllerKind kind) const;
  Controller* LastUsed(ControllerKind kind) const;  // none if none of the kind was ever used
  Controller* LastUsed() const;
  bool Has(const Controller& controller) const;
  void Give(Controller& controller);  // the first time with the default maps
  void Take(Controller& controller);  // the maps for it stay until it comes back

  // ---- maps: one for each controller and category
  std::vector<ControllerMap*> Maps() const;  // of the controllers that he has
  std::vector<ControllerMap*> Maps(ControllerKind kind) const;
  ControllerMap* Map(const Controller& controller, std::string_view category = "Default") const;
  void LoadDefaults(ControllerKind kind);

  // ---- rumble: motor 0 is the left, strong one, motor 1 the right one; a level from 0 to 1 holds until it is changed
  void SetMotor(int motor, float level);
  float Motor(int motor) const;

 private:
  friend class Input;
  struct ActionState {
    bool held = false, heldBefore = false;
    float heldTime = 0, heldTimeBefore = 0, offCentre = 0;
    float raw = 0, rawBefore = 0, axis = 0;
    float keys = 0;         // the part of the smoothed axis that keys push
    ButtonBuffer injected;  // pressed by a test or script, without a controller
    float injectedNow = 0;
  };
  struct ControllerSlot {
    Ref<Controller> controller;
    bool given;
    std::vector<std::unique_ptr<ControllerMap>> maps;
  };
  // How far the controllers push an action in this frame.
  struct Push {
    float keys[2] = {}, sticks[2] = {};  // positive, negative
  };

  const ActionState& Of(Action action) const;
  ControllerSlot* Find(const Controller& controller);
  void Forget(const Controller& controller);
  void Sample();
  void Inject(Action action, float value);
  void Advance(ActionState& state, const Push& push);

  std::vector<ActionState> _actions;  // as in Actions::All()
  std::vector<Push> _pushes;
  std::vector<ControllerSlot> _slots;
  float _motors[2] = {};
};

}  // namespace engine
