/*
 * Drives a brazier that fires volleys of homing fireballs at the player or feeds them to Rarazod.
 * Rarazod's side sets flags and numbers, HomingBonfireBehaviour turns the flags into one of three
 * states, and the state's class in the entity's state machine times the volleys.
 * HomingBonfireAttack launches the pooled fireballs, remembers them and, during a charge,
 * redirects them and reports the absorbed ones. The flames and the two lights are switched
 * separately from the states, by the activation methods.
 */
#include "bosses/kinds/rarazod/HomingBonfire.h"

#include "bosses/kinds/rarazod/RarazodBehaviour.h"
#include "core/PoolManager.h"
#include "engine/scene/Time.h"
#include "entities/StateMachine.h"
#include "projectiles/HomingProjectile.h"
#include "projectiles/ProjectileWeapon.h"

static constexpr EntitySound kBonfireSounds[] = {{.operation = "PlayBrazierIgnitionPhase2",
                                                  .key = "",
                                                  .use = EntitySound::Plain,
                                                  .path = PathIn(&HomingBonfireAudio::Brazier_Ignition2)},
                                                 {.operation = "PlayBrazierBroken",
                                                  .key = "",
                                                  .use = EntitySound::Plain,
                                                  .path = PathIn(&HomingBonfireAudio::Brazier_Broken)}};

DESCRIBE(HomingBonfire)
DESCRIBE(HomingBonfireAnimationInyector, CALLS(EventAnimation_Attack))
DESCRIBE(HomingBonfireAudio, FIELDS(Brazier_Ignition2, Brazier_Broken) DescribeSounds<kBonfireSounds>(info);)
DESCRIBE(HomingBonfireAttack,
         FIELDS(ProjectileWeapon, PoolSize, OffsetPosition, rarazodBehaviour, NumProjectiles, UseCastingPosition,
                CastingPosition, HorizontalSpacingFactor, VerticalSpacingFactor, ChargesRarazod))
DESCRIBE(HomingBonfireBehaviour, FIELDS(AttackCooldown, BonfireAttack, HaloMask, RampLight, ChargeRate, TimeToMaxRate))

void HomingBonfireAnimationInyector::EventAnimation_Attack() {
  // The clip may belong to an entity with another behaviour, in which case the cast gives null and
  // nothing is fired.
  if (auto* brazier = dynamic_cast<HomingBonfireBehaviour*>(OwnerBehaviour())) brazier->FireProjectile();
}

// ---- fireballs

void HomingBonfireAttack::OnStart() {
  EnemyAttack::OnStart();
  _fireballs.Claim(ProjectileWeapon, PoolSize);
}

// Numbers run from 1 to count, in mirrored pairs that get wider and lower, with an odd last one
// alone on top. A count of 3 gives (-1, 2), (1, 2) and (0, 3), and a count of 4 gives (-1, 3), (1,
// 3), (-3, 1) and (3, 1). The height is at least 1, so a cell always yields a direction.
glm::vec2 HomingBonfireAttack::CellOf(int number, int count) {
  if (number % 2 == 0) return {number - 1, count - number + 1};
  return number == count ? glm::vec2(0, count) : glm::vec2(-number, count - number);
}

void HomingBonfireAttack::FireProjectile() {
  if (!ProjectileWeapon) return;
  const glm::vec2 origin = (UseCastingPosition ? CastingPosition : glm::vec2(EntityOwner->Position())) + OffsetPosition;
  const glm::vec2 spacing(HorizontalSpacingFactor, VerticalSpacingFactor);
  // In a charge every other volley leaves downwards: cell (-1, 2) flies towards (-1, -2). Only the
  // direction and the target offset are mirrored, while the starting places stay the same.
  const float mirror = ChargesRarazod && prevOffestWasPositive ? -1 : 1;
  for (int number = 1; number <= NumProjectiles; ++number) {
    const glm::vec2 cell = CellOf(number, NumProjectiles);
    engine::Object* shot = TakeFromPool(ProjectileWeapon, glm::vec3(origin + spacing * cell, 0));
    // The pool may have nothing to give. The rest of the volley is still tried.
    if (!shot) continue;
    auto& fireball = shot->Need<HomingProjectile>();
    fireball.ChangeTargetToZerizazu(false);  // its last flight may have been a charge, even in an earlier fight
    fireball.currentDirection = Projectile::Unit(glm::vec2(cell.x, cell.y * mirror));
    fireball.TargetOffsetFactor = kTargetOffsetFactor * mirror;
    // Pooled fireballs come back in later volleys, so each is listed only once.
    if (!std::ranges::count(homingProjectiles, &fireball, &engine::Ref<HomingProjectile>::Get))
      homingProjectiles.emplace_back(&fireball);
    // The leading colons name the class, which the member ProjectileWeapon hides here.
    SetupProjectileWeapon(shot->Need<::ProjectileWeapon>());
  }
  prevOffestWasPositive = !prevOffestWasPositive;
}

void HomingBonfireAttack::SetupProjectileWeapon(::ProjectileWeapon& projectileWeapon) {
  projectileWeapon.WeaponOwner = EntityOwner;
  projectileWeapon.SetOwner(&EntityOwner->Host());
  // Set again at each launch, so a fireball carries the owner's strength of that moment, with the
  // fraction cut off.
  projectileWeapon.SetDamage(int(EntityOwner->Stats.Strength.Final()));
}

// A charge also calls back the fireballs that chase the player.
void HomingBonfireAttack::OnUpdate() {
  if (!ChargesRarazod || !rarazodBehaviour) return;
  for (HomingProjectile* fireball : homingProjectiles) {
    if (!fireball || !fireball->Host().Active()) continue;
    if (!fireball->ChangeTargetToAlternative(&rarazodBehaviour->Host(), kChargeSpeedFactor, 1, kChargeTurnFactor))
      continue;
    // Removing before adding keeps a single subscription, however often a fireball is redirected.
    // A second one would report its absorption twice.
    fireball->OnLifeEndedEvent.Remove(this, &HomingBonfireAttack::HomingProjectile_OnLifeEndedEvent);
    fireball->OnLifeEndedEvent.Add(this, &HomingBonfireAttack::HomingProjectile_OnLifeEndedEvent);
  }
}

void HomingBonfireAttack::HomingProjectile_OnLifeEndedEvent(Projectile& projectile) {
  // The fireball goes on to other flights from the pool, and those must not report here unless
  // they are redirected again.
  projectile.OnLifeEndedEvent.Remove(this, &HomingBonfireAttack::HomingProjectile_OnLifeEndedEvent);
  const auto& fireball = static_cast<HomingProjectile&>(projectile);
  const glm::vec2 at = fireball.Position();
  // Only a fireball that ends close to its target, and wasn't chasing the player, counts as
  // absorbed. One that ends on the way gives Rarazod nothing.
  if (rarazodBehaviour && !fireball.TargetsZerizazu &&
      glm::distance(at, fireball.CalculateTargetPosition()) < kAbsorbedWithin)
    rarazodBehaviour->ProjectileAbsortion(at, fireball.currentDirection);
}

bool HomingBonfireAttack::IsAnyProjectileActive() const {
  return std::ranges::any_of(homingProjectiles,
                             [](const HomingProjectile* one) { return one && one->Host().Active(); });
}

void HomingBonfireAttack::ClearAll() {
  // The list keeps its entries, because the same fireballs can be launched again.
  for (HomingProjectile* fireball : homingProjectiles)
    if (fireball) fireball->SetTTL(0);
}

// ---- states

class HomingBonfireState : public State {
 protected:
  HomingBonfireBehaviour& Brazier() const { return Machine->Need<HomingBonfireBehaviour>(); }
};

class HomingBonfireIdleState : public HomingBonfireState {
  void OnStateEnter() override { Brazier().ShowFlames(false, false); }
};

class HomingBonfireAttackState : public HomingBonfireState {
  // The first volley comes one full cooldown after entering, not at once.
  void OnStateEnter() override { currentCooldown = Brazier().AttackCooldown; }
  void Update() override {
    if ((currentCooldown -= engine::Time::delta) >= 0) return;
    // Read afresh for each volley, so a cooldown changed by SetupAttack applies from the next one
    // without a change of state.
    currentCooldown = Brazier().AttackCooldown;
    Brazier().FireProjectile();
  }

  float currentCooldown = 0;
};

class HomingBonfireChargeRarazodState : public HomingBonfireState {
  void OnStateEnter() override {
    // Copied on entry: a new TimeToMaxRate has no effect on a charge that is already running.
    timeToMaxRate = Brazier().TimeToMaxRate;
    currentTime = 0;
    currentCooldown = Brazier().ChargeRate.At(0);
  }
  void Update() override {
    // Once the ramp is over no more volleys are fired, though the state lasts until a flag
    // changes.
    if (currentTime > timeToMaxRate) return;
    currentTime += engine::Time::delta;
    if ((currentCooldown -= engine::Time::delta) >= 0) return;
    // The curve yields the wait before the next volley, by the share of the ramp that has passed:
    // 4 seconds into a ramp of 8 it is read at 0.5.
    currentCooldown = Brazier().ChargeRate.At(currentTime / timeToMaxRate);
    Brazier().FireProjectile();
  }

  float timeToMaxRate = 0, currentTime = 0, currentCooldown = 0;
};

void HomingBonfireBehaviour::OnStart() {
  HaloMask->SetActive(false);
  RampLight->SetActive(false);
}

void HomingBonfireBehaviour::OnUpdate() {
  switch (CurrentState) {
    case HomingBonfireStates::Idle:
      return Idle();
    case HomingBonfireStates::Attack:
      return Attack();
    case HomingBonfireStates::ChargeRarazod:
      return ChargeRarazod();
  }
}

void HomingBonfireBehaviour::Idle() {
  // While Rarazod is being spawned, a lit brazier stays idle.
  if (!IsActive || IsSpawningRarazod) return;
  SwitchToState(IsChargingRarazod ? HomingBonfireStates::ChargeRarazod : HomingBonfireStates::Attack);
}

void HomingBonfireBehaviour::Attack() {
  if (IsChargingRarazod) return SwitchToState(HomingBonfireStates::ChargeRarazod);
  if (!IsActive) SwitchToState(HomingBonfireStates::Idle);
}

void HomingBonfireBehaviour::ChargeRarazod() {
  // Being put out goes before the charge flag, which may still be set.
  if (!IsActive) return SwitchToState(HomingBonfireStates::Idle);
  if (!IsChargingRarazod) SwitchToState(HomingBonfireStates::Attack);
}

void HomingBonfireBehaviour::SwitchToState(HomingBonfireStates targetState) {
  // OnUpdate decides by CurrentState while the machine runs the matching state class, so the two
  // must change together.
  CurrentState = targetState;
  StateMachine& machine = *Entity->StateMachine;
  if (targetState == HomingBonfireStates::Idle) machine.SwitchState<HomingBonfireIdleState>();
  if (targetState == HomingBonfireStates::Attack) machine.SwitchState<HomingBonfireAttackState>();
  if (targetState == HomingBonfireStates::ChargeRarazod) machine.SwitchState<HomingBonfireChargeRarazodState>();
}

// ---- what Rarazod asks of it

void HomingBonfireBehaviour::SetupAttack(float attackCooldown, int numProjectiles, bool useCastingPosition,
                                         glm::vec2 castingPosition, float horizontalSpacingFactor,
                                         float verticalSpacingFactor) {
  AttackCooldown = attackCooldown;
  BonfireAttack->NumProjectiles = numProjectiles;
  BonfireAttack->UseCastingPosition = useCastingPosition;
  BonfireAttack->CastingPosition = castingPosition;
  BonfireAttack->HorizontalSpacingFactor = horizontalSpacingFactor;
  BonfireAttack->VerticalSpacingFactor = verticalSpacingFactor;
}

void HomingBonfireBehaviour::SetupAttack(int numProjectiles, glm::vec2 castingPosition, float horizontalSpacingFactor,
                                         float verticalSpacingFactor) {
  // Keeps the present cooldown and always fires from the given position.
  SetupAttack(AttackCooldown, numProjectiles, true, castingPosition, horizontalSpacingFactor, verticalSpacingFactor);
}

void HomingBonfireBehaviour::StartChargingRarazod(float timeToMaxRate) {
  // The flames come on after 1 second. Until then IsActive is false and the brazier idles, so the
  // charge begins only once it is lit.
  if (!IsActive) ActivateBonfire(true, 1, 0);
  // Two flags for two readers: the first one picks the state, and the second makes the attack
  // redirect its fireballs and mirror its volleys.
  IsChargingRarazod = BonfireAttack->ChargesRarazod = true;
  TimeToMaxRate = timeToMaxRate;
}

void HomingBonfireBehaviour::ShowFlames(bool half, bool full) {
  SetAnimator(HomingBonfireAnimationInyector::Half, half);
  SetAnimator(HomingBonfireAnimationInyector::Full, full);
}

void HomingBonfireBehaviour::SetActive(bool active, bool explode) {
  // A lit brazier shows the full flame only after EnlargeMask has marked it as fully charged.
  ShowFlames(active, active && IsFullyCharged);
  if (explode) SetAnimator(HomingBonfireAnimationInyector::Explode, true);
  IsActive = active;
}

void HomingBonfireBehaviour::ActivateBonfire(bool changeMask, float animDelay, float enlargeDelay) {
  // Drops an earlier lighting that is still waiting, so that only the newest delay counts.
  _lighting.Stop();
  Start(LightAfter(animDelay), _lighting);
  if (!changeMask) return;
  // Without a delay the halo grows for 2 seconds, holds for 2 and shrinks for 1, so it is gone
  // after 5. The ramp light holds half a second longer.
  Swell(*HaloMask, {2.4f, 2.5f, 1}, enlargeDelay, 2);
  Swell(*RampLight, {2.5f, 2.5f, 1}, enlargeDelay, 2.5f);
}

engine::Sequence HomingBonfireBehaviour::LightAfter(float seconds) {
  co_await engine::Seconds(seconds);
  SetActive(true, false);
}

void HomingBonfireBehaviour::Swell(engine::Object& light, glm::vec3 scale, float delay, float hold) {
  // A tween left over from DeactivateBonfire would shrink the light again and hide it when done.
  engine::Tween::Kill(light);
  light.SetLocalScale(glm::vec3(kSmallest));
  light.SetActive(true);
  engine::TweenSequence swell(light);
  swell.Wait(delay);
  swell.Then(engine::TweenPart::Scale(light, scale, 2, {.ease = engine::Ease::OutCubic}));
  swell.Wait(hold);
  swell.Then(engine::TweenPart::Scale(light, 0.f, 1, {.ease = engine::Ease::OutCubic}));
  swell.Start();
}

void HomingBonfireBehaviour::EnlargeMask() {
  // Set before SetActive, which reads it to choose the flame.
  IsFullyCharged = true;
  SetActive(true, false);
  for (const engine::Ref<engine::Object>& light : {HaloMask, RampLight}) {
    // Stops a swell in progress, whose last part would shrink the light again.
    engine::Tween::Kill(*light);
    engine::Tween::Scale(*light, kSpread, kSpreadingSeconds, {.ease = engine::Ease::InQuad});
  }
}

void HomingBonfireBehaviour::DeactivateBonfire(bool changeMask, bool explode) {
  // Otherwise a lighting that is still waiting would light the brazier again after it has been put
  // out.
  _lighting.Stop();
  // Without changeMask the full charge is remembered, and the next lighting shows the full flame
  // again.
  if (changeMask) IsFullyCharged = false;
  SetActive(false, explode);
  if (!changeMask) return;
  for (engine::Object* light : {&*HaloMask, &*RampLight}) {
    engine::Tween::Kill(*light);
    // After an explosion the lights stay for 2 seconds, then shrink for 1 and are hidden, 3
    // seconds in all. Without one they shrink at once.
    engine::Tween::Scale(*light, kSmallest, 1,
                         {.ease = engine::Ease::InQuad,
                          .delay = explode ? 2.f : 0.f,
                          .onComplete = {light, [light] { light->SetActive(false); }}});
  }
}
