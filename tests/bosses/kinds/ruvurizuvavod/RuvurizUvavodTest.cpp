/*
 * Tests a caster who guards his front while casting, vanishes after repeated hits and raises wind
 * with his lightning. The fixture stops his brain and moves him to the middle of the arena, so
 * that places can be counted from there. Tests then launch single attacks, issue a combo or narrow
 * the pool and ask for a draw, and judge by his lost life, his position and the force of the wind.
 * That wind belongs to a shared area, so it has to die down both when a spell is broken and when
 * he dies.
 */
#include "bosses/RoomFight.h"
#include "bosses/kinds/ruvurizuvavod/RuvurizUvavodBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/kinds/ashcharger/AshCharger.h"
#include "projectiles/AcceleratedProjectile.h"
#include "world/areas/WindAreaEffect.h"

namespace {

class CasterTest : public RoomFight {
 protected:
  using enum RuvurizUvavodBehaviour::RuvurizUvavod_ATTACKS;

  CasterTest() {
    WalkInto("D03Z01S08");
    brain = boss->Get<RuvurizUvavodBehaviour>();
    brain->StopBehaviour();  // he does only what a test launches
    EXPECT_GT(FromMiddle(), 2) << "he rises with a step towards who enters from the east";
    boss->SetPosition(boss->Position() - glm::vec3(FromMiddle(), 0, 0));
  }

  // The 25 frames let the swing land before its result is read.
  void Strike() {
    Press(InputActions::Attack);
    fighter.RunFrames(25);
  }
  bool RunUntilAvailable() {
    return fighter.RunUntil([&] { return brain->CanExecuteNewAction(); });
  }
  float Lost() const { return boss->Stats.Life.Base - boss->CurrentLife(); }
  // Counted from the object he hangs under, which marks the middle of the arena.
  float FromMiddle() const { return boss->Position().x - boss->Host().Parent()->Position().x; }

  engine::Ref<RuvurizUvavodBehaviour> brain;
};

TEST_F(CasterTest, GuardsHisFrontWhileHeCastsAndABlowFromBehindBreaksTheSpell) {
  StandAt(1.8f);
  brain->LaunchAction(CAST_FIRE);
  ASSERT_TRUE(RunInto("CastLoop"));
  Strike();
  EXPECT_EQ(Lost(), 0);
  // The other side of him is his back, where the same strike gets through and ends the spell.
  StandAt(-1.8f);
  Strike();
  EXPECT_GT(Lost(), 0);
  EXPECT_TRUE(Shows("HURT") && !boss->IsGuarding);
}

TEST_F(CasterTest, TheWindDiesDownWhenABlowBreaksTheLightning) {
  StandAt(1.8f);
  brain->LaunchAction(CAST_LIGHTNING);
  ASSERT_TRUE(fighter.RunUntil([&] { return brain->windArea->NormalizedWindForce() > 0.9f; }));
  StandAt(-1.8f);
  // Dealt directly, so that the test does not depend on the timing of a swing in the wind.
  boss->Damage({.AttackingEntity = &Player().Host(), .DamageAmount = 1});
  ASSERT_TRUE(Shows("HURT") || Lost() > 0);
  EXPECT_TRUE(fighter.RunUntil([&] { return brain->windArea->CurrentWindForce == 0; }, 3));
}

TEST_F(CasterTest, EveryThirdHitInARowSendsHimToTheFarthestPoint) {
  for (const float side : {1.f, -1.f}) {
    for (int hit = 0; hit < 3; ++hit) {
      // Checked before each strike: one or two hits must not send him away yet.
      ASSERT_FALSE(Shows("VANISH"));
      StandAt(side * 1.8f);
      Strike();
    }
    ASSERT_TRUE(RunInto("Appear", 0, 3));
    // Struck from the right he appears at -7, and then, struck from the left, at 7. The second
    // pass starts where the first has left him, so the count of hits must begin anew.
    EXPECT_NEAR(FromMiddle(), -side * 7, 0.01f);
    ASSERT_TRUE(RunInto("Idle"));
  }
}

TEST_F(CasterTest, DisplacementEndsShortOfTheGate) {
  EXPECT_EQ(brain->ClampToFightBoundaries({5.5f, 0}).x, 5.5f);
  boss->SetPosition(boss->Position() + glm::vec3(7.625f, 0, 0));  // 2 units before it
  // The gate is at 7.625 + 2 = 9.625 from the middle. A step of 5.5 is cut to 1.8, which ends at
  // 9.425, 0.2 short of it.
  EXPECT_NEAR(brain->ClampToFightBoundaries({5.5f, 0}).x, 1.8f, 0.02f);
}

TEST_F(CasterTest, OrbThatIsStruckBackGetsPastHisGuard) {
  // Searches inactive objects too, since pooled orbs are not in play yet.
  for (auto* orb : engine::Scene::FindAll<AcceleratedProjectile>(engine::Search::All))
    orb->bounceBackToTarget = false;  // as the giant leaves the pool
  StandAt(5);
  brain->LaunchAction(CAST_TOXIC);
  const auto orbIsNear = [] {
    return std::ranges::any_of(engine::Scene::FindAll<AcceleratedProjectile>(), [](const auto* orb) {
      return orb->Position().x < Player().Position().x && glm::distance(orb->Position(), Player().Position()) < 3.4f;
    });
  };
  while (Lost() == 0 && fighter.RunUntil(orbIsNear, 6)) Strike();
  EXPECT_EQ(Lost(), 4);
}

TEST_F(CasterTest, ComboRunsInOrderAndEndsInARest) {
  std::vector<std::string> seen;
  brain->OnAttackStarts.Add(&fighter, [&](std::string_view name) { seen.emplace_back(name); });
  const std::vector<std::string> combo{"REPOSITION", "REPOSITION_MID", "REPOSITION"};
  brain->IssueCombo(combo);
  // Three launches play the combo and the fourth finds it used up: it clears the flag and starts
  // no attack, so the list still holds three names.
  for (int action = 0; action < 4; ++action) {
    ASSERT_TRUE(RunUntilAvailable() && boss->Animator->Flag("COMBO_MODE"));
    brain->LaunchRandomAction();
  }
  EXPECT_EQ(seen, combo);
  EXPECT_FALSE(boss->Animator->Flag("COMBO_MODE"));
}

TEST_F(CasterTest, LightningNeedsTheFirstPointAndItsWindDiesWithHim) {
  brain->SetPool({"CAST_LIGHTNING"});
  brain->LaunchRandomAction();
  // From the middle the only attack in the pool is barred, so the draw ends in waiting. After the
  // reposition the same draw casts.
  EXPECT_EQ(brain->CurrentStage(), BossBrain::Stage::Waiting);
  ASSERT_TRUE(RunUntilAvailable());
  brain->LaunchAction(REPOSITION);
  ASSERT_TRUE(RunUntilAvailable());
  brain->LaunchRandomAction();
  for (const int bolts : {1, 2}) EXPECT_TRUE(fighter.RunUntil([&] { return Count<BossSpawnedAreaAttack>() == bolts; }));
  EXPECT_GT(brain->windArea->CurrentWindForce, 0);
  boss->Kill();
  EXPECT_TRUE(fighter.RunUntil([&] { return brain->windArea->CurrentWindForce == 0; }, 5));
}

TEST_F(CasterTest, ChargerComesAfterTenSecondsWaitsToSeeThePlayerAndDiesOfHisCharge) {
  // With an empty pool he cannot attack, so the charger is the only thing that can wound the
  // player.
  brain->SetPool({});
  brain->StartBehaviour();
  fighter.RunFrames(9 * 60);
  EXPECT_EQ(Count<AshCharger>(), 0);
  ASSERT_TRUE(fighter.RunUntil([] { return Count<AshCharger>() == 1; }, 3));
  const engine::Ref<AshCharger> charger = engine::Scene::FindAny<AshCharger>();
  const float start = charger->Position().x;
  StandAt(-8.7f);  // behind him
  fighter.RunFrames(60);
  EXPECT_EQ(charger->Position().x, start);
  StandAt(-3);
  ASSERT_TRUE(fighter.RunUntil([&] { return charger->Dead(); }, 3));
  // The charge ends in his death 12 units from where he stood.
  EXPECT_NEAR(charger->Position().x, start + 12, 0.1f);
  EXPECT_FALSE(wounds.empty());
  EXPECT_TRUE(fighter.RunUntil([&] { return !charger; }, 2));
}

}  // namespace
