/*
 * Gives scene objects their defaults for saving: the id of their UniqueId component, and no record
 * at all.
 */
#include "persistence/PersistentObject.h"

DESCRIBE(UniqueId, FIELDS(uniqueId))
DESCRIBE(PersistentObject, FIELDS(IgnorePersistence))

std::string PersistentObject::GetPersistenID() const {
  const auto* id = Get<UniqueId>();
  return id ? id->uniqueId : "";
}

std::unique_ptr<PersistentData> PersistentObject::GetCurrentPersistentState(const std::string&, bool) { return {}; }
