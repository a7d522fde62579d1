/*
 * Drives the game's audio layer and checks what it did through the record of plays in Sounds, the
 * log and the live parameters of events. The tests share a fixture that builds a probe bank and
 * forgets earlier plays, so counts of plays start at zero. Content is written as JSON first, then
 * spawned or loaded, and frames are run where a change needs time to show. The audio manager, the
 * language and the scene outlast a single step, so tests put back the bus and the language and
 * destroy the objects they spawned.
 */
#include "PresentationTest.h"
#include "audio/AmbientMusicSettings.h"
#include "audio/AudioCatalogs.h"
#include "audio/FMODAudioManager.h"
#include "audio/LevelSounds.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/picture/Camera.h"
#include "engine/picture/TextRenderer.h"
#include "localization/LocalizationManager.h"
#include "player/Zerizazu.h"

using engine::Sounds;

namespace {

class AudioTest : public PresentationTest {
 protected:
  // The bank's JSON has to exist before LoadBank is asked for it. ForgetPlays comes last, so that
  // nothing played before the test is counted in it.
  AudioTest() {
    ContentFolder::Write("events/Probe.json", R"({"event:/Test/Probe": {"sound": "player/cloth", "loop": true,
      "parameters": {"Spanish": {}, "Volume": {}, "Intensity": {}, "Ending": {}}}})");
    Sounds::LoadBank("Probe");
    Sounds::ForgetPlays();
  }
  ~AudioTest() override { Sounds::UnloadBank("Probe"); }

  // What playing it reported.
  template <class F>
  static std::string LogOf(F play) {
    // The first TakeLog throws away what was logged earlier, so only the lines that play() caused
    // are returned. A quiet call gives an empty string.
    ContentFolder::TakeLog();
    play();
    std::string all;
    for (const std::string& line : ContentFolder::TakeLog()) all += line + '\n';
    return all;
  }
  static FMODAudioManager& Audio() { return *Core::Audio; }
  static constexpr const char* kProbe = "event:/Test/Probe";  // a loop with every parameter that the game sets
};

TEST_F(AudioTest, SoundsAreNamedInThreeWays) {
  Audio().RegisterCatalog(*engine::Assets::Get<FMODAudioCatalog>("FMODCatalogs/Enemies/Nun"));
  // Turns a share of the screen into a world point: at(0.25f) lies a quarter of the way across,
  // which is the Panning that the second turn must show.
  const auto at = [](float x) { return engine::Camera::Main()->ToWorld({x, 0.5f}); };
  EXPECT_EQ(LogOf([&] { Audio().PlaySfxOnCatalog("NunTurn"); }), "");
  EXPECT_EQ(LogOf([&] { Audio().PlayOneShotFromCatalog("NunTurn", at(0.25f)); }), "");
  // An unknown id is reported on this path, while PlayOneShotFromCatalog passes over the same id
  // in silence.
  EXPECT_EQ(LogOf([&] { Audio().PlaySfxOnCatalog("NunSings"); }), "SFX NunSings not defined in any AudioCatalog!\n");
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
  // Two turns and one Accept make three. The unknown ids, the blank one and the missing event
  // leave no play behind.
  EXPECT_EQ(Sounds::Played().size(), 3u);
}

TEST_F(AudioTest, ANamedSoundIsNeverDoubled) {
  Audio().PlayNamedSound("event:/Key Event/GetGuilt", "GUILT");
  RunFrames(5);
  // The first sound still runs after five frames, so this call under the same name must not add a
  // second instance.
  Audio().PlayNamedSound("event:/Key Event/GetGuilt", "GUILT");
  EXPECT_EQ(Sounds::Find("event:/Key Event/GetGuilt").InstanceCount(), 1);
  RunFrames(5);
  EXPECT_TRUE(Audio().IsPlayingNamedSound("GUILT"));
  EXPECT_TRUE(RunUntil([] { return !Audio().IsPlayingNamedSound("GUILT"); }, 20));  // it ends by itself
  // Once the sound has ended its name is free again. The immediate stop frees it too, with no
  // frame run in between.
  Audio().PlayNamedSound("event:/Key Event/GetGuilt", "GUILT");
  Audio().StopNamedSound("GUILT", engine::STOP_MODE::IMMEDIATE);
  EXPECT_FALSE(Audio().IsPlayingNamedSound("GUILT"));
}

TEST_F(AudioTest, EachVoiceLineTellsItsOwnLength) {
  Sounds::LoadBank("VoiceOver_EN");
  float first = 0, second = 0;
  engine::Referable listener;
  const auto into = [&](float& length) {
    // The callback writes through a reference, so the float must outlive it. The listener is
    // declared after both floats and is therefore destroyed before them.
    return engine::Callback<float>(&listener, [&length](float s) { length = s; });
  };
  Audio().PlayProgrammerSound("event:/VoiceOver/All", "PRAYER_0", into(first));
  // A missing key is logged within two frames and leaves its length at 0.
  EXPECT_EQ(LogOf([&] {
              Audio().PlayProgrammerSound("event:/VoiceOver/All", "PRAYER_9", into(second));
              RunFrames(2);
            }),
            "Programmer sound: Can't find key PRAYER_9 ERR:NotFound\n");
  EXPECT_GT(first, 0.5f);
  EXPECT_EQ(second, 0);
}

TEST_F(AudioTest, VolumesStayBetweenSilenceAndFull) {
  // Values outside 0 to 1 are clamped: 1.7 becomes 1 and -1 becomes 0, while 0.8 is kept.
  for (const auto& [asked, is] : {std::pair(1.7f, 1.f), {-1.f, 0.f}, {0.8f, 0.8f}}) {
    Audio().SetMusicVolume(asked);
    EXPECT_EQ(Audio().GetMusicVolume(), is);
  }
  // An empty bus makes both calls fail. The getter is evaluated first, as the setter's argument,
  // so its line comes first in the log.
  const engine::Bus music = std::exchange(Audio().Music, {});
  EXPECT_EQ(LogOf([] { Audio().SetMusicVolume(Audio().GetMusicVolume()); }),
            "GetMusicVolume error! Operation result: InvalidHandle\n"
            "SetMusicVolume error! Operation result: InvalidHandle\n");
  // The manager is shared, so without its real bus later volume calls would fail as well.
  Audio().Music = music;
}

TEST_F(AudioTest, ACatalogueWithANameTwiceStopsNoOther) {
  ContentFolder::Write("data/Test/Twice.json", R"({"FMODAudioCatalog": {"SoundEffects": {
    "Twice": "event:/first", "Twice": "event:/second", "After": "event:/after"}}})");
  ContentFolder::Write("data/Test/Later.json",
                       R"({"FMODAudioCatalog": {"SoundEffects": {"After": "event:/late", "Later": "event:/later"}}})");
  ContentFolder::Write("templates/Test/loader.json",
                       R"({"AudioLoader": {"AudioCatalogs": ["Test/Twice", "Test/Later"]}})");
  auto& loader = Spawn<AudioLoader>("Test/loader");
  RunFrames(1);
  // The first entry wins, within a catalogue and between them: Twice keeps /first, and After keeps
  // /after although the second catalogue offers /late. The repeated key must not end the reading,
  // or After and Later would be missing.
  for (const auto& [id, path] :
       {std::pair("Twice", "event:/first"), {"After", "event:/after"}, {"Later", "event:/later"}}) {
    ASSERT_TRUE(Audio().FindSfxInCatalogs(id)) << id;
    EXPECT_EQ(Audio().FindSfxInCatalogs(id)->FMODKey, path);
  }
  loader.Host().Destroy();
}

TEST_F(AudioTest, OnlySoundsOfItsOwnMakingSpeakSpanish) {
  Core::Localization->SetCurrentAudioLanguageIndex(1);
  Audio().PlayOneShot(kProbe);
  Audio().PlayNamedSound(kProbe, "PROBE");
  const engine::EventInstance panned = Audio().EventOneShotPanned(kProbe, {});
  Audio().PlaySfx(kProbe);
  Audio().EventOneShot(panned);
  Core::Localization->SetCurrentAudioLanguageIndex(0);
  std::vector<float> spanish;
  for (const engine::PlayedSound& one : Sounds::Played(kProbe)) spanish.push_back(one.Parameter("Spanish"));
  // The plays are listed in the order of the calls: the one-shot, the named sound and the panned
  // one carry 1, while PlaySfx and the instance handed to EventOneShot stay at 0.
  EXPECT_EQ(spanish, (std::vector<float>{1, 1, 1, 0, 0}));
}

TEST_F(AudioTest, AZoneFadesItsSoundInAndOut) {
  auto& zone = Spawn<BackgroundAudio>("level/near-sound", {10, 1});
  RunFrames(5);
  EXPECT_EQ(zone.Volume(), 0);
  // The first pass puts the player into the zone at x = 10, the second takes him back to 0. After
  // 0.2 seconds the volume must be on its way, between 0.2 and 0.8, and after 1.45 it must have
  // arrived.
  for (const float inside : {1.f, 0.f}) {
    Core::Logic->Zerizazu->SetPosition(Here({inside * 10, 0}));
    RunSeconds(0.2f);
    EXPECT_NEAR(zone.Volume(), 0.5f, 0.3f);
    RunSeconds(1.25f);
    EXPECT_NEAR(zone.Volume(), inside, 1e-6f);
  }
  zone.Host().Destroy();
}

TEST_F(AudioTest, APieceIsLedThroughItsIntensities) {
  ContentFolder::Write("templates/Test/piece.json", R"({"BoxCollider": {"trigger": true, "size": [4, 4]},
    "EventEmitter": {"Event": "event:/Test/Probe", "PlayEvent": "None"}, "TextRenderer": {}, "LayeredAudio": {"text": "."}})");
  auto& emitter = Spawn<engine::EventEmitter>("Test/piece", {0, 1});
  // A reference, so it follows each change of the text while the test runs.
  const std::string& said = emitter.Get<engine::TextRenderer>()->text;
  const auto value = [&](const char* name) { return emitter.Instance().Parameter(name).Value(); };
  RunSeconds(20.5f);
  EXPECT_EQ(value("Intensity"), 2);
  EXPECT_EQ(said, "INTENSITY LEVEL: 2");

  FMODUtil::LerpParam(emitter, "Volume", 0.5f, 1);
  // A zero is written by hand in both passes. At 0.6 seconds the one-second lerp still runs and
  // puts 0.5 back within a frame; by the second pass it has ended, so the zero stays.
  for (const float after : {0.5f, 0.f}) {
    RunSeconds(0.6f);
    emitter.SetParameter("Volume", 0);
    RunFrames(1);
    EXPECT_EQ(value("Volume"), after);
  }
  EXPECT_TRUE(RunUntil([&] { return said == "ENDING PHASE"; }, 70));
  EXPECT_EQ(value("Intensity"), 8);
  EXPECT_EQ(value("Ending"), 1);
  // All the intensities and the ending belong to one play, which is never restarted.
  EXPECT_EQ(Sounds::Played(kProbe).size(), 1u);
  emitter.Host().Destroy();
}

TEST_F(AudioTest, ASnapshotPlaysOnceAndAReleaserStopsOnlyTheOtherEmitters) {
  ContentFolder::Write("templates/Test/sounds.json", R"({"children": {
    "once": {"StudioEventSnapshot": {"Event": "event:/Test/Probe", "TriggerOnce": true, "Preload": true}},
    "fire": {"EventEmitter": {"Event": "event:/Test/Probe", "StopEvent": "None"}},
    "step": {"PlaySoundFXOnStart": {"eventId": "event:/SFX/Level/Chime"}}, "last": {"AudioReleaser": {}}}})");
  auto& once = Spawn<StudioEventSnapshot>("Test/sounds");
  engine::Object& all = *once.Host().Parent();
  RunFrames(2);
  EXPECT_EQ(Sounds::Played("event:/SFX/Level/Chime").size(), 1u);
  // Preload alone must not start the snapshot.
  EXPECT_FALSE(once.IsPlaying());
  for (int time = 0; time < 2; ++time) once.Play();
  // One of these plays is the fire's. The other is the snapshot's, whose second Play adds nothing
  // because of TriggerOnce.
  EXPECT_EQ(Sounds::Played(kProbe).size(), 2u);
  // Destroying the releaser is what stops the fire, since its own StopEvent is None. The snapshot
  // must go on.
  all.Child("last")->Destroy();
  RunFrames(1);
  EXPECT_TRUE(once.IsPlaying() && !all.Child("fire")->Get<engine::EventEmitter>()->IsPlaying());
  all.Destroy();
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
  // The same instance means that the track was carried over and not started again; only its
  // parameter has changed.
  EXPECT_EQ(Audio().Ambient->AudioInstance(), track);
  EXPECT_EQ(combat(), 0.5f);
  EXPECT_EQ(Sounds::Played("event:/Background Layer/Courtyard").size(), 1u);
  Core::Logic->Zerizazu->SetPosition(Here({9, 0}));  // near the fire
  RunSeconds(1.2f);
  EXPECT_EQ(combat(), 1);
  Core::Logic->Zerizazu->SetPosition(Here({0, 0}));
  RunSeconds(1.2f);
  EXPECT_NEAR(combat(), 0, 0.02f);
  Audio().Ambient->StopCurrent();
  // With no current track, -1 is the answer for the parameter.
  EXPECT_EQ(combat(), -1);
}

TEST_F(AudioTest, MusicIsTenseNearAnEnemyThatLives) {
  Enter(kDangerous);
  // Moves the player first and then runs five frames, so that the value read belongs to the new
  // place.
  const auto combatAt = [&](float x) {
    Core::Logic->Zerizazu->SetPosition(Here({x, 0}));
    RunFrames(5);
    return Audio().Ambient->GetParameterValue("Combat");
  };
  EXPECT_EQ(combatAt(-8), 1);
  EXPECT_EQ(combatAt(0), 0);
  EXPECT_EQ(combatAt(-8), 1);
  engine::Scene::FindAny<Enemy>()->Kill();
  EXPECT_TRUE(RunUntil([&] { return combatAt(-8) == 0; }, 5));
  // Leaves and comes back, because a new approach to the dead enemy must not raise the tension
  // either.
  combatAt(0);
  EXPECT_EQ(combatAt(-8), 0);
}

}  // namespace
