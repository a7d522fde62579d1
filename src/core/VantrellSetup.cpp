/*
 * Logs the launch mode from the environment; an unset variable does not count as release.
 */
#include "core/VantrellSetup.h"

#include <cstdlib>
#include <string>

#include "engine/base/Log.h"

bool VantrellSetup::IsVantrellRelease() {
  const char* mode = std::getenv(VANTRELL_MODE_ENVVAR);
  engine::Note(std::string("Vantrell Mode: ") + (mode ? mode : ""));
  return mode && std::string_view(mode) == "RELEASE";
}
