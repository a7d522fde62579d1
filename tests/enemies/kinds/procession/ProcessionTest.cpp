/*
 * Plays a level with its own enemies: chained angels, the bearers who carry them and a shooter.
 * Spawned finds an enemy through the name of its spawn point, StandAt places the player beside it,
 * and the fighter runs the frames and counts wounds. Tests that look at one of a bearer and his
 * angel switch the angel's state machine off, so that its strikes do not mix in.
 */
#include "Fighter.h"
#include "core/LogicManager.h"
#include "enemies/attacks/BodyChain.h"
#include "enemies/kinds/procession/ChainedAngel.h"
#include "enemies/kinds/procession/Processioner.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/input/Input.h"
#include "engine/math/Random.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sounds.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "projectiles/Projectile.h"
#include "trials/Trial.h"

namespace {
class ProcessionTest : public LevelTrial {
 protected:
  ProcessionTest() {
    // Seeded before any level is entered, so that chance runs the same from the first spawn on.
    engine::Random::Seed(1);
    Enter("D01Z01S01");
    Core::Logic->EnemySpawner->Reset();
    Enter("D02Z01S07");
    // Long scenes must not end with the player's death; wounds are counted all the same.
    fighter.unkillable = true;
    fighter.RunFrames(5);
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  template <class Kind>
  static Kind& Spawned(std::string_view point) {
    // The name must belong to a point of this level whose enemy is a Kind: the cast relies on the
    // caller for that.
    const auto points = engine::Scene::FindAll<EnemySpawnPoint>();
    const auto found = std::ranges::find(points, point, [](auto* one) -> std::string_view { return one->Host().name; });
    return static_cast<Kind&>(*(*found)->SpawnedEnemy);
  }
  // The sign of away picks the side: -2.8 stands to the left and looks right, 2.8 the reverse.
  // Zero stands on the spot and looks right.
  static void StandAt(glm::vec3 place, float away) {
    Player().Teleport({place.x + away, place.y});
    Player().SetOrientation(away > 0 ? EntityOrientation::Left : EntityOrientation::Right);
  }

  Fighter fighter;
};

TEST_F(ProcessionTest, AngelStrikesAfterTwoSecondsOfSightAndASwordBreaksTheStrikeOff) {
  auto& angel = Spawned<ChainedAngel>("angel");
  const BodyChainMaster& chain = *angel.BodyChainMaster;
  const glm::vec3 anchor = angel.GetSpawnPosition();
  StandAt(anchor, -2.8f);
  const double seen = engine::Time::clock;
  ASSERT_TRUE(fighter.RunUntil([&] { return chain.IsAttacking; }));
  // The time runs from the moment the player was put in sight, not from the start of the level.
  EXPECT_NEAR(engine::Time::clock - seen, 2, 0.15);
  ASSERT_TRUE(fighter.RunUntil([&] { return !chain.IsAttacking; }));
  EXPECT_EQ(fighter.wounds, 1);
  // After a full strike the last link must be back at its anchor exactly, so that strikes do not
  // make the angel drift.
  EXPECT_EQ(chain.links.back()->Position(), anchor);

  StandAt(anchor, -2.8f);
  ASSERT_TRUE(fighter.RunUntil([&] { return chain.IsAttacking; }));
  // Lets the strike come out towards the player, so that his sword can reach the angel.
  fighter.RunFrames(20);
  const float life = angel.CurrentLife();
  engine::Input::Press(InputActions::Attack);
  ASSERT_TRUE(fighter.RunUntil([&] { return angel.CurrentLife() < life; }, 1));
  EXPECT_FALSE(chain.IsAttacking);
}

TEST_F(ProcessionTest, AngelsStrikeIsParriedAndItRestsAgainOutOfSight) {
  auto& angel = Spawned<ChainedAngel>("angel");
  const BodyChainMaster& chain = *angel.BodyChainMaster;
  StandAt(angel.GetSpawnPosition(), -2.8f);
  ASSERT_TRUE(fighter.RunUntil([&] { return chain.IsAttacking; }));
  // The parry has to meet the chain on its way: it is pressed 18 frames into the strike and let go
  // 2 frames later.
  fighter.RunFrames(18);
  engine::Input::Press(InputActions::Parry);
  fighter.RunFrames(2);
  engine::Input::Release(InputActions::Parry);
  ASSERT_TRUE(fighter.RunUntil([&] { return !chain.IsAttacking; }));
  EXPECT_EQ(fighter.wounds, 0);

  StandAt(angel.GetSpawnPosition(), -12);
  EXPECT_TRUE(fighter.RunUntil([&] { return angel.StateMachine->IsInState<ChainedAngelIdleState>(); }, 1.2f));
}

TEST_F(ProcessionTest, BearerCarriesAnAngelHurtsAgainAndAgainAndEndsItByDying) {
  auto& bearer = Spawned<Processioner>("bearer");
  const ChainedAngel& angel = *bearer.ChainedAngel;
  EXPECT_EQ(angel.Stats.Life.Base, Spawned<ChainedAngel>("angel").Stats.Life.Base);
  EXPECT_NEAR(angel.BodyChainMaster->links.back()->Position().y, bearer.Position().y + 2.3f, 0.01f);
  // With the angel still, the wounds counted below can come from the bearer's touch alone.
  angel.StateMachine->SetEnabled(false);
  for (int frame = 0; frame < 300; ++frame) {
    // Set anew each frame, because he walks on and a hurt player may be thrown off him.
    StandAt(bearer.Position(), 0);
    fighter.RunFrames(1);
  }
  EXPECT_GT(fighter.wounds, 1);

  angel.StateMachine->SetEnabled(true);
  bearer.Kill();
  EXPECT_TRUE(fighter.RunUntil([&] { return !angel.Host().Active(); }, 2));
  // The angel goes away with its bearer but does not count as killed.
  EXPECT_FALSE(angel.Status.Dead);
}

TEST_F(ProcessionTest, ABlowPassesThroughTheBearerAndWoundsNobody) {
  auto& bearer = Spawned<Processioner>("bearer");
  bearer.ChainedAngel->StateMachine->SetEnabled(false);
  const float life = bearer.CurrentLife(), angelsLife = bearer.ChainedAngel->CurrentLife();
  for (const float side : {-1.6f, 1.6f}) {
    StandAt(bearer.Position(), side);
    fighter.RunFrames(30);
    // Clears what was heard before, so that the check below hears this stroke alone.
    engine::Sounds::ForgetPlays();
    engine::Input::Press(InputActions::Attack);
    fighter.RunFrames(30);
    engine::Input::ReleaseAll();
    // Silence shows that the sword met nothing, where unchanged life alone could also mean a
    // blocked blow.
    EXPECT_TRUE(engine::Sounds::Played("event:/SFX/Zerizazu/Attack/StrikeIron").empty());
    EXPECT_EQ(bearer.CurrentLife(), life);
    EXPECT_EQ(bearer.ChainedAngel->CurrentLife(), angelsLife);
  }
}

TEST_F(ProcessionTest, ARevivedBearerCarriesOneAngel) {
  auto& bearer = Spawned<Processioner>("bearer");
  // Looks through inactive objects as well, so an old angel that was merely hidden would be
  // counted.
  const auto angels = [&] { return bearer.Host().GetAllBelow<ChainedAngel>(engine::Search::All).size(); };
  ASSERT_EQ(angels(), 1u);
  bearer.Kill();
  fighter.RunFrames(20);
  // The bearer keeps the id of the point he came from, and that point is the one to revive him.
  const auto points = engine::Scene::FindAll<EnemySpawnPoint>();
  (*std::ranges::find(points, bearer.SpawningId, &EnemySpawnPoint::SpawningId))->ReviveEnemy(bearer);
  fighter.RunFrames(30);
  EXPECT_EQ(angels(), 1u);
  EXPECT_TRUE(bearer.ChainedAngel->StateMachine->Enabled());
}

TEST_F(ProcessionTest, AnAngelThatWaitsToAppearHidesItsChainToo) {
  const auto points = engine::Scene::FindAll<EnemySpawnPoint>();
  // Looks for a point that holds its enemy back; the dynamic cast yields null for other kinds and
  // passes over them.
  const auto waiting = std::ranges::find_if(points, [](const EnemySpawnPoint* point) {
    return !point->SpawnEnabledEnemy && dynamic_cast<ChainedAngel*>(point->SpawnedEnemy.Get());
  });
  ASSERT_NE(waiting, points.end());
  const auto& angel = static_cast<ChainedAngel&>(*(*waiting)->SpawnedEnemy);
  // The link is inactive at this time, so the search has to take in hidden objects.
  const engine::Object& link = angel.Root->GetBelow<BodyChainLink>(engine::Search::All)->Host();
  EXPECT_FALSE(link.Active());
  (*waiting)->ShowInHorde();
  EXPECT_TRUE(link.Active());
  EXPECT_TRUE(angel.Host().Active());
}

TEST_F(ProcessionTest, ShooterPacesWithoutTurningAndStandsStillToShoot) {
  auto& shooter = Spawned<ShooterProcessioner>("fire bearer");
  ASSERT_TRUE(fighter.RunUntil([&] { return shooter.Animator->IsName("Back"); }));
  // He is walking backwards here, yet still looks left.
  EXPECT_EQ(shooter.Status.Orientation, EntityOrientation::Left);
  StandAt(shooter.Position(), -5);
  ASSERT_TRUE(fighter.RunUntil([&] { return shooter.Animator->IsName("Charge"); }, 1));
  const float x = shooter.Position().x;
  ASSERT_TRUE(fighter.RunUntil([] { return engine::Scene::FindAny<Projectile>() != nullptr; }, 2));
  EXPECT_NEAR(shooter.Position().x, x, 0.01f);
  EXPECT_LT(engine::Scene::FindAny<Projectile>()->Position().x, x);
  const float life = Player().CurrentLife();
  // Life is read just before the player becomes vulnerable again, so the difference below is the
  // cost of this one shot.
  fighter.unkillable = false;
  ASSERT_TRUE(fighter.RunUntil([&] { return fighter.wounds > 0; }, 2));
  EXPECT_EQ(life - Player().CurrentLife(), shooter.Stats.Strength.Final());
}
}  // namespace
