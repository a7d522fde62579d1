/*
 * Looks up pictures by joining a theme's folder with a name that has lost its own theme's folder.
 * Wake uses this to restyle what lies below: first the tags of the ground, then each renderer's
 * figure or, if it has none, its sprite.
 */
#include "world/scenery/ZoneTheme.h"

#include "core/util/TagLabel.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Layers.h"
#include "entities/Entity.h"

DESCRIBE(ZoneTheme, FIELDS(pictures, ground, light))

// "world/monastery/fire/1" is "fire/1" in every theme.
static std::string_view NameInTheme(std::string_view path) {
  constexpr std::string_view kThemes = "world/";
  // The search starts behind "world/", so the slash after "monastery" is found. With no slash,
  // npos + 1 wraps to 0 and the whole path is kept.
  return path.substr(path.find('/', path.starts_with(kThemes) ? kThemes.size() : 0) + 1);
}

engine::Sprite* ZoneTheme::Find(std::string_view picture) const {
  const std::string path = pictures + '/' + std::string(picture);
  return static_cast<engine::Sprite*>(engine::Assets::Find(engine::Sprite::StaticClass(), path));
}

engine::Sprite* ZoneTheme::FindOrDefault(std::string_view picture) const {
  if (engine::Sprite* own = Find(picture)) return own;
  return engine::Assets::Get<engine::Sprite>(std::string(kDefaultPictures) + '/' + std::string(picture));
}

void ZoneTheme::Wake() {
  static const int kFloor = engine::Layers::Find("Floor");
  // Only plain stone on the Floor layer is retagged; ground with another tag keeps it.
  for (const auto* collider : Host().GetAllBelow<engine::Collider>(engine::Search::All))
    if (engine::Object& solid = collider->Host(); solid.tag == TagLabel::Stone && solid.Layer() == kFloor)
      solid.tag = ground;
  for (auto* renderer : Host().GetAllBelow<engine::SpriteRenderer>(engine::Search::All)) {
    if (renderer->figure) {
      // With pictures at "world/undercroft", "brazier" becomes "brazier-undercroft".
      const std::string path = renderer->figure->path + '-' + pictures.substr(pictures.rfind('/') + 1);
      if (auto* other = engine::Assets::Find(engine::Figure::StaticClass(), path))
        renderer->figure = static_cast<engine::Figure*>(other);
    } else if (renderer->sprite) {
      const std::string_view path = renderer->sprite->path;
      const bool shines = renderer->material && renderer->material->blend == engine::Material::Blend::Add;
      // The tint does not depend on whether the theme has its own sprite. Renderers with a figure
      // never get here.
      if (shines && !renderer->Host().GetAbove<Entity>(engine::Search::All)) renderer->colour = light;
      if (auto* other = Find(NameInTheme(path))) renderer->sprite = other;
    }
  }
}
