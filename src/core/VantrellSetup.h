#pragma once

class VantrellSetup {
 public:
  static constexpr const char* VANTRELL_MODE_ENVVAR = "VANTRELL_LAUNCH_MODE";
  static bool IsVantrellRelease();  // it was started as a release
};
