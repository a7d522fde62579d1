/*
 * Adds up each layer's share of the target's motion in an unsnapped position, and places the layer
 * at that position snapped down to the pixel grid. The snapped value is never fed back, so motion
 * of less than a pixel adds up instead of getting lost.
 */
#include "world/scenery/ParallaxController.h"

#include "engine/picture/Camera.h"

DESCRIBE(ParallaxData, FIELDS(layer, speed))
DESCRIBE(ParallaxController, FIELDS(target, gridSize, layers, influenceX, influenceY) CALLS(MoveLayers))

void ParallaxController::Begin() {
  oldTargetPosition = Position();
  // A missing layer gets an entry too, so that both lists share their indices.
  for (const ParallaxData& data : layers)
    prePixelPerfect.push_back(data.layer ? glm::vec2(data.layer->Position()) : glm::vec2(0));
}

void ParallaxController::MoveLayers() {
  if (!target)
    if (engine::Camera* camera = engine::Camera::Main()) target = &camera->Host();
  if (!target) return;
  if (gridSize <= 0) return engine::WarnOnce(Host().name + ": a parallax needs a gridSize above 0");
  const float grid = float(gridSize);
  const glm::vec2 place = glm::round(glm::vec2(target->Position()) * grid) / grid;
  const glm::vec2 motion = (place - std::exchange(oldTargetPosition, place)) * glm::vec2(influenceX, influenceY);
  for (size_t i = 0; i < layers.size() && i < prePixelPerfect.size(); ++i) {
    if (!layers[i].layer) continue;
    // Speed is cut down to a multiple of 1/gridSize: at 32, 0.49 becomes 15/32, and anything from
    // 0 to below 1/32 becomes 0.
    prePixelPerfect[i] += motion * (std::floor(layers[i].speed * grid) / grid);
    const glm::vec2 snapped = PixelPerfectPosition(prePixelPerfect[i]);
    layers[i].layer->SetPosition({snapped, layers[i].layer->Position().z});
  }
}

glm::vec2 ParallaxController::PixelPerfectPosition(glm::vec2 place) const {
  return glm::floor(place * float(gridSize)) / float(gridSize);
}
