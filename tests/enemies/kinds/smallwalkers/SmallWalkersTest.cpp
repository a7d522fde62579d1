/*
 * Sets the player against single walking enemies and checks what sets each of them off, when it
 * can be hurt and where it stops. Most tests call Meet, which leaves the opponent in enemy, then
 * steer the player with StepTo or a key press and wait for a state, a gap or a loss of life. Two
 * tests enter levels registered here instead: a hall with two sleeping corpses and a place with a
 * wall. Distances given to StepTo count from Here(), and LostLife() counts from the player's full
 * life.
 */
#include <set>

#include "enemies/DuelTest.h"
#include "enemies/kinds/explodingenemy/ExplodingEnemy.h"
#include "enemies/kinds/goldencorpse/GoldenCorpse.h"
#include "enemies/kinds/goldencorpse/GoldenCorpseAwakener.h"
#include "enemies/kinds/waxcrawler/WaxCrawler.h"
#include "engine/scene/Scene.h"
#include "inventory/InventoryManager.h"
#include "player/ZerizazuDamageArea.h"

namespace {

class SmallWalkersTest : public DuelTest {
 protected:
  static constexpr const char* kHall = "D19Z36S01";
  // The comma operator drops the result of AddLevel and stores true; what matters is that the call
  // runs before the tests do.
  static inline const bool hall = (AddLevel(kHall, R"({
    "floor": {"like": "level/ground", "at": [-20, 0], "size": [40, 6]},
    "one": {"at": [7, 0], "EnemySpawnPoint": {"selectedEnemy": "Enemies/golden-sleeper"}},
    "other": {"at": [9, 0], "EnemySpawnPoint": {"selectedEnemy": "Enemies/golden-sleeper"}},
    "awakener": {"active": false, "GoldenCorpseAwakener": {}},
    "threshold": {"at": [3, 2.5], "BoxCollider": {"trigger": true, "size": [0.5, 4]}, "Region": {},
      "LevelScript": {"script": "rooms/tannery-corpses"}}})"),
                                   true);
  // Repeats the x of the wall in the level text below, so the two must change together.
  static constexpr float kWall = 6;
  static inline const bool wall =
      AddLevel("D98Z01S13", R"({"wall": {"like": "level/ground", "at": [6, 4], "size": [2, 4]}})");

  // The cast is unchecked, so T must be the behaviour type of the enemy that was met last.
  template <class T>
  T& Mind() const {
    return static_cast<T&>(*enemy->EnemyBehaviour);
  }
  float Gap() const { return std::abs(enemy->Position().x - Player().Position().x); }
  static float LostLife() { return Player().Stats.Life.CurrentMax() - Player().CurrentLife(); }
  static void StepTo(float x) { Player().Teleport(Here() + glm::vec3(x, 0, 0)); }
  // ASSERT_TRUE leaves only this helper when it fails, and the calling test goes on. The 0.35
  // seconds after the key press give the sword time to land.
  void StrikeWhenNear() const {
    ASSERT_TRUE(RunUntil([&] { return Gap() < 1.9f; }));
    Press(InputActions::Attack);
    RunSeconds(0.35f);
  }
};

TEST_F(SmallWalkersTest, FoolGoesOnHurtingWhoeverTouchesHim) {
  Meet("Fool", 3);
  for (int wound = 0; wound < 3; ++wound) {
    // Taken anew for each wound, so that three separate losses are needed and not one large one.
    const float lost = LostLife();
    EXPECT_TRUE(RunUntil([&] { return LostLife() > lost; }, 5));
  }
  // But nobody who left while he was switched off.
  enemy->Host().SetActive(false);
  // The player leaves while the Fool is inactive, so the contact has to end without his taking
  // part. A contact kept from before would go on hurting from 12 units away.
  StepTo(-12);
  const float lost = LostLife();
  enemy->Host().SetActive(true);
  RunSeconds(3);
  EXPECT_EQ(LostLife(), lost);
}

TEST_F(SmallWalkersTest, ReekBurstsNearThePlayerAndHurtsOnlyWhoStays) {
  // With this bead on, a burst that counted as the player's kill would lower LostLife() again. The
  // checks after the burst therefore show that it brings neither healing nor tears, though OnDeath
  // is raised.
  Core::InventoryManager->AddRosaryBead("RB14");  // heals at each kill
  ASSERT_TRUE(Core::InventoryManager->SetRosaryBeadInSlot(0, "RB14"));
  for (const bool stays : {true, false}) {
    Meet("ExplodingEnemy", 4);
    const float tears = Player().Stats.Purge.Current();
    bool died = false;  // for whoever counts the dead
    enemy->OnDeath.Add(&Player(), [&died] { died = true; });
    ASSERT_TRUE(RunInto("Charge", 0.3f));
    if (!stays) StepTo(-2);
    const float x = enemy->Position().x;
    ASSERT_TRUE(RunInto("Explode", 0.3f));
    // From the charge to the explosion it stands still, which is what gives the player the chance
    // to step away.
    EXPECT_NEAR(enemy->Position().x, x, 0.05f);
    EXPECT_EQ(LostLife(), stays ? 5 : 0);
    EXPECT_TRUE(RunUntil([&] { return !enemy; }, 2));
    EXPECT_TRUE(died);
    EXPECT_EQ(Player().Stats.Purge.Current(), tears);
    EXPECT_EQ(LostLife(), stays ? 5 : 0);
    RunSeconds(2);
  }
  Core::InventoryManager->SetRosaryBeadInSlot(0, "");
}

TEST_F(SmallWalkersTest, KilledReekStillBursts) {
  Meet("ExplodingEnemy", 1.7f);
  // With one point of life left a single stroke kills it. It is marked dead at once, but the
  // object stays until the burst is over and has cost the player 5.
  enemy->SetCurrentLife(1);
  StrikeWhenNear();
  ASSERT_TRUE(enemy->Status.Dead);
  EXPECT_TRUE(RunUntil([&] { return !enemy; }, 4));
  EXPECT_EQ(LostLife(), 5);
  RunSeconds(2);
}

TEST_F(SmallWalkersTest, ReekWalksHomeWhenItHasLostThePlayer) {
  Meet("ExplodingEnemy", 6);
  // Keeps it from vanishing while the player is far off, which would end the walk home too early.
  enemy->Get<ExplodingEnemy>()->InvisibleTimeBeforeRecycle = 100;
  ASSERT_TRUE(RunUntil([&] { return Gap() < 3.5f; }));
  StepTo(-12);
  ASSERT_TRUE(RunUntil([&] { return Mind<ExplodingEnemyBehaviour>().IsGoingBack(); }));
  ASSERT_TRUE(RunUntil([&] { return !Mind<ExplodingEnemyBehaviour>().IsGoingBack(); }));
  // It was met at 6 and counts as home one unit nearer to the player, at 5.
  EXPECT_NEAR(enemy->Position().x, Here().x + 5, 0.2f);
}

TEST_F(SmallWalkersTest, ReekVanishesOffScreenAndWithItsLeader) {
  // 18 units away it is out of the picture.
  Meet("ExplodingEnemy", 18);
  EXPECT_TRUE(RunInto("Vanish", 0));
  EXPECT_TRUE(RunUntil([&] { return !enemy; }, 2));

  Meet("StrawMan", -5);
  // A reference and not a pointer, since the reek is destroyed during the test and !reek must then
  // hold.
  const engine::Ref<ExplodingEnemy> reek = &Spawn<ExplodingEnemy>("Enemies/ExplodingEnemy", {7, 0});
  // Both the leader and the summoned mark are set by hand, as a summoner would do it. The leader's
  // death then removes the reek within a second and without harm to the player.
  reek->ReekLeader = enemy;
  reek->IsSummoned = true;
  RunSeconds(1);
  enemy->Kill();
  EXPECT_TRUE(RunUntil([&] { return !reek; }, 1));
  EXPECT_EQ(LostLife(), 0);
}

TEST_F(SmallWalkersTest, StruckGoldenCorpseNapsUnhurtAndHarmlessThenRisesAgain) {
  Meet("GoldenCorpse", 4);
  ASSERT_TRUE(RunUntil([&] { return LostLife() > 0; }));
  enemy->Damage({.AttackingEntity = &Player().Host(), .DamageAmount = 15});  // while they touch
  // Lets the touch that was under way run out before the life is read. From here to the end of the
  // test the player must lose nothing more.
  RunSeconds(1);
  const float lost = LostLife();
  // He stands right on the sleeper for six seconds, so a nap that still hurt would show in the
  // last check.
  Player().Teleport(enemy->Position());
  RunSeconds(6);
  EXPECT_TRUE(Mind<GoldenCorpseBehaviour>().isNapping);
  Player().Teleport(enemy->Position() - glm::vec3(4, 0, 0));
  Player().SetOrientation(EntityOrientation::Right);
  // The sprite shakes within its parent while the body stays where it is, hence the local
  // position. It is the sign that the corpse is about to rise.
  const auto trembles = [&] { return std::abs(enemy->SpriteRenderer->Host().LocalPosition().x) > 0.01f; };
  EXPECT_TRUE(RunUntil(trembles, 12));
  ASSERT_TRUE(RunUntil([&] { return Shows("Walk"); }, 2));
  EXPECT_FALSE(trembles());
  StrikeWhenNear();
  EXPECT_TRUE(Mind<GoldenCorpseBehaviour>().isNapping);
  // The second stroke sends it to sleep as well and costs it no life.
  EXPECT_EQ(enemy->CurrentLife(), 200);
  EXPECT_EQ(LostLife(), lost);
}

TEST_F(SmallWalkersTest, CrawlerIsSafeInTheFloorAndSinksBackToWhereItRose) {
  Meet("WaxCrawler", 9);
  const glm::vec3 origin = enemy->Position();
  RunSeconds(1);
  // In the floor it takes no damage, isn't drawn and keeps its place exactly.
  enemy->Damage({.DamageAmount = 15});
  EXPECT_EQ(enemy->CurrentLife(), 200);
  EXPECT_FALSE(enemy->SpriteRenderer->Enabled());
  EXPECT_EQ(enemy->Position(), origin);

  StepTo(5);
  StrikeWhenNear();
  EXPECT_LT(enemy->CurrentLife(), 200);
  StepTo(-15);
  ASSERT_TRUE(RunInto("Disappear", 0.1f));
  // It came out at 9 and followed the player, so it sinks left of 5. Once it is no longer awake it
  // must be back at 9, and not where it went under.
  EXPECT_LT(enemy->Position().x, origin.x - 4);
  ASSERT_TRUE(RunUntil([&] { return !Mind<WaxCrawlerBehaviour>().Awake; }));
  RunSeconds(1);
  EXPECT_EQ(enemy->Position(), origin);

  StepTo(5);
  EXPECT_TRUE(RunUntil([&] { return LostLife() > 0; }, 4));
}

TEST_F(SmallWalkersTest, CrawlerStrikesWhoStaysOnItFourTimesInThreeSeconds) {
  Meet("WaxCrawler", 4);
  // Without speed it stays at 4, where the player is put back in each frame, so nothing but its
  // own pause sets the number of strikes.
  Mind<WaxCrawlerBehaviour>().Speed = 0;
  ASSERT_TRUE(RunInto("Walk", 0));
  // Holds the times of the hits, so several hits within one frame count as one strike. The
  // listener is declared after it and is therefore destroyed before it.
  std::set<double> strikes;
  engine::Referable listener;
  ZerizazuDamageArea::OnHitGlobal.Add(&listener, [&](auto&, auto&) { strikes.insert(engine::Time::clock); });
  for (const double end = engine::Time::clock + 3; engine::Time::clock < end; RunFrames(1)) StepTo(4);
  EXPECT_EQ(strikes.size(), 4u);
}

TEST_F(SmallWalkersTest, MaidensShieldIsDownOnlyWhileSheThrusts) {
  Meet("ShieldMaiden", 1.8f);
  StrikeWhenNear();
  EXPECT_EQ(enemy->CurrentLife(), 200);
  EXPECT_FALSE(RunUntil([&] { return enemy->IsAttacking; }, 1.5f)) << "a blow on the shield puts her thrust off";
  ASSERT_TRUE(RunInto("Attack", 0));
  StrikeWhenNear();
  EXPECT_LT(enemy->CurrentLife(), 200);
  EXPECT_TRUE(RunUntil([&] { return enemy->IsGuarding; }, 2));
  // Just one thrust has reached the player, and neither blow of his cost him life.
  EXPECT_EQ(LostLife(), 5);
}

TEST_F(SmallWalkersTest, MaidenStepsBackUntilHerShieldIsClearOfThePlayer) {
  constexpr float kShieldAhead = 1.2f;
  Meet("ShieldMaiden", 1.8f);
  enemy->SetPosition(Here({0.3f, 0}));
  // Keeps harm from him out of the measurement: she has to get from 0.3 to more than 1.2 units
  // away by her own steps.
  Player().Status.Invulnerable = true;
  EXPECT_TRUE(RunUntil([&] { return enemy->Position().x - Player().Position().x > kShieldAhead; }, 1));
  Player().Status.Invulnerable = false;
}

TEST_F(SmallWalkersTest, ParriedMaidenReelsWithoutHerShield) {
  Meet("ShieldMaiden", 1.8f);
  ASSERT_TRUE(RunInto("Attack", 0.5f));
  Press(InputActions::Parry);
  // RunInto looks at her animator, so this is her reeling after the parry and not the player's own
  // move.
  ASSERT_TRUE(RunInto("Parry", 1.5f));
  EXPECT_FALSE(enemy->IsGuarding);
  EXPECT_EQ(LostLife(), 0);
  EXPECT_TRUE(RunUntil([&] { return enemy->IsGuarding; }, 1.5f));
}

TEST_F(SmallWalkersTest, StunnedMaidenComesRoundAtHalfLife) {
  Meet("ShieldMaiden", 1.8f);
  ASSERT_TRUE(RunInto("Attack", 0.1f));
  enemy->Damage({.AttackingEntity = &Player().Host(), .DamageType = DamageType::Stunt, .DamageAmount = 5});
  ASSERT_TRUE(enemy->IsStunt);
  ASSERT_TRUE(RunUntil([&] { return !enemy->IsStunt; }, 7));
  // However little the blow took, she comes round with 100 of her 200 points.
  EXPECT_EQ(enemy->CurrentLife(), 100);
  EXPECT_TRUE(RunInto("Attack", 0));
}

TEST_F(SmallWalkersTest, MaidensStepOutOfEachOther) {
  // At 19.4 the front one has 0.6 units of floor left, but the gap must grow from 0.1 to more than
  // 0.8. So the one behind has to give way too, and the height check shows that the front one
  // didn't fall.
  for (const auto& [where, x] : {std::pair{"on the floor", 17.f}, {"at an edge", 19.4f}}) {
    SCOPED_TRACE(where);
    Meet("ShieldMaiden", x);
    Enemy& other = Spawn<Enemy>("Enemies/ShieldMaiden", {x - 0.1f, 0});
    RunSeconds(1);
    EXPECT_GT(enemy->Position().x - other.Position().x, 0.8f);
    EXPECT_NEAR(enemy->Position().y, Here().y, 0.1f);
    other.Host().Destroy();
  }
}

TEST_F(SmallWalkersTest, MaidenQueuesBehindWhoBarsHerWay) {
  constexpr float kApart = 1.2f;  // units at which the figures can be told
  Meet("ShieldMaiden", 9);
  Enemy& other = Spawn<Enemy>("Enemies/StrawMan", {6, 0});
  int clear = 0;
  constexpr int kFrames = 600;
  // Each frame in which the two stand clear of each other adds one. More than 300 of the 600 are
  // needed, which allows for the time she takes to come up and settle.
  for (int frame = 0; frame < kFrames; ++frame, RunFrames(1))
    clear += enemy->Position().x - other.Position().x > kApart;
  EXPECT_GT(clear, kFrames / 2);
  EXPECT_GT(enemy->Position().x, other.Position().x);
  other.Host().Destroy();
}

TEST_F(SmallWalkersTest, NobodyFollowsThePlayerOverAnEdge) {
  for (const char* kind : {"Fool", "ExplodingEnemy", "GoldenCorpse", "WaxCrawler", "ShieldMaiden"}) {
    SCOPED_TRACE(kind);
    Meet(kind, 18);
    float farthest = 0;
    for (int frame = 0; frame < 330; ++frame) {
      // Repeated in every frame, as there is no floor beyond 20 and the player would fall. So he
      // stays a lure out of reach while the enemy goes as far as it dares, between 19 and 20.
      StepTo(22.6f);
      RunFrames(1);
      ASSERT_TRUE(enemy);
      farthest = std::max(farthest, enemy->Position().x - Here().x);
    }
    EXPECT_GT(farthest, 19);
    EXPECT_LT(farthest, 20);
    StepTo(0);
  }
}

TEST_F(SmallWalkersTest, CorpsesOfTheTannerySleepUntilThePlayerCrossesTheThreshold) {
  Enter(kHall);
  const auto corpses = engine::Scene::FindAll<GoldenCorpseBehaviour>();
  // Counts anew at each call over the same list, which stays good because the level isn't left.
  const auto awake = [&] { return std::ranges::count_if(corpses, &GoldenCorpseBehaviour::IsAwaken); };
  RunSeconds(3);
  EXPECT_EQ(awake(), 0);
  // The threshold is half a unit wide around 3, so this puts the player right into it.
  StepTo(3);
  ASSERT_TRUE(RunUntil([&] { return awake() == 2; }));
  ASSERT_TRUE(RunUntil([&] { return LostLife() > 0; }));
  engine::Scene::FindAny<GoldenCorpseAwakener>()->AllBackToSleep();
  // A touch from before the order may still take effect in these frames, so the life is read after
  // them.
  RunFrames(2);
  const float lost = LostLife();
  RunSeconds(3);
  EXPECT_EQ(awake(), 0);
  EXPECT_EQ(LostLife(), lost);
}

TEST_F(SmallWalkersTest, TrapperFleesFromAPlayerWhoStandsBetweenHimAndAWall) {
  Enter("D98Z01S13");
  StepTo(2);
  enemy = &Spawn<Enemy>("Enemies/CowardTrapper", {4, 0});
  ASSERT_TRUE(RunUntil([&] { return enemy->Position().x > Here({kWall - 1.5f, 0}).x && Shows("Idle"); }));
  // At 5.6 the player has the wall at 6 behind him and the trapper in front. A gap of 4 can then
  // be had only by running left past 1.6.
  StepTo(kWall - 0.4f);
  EXPECT_TRUE(RunUntil([&] { return Gap() > 4; }));
}

}  // namespace
