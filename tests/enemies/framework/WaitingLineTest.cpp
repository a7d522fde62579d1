/*
 * Puts two enemies of a kind almost on one spot of a ledge, with the player out of reach below.
 * They must stay apart and on the ledge while they wait, and both must come once he is up there
 * with them.
 */
#include "enemies/DuelTest.h"

namespace {

class WaitingLineTest : public DuelTest {
 protected:
  static constexpr float kTop = 2.2f, kEdge = 10;
  static inline const bool ledge =
      AddLevel("D98Z01S07", R"({"ledge": {"like": "level/ground", "at": [0.5, 2.2], "size": [9.5, 2.2]}})");

  ~WaitingLineTest() override {
    // Undone here because a failed ASSERT leaves the test early.
    Player().Status.Unattacable = false;
    Enter(kFirstLevel);
  }
};

TEST_F(WaitingLineTest, TwoWhoCannotReachThePlayerStandApartAndBothComeOnceTheyCan) {
  constexpr float kFiguresApart = 0.75f, kFrontOfHim = 2.6f;
  Enter("D98Z01S07");
  for (const char* kind : {"Acolyte", "Flagellant", "CrossCrawler", "Nun", "Fool", "GoldenCorpse"}) {
    SCOPED_TRACE(kind);
    Player().Status.Unattacable = true;
    Player().Teleport(Here({kEdge + 4.9f, 0}));
    const engine::Ref<Enemy> first = &Spawn<Enemy>(std::string("Enemies/") + kind, {8.5f, kTop});
    const engine::Ref<Enemy> second = &Spawn<Enemy>(std::string("Enemies/") + kind, {8.55f, kTop});
    RunFrames(3);
    for (Enemy* one : {first.Get(), second.Get()}) one->SetOrientation(EntityOrientation::Right, true, true);
    RunSeconds(6);
    for (int frame = 0; frame < 120; ++frame, RunFrames(1)) {
      ASSERT_GT(std::abs(first->Position().x - second->Position().x), kFiguresApart) << frame;
      // Both heights are summed: one of them falling the 2.2 units to the floor would break the
      // tolerance of 0.1.
      ASSERT_NEAR(first->Position().y + second->Position().y, 2 * Here({0, kTop}).y, 0.1f);
    }
    Player().Teleport(Here({4, kTop}));
    bool firstComes = false, secondComes = false;
    EXPECT_TRUE(RunUntil([&] {
      const auto comes = [](const Enemy& one) {
        return one.IsAttacking || std::abs(one.Position().x - Player().Position().x) < kFrontOfHim;
      };
      // Each arrival is remembered, since the two need not be in reach during the same frame.
      firstComes |= comes(*first);
      secondComes |= comes(*second);
      return firstComes && secondComes;
    }));
    first->Host().Destroy();
    second->Host().Destroy();
  }
}

}  // namespace
