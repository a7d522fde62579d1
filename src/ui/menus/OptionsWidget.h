#pragma once
#include "engine/scene/Component.h"

// Reads and writes the options file and the render-mode file. The menus edit the current… fields; the game's systems
// hold the values in effect, and get them when a file is read.
class OptionsWidget : public engine::Component {
  COMPONENT(OptionsWidget, engine::Component)
  enum class SCALING_STRATEGY { PIXEL_PERFECT, SCALE };  // by whole numbers, with borders; or to fill the window

  static constexpr std::string_view OPTIONS_SETTINGS_FILE = "/options_settings.json";
  static constexpr std::string_view RENDERMODE_OPTIONS_FILE = "rendermodes.conf";
  static constexpr const char* RENDERMODE_OPTIONS_KEY = "rendermode";
  static constexpr int RENDERMODE_NONE = -1;

  static inline engine::Ref<OptionsWidget> Instance;

  int currentTextLanguageIndex = 0, currentAudioLanguageIndex = 0;
  bool currentEnableHowToPlay = true;
  bool currentEnableRumble = true, currentEnableShake = true, currentEnableAchievementsPopup = false;
  SCALING_STRATEGY currentScalingStrategy = SCALING_STRATEGY::PIXEL_PERFECT;  // is kept nowhere else
  int currentMasterVolume = 100, currentEffectsVolume = 100, currentMusicVolume = 100, currentVoiceoverVolume = 100;
  int currentRenderMode = RENDERMODE_NONE;  // an index into TelevisionFilter's presets

  SCALING_STRATEGY GetScalingStrategy() const { return currentScalingStrategy; }

  // ---- copy one page's values from the systems; call them for the pages that were not edited before writing
  void GetCurrentGameSettings();
  void GetCurrentAccessibilitySettings();
  void GetCurrentAudioSettings();

  // ---- the options file; of a damaged one, what stands before the first fault counts
  static std::string GetPathOptionsSettings(std::string_view fileName = OPTIONS_SETTINGS_FILE);
  bool ReadOptionsFromFile();  // false: there was none
  void WaitForDownload() { ReadOptionsFromFile(); }
  void WriteOptionsToFile();

  // ---- the file of the render mode
  void GetCurrentRenderModeSettings();
  void ShowRenderModesValues();   // applies currentRenderMode to the TelevisionFilter
  void ReadRenderModeSettings();  // reads the file and applies it
  void Option_SaveRenderModesOptions();

 protected:
  void Wake() override { Instance = this; }

 private:
  void ApplyOptions(const engine::Json& options);
  engine::Json OptionsAsJson() const;
};
