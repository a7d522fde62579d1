/*
 * Checks the WheelCarrier's approach, the rhythm of his swings, his parry and his stop at the edge
 * of the ground. Meet puts the player at Here() and him x units to the right, with a strength of
 * 30; the tests then poll his animation, IsAttacking and position. Parried, he stays dizzy until
 * damage reaches him.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/kinds/wheelcarrier/WheelCarrier.h"
#include "engine/sound/Sounds.h"
#include "player/Zerizazu.h"

namespace {

// He stands to the right of the player, looking away.
class WheelCarrierTest : public GameTest {
 protected:
  void Meet(float x) {
    Player().Teleport(Here());
    carrier = &Spawn<WheelCarrier>("Enemies/WheelCarrier", {x, 0});
    carrier->Stats.Strength.Build(30, 0);
    RunFrames(1);
  }
  ~WheelCarrierTest() override {
    if (carrier) carrier->Host().Destroy();
    RunFrames(1);
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  bool Shows(engine::AnimatorId state) const { return carrier->Animator->IsName(state); }
  float Distance() const { return carrier->Position().x - Player().Position().x; }

  engine::Ref<WheelCarrier> carrier;
};

TEST_F(WheelCarrierTest, WalksUpAndSwingsEveryTwoSeconds) {
  Meet(4);
  ASSERT_TRUE(RunUntil([&] { return Shows("Walk"); }, 0.2f));
  EXPECT_TRUE(carrier->SpriteRenderer->flipX);
  ASSERT_TRUE(RunUntil([&] { return Shows("Idle"); }, 4));
  EXPECT_NEAR(Distance(), 2, 0.05f);

  float waited = 0;
  const float life = Player().CurrentLife();
  for (int swing = 0; swing < 2; ++swing, waited = 0) {
    // A poll adds a sixtieth of a second; waited starts at 0 for both swings, the second counted
    // from the end of the first.
    EXPECT_TRUE(RunUntil([&] { return waited += 1 / 60.f, carrier->IsAttacking; }, 3));
    EXPECT_NEAR(waited, 2, 0.1f) << swing;
    EXPECT_TRUE(RunUntil([&] { return !carrier->IsAttacking; }, 3));
    Player().Teleport(Here());  // his blow throws it away
  }
  // A single blow at strength 30 is enough for this, so one of the two may miss.
  EXPECT_LE(Player().CurrentLife(), life - 30);
}

TEST_F(WheelCarrierTest, IsDizzyAfterAParryUntilItHurts) {
  Meet(1.5f);
  ASSERT_TRUE(RunUntil([&] { return carrier->IsAttacking; }, 3));
  carrier->Parry();
  RunSeconds(0.5f);
  EXPECT_TRUE(Shows("Parry"));
  EXPECT_FALSE(carrier->IsAttacking);
  carrier->Damage({.DamageAmount = 1});
  RunFrames(2);
  EXPECT_TRUE(Shows("Idle"));
}

TEST_F(WheelCarrierTest, StaysOnHisLedge) {
  Meet(17);
  Player().Teleport(Here({22, 3}));
  float farthest = 0;
  for (int frame = 0; frame < 240; ++frame, RunFrames(1)) {
    // Held there for 240 frames, 4 seconds, which leaves him time to walk the 2.5 units from 17 to
    // 19.5.
    Player().Teleport(Here({22, 0.5f}));  // beyond the edge
    farthest = std::max(farthest, carrier->Position().x - Here().x);
  }
  EXPECT_NEAR(farthest, 19.5f, 0.4f);
  Player().Teleport(Here({14, 0}));
  EXPECT_TRUE(RunUntil([&] { return carrier->Position().x < Here().x + 19; }, 2));
}

}  // namespace
