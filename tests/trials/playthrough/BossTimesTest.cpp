// How long each boss lasts, for balancing them. To be run by hand:
//   tools/test tests/trials/playthrough/BossTimesTest.cpp --gtest_also_run_disabled_tests
// The environment variable PLUS plays a new game plus, SEED makes chance fall otherwise.
#include "engine/math/Random.h"
#include "progression/GameModeManager.h"
#include "trials/Road.h"
#include "trials/Trial.h"
#include "trials/playthrough/Duel.h"

namespace {

constexpr std::string_view kLastArena = "D07Z01S02";
// The fights in which he would have to climb.
constexpr std::string_view kClimbs[] = {"D03Z01S06", "D03Z01S09"};

std::vector<std::string> Arenas() {
  std::vector<std::string> arenas = ShippedLevels();
  std::erase_if(arenas, [](const std::string& level) {
    return std::ranges::count(kClimbs, level) || !std::filesystem::exists(RouteFile(level)) ||
           !std::ranges::count(RouteOf(level), "boss");
  });
  return arenas;
}

class BossTimesTest : public LevelTrial {};

// With the upgrades that the main road has surely given by then. The four keys come after it, and
// the stronger Zuvoveze after the weaker one, who gives another.
TEST_P(BossTimesTest, DISABLED_IsPrinted) {
  const std::string& level = GetParam();
  const bool late = level == kLastArena || level.starts_with("D17"), rematch = level.starts_with("D22");
  const int upgrades = rematch ? 5 : late ? 4 : level.starts_with("D01Z01") ? 0 : 1;
  Core::GameModeManager->ChangeMode(std::getenv("PLUS") ? GameModeManager::GAME_MODES::NEW_GAME_PLUS
                                                        : GameModeManager::GAME_MODES::NEW_GAME);
  const Steps route = RouteOf(level);
  Enter(level, route.front().starts_with("door ") ? route.front().substr(5) : "");
  Attribute& strength = Core::Logic->Zerizazu->Stats.Strength;
  strength.ResetUpgrades();
  for (int i = 0; i < upgrades + (std::getenv("PLUS") ? 4 : 0); ++i) strength.Upgrade();
  Fighter fighter;
  BeginInRoom(fighter);
  fighter.onBoss = [&](Enemy& boss) {
    Duel(fighter, boss, [&] { return level == kLastArena && FollowUp(fighter, boss); });
  };
  std::printf("%s  ", level.c_str());
  if (const char* seed = std::getenv("SEED")) engine::Random::Seed(std::atoi(seed));
  fighter.Follow({route.begin(), std::ranges::find(route, "boss") + 1});
}

INSTANTIATE_TEST_SUITE_P(Level, BossTimesTest, testing::ValuesIn(Arenas()), RowName);

}  // namespace
