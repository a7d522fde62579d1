/*
 * Plays the chase along the corridor of D24Z01S02 and checks the giant's attacks, the scrolling
 * modules, the edges of the picture, falling, dying and the reward. SetUp enters the room and
 * records the chosen attacks and the wounds, so that a test can run frames and then compare these
 * lists. Most tests start the chase first, either as it is or with scrolling and attacks switched
 * off, and then drive the player with buttons, walk commands or teleports.
 */
#include "Hearing.h"
#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "bosses/RoomFight.h"
#include "bosses/kinds/vododizuv/VodoDizuv.h"
#include "bosses/kinds/vododizuv/VodoDizuvArena.h"
#include "bosses/kinds/vododizuv/VodoDizuvBehaviour.h"
#include "bosses/kinds/vododizuv/VodoDizuvFacesMovementManager.h"
#include "camera/CameraManager.h"
#include "camera/CameraNumericBoundaries.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/RangedMine.h"
#include "engine/interface/Canvas.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"
#include "entities/motion/PlatformCharacterController.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "projectiles/Projectile.h"

namespace VodoDizuvTests {
using enum VodoDizuvBehaviour::HW_ATTACKS;
using GiantAttacks = std::vector<VodoDizuvBehaviour::HW_ATTACKS>;

class VodoDizuvTest : public RoomFight {
 protected:
  // Both X() and the walk commands count from here, so "walk 69" ends where X() is 69.
  static constexpr glm::vec2 kRoom{-900, -168};

  void SetUp() override {
    fighter.Wait();
    Enter("D05Z01S04");
    // The room comes up "empty" when this flag is set, so it has to be cleared before the room is
    // entered.
    Core::Events->SetFlag("D24Z01S02_BOSSDEAD", false);
    Enter("D24Z01S02");
    engine::Random::Seed(1);
    fighter.origin = kRoom;
    fighter.unkillable = true;
    fighter.RunFrames(2);
    boss = Manager().Boss;
    // Both lists grow together, so times[i] is the moment at which attacks[i] was chosen.
    Brain().OnAttackChosen.Add(&fighter, [this](VodoDizuvBehaviour::HW_ATTACKS attack) {
      attacks.push_back(attack);
      times.push_back(engine::Time::clock);
    });
    Player().OnDamageTaken.Add(&fighter, [this](float life) { wounds.push_back(life); });
  }

  VodoDizuvBehaviour& Brain() const { return *boss->Get<VodoDizuvBehaviour>(); }
  static VodoDizuvBossScrollManager& Scroll() { return *Manager().Get<VodoDizuvBossScrollManager>(); }
  // Looks the script up anew at each call, because tests enter the room again and an old reference
  // would not follow.
  static bool In(std::string_view state) {
    return Manager().Host().Parent()->Child("trial")->Get<engine::LevelScript>()->State() == state;
  }
  static bool IsBackAtTheAltar() {
    return Core::LevelManager->GetCurrentLevelName() == "D05Z01S04" && Fighter::HasControl();
  }
  static float X() { return Player().Position().x - kRoom.x; }

  void BeginChase() {
    fighter.Do("walk 69");
    ASSERT_TRUE(fighter.RunUntil([] { return In("chase"); }));
  }
  // The corridor stands still, and the giant attacks only when he is told to.
  void BeginOnFirmGround() {
    // All three are set before the chase begins: without sets he chooses nothing by himself, and
    // neither the speed nor the module cycle moves the ground. A test that needs the scrolling
    // sets Speed again later.
    Brain().AttacksAndWeights.clear();
    Scroll().Speed = 0;
    Scroll().TimeToCycleNewModule = 1000;
    BeginChase();
  }

  static void Steer(float way) { engine::Input::SetAxis(InputActions::Move_Horizontal, way); }
  static bool HasFloorAhead() {
    // The ray starts above his height, so a step up to 1.9 higher still counts as floor. It ends
    // one unit below the room's own height, so a gap without ground down to there counts as none.
    constexpr float kAhead = 1.2f, kHigher = 1.9f;
    const glm::vec2 at = glm::vec2(Player().Position()) + glm::vec2(kAhead, kHigher);
    const engine::Hit floor = engine::Physics::Segment(
        at, {at.x, kRoom.y - 1}, engine::LayerMask::Named("Floor") | engine::LayerMask::Named("OneWayDown"));
    return bool(floor);
  }

  // With the real buttons, he keeps so far ahead of the giant, and jumps the gaps.
  void StayAhead(float distance) {
    // Meant to be called in a loop: a call waits, runs one frame or makes a whole leap, and the
    // caller can look at the fight in between.
    if (Away() > distance) return fighter.Wait();
    // Must come before the choice below, since Leap does not steer and would otherwise go straight
    // up.
    Steer(1);
    HasFloorAhead() ? fighter.RunFrames(1) : Leap();
  }

  // Flies on until he is 4 units further, from 75 to 79 for example, then lets go of the direction
  // and comes down there. The jump button is held until he has landed.
  void Leap() {
    constexpr float kDistance = 4;
    const float end = X() + kDistance;
    engine::Input::Press(InputActions::Jump);
    // A fall ends the chase and puts him back, so without the second condition he would go on
    // steering until the time is up.
    fighter.RunUntil([&] { return X() >= end || !In("chase"); }, 2);
    Steer(0);
    fighter.RunUntil([] { return Player().Status.IsGrounded; }, 2);
    engine::Input::Release(InputActions::Jump);
  }

  // The three steered frames turn him towards his target before he leaves the ground; a way of 0
  // keeps the side he faces. Every further stroke needs at least 17 more frames of the same jump.
  void StrikeInAJump(int strokes, float way = 0) {
    Steer(way);
    fighter.RunFrames(3);
    Steer(0);
    engine::Input::Press(InputActions::Jump);
    for (int stroke = 0; stroke < strokes; ++stroke) {
      fighter.RunFrames(2);
      Press(InputActions::Attack);
      fighter.RunFrames(15);
    }
    engine::Input::Release(InputActions::Jump);
    fighter.RunUntil([] { return Player().Status.IsGrounded; }, 1);
  }

  // Lets the giant come near, strikes at his faces, and runs on. Tears in reach are struck first.
  void FightOnTheRun() {
    constexpr float kUnderHim = 2, kInReach = 4.5f, kRunUp = 6, kTearInReach = 2.2f;
    // The limit depends on the last choice, which keeps him from wavering. At a distance of 5 he
    // goes on waiting if he was waiting, as 5 > 2, but goes on running if he was running, as 5 is
    // not > 6.
    _letsHimCome = Away() > (_letsHimCome ? kUnderHim : kRunUp);
    // With the giant closer than this there is no time for tears, and running comes first.
    if (Away() > kUnderHim)
      for (const RangedMine* tear : engine::Scene::FindAll<RangedMine>())
        if (const float away = tear->Position().x - Player().Position().x; std::abs(away) < kTearInReach)
          return StrikeInAJump(2, away > 0 ? 1 : -1);
    if (!_letsHimCome) return StayAhead(kRunUp);
    // The giant follows from the left, so the strike is steered to -1.
    Away() < kInReach ? StrikeInAJump(2, -1) : fighter.Wait();
  }

  GiantAttacks attacks;
  std::vector<double> times;

 private:
  bool _letsHimCome = true;
};

// However he comes: he runs, creeps, leaps, dashes, or dashes back as soon as something happens.
TEST_F(VodoDizuvTest, NothingHurtsBeforeTheChaseAndThePictureGlidesToIt) {
  // The picture may glide forward faster than a dash, but may hardly slip back.
  constexpr float kFastest = 0.5f, kBack = 0.1f;  // units a frame; he dashes at 0.2
  const auto hold = [](engine::Action button, bool held) {
    held ? engine::Input::Press(button) : engine::Input::Release(button);
  };
  for (const std::string way : {"runs", "creeps", "leaps", "dashes", "dashes back"}) {
    SCOPED_TRACE(way);
    Enter("D05Z01S04");
    Enter("D24Z01S02");
    fighter.Do("walk 60");
    fighter.RunFrames(20 * 60);
    ASSERT_TRUE(In("waits")) << "he has not come far enough yet";
    const engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
    for (int frame = 0; frame < 20 * 60 && !In("chase"); ++frame) {
      const float seen = rig.Position().x;
      // The creeper walks for 4 frames of every 20. The one who dashes back runs to the right
      // until the state is no longer "waits", and only then turns round.
      const bool rests = way == "creeps" && frame % 20 >= 4, turns = way == "dashes back" && !In("waits");
      Steer(rests ? 0 : turns ? -1 : 1);
      hold(InputActions::Jump, way == "leaps" && frame % 60 < 30);
      hold(InputActions::Dash, (way == "dashes" || turns) && frame % 60 < 4);
      fighter.RunFrames(1);
      const float moved = rig.Position().x - seen;
      ASSERT_TRUE(moved < kFastest && moved > -kBack) << "the picture jumps by " << moved << " at " << X();
    }
    engine::Input::ReleaseAll();
    Steer(0);
    EXPECT_TRUE(In("chase"));
    EXPECT_EQ(wounds, std::vector<float>());
  }
}

TEST_F(VodoDizuvTest, MenusLieOverTheRingOfHisColours) {
  BeginChase();
  const auto liesOverMenus = [](const engine::Canvas* canvas) { return !canvas->camera && canvas->order == 0; };
  EXPECT_TRUE(std::ranges::none_of(engine::Canvas::All(), liesOverMenus));
}

TEST_F(VodoDizuvTest, PlaysASetInItsOrderWithACooldownAfterEachAttackAndSurvivesAnEmptyOne) {
  BeginOnFirmGround();
  fighter.RunFrames(400);
  EXPECT_TRUE(attacks.empty());
  // Only the second set may be played, as a lone BLAST from the set with 0 would break the
  // expected order. The fourth attack is already the first of the next round, which shows that the
  // set starts over.
  Brain().AttacksAndWeights = {{{BLAST}, 0}, {{MINES_1, MINES_1, BLAST}, 1}};
  ASSERT_TRUE(fighter.RunUntil([&] { return attacks.size() == 4; }, 30));
  EXPECT_EQ(attacks, (GiantAttacks{MINES_1, MINES_1, BLAST, MINES_1}));
  EXPECT_NEAR(times[1] - times[0], Brain().attackCD + 0.4, 0.12);
}

TEST_F(VodoDizuvTest, TheBlastHitsWhoStaysAndMissesWhoRuns) {
  BeginOnFirmGround();
  // The wounds are not cleared between the passes, so the run without a hit has to come first: 0
  // after it, 1 after the other.
  for (const bool runs : {true, false}) {
    Brain().LaunchBlastAttackAction();
    fighter.RunFrames(40);
    if (runs) fighter.Do("walk 72");
    fighter.RunFrames(120);
    EXPECT_EQ(wounds.size(), runs ? 0u : 1u);
  }
}

TEST_F(VodoDizuvTest, CuttingAWholeVolleyMakesZuvovezeStrikeThreeTimesAndTheSwordReachesHim) {
  BeginOnFirmGround();
  fighter.Do("walk 65");
  const float life = boss->CurrentLife();
  Scroll().Host().Child("edges")->SetActive(false);  // the mines drift past the screen that stands still
  Brain().LaunchMineAttackAction();
  ASSERT_TRUE(fighter.RunUntil([] { return Count<RangedMine>() == 3; }));
  // The mines drift, so the leftmost is looked up again before each stroke, and he stops 1.3 short
  // of it: for a mine at 70 he walks to 68.7. Six strokes leave room for three misses.
  for (int stroke = 0; stroke < 6 && Count<RangedMine>() > 0; ++stroke) {
    float nearest = 1000;
    for (const RangedMine* mine : engine::Scene::FindAll<RangedMine>())
      nearest = std::min(nearest, mine->Position().x - kRoom.x);
    fighter.Do("walk " + std::to_string(nearest - 1.3f));
    StrikeInAJump(1);
  }
  fighter.RunFrames(150);
  // Three blows of 20 each. The same blow kills him at a life of 20 in the test of his death.
  EXPECT_EQ(boss->CurrentLife(), life - 60);

  fighter.Do("walk 64");
  StrikeInAJump(1);
  EXPECT_LT(boss->CurrentLife(), life - 60);
}

TEST_F(VodoDizuvTest, TheCorridorCanBeRunThroughAllItsModulesTwice) {
  Brain().AttacksAndWeights.clear();
  BeginChase();
  const float first = Scroll().Modules[0]->Position().x;
  // A fall ends the loop early, and the check of the state after it then tells why.
  for (const double end = engine::Time::clock + 95; engine::Time::clock < end && In("chase");) StayAhead(7);
  EXPECT_TRUE(In("chase")) << "he fell";
  EXPECT_EQ(wounds, std::vector<float>());
  // After 95 seconds the first module must lie exactly 279 units further on, so one shift too many
  // or too few fails.
  EXPECT_FLOAT_EQ(Scroll().Modules[0]->Position().x, first + 3 * 93);
}

// He strikes in the air at either edge, where his sword might stick, and then stands still while the edge comes up.
TEST_F(VodoDizuvTest, NobodyLeavesThePicture) {
  BeginOnFirmGround();
  const CameraNumericBoundaries& view = *Scroll().BossCamNumBound;
  // The lower edge is left out on purpose of the check: only the sides and the top count as
  // leaving the picture.
  const auto isSeen = [&] {
    const glm::vec2 at = Player().Position();
    return at.x > view.LeftBoundary && at.x < view.RightBoundary && at.y < view.TopBoundary;
  };
  for (const float way : {1.f, -1.f}) {
    for (int frame = 0; frame < 600 && isSeen(); ++frame) {
      Steer(way);
      const auto button = [&](engine::Action action, int every) {
        // Each button is held for the first half of its period. Periods of 40 and 30 frames meet
        // again only after 120, so the strokes fall into different parts of the jumps.
        frame % every < every / 2 ? engine::Input::Press(action) : engine::Input::Release(action);
      };
      button(InputActions::Jump, 40);
      button(InputActions::Attack, 30);
      fighter.RunFrames(1);
    }
    EXPECT_TRUE(isSeen()) << "he went " << way << " to " << X() << ", " << Player().Position().y - kRoom.y;
  }
  engine::Input::ReleaseAll();
  // The second pass has left him at the left side, which is the edge that now comes after him.
  Scroll().Speed = 2;
  fighter.RunFrames(180);
  EXPECT_TRUE(isSeen()) << "the edge passed him";
}

// A fall begins the fight anew, and the player tries again.
TEST_F(VodoDizuvTest, IsBeatenWithRealButtonsAndTheStrengthOfTheMainRoad) {
  constexpr int kUpgrades = 2;
  Attribute& strength = Player().Stats.Strength;
  // Starts from none, so that he has exactly two upgrades whatever he had before.
  strength.ResetUpgrades();
  for (int upgrade = 0; upgrade < kUpgrades; ++upgrade) strength.Upgrade();
  BeginChase();
  const Hearing hearing;
  for (const double end = engine::Time::clock + 300; !boss->Dead() && engine::Time::clock < end;)
    In("chase") ? FightOnTheRun() : fighter.Wait();
  fighter.Wait();
  ASSERT_TRUE(boss->Dead());
  // A win without a wound would mean that the giant no longer reaches him.
  EXPECT_GT(wounds.size(), 0u);
  ASSERT_TRUE(fighter.RunUntil(IsBackAtTheAltar, 60));
  EXPECT_TRUE(Core::InventoryManager->IsSwordOwned("HE201"));
  std::printf("%.1f LUFS, peak %.1f dBFS\n", hearing.Loudness(), hearing.Peak());
  EXPECT_LT(hearing.Peak(), Hearing::kCeiling) << hearing.TooLoud();
}

TEST_F(VodoDizuvTest, HisFacesPartAndSpitAsHeWeakensAndAFallBeginsAllAnew) {
  const auto& faces = *boss->Get<VodoDizuvFacesMovementManager>();
  // Both are read before the chase begins, because the giant has moved 5 units by then and his
  // faces part later.
  const float together = faces.RightHW->LocalPosition().x, lair = boss->Position().x;
  BeginOnFirmGround();
  EXPECT_NEAR(boss->Position().x, lair - 5, 0.05f);
  LeaveLife(0.3f);
  ASSERT_TRUE(fighter.RunUntil([] { return Count<Projectile>() > 0; }));
  EXPECT_FLOAT_EQ(faces.RightHW->LocalPosition().x, faces.RightHWMaxHorSeparation);

  Scroll().Speed = 2;
  Brain().LaunchMineAttackAction();
  ASSERT_TRUE(fighter.RunUntil([] { return Count<RangedMine>() > 0; }));
  // This place lies in a gap, so he falls and the fight starts over.
  Player().Teleport(kRoom + glm::vec2(79.6f, -4));
  ASSERT_TRUE(fighter.RunUntil([] { return In("intro"); }));
  // Also stops at a mine, so one that outlives the fall ends the wait before the chase is back and
  // fails the next check.
  ASSERT_TRUE(fighter.RunUntil([] { return In("chase") || Count<RangedMine>() > 0; }));
  EXPECT_TRUE(In("chase") && Fighter::HasControl());
  EXPECT_NEAR(X(), 68, 0.1f);
  EXPECT_NEAR(boss->Position().x, lair - 5, 0.05f);
  EXPECT_EQ(boss->CurrentLife(), boss->Stats.Life.CurrentMax());
  EXPECT_FLOAT_EQ(faces.RightHW->LocalPosition().x, together);
}

TEST_F(VodoDizuvTest, HisDeathInAnAttackGivesTheHeartAndLeadsBack) {
  BeginChase();
  // Waits for an attack, so that he dies in the middle of it.
  ASSERT_TRUE(fighter.RunUntil([&] { return !attacks.empty(); }));
  const Hearing hearing;
  boss->SetCurrentLife(20);
  boss->Get<VodoDizuv>()->DamageByZuvoveze();
  // No frame has run since the blow, so scrolling and control must stop within the call itself.
  EXPECT_FALSE(Scroll().IsScrolling() || Player().PlatformCharacterController->Enabled());
  Player().Damage(Hit{.DamageAmount = 20});
  EXPECT_EQ(wounds, std::vector<float>()) << "the wall of fire still burns him";
  ASSERT_TRUE(fighter.RunUntil([] { return In("message"); }, 30));
  constexpr int kBar = 4 * 60000 / 150;  // milliseconds
  // The remainder is taken from the nearest bar and may be negative. With bars of 1600, a position
  // of 4780 gives -20 and passes, where a plain modulo would give 1580.
  EXPECT_NEAR(std::remainder(Core::Audio->Ambient->AudioInstance().Milliseconds(), kBar), 0, 50) << "beside the chord";
  ASSERT_TRUE(fighter.RunUntil([] { return In("reward"); }, 30));
  // Still the one from before the blow: he has chosen nothing since his death.
  EXPECT_EQ(attacks.size(), 1u);
  ASSERT_TRUE(fighter.RunUntil(IsBackAtTheAltar, 30));
  EXPECT_LT(hearing.LongestSilence(), 0.5f);
  EXPECT_TRUE(Core::Events->GetFlag("D24Z01S02_BOSSDEAD") && Core::InventoryManager->IsSwordOwned("HE201"));
  EXPECT_TRUE(Player().PlatformCharacterController->Enabled());

  Enter("D24Z01S02");
  fighter.Do("walk 72");
  EXPECT_TRUE(In("empty"));
}

TEST_F(VodoDizuvTest, WhoDiesAboveAGapWakesAtHisAltar) {
  Core::SpawnManager->SetActivePriedieuManually("D05Z01S04", "D05Z01S04-altar");
  BeginChase();
  Player().Teleport(kRoom + glm::vec2(79.6f, -4));
  fighter.unkillable = false;
  Player().Kill();
  // False is what is wanted: for two seconds the fall of a dead player must not start the fight
  // anew.
  EXPECT_FALSE(fighter.RunUntil([] { return !In("chase"); }, 2));
  EXPECT_EQ(Player().CurrentLife(), 0);
  engine::Input::Press(InputActions::Jump);
  EXPECT_TRUE(fighter.RunUntil(IsBackAtTheAltar));
  engine::Input::Release(InputActions::Jump);
}

TEST_F(VodoDizuvTest, LeavingTakesHisMinesAndBlastsAlong) {
  BeginOnFirmGround();
  Brain().LaunchMineAttackAction();
  fighter.RunFrames(60);
  Brain().LaunchBlastAttackAction();
  fighter.RunFrames(15);
  Enter("D01Z01S01");
  // False is what is wanted here too. The three seconds also catch a mine or blast that an
  // unfinished action would still set down in the next level.
  EXPECT_FALSE(fighter.RunUntil([] { return Count<RangedMine>() + Count<BossSpawnedAreaAttack>() > 0; }, 3));
}
}  // namespace VodoDizuvTests
