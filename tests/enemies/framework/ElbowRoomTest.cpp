/*
 * Lets two or three enemies crowd each other for hundreds of frames and measures whether they keep
 * apart, still reach the player and do not dither. Most of the tests enter a level, spawn enemies
 * nearly on one spot, let three frames pass and turn them towards the player; then they count
 * frames, turns or blows against a limit. The fixture adds two levels, one with a ledge and one
 * with a hill, whose measures the constants repeat. Places are given relative to the fixture's own
 * through Here.
 */
#include <array>

#include "enemies/DuelTest.h"
#include "engine/trees/BehaviourTree.h"

namespace {

class ElbowRoomTest : public DuelTest {
 protected:
  // These repeat the levels below and must change with them. The ledge begins at 0.5 and is 9.5
  // wide, so its edge is at 10.
  static constexpr float kTop = 2.2f, kEdge = 10, kHill = 1.8f;
  // Adding a level while the statics are initialised makes it known before the first test runs;
  // the value itself is not needed.
  static inline const bool ledge =
      AddLevel("D98Z01S07", R"({"ledge": {"like": "level/ground", "at": [0.5, 2.2], "size": [9.5, 2.2]}})");
  static inline const bool hill = AddLevel("D98Z01S08", R"({
    "slope": {"like": "level/slope-up", "at": [3, 0], "size": [4, 1.8]},
    "top": {"like": "level/ground", "at": [7, 1.8], "size": [5, 1.8]}})");

  // Tells whether he moved more than 0.01 units in the last frame though his legs stood still, be
  // it in the idle clip or in one that has almost stopped. The Bishop hovers, so for him this is
  // no fault.
  static bool Slides(const Enemy& one, float from) {
    constexpr float kStep = 0.01f, kSlowest = 0.1f;
    const bool hovers = one.EntityName == "Bishop";
    return !hovers && std::abs(one.Position().x - from) > kStep &&
           (one.Animator->IsName("Idle") || one.Animator->speed < kSlowest);
  }
  // A destructor also runs after a failed ASSERT, so the next test finds the player vulnerable and
  // in the first level whatever happened here.
  ~ElbowRoomTest() override {
    Player().Status.Unattacable = false;
    Enter(kFirstLevel);
  }
};

TEST_F(ElbowRoomTest, TwoWhoCannotReachThePlayerStandApartAndBothComeOnceTheyCan) {
  constexpr float kFiguresApart = 0.75f, kFrontOfHim = 2.6f;
  constexpr int kComesToRest = 15;  // frames
  Enter("D98Z01S07");
  constexpr const char* kPairs[][2] = {
      {"Acolyte", "Acolyte"}, {"Flagellant", "Flagellant"},     {"CrossCrawler", "CrossCrawler"}, {"Nun", "Nun"},
      {"Fool", "Fool"},       {"GoldenCorpse", "GoldenCorpse"}, {"Acolyte", "Flagellant"},        {"Nun", "Acolyte"},
      {"Bishop", "Acolyte"}};
  for (const auto& [one, other] : kPairs) {
    SCOPED_TRACE(std::string(one) + " and " + other);
    Player().Status.Unattacable = true;
    // He stands on the low ground 4.9 units beyond the edge, so those on the ledge see a target
    // they cannot walk to.
    Player().Teleport(Here({kEdge + 4.9f, 0}));
    // The two start 0.05 units apart, so they have to sort themselves out before either comes to
    // rest.
    const engine::Ref<Enemy> first = &Spawn<Enemy>(std::string("Enemies/") + one, {8.5f, kTop});
    const engine::Ref<Enemy> second = &Spawn<Enemy>(std::string("Enemies/") + other, {8.55f, kTop});
    RunFrames(3);
    for (Enemy* enemy : {first.Get(), second.Get()}) enemy->SetOrientation(EntityOrientation::Right, true, true);
    int slides = 0;
    for (int frame = 0; frame < 360; ++frame) {
      const float places[] = {first->Position().x, second->Position().x};
      RunFrames(1);
      slides += Slides(*first, places[0]) + Slides(*second, places[1]);
    }
    // The frames of both are added up over 360 frames. The few that are allowed are for stopping
    // and not for being pushed along.
    EXPECT_LT(slides, kComesToRest) << "without moving their legs";
    // By now they must have settled, so the distance is asked for in each of these 120 frames and
    // not just at the end.
    for (int frame = 0; frame < 120; ++frame, RunFrames(1)) {
      ASSERT_GT(std::abs(first->Position().x - second->Position().x), kFiguresApart) << frame;
      // The sum of both heights is compared with twice that of the ledge, so one falling off is
      // enough to fail.
      ASSERT_NEAR(first->Position().y + second->Position().y, 2 * Here({0, kTop}).y, 0.1f);
    }
    Player().Teleport(Here({4, kTop}));
    // Each is remembered separately, as the first may have stepped back or finished his blow
    // before the second arrives.
    bool firstComes = false, secondComes = false;
    EXPECT_TRUE(RunUntil([&] {
      const auto comes = [](const Enemy& enemy) {
        return enemy.IsAttacking || std::abs(enemy.Position().x - Player().Position().x) < kFrontOfHim;
      };
      firstComes |= comes(*first);
      secondComes |= comes(*second);
      return firstComes && secondComes;
    }));
    first->Host().Destroy();
    second->Host().Destroy();
  }
}

TEST_F(ElbowRoomTest, TwoWhoReachThePlayerTogetherDoNotFightFromOneSpot) {
  constexpr float kLikeOne = 0.7f;
  constexpr int kLongest = 100, kUntilHeSwings = 150;  // frames; a wheel carrier stands still until then
  Enter(kFirstLevel);
  constexpr const char* kPairs[][2] = {
      {"Acolyte", "Acolyte"},           {"Nun", "Nun"},           {"Firethrower", "Firethrower"},
      {"CrossCrawler", "CrossCrawler"}, {"Fool", "Fool"},         {"WheelCarrier", "Bishop"},
      {"Flagellant", "Firethrower"},    {"Acolyte", "Flagellant"}};
  for (const auto& [one, other] : kPairs) {
    SCOPED_TRACE(std::string(one) + " and " + other);
    Player().Status.Unattacable = true;
    Player().Teleport(Here());
    const engine::Ref<Enemy> first = &Spawn<Enemy>(std::string("Enemies/") + one, {6, 0});
    const engine::Ref<Enemy> second = &Spawn<Enemy>(std::string("Enemies/") + other, {6.1f, 0});
    RunFrames(3);
    for (Enemy* enemy : {first.Get(), second.Get()}) enemy->SetOrientation(EntityOrientation::Left, true, true);
    int together = 0, longest = 0;
    for (int frame = 0; frame < 1200; ++frame) {
      // At frames 299, 599 and 899 the player changes sides, first to 4, then to -4, then to 4
      // again. The two have to turn and pass through the same crowding from the other side.
      if (frame % 300 == 299) Player().Teleport(Here({Player().Position().x > Here().x ? -4.f : 4.f, 0}));
      RunFrames(1);
      // Counts frames in a row and starts again at 0 once they are apart, so passing through each
      // other is allowed but staying on one spot is not.
      together = std::abs(first->Position().x - second->Position().x) < kLikeOne ? together + 1 : 0;
      longest = std::max(longest, together);
    }
    // The wheel carrier is the first of his pair, so it is enough to look at that name for the
    // longer limit.
    EXPECT_LT(longest, std::string_view(one) == "WheelCarrier" ? kUntilHeSwings : kLongest);
    first->Host().Destroy();
    second->Host().Destroy();
  }
}

TEST_F(ElbowRoomTest, WhoComesUpBehindAFellowStrikesFromThere) {
  constexpr float kFiguresApart = 0.8f, kBeforeHim = 1.25f;
  constexpr int kComes = 240;  // frames
  Enter(kFirstLevel);
  for (const char* kind : {"Flagellant", "Bishop", "Nun"}) {
    SCOPED_TRACE(kind);
    const engine::Ref<Enemy> fellow = &Spawn<Enemy>("Enemies/Acolyte", {kBeforeHim, 0});
    // Without his behaviour tree the fellow stays where he is and serves as an obstacle between
    // the player and the one who comes.
    fellow->Get<engine::BehaviourTree>()->SetEnabled(false);
    const engine::Ref<Enemy> one = &Spawn<Enemy>(std::string("Enemies/") + kind, {5, 0});
    RunFrames(3);
    one->SetOrientation(EntityOrientation::Left, true, true);
    const float life = Player().Stats.Life.CurrentMax();
    int wounds = 0;
    for (int frame = 0; frame < 900; ++frame) {
      Player().Teleport(Here());
      // Full life before each frame means that any loss seen after it was struck in that very
      // frame. It also keeps the player from dying in the course of 900 frames.
      Player().SetCurrentLife(life);
      RunFrames(1);
      wounds += Player().CurrentLife() < life;
      // From frame 241 on he must stay on the far side: with the fellow at 1.25, that is to the
      // right of 2.05.
      if (frame > kComes) ASSERT_GT(one->Position().x - fellow->Position().x, kFiguresApart) << frame;
    }
    EXPECT_GT(wounds, 1);
    fellow->Host().Destroy();
    one->Host().Destroy();
    RunSeconds(1.5f);  // the player recovers
  }
}

// Or the last one would walk on the spot behind the others, or in and out of his reach.
TEST_F(ElbowRoomTest, ThreeWhoComeTogetherAllStrikeAndNobodyTreadsToAndFro) {
  constexpr float kStep = 0.1f;
  constexpr int kComes = 300;  // frames
  Enter(kFirstLevel);
  Player().Status.Unattacable = true;
  for (const char* kind : {"Firethrower", "CrossCrawler", "Bishop", "WheelCarrier", "Nun"}) {
    // What is remembered of each: the place of his last counted step, its direction, how often he
    // has turned and struck, and whether he was striking in the frame before.
    struct Fighter {
      engine::Ref<Enemy> enemy;
      float x = 0;
      int way = 0, turns = 0, strikes = 0;
      bool striking = false;
    };
    std::array<Fighter, 3> three;
    for (size_t i = 0; i < three.size(); ++i)
      three[i].enemy = &Spawn<Enemy>(std::string("Enemies/") + kind, {5 + float(i), 0});
    RunFrames(3);
    for (const Fighter& one : three) one.enemy->SetOrientation(EntityOrientation::Left, true, true);
    for (int frame = 0; frame < 1200; ++frame) {
      Player().Teleport(Here());
      Player().SetCurrentLife(Player().Stats.Life.CurrentMax());
      RunFrames(1);
      for (Fighter& one : three) {
        const bool strikes = one.enemy->IsAttacking || one.enemy->Animator->IsName("Charge");
        // Counts beginnings only. The old state is swapped for the new one, so a charge that
        // passes straight into its attack is one strike, however many frames it takes.
        one.strikes += !std::exchange(one.striking, strikes) && strikes;
        const float stepped = one.enemy->Position().x - one.x;
        // The old place is kept until the way from it adds up to 0.1. At 0.04 units a frame the
        // third frame makes a step, while trembling on the spot never does.
        if (std::abs(stepped) < kStep) continue;
        // Two steps in opposite directions have a negative product. The direction starts at 0, so
        // the first step is no turn, and turns on the way to the player are not counted either.
        one.turns += frame > kComes && one.way * stepped < 0;
        one.way = stepped > 0 ? 1 : -1;
        one.x += stepped;
      }
    }
    for (const Fighter& one : three) {
      EXPECT_GT(one.strikes, 1) << kind;
      EXPECT_LT(one.turns, 10) << kind;
      one.enemy->Host().Destroy();
    }
  }
}

// Nuns look as high as he hops.
TEST_F(ElbowRoomTest, NobodyTreadsToAndFroWhileThePlayerHops) {
  Enter("D98Z01S07");
  Player().Status.Unattacable = true;
  const engine::Ref<Enemy> first = &Spawn<Enemy>("Enemies/Nun", {7, kTop});
  const engine::Ref<Enemy> second = &Spawn<Enemy>("Enemies/Nun", {6.95f, kTop});
  int back = 0;
  for (int frame = 0; frame < 480; ++frame) {
    const float x = second->Position().x;
    // He is 0.6 units up for the first 20 frames of every 60, so he keeps coming into their view
    // and leaving it.
    Player().Teleport(Here({kEdge + 4.9f, frame % 60 < 20 ? 0.6f : 0}));
    RunFrames(1);
    // The player is to the right, so a move to the left is a step back. The first 60 frames are
    // left out, in which the two still part.
    back += frame > 60 && second->Position().x < x;
  }
  EXPECT_LT(back, 10);
  first->Host().Destroy();
  second->Host().Destroy();
}

// Or he would patrol between his fellow and the next wall.
TEST_F(ElbowRoomTest, NobodyStepsBackOutOfThePlayersSight) {
  Enter("D98Z01S07");
  Player().Status.Unattacable = true;
  Player().Teleport(Here({kEdge + 5.9f, 0}));
  const engine::Ref<Enemy> first = &Spawn<Enemy>("Enemies/Acolyte", {9.3f, kTop});
  const engine::Ref<Enemy> second = &Spawn<Enemy>("Enemies/Acolyte", {9.25f, kTop});
  RunFrames(3);
  for (Enemy* one : {first.Get(), second.Get()}) one->SetOrientation(EntityOrientation::Right, true, true);
  RunSeconds(2);
  // After two seconds for finding their places, both have to see the player in each frame, since a
  // single one without sight could send them on patrol.
  for (int frame = 0; frame < 300; ++frame, RunFrames(1))
    for (const Enemy* one : {first.Get(), second.Get()}) ASSERT_TRUE(one->EnemyBehaviour->CanSeeTarget()) << frame;
  first->Host().Destroy();
  second->Host().Destroy();
}

// An acolyte walks up no hill, so he waits at its foot.
TEST_F(ElbowRoomTest, WhoCanReachThePlayerPassesAnotherKindWhoCannot) {
  Enter("D98Z01S08");
  Player().Status.Unattacable = true;
  Player().Teleport(Here({8.8f, kHill}));
  // The one who waits is ahead and nearer to the hill, so the other cannot come up without passing
  // him.
  const engine::Ref<Enemy> waits = &Spawn<Enemy>("Enemies/Acolyte", {2, 0});
  const engine::Ref<Enemy> comes = &Spawn<Enemy>("Enemies/Firethrower", {1, 0});
  RunFrames(3);
  for (Enemy* one : {waits.Get(), comes.Get()}) one->SetOrientation(EntityOrientation::Right, true, true);
  // The slope runs from 3 to 7, so at 5 he is halfway up and has clearly got past.
  EXPECT_TRUE(RunUntil([&] { return comes->Position().x > Here({5, 0}).x; }));
  EXPECT_LT(waits->Position().x, Here({3, 0}).x);
  waits->Host().Destroy();
  comes->Host().Destroy();
}

// Or he would walk past below him, turn round and come back, again and again.
TEST_F(ElbowRoomTest, WhoStandsAtThePlayerOrBelowHimStaysThere) {
  constexpr float kStep = 0.1f;
  constexpr int kComes = 150;  // frames
  struct {
    const char* kind;
    float height;  // of the player above him
  } constexpr kCases[] = {{"Fool", 0},      {"GoldenCorpse", 0}, {"GoldenCorpse", 1.9f}, {"Flagellant", 3.6f},
                          {"Bishop", 3.6f}, {"Legionary", 3.6f}, {"ShieldMaiden", 3.6f}, {"WheelCarrier", 2.5f}};
  Enter(kFirstLevel);
  Player().Status.Unattacable = true;
  for (const auto& [kind, height] : kCases) {
    SCOPED_TRACE(kind);
    Player().Teleport(Here());
    const engine::Ref<Enemy> one = &Spawn<Enemy>(std::string("Enemies/") + kind, {-3, 0});
    RunFrames(3);
    one->SetOrientation(EntityOrientation::Right, true, true);
    RunFrames(30);
    int turns = 0, way = 0;
    float x = 0;
    for (int frame = 0; frame < 600; ++frame) {
      // He is put back in each frame, or he would fall from the height that the case asks for.
      Player().Teleport(Here({0, height}));
      const EntityOrientation facing = one->Status.Orientation;
      RunFrames(1);
      if (frame < kComes) continue;
      // Turning round and walking the other way both count here, so the limit holds for the two
      // together. The first 150 frames are left out, as he still has to arrive.
      turns += one->Status.Orientation != facing;
      const float stepped = one->Position().x - x;
      if (std::abs(stepped) < kStep) continue;
      turns += way * stepped < 0;
      way = stepped > 0 ? 1 : -1;
      x += stepped;
    }
    EXPECT_LT(turns, 4);
    one->Host().Destroy();
  }
}

// Her shield strikes him, and she bounces back.
TEST_F(ElbowRoomTest, ShieldMaidenWaitsBehindWhoeverStandsInHerWay) {
  constexpr int kComes = 240;  // frames
  Enter(kFirstLevel);
  Player().Status.Unattacable = true;
  Player().Teleport(Here());
  const engine::Ref<Enemy> stands = &Spawn<Enemy>("Enemies/Acolyte", {-4, 0});
  // The acolyte is made to stand still halfway between the maiden and the player.
  stands->Get<engine::BehaviourTree>()->SetEnabled(false);
  const engine::Ref<Enemy> maiden = &Spawn<Enemy>("Enemies/ShieldMaiden", {-6.5f, 0});
  RunFrames(3);
  maiden->SetOrientation(EntityOrientation::Right, true, true);
  RunFrames(kComes);
  const float x = maiden->Position().x;
  // She has had 240 frames to come up to him; from then on she may not drift more than 0.1 units
  // from that place.
  for (int frame = 0; frame < 300; ++frame, RunFrames(1)) ASSERT_NEAR(maiden->Position().x, x, 0.1f) << frame;
  stands->Host().Destroy();
  RunSeconds(2);
  // Once the way is clear she has to go on, which shows that she was waiting and had not merely
  // got stuck.
  EXPECT_GT(maiden->Position().x, x + 1);
  maiden->Host().Destroy();
}

}  // namespace
