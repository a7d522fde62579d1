/*
 * Checks small components that each do one thing, in rooms and templates made up for the purpose.
 * The first test puts most of them into one room, wakes them together, lets a little over a second
 * pass and then looks at each result. The other tests write their own graphs and templates, enter
 * the first level and spawn what they need. Content is written before it is spawned, since
 * templates name graphs and materials by file. Values to compare with are taken before the action
 * that should change them.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "effects/SpriteWobble.h"
#include "enemies/framework/Enemy.h"
#include "engine/animation/Timeline.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Material.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sounds.h"
#include "entities/combat/AttackArea.h"
#include "entities/combat/DamageArea.h"
#include "entities/motion/CharacterMotionProfile.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/motion/Steering.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "projectiles/Projectile.h"
#include "world/breakables/SlashReceiver.h"
#include "world/mechanisms/StraightMovingPlatform.h"
#include "world/terrain/CliffLede.h"
#include "world/terrain/Ladder.h"

namespace {

// Small components that an author may place and that no room has yet.
class SmallPartsTest : public GameTest {
 protected:
  static constexpr const char* kStore = "D19Z96S02";
  static inline const bool attract = AddLevel("AttrackMode");  // a stand-in
  // Most components wait below "parts", which is switched off, so the test can start them in the
  // same moment. The paths such as "../hare" tie siblings together, so those agents have to stay
  // side by side under one parent.
  static inline const bool level = AddLevel(kStore, R"({
    "eyes": {"at": [3, 6], "FourthFaceEyesController": {}},
    "lift": {"at": [-12, 0], "ZerizazuOnElevatorFix": {"FakeZerizazu": "rider"}, "children": {"rider": {"active": false, "at": [0, 1]}}},
    "parts": {"active": false, "children": {
      "brief": {"SimpleTimedDestruction": {"TTL": 0.3}},
      "note to authors": {"like": "level/hill/shield", "HideOnBuild": {}},
      "climb to see": {"like": "level/hill/shield", "ClimbPreview": {"preview": "."}},
      "any picture": {"SpriteRenderer": {}, "SetRandomSprite": {"sprRenderer": ".", "sprites": ["world/hill/shield"]}},
      "squashed": {"like": "level/hill/shield", "MasterShaderEffects": {}, "SquashStretchInOutEffect": {"squashScaleXY": [2, 0.5]}},
      "grower": {"at": [2, 5], "Spline": {"points": [[0, 0, 0], [1, 0, 0], [2, 0, 0], [3, 0, 0]]},
        "PathGrowerAttack": {"spline": ".", "maxSeconds": 0.5, "growerPrefab": "level/hill/great-sword"}},
      "to and fro": {"at": [0, -9], "PlatformTest": {}},
      "smoke": {"scale": 2, "ParticleSystemsController": {}, "children": {"puff": {"like": "level/scenery/ash"}}},
      "hare": {"at": [-4, 6], "AutonomousAgent": {"maxSpeed": 2, "behaviorConfigsByPriority": [{"behavior": ".", "weight": 1}]}, "Evade": {"pursuitTarget": "../hound"}},
      "hound": {"at": [-7, 6], "AutonomousAgent": {"maxSpeed": 4, "behaviorConfigsByPriority": [{"behavior": ".", "weight": 1}]}, "Pursuit": {"pursuitTarget": "../hare"}},
      "cub": {"at": [-12, 6], "AutonomousAgent": {"maxSpeed": 6, "behaviorConfigsByPriority": [{"behavior": ".", "weight": 1}]}, "LeaderFollowing": {"leader": "../hound"}},
      "deer": {"at": [6, 6], "AutonomousAgent": {"maxSpeed": 3, "behaviorConfigsByPriority": [{"behavior": ".", "weight": 1}]}, "Flee": {}},
      "moth": {"at": [12, 6], "AutonomousAgent": {"maxSpeed": 1, "behaviorConfigsByPriority": [{"behavior": ".", "weight": 1}]}, "Wander": {"wanderRadius": 1, "wanderDistance": 1, "wanderJitter": 0.2}},
      "off the grid": {"at": [1.007, 7.013], "PixelMovement": {}},
      "its children too": {"PixelPivotMovement": {}, "children": {"off the grid below": {"at": [1.007, 7.013]}}},
      "low ledge": {"at": [-8, 2], "CliffGrabActivator": {"NearPlatform": ["Floor"]}, "BoxCollider": {"trigger": true}},
      "high ledge": {"at": [-8, 9], "CliffGrabActivator": {"NearPlatform": ["Floor"]}, "BoxCollider": {"trigger": true}},
      "slippery ledge": {"like": "level/ledge-right", "at": [-15, 4]},
      "grease": {"at": [-15, 4], "BoxCollider": {"trigger": true}, "ClimbDeactivatorCollider": {}},
      "circle": {"at": [0, 1], "CircleCollider": {"trigger": true, "radius": 1}, "CircleAttackArea": {"enemyLayerMask": ["Zerizazu"]}},
      "counted place": {"at": [0, 1], "BoxCollider": {"trigger": true}, "Informator": {}},
      "wall": {"CameraNumericBoundaries": {"notSetOnLevelLoad": true, "LeftBoundary": -3},
        "ScreenConfiner": {"cameraNumericBoundaries": ".", "levelLeftBoundaryTemplate": "level/camera-wall"}},
      "stage": {"at": [0, 1], "BoxCollider": {"trigger": true}, "ItemTester": {"AddRelic": "RE01"},
        "TimelineLauncherTrigger": {"collisionMask": ["Zerizazu"], "timelinePlayableDirector": "."}, "Timeline": {"clips": "world/swaying", "clip": "Sway"}}}}})");

  // Finds objects that are switched off too. The result isn't checked, so the name must exist in a
  // loaded scene.
  static engine::Object& Thing(const char* name) { return *engine::Scene::FindNamed(name, engine::Search::All); }
  // Takes the first T on the named object or below it, whether active or not.
  template <class T>
  static T& The(const char* name) {
    return *Thing(name).GetBelow<T>(engine::Search::All);
  }
  static bool Shown(const char* name) { return The<engine::SpriteRenderer>(name).Enabled(); }
  static float Apart(const char* one, const char* other) {
    return glm::distance(Thing(one).Position(), Thing(other).Position());
  }
};

TEST_F(SmallPartsTest, EachDoesItsOneThing) {
  // Empties the log, so that the count of "Submitted" further down covers this room only.
  ContentFolder::TakeLog();
  Enter(kStore);
  Thing("parts").SetActive(true);
  // Two frames let the components start before the distances are measured.
  RunFrames(2);
  // Its TTL of 0.3 runs out during the wait, so the test holds a Ref, which turns false then, and
  // not a reference, which would dangle.
  const engine::Ref<engine::Object> brief = &Thing("brief");
  const float hunt = Apart("hound", "hare"), train = Apart("cub", "hound");
  const float fled = glm::length(Thing("deer").Position());
  EXPECT_LT(Thing("eyes").Position().x, Here({3, 0}).x) << "they look at him";
  // Calls each operation by its name, as a lever or an animation could. Send returns how many
  // components answered, and exactly one should.
  for (const auto& [name, call] : {std::pair{"squashed", "Dissappear"},
                                   {"grower", "GrowBody"},
                                   {"wall", "EnableBoundary"},
                                   {"smoke", "CopyParentScaleToChildren"},
                                   {"lift", "OnLeverActivation"}})
    EXPECT_EQ(Thing(name).Send(engine::OperationName(call)), 1) << call;
  EXPECT_FALSE(Core::Logic->Zerizazu->SpriteRenderer->Enabled());
  EXPECT_TRUE(Thing("rider").Active());
  // Longer than the TTL of 0.3 and the grower's limit of 0.5, so both have run their course.
  RunSeconds(1.2f);

  EXPECT_FALSE(brief);
  EXPECT_FALSE(Shown("note to authors") || Shown("climb to see"));
  EXPECT_TRUE(The<engine::SpriteRenderer>("any picture").sprite);
  EXPECT_EQ(The<engine::SpriteRenderer>("squashed").colour.a, 0);
  EXPECT_EQ(Thing("squashed").LocalScale().x, 2);
  EXPECT_TRUE(engine::Scene::FindNamed("great-sword"));
  // It began at y = -9, so it must have travelled by itself.
  EXPECT_GE(Thing("to and fro").Position().y, 0);
  EXPECT_EQ(Thing("puff").LocalScale().x, 2);
  // Each hunter is faster than what it follows: the hound's 4 against the hare's 2, and the cub's
  // 6 against the hound's 4. At full speed either gap shrinks by 2 units a second.
  EXPECT_LT(Apart("hound", "hare"), hunt);
  EXPECT_LT(Apart("cub", "hound"), train);
  EXPECT_GT(glm::length(Thing("deer").Position()), fled) << "it flees from the world's origin";
  EXPECT_NE(Thing("moth").Position(), Here({12, 6}));
  for (const char* name : {"off the grid", "off the grid below"}) {
    // There are 32 pixels to a unit. Unsnapped, 1.007 would be 32.224 pixels and 7.013 would be
    // 224.416. Whole 32nds are exact in a float, so the comparison needs no tolerance.
    const glm::vec2 pixel = glm::vec2(Thing(name).Position()) * 32.f;
    EXPECT_EQ(pixel, glm::round(pixel)) << name;
  }
  // The ledge at height 2 has floor close by and is of no use, so it loses its collider, while the
  // one at height 9 keeps it.
  EXPECT_FALSE(The<engine::Collider>("low ledge").Enabled());
  EXPECT_TRUE(The<engine::Collider>("high ledge").Enabled());
  // The grease lies at the same place as this ledge and takes its climbability away.
  EXPECT_FALSE(The<CliffLede>("slippery ledge").isClimbable);
  auto& circle = The<CircleAttackArea>("circle");
  EXPECT_FALSE(circle.OverlappedEntities().empty());
  // The circle's radius of 1 no longer reaches the player from x = 9, but a radius of 10 does. No
  // frame runs between, so the overlap has to be worked out at each call.
  circle.Host().SetPosition(Here({9, 1}));
  EXPECT_TRUE(circle.OverlappedEntities().empty());
  circle.SetRadius(10);
  EXPECT_FALSE(circle.OverlappedEntities().empty());
  // The player stood inside for the whole wait, yet the place reports him only once.
  EXPECT_EQ(std::ranges::count(ContentFolder::TakeLog(), "Submitted counted place"), 1);
  // The room gives "wall" no children. This one was made from the boundary template, and
  // EnableBoundary switched it on.
  EXPECT_TRUE(Thing("wall").Children()[0]->Get<engine::Collider>()->Enabled());
  EXPECT_TRUE(The<engine::Timeline>("stage").Playing());
  EXPECT_TRUE(Core::InventoryManager->IsRelicEquipped("RE01"));

  // On arrival the player is shown again and stands where the lift is, at x = -12, not where he
  // was hidden.
  Thing("lift").Send(engine::OperationName("OnDestinationReached"));
  EXPECT_TRUE(Core::Logic->Zerizazu->SpriteRenderer->Enabled());
  EXPECT_NEAR(Core::Logic->Zerizazu->Position().x, Here({-12, 0}).x, 0.1f);
}

TEST_F(SmallPartsTest, ABodyCanHaveAShadowBloodAndGravityOfItsOwn) {
  // The body reels from the start and stops only when GO is set, so the test chooses the moment at
  // which the behaviour ends.
  ContentFolder::Write("graphs/reels.json", R"({"triggers": ["GO"], "states": {
    "Reels": {"does": "ParryAnimationBehaviour", "to": {"Stands": "GO"}}, "Stands": {}}})");
  ContentFolder::Write(
      "templates/odd-body.json",
      R"({"like": "Enemies/CombatDummy", "CustomDamageEffectsTrait": {"fx": "effects/ringing", "bloodFx": "effects/ringing"},
    "children": {
      "shade": {"CustomShadowTrait": {"groundLayerMask": ["Floor"], "raycastDistance": 5, "shadowOffset": [0, 0.1]}, "SpriteRenderer": {"sprite": "world/hill/shield"}},
      "bar": {"HealthBar": {"healthBar": "life", "missingHealthBar": "lost"}, "children": {"life": {"SpriteRenderer": {}}, "lost": {"SpriteRenderer": {}}}},
      "reeling": {"Animator": {"graph": "reels"}}, "side": {"DamageAreaSwapper": {}}, "shaken": {"SpriteWobble": {"TimeWobbling": 0.5}}}})");
  Enter(kFirstLevel);
  Enemy& body = Spawn<Enemy>("odd-body", {3, 2});
  RunFrames(3);
  const engine::Object& shade = *body.Host().Child("shade");
  // The body was spawned at height 2, but the shadow lies on the floor below it, raised by its
  // offset of 0.1. The ray of length 5 is long enough to reach the floor from there.
  EXPECT_NEAR(shade.Position().y, Here().y + 0.1f, 0.01f);
  body.SetOrientation(EntityOrientation::Left);
  body.Get<CustomDamageEffectsTrait>()->SpawnBloodEffect(body.Position(), true);
  auto& wobble = *body.Host().GetBelow<SpriteWobble>();
  // Taken before Cast, since the wobble must end exactly here. It lasts 0.5, so it is still under
  // way after 5 frames and over by the later check.
  const float rest = wobble.Position().x;
  wobble.Cast();
  RunFrames(5);
  EXPECT_NE(wobble.Position().x, rest);
  EXPECT_LT(body.Host().Child("side")->LocalScale().x, 0);
  EXPECT_TRUE(engine::Scene::FindNamed("ringing"));
  // Half the life is lost at one stroke. The bar for what is left shrinks first and the one for
  // what was lost trails behind it, so they differ after 5 frames and both rest at 0.5 a second
  // later.
  body.SetCurrentLife(body.Stats.Life.CurrentMax() / 2);
  const engine::Object& bar = *body.Host().Child("bar");
  RunFrames(5);
  EXPECT_GT(bar.Child("lost")->LocalScale().x, bar.Child("life")->LocalScale().x);
  RunSeconds(1);
  EXPECT_FLOAT_EQ(wobble.Position().x, rest);
  for (const char* half : {"life", "lost"}) EXPECT_NEAR(bar.Child(half)->LocalScale().x, 0.5f, 0.01f) << half;

  const glm::vec3 stood = body.Position();
  // Moves the reeling body 2 units aside. Leaving the state has to take it back, so a distance
  // near 0 can't come from its having stayed put.
  body.SetPosition(stood + glm::vec3(2, 0, 0));
  body.Host().Child("reeling")->Get<engine::Animator>()->SetTrigger("GO");
  RunFrames(2);
  EXPECT_LT(glm::distance(body.Position(), stood), 0.1f) << "he reels, and comes back to where he stood";

  ContentFolder::Write("templates/heavy-in-air.json",
                       R"({"like": "Enemies/Runner", "GravityScaleManager": {"gravityScaleEnabled": true}})");
  const auto& faller = Spawn<GravityScaleManager>("heavy-in-air", {6, 4});
  const auto& physics = faller.Get<PlatformCharacterController>()->PlatformCharacterPhysics();
  // The order is that of time: the scale has to reach its maximum first and its minimum after
  // that. Both are compared exactly, as the limits themselves are expected.
  for (const float scale : {GravityScaleManager::MAX_GRAVITY_SCALE, GravityScaleManager::MIN_GRAVITY_SCALE})
    EXPECT_TRUE(RunUntil([&] { return physics.GravityScale() == scale; }, 1)) << scale;
}

TEST_F(SmallPartsTest, AShotMayStopWithAnImpactOfItsOwn) {
  ContentFolder::Write("graphs/stave.json",
                       R"({"triggers": ["IMPACT"], "states": {"Fly": {"to": {"Break": "IMPACT"}}, "Break": {}}})");
  // Straight flight and the roller's impact sit on one object, while the attack area is a child
  // with a trigger of its own.
  ContentFolder::Write("templates/stave.json", R"({"Body": {}, "StraightProjectile": {"timeToLive": 3},
    "RollerProjectile": {"DamageAmount": 7}, "SpriteRenderer": {"sprite": "world/hill/shield"}, "Animator": {"graph": "stave"},
    "children": {"area": {"BoxCollider": {"trigger": true, "size": [0.3, 0.3]}, "AttackArea": {"enemyLayerMask": ["Zerizazu"]}}}})");
  Enter(kFirstLevel);
  RunSeconds(0.5f);  // in which a new player takes no blow
  const float life = Core::Logic->Zerizazu->CurrentLife();
  auto& stave = Spawn<StraightProjectile>("stave", {3, 1});
  // At speed 6 the shot covers 3 units in half a second. That is well within its timeToLive of 3,
  // so the blow ends the flight and not its age.
  stave.Init({-1, 0, 0}, 6);
  ASSERT_TRUE(RunUntil([&] { return stave.Get<engine::Animator>()->IsName("Break"); }, 1));
  EXPECT_EQ(stave.velocity, glm::vec2(0));
  EXPECT_LT(Core::Logic->Zerizazu->CurrentLife(), life);
  // "Break" leads to no other state, so the test removes the shot itself.
  stave.Host().Destroy();
}

TEST_F(SmallPartsTest, AnAnvilRingsAndTheBiersSunTurnsWhileItIsInService) {
  Enter(kFirstLevel);
  Spawn<ImpacteableObject>("level/foundry/anvil", {1.4f, 0});
  // The material must exist before the platform is spawned, because the decorator names it.
  ContentFolder::Write("materials/belt.json", R"({"shader": "sprite"})");
  ContentFolder::Write("templates/bier-with-belt.json", R"({"like": "level/platforms/moving-platform",
    "StraightMovingPlatform": {"RunningTimeout": 0}, "MovingPlatformDecorator": {"materialsLinkedToSpeed": ["belt"]}})");
  auto& bier = Spawn<StraightMovingPlatform>("bier-with-belt", {8, 3});
  // The sun is the platform's gear. Its animator's speed shows whether the platform is in service:
  // 1 while it runs and 0 after Use.
  const auto& sun = *bier.Host().GetBelow<PlatformGear>()->Get<engine::Animator>();
  RunFrames(10);
  EXPECT_EQ(sun.speed, 1);
  EXPECT_LT(engine::Assets::Get<engine::Material>("belt")->GetFloat("_Speed"), 0);
  bier.Use();
  // Held for a single frame, so there is one blow and the anvil may sound only once.
  engine::Input::Press(InputActions::Attack);
  RunFrames(1);
  engine::Input::Release(InputActions::Attack);
  RunSeconds(0.5f);
  EXPECT_EQ(sun.speed, 0);
  EXPECT_EQ(engine::Sounds::Played("event:/SFX/Level/Anvil").size(), 1u);
}

// Ladders stay in memory with their zone, switched off.
TEST_F(SmallPartsTest, ALadderWhoseLevelWasLeftFromItsTopLetsGoOfThePlayer) {
  Enter(kFirstLevel);
  engine::Object& top = Spawn<TopLadder>("level/ladder").Host();
  // TopLadder sits two levels below the ladder's root, and it is the root that gets switched off
  // with its zone.
  engine::Object& ladder = *top.Parent()->Parent();
  RunFrames(3);
  // Without the player inside at this point the rest would prove nothing.
  ASSERT_TRUE(top.Get<TopLadder>()->TargetInside);
  // The ladder goes off while he is inside, and he is moved away before it returns, so he never
  // walks out of it. It must forget him all the same.
  ladder.SetActive(false);
  Core::Logic->Zerizazu->Teleport(Here({5, 0}));
  RunFrames(3);
  ladder.SetActive(true);
  // Pressing down would start a descent if the ladder still held him, and would pull him from x =
  // 5 back to it.
  engine::Input::SetAxis(InputActions::Move_Vertical, -1);
  RunFrames(10);
  engine::Input::Release(InputActions::Move_Vertical);
  EXPECT_NEAR(Core::Logic->Zerizazu->Position().x, Here({5, 0}).x, 0.1f);
}

TEST_F(SmallPartsTest, TheFinalDoorLeadsToTheAttractModeAndEscapeToTheMenu) {
  ContentFolder::Write("templates/final-door.json",
                       R"({"BoxCollider": {"trigger": true, "size": [2, 2]}, "FinalDoor": {}})");
  Enter(kFirstLevel);
  Spawn<engine::BoxCollider>("final-door", {0, 1});
  // Standing in the doorway for a while must not be enough; only the press that follows opens it.
  RunSeconds(1.5f);
  EXPECT_EQ(Core::LevelManager->GetCurrentLevelName(), kFirstLevel);
  engine::Input::Press(InputActions::Move_Vertical);
  EXPECT_TRUE(RunUntil([] { return Core::LevelManager->GetCurrentLevelName() == "AttrackMode"; }, 5));
  engine::Input::Release(InputActions::Move_Vertical);
  RunSeconds(1);
  ContentFolder::Write("templates/escape.json", R"({"Escape": {}})");
  Spawn<engine::Component>("escape");
  engine::Input::PressKey("Escape");
  EXPECT_TRUE(RunUntil([] { return Core::LevelManager->GetCurrentLevelName() == "MainMenu"; }, 5));
  engine::Input::ReleaseKey("Escape");
  RunSeconds(1);
  // Returns to a playable level, so that the test doesn't end in the main menu.
  Enter(kFirstLevel);
}

}  // namespace
