#pragma once
#include "core/EntityStatus.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "entities/combat/Hit.h"

class CliffLede;
class Zerizazu;

// A trigger at the player's hands. It grabs a CliffLede that he faces while he falls past it.
class GrabCliffLede : public engine::Component {
  COMPONENT(GrabCliffLede, engine::Component)
  // Authored.
  engine::LayerMask cliffLedeLayer;
  float enabligTimeLapse = 0.25f;      // seconds for which the trigger is off after he lets go
  float grabCliffLedeCooldown = 0.2f;  // seconds until he can grab again

  engine::Rect CliffColliderBoundaries() const;  // the bounds of the grabbed ledge
  void ReleaseCliffLede();

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  bool MayGrab();
  void grabCliffLede(const CliffLede& cliffLede, EntityOrientation playerOrientation);
  void FollowLedge();
  bool IsAirAttacking() const;
  void ZerizazuOnDamaged(Zerizazu& zerizazu, const Hit& hit);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<engine::BoxCollider> grabCliffLedeCollider;
  engine::Ref<engine::Collider> _grabbedCliffLede;
  bool _isGrabbedCliffLede = false;
  float deltaEnabligTimeLapse = 0, remainCooldown = 0;
};
