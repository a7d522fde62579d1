/*
 * Answers from an authored table which attacks a weapon allows and how heavily each weighs in the
 * draw. The lookups go through GetAttacksByWeapon, and ids are then filtered either by the boss's
 * remaining life or by the single active flag. A missing weapon or attack gives an empty result or
 * a zero record instead of an error. Records are views into attackConfigs, so they must not be
 * kept across a change to it.
 */
#include "bosses/kinds/veduzorude/VeduzorudeAttackScriptableConfig.h"

#include <algorithm>

DESCRIBE(VeduzorudeAttackScriptableConfig::VeduzorudeAttackConfig,
         FIELDS(attackID, activeFirstThird, activeSecondThird, activeThirdPart, active, recoverySeconds,
                recoverySeconds2, recoverySeconds3, repetitions, repetitions2nd, repetitions3rd, weight, weight2,
                weight3, alwaysFollowedBy, cantBeFollowedBy))
DESCRIBE(VeduzorudeAttackScriptableConfig::VeduzorudeAttacksByWeapon, FIELDS(weapon, attacks))
DESCRIBE(VeduzorudeAttackScriptableConfig, FIELDS(attackConfigs, debugActions))

auto VeduzorudeAttackScriptableConfig::GetAttacksByWeapon(VEDUZORUDE_WEAPON weapon) const -> Records {
  // If a weapon is listed twice, the first entry counts.
  const auto entry = std::ranges::find(attackConfigs, weapon, &VeduzorudeAttacksByWeapon::weapon);
  return entry == attackConfigs.end() ? Records() : Records(entry->attacks);
}

auto VeduzorudeAttackScriptableConfig::GetAttackIds(Records attacks, bool onlyActive) -> Attacks {
  Attacks ids;
  for (const VeduzorudeAttackConfig& attack : attacks)
    if (attack.active || !onlyActive) ids.push_back(attack.attackID);
  return ids;
}

bool VeduzorudeAttackScriptableConfig::IsActiveInHpSection(const VeduzorudeAttackConfig& atk, float hpPercentage) {
  // Life is a share from 0 to 1: 0.7 falls in the first third, 0.5 in the second and 0.2 in the
  // last. The limits belong to the earlier third, so 0.66 is still the first and 0.33 the second.
  if (hpPercentage < kLastThird) return atk.activeThirdPart;
  return hpPercentage < kSecondThird ? atk.activeSecondThird : atk.activeFirstThird;
}

auto VeduzorudeAttackScriptableConfig::GetAttackIdsPerHP(Records attacks, float hpPercentage) -> Attacks {
  Attacks ids;
  for (const VeduzorudeAttackConfig& attack : attacks)
    if (IsActiveInHpSection(attack, hpPercentage)) ids.push_back(attack.attackID);
  return ids;
}

auto VeduzorudeAttackScriptableConfig::GetAttackIdsByWeapon(VEDUZORUDE_WEAPON weapon, bool useHP,
                                                            float hpPercentage) const -> Attacks {
  const Records attacks = GetAttacksByWeapon(weapon);
  // The two filters are independent: by life, the active flag is ignored, and without it the three
  // flags for the thirds are.
  return useHP ? GetAttackIdsPerHP(attacks, hpPercentage) : GetAttackIds(attacks, true);
}

auto VeduzorudeAttackScriptableConfig::GetAttackConfig(VEDUZORUDE_WEAPON weapon, VEDUZORUDE_ATTACKS atk) const
    -> const VeduzorudeAttackConfig& {
  // Static, because the caller receives a reference that must outlive the call.
  static const VeduzorudeAttackConfig none;
  for (const VeduzorudeAttackConfig& attack : GetAttacksByWeapon(weapon))
    if (attack.attackID == atk) return attack;
  return none;
}

std::vector<float> VeduzorudeAttackScriptableConfig::GetWeights(const Attacks& filteredAtks,
                                                                VEDUZORUDE_WEAPON weapon) const {
  std::vector<float> weights;
  // Weights keep the order of the ids, one for each. An id without a record adds 0 instead of
  // being skipped, which would shift the later weights onto the wrong attacks.
  for (const VEDUZORUDE_ATTACKS id : filteredAtks) weights.push_back(GetAttackConfig(weapon, id).weight);
  return weights;
}
