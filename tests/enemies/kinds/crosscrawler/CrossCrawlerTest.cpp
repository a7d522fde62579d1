/*
 * Stages fights with a CrossCrawler and measures them by the player's life, the enemy's facing and
 * his sight. The tests place him with MeetAt or on a ledge, wait for an animation, then move the
 * player or press a button at a chosen moment. Life is read before the blow that is being tested,
 * because the checks compare against that earlier value.
 */
#include "enemies/PitTest.h"
#include "enemies/attacks/VarivoGroundWave.h"
#include "enemies/kinds/crosscrawler/CrossCrawler.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/scene/Scene.h"

namespace {

class CrossCrawlerTest : public PitTest {
 protected:
  void MeetAt(float x) {
    Meet("CrossCrawler", x);
    enemy->EnemyBehaviour->ReadSpawnerConfig({});
    enemy->Stats.Strength.Build(20, 0);  // for the wave; the cross keeps the strength that he began with
  }
};

TEST_F(CrossCrawlerTest, TheQuakeBurstsWhereThePlayerStoodAndCanBeLeft) {
  for (const bool leaves : {false, true}) {
    MeetAt(4.5f);
    const float life = Player().CurrentLife();
    ASSERT_TRUE(RunInto("Attack", 1.75f));
    const auto* wave = engine::Scene::FindAny<VarivoGroundWave>();
    ASSERT_TRUE(wave);
    EXPECT_NEAR(wave->Position().x, Player().Position().x, 0.01f);
    // The comma keeps both calls under the if, so the player who stays neither turns nor dashes.
    if (leaves) Player().SetOrientation(EntityOrientation::Left), Press(InputActions::Dash);
    RunSeconds(1);
    EXPECT_EQ(Player().CurrentLife(), leaves ? life : life - 10);
  }
}

TEST_F(CrossCrawlerTest, TheCrossFallsOnEitherSideAndTheSpriteTurnsLast) {
  MeetAt(2.5f);
  // He stands at 2.5, so 0 puts the player on his left and 5 on his right; the second place alone
  // demands a turn.
  for (const float x : {0.f, 5.f}) {
    Player().Teleport(Here({x, 0}));
    if (x > 0) {
      ASSERT_TRUE(RunInto("TurnAround", 0.2f));
      EXPECT_EQ(enemy->Status.Orientation, EntityOrientation::Right);
      // While TurnAround plays, the orientation has already changed but the sprite is still
      // flipped the old way.
      EXPECT_TRUE(enemy->SpriteRenderer->flipX);
    }
    ASSERT_TRUE(RunInto("Attack", 0.8f));
    const float life = Player().CurrentLife();
    EXPECT_TRUE(RunUntil([&] { return Player().CurrentLife() < life; }, 0.3f)) << x;
    Player().Teleport(Here({-3, 0}));
    RunSeconds(1.3f);
  }
}

TEST_F(CrossCrawlerTest, SeesBehindHimButNotSteeplyAboveNorThroughGround) {
  MeetOnLedge("CrossCrawler", 6);
  auto& mind = static_cast<CrossCrawlerBehaviour&>(*enemy->EnemyBehaviour);
  // His behaviour is stopped so that he does not act on what he sees while CanSeeTarget is asked
  // directly.
  mind.StopBehaviour();
  // The places are behind him on the same ledge, 4 above it and half a unit aside, and down on the
  // floor with the ledge between.
  const std::pair<glm::vec2, bool> places[] = {{{2, kTop}, true}, {{6.5f, kTop + 4}, false}, {{0, 0}, false}};
  for (const auto& [place, seen] : places) {
    Player().Teleport(Here(place));
    RunFrames(2);
    EXPECT_EQ(mind.CanSeeTarget(), seen) << place.x;
  }
}

}  // namespace
