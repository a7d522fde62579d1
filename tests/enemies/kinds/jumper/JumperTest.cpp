/*
 * Watches a Jumper leap at the player from two distances, and then die. Meet puts the player at
 * the origin and gives the enemy known life and strength, and the tests measure his leap from the
 * place where he was spawned.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/kinds/jumper/Jumper.h"
#include "player/Zerizazu.h"

namespace {

class JumperTest : public GameTest {
 protected:
  void Meet(float x) {
    Player().Teleport(Here());
    jumper = &Spawn<Jumper>("Enemies/Jumper", {x, 0});
    jumper->Stats.Life.Build(40, 0, 40);
    jumper->Stats.Strength.Build(10, 0);
  }
  ~JumperTest() override {
    if (jumper) jumper->Host().Destroy();
    RunFrames(1);
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  bool Shows(engine::AnimatorId state) const { return jumper->Animator->IsName(state); }

  engine::Ref<Jumper> jumper;
};

TEST_F(JumperTest, JumpsFartherAtAFartherPlayerAndHurtsHimInTheAir) {
  const float life = Player().CurrentLife();
  struct Case {
    float from, longest, shortest;
  };
  // The accepted ranges, 5 to 9 from far off and 2 to 4.5 from nearby, do not overlap, so passing
  // both proves that the farther leap is longer.
  for (const Case& it : {Case{-7, 9, 5}, {3, 4.5f, 2}}) {
    Meet(it.from);
    ASSERT_TRUE(RunUntil([&] { return Shows("JumpAscending"); }, 1));
    ASSERT_TRUE(RunUntil([&] { return Shows("Landing"); }, 3));
    const float way = std::abs(jumper->Position().x - Here().x - it.from);
    EXPECT_GT(way, it.shortest);
    EXPECT_LT(way, it.longest);
    // Tracks his greatest height from landing until Idle, so even a short second hop is noticed.
    float highest = 0;
    ASSERT_TRUE(RunUntil(
        [&] {
          highest = std::max(highest, jumper->Position().y - Here().y);
          return Shows("Idle");
        },
        2));
    EXPECT_LT(highest, 0.1f) << "he jumps again as he lands";
    jumper->Host().Destroy();
    RunFrames(1);
  }
  EXPECT_LT(Player().CurrentLife(), life);
}

TEST_F(JumperTest, FallsAndIsGone) {
  Meet(12);
  RunFrames(2);
  // More than twice his 40 life, so one blow is enough.
  jumper->Damage({.DamageAmount = 100});
  RunFrames(2);
  EXPECT_TRUE(Shows("Death"));
  EXPECT_TRUE(RunUntil([&] { return !jumper; }, 2));
}

}  // namespace
