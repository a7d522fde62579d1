/*
 * Tests a boss whose head is out of reach until enough of its holders are broken, and which then
 * collapses, can be wounded and rises again. The fixture stops the brain, so a test launches
 * attacks one by one, or starts the brain briefly where a sweep is wanted. Arm, hands and beams
 * run on after launch, so results are gathered on each frame or read once the saint is free again.
 * Phases change which attacks may be drawn, and the newly unlocked ones come only with the next
 * rise.
 */
#include <set>

#include "bosses/RoomFight.h"
#include "bosses/kinds/saint/VozevudodDivineBeam.h"
#include "bosses/kinds/saint/VozevudodSaintArmAttack.h"
#include "bosses/kinds/saint/VozevudodSaintBehaviour.h"
#include "bosses/kinds/saint/VozevudodSaintBoss.h"
#include "bosses/kinds/saint/VozevudodSaintHolder.h"
#include "bosses/kinds/saint/VozevudodSmashHand.h"
#include "engine/trees/BehaviourTree.h"
#include "entities/motion/RootMotionDriver.h"
#include "input/InputManager.h"
#include "progression/GameModeManager.h"

namespace SaintTests {
using Saint = VozevudodSaintBehaviour;
using enum Saint::BEJEWELLED_ATTACKS;

class SaintTest : public RoomFight {
 protected:
  SaintTest() { Begin(); }

  // It attacks only when a test says so.
  void Begin() {
    WalkInto("D04Z01S06");
    mind = boss->Get<Saint>();
    body = boss->Host().GetAbove<VozevudodSaintBoss>();
    mind->StopBehaviour();
    // The middle of the arena, from which the places of beams and hands are counted.
    fighter.origin = Manager().Position() + glm::vec3(15, 0, 0);
  }

  bool AwaitTurn() {
    return fighter.RunUntil([&] { return mind->CanExecuteNewAction(); }, 30);
  }
  // StandAt counts from the boss, so the staff's offset is added: with the staff at 12, the boss
  // at 10 and away at -2, he stands at 0 from the boss.
  void StandFromStaff(float away) { StandAt(mind->StaffRoot->Position().x - boss->Position().x + away); }
  void Break(int holder) {
    for (int hit = 0; hit < 4; ++hit) body->HoldersManager->Holders[holder]->Damage(Hit{.DamageAmount = 1000});
  }
  void WoundTo(float share) {
    LeaveLife(share);
    // The small blow makes the saint take notice of the life that was set.
    boss->Damage(Hit{.AttackingEntity = &Player().Host(), .DamageAmount = 1});
  }
  std::set<Saint::BEJEWELLED_ATTACKS> Draws() {
    std::set<Saint::BEJEWELLED_ATTACKS> drawn;
    // Samples the draw instead of reading its odds. An attack with a chance of one in ten would be
    // missed by 200 draws less than once in a billion.
    for (int draw = 0; draw < 200; ++draw) drawn.insert(mind->GetNewAttack());
    return drawn;
  }

  // Where objects have stood that were out, counted from the middle of the arena, until the saint is free again.
  template <class T>
  std::set<int> PlacesOf(Saint::BEJEWELLED_ATTACKS attack) {
    std::set<int> places;
    // Runs on each frame and writes to the local set, so it must be removed before this returns.
    // Objects more than a unit below the floor do not count as out, and places are rounded, so
    // -3.96 counts as -4.
    fighter.onFrame = [&] {
      for (const T* out : engine::Scene::FindAll<T>())
        if (out->Position().y > fighter.origin.y - 1)
          places.insert(int(std::lround(out->Position().x - fighter.origin.x)));
    };
    mind->LaunchAction(attack);
    EXPECT_TRUE(AwaitTurn());
    // The hands can still be busy after the saint is free, and their last places would be lost.
    fighter.RunUntil([&] { return !body->HandsManager->IsBusy; });
    fighter.onFrame = {};
    return places;
  }

  engine::Ref<Saint> mind;
  engine::Ref<VozevudodSaintBoss> body;
};

TEST_F(SaintTest, OnlyBrokenHoldersBringItsHeadWithinReachUntilItRises) {
  const float life = boss->CurrentLife();
  for (int frame = 0; frame < 30 * 60 && body->IsRaised; ++frame) fighter.Fight(*boss);
  ASSERT_TRUE(mind->IsBossCollapsed);
  // All the blows before the collapse went to the holders and none to the head.
  EXPECT_EQ(boss->CurrentLife(), life);
  for (int frame = 0; frame < 4 * 60; ++frame) fighter.Fight(*boss);
  fighter.Wait();
  EXPECT_LT(boss->CurrentLife(), life);
  EXPECT_FALSE(mind->CanExecuteNewAction());
  ASSERT_TRUE(AwaitTurn());
  EXPECT_TRUE(body->IsRaised);
  for (const auto& holder : body->HoldersManager->Holders) {
    EXPECT_FALSE(holder->IsCollapsed);
    // The holders have to be back at floor level too, or the next round could not be fought.
    EXPECT_NEAR(holder->Position().y, fighter.origin.y, 0.01f);
  }
}

TEST_F(SaintTest, APhaseAsksForMoreHoldersAtOnceAndBringsItsAttacksAtTheRise) {
  // Three bring it down, and the count starts again with the fourth.
  for (const int holder : {0, 1, 2, 3}) Break(holder);
  EXPECT_EQ(body->HoldersManager->CollapsedHoldersAmount, 1) << "the fourth counts for the next collapse";
  WoundTo(0.3f);
  EXPECT_EQ(body->HoldersManager->holdersToFall, 5);
  // The number of holders to break has changed with the wound, but the attacks are still those of
  // the old phase until it has risen.
  EXPECT_EQ(Draws(), std::set({STAFF, BEAMS, HANDS}));
  ASSERT_TRUE(AwaitTurn());
  EXPECT_EQ(Draws(), std::set({TRIPLE_STAFF, BEAMS, HANDS_LINE, ONSLAUGHT}));

  // Launched back to back without waiting, so that their cooldowns and the busy hands all bear on
  // the draw.
  mind->LaunchAction(BEAMS);
  mind->LaunchAction(HANDS_LINE);
  EXPECT_EQ(Draws(), std::set({STAFF, ONSLAUGHT})) << "cooldowns, and busy hands";
  mind->LaunchAction(ONSLAUGHT);
  mind->LaunchAction(STAFF);
  EXPECT_EQ(Draws(), std::set({STAFF})) << "nothing is left";
}

TEST_F(SaintTest, ACollapseCutsAnAttackShortAndLeavesTheArmQuick) {
  StandFromStaff(0);
  mind->LaunchAction(TRIPLE_STAFF);
  fighter.RunFrames(5);
  for (const int holder : {0, 1, 2}) Break(holder);
  ASSERT_TRUE(AwaitTurn());
  // A full attack makes three strikes; broken off after five frames it may have made one at most.
  EXPECT_LE(body->AttackArm->AttacksMadeAmount, 1);
  EXPECT_EQ(body->AttackArm->Get<engine::Animator>()->speed, 2);
}

TEST_F(SaintTest, TheStaffHitsWhoStaysAndMissesWhoRuns) {
  // The staff follows him, so even 12 units to the side he is hit, and exactly once.
  for (const float away : {-2.f, 0.f, 2.f, -12.f}) {
    SCOPED_TRACE(away);
    wounds.clear();
    StandFromStaff(away);
    mind->LaunchAction(STAFF);
    ASSERT_TRUE(AwaitTurn());
    EXPECT_EQ(wounds, std::vector<float>{boss->Stats.Strength.Final()});
    fighter.RunFrames(60);
  }
  wounds.clear();
  StandFromStaff(0);
  mind->LaunchAction(STAFF);
  // He runs only after 35 frames, when the strike is already on its way.
  fighter.RunFrames(35);
  fighter.Do("dash 14");
  ASSERT_TRUE(AwaitTurn());
  EXPECT_TRUE(wounds.empty());
}

TEST_F(SaintTest, MissesBringASweepThatIsJumped) {
  for (const bool jumps : {false, true}) {
    ASSERT_TRUE(AwaitTurn());
    wounds.clear();
    StandFromStaff(0);
    // Stands for ten strikes, enough to call for a sweep. The brain itself decides on that, so it
    // is started here and stopped again after one sweep.
    body->AttackArm->AttacksMadeAmount = 10;
    mind->StartBehaviour();
    ASSERT_TRUE(fighter.RunUntil([&] { return mind->IsPerformingAttack; }, 2));
    if (jumps) engine::Input::Press(InputActions::Jump);
    ASSERT_TRUE(fighter.RunUntil([&] { return !mind->IsPerformingAttack; }, 2));
    mind->StopBehaviour();
    engine::Input::Release(InputActions::Jump);
    fighter.RunFrames(150);
    EXPECT_EQ(wounds.size(), jumps ? 0u : 1u);
    // The sweep uses up the count, or another would follow at once.
    EXPECT_FALSE(mind->CanFireSweepAttack());
  }
}

TEST_F(SaintTest, ACollapseEndsASweepForGood) {
  ASSERT_TRUE(AwaitTurn());
  StandFromStaff(0);
  body->AttackArm->AttacksMadeAmount = 10;
  mind->StartBehaviour();
  // Lets the brain begin the sweep, so that the collapse falls before its blow.
  fighter.RunFrames(30);
  for (const int holder : {0, 1, 2}) Break(holder);
  // A sweep that was only delayed would show up within this time.
  EXPECT_FALSE(fighter.RunUntil([&] { return mind->IsPerformingAttack; }, 7.2f));
  EXPECT_TRUE(wounds.empty());
}

TEST_F(SaintTest, ThreeQuickStrikesLeaveTimeToDashAndDropBeamsInTheLastPhase) {
  // Set directly, since only the beams of this phase matter here and not the way to it.
  mind->CurrentPhase = Saint::Phases::Phase3;
  StandFromStaff(0);
  // Told apart by address, so a beam that stays out for many frames counts once. Three strikes
  // have to give three beams.
  std::set<const VozevudodDivineBeam*> beams;
  fighter.onFrame = [&] {
    for (const auto* beam : engine::Scene::FindAll<VozevudodDivineBeam>()) beams.insert(beam);
  };
  mind->LaunchAction(TRIPLE_STAFF);
  fighter.RunFrames(24);
  fighter.Do("dash 10");
  ASSERT_TRUE(AwaitTurn());
  fighter.onFrame = {};
  EXPECT_EQ(body->AttackArm->AttacksMadeAmount, 3);
  EXPECT_EQ(beams.size(), 3u);
  EXPECT_TRUE(wounds.empty());
}

TEST_F(SaintTest, TheOnslaughtAndTheBeamsAreEscapedBetweenTheirBlows) {
  StandAt(0);
  mind->LaunchAction(ONSLAUGHT);
  // He waits for the second of six blows and then dashes back through the gap, behind the staff.
  ASSERT_TRUE(fighter.RunUntil([&] { return body->AttackArm->AttacksMadeAmount == 2; }, 15));
  fighter.Do("dash -8");
  ASSERT_TRUE(AwaitTurn());
  EXPECT_EQ(body->AttackArm->AttacksMadeAmount, 6);
  EXPECT_TRUE(wounds.empty());

  fighter.Do("walk -5");
  for (int cast = 0; cast < 6; ++cast) PlacesOf<VozevudodDivineBeam>(BEAMS);
  EXPECT_TRUE(wounds.empty()) << "a unit from the nearest beam is far enough";
}

TEST_F(SaintTest, BeamsStandInOneOfFourRowsAndInTheOnslaughtsTrack) {
  const std::set<std::set<int>> rows{
      {-12, -8, -4, 1, 5, 9}, {-10, -6, -2, 2, 6}, {-13, -11, -9, -2, 0, 2, 9, 11, 13}, {-10, -8, -6, -1, 4, 6, 8}};
  for (int cast = 0; cast < 6; ++cast) {
    // The places of one cast must match a whole row; a mixture of two rows would fail.
    EXPECT_TRUE(rows.contains(PlacesOf<VozevudodDivineBeam>(BEAMS)));
    fighter.RunFrames(40);
  }
  EXPECT_EQ(PlacesOf<VozevudodDivineBeam>(ONSLAUGHT).size(), 6u);
  EXPECT_NEAR(mind->StaffRoot->Position().x, body->RightSweepAttackLimitPosition().x, 1);
}

TEST_F(SaintTest, HandsTakeEveryPointOnceOrRunAtThePlayerAndSpareTheBoards) {
  fighter.Do("jump -8");
  // Five points four units apart, with each visited at least once during the attack.
  EXPECT_EQ(PlacesOf<VozevudodSmashHand>(HANDS), std::set({-8, -4, 0, 4, 8}));
  fighter.RunFrames(120);
  EXPECT_TRUE(wounds.empty());
  StandAt(-2.5f);
  // The set is sorted, so its first element is the leftmost hand.
  EXPECT_EQ(*PlacesOf<VozevudodSmashHand>(HANDS_LINE).begin(), -10);
  EXPECT_EQ(wounds, std::vector<float>{boss->Stats.Strength.Final() / 2});
}

TEST_F(SaintTest, PooledBeamsTakeTheStrengthOfEachFight) {
  // The stronger mode comes first: in the second pass the pool may hold beams from it, and they
  // must not keep their higher damage.
  for (const auto mode : {GameModeManager::GAME_MODES::NEW_GAME_PLUS, GameModeManager::GAME_MODES::NEW_GAME}) {
    Core::GameModeManager->ChangeMode(mode);
    Begin();
    // Ten casts put used beams into the pool, so that the one measured afterwards can be a reused
    // one.
    for (int beam = 0; beam < 10; ++beam) body->CastArm->CastSingleBeam(fighter.origin);
    fighter.RunFrames(90);
    wounds.clear();
    body->CastArm->CastSingleBeam(Player().Position());
    fighter.RunFrames(90);
    ASSERT_FALSE(wounds.empty());
    // Four fifths of the strength, rounded up: a strength of 24 gives 19.2 and so a wound of 20.
    EXPECT_EQ(wounds[0], std::ceil(boss->Stats.Strength.Final() * 0.8f));
  }
}

TEST_F(SaintTest, AttacksWithoutARecordStillEnd) {
  // Called directly and not through LaunchAction, and it must still give the turn back.
  mind->IssueHandsLine();
  EXPECT_TRUE(AwaitTurn());
  mind->attacksConfig.clear();
  mind->LaunchAction(BEAMS);
  EXPECT_TRUE(AwaitTurn());
  // Exactly one error is expected, and the exchange takes it off the list once it has been
  // counted.
  EXPECT_EQ(std::exchange(errors.lines, {}).size(), 1u);
}
}  // namespace SaintTests
