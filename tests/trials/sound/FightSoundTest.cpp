// Each boss in his own room, heard with everything that sounds there. The setting ONLY=music or ONLY=effects measures
// a part of it.
#include "trials/Hearing.h"
#include "trials/Road.h"
#include "trials/Trial.h"
#include "trials/playthrough/Duel.h"

namespace {

// The fights in which he would have to climb, and those that scroll.
constexpr std::string_view kLeftOut[] = {"D03Z01S06", "D03Z01S09"};

std::vector<std::string> FoughtRooms() {
  std::vector<std::string> rooms = ShippedLevels();
  std::erase_if(rooms, [](const std::string& level) {
    return std::ranges::count(kLeftOut, level) || !std::filesystem::exists(RouteFile(level)) ||
           !std::ranges::count(RouteOf(level), "boss");
  });
  return rooms;
}

class FightSoundTest : public LevelTrial {};

TEST_P(FightSoundTest, StaysBelowTheCeilingAndEndsInVictory) {
  const Steps route = RouteOf(GetParam());
  Enter(GetParam(), route.front().starts_with("door ") ? route.front().substr(5) : "");
  Core::Logic->Zerizazu->Stats.Strength.Upgrade();
  Fighter fighter;
  BeginInRoom(fighter);
  const Hearing hearing;
  Hearing::OnlyAsSet();
  fighter.onBoss = [&](Enemy& boss) {
    Duel(fighter, boss, [&] { return GetParam() == "D07Z01S02" && FollowUp(fighter, boss); });
    engine::Sounds::ForgetPlays();
  };
  fighter.Follow({route.begin(), std::ranges::find(route, "boss") + 1});
  std::printf("%s: %.1f LUFS, peak %.1f dBFS\n", GetParam().c_str(), hearing.Loudness(), hearing.Peak());
  EXPECT_LT(hearing.Peak(), Hearing::kCeiling);
  ASSERT_TRUE(fighter.RunUntil([] { return Fighter::HasControl(); }, 60));
  EXPECT_FALSE(engine::Sounds::Played("event:/Key Event/BossBattleEnd").empty());
}

INSTANTIATE_TEST_SUITE_P(Level, FightSoundTest, testing::ValuesIn(FoughtRooms()), RowName);

}  // namespace
