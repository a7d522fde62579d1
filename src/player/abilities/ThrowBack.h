#pragma once
#include "engine/physics/Body.h"
#include "engine/scene/Layers.h"
#include "entities/Ability.h"
#include "entities/combat/Hit.h"

class PlatformCharacterController;
class Zerizazu;

// Throws the player through the air after a heavy hit. His body is dynamic and his input blocked until he has landed.
class ThrowBack : public Ability {
  COMPONENT(ThrowBack, Ability)
  // Authored.
  float Distance = 10;                     // horizontal units a second for each point of the hit's Force
  engine::LayerMask FloorCollisionLayers;  // touching these ends the flight

  bool IsThrown = false;

  void StopCastThrow();
  bool IsOwnerFalling() const { return _rigidbody->Velocity().y < 0; }

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;
  void ContactEnter(engine::Collider& other) override;

 private:
  void OnDamaged(Zerizazu& damaged, const Hit& hit);
  void PlayerFallsTrap(const std::string& id, const std::string& parameter);
  void CastThrowback();
  void StopCastThrowback();
  void KeepRoomToLie();
  bool HasCameDown() const;
  float GetGoal(const Hit& hit) const;
  bool IsOnCollider(const engine::Collider& obstacle) const;
  void SetRigidbodyType(engine::BodyType type);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<engine::Body> _rigidbody;
  engine::Ref<PlatformCharacterController> _controller;
  Hit _hit;
  bool _landing = true;             // no throw is running
  float _currentTimeThreshold = 0;  // seconds left before the throw may end
};
