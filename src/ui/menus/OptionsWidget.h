#pragma once
#include "engine/scene/Component.h"

// What the player has set for all his games, and the two files that keep it. The values below are what a menu edits;
// the game itself goes by its systems, which get them when a file is read.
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
  int currentRenderMode = RENDERMODE_NONE;  // one of the old televisions

  SCALING_STRATEGY GetScalingStrategy() const { return currentScalingStrategy; }

  // ---- the values of one page, as the systems have them now; before writing, take all that were not edited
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
  void ShowRenderModesValues();   // switches that television on
  void ReadRenderModeSettings();  // both
  void Option_SaveRenderModesOptions();

 protected:
  void Wake() override { Instance = this; }

 private:
  void ApplyOptions(const engine::Json& options);
  engine::Json OptionsAsJson() const;
};
