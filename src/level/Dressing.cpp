/*
 * Swaps the figures and sprites of everything below it for those of the chosen set when it wakes.
 * A piece without a counterpart keeps what it has.
 */
#include "level/Dressing.h"

#include "engine/picture/SpriteRenderer.h"

DESCRIBE(Dressing, FIELDS(pictures, light))

engine::Sprite* Dressing::Find(std::string_view picture) const {
  const std::string path = pictures + '/' + std::string(picture);
  return static_cast<engine::Sprite*>(engine::Assets::Find(engine::Sprite::StaticClass(), path));
}

void Dressing::Wake() {
  for (auto* renderer : Host().GetAllBelow<engine::SpriteRenderer>(engine::Search::All)) {
    if (renderer->figure) {
      // A figure's variant is marked by a suffix: "lamp" becomes "lamp-crypt".
      const std::string path = renderer->figure->path + '-' + pictures;
      if (auto* other = engine::Assets::Find(engine::Figure::StaticClass(), path))
        renderer->figure = static_cast<engine::Figure*>(other);
    } else if (renderer->sprite) {
      const std::string_view path = renderer->sprite->path;
      // Renderers that blend by adding take the light colour even if no other picture is found.
      if (renderer->material && renderer->material->blend == engine::Material::Blend::Add) renderer->colour = light;
      // Cuts off the first folder, so "monastery/wall/a" is looked up as "crypt/wall/a". Without a
      // slash, npos + 1 is 0 and the whole path is used.
      if (auto* other = Find(path.substr(path.find('/') + 1))) renderer->sprite = other;
    }
  }
}
