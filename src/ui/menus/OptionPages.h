#pragma once
#include <map>

#include "engine/classes/EnumNames.h"
#include "engine/interface/Controls.h"
#include "engine/picture/Window.h"
#include "ui/controls/MenuAxis.h"

class TutorialWidget;

// One line of the game page. Without the last two, the line's child "Selection" and its first text are taken.
struct SelectableOption {
  RECORD(SelectableOption)
  engine::Ref<engine::Object> parent, selectionTransform;
  engine::Ref<engine::Text> highlightableText;
};

// The pages of an options screen: the values that are edited, how a line steps and shows its value, and how a page is
// captured from the game's systems and applied to them. A subclass names its lines (AddLines) and keeps the files.
//
// To add an option: a field here, a row in the table of OptionPages.cpp, a key in the subclass's enumeration, and a
// line in content/templates/ui/options/menu.json.
class OptionPages : public engine::Component {
  COMPONENT(OptionPages, engine::Component)
  enum class MENU { OPTIONS, GAME, ACCESSIBILITY, VIDEO, AUDIO, TUTORIAL, CONTROLS, RENDER_MODES, TOUCH_REMAP };
  enum class SCALING_STRATEGY { PIXEL_PERFECT, SCALE };  // by whole numbers, with borders; or to fill the window
  using Resolution = engine::Window::Resolution;
  static constexpr int VirtualFrameWidth = 640, VirtualFrameHeight = 360;

  // Authored.
  std::map<MENU, engine::Ref<engine::Object>> optionsRoot;  // each has a Group, and its entries in "Selection"
  engine::Colour optionNormalColor{248 / 255.f, 228 / 255.f, 199 / 255.f, 1};
  engine::Colour optionHighligterColor{206 / 255.f, 216 / 255.f, 127 / 255.f, 1};
  int minBrightness = 20, maxBrightness = 100, stepBrightness = 5;
  int minVolume = 0, maxVolume = 100, stepVolume = 10;
  engine::Ref<engine::Sprite> spriteOn, spriteOff;  // of the entries of the list page
  engine::Ref<engine::Object> languageRoot;         // optional: a button for each language
  engine::Ref<engine::Text> acceptOrApplyButton;
  // Entries of the list page that the main menu's options lack; their parents are switched.
  engine::Ref<engine::Object> TutorialMenuOption, ResetOption, ExitToMainMenuOption, ResumeGameOption;
  engine::Ref<engine::Object> whereHeWakes;  // optional: in the story he goes on from an altar, wherever he leaves
  std::string soundBack = "event:/SFX/UI/ChangeTab";

  // The values that the pages edit. The game's systems get them when a page is accepted.
  int currentTextLanguageIndex = 0, currentAudioLanguageIndex = 0;
  bool currentEnableHowToPlay = true, currentEnableCloudSave = true;
  bool currentEnableRumble = true, currentEnableShake = true, currentEnableAchievementsPopup = false;
  bool currentVsync = true, currentFullScreen = false;
  int currentBrightness = 0, currentFilter = 1;
  int currentResolution = -1, appliedResolutionIndex = 0;                     // into resolutions
  SCALING_STRATEGY currentScalingStrategy = SCALING_STRATEGY::PIXEL_PERFECT;  // is kept nowhere else
  int currentMasterVolume = 100, currentEffectsVolume = 100, currentMusicVolume = 100, currentVoiceoverVolume = 100;

  MENU currentMenu = MENU::OPTIONS;
  std::vector<Resolution> resolutions;

  SCALING_STRATEGY GetScalingStrategy() const { return currentScalingStrategy; }
  void ResetMenus();
  void Option_OnSelect(engine::Object* item);  // an entry of the list page
  void UpdateMenuButtons();                    // the entries that are missing in the main menu

  // ---- copy one page's values from the systems
  void GetCurrentGameSettings();
  void GetCurrentAccessibilitySettings();
  void GetCurrentVideoSettings();
  void GetCurrentAudioSettings();

  // ---- apply one page, and write the file
  void Option_AcceptGameOptions();
  void Option_AcceptAccesibilityOptions();
  void Option_AcceptVideoOptions();
  void Option_AcceptAudioOptions();
  virtual void WriteOptionsToFile() {}

  // ---- resolutions; only the one that the screen has is offered, so the last two are unused so far
  virtual void InitializeSupportedResolutions();
  static std::vector<Resolution> GetValidResolutions(std::vector<Resolution> res);
  Resolution GetFitResolution(const std::vector<Resolution>& available, int savedScreenResIndex) const;
  void ApplyVideoOptionsFromFile();

  // ---- the tutorials that the player has seen
  void UpdateTutorials();
  void SelectPreviousTutorial() { TurnTutorial(-1); }
  void SelectNextTutorial() { TurnTutorial(1); }

  // For pages without a Column, which links its entries itself; there is none now.
  static void LinkButtonsVertical(engine::Selectable& first, engine::Selectable& second, bool firstAndLast);
  static void LinkButtonsHorizontal(engine::Selectable& first, engine::Selectable& second);
  static void DeleteAllChildren(engine::Object& parent);

 protected:
  struct Rule;
  struct Line {
    MENU page;
    int key;
    const Rule* rule;  // none: a button, or a line that the subclass steps and shows
    engine::Ref<engine::Object> object, marker;
    engine::Ref<engine::Text> value;
  };

  void Wake() override;
  void Begin() override;

  // The name of a key chooses the line's rule.
  template <class Key, class Element>
  void AddLines(MENU page, const std::map<Key, Element>& elements) {
    for (const auto& [key, element] : elements) AddLine(page, int(key), engine::NameOf(key), element);
  }
  const Line* FindLine(MENU page, int key) const;
  void SelectLine(MENU page, int key);
  virtual void Step(const Line& line, int direction);
  void StepSelected(int direction);
  virtual void ShowValues(MENU page);
  static std::string SwitchText(bool on);

  engine::Object* RootOf(MENU page) const;
  void ShowPage(MENU page);  // with its values as the systems have them
  void SelectFirstEntry();
  void HideTutorials();
  void WriteWithOtherPages(MENU applied);  // captures all pages but that one first
  virtual void SettleCloudSwitch() {}
  virtual void ApplyVideo();
  void SetCameraShake(bool wanted);  // in the arcade it only takes effect afterwards

  bool initialOptions = false;  // opened from the main menu
  engine::Ref<engine::Object> optionLastSelected;
  AxisPush lastHorizontalInOptions;
  std::vector<std::string> tutorialOrder;

 private:
  static const Rule* FindRule(MENU page, std::string_view key);
  void AddLine(MENU page, int key, std::string_view name, const SelectableOption& parts);
  void AddLine(MENU page, int key, std::string_view name, const engine::Ref<engine::Object>& object);
  void TouchArrow(int key, int direction);
  void DrawLine(const Line& line, bool selected) const;
  void SetOptionSelected(engine::Object& option, bool selected) const;
  void FillLanguageButtons();
  void Capture(MENU page);
  engine::Sequence ChangeLanguage();
  void RestoreCameraShake();
  void TurnTutorial(int by);
  void ShowTutorial();

  std::vector<Line> _lines;
  std::map<MENU, int> _selectedKeys;
  bool _shakeOutsideArcade = true;
  int currentTutorial = 0;
  std::map<std::string, engine::Ref<TutorialWidget>> tutorialInstances;
};
