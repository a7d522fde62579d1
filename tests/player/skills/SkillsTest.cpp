/*
 * Drives the player through sword, guard, shot, plunge, flask and item moves by pressing buttons
 * in a running level, then checks his state, place and stats and the damage enemies took. A
 * typical round uses Put to place and refill him, Learn to unlock a skill up to a level, Face to
 * set up an enemy, and Reaches to wait for a named state. Damage to enemies collects in dealt
 * through a global listener, and Face empties that list, so the order of these calls decides what
 * a check sees. Items, flags and bonuses that a test changes are undone in the same test, while
 * the base class resets the skills.
 */
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/scene/Frame.h"
#include "engine/sound/Sounds.h"
#include "entities/motion/PlatformCharacterController.h"
#include "inventory/InventoryManager.h"
#include "player/abilities/Healing.h"
#include "player/shots/CloisteredGemProjectileAttack.h"
#include "player/shots/RangeAttack.h"
#include "player/skills/YardTest.h"
#include "player/sword/ActiveRiposte.h"
#include "player/sword/GuardSlide.h"
#include "progression/PenitenceManager.h"
#include "ui/UIController.h"

namespace {

using enum EntityOrientation;
using Amounts = std::vector<float>;

class SkillsTest : public YardTest, public engine::Referable {
 protected:
  static constexpr const char* kTerrace = "D98Z01S08";
  // Initialising this constant adds the level before any test runs. A box's "at" is its top left
  // corner: the terrace spans x -10 to 10 with its top at y 3, and the wall stands on it from x
  // -10 to -9.
  static inline const bool terrace = AddLevel(kTerrace, R"({
    "terrace": {"like": "level/ground", "at": [-10, 3], "size": [20, 3]},
    "wall": {"like": "level/ground", "at": [-10, 6], "size": [1, 3]}})");

  // Listens to damage on enemies of any kind, not just the one Face has made, so a test that
  // spawns others gets their hits in the same list.
  SkillsTest() {
    EnemyDamageArea::OnDamagedGlobal.Add(
        this, [this](engine::Object*, const Hit& hit) { dealt.push_back(hit.DamageAmount); });
  }
  ~SkillsTest() override { Dismiss(); }

  // Replaces the last one.
  Enemy& Face(glm::vec2 at, const char* kind = "Enemies/CombatDummy") {
    // The old enemy goes first, so two never stand in the yard through Face. Clearing comes after
    // the three frames, which drops whatever the old enemy or the new one's arrival has added.
    Dismiss();
    _enemy = &Spawn<Enemy>(kind, at);
    RunFrames(3);
    dealt.clear();
    return *_enemy;
  }
  // Stages a clash: the enemy stands 2 to the right and faces the player, whose guard has been up
  // for 8 frames when the blow comes. The given frames count from the blow to the attack press.
  void ParryAndPressAttackAfter(int frames) {
    Put({0, 0});
    Enemy& enemy = Face({2, 0});
    enemy.IsParryable = true;
    enemy.SetOrientation(EntityOrientation::Left);
    Tap(InputActions::Parry);
    RunFrames(8);
    Player().Damage({.AttackingEntity = &enemy.Host(), .DamageAmount = 5});
    RunFrames(frames);
    Tap(InputActions::Attack);
  }
  // The reference is not reset here, and this can run twice for one enemy, as when a test calls it
  // before the destructor does.
  void Dismiss() {
    if (_enemy) _enemy->Host().Destroy();
  }
  static void Shoot() {
    Tap(InputActions::Range_Attack);
    RunFrames(2);
  }

  Amounts dealt;  // to enemies

 private:
  engine::Ref<Enemy> _enemy;
};

TEST_F(SkillsTest, StrikeDashAndParryAnswerAtOnce) {
  const std::pair<int, const char*> cases[] = {
      {InputActions::Attack, "Attack"}, {InputActions::Dash, "Dash"}, {InputActions::Parry, "ParryStart"}};
  for (const auto& [button, state] : cases) {
    Put({0, 0});
    Tap(button);
    EXPECT_EQ(State(), state);
    ASSERT_TRUE(Reaches("Idle"));
  }
}

TEST_F(SkillsTest, AGuardIsHeardOnceOutOfAnyMove) {
  // Tries the guard at each of the first 40 frames of each state, 120 rounds in all, so that a
  // moment at which it is swallowed or sounds twice can't slip through.
  for (const std::string state : {"Idle", "Dash", "Combo_1"})
    for (int frames = 0; frames < 40; ++frames) {
      Put({0, 0});
      if (state == "Dash") Tap(InputActions::Dash);
      if (state == "Combo_1") Face({1.8f, 0}), ComboUntil(state);
      EXPECT_EQ(State(), state);
      RunFrames(frames);
      // Forgetting comes right before the tap, so that sounds of the dash or the stroke before it
      // don't count.
      engine::Sounds::ForgetPlays();
      Tap(InputActions::Parry);
      RunFrames(5);
      EXPECT_EQ(engine::Sounds::Played("event:/SFX/Zerizazu/Attack/Guard").size(), 1u) << frames << " after " << state;
      ASSERT_TRUE(Reaches("Idle"));
    }
}

TEST_F(SkillsTest, TheThrownBladeGrowsWithItsSkill) {
  // Indexed by skill level. Level 3 adds a hit of 18, the same amount the next test sees when only
  // the burst reaches the enemy.
  const Amounts hits[] = {{}, {12}, {12, 12}, {12, 18, 12}};
  for (const EntityOrientation facing : {Right, Left})
    for (int level = 0; level <= 3; ++level) {
      Learn("RANGED", level);
      Put({0, 0}, facing);
      Face({facing == Right ? 5.3f : -5.3f, 0});
      // With no fervour coming in from hits, the cost of a shot can be checked exactly. The loop
      // has only EXPECT checks, so a failure still gets to the line that turns this on again.
      Player().obtainsFervour = false;
      const float fervour = Player().CurrentFervour();
      Shoot();
      EXPECT_EQ(State(), level ? "GroundRangeAttack" : "Idle");
      RunSeconds(0.55f);
      Shoot();  // refused: one is still flying
      RunSeconds(1.5f);
      EXPECT_EQ(dealt, hits[level]) << level;
      // Two shots were asked for, but 7 is paid once, so the refused one must cost nothing. At
      // level 0 nothing is paid at all.
      EXPECT_EQ(Player().CurrentFervour(), level ? fervour - 7 : fervour);
      EXPECT_FALSE(Player().RangeAttack->ProjectileIsRunning);
    }
  Player().obtainsFervour = true;
}

TEST_F(SkillsTest, AShotNeedsFervourHangsInTheAirAndBurstsAtAWall) {
  Learn("RANGED", 3);
  // One less than the 7 a shot costs.
  Player().SetCurrentFervour(6);
  Shoot();
  EXPECT_EQ(State(), "Idle");

  Face({9, 0});
  // Placed after Face, because Face runs three frames in which he would already be falling.
  Put({6, 1.5f});
  Shoot();
  ASSERT_EQ(State(), "MidAirRangeAttack");
  const float height = At().y;
  RunSeconds(0.3f);
  EXPECT_EQ(At().y, height);
  ASSERT_TRUE(Reaches("Idle"));
  EXPECT_EQ(dealt, Amounts{18});  // the blade passed over him
}

TEST_F(SkillsTest, AShotCanBeAskedForRightAfterAStroke) {
  Learn("RANGED", 1);
  Tap(InputActions::Attack);
  // The button goes down while the stroke is still going and stays down for 0.4 seconds, so the
  // shot has to follow from a press made too early.
  engine::Input::Press(InputActions::Range_Attack);
  RunSeconds(0.4f);
  engine::Input::Release(InputActions::Range_Attack);
  RunFrames(2);
  EXPECT_EQ(State(), "GroundRangeAttack");
}

// The two are one button on gamepads.
TEST_F(SkillsTest, ThePressThatLetsGoNeitherShootsNorDoesPenance) {
  const std::pair<glm::vec2, const char*> holds[] = {{{-16, 0}, "ladder_going_up"}, {{9.6f, 3}, "Hang On Ledge"}};
  Learn("RANGED", 1);
  for (const auto& [from, held] : holds)
    for (const int frames : {20, 40}) {
      Put(from);
      // The comparison serves as the stick's value: 1 climbs the ladder from the floor, 0 leaves
      // him to catch the ledge by himself.
      Push(0, from.y == 0);
      ASSERT_TRUE(Reaches(held));
      RunSeconds(0.4f);
      Push(0);
      Refill();
      Player().Stats.Purge.SetCurrent(500);
      const float life = Player().CurrentLife(), fervour = Player().CurrentFervour();
      for (const int action : {InputActions::Grab_Cancel, InputActions::Range_Attack}) engine::Input::Press(action);
      RunFrames(frames);
      engine::Input::ReleaseAll();
      RunSeconds(0.5f);
      // Shows that he did let go and fell to the floor. Without it the checks below would also
      // pass for someone still hanging there.
      EXPECT_NEAR(At().y, 0, 0.01f) << held;
      EXPECT_EQ(Player().CurrentLife(), life) << held << " " << frames;
      EXPECT_EQ(Player().CurrentFervour(), fervour) << held << " " << frames;
    }
}

// Likewise. At few frames a second, a page gives control back before the button counts as held.
TEST_F(SkillsTest, ThePressThatClosesAScreenDoesNoPenance) {
  for (const bool inventory : {true, false}) {
    Put({0, 0});
    Player().Stats.Purge.SetCurrent(500);
    UIController& interface = *UIController::instance;
    inventory ? interface.ToggleInventoryMenu() : interface.ShowUnlockPopup("ZERIZAZU_ALMS");
    RunSeconds(1.2f);
    ASSERT_TRUE(Core::Logic->IsPaused());
    const float life = Player().CurrentLife();
    for (const int action : {InputActions::UI_Back, InputActions::Range_Attack}) engine::Input::Press(action);
    // Both buttons stay down for 40 long frames, about 1.3 seconds, well past the moment at which
    // the screen closes.
    for (int frame = 0; frame < 40; ++frame) engine::Frame::Run(1 / 30.f);
    engine::Input::ReleaseAll();
    EXPECT_FALSE(Core::Logic->IsPaused());
    EXPECT_EQ(Player().CurrentLife(), life) << inventory;
  }
}

TEST_F(SkillsTest, ThePlungeReachesFurtherWithSkillAndHeight) {
  const struct {
    int level;
    float height, reach;  // 0: no plunge
  } cases[] = {{0, 4.5f, 0}, {1, 1.8f, 0}, {1, 4.5f, 1.2f}, {2, 4.5f, 2.1f}, {3, 4.5f, 2.1f}, {3, 9, 3.7f}};
  for (const auto& one : cases)
    for (const bool within : {true, false}) {
      Learn("VERTICAL", one.level);
      // Places the enemy just inside or outside the reach. At level 1 from 4.5 up the reach is
      // 1.2, so he stands at -1.4 to be hit and at -1.9 to be missed. Where no plunge is due he is
      // kept away at -9.
      Face({one.reach ? -one.reach - (within ? 0.2f : 0.7f) : -9, 0});
      Put({0, one.height});
      Push(0, -1);
      engine::Input::Press(InputActions::Attack);
      EXPECT_EQ(Reaches("VerticalAttackStart", 0.3f), one.reach > 0) << one.level << " " << one.height;
      engine::Input::ReleaseAll();
      // Steers to the right during the fall. The check that x is still 0 after landing shows that
      // a plunge can't be steered.
      if (one.reach) Push(1);
      if (one.reach && Reaches("VerticalAttackLanding")) {
        RunFrames(2);
        EXPECT_EQ(At().x, 0);
        EXPECT_EQ(dealt.empty(), !within) << one.level << " " << one.height;
        for (const float amount : dealt) EXPECT_EQ(amount, 2 * Player().Stats.Strength.Final());
      }
      Push(0);
      ASSERT_TRUE(Reaches("Idle"));
    }
}

TEST_F(SkillsTest, WhoPlungesOntoAMovingPlatformRidesOn) {
  Learn("VERTICAL", 1);
  const auto ridesOn = [](const engine::Object& platform, float ahead) {
    const auto place = [&] { return Player().Position().x - platform.Position().x; };
    // Put takes yard coordinates, so the yard's origin is taken off the world position. The
    // position is read before Put waits its 0.6 seconds for a place in the air, and the platform
    // moves on meanwhile and during the fall. The lead in ahead makes up for that.
    Put(glm::vec2(platform.Position() - Here()) + glm::vec2(ahead, 4));
    Push(0, -1);
    engine::Input::Press(InputActions::Attack);
    ASSERT_TRUE(Reaches("VerticalAttackLanding"));
    engine::Input::ReleaseAll();
    const float landed = place();
    ASSERT_TRUE(Reaches("Idle"));
    // Compares his place relative to the platform, not to the yard: standing still while it moves
    // on would fail.
    EXPECT_NEAR(place(), landed, 0.1f);
  };
  engine::Object& platform = Spawn<engine::Collider>("level/platforms/moving-platform", {-8, 1}).Host();
  platform.Child("destination")->SetLocalPosition({14, 0, 0});
  RunSeconds(1);
  ridesOn(platform, 2);
  engine::Object& wheel = Spawn<engine::Animator>("level/gardens/salt-wheel").Host();
  ridesOn(*wheel.Child("wheel/3/trough"), 3);
  platform.Destroy();
  wheel.Destroy();
}

TEST_F(SkillsTest, TheChargeGetsFasterAndThenThrowsAWave) {
  for (int level = 1; level <= 3; ++level) {
    Learn("CHARGED", level);
    Put({0, 0}, Left);
    Face({-6.5f, 0});
    engine::Input::Press(InputActions::Attack);
    ASSERT_TRUE(Reaches("Charge Start"));
    // Level 1 must not be charged after 0.85 seconds but has to be within the next 0.75, so within
    // 1.6 in all. Levels 2 and 3 must make the first limit.
    EXPECT_EQ(Reaches("Charged", 0.85f), level > 1);
    ASSERT_TRUE(Reaches("Charged", 0.75f));
    engine::Input::Release(InputActions::Attack);
    RunSeconds(1.5f);
    // At 6.5 away the enemy is out of the sword's reach, so only the wave of level 3 can hurt him.
    EXPECT_EQ(dealt, level == 3 ? Amounts{15} : Amounts{}) << level;
  }
}

TEST_F(SkillsTest, TheLungeGetsLongerAndStronger) {
  float before = -8;
  for (int level = 1; level <= 3; ++level) {
    Learn("LUNGE", level);
    Put({-8, 0});
    Face({-3, 0});
    Tap(InputActions::Dash);
    engine::Input::Press(InputActions::Attack);
    RunFrames(12);
    engine::Input::Release(InputActions::Attack);
    ASSERT_TRUE(Reaches("Idle"));
    EXPECT_EQ(dealt, Amounts{10.f + 5 * level});
    // The exchange hands back the last level's end point and stores the new one. Level 1 is
    // measured from the start at -8 and so must end beyond -7, and each later level more than 1
    // beyond the one before.
    EXPECT_GT(At().x, std::exchange(before, At().x) + 1);
  }
}

TEST_F(SkillsTest, EachFinisherLandsAndTheUpwardOneLeavesTheGround) {
  const struct {
    int level;
    float stick;
    const char* state;
  } cases[] = {{1, 0, "Combo_4"}, {2, 1, "ComboFinisherUp"}, {3, -1, "ComboFinisherDown"}};
  for (const auto& one : cases) {
    Learn("COMBO", one.level);
    Face({1.8f, 0});
    ASSERT_TRUE(ComboUntil("Combo_3"));
    // The stick moves only once the third stroke has begun, so it chooses the finisher and leaves
    // the earlier strokes alone.
    Push(0, one.stick);
    ASSERT_TRUE(ComboUntil(one.state));
    Push(0, 0);
    dealt.clear();
    // Besides checking the leap, this gives the blow time to land: the two finishers that stay on
    // the ground use up the whole second.
    EXPECT_EQ(RunUntil([] { return At().y > 3; }, 1), one.stick > 0) << one.state;
    EXPECT_EQ(dealt, Amounts{15}) << one.state;
    ASSERT_TRUE(Reaches("Idle"));
    RunSeconds(0.2f);
  }
  // Checked after the leap of the upward finisher, which must not leave him with another jumping
  // speed.
  EXPECT_EQ(Player().PlatformCharacterController->JumpingSpeed(), 9.5f);
}

TEST_F(SkillsTest, AFlaskHealsAtOnceAndAHitTakesNothingBack) {
  EntityStats& stats = Player().Stats;
  Player().SetCurrentLife(10);
  Tap(InputActions::Flask);
  EXPECT_EQ(Player().CurrentLife(), 30);
  RunFrames(10);
  Tap(InputActions::Flask);
  // He had two flasks and the first tap took one. The second tap, ten frames later, must not use
  // up another.
  EXPECT_EQ(stats.Flask.Current(), 1);
  Player().Damage({.DamageAmount = 5});
  EXPECT_FALSE(Player().Healing->IsHealing);
  ASSERT_TRUE(Reaches("Hurt", 0.1f) && Reaches("Idle"));
  EXPECT_EQ(Player().CurrentLife(), 25);

  Player().SetCurrentFervour(0);
  Core::PenitenceManager->UseFervourFlasks = true;
  Tap(InputActions::Flask);
  // Switched back before the checks, since a failing ASSERT leaves the test at once and would skip
  // a later reset.
  Core::PenitenceManager->UseFervourFlasks = false;
  EXPECT_EQ(Player().CurrentFervour(), 20);
  EXPECT_EQ(Player().CurrentLife(), 25);
  ASSERT_TRUE(Reaches("Idle"));

  Tap(InputActions::Flask);  // none is left
  EXPECT_EQ(State(), "Idle");
}

TEST_F(SkillsTest, ItemsChangeFlaskAndSword) {
  InventoryManager& items = *Core::InventoryManager;
  ASSERT_TRUE(items.AddSword("HE06") && items.SetSwordInSlot(0, "HE06"));
  Tap(InputActions::Flask);
  EXPECT_EQ(State(), "Idle");
  items.RemoveEquipableObjects();
  RunFrames(1);
  Player().Stats.Flask.SetCurrent(1);  // the heart has emptied them

  ASSERT_TRUE(items.AddRosaryBead("RB28") && items.SetRosaryBeadInSlot(0, "RB28"));
  Player().SetCurrentLife(10);
  Tap(InputActions::Flask);
  Player().Damage({.DamageAmount = 5});
  ASSERT_TRUE(Reaches("Idle"));
  // The flask gives 20 on top of 10, and with this bead the blow of 5 in between takes nothing.
  EXPECT_EQ(Player().CurrentLife(), 30);
  EXPECT_FALSE(Player().Status.Invulnerable);

  ASSERT_TRUE(items.AddPrayer("PR04") && items.SetPrayerInSlot(0, "PR04"));
  Face({1.8f, 0}, "Enemies/Nun").SetCurrentLife(1);
  Tap(InputActions::Attack);
  RunSeconds(0.6f);
  // Builds on the 30 left by the flask above: the stroke at an enemy with 1 life brings 2 more.
  EXPECT_FLOAT_EQ(Player().CurrentLife(), 32);
  items.RemoveEquipableObjects();
}

TEST_F(SkillsTest, AGuardedHeavyBlowSlidesHimBack) {
  Enemy& enemy = Face({3, 0});
  enemy.SetOrientation(Right);
  // The slide is 1.5 for each unit of force. Force 2 carries him 3 to the left, away from the
  // enemy. A forced direction follows the enemy's facing instead, which is why the enemy looks
  // right: force 1 gives +1.5. With force 0 he stays put, yet the slide still has to be cast.
  const struct {
    Hit hit;
    float slide;
  } cases[] = {{{.Force = 2}, -3}, {{.ForceGuardSlideDirection = true, .Force = 1}, 1.5f}, {{.Force = 0}, 0}};
  for (const auto& one : cases) {
    Put({0, 0});
    const float life = Player().CurrentLife();
    Tap(InputActions::Parry);
    RunFrames(8);
    Hit hit = one.hit;
    hit.AttackingEntity = &enemy.Host();
    hit.DamageType = DamageType::Heavy;
    hit.DamageAmount = 5;
    Player().Damage(hit);
    ASSERT_TRUE(Player().GuardSlide->Casting());
    for (; Player().GuardSlide->Casting(); RunFrames(1)) {
      ASSERT_TRUE(Core::Input->InputBlocked());
      ASSERT_NE(State(), "ParryFailed") << "he lowers his guard under the blow";
    }
    ASSERT_TRUE(Reaches("Idle"));
    EXPECT_NEAR(At().x, one.slide, 0.15f);
    EXPECT_EQ(Player().CurrentLife(), life);
  }
}

TEST_F(SkillsTest, AWoundPushesHimAsFarAfterAGuardedBlowAsBefore) {
  Enemy& enemy = Face({3, 0});
  const auto pushed = [&] {
    Put({0, 0});
    Player().Damage({.AttackingEntity = &enemy.Host(), .DamageAmount = 1});
    // EXPECT and not ASSERT, because ASSERT can't be used in a function that returns a value.
    EXPECT_TRUE(Reaches("Hurt") && Reaches("Idle"));
    return At().x;
  };
  const float before = pushed();
  EXPECT_LT(before, -1);
  Put({0, 0});
  Tap(InputActions::Parry);
  RunFrames(8);
  Player().Damage({.AttackingEntity = &enemy.Host(), .DamageType = DamageType::Heavy, .DamageAmount = 5, .Force = 1});
  ASSERT_TRUE(Reaches("GuardSlide") && Reaches("Idle"));
  EXPECT_NEAR(pushed(), before, 0.01f);
}

// A charging runner, guarded sooner or later. Where a wall or an edge keeps the player from sliding back, his guard
// must hold all the same.
TEST_F(SkillsTest, AGuardHoldsAlsoInACorner) {
  Enter(kTerrace);
  const std::tuple<const char*, float, EntityOrientation> places[] = {
      {"open floor", 0, Right}, {"wall", -8.7f, Right}, {"edge", 9.6f, Left}};
  for (const auto& [behind, x, facing] : places)
    for (const float near : {1.f, 1.5f, 2.f, 2.5f}) {
      SCOPED_TRACE(std::string(behind) + " behind him, guarded at " + std::to_string(near));
      // A height above 0 makes Put treat him as in the air, so it waits before the move and hardly
      // after it. He starts 0.05 above the terrace, 0.3 from the wall or 0.4 from the edge behind
      // him.
      Put({x, 3.05f}, facing);
      auto& runner = Spawn<Enemy>("Enemies/Runner", {x + 5 * SignOf(facing), 3.05f});
      runner.SetOrientation(Opposite(facing));
      // The guard goes up when the runner has come this near, so a smaller number means a later
      // guard.
      ASSERT_TRUE(RunUntil([&] { return std::abs(runner.Position().x - Player().Position().x) < near; }, 2));
      Tap(InputActions::Parry);
      EXPECT_TRUE(Reaches("GuardSlide", 0.5f));
      RunSeconds(0.6f);
      EXPECT_EQ(Player().CurrentLife(), 100);
      runner.Host().Destroy();
    }
}

TEST_F(SkillsTest, AnyPressAfterAParryCountersButOnlyATimelyOneIsARiposte) {
  const std::pair<int, bool> cases[] = {{0, false}, {1, false}, {18, true}, {36, false}};  // frames after the clash
  for (const auto& [frames, riposte] : cases) {
    ParryAndPressAttackAfter(frames);
    ASSERT_TRUE(Reaches("ParryRiposte", 0.05f)) << frames;
    // Read while the counter is still running. The damage below is the same 20 either way, so only
    // this flag tells a riposte from a plain counter.
    EXPECT_EQ(Player().ActiveRiposte->IsTriggeredRiposte, riposte) << frames;
    ASSERT_TRUE(Reaches("Idle"));
    EXPECT_EQ(dealt, Amounts{20}) << frames;
  }
}

TEST_F(SkillsTest, APressStrikesInEachFrameAroundTheEndOfAParry) {
  for (int frames = 40; frames < 50; ++frames) {
    SCOPED_TRACE(frames);
    ParryAndPressAttackAfter(frames);
    // Around the end of the parry either answer will do, a counter or a fresh stroke. What matters
    // is that the press is not lost and lands exactly one hit.
    EXPECT_TRUE(RunUntil([] { return State() == "ParryRiposte" || State() == "Attack"; }, 0.05f));
    ASSERT_TRUE(Reaches("Idle"));
    EXPECT_EQ(dealt.size(), 1u);
  }
}

TEST_F(SkillsTest, ADashCutsTheSlideShort) {
  Enemy& enemy = Face({-3, 0});
  Tap(InputActions::Parry);
  RunFrames(8);
  Player().Damage({.AttackingEntity = &enemy.Host(), .DamageType = DamageType::Heavy, .DamageAmount = 5, .Force = 2});
  // The dash goes left, through the spot where the enemy stood.
  Dismiss();
  // Held, not tapped, because input is blocked during the slide and a short press could be over
  // before the dash is allowed.
  engine::Input::Press(InputActions::Dash);
  ASSERT_TRUE(Reaches("Dash", 0.45f));
  engine::Input::Release(InputActions::Dash);
  const float from = At().x;
  ASSERT_TRUE(Reaches("Idle"));
  EXPECT_LT(At().x, from - 3);
  EXPECT_FALSE(Core::Input->InputBlocked());
}

TEST_F(SkillsTest, ASaveWithAnUnknownSkillKeepsTheOthers) {
  SkillManager::SkillsPersistenceData saved;
  // The unknown name comes first, so giving up on it would lose the known skill after it.
  saved.Skills = {{"AXE_1", true}, {"LUNGE_1", true}};
  Core::SkillManager->SetCurrentPersistentState(saved, true, "");
  EXPECT_TRUE(Core::SkillManager->IsSkillUnlocked("LUNGE_1"));
}

TEST_F(SkillsTest, TheGemAddsTheStrengthOnlyOnce) {
  engine::Object& object = engine::Object::Create("gem", &Player().Host());
  auto& gem = *object.Add<CloisteredGemProjectileAttack>();
  gem.useStrengthDamageBonus = true;
  gem.ProjectileDamageAmount = 5;
  RunFrames(2);
  // The gem has had several frames by now. Adding to its own last result would give 5, 15, 25 and
  // so on, while the strength must be added to the 5 set above. The bonus of 4.5 below then shows
  // as 4 more.
  EXPECT_EQ(gem.ProjectileDamageAmount, 15);
  RawBonus power(4.5f, 1);
  Player().Stats.Strength.AddRawBonus(power);
  RunFrames(2);
  EXPECT_EQ(gem.ProjectileDamageAmount, 19);
  Player().Stats.Strength.RemoveRawBonus(power);
  object.Destroy();
}

// He guards all the time, so sooner or later a blow meets the guard.
TEST_F(SkillsTest, RealBlowsAreParriedOrBlocked) {
  const std::pair<const char*, const char*> cases[] = {{"Enemies/ViciousDasher", "ParrySuccess"},
                                                       {"Enemies/WalkingTomb", "GuardSlide"}};
  for (const auto& [kind, state] : cases) {
    Put({0, 0});
    Enemy& enemy = Face({4, 0}, kind);
    enemy.SetOrientation(Left);
    bool seen = false;
    for (int frame = 0; frame < 3000 && !seen; ++frame) {
      // Refilled in each round, so that blows which get past the guard can't kill him before the
      // awaited one comes.
      Refill();
      // Turns him only while idle, so a guard or a slide under way keeps its direction.
      if (State() == "Idle") Player().SetOrientation(enemy.Position().x < Player().Position().x ? Left : Right);
      frame % 7 ? RunFrames(1) : Tap(InputActions::Parry);
      seen = State() == state;
    }
    EXPECT_TRUE(seen) << kind;
    // The enemy has to go first, or its next blow could keep him from coming to rest.
    Dismiss();
    ASSERT_TRUE(Reaches("Idle"));
  }
}

}  // namespace
