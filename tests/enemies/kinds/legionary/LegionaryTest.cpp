/*
 * Plays duels against one spawned legionary and checks when he can be hurt, what his blows cost
 * and how he picks them. MeetOneWho gives one attack all the weight, so each scene knows which
 * blow is coming. RunInto then brings the fight to a moment of an animator state, and Strike or a
 * parry tries him there, so the times in the scenes depend on his clips.
 */
#include "enemies/DuelTest.h"
#include "enemies/kinds/legionary/LegionaryBehaviour.h"
#include "entities/motion/MotionLerper.h"

namespace {

class LegionaryTest : public DuelTest {
 protected:
  void MeetOneWho(bool spins, float x) {
    Meet("Legionary", 8);
    // The bool becomes a weight of 1 or 0: with spins false, the light blow gets 1 and the spin 0.
    Soldier().Behaviour->LightMeleeAttackWeight = !spins;
    Soldier().Behaviour->SpinMeleeAttackWeight = spins;
    enemy->SetPosition(Here({x, 0}));
  }
  Legionary& Soldier() const { return static_cast<Legionary&>(*enemy); }
  // Strikes again and again for a moment; true as soon as a stroke has hurt him.
  bool Strike(int presses = 16) {
    const float life = enemy->CurrentLife();
    // Ends at the first loss of life, so one call counts for at most one hit. The player is put
    // back 1.9 units to his left before each press, since either of them may have moved.
    for (int press = 0; press < presses && enemy->CurrentLife() == life; ++press) {
      Player().Teleport(enemy->Position() - glm::vec3(1.9f, 0, 0));
      Press(InputActions::Attack);
    }
    // Gives the last stroke time to land before life is compared.
    RunFrames(12);
    return enemy->CurrentLife() < life;
  }
  static float Lost() { return Player().Stats.Life.CurrentMax() - Player().CurrentLife(); }
};

TEST_F(LegionaryTest, HisShieldHoldsUntilHisBlowAndTheFourthHitCallsLightning) {
  MeetOneWho(false, 2.9f);
  ASSERT_TRUE(RunInto("LightAttack", 0));
  EXPECT_FALSE(Strike(3));
  Player().Teleport(Here({-4, 0}));
  ASSERT_TRUE(RunInto("LightAttack", 0.8f));
  for (int hit = 0; hit < 4; ++hit) {
    EXPECT_TRUE(Strike()) << hit;
    // Hits 0, 1 and 2 make him flinch; hit 3, the fourth, must show Summon instead.
    EXPECT_TRUE(Shows(hit < 3 ? engine::AnimatorId("Hurt") : "Summon")) << hit;
  }
  EXPECT_FALSE(Strike());
  ASSERT_TRUE(RunUntil([&] { return !Shows("Summon"); }));
  EXPECT_EQ(Lost(), 26);
  EXPECT_TRUE(Soldier().CanTakeDamage && Soldier().Behaviour->CanTakeHits());
}

TEST_F(LegionaryTest, AParryEarnsOneHit) {
  MeetOneWho(false, 2.9f);
  ASSERT_TRUE(RunInto("LightAttack", 0.5f));
  Press(InputActions::Parry);
  ASSERT_TRUE(RunInto("Parry", 0.05f));
  EXPECT_FALSE(Soldier().LightAttack->DealsDamage());
  ASSERT_TRUE(RunUntil(
      [&] {
        Press(InputActions::Attack);
        return Shows("Hurt");
      },
      0.5f));
  EXPECT_FALSE(Soldier().CanTakeDamage);
  EXPECT_EQ(Lost(), 0);
  EXPECT_TRUE(RunUntil([&] { return Soldier().CanTakeDamage; }, 1));
}

TEST_F(LegionaryTest, HisSpinHurtsUnlessAGuardCutsItsSlideShort) {
  for (const bool guards : {false, true}) {
    MeetOneWho(true, 2.9f);
    ASSERT_TRUE(RunInto("SpinAttack", 0.8f));
    if (guards) Press(InputActions::Parry);
    ASSERT_TRUE(RunInto("SpinAttack", 1.3f));
    // The unguarded round comes first and costs 18, so the second can expect 0 only because
    // meeting him anew starts from full life.
    EXPECT_EQ(Lost(), guards ? 0 : 18);
    EXPECT_EQ(Soldier().MotionLerper->distanceToMove, guards ? 1 : 4.5f);
  }
}

// Who comes running halts for a frame before he can strike.
TEST_F(LegionaryTest, StrikesAsHeHasChosenLast) {
  MeetOneWho(false, 6);
  ASSERT_TRUE(RunInto("Run", 0) && RunInto("Idle", 0));
  // He has already run up with the light blow as his choice; the swap turns weights 1 and 0 into 0
  // and 1, so the spin proves that the weights count up to the moment he strikes.
  std::swap(Soldier().Behaviour->LightMeleeAttackWeight, Soldier().Behaviour->SpinMeleeAttackWeight);
  ASSERT_TRUE(RunUntil([&] { return enemy->IsAttacking; }));
  EXPECT_TRUE(Shows("SpinAttack"));
}

TEST_F(LegionaryTest, StandsAtALedgeAndPatrolsAgainWhenHeHasLostThePlayer) {
  MeetOneWho(false, 14);
  enemy->SetOrientation(EntityOrientation::Right);
  // The player is set in place before each of 240 frames, so he cannot fall: half a second at 20,
  // then at 24, beyond where the legionary must halt.
  for (int frame = 0; frame < 4 * 60; ++frame, RunFrames(1)) Player().Teleport(Here({frame < 30 ? 20.f : 24.f, 0.5f}));
  EXPECT_NEAR(enemy->Position().x - Here().x, 19.5f, 0.5f);
  EXPECT_TRUE(Shows("Idle"));
  Player().Teleport(Here({-19, 0}));
  // Together with the next check this puts the return to patrol between 4.8 and 5.3 seconds after
  // the player has gone.
  EXPECT_FALSE(RunUntil([&] { return Shows("Walk"); }, 4.8f));
  EXPECT_TRUE(RunUntil([&] { return Shows("Walk"); }, 0.5f));
}

}  // namespace
