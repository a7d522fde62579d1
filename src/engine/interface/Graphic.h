#pragma once
#include "engine/interface/ScreenRect.h"
#include "engine/math/Colour.h"
#include "engine/picture/Painter.h"

namespace engine {

// Base of everything that a canvas draws. It fills the ScreenRect of its object.
class Graphic : public Component {
  COMPONENT(Graphic, Component)
  Colour colour;
  bool touchable = true;  // pointers hit it, and then miss what is below it

  // Multiplied with colour; a Selectable sets it to show its state.
  Colour tint;
  const Material* material = nullptr;  // none: the plain one. The caller keeps it alive

  ScreenRect& Area() const;
  virtual bool Hit(glm::vec2 point) const { return Area().Contains(point); }  // by a pointer there

 protected:
  void OnEnable() override;  // an override of these two must call them
  void OnDisable() override;
  // Draws in its object's local space; the brush holds the transform.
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
  enum class Mode { Stretched, Tiled, Filled };
  enum class Side { Left, Right, Bottom, Top };

  Ref<Sprite> sprite;
  Ref<Texture> texture;  // instead of a sprite: a camera's picture, a film
  Mode mode = Mode::Stretched;
  float amount = 1;        // the share that is drawn in mode Filled
  Side from = Side::Left;  // the side at which that share begins
  float hitAlpha = 0;      // pointers pass through pixels of the sprite with less alpha than this

  // What a control shows instead of the sprite while it fades between its looks; an empty one is the sprite.
  struct Blend {
    Ref<Sprite> from, to;
    float share = 1;  // of the second
  };
  Blend blend;

  void SetNativeSize();  // as large as its picture
  bool Hit(glm::vec2 point) const override;

 protected:
  void Paint(const Brush& brush) override;

 private:
  void Paint(const Sprite* picture, const Brush& brush) const;

  // For hitAlpha; read when a pointer first needs them.
  mutable Pixels _pixels;
  mutable Ref<Sprite> _pixelsOf;
};

}  // namespace engine
