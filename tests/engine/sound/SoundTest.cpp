/*
 * Plays events from the sound banks and checks their states, callbacks, buses and memory, all but
 * the last test without opening a sound device. The fixture loads the banks, clears the list of
 * what was played and makes an unexpected log message a failure. RunSeconds moves the sounds on by
 * running frames, so times in the tests are frame time. EventKeeper writes down what an event
 * calls out, and also supplies the recording when a voice event asks for one.
 */
#include <gtest/gtest.h>

#include "Allocations.h"
#include "engine/scene/Frame.h"
#include "engine/sound/EventEmitter.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sounds.h"

using namespace engine;

// Takes down what a running event says.
class EventKeeper : public Referable {
 public:
  void Hear(EventCallbackType type, EventInstance instance, EventCallbackParameters& parameters) {
    switch (type) {
      case EventCallbackType::TIMELINE_BEAT:
        said += std::to_string(parameters.bar) + ' ';
        break;
      case EventCallbackType::TIMELINE_MARKER:
        said += std::string(parameters.marker) + ' ';
        break;
      case EventCallbackType::CREATE_PROGRAMMER_SOUND: {
        VoiceLine line;
        // The user data must hold a std::string exactly, or the cast throws; a string literal
        // would not do.
        found = Sounds::FindVoice(std::any_cast<std::string>(instance.UserData()), line);
        // The sound is handed back through the parameters. When no line is found it is left as it
        // came.
        if (found == SoundResult::OK) Sounds::CreateVoice(line, parameters.sound);
        spoken = parameters.sound.Milliseconds();
        break;
      }
      case EventCallbackType::DESTROY_PROGRAMMER_SOUND:
        said += "released ";
        break;
      case EventCallbackType::STOPPED:
        said += "stopped ";
        break;
      case EventCallbackType::DESTROYED:
        said += "gone ";
        break;
    }
  }
  std::string said;
  SoundResult found = SoundResult::OK;
  int spoken = 0;
};

class SoundTest : public testing::Test {
 protected:
  SoundTest() {
    // A test that expects a message has to put its own listener in place of this one.
    ListenToLog([](const LogMessage& message) { ADD_FAILURE() << message.text; });
    for (const char* bank : {"Master.strings", "Master", "Music", "Arcade", "VurirUvoruva", "VoiceOver_EN"})
      EXPECT_EQ(Sounds::LoadBank(bank), SoundResult::OK) << bank;
    // Played would otherwise still list sounds from earlier tests.
    Sounds::ForgetPlays();
  }
  ~SoundTest() override {
    while (!Sounds::Banks().empty()) Sounds::UnloadBank(std::string(Sounds::Banks()[0].name));
    Sounds::SetPaused(false);
    ListenToLog({});
  }
  static void RunSeconds(double seconds) {
    // Counts real time, which goes on while Time::scale is 0. The slack keeps a rounding error
    // from adding a frame.
    for (const double end = Time::real + seconds - Time::kSlack; Time::real < end;) Frame::Run();
  }
  EventInstance Play(const char* path) {
    EventInstance instance = Sounds::Create(path);
    // Set before the start, so that the first bar is heard too.
    instance.SetCallback({&listener, &EventKeeper::Hear});
    instance.start();
    return instance;
  }
  EventKeeper listener;
};

TEST_F(SoundTest, AnEventRunsThroughItsStatesWithoutADevice) {
  EventInstance blow = Sounds::Create("event:/SFX/Bosses/VurirUvoruva/Attack");
  EXPECT_EQ(blow.State(), PlaybackState::STOPPED);
  blow.start();
  // Starting only marks it; it plays once frames have run.
  EXPECT_EQ(blow.State(), PlaybackState::STARTING);
  RunSeconds(0.5);
  EXPECT_EQ(blow.State(), PlaybackState::PLAYING);
  RunSeconds(0.5);  // he heaves, and waits
  // It holds here until the parameter below lets it go on.
  EXPECT_EQ(blow.State(), PlaybackState::SUSTAINING);
  EXPECT_TRUE(blow.SetParameter("Moves", 1));
  RunSeconds(0.1);
  EXPECT_EQ(blow.State(), PlaybackState::PLAYING);

  blow.stop(STOP_MODE::ALLOWFADEOUT);
  blow.release();
  RunSeconds(0.2);
  EXPECT_EQ(blow.State(), PlaybackState::STOPPING);
  // Released, but the handle stays good until the fade has ended, somewhere between 0.2 and 0.4
  // seconds after the stop.
  EXPECT_TRUE(blow);
  RunSeconds(0.2);
  EXPECT_FALSE(blow);
}

TEST_F(SoundTest, AMusicTrackCallsItsBarsAndMarkersAcrossAJump) {
  // Four beats at 90 a minute, about 2.67 seconds.
  constexpr double kBar = 4 * 60 / 90.0;
  EventInstance music = Play("event:/Music/Rarazod");
  RunSeconds(2.5 * kBar);
  // Bar n begins after n - 1 bars, so after 2.5 of them the third has begun.
  EXPECT_EQ(listener.said, "1 Attack 2 3 Attack ");
  listener.said.clear();
  music.SetParameter("BossPhase", 2);
  RunSeconds(kBar);
  // The change waits for the next bar, and the count goes on across the jump.
  EXPECT_EQ(listener.said, "4 Bridge ");
  listener.said.clear();
  music.SetParameter("BossPhase", 3);  // the bridge is played to its end
  RunSeconds(4 * kBar);
  // The bridge takes bars 4 to 7, so the new phase comes with bar 8 although it was asked for
  // during bar 4.
  EXPECT_EQ(listener.said, "5 6 Attack 7 8 Phase3 ");
  listener.said.clear();
  RunSeconds(8 * kBar);
  // Phase3 returns after eight bars, from bar 8 to bar 16.
  EXPECT_EQ(listener.said, "9 10 Attack 11 12 Attack 13 14 Attack 15 16 Phase3 ");
  music.stop(STOP_MODE::IMMEDIATE);
}

TEST_F(SoundTest, AVoiceLineTellsItsLength) {
  EventInstance voice = Sounds::Create("event:/VoiceOver/All");
  voice.UserData() = std::string("PRAYER_0");
  voice.SetCallback({&listener, &EventKeeper::Hear});
  voice.start();
  // Released while it plays, so the handle empties by itself once the line is over.
  voice.release();
  RunSeconds(0.1);
  EXPECT_NEAR(listener.spoken, 2000, 150);
  EXPECT_EQ(Sounds::Played().back().voice, "voices/en/prayer");
  // With the 0.1 seconds before, this stops 0.05 short of the end; the next 0.15 lead past it.
  RunSeconds(listener.spoken / 1000.0 - 0.15);
  EXPECT_EQ(voice.State(), PlaybackState::PLAYING);
  RunSeconds(0.15);
  EXPECT_FALSE(voice);
  EXPECT_EQ(listener.said, "released stopped gone ");

  voice = Sounds::Create("event:/VoiceOver/All");
  voice.UserData() = std::string("NOBODY_0");
  voice.SetCallback({&listener, &EventKeeper::Hear});
  voice.start();
  RunSeconds(0.1);
  EXPECT_EQ(listener.found, SoundResult::NotFound);
  // Without a recording the event stops by itself. It was not released, so its state can still be
  // asked for.
  EXPECT_EQ(voice.State(), PlaybackState::STOPPED);
}

TEST_F(SoundTest, NobodySoundsTheSameTwiceRunning) {
  VoiceLine first, second;
  EXPECT_EQ(Sounds::FindVoice("RINGER", first), SoundResult::OK);
  EXPECT_EQ(Sounds::FindVoice("RINGER", second), SoundResult::OK);
  // Holds for whichever line came first, so the test does not depend on chance.
  EXPECT_NE(first.file, second.file);
}

TEST_F(SoundTest, MusicIsSofterWhileABossCriesOut) {
  // A reference, so the later reads see the value as the frames change it.
  const BusState& music = Mixer::GetOrCreate("bus:/MUSIC");
  const EventInstance cry = Play("event:/SFX/Bosses/VurirUvoruva/Death");
  RunSeconds(1);
  EXPECT_NEAR(music.ducking, 0.6f, 0.01f);
  // The full length on top of the second already played leaves time for the music to come back to
  // exactly 1.
  RunSeconds(cry.Description().Milliseconds() / 1000.0);
  EXPECT_EQ(music.ducking, 1);
}

TEST_F(SoundTest, MusicThatGoesOnQuietsAnotherTrackUntilItHasClosed) {
  EXPECT_EQ(Sounds::LoadBank("Tannery"), SoundResult::OK);
  const BusState& track = Mixer::GetOrCreate("bus:/MUSIC/PLACE");
  EventInstance corpses = Play("event:/Music/GoldenCorpses");
  RunSeconds(60);
  EXPECT_NEAR(track.ducking, 0.15f, 0.01f);
  corpses.SetParameter("Ending", 1);
  RunSeconds(3);  // its last two bars have begun
  // Asking for the ending does not lift the ducking yet; it lasts until the closing bars are over.
  EXPECT_NEAR(track.ducking, 0.15f, 0.01f);
  RunSeconds(6);
  EXPECT_EQ(track.ducking, 1);
}

TEST_F(SoundTest, WhatSoundedCanBeAskedFor) {
  const char* const step = "event:/SFX/Zerizazu/Movement/FootStep";
  EventInstance first = Sounds::Create(step);
  EXPECT_TRUE(first.SetParameter("Wood", 1));
  std::string reported;
  // The unknown parameter is reported, which the fixture's listener would count as a failure.
  ListenToLog([&](const LogMessage& message) { reported += message.text; });
  EXPECT_FALSE(first.SetParameter("Honey", 1));
  EXPECT_EQ(reported, std::string(step) + " has no parameter Honey");
  ListenToLog([](const LogMessage& message) { ADD_FAILURE() << message.text; });
  // Reading an unknown parameter gives nothing and, unlike setting one, no message.
  EXPECT_FALSE(first.Parameter("Honey"));
  first.start();
  first.release();
  EXPECT_TRUE(Sounds::PlayOneShot(step, {3, 4, 0}));
  // The one made by hand and the one from PlayOneShot.
  EXPECT_EQ(Sounds::Find(step).InstanceCount(), 2);
  EXPECT_FALSE(Sounds::PlayOneShot("event:/SFX/Nothing"));
  EXPECT_FALSE(Sounds::Create("event:/SFX/Nothing"));

  const std::vector<PlayedSound> steps = Sounds::Played(step);
  ASSERT_EQ(steps.size(), 2u);
  EXPECT_EQ(steps[0].Parameter("Wood"), 1);
  // Nobody set this one here, so it is the value the event starts with.
  EXPECT_EQ(steps[0].Parameter("Panning"), 0.5f);
  EXPECT_EQ(steps[1].place, glm::vec3(3, 4, 0));
  RunSeconds(0.5);
  EXPECT_FALSE(first);
  EXPECT_EQ(Sounds::Find(step).InstanceCount(), 0);
}

TEST_F(SoundTest, APausedBusHoldsWhatLiesWithinIt) {
  EventInstance bell = Play("event:/SFX/Level/Bell"), menu = Play("event:/SFX/UI/Accept");
  Sounds::FindBus("bus:/ALLSFX/SFX").SetPaused(true);
  Time::scale = 0;
  RunSeconds(5);
  Time::scale = 1;
  // The bell is held on its paused bus before it could begin. The menu sound lies outside that bus
  // and plays to its end, even with time stopped.
  EXPECT_EQ(bell.State(), PlaybackState::STARTING);
  EXPECT_EQ(menu.State(), PlaybackState::STOPPED);

  Sounds::FindBus("bus:/ALLSFX/SFX").SetPaused(false);
  RunSeconds(1);
  EXPECT_EQ(bell.State(), PlaybackState::PLAYING);
  // Stopping the bus above reaches the bell too, and at once, without a frame.
  Sounds::FindBus("bus:/ALLSFX").StopAll(STOP_MODE::IMMEDIATE);
  EXPECT_EQ(bell.State(), PlaybackState::STOPPED);

  float volume = -1;
  EXPECT_EQ(Sounds::FindBus("bus:/NOWHERE").GetVolume(volume), SoundResult::InvalidHandle);
  EXPECT_EQ(Sounds::FindBus("bus:/MUSIC").GetVolume(volume), SoundResult::OK);
  EXPECT_EQ(volume, 1);
}

TEST_F(SoundTest, AnEmitterSoundsWhereItsObjectStandsUntilItGoes) {
  auto& emitter = *Object::Create("window").Add<EventEmitter>();
  // Set before the first frame, in which the emitter starts the event by itself.
  emitter.Event = "event:/SFX/Level/Wind";
  emitter.Params = {{"Wind", 0.5f}};
  RunSeconds(0.1);
  const EventInstance wind = emitter.Instance();
  EXPECT_TRUE(emitter.IsPlaying());
  EXPECT_EQ(wind.Parameter("Wind").Value(), 0.5f);
  emitter.SetPosition({7, 0, 0});
  // The sound takes over the new place only with a frame.
  Frame::Run();
  EXPECT_EQ(wind.Place().x, 7);
  emitter.Host().Destroy();
  Frame::Run();
  // Destroying the object lets the sound fade instead of cutting it off.
  EXPECT_EQ(wind.State(), PlaybackState::STOPPING);
}

TEST_F(SoundTest, WhatPlaysOnNeedsNoMemory) {
  EventInstance music = Sounds::Create("event:/Music/Rarazod"), wind = Sounds::Create("event:/SFX/Level/Wind");
  music.start();
  wind.start();
  // Half a minute to warm up; what is allocated in that time does not count.
  RunSeconds(30);
  const Allocations allocations;
  RunSeconds(30);
  EXPECT_EQ(allocations.Count(), 0);
  Sounds::FindBus("bus:/").StopAll(STOP_MODE::IMMEDIATE);
}

TEST_F(SoundTest, AHailOfOneSoundNeedsNoMemoryAndSilencesNothingElse) {
  EventInstance wind = Play("event:/SFX/Level/Wind");
  // Played once beforehand, so that what the first play needs is not counted.
  Sounds::PlayOneShot("event:/SFX/UI/ChangeTab");
  const Allocations allocations;
  // All within one frame, so none of them can end and make room for the next. The wind must not be
  // stopped for them either.
  for (int i = 0; i < 500; ++i) Sounds::PlayOneShot("event:/SFX/UI/ChangeTab");
  EXPECT_EQ(allocations.Count(), 0);
  EXPECT_NE(wind.State(), PlaybackState::STOPPED);
  Sounds::FindBus("bus:/").StopAll(STOP_MODE::IMMEDIATE);
}

TEST_F(SoundTest, MistakesInABankAreNamedAndTheRestIsLoaded) {
  std::string said;
  // Cuts off everything up to the first colon and space, and keeps what follows.
  ListenToLog([&](const LogMessage& message) { said += message.text.substr(message.text.find(": ") + 2) + '\n'; });
  // Still OK: mistakes in single events do not make the whole bank fail.
  EXPECT_EQ(Sounds::LoadBank("../../tests/engine/sound/Mistakes"), SoundResult::OK);
  EXPECT_EQ(said,
            "event:/Missing: sound: there is no sound \"ui/nowhere\"\n"
            "event:/Unknown/lop: EventFile has no such field\n"
            "event:/Music: parts/first/markers/Attack: there is no such bar\n"
            "event:/Music: parts/first/to/last: there is no such part\n"
            "event:/Music: music/rarazod-2 lasts 10.6667 s, but 8 bars take 21.3333 s\n"
            "event:/SFX/UI/ChangeTab: is in another bank, too\n"
            "evnt:/Typo: expected \"event:/...\", \"snapshot:/...\", \"bus\", \"buses\" or \"voices\"\n");
  EXPECT_TRUE(Sounds::Find("event:/Right"));
  EXPECT_EQ(Sounds::LoadBank("Nowhere"), SoundResult::NotFound);
}

// The last one, since the device stays open: a silent one, which plays all the same.
TEST_F(SoundTest, ADeviceChangesNothing) {
  // Has to come before the device is opened, since OpenAL Soft then chooses its driver by this
  // variable.
  setenv("ALSOFT_DRIVERS", "null", 1);
  ASSERT_TRUE(Sounds::OpenDevice());
  EventInstance bell = Play("event:/SFX/Level/Bell"), music = Play("event:/Music/Rarazod");
  // Waits for the loads first, so that they do not eat into the two seconds that follow.
  Sounds::WaitForLoads();
  RunSeconds(2);
  EXPECT_EQ(bell.State(), PlaybackState::PLAYING);
  // Two seconds are less than a bar of 2.67, so only the first has been called.
  EXPECT_EQ(listener.said, "1 Attack ");
  music.stop(STOP_MODE::ALLOWFADEOUT);
  RunSeconds(2);
  EXPECT_EQ(bell.State(), PlaybackState::STOPPED);
  EXPECT_EQ(music.State(), PlaybackState::STOPPED);
}
