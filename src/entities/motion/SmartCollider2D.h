#pragma once
#include <array>
#include <vector>

#include "engine/physics/Physics.h"
#include "engine/scene/Component.h"

namespace engine {
class Body;
}

class SmartCollider2D;

// The result of SmartRaycast.
struct SmartRaycastHit {
  engine::Ref<engine::Collider> collider2D;
  engine::Ref<engine::Body> rigidbody2D;  // of that collider
  float distance = 0;
  glm::vec2 normal{0}, point{0};

  explicit operator bool() const { return bool(collider2D); }
};

struct SmartContactPoint {
  RECORD(SmartContactPoint)
  glm::vec2 normal{0};  // of the surface
  engine::Ref<SmartCollider2D> otherCollider;
  glm::vec2 point{0};
};

// Reports that a side of a smart collider was pushed back. All fields but `contacts` describe the smart collider.
struct SmartCollision2D {
  RECORD(SmartCollision2D)
  engine::Ref<SmartCollider2D> collider;
  engine::Ref<engine::Object> gameObject;
  engine::Ref<engine::Body> rigidbody2D;
  std::array<SmartContactPoint, 1> contacts;
  glm::vec2 impulse{0};  // by how much it was moved
  glm::vec2 relativeVelocity{0};
};

// A copy of the layer collision matrix, taken when the first smart collider begins.
class SmartColliderCore {
 public:
  static void TryInitialize();
  static void Initialize();
  static engine::LayerMask GetCollisionLayerMask2D(int layer);

 private:
  static inline bool s_isInitialized = false;
  static inline std::array<engine::LayerMask, engine::Layers::kCount> s_layerCollision2DMask;
};

// Base of the colliders that keep a character out of walls with rays instead of a simulated body. At every solve it
// sends these messages to the objects that it touches and to their parents:
//
//   void OnSmartCollisionStay2D(const SmartCollision2D& collision);
//   void OnSmartTriggerStay2D(const SmartContactPoint& contact);  // a trigger on one of its solid layers
class SmartCollider2D : public engine::Component {
  COMPONENT(SmartCollider2D, engine::Component)
  enum class eUpdateMode { OnFixedUpdate, OnUpdate };

  static constexpr std::string_view k_messageOnSmartCollisionStay2D = "OnSmartCollisionStay2D";
  static constexpr std::string_view k_messageOnSmartTriggerStay2D = "OnSmartTriggerStay2D";

  // Authored.
  bool EnableCollision2D = true;     // off: it passes through everything
  engine::LayerMask LayerCollision;  // what is solid
  // Layers that are solid for this side alone: a character lands on those of its lower side and rises through them.
  engine::LayerMask OneWayCollisionUp, OneWayCollisionDown, OneWayCollisionLeft, OneWayCollisionRight;
  // Layers whose colliders carry the character while this side of it touches them.
  engine::LayerMask MovingPlatformCollisionUp, MovingPlatformCollisionDown;
  engine::LayerMask MovingPlatformCollisionLeft, MovingPlatformCollisionRight;

  eUpdateMode UpdateMode() const { return m_updateMode; }
  void SetUpdateMode(eUpdateMode mode) { m_updateMode = mode; }
  void ResetLayerCollisions();  // to all that the layer of its object meets

  void TeleportTo(glm::vec3 vPos);  // passes through walls, and leaves its moving platform
  glm::vec3 LastSolvedPosition() const { return m_prevPos; }
  glm::vec2 InstantVelocity() const { return m_instantVelocity; }
  engine::Body* RigidBody2D() const;

  // The nearest solid collider along a ray, except its own and those in which the ray starts.
  SmartRaycastHit SmartRaycast(glm::vec2 origin, glm::vec2 dir, float dist, engine::LayerMask layerMask) const {
    return Cast(origin, dir, dist, {layerMask, false});
  }

 protected:
  struct MovingPlatform {
    engine::Ref<engine::Object> platform;
    glm::vec3 place{0};     // this object's position in the platform's space
    glm::vec3 lastSeen{0};  // `place` in the world, as of the last solve
  };

  // As SmartRaycast. Triggers that the filter finds get OnSmartTriggerStay2D.
  SmartRaycastHit Cast(glm::vec2 origin, glm::vec2 dir, float dist, const engine::ContactFilter& filter) const;
  static void Tell(engine::Object& touched, const SmartCollision2D& collision);
  void RideMovingPlatforms();
  void KeepPlaceOnPlatforms();
  void Shift(glm::vec2 by);

  void Wake() override;
  void OnEnable() override;
  void Begin() override;

  eUpdateMode m_updateMode = eUpdateMode::OnUpdate;  // authored
  std::vector<MovingPlatform> m_movingPlatforms;     // one for each ray that touches one
  glm::vec3 m_prevPos{0};
  glm::vec2 m_instantVelocity{0};
  engine::Ref<engine::Body> m_rigidBody2D;
  glm::vec2 m_prevVelocity{0};  // of that body
};
