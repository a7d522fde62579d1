// The map page of MapMenuWidget.
#include "core/LogicManager.h"
#include "input/InputManager.h"
#include "map/earlier/MapManager.h"
#include "player/Zerizazu.h"
#include "progression/GuiltManager.h"
#include "ui/earlier/MapMenuWidget.h"

// Builds the map anew at each opening. CreateMap has to come first, since it makes the player's
// image that is used below.
void MapMenuWidget::ShowMap() {
  MapManager& maps = *Core::MapManager;
  CreateMap();
  const DataMapReveal* zone = maps.GetCurrentZone();
  // Also read by Tick and ShowOrHideLeyend: without a current zone or a player, the map can't be
  // scrolled and the legend doesn't open.
  mapEnabled = zone && Core::Logic->Zerizazu;
  playerSpriteInMap->SetActive(mapEnabled);
  for (const auto& object : elementsWhenEnabled) object->SetActive(mapEnabled);
  for (const auto& object : elementsWhenDisabled) object->SetActive(!mapEnabled);
  domainCaption->text = mapEnabled ? maps.GetCurrentDomainName() : "";
  zoneCaption->text = mapEnabled ? maps.GetCurrentZoneName() : "";
  if (!mapEnabled) return;
  // The player is snapped to the same grid as the icons, and the view then starts centred on him.
  const glm::vec2 at =
      SnapToMapCell(zone->WorldToTexture(Core::Logic->Zerizazu->Position() + maps.playerMapOffset), true);
  playerSpriteInMap->Need<engine::ScreenRect>().SetAt(at);
  SetMapFocusOnPosition(at.x, at.y);
}

// ---- building it

// Without a sprite the image draws nothing; it is then the parent of other images.
engine::Image& MapMenuWidget::CreateUIMapImage(engine::Object& parent, const std::string& name, glm::vec2 position,
                                               engine::Sprite* sprite) {
  engine::Object& object = engine::Object::Create(name, &parent);
  auto& area = *object.Add<engine::ScreenRect>();
  area.SetSize(sprite ? glm::vec2(sprite->PixelSize()) : glm::vec2(1));
  // Positions are rounded to whole pixels, so 12.4 becomes 12.
  area.SetAt({std::nearbyint(position.x), std::nearbyint(position.y)});
  auto& image = *object.Add<engine::Image>();
  image.sprite = sprite;
  image.SetEnabled(sprite);
  return image;
}

void MapMenuWidget::CreateMap() {
  MapManager& maps = *Core::MapManager;
  // The references to the old images are dropped before the images themselves are deleted.
  mapPieces.clear();
  lastSelectedMapPiece = nullptr;
  DeleteAllChildren(*mapBigLayout);
  // Runs before the loop below, which picks the icons from the zones' elements.
  if (DataMapReveal* current = maps.GetCurrentZone()) current->UpdateElementsStatus();

  engine::Object& zones = CreateUIMapImage(*mapBigLayout, "ZONES", {}, nullptr).Host();
  CreateUIMapImage(*mapBigLayout, "REVEAL", {}, nullptr).Host().SetActive(false);
  engine::Image& player = CreateUIMapImage(*mapBigLayout, "PLAYER", {}, playerSprite);
  player.colour = mapPlayerColor;
  playerSpriteInMap = &player.Host();
  elementsRoot = &CreateUIMapImage(*mapBigLayout, "ELEMENTS", {}, nullptr).Host();
  for (const auto& [key, zone] : maps.mapReveal) {
    // The key must be the one that GetDictKey makes of domain and zone, since
    // UpdateDomainAndZoneName looks the piece up by it.
    mapPieces[key] = &CreateUIMapImage(zones, "Map_" + key, zone.GetWorldPosition2(), zone.mask.get());
    mapPieces[key]->colour = mapNotSelected;
    UpdateZoneElements(zone);
  }
}

void MapMenuWidget::UpdateZoneElements(const DataMapReveal& zone) {
  using Kind = DataMapReveal::MapElementType;
  const std::map<Kind, std::array<engine::Sprite*, 2>> icons = {// closed or unlit, then open or lit
                                                                {Kind::Reclinatory, {mapPrieDieuOff, mapPrieDieuLight}},
                                                                {Kind::Gate, {mapGateVertical, nullptr}},
                                                                {Kind::Door, {mapDoorClose, mapDoorOpen}},
                                                                {Kind::Teleport, {mapTravel, mapTravel}},
                                                                {Kind::SwordGrade, {mapSwordGrade, mapSwordGrade}}};
  for (const auto& [id, noted] : zone.elements) {
    // The flag is the index: false takes the first sprite, true the second. An open gate has none
    // and so gets no icon. A kind without a row in the table makes at throw, so a new kind needs
    // its row.
    engine::Sprite* icon = icons.at(noted.element)[noted.activatedOrOpen];
    // A gate is snapped only in height and keeps its exact x.
    const glm::vec2 at = SnapToMapCell(zone.WorldToTexture(noted.pos), noted.element != Kind::Gate);
    if (icon) CreateUIMapImage(*elementsRoot, id, at, icon).colour = mapElementColor;
  }
  if (!mapGuiltDrop) return;
  for (const auto& drop : Core::GuiltManager->GetAllDrops())
    CreateUIMapImage(*elementsRoot, drop.id, zone.WorldToTexture(drop.position), mapGuiltDrop).colour = mapElementColor;
}

// Scales a position and rounds it to the nearest cell, then shifts its height by the first
// matching range, both ends included. With factors of 1 and cells of 18 by 10, (100, 47) becomes
// (108, 50), and a range from 40 to 60 with the value 3 makes that (108, 53). A cell size of 0 or
// less leaves the scaled value unrounded. Without changeX, x isn't even scaled.
glm::vec3 MapMenuWidget::SnapToMapCell(glm::vec3 pos, bool changeX) const {
  const auto snapped = [](float value, float cell) { return cell > 0 ? std::nearbyint(value / cell) * cell : value; };
  if (changeX) pos.x = snapped(pos.x * FACTOR_X, CELL_WIDTH);
  pos.y = snapped(pos.y * FACTOR_Y, CELL_HEIGHT);
  for (const RangePixels& fix : cellPixelFix)
    if (float(fix.cellMin) <= pos.y && pos.y <= float(fix.cellMax)) return pos + glm::vec3(0, fix.value, 0);
  return pos;
}

// ---- moving over it

void MapMenuWidget::SetMapFocusOnPosition(float x, float y) {
  // Rounds to a whole number, then up to an even one: 7.4 gives 8, 8 stays 8, and -3 gives -2.
  const auto even = [](float value) { return (int(std::nearbyint(value)) + 1) & ~1; };
  mapPosX = even(x);
  mapPosY = even(y);
  // The layout moves against the focus, which brings the focused point to the centre.
  mapBigLayout->Need<engine::ScreenRect>().SetAt({-mapPosX, -mapPosY});
}

void MapMenuWidget::UpdateMap() {
  const engine::InputPlayer& player = engine::Input::Player();
  glm::vec2 step(player.AxisRaw(InputActions::UI_Horizontal), player.AxisRaw(InputActions::UI_Vertical));
  const bool pressed = player.WentDown(InputActions::UI_Contextual);
  // A press starts the return to the player, even with the stick held; on later frames, moving the
  // stick ends it.
  automaticScroll = pressed || (automaticScroll && step == glm::vec2(0));
  // Unscaled time is used because the game is paused while the map is open.
  timeInAutomatic = pressed ? 0 : timeInAutomatic + engine::Time::unscaledDelta;
  if (automaticScroll) step = StepTowardsPlayer(pressed);
  // The step is also zero when the return has just arrived, as StepTowardsPlayer has then set the
  // focus itself.
  if (step != glm::vec2(0)) {
    const glm::vec2 to =
        glm::vec2(mapPosX, mapPosY) + step * glm::vec2(scrollSpeedX, scrollSpeedY) * engine::Time::unscaledDelta;
    const glm::vec2 within = glm::clamp(to, scrollLimitsMin, scrollLimitsMax);
    SetMapFocusOnPosition(within.x, within.y);
  }
  UpdateDomainAndZoneName();
}

glm::vec2 MapMenuWidget::StepTowardsPlayer(bool justBegun) {
  const glm::vec2 goal = playerSpriteInMap->Need<engine::ScreenRect>().At();
  const glm::vec2 left = goal - glm::vec2(mapPosX, mapPosY);
  // Both sides are squared, so no root is needed. With 30, a remainder of (4, 3) gives 25 and ends
  // the return, while (4, 4) gives 32 and goes on.
  if (glm::dot(left, left) <= mapEpsilonSqrDistance) {
    automaticScroll = false;
    SetMapFocusOnPosition(goal.x, goal.y);
    return {0, 0};
  }
  // An axis on which the last step went past the player is set to his position.
  if (!justBegun && _lastStep.x != 0 && left.x * _lastStep.x <= 0) mapPosX = int(goal.x);
  // On the first frame _lastStep still belongs to an earlier return, and justBegun keeps it from
  // being taken for an overshoot.
  if (!justBegun && _lastStep.y != 0 && left.y * _lastStep.y <= 0) mapPosY = int(goal.y);
  // The remainder has a length here, since zero would have passed the test above for any epsilon
  // that isn't negative; normalize needs that.
  return _lastStep = glm::normalize(left) * automaticFactor.At(timeInAutomatic);
}

void MapMenuWidget::UpdateDomainAndZoneName() {
  MapManager& maps = *Core::MapManager;
  const DataMapReveal* zone = maps.GetNearestZone({mapPosX, mapPosY});
  // A zone that was never updated counts as none: its captions stay blank and its piece isn't
  // highlighted.
  if (zone && !zone->updatedAnyTime) zone = nullptr;
  // The old piece is reset before the new one is coloured, so a piece that stays selected ends up
  // highlighted.
  if (lastSelectedMapPiece) lastSelectedMapPiece->colour = mapNotSelected;
  domainCaption->text = zone ? maps.GetDomainName(zone->domain) : "";
  zoneCaption->text = zone ? maps.GetZoneName(zone->domain, zone->zone) : "";
  lastSelectedMapPiece = zone ? mapPieces[MapManager::GetDictKey(zone->domain, zone->zone)] : nullptr;
  if (lastSelectedMapPiece) lastSelectedMapPiece->colour = mapSelected;
}
