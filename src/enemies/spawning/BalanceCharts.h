#pragma once
#include <optional>

#include "core/util/CSVReader.h"
#include "engine/content/Assets.h"
#include "engine/scene/Component.h"

class Enemy;

// A row of the table. Its empty fields leave the enemy as it was authored.
struct EnemyBalanceItem {
  std::string Id, Name;
  std::optional<float> LifeBase, Strength, ContactDamage;
  std::optional<int> PurgePoints;
};

// The strength of all enemies of a game mode, in one table: a CSV file that this asset names.
class EnemiesBalanceChart : public engine::DataAsset {
  DESCRIBED(EnemiesBalanceChart, engine::DataAsset)
  std::string BalanceChart;  // authored: the table's path
  std::vector<EnemyBalanceItem> EnemiesBalanceItems;

  void LoadBalanceChart();
  void ApplyStatsBalance(const std::vector<CSVReader::Row>& rows);  // up to the first that lacks a column
  void ClearChart() { EnemiesBalanceItems.clear(); }
};

// The same for bosses. Each kind reads what it needs of its row.
class BossesBalanceChart : public engine::DataAsset {
  DESCRIBED(BossesBalanceChart, engine::DataAsset)
  std::string BalanceChart;
  std::vector<CSVReader::Row> bossesBalance;  // as of the last load
  std::vector<std::string> LoadedBosses;      // their names

  void LoadBalanceChart();
  void ClearChart();
  std::vector<CSVReader::Row> BossesBalance() const;  // reads the file anew
};

// Writes an enemy's line of the chart into its stats.
class EnemyStatsImporter {
 public:
  explicit EnemyStatsImporter(std::vector<EnemyBalanceItem> items) : enemiesBalanceItems(std::move(items)) {}
  void SetEnemyStats(Enemy* enemy) const;
  const EnemyBalanceItem* GetBalanceItemByName(std::string_view enemyId) const;

 private:
  std::vector<EnemyBalanceItem> enemiesBalanceItems;
};

// On a boss's object: writes the boss's row of the chart into its stats at Begin. Without a row the authored ones stay.
class BossBalanceImporter : public engine::Component {
  COMPONENT(BossBalanceImporter, engine::Component)
  // The columns of the chart.
  static constexpr std::string_view LIFE_BASE_STAT = "Life Base", STRENGTH_BASE_STAT = "Strength";
  static constexpr std::string_view LIGHT_ATTACK = "Light Attack", LIGHT_ATTACK_COOLDOWN = "L.A. Cooldown";
  static constexpr std::string_view MEDIUM_ATTACK = "Medium Attack", MEDIUM_ATTACK_COOLDOWN = "M.A. Cooldown";
  static constexpr std::string_view HEAVY_ATTACK = "Heavy Attack", HEAVY_ATTACK_COOLDOWN = "H.A. Cooldown";
  static constexpr std::string_view CRITICAL_ATTACK = "Critical Attack", VULNERABLE_LAPSE = "Vulnerable Lapse";
  static constexpr std::string_view CONTACT_DAMAGE = "Contact Damage", PURGE_POINTS = "Purge Points";

 protected:
  virtual void ApplyLoadedStats() = 0;  // the damages of its attacks
  virtual void OnStart();
  virtual void SetLifeStat();
  void SetStrengthStat();
  void SetPurgePoints();

  // The numbers in the boss's row. One that is missing throws, which is logged, and the stat stays as it was.
  int GetPurgePoints() const { return int(Number(PURGE_POINTS)); }
  int GetLifeBase() const { return int(Number(LIFE_BASE_STAT)); }
  int GetLightAttackDamage() const { return int(Number(LIGHT_ATTACK)); }
  int GetMediumAttackDamage() const { return int(Number(MEDIUM_ATTACK)); }
  int GetHeavyAttackDamage() const { return int(Number(HEAVY_ATTACK)); }
  int GetCriticalAttackDamage() const { return int(Number(CRITICAL_ATTACK)); }
  int GetContactDamage() const { return int(Number(CONTACT_DAMAGE)); }
  float Number(std::string_view column) const;

  void Wake() override;
  void Begin() override;

  engine::Ref<Enemy> bossEnemy;
  CSVReader::Row bossLoadedStats;

 private:
  void LoadStats();
};
