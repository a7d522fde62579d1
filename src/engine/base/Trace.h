#pragma once
#include <exception>
#include <string>

namespace engine {

// The functions through which an exception of this thread was thrown, innermost first, a line for each. Empty if it was
// not the last one, or where the system can't tell.
std::string TraceOf(const std::exception& exception);

std::string Demangled(const char* name);

}  // namespace engine
