#pragma once
#include <optional>

#include "core/CSVReader.h"
#include "engine/content/Assets.h"
#include "engine/scene/Component.h"

class Enemy;

// The strength of all enemies of a game mode, in one table: a CSV file that this asset names.
// What the chart doesn't say stays as it was authored.
struct EnemyBalanceItem {
  std::string Id, Name;
  std::optional<float> LifeBase, Strength, ContactDamage, PurgePoints;
};

class EnemiesBalanceChart : public engine::DataAsset {
  DESCRIBED(EnemiesBalanceChart, engine::DataAsset)
  std::string BalanceChart;  // authored: the table's path
  std::vector<EnemyBalanceItem> EnemiesBalanceItems;

  void LoadBalanceChart();
  void ClearChart() { EnemiesBalanceItems.clear(); }
};

// The same for bosses. Each kind reads what it needs of its row.
class BossesBalanceChart : public engine::DataAsset {
  DESCRIBED(BossesBalanceChart, engine::DataAsset)
  std::string BalanceChart;
  std::vector<CSVReader::Row> BossesBalance() const { return CSVReader::Read(BalanceChart); }  // reads the file
};

// Gives an enemy that was just made the strength that the chart says.
class EnemyStatsImporter {
 public:
  explicit EnemyStatsImporter(std::vector<EnemyBalanceItem> items) : enemiesBalanceItems(std::move(items)) {}
  void SetEnemyStats(Enemy* enemy) const;
  const EnemyBalanceItem* GetBalanceItemByName(std::string_view enemyId) const;

 private:
  std::vector<EnemyBalanceItem> enemiesBalanceItems;
};

// Beside a boss: gives it, when it begins, the strength that its row says. A boss without one keeps what was authored.
class BossBalanceImporter : public engine::Component {
  COMPONENT(BossBalanceImporter, engine::Component)
 protected:
  virtual void ApplyLoadedStats() = 0;  // the damages of its attacks
  virtual void OnStart();
  virtual void SetLifeStat();
  void SetStrengthStat();
  void SetPurgePoints();

  // Of its row. A cell without a number is reported, and what would follow from it is left as it was.
  int GetPurgePoints() const { return int(Number("Purge Points")); }
  int GetLifeBase() const { return int(Number("Life Base")); }
  int GetLightAttackDamage() const { return int(Number("Light Attack")); }
  int GetMediumAttackDamage() const { return int(Number("Medium Attack")); }
  int GetHeavyAttackDamage() const { return int(Number("Heavy Attack")); }
  int GetCriticalAttackDamage() const { return int(Number("Critical Attack")); }
  int GetContactDamage() const { return int(Number("Contact Damage")); }
  float Number(std::string_view column) const;

  void Wake() override;
  void Begin() override;

  engine::Ref<Enemy> bossEnemy;
  CSVReader::Row bossLoadedStats;

 private:
  void LoadStats();
};
