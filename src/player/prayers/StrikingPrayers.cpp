// The prayers that only fire one of the attacks on the player's PrayerUse.
#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/math/Random.h"
#include "inventory/ObjectEffect.h"
#include "player/Zerizazu.h"
#include "player/prayers/PrayerUse.h"
#include "projectiles/ProjectileWeapon.h"

// Never counts as applied, so each cast fires it again.
class StrikingPrayerEffect : public ObjectEffect {
  COMPONENT(StrikingPrayerEffect, ObjectEffect)
 protected:
  virtual void Fire(PrayerUse& attacks) = 0;
  static void Shake() { Core::Logic->CameraShakeManager->Shake("SimpleHit"); }
  glm::vec3 Ahead() const { return {SignOf(_owner->Status.Orientation), 0, 0}; }

  engine::Ref<Zerizazu> _owner;

 private:
  bool OnApplyEffect() final {
    _owner = Player();
    if (_owner->PrayerCast) Fire(*_owner->PrayerCast);
    return false;
  }
};
DESCRIBE(StrikingPrayerEffect)

// An orb crawls away to each side.
class ZerizazuCrawlerOrbsEffect : public StrikingPrayerEffect {
  COMPONENT(ZerizazuCrawlerOrbsEffect, StrikingPrayerEffect)
  int DamageAmount = 1;  // authored

 protected:
  void Fire(PrayerUse& attacks) override {
    constexpr float kAside = 0.01f;
    Shake();
    for (const glm::vec2 dir : {glm::vec2(1, 0), glm::vec2(-1, 0)})
      if (StraightProjectile* orb = attacks.crawlerBallsPrayer->Shoot(dir, dir * kAside, PrayerUse::PrayerStrength()))
        orb->Need<ProjectileWeapon>().SetDamage(DamageAmount);
  }
};
DESCRIBE(ZerizazuCrawlerOrbsEffect, FIELDS(DamageAmount))

// A row of hazards grows to each side.
class ZerizazuDivineLightEffect : public StrikingPrayerEffect {
  COMPONENT(ZerizazuDivineLightEffect, StrikingPrayerEffect)
 protected:
  void Fire(PrayerUse& attacks) override {
    engine::Note("ZERIZAZU DIVINE LIGHT EFFECT");
    attacks.divineLightPrayer->damageMultiplier = PrayerUse::PrayerStrength();
    for (const float side : {1.f, -1.f}) attacks.divineLightPrayer->SummonAreas({side, 0, 0});
    Shake();
  }
};
DESCRIBE(ZerizazuDivineLightEffect)

// A row of hazards grows ahead. Prayer strength does not count.
class ZerizazuFlamePillarsEffect : public StrikingPrayerEffect {
  COMPONENT(ZerizazuFlamePillarsEffect, StrikingPrayerEffect)
 protected:
  void Fire(PrayerUse& attacks) override {
    constexpr int kPillars = 8;
    engine::Note("ZERIZAZU FLAME PILLARS EFFECT");
    Shake();
    attacks.flamePillarsPrayer->totalAreas = kPillars;
    attacks.flamePillarsPrayer->SummonAreas(Ahead());
  }
};
DESCRIBE(ZerizazuFlamePillarsEffect)

// A hazard on the player's own place, which tints him while it burns.
class ZerizazuLightBeamEffect : public StrikingPrayerEffect {
  COMPONENT(ZerizazuLightBeamEffect, StrikingPrayerEffect)
  // Authored.
  int DamageAmount = 1;
  engine::Ref<engine::Material> zerizazuBlueTintMaterial;

 protected:
  void Fire(PrayerUse& attacks) override {
    engine::Note("ZERIZAZU VERTICAL BEAM EFFECT");
    Shake();
    BossAreaSummonAttack& summon = *attacks.lightBeamPrayer;
    if (engine::Object* beam = summon.SummonAreaOnPoint(summon.Position(), 0, PrayerUse::PrayerStrength()))
      beam->Need<BossSpawnedAreaAttack>().SetDamage(DamageAmount);
    if (zerizazuBlueTintMaterial) _owner->Start(Tint(_owner->SpriteRenderer, zerizazuBlueTintMaterial));
  }

 private:
  // The sprite's own material holds the level's light, so its values are kept and put back.
  static engine::Sequence Tint(engine::Ref<engine::SpriteRenderer> sprite, engine::Ref<engine::Material> tint) {
    constexpr float kTintAfter = 0.4f, kTintFor = 0.8f;
    co_await engine::Seconds(kTintAfter);
    if (sprite->material == tint) co_return;  // by the cast before
    const engine::Ref<engine::Material> shared = sprite->material;
    const engine::Material oldMat = sprite->OwnMaterial();
    sprite->SetMaterial(tint);
    co_await engine::Seconds(kTintFor);
    sprite->SetMaterial(shared);
    sprite->OwnMaterial() = oldMat;
  }
};
DESCRIBE(ZerizazuLightBeamEffect, FIELDS(DamageAmount, zerizazuBlueTintMaterial))

// Three rays straight ahead; the later ones are a little higher or lower.
class ZerizazuMultishotEffect : public StrikingPrayerEffect {
  COMPONENT(ZerizazuMultishotEffect, StrikingPrayerEffect)
  int DamageAmount = 1;  // authored

 protected:
  void Fire(PrayerUse& attacks) override {
    constexpr float kStrengthShare = 0.35f;
    BossInstantProjectileAttack& rays = *attacks.multishotPrayer;
    rays.SetDamageStrength(PrayerUse::PrayerStrength(kStrengthShare));
    rays.SetDamage(DamageAmount);
    rays.Host().SetLocalPosition(Ahead());
    rays.Start(Volley(&rays, rays.Position(), Ahead()));
  }

 private:
  static engine::Sequence Volley(engine::Ref<BossInstantProjectileAttack> rays, glm::vec2 origin, glm::vec2 dir) {
    constexpr int kLaterShots = 2;
    constexpr float kBetweenShots = 0.15f, kSpread = 1;
    rays->Shoot(origin, dir);
    for (int shot = 0; shot < kLaterShots; ++shot) {
      co_await engine::Seconds(kBetweenShots);
      rays->Shoot(origin + glm::vec2(0, engine::Random::Range(-kSpread, kSpread)), dir);
    }
  }
};
DESCRIBE(ZerizazuMultishotEffect, FIELDS(DamageAmount))

// One hazard around the player, whose hit stuns.
class StuntPrayerEffect : public StrikingPrayerEffect {
  COMPONENT(StuntPrayerEffect, StrikingPrayerEffect)
 protected:
  void Fire(PrayerUse& attacks) override {
    engine::Note("STUNT PRAYER EFFECT");
    Shake();
    attacks.stuntPrayer->SummonAreaOnPoint(attacks.stuntPrayer->Position(), 0, PrayerUse::PrayerStrength());
  }
};
DESCRIBE(StuntPrayerEffect)
