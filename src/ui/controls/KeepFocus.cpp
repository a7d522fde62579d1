/*
 * Watches the selection in each Tick and corrects it to fit the state of the menu. While the menu
 * is open, a selection outside allowedObjects, or an inactive one, is replaced by the result of
 * Fallback. While it is closed, a selected entry of this menu is let go.
 */
#include "ui/controls/KeepFocus.h"

#include <algorithm>

#include "engine/interface/Controls.h"
#include "ui/controls/BasicUIBlockingWidget.h"

DESCRIBE(KeepFocus, FIELDS(allowedObjects, firstSelected, checkGroup, parentBlockingWidget))

void KeepFocus::Wake() {
  if (!firstSelected) return;
  // Otherwise Tick would treat firstSelected as foreign and would not remember it as the last
  // focus.
  if (!IsAllowed(firstSelected)) allowedObjects.push_back(firstSelected);
  SelectFirst();
}

bool KeepFocus::GroupIsOpen() const {
  return !checkGroup || (checkGroup->interactable && checkGroup->alpha >= ALPHA_EPSYLON && checkGroup->Host().Active());
}

bool KeepFocus::MenuIsOpen() const {
  // Without a checkGroup the menu counts as open, even if parentBlockingWidget is set and
  // inactive.
  return !checkGroup || (GroupIsOpen() && (!parentBlockingWidget || parentBlockingWidget->IsActive()));
}

bool KeepFocus::IsAllowed(const engine::Object* object) const {
  return object && std::ranges::any_of(allowedObjects, [object](const auto& one) { return one.Get() == object; });
}

void KeepFocus::SelectFirst() {
  if (!GroupIsOpen()) return;
  engine::Interface::Select(nullptr);
  engine::Interface::Select(firstSelected.Get());
  firstActivation = true;
}

static bool SomebodyTypes() {
  const engine::Object* selected = engine::Interface::Selected();
  const auto* field = selected ? selected->Get<engine::InputField>() : nullptr;
  return field && field->IsEditing();
}

void KeepFocus::Tick() {
  if (SomebodyTypes()) return;  // into the console, which opens over any menu
  if (!MenuIsOpen()) {
    // Only an entry of this menu is dropped, so the selection of another menu stays.
    if (IsAllowed(engine::Interface::Selected())) engine::Interface::Select(nullptr);
    return;
  }
  // Makes up for a Wake that found the group closed. The flag is not reset, so a reopened menu
  // returns to its last focus rather than to firstSelected.
  if (!firstActivation && firstSelected) SelectFirst();
  if (engine::Object* selected = engine::Interface::Selected(); IsAllowed(selected) && selected->Active())
    lastFocusObject = selected;
  else if (engine::Object* fallback = Fallback())
    engine::Interface::Select(fallback);
}

engine::Object* KeepFocus::Fallback() const {
  for (const engine::Ref<engine::Object>& preferred : {lastFocusObject, firstSelected})
    if (preferred && preferred->Active()) return preferred;
  // The remembered and the first entry are both unusable here, so the first active one in authored
  // order is taken.
  for (const auto& entry : allowedObjects)
    if (entry && entry->Active()) return entry;
  return nullptr;
}
