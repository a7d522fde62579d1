#pragma once

// Unused so far.
class VantrellSetup {
 public:
  static constexpr const char* VANTRELL_MODE_ENVVAR = "VANTRELL_LAUNCH_MODE";
  static bool IsVantrellRelease();  // whether that environment variable asks for release mode
};
