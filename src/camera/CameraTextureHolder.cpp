/*
 * After each draw of its camera, copies the picture's rows above a given height into a separate
 * texture.
 */
#include "camera/CameraTextureHolder.h"

#include <algorithm>
#include <cmath>

#include "engine/picture/Painter.h"

DESCRIBE(CameraTextureHolder, FIELDS(_renderTexture, distanceFactor))

void CameraTextureHolder::Wake() {
  _camera = Get<engine::Camera>();
  _camera->AfterDraw.Add(this, &CameraTextureHolder::AfterDraw);
}

void CameraTextureHolder::AfterDraw() {
  engine::RenderTexture* picture = _camera->target;
  // The handler stays subscribed from Wake on, so being switched off has to be tested here.
  if (!Enabled() || !picture || !_renderTexture) return;
  const glm::vec2 size = picture->size;
  // For a height of 3 and a factor of 0.5, both products round to 2, and the cap leaves 1 row.
  const float first = std::clamp(std::nearbyint(distanceFactor * size.y), 0.f, size.y);
  const float rows = std::min(std::nearbyint((1 - distanceFactor) * size.y), size.y - first);  // both may round up
  if (rows <= 0) return;
  const engine::Rect part{{0, first / size.y}, {1, (first + rows) / size.y}};
  engine::Painter::Begin(_renderTexture, {{0, 0}, _renderTexture->size});
  engine::Painter::Quad({picture, part}, {{0, 0}, {size.x, rows}});
  engine::Painter::End();
}
