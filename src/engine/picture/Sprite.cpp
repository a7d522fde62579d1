/*
 * Loads pictures as sprites and finds their pixels a place on the graphics processor when they are
 * drawn. Loading reads only the size and the settings beside the picture; Region later puts the
 * pixels into the shared atlas, or into a texture of their own if they are too large for it.
 * Release gives both places up, and the next drawing fills them again from the file or from the
 * pixels in memory.
 */
#include "engine/picture/Sprite.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/content/AuthoredFile.h"
#include "engine/picture/Window.h"

namespace engine {

DESCRIBE(Sprite, FIELDS(pivot, border))

void Read(Insets& value, const Reader& from) {
  const Json& json = from.json();
  if (json.is_number()) {
    const float all = json.get<float>();
    value = {all, all, all, all};
  } else if (json.is_array() && json.size() == 4 && std::ranges::all_of(json, &Json::is_number)) {
    value = {json[0].get<float>(), json[1].get<float>(), json[2].get<float>(), json[3].get<float>()};
  } else {
    from.Expected("a number or [left, bottom, right, top]");
  }
}
void Write(const Insets& value, Json& to) { to = Json::array({value.left, value.bottom, value.right, value.top}); }

// Made at the first request and kept, so the pointer stays valid as long as the sprite, also
// across Release.
Texture* Sprite::StandaloneTexture() const {
  if (!_whole) _whole = _file.empty() ? std::make_unique<Texture>(_pixels) : std::make_unique<Texture>(_file);
  return _whole.get();
}

// Without a window that draws, the region has no texture. An entry that the atlas no longer holds,
// as after Release, is added again, which reads the file once more.
TextureRegion Sprite::Region() const {
  if (!Window::CanDraw()) return {};
  const_cast<Sprite*>(this)->Use();
  // The longer side decides: a picture that is wide but low also gets its own texture.
  if (std::max(_size.x, _size.y) > Atlas::kLargest) return {StandaloneTexture()};
  if (!Atlas::Contains(_atlasEntry)) _atlasEntry = Atlas::Add(_file.empty() ? _pixels : Pixels::Read(_file));
  return _atlasEntry.region;
}

void Sprite::Release() {
  Atlas::Remove(_atlasEntry);
  _atlasEntry = {};
  // Frees only the memory on the graphics processor; the Texture object remains and uploads again
  // when its Id is next asked for.
  if (_whole) _whole->Release();
}

// A picture's size is known at once, its pixels are read when it is first drawn.
class SpriteFile {
 public:
  static std::unique_ptr<Asset> Load(const std::string& file, const std::string&) {
    auto sprite = std::make_unique<Sprite>();
    sprite->_file = file;
    sprite->_size = Pixels::SizeOf(file);
    // A width of 0 is how SizeOf tells that it could not read a picture.
    if (sprite->_size.x == 0) return Error(file + ": is no picture"), nullptr;
    // From "hero.png" to "hero.json". Having no such file is normal and leaves the pivot in the
    // middle and the border at 0.
    const std::string more = file.substr(0, file.rfind('.')) + ".json";
    if (!std::ifstream(more)) return sprite;
    const AuthoredFile authored(more);
    if (authored) ReadRecord(sprite.get(), Sprite::StaticClass(), authored.Start());
    return sprite;
  }
};
static const AssetFiles sprites(Sprite::StaticClass(), "pictures", ".png", &SpriteFile::Load);

}  // namespace engine
