/*
 * Plays the fight in a shaft whose floor rises, against three bodies that merge into one and
 * divide again. The fixture walks in and waits until the first moves are over. A test then either
 * lets the boss choose his attacks while Climb keeps the player above the fire, or calls TakeOver,
 * which stops the brain and the floor, and launches attacks one by one. Damage to the player
 * gathers in wounds, which tests clear just before what they measure. MERGE and DIVIDE change the
 * phase, so the order of the attacks matters.
 */
#include <set>

#include "bosses/RoomFight.h"
#include "bosses/kinds/anguish/AnguishBossfightConfig.h"
#include "bosses/kinds/anguish/FloatingWeapon.h"
#include "bosses/kinds/anguish/TrinityMinion.h"
#include "bosses/kinds/anguish/ZaroRuzareduzMasterBehaviour.h"
#include "camera/CameraNumericBoundaries.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/sound/Sounds.h"
#include "inventory/InventoryManager.h"
#include "player/ZerizazuDamageArea.h"
#include "projectiles/SplineFollowingProjectile.h"
#include "world/breakables/BreakableObject.h"
#include "world/mechanisms/ScrollableModulesManager.h"
#include "world/traps/TriggerBasedTrap.h"

namespace AnguishTests {
using enum MASTER_ANGUISH_ATTACKS;
using Numbers = std::vector<float>;
using Phase = MASTER_ANGUISH_STATES;

class AnguishTest : public RoomFight {
 protected:
  void SetUp() override {
    // SetUp is also called again in the middle of a test, where a callback of the round before
    // must not run on into the new fight.
    fighter.onFrame = {};
    WalkInto("D03Z01S06");
    fighter.RunFrames(50);  // he may be in a jump
    wounds.clear();
  }
  ZaroRuzareduzMasterBehaviour& Brain() const { return *boss->Get<ZaroRuzareduzMasterBehaviour>(); }
  SingleAnguishBehaviour& Body(int index) const { return *Brain().Bodies()[index]; }
  ScrollableModulesManager& Shaft() const { return *Brain().scrollManager; }
  float Bottom() const { return Shaft().camNumBound->BottomBoundary; }
  void StandInShaft(float x) { Player().Teleport({Shaft().Position().x + x, Shaft().Position().y}); }

  // The test chooses the attacks, and the floor stays in the picture.
  void TakeOver() {
    Brain().StopBehaviour();
    Shaft().speed = 0;
    // An attack that had begun may still be running, so the test waits for its end before it
    // launches its own.
    ASSERT_TRUE(IsFree());
  }
  bool IsFree() {
    return fighter.RunUntil([&] { return Brain().CanExecuteNewAction(); }, 25);
  }
  float NearestTwo() const {
    float nearest = 99;
    for (int i = 0; i < 3; ++i)
      nearest = std::min(nearest, glm::distance(Body(i).Position(), Body((i + 1) % 3).Position()));
    return nearest;
  }
  // Launches the attack without the draw and returns when the brain is free again. Use
  // LaunchActionFromBehaviourTree directly where the player has to act in the meantime.
  void Play(MASTER_ANGUISH_ATTACKS attack) {
    Brain().LaunchActionFromBehaviourTree(attack);
    ASSERT_TRUE(IsFree()) << engine::NameOf(attack);
  }
  // Counts since the last ForgetPlays, so call that first to count the sounds of a single attack.
  static size_t Heard(const std::string& sound) {
    return engine::Sounds::Played("event:/SFX/Bosses/Anguish/" + sound).size();
  }

  // The nearest board of the next row.
  engine::Rect BoardAbove() const {
    const glm::vec2 at = Player().Position();
    // Far outside the shaft, so that the first fitting board is nearer. Climb takes a result that
    // is still out there to mean that none was found.
    engine::Rect best{{1e6f, 0}, {1e6f, 0}};
    for (const engine::Collider* board : Shaft().Host().GetAllBelow<engine::Collider>()) {
      const engine::Rect area = board->WorldBounds();
      // Rows are about 2.25 apart. From a height of 10, tops between 11.75 and 12.75 belong to the
      // next row, and of these the board whose centre is nearest sideways wins.
      if (board->Host().tag == "Material:Wood" && std::abs(area.high.y - at.y - 2.25f) < 0.5f &&
          std::abs(area.Centre().x - at.x) < std::abs(best.Centre().x - at.x))
        best = area;
    }
    return best;
  }
  // He jumps whenever he is less than `height` above the lowest that the camera shows.
  void Climb(float seconds, float height = 4) {
    // The time is checked between jumps, not during them, so Climb(0.01f) makes exactly one jump.
    for (const double end = engine::Time::clock + seconds; engine::Time::clock < end;) {
      fighter.RunUntil([&] { return Player().Position().y < Bottom() + height; });
      const engine::Rect board = BoardAbove();
      ASSERT_LT(board.low.x, 1e5f) << "there is no board above " << Player().Position().y;
      const float x = board.Centre().x + engine::Random::Range(-1.f, 1.f);
      // A target right above him is moved aside: if he stands at 5.2 and x is 5, he jumps to 5.8.
      // The random shift before it varies where he lands.
      fighter.Do("jump " + std::to_string(std::abs(x - Player().Position().x) < 0.4f ? x + 0.8f : x));
      ASSERT_NEAR(Player().Position().y, board.high.y, 0.2f);
    }
  }
};

TEST_F(AnguishTest, TheShaftIsClimbedForFiveMinutesWhileEveryAttackComesToItsEnd) {
  struct {
    std::set<std::string> names;
    double last = engine::Time::clock, longest = 0;
  } seen;
  Brain().OnAttackStarts.Add(&fighter, [&seen](std::string_view name) {
    seen.names.emplace(name);
    // The exchange stores the present time and hands back the previous start, so the difference is
    // the gap between two attacks.
    seen.longest = std::max(seen.longest, engine::Time::clock - std::exchange(seen.last, engine::Time::clock));
  });
  float lowestBody = 99;
  int divided = 0, crowded = 0;  // frames
  fighter.onFrame = [&] {
    Player().Status.Invulnerable = true;
    // Crowding is counted in the divided phase alone, since merged bodies have no distance to
    // keep.
    if (Brain().GetAnguishState() == Phase::DIVIDED) ++divided, crowded += NearestTwo() < 2.5f;
    for (int i = 0; i < 3; ++i) lowestBody = std::min(lowestBody, Body(i).Position().y - Bottom());
  };
  const float start = Bottom();
  // The climb has two parts because MULTIAREA joins the draw below a quarter of his life. Together
  // they can bring up every attack name, which the count below demands.
  LeaveLife(0.28f);
  ASSERT_NO_FATAL_FAILURE(Climb(240));
  LeaveLife(0.2f);
  ASSERT_NO_FATAL_FAILURE(Climb(100));
  EXPECT_GT(Bottom() - start, 200);
  EXPECT_EQ(seen.names.size(), Brain().AttackNames().size());
  // The time since the last attack is included, or a boss who stopped for good would pass.
  EXPECT_LT(std::max(seen.longest, engine::Time::clock - seen.last), 18);
  EXPECT_GT(lowestBody, 2.5f) << "a body sinks into the fire";
  EXPECT_LT(float(crowded), 0.2f * float(divided)) << "one can't tell who is about to strike";
}

TEST_F(AnguishTest, TheSwordWinsWhileTheShaftRisesAtItsFastest) {
  Shaft().speed = 0.85f;
  fighter.onFrame = [] { Player().Status.Invulnerable = true; };
  for (const double end = engine::Time::clock + 600; !boss->Dead() && engine::Time::clock < end;) {
    // One jump as soon as the fire is near, then back to the sword. A long climb would leave no
    // time to strike.
    if (Player().Position().y < Bottom() + 3.5f) ASSERT_NO_FATAL_FAILURE(Climb(0.01f));
    const bool divided = Brain().GetAnguishState() == Phase::DIVIDED;
    for (int i = 0; i < 3; ++i) {
      // Once merged, all three turns measure the distance to the one master.
      const glm::vec2 away = (divided ? Body(i).Position() : boss->Position()) - Player().Position();
      // The reach is centred 1 above the player's position: a body 3 higher is in reach, since 3 -
      // 1 is 2, while one 2 lower is not, since that makes 3.
      if (std::abs(away.x) > 2.5f || std::abs(away.y - 1) > 2.5f) continue;
      Player().SetOrientation(away.x > 0 ? EntityOrientation::Right : EntityOrientation::Left);
      Press(InputActions::Attack);
      fighter.RunFrames(24);
      // One stroke for each pass, because the distances are out of date after its 24 frames.
      break;
    }
    fighter.RunFrames(1);
  }
  fighter.onFrame = {};
  ASSERT_TRUE(boss->Dead()) << Manager().BossCurrentLifeNormalized();
  EXPECT_TRUE(fighter.RunUntil([] { return Reached("peace"); }, 30));
}

TEST_F(AnguishTest, WhoDoesNotClimbBurnsAndIsLost) {
  // The brain stops but the floor keeps its speed, so the first wound has to come from the fire.
  Brain().StopBehaviour();
  ASSERT_TRUE(fighter.RunUntil([] { return Player().Status.Dead; }, 12));
  ASSERT_FALSE(wounds.empty());
  EXPECT_EQ(wounds.front(), 8);
  engine::Input::Press(InputActions::Jump);
  ASSERT_TRUE(fighter.RunUntil([] { return Fighter::HasControl() && !Player().Status.Dead; }, 20));
  EXPECT_TRUE(Reached("porch"));
}

TEST_F(AnguishTest, TheDrawKeepsMergingAndDividingApart) {
  TakeOver();
  const auto drawn = [&] {
    std::set<MASTER_ANGUISH_ATTACKS> attacks;
    // GetNewAttack is asked and nothing is launched. The sets below must match exactly, so there
    // are enough draws for each possible attack to turn up.
    for (int i = 0; i < 200; ++i) attacks.insert(Brain().GetNewAttack());
    return attacks;
  };
  EXPECT_EQ(drawn(), (std::set{MACE, MACE_AROUND, SHIELD, MERGE, COMBO2}));
  // A merge at 0.25 still leads to the phase where AREA stands alone, while the one at 0.24
  // further down adds MULTIAREA.
  LeaveLife(0.25f);
  Play(MERGE);
  EXPECT_EQ(drawn(), std::set{AREA});
  Play(AREA);
  EXPECT_EQ(drawn(), std::set{DIVIDE});
  Play(DIVIDE);
  EXPECT_EQ(drawn(), (std::set{SPEAR, MACE, MACE_AROUND, SHIELD, COMBO1, COMBO2}));
  EXPECT_TRUE(
      fighter.RunUntil([&] { return std::ranges::all_of(Brain().Bodies(), &SingleAnguishBehaviour::IsDancing); }, 3));
  LeaveLife(0.24f);
  Play(MERGE);
  EXPECT_EQ(drawn(), (std::set{AREA, MULTIAREA}));
}

TEST_F(AnguishTest, ASpearFliesWhereItWasAimedAndCanBeParriedOrLeft) {
  TakeOver();
  for (const std::string answer : {"stands", "leaves", "parries"}) {
    SCOPED_TRACE(answer);
    // With the body more than 3 to the left and the player 3 to the right, the spear has at least
    // 6 to cross, which leaves time for an answer.
    ASSERT_TRUE(fighter.RunUntil([&] { return Body(0).Position().x < Shaft().Position().x - 3; }));
    StandInShaft(3);
    Player().SetOrientation(EntityOrientation::Left);
    wounds.clear();
    Brain().LaunchActionFromBehaviourTree(SPEAR);
    // The answer begins only when the spear has stopped to strike. Had he walked off sooner, it
    // might have been aimed at his new place.
    ASSERT_TRUE(
        fighter.RunUntil([&] { return Body(0).spear->currentState == FloatingWeapon::FLOATING_WEAPON_STATES::STOP; }));
    if (answer == "leaves") fighter.Do("walk " + std::to_string(Player().Position().x - 4));
    if (answer == "parries") fighter.RunFrames(26), Press(InputActions::Parry);
    ASSERT_TRUE(IsFree());
    EXPECT_EQ(wounds, answer == "stands" ? Numbers{18} : Numbers());
  }
  for (const auto& [life, shots] : {std::pair{0.75f, 2u}, {0.5f, 3u}, {0.29f, 4u}}) {
    LeaveLife(life);
    // The plays are forgotten before each round, so the count is of this attack's shots: two at
    // 0.75 of his life, three at 0.5 and four at 0.29.
    engine::Sounds::ForgetPlays();
    Play(SHIELD);
    EXPECT_EQ(Heard("LanceShot"), shots);
  }
}

TEST_F(AnguishTest, CrashedSpearsBurstAtAMergeUnlessTheyWereBroken) {
  TakeOver();
  for (const bool breaks : {false, true, false, false, false, false, false}) {  // so that the pool comes round
    StandInShaft(0);
    Play(SPEAR);
    const engine::Ref<TriggerBasedTrap> trap = engine::Scene::FindAny<TriggerBasedTrap>();
    ASSERT_TRUE(trap);
    const float x = trap->Position().x - Shaft().Position().x;
    // He stands 1.6 behind the trap as it points and faces the way it does, so that his stroke
    // meets it. With the trap at 4 and pointing right, he stands at 2.4.
    StandInShaft(x + (trap->Host().Right().x > 0 ? -1.6f : 1.6f));
    Player().SetOrientation(trap->Host().Right().x > 0 ? EntityOrientation::Right : EntityOrientation::Left);
    if (breaks) Press(InputActions::Attack), fighter.RunFrames(40);
    // The flying spear may have hurt him already, and what follows must cost either 14 or nothing.
    wounds.clear();
    Play(MERGE);
    fighter.RunFrames(60);
    EXPECT_EQ(wounds, breaks ? Numbers() : Numbers{14});
    // Broken or burst, no trap may be left, or FindAny could return an old one in the next round.
    EXPECT_EQ(Count<TriggerBasedTrap>(), 0);
    Play(DIVIDE);
  }
}

TEST_F(AnguishTest, TheMaceAndTheBeamHurtAsTheChartSays) {
  TakeOver();
  StandInShaft(0);
  Play(MACE);
  EXPECT_EQ(wounds, Numbers{22});
  EXPECT_TRUE(Body(1).mace->Host().Active());
  // The beam is tried in the merged phase, to which AREA belongs in the draw.
  Play(MERGE);
  for (const float away : {0.f, 2.2f}) {
    StandAt(away);
    wounds.clear();
    Play(AREA);
    // At the centre the first wound must be 27, and further ones are not looked at; at 2.2 aside
    // there must be none.
    EXPECT_EQ(wounds.empty() ? 0 : wounds.front(), away == 0 ? 27 : 0);
  }
}

TEST_F(AnguishTest, AnArenaThatLacksPointsAndRecordsDoesNotStopTheFight) {
  TakeOver();
  AnguishBossfightConfig& arena = *boss->Get<ZaroRuzareduzMaster>()->bossfightPoints;
  arena.beamPoints.resize(1);
  arena.spearComboPointsL = arena.spearComboPointsR = {};
  Brain().attacksConfig.clear();
  // A division by a loop time of 0 would make the places infinite or not a number, which the last
  // line would notice in either sum.
  Brain().secondsToFullLoop = Body(0).secondsToFullLoop = 0;
  // The order takes AREA through both phases' rules: first while they are divided, then MULTIAREA
  // after the merge, and SPEAR once they are apart again.
  for (const auto attack : {AREA, COMBO1, COMBO2, MERGE, MULTIAREA, DIVIDE, SPEAR}) Play(attack);
  EXPECT_TRUE(std::isfinite(boss->Position().x + Body(0).Position().x));
}

TEST_F(AnguishTest, MinionsChaseBiteAndAreCutDown) {
  TakeOver();
  for (int summons = 0; summons < 2; ++summons) {  // the second is refused
    Brain().IssueShieldAttack();
    fighter.RunFrames(130);
    // The count stays at 3 after the second round too; had the summons been accepted, there would
    // be more.
    ASSERT_EQ(Count<TrinityMinion>(), 3);
  }
  ASSERT_TRUE(fighter.RunUntil([&] { return !wounds.empty(); }));
  EXPECT_EQ(wounds.front(), 10);
  // The loop asks for the count before each step, so FindAny has a minion to return. If the time
  // runs out, the check below fails.
  for (int frame = 0; frame < 90 * 60 && Count<TrinityMinion>() > 0; ++frame)
    fighter.Fight(*engine::Scene::FindAny<TrinityMinion>());
  EXPECT_EQ(Count<TrinityMinion>(), 0);
}

TEST_F(AnguishTest, EachDeathEndsAllAttacksAndLeadsBackToThePorch) {
  for (const Phase phase : {Phase::DIVIDED, Phase::MERGED, Phase::FINAL}) {
    SCOPED_TRACE(engine::NameOf(phase));
    SetUp();
    Brain().StopBehaviour();
    Player().Status.Invulnerable = true;
    // He has to be well above the start, so that the way back to the porch at the end is a real
    // one. The floor is held only afterwards.
    ASSERT_NO_FATAL_FAILURE(Climb(20));
    Shaft().speed = 0;
    Brain().IssueShieldAttack();
    fighter.onFrame = [] { Player().Status.Invulnerable = true; };
    fighter.RunFrames(130);
    // Both levels of life allow a merge, but 0.2 is low enough for it to lead to the final phase.
    LeaveLife(phase == Phase::FINAL ? 0.2f : 0.5f);
    if (phase != Phase::DIVIDED) Play(MERGE);
    Brain().LaunchActionFromBehaviourTree(phase == Phase::DIVIDED ? MACE : AREA);
    // The attack is still under way after these frames, so that death has something to break off.
    fighter.RunFrames(100);
    ASSERT_EQ(Brain().GetAnguishState(), phase);
    fighter.onFrame = {};
    // The brain is started again on purpose: death itself has to stop it, which the wait below
    // checks at each look. Without the callback, wounds would be noted again.
    Brain().StartBehaviour();

    // He falls past the lowest board.
    Player().Teleport({Player().Position().x, Bottom() + 1.2f});
    engine::Sounds::ForgetPlays();
    wounds.clear();
    (phase == Phase::DIVIDED ? *Body(0).Entity : *boss).Damage({.DamageAmount = 9999});
    EXPECT_EQ(Count<BossSpawnedAreaAttack>(), 0);
    ASSERT_TRUE(fighter.RunUntil([&] {
      // The two must differ, and the second is negated, so he has control exactly when the last
      // body is dead.
      EXPECT_NE(Fighter::HasControl(), !Body(2).IsDead());
      EXPECT_FALSE(Brain().CanExecuteNewAction());
      return Body(2).IsDead();
    }));
    EXPECT_EQ(Count<TrinityMinion>() + Count<SplineFollowingProjectile>(), 0);
    EXPECT_EQ(Heard("Burst") >= 8, phase == Phase::FINAL);
    ASSERT_TRUE(fighter.RunUntil([] { return Reached("peace"); }));
    fighter.RunFrames(150);
    // Nothing may hurt him after the killing blow, although he was left close to the fire with his
    // protection gone.
    EXPECT_EQ(wounds, Numbers());
    EXPECT_TRUE(Fighter::HasControl() && Core::InventoryManager->CheckBossKey(2));
    EXPECT_NEAR(Player().Position().y, Manager().Position().y, 0.2f);
    EXPECT_LT(Player().Position().x, Manager().Position().x);
  }
}

TEST_F(AnguishTest, HeMayClimbWhileTheyAppearAndIsNotHurtBeforeTheyFight) {
  // The fixture has already begun the fight, so he leaves and comes back to see the bodies appear.
  // The boss has to be looked up again, since the old one belonged to the room he left.
  Enter("D01Z01S01");
  Enter("D03Z01S06");
  boss = Manager().Boss;
  // A reference, so that the callback and the wait below see the value change.
  const bool& ignoresBlows = boss->Get<ZaroRuzareduzMaster>()->Invencible;
  fighter.onFrame = [&] {
    if (Reached("intro")) EXPECT_TRUE(Fighter::HasControl());
    // The first body can be hit exactly while the master does not ignore blows.
    EXPECT_NE(Body(0).Entity->DamageArea->DamageAreaCollider()->Enabled(), ignoresBlows);
  };
  // WalkInto was not used for this visit, so the wounds have to be noted by hand.
  Player().OnDamageTaken.Add(&fighter, [&](float life) { wounds.push_back(life); });
  while (!Reached("intro")) fighter.Approach(*boss);
  ASSERT_NO_FATAL_FAILURE(Climb(0.01f));
  EXPECT_TRUE(Reached("intro"));
  EXPECT_GT(Player().Position().y, Shaft().Position().y + 2);
  ASSERT_TRUE(fighter.RunUntil([&] { return !ignoresBlows; }));
  Body(0).Entity->Damage({.DamageAmount = 10});
  EXPECT_TRUE(Reached("intro"));
  // A blow to one body comes off the master's life: 10 there are 10 here.
  EXPECT_EQ(boss->CurrentLife(), boss->Stats.Life.CurrentMax() - 10) << "though it looks like a wound";
  Player().Teleport(Shaft().Position() + glm::vec3(0, -1.5f, 0));  // into the fire
  ASSERT_TRUE(fighter.RunUntil([] { return Reached("fight"); }));
  EXPECT_EQ(wounds, Numbers());
}

TEST_F(AnguishTest, WhoClimbsAheadUpToTheSmokeIsSeenAllTheTime) {
  Enter("D01Z01S01");
  Enter("D03Z01S06");
  boss = Manager().Boss;
  while (!Reached("intro")) fighter.Approach(*boss);
  float highest = 0;
  int unseen = 0;  // frames
  fighter.onFrame = [&] {
    Player().Status.Invulnerable = true;
    const engine::Rect body = Player().DamageArea->DamageAreaCollider()->WorldBounds();
    const engine::Rect picture = engine::Camera::Main()->ViewBounds();
    // Both corners of his box must be in the picture, so a head cut off at the top counts as
    // unseen.
    unseen += !picture.Contains(body.low) || !picture.Contains(body.high);
    highest = std::max(highest, body.low.y - Bottom());
  };
  // With a height of 8 instead of the usual 4 he jumps on early and keeps far ahead of the floor.
  ASSERT_NO_FATAL_FAILURE(Climb(30, 8));
  for (int jumps = 0; jumps < 10; ++jumps) Press(InputActions::Jump), fighter.RunFrames(45);
  EXPECT_EQ(unseen, 0);
  // Makes sure that he really came up high; otherwise the count of unseen frames would prove
  // nothing.
  EXPECT_GT(highest, 10);
}

TEST_F(AnguishTest, NoneAppearsInsideAPlayerWhoJumpedOntoTheFirstBoard) {
  Enter("D01Z01S01");
  Enter("D03Z01S06");
  boss = Manager().Boss;
  // This is the place of a first board to the left. He waits there without input while the bodies
  // appear.
  Player().Teleport(Shaft().Position() + glm::vec3(-5.8f, 2.2f, 0));
  float nearest = 99;
  ASSERT_TRUE(fighter.RunUntil(
      [&] {
        for (const SingleAnguishBehaviour* body : Brain().Bodies())
          nearest = std::min(nearest, glm::distance(body->Position(), Player().Position()));
        return Reached("fight");
      },
      15));
  EXPECT_GT(nearest, 2.5f);
  // He must still be up there at the end. Had he fallen, the distance would say nothing about that
  // board.
  EXPECT_GT(Player().Position().y, Shaft().Position().y + 2);
}

}  // namespace AnguishTests
