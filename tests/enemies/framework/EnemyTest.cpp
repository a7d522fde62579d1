/*
 * Tests what all enemies share, mostly on a combat dummy: how they are spawned, called back and
 * remembered as dead, how they take, guard and deal blows, how far a push carries them, what they
 * see and how charts set their strength. Some tests enter small levels with one spawn point each,
 * and others spawn an enemy directly and destroy it at the end. The suite first writes the
 * templates and the boss chart that these need. The spawner belongs to Core and keeps its deaths
 * from level to level, so tests go through another level, or reset it, to start anew.
 */
#include "GameTest.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyHealthBar.h"
#include "enemies/framework/EntityDisplacement.h"
#include "enemies/kinds/combatdummy/CombatDummy.h"
#include "enemies/spawning/BalanceCharts.h"
#include "enemies/spawning/EnemySpawner.h"
#include "enemies/spawning/PersistentEnemy.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/senses/VisionCone.h"

namespace {

// Somebody in the player's place, who writes down what hits him.
class Victim : public engine::Component, public IDamageable {
  COMPONENT(Victim, engine::Component)
  std::vector<Hit> hits;
  bool BleedOnImpact() const override { return false; }
  bool SparkOnImpact() const override { return false; }
  void Damage(Hit hit) override { hits.push_back(hit); }
  glm::vec3 GetPosition() const override { return Position(); }
};
DESCRIBE(Victim)

class Weighed : public BossBalanceImporter {
  COMPONENT(Weighed, BossBalanceImporter)
  int heavy = -1;
  // Keeps the number where the test can read it. If this is never called, it stays at -1.
  void ApplyLoadedStats() override { heavy = GetHeavyAttackDamage(); }
};
DESCRIBE(Weighed)

class EnemyTest : public GameTest {
 protected:
  // The three spawn points differ in when the dummy comes: upon entering, when shown in a horde,
  // or when called into the arena. The chain needs AddLevel to return true, as a false one would
  // keep the rest from being added.
  static inline const bool levels = AddLevel("D98Z01S02", R"({"dummy": {"at": [5, 0], "EnemySpawnPoint": {
      "selectedEnemy": "Enemies/CombatDummy", "EntityName": "Strawman"}}})") &&
                                    AddLevel("D98Z01S03", R"({"later": {"at": [5, 0], "EnemySpawnPoint": {
      "selectedEnemy": "Enemies/CombatDummy", "SpawnEnabledEnemy": false}}})") &&
                                    AddLevel("D98Z01S06", R"({"late": {"at": [5, 0], "EnemySpawnPoint": {
      "selectedEnemy": "Enemies/Nested", "SpawnOnArena": true}}})");
  static void SetUpTestSuite() {
    ContentFolder::Write("templates/Enemies/Pushed.json",
                         R"({"like": "Enemies/walker", "CombatDummy": {}, "EntityDisplacement": {}})");
    // The dummy is a child here with a Victim beside it, so removing the dummy alone would leave
    // something behind.
    ContentFolder::Write("templates/Enemies/Nested.json",
                         R"({"children": {"body": {"like": "Enemies/CombatDummy"}, "beside": {"Victim": {}}}})");
    // The second row has a word for its life and nothing for its heavy attack, which the test of
    // the bosses relies on.
    ContentFolder::Write("data/Bosses Balance Charts/NewGame.csv",
                         "Id,Name,Life Base,Strength,Heavy Attack,Purge Points\n"
                         "BS01,Abbot,450,20,35,900\nBS02,Sexton,many,20,,900\n");
  }

  // A trigger that blocks nobody, placed relative to the fixture's own place. What it stands for
  // is decided by its layer and by what the caller adds.
  static engine::Object& Box(glm::vec2 at, const char* layer) {
    engine::Object& box = engine::Object::Create("box");
    box.SetPosition(Here(at));
    box.SetLayer(engine::Layers::Find(layer));
    box.Add<engine::BoxCollider>()->SetTrigger(true);
    return box;
  }
  // A weapon that reaches one unit around a place.
  static EnemyWeapon& Weapon(glm::vec2 at) {
    engine::Object& box = Box(at, "Default");
    box.Add<AttackArea>()->enemyLayerMask = engine::LayerMask::Named("Enemy");
    auto& weapon = *box.Add<EnemyWeapon>();
    RunFrames(2);
    return weapon;
  }
  // Takes back the trigger that Box sets, since a wall has to block movement and sight.
  static void Wall(glm::vec2 at) { Box(at, "Wall").Get<engine::BoxCollider>()->SetTrigger(false); }
  // Looks through the scene each time, so after a respawn it gives the new dummy, and null while
  // there is none.
  static Enemy* Dummy() { return engine::Scene::FindAny<CombatDummy>(); }
};

TEST_F(EnemyTest, TheDummyHurtsByTouchOnce) {
  Enter("D98Z01S02");
  auto& victim = *Box({5, 1}, "Zerizazu").Add<Victim>();
  RunSeconds(0.5f);
  // It stays in touch for half a second, yet the contact may count only once.
  ASSERT_EQ(victim.hits.size(), 1u);
  EXPECT_EQ(victim.hits[0].DamageAmount, 8);  // as the chart says
  EXPECT_EQ(victim.hits[0].DamageElement, DamageElement::Contact);
  EXPECT_EQ(victim.hits[0].AttackingEntity.Get(), &Dummy()->Host());
}

TEST_F(EnemyTest, AKilledOneStaysDeadUntilItIsCalledBack) {
  Enter("D98Z01S02");
  ASSERT_TRUE(Dummy());
  EXPECT_TRUE(Dummy()->Host().name.starts_with("Strawman"));
  EXPECT_EQ(Dummy()->CurrentLife(), 60);
  EnemyWeapon& weapon = Weapon({5, 1});
  // The fraction is dropped: 25.9 takes 25, so 60 becomes 35 and then 10. The third blow stops at
  // 0 and does not go below.
  for (const float left : {35.f, 10.f, 0.f}) {
    weapon.Attack({.DamageAmount = 25.9f});
    weapon.Attack({.DamageAmount = 25.9f});  // one counts in a frame
    EXPECT_EQ(Dummy()->CurrentLife(), left);
    RunFrames(2);
  }
  EXPECT_TRUE(RunUntil([] { return !Dummy(); }, 3));

  // Leaving and coming back builds the level anew, and a killed enemy must not return by that
  // alone.
  Enter("D98Z01S03");
  Enter("D98Z01S02");
  EXPECT_FALSE(Dummy());
  Core::Logic->EnemySpawner->RespawnDeadEnemies();
  EXPECT_TRUE(Dummy());
  // A second call finds nobody dead, so it must not put another dummy beside the first.
  Core::Logic->EnemySpawner->RespawnDeadEnemies();
  EXPECT_EQ(engine::Scene::FindAll<CombatDummy>().size(), 1u);
}

TEST_F(EnemyTest, ARevivedOneCanBeKilledAgainAndIsNotDoubled) {
  // The dummy may have been killed in an earlier test, and the spawner would still know. The way
  // through the other level makes sure that this one is entered afresh.
  Core::Logic->EnemySpawner->Reset();
  Enter("D98Z01S03");
  Enter("D98Z01S02");
  auto& point = *engine::Scene::FindAny<EnemySpawnPoint>();
  Dummy()->DamageArea->TakeDamage({.DamageAmount = 100});
  // Reviving has to clear the death that the spawner noted, or the next call would make a second
  // dummy.
  point.ReviveEnemy(*Dummy());
  Core::Logic->EnemySpawner->RespawnDeadEnemies();
  EXPECT_EQ(engine::Scene::FindAll<CombatDummy>().size(), 1u);
  EXPECT_EQ(Dummy()->CurrentLife(), 60);
  Core::Events->SetFlag("SHOW_ENEMY_BAR", true);
  EnemyWeapon& weapon = Weapon({5, 1});
  weapon.Attack({.DamageAmount = 10});
  EXPECT_TRUE(Dummy()->Host().GetBelow<EnemyHealthBar>()->IsEnabled);
  RunFrames(2);
  weapon.Attack({.DamageAmount = 100});
  // If the revived dummy died without being noted again, its spawner would still count as having
  // somebody to spend.
  EXPECT_TRUE(Core::Logic->EnemySpawner->AreAllSpawnersConsumed());
}

TEST_F(EnemyTest, OneWhoComesLaterIsBackAfterARest) {
  // Passes through another level first, so that the visit is a new one even if this level is the
  // current one. Nobody may be there until the horde is shown.
  const auto arrive = [] {
    Enter("D98Z01S02");
    Enter("D98Z01S03");
    EXPECT_FALSE(Dummy());
    engine::Scene::FindAny<EnemySpawnPoint>()->ShowInHorde();
  };
  // The rest comes once during the visit of the death and once after a new visit; the dummy must
  // be there after both.
  for (const bool leavesInBetween : {false, true}) {
    arrive();
    ASSERT_TRUE(Dummy());
    Dummy()->Damage({.DamageAmount = 100});
    ASSERT_TRUE(RunUntil([] { return !Dummy(); }, 3));
    if (leavesInBetween) arrive();
    Core::Logic->EnemySpawner->RespawnDeadEnemies();
    EXPECT_TRUE(Dummy());
  }
}

TEST_F(EnemyTest, ComesIntoTheArenaWhenCalledAndLeavesNothingBehind) {
  Enter("D98Z01S06");
  EXPECT_FALSE(Dummy());
  engine::Scene::FindAny<EnemySpawnPoint>()->SpawnEnemyOnArena();
  // He comes with a delay: after 0.7 seconds he is not there yet, and after 0.9 he is.
  RunSeconds(0.7f);
  EXPECT_FALSE(Dummy());
  RunSeconds(0.2f);
  ASSERT_TRUE(Dummy());
  const engine::Ref<Victim> beside = Dummy()->Host().Parent()->GetBelow<Victim>();
  Dummy()->Damage({.DamageAmount = 100});
  // The reference empties when the object beside him is destroyed, so this shows that the whole
  // template goes and not just the body.
  EXPECT_TRUE(RunUntil([&] { return !beside; }, 3));
  // Clearing away his surroundings must stop at his own root and leave the level standing.
  EXPECT_TRUE(Core::Logic->CurrentLevelConfig);
}

TEST_F(EnemyTest, ASavedDeathLeavesACorpse) {
  auto& dummy = Spawn<CombatDummy>("Enemies/CombatDummy", {7, 0});
  engine::Object &corpse = Box({0, 5}, "Default"), &barrier = Box({0, 7}, "Default");
  auto& memory = *Box({0, 9}, "Default").Add<PersistentEnemy>();
  memory.enemy = &dummy;
  dummy.Stats.Life.Base = 1;
  // The chart is applied within these frames, so a life set before them does not last.
  RunFrames(2);
  EXPECT_GT(dummy.Stats.Life.Base, 1) << "as in the balance chart";
  memory.SpriteDead = &corpse;
  // The empty entry must be passed over, or the barrier behind it would stay.
  memory.objectsToDisbleWhenDead = {nullptr, &barrier};
  for (const bool alive : {true, false}) {
    if (!alive) dummy.Kill();
    // The state is saved and loaded back at once. While he lives this changes nothing; after his
    // death it hides him and the barrier and shows the corpse.
    memory.SetCurrentPersistentState(*memory.GetCurrentPersistentState("", true), true, "");
    EXPECT_EQ(dummy.Host().Active(), alive);
    EXPECT_EQ(barrier.Active(), alive);
    EXPECT_EQ(corpse.Active(), !alive);
  }
  EXPECT_EQ(corpse.Position(), dummy.Position());

  // The next visit makes the enemy anew, and saves again.
  auto& next = Spawn<CombatDummy>("Enemies/CombatDummy", {9, 0});
  // Taken before the enemy is exchanged, so it holds the death of the first one, at 7.
  const auto death = memory.GetCurrentPersistentState("", true);
  memory.enemy = &next;
  // The first visit loads that death, and the second loads what was saved after it. The corpse
  // must stay at 7 both times, although the new enemy was made at 9.
  for (int visit = 0; visit < 2; ++visit)
    memory.SetCurrentPersistentState(visit ? *memory.GetCurrentPersistentState("", true) : *death, false, "");
  EXPECT_FALSE(next.Host().Active());
  EXPECT_EQ(corpse.Position(), dummy.Position());

  // Bodies are removed before the level is saved.
  next.Host().SetActive(true);
  next.Kill();
  RunFrames(2);
  const glm::vec3 place = next.Position();
  next.Host().Destroy();
  // With the body gone there is nobody left to ask for the place, so the memory must have kept it
  // from before.
  RunFrames(1);
  memory.SetCurrentPersistentState(*memory.GetCurrentPersistentState("", true), false, "");
  EXPECT_EQ(corpse.Position(), place);
  for (engine::Object* made : {&memory.Host(), &dummy.Host()}) made->Destroy();
}

TEST_F(EnemyTest, ABlowPushesTheMoreTheNearerItsStrikerStands) {
  auto& inTheAir = Spawn<EntityDisplacement>("Enemies/Pushed", {-5, 6});  // nobody pushes him, nor does he stop others
  inTheAir.Get<PlatformCharacterController>()->SetEnabled(false);
  // Half a unit for each of the 4 points of force makes a push of 2. A striker nearer than 1 gives
  // all of it; at 2, midway between 1 and 3, half is left, and to the left, as he stands on the
  // right; at 4 nothing is left.
  const struct { float strikerAt, goes; } cases[] = {{-0.5f, 2}, {2, -1}, {4, 0}};
  for (const auto& it : cases) {
    auto& pushed = Spawn<EntityDisplacement>("Enemies/Pushed", {-10, 0});
    pushed.DisplacementByForce = 0.5f;
    pushed.DistanceFactor = {1, 3};
    pushed.DisplacementTime = 0.2f;
    RunFrames(3);
    Enemy& body = *pushed.Get<Enemy>();
    body.Damage({.AttackingEntity = &Box({-10 + it.strikerAt, 0}, "Default"), .DamageAmount = 1, .Force = 4});
    // The push lasts 0.2 seconds, so by now it has come to its end.
    RunSeconds(0.3f);
    EXPECT_NEAR(body.Position().x, Here({-10 + it.goes, 0}).x, 0.01f) << it.strikerAt;
    body.Host().Destroy();
  }
  inTheAir.Host().Destroy();
}

TEST_F(EnemyTest, GuardsOneSideOrBoth) {
  using enum Enemy::GuardSide;
  using enum EntityOrientation;
  auto& dummy = Spawn<CombatDummy>("Enemies/CombatDummy");
  const engine::Ref<engine::Object> attacker = &Box({0, 3}, "Default");
  const Hit hit{.AttackingEntity = attacker};
  // A striker at exactly 0 counts as standing on the right: he is guarded against when the dummy
  // faces right and not when it faces left.
  const struct {
    Enemy::GuardSide guard;
    EntityOrientation facing;
    float attackerAt;
    bool guarded;
  } cases[] = {{Front, Right, 1, true}, {Front, Right, -1, false}, {Front, Right, 0, true}, {Front, Left, 0, false},
               {Front, Left, -1, true}, {Back, Left, 1, true},     {Back, Right, 1, false}, {Back, Right, -1, true},
               {Both, Right, -1, true}, {Both, Left, 1, true}};
  dummy.CanGuard = true;
  for (const auto& it : cases) {
    dummy.Guard = it.guard;
    dummy.SetOrientation(it.facing, false);
    attacker->SetPosition(Here({it.attackerAt, 3}));
    // Being able to guard is not enough; without the raised guard the same hit must pass in every
    // case.
    dummy.IsGuarding = false;
    EXPECT_FALSE(dummy.GuardHit(hit));
    dummy.IsGuarding = true;
    EXPECT_EQ(dummy.GuardHit(hit), it.guarded)
        << engine::NameOf(it.guard) << engine::NameOf(it.facing) << it.attackerAt;
  }
  dummy.Host().Destroy();
}

TEST_F(EnemyTest, IsPushedToTheWallAndToTheEdgeButNoFurther) {
  auto& pushed = Spawn<EntityDisplacement>("Enemies/Pushed");
  Wall({2.2f, 0.5f});
  // The result is the signed way that is left of a push and not a place. From 0 the wall cuts 3
  // down to 1, and from -19 the edge cuts -3 down to -1.2, while pushes away from them stay whole.
  const struct {
    float from, by, goes;
  } cases[] = {{0, 1.5f, 1.5f}, {0, 3, 1}, {0, -3, -3}, {-19, -3, -1.2f}, {-19, 3, 3}};
  for (const auto& it : cases)
    EXPECT_NEAR(pushed.ClampHorizontalDisplacement(Here({it.from, 0}), it.by), it.goes, 0.001f)
        << it.from << " " << it.by;
  pushed.EntityOwner->Host().Destroy();
}

TEST_F(EnemyTest, SeesWhatIsBeforeItAndNotHidden) {
  const glm::vec2 place{10, 0};  // away from the player
  auto& eyes = Spawn<VisionCone>("Enemies/Runner", place);
  engine::Object& target = Box({0, 0}, "Zerizazu");
  target.Get<engine::BoxCollider>()->SetOffset({0, 1});
  Wall(place + glm::vec2(-4, 1.5f));
  // Sight is tried with and without the ban on looking backwards. The ban hides what is two units
  // behind, but not what is half a unit behind, and the wall hides its target in both cases.
  const struct {
    const char* what;
    glm::vec2 at;
    bool seen, seenBackwards;
  } cases[] = {{"before it", {3, 0}, true, true},        {"too far", {12, 0}, false, false},
               {"too high", {2, 6}, false, false},       {"behind it", {-2, 0}, false, true},
               {"behind a wall", {-6, 0}, false, false}, {"at its back", {-0.5f, 1}, true, true}};
  for (const auto& it : cases) {
    target.SetPosition(Here(place + it.at));
    eyes.cantSeeBackwards = true;
    EXPECT_EQ(eyes.CanSeeTarget(&target, "Zerizazu"), it.seen) << it.what;
    eyes.cantSeeBackwards = false;
    EXPECT_EQ(eyes.CanSeeTarget(&target, "Zerizazu"), it.seenBackwards) << it.what;
  }
  eyes.EntityOwner->Host().Destroy();
}

// It would have no life at all.
TEST_F(EnemyTest, WhatTheChartLeavesOutStaysAsItIs) {
  // Life holds a word and strength is empty, while the last two columns are proper numbers, so one
  // row shows both what is skipped and what is taken over.
  ContentFolder::Write("data/holes.csv",
                       "Id,Name,Life Base,Strength,Contact Damage,Purge Points\nEN00,Dummy,many,,21,7\n");
  EnemiesBalanceChart chart;
  // The name goes without folder and ending: "holes" stands for the file written above.
  chart.BalanceChart = "holes";
  chart.LoadBalanceChart();
  auto& dummy = Spawn<CombatDummy>("Enemies/CombatDummy");
  const float life = dummy.CurrentLife();
  EnemyStatsImporter(chart.EnemiesBalanceItems).SetEnemyStats(&dummy);
  EXPECT_GT(life, 0);
  // Compared with the life noted before the import, since a word read as 0 would leave a dead
  // enemy.
  EXPECT_EQ(dummy.CurrentLife(), life);
  EXPECT_EQ(dummy.EnemyAttack->ContactDamageAmount, 21);
  EXPECT_EQ(dummy.purgePointsWhenDead, 7);
  dummy.Host().Destroy();
}

TEST_F(EnemyTest, ABossIsAsStrongAsItsRowSays) {
  const struct {
    const char* id;
    float life;
    int heavy;
  } cases[] = {{"BS01", 450, 35}, {"BS02", 60, -1}, {"BS03", 60, -1}};  // the last two: no numbers, no row
  for (const auto& it : cases) {
    auto& boss = Spawn<CombatDummy>("Enemies/CombatDummy");
    boss.Id = it.id;
    // The life of 60 is set before the importer is added, so a 60 afterwards means that it found
    // no number to put in.
    boss.SetHealth(60);
    auto& importer = *boss.Host().Add<Weighed>();
    RunFrames(1);
    EXPECT_EQ(boss.CurrentLife(), it.life) << it.id;
    EXPECT_EQ(importer.heavy, it.heavy) << it.id;
    boss.Host().Destroy();
  }
}

}  // namespace
