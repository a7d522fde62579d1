/*
 * Reads balance numbers from CSV tables and writes them into enemies and bosses. The enemies'
 * table is parsed into EnemiesBalanceItems, and an EnemyStatsImporter finds an enemy's item by id
 * and writes those numbers that the item has. A boss has its own component, which reads the
 * bosses' file at Begin, keeps the matching row, lets the derived class apply its attacks and then
 * sets life, strength and purge points.
 */
#include "enemies/spawning/BalanceCharts.h"

#include <algorithm>

#include "core/Core.h"
#include "core/util/Text.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "progression/GameModeManager.h"

using Row = CSVReader::Row;

// Gives an empty string for a missing column as well, so a caller cannot tell that from an empty
// cell.
static std::string TextIn(const Row& row, std::string_view column) {
  const auto cell = row.find(column);
  const auto* text = cell == row.end() ? nullptr : std::get_if<std::string>(&cell->second);
  return text ? *text : "";  // an id of digits alone is a number, and no id
}

// A cell may hold an int or a float, so both are tried. Text or a missing column gives no value
// rather than 0, which keeps a real 0 in the table distinct from a gap.
static std::optional<float> NumberIn(const Row& row, std::string_view column) {
  const auto cell = row.find(column);
  if (cell == row.end()) return {};
  if (const int* whole = std::get_if<int>(&cell->second)) return float(*whole);
  if (const float* number = std::get_if<float>(&cell->second)) return *number;
  return {};
}

// ---- enemies

DESCRIBE(EnemiesBalanceChart, FIELDS(BalanceChart))

void EnemiesBalanceChart::LoadBalanceChart() {
  // Cleared first, so that a second load does not append every row again.
  ClearChart();
  if (!BalanceChart.empty()) ApplyStatsBalance(CSVReader::Read(BalanceChart));
}

void EnemiesBalanceChart::ApplyStatsBalance(const std::vector<Row>& rows) {
  for (const Row& row : rows) {
    for (const std::string_view column : {"Id", "Name", "Life Base", "Strength", "Contact Damage", "Purge Points"})
      if (!row.contains(column))
        return engine::Error(path + ": " + TextIn(row, "Id") + ", " + std::string(column) +
                             ": La clave solicitada no existe en el archivo CSV.");
    // A column that exists but holds no number costs only a warning: the field stays empty and
    // SetEnemyStats passes over it.
    const auto number = [&](std::string_view column) {
      const auto found = NumberIn(row, column);
      if (!found) engine::Warn(path + ": " + TextIn(row, "Id") + " has no number in " + std::string(column));
      return found;
    };
    // PurgePoints is held as an int, so 12.7 in the table becomes 12.
    EnemiesBalanceItems.push_back({TextIn(row, "Id"), TextIn(row, "Name"), number("Life Base"), number("Strength"),
                                   number("Contact Damage"), number("Purge Points")});
  }
}

// Makes ids comparable whatever their case and the blanks around them. For "  Ab1 " the first
// letter is at 2 and the last at 4, so 4 + 1 - 2 = 3 characters are kept, which gives "ab1".
static std::string AsId(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r\n";
  const size_t first = text.find_first_not_of(kBlanks);
  // Text of blanks alone has to leave here, since substr would throw on npos.
  if (first == text.npos) return "";
  return LowerCase(text.substr(first, text.find_last_not_of(kBlanks) + 1 - first));
}

// If two rows share an id, the first wins. The pointer leads into this importer's own list, so it
// must not outlive the importer.
const EnemyBalanceItem* EnemyStatsImporter::GetBalanceItemByName(std::string_view enemyId) const {
  const std::string wanted = AsId(enemyId);
  const auto found =
      std::ranges::find_if(enemiesBalanceItems, [&](const auto& item) { return AsId(item.Id) == wanted; });
  return found == enemiesBalanceItems.end() ? nullptr : &*found;
}

void EnemyStatsImporter::SetEnemyStats(Enemy* enemy) const {
  if (!enemy) return;
  // A row whose Id cell is empty or a bare number is stored with an empty id, and a blank enemy id
  // would match it.
  if (IsBlank(enemy->Id)) return engine::Warn("Enemy Id is empty: " + enemy->Host().name);
  const EnemyBalanceItem* item = GetBalanceItemByName(enemy->Id);
  if (!item) return engine::Warn("Enemy Id does not exist in the balance chart: " + enemy->Id);
  EntityStats& stats = enemy->Stats;
  if (item->Strength) stats.Strength.Build(*item->Strength, stats.StrengthUpgrade);
  if (item->LifeBase) {
    stats.Life.Build(*item->LifeBase, stats.LifeUpgrade, stats.LifeMaximun);
    // This also heals: life lost before the call is made good, so call it before the enemy can be
    // hurt.
    stats.Life.SetCurrent(*item->LifeBase);
  }
  if (item->PurgePoints) enemy->purgePointsWhenDead = float(*item->PurgePoints);
  // Only one attack is looked up, and an empty cell leaves it the amount it has.
  if (auto* attack = enemy->Host().GetBelow<EnemyAttack>(engine::Search::All))
    attack->ContactDamageAmount = item->ContactDamage.value_or(attack->ContactDamageAmount);
}

// ---- bosses

DESCRIBE(BossesBalanceChart, FIELDS(BalanceChart))
DESCRIBE(BossBalanceImporter)

std::vector<Row> BossesBalanceChart::BossesBalance() const {
  return BalanceChart.empty() ? std::vector<Row>() : CSVReader::Read(BalanceChart);
}

void BossesBalanceChart::LoadBalanceChart() {
  ClearChart();
  bossesBalance = BossesBalance();
  // Entry i of LoadedBosses belongs to row i of bossesBalance. A row without a name adds an empty
  // entry, which keeps the two in step.
  for (const Row& row : bossesBalance) LoadedBosses.push_back(TextIn(row, "Name"));
}

void BossesBalanceChart::ClearChart() {
  bossesBalance.clear();
  LoadedBosses.clear();
}

void BossBalanceImporter::Wake() { bossEnemy = Get<Enemy>(); }

void BossBalanceImporter::Begin() {
  LoadStats();
  if (bossLoadedStats.empty()) return;
  // The getters throw on a missing number. The guard ends ApplyLoadedStats at that point, and
  // OnStart still runs.
  engine::Guarded(Class().name, [&] { ApplyLoadedStats(); });
  OnStart();
}

void BossBalanceImporter::LoadStats() {
  const BossesBalanceChart* chart = Core::GameModeManager->GetCurrentBossesBalanceChart();
  if (!chart || !bossEnemy) return;
  // The ids must match exactly here, case and blanks included, unlike in the enemies' table. The
  // rows are a fresh copy made for this loop, so the match can be moved out.
  for (Row& row : chart->BossesBalance())
    if (TextIn(row, "Id") == bossEnemy->Id && !bossEnemy->Id.empty()) {
      bossLoadedStats = std::move(row);
      return;
    }
  engine::Warn(chart->path + " has no row for the boss " + bossEnemy->Id + ", which keeps its own strength");
}

// Throws instead of returning 0, so that the setter is left before it writes anything and the stat
// keeps its value.
float BossBalanceImporter::Number(std::string_view column) const {
  if (const auto number = NumberIn(bossLoadedStats, column)) return *number;
  throw std::runtime_error("the chart has no number for " + bossEnemy->Id + " in " + std::string(column));
}

void BossBalanceImporter::OnStart() {
  engine::Guarded("life", [&] { SetLifeStat(); });
  engine::Guarded("strength", [&] { SetStrengthStat(); });
  engine::Guarded("purge points", [&] { SetPurgePoints(); });
}

void BossBalanceImporter::SetLifeStat() {
  const float life = Number(LIFE_BASE_STAT);
  // The row's life is passed as the maximum, too, where SetEnemyStats passes the enemy's own
  // LifeMaximun.
  bossEnemy->Stats.Life.Build(life, bossEnemy->Stats.LifeUpgrade, life);
  bossEnemy->Stats.Life.SetCurrent(life);
}

void BossBalanceImporter::SetStrengthStat() {
  bossEnemy->Stats.Strength.Build(Number(STRENGTH_BASE_STAT), bossEnemy->Stats.StrengthUpgrade);
}

void BossBalanceImporter::SetPurgePoints() { bossEnemy->purgePointsWhenDead = float(GetPurgePoints()); }
