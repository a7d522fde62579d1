#pragma once
#include <functional>

#include "engine/base/Event.h"
#include "engine/input/ControllerMap.h"

namespace engine {

// Captures the next element that is pressed on a map's controller, and binds it. That press does nothing else.
class InputMapper : public Referable {
 public:
  // What to do with a new binding whose element already does something else in the same map.
  enum class Answer { Cancel, Replace, Add };  // drop the new one; drop the old ones; keep both

  struct Candidate {
    ControllerMap& map;
    int element;
  };
  struct Conflict {
    ControllerMap& map;
    Binding wanted;
    std::vector<Binding> others;
    bool locked;  // one of them may not be pushed aside
  };

  std::function<bool(const Candidate&)> allows;       // empty: every element
  std::function<Answer(const Conflict&)> onConflict;  // empty: Replace, or Cancel when one is locked
  Event<ControllerMap&, const Binding&> OnMapped;
  Event<> OnStopped;  // after a capture, a cancelled one, or Stop()

  // The new binding takes the place of an old one, if that is still there.
  void Start(ControllerMap& map, int action, Pole pole, int replacedBinding = -1);
  void Stop();
  bool Listening() const { return _listening; }

 private:
  friend class Input;
  static void LookAll();
  void Look();
  void Capture(int element);

  Ref<ControllerMap> _map;
  int _action = -1, _replaced = -1;
  Pole _pole = Pole::Positive;
  bool _listening = false;
};

}  // namespace engine
