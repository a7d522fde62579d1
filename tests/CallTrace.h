#pragma once
#include <string>
#include <utility>

// The components of a test append to this text, so that the test can check the order of their calls.
inline std::string trace;
inline std::string Said() { return std::exchange(trace, {}); }  // and clears it
