/*
 * Sets a ViciousDasher and the player at measured distances and watches, frame by frame, when his
 * MotionLerper moves him (a lunge) and when IsAttacking holds. Meet has to come first in a test,
 * as it places both and fills the dasher field that the checks read. The cases lead from the lunge
 * to the strikes, to the stop before an edge and to what follows a parry, with and without damage
 * after it.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/kinds/viciousdasher/ViciousDasher.h"
#include "entities/motion/MotionLerper.h"
#include "player/Zerizazu.h"

namespace {

// He stands to the right of the player, looking at him.
class ViciousDasherTest : public GameTest {
 protected:
  void Meet(float x) {
    Player().Teleport(Here());
    dasher = &Spawn<ViciousDasher>("Enemies/ViciousDasher", {x, 0});
    dasher->SetOrientation(EntityOrientation::Left, true, true);
    mind = dasher->Get<ViciousDasherBehaviour>();
    dasher->Stats.Life.Build(60, 0, 60);
    dasher->Stats.Strength.Build(5, 0);
  }
  ~ViciousDasherTest() override {
    if (dasher) dasher->Host().Destroy();
    RunFrames(1);
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  bool Lunges() const { return dasher->MotionLerper->IsLerping(); }

  engine::Ref<ViciousDasher> dasher;
  engine::Ref<ViciousDasherBehaviour> mind;
};

TEST_F(ViciousDasherTest, LungesToTheSideOfThePlayerAndStrikesForThreeSeconds) {
  Meet(5);
  ASSERT_TRUE(RunUntil([&] { return Lunges(); }, 1));
  // Damage taken during a lunge is lost: 60 life less 20 is still 60.
  dasher->Damage({.DamageAmount = 20});
  EXPECT_EQ(dasher->CurrentLife(), 60);
  ASSERT_TRUE(RunUntil([&] { return !Lunges(); }, 1));
  EXPECT_LE(dasher->Position().x - Player().Position().x, 2);
  const float life = Player().CurrentLife();
  EXPECT_TRUE(dasher->IsAttacking);
  float strikes = 0;
  // A sixtieth is added per poll, so strikes counts seconds; an attack without end would stop at
  // the limit near 5 and fail the check below.
  RunUntil([&] { return strikes += 1 / 60.f, !dasher->IsAttacking; }, 5);
  EXPECT_NEAR(strikes, 3, 0.5f);  // the game holds its breath when the player is hit
  EXPECT_LT(Player().CurrentLife(), life);
}

TEST_F(ViciousDasherTest, NeverLungesOverAnEdge) {
  Meet(-17);
  Player().Teleport(Here({-24, 0.5f}));
  float farthest = 0;
  for (int frame = 0; frame < 120; ++frame, RunFrames(1)) {
    // Put back every frame so that the bait stays beyond the edge, 5 units from where the dasher
    // starts.
    Player().Teleport(Here({-22, 0.5f}));
    farthest = std::min(farthest, dasher->Position().x - Here().x);
  }
  EXPECT_GT(farthest, -20);
  EXPECT_NEAR(dasher->Position().y, Here().y, 0.01f);
  Player().Teleport(Here());
}

TEST_F(ViciousDasherTest, RestsAfterAParry) {
  Meet(1.5f);
  ASSERT_TRUE(RunUntil([&] { return dasher->IsAttacking; }, 2));
  dasher->Parry();
  RunSeconds(1.5f);
  EXPECT_TRUE(dasher->Animator->IsName("Parry"));
  // After this blow no attack may start for 0.9 seconds, yet one must within the 2 after that.
  dasher->Damage({.DamageAmount = 1});
  EXPECT_FALSE(RunUntil([&] { return dasher->IsAttacking || Lunges(); }, 0.9f));
  EXPECT_TRUE(RunUntil([&] { return dasher->IsAttacking || Lunges(); }, 2));
}

TEST_F(ViciousDasherTest, FightsOnIfNobodyUsesTheParry) {
  Meet(1.5f);
  ASSERT_TRUE(RunUntil([&] { return dasher->IsAttacking; }, 2));
  dasher->Parry();
  EXPECT_TRUE(RunUntil([&] { return dasher->IsAttacking; }, 5));
}

}  // namespace
