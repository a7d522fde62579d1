/*
 * Checks what an enemy perceives: floor, walls, ledges, traps, the player and other colliders. A
 * test spawns a Feeler, a walker whose sensors sit on child objects, sets bare trigger boxes
 * around it and runs a few frames so that the contacts can be noticed. It then reads the flags and
 * counts the events that the sensors raise. Whatever the helpers create is kept in one list, which
 * the destructor clears.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EnemySensors.h"
#include "enemies/kinds/combatdummy/CombatDummy.h"
#include "engine/physics/Contacts.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/senses/CollisionSensor.h"
#include "player/CheckTrap.h"
#include "player/Zerizazu.h"

namespace {

using enum EntityOrientation;

// A walker with every sense that there is, and no will of his own. The floor ends 20 units to either side of the
// player.
class SensesTest : public GameTest {
 protected:
  // The bool exists only so that the levels are registered during static initialisation, before a
  // test can enter them. The second level is there to be left again.
  static inline const bool level = AddLevel("D98Z01S04") && AddLevel("D98Z01S05");
  static void SetUpTestSuite() {
    ContentFolder::Write("templates/Enemies/Feeler.json", R"({
      "like": "Enemies/walker", "CombatDummy": {"DamageByContact": false}, "EnemyBehaviour": {"VisualSensor": "eyes"},
      "children": {
        "feet": {"BoxCollider": {"trigger": true, "size": [0.6, 0.2], "offset": [0, 0.1]},
          "EnemyFloorChecker": {"FloorLayerMasks": ["Floor", "Wall"], "CurrentGroundDetection": 1.2}},
        "bumper": {"BoxCollider": {"trigger": true, "size": [0.8, 1], "offset": [0, 1]},
          "EnemyBumper": {"_enemyBoxCollider": ".", "enemyLayer": ["Zerizazu"], "bumperForce": 3}},
        "edges": {"at": [0, 3], "CliffSensor": {"targetLayer": ["Gate"], "cliffScopeDetection": 2, "vanishingPointDistance": 0.5}},
        "eyes": {"BoxCollider": {"trigger": true, "size": [3, 1], "offset": [2.5, 1]}, "VisualSensor": {},
          "CollisionSensor": {"sensorLayerDetection": ["Zerizazu"]}}}})");
  }
  // Goes by way of another level, so that D98Z01S04 is arrived at from elsewhere even if the test
  // before ended in it.
  SensesTest() {
    Enter(kFirstLevel);
    Enter("D98Z01S04");
  }
  ~SensesTest() override {
    // A test may have destroyed a thing itself, as the one about deadly traps does. The Ref is
    // empty then and is passed over.
    for (const auto& thing : things)
      if (thing) thing->Destroy();
  }

  Enemy& Feeler(float x) {
    Enemy& feeler = Spawn<Enemy>("Enemies/Feeler", {x, 0});
    things.emplace_back(&feeler.Host());
    RunFrames(3);
    return feeler;
  }
  // Makes a trigger, which is felt but blocks nobody. The sums in the tests take it as one unit
  // wide and high, centred on `at`.
  engine::Object& Box(glm::vec2 at, const char* layer, const char* tag = "") {
    engine::Object& box = engine::Object::Create("box");
    things.emplace_back(&box);
    box.SetPosition(Here(at));
    box.SetLayer(engine::Layers::Find(layer));
    box.tag = tag;
    box.Add<engine::BoxCollider>()->SetTrigger(true);
    return box;
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }

  std::vector<engine::Ref<engine::Object>> things;
};

TEST_F(SensesTest, WalksAtFullSpeedOrNotAtAll) {
  Enemy& feeler = Feeler(10);
  // The stick works as a switch: 0.4 gives no movement, while 0.5 already gives the full speed of
  // 1.
  for (const auto& [stick, speed] : {std::pair(0.4f, 0.f), {0.5f, 1.f}, {-1.f, -1.f}}) {
    feeler.Get<NPCInputs>()->HorizontalInput = stick;
    RunSeconds(0.3f);
    EXPECT_NEAR(feeler.Controller->InstantVelocity().x, speed, 0.01f) << stick;
  }
}

// Ten Feelers on one spot must cost ten times the pairs of one. If they touched each other, at
// least 10 * 9 / 2 = 45 pairs would come on top.
TEST_F(SensesTest, ACrowdCostsNoMoreThanItsNumber) {
  const size_t before = engine::Contacts::PairCount();
  Feeler(10);
  const size_t one = engine::Contacts::PairCount() - before;
  for (int i = 1; i < 10; ++i) Feeler(10);
  EXPECT_EQ(engine::Contacts::PairCount() - before, 10 * one);
}

TEST_F(SensesTest, TurnsOnlyForWhatIsAStepAway) {
  Enemy& feeler = Feeler(10);
  int turns = 0;
  feeler.EnemyBehaviour->OnTurning.Add(&feeler, [&turns] { ++turns; });
  // The rows build on each other, as he keeps the side he last turned to. He turns left at -1,
  // stays so at -5 and at 1, and turns right at 1.1, which makes the two turns counted below.
  for (const auto& [away, facing] : {std::pair(-0.9f, Right), {-1.f, Left}, {-5.f, Left}, {1.f, Left}, {1.1f, Right}}) {
    feeler.EnemyBehaviour->LookAtTarget(feeler.Position() + glm::vec3(away, 0, 0));
    EXPECT_EQ(feeler.Status.Orientation, facing) << away;
  }
  EXPECT_EQ(turns, 2);
}

TEST_F(SensesTest, HisEyesTurnWithHim) {
  // His eyes cover 1 to 4 units ahead of him: offset 2.5, half width 1.5. With the player 3 units
  // to his left, they reach him only while he faces left.
  Enemy& feeler = Feeler(3);
  for (const EntityOrientation facing : {Right, Left, Right}) {
    feeler.SetOrientation(facing);
    RunFrames(6);
    EXPECT_EQ(feeler.EnemyBehaviour->PlayerSeen, facing == Left);
  }
}

TEST_F(SensesTest, FeelsTheFloorTheWallBehindAndSpikes) {
  Enemy& feeler = Feeler(10);
  EnemyFloorChecker& feet = *feeler.EnemyFloorChecker;
  // The box covers 8.4 to 9.4, on his left. It therefore blocks his side while he faces right,
  // with his back to it, and not while he faces it.
  Box({8.9f, 0.5f}, "Wall");
  for (const EntityOrientation facing : {Right, Left}) {
    feeler.SetOrientation(facing);
    RunFrames(1);
    EXPECT_EQ(feet.IsSideBlocked, facing == Right);
    EXPECT_TRUE(feet.IsGrounded);
  }

  int falls = 0;
  feet.OnTrapFall.Add(&feeler, [&falls] { ++falls; });
  Box({19.9f, 0}, "Trap", "SpikeTrap");
  feeler.SetPosition(Here({19.9f, 0}));
  RunFrames(4);
  EXPECT_FALSE(feet.IsGrounded);  // half over the edge
  EXPECT_TRUE(feeler.Status.IsGrounded);
  // He stays on the spikes for four frames, but the fall is reported once.
  EXPECT_EQ(falls, 1);
}

TEST_F(SensesTest, KnowsWhenHeStandsOnALedge) {
  Enemy& feeler = Feeler(10);
  // Both wait at height 9, well above the sensor at height 3, until a row moves them into place.
  engine::Object &right = Box({0, 9}, "Gate"), &left = Box({0, 9}, "Gate");
  const struct {
    float right, left;  // how far away the edges are
    EntityOrientation facing;
    bool near, onIt;
  } cases[] = {{5, 5, Right, false, false},  {1, 5, Right, true, false},    {0.3f, 5, Right, true, true},
               {0.3f, 5, Left, true, false}, {0.3f, 1, Right, true, false}, {0.3f, 1, Left, true, true}};
  for (const auto& it : cases) {
    SCOPED_TRACE(&it - cases);
    // The extra half unit is half the box, so the given distance runs from him to its near side.
    // For 5 the centre is at 15.5 and the side at 15, with him at 10.
    right.SetPosition(Here({10.5f + it.right, 3}));
    left.SetPosition(Here({9.5f - it.left, 3}));
    feeler.SetOrientation(it.facing);
    RunFrames(3);
    EXPECT_EQ(feeler.HasFlag("NEARBY_CLIFF"), it.near);
    EXPECT_EQ(feeler.Status.IsOnCliffLede, it.onIt);
  }
}

TEST_F(SensesTest, IsPushedOutOfThePlayer) {
  for (const float side : {1.f, -1.f}) {
    Enemy& feeler = Feeler(0.2f * side);
    RunSeconds(1);
    // Multiplying by `side` makes the distance positive on either side of the player. From 0.2 he
    // must get beyond 1 but not as far as 2: pushed out, not flung away.
    const float away = (feeler.Position().x - Player().Position().x) * side;
    EXPECT_GT(away, 1);
    EXPECT_LT(away, 2);
  }
}

TEST_F(SensesTest, SensorsHearWhoComesAndGoes) {
  engine::Object& area = Box({10, 5}, "Default");
  auto& sensor = *area.Add<CollisionSensor>();
  auto& trap = *area.Add<TriggerSensor>();
  sensor.sensorLayerDetection = trap.sensorLayerDetection = engine::LayerMask::Named("Enemy");
  trap.targetTag = "NPC";
  std::string heard;
  sensor.SensorTriggerEnter.Add(&area, [&heard](engine::Collider&) { heard += "comes "; });
  sensor.SensorTriggerExit.Add(&area, [&heard](engine::Collider&) { heard += "goes "; });
  trap.OnColliderEnter.Add(&area, [&heard](engine::Collider&) { heard += "trapped "; });
  trap.OnExit.Add(&area, [&heard](ICollisionEmitter&, const Collider2DParam&) { heard += "left "; });
  trap.OnColliderExit.Add(&area, [&heard](engine::Collider&) { heard += "freed "; });
  const struct {
    const char *layer, *tag, *heard;
  } cases[] = {{"Enemy", "NPC", "comes trapped goes left freed "},
               {"Enemy", "", "comes goes left "},
               {"Enemy", "Sensor", "goes "},
               {"Trap", "NPC", ""}};
  for (const auto& it : cases) {
    heard.clear();
    engine::Object& visitor = Box({10, 5}, it.layer, it.tag);
    RunFrames(2);
    // An expected text that is not empty also means that the visitor counts as inside, even for
    // the Sensor tag, where no "comes" is heard.
    EXPECT_EQ(sensor.IsColliding(), *it.heard != 0);
    visitor.SetPosition(Here({10, 9}));
    RunFrames(2);
    EXPECT_EQ(heard, it.heard);
    EXPECT_FALSE(sensor.IsColliding() || trap.ObjectsInside());
  }
}

TEST_F(SensesTest, WhichTrapsKillThePlayer) {
  const struct {
    const char* tag;
    float top;  // above the floor
    // `carried` switches on AvoidTrapDamage, which spares him from the AbyssTrap alone. Spikes
    // that rise only 0.02 above the floor do not kill.
    bool carried, dies;
  } cases[] = {{"SpikeTrap", 0.02f, false, false},     {"SpikeTrap", 0.4f, true, true},
               {"AbyssTrap", 0.4f, false, true},       {"AbyssTrap", 0.4f, true, false},
               {"UnnavoidableTrap", 0.4f, true, true}, {"HWTrap", 0.4f, true, true}};
  for (const auto& it : cases) {
    // Leaving and coming back gives each row a living player: the fourth row expects him to
    // survive right after the third has killed him.
    Enter("D98Z01S05");
    Enter("D98Z01S04");
    Player().Host().GetBelow<CheckTrap>()->AvoidTrapDamage = it.carried;
    // The centre lies half a box below the wanted top: for 0.4 it is at -0.1.
    engine::Object& trap = Box({0, it.top - 0.5f}, "Trap", it.tag);
    EXPECT_EQ(RunUntil([] { return Player().Status.Dead; }, 1), it.dies) << it.tag << " " << it.top;
    trap.Destroy();
  }
}

}  // namespace
