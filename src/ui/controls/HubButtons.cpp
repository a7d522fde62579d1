#include "ui/UIController.h"

// A click in a widget's template can only call what is in that template. On its root, this passes the calls of
// on-screen buttons on to UIController: "click": "HubButtons.TouchBack".
class HubButtons : public engine::Component {
  COMPONENT(HubButtons, engine::Component)
  void TouchBack() { UIController::instance->TouchBack(); }
  void TouchOptionFromMap() { UIController::instance->TouchOptionFromMap(); }
  void TouchTravelFromMap() { UIController::instance->TouchTravelFromMap(); }
  void CloseInventory() { UIController::instance->CloseInventory(); }
};

DESCRIBE(HubButtons, CALLS(TouchBack, TouchOptionFromMap, TouchTravelFromMap, CloseInventory))
