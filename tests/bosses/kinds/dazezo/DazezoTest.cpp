/*
 * Plays the boss fight in room D04Z01S05 with a simulated player and checks how the boss, and the
 * sister he calls, attack, take a parry and die. The timing hangs on a string: a callback
 * overwrites it with the name of each attack that begins, and Await runs frames until it holds the
 * wanted one. Wound and CallSister drive the boss through his phases. Await also empties wounds,
 * so a test that follows it reads only the damage taken since that attack began.
 */
#include <set>

#include "bosses/RoomFight.h"
#include "bosses/kinds/dazezo/DarozaduBehaviour.h"
#include "bosses/kinds/dazezo/DazezoBehaviour.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "engine/sound/Sounds.h"
#include "inventory/InventoryManager.h"
#include "projectiles/Projectile.h"

namespace {
using Numbers = std::vector<float>;

class DazezoTest : public RoomFight {
 protected:
  void SetUp() override {
    WalkInto("D04Z01S05");
    wounds.clear();
    Brain().OnAttackStarts.Add(&fighter, [this](std::string_view name) { attack = name; });
  }
  DazezoBehaviour& Brain() const { return *boss->Get<DazezoBehaviour>(); }
  DarozaduBehaviour& Sister() const { return *Brain().darozaduSummoner->darozadu->Behaviour; }
  float Ahead() const { return boss->Status.Orientation == EntityOrientation::Left ? -1 : 1; }
  // The share is set first and a real hit of one point follows, because the change of phase is
  // tested as the answer to a hit. The extra frame lets the brain react before the caller looks.
  void Wound(float share) {
    LeaveLife(share);
    boss->Damage({.DamageAmount = 1});
    fighter.RunFrames(1);
  }
  // Until the attack begins, with the player in the middle of the arena and unhurt.
  void Await(const std::string& wanted, std::string& last) {
    // Without this, an attack of the same name that began earlier would end the wait at once.
    last.clear();
    Player().Status.Invulnerable = true;
    ASSERT_TRUE(fighter.RunUntil(
        [&] {
          // Runs at every check, so the player is held in the middle until the attack starts and
          // is then left where he stands.
          if (last != wanted) Player().Teleport(Brain().darozaduSummoner->Position());
          return last == wanted;
        },
        120));
    Player().Status.Invulnerable = false;
    wounds.clear();
  }
  // Takes two wounds because one hit begins at most one phase: a single Wound(0.2f) would leave
  // him in the second.
  void CallSister() {
    Wound(0.5f);
    Wound(0.2f);
    Await("SUMMON_DAROZADU", attack);
    ASSERT_TRUE(fighter.RunUntil([&] { return Brain().darozaduSummoner->IsSpawned; }));
  }

  std::string attack;  // the last that began
};

TEST_F(DazezoTest, OpensWithAWhirlFromTheNearerEndWhichAGuardStops) {
  ASSERT_TRUE(fighter.RunUntil([&] { return Brain().spinLoopAttack->IsMoving(); }));
  EXPECT_EQ(attack, "SPIN_LOOP");
  EXPECT_NEAR(boss->Position().x, Brain().leftLimitTransform->Position().x, 0.3f);
  StandAt(9);
  wounds.clear();
  ASSERT_TRUE(fighter.RunUntil([&] { return Away() < 4; }));
  Press(InputActions::Parry);
  ASSERT_TRUE(RunInto("SpinEnd", 0, 0.5f));
  EXPECT_GT(Away(), 0);
  EXPECT_EQ(wounds, Numbers());
}

TEST_F(DazezoTest, AfterAParryHeFlinchesTwiceAndCountersTheThirdHit) {
  Await("LIGHT_ATTACK", attack);
  ASSERT_TRUE(RunInto("LightAttack", 0.46f));
  StandAt(3.2f * Ahead());
  Press(InputActions::Parry);
  ASSERT_TRUE(RunInto("Parry", 0.3f, 1));
  // Stays within reach on the side he faces and keeps striking until another attack begins; the
  // limit of 40 rounds stops a boss who never counters from hanging the test.
  for (int frame = 0; frame < 40 && attack == "LIGHT_ATTACK"; ++frame) {
    StandAt(1.6f * Ahead());
    Press(InputActions::Attack);
  }
  EXPECT_EQ(attack, "COUNTER_IMPACT");
  EXPECT_EQ(wounds, Numbers());
  ASSERT_TRUE(RunInto("Taunt"));
  EXPECT_FALSE(Brain().IsRecovering());
  StandAt(1.2f * Ahead());
  ASSERT_TRUE(RunInto("Taunt", 1.1f));
  // Compares the whole list, so a second wound fails the test just as a wrong amount does.
  EXPECT_EQ(wounds, Numbers{24});
}

TEST_F(DazezoTest, AParriedSpinHurtsAndShootsNoMore) {
  Wound(0.5f);
  for (const std::string spin : {"SINGLE_SPIN", "SPIN_PROJECTILE"}) {
    SCOPED_TRACE(spin);
    Await(spin, attack);
    // Await has just made him vulnerable again; he must come through unhurt until the guard is up.
    Player().Status.Invulnerable = true;
    ASSERT_TRUE(spin == "SINGLE_SPIN" ? RunInto("SpinAttack", 0.4f) : RunInto("SpinLoop", 0.6f));
    StandAt(3.2f * Ahead());
    Press(InputActions::Parry);
    GameplayUtils::DestroyAllProjectiles();  // only the mace is to meet the guard
    Player().Status.Invulnerable = false;
    StandAt(2 * Ahead());
    ASSERT_TRUE(RunInto("Parry", 0.2f, 1));
    EXPECT_FALSE(Brain().singleSpinAttack->DealsDamage() || boss->Animator->Flag("SPIN_LOOP"));
  }
}

TEST_F(DazezoTest, EveryThirdSpinPointShootsAndAHeavyBlowRaisesOneRow) {
  Wound(0.5f);
  Await("SPIN_PROJECTILE", attack);
  Player().Status.Invulnerable = true;
  // A set, since the same shot is found again on each frame that it lives.
  std::set<const Projectile*> shots;
  ASSERT_TRUE(fighter.RunUntil([&] {
    for (const Projectile* shot : engine::Scene::FindAll<Projectile>())
      if (shot->Host().name == "BallLightning") shots.insert(shot);
    return Shows("SpinEnd");
  }));
  EXPECT_EQ(shots.size(), 4u);  // of thirteen points

  Await("HEAVY_ATTACK", attack);
  // Breaks off the first heavy attack, so that the count below belongs to the second; a row raised
  // by the broken one as well would push it above four.
  Brain().Parry();
  Await("HEAVY_ATTACK", attack);
  ASSERT_TRUE(RunInto("HeavyAttack", 1.5f));
  EXPECT_GE(Count<BossSpawnedAreaAttack>(), 1);
  EXPECT_LE(Count<BossSpawnedAreaAttack>(), 4);
}

TEST_F(DazezoTest, AHitBeginsAtMostOnePhaseAndTheLastCallsHisSister) {
  Wound(0.2f);
  EXPECT_EQ(Brain().CurrentPhase(), int(DAZEZO_PHASES::SECOND));
  CallSister();
  fighter.RunFrames(100);
  EXPECT_TRUE(Fighter::HasControl());
  EXPECT_FALSE(Player().Status.Invulnerable);
  EXPECT_EQ(Manager().Audio->GetBossTrackParam("Mixdown").Value(), 1);
}

TEST_F(DazezoTest, HisSisterDivesStrikesFiveTimesAndThrowsASpear) {
  CallSister();
  // Silences the brother, so that the wounds counted below are his sister's.
  Brain().StopSequences();
  boss->SetPosition(Brain().rightLimitTransform->Position());
  std::string hers;
  Sister().OnAttackStarts.Add(&fighter, [&hers](std::string_view name) { hers = name; });
  const auto finishes = [&] {
    return fighter.RunUntil([&] { return Sister().CurrentStage() == BossBrain::Stage::Waiting; });
  };

  for (const auto& [name, damage] : {std::pair{"SPEAR_DASH", 16.f}, {"SINGLE_SPEAR", 22.f}}) {
    Await(name, hers);
    ASSERT_TRUE(finishes());
    EXPECT_EQ(wounds, Numbers{damage}) << name;
  }
  Await("LIGHTNING_STRIKE", hers);
  // Forgets the crackles heard so far, leaving exactly the five of this attack to count.
  engine::Sounds::ForgetPlays();
  ASSERT_TRUE(finishes());
  EXPECT_EQ(engine::Sounds::Played("event:/SFX/Lightning/Crackle").size(), 5u);
}

TEST_F(DazezoTest, OnlyHisDeathEndsTheFightWhicheverFallsFirst) {
  for (const bool sheFirst : {true, false}) {
    // Walks in again for a fresh pair, as the first round leaves both dead.
    SetUp();
    CallSister();
    const engine::Ref<Darozadu> sister = Brain().darozaduSummoner->darozadu;
    if (sheFirst) {
      for (int frame = 0; frame < 200 * 60 && !sister->Status.Dead; ++frame) {
        // Renewed every round, so that blows which land on him while she is fought do not kill him
        // first.
        LeaveLife(0.2f);
        fighter.Fight(*sister);
      }
      ASSERT_TRUE(fighter.RunUntil([&] { return !sister; }));
      EXPECT_TRUE(Reached("fight") && Brain().IsFighting());
    }
    for (int frame = 0; frame < 200 * 60 && !boss->Status.Dead; ++frame) fighter.Fight(*boss);
    fighter.Wait();
    wounds.clear();
    ASSERT_TRUE(fighter.RunUntil([] { return Reached("peace"); }, 60));
    // In the second round nobody fights her, so this also shows that his death removes her.
    EXPECT_FALSE(boss || sister);
    EXPECT_EQ(wounds, Numbers());
    EXPECT_TRUE(Core::InventoryManager->CheckBossKey(3));
  }
}

}  // namespace
