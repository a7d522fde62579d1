/*
 * Checks the worm boss of room D02Z01S07: the baby that seizes the player, the head, the tails,
 * the draw of attacks and the death. Most tests first call TakeOver, which stops the boss's own
 * choice, then launch an action, run a set number of frames and look at positions or wounds.
 * IsFree closes an action by running frames until the brain accepts another. Positions are
 * measured either from Middle or from the manager, which lies ten units to its left, so the two
 * scales must not be mixed.
 */
#include <set>

#include "Hearing.h"
#include "bosses/RoomFight.h"
#include "bosses/kinds/durereveva/DurereVeva.h"
#include "bosses/kinds/durereveva/DurereVevaBehaviour.h"
#include "bosses/kinds/durereveva/DurereVevaTailAttack.h"
#include "bosses/kinds/durereveva/ZazazUravGrabManager.h"
#include "enemies/attacks/BodyChain.h"
#include "engine/math/Random.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "projectiles/Projectile.h"
#include "world/scenery/FlameWalls.h"
#include "world/traps/SimpleDamageArea.h"

namespace DurereVevaTests {
using enum DUREREVEVA_ATTACKS;

class DurereVevaTest : public RoomFight {
 protected:
  void SetUp() override {
    // A per-frame action left by an earlier use must not run while the room is entered, and the
    // fixed seed gives each test the same sequence of random numbers.
    fighter.onFrame = {};
    engine::Random::Seed(1);
    WalkInto("D02Z01S07");
  }
  ~DurereVevaTest() override { engine::Random::Replace(nullptr); }

  DurereVevaBehaviour& Brain() const { return *boss->Get<DurereVevaBehaviour>(); }
  ZazazUravGrabManager& Baby() const { return *Brain().zazazUrav; }
  static float Middle() { return Manager().Position().x + 10; }
  static void Stand(float x) { Player().Teleport({Middle() + x, Manager().Position().y}); }
  void WalkTo(float x) { fighter.Do("walk " + std::to_string(Middle() + x)); }
  // Not a mere query: it runs the game for up to 30 seconds until the brain is ready, so wounds
  // and positions may change during the call.
  bool IsFree() {
    return fighter.RunUntil([&] { return Brain().CanExecuteNewAction(); }, 30);
  }
  // The test chooses the attacks, from before the first one.
  void TakeOver() {
    Brain().StopBehaviour();
    ASSERT_TRUE(IsFree());
  }
  // Searches with Search::All because links switched off by one call must be found again by the
  // next that switches them on.
  static void LetNeckHurt(bool hurts) {
    for (SimpleDamageArea* link : engine::Scene::FindAll<SimpleDamageArea>(engine::Search::All))
      link->Host().SetActive(hurts);
  }
  // Forces the kind by replacing the random source with the middle of the wanted third: kinds 0, 1
  // and 2 give about 0.17, 0.5 and 0.83. The share is static because the lambda captures nothing.
  // The source is put back right after the launch, so the kind has to be drawn within that call.
  void LaunchMultiAttack(MULTI_ATTACKS kind) {
    static float share;
    share = (float(kind) + 0.5f) / 3;
    engine::Random::Replace([] { return share; });
    Brain().LaunchAction(MULTI_ATTACK);
    engine::Random::Replace(nullptr);
  }
};

TEST_F(DurereVevaTest, BabyKillsWhoStaysOnTheMarkAndHeComesBackWhole) {
  Core::SpawnManager->SetActivePriedieuManually("D02Z01S07", "D02Z01S07-altar");
  fighter.unkillable = false;
  int frame = 0;
  fighter.onFrame = [&] {  // he drinks all the time
    if (!Baby().HasGrabbedZerizazu()) Player().Stats.Flask.SetToCurrentMax();
    // Presses on odd frames and releases on even ones, so that each press counts as a new one.
    ++frame % 2 ? engine::Input::Press(InputActions::Flask) : engine::Input::Release(InputActions::Flask);
  };
  ASSERT_TRUE(fighter.RunUntil([&] { return Baby().HasGrabbedZerizazu(); }, 5));
  const float life = boss->CurrentLife();
  // While the baby holds the player, the boss must lose no life.
  boss->Damage(Hit{.DamageAmount = 10});
  EXPECT_EQ(boss->CurrentLife(), life);
  // Brackets the moment of death: after 170 frames he is hidden and helpless but alive, and 30
  // frames later he is dead.
  fighter.RunFrames(170);
  EXPECT_FALSE(Player().Status.Dead || Player().SpriteRenderer->Enabled() || Fighter::HasControl());
  EXPECT_EQ(Player().Stats.Flask.Current(), Player().Stats.Flask.CurrentMax());
  fighter.onFrame = {};
  fighter.RunFrames(30);
  EXPECT_TRUE(Player().Status.Dead && !Player().SpriteRenderer->Enabled());
  engine::Input::Press(InputActions::Jump);
  const bool back = fighter.RunUntil([] { return Core::Logic->Zerizazu && !Player().Status.Dead; });
  // Released before the assertion, which would leave the function on failure with the button still
  // held.
  engine::Input::Release(InputActions::Jump);
  ASSERT_TRUE(back && fighter.RunUntil(&Fighter::HasControl));
  EXPECT_TRUE(Player().SpriteRenderer->Enabled() && !Player().Status.Invulnerable && Reached("porch"));
}

TEST_F(DurereVevaTest, BabyCarriesHimOutOfTheWallWhereItSeizedHim) {
  constexpr float kAtTheGate = 9.2f, kOpen = 8.5f;  // units from the middle; the gates' walls begin there
  for (const float side : {-1.f, 1.f}) {
    // The first side uses the room that SetUp entered; the second needs a baby that has not seized
    // anybody yet.
    if (side > 0) WalkInto("D02Z01S07");
    fighter.unkillable = false;
    fighter.onFrame = [&] {
      // Puts him back at 9.2 on every frame until he is seized, so the grab has to start beyond
      // the 8.5 where the wall begins.
      if (!Baby().HasGrabbedZerizazu()) Stand(kAtTheGate * side);
    };
    ASSERT_TRUE(fighter.RunUntil([&] { return Baby().HasGrabbedZerizazu(); }, 8));
    fighter.onFrame = {};
    fighter.RunFrames(60);
    EXPECT_LT(std::abs(Baby().Position().x - Middle()), kOpen) << side;
  }
}

TEST_F(DurereVevaTest, LeavingInTheBabysHandsGivesEverythingBack) {
  ASSERT_TRUE(fighter.RunUntil([&] { return Baby().HasGrabbedZerizazu(); }, 5));
  Enter("D01Z01S01");
  EXPECT_TRUE(Fighter::HasControl() && Player().SpriteRenderer->Enabled() && !Player().Status.Invulnerable);
}

TEST_F(DurereVevaTest, TheWormIsHeardAlthoughNobodySeesItBeforeItsIntro) {
  fighter.onFrame = [&] {
    // Set before the walk in, so it already holds when the boss appears. The check of boss comes
    // first because frames also run while there is none.
    if (boss && Reached("porch")) boss->SetPosition({boss->Position().x, Manager().Position().y - 5, 0});
  };
  WalkInto("D02Z01S07");
  EXPECT_EQ(std::ranges::count(Hearing::Effects(), "event:/SFX/Bosses/DurereVeva/Alive"), 1);
}

TEST_F(DurereVevaTest, BabyMissesWhoWalksOffInTheSwoopAndTheHeadBobSetsThePause) {
  TakeOver();
  fighter.RunFrames(100);
  const double start = engine::Time::clock;
  const glm::vec3 home = Baby().Position();
  Brain().LaunchAction(BABY_GRAB);
  WalkTo(-2);
  // Waits for a moment on the clock rather than for a span, so the time spent walking to -2 is
  // included.
  fighter.RunUntil([&] { return engine::Time::clock > start + 2.4; });
  WalkTo(-6);
  // He is already at -6, yet the grab point stays near -2: the aim was taken before he walked off.
  EXPECT_NEAR(Baby().grabPointTransform->Position().x, Middle() - 2, 0.5f);
  ASSERT_TRUE(IsFree());
  EXPECT_NEAR(engine::Time::clock - start, 8, 0.15);
  EXPECT_FALSE(Baby().HasGrabbedZerizazu());
  EXPECT_NEAR(Baby().Position().x, home.x, 0.01f);
  fighter.RunFrames(30);
  EXPECT_GT(Baby().Position().y, home.y) << "each grab leaves it lower";
}

// The body is loose meanwhile, and the bobbing head draws it up a little each time.
TEST_F(DurereVevaTest, WhileTheBabyGrabsTheHeartRisesOutOfTheGroundButNotTheWholeWorm) {
  TakeOver();
  for (int grab = 0; grab < 3; ++grab) {
    Brain().LaunchAction(BABY_GRAB);
    fighter.RunFrames(100);
    // Moves him away once the swoop is under way, to -6, -2 and -6 in turn, so that the grab
    // misses and runs to its end.
    Stand(grab % 2 ? -2 : -6);
    ASSERT_TRUE(IsFree());
    const auto isAbove = [](const auto& link) { return link->Position().y > Manager().Position().y; };
    // Link 11 is the heart and must be above ground; of the links from 12 on, at least one must
    // stay below.
    const std::span links(Brain().ChainMaster->links);
    EXPECT_TRUE(isAbove(links[11])) << "the heart, after grab " << grab;
    EXPECT_FALSE(std::ranges::all_of(links.subspan(12), isAbove)) << "after grab " << grab;
  }
}

TEST_F(DurereVevaTest, DrawLeavesOutOneTicketOfTheLastAttackAndGrabsAfterTwoMultiAttacks) {
  TakeOver();
  while (Brain().GetNewAttack() == BABY_GRAB) continue;  // the one that the intro has queued
  // Sixty draws make it all but impossible to miss an attack that can come. Drawing alone does not
  // count as attacking; what was launched last decides the result.
  const auto drawn = [&] {
    std::set<DUREREVEVA_ATTACKS> all;
    for (int draw = 0; draw < 60; ++draw) all.insert(*Brain().GetNewAttack());
    return all;
  };
  Brain().LaunchAction(MOVEMENT);
  // The movement has a single ticket, so leaving one out removes it altogether. The multi attack
  // has more than one and can therefore follow itself, as the next check shows.
  EXPECT_EQ(drawn(), std::set{MULTI_ATTACK});
  Brain().LaunchAction(MULTI_ATTACK);
  EXPECT_EQ(drawn(), (std::set{MOVEMENT, MULTI_ATTACK}));
  Brain().LaunchAction(MULTI_ATTACK);
  EXPECT_EQ(drawn(), std::set{BABY_GRAB});

  // 0.4 is low enough for the last phase, but each hit advances only one step, so two hits are
  // needed.
  LeaveLife(0.4f);
  for (const int phase : {1, 2}) {
    boss->Damage(Hit{.DamageAmount = 1});
    fighter.RunFrames(1);
    EXPECT_EQ(Brain().CurrentPhase(), phase);
  }
}

TEST_F(DurereVevaTest, HeadFollowsWhoIsAheadButNeverTurnsBackOnBothSides) {
  TakeOver();
  LetNeckHurt(false);
  for (const float side : {1.f, -1.f}) {
    // Folds both sides onto one scale: on the right a turn of 170 gives 10 degrees, and on the
    // left a turn of 10 gives the same.
    const auto raised = [&](float player) {  // degrees above the horizon
      Stand(player * side);
      fighter.RunFrames(150);
      return side > 0 ? 180 - boss->Host().Turn() : boss->Host().Turn();
    };
    EXPECT_GT(raised(-1), 5) << side;
    EXPECT_NEAR(raised(8), 0, 1) << side;
    // Takes the head across to the other side for the second round.
    Brain().LaunchAction(MOVEMENT);
    ASSERT_TRUE(IsFree());
  }
}

TEST_F(DurereVevaTest, EachAttackOfTheHeadHurtsOnBothSidesAndCrossingDrips) {
  TakeOver();
  for (const float side : {1.f, -1.f}) {
    // The head begins on the right, and the movement that ends each round must have carried it
    // over.
    EXPECT_GT((boss->Position().x - Middle()) * side, 2);
    for (const auto& [kind, damage] : {std::pair{MULTI_ATTACKS::TACKLE, 16.f}, {MULTI_ATTACKS::BOOMERANG, 14.f}}) {
      Stand(-side);
      wounds.clear();
      LaunchMultiAttack(kind);
      ASSERT_TRUE(IsFree());
      EXPECT_GT(std::ranges::count(wounds, damage), 0) << engine::NameOf(kind);
    }
    LaunchMultiAttack(MULTI_ATTACKS::BOUNCING);
    fighter.RunFrames(200);
    EXPECT_EQ(Count<Projectile>(), 3);
    for (const Projectile* ball : engine::Scene::FindAll<Projectile>()) EXPECT_LT(ball->velocity.x * side, 0);
    ASSERT_TRUE(IsFree());
    // Gives the balls time to disappear, as any that remained would be taken for the first drip
    // below.
    fighter.RunFrames(120);

    Brain().LaunchAction(MOVEMENT);
    ASSERT_TRUE(fighter.RunUntil([] { return Count<Projectile>() > 0; }, 3));
    // Places him under the first drip that shows.
    Stand(engine::Scene::FindAny<Projectile>()->Position().x - Middle());
    wounds.clear();
    LetNeckHurt(false);  // who was just touched by it is safe from the drips
    ASSERT_TRUE(IsFree());
    LetNeckHurt(true);
    EXPECT_EQ(std::ranges::count(wounds, 22.f), 1);
  }
}

TEST_F(DurereVevaTest, ADashEscapesWhatTheHeadAims) {
  TakeOver();
  // Frames from the launch to the dash, then frames for which he must stay unhurt.
  for (const auto& [kind, before, after] :
       {std::tuple{MULTI_ATTACKS::TACKLE, 40, 110}, {MULTI_ATTACKS::BOOMERANG, 125, 135}}) {
    fighter.RunFrames(200);
    Stand(-1);
    Player().SetOrientation(EntityOrientation::Left);
    wounds.clear();
    LaunchMultiAttack(kind);
    fighter.RunFrames(before);
    Press(InputActions::Dash);
    fighter.RunFrames(after);
    EXPECT_TRUE(wounds.empty()) << engine::NameOf(kind);
    ASSERT_TRUE(IsFree());
  }
}

TEST_F(DurereVevaTest, SwordThrowsATackleBackAndReachesTheHeart) {
  TakeOver();
  Stand(-1);
  Player().SetOrientation(EntityOrientation::Right);
  LaunchMultiAttack(MULTI_ATTACKS::TACKLE);
  ASSERT_TRUE(fighter.RunUntil([&] { return Brain().ChainMaster->IsAttacking; }));
  // Lets the lunge come within reach of the sword before the blow.
  fighter.RunFrames(18);
  float life = boss->CurrentLife();
  Press(InputActions::Attack);
  ASSERT_TRUE(fighter.RunUntil([&] { return boss->CurrentLife() < life; }, 1));
  const double hit = engine::Time::clock;
  EXPECT_FALSE(Brain().ChainMaster->IsAttacking);
  ASSERT_TRUE(IsFree());
  EXPECT_NEAR(engine::Time::clock - hit, 1.5, 0.1);

  life = boss->CurrentLife();
  const Enemy& heart = *engine::Scene::FindAny<DurereVevaHeart>();
  Stand(heart.Position().x - Middle() - 2);
  // Strikes the heart but compares the life of the boss, to which its damage must pass.
  for (int frame = 0; frame < 180; ++frame) fighter.Fight(heart);
  EXPECT_LT(boss->CurrentLife(), life);
}

TEST_F(DurereVevaTest, TailShowsHarmlesslyAndStrikesWhereItShowed) {
  TakeOver();
  const auto sting = [&] { return Brain().tailAttack->tailMaster->Position() - Manager().Position(); };
  Stand(-4);
  Brain().LaunchAction(TAIL_COMBO);
  fighter.RunFrames(100);
  EXPECT_NEAR(sting().y, -0.6f, 0.2f);
  EXPECT_TRUE(wounds.empty());
  WalkTo(-8);
  ASSERT_TRUE(fighter.RunUntil([&] { return sting().y > 1; }));
  // The player stood at -4 from the middle, which is 6 from the manager. He has since walked to
  // -8, so the sting must strike at the old mark.
  EXPECT_NEAR(sting().x, 6, 0.5f);
  ASSERT_TRUE(IsFree());
  EXPECT_LT(sting().y, -8);

  Stand(-4);
  wounds.clear();
  // With true the upper tail joins in. It comes down at -6, two units to the left of the player.
  Brain().AttackWithTailSting(true);
  fighter.RunFrames(125);
  EXPECT_FALSE(wounds.empty());
  const engine::Object& upper = Brain().tailAttackTop->tailMaster->Host();
  EXPECT_NEAR(upper.Position().x, Middle() - 6, 0.3f);
  fighter.RunFrames(200);
  EXPECT_GT(upper.Position().y - Manager().Position().y, 12);
}

TEST_F(DurereVevaTest, DeathTakesTailsAndFlamesAlongAndProtectsThePlayerLongerThanTheHeadLasts) {
  TakeOver();
  Brain().LaunchAction(TAIL_COMBO);
  fighter.RunFrames(100);
  // The tail and the flames are taken now because Brain is reached through the boss, who will be
  // gone when they are examined.
  const engine::Ref<BodyChainMaster> tail = Brain().tailAttack->tailMaster;
  const auto flames = Brain().deathEffects->flameWalls;
  const double death = engine::Time::clock;
  boss->Damage(Hit{.DamageAmount = 9999});
  const auto areFlamesSeen = [&] {
    return std::ranges::any_of(flames, [](const auto& tips) { return tips->Position().y > Manager().Position().y; });
  };
  ASSERT_TRUE(fighter.RunUntil([&] { return !boss; }));
  EXPECT_TRUE(Player().Status.Invulnerable && areFlamesSeen());
  ASSERT_TRUE(fighter.RunUntil([] { return !Player().Status.Invulnerable; }, 30));
  // Measured from the lethal hit, so the protection outlasts the boss, who vanished while it still
  // held.
  EXPECT_NEAR(engine::Time::clock - death, 6, 0.2);
  ASSERT_TRUE(fighter.RunUntil([] { return Reached("peace"); }, 30));
  EXPECT_FALSE(Player().Status.Unattacable || areFlamesSeen());
  EXPECT_LT(tail->Position().y, Manager().Position().y - 8);
  EXPECT_TRUE(Core::InventoryManager->IsQuestItemOwned("QI101"));
}
}  // namespace DurereVevaTests
