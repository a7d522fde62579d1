/*
 * Switches off guiding sprites and texts once, as the component begins.
 */
#include "levels/HideOnBuild.h"

#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/TextRenderer.h"

DESCRIBE(HideOnBuild)

void HideOnBuild::Begin() {
  for (engine::SpriteRenderer* sprite : Host().GetAllBelow<engine::SpriteRenderer>()) sprite->SetEnabled(false);
  // A text loses its whole object, a sprite only its renderer.
  for (engine::TextRenderer* text : Host().GetAllBelow<engine::TextRenderer>()) text->Host().SetActive(false);
}
