#include "enemies/framework/Enemy.h"
#include "engine/content/Copy.h"
#include "player/Zerizazu.h"
#include "trials/Hearing.h"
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
      first = nun.GetBelow<Enemy>(engine::Search::All);
    }
    const Hearing hearing;
    for (int frame = 0; frame < 600 && first && !first->Dead(); ++frame) fighter.Fight(*first);
    fighter.Wait();
    fighter.RunFrames(90);
    std::printf("%d nuns: peak %.1f dBFS, %.1f LUFS\n", count, hearing.Peak(), hearing.Loudness());
    EXPECT_LT(hearing.Peak(), Hearing::kCeiling);
  }
}

}  // namespace
