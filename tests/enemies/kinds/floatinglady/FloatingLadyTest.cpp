/*
 * Plays against the MeltedLady and the InkLady, who vanish and reappear at teleport points and
 * attack from there. Meet builds the level, the points and the lady, and after that time is run
 * through the Fighter, whose count of wounds tells whether her attacks got through. The tests
 * follow her by the names of her animations, and compare her place with the points they laid out.
 */
#include "Fighter.h"
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/attacks/ZadudIdevBeamAttack.h"
#include "enemies/kinds/floatinglady/InkLady.h"
#include "enemies/kinds/floatinglady/MeltedLadyBehaviour.h"
#include "engine/input/Input.h"
#include "engine/math/Random.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "trials/Trial.h"

namespace {

class FloatingLadyTest : public GameTest {
  static inline const bool level = AddLevel("D98Z01S02");

 protected:
  // The player stands at 0, and she begins at 6.
  void Meet(const std::string& kind, std::initializer_list<float> points) {
    // Passing through the first level makes the next call a real change of level, even when an
    // earlier row of a loop already ended there.
    Enter(kFirstLevel);
    Enter("D98Z01S02");
    // A fixed seed makes her random choices repeat from run to run.
    engine::Random::Seed(1);
    fighter.unkillable = true;
    fighter.wounds = 0;
    // A random offset of 0 makes her appear exactly at the point, which the tolerance of 0.01 in
    // the tests relies on.
    for (const float x : points)
      Spawn<MeltedLadyTeleportPoint>("level/lady-point", {x, 0}).RndHorizontalTeleportPosition = 0;
    lady = &Spawn<FloatingLady>("Enemies/" + kind, {6, 0});
    lady->Stats.Life.Base = 500;
    lady->SetCurrentLife(500);
    lady->Stats.Strength.Base = 10;
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  bool Reaches(engine::AnimatorId state, float seconds = 10) {
    return fighter.RunUntil([&] { return lady->Animator->IsName(state); }, seconds);
  }
  float X() const { return lady->Position().x - Here().x; }
  // From where she appears until she vanishes.
  int CountAttacks() {
    // Counts the frames on which the Attack animation begins, not those on which it is shown: off,
    // on, on, off, on makes two. The count ends with the first frame of Teleport Out.
    int attacks = 0;
    bool was = false;
    EXPECT_TRUE(fighter.RunUntil([&] {
      const bool is = lady->Animator->IsName("Attack");
      attacks += is && !was;
      was = is;
      return lady->Animator->IsName("Teleport Out");
    }));
    return attacks;
  }
  void Press(engine::Action action) {
    engine::Input::Press(action);
    fighter.RunFrames(2);
    engine::Input::Release(action);
  }
  // Puts the player 1.4 to her right, facing her, and returns once the stroke has cost her life.
  // The player stays there afterwards, which later steps of a test have to allow for.
  void StrikeFromBehind() {
    const float life = lady->CurrentLife();
    Player().Teleport({lady->Position().x + 1.4f, Here().y});
    Player().SetOrientation(EntityOrientation::Left);
    Press(InputActions::Attack);
    ASSERT_TRUE(fighter.RunUntil([&] { return lady->CurrentLife() < life; }, 0.5f));
  }

  Fighter fighter;
  engine::Ref<FloatingLady> lady;
};

TEST_F(FloatingLadyTest, GoesFromPointToPointAndAttacksAtEach) {
  // In the first row she already stands at 6, so she goes to -2.5 and then comes back. In the last
  // row 6 is the place where she was spawned, not a point.
  const struct {
    const char* kind;
    std::initializer_list<float> points;
    float first, second;
    int firstAttacks, secondAttacks;
  } cases[] = {{"MeltedLady", {6, -2.5f}, -2.5f, 6, 3, 3},
               {"InkLady", {4, 7}, 4, 7, 1, 1},
               {"MeltedLady", {4}, 4, 4, 3, 3},       // the only point is used again
               {"MeltedLady", {4, 16}, 4, 6, 3, 0}};  // too far: she goes home, and rests
  for (const auto& row : cases) {
    SCOPED_TRACE(std::string(row.kind) + " " + std::to_string(row.second));
    Meet(row.kind, row.points);
    lady->Behaviour->ActivationDistance = 20;
    ASSERT_TRUE(Reaches("Teleport In"));
    EXPECT_NEAR(X(), row.first, 0.01f);
    EXPECT_EQ(CountAttacks(), row.firstAttacks);
    EXPECT_GT(fighter.wounds, 0);
    ASSERT_TRUE(Reaches("Teleport In"));
    EXPECT_NEAR(X(), row.second, 0.01f);
    EXPECT_EQ(CountAttacks(), row.secondAttacks);
  }
}

TEST_F(FloatingLadyTest, WithoutAPointSheIsReportedAndGone) {
  Meet("InkLady", {});
  LoggedErrors errors;
  fighter.RunFrames(5);
  EXPECT_FALSE(lady->Host().Active());
  // One line after five frames means that the missing point is reported once and not on every
  // frame.
  EXPECT_EQ(errors.lines.size(), 1u);
}

TEST_F(FloatingLadyTest, AStrokeSendsTheMeltedLadyAwayAndHerShotCanBeGuarded) {
  Meet("MeltedLady", {3, 9});
  ASSERT_TRUE(Reaches("Attack"));
  StrikeFromBehind();
  // One second is the limit here, because the stroke should cut her stay at 3 short and send her
  // straight to 9.
  ASSERT_TRUE(Reaches("Teleport In", 1));
  EXPECT_NEAR(X(), 9, 0.01f);

  // The stroke left the player at about 4.4 facing left, and a guard against her at 9 needs him
  // turned round.
  Player().SetOrientation(EntityOrientation::Right);
  ASSERT_TRUE(Reaches("Attack"));
  fighter.RunFrames(38);
  Press(InputActions::Parry);
  fighter.RunFrames(25);
  EXPECT_EQ(fighter.wounds, 0);
  EXPECT_EQ(CountAttacks(), 3);
}

TEST_F(FloatingLadyTest, TheInkLadyFlinchesOnlyAtRestAndHerBeamDiesWithHer) {
  Meet("InkLady", {3, 9});
  ASSERT_TRUE(Reaches("Attack"));
  StrikeFromBehind();
  // The same stroke is tried in two states: during Attack no flinch may follow for a whole second,
  // at Idle it must come within 0.3.
  EXPECT_FALSE(Reaches("Hurt", 1));
  ASSERT_TRUE(Reaches("Idle"));
  StrikeFromBehind();
  EXPECT_TRUE(Reaches("Hurt", 0.3f));

  ASSERT_TRUE(Reaches("Attack"));
  fighter.RunFrames(25);
  // With 1 life left the next stroke kills her in the middle of her beam.
  lady->SetCurrentLife(1);
  StrikeFromBehind();
  fighter.RunFrames(20);
  // The area of the beam is checked before the wait for her to go, so it must have been switched
  // off by her death and not by her removal.
  EXPECT_FALSE(lady->Host().GetBelow<ZadudIdevBeamAttack>()->AttackArea->Host().Active());
  EXPECT_TRUE(fighter.RunUntil([&] { return !lady->Host().Active(); }, 2));
}
}  // namespace
