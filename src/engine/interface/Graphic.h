#pragma once
#include "engine/interface/ScreenRect.h"
#include "engine/math/Colour.h"
#include "engine/picture/Painter.h"

namespace engine {

// What is seen on a screen. It fills the rectangle of its object.
class Graphic : public Component {
  COMPONENT(Graphic, Component)
 public:
  Colour colour;
  bool touchable = true;  // lies under pointers, and covers what is below it

  // A second colour over the first, for the looks of controls.
  Colour tint;

  ScreenRect& Area() const;

 protected:
  void OnEnable() override;  // whoever overrides these two calls them
  void OnDisable() override;
  // About its object, which the brush takes to its place.
  virtual void Paint(const Brush& brush) = 0;

 private:
  friend class Canvas;
  mutable ScreenRect* _area = nullptr;
};

// A picture, or plain colour without one. Where the picture has a border, its corners and edges keep their size.
//
//   "image": "ui/interface/panel"          "image": {"sprite": "ui/interface/bar", "mode": "Filled", "amount": 0.5}
class Image : public Graphic {
  COMPONENT(Image, Graphic)
 public:
  enum class Mode { Stretched, Tiled, Filled };
  enum class Side { Left, Right, Bottom, Top };

  Ref<Sprite> sprite;
  Ref<Texture> texture;  // instead of a sprite: a camera's picture, a film
  Mode mode = Mode::Stretched;
  float amount = 1;        // of a filled one that is seen
  Side from = Side::Left;  // where a filled one begins

  // What a control shows instead of the sprite while it fades between its looks; an empty one is the sprite.
  struct Blend {
    Ref<Sprite> from, to;
    float share = 1;  // of the second
  };
  Blend blend;

  void SetNativeSize();  // as large as its picture

 protected:
  void Paint(const Brush& brush) override;

 private:
  void Paint(const Sprite* picture, const Brush& brush) const;
};

}  // namespace engine
