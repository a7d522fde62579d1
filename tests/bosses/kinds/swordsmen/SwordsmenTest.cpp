// Deduzo and Vododo in their own rooms. That each can be fought to the end is tried in tests/trials/bosses.
#include <set>

#include "audio/FMODAudioManager.h"
#include "bosses/framework/BossFightManager.h"
#include "bosses/kinds/deduzo/Deduzo.h"
#include "bosses/kinds/vododo/Vododo.h"
#include "bosses/kinds/vododo/VododoBehaviour.h"
#include "bosses/kinds/vododo/VododoBossFightPoints.h"
#include "bosses/kinds/vododo/VododoSwordBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "projectiles/SplineFollowingProjectile.h"
#include "trials/Trial.h"

namespace SwordsmenTests {
using enum SwordBossAttack;
using Attacks = std::set<SwordBossAttack>;

// Shared by both bosses, whose behaviours offer the same calls. It is Referable because the test
// itself is the listener given to OnAttackStarts.
template <class Behaviour>
class SwordsmanTest : public LevelTrial, public engine::Referable {
 protected:
  // Makes a logged error fail the test even if its own checks pass. The members are still alive
  // while a destructor's body runs.
  ~SwordsmanTest() override { EXPECT_EQ(errors.lines, std::vector<std::string>()); }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }

  // Walks in, and stops the boss's tree. Places count from the west gate.
  void Meet(const std::string& level, glm::vec2 gate) {
    // Clears the flag of an earlier victory, for example D01Z01S04_BOSSDEAD, before the room is
    // made.
    Core::Events->SetFlag(level + "_BOSSDEAD", false);
    Enter("D17Z01S01");  // so that the room is made anew
    Enter(level);
    // Wounds are still counted, but a test can go on after many of them.
    fighter.unkillable = true;
    fighter.origin = gate;
    fighter.RunFrames(5);
    brain = engine::Scene::FindAny<Behaviour>();
    boss = brain->Entity;
    brain->OnAttackStarts.Add(this, [this](std::string_view name) { seen.emplace_back(name); });
    EXPECT_FALSE(Tree().Running()) << "while the player is in the porch";
    Player().Teleport({gate.x - 1, gate.y});
    fighter.Do("walk 4.6");
    fighter.RunFrames(2);
    EXPECT_TRUE(Tree().Running());
    // The tree has to stop before it picks an attack: several tests expect that nothing has been
    // seen yet, and launch their own.
    brain->StopBehaviour();
    AwaitRest();
  }

  // The word template is needed because the type of brain depends on Behaviour.
  engine::BehaviourTree& Tree() const { return *brain->template Get<engine::BehaviourTree>(); }
  // A distance without a side, so it also holds when the boss has passed the player.
  float Ahead() const { return std::abs(boss->Position().x - Player().Position().x); }
  float Height() const { return boss->Position().y - fighter.origin.y; }
  bool Shows(const char* state) const { return boss->Animator->IsName(engine::AnimatorId(state)); }
  bool CanBeHit() const { return boss->DamageArea->DamageAreaCollider()->Enabled(); }
  // Sets the life directly as a share of the base value, without a blow: 0.7 of a base of 1000 is
  // 700.
  void SetLife(float share) { boss->SetCurrentLife(share * boss->Stats.Life.Base); }
  void Await(const std::function<bool()>& holds) { ASSERT_TRUE(fighter.RunUntil(holds, 60)); }
  void AwaitRest() {
    Await([&] { return brain->CanExecuteNewAction(); });
  }
  // With true the boss may first teleport to a place of his own. Tests that have set both places
  // pass false to LaunchAction instead.
  void Play(SwordBossAttack attack) {
    brain->LaunchAction(attack, true);
    AwaitRest();
  }
  void Press(int action, int frames) {
    engine::Input::Press(action);
    fighter.RunFrames(frames);
    engine::Input::Release(action);
  }
  // Counts how often the dash finishes within one attack. Play returns once the boss can act
  // again, so the runs of a multiple attack are complete by then.
  int CountRuns(BossDashAttack& dash, SwordBossAttack attack) {
    engine::Referable listener;
    int runs = 0;
    dash.OnDashFinishedEvent.Add(&listener, [&runs] { ++runs; });
    Play(attack);
    return runs;
  }
  // Sixty draws make a gap unlikely: with three equally likely attacks, one would be missed less
  // than once in a billion times. Drawing launches nothing, so the last attack stays the same
  // throughout.
  Attacks Draws() const {
    Attacks drawn;
    for (int draw = 0; draw < 60; ++draw) drawn.insert(brain->GetNewAttack());
    return drawn;
  }

  // With the real buttons, and without a wound.
  void ExpectDashIsGuardedOrJumped(float notice) {
    for (const int answer : {InputActions::Parry, InputActions::Jump}) {
      SCOPED_TRACE(answer);
      const float middle = fighter.origin.x + 9;
      Player().Teleport({middle, fighter.origin.y});
      // He starts 7 units east of the player. Stopped by a guard he stays east of the middle; if
      // the player jumps, he runs through and ends west of it. The last check tells the two apart
      // by this.
      boss->SetPosition({middle + 7, fighter.origin.y, 0});
      brain->LaunchAction(DASH, false);
      Await([&] { return Ahead() < notice; });
      Press(answer, 20);
      if (answer == InputActions::Parry) {  // the answer to a guard needs no run-up
        const float life = boss->CurrentLife();
        // The blow has to wait until the guard gives control back, or the press would be lost.
        Await(&Fighter::HasControl);
        Press(InputActions::Attack, 5);
        fighter.RunFrames(20);
        EXPECT_LT(boss->CurrentLife(), life);
      }
      AwaitRest();
      EXPECT_EQ(fighter.wounds, 0);
      EXPECT_EQ(boss->Position().x > middle, answer == InputActions::Parry) << "only a guard stops him";
    }
  }

  Fighter fighter;
  LoggedErrors errors;
  engine::Ref<Behaviour> brain;
  engine::Ref<Enemy> boss;
  std::vector<std::string> seen;
};

// ---- Deduzo

struct DeduzoTest : SwordsmanTest<DeduzoBehaviour> {
  // The gate becomes the origin, so origin.x + 19 is -497 in the room.
  void SetUp() override { Meet("D01Z01S04", {-516, 36}); }
};

TEST_F(DeduzoTest, ADrawThatHeHasNoAttackForStartsNothingButCounts) {
  EXPECT_EQ(Draws(), (Attacks{TELEPORT, PATH_THROW, SWORD_TOSS}));
  const std::pair<SwordBossAttack, Attacks> rows[] = {{PATH_THROW, {DASH, SWORD_TOSS}},
                                                      {SWORD_TOSS, {DASH, TELEPORT, PATH_THROW}},
                                                      {SWORD_RECOVERY, {DASH, PATH_THROW}}};
  for (const auto& [last, next] : rows) {
    brain->LaunchAction(last, true);
    // Read without running a frame: the launch must leave him free at once. It still counts as the
    // last attack, which is why the draws below differ from row to row.
    EXPECT_TRUE(brain->CanExecuteNewAction());
    EXPECT_EQ(Draws(), next);
  }
  EXPECT_TRUE(seen.empty());
}

TEST_F(DeduzoTest, HisDashIsGuardedOrJumped) { ExpectDashIsGuardedOrJumped(6); }

TEST_F(DeduzoTest, HeTurnsToThePlayerForEachOfManyDashes) {
  Player().Teleport({fighter.origin.x + 9, fighter.origin.y});
  // Keeps a hit from throwing the player about, so that his place changes the least while the
  // facing is compared.
  Player().Status.Invulnerable = true;
  brain->SetDeduzoState(SwordBossState::NO_SWORD);
  brain->LaunchAction(MULTIDASH, true);
  int dashes = 0;
  bool launched = false;
  for (int frame = 1; !brain->CanExecuteNewAction() && frame < 1000; ++frame) {
    fighter.RunFrames(1);
    // Lets through just the first frame of a launch: exchange returns the previous state and
    // stores the new one. For no, yes, yes, no, yes the second and fifth frames are counted.
    if (std::exchange(launched, boss->Animator->IsName("Launch")) || !launched) continue;
    ++dashes;
    const bool right = boss->Status.Orientation == EntityOrientation::Right;
    EXPECT_EQ(right, Player().Position().x > boss->Position().x) << "dash " << dashes;
  }
  EXPECT_GE(dashes, 2);
}

TEST_F(DeduzoTest, HisPlungeHitsWhoStaysAndMissesWhoRuns) {
  brain->LaunchAction(TELEPORT, true);
  // The player sets off when the boss is already overhead, and 20 frames later, so the plunge is
  // aimed before he leaves.
  Await([&] { return Height() > 3; });
  fighter.RunFrames(20);
  fighter.Do("walk 8");
  AwaitRest();
  EXPECT_EQ(fighter.wounds, 0);
  Play(TELEPORT);
  // The same attack on a player who stays gives the one wound, so the escape above was due to the
  // walk.
  EXPECT_EQ(fighter.wounds, 1);
}

TEST_F(DeduzoTest, HeIsNeverStuckInAGate) {
  fighter.Do("walk 0.75");
  for (const SwordBossAttack attack : {TELEPORT, DASH, MULTI_TELEPORT, MULTIDASH}) {
    // So close to the gate, an attack aimed at the player or past him would end in the wall. A
    // height of 0 afterwards shows that he stands on the floor.
    Player().Teleport({fighter.origin.x + 0.7f, fighter.origin.y});
    Play(attack);
    EXPECT_NEAR(Height(), 0, 0.01f);
  }
  Player().Teleport({fighter.origin.x + 19, fighter.origin.y});
  Play(DASH);
  EXPECT_GT(boss->Position().x, fighter.origin.x + 17);
  // A plain move must still bring him to the exact place after the dash at the far end.
  brain->Reposition({fighter.origin.x + 5, fighter.origin.y, 0});
  AwaitRest();
  EXPECT_NEAR(boss->Position().x, fighter.origin.x + 5, 0.01f);
}

// The dash throws him at the wall, and he falls back to where Deduzo stops.
TEST_F(DeduzoTest, HeStepsAsideFromWhoLiesBelowHim) {
  Player().Teleport({fighter.origin.x + 2, fighter.origin.y});
  boss->SetPosition({fighter.origin.x + 8, fighter.origin.y, 0});
  Play(DASH);
  EXPECT_EQ(fighter.wounds, 1);
  // Puts the player almost under the boss, 0.2 away. Within 45 frames he must be more than 1 away,
  // yet not pushed into the gate, which the last check covers.
  Player().Teleport({boss->Position().x - 0.2f, fighter.origin.y});
  fighter.RunFrames(45);
  EXPECT_GT(Ahead(), 1);
  EXPECT_GT(boss->Position().x, fighter.origin.x + 1);
}

TEST_F(DeduzoTest, AtHalfLifeHeBreaksHisBladeAndAttacksInThrees) {
  // Kept from before the blow, to be compared once the broken blade is drawn.
  const engine::Figure* whole = boss->SpriteRenderer->figure;
  boss->Damage(boss->CurrentLife() / 2);
  EXPECT_EQ(engine::Scene::FindAny<BossFightAudio>()->GetBossTrackParam("Phase").Value(), 1);
  // The tree runs again here because his own choice is tested, not a launch by hand.
  brain->StartBehaviour();
  Await([&] { return !seen.empty(); });
  EXPECT_TRUE(seen.front().starts_with("MULTI"));
  EXPECT_NE(boss->SpriteRenderer->figure.Get(), whole);
  brain->StopBehaviour();
  AwaitRest();
  EXPECT_EQ(CountRuns(*brain->multiDashAttack, MULTIDASH), 3);
  EXPECT_EQ(CountRuns(*brain->plungeAttack, MULTI_TELEPORT), 3);
}

// ---- Vododo

struct VododoTest : SwordsmanTest<VododoBehaviour> {
  void SetUp() override { Meet("D03Z01S07", {-136, -12}); }
  // Looked up at each call, so it stays right after SetUp has made the room a second time.
  static VododoBossFightPoints& Points() { return *engine::Scene::FindAny<VododoBossFightPoints>(); }
  bool ShowsSword() const { return brain->sword->Host().Active() && brain->sword->SpriteRenderer->colour.a == 1; }
};

TEST_F(VododoTest, EachAttackDecidesWhatMayFollowAndWhereHisSwordIs) {
  EXPECT_EQ(Draws(), (Attacks{TELEPORT, PATH_THROW}));
  const std::pair<SwordBossAttack, Attacks> rows[] = {
      {TELEPORT, {DASH, PATH_THROW}}, {PATH_THROW, {DASH}},          {SWORD_TOSS, {MULTI_TELEPORT, MULTIDASH}},
      {MULTI_TELEPORT, {MULTIDASH}},  {MULTIDASH, {MULTI_TELEPORT}}, {SWORD_RECOVERY, {DASH, PATH_THROW}},
      {DASH, {TELEPORT, PATH_THROW}}};
  // The rows run on one boss, so each starts from the state that the previous one left, and their
  // order matters.
  for (const auto& [last, next] : rows) {
    SCOPED_TRACE(engine::NameOf(last));
    Play(last);
    EXPECT_EQ(Draws(), next);
    EXPECT_TRUE(CanBeHit() && ShowsSword());
    EXPECT_EQ(boss->SpriteRenderer->flipY, last == PATH_THROW);
    // Compares two truths: the sword is at the wall point exactly when his state is NO_SWORD, in
    // both directions.
    EXPECT_EQ(brain->sword->Position() == Points().GetSwordWallPoint().Position(),
              brain->GetVododoState() == VODODO_STATE::NO_SWORD);
    if (last != DASH) continue;
    EXPECT_NEAR(brain->sword->Host().Turn(), -45, 1) << "upright, whichever way he faces";
  }
}

TEST_F(VododoTest, HisDashIsGuardedOrJumped) { ExpectDashIsGuardedOrJumped(6.9f); }

TEST_F(VododoTest, HeGuardsHisFrontWhileHePreparesHisDash) {
  fighter.Do("walk 7.4");
  const float life = boss->CurrentLife();
  brain->LaunchAction(DASH, false);
  Press(InputActions::Attack, 30);
  EXPECT_EQ(boss->CurrentLife(), life);
  AwaitRest();
  fighter.RunFrames(60);
  // The counter-check: a stroke at close range does wound him once he is no longer preparing, so
  // the unchanged life above came from his guard.
  boss->SetPosition(Player().Position() + glm::vec3(1.5f, 0, 0));
  fighter.Do("strike 18 1");
  EXPECT_LT(boss->CurrentLife(), life);
}

TEST_F(VododoTest, HeCannotBeHitUntilHisTeleportInIsOver) {
  brain->LaunchAction(DASH, true);
  // Gives the animator time to enter TeleportOut; otherwise the loop below could end before it
  // began.
  fighter.RunFrames(2);
  while (Shows("TeleportOut") || Shows("TeleportIn")) {
    ASSERT_FALSE(CanBeHit());
    fighter.RunFrames(1);
  }
  EXPECT_TRUE(CanBeHit());
  EXPECT_TRUE(seen.empty()) << "the dash waits for the end of the reposition";
}

TEST_F(VododoTest, HisTossPassesOverWhoCrouches) {
  engine::Input::SetAxis(InputActions::Move_Vertical, -1);
  Play(SWORD_TOSS);
  EXPECT_EQ(fighter.wounds, 0);
  fighter.Wait();
  // The toss that passed over a crouching player must hit him now, or the first check would prove
  // nothing.
  Play(SWORD_TOSS);
  EXPECT_GT(fighter.wounds, 0);
}

TEST_F(VododoTest, HisFireDashAndHisThrownSwordAreJumpedOver) {
  const auto jumpWhen = [&](const std::function<bool()>& comes) {
    Await(comes);
    Press(InputActions::Jump, 25);
    fighter.RunFrames(20);
    EXPECT_EQ(fighter.wounds, 0) << seen.back();
  };
  const glm::vec2 middle = fighter.origin + glm::vec2(7, 0);  // beside him
  Player().Teleport(middle);
  brain->LaunchAction(PATH_THROW, true);
  jumpWhen([&] {
    // There is no projectile until the sword has been thrown, hence the check for null.
    const auto* flying = brain->splineThrowAttack->GetCurrentProjectile();
    // Waits until the sword is less than 1.5 above the floor and within 6.5 to either side: with
    // the middle at -129, -12 that is y below -10.5 and x between -135.5 and -122.5.
    return flying && flying->Position().y < middle.y + 1.5f && std::abs(flying->Position().x - middle.x) < 6.5f;
  });
  AwaitRest();

  Play(TELEPORT);  // which brings him down
  fighter.RunFrames(120);
  // The teleport's plunge may have hit him, and jumpWhen expects no wounds at all.
  fighter.wounds = 0;
  Player().Teleport(middle);
  boss->SetPosition({middle.x + 5.5f, middle.y, 0});
  brain->LaunchAction(MULTIDASH, false);
  jumpWhen([&] { return Shows("Dash"); });
}

TEST_F(VododoTest, PlungesAndRowsGrowAsHisLifeFalls) {
  struct Row {
    float life;
    int plunges, areas;
  };
  for (const Row row : {Row{1, 1, 5}, {0.7f, 2, 6}, {0.5f, 2, 8}, {0.2f, 3, 9}}) {
    SCOPED_TRACE(row.life);
    SetLife(row.life);
    EXPECT_EQ(CountRuns(*brain->multiPlungeAttack, MULTI_TELEPORT), row.plunges);
    // The landing areas appear below half life, not at it: the row with 0.5 still expects none.
    EXPECT_EQ(brain->landingAreaSummon->instantiations.empty(), row.life >= 0.5f);
    Play(SWORD_TOSS);
    Play(SWORD_RECOVERY);
    EXPECT_EQ(brain->areaSummonAttack->totalAreas, row.areas);
  }
}

TEST_F(VododoTest, ANewGamePlusHasRecordsOfItsOwn) {
  EXPECT_EQ(CountRuns(*brain->multiDashAttack, MULTIDASH), 2);
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS);
  // Enters the room again under the new mode. The mode is put back before the dashes are counted,
  // so the 3 instead of 2 comes from records chosen when the room was made.
  SetUp();
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
  EXPECT_EQ(CountRuns(*brain->multiDashAttack, MULTIDASH), 3);
}

TEST_F(VododoTest, TheSoundOfHisSwordSpinsUntilItIsToldToEnd) {
  engine::EventInstance spin = Core::Audio->CreateCatalogEvent(VododoAudio::SpinSwordEventKey);
  spin.start();
  // A released FMOD event plays on until it stops and is then destroyed. So the parameter can
  // still be set after 180 frames, and the handle turns false once the sound has ended.
  spin.release();
  fighter.RunFrames(180);
  EXPECT_TRUE(spin.SetParameter(VododoAudio::endParamKey, 1));
  fighter.RunFrames(120);
  EXPECT_FALSE(spin);
}

TEST_F(VododoTest, HisSwordSpinsToWhereItIsSentAndComesBack) {
  VododoSwordBehaviour& sword = *brain->sword;
  const float pace = sword.smoothTranslationFactor;
  // The point is about 4.5 units from the hand, so neither of the two waits below can be met
  // before the sword has travelled.
  const glm::vec2 hand = sword.Position(), point = hand + glm::vec2(4, 2);
  sword.GoToPoint(point);
  Await([&] { return glm::distance(glm::vec2(sword.Position()), point) < 0.3f; });
  Await([&] { return glm::distance(glm::vec2(sword.Position()), hand) < 1; });
  EXPECT_EQ(sword.smoothTranslationFactor, pace);
}

TEST_F(VododoTest, HeFightsOnWithoutPointsOrRecords) {
  Points().ceilingHangPoints.clear();
  Points().startDashPoint.clear();
  Points().spiralPoint.clear();
  Points().teleportPlungePoints.clear();
  SetLife(0.2f);
  for (const SwordBossAttack attack : {PATH_THROW, DASH, SWORD_TOSS, MULTI_TELEPORT}) Play(attack);
  // With no records left the multiple dash falls back to a single run.
  brain->attacksConfiguration.clear();
  EXPECT_EQ(CountRuns(*brain->multiDashAttack, MULTIDASH), 1);
  // Four attacks from the loop and the dash: none was skipped for want of a point.
  EXPECT_EQ(seen.size(), 5u);
}

TEST_F(VododoTest, KilledInAThrowHeFallsMeltsAndLoosesTheChain) {
  const engine::Ref<engine::Object> chain = engine::Scene::FindNamed("links");
  brain->LaunchAction(PATH_THROW, true);
  // The sword's object is off once it has left his hand, so the kill falls within the throw, while
  // he is still up.
  Await([&] { return !brain->sword->Host().Active(); });
  boss->Kill();
  Await([&] { return Height() < 0.01f; });
  // The Ref to the boss turns false when he is gone; the chain was found before the kill and must
  // be switched off by then.
  Await([&] { return !boss && !chain->Active(); });
  EXPECT_EQ(fighter.wounds, 0);
  EXPECT_TRUE(Core::Events->GetFlag("BELL_PUZZLE2_ACTIVATED"));
}

}  // namespace SwordsmenTests
