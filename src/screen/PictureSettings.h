#pragma once

// The picture options that belong to this device. They are kept in the preferences, not in the options file, which
// travels with the saved games.
struct PictureSettings {
  enum class Filtering { Disable, Enable, ForceEnable };  // Enable smooths only a scale that is no whole number
  static constexpr int kPlainBrightness = 60;             // leaves the picture as it was drawn

  bool vsync = true, fullScreen = false;
  int brightness = kPlainBrightness;
  Filtering filtering = Filtering::Enable;

  static PictureSettings Current();
  void Apply() const;  // and keeps them for the next start
  static void Restore();
  static void RefreshPicture();  // after the scale has changed
};
