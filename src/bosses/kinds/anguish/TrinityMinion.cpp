/*
 * Flies a summoned minion at its target and lets it bite once per contact. SetTarget supplies the
 * prey, and each update passes its position to the seek behaviour that steers the agent. The
 * attack listens to its area and keeps one flag between staying and leaving. Death stops the
 * agent, and the owner's death event also disables the weapon's collider.
 */
#include "bosses/kinds/anguish/TrinityMinion.h"

#include "engine/math/Random.h"
#include "engine/physics/Collider.h"

DESCRIBE(TrinityMinion)
DESCRIBE(TrinityMinionBehaviour, FIELDS(seekBehavior, agent, chaseOffset, randomMaxSpeedRange) CALLS(SetTarget))
DESCRIBE(TrinityMinionAttack)
DESCRIBE(TrinityMinionAudio, CALLS(PlayFlap, PlayDeath))
DESCRIBE(TrinityMinionDeathBehaviour)

void TrinityMinion::TakeHit(const Hit& hit) {
  TakeWound(hit);
  if (!FallsDead()) React(hit);
  SleepTimeByHit(hit);
}

void TrinityMinionAudio::PlayFlap() {
  if (IsSeen() && !Owner->Status.Dead) PlayOneShotEvent(FlyEventKey, FxSoundCategory::Motion);
}

// ---- its flight

void TrinityMinionBehaviour::OnStart() {
  // One draw serves both limits, so a faster minion also steers harder: with a draw of 1.5, a
  // speed of 5 and a force of 10 become 6.5 and 11.5.
  const float faster = engine::Random::Range(-randomMaxSpeedRange, randomMaxSpeedRange);
  agent->maxSpeed += faster;
  agent->maxForce += faster;
  OnTurning.Add(this, &TrinityMinionBehaviour::MirrorCollider);
}

void TrinityMinionBehaviour::UpdateTarget() {
  if (!_currentTarget) return;
  seekBehavior->target = _currentTarget->Position() + glm::vec3(chaseOffset, 0);
  LookAtTarget(_currentTarget->Position());
}

void TrinityMinionBehaviour::MirrorCollider() {
  // Only x changes sign, so (0.3, 0.1) becomes (-0.3, 0.1) and the next turn restores it.
  if (auto* box = Get<engine::BoxCollider>()) box->SetOffset(box->Offset() * glm::vec2(-1, 1));
}

void TrinityMinionBehaviour::Death() {
  agent->SetEnabled(false);
  EnemyBehaviour::Death();
}

// ---- its bite

void TrinityMinionAttack::OnStart() {
  WeaponAttack::OnStart();
  AttackArea = EntityOwner->Host().GetBelow<::AttackArea>();
  AttackArea->OnStay.Add(this, &TrinityMinionAttack::OnStay);
  AttackArea->OnExit.Add(this, &TrinityMinionAttack::OnExit);
  EntityOwner->OnDeath.Add(this, &TrinityMinionAttack::OnOwnerDeath);
}

void TrinityMinionAttack::OnStay(ICollisionEmitter&, const Collider2DParam&) {
  // The exchange returns the old flag, so only the first stay event strikes, until OnExit clears
  // it.
  if (!std::exchange(EntityAttacked, true)) CurrentWeaponAttack(::DamageType::Normal);
}

Hit TrinityMinionAttack::WeaponHit() const {
  return {.HitSoundId = HitSound,
          .AttackingEntity = &EntityOwner->Host(),
          .DamageAmount = EntityOwner->Stats.Strength.Final()};
}
