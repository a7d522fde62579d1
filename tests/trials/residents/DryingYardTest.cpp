/*
 * Lets three residents of the drying yard, a trapper, a head thrower and a leader of reeks, meet
 * the Fighter, and checks their habits. Each test places one of them in the yard, moves the player
 * about to set it off, shortens intervals or changes life where waiting would take long, and
 * counts what it has brought into the scene. Places are relative to the fighter's origin, and each
 * test ends with the resident's death and what becomes of its creations.
 */
#include <set>

#include "ResidentTest.h"
#include "enemies/kinds/cowardtrapper/CowardTrapper.h"
#include "enemies/kinds/explodingenemy/ExplodingEnemy.h"
#include "enemies/kinds/explodingenemy/ReekLeader.h"
#include "enemies/kinds/headthrower/ChasingHead.h"
#include "enemies/kinds/headthrower/HeadThrower.h"

class DryingYardTest : public ResidentTest {};

TEST_F(DryingYardTest, TheTrapperFleesDropsTrapsAndBreaksOutWhenCornered) {
  const auto trapper = Meet<CowardTrapper>(kYard, "trapper", {16.5f, 0});
  const auto& mind = *trapper->Get<CowardTrapperBehaviour>();
  trapper->Stats.Life.Build(500, 0, 500);
  ASSERT_TRUE(RunInto(*trapper, "Scared"));
  Tap(InputActions::Attack);
  ASSERT_TRUE(RunInto(*trapper, "Startled"));
  ASSERT_TRUE(RunInto(*trapper, "Run"));
  Pass(1.5f);
  Picture("trapper");
  ASSERT_TRUE(fighter.RunUntil([&] { return !mind.IsRunAway; }));
  EXPECT_EQ(Count<CowardTrap>(), 3);
  EXPECT_NEAR(At(*trapper).x, 34.2f, 0.5f);
  EXPECT_EQ(trapper->Status.Orientation, EntityOrientation::Left);

  auto traps = engine::Scene::FindAll<CowardTrap>();
  // Sorting by the negated x puts the rightmost trap first. The player then stands 1.6 to its
  // left, near enough to strike it but not to be hurt.
  std::ranges::sort(traps, {}, [](const CowardTrap* trap) { return -trap->Position().x; });
  StandAt({At(*traps[0]).x - 1.6f, 0});
  Tap(InputActions::Attack);
  Pass(0.9f);
  EXPECT_FALSE(traps[0]->Host().Active()) << "a stroke breaks it";
  EXPECT_EQ(fighter.wounds, 0);

  StandAt({31, 0});
  // He stood cornered near 34 and the player stands at 31, so getting below 27 means he has passed
  // him.
  ASSERT_TRUE(fighter.RunUntil([&] { return At(*trapper).x < 27; })) << "he runs past the player";
  engine::Input::PressKey("Left");
  EXPECT_TRUE(IsWounded(3));
  engine::Input::ReleaseKey("Left");
  trapper->SetCurrentLife(45);
  Kill(*trapper);
  Pass(5);
  EXPECT_EQ(Count<CowardTrap>(), 0);
}

TEST_F(DryingYardTest, TheTrapperDropsNothingOnBoardsAndDiesOnSpikes) {
  const auto trapper = Meet<CowardTrapper>(kYard, "trapper", {15, 0});
  Place("level/platform", {18, 0.02f});
  Place("level/spikes", {22, 0});
  // At this pace he would drop several on his way, so a count of zero can't come from a lack of
  // time.
  trapper->Get<CowardTrapperBehaviour>()->SpawningTrapInterval = 0.2f;
  trapper->SetPosition(glm::vec3(fighter.origin + glm::vec2(18.3f, 0.1f), 0));
  ASSERT_TRUE(fighter.RunUntil([&] { return trapper->Status.Dead; }, 4));
  EXPECT_EQ(Count<CowardTrap>(), 0);
  EXPECT_TRUE(fighter.RunUntil([&] { return !trapper->Host().Active(); }));
}

TEST_F(DryingYardTest, TheThrowerKeepsThreeHeadsAndNoneFollowsHisDeath) {
  const auto thrower = Meet<HeadThrower>(kYard, "thrower", {30, 0});
  auto& mind = *thrower->Get<HeadThrowerBehaviour>();
  Pass(4);
  EXPECT_EQ(Count<ChasingHead>(), 0);
  StandAt({38, 2});
  EXPECT_EQ(Count<ChasingHead>(), 1) << "his time ran while the player was away";
  Pass(1);
  Picture("thrower");
  EXPECT_TRUE(IsWounded(5));
  EXPECT_TRUE(fighter.RunUntil([&] { return mind.SpawnedHeadAmount() == 0; }, 1));

  mind.SpawningInterval = 0.1f;
  // In 0.8 seconds at 0.1 each there would be time for about eight heads, so three is the limit
  // and not the pace.
  Pass(0.8f);
  EXPECT_EQ(Count<ChasingHead>(), 3);
  Kill(*thrower);
  std::set<int> heads;
  // The living heads are noted after the blow that kills him. From then on each frame is checked,
  // and a head whose id isn't among them was thrown by a dead man.
  for (const ChasingHead* head : engine::Scene::FindAll<ChasingHead>()) heads.insert(head->Host().Id());
  fighter.onFrame = [&] {
    for (const ChasingHead* head : engine::Scene::FindAll<ChasingHead>())
      EXPECT_TRUE(heads.contains(head->Host().Id()));
  };
  EXPECT_TRUE(fighter.RunUntil([&] { return !thrower && Count<ChasingHead>() == 0; }));
}

TEST_F(DryingYardTest, TheLeaderCallsReeksToThePlayerThenToHimself) {
  const auto leader = Meet<ReekLeader>(kYard, "leader", {57.5f, 5});
  auto& mind = *leader->Get<ReekLeaderBehaviour>();
  const auto reeks = [] { return engine::Scene::FindAll<ExplodingEnemy>(); };
  // Long enough for more than three, if nothing held him back, is not claimed here; the count is
  // exact, so changed intervals must be matched in these waits.
  Pass(22);
  ASSERT_EQ(reeks().size(), 3u);
  Picture("leader");
  EXPECT_EQ(reeks()[0]->Stats.Life.Base, 25) << "from the chart";
  EXPECT_FALSE(mind.IsDefensiveMode);

  StandAt({59.6f, 0});
  StandAt({5, 0});  // out of sight they vanish, and free their holes
  ASSERT_TRUE(fighter.RunUntil([&] { return reeks().empty(); }));
  StandAt({57.5f, 5});
  Pass(1);
  ASSERT_TRUE(fighter.RunUntil([&] { return reeks().size() == 1; }));
  // The place tells which hole was used: the one at 63, near the player, who now stands at 57.5.
  EXPECT_NEAR(At(*reeks()[0]).x, 63, 0.1f);
  Pass(16);
  EXPECT_EQ(reeks().size(), 2u);

  for (ExplodingEnemy* reek : reeks()) reek->EnemyBehaviour->EnableBehaviourOnLoad = false;
  StandAt({59.4f, 0});
  Tap(InputActions::Attack);
  ASSERT_TRUE(RunInto(*leader, "Cast", 0.4f));
  Picture("leader-stamps");
  EXPECT_TRUE(IsWounded(0.6f));
  Kill(*leader);
  EXPECT_TRUE(fighter.RunUntil([&] { return !leader && reeks().empty(); }, 4));
  Core::Logic->EnemySpawner->RespawnDeadEnemies();
  // An id of 0 marks a free hole. One left taken by a reek of the dead leader would be lost to his
  // successor.
  for (const ReekSpawnPoint* hole : engine::Scene::FindAll<ReekSpawnPoint>())
    EXPECT_EQ(hole->SpawnedEntityId, 0) << "the next leader has all holes";
}
