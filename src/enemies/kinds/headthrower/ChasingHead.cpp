/*
 * Flies a head after its target and bursts it on contact, with one attack that bites and another
 * that also blows up. The body is steered towards the target while the sprite hovers around it on
 * its own. Contacts reach the AttackAreaOnStay of the concrete attack, where EntityAttacked stops
 * repeats; Burst then plays "Death". When that state exits, the head leaves its thrower's list and
 * is destroyed.
 */
#include "enemies/kinds/headthrower/ChasingHead.h"

#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/LivingTarget.h"
#include "enemies/kinds/headthrower/HeadThrower.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"

DESCRIBE(ChasingHead)

ChasingHead::ChasingHead() { hitSteps = {HitStep::Hurt, HitStep::Sleep, HitStep::Death, HitStep::React}; }

// ---- its flight

DESCRIBE(ChasingHeadBehaviour,
         FIELDS(amplitudeX, amplitudeY, speedX, speedY, ChasingElongation, Speed, hurtDisplacement))

void ChasingHeadBehaviour::OnStart() {
  _clockWise = engine::Random::Unit() > 0.5f;
  _hover.Widen(*this, {amplitudeX, amplitudeY});
}

void ChasingHeadBehaviour::OnUpdate() {
  if (!HasTarget()) return;
  // Measured from the sprite, which can hover well away from the body, so the head faces the
  // player as seen on screen. With the body at x 5, the sprite at 12 and the player at 8, it looks
  // left.
  const bool left = GetTarget()->Position().x <= Entity->SpriteRenderer->Position().x;
  if (!IsDead()) Entity->SetOrientation(left ? EntityOrientation::Left : EntityOrientation::Right);
  // Chase sets the position in each frame and would fight the tween that pushes a hurt head back.
  if (IsHurt()) return;
  // Without a living target the head stops chasing but goes on hovering where it is.
  if (HasLivingTarget(*Entity)) Chase(GetTarget());
  Floating(_clockWise);
}

void ChasingHeadBehaviour::Chase(engine::Object* targetPosition) {
  // The trail is switched on when the chase begins, not again in each frame of it.
  if (!std::exchange(Entity->IsChasing, true))
    if (auto* trail = Host().GetBelow<GhostTrailGenerator>()) trail->DoEnableTrail();
  const glm::vec3 goal(glm::vec2(targetPosition->Position()), 0);
  // _velocity carries the speed over from one frame to the next; a fresh zero each time would
  // spoil the smoothing.
  SetPosition(engine::SmoothDamp(Position(), goal, _velocity, ChasingElongation, Speed));
}

void ChasingHeadBehaviour::Floating(bool clockWise) {
  Entity->SpriteRenderer->Host().SetLocalPosition(_hover.Next({speedX, speedY}, clockWise));
}

void ChasingHeadBehaviour::Damage() {
  static_cast<ChasingHeadAnimatorInyector&>(*Entity->AnimatorInyector).Hurt();
  HurtDisplacement();
}

void ChasingHeadBehaviour::Death() {
  EnemyBehaviour::Death();
  HurtDisplacement();
}

void ChasingHeadBehaviour::HurtDisplacement() {
  constexpr float kSeconds = 0.3f;
  // The head is pushed against its facing: at x 10 with a sign of 1 and a displacement of 2 it
  // goes to 8, with a sign of -1 to 12. The start of the tween raises OnHurtDisplacement.
  engine::Tween::MoveX(Host(), Position().x - SignOf(Entity->Status.Orientation) * hurtDisplacement, kSeconds,
                       {.ease = engine::Ease::OutSine, .onStart = {this, &ChasingHeadBehaviour::OnStartDisplacement}});
}

// ---- its attacks

DESCRIBE(HeadAttack, FIELDS(EntityAttacked))
DESCRIBE(ChasingHeadAttack)
DESCRIBE(ExplodingHeadAttack, CALLS(RangeAttack))
DESCRIBE(ChasingHeadWeapon)

void HeadAttack::OnAwake() {
  WeaponAttack::OnAwake();
  // The leading colons name the class, as the member of the same name hides it here.
  AttackArea = EntityOwner->Host().GetBelow<::AttackArea>();
}

void HeadAttack::OnStart() {
  WeaponAttack::OnStart();
  // The handler is virtual, so this one registration reaches the override of each derived attack.
  AttackArea->OnStay.Add(this, &HeadAttack::AttackAreaOnStay);
}

Hit HeadAttack::HitOf(::DamageType type, float amount, float force) const {
  return {.HitSoundId = HitSound,
          .AttackingEntity = &EntityOwner->Host(),
          .DamageType = type,
          .DamageAmount = amount,
          .Force = force};
}

// Playing "Death" again would exit the state first, and at its exit the head is destroyed.
void HeadAttack::Burst() {
  if (!EntityOwner->Animator->IsName(DeathAnim)) EntityOwner->Animator->Play(DeathAnim);
}

Hit ChasingHeadAttack::WeaponHit() const { return HitOf(DamageType::Normal, EntityOwner->Stats.Strength.Final(), 0); }

void ChasingHeadAttack::OnStart() {
  HeadAttack::OnStart();
  AttackArea->OnExit.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { EntityAttacked = false; });
  // A head killed in flight must not bite while its death animation plays.
  EntityOwner->OnDeath.Add(this, [this] { AttackArea->WeaponCollider->SetEnabled(false); });
}

void ChasingHeadAttack::AttackAreaOnStay(ICollisionEmitter&, const Collider2DParam&) {
  // The area reports a stay again and again; the first report bites and sets the flag for the
  // rest.
  if (std::exchange(EntityAttacked, true)) return;
  CurrentWeaponAttack(DamageType::Normal);
  Burst();
}

void ExplodingHeadAttack::OnStart() {
  HeadAttack::OnStart();
  _enemyLayer = engine::LayerMask::Named("Enemy");
  // Both hits are built once, so a Strength changed after this start no longer affects the blast.
  _chasingHeadNormalHit = HitOf(DamageType::Normal, ContactDamageAmount, Force);
  _chasingHeadHeavyHit = HitOf(DamageType::Heavy, EntityOwner->Stats.Strength.Final(), Force);
  // The tween is killed as it starts, which is how this head keeps its place when hurt.
  EntityOwner->Need<ChasingHeadBehaviour>().OnHurtDisplacement.Add(
      this, [this] { engine::Tween::Kill(EntityOwner->Host()); });
}

void ExplodingHeadAttack::AttackAreaOnStay(ICollisionEmitter&, const Collider2DParam& contact) {
  // The tag is tested first, so touching something other than the player doesn't use up the single
  // bite.
  if (contact.Collider2DArg->Host().tag != "Zerizazu" || std::exchange(EntityAttacked, true)) return;
  ContactAttack();
  // With the chase off, the head bursts where it struck.
  EntityOwner->Need<ChasingHeadBehaviour>().SetEnabled(false);
  Burst();
}

// It flips the layer "Enemy" in the area's mask: a template that names the layer bites only the player.
void ExplodingHeadAttack::ContactAttack() {
  if (!CurrentEnemyWeapon) return;
  // With an enemy bit of 0100, a mask of 0110 becomes 0010. A second call would turn the bit back
  // on; EntityAttacked prevents that.
  AttackArea->SetLayerMask(engine::LayerMask(AttackArea->enemyLayerMask.bits ^ _enemyLayer.bits));
  CurrentEnemyWeapon->Attack(_chasingHeadNormalHit);
}

void ExplodingHeadAttack::RangeAttack() {
  constexpr glm::vec2 kBlast{4, 4};
  EntityAttacked = true;  // the grown area must not bite as well
  // Here the bit is added whatever the bite left: 0010 becomes 0110. Mask and size must both be
  // set before the attack that uses them.
  AttackArea->SetLayerMask(AttackArea->enemyLayerMask | _enemyLayer);
  AttackArea->SetSize(kBlast);
  CurrentWeaponAttack();
}

void ExplodingHeadAttack::CurrentWeaponAttack() {
  if (CurrentEnemyWeapon) CurrentEnemyWeapon->Attack(_chasingHeadHeavyHit);
}

void ChasingHeadWeapon::OnHit(Hit) { static_cast<Enemy&>(*WeaponOwner).DamageArea->EnableCollider(false); }

// ---- its clips and sounds

DESCRIBE(ChasingHeadAnimatorInyector, CALLS(PlayDeath))
DESCRIBE(ChasingHeadAudio,
         FIELDS(FloatingEventKey, ExplodeEventKey) CALLS(PlayFloating, UpdateFloating, StopFloating, PlayExplode))
DESCRIBE(ChasingHeadDeathBehaviour)

void ChasingHeadAudio::OnUpdate() {
  if (Owner->Status.Dead) return StopFloating();
  // In other living states a loop that already plays is neither stopped nor updated.
  if (!Owner->Animator->IsName("Chasing")) return;
  if (!IsSeen()) return StopFloating();
  PlayFloating();
  UpdateFloating();
}

void ChasingHeadAudio::Gone() {
  StopFloating();
  EntityAudio::Gone();
}

void ChasingHeadDeathBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  const ChasingHead& head = BodyAs<ChasingHead>(animator);
  // The list holds root objects, hence the comparison by Root. Removal frees a place for the
  // thrower's next head and must come before the destruction.
  if (head.OwnHeadThrower) head.OwnHeadThrower->Need<HeadThrowerBehaviour>().RemoveSpawnedHeadFromList(*head.Root);
  head.Root->Destroy();
}
