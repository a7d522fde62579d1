/*
 * Runs an enemy that hides under the floor, follows a player above it and leaps when he is near
 * enough sideways. Each update of the behaviour chases or stands still until it decides to leap;
 * IsTriggerAttack then holds back further decisions until the underground animation state is
 * entered again. The leap's starting point is shared: the behaviour uses it to choose where the
 * floor is solid, the attack to aim its two gobs. The animator component passes ground contact and
 * the decision to the graph, and clips call back for the touch, the gobs and the bursts. The
 * swimming sound follows IsSwimming.
 */
#include "enemies/kinds/swimmer/Swimmer.h"

#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/LivingTarget.h"
#include "engine/math/Random.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"
#include "player/sword/ZerizazuAttack.h"
#include "player/sword/ZerizazuSword.h"

// Shared by the floor switch and the ascending state. It lies a little below zero, so a body at
// rest or at the very top of its leap does not count as falling.
static constexpr float kFalls = -0.1f;  // units a second

// ---- the body

DESCRIBE(Swimmer)

void Swimmer::OnAwake() {
  WalkingEnemy::OnAwake();
  Status.CastShadow = false;
  // Only its x is used later, when he has faded out and is put back.
  StartPoint = Position();
}

void Swimmer::SetPositionAtStart() {
  WalkingEnemy::SetPositionAtStart();
  Animator->Play("Underground");
}

void Swimmer::TakeHit(const Hit& hit) {
  TakeWound(hit);
  ShowSparks();
  SleepTimeByHit(hit);
  // Asked after the wound is taken, so the hit that kills him gives sparks but no flash.
  if (!FallsDead()) ShowFlash();
}

void Swimmer::ShowSparks() const {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!DamageArea || !player || !player->ZerizazuAttack) return;
  auto* sword = dynamic_cast<ZerizazuSword*>(player->ZerizazuAttack->CurrentZerizazuWeapon.Get());
  if (!sword) return;
  const engine::Rect box = DamageArea->DamageAreaCollider()->WorldBounds();
  // The sparks appear at the bottom corner of his box on the sword's side: with the sword at x 3
  // and him at x 5 that is the low x edge. At equal x the low edge is taken too.
  sword->GetSwordSparks({sword->Position().x <= Position().x ? box.low.x : box.high.x, box.low.y, 0});
}

void Swimmer::Die() {
  Controller->SetEnabled(false);
  WalkingEnemy::Die();
}

// ---- his decisions

DESCRIBE(SwimmerBehaviour, FIELDS(ActivationDistance, AttackDistance, ChasingSpeed, LapseBeforeJump,
                                  SwimmerTerrainEffects, IsTriggerAttack))

SwimmerAttack& SwimmerBehaviour::Weapons() const { return static_cast<SwimmerAttack&>(*Entity->EnemyAttack); }

void SwimmerBehaviour::OnStart() {
  _bursts.Claim(SwimmerTerrainEffects, 1);
  // Drawn once at the start, so he keeps one pace for as long as he lives, and two swimmers with
  // the same fields can differ.
  Entity->Controller->SetMaxWalkingSpeed(engine::Random::Range(ChasingSpeed.x, ChasingSpeed.y));
  SetVisible(true);
}

void SwimmerBehaviour::OnUpdate() {
  // Must come before the early return: a leap is under way just when IsTriggerAttack is set, and
  // that is when the floor has to open and close.
  SwitchFloorCollision();
  if (IsTriggerAttack || IsDead() || !HasTarget()) return StopMovement();
  const glm::vec3 target = Entity->Target->Position();
  const bool above = HasLivingTarget(*Entity) && Position().y <= target.y + TargetHeightOffset;
  SetIsChasing(above && DistanceToTarget() <= ActivationDistance);
  SetVisible(IsChasing());
  IsChasing() ? Chase(Entity->Target) : StopMovement();
  // Only the sideways distance counts for the leap, not ActivationDistance. With AttackDistance
  // 0.5, a player 0.4 to the side sets it off and one at exactly 0.5 does not.
  if (!above || std::abs(target.x - Position().x) >= AttackDistance) return;
  Jump();
  // From the next update on the early return stops him where he is, so no second leap is started
  // during the wait.
  IsTriggerAttack = true;
}

// He passes through whatever is above him, and lands only where he leapt.
void SwimmerBehaviour::SwitchFloorCollision() {
  constexpr float kRises = 1;       // units a second
  constexpr float kNearlyDown = 1;  // units
  const float speed = Entity->Controller->PlatformCharacterPhysics().VSpeed();
  bool& collides = BodyAs<Swimmer>().Collider->EnableCollision2D;
  // Between the two conditions the last value stays. After a leap from (4, 0) he is still not
  // solid when falling past (4, 1.5), and becomes solid at (4, 0.8), which is less than 1 from the
  // start. The distance counts sideways too.
  if (speed > kRises) collides = false;
  if (speed < kFalls && glm::distance(glm::vec2(Position()), JumpPosition) < kNearlyDown) collides = true;
}

void SwimmerBehaviour::Chase(engine::Object* target) {
  if (CanWalk())
    Entity->Input->HorizontalInput = target->Position().x > Position().x ? 1 : -1;
  else
    StopMovement();
  // Set after StopMovement, which clears it, so he still counts as swimming, and sounds like it,
  // where he can't walk on.
  IsSwimming = true;
  LookAtTarget(target->Position());
}

void SwimmerBehaviour::StopMovement() {
  Halt();
  IsSwimming = false;
}

void SwimmerBehaviour::SetVisible(bool visible) {
  // The update calls this every time; only a change gets past here, or the fade would start again
  // on each update and never end.
  if (std::exchange(IsVisible, visible) == visible) return;
  engine::TweenOptions options;
  if (!visible) options.onComplete = {this, &SwimmerBehaviour::OnBecomeInvisible};
  // The running fade is ended first, so that two of them don't pull the same alpha in opposite
  // directions.
  _fade.Kill();
  _fade = engine::Tween::Alpha(*Entity->SpriteRenderer, visible ? 1.f : 0.f, kFadeSeconds, options);
}

// A leap that has begun meanwhile must come down where it began.
void SwimmerBehaviour::OnBecomeInvisible() {
  if (IsChasing() || IsTriggerAttack) return;
  // Only x goes back to the start; he keeps his present height. This waits for the end of the
  // fade, so the move is not seen.
  BodyAs<Swimmer>().Collider->TeleportTo({BodyAs<Swimmer>().StartPoint.x, Position().y, 0});
  Entity->Controller->ResetPreviousPosition();
}

void SwimmerBehaviour::Jump() {
  // Taken before the wait, in which he stands still, so it is the place that he leaves. The weapon
  // gets its own copy for ThrowProjectile.
  JumpPosition = Weapons().JumpPosition = Position();
  Start(WaitAndJump());
}

engine::Sequence SwimmerBehaviour::WaitAndJump() {
  constexpr float kHeldSeconds = 1;
  // The wait is drawn anew for each leap.
  co_await engine::Seconds(engine::Random::Range(LapseBeforeJump.x, LapseBeforeJump.y));
  co_await JumpPress(kHeldSeconds);
}

void SwimmerBehaviour::Attack() {
  if (Weapons().IsTargetTouched && Core::Logic->Zerizazu) Weapons().ContactAttack(*Core::Logic->Zerizazu);
}

void SwimmerBehaviour::RisingTerrainEffect(bool isRising, glm::vec2 position) const {
  const engine::Object* taken = TakeFromPool(SwimmerTerrainEffects, {position, 0});
  if (auto* burst = taken ? taken->Get<SwimmerTerrainEffect>() : nullptr) burst->Animator->Set("RISING", isRising);
}

// ---- his touch and his gobs

DESCRIBE(SwimmerAttack, FIELDS(FiringAngle, ProjectileRange, Projectile) CALLS(ThrowProjectile))
DESCRIBE(SwimmerWeapon, FIELDS(HitSoundFx))

void SwimmerAttack::OnStart() {
  // One for each side, as ThrowProjectile takes them.
  constexpr int kGobs = 2;
  EnemyAttack::OnStart();
  _gobs.Claim(Projectile, kGobs);
  auto& area = EntityOwner->Host().NeedBelow<AttackArea>();
  // The area's events only keep the flag up to date. The damage is done when a clip calls Attack,
  // which reads it.
  area.OnEnter.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { IsTargetTouched = true; });
  // The player's feet leave the area before his body does.
  area.OnStay.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { IsTargetTouched = true; });
  area.OnExit.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { IsTargetTouched = false; });
}

void SwimmerAttack::OnUpdate() { static_cast<Enemy&>(*EntityOwner).DamageByContact = !EntityOwner->Status.IsGrounded; }

void SwimmerAttack::ThrowProjectile() {
  // The velocity for the left side; the loop flips x for the right. After a leap from (10, 0), at
  // (10, 3) with range 4 and FiringAngle 5, it is (0, -3) + (-4, 5) = (-4, 2), and the other gob
  // gets (4, 2). The higher he is, the less they rise.
  const glm::vec2 toTheLeft = glm::vec2(JumpPosition - Position()) + glm::vec2(-ProjectileRange, FiringAngle);
  for (const float mirror : {1.f, -1.f}) {
    const engine::Object* taken = TakeFromPool(Projectile, Position());
    auto* gob = taken ? taken->Get<SwimmerWeapon>() : nullptr;
    // If the pool has nothing to give, the throw ends here, and the other side gets none either.
    if (!gob) return;
    gob->SetOwner(*EntityOwner);
    gob->RigidBody->SetVelocity({toTheLeft.x * mirror, toTheLeft.y});
  }
}

void SwimmerWeapon::OnStart() {
  AttackAreas.front()->OnEnter.Add(this, &SwimmerWeapon::OnEnter);
  _swimmerProjectileHit.HitSoundId = HitSoundFx;
}

// The weapon and its area must name the same owner. OnEnter does no damage while there is none.
void SwimmerWeapon::SetOwner(Entity& owner) { WeaponOwner = AttackAreas.front()->Entity = &owner; }

void SwimmerWeapon::OnEnter(ICollisionEmitter&, const Collider2DParam& met) {
  if (WeaponOwner && met.Collider2DArg->Host().tag == "Zerizazu") {
    _swimmerProjectileHit.AttackingEntity = &WeaponOwner->Host();
    // Read when the gob meets the player, not when it is thrown, so a change of strength in
    // between counts.
    _swimmerProjectileHit.DamageAmount = WeaponOwner->Stats.Strength.Final();
    Attack(_swimmerProjectileHit);
  }
  Destroy();
}

// ---- his animation

DESCRIBE(SwimmerTerrainEffect, CALLS(Recycle))
DESCRIBE(SwimmerAnimatorInyector, CALLS(Attack, TerrainEffectRising))
DESCRIBE(SwimmerUndergroundAnimBehaviour)
DESCRIBE(UndergroundSwimmerAscendingBehaviour)

void SwimmerAnimatorInyector::OnUpdate() {
  Set("GROUNDED", OwnerEntity->Status.IsGrounded);
  Set("LEAPS", BehaviourAs<SwimmerBehaviour>().IsTriggerAttack);
  // Kept only while he stands, so that in the air it still holds the height of the floor he left.
  if (OwnerEntity->Status.IsGrounded) GroundPosition = OwnerEntity->Position();
}

void SwimmerAnimatorInyector::TerrainEffectRising(int isRising) {
  // The burst is placed under him but on the floor: at (6, 2.5) after standing at height 0 it
  // appears at (6, 0).
  BehaviourAs<SwimmerBehaviour>().RisingTerrainEffect(isRising > 0, {OwnerEntity->Position().x, GroundPosition.y});
}

void SwimmerUndergroundAnimBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  Body(animator).DamageArea->EnableCollider(false);
  // This frees the behaviour to chase and leap again. Without it he would stay still after his
  // first leap.
  BehaviourAs<SwimmerBehaviour>(animator).IsTriggerAttack = false;
}

void SwimmerUndergroundAnimBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  // A dead body that leaves this state must not become hittable again.
  Body(animator).DamageArea->EnableCollider(!Body(animator).Status.Dead);
}

void UndergroundSwimmerAscendingBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) {
  if (Body(animator).Controller->PlatformCharacterPhysics().VSpeed() < kFalls) animator.Play("MaxHeight");
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {{"PlayLanding", SwimmerAudio::LandingEventKey, EntitySound::Motion},
                                          {"PlayDeath", SwimmerAudio::DeathEventKey, EntitySound::Death}};
DESCRIBE(SwimmerAudio, CALLS(PlayJump, StopSwim) DescribeSounds<kSounds>(info);)

void SwimmerAudio::OnStart() {
  _behaviour = Owner->Get<SwimmerBehaviour>();
  Owner->OnDeath.Add(this, &SwimmerAudio::StopSwim);
}

// StopSwim runs on every update in which he doesn't swim, so it has to bear being called with
// nothing held.
void SwimmerAudio::OnUpdate() { _behaviour->IsSwimming ? PlaySwim() : StopSwim(); }

void SwimmerAudio::PlaySwim() {
  Play({"PlaySwim", SwimEventKey, EntitySound::Held});
  UpdateEvent(Held(SwimEventKey));
}

void SwimmerAudio::PlayJump() {
  if (_behaviour->IsTriggerAttack) PlayOneShotEvent(JumpEventKey, FxSoundCategory::Motion);
}
