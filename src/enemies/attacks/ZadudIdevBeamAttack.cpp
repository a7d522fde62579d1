#include "enemies/attacks/ZadudIdevBeamAttack.h"

#include "enemies/framework/Enemy.h"
#include "engine/scene/Scene.h"

DESCRIBE(ZadudIdevBeamAttack, FIELDS(BeamAttackSoundFx) CALLS(FireAttack))

static Entity* FindBurntFace() {
  for (Enemy* enemy : engine::Scene::FindAll<Enemy>())
    if (enemy->Class().name == "ZadudIdev") return enemy;
  return nullptr;
}

void ZadudIdevBeamAttack::OnAwake() {
  WeaponOwner = BeamAttackOwner ? BeamAttackOwner.Get() : FindBurntFace();
  AttackArea = Host().GetBelow<::AttackArea>(engine::Search::All);
}

void ZadudIdevBeamAttack::OnStart() {
  if (AttackArea) AttackArea->Entity = WeaponOwner;
  CreateHit();
}

void ZadudIdevBeamAttack::CreateHit() {
  const HitFields fields{.hitSound = BeamAttackSoundFx, .damageElement = DamageElement::Magic, .unavoidable = true};
  _beamHit = fields.BuildHit(&Host(), float(damage));
}

void ZadudIdevBeamAttack::SetDamage(int amount) {
  if (amount >= 0) TickingBeamAttack::SetDamage(amount);
}
