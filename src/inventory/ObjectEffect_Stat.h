#pragma once
#include <list>

#include "entities/stats/EntityStats.h"
#include "inventory/ObjectEffect.h"

class Level;

// An effect on one of the player's stats. Most beads and hearts need nothing else:
//
//   "ObjectEffect_Stat": {"statType": "Life", "value": 20}
//   "ObjectEffect_Stat": {"effectType": "OnKillEnemy", "effectMode": "Current", "statType": "Life", "value": 3}
class ObjectEffect_Stat : public ObjectEffect {
  COMPONENT(ObjectEffect_Stat, ObjectEffect)
  enum class EffectMode { Bonus, Current };  // Current fills a stat that is used up, such as life or fervour
  enum class ValueType { Value, BasedOnCurrentStat, BasedOnMaxStat };

  // Authored.
  bool UseHitAsBaseValue = false;  // the damage of the hit that triggered it is added to value
  EffectMode effectMode = EffectMode::Bonus;
  EntityStats::StatsTypes statType{};
  ValueType valueType = ValueType::Value;  // whether the stat statValueType is added to value
  EntityStats::StatsTypes statValueType{};
  float value = 0;
  float multiplier = 1;  // of the whole stat for a bonus; of the amount for Current

 protected:
  void OnAwake() override;
  bool OnApplyEffect() override;
  void OnRemoveEffect() override;  // undoes only the latest application

 private:
  static constexpr float kRegenerationForEachLife = 0.1f;

  float Amount() const;
  bool GivesLifeUnderStocks() const;
  void AddTemporalRegenFactor();
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);

  std::list<RawBonus> _bonuses;  // those attached to _bonusOn, the latest last
  engine::Ref<Attribute> _bonusOn;
  engine::Ref<RawBonus> bonus;  // of the latest application, until it is removed
  float currentValue = 0;       // the amount of the latest application
};
