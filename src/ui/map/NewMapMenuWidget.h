#pragma once
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "engine/tween/Tween.h"
#include "ui/map/MapRenderer.h"
#include "ui/menus/PauseWidget.h"

class InputIcon;
class NewMapMenuWidgetMarkItem;

// The map page of the pause menu. In SHOW mode the player scrolls, zooms and sets marks; in TELEPORT mode a cursor
// jumps between the prie-dieus, and submit travels to one. A finger drags the map, or taps a cell.
class NewMapMenuWidget : public engine::Component, public engine::DragHandler, public engine::PointerClickHandler {
  COMPONENT(NewMapMenuWidget, engine::Component)
  using MapModes = PauseWidget::MapModes;

  // Authored.
  engine::Ref<engine::Text> DistrictText, ZoneText, PercentText, CherubsText;
  engine::Ref<engine::Object> MapContent, CursorElement, CursorTeleportElement, noMapText;
  std::vector<engine::Ref<MapRendererConfig>> RendererConfigs;  // the zoom levels; it opens on the first
  engine::Ref<engine::Object> MapControlsRootNormal, MapControlsRootTeleport, MapControlsNotMap;
  engine::Ref<engine::Object> selectMarkRoot, markTemplateElement;
  engine::Ref<engine::Image> MarkFrameImage;
  engine::Ref<InputIcon> zoomIconInput;
  engine::Ref<engine::Object> addMarkNormalButton, addMarkDisableButton, removeMarkButton;
  engine::Ref<engine::Object> teleportNormalButton, teleportDisableButton;
  bool UseSpeedInTeleport = true;   // or TeleportTime
  float TeleportSpeed = 400;        // points a second
  float TeleportTime = 0.4f;        // seconds
  bool AllowChangeInTween = false;  // the stick may choose anew while the cursor moves
  engine::Ease TeleportEase = engine::Ease::InOutQuad;
  float TeleportMovementEpsilon = 0.2f;  // the stick's dead zone
  std::string TeleportSoundFound = "event:/SFX/UI/ChangeTab";
  std::string TeleportSoundNotFound = "event:/SFX/UI/ChangeSelection";
  std::vector<float> AnglesToCheckNear{30, 40, 60};  // degrees to either side of the stick

  MapModes CurrentMapMode = MapModes::SHOW;

  // ---- called by the pause menu
  void Initialize();  // draws the map as it is now
  void OnShow(MapModes mapMode);
  bool GoBack();  // always false
  void CenterView();
  void SubmitPressed();
  void UITabLeft() { SelectMarkItem(currentMarkItem - 1); }
  void UITabRight() { SelectMarkItem(currentMarkItem + 1); }

  // ---- for on-screen buttons
  void ZoomIn() { Zoom(CurrentRendererIndex - 1); }
  void ZoomOut() { Zoom(CurrentRendererIndex + 1); }
  void ChangeMapView();  // to the next zoom level, round and round
  void ToogleMarks();
  void PressMark(int mark);

  void OnDrag(engine::PointerEvent* event) override;
  void OnPointerClick(engine::PointerEvent* event) override;

 protected:
  void Wake() override;
  void Tick() override;

 private:
  static constexpr float MovementEpsilon = 0.08f, kZoomDeadZone = 0.2f;
  static constexpr float MARK_MAX_COOLDOWN_TIME = 0.5f;  // seconds after opening in which no mark is set

  // A copy of a revealed cell's data, since NewMapManager may replace all cells while the page fades out.
  struct Cell {
    ZoneKey ZoneId;
    EditorMapCellData::CellType Type;
  };

  void UpdateCurrentRenderer();
  void UpdateCellData();
  void SetSelection(const ZoneKey& zone, bool selected);
  void Zoom(int level);
  void RefreshZoomIcon();
  void ControlZoom();

  bool UsesMarks() const { return CurrentRenderer && CurrentRenderer->Config->UseMarks; }
  void UpdateElementsByMode();
  void CreateMarkItems();
  void SelectMarkItem(int index);
  void UpdateScrollToCurrent();
  void UpdateMarkButtons();
  void MarkPressed();

  void ControlTeleportMovement();
  std::optional<CellKey> NearestPrieDieu(glm::vec2 direction, float cone) const;
  void MoveTeleport(CellKey target);
  void EndMoveTeleport() { teleportMoving = false; }
  void EndCursor();
  const Cell* GetTeleportCell() const;
  void TeleportPressed();

  engine::Ref<BasicUIBlockingWidget> ParentWidget;
  std::map<CellKey, Cell> CellsDict;
  std::map<ZoneKey, std::vector<CellKey>> KeysByZone;
  std::vector<std::unique_ptr<MapRenderer>> MapRenderers;
  int CurrentRendererIndex = 0;
  MapRenderer* CurrentRenderer = nullptr;  // none while the zone has no map
  std::optional<CellKey> CurrentKey;
  const Cell* CurrentCell = nullptr;  // whose names are shown
  bool mapEnabled = false;

  bool IsEnableMarkSelector = false, canAddMark = false, canRemoveMark = false;
  std::vector<engine::Ref<NewMapMenuWidgetMarkItem>> markItems;
  int currentMarkItem = -1, visibleMarksInScroll = 0;
  float markCurrentCooldownTime = 0, markUISize = 0;
  engine::Ref<engine::ScrollView> scrollRect;

  bool teleportMoving = false, canPlayTeleportNotFoundSound = true;
  CellKey TeleportTarget;
  engine::Tween TeleportTween, TeleportCursorTween;
  engine::Ref<engine::ScreenRect> TeleportTransform;
  glm::vec2 TeleportStart{0};  // the cursor's size at rest
};
