/*
 * Keeps a list of the enabled cameras and draws them by order in the drawing stage. Each one works
 * out its view from its position, size and target, rounds it to whole pixels and paints the
 * renderers that reach into it. If an effect is at work, the picture first goes to a texture and
 * then through the effects into the target. SnapToPixels sets the rounding that later drawing
 * uses.
 */
#include "engine/picture/Camera.h"

#include "engine/picture/Painter.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Renderers.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"

namespace engine {

DESCRIBE(Camera, FIELDS(size, layers, target, order, background, clears, effects))

static std::vector<Camera*> cameras;
static constexpr Rect kWhole{{0, 0}, {1, 1}};

void Camera::OnEnable() { cameras.push_back(this); }
void Camera::OnDisable() { std::erase(cameras, this); }
std::span<Camera* const> Camera::All() { return cameras; }

Camera* Camera::Main() {
  const auto tagged = std::ranges::find_if(cameras, [](const Camera* one) { return one->Host().tag == "MainCamera"; });
  if (tagged != cameras.end()) return *tagged;
  // Until DrawAll has sorted the list, the front one is the one enabled first, not the one with
  // the lowest order.
  return cameras.empty() ? nullptr : cameras.front();
}

glm::vec2 Camera::Pixels() const { return target ? target->size : glm::vec2(Window::Size()); }

Rect Camera::ViewBounds() const {
  const glm::vec2 pixels = Pixels();
  // The width follows from the shape of the target: 1920 x 1080 pixels and a size of 5.625 show 20
  // x 11.25 units.
  return Rect::Around(glm::vec2(Position()) + shakeOffset, glm::vec2(pixels.x / pixels.y, 1) * size * 2.f);
}

glm::vec2 Camera::ToView(const glm::vec3& world) const {
  const Rect shown = ViewBounds();
  return (glm::vec2(world) - shown.low) / shown.Size();
}

glm::vec3 Camera::ToWorld(glm::vec2 view) const {
  const Rect shown = ViewBounds();
  return {shown.low + view * shown.Size(), 0};
}

// ---- drawing

// On whole pixels, so that what stands still does not flicker while the camera moves.
Rect Camera::SnappedViewBounds() const {
  const Rect shown = ViewBounds();
  const glm::vec2 pixel = shown.Size() / Pixels();
  return shown.Moved(glm::round(shown.low / pixel + _rounding) * pixel - shown.low);
}

// Only while `followed` moves fast: at a slow speed this would make the background tremble.
void Camera::SnapToPixels(glm::vec2 followed, glm::vec2 travelled) {
  constexpr float kHolds = 0.6f;  // more than half a pixel, so that it doesn't waver between two pixels
  const Rect shown = ViewBounds();
  const glm::vec2 pixel = shown.Size() / Pixels(), place = followed / pixel, corner = shown.low / pixel;
  for (int axis = 0; axis < 2; ++axis) {
    const float onScreen = place[axis] - corner[axis];
    // From pixel 100 it stays there at 100.55 and goes to 101 at 100.65.
    if (std::abs(onScreen - _followedAt[axis]) > kHolds) _followedAt[axis] = std::round(onScreen);
    const bool fast = std::abs(travelled[axis]) > pixel[axis];
    // Adding this to the corner gives a whole number. With the followed place at 512.3, the corner
    // at 400.1 and _followedAt 112, it is -0.1, and the view starts at pixel 400.
    _rounding[axis] = fast ? std::nearbyint(place[axis]) - _followedAt[axis] - corner[axis] : 0;
  }
}

void Camera::Paint(RenderTexture* into) const {
  const Rect shown = SnappedViewBounds();
  // Without a background to clear to, the target keeps what earlier cameras drew.
  Painter::Begin(into, shown, clears ? &background : nullptr, shakeRotation);
  for (const Renderers::Entry& entry : Renderers::All()) {
    const Renderer& renderer = *entry.renderer;
    if (!layers.Has(renderer.Host().Layer()) || renderer.colour.a <= 0 || !renderer.Reaches(shown)) continue;
    renderer.Paint();
  }
  Painter::End();
}

static bool Works(const Ref<Material>& effect) { return effect && !effect->idle; }

// The picture goes through two textures in turn, and from the last one into the target.
void Camera::PaintWithEffects() {
  int from = 0;
  for (auto& picture : _between) {
    if (!picture) picture = std::make_unique<RenderTexture>();
    // Set for each picture, since the target or the window may have another size by now.
    picture->size = Pixels();
  }
  Paint(_between[0].get());
  // Idle effects at the end must not count, or nothing would reach the target. Draw comes here
  // only if some effect works, so there is always a last one.
  const auto last = std::ranges::find_if(effects.rbegin(), effects.rend(), &Works);
  for (const Ref<Material>& effect : effects) {
    if (!Works(effect)) continue;
    // Three effects go from texture 0 to 1, back to 0 and into the target. Comparing addresses in
    // the list keeps a material that is used twice apart.
    RenderTexture* into = &effect == &*last ? target.Get() : _between[1 - from].get();
    Painter::Begin(into, kWhole, &background);
    Painter::Quad({_between[from].get()}, kWhole, {Colour::White(), effect});
    Painter::End();
    from = 1 - from;
  }
}

void Camera::Draw() {
  // Both events are raised even when the window cannot draw.
  BeforeDraw();
  if (Window::CanDraw()) {
    Renderers::Sort();
    if (std::ranges::any_of(effects, &Works))
      PaintWithEffects();
    else
      Paint(target);
  }
  AfterDraw();
}

void Camera::DrawAll() {
  // Stable, so cameras of equal order keep their sequence.
  if (!std::ranges::is_sorted(cameras, {}, &Camera::order)) std::ranges::stable_sort(cameras, {}, &Camera::order);
  // By index, because a camera enabled by an event would grow the list and break an iterator.
  for (size_t i = 0; i < cameras.size(); ++i) cameras[i]->Draw();
}
static const StageCallback drawing(Stage::Drawing, [] { Camera::DrawAll(); });

}  // namespace engine
