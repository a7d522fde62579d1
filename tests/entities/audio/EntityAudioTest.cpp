/*
 * Checks which sounds an entity starts, lets go on or keeps silent, by counting the plays that
 * Sounds has noted. The fixture puts one dummy out of view and gives it an audio component; two of
 * the tests add another sound component beside it and see how that one behaves.
 */
#include "GameTest.h"
#include "audio/AudioCatalogs.h"
#include "audio/FMODAudioManager.h"
#include "engine/sound/Sounds.h"
#include "entities/Entity.h"
#include "entities/audio/ArcadeAudio.h"
#include "entities/audio/EntityAudio.h"
#include "entities/audio/MiniBossMusic.h"

using engine::Sounds;

namespace {

constexpr const char* kStep = "event:/SFX/Enemies/Nun/Step";
constexpr const char* kScream = "event:/SFX/Enemies/Runner/Scream";

class EntityAudioTest : public GameTest {
 protected:
  EntityAudioTest() {
    Core::Audio->RegisterCatalog(*engine::Assets::Get<FMODAudioCatalog>("FMODCatalogs/Enemies/Nun"));
    owner = &Spawn<Entity>("Enemies/CombatDummy", {15, 0}).Host();
    audio = owner->Add<EntityAudio>();
    // Whatever the spawning played must not enter the counts below.
    Sounds::ForgetPlays();
  }
  ~EntityAudioTest() override { owner->Destroy(); }

  engine::Ref<engine::Object> owner;
  engine::Ref<EntityAudio> audio;
};

TEST_F(EntityAudioTest, ALongSoundGoesOnOrStartsAnew) {
  engine::EventInstance held;
  audio->PlayEvent(held, "NunWalk");  // nobody sees its owner
  EXPECT_FALSE(held);
  // False lets the held sound go on, so the second turn adds no play; true starts a new one, and
  // the count goes from 1 to 2.
  for (const auto& [reuse, starts] : {std::pair(false, 1u), {false, 1u}, {true, 2u}}) {
    audio->reuseEventInstances = reuse;
    audio->PlayEvent(held, "NunWalk", false);
    EXPECT_EQ(Sounds::Played(kStep).size(), starts);
  }
  audio->StopEvent(held);
  EXPECT_FALSE(held);
}

TEST_F(EntityAudioTest, TheArcadeSoundsInsteadOfTheEnemy) {
  auto& arcade = *owner->Add<DemakeEnemyAudio>();
  arcade.gruntEvent = kScream;
  RunFrames(1);
  audio->PlayOneShotEvent("NunWalk", EntityAudio::FxSoundCategory::Motion);
  arcade.PlayGruntDemake();
  arcade.muteAudioOutsideScreen = true;
  arcade.ownerSprite = owner->GetBelow<engine::SpriteRenderer>();
  // Its owner stands unseen at x = 15, so this grunt is silent and the count stays at 1.
  arcade.PlayGruntDemake();
  EXPECT_TRUE(Sounds::Played(kStep).empty());
  EXPECT_EQ(Sounds::Played(kScream).size(), 1u);
}

TEST_F(EntityAudioTest, TheMusicOfALesserFightFollowsItsParameterAndEndsWithItsLevel) {
  auto& music = *owner->Add<MiniBossMusic>();
  music.SoundEvent = kScream;
  music.ParamName = "Moves";
  music.PlayEvent();
  music.SetParameter(1.7f);
  // A handle of its own, to ask about the sound after the music has let go of it.
  const engine::EventInstance playing = Sounds::Find(kScream).Instances().at(0);
  // 1.7 arrives as 1; it isn't rounded to 2.
  EXPECT_EQ(Sounds::Played(kScream).at(0).Parameter("Moves"), 1);
  owner->SetActive(false);  // its level is left
  EXPECT_NE(playing.State(), engine::PlaybackState::PLAYING);
}

}  // namespace
