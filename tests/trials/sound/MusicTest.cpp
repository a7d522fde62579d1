// What is heard of the music, without the effects: each zone's track and each boss's.
#include "Hearing.h"
#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "engine/sound/Sounds.h"
#include "trials/Road.h"
#include "trials/Trial.h"

namespace {
using engine::Sounds;

float LoudnessOf(float seconds) {
  const Hearing hearing;
  for (int frame = 0; frame < seconds * 60; ++frame) engine::Frame::Run();
  return hearing.Loudness();
}

class ZoneMusicTest : public LevelTrial {};

// In a fight behind shut gates too, which can stand in any zone.
TEST_P(ZoneMusicTest, LiesWithinItsLoudness) {
  const LoggedErrors errors;
  Enter(GetParam());
  Fighter fighter;
  BeginInRoom(fighter);  // or somebody kills him meanwhile
  Hearing::Only("music");
  LoudnessOf(4);  // the last zone's fades out
  const float loudness = LoudnessOf(70);
  Core::Audio->Ambient->SetSceneParam("Combat", 1);
  const float inDanger = LoudnessOf(12);
  Core::Audio->Ambient->SetSceneParam("Combat", 0);
  Hearing::OnlyAsSet();
  std::printf("%s %.1f LUFS, in a fight %.1f\n", GetParam().c_str(), loudness, inDanger);
  EXPECT_NEAR(loudness, -22, 2);
  EXPECT_NEAR(inDanger, -22, 2);
  EXPECT_EQ(errors.lines, std::vector<std::string>());
}
INSTANTIATE_TEST_SUITE_P(Level, ZoneMusicTest,
                         testing::Values("D17Z01S01", "D01Z01S01", "D01Z02S01", "D02Z01S01", "D03Z01S01", "D04Z01S01",
                                         "D05Z01S01", "D07Z01S01"),
                         RowName);

class BossMusicTest : public LevelTrial {};

// He grows more dangerous, and so does his music; when he falls, it closes and ends.
TEST_F(BossMusicTest, GrowsAndCloses) {
  Enter("D01Z01S01");
  Core::Audio->Ambient->StopCurrent();
  Hearing::Only("music");
  LoudnessOf(4);
  int bosses = 0;
  for (const engine::Bank& bank : Sounds::Banks())
    for (const engine::EventDescription& event : bank.events) {
      engine::EventInstance music = event.CreateInstance();
      engine::EventParameter ending = music.Parameter("Ending");
      if (!event.Path().starts_with("event:/Music/") || !ending || event.Path().ends_with("GoldenCorpses")) {
        music.release();
        continue;
      }
      SCOPED_TRACE(event.Path());
      ++bosses;
      music.Parameter("Combat").SetValue(1);
      music.start();
      const float first = LoudnessOf(16);
      for (const char* later : {"Phase", "BossPhase", "State3", "Mixdown"}) music.Parameter(later).SetValue(3);
      music.Parameter("Intensity").SetValue(8);
      LoudnessOf(24);
      const float second = LoudnessOf(16);
      ending.SetValue(1);
      LoudnessOf(2);
      const float closing = LoudnessOf(5);
      EXPECT_NEAR(first, -18, 2);
      EXPECT_GT(second, first - 0.5f);
      EXPECT_GT(closing, -24);
      LoudnessOf(16);  // who falls slowly has a long one
      EXPECT_EQ(music.State(), engine::PlaybackState::STOPPED);
      std::printf("%-30s %.1f, then %.1f, closes at %.1f LUFS\n", event.Path().c_str(), first, second, closing);
      music.release();
    }
  Hearing::OnlyAsSet();
  EXPECT_GE(bosses, 17);
}

}  // namespace
