/*
 * Duels with the floating enemies: bell ghosts, the husks with shears or mines, and the ghost
 * knight, along with the mines and their shooter on their own. The fixture adds readings that the
 * tests share, such as the enemy's offset from the player, his opacity, whether he can be hit and
 * whether his MotionLerper is carrying him. A typical test waits for an animation or the start of
 * a movement, intervenes, waits for the movement to end and then checks the life lost and the
 * place reached. Opacity matters as much as position, since these enemies fade out between
 * attacks.
 */
#include "audio/AudioCatalogs.h"
#include "audio/FMODAudioManager.h"
#include "enemies/DuelTest.h"
#include "enemies/attacks/RangedMine.h"
#include "enemies/attacks/RangedMineShooter.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/kinds/bellghost/BellGhostBehaviour.h"
#include "enemies/kinds/ghostknight/GhostKnightBehaviour.h"
#include "enemies/kinds/razorididur/RazoridIdurMeleeBehaviour.h"
#include "enemies/kinds/razorididur/RazoridIdurRangedBehaviour.h"
#include "engine/content/Assets.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "entities/motion/MotionLerper.h"
#include "story/DialogManager.h"

namespace {

class GhostsTest : public DuelTest {
 protected:
  // Registers the sound catalogs of these enemies by hand before a test meets one of them.
  GhostsTest() {
    for (const char* name : {"BellGhost", "GhostKnight", "RazoridIdur", "RazoridIdurMelee", "RazoridIdurRanged"})
      Core::Audio->RegisterCatalog(*engine::Assets::Get<FMODAudioCatalog>(std::string("FMODCatalogs/Enemies/") + name));
  }
  // Mines that are still about are switched off, so that none drifts on into the next test.
  ~GhostsTest() override {
    for (RangedMine* mine : Mines()) mine->Host().SetActive(false);
  }
  template <class T>
  T& Mind() const {
    // The cast is unchecked, so T has to be the behaviour of the kind that was passed to Meet.
    return static_cast<T&>(*enemy->EnemyBehaviour);
  }
  // Positive x means that the enemy is on the player's right, positive y that he is higher.
  glm::vec2 Offset() const { return enemy->Position() - Player().Position(); }
  float Alpha() const { return enemy->SpriteRenderer->colour.a; }
  bool CanBeHit() const { return enemy->DamageArea->DamageAreaCollider()->Enabled(); }
  bool Moves() const { return enemy->Get<MotionLerper>()->IsLerping(); }
  // Measured from the maximum, so it equals the loss in a fight only if the player entered it with
  // full life.
  static float LostLife() { return Player().Stats.Life.CurrentMax() - Player().CurrentLife(); }
  static std::vector<RangedMine*> Mines() { return engine::Scene::FindAll<RangedMine>(); }
};

// ---- bell ghosts

TEST_F(GhostsTest, BellGhostIsHarmlessUnseenThenHoversAndRamsHalfAsFarAgain) {
  // He starts almost on top of the player, where contact would hurt at once if an unseen ghost
  // could do harm.
  Meet("BellGhost", 0.3f);
  RunSeconds(0.2f);
  EXPECT_FALSE(CanBeHit());
  EXPECT_EQ(LostLife(), 0);
  enemy->SetPosition(Here() + glm::vec3(5, 4, 0));

  ASSERT_TRUE(RunInto("ReadyAttack", 0.1f));
  EXPECT_TRUE(CanBeHit());
  const glm::vec3 from = enemy->Position();
  const float gap = glm::length(Offset());
  EXPECT_NEAR(Offset().y, 5, 0.3f);
  // The start of the movement is awaited before its end; without this step the next wait would
  // succeed at once, before the ram.
  ASSERT_TRUE(RunUntil([&] { return Moves(); }));
  ASSERT_TRUE(RunUntil([&] { return !Moves(); }));
  // He aims through the player and beyond: a gap of 6 would give a ram of 9.
  EXPECT_NEAR(glm::distance(from, enemy->Position()), 1.5f * gap, 0.1f);
  EXPECT_EQ(LostLife(), 5);
}

TEST_F(GhostsTest, BellGhostGivesUpHisRamAtABlowOrATalkAndTriesAgain) {
  enum class Ends { Blow, BlowFromNobody, Talk };
  for (const Ends end : {Ends::Blow, Ends::BlowFromNobody, Ends::Talk}) {
    SCOPED_TRACE(int(end));
    Meet("BellGhost", 5);
    ASSERT_TRUE(RunInto("ReadyAttack", 0.2f));
    if (end == Ends::Talk)
      Core::Dialog->StartConversation("DLG_0190");
    else
      enemy->Damage({.AttackingEntity = end == Ends::Blow ? &Player().Host() : nullptr, .DamageAmount = 1});
    // Just the blow with an attacker sets him moving, as a push. A blow from nobody and a talk
    // both leave him where he is.
    EXPECT_EQ(Moves(), end == Ends::Blow);
    RunSeconds(1.5f);
    // Runs in every round, though a conversation was started in the Talk round alone.
    Core::Dialog->EndDialog();
    EXPECT_EQ(LostLife(), 0);
    EXPECT_TRUE(RunInto("ReadyAttack", 0));
  }
}

TEST_F(GhostsTest, SleepingBellGhostFadesAndStaysWhereHeStarted) {
  Meet("BellGhost", 6);
  RunSeconds(2.5f);
  Mind<BellGhostBehaviour>().SetAsleep();
  RunSeconds(3);
  EXPECT_EQ(Alpha(), 0);
  // The player has not been moved from his place, so an offset of 6 is the ghost's starting point.
  EXPECT_NEAR(Offset().x, 6, 0.01f);
}

TEST_F(GhostsTest, BellGhostNeitherRamsNorFollowsWhoeverHasOutrunHimAndComesAgain) {
  Meet("BellGhost", 4);
  const glm::vec3 home = enemy->Position();
  ASSERT_TRUE(RunInto("ReadyAttack", 0.1f));
  ASSERT_TRUE(RunUntil([&] { return Moves(); }) && RunUntil([&] { return !Moves(); }));
  const float lost = LostLife();
  for (int time = 0; time < 2; ++time) {
    Player().Teleport(Here({-14, 0}));
    // Positions are compared exactly, so he has to end on the very point where he began and not
    // merely near it.
    ASSERT_TRUE(RunUntil([&] { return Alpha() == 0 && enemy->Position() == home; }, 20));
    EXPECT_EQ(LostLife(), lost);
    Player().Teleport(Here());
    ASSERT_TRUE(RunUntil([&] { return Alpha() == 1; }));
  }
  EXPECT_TRUE(RunInto("ReadyAttack", 0));
}

TEST_F(GhostsTest, BellGhostKilledOnHisWayHomeDiesThere) {
  Meet("BellGhost", 4);
  ASSERT_TRUE(RunUntil([&] { return Alpha() == 1; }));
  Player().Teleport(Here({-14, 0}));
  // Catches him while he is partly faded on the way back, so that the blow falls in the middle of
  // his return.
  ASSERT_TRUE(RunUntil([&] { return Alpha() < 0.54f; }, 20));
  const engine::Ref<Enemy> ghost = enemy;
  const glm::vec3 at = enemy->Position();
  enemy->Damage({.AttackingEntity = &Player().Host(), .DamageAmount = 1000});
  // Ends when he is gone or has moved, whichever comes first; if he moved on after the fatal blow,
  // the next check would fail. The test for an empty reference must come first, as the other half
  // reads through it.
  ASSERT_TRUE(RunUntil([&] { return !ghost || ghost->Position() != at; }));
  EXPECT_FALSE(ghost);
}

TEST_F(GhostsTest, VeiledGhostsShotHurtsByHerStrengthUnlessItIsStruck) {
  for (const bool strikes : {false, true}) {
    Meet("BellGhostVeiled", 7);
    ASSERT_TRUE(RunInto("Shoot", 0.64f));
    RunSeconds(0.5f);
    // Half a second later the shot is near enough for the sword; unanswered, it costs 5 life.
    if (strikes) Press(InputActions::Attack);
    RunSeconds(0.8f);
    EXPECT_EQ(LostLife(), strikes ? 0 : 5);
  }
}

TEST_F(GhostsTest, VeiledGhostFollowsAPlayerWhomSheHasDrivenOutOfSight) {
  Meet("BellGhostVeiled", 7);
  ASSERT_TRUE(RunInto("Shoot", 0.7f));
  // This widens the gap from about 7 to 12, and she must come after him before she can shoot
  // again.
  Player().Teleport(Here({-5, 0}));
  RunSeconds(2);
  EXPECT_TRUE(RunInto("Shoot", 0.1f));
}

TEST_F(GhostsTest, NoBlowPushesAVeiledGhostIntoAWall) {
  // The wall is 1 unit behind her as seen from the player, so the push of the blow drives her
  // towards it.
  engine::Object& wall = Spawn<engine::Collider>("level/ground", {9, 4}).Host();
  Meet("BellGhostVeiled", 8);
  enemy->Damage({.AttackingEntity = &Player().Host(), .DamageAmount = 1});
  RunSeconds(0.6f);
  EXPECT_LT(enemy->Position().x, wall.Position().x);
  wall.Destroy();
}

TEST_F(GhostsTest, NoVeiledGhostHoversInTheFloor) {
  // Several ghosts are tried, so that a hovering height that varies between them gets more than
  // one chance to be too low.
  for (int ghost = 0; ghost < 8; ++ghost) {
    Meet("BellGhostVeiled", 7);
    ASSERT_TRUE(RunInto("Shoot", 0.7f));
    Player().Teleport(Here({-5, 0}));
    RunSeconds(3);
    EXPECT_GE(enemy->Position().y, Here().y);
  }
}

// ---- husks

TEST_F(GhostsTest, ShearsDashFourteenUnitsUnderAJumpAndComeBackFromTheOtherSide) {
  Meet("RazoridIdurMelee", 7);
  ASSERT_TRUE(RunUntil([&] { return Moves(); }));
  ASSERT_TRUE(RunUntil([&] { return Offset().x < 4.5f; }));
  // The jump is held until the dash has ended, to keep the player above her while she passes
  // beneath.
  engine::Input::Press(InputActions::Jump);
  ASSERT_TRUE(RunUntil([&] { return !Moves(); }));
  engine::Input::Release(InputActions::Jump);
  // From 7 on the right to 7 on the left is the full dash of 14.
  EXPECT_NEAR(Offset().x, -7, 0.2f);
  EXPECT_EQ(LostLife(), 0);

  ASSERT_TRUE(RunUntil([&] { return Alpha() == 0; }, 2));
  RunSeconds(0.9f);
  EXPECT_EQ(Alpha(), 0);
  ASSERT_TRUE(RunUntil([&] { return LostLife() > 0; }));
  EXPECT_EQ(LostLife(), 5);
  // She now comes from the left and therefore faces right; the damage area must have kept a
  // positive scale on that side.
  EXPECT_EQ(enemy->Status.Orientation, EntityOrientation::Right);
  EXPECT_GT(enemy->DamageArea->Host().LocalScale().x, 0);
  // The total loss has to reach 10 and then 15, so she goes on dashing after her first hit.
  for (const int hits : {2, 3}) EXPECT_TRUE(RunUntil([&] { return LostLife() >= 5 * hits; }, 20)) << "hit " << hits;
}

TEST_F(GhostsTest, SpinnerLaysAChainWhileSheBacksAwayAndThenReturns) {
  Meet("RazoridIdurRanged", 8);
  auto& mind = Mind<RazoridIdurRangedBehaviour>();
  ASSERT_TRUE(RunUntil([&] { return mind.rangedMineInstances.size() == 3; }));
  EXPECT_FALSE(enemy->IsAttacking);
  // Each mine of the chain refers to the one laid before it, and the effect between them belongs
  // to the earlier links.
  EXPECT_EQ(mind.rangedMineInstances[2]->PriorMine, mind.rangedMineInstances[1]);
  EXPECT_TRUE(mind.rangedMineInstances[1]->EffectRenderer->Enabled());
  // She began at 8, so this distance shows that she moved back while she was laying.
  EXPECT_GT(Offset().x, 8.9f);
  EXPECT_TRUE(RunUntil([&] { return LostLife() > 0; }));

  // The wider range keeps her active until her retreat ends in a disappearance.
  enemy->ActivationRange = 30;
  ASSERT_TRUE(RunUntil([&] { return mind.IsDisappearing; }, 20));
  ASSERT_TRUE(RunUntil([&] { return mind.IsAwake; }, 1));
  EXPECT_NEAR(enemy->Position().x, Here().x + 8, 0.01f);
  EXPECT_TRUE(mind.rangedMineInstances.empty());
}

TEST_F(GhostsTest, SpinnerDiesOfAnyHitAndIsRevivedByAReset) {
  Meet("RazoridIdurRanged", 8);
  auto& resetter = *engine::Object::Create("resetter").Add<RazoridIdurResetter>();
  for (const DamageElement element : {DamageElement::Normal, DamageElement::Fire}) {
    ASSERT_TRUE(RunUntil([&] { return enemy->IsAttacking; }));
    enemy->Damage({.DamageElement = element, .DamageAmount = 1});
    RunSeconds(0.3f);
    // One point of damage is enough to kill her; the element decides which animation she dies
    // with.
    EXPECT_TRUE(Shows(element == DamageElement::Normal ? engine::AnimatorId("Cut") : "Death"));
    ASSERT_TRUE(RunUntil([&] { return !enemy->Host().Active(); }, 2));
    // Her object was switched off and not destroyed, so the same enemy can be brought back with
    // full life.
    resetter.ResetState();
    EXPECT_EQ(enemy->CurrentLife(), 200);
  }
}

TEST_F(GhostsTest, SpinnerSurvivesAnEmptySequenceAMissingMineAndACutVolley) {
  Meet("RazoridIdurRanged", 8);
  auto& mind = Mind<RazoridIdurRangedBehaviour>();
  // Empties the sequence and keeps a copy of its first segment, taken before the old list is gone.
  const ShootAndMove segment = std::exchange(mind.ShootingSequence, {}).front();
  RunSeconds(2);
  EXPECT_FALSE(enemy->IsAttacking);

  // The middle segment has no mine to shoot, so three segments must yield two mines and still
  // finish the attack.
  mind.ShootingSequence = {segment, {}, segment};
  enemy->ActivationRange = mind.MaxDistanceFromOrigin = 30;
  ASSERT_TRUE(RunUntil([&] { return enemy->IsAttacking; }));
  ASSERT_TRUE(RunUntil([&] { return !enemy->IsAttacking; }));
  EXPECT_EQ(mind.rangedMineInstances.size(), 2u);

  enemy->SetPosition(Here() + glm::vec3(7, 0, 0));
  // Five more shots overrun the three segments. The attack flag is then set by hand, and she has
  // to drop it by herself within two frames.
  for (int more = 0; more < 5; ++more) mind.Shoot();
  enemy->IsAttacking = true;
  RunFrames(2);
  EXPECT_FALSE(enemy->IsAttacking);
}

// ---- mines

TEST_F(GhostsTest, MineHurtsEvenWhoDashesButCanBeStruckDown) {
  for (const int answer : {InputActions::Dash, InputActions::Attack}) {
    Meet("StrawMan", 15);
    RangedMine& mine = Spawn<RangedMine>("Mines/West", {5, 1});
    mine.Host().SetTurn(-90);
    // A height range of 0.1 either way keeps the mine nearly level, so that it meets the player.
    mine.MaxRelativeHeight = 0.1f;
    mine.MinRelativeHeight = -0.1f;
    ASSERT_TRUE(RunUntil([&] { return mine.Position().x - Here().x < 2; }));
    Press(answer);
    EXPECT_TRUE(RunUntil([&] { return !mine.Host().Active(); }, 2));
    // The mine ends inactive in both rounds; GotDestroyed tells the one that was struck from the
    // one that hit.
    EXPECT_EQ(mine.GotDestroyed, answer == InputActions::Attack);
    EXPECT_EQ(LostLife() > 0, answer == InputActions::Dash);
  }
}

TEST_F(GhostsTest, ReusedMineFloatsWhereItIsLaid) {
  const auto lay = [&](float height) {
    return RangedMine::Lay(engine::Assets::Template("Mines/West"), Here() + glm::vec3(8, height, 0), 1);
  };
  // The first mine is laid at height 3, and more are laid at 40 until the same address comes back,
  // which proves reuse. The reused mine must then float around 40 and not around its old height.
  const RangedMine* mine = lay(3);
  RunSeconds(2);
  while (lay(40) != mine) continue;
  RunSeconds(2);
  EXPECT_NEAR(mine->Position().y - Here().y, 40, 1.5f);
}

TEST_F(GhostsTest, ShooterStopsTheGameOnlyWhenItsWholeVolleyIsDestroyed) {
  auto& shooter = Spawn<RangedMineShooter>("Mines/Shooter", {6, 2});
  shooter.StartShootingMines(shooter.Position());
  ASSERT_TRUE(RunUntil([&] { return shooter.mines.size() == 3; }, 2));
  // Reports whether the time scale drops below 1 within 0.2 seconds.
  const auto freezes = [] { return RunUntil([] { return engine::Time::scale < 1; }, 0.2f); };
  // Loops over a copy, because destroying a mine may change the shooter's own list. The check
  // comes before each blow, so it covers the time after the first and the second mine, and the
  // third is left for the check below.
  for (const auto& mine : std::vector(shooter.mines)) {
    EXPECT_FALSE(freezes());
    mine->Damage({.DamageAmount = 1});
  }
  EXPECT_TRUE(freezes());
  RunSeconds(1);

  // With no mines in the volley, none are left either, but that must not count as a volley
  // destroyed.
  shooter.MinesData.clear();
  shooter.StartShootingMines(shooter.Position());
  RunSeconds(0.2f);
  EXPECT_FALSE(freezes());
  shooter.Host().Destroy();
}

// ---- the knight

TEST_F(GhostsTest, KnightStalksOnlyWhoStaysThenLungesOnceAndGoesBack) {
  Meet("GhostKnight", 8);
  RunSeconds(1.8f);
  // Stepping away for two frames restarts his patience: 1.8 seconds before and 1.8 after add up to
  // 3.6, yet he is still unseen.
  Player().Teleport(Here() - glm::vec3(2, 0, 0));
  RunFrames(2);
  Player().Teleport(Here());
  RunSeconds(1.8f);
  EXPECT_EQ(Alpha(), 0);
  EXPECT_FALSE(CanBeHit());

  ASSERT_TRUE(RunInto("AttackClue", 0));
  // He may appear on either side, hence the absolute value.
  EXPECT_NEAR(std::abs(Offset().x), 5, 0.01f);
  EXPECT_NEAR(Offset().y, -1, 0.1f);
  ASSERT_TRUE(RunUntil([&] { return Alpha() == 0; }));
  EXPECT_EQ(LostLife(), 5);
  EXPECT_NEAR(enemy->Position().x, Here().x + 8, 0.01f);
}

TEST_F(GhostsTest, ParriedKnightStaysForOneStrokeAndThenGoesBack) {
  for (const bool struck : {true, false}) {
    Meet("GhostKnight", 8);
    ASSERT_TRUE(RunInto("AttackClue", 0));
    // Which side he appears on is known only now, and a parry has to face him.
    Player().SetOrientation(Offset().x > 0 ? EntityOrientation::Right : EntityOrientation::Left);
    ASSERT_TRUE(RunUntil([&] { return std::abs(Offset().x) < 4; }));
    Press(InputActions::Parry);
    ASSERT_TRUE(RunInto("ParryReaction", 0));
    EXPECT_FALSE(Moves());
    ASSERT_TRUE(RunInto("ParryReaction", 0.8f));
    if (struck) {
      Press(InputActions::Attack);
      ASSERT_TRUE(RunUntil([&] { return enemy->CurrentLife() < 200; }, 0.5f)) << Offset().x;
      // Once he has been struck he can no longer be hit, which limits the player to a single
      // stroke.
      EXPECT_FALSE(CanBeHit());
    }
    EXPECT_TRUE(RunUntil([&] { return !Mind<GhostKnightBehaviour>().GotRamp; }, 3));
    EXPECT_EQ(LostLife(), 0);
    RunSeconds(0.3f);
    // Struck or spared, he returns to the place where he was met.
    EXPECT_NEAR(enemy->Position().x, Here().x + 8, 0.01f);
  }
}

}  // namespace
