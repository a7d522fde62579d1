// How long each boss lasts, and how many tries people need for him, for balancing them. To be run by hand:
//   tools/test tests/trials/playthrough/BossTimesTest.cpp --gtest_also_run_disabled_tests
//   ... --gtest_filter='*Tries*D01Z01S04'    some minutes for each boss
// Environment variables: PLUS plays a new game plus, SEED makes chance fall otherwise, PLAYERS says how many try, and
// PRACTISED that they are good. They jump into DurereVeva's head, which hurts: she takes them 11 tries, but only 4 or 5
// if they keep a sword's length away.
#include "engine/math/Random.h"
#include "progression/GameModeManager.h"
#include "trials/Road.h"
#include "trials/Trial.h"
#include "trials/playthrough/Duel.h"
#include "trials/playthrough/Person.h"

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

// Bosses of the main road, each of whom has strengthened the pilgrim.
int BeatenBefore(const std::string& level) {
  constexpr std::pair<std::string_view, int> kRoad[] = {{"D01Z01", 0}, {"D02", 1}, {"D03", 2}, {"D04", 3}, {"D22", 5}};
  const auto* zone = std::ranges::find_if(kRoad, [&](const auto& row) { return level.starts_with(row.first); });
  return zone == std::end(kRoad) ? 4 : zone->second;
}

class BossTimesTest : public LevelTrial {
 protected:
  void Meet(Fighter& fighter, const std::function<void(Enemy&)>& fight) {
    fighter.Wait();  // lets go of what he held when his last try ended
    const bool plus = Variable("PLUS", 0);
    Core::GameModeManager->ChangeMode(plus ? GameModeManager::GAME_MODES::NEW_GAME_PLUS
                                           : GameModeManager::GAME_MODES::NEW_GAME);
    const Steps route = RouteOf(level);
    Enter(level, route.front().starts_with("door ") ? route.front().substr(5) : "");
    Strengthen(BeatenBefore(level));
    for (int i = 0; plus && i < 4; ++i) Core::Logic->Zerizazu->Stats.Strength.Upgrade();
    BeginInRoom(fighter);
    fighter.onBoss = fight;
    fighter.Follow({route.begin(), std::ranges::find(route, "boss") + 1});
  }

  const std::string& level = GetParam();
};

TEST_P(BossTimesTest, DISABLED_IsPrinted) {
  Fighter fighter;
  std::printf("%s  ", level.c_str());
  Meet(fighter, [&](Enemy& boss) {
    if (const int seed = Variable("SEED", 0)) engine::Random::Seed(seed);
    Duel(fighter, boss, [&] { return level == kLastArena && FollowUp(fighter, boss); });
  });
}

TEST_P(BossTimesTest, DISABLED_TriesArePrinted) {
  constexpr int kMostTries = 12;
  struct IsOver {};  // he leaves at once, since a win's rewards would change the next try
  const int players = Variable("PLAYERS", 8);
  std::vector<int> tries;
  int frames = 0, blows = 0, wins = 0;
  for (int player = 0; player < players; ++player) {
    Fighter fighter;
    Person person(fighter, Variable("PRACTISED", 0) ? Person::kPractised : Person::kAverage, player);
    int count = 0;
    bool won = false;
    while (!won && count < kMostTries) {
      ++count;
      try {
        Meet(fighter, [&](Enemy& boss) {
          engine::Random::Seed(1000 * Variable("SEED", 0) + 100 * player + count);
          won = person.Beats(boss, [&] { return level == kLastArena && FollowUp(fighter, boss); });
          throw IsOver();
        });
      } catch (IsOver) {
      }
      if (won) frames += person.frames, blows += person.blows, ++wins;
    }
    tries.push_back(won ? count : kMostTries + 1);
  }
  std::ranges::sort(tries);
  const float all = std::accumulate(tries.begin(), tries.end(), 0.f);
  std::printf("%s  %.1f tries, median %d, from %d to %d", level.c_str(), all / float(players), tries[players / 2],
              tries.front(), tries.back());
  if (wins > 0) std::printf("; a won fight takes %d s and %d blows", frames / 60 / wins, blows / wins);
  std::printf("\n");
}

INSTANTIATE_TEST_SUITE_P(Level, BossTimesTest, testing::ValuesIn(Arenas()), RowName);

}  // namespace
