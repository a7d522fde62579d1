/*
 * Tries the flagellant's two attacks, his dart, his parried state, his death and his caution at a
 * pit. Chance is replaced by a fixed number, so a scene can decide which attack he takes before it
 * meets him. Most checks wait for an animator state or a state of his state machine and then
 * compare life or position.
 */
#include "enemies/PitTest.h"
#include "enemies/kinds/newflagellant/NewFlagellant.h"
#include "enemies/kinds/newflagellant/NewFlagellantBehaviour.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/motion/MotionLerper.h"

namespace {

class NewFlagellantTest : public PitTest {
 protected:
  // The replaced source is shared by the whole program, so it is taken out again before another
  // test runs.
  ~NewFlagellantTest() override { engine::Random::Replace(nullptr); }
  static void ChoosesFastAttacks(bool fast) {
    // 0.3 leads to the fast attack and 0.4 to the other, so the limit he compares with lies
    // between them. The plus signs turn both lambdas into plain function pointers, without which
    // the two branches would have no common type.
    engine::Random::Replace(fast ? +[] { return 0.3f; } : +[] { return 0.4f; });
  }
  NewFlagellant& Body() const { return static_cast<NewFlagellant&>(*enemy); }
  template <class T>
  bool Is() const {
    return enemy->StateMachine->IsInState<T>();
  }
  float Distance() const { return enemy->Position().x - Player().Position().x; }
};

TEST_F(NewFlagellantTest, EitherAttackHitsOrIsParriedAndAParryHoldsHimForTwoSeconds) {
  for (const bool fast : {false, true})
    for (const bool parries : {false, true}) {
      SCOPED_TRACE(testing::Message() << "fast " << fast << ", parries " << parries);
      ChoosesFastAttacks(fast);
      Meet("NewFlagellant", 6);
      const float life = Player().CurrentLife();
      // Each moment lies shortly before the blow: a parry pressed here meets it, and without one
      // the wound falls within the next 0.4 seconds.
      ASSERT_TRUE(fast ? RunInto("FastAttack", 0.5f) : RunInto("Attack", 0.62f));
      if (parries) Press(InputActions::Parry);
      RunSeconds(0.4f);
      EXPECT_EQ(Player().CurrentLife(), parries ? life : life - 5);
      ASSERT_EQ(Shows("Parried"), parries);
      if (!parries) continue;
      // While parried he is held in the death state although he is alive. The 0.4 seconds already
      // run and these 1.6 make the two seconds; after them he must idle and attack again.
      EXPECT_FALSE(RunUntil([&] { return !Is<NewFlagellantDeathState>(); }, 1.6f));
      EXPECT_TRUE(RunUntil([&] { return Shows("Idle"); }, 1));
      EXPECT_TRUE(RunUntil([&] { return enemy->IsAttacking; }, 3));
    }
}

TEST_F(NewFlagellantTest, AParryWhoseTimeEndsAtExactlyZeroEndsToo) {
  Meet("NewFlagellant", 15);
  // Two frame times are used up exactly by two frames, with nothing left over, which is the case
  // where "less than" and "not more than" part ways.
  Body().NewFlagellantBehaviour->maxParryTime = 2 * engine::Time::delta;
  enemy->Parry();
  RunFrames(4);
  EXPECT_TRUE(Is<NewFlagellantIdleState>());
}

TEST_F(NewFlagellantTest, DartsToOneUnitFromThePlayerUnhurtAndThenWaits) {
  ChoosesFastAttacks(true);
  Meet("NewFlagellant", 6);
  ASSERT_TRUE(RunUntil([&] { return Body().MotionLerper->IsLerping(); }));
  // 500 is more than his whole life of 200, so a single point lost here would show that the dart
  // does not shield him.
  enemy->Damage(Blow(DamageType::Normal, 500));
  EXPECT_EQ(enemy->CurrentLife(), 200);
  ASSERT_TRUE(RunUntil([&] { return !Body().MotionLerper->IsLerping(); }));
  EXPECT_NEAR(Distance(), 1, 0.1f);
  const float x = enemy->Position().x;
  RunSeconds(2.2f);
  EXPECT_NEAR(enemy->Position().x, x, 0.01f);
}

TEST_F(NewFlagellantTest, AStrokeBreaksHisAttackAndHeDiesWhereHeRan) {
  ChoosesFastAttacks(false);
  Meet("NewFlagellant", 1.7f);
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunInto("Attack", 0.1f));
  Press(InputActions::Attack);
  ASSERT_TRUE(RunInto("HURT", 0));
  // The first test sees this attack land within about a second of its start, so two seconds are
  // enough to catch a blow that was not broken off.
  RunSeconds(2);
  EXPECT_EQ(Player().CurrentLife(), life);

  Meet("NewFlagellant", 7);
  ASSERT_TRUE(RunInto("Run", 0.3f));
  enemy->Damage(Blow(DamageType::Normal, 500));
  // Taken at the deadly blow, in mid run: the body may slide at most half a unit before it is
  // gone.
  const float x = enemy->Position().x;
  ASSERT_TRUE(RunUntil([&] { return !enemy->Host().Active(); }, 3));
  EXPECT_NEAR(enemy->Position().x, x, 0.5f);
}

TEST_F(NewFlagellantTest, DoesNotChaseOverAPitAndDiesWhenHeFallsIntoIt) {
  MeetOnLedge("NewFlagellant", kEdge - 1);
  Player().Teleport(Here({kEdge + 4.5f, 0}));
  // Sight comes first, so that the missing chase below is due to the pit and not to an unseen
  // player.
  ASSERT_TRUE(RunUntil([&] { return enemy->EnemyBehaviour->CanSeeTarget(); }));
  EXPECT_FALSE(RunUntil([&] { return Is<NewFlagellantChaseState>(); }, 4));
  enemy->SetPosition(Here({kEdge + 1.5f, kTop}));
  EXPECT_TRUE(RunUntil([&] { return enemy->Status.Dead; }, 1));
}

}  // namespace
