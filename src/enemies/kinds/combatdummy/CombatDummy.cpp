/*
 * Answers a hit on a training dummy with a sound picked by damage type, a hurt animation and, if
 * it has the trait for it, a damage effect.
 */
#include "enemies/kinds/combatdummy/CombatDummy.h"

#include "audio/FMODAudioManager.h"
#include "entities/combat/DamageArea.h"

DESCRIBE(CombatDummy)

void CombatDummy::React(const Hit& hit) {
  static constexpr struct {
    DamageType type;
    const char* sound;
  } kSounds[] = {{DamageType::Normal, "ZerizazuSimpleEnemyHit"},
                 {DamageType::Heavy, "ZerizazuHeavyEnemyHit"},
                 {DamageType::Critical, "ZerizazuCriticalEnemyHit"}};
  // A damage type that is not in the table plays no sound, but the animation still runs.
  for (const auto& [type, sound] : kSounds)
    if (type == hit.DamageType) Core::Audio->PlaySfxOnCatalog(sound);
  Animator->SetTrigger("HURT");
  if (auto* effects = Get<CustomDamageEffectsTrait>())
    effects->SpawnDamageEffect(EntityDamageArea->Center(), Status.Orientation == EntityOrientation::Right);
}
