/*
 * Tests leaping, rolling and throwing enemies together with two kinds of turret, mostly by timing
 * the player's moves against their animations. The fixture gives positions relative to the
 * player's starting point, the life lost so far and the shots in flight, found by type in the
 * scene. Those shots are not tied to their thrower's life, so they are cleared when a test ends.
 * Many checks take a reading first and compare later, because earlier contact may already have
 * cost the player life.
 */
#include "Fighter.h"
#include "enemies/PitTest.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EntityDisplacement.h"
#include "enemies/kinds/jarthrower/JarThrower.h"
#include "enemies/kinds/roller/AxeRoller.h"
#include "enemies/kinds/roller/Roller.h"
#include "enemies/kinds/swimmer/Swimmer.h"
#include "engine/math/Motion.h"
#include "engine/scene/Scene.h"
#include "projectiles/HomingProjectile.h"
#include "projectiles/ProjectileWeapon.h"

class JumpersTest : public PitTest {
 protected:
  static float LostLife() { return Player().Stats.Life.CurrentMax() - Player().CurrentLife(); }
  float EnemyX() const { return enemy->Position().x - Here().x; }
  float EnemyY() const { return enemy->Position().y - Here().y; }
  bool CanBeHit() const { return enemy->DamageArea->DamageAreaCollider()->Enabled(); }
  bool Reaches(engine::AnimatorId state, float seconds = 10) const {
    return RunUntil([&] { return Shows(state); }, seconds);
  }
  template <class T>
  static std::vector<T*> InFlight() {
    return engine::Scene::FindAll<T>();
  }
  ~JumpersTest() override {
    // A weapon that hangs below an enemy or the player is part of its bearer and is left alone;
    // the rest are loose shots.
    for (Weapon* shot : InFlight<Weapon>())
      if (!shot->Host().GetAbove<Enemy>() && !shot->Host().GetAbove<Zerizazu>()) shot->Destroy();
  }
};

TEST_F(JumpersTest, SwimmerFollowsOutOfReachLeapsThrowsToBothSidesAndSinksAgain) {
  Meet("Swimmer", 5);
  ASSERT_TRUE(RunUntil([&] { return EnemyX() < 2; }));
  // Under the ground he follows the player but cannot be struck.
  EXPECT_FALSE(CanBeHit());
  ASSERT_TRUE(Reaches("Swell"));
  RunSeconds(0.4f);
  EXPECT_EQ(LostLife(), 0);
  ASSERT_TRUE(RunUntil([] { return !InFlight<SwimmerWeapon>().empty(); }));
  EXPECT_GT(LostLife(), 0);
  const std::vector<SwimmerWeapon*> gobs = InFlight<SwimmerWeapon>();
  ASSERT_EQ(gobs.size(), 2u);
  EXPECT_NEAR(std::abs(gobs[0]->RigidBody->Velocity().x), 4, 0.2f);
  // Turning the sign of x alone makes one velocity equal to the other, so the gobs fly as mirror
  // images.
  EXPECT_EQ(gobs[0]->RigidBody->Velocity() * glm::vec2(-1, 1), gobs[1]->RigidBody->Velocity());

  // Five units to his left the player stands in the way of one gob, while the other flies off to
  // the right; hence a single loss of 5.
  Player().Teleport(Here({EnemyX() - 5, 0}));
  const float before = LostLife();
  ASSERT_TRUE(RunUntil([] { return InFlight<SwimmerWeapon>().empty(); }, 3));
  EXPECT_EQ(LostLife(), before + 5) << "a gob deals his Strength";
  EXPECT_TRUE(Shows("Landing") && CanBeHit());
  EXPECT_NEAR(EnemyY(), 0, 0.05f);

  Player().Teleport(Here({-15, 0}));
  RunSeconds(2);
  // With the player gone he is invisible again and back where he was spawned.
  EXPECT_EQ(enemy->SpriteRenderer->colour.a, 0);
  EXPECT_NEAR(EnemyX(), 5, 0.01f);
}

TEST_F(JumpersTest, SwimmerIgnoresAPlayerBelowHim) {
  MeetOnLedge("Swimmer", 2);
  RunSeconds(2);
  EXPECT_NEAR(EnemyX(), 2, 0.01f);
  EXPECT_TRUE(Shows("Underground"));
}

TEST_F(JumpersTest, RollersNailIsSentBackByTheSword) {
  Meet("Roller", 7);
  // Waits until a nail is within 2.8 of the start, close enough for the stroke to meet it.
  ASSERT_TRUE(RunUntil([] {
    return std::ranges::any_of(InFlight<ProjectileWeapon>(),
                               [](auto* nail) { return nail->Position().x < Here().x + 2.8f; });
  }));
  Press(InputActions::Attack);
  RunSeconds(1);
  EXPECT_EQ(LostLife(), 0);
  EXPECT_EQ(enemy->CurrentLife(), 190);
}

TEST_F(JumpersTest, RollerEscapesUntouchablyOnlyAtAShotAndNeverStopsInATunnel) {
  Meet("Roller", 6);
  RunSeconds(0.3f);
  // Being only 2 units away is not enough to make him roll; while he waits for his next shot he
  // stays put.
  Player().Teleport(Here({4, 0}));
  RunSeconds(1.2f);
  EXPECT_TRUE(Shows("Idle")) << "his shot clock is running";
  const engine::Ref<engine::Object> roof = &Spawn<engine::BoxCollider>("level/ground", {-8, 2.25f}).Host();
  // The block becomes a long, low roof with the player on top of it, so the Roller has to pass
  // through the tunnel below.
  roof->Get<engine::BoxCollider>()->SetSize({44, 1});
  roof->Get<engine::BoxCollider>()->SetOffset({14, -0.5f});
  Player().Teleport(Here({6, 2.3f}));
  ASSERT_TRUE(RunUntil([&] { return !CanBeHit(); }, 1));
  RunSeconds(1.7f);
  // He is still rolling after covering more than 10 units, since he may not stand up under the
  // roof.
  EXPECT_GT(enemy->DistanceToTarget, 10);
  EXPECT_TRUE(Shows("Roll"));
  roof->Destroy();
  RunFrames(5);
  // Once the roof is gone he can be hit again, and his touch hurts again.
  EXPECT_TRUE(CanBeHit() && enemy->DamageByContact);
}

TEST_F(JumpersTest, RollerTurnsAtEdgesAndTires) {
  MeetOnLedge("Roller", 7);
  Player().Teleport(Here({5.25f, kTop}));
  ASSERT_TRUE(Reaches("Roll"));
  // The roll has to last between 3.2 and 3.6 seconds.
  RunSeconds(3.2f);
  EXPECT_TRUE(Shows("Roll"));
  EXPECT_TRUE(Reaches("Emerge", 0.4f));
  // He is still at the height of the ledge, so he turned at its ends instead of falling.
  EXPECT_NEAR(EnemyY(), kTop, 0.05f);
}

TEST_F(JumpersTest, SpikesKillTheRollerAndTheJarThrower) {
  for (const char* kind : {"Roller", "JarThrower"}) {
    MeetOnLedge(kind, kEdge + 1.5f);
    // He may end up destroyed or just switched off; the empty reference is tested first, as the
    // second half reads through it.
    EXPECT_TRUE(RunUntil([&] { return !enemy || !enemy->Host().Active(); }, 4)) << kind;
    SendAway();
  }
}

TEST_F(JumpersTest, AxeRollerThrowsThenRollsAndAGuardSendsHimBack) {
  Meet("AxeRoller", 7);
  EXPECT_TRUE(RunUntil([] { return LostLife() > 0; }, 3)) << "the cleaver";
  RunSeconds(0.6f);
  Player().Teleport(Here({3.5f, 0}));
  Player().SetOrientation(EntityOrientation::Right);
  // Remembered because a guarded roll replaces this value for a while, and it must be back when he
  // uncurls.
  const float range = enemy->MotionChecker->RangeBlockDetection;
  const auto awaitRollAlone = [&] {
    RunInto("Curl", 0.05f);
    // Cleavers in flight are removed, so a loss of life that follows can come from the roll alone.
    for (ProjectileWeapon* cleaver : InFlight<ProjectileWeapon>()) cleaver->ForceDestroy();
    return Reaches("Roll");
  };
  ASSERT_TRUE(awaitRollAlone());
  const float before = LostLife();
  Press(InputActions::Parry);
  // The value -6 is the sign that the guard has met his roll; from here on he should move away
  // from the player.
  ASSERT_TRUE(RunUntil([&] { return enemy->MotionChecker->RangeBlockDetection == -6; }, 1));
  const float guardedAt = EnemyX();
  ASSERT_TRUE(Reaches("Uncurl", 0.8f));
  EXPECT_GT(EnemyX(), guardedAt + 1.5f);
  EXPECT_EQ(LostLife(), before);
  EXPECT_EQ(enemy->MotionChecker->RangeBlockDetection, range);

  // The player is set 3 units in front of him again, this time without a guard, to show what the
  // same roll costs.
  Player().Teleport(Here({EnemyX() - 3, 0}));
  ASSERT_TRUE(awaitRollAlone());
  const float unguarded = LostLife();
  RunSeconds(0.5f);
  EXPECT_EQ(LostLife(), unguarded + 22);
}

TEST_F(JumpersTest, AxeRollerFlinchesThriceAndThenRollsFromAnUnseenAttacker) {
  Meet("AxeRoller", 10);
  for (int blow = 1; blow <= 3; ++blow) {
    enemy->Damage(Blow(DamageType::Normal));
    RunSeconds(0.7f);
    // Every flinch shifts him by one unit, to 11, 12 and 13; the fourth blow makes him roll
    // instead.
    EXPECT_NEAR(EnemyX(), 10 + blow, 0.01f);
  }
  enemy->Damage(Blow(DamageType::Normal));
  EXPECT_TRUE(Reaches("Roll", 1));
}

TEST_F(JumpersTest, BothRollersComeRoundOrAreExecuted) {
  for (const char* kind : {"Roller", "AxeRoller"}) {
    SCOPED_TRACE(kind);
    Meet(kind, 5);
    enemy->Damage(Blow(DamageType::Stunt));
    // Stops half a second before the stun should end, and the following second runs past that end.
    RunSeconds(enemy->StuntTime - 0.5f);
    EXPECT_TRUE(enemy->IsStunt);
    EXPECT_EQ(LostLife(), 0);
    RunSeconds(1);
    EXPECT_EQ(enemy->CurrentLife(), 100);
    enemy->Damage(Blow(DamageType::Stunt));
    RunSeconds(1.5f);
    // An execution needs the player next to him, so he is moved to 1 unit away before Interact is
    // pressed.
    Player().Teleport(Here({EnemyX() - 1, 0}));
    RunSeconds(0.3f);
    Press(InputActions::Interact);
    EXPECT_TRUE(RunUntil([&] { return !enemy || enemy->Status.Dead; }));
    // The execution holds the player, and the next round can start only when he has control again.
    EXPECT_TRUE(RunUntil(&Fighter::HasControl));
  }
}

TEST_F(JumpersTest, JarThrowerBoundsAtThePlayerThenHangsInTheAirAndThrows) {
  Meet("JarThrower", 7);
  ASSERT_TRUE(Reaches("Rise", 2));
  // The player leaves after the take-off, yet the landing is expected at 0: he aims at where the
  // player stood when he jumped.
  Player().Teleport(Here({-4, 0}));
  ASSERT_TRUE(Reaches("Landing", 2));
  EXPECT_NEAR(EnemyX(), 0, 0.1f);
  for (int jar = 1; jar <= 2; ++jar) {
    ASSERT_TRUE(Reaches("Throw"));
    const float height = EnemyY();
    EXPECT_GT(height, 2);
    RunSeconds(0.6f);
    // An unchanged height after 0.6 seconds shows that he hangs still while he throws.
    EXPECT_NEAR(EnemyY(), height, 0.05f);
    ASSERT_TRUE(Reaches("Landing"));
    RunSeconds(0.9f);
    EXPECT_EQ(LostLife(), 20 * jar);
    EXPECT_TRUE(InFlight<JarWeapon>().empty()) << "it broke on the floor";
    // Keeps the player 4 units away, so that the second round meets the same throw and the total
    // goes from 20 to 40.
    Player().Teleport(Here({EnemyX() - 4, 0}));
  }
}

TEST_F(JumpersTest, JarThrowerDrinksOnlyBelowHalfOfHisLife) {
  Meet("JarThrower", 16);
  enemy->SetOrientation(EntityOrientation::Right);
  // 100 is exactly half and must not make him drink; at 99 he does, and gains 50.
  enemy->SetCurrentLife(100);
  RunSeconds(2.5f);
  EXPECT_EQ(enemy->CurrentLife(), 100);
  enemy->SetCurrentLife(99);
  ASSERT_TRUE(Reaches("Drink", 2));
  EXPECT_EQ(enemy->CurrentLife(), 149);
  EXPECT_TRUE(Reaches("Walk", 2));
}

TEST_F(JumpersTest, HomingTurretShootsWhomSheSeesAndBarsTheWayUntilSheDies) {
  Meet("HomingTurret", 12);
  RunSeconds(3);
  EXPECT_TRUE(Shows("Sleep"));
  Player().Teleport(Here({5, 0}));
  EXPECT_TRUE(RunUntil([] { return LostLife() > 0; }, 7));
  EXPECT_EQ(LostLife(), 5);

  // Holds the stick to the right for 2.2 seconds and returns how far the player got.
  const auto runOn = [] {
    engine::Input::SetAxis(InputActions::Move_Horizontal, 1);
    RunSeconds(2.2f);
    engine::Input::ReleaseAll();
    return Player().Position().x - Here().x;
  };
  EXPECT_LT(runOn(), 12);
  enemy->SetCurrentLife(1);
  Fighter fighter;
  // The limit of 600 frames ends the loop even if she is not killed.
  for (int frame = 0; frame < 600 && !enemy->Status.Dead; ++frame) fighter.Fight(*enemy);
  fighter.Wait();
  Player().Teleport(Here({11, 0}));
  RunSeconds(0.5f);
  EXPECT_GT(runOn(), 13);
}

TEST_F(JumpersTest, HomingTurretFlinchesThriceBetweenTwoShots) {
  Meet("HomingTurret", 8);
  ASSERT_TRUE(Reaches("Idle"));
  // Reports whether the blow showed as Hurt after 3 frames, then waits for that to end so the next
  // blow is judged afresh.
  const auto flinches = [&] {
    enemy->Damage(Blow(DamageType::Normal));
    RunFrames(3);
    const bool hurt = Shows("Hurt");
    RunUntil([&] { return !Shows("Hurt"); });
    return hurt;
  };
  for (int blow = 1; blow <= 4; ++blow) EXPECT_EQ(flinches(), blow <= 3) << blow;
  // A shot in between renews her flinches: the fourth blow failed, but the one after the release
  // works.
  ASSERT_TRUE(Reaches("Release"));
  ASSERT_TRUE(Reaches("Idle"));
  EXPECT_TRUE(flinches());
}

TEST_F(JumpersTest, CrossCannonTurnsAfterEachVolleyAndFallsSilentWithItsFlier) {
  enemy = &Spawn<Enemy>("Enemies/Weathercock", {12, 5});
  enemy->Stats.Strength.Build(12.7f, 0);
  for (const float turn : {0.f, 45.f, 0.f}) {
    // Waits for an empty sky first, so that the shots found next belong to a new volley.
    ASSERT_TRUE(RunUntil([] { return InFlight<StraightProjectile>().empty(); }));
    ASSERT_TRUE(RunUntil([] { return !InFlight<StraightProjectile>().empty(); }));
    EXPECT_EQ(InFlight<StraightProjectile>().size(), 4u);
    for (const StraightProjectile* shot : InFlight<StraightProjectile>()) {
      // The remainder by 90 measures how far a shot is from the nearest axis: 180 gives 0, and 135
      // gives 45. All four arms of the cross thus share one expected value.
      EXPECT_NEAR(std::abs(std::remainder(engine::AngleOf(shot->velocity), 90.f)), turn, 0.1f);
      // A strength of 12.7 becomes 12, so the fraction is cut off and not rounded.
      EXPECT_EQ(shot->Get<ProjectileWeapon>()->damage, 12);
    }
  }
  // Gives the last volley time to disappear, since a shot still flying would end the wait below
  // with true.
  RunSeconds(2.1f);
  enemy->Damage(Blow(DamageType::Normal, 1000));
  EXPECT_FALSE(RunUntil([] { return !InFlight<StraightProjectile>().empty(); }, 3));
}

TEST_F(JumpersTest, TurretsBarrierThrowsADashBack) {
  Meet("HomingTurret", 2);
  Player().SetOrientation(EntityOrientation::Right);
  Press(InputActions::Dash);
  RunSeconds(1.2f);
  // He dashed to the right, so ending left of his start means that the barrier threw him back.
  EXPECT_LT(Player().Position().x, Here().x - 0.5f);
  EXPECT_TRUE(RunUntil(&Fighter::HasControl, 2));
}

TEST_F(JumpersTest, AxeRollerNoticesAnotherOneWhereHeStands) {
  Meet("AxeRoller", 10);
  const auto& behaviour = *enemy->Get<AxeRollerBehaviour>();
  EXPECT_FALSE(behaviour.HasAnotherRollerBehind());
  // The second one stands just 0.2 to the right, on the side away from the player, which should
  // count as behind.
  Enemy& other = Spawn<Enemy>("Enemies/AxeRoller", {10.2f, 0});
  RunFrames(3);
  EXPECT_TRUE(behaviour.HasAnotherRollerBehind());
  other.Host().Destroy();
}
