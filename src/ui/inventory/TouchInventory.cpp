#include "engine/interface/Controls.h"
#include "ui/inventory/NewInventory_LayoutGrid.h"

// Makes a touch on one of a row of equip slots choose that slot.
class TouchInventory : public engine::Component {
  COMPONENT(TouchInventory, engine::Component)
  // Authored.
  engine::Ref<NewInventory_LayoutGrid> layout;
  std::vector<engine::Ref<engine::Object>> equippedButtons;

 protected:
  void Wake() override {
    for (int slot = 0; slot < std::ssize(equippedButtons); ++slot) {
      engine::BoundEvent& clicks = equippedButtons[slot]->Need<engine::Clickable>().Clicks();
      clicks.Clear();
      clicks.Add(this, [this, slot] { layout->SelectEquipped(slot); });
    }
  }
};

DESCRIBE(TouchInventory, FIELDS(layout, equippedButtons))
