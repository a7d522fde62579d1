/*
 * Drives the axe fight with a simulated player: a test begins the fight, launches attacks by their
 * enum value and then checks his wounds, her animation state, the arena's bounds and what is left
 * in the scene. Calm is the common reset between attacks; it ends whatever runs and clears the
 * wound count, so that a test counts only what its own attack does. Single attacks are launched
 * directly, while the last test lets whole fights run until her death.
 */
#include "bosses/framework/BossFightManager.h"
#include "bosses/kinds/veduzorude/VeduzorudeTest.h"
#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"
#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/VeduzorudEpike.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "input/InputManager.h"
#include "projectiles/Projectile.h"

namespace VeduzorudeAxeTests {
using enum VEDUZORUDE_ATTACKS;

// Two tests run through this list: one performs the 13 attacks at three levels of life, the other
// stops each of them at four moments. An attack added here is covered by both.
constexpr VEDUZORUDE_ATTACKS kAxeFight[] = {
    AXE_MeleeAttack,           AXE_FlameBlade,     COMMON_StompAttack,      AXE_FollowAndAxeToss,        AXE_DualThrow,
    AXE_FollowAndLavaBall,     AXE_FlyAndSpin,     AXE_JumpSmash,           AXE_FollowAndCrawlerAxeToss, AXE_FlyAndToss,
    AXE_COMBO_StompNLavaBalls, AXE_DualThrowCross, AXE_JumpSmashWithPillars};

class VeduzorudeAxeTest : public VeduzorudeTest {
 protected:
  VeduzorudeAxeBehaviour& Axe(int index) const { return *mind->axeAttacks->axes[index]; }
  bool Rests() const { return mind->IsIn(mind->stFloating); }

  // She hangs still until all that she has raised is over, and he is put at x.
  void Calm(float x) {
    // The order matters: the action is stopped first so that it raises nothing new, the long wait
    // lets what is already out run off, and only then is he moved. The wounds are cleared last
    // because the waiting itself may hurt him.
    mind->StopCurrentAction();
    mind->ActivateFloating(false);
    fighter.RunFrames(200);
    Player().Teleport(fighter.origin + glm::vec2(x, 0));
    fighter.RunFrames(10);
    fighter.wounds = 0;
  }

  void Press(int button, int frames) {
    engine::Input::Press(button);
    fighter.RunFrames(frames);
    engine::Input::Release(button);
  }

  // Areas without an Entity on them are of the same class but are not counted.
  static long BurningPillars() {
    return std::ranges::count_if(engine::Scene::FindAll<BossSpawnedAreaAttack>(),
                                 [](const auto* area) { return area->template Get<Entity>() != nullptr; });
  }
};

TEST_F(VeduzorudeAxeTest, EachAttackHurtsWhoStandsStillInEveryThirdAndLeavesHerWhole) {
  Begin(Fight::AXE);
  // One level of life from each third, with him on alternating sides of the origin, so that
  // attacks are tried in both directions.
  for (const auto& [life, x] : {std::pair(1.f, 4.f), std::pair(0.5f, -4.f), std::pair(0.2f, 4.f)}) {
    SetLife(life);
    for (const auto attack : kAxeFight) {
      SCOPED_TRACE(std::string(engine::NameOf(attack)) + " at " + std::to_string(life));
      Calm(x);
      ASSERT_TRUE(Perform(attack));
      // Hits that land shortly after the action has ended still count.
      fighter.RunFrames(20);
      EXPECT_GT(fighter.wounds, 0);
      EXPECT_TRUE(mind->Animator().wpnSpr->Enabled());
      EXPECT_EQ(mind->currentMeleeAttack, mind->meleeAxeAttack);
      // Both axes are out or neither is, and while they are out she must not also hold one in her
      // hand.
      EXPECT_EQ(Axe(0).active, Axe(1).active);
      EXPECT_FALSE(Axe(0).active && mind->IsWieldingAxe());
    }
  }
}

TEST_F(VeduzorudeAxeTest, AnAttackThatIsStoppedAtAnyMomentLeavesNothingRunning) {
  Begin(Fight::AXE);
  SetLife(0.2f);
  for (const auto attack : kAxeFight) {
    for (const int frames : {20, 100, 170, 330}) {
      SCOPED_TRACE(std::string(engine::NameOf(attack)) + " after " + std::to_string(frames));
      // Count and bounds are set afresh for each run, since a pillar smash narrows the arena and a
      // stopped one must not shape the next run.
      mind->axeAttacks->numActiveFlamePillarPairs = 3;
      mind->battleBounds = engine::Rect::Around(mind->battleBounds.Centre(), {18, 5.5f});
      mind->LaunchAction(attack);
      fighter.RunFrames(frames);
      mind->StopCurrentAction();
      mind->ActivateFloating(false);
      fighter.RunFrames(80);  // a leap still lands
      // Two looks ten frames apart must give exactly the same place, so even a slow leftover
      // movement shows.
      const glm::vec3 place = boss->Position();
      fighter.RunFrames(10);
      EXPECT_EQ(boss->Position(), place);
      EXPECT_TRUE(mind->Animator().bodyAnimator->IsName("IDLE") && mind->Animator().wpnSpr->Enabled());
    }
  }
}

TEST_F(VeduzorudeAxeTest, HerStrokeIsParriedWithEitherWeapon) {
  for (const auto& [fight, stroke] :
       {std::pair(Fight::AXE, AXE_MeleeAttack), std::pair(Fight::FALCATA, FALCATA_MeleeAttack)}) {
    Begin(fight);
    Calm(3);
    fighter.Do("walk 2");  // towards her
    mind->LaunchAction(stroke);
    // The press waits for the animation and not for a number of frames, so a longer or shorter
    // wind-up does not upset the test.
    ASSERT_TRUE(fighter.RunUntil([&] { return mind->Animator().bodyAnimator->IsName("STROKE"); }));
    Press(InputActions::Parry, 2);
    EXPECT_TRUE(fighter.RunUntil([&] { return mind->Animator().bodyAnimator->IsName("PARRIED"); }, 1));
    EXPECT_EQ(fighter.wounds, 0);
  }
}

TEST_F(VeduzorudeAxeTest, BladesAndWavesAreJumpedOver) {
  Begin(Fight::AXE);
  Calm(0);
  mind->LaunchAction(AXE_FlameBlade);
  // There is no blade during her wind-up, hence the null check before the distance is taken.
  ASSERT_TRUE(fighter.RunUntil([] {
    const auto* blade = engine::Scene::FindAny<StraightProjectile>();
    return blade && glm::distance(blade->Position(), Player().Position()) < 4.5f;
  }));
  Press(InputActions::Jump, 50);
  EXPECT_EQ(fighter.wounds, 0);

  // From 4 to the left of the origin he runs right while she is in the air, so that he is not
  // where she lands; his jump then has only the waves to clear.
  Calm(-4);
  mind->LaunchAction(AXE_JumpSmash);
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->groundAttacks->jumpAttack->IsMoving(); }));
  engine::Input::SetAxis(InputActions::Move_Horizontal, 1);  // under her, while she flies
  ASSERT_TRUE(fighter.RunUntil([&] { return !mind->groundAttacks->jumpAttack->IsMoving(); }));
  fighter.Wait();
  fighter.RunFrames(10);
  Press(InputActions::Jump, 90);
  EXPECT_EQ(fighter.wounds, 0);
}

TEST_F(VeduzorudeAxeTest, SpikesCarryHimAndLeaveTheFloorAsItWas) {
  Begin(Fight::AXE);
  Calm(3);
  const glm::vec2 middle = fighter.origin;
  mind->groundAttacks->SpikeWave(middle, 1, 10, false, 0);
  fighter.RunFrames(50);
  EXPECT_NEAR(Player().Position().y, middle.y + 1.55f, 0.1f);

  // No frame passes between the two calls, so spikes have to be reused while they are in use. One
  // that stayed up afterwards would fail the check on each spike or hold him above the floor.
  for (int wave = 0; wave < 2; ++wave)
    mind->groundAttacks->SpikeWave(middle, 1, 10, false, 0);  // more than the pool has
  fighter.RunFrames(100);
  for (const auto* spike : engine::Scene::FindAll<VeduzorudEpike>()) EXPECT_LT(spike->Position().y, middle.y);
  EXPECT_NEAR(Player().Position().y, middle.y, 0.1f);
}

TEST_F(VeduzorudeAxeTest, ACrawlingAxeLeavesOnHisSideAndARechargeCallsBothBack) {
  Begin(Fight::AXE);
  Calm(0);
  float farthest = 0;
  // The reach is taken as the maximum over the frames, since a look after the action would see
  // only where the axe ended.
  fighter.onFrame = [&] {
    if (Axe(0).active) farthest = std::max(farthest, std::abs(Axe(0).Position().x - fighter.origin.x));
  };
  ASSERT_TRUE(Perform(AXE_FollowAndCrawlerAxeToss));
  fighter.onFrame = {};
  EXPECT_NEAR(farthest, 12, 1.1f) << "2 beyond the battle area, and the swing of its recall";

  mind->LaunchAction(COMMON_RechargeShield);
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->IsIn(mind->stRecharge); }));
  for (const int i : {0, 1}) EXPECT_NEAR(Axe(i).Position().x, boss->Position().x, 0.3f);
  ASSERT_TRUE(fighter.RunUntil([&] { return Rests(); }));
  EXPECT_TRUE(mind->IsWieldingAxe() && !Axe(0).active && !Axe(1).active);
}

TEST_F(VeduzorudeAxeTest, PillarsNarrowTheArenaUntilTheyBurnOutOrTheLevelIsLeft) {
  Begin(Fight::AXE);
  ASSERT_TRUE(Perform(AXE_JumpSmashWithPillars));
  EXPECT_EQ(mind->battleBounds.Size().x, 15);
  // With no loop time left the pillars end during the waits in Calm, and the arena gets its 2
  // units of width back, from 15 to 17.
  for (auto* area : engine::Scene::FindAll<BossSpawnedAreaAttack>()) area->actualLoopSeconds = 0;
  Calm(0);
  EXPECT_EQ(mind->battleBounds.Size().x, 17);

  // This time the pillars are left burning, so that leaving the level is what has to remove them
  // and the axes.
  ASSERT_TRUE(Perform(AXE_JumpSmashWithPillars));
  EXPECT_EQ(BurningPillars(), 2);
  Enter(kArmoury);
  EXPECT_EQ(BurningPillars(), 0);
  EXPECT_FALSE(engine::Scene::FindAny<VeduzorudeAxeBehaviour>());
}

TEST_F(VeduzorudeAxeTest, IsBeatenWithTheRealButtonsInAFirstGameAndANewGamePlus) {
  using Mode = GameModeManager::GAME_MODES;
  for (const Mode mode : {Mode::NEW_GAME_PLUS, Mode::NEW_GAME}) {
    Core::GameModeManager->ChangeMode(mode);
    Begin(Fight::AXE);
    ASSERT_TRUE(FightUntil([&] { return boss->Status.Dead; }, 1500));
    // Exactly three in each of the two fights, so launched has to start afresh with every fight.
    EXPECT_EQ(std::ranges::count(launched, AXE_JumpSmashWithPillars), 3);
    EXPECT_EQ(Spawner::Instance->Get<BossFightAudio>()->GetBossTrackParam("BossPhase").Value(), 3);
    EXPECT_GT(std::ranges::count(launched, AXE_COMBO_StompNLavaBalls), 0);
    ASSERT_TRUE(fighter.RunUntil([] { return Reached("peace"); }, 30));
    EXPECT_EQ(BurningPillars(), 0);
  }
}

}  // namespace VeduzorudeAxeTests
