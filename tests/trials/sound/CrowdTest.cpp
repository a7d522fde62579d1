/*
 * Measures how loud it gets when many sounds start together, and fails when the peak reaches
 * Hearing::kCeiling. One test fights a single enemy and then ten copied to the same spot; the
 * other starts a list of events without running a frame between them. In both, the Hearing is
 * created before the noise and read after further frames, so the tails count too.
 */
#include "Hearing.h"
#include "enemies/framework/Enemy.h"
#include "engine/content/Copy.h"
#include "engine/sound/Sounds.h"
#include "player/Zerizazu.h"
#include "trials/Road.h"
#include "trials/Trial.h"

namespace {

class CrowdTest : public LevelTrial {};

// Ten blows that land in one frame are heard as two.
TEST_F(CrowdTest, IsNotDeafeningWhenOneStrokeHitsAll) {
  Enter("D01Z02S01");
  Fighter fighter;
  BeginInRoom(fighter);
  const glm::vec2 place = Core::Logic->Zerizazu->Position();
  for (const int count : {1, 10}) {
    engine::Ref<Enemy> first;
    for (int i = 0; i < count; ++i) {
      engine::Object& nun = engine::Copy(*engine::Assets::Template("Enemies/Nun"), {place.x + 1.5f, place.y, 0});
      // Each pass overwrites the Ref, so the Fighter goes for the last copy; the others stand at
      // the very same point.
      first = nun.GetBelow<Enemy>(engine::Search::All);
    }
    const Hearing hearing;
    for (int frame = 0; frame < 600 && first && !first->Dead(); ++frame) fighter.Fight(*first);
    fighter.Wait();
    fighter.RunFrames(90);
    std::printf("%d nuns: peak %.1f dBFS, %.1f LUFS\n", count, hearing.Peak(), hearing.Loudness());
    EXPECT_LT(hearing.Peak(), Hearing::kCeiling) << hearing.TooLoud();
  }
}

// A stroke into a guarded crowd, while others strike back.
TEST_F(CrowdTest, IsNotDeafeningWhenAllSoundDifferently) {
  Enter("D01Z02S01");
  Fighter fighter;
  BeginInRoom(fighter);
  const Hearing hearing;
  // Eleven events, each started twice, make 22 starts before the next frame runs.
  for (const char* sound : {"Zerizazu/Attack/StrikeFlesh", "Zerizazu/Attack/StrikeHeavy", "Zerizazu/Attack/StrikeIron",
                            "Zerizazu/Attack/HitFlesh", "Zerizazu/Attack/HitStone", "Zerizazu/Damage/Hurt",
                            "Zerizazu/Damage/ZerizazuSimpleEnemyDamage", "Enemies/Slam", "Enemies/ShieldMaiden/Shield",
                            "Enemies/Thrower/Clap", "Enemies/Fool/Death"})
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(engine::Sounds::PlayOneShot("event:/SFX/" + std::string(sound)));
  fighter.RunFrames(60);
  std::printf("All at once: peak %.1f dBFS\n", hearing.Peak());
  EXPECT_LT(hearing.Peak(), Hearing::kCeiling);
}

}  // namespace
