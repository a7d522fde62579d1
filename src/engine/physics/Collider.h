#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/math/Rect.h"
#include "engine/physics/Convex.h"
#include "engine/scene/Component.h"

namespace engine {
class Body;

// The outline by which an object touches others. It follows its object, whose scale may mirror or flatten it; a flat
// one touches nothing. Every change counts at once, also for a query in the same frame.
class Collider : public Component {
  COMPONENT(Collider, Component)
 public:
  ~Collider() override;

  // Triggers only tell who touches them. Solid ones also stop simulated bodies.
  bool IsTrigger() const { return trigger; }
  void SetTrigger(bool on);
  glm::vec2 Offset() const { return offset; }
  void SetOffset(glm::vec2 to);

  Rect WorldBounds() const;    // can be read while it is switched off, too
  Body* AttachedBody() const;  // of its object or the nearest one above; makes all colliders below it one thing

 protected:
  // The outline before offset and transform, as convex parts; anything flat is left out.
  virtual void Outline(std::vector<Convex>& parts) const = 0;
  void OutlineChanged();

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Moved() override;

 private:
  // Authored; written through the functions above, so that the physics hear of it.
  bool trigger = false;
  glm::vec2 offset{0};
};

class BoxCollider : public Collider {
  COMPONENT(BoxCollider, Collider)
 public:
  glm::vec2 Size() const { return size; }
  void SetSize(glm::vec2 to);

 protected:
  void Outline(std::vector<Convex>& parts) const override;

 private:
  glm::vec2 size{1};
};

// Stays round when its object is stretched: the longer axis counts.
class CircleCollider : public Collider {
  COMPONENT(CircleCollider, Collider)
 public:
  float Radius() const { return radius; }
  void SetRadius(float to);

 protected:
  void Outline(std::vector<Convex>& parts) const override;

 private:
  float radius = 0.5f;
};

// Any outline that does not cross itself, with as many points as it takes.
class PolygonCollider : public Collider {
  COMPONENT(PolygonCollider, Collider)
 public:
  const std::vector<glm::vec2>& Points() const { return points; }
  void SetPoints(std::vector<glm::vec2> to);

 protected:
  void Outline(std::vector<Convex>& parts) const override;

 private:
  std::vector<glm::vec2> points;
};

}  // namespace engine
