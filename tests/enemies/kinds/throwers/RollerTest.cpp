/*
 * Checks two enemies who shoot and roll: how their shots are sent back, when a roll begins and
 * ends, and how they take blows, stuns, edges and spikes. The tests bring about a situation by
 * moving the player, wait for an animator state or for a projectile in the scene, and compare
 * places and life. Where only the roll or the escape is to be measured, the projectiles in flight
 * are removed first.
 */
#include "ThrowerTest.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "enemies/kinds/roller/AxeRoller.h"
#include "enemies/kinds/roller/Roller.h"
#include "engine/math/Motion.h"

class RollerTest : public ThrowerTest {};

TEST_F(RollerTest, RollersNailIsSentBackByTheSword) {
  Meet("Roller", 7);
  // The key has to be pressed when the nail is within 2.8 units, so that the sword meets it on its
  // way.
  ASSERT_TRUE(RunUntil([] {
    return std::ranges::any_of(InFlight<ProjectileWeapon>(),
                               [](auto* nail) { return nail->Position().x < Here().x + 2.8f; });
  }));
  Press(InputActions::Attack);
  RunSeconds(1);
  EXPECT_EQ(LostLife(), 0);
  EXPECT_EQ(enemy->CurrentLife(), 190);
}

TEST_F(RollerTest, RollerShootsAtWhoStaysNearBeforeHeEscapes) {
  Meet("Roller", 6);
  RunSeconds(0.3f);
  for (int shot = 1; shot <= 2; ++shot) {
    // Puts the player 2.5 units before him at each check, but not while he rolls away untouchable,
    // as he could then never gain distance.
    const auto staysNear = [&](const std::function<bool()>& holds) {
      return RunUntil(
          [&] {
            if (CanBeHit()) Player().Teleport({enemy->Position().x - 2.5f, Here().y});
            return holds();
          },
          8);
    };
    ASSERT_TRUE(staysNear([] { return !InFlight<ProjectileWeapon>().empty(); })) << "shot " << shot;
    // The nail is taken away so that it can't strike the player and disturb the wait for the
    // escape.
    for (ProjectileWeapon* nail : InFlight<ProjectileWeapon>()) nail->ForceDestroy();
    EXPECT_TRUE(staysNear([&] { return !CanBeHit(); })) << "he stays";
    ASSERT_TRUE(RunUntil([&] { return CanBeHit(); }, 6));
  }
}

TEST_F(RollerTest, RollerEscapesUntouchablyOnlyAtAShotAndNeverStopsInATunnel) {
  Meet("Roller", 6);
  RunSeconds(0.3f);
  Player().Teleport(Here({4, 0}));
  // Two units away is close enough to flee from, but he waits until his next shot is due.
  RunSeconds(1.2f);
  EXPECT_TRUE(Shows("Idle")) << "his shot clock is running";
  const engine::Ref<engine::Object> roof = &Spawn<engine::BoxCollider>("level/ground", {-8, 2.25f}).Host();
  roof->Get<engine::BoxCollider>()->SetSize({44, 1});
  // The box has its middle at 6, so it reaches from -16 to 28, with its top at 2.25 and its
  // underside at 1.25. The player can stand on it right above the roller, who has a tunnel to roll
  // through.
  roof->Get<engine::BoxCollider>()->SetOffset({14, -0.5f});
  Player().Teleport(Here({6, 2.3f}));
  ASSERT_TRUE(RunUntil([&] { return !CanBeHit(); }, 1));
  RunSeconds(1.7f);
  EXPECT_GT(enemy->DistanceToTarget, 10);
  // He is more than 10 units away by now and would have stopped, had the roof left him room to
  // stand up.
  EXPECT_TRUE(Shows("Roll"));
  roof->Destroy();
  RunFrames(5);
  EXPECT_TRUE(CanBeHit() && enemy->DamageByContact);
}

TEST_F(RollerTest, RollerTurnsAtEdgesAndTires) {
  MeetOnLedge("Roller", 7);
  Player().Teleport(Here({5.25f, kTop}));
  ASSERT_TRUE(Reaches("Roll"));
  // He tires between 3.2 and 3.6 seconds after the roll began and is still on the ledge then.
  RunSeconds(3.2f);
  EXPECT_TRUE(Shows("Roll"));
  EXPECT_TRUE(Reaches("Emerge", 0.4f));
  EXPECT_NEAR(EnemyY(), kTop, 0.05f);
}

TEST_F(RollerTest, SpikesKillTheRollerAndTheJarThrower) {
  for (const char* kind : {"Roller", "JarThrower"}) {
    MeetOnLedge(kind, kEdge + 1.5f);
    // The dead body may have been destroyed or just switched off, and both count.
    EXPECT_TRUE(RunUntil([&] { return !enemy || !enemy->Host().Active(); }, 4)) << kind;
    SendAway();
  }
}

TEST_F(RollerTest, AxeRollerThrowsThenRollsAndAGuardSendsHimBack) {
  Meet("AxeRoller", 7);
  EXPECT_TRUE(RunUntil([] { return LostLife() > 0; }, 3)) << "the cleaver";
  RunSeconds(0.6f);
  Player().Teleport(Here({3.5f, 0}));
  Player().SetOrientation(EntityOrientation::Right);
  const float range = enemy->MotionChecker->RangeBlockDetection;
  const auto awaitRollAlone = [&] {
    // The result is left aside, since Reaches decides. What matters is that the cleaver is gone
    // before the roll, so that any later loss of life comes from the roll.
    RunInto("Curl", 0.05f);
    for (ProjectileWeapon* cleaver : InFlight<ProjectileWeapon>()) cleaver->ForceDestroy();
    return Reaches("Roll");
  };
  ASSERT_TRUE(awaitRollAlone());
  const float before = LostLife();
  Press(InputActions::Parry);
  // The changed range marks the time in which the guard drives him back. It must have its old
  // value again once he has uncurled.
  ASSERT_TRUE(RunUntil([&] { return enemy->MotionChecker->RangeBlockDetection == -6; }, 1));
  const float guardedAt = EnemyX();
  ASSERT_TRUE(Reaches("Uncurl", 0.8f));
  EXPECT_GT(EnemyX(), guardedAt + 1.5f);
  EXPECT_EQ(LostLife(), before);
  EXPECT_EQ(enemy->MotionChecker->RangeBlockDetection, range);

  Player().Teleport(Here({EnemyX() - 3, 0}));
  ASSERT_TRUE(awaitRollAlone());
  const float unguarded = LostLife();
  RunSeconds(0.5f);
  EXPECT_EQ(LostLife(), unguarded + 5) << "his strength";
}

TEST_F(RollerTest, AxeRollerFlinchesThriceAndThenRollsFromAnUnseenAttacker) {
  Meet("AxeRoller", 10);
  for (int blow = 1; blow <= 3; ++blow) {
    enemy->Damage(Blow(DamageType::Normal));
    RunSeconds(0.7f);
    // Each of the first three blows pushes him one unit further, from 10 to 11, 12 and 13. The
    // fourth makes him roll.
    EXPECT_NEAR(EnemyX(), 10 + blow, 0.01f);
  }
  enemy->Damage(Blow(DamageType::Normal));
  EXPECT_TRUE(Reaches("Roll", 1));
}

TEST_F(RollerTest, BothRollersComeRoundOrAreExecuted) {
  for (const char* kind : {"Roller", "AxeRoller"}) {
    SCOPED_TRACE(kind);
    Meet(kind, 5);
    enemy->Damage(Blow(DamageType::Stunt));
    // Half a second before the stun ends he is still in it, and half a second after it he is up
    // again with 100 points.
    RunSeconds(enemy->StuntTime - 0.5f);
    EXPECT_TRUE(enemy->IsStunt);
    EXPECT_EQ(LostLife(), 0);
    RunSeconds(1);
    EXPECT_EQ(enemy->CurrentLife(), 100);
    enemy->Damage(Blow(DamageType::Stunt));
    RunSeconds(1.5f);
    Player().Teleport(Here({EnemyX() - 1, 0}));
    RunSeconds(0.3f);
    Press(InputActions::Interact);
    EXPECT_TRUE(RunUntil([&] { return !enemy || enemy->Status.Dead; }));
    // The player must be free of the execution before the next kind is met.
    EXPECT_TRUE(RunUntil(&Fighter::HasControl));
  }
}

TEST_F(RollerTest, BothRollersAttackAgainAfterAStunInMidShot) {
  for (const char* kind : {"Roller", "AxeRoller"}) {
    SCOPED_TRACE(kind);
    Meet(kind, 6);
    ASSERT_TRUE(Reaches("Attack"));
    enemy->Damage(Blow(DamageType::Stunt));
    // The stun has stopped the shot before it left him. An attack left half done must not keep him
    // from shooting later.
    ASSERT_TRUE(enemy->IsStunt && InFlight<ProjectileWeapon>().empty());
    ASSERT_TRUE(RunUntil([&] { return !enemy->IsStunt; }));
    EXPECT_TRUE(RunUntil([] { return !InFlight<ProjectileWeapon>().empty(); }, 8));
    SendAway();
  }
}

TEST_F(RollerTest, AxeRollerNoticesAnotherOneWhereHeStands) {
  Meet("AxeRoller", 10);
  const auto& behaviour = *enemy->Get<AxeRollerBehaviour>();
  EXPECT_FALSE(behaviour.HasAnotherRollerBehind());
  Enemy& other = Spawn<Enemy>("Enemies/AxeRoller", {10.2f, 0});
  // Gives the newcomer a few frames in the scene before the other is asked about it.
  RunFrames(3);
  EXPECT_TRUE(behaviour.HasAnotherRollerBehind());
  other.Host().Destroy();
}
