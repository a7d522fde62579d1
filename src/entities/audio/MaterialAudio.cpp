/*
 * Feeds the material values that EntityAudio sends along with its short sounds. OnStart subscribes
 * to a floor sensor and a weapon sensor, and their stay events update the values when the touched
 * object's layer is in the matching mask.
 */
#include "entities/audio/MaterialAudio.h"

#include "core/util/TagLabel.h"

DESCRIBE(MaterialAudio, FIELDS(FloorCollider, WeaponCollider, FloorLayerMask, WeaponLayerMask))

void MaterialAudio::OnStart() {
  Listen(FloorCollider, &MaterialAudio::OnFloorStay);
  Listen(WeaponCollider, &MaterialAudio::OnWeaponStay);
}

void MaterialAudio::Listen(engine::Object* sensor, Handler onStay) {
  if (auto* emitter = sensor ? sensor->Get<ICollisionEmitter>() : nullptr) return emitter->OnStay.Add(this, onStay);
  InitilizationError = true;
  engine::Warn(Class().name + " of " + Host().name + " lacks a sensor for materials");
}

void MaterialAudio::OnFloorStay(ICollisionEmitter&, const Collider2DParam& touched) {
  const engine::Object& floor = touched.Collider2DArg->Host();
  // Objects on other layers leave the last floor in force.
  if (!FloorLayerMask.Has(floor.Layer())) return;
  const bool dirt = floor.tag == TagLabel::Dirt, snow = floor.tag == TagLabel::Snow;
  // Exactly one of the three becomes 1: a floor tagged Snow gives 0, 1, 0, an untagged one 0, 0,
  // 1.
  DirtValue = dirt;
  SnowValue = snow;
  StoneValue = !dirt && !snow;
}

void MaterialAudio::OnWeaponStay(ICollisionEmitter&, const Collider2DParam& touched) {
  const engine::Object& struck = touched.Collider2DArg->Host();
  if (WeaponLayerMask.Has(struck.Layer()) && struck.tag == TagLabel::Flesh) FleshValue = 1;
}
