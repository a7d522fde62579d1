/*
 * Deals one area hit around the player, spread out over time. OnApplyEffect shows the effects,
 * slows time and starts StrikeInTurn with a hit and a centre that are fixed at that moment.
 * StrikeInTurn gathers the colliders in range once, lets VictimAt decide for each whether and whom
 * it can hurt, and waits before each blow. Since this goes on after OnApplyEffect has returned,
 * targets may vanish in between and are held by references that can be tested again.
 */
#include <array>

#include "camera/CameraManager.h"
#include "core/PoolManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/physics/Physics.h"
#include "engine/picture/RigShaker.h"
#include "inventory/ObjectEffect.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "player/prayers/PrayerUse.h"
#include "projectiles/Projectile.h"
#include "projectiles/ProjectileWeapon.h"
#include "screen/ScreenFreezeManager.h"
#include "screen/ShockwaveManager.h"

// Slows time for a moment, and then strikes all that is around the player, one after the other and ever faster.
class ZerizazuAreaAttack : public ObjectEffect {
  COMPONENT(ZerizazuAreaAttack, ObjectEffect)
  // Authored: whom it finds, and what is seen.
  float Radius = 0;
  engine::LayerMask damageMask;
  engine::Ref<engine::Object> playerEffect, targetEffect;  // templates; may be empty
  glm::vec2 intoPlayerOffset{0}, intoEnemiesOffset{0};
  float damageDelay = 0;  // seconds before the first hit
  engine::Curve slowTimeCurve;
  float slowTimeDuration = 0;  // real seconds

  // Authored: its hit.
  ::DamageType DamageType = ::DamageType::Normal;
  ::DamageElement DamageElement = ::DamageElement::Normal;
  float Amount = 0, Force = 0;
  bool Unnavoidable = false;
  std::string HitSound;

 protected:
  void OnStart() override { SpawnManager::OnPlayerSpawn.Add(this, &ZerizazuAreaAttack::OnPlayerSpawn); }
  // Disabling the item ends the strikes midway; victims whose turn has not come are spared.
  void OnDisable() override { StopSequences(); }

  bool OnApplyEffect() override {
    const glm::vec3 centre = Player()->Position() + glm::vec3(intoPlayerOffset, 0);
    TakeFromPool(playerEffect, centre);
    ShakeWave(centre);
    Start(StrikeInTurn(CreateHit(), centre));
    // Returning false keeps the effect from counting as applied, so the next cast can fire it
    // again.
    return false;
  }

 private:
  static constexpr int kMostTargets = 20, kTargetEffects = 10;
  static constexpr float kStrengthShare = 0.5f;
  static constexpr float kQuickening = 0.8f;  // each wait is this share of the one before

  struct Victim {
    engine::Ref<IDamageable> damageable;
    glm::vec2 place{0};
  };

  void OnPlayerSpawn(Zerizazu*) {
    PreparePoolOnce(playerEffect, 1);
    PreparePoolOnce(targetEffect, kTargetEffects);
  }

  // Half of the strength bonus counts: an Amount of 40 with a multiplier of 1.5 gives 40 * 1.25 =
  // 50.
  float CalculateDamage() const { return Amount * PrayerUse::PrayerStrength(kStrengthShare); }

  Hit CreateHit() const {
    const HitFields fields{HitSound, DamageType, DamageElement, Force, Unnavoidable};
    return fields.BuildHit(&Player()->Host(), CalculateDamage());
  }

  void ShakeWave(const glm::vec3& centre) const {
    ScreenFreezeManager::SlowTime(0.05f, slowTimeDuration, slowTimeCurve);
    CameraManager::Instance->ShockwaveManager->Shockwave(centre, 1.2f, 0.2f, 1.8f);
    // The shake runs in real time, because game time has just been slowed.
    CameraManager::Instance->RigShake->Shake({.seconds = 0.35f,
                                              .strength = {0, -0.5f},
                                              .vibrato = 12,
                                              .randomness = 0.2f,
                                              .angle = 0.01f,
                                              .realTime = true});
  }

  static Victim VictimAt(const engine::Collider* collider) {
    // Unfilled places in the result array are null and end here too, as an empty Victim that the
    // caller skips.
    if (!collider || collider->Host().tag == "Zerizazu") return {};
    if (const auto* enemy = collider->Host().GetAbove<Enemy>()) {
      // An enemy whose sprite is out of sight is spared; one without a sprite skips this test.
      if (enemy->SpriteRenderer && !Entity::IsVisibleFrom(enemy->SpriteRenderer)) return {};
      // The blow goes to the entity that owns the damage area. An enemy without such an area falls
      // through to the general search below.
      if (const auto* area = enemy->Host().GetBelow<EnemyDamageArea>())
        return {dynamic_cast<IDamageable*>(area->OwnerEntity.Get()), collider->WorldBounds().Centre()};
    }
    auto* other = collider->Host().GetBelow<IDamageable>();
    // Casting a null pointer gives null, so finding nothing damageable needs no test of its own
    // here.
    if (dynamic_cast<ProjectileReaction*>(other)) return {};
    return {other, collider->Position()};
  }

  engine::Sequence StrikeInTurn(Hit hit, glm::vec2 centre) {
    std::array<engine::Ref<engine::Collider>, kMostTargets> found;
    // At most kMostTargets colliders are taken, and whoever walks into the circle later is not
    // struck.
    engine::Physics::OverlapCircle(centre, Radius, damageMask, found);
    float wait = damageDelay;
    for (const engine::Ref<engine::Collider>& collider : found) {
      const Victim victim = VictimAt(collider);
      if (!victim.damageable) continue;
      // The effect appears before the wait, so it announces the blow.
      TakeFromPool(targetEffect, glm::vec3(victim.place + intoEnemiesOffset, 0));
      co_await engine::Seconds(wait);
      // A damageDelay of 0.5 gives waits of 0.5, 0.4 and 0.32 seconds. Colliders that were skipped
      // above neither wait nor shorten the next wait.
      wait *= kQuickening;
      // The victim may have gone during the wait, so it is tested a second time.
      if (victim.damageable) victim.damageable->Damage(hit);
    }
  }
};

DESCRIBE(ZerizazuAreaAttack,
         FIELDS(Radius, damageMask, playerEffect, targetEffect, intoPlayerOffset, intoEnemiesOffset, damageDelay,
                slowTimeCurve, slowTimeDuration, DamageType, DamageElement, Amount, Force, Unnavoidable, HitSound))
