#pragma once
#include "ui/menus/OptionPages.h"

class ControlsMenuScreen;
class PauseWidget;

// The options of the pause menu and of the main menu. It also reads and writes the options file and the render-mode
// file (OptionsFiles.cpp).
class OptionsWidget : public OptionPages {
  COMPONENT(OptionsWidget, OptionPages)
  enum class GAME_OPTIONS { AUDIOLANGUAGE, TEXTLANGUAGE, ENABLEHOWTOPLAY, CLOUDSAVE, CONTROLSREMAP, TOUCH_REMAP };
  enum class ACCESSIBILITY_OPTIONS { RUMBLEENABLED, SHAKEENABLED, ACHIEVEMENTSPOPUPNABLED };
  enum class VIDEO_OPTIONS { VSYNC, WINDOWMODE, BRIGHTNES, RESOLUTION, FILTERING, RESOLUTIONMODE, RENDERMODES };
  enum class AUDIO_OPTIONS { MASTERVOLUME, EFFECTSVOLUME, MUSICVOLUME, VOICEOVERVOLUME };
  enum class RENDER_MODE_OPTIONS { PRESET };
  enum class TOUCH_CONTROLS { FLOATING_JOYSTICK };

  static constexpr std::string_view OPTIONS_SETTINGS_FILE = "/options_settings.json";
  static constexpr std::string_view RENDERMODE_OPTIONS_FILE = "rendermodes.conf";
  static constexpr const char* RENDERMODE_OPTIONS_KEY = "rendermode";
  static constexpr int RENDERMODE_NONE = -1;

  static inline engine::Ref<OptionsWidget> Instance;

  // Authored.
  std::map<GAME_OPTIONS, SelectableOption> gameElements;
  std::map<ACCESSIBILITY_OPTIONS, engine::Ref<engine::Object>> accessibilityElements;
  std::map<VIDEO_OPTIONS, engine::Ref<engine::Object>> videoElements;
  std::map<AUDIO_OPTIONS, engine::Ref<engine::Object>> audioElements;
  std::map<RENDER_MODE_OPTIONS, engine::Ref<engine::Object>> renderModesElements;
  std::map<TOUCH_CONTROLS, engine::Ref<engine::Object>> touchControlsElements;
  engine::Ref<engine::Object> acceptButton, navigationButtonsRoot;
  engine::Ref<engine::Object> control;  // optional; shown while there is a joystick
  engine::Ref<engine::Object> renderModesLeftArrow, renderModesRightArrow;
  engine::Ref<ControlsMenuScreen> controlsMenuScreen;

  int currentRenderMode = RENDERMODE_NONE;  // an index into TelevisionFilter's presets

  // ---- called by the pause menu
  void Initialize();
  void OnShow(bool optionsIsInitial);  // true: from the main menu
  void OnHide() { LeavePage(); }
  bool GoBack();  // false on the list page

  // ---- opening pages
  void ShowMenu(MENU menu);
  void Option_MenuGame() { ShowMenu(MENU::GAME); }
  void Option_MenuAccessibility();
  void Option_MenuVideo() { ShowMenu(MENU::VIDEO); }
  void Option_RenderModes() { ShowMenu(MENU::RENDER_MODES); }
  void Option_MenuAudio() { ShowMenu(MENU::AUDIO); }
  void Option_Tutorial();
  void ShowControlsRemap();
  void ShowTouchRemap();

  // ---- selecting a line by its key; a line's button does so by itself
  void Option_SelectGame(int idx) { SelectLine(MENU::GAME, idx); }
  void Option_SelectAccessibility(int idx) { SelectLine(MENU::ACCESSIBILITY, idx); }
  void Option_SelectVideo(int idx) { SelectLine(MENU::VIDEO, idx); }
  void Option_SelectRenderModePreset(int idx) { SelectLine(MENU::RENDER_MODES, idx); }
  void Option_SelectAudio(int idx) { SelectLine(MENU::AUDIO, idx); }
  void Option_SelectTouchControls(int idx) { SelectLine(MENU::TOUCH_REMAP, idx); }

  // ---- accepting and cancelling
  void Option_TouchAcceptOptions();                  // accepts the page that is shown
  void Option_AcceptControlsOptions() { GoBack(); }  // leaving that screen saves, unless there are conflicts
  void Option_CancelControlsOptions() { GoBack(); }
  void GoBackFromControlsRemapScreen() { GoBack(); }
  void LoadDefaultControlsData() {}
  void Option_AcceptTouchRemap();
  void Option_RestoreTouchRemap();

  // ---- leaving
  void Option_Resume() { Start(ResumeGame()); }
  void Option_MainMenu();
  void Option_Exit() { Option_MainMenu(); }
  void AskToReset();
  void Option_Reset();  // kills the player

  // ---- the options file; a damaged one is read up to the first wrong value
  static std::string GetPathOptionsSettings(std::string_view fileName = OPTIONS_SETTINGS_FILE);
  bool ReadOptionsFromFile();  // false: there was none
  // Language, scaling and volumes, for what is shown before there are systems. The banks must be loaded.
  static void UseStoredBasics();
  void WaitForDownload() { ReadOptionsFromFile(); }
  void WriteOptionsToFile() override;

  // ---- the file of the render mode
  void GetCurrentRenderModeSettings();
  void ShowRenderModesValues();   // also applies currentRenderMode to the TelevisionFilter
  void ReadRenderModeSettings();  // reads the file and applies it
  void Option_SaveRenderModesOptions();

 protected:
  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Tick() override;
  void Step(const Line& line, int direction) override;
  void ShowValues(MENU page) override;
  void SettleCloudSwitch() override;

 private:
  void LeavePage();
  void CloseForGood();
  void LeaveForMainMenu();
  void Ask(std::string_view question, void (OptionsWidget::*onYes)(), engine::Object& entry);  // that asks it
  engine::Sequence ResumeGame();
  void RefreshPixelPerfectCamera();
  void ApplyOptions(const engine::Json& options);
  void ApplyTouchLayout(const engine::Json& options);
  void ShowTouchLayout(std::string_view positions, std::string_view scales);  // the default where a text is empty
  engine::Json OptionsAsJson();

  engine::Ref<PauseWidget> _pauseMenu;
  // As the file has it, so that a run without touch controls writes it back unchanged.
  struct {
    std::string positions, scales;
    bool floatingJoystick = true;
  } _touchLayout;
};
