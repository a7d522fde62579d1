/*
 * Tests a boss whose guard depends on a separate flying sword: while the sword lives he takes no
 * damage, and once it is destroyed his face can be struck from crumbling platforms. The
 * constructor stops the brain, so attacks come from LaunchAction, except where a test starts the
 * brain or asks it for a random draw. Checks then follow the sword's state, its damage flag and
 * the wounds of the player. An attack has ended when the brain accepts a new action, which can be
 * before the sword is flying around again.
 */
#include "bosses/RoomFight.h"
#include "bosses/kinds/pontiffgiant/PontiffGiantBehaviour.h"
#include "bosses/kinds/pontiffgiant/PontiffSword.h"
#include "bosses/kinds/pontiffgiant/PontiffSwordBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "world/platforms/AshPlatform.h"

namespace {

class GiantTest : public RoomFight {
 protected:
  using enum PontiffGiantBehaviour::PontiffGiant_ATTACKS;
  using enum PontiffSwordBehaviour::SWORD_STATES;

  GiantTest() {
    WalkInto("D03Z01S09");
    brain = boss->Get<PontiffGiantBehaviour>();
    sword = brain->sword;
    brain->StopBehaviour();  // he does only what a test launches
    // The climb below measures its heights and sides from this point, so it must be set before any
    // step is taken.
    fighter.origin = boss->Position();
    StandAt(0);
    fighter.RunFrames(4 * 60);
  }

  bool RunUntilAvailable() {
    return fighter.RunUntil([&] { return brain->CanExecuteNewAction(); });
  }
  // The sword wounds only while this flag is up, so this waits for the dangerous part of a slash.
  bool RunUntilSharp() {
    return fighter.RunUntil([&] { return sword->meleeAttack->damageOnEnterArea; });
  }

  // Over the two eastern platforms. He comes down when they crumble, a blow throws him off, or the sword is back.
  void ClimbAndStrikeHisFace() {
    constexpr float kLedge = 3, kInReach = 1.8f;
    const auto& ledge = brain->ashPlatformManager->platforms.back().platform;
    const auto isGuarded = [&] { return !sword->IsDead() || boss->Dead(); };
    fighter.Wait();
    fighter.Do("walk 4.5");
    fighter.RunUntil([&] { return ledge->showing || isGuarded(); });
    // The sword may return before the ledge shows; climbing then would be useless.
    if (isGuarded()) return;
    for (const char* step : {"jump 4.7", "jump 3.5", "walk 2"}) fighter.Do(step);
    // Goes on while he is more than 3 units above the origin, so falling off ends it as well.
    for (int frame = 0; Player().Position().y - fighter.origin.y > kLedge && !isGuarded(); ++frame) {
      // The first two frames push left in any case, to make him face the boss. After that he walks
      // only while too far: at 2.0 he goes on, at 1.7 he stands and strikes.
      const bool turns = frame < 2 || Player().Position().x - fighter.origin.x > kInReach;
      engine::Input::SetAxis(InputActions::Move_Horizontal, turns ? -1 : 0);
      // Pressed on frames 0, 8, 16 and so on and released in between, so that each blow is a new
      // press.
      frame % 8 == 0 ? engine::Input::Press(InputActions::Attack) : engine::Input::Release(InputActions::Attack);
      fighter.RunFrames(1);
    }
  }

  engine::Ref<PontiffGiantBehaviour> brain;
  engine::Ref<PontiffSwordBehaviour> sword;
};

TEST_F(GiantTest, IsBeatenOverThePlatformsWheneverTheSwordIsDestroyed) {
  EXPECT_EQ(sword->Entity->CurrentLife(), 95);
  Hit blow;
  blow.AttackingEntity = &Player().Host();
  blow.DamageAmount = 10;
  blow.Unparriable = true;
  boss->Damage(blow);
  // The blow would take 10, but the living sword keeps his guard up and his life stays full.
  EXPECT_EQ(boss->CurrentLife(), 500);

  brain->StartBehaviour();
  // Each round chooses its target by the sword's state, for at most 240 seconds of game time.
  for (const double end = engine::Time::clock + 240; !boss->Dead() && engine::Time::clock < end;)
    sword->IsDead() ? ClimbAndStrikeHisFace() : fighter.Fight(*sword->Entity);
  fighter.Wait();
  ASSERT_TRUE(boss->Dead()) << boss->CurrentLife();
  EXPECT_TRUE(fighter.RunUntil([] { return Reached("peace"); }, 30));
}

TEST_F(GiantTest, SwordIsRevivedByTheFirstDrawAfterItsTimeButIsNotUsedUntilItHasFlownBack) {
  std::vector<std::string> seen;
  brain->OnAttackStarts.Add(&fighter, [&](std::string_view name) { seen.emplace_back(name); });
  brain->SetPool({"SLASH", "PLUNGE", "DOUBLE_SLASH", "CAST_MAGIC"});
  brain->maxSwordDeathTime = 0;  // a counter that stands at exactly 0 has run out too
  sword->Entity->Kill();
  ASSERT_TRUE(RunUntilAvailable());
  EXPECT_FALSE(boss->IsGuarding);
  brain->LaunchRandomAction();
  EXPECT_EQ(seen, std::vector<std::string>{"CAST_MAGIC"});
  // Revived, but still in the DESTROYED state until it has flown back. That is why the draw above
  // fell on CAST_MAGIC, though three of the four attacks in the pool use the sword.
  EXPECT_TRUE(!sword->IsDead() && sword->currentSwordState == DESTROYED);
  EXPECT_TRUE(fighter.RunUntil([&] { return sword->currentSwordState == FLYING_AROUND; }, 4));
  EXPECT_TRUE(boss->IsGuarding);
}

TEST_F(GiantTest, DoubleSlashStrikesTwiceAndEndsOnce) {
  int slashes = 0;
  sword->OnSlashFinished.Add(&fighter, [&] { ++slashes; });
  brain->LaunchAction(DOUBLE_SLASH);
  ASSERT_TRUE(RunUntilAvailable());
  // Both slashes must be over by the time the brain is available; an action that ended after the
  // first would give 1.
  EXPECT_EQ(slashes, 2);
  EXPECT_GE(wounds.size(), 2u);
  EXPECT_TRUE(fighter.RunUntil([&] { return sword->currentSwordState == FLYING_AROUND; }, 3));
}

TEST_F(GiantTest, ParryThrowsTheSlashBack) {
  brain->LaunchAction(SLASH);
  ASSERT_TRUE(RunUntilSharp());
  StandAt(0);
  // A positive side means that he is to the right of the sword, so he has to look left to meet it
  // with his guard.
  Player().SetOrientation(sword->SideOfPlayer() > 0 ? EntityOrientation::Left : EntityOrientation::Right);
  fighter.RunFrames(12);
  Press(InputActions::Parry);
  EXPECT_TRUE(fighter.RunUntil([&] { return !sword->meleeAttack->damageOnEnterArea; }, 0.9f));
  EXPECT_TRUE(wounds.empty());
  EXPECT_TRUE(RunUntilAvailable());
}

TEST_F(GiantTest, PlungeEndsInTheFloorAndSendsWaves) {
  brain->LaunchAction(PLUNGE);
  ASSERT_TRUE(fighter.RunUntil([] { return Count<BossSpawnedAreaAttack>() > 2; }));
  EXPECT_NEAR(sword->Position().y - boss->Position().y, 1.5f, 0.05f);
}

TEST_F(GiantTest, HisDeathStopsTheSwordInMidSlash) {
  brain->LaunchAction(SLASH);
  ASSERT_TRUE(RunUntilSharp());
  boss->Kill();
  // Taken right after the death, then compared exactly 240 frames later: the sword may not drift
  // at all.
  const glm::vec3 place = sword->Position();
  fighter.RunFrames(240);
  EXPECT_TRUE(sword->Position() == place && !sword->meleeAttack->damageOnEnterArea);
}

}  // namespace
