/*
 * Follows a DrownedCorpse through his cycle of hiding, rising, running and sinking, with the
 * player standing 3 units to his left. The fixture spawns him and fixes his sleep time, and the
 * tests then follow him through two channels: the state of his behaviour and the animation on
 * show. These can change at different moments, so both are checked.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/kinds/drownedcorpse/DrownedCorpse.h"
#include "player/Zerizazu.h"

namespace {

using CorpseState = DrownedCorpseBehaviour::CorpseState;

class DrownedCorpseTest : public GameTest {
 protected:
  DrownedCorpseTest() {
    Player().Teleport(Here());
    corpse = &Spawn<DrownedCorpse>("Enemies/DrownedCorpse", {3, 0});
    mind = corpse->Get<DrownedCorpseBehaviour>();
    // Equal bounds leave no room for chance: he sleeps for 2 seconds, which is why the first test
    // can demand that no chase starts within 1.8.
    mind->minSleepTime = mind->maxSleepTime = 2;
    corpse->Stats.Strength.Build(10, 0);
    RunFrames(1);
  }
  ~DrownedCorpseTest() override {
    if (corpse) corpse->Host().Destroy();
    RunFrames(1);
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  bool Shows(engine::AnimatorId state) const { return corpse->Animator->IsName(state); }

  engine::Ref<DrownedCorpse> corpse;
  engine::Ref<DrownedCorpseBehaviour> mind;
};

TEST_F(DrownedCorpseTest, RisesRunsPastThePlayerAndSinks) {
  EXPECT_TRUE(Shows("Hidden"));
  EXPECT_TRUE(corpse->Helmet->Host().Active());
  EXPECT_FALSE(RunUntil([&] { return mind->CurrentCorpseState == CorpseState::Chase; }, 1.8f));
  ASSERT_TRUE(RunUntil([&] { return Shows("Run"); }, 2));
  EXPECT_FALSE(corpse->Helmet->Host().Active());
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunUntil([&] { return Shows("Vanish"); }, 4));
  // He began on the player's right, so a smaller x means that he ran past before he vanished.
  EXPECT_LT(corpse->Position().x, Player().Position().x);
  EXPECT_EQ(Player().CurrentLife(), life - 10);
  EXPECT_TRUE(RunUntil([&] { return Shows("Hidden"); }, 1));
}

TEST_F(DrownedCorpseTest, StaysWhereHeLiesWhenHisHelmetIsSteppedOn) {
  Player().Teleport(corpse->Position());
  // One second is well inside his sleep of 2, so he is still lying there when his place is
  // compared.
  RunSeconds(1);
  EXPECT_NEAR(corpse->Position().x, Here().x + 3, 0.01f);
}

TEST_F(DrownedCorpseTest, ABlowSendsHimBackUnharmed) {
  ASSERT_TRUE(RunUntil([&] { return Shows("Stand"); }, 4));
  const float life = corpse->CurrentLife();
  corpse->Damage({.DamageAmount = 1000});
  EXPECT_EQ(corpse->CurrentLife(), life);
  // The state is Sleep as soon as Damage returns, while the Hidden animation may take up to 1.5
  // seconds to follow.
  EXPECT_EQ(mind->CurrentCorpseState, CorpseState::Sleep);
  EXPECT_TRUE(RunUntil([&] { return Shows("Hidden"); }, 1.5f));
}

}  // namespace
