#include "level/Dressing.h"

#include "engine/picture/SpriteRenderer.h"

DESCRIBE(Dressing, FIELDS(pictures))

engine::Sprite* Dressing::Find(std::string_view picture) const {
  const std::string path = pictures + '/' + std::string(picture);
  return static_cast<engine::Sprite*>(engine::Assets::Find(engine::Sprite::StaticClass(), path));
}

void Dressing::Wake() {
  for (auto* renderer : Host().GetAllBelow<engine::SpriteRenderer>(engine::Search::All)) {
    if (!renderer->sprite) continue;
    const std::string_view path = renderer->sprite->path;
    if (auto* other = Find(path.substr(path.find('/') + 1))) renderer->sprite = other;
  }
}
