#include "engine/app/Browser.h"

#include <SDL.h>

#include "engine/base/Log.h"

namespace engine {

void OpenInBrowser(const std::string& address) {
  if (!address.starts_with("https://") && !address.starts_with("http://"))
    return Error("\"" + address + "\" is no web address");
  if (SDL_OpenURL(address.c_str()) != 0) Error("Can't open " + address + ": " + SDL_GetError());
}

}  // namespace engine
