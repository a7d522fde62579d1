/*
 * Follows the fight in D02Z01S08 from its opening to the reward and checks phases, rosary
 * patterns, damage by distance and what remains after death. Most tests go through Launch, which
 * ends the boss's own choice of attacks and starts a single one, and then look at wounds, patterns
 * or life. The random numbers are seeded before the room is entered.
 */
#include "bosses/RoomFight.h"
#include "bosses/kinds/zadudidev/ZadudIdev.h"
#include "bosses/kinds/zadudidev/ZadudIdevBehaviour.h"
#include "bosses/kinds/zadudidev/ZadudIdevHandBehaviour.h"
#include "bosses/kinds/zadudidev/ZadudIdevRosaryBead.h"
#include "engine/math/Random.h"
#include "inventory/InventoryManager.h"
#include "player/ZerizazuDamageArea.h"
#include "projectiles/AcceleratedProjectile.h"

namespace ZadudIdevTests {
using enum ZADUDIDEV_ATTACKS;
using Face = ZadudIdevBehaviour::FaceState;
using Names = std::vector<std::string>;

class ZadudIdevTest : public RoomFight {
 protected:
  void SetUp() override {
    engine::Random::Seed(1);
    WalkInto("D02Z01S08");
  }
  ZadudIdevBehaviour& Brain() const { return *boss->Get<ZadudIdevBehaviour>(); }
  ZadudIdevRosaryManager& Rosary() const { return *Brain().firstHand->rosary; }
  bool IsFree() {
    return fighter.RunUntil([&] { return Brain().CanExecuteNewAction(); });
  }
  // From here on the test chooses the attacks.
  void Launch(ZADUDIDEV_ATTACKS attack) {
    Brain().StopBehaviour();
    ASSERT_TRUE(IsFree());
    // Three counted attacks make him move away, so the count starts over for each launch. Wounds
    // are cleared only now, after the last attack has ended.
    Brain().HandAttackCounter = 0;
    wounds.clear();
    Brain().LaunchAction(attack);
  }
  // StandAt counts from the boss, not from the hand. With the hand at 12, the boss at 10 and a
  // distance of -5 it gets -3.
  void StandBesideHand(float away) { StandAt(Brain().firstHand->Position().x + away - boss->Position().x); }
  void Scratch() {
    boss->Damage(Hit{.AttackingEntity = &Player().Host(), .DamageAmount = 1});
    fighter.RunFrames(2);
  }
};

TEST_F(ZadudIdevTest, OpensWithTheTripleBeamAndMovesAfterThreeCountedAttacks) {
  Names attacks;
  Brain().OnAttackStarts.Add(&fighter, [&attacks](std::string_view name) { attacks.emplace_back(name); });
  const glm::vec3 centre = boss->Position();
  ASSERT_TRUE(fighter.RunUntil([&] { return Brain().CurrentFace() == Face::stEyes; }, 40));
  ASSERT_EQ(attacks.size(), 4u);
  EXPECT_EQ(attacks[0], "TRIPLEBEAM");
  EXPECT_EQ(attacks[1], "ROSARY_INVERTED_CIRCLE");
  EXPECT_NE(attacks[2], attacks[3]);
  EXPECT_FALSE(boss->EntityDamageArea->DamageAreaCollider()->Enabled());
  ASSERT_TRUE(IsFree());
  // He may go to either side, so only the distance counts.
  EXPECT_NEAR(std::abs(boss->Position().x - centre.x), 6.5f, 0.01f);
  EXPECT_NEAR(boss->Position().y, centre.y, 0.01f);
  EXPECT_GT(Brain().firstHand->Position().y, Manager().Position().y + 4);
  EXPECT_TRUE(boss->EntityDamageArea->DamageAreaCollider()->Enabled());
}

TEST_F(ZadudIdevTest, TakesOnePhaseAtAHitAndThenFightsWithBothHands) {
  // This is low enough for both phases at once, yet each hit may bring only one.
  LeaveLife(0.4f);
  Scratch();
  EXPECT_EQ(Brain().CurrentPhase(), 1);
  Scratch();
  EXPECT_EQ(Brain().CurrentPhase(), 2);
  ASSERT_TRUE(fighter.RunUntil([&] { return Brain().useBothHands; }, 30));

  Launch(ROSARY_CROSS);
  fighter.RunFrames(80);
  EXPECT_EQ(Rosary().CurrentPattern(), "CROSS");
  EXPECT_EQ(Brain().secondHand->rosary->CurrentPattern(), "CIRCLE");
  // The second hand finishes first; the turn has to last until the first one is done as well.
  ASSERT_TRUE(fighter.RunUntil([&] { return Brain().secondHand->rosary->CurrentPattern() == "EMPTY"; }));
  fighter.RunFrames(15);
  EXPECT_FALSE(Brain().CanExecuteNewAction()) << "the second hand has ended the turn";
  EXPECT_TRUE(IsFree());
}

TEST_F(ZadudIdevTest, EachWeaponDealsItsColumnAndTheBeamsLeaveASafePlace) {
  const struct {
    ZADUDIDEV_ATTACKS attack;
    float away, damage;  // from the hand, towards the middle of the arena
  } cases[] = {{ROSARY_CROSS, 0, 0}, {ROSARY_SWEEP, 1, 18}, {ROSARY_SWEEP, 10, 0}, {HOMING_LASER, 5, 18},
               {HOMING_LASER, 0, 0}, {HOMING_BALLS, 5, 14}, {ROSARY_CIRCLE, 3, 10}};
  for (const auto& [attack, away, damage] : cases) {
    SCOPED_TRACE(std::string(engine::NameOf(attack)) + " at " + std::to_string(away));
    Launch(attack);
    fighter.RunFrames(62);
    StandBesideHand(-away);
    ASSERT_TRUE(IsFree());
    // Gives shots that are still in flight the time to land.
    fighter.RunFrames(240);
    EXPECT_EQ(wounds.empty() ? 0 : wounds.front(), damage);
    EXPECT_LT(wounds.size(), 7u) << "he is given no time to get away";
  }
}

TEST_F(ZadudIdevTest, ASwordStrokeSendsABallIntoTheFace) {
  StandAt(-3);
  Launch(HOMING_BALLS);
  const float life = boss->CurrentLife();
  // Waits until the ball is near enough for the sword, since a stroke made earlier would meet
  // nothing.
  ASSERT_TRUE(fighter.RunUntil([&] {
    const auto* ball = engine::Scene::FindAny<AcceleratedProjectile>();
    return ball && std::abs(ball->Position().x - Player().Position().x) < 3;
  }));
  Press(InputActions::Attack);
  ASSERT_TRUE(fighter.RunUntil([&] { return boss->CurrentLife() < life; }, 2));
  EXPECT_EQ(life - boss->CurrentLife(), std::nearbyint(4 * Player().Stats.Strength.Final()));
}

TEST_F(ZadudIdevTest, APatternThatComesEarlyEasesFromTheLastFinishedOne) {
  Brain().StopBehaviour();
  // Read before any pattern is set, as it is the speed of the last finished one. INVERTED_CIRCLE
  // is cut off after 70 frames, so the next pattern must start from here and not from its negative
  // speed.
  const float idle = Rosary().speed;
  Rosary().SetPatternFromDatabase("INVERTED_CIRCLE");
  fighter.RunFrames(70);
  EXPECT_LT(Rosary().speed, 0);
  EXPECT_GT(Count<StraightProjectile>(), 0);
  Rosary().SetPatternFromDatabase("unknown");
  fighter.RunFrames(1);
  EXPECT_NEAR(Rosary().speed, idle, 0.001f);
  fighter.RunFrames(600);
  EXPECT_EQ(Count<StraightProjectile>(), 0) << "a turret was left on";
  EXPECT_NE(Rosary().CurrentPattern(), "EMPTY") << "a pattern without a time never ends";
}

TEST_F(ZadudIdevTest, DiesAmidItsBeamsAndLeavesThePlayerMortalAndRewarded) {
  Launch(ROSARY_SWEEP);
  fighter.RunFrames(200);
  // So little is left that the one point of damage from Scratch kills him.
  LeaveLife(0.001f);
  Scratch();
  EXPECT_TRUE(Player().Status.Invulnerable);
  // Only two frames have passed, so the beads must vanish with his death and not at the end of the
  // scene.
  EXPECT_EQ(Count<ZadudIdevRosaryBead>(), 0);
  ASSERT_TRUE(fighter.RunUntil([&] { return !boss && Reached("peace"); }, 60));
  EXPECT_TRUE(!Player().Status.Invulnerable && Player().DamageArea->Enabled());
  EXPECT_TRUE(Core::InventoryManager->IsQuestItemOwned("QI102"));
}
}  // namespace ZadudIdevTests
