#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <map>

#include "engine/content/Assets.h"

namespace DataContainer {

// The world map as pictures, one for each zone. (The MapData outside this namespace is the one made of cells.)
class MapData : public engine::DataAsset {
  DESCRIBED(MapData, engine::DataAsset)
  // A part of the world.
  struct Bounds {
    RECORD(Bounds)
    glm::vec2 center{0}, size{0};
  };

  struct MapItem {
    RECORD(MapItem)
    std::string mapImage;
    glm::vec3 position{0};      // of the camera that took the picture
    std::string domain, zone;   // "D01", "Z02"
    int height = 0, width = 0;  // in pixels
    float cameraSize = 0;       // half the height that it shows, in units
    std::vector<Bounds> cells;

    std::string GetKey() const { return domain + "_" + zone; }
  };

  std::map<std::string, MapItem> data;  // by their keys
};

}  // namespace DataContainer
