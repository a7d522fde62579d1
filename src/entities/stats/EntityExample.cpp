/*
 * Keeps named flags in a vector; SetFlag adds a flag only when it is absent, so none is listed
 * twice.
 */
#include "entities/stats/EntityExample.h"

#include <algorithm>

void EntityExample::SetFlag(const std::string& flag, bool active) {
  if (active == HasFlag(flag)) return;
  if (active)
    _flags.push_back(flag);
  else
    std::erase(_flags, flag);
  OnFlagChanged(flag, active);
}

bool EntityExample::HasFlag(const std::string& key) const { return std::ranges::find(_flags, key) != _flags.end(); }
