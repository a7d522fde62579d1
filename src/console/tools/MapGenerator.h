#pragma once
#include <map>
#include <optional>

#include "engine/picture/Camera.h"
#include "map/earlier/MapPictures.h"

// The parts of an object's name like "D05 - The Roofs".
struct NumberedName {
  std::string code, name;
  static std::optional<NumberedName> In(const std::string& text, char letter);
};

// Takes a picture of each zone of a map-building scene into content/pictures/Maps, and records it in the data asset
// "Maps/MapData". The scene has an object for each district, with a child for each zone, whose sprites are its cells.
class MapGenerator : public engine::Component {
  COMPONENT(MapGenerator, engine::Component)
  static constexpr int resWidth = 640, resHeight = 360;
  static constexpr const char* MAP_RESOURCE_CONFIG = "Maps/MapData";
  using Names = std::vector<std::string>;

  // Authored, all optional.
  engine::Ref<engine::Object> rootMap;     // the districts' parent; none: they are roots of the scene
  engine::Ref<engine::Camera> orthCamera;  // none: that of its own object. It is switched off but for the pictures
  std::string currentDomain, currentZone;  // names of objects

  // What Refresh found.
  bool hasError = false;
  std::string errorDescription;
  int numDomains = 0, numZones = 0;

  void Refresh();
  void ChooseZone(const std::string& domain, const std::string& zone);  // by their codes: "D01", "Z02"
  Names GetDomains() const;
  Names GetZones() const;  // of currentDomain
  bool CanSave() const { return numZones != 0; }
  bool InCanvas() const;

  // The records of the zones that are not exported stay.
  void SaveAllMaps();
  void SaveDomain();
  void SaveZone();
  void CheckAllMaps();  // logs each zone that the camera can't take whole
  void TestInUI();      // lays all recorded pictures out below its object

  static std::string SaveMask(const std::string& domain, const std::string& zone);  // an empty picture

 protected:
  void Begin() override { Refresh(); }

 private:
  void Export(const std::function<bool(const engine::Object& zone)>& chosen);
  DataContainer::MapData::MapItem _ExportMap(engine::Object& tr);
  bool SetCameraAndCheckMap(const engine::Object& tr);
  std::string SaveScreenShot(const std::string& domain, const std::string& zone);  // "" if it failed

  std::vector<engine::Ref<engine::Object>> domains;
  engine::Ref<engine::Camera> currentCamera;
};
