#pragma once
#include "engine/math/Curve.h"
#include "ui/menus/OptionPages.h"

class BaseMenuScreen;
struct DataMapReveal;

// The pause screen before PauseWidget: the map of MapManager, a legend, and the options. Its animator shows the page of
// each state. The map's half is in MapMenuWidgetMap.cpp.
class MapMenuWidget : public OptionPages {
  COMPONENT(MapMenuWidget, OptionPages)
  enum class STATE { STATE_OFF, STATE_MAP, STATE_LEYEND, STATE_OPTIONS };
  enum class GAME_OPTIONS { AUDIOLANGUAGE, TEXTLANGUAGE, ENABLEHOWTOPLAY, CONTROLSREMAP };
  enum class ACCESSIBILITY_OPTIONS { RUMBLEENABLED, SHAKEENABLED };
  enum class VIDEO_OPTIONS { VSYNC, WINDOWMODE, BRIGHTNES, RESOLUTION, FILTERING, RESOLUTIONMODE };
  enum class AUDIO_OPTIONS { MASTERVOLUME, EFFECTSVOLUME, MUSICVOLUME, VOICEOVERVOLUME };
  // Moves the icons whose snapped height lies between the first two.
  struct RangePixels {
    RECORD(RangePixels)
    int cellMin = 0, cellMax = 0, value = 0;
  };
  using Objects = std::vector<engine::Ref<engine::Object>>;

  // Authored: the map. Lengths are in its pixels.
  engine::Ref<engine::Object> mapBigLayout;
  engine::Ref<engine::Text> domainCaption, zoneCaption;
  float scrollSpeedX = 1000, scrollSpeedY = 400;
  glm::vec2 scrollLimitsMin{0}, scrollLimitsMax{0};
  engine::Colour mapElementColor{1, 1, 1, 0.4f}, mapPlayerColor{1, 1, 1, 0.6f};
  engine::Colour mapNotSelected{0.7f, 0.7f, 0.7f, 1}, mapSelected;
  engine::Ref<engine::Sprite> playerSprite, mapGateVertical, mapDoorOpen, mapDoorClose, mapPrieDieuLight,
      mapPrieDieuOff, mapSwordGrade, mapTravel, mapGuiltDrop;
  float mapEpsilonSqrDistance = 30;  // at which the return to the player ends
  engine::Curve automaticFactor;     // of that return's speed, over its seconds
  float CELL_WIDTH = 18, CELL_HEIGHT = 10, FACTOR_X = 1, FACTOR_Y = 1;
  std::vector<RangePixels> cellPixelFix;
  Objects elementsWhenEnabled, elementsWhenDisabled;  // with a map of this zone, and without

  // Authored: the options.
  std::map<GAME_OPTIONS, SelectableOption> gameElements;
  std::map<ACCESSIBILITY_OPTIONS, engine::Ref<engine::Object>> accessibilityElements;
  std::map<VIDEO_OPTIONS, engine::Ref<engine::Object>> videoElements;
  std::map<AUDIO_OPTIONS, engine::Ref<engine::Object>> audioElements;
  engine::Ref<BaseMenuScreen> controlsMenuScreen;

  int mapPosX = 0, mapPosY = 0;  // the map position at the view's centre; even numbers

  STATE State() const { return currentState; }
  bool currentlyActive() const { return currentState != STATE::STATE_OFF; }
  void Show(bool b);
  void ShowOptionsOutsideMap();
  void GoBack();
  void ShowOrHideLeyend();

  glm::vec3 SnapToMapCell(glm::vec3 pos, bool changeX) const;
  void SetMapFocusOnPosition(float x, float y);

  // ---- the options
  void ShowOptions();
  void Option_MenuGame() { OpenPage(MENU::GAME); }
  void Option_MenuAccessibility() { OpenPage(MENU::ACCESSIBILITY); }
  void Option_MenuVideo() { OpenPage(MENU::VIDEO); }
  void Option_MenuAudio() { OpenPage(MENU::AUDIO); }
  void Option_Tutorial();
  void ShowControlsRemap() { OpenPage(MENU::CONTROLS); }
  bool IsInControlRemapScreen() const { return InOptions() && currentMenu == MENU::CONTROLS; }
  void Option_SelectGame(int idx) { SelectLine(MENU::GAME, idx); }
  void Option_SelectAccessibility(int idx) { SelectLine(MENU::ACCESSIBILITY, idx); }
  void Option_SelectVideo(int idx) { SelectLine(MENU::VIDEO, idx); }
  void Option_SelectAudio(int idx) { SelectLine(MENU::AUDIO, idx); }
  void Option_AcceptControlsOptions();
  void GoBackFromControlsRemapScreen() { GoBack(); }
  void Option_Resume();
  void Option_MainMenu();
  void Option_Exit() { Option_MainMenu(); }
  void Option_Reset();

  void InitializeSupportedResolutions() override;  // all that the display offers
  void ReadOptionsFromFile();
  void WriteOptionsToFile() override;  // its eight keys, before the others that the file has

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void Gone() override;
  void Step(const Line& line, int direction) override;
  void ShowValues(MENU page) override;
  void ApplyVideo() override;

 private:
  bool InOptions() const { return currentState == STATE::STATE_OPTIONS; }
  void SetState(STATE state);
  void Open(STATE state);
  void Close();
  void OpenPage(MENU page);
  engine::Sequence ReadOptionsWhenReady();
  engine::Sequence ResumeGame();

  void ShowMap();
  void CreateMap();
  static engine::Image& CreateUIMapImage(engine::Object& parent, const std::string& name, glm::vec2 position,
                                         engine::Sprite* sprite);
  void UpdateZoneElements(const DataMapReveal& zone);
  void UpdateMap();
  glm::vec2 StepTowardsPlayer(bool justBegun);
  void UpdateDomainAndZoneName();

  STATE currentState = STATE::STATE_OFF;
  bool mapEnabled = true, automaticScroll = false;
  float timeInAutomatic = 0;
  glm::vec2 _lastStep{0};  // of the return to the player
  std::map<std::string, engine::Ref<engine::Image>> mapPieces;
  engine::Ref<engine::Image> lastSelectedMapPiece;
  engine::Ref<engine::Object> playerSpriteInMap, elementsRoot;
};
