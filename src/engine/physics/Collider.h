#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/math/Rect.h"
#include "engine/physics/Convex.h"
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"
class b2Body;

namespace engine {
class Body;

// An object's shape for contacts and queries. It follows the object's transform; with a scale of 0 it touches nothing.
// A query sees every change at once, also in the same frame.
class Collider : public Component {
  COMPONENT(Collider, Component)
  Collider();
  ~Collider() override;

  // A trigger only raises contact calls. A solid collider also stops dynamic bodies.
  bool IsTrigger() const { return trigger; }
  void SetTrigger(bool on);
  glm::vec2 Offset() const { return offset; }
  void SetOffset(glm::vec2 to);

  Rect WorldBounds() const;    // can be read while it is switched off, too
  Body* AttachedBody() const;  // of its object or the nearest one above

  // Its trigger flag, body, ignored pairs or layer changed, or what a component answers to ContactLayers.
  void FilterChanged();

 protected:
  // The outline before offset and transform, as convex parts; anything flat is left out.
  virtual void Outline(std::vector<Convex>& parts) const = 0;
  void OutlineChanged();

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Gone() override { _gone = true; }
  void Moved() override;

 private:
  friend class Body;
  friend class Contacts;
  friend class Physics;
  friend class Simulation;
  friend class BroadPhase;

  void ParentChanged() override;
  void FindBody();
  bool Present() const;  // switched on, and not destroyed
  Affine Transform() const;
  void Refresh() const;
  const Collider& Fresh() const;

  // Authored; changed through the setters, which notify the BroadPhase.
  bool trigger = false;
  glm::vec2 offset{0};

  const uint32_t _number;          // in order of creation
  Body* _body = nullptr;           // set in Wake
  std::vector<uint32_t> _ignored;  // the numbers of older colliders that it ignores

  // Cached by Refresh.
  mutable std::vector<Convex> _outline;  // before offset and transform
  mutable std::vector<Convex> _parts;    // in the world
  mutable Rect _bounds;
  mutable bool _outlineStale = true, _stale = true;
  bool _watchesMoves = false;     // WatchMoves was called, by Wake
  mutable bool _upright = false;  // an axis-aligned box, equal to its bounds

  // Kept by the BroadPhase.
  uint32_t _presence = 0;  // grows each time it is enabled or disabled
  int _proxy = -1;
  int _layer = 0;
  bool _gone = false;
  bool _inside = false, _changed = false, _filterChanged = false;

  // Kept by Contacts.
  struct Neighbour {
    Collider* collider;
    uint32_t pair;
  };
  std::vector<Neighbour> _neighbours;
  LayerMask _heard;  // the layers whose contacts its object or its body's object needs
  bool _checked = false, _reinserted = false;

  // Kept by the Simulation.
  b2Body* _simulated = nullptr;  // the Box2D body that has its fixtures
  Affine _fixtureTransform;      // its transform relative to that body
};

class BoxCollider : public Collider {
  COMPONENT(BoxCollider, Collider)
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
  const std::vector<glm::vec2>& Points() const { return points; }
  void SetPoints(std::vector<glm::vec2> to);

 protected:
  void Outline(std::vector<Convex>& parts) const override;

 private:
  std::vector<glm::vec2> points;
};

}  // namespace engine
