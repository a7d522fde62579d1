#pragma once
#include "core/EntityStatus.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "entities/combat/Hit.h"

class CliffLede;
class Zerizazu;

// The hands of the player: they catch a ledge that it falls past, if it faces it.
class GrabCliffLede : public engine::Component {
  COMPONENT(GrabCliffLede, engine::Component)
  // Authored.
  engine::LayerMask cliffLedeLayer;
  float enabligTimeLapse = 0.25f;      // for so long the hands are closed after they let go
  float grabCliffLedeCooldown = 0.2f;  // and for so long they catch nothing

  engine::Rect CliffColliderBoundaries() const;  // of the ledge that it holds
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
