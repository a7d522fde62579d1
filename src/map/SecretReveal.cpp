/*
 * Passes one secret to NewMapManager, for the map named in the record or for the current one.
 */
#include "map/SecretReveal.h"

#include "core/Core.h"
#include "map/NewMapManager.h"

DESCRIBE(SecretReveal, FIELDS(RevealSecret, MapId, SecretId, UseMapIdInsteadOfCurrentMap))

void SecretReveal::Reveal() const {
  NewMapManager& maps = *Core::NewMapManager;
  if (RevealSecret) maps.SetSecret(UseMapIdInsteadOfCurrentMap ? MapId : maps.GetCurrentMap(), SecretId, true);
}
