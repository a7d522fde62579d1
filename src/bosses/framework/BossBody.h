#pragma once
#include <string>
#include <vector>

#include "enemies/framework/Enemy.h"
#include "enemies/spawning/BalanceCharts.h"
#include "engine/math/Curve.h"

// The body of a boss. Its template says how a hit and the killing hit are shown; a kind that guards or dodges derives
// from it and overrides Ignores, Guarded or React.
class BossBody : public Enemy {
  COMPONENT(BossBody, Enemy)
  enum class HitFlash { None, Colour, Blink };

  // Authored: a hit that it survives.
  HitFlash hitFlash = HitFlash::Blink;
  bool hitStop = true;

  // Authored: the killing hit. Seconds are real ones, and 0 leaves the effect out.
  std::string finalHit;  // replaces the hit's sound
  float freezeTimeScale = 0.01f, freezeSeconds = 2;
  engine::Curve slowTimeCurve;
  float blackAndWhiteSeconds = 0.5f;

  BossBody();
  // Its life, from 0 to 1. Trees and scripts ask by these names, so each boss keeps to the one that it has always had.
  float GetHealthPercentage() const;  // of the base value
  float GetHpPercentage() const;      // of the current maximum, which the game mode may change

 protected:
  static bool IsPlayerDead();

  void OnAwake() override;
  void TakeHit(const Hit& hit) override;
  bool Ignores(const Hit& hit) const override;  // until the fight has begun, and once the player is dead
  void Die() override;                          // at any death, also one without a hit
};

// Writes the columns of the boss's row in the balance chart into its attacks.
//   "BossDamageTable": {"rows": [{"attack": "charge", "column": "Heavy Attack"},
//                                {"attack": "charge", "column": "Light Attack", "sets": "Spawns"}]}
class BossDamageTable : public BossBalanceImporter {
  COMPONENT(BossDamageTable, BossBalanceImporter)
  enum class Target { Direct, Spawns, Projectiles, Contact };
  struct DamageRow {
    RECORD(DamageRow)
    engine::Ref<engine::Object> attack;
    std::string column;
    Target sets = Target::Direct;
  };

  std::vector<DamageRow> rows;  // authored

 protected:
  void ApplyLoadedStats() override;

  // For a kind that names its attacks in fields. They skip an empty one, and report one without such an attack.
  void SetDirectAttackDamage(engine::Object* attackGO, int damage) const;
  void SetSpawnerAttackDamage(engine::Object* attackGO, int damage) const;
  void SetProjectileAttackDamage(engine::Object* attackGO, int damage) const;

 private:
  void Apply(const DamageRow& row) const;
};
