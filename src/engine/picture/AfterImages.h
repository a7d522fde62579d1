#pragma once
#include "engine/picture/SpriteRenderer.h"

namespace engine {

// While it is enabled, its object's sprite renderer leaves a trail of fading copies.
class AfterImages : public Renderer {
  COMPONENT(AfterImages, Renderer)
  float interval = 0.05f;  // seconds between two pictures
  float seconds = 0.25f;   // that each one fades
  bool emits = true;       // old ones fade also when it does not

  Rect Bounds() const override;

 protected:
  void OnDisable() override;
  void LateTick() override;
  void Paint() const override;

 private:
  struct Image {
    Affine transform;
    Ref<Sprite> sprite;
    Ref<Figure> figure;
    Pose pose;
    float age = 0;
  };
  std::vector<Image> _images;  // the oldest first; those beyond _count wait to be used again
  size_t _count = 0;
  float _since = 0;
};

}  // namespace engine
