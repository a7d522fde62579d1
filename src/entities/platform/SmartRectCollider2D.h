#pragma once
#include <array>
#include <vector>

#include "engine/base/Event.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Component.h"

namespace engine {
class Body;
}

class SmartRectCollider2D;

struct SmartContactPoint {
  glm::vec2 normal{0};  // of the surface
  engine::Ref<SmartRectCollider2D> otherCollider;
  glm::vec2 point{0};
};

// One side of a smart collider was pushed back.
struct SmartCollision2D {
  engine::Ref<SmartRectCollider2D> collider;
  std::array<SmartContactPoint, 1> contacts;
  glm::vec2 impulse{0};  // by how much it was moved
  glm::vec2 relativeVelocity{0};
};

// Keeps a moving character out of walls and floors. Others move the object as they like; then, once a frame, this
// looks a little beyond each side of a rectangle (its skin) and pushes the object back until every surface is a skin's
// width away. It also catches whoever was so fast that he passed a wall, and rides on moving platforms.
class SmartRectCollider2D : public engine::Component {
  COMPONENT(SmartRectCollider2D, engine::Component)
  enum class eUpdateMode { OnFixedUpdate, OnUpdate };
  enum class Side { Top, Bottom, Left, Right };

  static constexpr float k_SkinMinWidth = 0.00001f;
  static constexpr float k_colliderSeparation = -0.000005f;
  // A one-way surface counts only when it faces the ray by at least this cosine: 60 degrees, just included.
  static constexpr float k_OneSideSlopeNormThreshold = 0.49999997f;

  // Authored.
  engine::LayerMask LayerCollision;  // what is solid
  // What is solid for one side alone: a character lands on the layers of its lower side and rises through them.
  engine::LayerMask OneWayCollisionUp, OneWayCollisionDown, OneWayCollisionLeft, OneWayCollisionRight;
  // What carries the character that touches it with that side.
  engine::LayerMask MovingPlatformCollisionUp, MovingPlatformCollisionDown;
  engine::LayerMask MovingPlatformCollisionLeft, MovingPlatformCollisionRight;
  eUpdateMode UpdateMode = eUpdateMode::OnUpdate;
  float m_skinTopWidth = 0.1f, m_skinBottomWidth = 0.1f, m_skinLeftWidth = 0.1f, m_skinRightWidth = 0.1f;
  // How far inside the rectangle the rays of a side start, as a share of its height or width.
  float m_skinTopOff01 = 0, m_skinBottomOff01 = 0, m_skinLeftOff01 = 0, m_skinRightOff01 = 0;
  int m_hSkinSubdivisions = 3, m_vSkinSubdivisions = 5;  // rays between the corners

  engine::Event<const SmartCollision2D&, engine::Object&> OnSideCollision;  // and whom it touches
  // By how much the last solve moved it, and whether it is squeezed between left and right, above and below.
  engine::Event<glm::vec2, bool, bool> OnCollision;

  bool EnableCollision2D = true;  // off: it passes through everything

  // The rectangle, from the object's place.
  glm::vec2 Center() const { return m_center; }
  glm::vec2 Size() const { return m_size; }
  void SetCenter(glm::vec2 center);
  void SetSize(glm::vec2 size);

  // Where the rays of a side start, from the object's place, and which of them touched something at the last solve.
  const std::vector<glm::vec2>& CheckPoints(Side side) const { return m_sides[int(side)].checkPoints; }
  bool Touches(Side side) const;

  void TeleportTo(glm::vec3 vPos);  // not through what lies between, and without its platform
  glm::vec3 LastSolvedPosition() const { return m_prevPos; }
  glm::vec2 InstantVelocity() const { return m_instantVelocity; }

  // The nearest solid collider along a ray, but for its own and those in which the ray starts.
  engine::Hit SmartRaycast(glm::vec2 origin, glm::vec2 dir, float dist, engine::LayerMask layerMask) const;

 protected:
  virtual void UpdateCollisions() { ResolveCollisions(); }
  virtual bool SolvesHeightFirst() const { return false; }  // before it looks to the left and right
  void ResolveCollisions();
  bool IsOnMovingPlatforms() const { return !m_movingPlatforms.empty(); }
  glm::vec2 Outward(Side side) const;  // the way a side looks, as long as its scale

  void Wake() override;
  void OnEnable() override;
  void PhysicsStep() override;
  void Tick() override;
  void LateTick() override;  // whatever moved since, it stays on its platform

 private:
  struct SideRays {
    std::vector<glm::vec2> checkPoints;
    std::vector<char> contacts;
  };
  // How far two opposite sides were pushed back.
  struct Push {
    float one = 0, other = 0;
    bool stuck = false;
    bool Any() const { return one != 0 || other != 0; }
  };
  struct MovingPlatform {
    engine::Ref<engine::Object> platform;
    glm::vec3 place;  // of this object, seen from the platform
  };

  void UpdateCheckPoints();
  float SkinWidth(Side side) const;
  glm::vec2 SkinOffset(Side side) const;
  engine::LayerMask OneWay(Side side) const;
  engine::LayerMask Solid(Side side) const;  // with what is solid for that side alone
  engine::LayerMask Carries(Side side) const;
  bool Blocks(Side side, const engine::Hit& hit, glm::vec2 outward, float inside) const;

  void RideMovingPlatforms();
  void KeepPlaceOnPlatforms();
  void DoSolveDynamicCollisions();
  float Sweep(Side side, float way) const;  // how much of the way is free
  void DoSolveStaticCollisions();
  Push SolvePair(Side one, Side other);
  Push SolveOnce(Side one, Side other);
  float SolveSide(Side side, float further = 0);
  void Shift(glm::vec2 by);
  void SteerBody(const Push& vertical, const Push& horizontal);

  glm::vec2 m_center{0}, m_size{1};  // authored
  SideRays m_sides[4];
  std::vector<MovingPlatform> m_movingPlatforms;
  glm::vec3 m_prevPos{0};
  glm::vec2 m_instantVelocity{0};
  engine::Ref<engine::Body> m_rigidBody2D;
};
