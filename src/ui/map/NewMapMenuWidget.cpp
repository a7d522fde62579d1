/*
 * Runs the map page on its own copy of the revealed cells. Initialize fills CellsDict and
 * KeysByZone and draws a renderer for each zoom level; OnShow, which needs that done, sets the
 * mode and puts the first renderer on screen. From then on the cell at the centre of
 * CurrentRenderer acts as the cursor: stick, drag, tap or tween moves the map beneath it, and
 * marks and travel apply to that cell. Tick refreshes what may be done there, and the press
 * handlers act on it. A change of zoom swaps CurrentRenderer and sets up selection, centre and
 * mark bar again.
 */
#include "ui/map/NewMapMenuWidget.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "audio/FMODAudioManager.h"
#include "core/util/Text.h"
#include "engine/content/Copy.h"
#include "engine/scene/Time.h"
#include "input/InputIcon.h"
#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/controls/KeyHint.h"
#include "ui/map/NewMapMenuWidgetMarkItem.h"
#include "world/interactables/CherubCaptor.h"

DESCRIBE(NewMapMenuWidget,
         FIELDS(DistrictText, ZoneText, PercentText, CherubsText, MapContent, CursorElement, CursorTeleportElement,
                noMapText, RendererConfigs, MapControlsRootNormal, MapControlsRootTeleport, MapControlsNotMap,
                selectMarkRoot, markTemplateElement, MarkFrameImage, zoomIconInput)
             FIELDS(addMarkNormalButton, addMarkDisableButton, removeMarkButton, teleportNormalButton,
                    teleportDisableButton, UseSpeedInTeleport, TeleportSpeed, TeleportTime, AllowChangeInTween,
                    TeleportEase, TeleportMovementEpsilon, TeleportSoundFound, TeleportSoundNotFound, AnglesToCheckNear)
                 CALLS(CenterView, UITabLeft, UITabRight, ZoomIn, ZoomOut, ChangeMapView, ToogleMarks, PressMark))

// ---- opening and closing

void NewMapMenuWidget::Wake() {
  ParentWidget = Host().GetAbove<BasicUIBlockingWidget>(engine::Search::All);
  TeleportTransform = CursorTeleportElement->Get<engine::ScreenRect>();
  // Read before any tween has stretched the cursor, since EndCursor goes back to this size.
  TeleportStart = TeleportTransform->Size();
  scrollRect = selectMarkRoot->GetBelow<engine::ScrollView>(engine::Search::All);
  // Narrow cones must come first, because ControlTeleportMovement stops at the first cone that
  // holds a target.
  std::ranges::sort(AnglesToCheckNear);
}

void NewMapMenuWidget::Initialize() {
  // The page may have closed in the middle of a jump. If teleportMoving stayed true, drags would
  // be ignored, and the stick too unless AllowChangeInTween is set.
  TeleportTween.Kill();
  EndMoveTeleport();
  EndCursor();

  Core::NewMapManager->RevealCellInCurrentPlayerPosition();  // he may have stepped into it a moment ago
  const NewMapManager& map = *Core::NewMapManager;
  const std::vector<const CellData*> Cells = map.GetAllRevealedCells();
  // CurrentCell points into CellsDict, so it is dropped before the entries go.
  CurrentCell = nullptr;
  CellsDict.clear();
  KeysByZone.clear();
  int counted = 0;
  for (const CellData* cell : Cells) {
    CellsDict[cell->CellKey] = {cell->ZoneId, cell->Type};
    KeysByZone[cell->ZoneId].push_back(cell->CellKey);
    counted += !cell->IgnoredForMapPercentage;
  }
  // Integer division rounds down, so 399 cells of 400 show as 99%. A total of zero shows 0%
  // instead of dividing by it.
  const int total = map.GetTotalCells();
  PercentText->text = std::to_string(total ? counted * 100 / total : 0) + "%";
  CherubsText->text = Formatted("%d/%d", CherubCaptorPersistentObject::CountRescuedCherubs(),
                                CherubCaptorPersistentObject::TOTAL_NUMBER_OF_CHERUBS_FOR_AC13);

  // Renderers outlive a closing of the page. A later call adds only those still lacking and draws
  // the old ones anew.
  for (size_t i = MapRenderers.size(); i < RendererConfigs.size(); ++i)
    MapRenderers.push_back(std::make_unique<MapRenderer>(*RendererConfigs[i], *MapContent, std::to_string(i)));
  const std::vector<CellKey> secrets = map.GetAllRevealSecretsCells();
  const MapRenderer::Marks marks = map.GetAllMarks();
  for (const auto& renderer : MapRenderers) {
    renderer->Render(Cells, secrets, marks, map.GetPlayerCell());
    renderer->Root->SetActive(false);
  }
  // Every renderer is hidden by now, so with no current one UpdateCurrentRenderer has nothing to
  // put away and just turns on its choice.
  CurrentRendererIndex = 0;
  CurrentRenderer = nullptr;

  markItems.clear();
  currentMarkItem = -1;
  markTemplateElement->SetActive(false);
  // The step from one item to the next: its width and a gap of 2. With items 30 wide the step is
  // 32, and a bar 200 wide shows 200 / 32 = 6 whole items.
  markUISize = markTemplateElement->Need<engine::ScreenRect>().Size().x + 2;
  visibleMarksInScroll = int(scrollRect->Area().Size().x / markUISize);
}

void NewMapMenuWidget::OnShow(MapModes mapMode) {
  TouchControllerVisibility::ShowMapController();
  CurrentMapMode = mapMode;
  CurrentRendererIndex = 0;
  RefreshZoomIcon();
  IsEnableMarkSelector = false;
  // Must be settled before UpdateCurrentRenderer, which picks a renderer only if this is true. It
  // also implies that MapRenderers isn't empty, which ChangeMapView relies on for its modulo.
  mapEnabled = Core::NewMapManager->CanShowMapInCurrentZone() && !MapRenderers.empty();
  UpdateCurrentRenderer();
  MapControlsRootNormal->SetActive(mapEnabled && mapMode == MapModes::SHOW);
  MapControlsRootTeleport->SetActive(mapEnabled && mapMode == MapModes::TELEPORT);
  MapControlsNotMap->SetActive(!mapEnabled);
  teleportNormalButton->SetActive(false);
  teleportDisableButton->SetActive(true);
  markCurrentCooldownTime = 0;
}

bool NewMapMenuWidget::GoBack() {
  Core::UI->ShowTouchGamePlayUI = true;
  TouchControllerVisibility::HideMapController();
  return false;
}

// ---- input

static glm::vec2 MenuStick() {
  const engine::InputPlayer& player = engine::Input::Player();
  return {player.AxisRaw(InputActions::UI_Horizontal), player.AxisRaw(InputActions::UI_Vertical)};
}

void NewMapMenuWidget::Tick() {
  // There is no renderer before OnShow or in a zone without a map. The code below, GetTeleportCell
  // included, uses it unchecked.
  if (!CurrentRenderer || !ParentWidget->IsActive()) return;
  const MapRendererConfig& config = *CurrentRenderer->Config;
  const glm::vec2 stick = MenuStick();
  // The larger axis alone decides, so a stick at (0.07, 0.07) is still at rest. The map moves
  // against the stick, which makes the view travel with it, and unscaled time keeps the speed the
  // same if game time is slowed or stopped.
  if (CurrentMapMode == MapModes::SHOW && std::max(std::abs(stick.x), std::abs(stick.y)) >= MovementEpsilon)
    CurrentRenderer->MoveCenter({stick * -(config.MovementSpeed * engine::Time::unscaledDelta), 0});

  const CellKey centre = CurrentRenderer->GetCenterCell();
  // The exchange stores the new centre and compares the old one, so the names are looked up only
  // when the cell changes. Without CenterAtPlayer, CurrentKey stays the player's cell that
  // CenterView put there.
  if (config.CenterAtPlayer && std::exchange(CurrentKey, centre) != centre) UpdateCellData();
  if (config.UseMarks && IsEnableMarkSelector) {
    // A cell that has a mark can only lose it, so canAddMark and canRemoveMark are never both
    // true. MarkPressed and UpdateMarkButtons depend on that. The cooldown runs only while the
    // selector is on.
    canRemoveMark = Core::NewMapManager->IsMarkOnCell(centre);
    canAddMark = !canRemoveMark && Core::NewMapManager->CanAddMark(centre);
    if (markCurrentCooldownTime < MARK_MAX_COOLDOWN_TIME) markCurrentCooldownTime += engine::Time::unscaledDelta;
    UpdateMarkButtons();
  }

  // Zooming comes last because it may swap CurrentRenderer, while config and centre above belong
  // to the old one.
  if (CurrentMapMode == MapModes::SHOW) return ControlZoom();
  ControlTeleportMovement();
  teleportNormalButton->SetActive(GetTeleportCell());
  teleportDisableButton->SetActive(!GetTeleportCell());
}

void NewMapMenuWidget::SubmitPressed() { CurrentMapMode == MapModes::TELEPORT ? TeleportPressed() : MarkPressed(); }

// Left alone during a jump, when the tween is setting the centre itself.
void NewMapMenuWidget::OnDrag(engine::PointerEvent* event) {
  if (CurrentRenderer && !teleportMoving) CurrentRenderer->MoveCenter({event->moved, 0});
}

// Turns the tapped point into a cell by rounding, as cells are centred on multiples of their size:
// at a width of 16, x = 39 gives 2.44 and so column 2. Unrevealed cells are ignored. In SHOW mode
// the map centres on the cell at once; in TELEPORT mode only a PrieDieu cell starts a jump.
void NewMapMenuWidget::OnPointerClick(engine::PointerEvent* event) {
  if (!UsesMarks()) return;
  const glm::vec2 place = CurrentRenderer->Root->ToLocal({event->position, 0});
  const CellKey cell{int(std::round(place.x / CurrentRenderer->CellSizeX)),
                     int(std::round(place.y / CurrentRenderer->CellSizeY))};
  if (!CellsDict.contains(cell)) return;
  if (CurrentMapMode == MapModes::SHOW) return CurrentRenderer->SetCenterCell(cell);
  if (CellsDict[cell].Type == EditorMapCellData::CellType::PrieDieu) MoveTeleport(cell);
}

// ---- the view

void NewMapMenuWidget::UpdateCurrentRenderer() {
  if (CurrentRenderer) {
    CurrentRenderer->ResetSelection();
    CurrentRenderer->Root->SetActive(false);
  }
  // The index is in range here: OnShow sets it to 0, and Zoom checks it before storing it.
  CurrentRenderer = mapEnabled ? MapRenderers[CurrentRendererIndex].get() : nullptr;
  CurrentKey.reset();
  if (CurrentRenderer) CurrentRenderer->Root->SetActive(true);
  CursorElement->SetActive(UsesMarks() && CurrentMapMode == MapModes::SHOW);
  CursorTeleportElement->SetActive(UsesMarks() && CurrentMapMode == MapModes::TELEPORT);
  CenterView();
  noMapText->SetActive(!mapEnabled);
  // With a renderer, CenterView has just done this and the call returns early. Without one,
  // CenterView does nothing, and this call is what clears the names left from before.
  UpdateCellData();
  // A change of zoom therefore turns the selector back on, even if ToogleMarks had switched it
  // off.
  IsEnableMarkSelector = UsesMarks() && CurrentMapMode == MapModes::SHOW;
  currentMarkItem = -1;
  UpdateElementsByMode();
}

void NewMapMenuWidget::CenterView() {
  if (!CurrentRenderer) return;
  const MapRendererConfig& config = *CurrentRenderer->Config;
  CurrentRenderer->ResetSelection();
  // Forgetting the old cell makes UpdateCellData select the zone again. Otherwise it would see the
  // same zone as before and return, leaving the renderer without the selection just reset.
  CurrentCell = nullptr;
  CurrentKey = Core::NewMapManager->GetPlayerCell();
  CurrentRenderer->SetCenterCell(config.CenterAtPlayer ? CurrentKey
                                                       : CellKey{int(config.centerCell.x), int(config.centerCell.y)});
  UpdateCellData();
}

// UpperCase, and also the accented letters from à to þ. In UTF-8 their second byte is 0x20 above their capital's.
static std::string InCapitals(std::string_view words) {
  std::string capitals = UpperCase(words);
  for (size_t i = 1; i < capitals.size(); ++i) {
    // Plain char may be signed, and then a comparison with 0xC3 would never hold. As an example, é
    // is C3 A9 and becomes C3 89, É. The ß, C3 9F, lies below the range and stays as it is.
    const auto first = uint8_t(capitals[i - 1]), second = uint8_t(capitals[i]);
    if (first == 0xC3 && second >= 0xA0 && second <= 0xBE) capitals[i] = char(second - 0x20);
  }
  return capitals;
}

// Brings the names and the highlighted zone into line with CurrentKey. A move within one zone
// changes neither, so it returns early. A key that is empty or not revealed leaves no current cell
// and blank names.
void NewMapMenuWidget::UpdateCellData() {
  const auto found = CurrentKey ? CellsDict.find(*CurrentKey) : CellsDict.end();
  const Cell* before = std::exchange(CurrentCell, found == CellsDict.end() ? nullptr : &found->second);
  if (before && CurrentCell && before->ZoneId == CurrentCell->ZoneId) return;
  if (before) SetSelection(before->ZoneId, false);
  DistrictText->text = ZoneText->text = "";
  if (!CurrentCell) return;
  SetSelection(CurrentCell->ZoneId, true);
  DistrictText->text = InCapitals(Core::NewMapManager->GetDistrictName(CurrentCell->ZoneId.District));
  ZoneText->text = Core::NewMapManager->GetZoneName(CurrentCell->ZoneId);
}

void NewMapMenuWidget::SetSelection(const ZoneKey& zone, bool selected) {
  if (CurrentRenderer) CurrentRenderer->SetSelected(KeysByZone[zone], selected);
}

// Pushing up returns to level 0 from wherever the zoom stands, and does nothing if it is there
// already. Pushing down works only from level 0, so a held stick can't run on through further
// levels.
void NewMapMenuWidget::ControlZoom() {
  const float axis = engine::Input::Player().AxisRaw(InputActions::Move_RVertical);
  if (axis > kZoomDeadZone) Zoom(0);
  if (axis < -kZoomDeadZone && CurrentRendererIndex == 0) Zoom(1);
}

void NewMapMenuWidget::ChangeMapView() {
  if (mapEnabled) Zoom((CurrentRendererIndex + 1) % int(MapRenderers.size()));
}

void NewMapMenuWidget::Zoom(int level) {
  // The cast turns a negative level into a huge number, so ZoomIn at level 0, which asks for -1,
  // is refused here along with levels past the end.
  if (!mapEnabled || level == CurrentRendererIndex || size_t(level) >= MapRenderers.size()) return;
  CurrentRendererIndex = level;
  UpdateCurrentRenderer();
  // MarkPressed updates only the renderer on screen, so one that was hidden may lack the latest
  // changes.
  CurrentRenderer->UpdateMarks(Core::NewMapManager->GetAllMarks());
  RefreshZoomIcon();
}

void NewMapMenuWidget::RefreshZoomIcon() {
  // Matches ControlZoom: at level 0 the negative axis changes the zoom, at other levels the
  // positive one does.
  zoomIconInput->axisCheck =
      CurrentRendererIndex == 0 ? InputIcon::AxisCheck::Negative : InputIcon::AxisCheck::Positive;
  zoomIconInput->RefreshIcon();
}

// ---- marks

void NewMapMenuWidget::ToogleMarks() {
  if (!UsesMarks()) return;
  IsEnableMarkSelector = !IsEnableMarkSelector;
  UpdateElementsByMode();
}

void NewMapMenuWidget::UpdateElementsByMode() {
  // When travelling, marks show regardless of the selector; otherwise they come and go with it.
  if (CurrentRenderer)
    CurrentRenderer->SetVisibleMarks(UsesMarks() && (CurrentMapMode == MapModes::TELEPORT || IsEnableMarkSelector));
  if (UsesMarks()) CreateMarkItems();
  UpdateMarkButtons();
}

// Rebuilds the bar from the marks of the current renderer's config, so callers must check
// UsesMarks first. The hidden template stays in the list as the source of the copies. The children
// are put in a vector first, so that the loop doesn't walk a list that Destroy may change.
void NewMapMenuWidget::CreateMarkItems() {
  engine::Object& list = *markTemplateElement->Parent();
  for (engine::Object* child : std::vector(list.Children().begin(), list.Children().end()))
    if (child != markTemplateElement) child->Destroy();
  markItems.clear();
  for (const auto& [type, sprite] : CurrentRenderer->Config->Marks) {
    if (std::ranges::find(MapData::MarkPrivate, type) != MapData::MarkPrivate.end()) continue;
    // Counts the items made, not the config's entries, so that it still matches markItems after
    // private types are skipped.
    const int index = int(markItems.size());
    engine::Object& item = engine::Copy(*markTemplateElement, &list);
    item.name = engine::NameOf(type);
    item.SetActive(true);
    item.Need<engine::ScreenRect>().SetAt({markUISize * float(index), 0});
    item.Need<TouchArea>().onClick.Add(this, [this, index] {
      SelectMarkItem(index);
      MarkPressed();
    });
    markItems.emplace_back(item.Get<NewMapMenuWidgetMarkItem>())->SetInitialData(type, sprite, false);
  }
  if (markItems.empty()) return;
  // Also catches -1, which the cast makes huge: after UpdateCurrentRenderer the first item is
  // chosen.
  if (size_t(currentMarkItem) >= markItems.size()) currentMarkItem = 0;
  scrollRect->content->SetWidth(markUISize * float(markItems.size()));
  markItems[currentMarkItem]->SetSelected(true);
  UpdateScrollToCurrent();
}

// An index off either end is ignored, so tabbing left from the first item, which passes -1,
// neither wraps round nor makes a sound.
void NewMapMenuWidget::SelectMarkItem(int index) {
  if (!IsEnableMarkSelector || size_t(index) >= markItems.size()) return;
  currentMarkItem = index;
  for (const auto& item : markItems) item->SetSelected(item == markItems[index]);
  UpdateScrollToCurrent();
  Core::Audio->PlayOneShot("event:/SFX/UI/ChangeSelection");
}

// The list moves by whole pages.
void NewMapMenuWidget::UpdateScrollToCurrent() {
  // Dividing and multiplying again rounds down to the start of a page: with 6 visible, item 8
  // gives 8 / 6 * 6 = 6, so items 6 to 11 are shown. A bar too narrow for one item would divide by
  // zero, hence the check.
  const int firstShown = visibleMarksInScroll ? currentMarkItem / visibleMarksInScroll * visibleMarksInScroll : 0;
  scrollRect->content->SetAt({-markUISize * float(firstShown), scrollRect->content->At().y});
}

// Exactly one of the three buttons is active: add, remove, or the disabled one when the selector
// is off or the cell allows neither.
void NewMapMenuWidget::UpdateMarkButtons() {
  addMarkNormalButton->SetActive(IsEnableMarkSelector && canAddMark);
  removeMarkButton->SetActive(IsEnableMarkSelector && canRemoveMark);
  addMarkDisableButton->SetActive(!IsEnableMarkSelector || !(canAddMark || canRemoveMark));
  for (const auto& item : markItems) item->SetDisabled(!IsEnableMarkSelector);
  MarkFrameImage->colour = IsEnableMarkSelector ? engine::Colour::White() : engine::Colour(0.5f, 0.5f, 0.5f, 1);
}

void NewMapMenuWidget::PressMark(int mark) {
  if (size_t(mark) >= markItems.size()) return;
  currentMarkItem = mark;
  MarkPressed();
}

void NewMapMenuWidget::MarkPressed() {
  if (!UsesMarks() || !IsEnableMarkSelector || CurrentMapMode == MapModes::TELEPORT) return;
  if (!ParentWidget->IsActive() || ParentWidget->IsFading || markCurrentCooldownTime < MARK_MAX_COOLDOWN_TIME) return;
  NewMapManager& map = *Core::NewMapManager;
  const CellKey centre = CurrentRenderer->GetCenterCell();
  // Adding is tried first, and removing only if nothing was added. The sound tells which of them
  // happened, or that neither did.
  const bool added = canAddMark && size_t(currentMarkItem) < markItems.size() &&
                     map.AddMarkOnCell(centre, markItems[currentMarkItem]->MarkId);
  const bool removed = !added && canRemoveMark && map.RemoveMarkOnCell(centre);
  Core::Audio->PlayOneShot(added     ? "event:/SFX/UI/EquipItem"
                           : removed ? "event:/SFX/UI/UnequipItem"
                                     : "event:/SFX/UI/Back");
  CurrentRenderer->UpdateMarks(map.GetAllMarks());
}

// ---- travelling

void NewMapMenuWidget::ControlTeleportMovement() {
  if (teleportMoving && !AllowChangeInTween) return;
  const glm::vec2 stick = MenuStick();
  // The floor of 1e-5 keeps a stick at rest out of normalize below, even if the authored dead zone
  // is 0. Letting go also allows the not-found sound again, which plays once per push.
  if (glm::length(stick) < std::max(TeleportMovementEpsilon, 1e-5f)) {
    canPlayTeleportNotFoundSound = true;
    return;
  }
  // Each wider cone is tried only if the narrower ones are empty. A distant target 20 degrees off
  // the stick thus wins over a near one at 35.
  for (const float cone : AnglesToCheckNear) {
    const std::optional<CellKey> target = NearestPrieDieu(glm::normalize(stick), cone);
    if (!target) continue;
    MoveTeleport(*target);
    return Core::Audio->PlayOneShot(TeleportSoundFound);
  }
  if (std::exchange(canPlayTeleportNotFoundSound, false)) Core::Audio->PlayOneShot(TeleportSoundNotFound);
}

// Finds the closest PrieDieu cell within cone degrees of direction, which must have length 1. For
// an offset of (4, 3) and a stick to the right, the dot product is 0.8 and the angle about 37
// degrees: outside a cone of 30, inside one of 40. Distances are compared squared, here 25, as
// only their order matters.
std::optional<CellKey> NewMapMenuWidget::NearestPrieDieu(glm::vec2 direction, float cone) const {
  const CellKey centre = CurrentRenderer->GetCenterCell();
  std::optional<CellKey> nearest;
  float least = 0;
  for (const auto& [key, cell] : CellsDict) {
    if (key == centre || cell.Type != EditorMapCellData::CellType::PrieDieu) continue;
    const glm::vec2 offset = key.GetVector2() - centre.GetVector2();
    // Rounding can push the dot product just past 1, for which acos has no result. The offset is
    // never zero, because the centre cell was skipped.
    const float angle = glm::degrees(std::acos(std::clamp(glm::dot(glm::normalize(offset), direction), -1.f, 1.f)));
    const float distance = glm::dot(offset, offset);
    if (angle > cone || (nearest && distance >= least)) continue;
    nearest = key;
    least = distance;
  }
  return nearest;
}

void NewMapMenuWidget::MoveTeleport(CellKey target) {
  // With AllowChangeInTween a held stick asks again each frame, and a repeated target must not
  // restart the tween.
  if (teleportMoving && (!AllowChangeInTween || target == TeleportTarget)) return;
  TeleportTween.Kill();
  EndCursor();
  teleportMoving = true;
  TeleportTarget = target;
  // The tween keeps the renderer it began with, even if CurrentRenderer changes before it ends.
  // The destination is negative because the map moves to bring the target under a fixed cursor.
  MapRenderer* renderer = CurrentRenderer;
  const glm::vec3 destination(-renderer->GetPosition(target), 0);
  const float seconds =
      UseSpeedInTeleport ? glm::distance(renderer->Center(), destination) / TeleportSpeed : TeleportTime;
  TeleportTween = engine::Tween::Value(
      this, [renderer] { return renderer->Center(); }, [renderer](glm::vec3 at) { renderer->MoveCenterTo(at); },
      destination, seconds,
      {.ease = TeleportEase, .realTime = true, .onComplete = {this, &NewMapMenuWidget::EndMoveTeleport}});
  // The cursor doubles in size and shrinks back, each in half the time, so it is at rest when the
  // map arrives. 200 points at a speed of 400 take 0.5 seconds, 0.25 each way.
  TeleportCursorTween = engine::Tween::Size(*TeleportTransform, TeleportStart * 2.f, seconds / 2,
                                            {.loops = 2, .loopType = engine::LoopType::Yoyo, .realTime = true});
}

void NewMapMenuWidget::EndCursor() {
  TeleportCursorTween.Kill();
  TeleportTransform->SetSize(TeleportStart);
}

// Gives the cell that submit would travel to, or null if the centre is unrevealed, is the player's
// own cell or isn't a PrieDieu.
const NewMapMenuWidget::Cell* NewMapMenuWidget::GetTeleportCell() const {
  const auto found = CellsDict.find(CurrentRenderer->GetCenterCell());
  if (found == CellsDict.end() || Core::NewMapManager->GetPlayerCell() == found->first) return nullptr;
  return found->second.Type == EditorMapCellData::CellType::PrieDieu ? &found->second : nullptr;
}

// Ignored while the menu fades: it can't be closed then, and the player may already be travelling.
void NewMapMenuWidget::TeleportPressed() {
  const Cell* cell = CurrentRenderer && !ParentWidget->IsFading ? GetTeleportCell() : nullptr;
  if (!cell) return;
  GoBack();
  Core::Audio->PlayOneShot("event:/SFX/UI/Accept");
  UIController::instance->HidePauseMenu();
  // Both cell and the centre come from the page's own state, which hiding the menu leaves in place
  // until the next Initialize.
  Core::SpawnManager->SpawnFromTeleportOnPrieDieu(cell->ZoneId.GetLevelName(), true,
                                                  CurrentRenderer->GetCenterCell().ToString());
}
