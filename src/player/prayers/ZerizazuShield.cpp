/*
 * Runs a ring of shields that circles the player and strikes what touches it. PrayerShieldEffect
 * on the item reaches the ShieldSystemPrayer through the player's PrayerUse; that one takes a ring
 * from the pool, makes the player its owner and later tells it to close. The ring opens and closes
 * by a tween on the radius of its Orbit, which places the children each tick. Each ZerizazuShield
 * attacks by itself when its attack area is entered.
 */
#include "player/prayers/ZerizazuShield.h"

#include <glm/gtc/constants.hpp>

#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "effects/MasterShaderEffects.h"
#include "engine/math/Motion.h"
#include "engine/tween/Tween.h"
#include "inventory/ObjectEffect_Stat.h"
#include "player/Zerizazu.h"
#include "player/prayers/PrayerUse.h"
#include "screen/ShockwaveManager.h"

// ---- one shield

DESCRIBE(ZerizazuShield, FIELDS(Strength, DamageType, DamageElement, HitSoundFx) CALLS(SmallDistortion))

void ZerizazuShield::OnAwake() {
  AttackArea = Get<::AttackArea>();
  shieldEffects = Get<MasterShaderEffects>();
  // Prepared once without a damage amount, which Attack fills in for each blow.
  _shieldHit = {
      .HitSoundId = HitSoundFx, .AttackingEntity = &Host(), .DamageType = DamageType, .DamageElement = DamageElement};
  _shieldHit.DestroysProjectiles = true;
  AttackArea->OnEnter.Add(this, &ZerizazuShield::OnEnterAttackArea);
}

void ZerizazuShield::OnUpdate() {
  constexpr float kShimmer = 1.5f;
  if (shieldEffects) shieldEffects->ColorizeWave(kShimmer);
}

void ZerizazuShield::OnEnterAttackArea(ICollisionEmitter&, const Collider2DParam&) {
  if (shieldEffects) shieldEffects->TriggerColorFlash();
  Attack(_shieldHit);
}

// The hit is passed by value, so the prepared one stays as it was. Strength is worked out at each
// touch: 5 with a multiplier of 1.2 deals 6.
void ZerizazuShield::Attack(Hit weapondHit) {
  weapondHit.DamageAmount = Strength * PrayerUse::PrayerStrength();
  GetDamageableEntities();
  AttackDamageableEntities(weapondHit);
}

void ZerizazuShield::SmallDistortion() {
  CameraManager::Instance->ShockwaveManager->Shockwave(Position(), 0.2f, 0.1f, 0.5f);
}

// ---- the ring

DESCRIBE(Orbit, FIELDS(radius, period))

void Orbit::Tick() {
  constexpr float kTurn = glm::two_pi<float>(), kShortestPeriod = 0.00001f;
  // Keeps the sign, which is the direction of the turn, and keeps the divisor from being zero: -2
  // is a full turn the other way in two seconds, and 0 becomes 0.00001.
  const float seconds = std::copysign(std::max(std::abs(period), kShortestPeriod), period);
  // Staying within one turn keeps the angle small, so it does not lose precision as time goes on.
  _angle = std::fmod(_angle + kTurn * engine::Time::delta / seconds, kTurn);
  float angle = _angle;
  for (engine::Object* child : Host().Children()) {
    child->SetLocalPosition({radius * std::cos(angle), radius * std::sin(angle), 0});
    // Spreads the children evenly, so three of them stand 120 degrees apart. The count is read
    // each tick, and the gaps adapt if it changes.
    angle += kTurn / float(Host().Children().size());
  }
}

DESCRIBE(ZerizazuShieldSystem, FIELDS(OffSetPosition, Radious, Frequency, FollowSpeed, deployTime))

// The last tween is killed first: a ring that is still closing would go back to its pool in the middle of a new prayer.
static void TweenRadius(Orbit& orbit, float radius, float seconds, const engine::TweenOptions& options) {
  engine::Tween::Kill(orbit);
  engine::Tween::Value(
      &orbit, [it = &orbit] { return it->radius; }, [it = &orbit](float now) { it->radius = now; }, radius, seconds,
      options);
}

void ZerizazuShieldSystem::DeployShields(float time) {
  // A ring from the pool may still have the radius of its last use; opening has to begin at the
  // centre.
  _orbit->radius = 0;
  _orbit->period = Frequency;
  TweenRadius(*_orbit, Radious, time, {.ease = engine::Ease::Linear});
}

void ZerizazuShieldSystem::DisposeShield(float time) {
  // The ring is given up only when its radius has reached zero, and the shields go on circling
  // until then.
  TweenRadius(*_orbit, 0, time, {.onComplete = {this, &ZerizazuShieldSystem::Destroy}});
}

void ZerizazuShieldSystem::SetShieldsOwner(Entity& owner) {
  // Both the weapon and its attack area need the owner, and they get it anew each time a ring is
  // taken from the pool.
  for (ZerizazuShield* shield : Host().GetAllBelow<ZerizazuShield>())
    shield->WeaponOwner = shield->AttackArea->Entity = &owner;
}

void ZerizazuShieldSystem::FollowPlayer() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  const glm::vec3 centre = player->Position() + glm::vec3(OffSetPosition, 0);
  // Moves a share of the remaining way, so the ring trails him softly: with a FollowSpeed of 5 and
  // a frame of 0.02 seconds it covers a tenth.
  SetPosition(engine::Slerp(Position(), centre, engine::Time::delta * FollowSpeed));
}

// ---- on the player

DESCRIBE(ShieldSystemPrayer, FIELDS(ShieldSystem))

void ShieldSystemPrayer::Begin() { PreparePoolOnce(ShieldSystem, 1); }

void ShieldSystemPrayer::OnDisable() {
  // Here the ring goes at once, without the closing tween that DisposeShield plays.
  if (_instantiatedShield) _instantiatedShield->Destroy();
}

void ShieldSystemPrayer::InstantiateShield() {
  Zerizazu& player = *Core::Logic->Zerizazu;
  const engine::Object* ring = TakeFromPool(ShieldSystem, player.Position());
  // Stays null when the pool has no ring to give, which is why the other methods test it first.
  _instantiatedShield = ring ? ring->GetBelow<ZerizazuShieldSystem>() : nullptr;
  if (_instantiatedShield) _instantiatedShield->SetShieldsOwner(player);
}

void ShieldSystemPrayer::DisposeShield() {
  constexpr float kClosingSeconds = 1;
  if (_instantiatedShield) _instantiatedShield->DisposeShield(kClosingSeconds);
}

// ---- on the item

// Opens the ring of shields, and closes it when its time is up.
class PrayerShieldEffect : public ObjectEffect_Stat {
  COMPONENT(PrayerShieldEffect, ObjectEffect_Stat)
 protected:
  bool OnApplyEffect() override {
    // Remembered so that OnRemoveEffect closes the ring through the same component that opened it.
    // Without a PrayerCast no ring appears, but the stat effect still applies.
    _shields = Player()->PrayerCast ? Player()->PrayerCast->shieldPrayer : nullptr;
    if (_shields) _shields->InstantiateShield();
    return ObjectEffect_Stat::OnApplyEffect();
  }
  void OnRemoveEffect() override {
    if (_shields) _shields->DisposeShield();
    ObjectEffect_Stat::OnRemoveEffect();
  }

 private:
  engine::Ref<ShieldSystemPrayer> _shields;
};

DESCRIBE(PrayerShieldEffect)
