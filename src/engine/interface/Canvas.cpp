/*
 * Gathers what lies below each root canvas into flat lists, then lays out, paints and finds
 * touched objects from them. Invalidate or a new value of Object::reorders makes the lists stale,
 * and the next Refresh rebuilds them through Gather. The Layout stage sorts the canvases and
 * updates layouts, groups and controls; painting happens in the Screens stage, or after the camera
 * has drawn if the canvas has one. Groups and clips name their outer one by index, which is lower
 * than their own, and several loops rely on that.
 */
#include "engine/interface/Canvas.h"

#include "engine/content/ObjectKey.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Selectable.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"

namespace engine {

DESCRIBE(Canvas, FIELDS(size, camera, order, touchable, inPixels))
DESCRIBE(Group, FIELDS(alpha, interactable, touchable))
static const ObjectKey canvas("canvas", Canvas::StaticClass());
static const ObjectKey group("group", Group::StaticClass());

// Only enabled root canvases. All gives a view of this vector, so enabling or disabling a canvas
// while walking through it is not allowed.
static std::vector<Canvas*> canvases;

std::span<Canvas* const> Canvas::All() { return canvases; }

void Canvas::Invalidate(const Object& where) {
  // Nested canvases are not in the list, so the walk goes past them up to the root.
  for (const Object* object = &where; object; object = object->Parent())
    for (Canvas* canvas : canvases)
      if (&canvas->Host() == object) canvas->_changed = true;
}

void Canvas::OnEnable() {
  // A nested canvas does not register; the one above it merely has to gather its part.
  if (const Object* parent = Host().Parent(); parent && parent->GetAbove<Canvas>(Search::All))
    return Invalidate(*parent);
  canvases.push_back(this);
  _changed = true;
  ScreenRect& rect = *Host().GetOrAdd<ScreenRect>();
  // With the pivot in the middle, half the size as position puts the lower left corner at 0, 0: a
  // canvas of 640 by 360 sits at 320, 180.
  rect.SetPivot({0.5f, 0.5f});
  rect.SetSize(size);
  SetPosition(glm::vec3(size / 2.f, Position().z));
}

void Canvas::OnDisable() {
  // Does nothing for a nested canvas, whose root is then told by the next line.
  std::erase(canvases, this);
  Invalidate(Host());
}

// ---- collecting its graphics

void Canvas::Refresh() {
  if (!_changed && _reorders == Object::reorders) return;
  // Cleared before gathering, so that an Invalidate from OnChildrenChanged leads to another
  // Refresh instead of being lost.
  _changed = false;
  _reorders = Object::reorders;
  _items.clear(), _groups.clear(), _clips.clear(), _controls.clear(), _layouts.clear();
  Gather(Host(), -1, -1);
  for (const Layout& one : _layouts) one.layout->OnChildrenChanged();
}

void Canvas::Gather(Object& object, int group, int clip) {
  if (!object.Active()) return;
  const auto components = object.Components();
  // A disabled nested canvas hides everything below it, and its own object too.
  if (const auto* inner = object.Get<Canvas>(); inner && !inner->Enabled()) return;
  // The group is entered before the components are listed, so it also applies to graphics on its
  // own object.
  if (auto* own = object.Get<Group>()) {
    _groups.push_back({own, group});
    group = int(_groups.size()) - 1;
  }
  for (const auto& component : components) {
    if (auto* graphic = dynamic_cast<Graphic*>(component.get())) _items.push_back({graphic, group, clip});
    if (auto* control = dynamic_cast<Selectable*>(component.get())) _controls.push_back({control, group});
    if (auto* layout = dynamic_cast<LayoutComponent*>(component.get())) _layouts.push_back({component.get(), layout});
  }
  // Entered only after the object's own components, so a view clips its children but not its own
  // graphic.
  if (auto* view = object.Get<ScrollView>()) {
    _clips.push_back({view, clip});
    clip = int(_clips.size()) - 1;
  }
  for (Object* child : object.Children()) Gather(*child, group, clip);
}

// ---- sizes and places; what is inside comes first

static bool Here(const Component& component) { return component.Running() && !component.Host().Destroyed(); }

void Canvas::UpdateLayouts() {
  // Gather lists parents before children. Going backwards, a parent measures children that already
  // have their new sizes.
  for (size_t i = _layouts.size(); i-- > 0;)
    if (Here(*_layouts[i].component)) _layouts[i].layout->UpdateLayout();
}

void Canvas::UpdateLayout(Object& from) {
  // Searches the hierarchy instead of _layouts, so objects added since the last Refresh are laid
  // out too.
  const auto layouts = from.GetAllBelow<LayoutComponent>(Search::All);
  for (size_t i = layouts.size(); i-- > 0;) {
    layouts[i]->OnChildrenChanged();
    layouts[i]->UpdateLayout();
  }
}

// ---- groups and looks

void Canvas::UpdateGroups() {
  for (GroupState& here : _groups) {
    // The outer group comes earlier in the list and is already combined: an alpha of 0.5 inside
    // another 0.5 gives 0.25. A disabled group passes on the outer values unchanged.
    const GroupState outer = here.outer < 0 ? GroupState{} : _groups[here.outer];
    const bool on = here.group->Enabled();
    here.alpha = outer.alpha * (on ? here.group->alpha : 1);
    here.interactable = outer.interactable && (!on || here.group->interactable);
    here.touchable = outer.touchable && (!on || here.group->touchable);
  }
}

void Canvas::UpdateControls() {
  for (const Control& here : _controls)
    if (Here(*here.control)) here.control->Fade(here.group < 0 || _groups[here.group].interactable);
}

// ---- painting

// The part of a canvas's plane that a target of this size shows.
static Rect Shown(const Canvas& canvas, glm::vec2 pixels, float scale = 0) {
  // Without a scale the whole canvas is made to fit. For 640 by 360 points on 1280 by 800 pixels
  // the scale is 2, and 640 by 400 points are shown, the surplus spread evenly above and below.
  if (scale <= 0) scale = std::min(pixels.x / canvas.size.x, pixels.y / canvas.size.y);
  return Rect::Around(canvas.Position(), pixels / scale);
}

static Rect ShownOnWindow(const Canvas& canvas) {
  return Shown(canvas, Window::Size(), canvas.inPixels ? 1 : Canvas::pixelsPerPoint);
}

glm::vec2 Canvas::FromWindow(glm::vec2 pixel) const {
  const Rect shown = ShownOnWindow(*this);
  return shown.low + pixel / glm::vec2(Window::Size()) * shown.Size();
}

// Pops the clips of the last item and pushes those of the next one, except for those that both have.
void Canvas::SwitchClips(int from, int to) const {
  int common = to;
  // Climbs from clip and tells whether outer is met on the way. If clips 1 and 2 both lie in 0,
  // going from 1 to 2 finds 0 in common, pops 1 and pushes 2. With nothing in common the search
  // ends at -1.
  const auto inside = [this](int clip, int outer) {
    while (clip > outer) clip = _clips[clip].outer;
    return clip == outer;
  };
  while (!inside(from, common)) common = _clips[common].outer;
  for (; from != common; from = _clips[from].outer) Painter::PopClip();
  // The outermost is pushed first, as the pops above take the innermost first.
  const auto enter = [this](auto& self, int clip, int outer) -> void {
    if (clip == outer) return;
    self(self, _clips[clip].outer, outer);
    Painter::PushClip(_clips[clip].view->Area().World());
  };
  enter(enter, to, common);
}

// What is neither turned nor scaled keeps its pixels sharp while it glides.
static Affine OnWholePoints(const Graphic& graphic) {
  Affine place(graphic.Host().World());
  if (place.right != glm::vec2(1, 0) || place.up != glm::vec2(0, 1)) return place;
  // Moves the lower left corner to the nearest whole point: 10.3 is shifted by -0.3.
  const glm::vec2 low = place.origin + graphic.Area().Local().low;
  place.origin += glm::round(low) - low;
  return place;
}

void Canvas::Paint() {
  if (!Window::CanDraw()) return;
  Refresh();
  UpdateGroups();
  RenderTexture* target = camera ? camera->target.Get() : nullptr;
  Painter::Begin(target, target ? Shown(*this, target->size) : ShownOnWindow(*this));
  int clip = -1;
  for (const Item& item : _items) {
    Graphic& graphic = *item.graphic;
    const float alpha = item.group < 0 ? 1 : _groups[item.group].alpha;
    const Colour colour = graphic.colour * graphic.tint * Colour(1, 1, 1, alpha);
    // Skipped before the clips are switched, so invisible graphics cause no pushes or pops.
    if (colour.a <= 0 || !Here(graphic)) continue;
    if (clip != item.clip) SwitchClips(std::exchange(clip, item.clip), item.clip);
    graphic.Paint({colour, graphic.material, OnWholePoints(graphic)});
  }
  // Pops what the last item left, so that every push is matched before End.
  SwitchClips(clip, -1);
  Painter::End();
}

void Canvas::ListenToCamera() {
  if (_heard == camera) return;
  // The former camera must let go first, or the canvas would be painted after both.
  if (_heard) _heard->AfterDraw.Remove(this, &Canvas::Paint);
  if (camera) camera->AfterDraw.Add(this, &Canvas::Paint);
  _heard = camera;
}

// ---- pointers

const std::vector<Object*>& Canvas::HitTest(glm::vec2 point) {
  // The result is a member that the next call overwrites, so copy it to keep it.
  _hits.clear();
  Refresh();
  UpdateGroups();
  // Backwards through the order of painting, which puts the topmost first.
  for (size_t i = _items.size(); i-- > 0;) {
    const Item& item = _items[i];
    if (!item.graphic->touchable || !Here(*item.graphic)) continue;
    if (item.group >= 0 && (!_groups[item.group].touchable || _groups[item.group].alpha <= 0)) continue;
    if (!item.graphic->Hit(point)) continue;
    // The point must lie in each clip around the graphic; only then does the climb end at -1.
    // Graphics of one object are neighbours in the list, so comparing with the last hit is enough
    // to name it once.
    int clip = item.clip;
    while (clip >= 0 && _clips[clip].view->Area().Contains(point)) clip = _clips[clip].outer;
    Object* object = &item.graphic->Host();
    if (clip < 0 && (_hits.empty() || _hits.back() != object)) _hits.push_back(object);
  }
  return _hits;
}

// ---- once a frame

struct CanvasTurns {
  static void Layout() {
    // The order can change at any time, so it is checked each frame. Canvases of equal order keep
    // their sequence.
    if (!std::ranges::is_sorted(canvases, {}, &Canvas::order)) std::ranges::stable_sort(canvases, {}, &Canvas::order);
    for (Canvas* canvas : canvases) {
      canvas->Refresh();
      canvas->UpdateLayouts();
      canvas->UpdateGroups();
      canvas->UpdateControls();
      canvas->ListenToCamera();
    }
  }
  static void Screens() {
    for (Canvas* canvas : canvases)
      if (!canvas->camera) canvas->Paint();
  }
};
static const StageCallback layout(Stage::Layout, &CanvasTurns::Layout);
static const StageCallback screens(Stage::Screens, &CanvasTurns::Screens);

}  // namespace engine
