// What each room of the main road costs people: the life that they lose on the way through, as a share of all they
// have, how often they would die, and where and by whom. For placing enemies, to be run by hand:
//   tools/test tests/trials/playthrough/RoomCostsTest.cpp --gtest_also_run_disabled_tests
//   ... --gtest_filter='*D03Z01S01*'    a minute for each crossing
// All enemies are there, also on the way back. He has met each kind before and fights as a Person, but doesn't defend
// himself between fights. At an altar that he passes he gets back his life and flasks; if he dies, he goes on from
// there. Who gets stuck doesn't count. Environment variables: PLAYERS says how many cross, SEED makes chance fall
// otherwise.
#include <ranges>

#include "trials/Road.h"
#include "trials/Trial.h"
#include "trials/playthrough/Person.h"
#include "trials/playthrough/Traveller.h"
#include "world/interactables/PrieDieu.h"

namespace {

bool HoldsBoss(const std::string& level) { return std::ranges::count(RouteOf(level), "boss"); }

// Such as "09_D02Z01S03": the place on the road, and the room.
std::vector<std::string> Crossings() {
  std::vector<std::string> crossings;
  for (size_t place = 0; place + 1 < kMainRoad.size(); ++place)
    if (!HoldsBoss(kMainRoad[place]) && !std::ranges::count(kRests, kMainRoad[place]))
      crossings.push_back((place < 10 ? "0" : "") + std::to_string(place) + '_' + kMainRoad[place]);
  return crossings;
}

bool IsAtAltar() {
  constexpr float kReach = 1;
  return std::ranges::any_of(engine::Scene::FindAll<PrieDieu>(), [](const PrieDieu* altar) {
    return glm::distance(glm::vec2(altar->Position()), glm::vec2(Core::Logic->Zerizazu->Position())) < kReach;
  });
}

class RoomCostsTest : public LevelTrial {
 protected:
  void Arrive(size_t at) { Enter(kMainRoad[at], at > 0 ? kMainRoad[at - 1] : "D17Z01S02"); }

  // In a game in which he has come so far.
  void Come(Fighter& fighter) {
    Enter(kRests.front());  // the room that he leaves would be saved after the reset
    Core::Logic->ResetAllData();
    for (const char* flag : {"D17Z01S01_INTRO", "BELL_PUZZLE1_ACTIVATED", "BELL_PUZZLE2_ACTIVATED"})
      Core::Events->SetFlag(flag, true);
    int beaten = 0;
    for (size_t at = 0; at < place; ++at) {
      if (HoldsBoss(kMainRoad[at])) Core::Events->SetFlag(kMainRoad[at] + "_BOSSDEAD", true), ++beaten;
      if (kMainRoad[at] != kMainRoad[place]) continue;
      Arrive(at);  // his first visit opens what leads back
      BeginInRoom(fighter);
      fighter.Follow(RouteOnMainRoad(at));
    }
    Arrive(place);
    CountFromRoom(fighter);
    Strengthen(beaten);
  }

  const size_t place = std::stoul(GetParam());
};

TEST_P(RoomCostsTest, DISABLED_IsPrinted) {
  const int players = Variable("PLAYERS", 4);
  float all = 0;
  std::map<std::string, float> pain;  // by who took his life
  int deaths = 0, arrived = 0, frames = 0;
  for (int player = 0; player < players; ++player) {
    Fighter fighter;
    fighter.unkillable = true;
    Come(fighter);
    engine::Random::Seed(1000 * Variable("SEED", 0) + player);
    Person person(fighter, Person::kExperienced, player);
    Traveller traveller(fighter);
    int deathsOnTheWay = 0;
    traveller.onEnemy = [&](Enemy& enemy, const auto& leaves) { person.Exchange(enemy, leaves); };
    fighter.onFrame = [&] {
      traveller.OnFrame();
      if (person.Dead()) {
        const glm::vec2 place = glm::vec2(Core::Logic->Zerizazu->Position()) - fighter.origin;
        std::printf("He dies at [%.0f, %.0f] by %s.\n", place.x, place.y, person.hurtLastBy.c_str());
        ++deathsOnTheWay;
      } else if (!IsAtAltar()) {
        return;
      }
      person.Revive();
    };
    person.SetOut();
    const float full = Core::Logic->Zerizazu->Stats.Life.CurrentMax();  // spikes may take the pilgrim away
    const int start = fighter.Frames();
    try {
      traveller.Travel(RouteOnMainRoad(place));
    } catch (const std::runtime_error& failure) {
      std::printf("%s\n", failure.what());
      continue;
    }
    ++arrived;
    deaths += deathsOnTheWay;
    frames += fighter.Frames() - start;
    for (const auto& [enemy, life] : person.pain) {
      pain[enemy] += 100 * life / full;
      all += 100 * life / full;
    }
  }
  const auto each = float(std::max(arrived, 1));
  std::printf("%-13s costs %3.0f %% of his life and %.2f deaths, in %.0f s; most to", GetParam().c_str(), all / each,
              float(deaths) / each, float(frames) / 60 / each);
  std::vector<std::pair<float, std::string>> worst;
  for (const auto& [enemy, share] : pain) worst.emplace_back(share / each, enemy);
  std::ranges::sort(worst, std::greater());
  for (const auto& [share, enemy] : worst | std::views::take(4)) std::printf(" %s %.0f,", enemy.c_str(), share);
  std::printf(" %d stuck\n", players - arrived);
}

INSTANTIATE_TEST_SUITE_P(Room, RoomCostsTest, testing::ValuesIn(Crossings()), RowName);

}  // namespace
