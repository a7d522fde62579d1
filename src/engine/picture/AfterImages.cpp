/*
 * Records the pose, place and picture of the object's sprite renderer at intervals and paints
 * these copies with fading alpha. LateTick ages the copies, retires the old ones and may add one;
 * Bounds and Paint then go through the first _count images.
 */
#include "engine/picture/AfterImages.h"

#include "engine/picture/Painter.h"
#include "engine/scene/Time.h"

namespace engine {

DESCRIBE(AfterImages, FIELDS(interval, seconds, emits))

void AfterImages::OnDisable() {
  _count = 0;
  Renderer::OnDisable();
}

void AfterImages::LateTick() {
  for (size_t i = 0; i < _count; ++i) _images[i].age += Time::delta;
  // Ages fall from front to back, so the first image that is young enough ends the expired ones.
  const auto gone = std::find_if(_images.begin(), _images.begin() + long(_count),
                                 [this](const Image& image) { return image.age < seconds; });
  _count -= size_t(gone - _images.begin());
  // Expired images go to the back for reuse: of A B C and a spare D, with A expired, B C D A
  // remains and _count is 2.
  std::rotate(_images.begin(), gone, _images.end());

  _since += Time::delta;
  const auto* shown = Get<SpriteRenderer>();
  if (!emits || !shown || !shown->Enabled() || _since < interval) return;
  _since = 0;
  if (_count == _images.size()) _images.emplace_back();
  Image& image = _images[_count++];
  const auto pose = shown->CurrentPose();
  image.pose.assign(pose.begin(), pose.end());
  image.transform = shown->WorldTransform();
  image.sprite = shown->sprite, image.figure = shown->figure;
  image.age = 0;
}

Rect AfterImages::Bounds() const {
  Rect all{Position(), Position()};
  for (size_t i = 0; i < _count; ++i) {
    const Image& image = _images[i];
    if (image.figure)
      all = all.Joined(image.figure->Bounds(image.pose, image.transform));
    else if (image.sprite)
      all = all.Joined(image.transform.Around(image.sprite->Bounds()));
  }
  return all;
}

void AfterImages::Paint() const {
  for (size_t i = 0; i < _count; ++i) {
    const Image& image = _images[i];
    // With 0.25 seconds to fade, an image of age 0.1 has 60% of the alpha.
    const Brush brush(colour.WithAlpha(colour.a * (1 - image.age / seconds)), SharedMaterial(), image.transform);
    if (image.figure)
      image.figure->Paint(image.pose, brush);
    else if (image.sprite)
      Painter::Quad(image.sprite->Region(), image.sprite->Bounds(), brush);
  }
}

}  // namespace engine
