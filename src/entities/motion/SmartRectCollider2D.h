#pragma once
#include "engine/base/Event.h"
#include "entities/motion/SmartCollider2D.h"

namespace engine {
class Camera;
}

// Keeps a moving character out of walls and floors. Others move the object as they like; then, once a frame, this
// looks a little beyond each side of a rectangle (its skin) and pushes the object back until every surface is a skin's
// width away. It also catches whoever was so fast that he passed a wall, and rides on moving platforms.
class SmartRectCollider2D : public SmartCollider2D {
  COMPONENT(SmartRectCollider2D, SmartCollider2D)
  static constexpr float k_SkinMinWidth = 0.00001f;
  static constexpr float k_colliderSeparation = -0.000005f;
  // A one-way surface counts only when it faces the ray by at least this cosine: 60 degrees, just included.
  static constexpr float k_OneSideSlopeNormThreshold = 0.49999997f;

  // Authored.
  float m_skinTopWidth = 0.1f, m_skinBottomWidth = 0.1f, m_skinLeftWidth = 0.1f, m_skinRightWidth = 0.1f;
  // How far inside the rectangle the rays of a side start, as a share of its height or width.
  float m_skinTopOff01 = 0, m_skinBottomOff01 = 0, m_skinLeftOff01 = 0, m_skinRightOff01 = 0;
  int m_hSkinSubdivisions = 3, m_vSkinSubdivisions = 5;  // rays between the corners
  bool m_pixelSnapEnabled = false;                       // it is drawn on whole pixels, wherever it is
  float m_pixelToUnits = 100;                            // pixels per unit

  engine::Event<const SmartCollision2D&, engine::Object&> OnSideCollision;  // and the object that it touches
  // By how much the last solve moved it, and whether it is squeezed between left and right, above and below.
  engine::Event<glm::vec2, bool, bool> OnCollision;

  // The rectangle, from the object's place.
  glm::vec2 Center() const { return m_center; }
  glm::vec2 Size() const { return m_size; }
  void SetCenter(glm::vec2 center);
  void SetSize(glm::vec2 size);
  void UpdateCheckPoints();

  // Where the rays of a side start, from the object's place, and which of them touched something at the last solve.
  const std::vector<glm::vec2>& TopCheckPoints() const { return m_vTopCheckPoints; }
  const std::vector<glm::vec2>& BottomCheckPoints() const { return m_vBottomCheckPoints; }
  const std::vector<bool>& SkinBottomRayContacts() const { return m_skinBottomRayContacts; }

 protected:
  enum class Side { Top, Bottom, Left, Right };

  virtual void UpdateCollisions() { ResolveCollisions(); }
  virtual bool DoSolveStaticCollisions() { return SolveSides(false); }  // true: something was touched
  void ResolveCollisions();
  bool SolveSides(bool heightFirst);   // heightFirst solves the vertical sides first
  glm::vec2 Outward(Side side) const;  // a side's outward direction, scaled with the object

  void Wake() override;
  void OnEnable() override;
  void PhysicsStep() override;
  void Tick() override;
  void LateTick() override;
  void OnDisable() override;

 private:
  struct SideRays {
    std::vector<glm::vec2>& vCheckPoints;
    std::vector<bool>& vRayContacts;
  };
  // How far two opposite sides were pushed back.
  struct Push {
    float one = 0, other = 0;
    bool stuck = false;
    bool Any() const { return one != 0 || other != 0; }
  };
  // The nearest obstacle ahead of a side.
  struct DynamicCollisionPoint {
    float distance = 0;
    glm::vec2 normal{0};
    static DynamicCollisionPoint Min(DynamicCollisionPoint a, DynamicCollisionPoint b) {
      return a.distance < b.distance ? a : b;
    }
  };

  void FollowShape();
  SideRays Rays(Side side);
  float SkinWidth(Side side) const;
  glm::vec2 SkinOffset(Side side) const;
  engine::LayerMask OneWay(Side side) const;
  engine::LayerMask Solid(Side side) const;  // with what is solid for that side alone
  engine::LayerMask Carries(Side side) const;
  bool MayMeet(const std::vector<glm::vec2>& points, glm::vec2 offset, glm::vec2 reach, engine::LayerMask layers) const;
  bool Blocks(Side side, const SmartRaycastHit& hit, glm::vec2 outward, float inside) const;

  void DoSolveDynamicCollisions();
  DynamicCollisionPoint _DoSolveDynamicCollisionSide(Side side, float way);
  Push SolvePair(Side one, Side other);
  Push SolveOnce(Side one, Side other);
  float _DoSolveStaticCollisionSide(Side side, float further = 0);
  void Report(const SmartRaycastHit& hit, glm::vec2 impulse);
  void SteerBody(const Push& vertical, const Push& horizontal);

  void BeforeDraw();
  void AfterDraw();

  glm::vec2 m_center{0}, m_size{1};          // authored
  glm::vec2 m_prevCenter{0}, m_prevSize{0};  // for which the check points were made
  std::vector<glm::vec2> m_vTopCheckPoints, m_vBottomCheckPoints, m_vLeftCheckPoints, m_vRightCheckPoints;
  std::vector<bool> m_skinTopRayContacts, m_skinBottomRayContacts, m_skinLeftRayContacts, m_skinRightRayContacts;

  engine::Ref<engine::Camera> _camera;     // whose BeforeDraw and AfterDraw it has subscribed to
  bool m_fixPositionBeforeRender = false;  // it is drawn where it was last solved, so never inside a wall
  uint32_t m_lastFixedUpdateFrameCount = 0;
  bool m_preRenderPosSet = false;  // the object is displaced while it is drawn
  glm::vec3 m_preRenderPos{0};     // its true local position meanwhile
};
