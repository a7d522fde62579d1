// Each boss in his own room, heard with everything that sounds there. The environment variable ONLY=music or
// ONLY=effects measures a part of it. The two fights that scroll are heard where they are fought: tests/trials/bosses,
// tests/bosses/kinds.
#include "Hearing.h"
#include "audio/SceneAudio.h"
#include "engine/sound/Sounds.h"
#include "trials/Road.h"
#include "trials/Trial.h"
#include "trials/playthrough/Duel.h"
#include "world/mechanisms/ScrollableModulesManager.h"

namespace {

// He would have to climb after these bosses, so their shaft stands still and they are killed after a while.
constexpr std::string_view kOutOfReach[] = {"D03Z01S06", "D03Z01S09"};

std::vector<std::string> FoughtRooms() {
  std::vector<std::string> rooms = ShippedLevels();
  std::erase_if(rooms, [](const std::string& level) {
    return !std::filesystem::exists(RouteFile(level)) || !std::ranges::count(RouteOf(level), "boss");
  });
  return rooms;
}

void FightForAWhile(Fighter& fighter, Enemy& boss) {
  constexpr int kFrames = 30 * 60;
  if (auto* shaft = engine::Scene::FindAny<ScrollableModulesManager>()) shaft->speed = 0;
  const engine::Ref<Enemy> foe = &boss;
  for (int frame = 0; frame < kFrames && foe && !foe->Dead(); ++frame) fighter.Fight(*foe);
  fighter.Wait();
  if (foe && !foe->Dead()) foe->Kill();
}

// The room's music stops for the fight, but not its echo.
void ExpectEcho() {
  const auto& room = *engine::Scene::FindAny<SceneAudio>();
  if (!room.idReverb.empty()) EXPECT_EQ(engine::Sounds::Find(room.idReverb).InstanceCount(), 1);
}

class FightSoundTest : public LevelTrial {};

TEST_P(FightSoundTest, KeepsItsRoomStaysBelowTheCeilingAndEndsInVictory) {
  const Steps route = RouteOf(GetParam());
  Enter(GetParam(), route.front().starts_with("door ") ? route.front().substr(5) : "");
  Core::Logic->Zerizazu->Stats.Strength.Upgrade();
  Fighter fighter;
  BeginInRoom(fighter);
  const Hearing hearing;
  Hearing::OnlyAsSet();
  fighter.onBoss = [&](Enemy& boss) {
    ExpectEcho();
    if (std::ranges::count(kOutOfReach, GetParam()))
      FightForAWhile(fighter, boss);
    else
      Duel(fighter, boss, [&] { return GetParam() == "D07Z01S02" && FollowUp(fighter, boss); });
    engine::Sounds::ForgetPlays();
  };
  fighter.Follow({route.begin(), std::ranges::find(route, "boss") + 1});
  std::printf("%s: %.1f LUFS, peak %.1f dBFS\n", GetParam().c_str(), hearing.Loudness(), hearing.Peak());
  EXPECT_LT(hearing.Peak(), Hearing::kCeiling) << hearing.TooLoud();
  EXPECT_LT(hearing.LongestSilence(), 0.5f);  // the air of the place goes on
  ASSERT_TRUE(fighter.RunUntil([] { return Fighter::HasControl(); }, 60));
  EXPECT_FALSE(engine::Sounds::Played("event:/Key Event/BossBattleEnd").empty());
}

INSTANTIATE_TEST_SUITE_P(Level, FightSoundTest, testing::ValuesIn(FoughtRooms()), RowName);

}  // namespace
