/*
 * Registers the fields of the picture map's classes under the names that FIELDS lists.
 */
#include "map/earlier/MapPictures.h"

namespace DataContainer {

DESCRIBE(MapData::Bounds, FIELDS(center, size))
DESCRIBE(MapData::MapItem, FIELDS(mapImage, position, domain, zone, height, width, cameraSize, cells))
DESCRIBE(MapData, FIELDS(data))

}  // namespace DataContainer
