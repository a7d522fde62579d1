#pragma once
#include "engine/interface/ScreenRect.h"
#include "engine/picture/Camera.h"

namespace engine {
class Graphic;
class Group;
class ScrollView;
class Selectable;

// Something whose size or place follows from what it holds, anew at the end of each frame.
struct Arranged {
  virtual ~Arranged() = default;
  virtual void Look() {}  // what there is below it has changed
  virtual void Arrange() = 0;
};

// A screen: everything below its object, painted in the order of the hierarchy. Its lower left corner lies at 0, 0, so
// the points on it are the places of its objects. A canvas inside another is a part of it that can be switched off.
class Canvas : public Component {
  COMPONENT(Canvas, Component)
 public:
  glm::vec2 size{640, 360};  // points; they are fitted into what it is painted on
  Ref<Camera> camera;        // painted over what that one has drawn; none: on the window, over everything
  int order = 0;             // the highest lies on top
  bool touchable = true;     // pointers on the window reach it

  static inline float pixelsPerPoint = 0;  // of the window; 0: as many as fit

  glm::vec2 FromWindow(glm::vec2 pixel) const;  // a place on the window as a point on the canvas
  // What a pointer would touch at a point, the topmost first.
  const std::vector<Object*>& Under(glm::vec2 point);

  // Sizes and places that follow from others are right after this, without waiting for the end of the frame.
  static void Arrange(Object& from);

  static std::span<Canvas* const> All();     // those that are on and inside no other, the lowest first
  static void Changed(const Object& where);  // something came or left there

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
  struct Around {
    Group* group;
    int outer;
    float alpha = 1;  // with those around it, as the others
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
  struct Rule {
    Component* component;
    Arranged* arranged;
  };

  void Refresh();  // once something changed
  void Gather(Object& object, int group, int clip);
  void ArrangeAll();
  void UpdateGroups();
  void UpdateLooks();
  void ListenToCamera();
  void Paint();
  void Clips(int from, int to) const;

  std::vector<Item> _items;
  std::vector<Around> _groups;
  std::vector<Clip> _clips;
  std::vector<Control> _controls;
  std::vector<Rule> _rules;
  std::vector<Object*> _under;
  bool _changed = true;
  uint32_t _reorders = 0;
  Ref<Camera> _heard;
};

// Fades a part of a screen, or takes it out of play.
class Group : public Component {
  COMPONENT(Group, Component)
 public:
  float alpha = 1;           // at 0 pointers pass through it
  bool interactable = true;  // whether its controls answer
  bool touchable = true;     // whether pointers notice it

 protected:
  void OnEnable() override { Canvas::Changed(Host()); }
  void OnDisable() override { Canvas::Changed(Host()); }
};

}  // namespace engine
