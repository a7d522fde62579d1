/*
 * Finds the districts and zones of a map scene, frames a zone with the camera, and saves its
 * picture together with a record of its place and cells. Refresh must come first, because it fills
 * the list of districts and the camera that the other steps use. The three save calls differ only
 * in the filter they give Export, which merges new records into the stored ones and writes the
 * file once at the end. TestInUI goes the other way and builds a layout from the stored records.
 */
#include "console/tools/MapGenerator.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "core/util/Text.h"
#include "engine/content/AuthoredFile.h"
#include "engine/files/Files.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/TextRenderer.h"
#include "engine/picture/Window.h"
#include "engine/scene/Scene.h"

using engine::Object;
using engine::Search;
using MapPictures = DataContainer::MapData;

DESCRIBE(MapGenerator, FIELDS(rootMap, orthCamera, currentDomain, currentZone)
                           CALLS(Refresh, ChooseZone, SaveAllMaps, SaveDomain, SaveZone, CheckAllMaps, TestInUI))

std::optional<NumberedName> NumberedName::In(const std::string& text, char letter) {
  // A code is the letter and two digits; the " - " after it puts the name at offset 6. "D05 - The
  // Roofs" gives the code "D05" and the name "The Roofs".
  constexpr size_t kCodeLength = 3, kNameBegins = 6;
  const auto isDigit = [](char sign) { return sign >= '0' && sign <= '9'; };
  // Takes an unsigned char because std::isalnum is undefined for negative values, which a plain
  // char can hold.
  const auto isOfName = [](unsigned char sign) {
    return std::isalnum(sign) || std::string_view("_ ()").find(char(sign)) != std::string::npos;
  };
  // The code may stand anywhere in the text, and the first match wins. The bound keeps at least
  // six signs ahead, so the reads below stay inside the text; a shorter text gives nothing.
  for (size_t at = 0; at + kNameBegins <= text.size(); ++at) {
    if (text[at] != letter || !isDigit(text[at + 1]) || !isDigit(text[at + 2]) ||
        text.substr(at + kCodeLength, 3) != " - ")
      continue;
    const auto name = text.begin() + ptrdiff_t(at + kNameBegins);
    // The name ends at the first sign that isOfName refuses: "D05 - The Roofs, old" still gives
    // "The Roofs". It may be empty, as for "D05 - ".
    return NumberedName{text.substr(at, kCodeLength), {name, std::find_if_not(name, text.end(), isOfName)}};
  }
  return {};
}

// ---- finding the zones

void MapGenerator::Refresh() {
  // Starts from nothing, so Refresh can be repeated after the scene has changed.
  domains.clear();
  numZones = 0;
  currentCamera = orthCamera ? orthCamera.Get() : Get<engine::Camera>();
  for (Object* candidate : rootMap ? rootMap->Children() : Host().InScene().Roots()) {
    // Without a camera no district is taken. The lists then stay empty, CanSave is false, and the
    // loops over domains never reach the missing camera.
    if (!currentCamera || !NumberedName::In(candidate->name, 'D')) continue;
    domains.emplace_back(candidate);
    numZones += int(candidate->Children().size());
  }
  numDomains = int(domains.size());
  // A missing camera is named first, because it also leaves domains empty and would otherwise be
  // reported as a lack of districts.
  errorDescription = !currentCamera ? "Select a camera or attach to gameobject with camera"
                     : domains.empty()
                         ? "The root object hasn't any child with this regex (use null if you want to use scene root)"
                         : "";
  hasError = !errorDescription.empty();
  if (hasError) engine::Note(errorDescription);
}

MapGenerator::Names MapGenerator::GetDomains() const {
  Names names;
  for (const auto& domain : domains) names.push_back(domain->name);
  return names;
}

MapGenerator::Names MapGenerator::GetZones() const {
  Names names;
  for (const auto& domain : domains)
    if (domain->name == currentDomain)
      for (const Object* zone : domain->Children()) names.push_back(zone->name);
  return names;
}

// Turns codes into full object names, which the save filters compare. The domain must be set
// before the zone, because GetZones lists the children of currentDomain. If no name begins with
// the code, the code itself is kept.
void MapGenerator::ChooseZone(const std::string& domain, const std::string& zone) {
  const auto begunBy = [](const Names& names, const std::string& code) {
    const auto found = std::ranges::find_if(names, [&code](const std::string& name) { return name.starts_with(code); });
    return found == names.end() ? code : *found;
  };
  currentDomain = begunBy(GetDomains(), domain);
  currentZone = begunBy(GetZones(), zone);
}

bool MapGenerator::InCanvas() const { return Get<engine::Canvas>(); }

// ---- framing a zone

static bool IsForAuthors(const Object& object) {
  return object.tag == "EditorOnly" || (object.Parent() && IsForAuthors(*object.Parent()));
}

// Serves both the framing and the record, so the cells that are recorded are chosen by the same
// rule as those the camera is centred on.
static std::vector<engine::Rect> CellsOfZone(const Object& zone) {
  std::vector<engine::Rect> cells;
  for (const auto* sprite : zone.GetAllBelow<engine::SpriteRenderer>())
    if (!IsForAuthors(sprite->Host())) cells.push_back(sprite->Bounds());
  return cells;
}

static engine::Rect GetMaxBounds(const Object& zone) {
  const std::vector<engine::Rect> cells = CellsOfZone(zone);
  // A zone without cells gets a box of no size: at the origin if it has a sprite after all, else
  // at the zone's own position.
  if (cells.empty())
    return engine::Rect::At(zone.GetBelow<engine::SpriteRenderer>() ? glm::vec3(0) : zone.Position(), {0, 0});
  // Begins with a real cell, so the joined box covers nothing but cells.
  engine::Rect all = cells.front();
  for (const engine::Rect& cell : cells) all = all.Joined(cell);
  return all;
}

bool MapGenerator::SetCameraAndCheckMap(const Object& tr) {
  constexpr float kDepth = -100;
  const engine::Rect box = GetMaxBounds(tr);
  currentCamera->Host().SetPosition({box.Centre(), kDepth});
  // The camera's size is half the height it sees. A size of 9 sees 18 units in height and 640 /
  // 360 * 18 = 32 in width. The cast matters: as whole numbers 640 / 360 would be 1.
  const glm::vec2 view = glm::vec2(float(resWidth) / resHeight, 1) * currentCamera->size * 2.f;
  // The comparison is strict, so a box exactly as wide or high as the view is also logged. Export
  // goes on regardless and saves the picture.
  const bool fullyVisible = box.Size().x < view.x && box.Size().y < view.y;
  if (!fullyVisible) engine::Note("*** Error in map DOMAIN:" + tr.Parent()->name + " ZONE: " + tr.name);
  return fullyVisible;
}

// Moves the real camera from zone to zone and leaves it at the last one.
void MapGenerator::CheckAllMaps() {
  for (const auto& domain : domains)
    for (const Object* zone : domain->Children()) SetCameraAndCheckMap(*zone);
}

// ---- exporting

void MapGenerator::SaveAllMaps() {
  Export([](const Object&) { return true; });
}
void MapGenerator::SaveDomain() {
  Export([this](const Object& zone) { return zone.Parent()->name == currentDomain; });
}
void MapGenerator::SaveZone() {
  // Compares whole object names, not codes; ChooseZone is what turns "D01" and "Z02" into them.
  Export([this](const Object& zone) { return zone.Parent()->name == currentDomain && zone.name == currentZone; });
}

// From the file, which may be newer than the loaded asset. Nothing if it is damaged.
static std::optional<MapPictures> StoredPictures() {
  const std::string path = engine::Assets::File("data", MapGenerator::MAP_RESOURCE_CONFIG, ".json");
  std::optional<MapPictures> stored(std::in_place);
  // No file yet counts as an empty record, so that a first export can create it. A file that
  // exists but can't be parsed, or lacks the record's key, gives nothing instead, and Export then
  // leaves it alone.
  if (!engine::Files::Exists(path)) return stored;
  const engine::AuthoredFile file(path);
  const std::string& key = MapPictures::StaticClass().name;
  if (!file || !file.json().contains(key)) return {};
  engine::ReadRecord(static_cast<engine::Described*>(&*stored), MapPictures::StaticClass(),
                     file.Start().At(key, file.json()[key]));
  return stored;
}

void MapGenerator::Export(const std::function<bool(const Object&)>& chosen) {
  // Read before the scene is touched, so the early return leaves every object as it was.
  std::optional<MapPictures> currentData = StoredPictures();
  if (!currentData) return engine::Error(std::string(MAP_RESOURCE_CONFIG) + " can't be read, and is kept");
  bool exported = false;
  // All districts go dark first, as _ExportMap lights only the district of its own zone; the
  // others would otherwise be in the picture too.
  for (const auto& domain : domains) domain->SetActive(false);
  for (const auto& domain : domains)
    for (Object* zone : domain->Children()) {
      if (!chosen(*zone)) continue;
      const MapPictures::MapItem item = _ExportMap(*zone);
      // A zone whose picture was not written keeps its earlier record. Both assignments hang on
      // this condition.
      if (!item.mapImage.empty()) currentData->data[item.GetKey()] = item, exported = true;
    }
  // Switches all districts on, including any that were off before the export.
  for (const auto& domain : domains) domain->SetActive(true);
  if (!exported) return;
  engine::Json file;
  engine::WriteRecord(static_cast<engine::Described*>(&*currentData), MapPictures::StaticClass(),
                      file[MapPictures::StaticClass().name]);
  const std::string path = engine::Assets::File("data", MAP_RESOURCE_CONFIG, ".json");
  if (!engine::Files::Write(path, file.dump() + '\n')) engine::Error(path + " can't be written");
}

// Expects its district to be switched off and leaves it so, with all its zones on, ready for the
// next call. The camera must be placed before the picture is taken and before its position is
// recorded.
MapPictures::MapItem MapGenerator::_ExportMap(Object& tr) {
  Object& district = *tr.Parent();
  district.SetActive(true);
  for (Object* zone : district.Children()) zone->SetActive(zone == &tr);
  SetCameraAndCheckMap(tr);
  std::vector<std::pair<engine::Renderer*, float>> alphas;
  for (engine::Renderer* renderer : tr.GetAllBelow<engine::Renderer>()) {
    // Texts and authors' objects are made transparent for the picture and everything else opaque.
    // The old alpha values are kept in alphas and put back once the picture is saved.
    const bool hidden = IsForAuthors(renderer->Host()) || dynamic_cast<engine::TextRenderer*>(renderer);
    alphas.emplace_back(renderer, std::exchange(renderer->colour.a, hidden ? 0 : 1));
  }
  engine::Note("-- Exporting " + tr.name);

  MapPictures::MapItem item;
  // The first three signs are the code: "D05 - The Roofs" is recorded as "D05".
  item.domain = district.name.substr(0, 3), item.zone = tr.name.substr(0, 3);
  item.mapImage = SaveScreenShot(item.domain, item.zone);
  // This is the centre of the zone's box, where SetCameraAndCheckMap has just put the camera.
  item.position = {glm::vec2(currentCamera->Position()), 0};
  item.width = resWidth, item.height = resHeight, item.cameraSize = currentCamera->size;
  for (const engine::Rect& cell : CellsOfZone(tr)) item.cells.push_back({cell.Centre(), cell.Size()});

  for (const auto& [renderer, alpha] : alphas) renderer->colour.a = alpha;
  for (Object* zone : district.Children()) zone->SetActive(true);
  district.SetActive(false);
  return item;
}

// Answers the path that is recorded, which has a backslash; "" if nothing was written.
static std::string EditorSaveImageToDisk(const std::function<bool(const std::string& file)>& save,
                                         const std::string& name) {
  const std::string file = engine::Assets::File("pictures", "Maps/" + name, ".png");
  // Taking the error code keeps create_directories from throwing. If the folder can't be made, the
  // save below fails and the answer is "".
  std::error_code seenBelow;
  std::filesystem::create_directories(std::filesystem::path(file).parent_path(), seenBelow);
  engine::Note(file);
  // For "D05_Z02" the file is Maps/D05_Z02.png, while the recorded path has neither the ending nor
  // the slash.
  return save(file) ? "Maps\\" + name : "";
}

std::string MapGenerator::SaveScreenShot(const std::string& domain, const std::string& zone) {
  // Lives only in this function, so the camera's target must be cleared, and the file saved,
  // before it returns.
  engine::RenderTexture picture({resWidth, resHeight});
  currentCamera->target = &picture;
  currentCamera->SetEnabled(true);
  // Remembered and put back after the one frame, so a run that doesn't draw goes back to not
  // drawing.
  const bool drew = engine::Window::CanDraw();  // a run without a window draws only the frames that it saves
  engine::Window::SetDrawing(true);
  engine::Camera::DrawAll();
  engine::Window::SetDrawing(drew);
  // The camera ends up off even if it was on before the call.
  currentCamera->SetEnabled(false);
  currentCamera->target = nullptr;
  return EditorSaveImageToDisk([&picture](const std::string& file) { return picture.SavePicture(file); },
                               domain + "_" + zone);
}

std::string MapGenerator::SaveMask(const std::string& domain, const std::string& zone) {
  // Four bytes for each pixel, 640 * 360 * 4 = 921600, all zero.
  const engine::Pixels empty{{resWidth, resHeight}, std::vector<unsigned char>(resWidth * resHeight * 4)};
  return EditorSaveImageToDisk([&empty](const std::string& file) { return empty.Save(file); },
                               domain + "_" + zone + "_Mask");
}

void MapGenerator::TestInUI() {
  const std::optional<MapPictures> stored = StoredPictures();
  if (!stored) return;
  // Each call adds another "MAP" object; an earlier layout is not removed.
  Object& all = Object::Create("MAP", &Host());
  all.Add<engine::ScreenRect>();
  for (const auto& [key, item] : stored->data) {
    Object& zone = Object::Create(key, &all);
    auto& area = *zone.Add<engine::ScreenRect>();
    area.SetSize({item.width, item.height});
    // Turns world units into pixels. With a height of 360 and a camera size of 9, one unit is 360
    // / 18 = 20 pixels, so a zone at x = 32 lands at 640, one picture width from the origin. A
    // size of 0 would divide by zero, so such a zone isn't moved.
    if (item.cameraSize > 0) area.SetAt(glm::vec2(item.position) * float(item.height) / (item.cameraSize * 2));
    // Undoes the backslash that EditorSaveImageToDisk records, as the asset is looked up with a
    // slash.
    zone.Add<engine::Image>()->sprite = engine::Assets::Get<engine::Sprite>(Replaced(item.mapImage, "\\", "/"));
  }
}
