#pragma once
#include "core/EntityStatus.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

class CliffLede;
class Zerizazu;

// Decides all about ledges: when the player grabs one, hangs, climbs up and lets go. It is a trigger at his hands,
// which grabs a CliffLede that he faces while he falls past it. The states at the end of GrabCliffLede.cpp show it.
class GrabCliffLede : public engine::Component {
  COMPONENT(GrabCliffLede, engine::Component)
  // Authored.
  engine::LayerMask cliffLedeLayer;
  float enabligTimeLapse = 0.25f;      // seconds for which the trigger is off after he lets go
  float grabCliffLedeCooldown = 0.2f;  // seconds until he can grab again

  bool IsGrabbingCliffLede() const { return _hold != Hold::None && _hold != Hold::Climbs; }
  bool IsClimbingCliffLede() const { return _hold != Hold::None && _hold != Hold::Grabs; }  // he hangs or climbs
  bool canClimbCliffLede() const { return _hold == Hold::MayClimb; }
  bool CanLowerCliff() const { return _hold == Hold::Drops; }  // he has let go, and still moves away from the wall

  void OnGround(engine::Animator& graph);  // these two are called by AnimatorInyector
  void InTheAir(engine::Animator& graph);
  void Leave();

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  friend class HangOnCliffLedeBehaviour;
  friend class ClimbCliffLedeBehaviour;
  enum class Hold {
    None,
    Grabs,  // until the animator has entered "Hang On Ledge"
    Hangs,  // too short a time to climb up
    MayClimb,
    Drops,
    Climbs
  };

  bool MayGrab();
  void grabCliffLede(const CliffLede& cliffLede, EntityOrientation playerOrientation);
  void FollowLedge();
  void LetGo() { _hold = Hold::None; }
  void ClimbCliffLede();
  void ManualHangOffCliff();
  void ReleaseCliffLede();
  engine::Rect CliffColliderBoundaries() const { return _grabbedCliffLede->WorldBounds(); }

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<engine::BoxCollider> grabCliffLedeCollider;
  engine::Ref<engine::Collider> _grabbedCliffLede;
  Hold _hold = Hold::None;
  EntityOrientation CliffLedeOrientation = EntityOrientation::Right;  // which way he faces while he hangs
  glm::vec3 RootTargetPosition{0}, RootMotionDrive{0};                // where he hangs, and where a climb ends
  bool _isGrabbedCliffLede = false;                                   // its trigger has not been left since
  float deltaEnabligTimeLapse = 0, remainCooldown = 0;
};
