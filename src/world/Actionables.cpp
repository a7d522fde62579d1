/*
 * Saves and restores the single flag of two-state level objects, uses the actionables found on a
 * list of objects, and tells on which side of a thing the player stands.
 */
#include "world/Actionables.h"

#include "core/LogicManager.h"
#include "persistence/BasicPersistence.h"
#include "player/Zerizazu.h"

DESCRIBE(TwoStateActionable, FIELDS(persistState) CALLS(Use))

std::unique_ptr<PersistentData> TwoStateActionable::GetCurrentPersistentState(const std::string&, bool) {
  if (!persistState) return {};
  auto data = CreatePersistentData<BasicPersistence>();
  data->triggered = IsTriggered();
  return data;
}

void TwoStateActionable::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // A cast to a reference throws std::bad_cast if the data is of another type; there is no null to
  // test.
  if (persistState) RestoreState(dynamic_cast<const BasicPersistence&>(data).triggered);
}

void UseFirstActionables(std::span<const engine::Ref<engine::Object>> objects) {
  for (const engine::Object* object : objects)
    if (IActionable* actionable = object ? object->Get<IActionable>() : nullptr) actionable->Use();
}

void UseAllActionables(std::span<const engine::Ref<engine::Object>> objects) {
  for (const engine::Object* object : objects)
    if (object)
      for (IActionable* actionable : object->GetAll<IActionable>()) actionable->Use();
}

bool PlayerStandsOn(DamageableDirection side, const glm::vec3& ofPosition) {
  if (side == DamageableDirection::BOTH) return true;
  if (!Core::ready || !Core::Logic->Zerizazu) return false;
  // The comparison must agree with the side asked for. A player at x = 5 and a thing at x = 3 make
  // it true, so RIGHT holds; both at x = 3 make it false, so LEFT holds.
  return (Core::Logic->Zerizazu->Position().x > ofPosition.x) == (side == DamageableDirection::RIGHT);
}
