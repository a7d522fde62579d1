/*
 * Plays short duels between the player and an enemy and checks life, position and the clip on
 * show. A test puts its opponent in place with Meet, and the checks after it go through the shared
 * `enemy`, so Meet has to come first. RunInto then brings the fight to a chosen moment of a clip,
 * a key press or a direct call acts on it, and RunSeconds or RunUntil lets the result unfold.
 * Templates that a test invents are written to the content folder before anything is spawned from
 * them.
 */
#include "enemies/DuelTest.h"
#include "enemies/kinds/headthrower/ChasingHead.h"
#include "engine/picture/Particles.h"

namespace {

class FightsTest : public DuelTest {};

TEST_F(FightsTest, AWhiteGlintCanBeParriedAndARedOneCannot) {
  const struct {
    const char* kind;
    float strikesAt;  // seconds into its attack
    // `parried` means that the blow costs the player no life, `reels` that the enemy is thrown off
    // by it. The Nun has the first without the second: her blow is stopped, yet she shows no Parry
    // clip and GotParry stays false.
    bool parried, reels;
  } cases[] = {{"Nun", 0.82f, true, false},
               {"WheelCarrier", 0.95f, true, true},
               {"ViciousDasher", 0.5f, true, true},
               {"WalkingTomb", 0.86f, false, false}};
  for (const auto& it : cases) {
    SCOPED_TRACE(it.kind);
    Meet(it.kind, -1.8f);
    const float life = Player().CurrentLife();
    // The key goes down 0.2 s before the blow and the look is taken 0.1 s after it. For the Nun
    // that is 0.62 s and 0.92 s around a blow at 0.82 s.
    ASSERT_TRUE(RunInto("Attack", it.strikesAt - 0.2f));
    Press(InputActions::Parry);
    RunSeconds(0.3f);
    EXPECT_EQ(Shows("Parry"), it.reels);
    EXPECT_EQ(enemy->EnemyBehaviour->GotParry, it.reels);
    if (it.parried) {
      EXPECT_EQ(Player().CurrentLife(), life);
    }
  }
}

TEST_F(FightsTest, NobodyStrikesADeadMan) {
  for (const char* const kind : {"Nun", "Acolyte", "Flagellant", "ShieldMaiden", "Varivo", "Roller"}) {
    SCOPED_TRACE(kind);
    Meet(kind, -1.8f);
    Player().Kill();
    RunSeconds(2);  // a blow that had begun may end
    EXPECT_FALSE(RunUntil([&] { return enemy->IsAttacking || enemy->IsChasing; }, 3));
    EXPECT_TRUE(ComesBackAtAKey());
  }
}

TEST_F(FightsTest, TheNunLowersWhatSheHasRaisedAgainstADeadMan) {
  Meet("Nun", -1.8f);
  // At 0.4 s her blow, due at 0.82 s, is still being raised, so she has something to lower.
  ASSERT_TRUE(RunInto("Attack", 0.4f));
  Player().Kill();
  RunSeconds(0.1f);
  EXPECT_TRUE(Shows("Lower"));
  RunSeconds(0.6f);
  EXPECT_TRUE(Shows("Idle"));
  EXPECT_TRUE(ComesBackAtAKey());
}

TEST_F(FightsTest, TheTombStopsWhenHeIsKilledWithoutAHit) {
  Meet("WalkingTomb", -8);
  RunSeconds(0.5f);
  enemy->Kill();
  const float x = enemy->Position().x;
  RunSeconds(1);
  EXPECT_NEAR(enemy->Position().x, x, 0.05f);
}

TEST_F(FightsTest, ABlowReachesOverAStepButNotThroughAShutGate) {
  // The step is 1 high and its box is lifted by half of that, so it stands on the floor and
  // reaches from 0 to 1.
  ContentFolder::Write("templates/Step.json",
                       R"({"layer": "Floor", "BoxCollider": {"size": [0.4, 1], "offset": [0, 0.5]}})");
  for (const auto& [between, reaches] : {std::pair("Step", true), {"level/mechanisms/barrier", false}}) {
    SCOPED_TRACE(between);
    Meet("Nun", -1.8f);
    auto& gate = Spawn<engine::BoxCollider>(between, {-0.9f, 0});
    const float life = Player().CurrentLife();
    EXPECT_TRUE(RunInto("Attack", 0.5f));
    RunSeconds(1);
    EXPECT_EQ(Player().CurrentLife() < life, reaches);
    // Removed here so that the next round has only its own obstacle between the two.
    gate.Host().Destroy();
  }
}

TEST_F(FightsTest, AnAnvilIsInNobodysWay) {
  auto& anvil = Spawn<engine::BoxCollider>("level/foundry/anvil", {4, 0});
  for (const char* const kind : {"Flagellant", "NewFlagellant"}) {
    Meet(kind, 7);
    const float life = Player().CurrentLife();
    EXPECT_TRUE(RunUntil([&] { return Player().CurrentLife() < life; })) << kind;
  }
  anvil.Host().Destroy();
}

// They have no contacts with each other, as a crowd of them would be dear.
TEST_F(FightsTest, EnemiesShoveEachOtherAndAreStruckByABlastOfTheirOwn) {
  for (const char* const kind : {"NewFlagellant", "ShieldMaiden"}) {
    SCOPED_TRACE(kind);
    Meet(kind, 6);
    // The two start 0.1 apart and must be more than 0.7 apart a second later, whichever of them
    // gave way.
    auto& other = Spawn<Enemy>("Enemies/Nun", {6.1f, 0});
    RunSeconds(1);
    EXPECT_GT(std::abs(other.Position().x - enemy->Position().x), 0.7f);

    const float life = enemy->CurrentLife();
    // Spawn takes a place relative to Here(), so the enemy's world position is converted first.
    // The head hangs one unit above him.
    auto& head = Spawn<Enemy>("Enemies/ExplodingHead", glm::vec2(enemy->Position() - Here()) + glm::vec2(0, 1));
    RunFrames(2);
    // Set off by hand, without waiting for the head to decide. No frame runs before the check, so
    // the damage has to be dealt within this call.
    head.Host().NeedBelow<ExplodingHeadAttack>().RangeAttack();
    EXPECT_LT(enemy->CurrentLife(), life);
    other.Host().Destroy();
    head.Host().Destroy();
  }
}

TEST_F(FightsTest, ABarrierStopsADash) {
  ContentFolder::Write("templates/Enemies/Barred.json", R"({"like": "Enemies/CombatDummy", "children": {
    "barrier": {"BoxCollider": {"trigger": true, "size": [1, 2], "offset": [0, 1]},
                "EnemyBarrier": {"TargetLayer": ["Zerizazu"], "HeightOffset": 0.4, "RaycastDistance": 0.4, "UseSpriteRenderer": false}}}})");
  for (const auto& [kind, passes] : {std::pair("CombatDummy", true), {"Barred", false}}) {
    Meet(kind, -2);
    Press(InputActions::Dash);
    RunSeconds(1);
    // The enemy stands to the left at -2, so a player who got past him has the smaller x.
    EXPECT_EQ(Player().Position().x < enemy->Position().x, passes) << kind;
  }
}

TEST_F(FightsTest, EachHitFreezesTheAnimationAnew) {
  ContentFolder::Write("templates/Enemies/Stiff.json", R"({"like": "Enemies/CombatDummy", "EnemyHitStun": {}})");
  Meet("Stiff", 5);
  // The wait belongs to the loop step, so it also follows the third hit. Hits fall at 0, 0.2 and
  // 0.4 s; at 0.6 s he is still frozen and at 0.7 s he moves, so the freeze is counted from the
  // last hit.
  for (int hit = 0; hit < 3; ++hit, RunSeconds(0.2f)) enemy->Damage(1);
  EXPECT_EQ(enemy->Animator->speed, 0);
  RunSeconds(0.1f);
  EXPECT_EQ(enemy->Animator->speed, 1);
}

TEST_F(FightsTest, AStrawManLosesStraw) {
  const auto flies = [] {
    return std::ranges::any_of(engine::Scene::FindAll<engine::Particles>(),
                               [](const engine::Particles* some) { return some->Host().name == "straw"; });
  };
  Meet("StrawMan", 5);
  EXPECT_FALSE(flies());
  enemy->Damage({.AttackingEntity = &Player().Host(), .DamageAmount = 1});
  RunFrames(2);
  EXPECT_TRUE(flies());
}

TEST_F(FightsTest, AWalkerNeedsNoClassOfItsOwn) {
  ContentFolder::Write("clips/sexton.json", R"({"clips": {"Idle": {"seconds": 1}, "Walk": {"seconds": 1},
    "Attack": {"seconds": 1, "events": [[0.1, "PlaySound", "event:/SFX/Enemies/Slam"], [0.5, "AttackAnimationEvent"]]},
    "Death": {"seconds": 1, "events": [[1, "Dispose"]]}}})");
  ContentFolder::Write("templates/Enemies/Sexton.json", R"({"like": "Enemies/striker", "children": {"picture": {
    "Animator": {"clips": "sexton"}}}})");
  Meet("Sexton", -5);
  const float life = Player().CurrentLife();
  // The exact value catches the first blow alone, before a second one could take more.
  EXPECT_TRUE(RunUntil([&] { return Player().CurrentLife() == life - 5; }));
  enemy->Damage({.DamageAmount = 200});
  EXPECT_TRUE(RunUntil([&] { return !enemy->Host().Active(); }, 2));
}

}  // namespace
