#pragma once
#include "engine/physics/Body.h"
#include "engine/scene/Layers.h"
#include "entities/Ability.h"
#include "entities/combat/Hit.h"

class PlatformCharacterController;
class Zerizazu;

// A heavy blow throws the player through the air, away from it. Where it lands it gets up and can be steered again.
class ThrowBack : public Ability {
  COMPONENT(ThrowBack, Ability)
  // Authored.
  float Distance = 10;                     // times the force of the blow: the speed over the ground
  engine::LayerMask FloorCollisionLayers;  // touching these ends the flight

  bool IsThrown = false;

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
  void StopCastThrow();
  void StopCastThrowback();
  bool HasCameDown() const;
  float GetGoal(const Hit& hit) const;
  bool IsOnCollider(const engine::Collider& obstacle) const;
  void SetRigidbodyType(engine::BodyType type);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<engine::Body> _rigidbody;
  engine::Ref<PlatformCharacterController> _controller;
  Hit _hit;
  bool _landing = true;             // no throw is running
  float _currentTimeThreshold = 0;  // left of the time that it lasts at least
};
