#pragma once
#include "engine/base/Event.h"
#include "engine/math/Colour.h"
#include "engine/math/Rect.h"
#include "engine/picture/Material.h"
#include "engine/picture/RenderTexture.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Object.h"

namespace engine {

// Looks at the world and draws it into a texture or onto the screen.
class Camera : public Component {
  COMPONENT(Camera, Component)
  float size = 5.625f;  // half the height that it shows, in units
  LayerMask layers = LayerMask::All();
  Ref<RenderTexture> target;  // none: the screen
  int order = 0;              // the lowest draws first
  Colour background = Colour::Black();
  bool clears = true;                  // the target, to the background
  std::vector<Ref<Material>> effects;  // over the whole picture, one after the other

  glm::vec2 shakeOffset{0};  // written by RigShaker; the camera's object stays where it is
  float shakeRotation = 0;   // degrees

  Event<> BeforeDraw, AfterDraw;

  Rect ViewBounds() const;         // of the world
  Rect SnappedViewBounds() const;  // the same on whole pixels, as it is drawn
  // Rounds the view so that the followed position stays on the same pixel of the screen. If the player's sprite and the
  // view were rounded separately, it would tremble.
  void SnapToPixels(glm::vec2 followed, glm::vec2 travelled);
  // The view goes from 0, 0 at the lower left to 1, 1 at the upper right.
  glm::vec2 ToView(const glm::vec3& world) const;
  glm::vec3 ToWorld(glm::vec2 view) const;

  static std::span<Camera* const> All();  // that are on, in the order in which they draw
  static Camera* Main();                  // the first tagged "MainCamera", else the first of all
  static void DrawAll();

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  glm::vec2 Pixels() const;
  void Draw();
  void Paint(RenderTexture* into) const;
  void PaintWithEffects();

  glm::vec2 _rounding{0};    // in pixels
  glm::vec2 _followedAt{0};  // the pixel of the screen
  std::unique_ptr<RenderTexture> _between[2];
};

}  // namespace engine
