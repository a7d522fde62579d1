/*
 * Puts the real player on a small course, works his buttons and checks, often frame by frame,
 * where he is and which state he shows. The course is a level written as JSON and registered
 * before the tests run; the constructor hands its name to PlayerTest. At and Put count from the
 * course's origin and Here turns such a point into a world position, so numbers in the tests can
 * be compared with those in the JSON. Blows are given directly through Damage. Time moves when a
 * test runs frames, so Put is usually followed by a while for him to settle.
 */
#include <set>

#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Frame.h"
#include "entities/motion/PlatformCharacterController.h"
#include "levels/LevelInitializer.h"
#include "levels/LevelManager.h"
#include "player/CherubRespawn.h"
#include "player/PlatformCharacterInput.h"
#include "player/PlayerTest.h"
#include "player/ZerizazuDamageArea.h"
#include "player/ZerizazuSpawner.h"
#include "progression/ColorPaletteManager.h"

namespace {

// The real player under real buttons, on a course: a hill, a lift, a wall.
class BodyTest : public PlayerTest {
 protected:
  // The bool exists so that its initializer registers the level before a test runs. The hill rises
  // from x 2 to 6, is flat at height 2 until 8 and is down again at 10. The floor lies at 0, the
  // wall starts at 15, and the lift travels 3 across and 4 up, from height 6 to 10.
  static inline const bool level = AddLevel("D98Z01S09", R"({
    "up": {"like": "level/slope-up", "at": [2, 0], "size": [4, 2]},
    "top": {"like": "level/ground", "at": [6, 2], "size": [2, 2]},
    "down": {"like": "level/slope-down", "at": [8, 2], "size": [2, 2]},
    "rise": {"like": "level/slope-up", "at": [-26, 0], "size": [8, 2]},
    "wall": {"like": "level/ground", "at": [15, 9], "size": [2, 9]},
    "lift": {
      "like": "level/platforms/moving-platform", "at": [-19, 6], "StraightMovingPlatform": {"RunningTimeout": 0.1},
      "children": {"destination": {"at": [3, 4]}}},
    "rotten": {"like": "level/platform", "at": [-10, 6], "size": [3, 0.25], "NoSafePosition": {}},
    "board": {"like": "level/platform", "at": [-5, 6], "size": [3, 0.25]}})");
  // The stride is the full running speed, 6 units a second or 0.1 in each of 60 frames; kExact
  // leaves room for rounding alone.
  static constexpr float kStride = 6 / 60.f, kExact = 0.0002f;

  BodyTest() : PlayerTest("D98Z01S09") {}

  static glm::vec2 Step() {
    const glm::vec2 before = At();
    RunFrames(1);
    return At() - before;
  }

  // The heights of one jump from the press on. Every other frame is longer by "uneven", the others shorter.
  static std::vector<float> JumpFor(size_t framesHeld, float uneven = 0) {
    std::vector<float> path;
    engine::Input::Press(InputActions::Jump);
    while (path.size() < 90) {
      if (path.size() == framesHeld) engine::Input::Release(InputActions::Jump);
      // With uneven at 0.0003 the frames last 0.01652 and 0.01697 seconds in turn, starting with
      // the short one.
      engine::Frame::Run(1 / 60.f + (path.size() % 2 ? uneven : -uneven / 2));
      path.push_back(At().y);
    }
    engine::Input::Release(InputActions::Jump);
    RunFrames(5);
    return path;
  }
};

TEST_F(BodyTest, StartsTurnsAndStopsAtOnce) {
  Put({-12, 0});
  Push(1);
  for (const float way : {0.f, 0.0278f, 0.0685f, 0.0984f, kStride, kStride}) EXPECT_NEAR(Step().x, way, kExact);
  Push(-1);
  // Turning, he still goes on at full speed for a frame and passes through zero between the second
  // and the third.
  for (const float way : {kStride, 0.0456f, -0.0148f, -0.0590f, -0.0914f, -kStride}) EXPECT_NEAR(Step().x, way, kExact);
  Push(0);
  const float released = At().x;
  RunFrames(12);
  EXPECT_NEAR(released - At().x, 0.37f, 0.02f);
  RunFrames(48);
  const glm::vec3 resting = Player().Position();
  RunSeconds(5);
  EXPECT_EQ(Player().Position().x, resting.x);
  EXPECT_NEAR(At().y, 0, kExact);
}

TEST_F(BodyTest, JumpsTheSameWhereverAndHoweverFramesFall) {
  Put({-12, 0});
  const std::vector<float> full = JumpFor(90);
  const float highest = std::ranges::max(full);
  EXPECT_NEAR(full[0], 0, kExact);
  EXPECT_NEAR(full[1], 0.15675f, kExact);
  EXPECT_NEAR(highest, 2.965f, 0.005f);
  EXPECT_NEAR(std::ranges::max(std::span(full).subspan(60)), 0, kExact);  // a held button jumps once
  EXPECT_NEAR(std::ranges::max(JumpFor(1)), 1.63f, 0.01f);
  for (const float uneven : {0.0003f, -0.0003f}) EXPECT_NEAR(std::ranges::max(JumpFor(90, uneven)), highest, 0.01f);

  // From 13 he runs up against the wall at 15 and keeps pushing, and the jump must still match the
  // one in the open frame by frame: the wall may neither slow him nor hold him.
  Put({13, 0});
  Push(1);
  RunSeconds(1);
  const std::vector<float> alongTheWall = JumpFor(90);
  for (size_t i = 0; i < full.size(); ++i) ASSERT_NEAR(alongTheWall[i], full[i], kExact) << "frame " << i;
  Push(-1);
  RunFrames(3);  // it turns round first
  EXPECT_LT(Step().x, -0.02f);
}

TEST_F(BodyTest, RunsOverAHillWithoutAStumble) {
  for (const float way : {1.f, -1.f}) {
    Put({way > 0 ? -1 : 13, 0});
    Push(way);
    RunFrames(20);
    std::set<std::string> seen;
    for (int frame = 0; frame < 105; ++frame) {
      SCOPED_TRACE(testing::Message() << "way " << way << ", at " << At().x);
      const glm::vec2 step = Step();
      ASSERT_TRUE(Player().Status.IsGrounded);
      ASSERT_GE(glm::length(step), kStride * 0.99f);
      ASSERT_LE(std::abs(step.y), kStride + 0.01f);
      // The hill's middle is at 7. Running left at 9 he climbs, so step.y is positive and both
      // factors are -1, which leaves a positive number. A negative one would mean sinking while he
      // climbs or rising while he descends.
      ASSERT_GE(step.y * way * (At().x < 7 ? 1 : -1), -kExact);  // never against the slope
      seen.insert(State());
    }
    EXPECT_EQ(seen, std::set<std::string>{"Run"});
    Push(0);
    RunSeconds(1);
  }
  for (const glm::vec2 onTheSlope : {glm::vec2(4, 1.3f), glm::vec2(9, 1.4f)}) {
    Put(onTheSlope);
    RunSeconds(1);
    const glm::vec2 resting = At();
    RunSeconds(3);
    EXPECT_EQ(At().x, resting.x);
    EXPECT_NEAR(At().y, resting.y, kExact);
  }
}

TEST_F(BodyTest, IsPushedDownASlopeWithHisFeetOnIt) {
  engine::Object& attacker = engine::Object::Create("attacker");
  const auto isPushed = [&](glm::vec2 from, float side, DamageType kind, const std::string& state) {
    Put(from);
    RunSeconds(1);
    attacker.SetPosition(Here(from + glm::vec2(side, 0)));
    if (kind == DamageType::Heavy) {
      engine::Input::Press(InputActions::Parry);
      RunFrames(6);
      engine::Input::ReleaseAll();
    }
    Player().Damage({.AttackingEntity = &attacker, .DamageType = kind, .DamageAmount = 1, .Force = 1});
    ASSERT_TRUE(RunUntil([&] { return State() == state; }, 0.3f)) << State();
    EXPECT_FALSE(RunUntil([] { return !Player().Status.IsGrounded; }, 0.6f)) << state << " from " << from.x;
    // side is where the attacker stands: 2 is to the right, so he has to go left. The distance is
    // multiplied by it, so 0.5 here asks for a quarter of a unit.
    EXPECT_GT((from.x - At().x) * side, 0.5f) << state << " from " << from.x;
  };
  // The attacker stands uphill: to the right of him on the way up, to the left of him where the
  // way down begins.
  isPushed({4, 1.3f}, 2, DamageType::Heavy, "GuardSlide");
  isPushed({8.3f, 2}, -2, DamageType::Heavy, "GuardSlide");
  isPushed({8.3f, 2}, -2, DamageType::Normal, "Hurt");
  attacker.Destroy();
}

// Or he could still drink or shoot, and would do it in the air.
TEST_F(BodyTest, LeavesASlopeInTheFrameOfHisJump) {
  Put({4, 1.3f});
  RunSeconds(1);
  const float from = At().y;
  engine::Input::Press(InputActions::Jump);
  // RunUntil stops in the first frame in which he is clearly higher, and the next line looks at
  // that same frame.
  ASSERT_TRUE(RunUntil([&] { return At().y > from + 0.01f; }, 0.1f));
  EXPECT_FALSE(Player().Status.IsGrounded);
}

TEST_F(BodyTest, DoesNotTrembleOnTheScreen) {
  Put({1, 0});
  RunSeconds(2);
  Push(-1);
  RunSeconds(2);  // until the camera has caught up
  engine::Camera& camera = *engine::Camera::Main();
  engine::Referable painter;
  std::set<float> columns;
  camera.BeforeDraw.Add(&painter, [&] {
    // The distance to the edge of the snapped view in steps of 1/32 unit, rounded to hundredths so
    // that float noise adds no columns: 1.5 units give 4800 / 100 = 48.
    columns.insert(std::round((Player().Position().x - camera.SnappedViewBounds().low.x) * 3200) / 100);
  });
  RunSeconds(1);
  ASSERT_EQ(columns.size(), 1u) << testing::PrintToString(columns);
  EXPECT_EQ(*columns.begin(), std::round(*columns.begin()));
}

TEST_F(BodyTest, StandsStillOnALift) {
  const engine::Object& lift = *engine::Scene::FindNamed("lift");
  Player().Teleport(lift.Position() + glm::vec3(1.5f, 0.3f, 0));
  RunSeconds(1);
  const float from = Player().Position().x - lift.Position().x;
  for (int frame = 0; frame < 300; ++frame) {
    RunFrames(1);
    ASSERT_EQ(State(), "Idle") << "frame " << frame;
    ASSERT_NEAR(Player().Position().x - lift.Position().x, from, 0.002f) << "frame " << frame;
    ASSERT_NEAR(Player().Position().y, lift.Position().y, kExact) << "frame " << frame;
  }
}

TEST_F(BodyTest, DropsThroughALiftThatSinks) {
  const engine::Object& lift = *engine::Scene::FindNamed("lift");
  const auto drops = [&lift] { return lift.Position().y - Player().Position().y > 0.5f; };
  Player().Teleport(lift.Position() + glm::vec3(1.5f, 0.3f, 0));
  RunSeconds(0.5f);
  // The lift turns at about 10. Once it has been above 9.9, a height below 9 shows that it is on
  // its way down. Down is held meanwhile, so the jump button means dropping through.
  ASSERT_TRUE(RunUntil([&] { return lift.Position().y > Here().y + 9.9f; }));
  Push(0, -1);
  ASSERT_TRUE(RunUntil([&] { return lift.Position().y < Here().y + 9; }));
  Tap(InputActions::Jump);
  EXPECT_TRUE(RunUntil(drops, 1));
}

// His collider holds him there by a corner, a quarter of a unit beyond the edge.
TEST_F(BodyTest, AtAnEdgeAFootIsSeenOnTheBoard) {
  const engine::Object& picture = Player().SpriteRenderer->Host();
  // Answers where his picture is, which near an edge is not where his body is: it is moved so that
  // a foot stays over the board, which reaches from -5 to -2.
  const auto standsAt = [&picture](float x) {
    Put({x, 6});
    RunSeconds(0.5f);
    EXPECT_TRUE(Player().Status.IsGrounded) << x;
    return picture.Position().x - Here({0, 0}).x;
  };
  for (const float beyond : {0.04f, 0.1f, 0.16f, 0.24f}) {
    EXPECT_GT(standsAt(-5 - beyond), -5.08f);
    EXPECT_LT(standsAt(-2 + beyond), -1.92f);
  }
  EXPECT_EQ(standsAt(-4.5f), At().x);
  Put({-5.2f, 6});
  RunSeconds(0.5f);
  Push(-1);
  RunSeconds(0.5f);
  EXPECT_EQ(picture.Position().x, Player().Position().x);  // he has left the board
}

TEST_F(BodyTest, OnlyFirmGroundOnBothSidesIsRemembered) {
  struct {
    const char* where;
    glm::vec2 at;
    bool safe;
  } const cases[] = {{"on a board", {-3.5f, 6}, true},
                     {"at its end", {-2.4f, 6}, false},
                     {"on a rotten one", {-8.5f, 6}, false},
                     {"on a slope", {-22, 1}, true},
                     {"on the floor", {-3, 0}, true}};
  for (const auto& one : cases) {
    Put(one.at);
    // At a spot that is not safe the position remembered must be another one. The board ends at
    // -2, so 0.4 before its end is already too close, while the middle of the rotten one is
    // refused for its NoSafePosition.
    EXPECT_EQ(glm::distance(glm::vec2(Core::LevelManager->LastSafePosition), glm::vec2(Here(one.at))) < 0.01f, one.safe)
        << one.where;
  }
}

TEST_F(BodyTest, NoPlaceInsideABoardIsRemembered) {
  Put({-3.5f, 6});
  Push(0, -1);
  RunFrames(20);
  Tap(InputActions::Jump);
  Push(0);
  for (int frame = 0; frame < 60; ++frame, RunFrames(1)) {
    const float height = Core::LevelManager->LastSafePosition.y - Here().y;
    // He falls from 6 to 0, and the height remembered has to be one or the other: above 3 it is
    // compared with 6, else with 0. A place halfway would fail both ways.
    ASSERT_NEAR(height, height > 3 ? 6 : 0, 0.01f) << "frame " << frame;
  }
  EXPECT_NEAR(At().y, 0, 0.01f);
}

TEST_F(BodyTest, AForcedWalkArrivesOrGivesUpAtAWall) {
  // The second target lies behind the wall at 15, so he stops in front of it. In both cases the
  // forced movement must be over, or he would push on for good.
  for (const auto& [target, reached] : {std::pair(11.5f, 11.5f), std::pair(20.f, 14.65f)}) {
    Put({13.5f, 0});
    Player().ForceMove(Here({target, 0}));
    RunSeconds(2);
    EXPECT_NEAR(At().x, reached, 0.4f);  // he needs some way to stop
    EXPECT_EQ(Player().PlatformCharacterInput->forceHorizontalMovement, 0);
    EXPECT_TRUE(Core::Input->InputBlocked());  // whoever asked for it gives control back
    Core::Input->SetBlocker("PLAYER_LOGIC", false);
    Core::Logic->SetState(LogicStates::Playing);
  }
}

TEST_F(BodyTest, EachKindOfBlowIsFeltInItsWay) {
  struct {
    DamageType blow;
    const char* shows;
    bool turns;
    float pushed;
  } const cases[] = {{DamageType::Normal, "Hurt", true, 2.25f},  // of 2.75: the push ends with the wound
                     {DamageType::Simple, "Idle", false, 0},
                     {DamageType::Critical, "Idle", false, 0}};
  engine::Object& attacker = engine::Object::Create("attacker");
  attacker.SetPosition(Here({-15, 0}));
  for (const auto& one : cases) {
    SCOPED_TRACE(engine::NameOf(one.blow));
    Put({-12, 0});
    Player().SetOrientation(EntityOrientation::Right);
    Player().SetCurrentLife(50);
    RunSeconds(1);
    Hit hit{.AttackingEntity = &attacker, .DamageType = one.blow};
    hit.DamageAmount = 5;
    Player().Damage(hit);
    // Asked before another frame runs: the blow itself has to set the pause.
    EXPECT_TRUE(Core::Logic->CurrentLevelConfig->IsSleeping);
    RunFrames(12);
    EXPECT_EQ(State(), one.shows);
    EXPECT_EQ(Player().Status.Orientation == EntityOrientation::Left, one.turns);
    RunSeconds(1.5f);
    // The attacker stands 3 to his left, so a push goes to the right; blows that do not push still
    // cost the 5 life.
    EXPECT_NEAR(At().x + 12, one.pushed, 0.05f);
    EXPECT_EQ(Core::Logic->PlayerCurrentLife, 45);
  }
}

TEST_F(BodyTest, WhoIsThrownAtAWallLiesInFrontOfIt) {
  // He needs 1.2 units to lie, so he must come to rest left of 13.8. From 14.6 he starts too close
  // for that and has to end up further from the wall than he began.
  constexpr float kWall = 15, kLength = 1.2f;
  engine::Object& attacker = engine::Object::Create("attacker");
  attacker.SetPosition(Here({11, 0}));
  for (const float from : {12.5f, 14.6f}) {
    Put({from, 0});
    Player().SetOrientation(EntityOrientation::Left);
    Player().SetCurrentLife(50);
    RunSeconds(1);
    Hit hit{.AttackingEntity = &attacker, .DamageType = DamageType::Heavy, .ThrowbackDirByOwnerPosition = true};
    hit.DamageAmount = 5;
    hit.Force = 1;
    Player().Damage(hit);
    RunSeconds(1.2f);
    EXPECT_EQ(State(), "Grounding Over") << from;
    EXPECT_LT(At().x, kWall - kLength) << from;
    RunSeconds(3);
  }
}

TEST_F(BodyTest, WhoIsThrownAwayFromAWallFliesNoLessFar) {
  engine::Object& attacker = engine::Object::Create("attacker");
  attacker.GetOrAdd<Entity>()->Status.Orientation = EntityOrientation::Left;  // the way it throws him
  std::vector<float> flights;
  for (const float from : {12.f, 14.4f}) {
    Put({from, 0});
    attacker.SetPosition(Here({from - 1, 0}));
    Player().SetCurrentLife(50);
    RunSeconds(1);
    const float start = At().x;
    Player().Damage({.AttackingEntity = &attacker, .DamageType = DamageType::Heavy, .DamageAmount = 5, .Force = 1});
    RunSeconds(1.2f);
    flights.push_back(start - At().x);
    RunSeconds(3);
  }
  EXPECT_GT(flights[0], 1.5f);
  EXPECT_GE(flights[1], flights[0]);
}

TEST_F(BodyTest, TheHurtBoxDucksWithThePlayer) {
  const auto box = [] { return Player().DamageArea->DamageAreaCollider()->WorldBounds(); };
  Put({-12, 0});
  const glm::vec2 upright = box().Size();
  Push(0, -1);
  RunFrames(20);
  EXPECT_NEAR(box().Size().x, upright.x * 1.2f, kExact);
  // He stands at height 0, so the top of the box is also its height.
  EXPECT_NEAR(box().high.y, upright.y / 2, kExact);
  Push(0);
  RunFrames(30);
  EXPECT_NEAR(box().high.y, upright.y, kExact);
}

TEST_F(BodyTest, ACherubWhosePlayerLeftHoldsNobodyElse) {
  // The player is destroyed while the cherub still has him; in the next level the input must not
  // stay blocked on his account.
  Player().CherubRespawn();
  RunFrames(5);
  Player().Host().Destroy();
  RunFrames(2);
  Enter(kTraps);
  RunFrames(5);
  EXPECT_FALSE(Core::Input->InputBlocked());
}

TEST_F(BodyTest, TheCherubCarriesHimInTheSkinThatHeWearsNow) {
  // Two skins in turn, since a cherub that kept the first one would pass with a single round.
  for (const char* skin : {ColorPaletteManager::DELUXE_SKIN, ColorPaletteManager::DEFAULT_SKIN}) {
    Core::ColorPaletteManager->SetCurrentColorPaletteId(skin);
    Player().CherubRespawn();
    const auto* carried = engine::Scene::FindAny<CherubRespawn>()->Host().Child("player");
    ASSERT_TRUE(RunUntil([&] { return carried->Active(); }, 1));
    EXPECT_EQ(carried->Get<engine::SpriteRenderer>()->SharedMaterial()->GetTexture("_PaletteTex"),
              Core::ColorPaletteManager->GetCurrentColorPaletteSprite()->StandaloneTexture())
        << skin;
    ASSERT_TRUE(RunUntil([] { return !Core::Input->InputBlocked(); }, 5));
  }
}

TEST_F(BodyTest, ASpawnPointMakesOnlyWhatItNames) {
  auto& point = *engine::Object::Create("point").Add<ZerizazuSpawnPoint>();
  point.SetPosition(Here({-8, 0}));
  ZerizazuSpawner& spawner = *Core::Logic->ZerizazuSpawner;
  int told = 0;
  spawner.OnSpawned.Add(&point, [&] { ++told; });
  // No point, then a point without a prefab: both give nothing and tell nobody.
  EXPECT_FALSE(spawner.SpawnZerizazu(nullptr));
  EXPECT_FALSE(spawner.SpawnZerizazu(&point));
  EXPECT_EQ(told, 0);
  point.ZerizazuPrefab = engine::Assets::Template("Core/Zerizazu");
  engine::Object* made = spawner.SpawnZerizazu(&point);
  ASSERT_TRUE(made && made->Get<Zerizazu>());
  EXPECT_EQ(made->Position(), point.Position());
  EXPECT_EQ(told, 1);
  made->Destroy();
  point.Host().Destroy();
}

}  // namespace
