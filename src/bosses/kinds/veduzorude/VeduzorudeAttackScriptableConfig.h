#pragma once
#include <map>
#include <span>
#include <vector>

#include "bosses/kinds/veduzorude/VeduzorudeNames.h"
#include "engine/content/Assets.h"

// Which attacks the boss may use with each weapon, how often, how many times it repeats their parts, and how long it
// rests after them. Most values come in three, one for each third of its life.
class VeduzorudeAttackScriptableConfig : public engine::DataAsset {
  DESCRIBED(VeduzorudeAttackScriptableConfig, engine::DataAsset)
  using Attacks = std::vector<VEDUZORUDE_ATTACKS>;
  static constexpr float kSecondThird = 0.66f, kLastThird = 0.33f;  // the shares of life at which they begin

  struct VeduzorudeAttackConfig {
    RECORD(VeduzorudeAttackConfig)
    VEDUZORUDE_ATTACKS attackID{};
    bool activeFirstThird = false, activeSecondThird = false, activeThirdPart = false;
    bool active = false;  // instead of those three, in the fight with all weapons
    float recoverySeconds = 0, recoverySeconds2 = 0, recoverySeconds3 = 0;
    int repetitions = 0, repetitions2nd = 0, repetitions3rd = 0;
    float weight = 0, weight2 = 0, weight3 = 0;  // the draw uses only the first
    Attacks alwaysFollowedBy, cantBeFollowedBy;  // an empty list sets no rule
  };
  struct VeduzorudeAttacksByWeapon {
    RECORD(VeduzorudeAttacksByWeapon)
    VEDUZORUDE_WEAPON weapon{};
    std::vector<VeduzorudeAttackConfig> attacks;
  };
  using Records = std::span<const VeduzorudeAttackConfig>;

  std::vector<VeduzorudeAttacksByWeapon> attackConfigs;
  std::map<std::string, VEDUZORUDE_ATTACKS> debugActions;  // by the name of a key

  Records GetAttacksByWeapon(VEDUZORUDE_WEAPON weapon) const;
  static Attacks GetAttackIds(Records attacks, bool onlyActive);
  static bool IsActiveInHpSection(const VeduzorudeAttackConfig& atk, float hpPercentage);
  static Attacks GetAttackIdsPerHP(Records attacks, float hpPercentage);
  Attacks GetAttackIdsByWeapon(VEDUZORUDE_WEAPON weapon, bool useHP, float hpPercentage) const;
  const VeduzorudeAttackConfig& GetAttackConfig(VEDUZORUDE_WEAPON weapon, VEDUZORUDE_ATTACKS atk) const;  // or all zero
  std::vector<float> GetWeights(const Attacks& filteredAtks, VEDUZORUDE_WEAPON weapon) const;
};
