/*
 * Checks that what is heard fits the place: the ground under his steps, a hall's echo, the
 * distance to a source, and a fight's music after a change of room. The tests enter a level, bring
 * about one situation and, where something has to fade, run frames before they read instances,
 * parameters or loudness. The record of plays and the filter set by Hearing::Only are reached
 * through static calls, so a test that uses them clears or restores them itself.
 */
#include "Hearing.h"
#include "audio/AmbientMusicSettings.h"
#include "audio/AudioCatalogs.h"
#include "audio/FMODAudioManager.h"
#include "engine/content/Copy.h"
#include "engine/sound/Sounds.h"
#include "entities/audio/EntityAudio.h"
#include "player/Zerizazu.h"
#include "trials/Road.h"
#include "trials/Trial.h"

namespace {

class PlacesTest : public LevelTrial {
 protected:
  // One Fighter serves a whole test, so BeginInRoom is called again after each level that the
  // zones' loop enters.
  Fighter fighter;
};

TEST_F(PlacesTest, StepsSoundOfTheZonesGround) {
  constexpr struct {
    const char *level, *ground;
  } kZones[] = {{"D17Z01S01", "Dirt"},  {"D01Z01S01", "Stone"}, {"D01Z02S01", "Dirt"}, {"D02Z01S01", "Wood"},
                {"D03Z01S01", "Metal"}, {"D04Z01S01", "Dirt"},  {"D05Z01S01", "Wood"}, {"D07Z01S01", "Stone"}};
  for (const auto& [level, ground] : kZones) {
    SCOPED_TRACE(level);
    Enter(level);
    BeginInRoom(fighter);
    // Without this, steps from the zone before could satisfy the check that he was heard at all.
    engine::Sounds::ForgetPlays();
    // The walk's goal counts from fighter.origin: at 12, with the origin at 10, he is sent to 3.4,
    // which is 1.4 units onwards.
    const float x = Core::Logic->Zerizazu->Position().x - fighter.origin.x;
    fighter.Do("walk " + std::to_string(x + 1.4f));
    const auto steps = engine::Sounds::Played("event:/SFX/Zerizazu/Movement/FootStep");
    ASSERT_FALSE(steps.empty());
    EXPECT_EQ(steps.back().Parameter(ground), 1);
  }
}

TEST_F(PlacesTest, AHallEchoesForWhoArrivesInIt) {
  Enter("D01Z01S01", "D01Z01S02");  // by the door in the nave
  fighter.RunFrames(120);           // the last room's echo fades out
  EXPECT_EQ(engine::Sounds::Find("snapshot:/Rooms/Nave").InstanceCount(), 1);
}

TEST_F(PlacesTest, WhoIsOutOfSightHumsNoMore) {
  Enter("D01Z02S01");
  BeginInRoom(fighter);
  Core::Audio->RegisterCatalog(*engine::Assets::Get<FMODAudioCatalog>("FMODCatalogs/Enemies/FlyingPortrait"));
  const glm::vec3 place = Core::Logic->Zerizazu->Position();
  engine::Object& portrait = engine::Copy(*engine::Assets::Template("Enemies/FlyingPortrait"), place);
  auto& audio = *portrait.GetBelow<EntityAudio>(engine::Search::All);
  fighter.RunFrames(3);
  audio.Perform("PlayFloating");
  // The handles are taken while he is near, so the same hum is read again after the portrait has
  // moved 60 units away.
  const auto hums = engine::Sounds::Find("event:/SFX/Enemies/FlyingPortrait/Floating").Instances();
  ASSERT_EQ(hums.size(), 1u);
  fighter.RunFrames(30);
  EXPECT_EQ(hums[0].Volume(), 1);
  portrait.SetPosition(place + glm::vec3(60, 0, 0));
  fighter.RunFrames(60);
  EXPECT_EQ(hums[0].Volume(), 0);
  portrait.Destroy();
}

// Of sounds that start at once, only those beside each other share their loudness.
TEST_F(PlacesTest, WhatStartsOutOfHearingHushesNothing) {
  Enter("D01Z02S01");
  BeginInRoom(fighter);
  Hearing::Only("effects");
  const glm::vec3 here = Core::Logic->Zerizazu->Position();
  // Starts one waterfall for each distance and measures 120 frames. They are stopped at once,
  // without a fade, or they would sound into the next measurement.
  const auto loudness = [&](std::initializer_list<float> distances) {
    std::vector<engine::EventInstance> falls;
    for (const float distance : distances) {
      falls.push_back(engine::Sounds::Create("event:/SFX/Level/Waterfall"));
      falls.back().SetPlace(here + glm::vec3(distance, 0, 0));
      falls.back().start();
    }
    const Hearing hearing;
    fighter.RunFrames(120);
    for (engine::EventInstance& fall : falls) fall.stop(engine::STOP_MODE::IMMEDIATE), fall.release();
    return hearing.Loudness();
  };
  fighter.RunFrames(240);  // what sounded before dies away
  const float alone = loudness({0});
  EXPECT_NEAR(loudness({60, 0}), alone, 1);
  // Four equal signals in phase would add 12 dB (20 * log10(4)); at most 7 is let through.
  EXPECT_LT(loudness({0, 0, 0, 0}), alone + 7);
  Hearing::OnlyAsSet();
}

// The zone's track goes on in its other rooms.
TEST_F(PlacesTest, AFightsMusicStaysBehindWithIt) {
  Enter("D04Z01S01");
  Core::Audio->Ambient->SetSceneParam("Combat", 1);  // as its ambush does
  Enter("D04Z01S02");
  EXPECT_EQ(Core::Audio->Ambient->GetParameterValue("Combat"), 0);
}

}  // namespace
