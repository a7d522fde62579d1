/*
 * Checks the game's sound by what it leaves behind: the lines written to the log, gathered by
 * LogOf, and the list of plays kept by Sounds. That list is shared, so the fixture forgets earlier
 * plays before a test starts to count. The last test enters two levels and follows the music's
 * Combat parameter while the player moves.
 */
#include "core/LogicManager.h"
#include "engine/picture/Camera.h"
#include "player/Zerizazu.h"
#include "presentation/AmbientMusicSettings.h"
#include "presentation/AudioCatalogs.h"
#include "presentation/FMODAudioManager.h"
#include "presentation/LocalizationManager.h"
#include "presentation/PresentationTest.h"

using engine::Sounds;

namespace {

class AudioTest : public PresentationTest {
 protected:
  AudioTest() { Sounds::ForgetPlays(); }

  // What playing it reported.
  template <class F>
  static std::string LogOf(F play) {
    // Taken once before playing to throw away older lines, so an empty result means that this call
    // reported nothing.
    ContentFolder::TakeLog();
    play();
    std::string all;
    for (const std::string& line : ContentFolder::TakeLog()) all += line + '\n';
    return all;
  }
  static FMODAudioManager& Audio() { return *Core::Audio; }
};

TEST_F(AudioTest, SoundsAreNamedInThreeWays) {
  Audio().RegisterCatalog(*engine::Assets::Get<FMODAudioCatalog>("FMODCatalogs/Enemies/Nun"));
  // Takes a place across the screen, 0 at the left edge and 1 at the right; 0.25 has to come back
  // as the Panning of the second turn.
  const auto at = [](float x) { return engine::Camera::Main()->ToWorld({x, 0.5f}); };
  EXPECT_EQ(LogOf([&] { Audio().PlaySfxOnCatalog("NunTurn"); }), "");
  EXPECT_EQ(LogOf([&] { Audio().PlayOneShotFromCatalog("NunTurn", at(0.25f)); }), "");
  EXPECT_EQ(LogOf([&] { Audio().PlaySfxOnCatalog("NunSings"); }), "SFX NunSings not defined in any AudioCatalog!\n");
  // The same unknown name is reported by PlaySfxOnCatalog but passed over in silence here.
  EXPECT_EQ(LogOf([&] { Audio().PlayOneShotFromCatalog("NunSings", at(0)); }), "");
  const auto turns = Sounds::Played("event:/SFX/Enemies/Nun/Turn");
  ASSERT_EQ(turns.size(), 2u);
  EXPECT_NEAR(turns[1].Parameter("Panning"), 0.25f, 0.001f);

  EXPECT_EQ(LogOf([&] { Audio().PlayOneShot("event:/SFX/UI/Accept"); }), "");
  EXPECT_EQ(LogOf([&] { Audio().EventOneShotPanned(" ", at(0)); }), "");
  EXPECT_EQ(LogOf([&] { Audio().PlayOneShot("event:/SFX/UI/Nothing"); }),
            "[FMOD] Event not found: event:/SFX/UI/Nothing\n");
  EXPECT_EQ(LogOf([&] { Audio().CreateEvent("event:/SFX/UI/Nothing", at(0)); }),
            "[ERROR][AUDIO] Imposible to create audio instance. ID: event:/SFX/UI/Nothing\n");
  // Two turns and one Accept: neither the blank name nor the unknown ones count as plays.
  EXPECT_EQ(Sounds::Played().size(), 3u);
}

TEST_F(AudioTest, ANamedSoundIsNeverDoubled) {
  Audio().PlayNamedSound("event:/Key Event/GetGuilt", "GUILT");
  RunFrames(5);
  Audio().PlayNamedSound("event:/Key Event/GetGuilt", "GUILT");
  // The second call came while the first sound was still playing and added no other instance.
  EXPECT_EQ(Sounds::Find("event:/Key Event/GetGuilt").InstanceCount(), 1);
  RunFrames(5);
  EXPECT_TRUE(Audio().IsPlayingNamedSound("GUILT"));
  EXPECT_TRUE(RunUntil([] { return !Audio().IsPlayingNamedSound("GUILT"); }, 20));  // it ends by itself
  Audio().PlayNamedSound("event:/Key Event/GetGuilt", "GUILT");
  Audio().StopNamedSound("GUILT", engine::STOP_MODE::IMMEDIATE);
  // No frame is run after the stop, so IMMEDIATE has to take effect within the call.
  EXPECT_FALSE(Audio().IsPlayingNamedSound("GUILT"));
}

TEST_F(AudioTest, EachVoiceLineTellsItsOwnLength) {
  Sounds::LoadBank("VoiceOver_EN");
  float first = 0, second = 0;
  engine::Referable listener;
  const auto into = [&](float& length) {
    return engine::Callback<float>(&listener, [&length](float s) { length = s; });
  };
  Audio().PlayProgrammerSound("event:/VoiceOver/All", "PRAYER_0", into(first));
  EXPECT_EQ(LogOf([&] {
              Audio().PlayProgrammerSound("event:/VoiceOver/All", "PRAYER_9", into(second));
              // The frames run inside LogOf, so a complaint that comes a little after the call is
              // caught as well.
              RunFrames(2);
            }),
            "Programmer sound: Can't find key PRAYER_9 ERR:NotFound\n");
  EXPECT_GT(first, 0.5f);
  // For a missing key the callback isn't called, and the length keeps its first value.
  EXPECT_EQ(second, 0);
}

TEST_F(AudioTest, VolumesStayBetweenSilenceAndFull) {
  for (const auto& [asked, is] : {std::pair(1.7f, 1.f), {-1.f, 0.f}, {0.8f, 0.8f}}) {
    Audio().SetMusicVolume(asked);
    EXPECT_EQ(Audio().GetMusicVolume(), is);
  }
}

TEST_F(AudioTest, MusicGoesOnIntoTheNextLevel) {
  Enter(kSounding);
  const engine::EventInstance track = Audio().Ambient->AudioInstance();
  ASSERT_TRUE(track);
  EXPECT_EQ(Sounds::Played("snapshot:/Rooms/Nave").size(), 1u);
  const auto combat = [] { return Audio().Ambient->GetParameterValue("Combat"); };
  EXPECT_TRUE(RunUntil([&] { return combat() == 0.8f; }, 1.1f));  // its cycle
  EXPECT_TRUE(RunUntil([&] { return combat() == 0; }, 2.1f));

  Enter(kSoundingOn);
  // The same instance, not merely the same event: the track plays on and isn't started anew.
  EXPECT_EQ(Audio().Ambient->AudioInstance(), track);
  // Each level drives Combat in its own way: the first by a cycle, this one by how near the player
  // is to the fire, from 0 far away to 1 beside it.
  EXPECT_EQ(combat(), 0.5f);
  EXPECT_EQ(Sounds::Played("event:/Background Layer/Courtyard").size(), 1u);
  Core::Logic->Zerizazu->SetPosition(Here({9, 0}));  // near the fire
  RunSeconds(1.2f);
  EXPECT_EQ(combat(), 1);
  Core::Logic->Zerizazu->SetPosition(Here({0, 0}));
  RunSeconds(1.2f);
  EXPECT_EQ(combat(), 0);
  Audio().Ambient->StopCurrent();
  // With no track left the answer is -1, which can't be taken for a Combat of 0.
  EXPECT_EQ(combat(), -1);
}

}  // namespace
