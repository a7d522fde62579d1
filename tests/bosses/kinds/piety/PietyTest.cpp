/*
 * Drives one fight through its attacks, stages and death, by placing the player at set distances,
 * pressing inputs and waiting for animator states. The fixture enters the room before a test, and
 * most tests replace the random generator or the boss's counters so that the wanted attack comes
 * next. Outcomes are read from the shared wounds list, from the places of roots and bushes, and
 * from music parameters. Loops that need a fresh fight call SetUp again, and those that go on in
 * the same fight empty the wounds instead.
 */
#include "bosses/RoomFight.h"
#include "bosses/kinds/piety/BossScripting.h"
#include "bosses/kinds/piety/PietyMonsterBehaviour.h"
#include "bosses/kinds/piety/PietyRoots.h"
#include "bosses/kinds/piety/PietyThorns.h"
#include "inventory/InventoryManager.h"

namespace {
using Stage = PietyMonster::BossStatus;
using Numbers = std::vector<float>;

class PietyTest : public RoomFight {
 protected:
  void SetUp() override { WalkInto("D04Z01S04"); }
  // The replaced generator is global, so a fixed draw would otherwise reach into the next test.
  void TearDown() override { engine::Random::Replace(nullptr); }

  PietyMonster& Piety() const { return static_cast<PietyMonster&>(*boss); }
  // This draw and the one in AlwaysClaw lie a hundredth apart, so the pair also pins the boundary
  // between the two attacks: 0.45 still stomps, 0.46 already claws.
  static void AlwaysStomp() {
    engine::Random::Replace([] { return 0.45f; });
  }
  static void AlwaysClaw() {
    engine::Random::Replace([] { return 0.46f; });
  }
  static float Music(const char* name) {
    return engine::Scene::FindAny<BossScripting>()->sound.Parameter(name).Value();
  }
  // Offsets from the boss, rounded to tenths and sorted, so that lists can be compared with
  // literals whatever order the scene returns. An offset of 2.84 becomes 28.4, then 28, then 2.8.
  template <class T>
  Numbers PlacesOf() const {
    Numbers places;
    for (const T* one : engine::Scene::FindAll<T>())
      places.push_back(std::round((one->Position().x - boss->Position().x) * 10) / 10);
    std::ranges::sort(places);
    return places;
  }
  // It has stomped twice, and he stands so far away.
  void AskForVolley(float away) {
    StandAt(away);
    // Sets the counter by hand instead of playing two stomps.
    Piety().PietyBehaviour->StompAttackCounter = 2;
    ASSERT_TRUE(RunInto("StartSpit"));
  }
};

TEST_F(PietyTest, WalksUpAndItsClawCanBeParriedButNotDashedThrough) {
  AlwaysClaw();
  ASSERT_TRUE(RunInto("Walk"));
  ASSERT_TRUE(RunInto("Claw", 0.75f));
  Press(InputActions::Parry);
  ASSERT_TRUE(RunInto("Claw", 1.5f));
  EXPECT_EQ(wounds, Numbers());

  ASSERT_TRUE(RunInto("Idle"));
  StandAt(2.5f);
  ASSERT_TRUE(RunInto("Claw", 0.75f));
  Press(InputActions::Dash);
  ASSERT_TRUE(RunInto("Claw", 1.5f));
  // The dash spares him nothing. Comparing the whole list also rules out a second hit by the same
  // claw.
  EXPECT_EQ(wounds, Numbers{24});
}

TEST_F(PietyTest, ItsBodyStopsADashExceptUnderTheLiftedHoofAndThenItTurns) {
  AlwaysStomp();
  StandAt(2);
  Press(InputActions::Dash);
  ASSERT_TRUE(RunInto("Stomp", 0.6f));
  // Away is signed: still above 1.1 means the body has held him on his side, while below -1.1,
  // after the second dash, means he has come out on the other.
  EXPECT_GT(Away(), 1.1f);
  Press(InputActions::Dash);
  ASSERT_TRUE(RunInto("Stomp", 1.5f));
  EXPECT_LT(Away(), -1.1f);
  EXPECT_EQ(wounds, Numbers());
  ASSERT_TRUE(RunInto("TurnAround"));
  ASSERT_TRUE(RunInto("Idle"));
  EXPECT_TRUE(Piety().FacesLeft() && boss->SpriteRenderer->flipX);
}

TEST_F(PietyTest, RootsFollowAStompAndASecondStompAllowsAVolley) {
  AlwaysStomp();
  // Both passes share one fight, as the stomp counter has to carry over from the first to the
  // second.
  for (const bool second : {false, true}) {
    StandAt(2);
    ASSERT_TRUE(RunInto("Stomp"));
    StandAt(7);
    ASSERT_TRUE(RunInto("Stomp", 1.8f));
    const Numbers roots = PlacesOf<PietyRoot>();
    ASSERT_EQ(roots.size(), 2u);
    // Either place is rounded to a tenth, which can shift their difference by up to 0.1, hence the
    // tolerance.
    EXPECT_NEAR(roots[1] - roots[0], 2, 0.11f);
    EXPECT_EQ(std::exchange(wounds, {}), Numbers{15});
    EXPECT_EQ(RunInto("StartSpit", 0, 1.2f), second);
  }
}

TEST_F(PietyTest, AVolleyGrowsWithItsWoundsAndLeavesBushes) {
  // The bounds are inclusive: 0.76 of its life still gives one thorn, exactly 0.75 gives two and
  // exactly 0.5 gives three.
  for (const auto& [life, thorns] : {std::pair{0.76f, 1}, {0.75f, 2}, {0.5f, 3}}) {
    SetUp();
    LeaveLife(life);
    // Lost life brings a smash first, which must be over before a volley can be asked for.
    ASSERT_TRUE(RunInto("SmashToIdle"));
    AskForVolley(8);
    // He leaves once the spit has begun. The thorns still come down near 8, where he stood, and
    // the boss has to turn after him.
    StandAt(-9);
    ASSERT_TRUE(RunInto("TurnAround", 0.7f));
    const Numbers bushes = PlacesOf<PietyBush>();
    EXPECT_EQ(int(bushes.size()), thorns);
    EXPECT_TRUE(std::ranges::any_of(bushes, [](float x) { return std::abs(x - 8) < 0.8f; })) << bushes.front();
    EXPECT_FALSE(Piety().PietyBehaviour->CanSpit());
  }
}

TEST_F(PietyTest, AThornHurtsAndBreaksUnlessHeDashes) {
  for (const bool dashes : {false, true}) {
    SetUp();
    AskForVolley(8);
    ASSERT_TRUE(fighter.RunUntil([] { return Count<ThornProjectile>() > 0; }));
    const engine::Ref<ThornProjectile> thorn = engine::Scene::FindAny<ThornProjectile>();
    ASSERT_TRUE(fighter.RunUntil([&] { return thorn->Position().y - Player().Position().y < 3; }));
    if (dashes) Press(InputActions::Dash);
    ASSERT_TRUE(fighter.RunUntil([&] { return thorn->IsBroken; }));
    EXPECT_EQ(std::exchange(wounds, {}), dashes ? Numbers() : Numbers{15});
    // The flag counts as 0 or 1: a thorn that he dashes through leaves one bush, a thorn that hits
    // him leaves none.
    EXPECT_EQ(Count<PietyBush>(), dashes);
    // The reference turns false once the broken thorn has been destroyed.
    ASSERT_TRUE(fighter.RunUntil([&] { return !thorn; }, 4));
  }
}

TEST_F(PietyTest, ABushStingsADashAndFallsToSwordHoofAndSmash) {
  for (const std::string end : {"dash", "sword", "hoof", "smash"}) {
    SCOPED_TRACE(end);
    SetUp();
    AskForVolley(7);
    StandAt(9.3f);
    ASSERT_TRUE(fighter.RunUntil([] { return Count<PietyBush>() == 1; }));
    if (end == "dash") Press(InputActions::Dash);
    if (end == "sword") Press(InputActions::Attack);
    if (end == "smash") LeaveLife(0.85f);
    if (end == "hoof") StandAt(10.3f);
    EXPECT_TRUE(fighter.RunUntil([] { return Count<PietyBush>() == 0; }, end == "hoof"    ? 5
                                                                         : end == "smash" ? 2.5f
                                                                                          : 1));
    // Only the dash costs him a wound; the other three ways remove the bush at no cost.
    EXPECT_EQ(std::exchange(wounds, {}), end == "dash" ? Numbers{15} : Numbers());
  }
}

TEST_F(PietyTest, ANewStageBringsOneSmashAndTheNextWaitsForABlow) {
  StandAt(2);
  LeaveLife(0.5f);
  ASSERT_TRUE(RunInto("Smash", 1.8f));
  EXPECT_EQ(Piety().CurrentBossStatus, Stage::Forth);
  // Only the first wound is checked, as the roots around him may add more.
  EXPECT_EQ(wounds.front(), 34);
  EXPECT_EQ(PlacesOf<PietyRoot>(), (Numbers{-5.8f, -4.3f, -2.8f, 2.8f, 4.3f, 5.8f}));
  EXPECT_EQ(Music("Intensity"), 5);

  // Life drops again while the smash is running. The stage stays at Forth through the walk and
  // moves on only with the next smash.
  LeaveLife(0.1f);
  StandAt(-7);
  ASSERT_TRUE(RunInto("SmashToIdleReverse"));
  ASSERT_TRUE(RunInto("Walk"));
  EXPECT_TRUE(boss->SpriteRenderer->flipX);
  EXPECT_EQ(Piety().CurrentBossStatus, Stage::Forth);
  ASSERT_TRUE(RunInto("Smash", 1.8f));
  EXPECT_EQ(Piety().CurrentBossStatus, Stage::Sixth);
  EXPECT_EQ(Count<PietyRoot>(), 10);
  EXPECT_EQ(Music("Intensity"), 8);
  EXPECT_EQ(Music("State4"), 1);
}

TEST_F(PietyTest, FallsToTheSwordAndLeavesItsRelic) {
  // At 60 frames a second this allows five minutes, so a fight that cannot be won ends in a failed
  // check and not in an endless loop.
  for (int frame = 0; frame < 300 * 60 && !boss->Status.Dead; ++frame) fighter.Fight(*boss);
  fighter.Wait();
  EXPECT_EQ(Music("Ending"), 1);
  ASSERT_TRUE(fighter.RunUntil([] { return Reached("peace") && Fighter::HasControl(); }, 60));
  EXPECT_TRUE(Shows("Breathing"));
  EXPECT_TRUE(Core::InventoryManager->IsRelicOwned("RE10"));
}

}  // namespace
