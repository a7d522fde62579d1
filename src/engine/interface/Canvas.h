#pragma once
#include "engine/interface/ScreenRect.h"
#include "engine/picture/Camera.h"

namespace engine {
class Graphic;
class Group;
class ScrollView;
class Selectable;

// A component that lays out itself or its children; its canvas calls Arrange at the end of each frame.
struct LayoutComponent {
  virtual ~LayoutComponent() = default;
  virtual void OnChildrenChanged() {}  // called when objects below it were added, removed or switched
  virtual void UpdateLayout() = 0;
};

// Draws the graphics below its object, in the order of the hierarchy. Its lower left corner is the world's 0, 0, so an
// object's world position is its point on the canvas. A nested canvas only serves to switch its part on and off.
class Canvas : public Component {
  COMPONENT(Canvas, Component)
  glm::vec2 size{640, 360};  // points; scaled to fit the window or texture
  Ref<Camera> camera;        // it is drawn over this camera's picture; none: over the whole window
  int order = 0;             // the highest lies on top
  bool touchable = true;     // pointers on the window reach it
  bool inPixels = false;     // a point is a pixel of the window, whatever pixelsPerPoint says

  static inline float pixelsPerPoint = 0;  // of the window; 0: as many as fit

  glm::vec2 FromWindow(glm::vec2 pixel) const;  // a place on the window as a point on the canvas
  // What a pointer would touch at a point, the topmost first.
  const std::vector<Object*>& HitTest(glm::vec2 point);

  // Lays out everything below an object now, instead of at the end of the frame.
  static void UpdateLayout(Object& from);

  static std::span<Canvas* const> All();        // the enabled root canvases, the lowest first
  static void Invalidate(const Object& where);  // its canvas collects its graphics anew

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend struct CanvasTurns;
  // What lies on it, in the order of painting. Groups and clips go by their numbers; -1 is none.
  struct Item {
    Graphic* graphic;
    int group, clip;
  };
  struct GroupState {
    Group* group;
    int outer;
    float alpha = 1;  // these three are combined with those of the outer groups
    bool interactable = true, touchable = true;
  };
  struct Clip {
    ScrollView* view;
    int outer;
  };
  struct Control {
    Selectable* control;
    int group;
  };
  struct Layout {
    Component* component;
    LayoutComponent* layout;
  };

  void Refresh();  // gathers anew if something changed
  void Gather(Object& object, int group, int clip);
  void UpdateLayouts();
  void UpdateGroups();
  void UpdateControls();
  void ListenToCamera();
  void Paint();
  void SwitchClips(int from, int to) const;

  std::vector<Item> _items;
  std::vector<GroupState> _groups;
  std::vector<Clip> _clips;
  std::vector<Control> _controls;
  std::vector<Layout> _layouts;
  std::vector<Object*> _hits;
  bool _changed = true;
  uint32_t _reorders = 0;
  Ref<Camera> _heard;
};

// Fades everything below its object, and can turn off its input.
class Group : public Component {
  COMPONENT(Group, Component)
  float alpha = 1;           // at 0 pointers pass through it
  bool interactable = true;  // whether its controls answer
  bool touchable = true;     // whether pointers notice it

 protected:
  void OnEnable() override { Canvas::Invalidate(Host()); }
  void OnDisable() override { Canvas::Invalidate(Host()); }
};

}  // namespace engine
