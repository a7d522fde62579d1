#pragma once
#include "engine/scene/Layers.h"
#include "entities/audio/EntityAudio.h"
#include "entities/senses/CollisionEmitter.h"

// An enemy's sounds that depend on what its feet and its weapon touch. It knows dirt, snow and flesh; any other floor
// sounds as stone. A material holds until the next one is touched.
class MaterialAudio : public EntityAudio {
  COMPONENT(MaterialAudio, EntityAudio)
  // Authored. Each object carries an ICollisionEmitter, such as an EnemyFloorChecker or an AttackArea.
  engine::Ref<engine::Object> FloorCollider, WeaponCollider;
  engine::LayerMask FloorLayerMask, WeaponLayerMask;

  bool InitilizationError = false;  // a sensor is missing; the sounds play without its material; unused so far

 protected:
  void OnStart() override;

 private:
  using Handler = void (MaterialAudio::*)(ICollisionEmitter&, const Collider2DParam&);
  void Listen(engine::Object* sensor, Handler onStay);
  void OnFloorStay(ICollisionEmitter&, const Collider2DParam& touched);
  void OnWeaponStay(ICollisionEmitter&, const Collider2DParam& touched);
};
