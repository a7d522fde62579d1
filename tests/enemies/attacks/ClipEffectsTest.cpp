#include "enemies/DuelTest.h"
#include "engine/picture/Renderers.h"
#include "engine/picture/SpriteRenderer.h"

namespace {

class ClipEffectsTest : public DuelTest {
 protected:
  static bool IsBefore(const Enemy& one, const Enemy& other) {
    engine::Renderers::Sort();
    const auto place = [](const Enemy& enemy) {
      const auto all = engine::Renderers::All();
      return std::ranges::find(all, enemy.Host().GetBelow<engine::SpriteRenderer>(),
                               &engine::Renderers::Entry::renderer) -
             all.begin();
    };
    return place(one) > place(other);
  }
};

TEST_F(ClipEffectsTest, WhoAnnouncesABlowIsDrawnInFrontOfHisFellows) {
  Meet("Acolyte", 4);
  auto& stoker = Spawn<Enemy>("Enemies/Firethrower", {4, 0});
  RunFrames(3);
  Player().Status.Unattacable = true;
  EXPECT_TRUE(IsBefore(stoker, *enemy));
  EXPECT_TRUE(RunUntil([&] { return IsBefore(*enemy, stoker); }));
  EXPECT_TRUE(Shows("Attack"));
  EXPECT_TRUE(RunUntil([&] { return IsBefore(stoker, *enemy); }));
  EXPECT_TRUE(stoker.Animator->IsName("Charge"));
  Player().Status.Unattacable = false;
  stoker.Host().Destroy();
}

}  // namespace
