#pragma once
#include <string>

namespace engine {

// Hands an http or https address to the platform's browser, with no shell in between. A failure is logged.
void OpenInBrowser(const std::string& address);

}  // namespace engine
