#include "bosses/kinds/veduzorude/VeduzorudeMeleeAttack.h"

#include "bosses/kinds/veduzorude/Veduzorude.h"
#include "engine/scene/Scene.h"

DESCRIBE(VeduzorudeWeapon)
DESCRIBE(VeduzorudeMeleeAttack, FIELDS(unavoidable, damage))
DESCRIBE(VeduzorudeBeamAttack, FIELDS(damage, BeamAttackOwner, BeamAttackSoundFx) CALLS(FireAttack))

void VeduzorudeMeleeAttack::OnAwake() {
  CreateHit();
  CurrentEnemyWeapon = Host().GetBelow<VeduzorudeWeapon>();
}

void VeduzorudeMeleeAttack::OnStart() {
  EnemyAttack::OnStart();
  CurrentEnemyWeapon->AttackAreas.at(0)->OnEnter.Add(this, &VeduzorudeMeleeAttack::OnEnterArea);
}

void VeduzorudeMeleeAttack::OnEnterArea(ICollisionEmitter&, const Collider2DParam&) {
  engine::Note("SOMETHING ENTERS AREA");
  if (damageOnEnterArea) CurrentWeaponAttack();
}

void VeduzorudeMeleeAttack::CreateHit() {
  WeaponHit = WeaponHitFields().BuildHit(&EntityOwner->Host(), damage);
  WeaponHit.Unnavoidable = unavoidable;
  WeaponHit.OnGuardCallback = {this, [this](const Hit&) { OnAttackGuarded(); }};
}

void VeduzorudeMeleeAttack::SetDamage(int amount) {
  if (amount < 0) return;
  damage = float(amount);
  CreateHit();
}

// ---- the beam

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
