/*
 * Holds small helpers for testing by hand: touch buttons that send fixed lines to the console, a
 * key that switches a whole subtree, a readout of damage taken and an object that changes the
 * inventory on contact. They work independently of each other, driven by engine events or by Tick.
 * The touch buttons reach the console through its static Instance, which is unset until the first
 * player spawn.
 */
#include "console/DebugComponents.h"

#include "console/ConsoleWidget.h"
#include "core/LogicManager.h"
#include "engine/input/Input.h"
#include "engine/interface/Controls.h"
#include "engine/physics/Collider.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"
#include "ui/controls/KeyHint.h"

DESCRIBE(DebugConsoleTouch, FIELDS(DebugConsoleButton, C1, C2, C3, DebugTouchButton) CALLS(DebugCanvas, ToggleConsole))
DESCRIBE(DebugChildToggle, CALLS(Toggle))
DESCRIBE(DisplayDamage, FIELDS(entity, resetTime))
DESCRIBE(ItemTester, FIELDS(AddPrayer, AddRelic, RemovePrayer, RemoveRelic))

void DebugConsoleTouch::Begin() {
  const bool debug = engine::Application::IsDebugBuild();
  for (const auto& object : {DebugConsoleButton, C1, C2, C3, DebugTouchButton})
    if (object) object->SetActive(debug);
  const auto bind = [this](const engine::Object* button, const char* line) {
    auto* const area = button ? button->Get<TouchArea>() : nullptr;
    if (!area) return;
    // Instance is looked up at the click, not when binding, since the console may appear later.
    // The captured line is a string literal, so the pointer stays valid.
    area->onClick.Add(this, [line] {
      if (ConsoleWidget::Instance) ConsoleWidget::Instance->ProcessCommand(line);
    });
  };
  if (!debug) return;
  bind(C1, "collectible add all");
  bind(C2, "invtest");
  bind(C3, "fervour fill");
}

void DebugConsoleTouch::DebugCanvas(bool enable) {
  auto* group = Get<engine::Group>();
  if (!group || !engine::Application::IsDebugBuild()) return;
  group->alpha = enable ? 1 : 0;
  // Transparency alone would leave the invisible buttons open to touches.
  group->interactable = group->touchable = enable;
}

void DebugConsoleTouch::ToggleConsole() {
  if (ConsoleWidget::Instance) ConsoleWidget::Instance->ConsoleDebugTouch();
}

// The parent itself isn't switched, so a host that toggles its children keeps ticking and can
// bring them back.
static void SwitchAllBelow(const engine::Object& parent, bool on) {
  for (engine::Object* child : parent.Children()) {
    child->SetActive(on);
    SwitchAllBelow(*child, on);
  }
}

void DebugChildToggle::Toggle() { SwitchAllBelow(Host(), active = !active); }

void DebugChildToggle::Tick() {
  static const engine::Key key("F2");
  if (engine::Input::WentDown(key)) Toggle();
}

void DisplayDamage::Wake() {
  if (entity) entity->OnDamageTaken.Add(this, &DisplayDamage::Entity_OnDamaged);
}

void DisplayDamage::Entity_OnDamaged(float dmg) {
  const float now = float(engine::Time::clock);
  // The pause is measured from the previous hit, not the first. With a resetTime of 2, hits at 1,
  // 2.5 and 4 seconds form one series.
  if (now > std::exchange(lastHitTime, now) + resetTime) accumDamage = 0, totalHits = 0;
  accumDamage += dmg;
  // Hits of 10 and then 15 show "0015" above "0025 (2)".
  Need<engine::Text>().text =
      Formatted("%04.0f\n<color=red>%04.0f (%d)</color>", std::round(dmg), std::round(accumDamage), ++totalHits);
}

void ItemTester::ContactEnter(engine::Collider& other) {
  if (other.Host().tag != "Zerizazu") return;
  InventoryManager& inventory = *Core::InventoryManager;
  Core::Logic->Zerizazu->Stats.Fervour.SetToCurrentMax();
  Prayer* prayer = inventory.GetPrayer(AddPrayer);
  inventory.SetPrayerInSlot(0, prayer);
  inventory.RemovePrayer(RemovePrayer);
  // Skipped if the inventory gave no prayer, although the slot has been set either way.
  if (prayer) prayer->AddDecipher(prayer->decipherMax);
  inventory.SetRelicInSlot(0, inventory.GetRelic(AddRelic));
  inventory.RemoveRelic(RemoveRelic);
}
