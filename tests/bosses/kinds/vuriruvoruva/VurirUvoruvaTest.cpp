/*
 * Fights VurirUvoruva in D02Z01S06 and checks his entrance, his leap, the reach of his smash and
 * what his death sets off. He chooses his attacks himself throughout: a test waits with RunInto
 * for the state it needs, places the player and then compares the wounds.
 */
#include "bosses/RoomFight.h"
#include "bosses/kinds/vuriruvoruva/VurirUvoruvaBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"

namespace {
using Numbers = std::vector<float>;

class VurirUvoruvaTest : public RoomFight {
 protected:
  void SetUp() override { WalkInto("D02Z01S06"); }
  VurirUvoruvaBehaviour& Brain() const { return *boss->Get<VurirUvoruvaBehaviour>(); }
  bool Lands() { return RunInto("Landing", 0.3f); }
  static void Steer(float way) { engine::Input::SetAxis(InputActions::Move_Horizontal, way); }
};

TEST_F(VurirUvoruvaTest, TakesHisDecoysPlaceAndTheTwoAttacksTakeTurns) {
  EXPECT_NEAR(boss->Position().x, Brain().introJumpPoint->Position().x, 0.1f);
  EXPECT_TRUE(boss->SpriteRenderer->Visible());
  std::vector<std::string> attacks;
  Brain().OnAttackStarts.Add(&fighter, [&attacks](std::string_view name) { attacks.emplace_back(name); });
  ASSERT_TRUE(fighter.RunUntil([&] { return attacks.size() == 6; }, 30));
  // No two neighbours may be equal, so with two attacks they have to alternate.
  EXPECT_EQ(std::ranges::adjacent_find(attacks), attacks.end());
}

TEST_F(VurirUvoruvaTest, LeapsToWhereThePlayerWillBeButNotOverAGate) {
  ASSERT_TRUE(RunInto("Jump"));
  StandAt(5);
  wounds.clear();
  ASSERT_TRUE(Lands());
  EXPECT_EQ(wounds, Numbers{22});

  for (const float from : {14.f, 24.f}) {  // of the 30 units between the gates
    ASSERT_TRUE(RunInto("Jump"));
    const float west = Manager().Position().x;
    Player().Teleport({west + from, Manager().Position().y});
    Steer(1);
    ASSERT_TRUE(fighter.RunUntil([&] { return Brain().jumpAttack->IsMoving(); }));
    // Read in the frame in which the leap starts, while he is still running; afterwards he stops
    // short of this place.
    const float ahead = Player().Position().x + 6;
    Steer(0);
    ASSERT_TRUE(Lands());
    // From 14 the aim lies a little beyond 20 and is kept. From 24 it would lie beyond 30, so it
    // is held at 28.2.
    EXPECT_NEAR(boss->Position().x, std::min(ahead, west + 28.2f), 0.3f);
  }
}

TEST_F(VurirUvoruvaTest, HisMaceAndHisDrownedHurtInFrontOfHimAndCanBeJumped) {
  struct Case {
    float away;
    bool jumps;
    Numbers wounds;
  };
  for (const Case& one : {Case{3, false, {26}}, {7.8f, false, {26}}, {7.8f, true, {}}, {-2, false, {}}}) {
    SCOPED_TRACE(one.away);
    SetUp();
    ASSERT_TRUE(RunInto("Preparation"));
    boss->SetPosition(Manager().Position() + glm::vec3(15, 0, 0));
    // Turned round when he faces left, so that a positive distance is always in front of him and
    // -2 is behind his back.
    StandAt(boss->Status.Orientation == EntityOrientation::Left ? -one.away : one.away);
    wounds.clear();
    ASSERT_TRUE(RunInto("Smash", 0.25f));
    if (one.jumps) engine::Input::Press(InputActions::Jump);
    fighter.RunFrames(70);
    wounds.resize(std::min<size_t>(wounds.size(), 1));  // one may throw him onto the next
    EXPECT_EQ(wounds, one.wounds);
  }
}

TEST_F(VurirUvoruvaTest, HisDeathLoosensTheFirstChain) {
  // Cleared first, so that the last check can only pass through his death.
  Core::Events->SetFlag("BELL_PUZZLE1_ACTIVATED", false);
  for (int frame = 0; frame < 300 * 60 && !boss->Status.Dead; ++frame) fighter.Fight(*boss);
  fighter.Wait();
  ASSERT_TRUE(fighter.RunUntil([] { return Reached("peace"); }, 60));
  EXPECT_FALSE(boss);
  EXPECT_TRUE(Core::Events->GetFlag("BELL_PUZZLE1_ACTIVATED"));
}

}  // namespace
