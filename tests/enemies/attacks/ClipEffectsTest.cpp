/*
 * Checks who is drawn over whom while enemies announce their attacks. The helpers reduce two
 * enemies to their sprite renderers and compare the places of both in the sorted list of
 * renderers; the tests then run frames until that order changes, or look whether it holds.
 */
#include "enemies/DuelTest.h"
#include "engine/picture/Particles.h"
#include "engine/picture/Renderers.h"
#include "engine/picture/SpriteRenderer.h"

namespace {

class ClipEffectsTest : public DuelTest {
 protected:
  static bool IsBefore(const engine::Renderer& one, const engine::Renderer& other) {
    // The places are read in the order that Sort leaves, so it has to come first. A later place
    // counts as in front: place 5 is before place 3.
    engine::Renderers::Sort();
    const auto place = [](const engine::Renderer& renderer) {
      const auto all = engine::Renderers::All();
      return std::ranges::find(all, &renderer, &engine::Renderers::Entry::renderer) - all.begin();
    };
    return place(one) > place(other);
  }
  static bool IsBefore(const Enemy& one, const Enemy& other) {
    return IsBefore(one.Host().NeedBelow<engine::SpriteRenderer>(), other.Host().NeedBelow<engine::SpriteRenderer>());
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

TEST_F(ClipEffectsTest, TheSparksOfHisAngerStayInFrontOfWhoAnnouncesABlow) {
  Meet("Runner", 6);
  const auto& anger = enemy->Host().NeedBelow<engine::Particles>();
  ASSERT_TRUE(RunUntil([&] { return Shows("Charge"); }));
  RunFrames(2);
  EXPECT_TRUE(IsBefore(anger, enemy->Host().NeedBelow<engine::SpriteRenderer>()));
}

}  // namespace
