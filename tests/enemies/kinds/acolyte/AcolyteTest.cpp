/*
 * Follows the Acolyte through his fight: the run, the lunge, the daze after a parry, the
 * overthrow, and his behaviour at walls, pits and ledges. Most checks compare his place with the
 * player's before and after a clip, so the moment at which a position is stored matters.
 */
#include "enemies/PitTest.h"
#include "engine/trees/BehaviourTree.h"
#include "world/terrain/CliffLede.h"

namespace {

class AcolyteTest : public PitTest {
 protected:
  // Signed: positive while he is to the right of the player, negative to the left.
  float Distance() const { return enemy->Position().x - Player().Position().x; }
};

TEST_F(AcolyteTest, LungesFromAfarStrikesOnceAndCannotBeHurtMeanwhile) {
  Meet("Acolyte", 7);
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunUntil([&] { return Shows("Running"); }));
  ASSERT_TRUE(RunInto("Attack", 0.3f));
  // The lunge is measured from here, 0.3 s into the attack. He starts about 5 units off, covers
  // 2.25 and takes 5 life once. The blow of 20 in between leaves his 200 untouched.
  const float from = enemy->Position().x;
  EXPECT_NEAR(Distance(), 5, 0.15f);
  enemy->Damage(Blow(DamageType::Normal, 20));
  EXPECT_EQ(enemy->CurrentLife(), 200);
  ASSERT_TRUE(RunUntil([&] { return !Shows("Attack"); }));
  EXPECT_NEAR(from - enemy->Position().x, 2.25f, 0.1f);
  EXPECT_EQ(Player().CurrentLife(), life - 5);

  const float x = enemy->Position().x;
  enemy->Damage({.DamageType = DamageType::Heavy, .DamageAmount = 20});  // by nobody: no push
  RunSeconds(0.5f);
  EXPECT_EQ(enemy->CurrentLife(), 180);
  EXPECT_NEAR(enemy->Position().x, x, 0.05f);
}

TEST_F(AcolyteTest, RunsAlsoIfHeBleedsWhileHisTreeBegins) {
  Meet("Acolyte", 7);
  enemy->Host().Child("blood")->Child("splash")->SetActive(true);  // as a wound does
  auto& tree = *enemy->Get<engine::BehaviourTree>();
  // The tree is stopped and CHASING cleared until the run has ended, so that a run seen afterwards
  // can only come from the restarted tree, with the splash already active.
  tree.Stop();
  enemy->Animator->Set("CHASING", false);
  ASSERT_TRUE(RunUntil([&] { return !Shows("Running"); }, 1));
  tree.StartTree();
  EXPECT_TRUE(RunUntil([&] { return Shows("Running"); }, 1));
}

TEST_F(AcolyteTest, AParryDazesHimUntilAHitThrowsHimDown) {
  Meet("Acolyte", 4);
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunInto("Attack", 0.6f));
  Press(InputActions::Parry);
  ASSERT_TRUE(RunUntil([&] { return Shows("ParryReaction"); }, 1));
  CounterLate();
  ASSERT_TRUE(RunUntil([&] { return enemy->CurrentLife() < 200; }, 3)) << "the counter misses at " << Distance();
  EXPECT_EQ(Player().CurrentLife(), life);
  ASSERT_TRUE(RunInto("Overthrow", 0.6f));
  EXPECT_GT(Distance(), 3);
  // While he lies thrown down he is off the Enemy layer, and he must be back on it when he next
  // attacks.
  EXPECT_EQ(enemy->Host().Layer(), engine::Layers::Find("Default"));
  EXPECT_EQ(enemy->Animator->speed, 1);
  ASSERT_TRUE(RunInto("Attack", 0));
  EXPECT_EQ(enemy->Host().Layer(), engine::Layers::Find("Enemy"));
}

TEST_F(AcolyteTest, BacksOffFromAPlayerWhomHeHasPinnedToAWall) {
  Enter("D98Z01S02");
  Meet("Acolyte", -3);
  ASSERT_TRUE(RunInto("Attack", 0.6f));
  ASSERT_TRUE(RunUntil([&] { return !Shows("Attack"); }));
  EXPECT_LT(Distance(), -3);
  const float life = Player().CurrentLife();
  EXPECT_TRUE(RunUntil([&] { return Player().CurrentLife() < life; }, 8)) << "he thrusts at the air from now on";
}

TEST_F(AcolyteTest, StepsOutOfAPlayerWhoRunsIntoHim) {
  for (const char* kind : {"Acolyte", "Flagellant"}) {
    Meet(kind, 6);
    // With his mind paused and his movement stopped, a change of distance from 0.2 to over 0.8 is
    // not his own walking.
    enemy->EnemyBehaviour->PauseBehaviour();
    enemy->EnemyBehaviour->StopMovement();
    enemy->DamageByContact = false;
    Player().Teleport(enemy->Position() - glm::vec3(0.2f, 0, 0));
    RunSeconds(1);
    EXPECT_GT(Distance(), 0.8f) << kind;
  }
}

TEST_F(AcolyteTest, TurnsAtAPitAndDiesWhenHeIsPushedIntoIt) {
  MeetOnLedge("Acolyte", kEdge - 3);
  enemy->SetOrientation(EntityOrientation::Right);
  ASSERT_TRUE(RunUntil([&] { return enemy->Status.Orientation == EntityOrientation::Left; }));
  EXPECT_NEAR(enemy->Position().x - Here().x, kEdge - 0.75f, 0.1f);
  enemy->Damage(Blow(DamageType::Heavy));
  EXPECT_TRUE(RunUntil([&] { return enemy->Status.Dead; }, 2));
  // The Ref turns empty once he is destroyed, so this waits for the body to go, not just for his
  // death.
  EXPECT_TRUE(RunUntil([&] { return !enemy; }, 3));
}

TEST_F(AcolyteTest, KilledAtALedgeHeStaysHangingOverIt) {
  MeetOnLedge("Acolyte", kEdge - 0.5f);
  engine::Object& ledge = Spawn<CliffLede>("level/ledge-right", {kEdge, kTop}).Host();
  enemy->SetOrientation(EntityOrientation::Right);
  // The kill has to wait until he is known to be on the ledge, as he is to die with the DeathEdge
  // clip. He then stays in its stopped animation and is still there 2 seconds later.
  ASSERT_TRUE(RunUntil([&] { return enemy->Status.IsOnCliffLede; }, 1));
  enemy->Kill();
  EXPECT_TRUE(RunUntil([&] { return Shows("DeathEdge") && enemy->Animator->speed == 0; }, 3));
  RunSeconds(2);
  EXPECT_TRUE(enemy);
  ledge.Destroy();
}

}  // namespace
