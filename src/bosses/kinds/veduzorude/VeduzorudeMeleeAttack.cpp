#include "bosses/kinds/veduzorude/VeduzorudeMeleeAttack.h"

#include "bosses/kinds/veduzorude/Veduzorude.h"
#include "engine/scene/Scene.h"

DESCRIBE(VeduzorudeWeapon)
DESCRIBE(VeduzorudeMeleeAttack)
DESCRIBE(VeduzorudeBeamAttack, FIELDS(damage, BeamAttackOwner, BeamAttackSoundFx) CALLS(FireAttack))

void VeduzorudeBeamAttack::OnAwake() {
  WeaponOwner = BeamAttackOwner ? BeamAttackOwner.Get() : engine::Scene::FindAny<Veduzorude>();
  AttackArea = Host().GetBelow<::AttackArea>(engine::Search::All);
}

void VeduzorudeBeamAttack::OnStart() {
  AttackArea->Entity = WeaponOwner;
  CreateHit();
}

void VeduzorudeBeamAttack::CreateHit() {
  const HitFields fields{.hitSound = BeamAttackSoundFx, .damageElement = DamageElement::Magic, .unavoidable = true};
  _beamHit = fields.BuildHit(&Host(), float(damage));
}

void VeduzorudeBeamAttack::SetDamage(int amount) {
  if (amount < 0) return;
  damage = amount;
  CreateHit();
}

void VeduzorudeBeamAttack::OnUpdate() {
  tickCounter += engine::Time::delta;
  if (tickCounter <= TIME_BETWEEN_TICKS + engine::Time::kSlack) return;
  tickCounter = 0;
  FireAttack();
}
