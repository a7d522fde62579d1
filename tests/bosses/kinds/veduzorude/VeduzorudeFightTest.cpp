/*
 * Tests the rules that do not hang on a single attack: which stand starts which fight, the shield
 * with its fragments and recharge, flinching and dodging, the choice of the next attack, the
 * change of weapon and arena, and how a fight ends or is left. Many tests begin a fight and then
 * write straight into her state, such as life, counters, last attack or weapon, before they ask
 * for her choice or wait for the state that should follow. Launched attacks are read from the list
 * launched, which is cleared where only the later ones matter.
 */
#include "GameTest.h"
#include "bosses/kinds/veduzorude/VeduzorudEhield.h"
#include "bosses/kinds/veduzorude/VeduzorudeArena.h"
#include "bosses/kinds/veduzorude/VeduzorudeTest.h"
#include "bosses/kinds/veduzorude/actions/Toolkit.h"
#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"
#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Particles.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/Healing.h"
#include "world/mechanisms/Gate.h"

namespace VeduzorudeFightTests {
using enum VEDUZORUDE_ATTACKS;
using Attacks = VeduzorudeBehaviour::Attacks;
using Arm = VEDUZORUDE_WEAPON;
using Shard = VeduzorudeShieldFragment::AMA_SHIELD_FRAGMENT_STATES;

// The using-declaration gives the inherited function public access, so that a fixture not derived
// from Mourning can call it. It is called without an object, and none is ever made.
struct Mourning : GameTest {
  using GameTest::ComesBackAtAKey;
};

class VeduzorudeFightTest : public VeduzorudeTest {
 protected:
  // A whole shield has 12 fragments, so a count of 12 means that all are in the given state.
  long Fragments(Shard state) const {
    return std::ranges::count_if(boss->shield->shieldFragments,
                                 [&](const auto& one) { return one->currentState == state; });
  }
  bool WayToBellIsOpen() const {
    return Spawner::Instance->Host().Child("bell gate")->Get<Gate>()->IsOpenOrActivated();
  }

  // A broken shield and a counter at 0 make the recharge her next automatic choice. A failed
  // ASSERT in here leaves only this helper, so callers have to wrap the call in
  // ASSERT_NO_FATAL_FAILURE to stop as well.
  void BeginRecharge() {
    boss->ForceBreakShield();
    mind->actionsBeforeShieldRecharge = 0;
    mind->LaunchAutomaticAction();
    ASSERT_TRUE(fighter.RunUntil([&] { return mind->IsIn(mind->stRecharge); }));
  }
};

TEST_F(VeduzorudeFightTest, EachStandChoosesItsFight) {
  const struct {
    int x;
    Fight fight;
    Arm weapon;
    VEDUZORUDE_COLOR colour;
    std::string sky;
  } stands[] = {{17, Fight::AXE, Arm::AXE, VEDUZORUDE_COLOR::RED, "day"},
                {20, Fight::FALCATA, Arm::SWORD, VEDUZORUDE_COLOR::WHITE, "dawn"},
                {32, Fight::DEDARI, Arm::SWORD, VEDUZORUDE_COLOR::DEDARI, "night"},
                {23, Fight::LANCE, Arm::LANCE, VEDUZORUDE_COLOR::SKYBLUE, "dawn"},
                {26, Fight::BOW, Arm::BOW, VEDUZORUDE_COLOR::BLUE, "day"}};
  Enter(kArena, kArmoury);
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS);  // before, four of them are empty
  for (const auto& stand : stands) {
    SCOPED_TRACE(stand.x);
    Enter(kArmoury, kArena);
    fighter.origin = {-500, 84};
    fighter.Do("walk " + std::to_string(stand.x));
    fighter.Do("use");
    // Exactly one flag may be set. It is found by the number of the fight, so kFlags has to keep
    // the order of the Fight enum.
    for (const char* flag : kFlags) EXPECT_EQ(Core::Events->GetFlag(flag), flag == kFlags[int(stand.fight)]) << flag;
    Enter(kArena, kArmoury);
    boss = Spawner::Instance->veduzorude;
    EXPECT_EQ(boss->Behaviour->currentWeapon, stand.weapon);
    EXPECT_EQ(boss->AnimatorInyector->currentColor, stand.colour);
    EXPECT_EQ(boss->IsDedari, stand.fight == Fight::DEDARI);
    // Not every fight has such an arena; where there is one, the decoration of the chosen sky is
    // on and the others are off.
    if (const auto& arena = Spawner::Instance->arena)
      for (const auto& sky : arena->decoParentsInOrder) EXPECT_EQ(sky->Active(), sky->name == stand.sky) << sky->name;
    fighter.RunFrames(2);
    boss->Behaviour->groundAttacks->SpikeWave(Spawner::Instance->Position(), 1, 10, false, 0);
    fighter.RunFrames(2);
    // The rocks follow the sky as well: at the stand at 20 their sprite has to be
    // "bosses/veduzorude/rocks/dawn-top".
    for (const auto* rock : engine::Scene::FindAll<BossSpawnedGeoAttack>())
      EXPECT_EQ(rock->topSpriteRenderer->sprite->path, "bosses/veduzorude/rocks/" + stand.sky + "-top");
  }
}

TEST_F(VeduzorudeFightTest, LosesShieldThenLifeAndOnlyTheLastFightOpensTheWay) {
  Core::Events->SetFlag("D07Z01S02_BOSSDEAD", false);
  for (const auto& [fight, flag] : {std::pair(Fight::FALCATA, "SANTOS_VEDUZORUDE_FACCATA_DEFEATED"),
                                    std::pair(Fight::DEDARI, "SANTOS_DEDARI_DEFEATED")}) {
    SCOPED_TRACE(flag);
    Begin(fight);
    EXPECT_FALSE(WayToBellIsOpen());
    ASSERT_TRUE(FightUntil([&] { return mind->IsShieldBroken(); }));
    // Breaking the shield costs her no life; only the blows after it do.
    EXPECT_EQ(boss->GetHpPercentage(), 1);
    EXPECT_EQ(Fragments(Shard::BROKEN), 12);
    ASSERT_TRUE(FightUntil([&] { return boss->GetHpPercentage() < 0.98f; }));
    SetLife(0.01f);
    ASSERT_TRUE(FightUntil([&] { return boss->Status.Dead; }));

    boss->Parry();  // too late to stop her death
    // He cannot be hurt while she dies, and both this and his damage area have to be given back
    // when peace is reached.
    EXPECT_TRUE(Player().Status.Invulnerable);
    ASSERT_TRUE(fighter.RunUntil([] { return Reached("peace"); }, 30));
    EXPECT_FALSE(boss);
    EXPECT_TRUE(!Player().Status.Invulnerable && Player().DamageArea->Enabled());
    // Her defeat is recorded and the choice of the fight is withdrawn, so that coming back does
    // not start it again.
    EXPECT_TRUE(Core::Events->GetFlag(flag) && !Core::Events->GetFlag(kFlags[int(fight)]));
    EXPECT_EQ(WayToBellIsOpen(), fight == Fight::DEDARI);
  }
  // With no fight chosen, the arena is at peace from the start and the way stays open.
  Enter(kArena, kArmoury);
  EXPECT_TRUE(Reached("peace") && WayToBellIsOpen());
}

TEST_F(VeduzorudeFightTest, LeavingInHerIntroAfterHisDeathOrInHersGivesThePlayerBack) {
  Choose(Fight::AXE);
  Enter(kArena, kArmoury);
  Player().Teleport(Spawner::Instance->Position());
  // The moment when the intro has taken his control is the one at which the level is left; the
  // next Begin works only if he gets it back.
  ASSERT_TRUE(fighter.RunUntil([] { return !Fighter::HasControl(); }));
  Begin(Fight::AXE);
  // The fighter otherwise keeps him from dying, which would make the kill below useless.
  fighter.unkillable = false;
  Player().Kill();
  fighter.RunFrames(300);  // she goes on over his body
  ASSERT_TRUE(Mourning::ComesBackAtAKey());
  Begin(Fight::AXE);
  boss->Kill();
  // Left without waiting for her end, so the way out itself has to undo his invulnerability.
  Enter(kArmoury);
  EXPECT_TRUE(!Player().Status.Invulnerable && Player().DamageArea->Enabled());
}

TEST_F(VeduzorudeFightTest, InBossRushSheTakesHimInAndGivesNothing) {
  Choose(Fight::DEDARI);
  Core::Events->SetFlag("D07Z01S02_BOSSDEAD", false);
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::BOSS_RUSH);
  Enter(kArena);
  EXPECT_TRUE(fighter.RunUntil([] { return Reached("fight"); }));
  EXPECT_NEAR(Player().Position().x, Spawner::Instance->GetZerizazuSpawnPoint().x, 1);
  Spawner::Instance->veduzorude->Kill();
  EXPECT_TRUE(fighter.RunUntil([] { return Reached("on to the hub"); }));
  EXPECT_FALSE(Core::Events->GetFlag("D07Z01S02_BOSSDEAD"));
  // The mode belongs to the core and outlives this test, so it is put back for those that follow.
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
}

TEST_F(VeduzorudeFightTest, ShieldShedsOneFragmentForEachEighthOfItsPoints) {
  Begin(Fight::BOW);
  boss->shieldCurrentHP = boss->shieldMaxHP = 100;
  // An eighth of 100 is 12.5. After the first blow 10 points are gone and no fragment, after the
  // second 20 and one; 50 and 60 both give four, since the fifth falls only at 62.5. The tenth
  // blow empties the shield, and then all 12 break and not just eight.
  for (const int broken : {0, 1, 2, 3, 4, 4, 5, 6, 7, 12}) {
    Strike(10);
    EXPECT_EQ(Fragments(Shard::BROKEN), broken);
  }
  EXPECT_FALSE(boss->IsGuarding);
}

TEST_F(VeduzorudeFightTest, AComboFollowsTheBreakAndARechargeTheCountedAttacks) {
  Begin(Fight::LANCE);
  launched.clear();
  boss->ForceBreakShield();
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->IsIn(mind->stRecharge); }, 120));
  EXPECT_EQ(launched.front(), LANCE_COMBO_FreezeTimeNHorizontalDashes);
  // With a limit of 3 that makes four launches: the combo is the first of the counted attacks, and
  // the recharge comes on top.
  EXPECT_EQ(int(launched.size()), mind->currentFightParameters.maxActionsBeforeShieldRecharge + 1);

  // Damage equal to the limit does not interrupt her; it has to be exceeded.
  Strike(float(mind->currentFightParameters.maxDamageBeforeInterruptingRecharge));  // just not enough
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->IsIn(mind->stFloating); }));
  EXPECT_EQ(boss->shieldCurrentHP, boss->shieldMaxHP);
  EXPECT_EQ(Fragments(Shard::SHIELD), 12);
  EXPECT_TRUE(boss->IsGuarding && mind->Animator().wpnSpr->Enabled());
}

TEST_F(VeduzorudeFightTest, AnInterruptedRechargeLeavesHerWithoutAGuard) {
  for (const bool inAnticipation : {false, true}) {
    SCOPED_TRACE(inAnticipation);
    Begin(Fight::BOW);
    ASSERT_NO_FATAL_FAILURE(BeginRecharge());
    if (inAnticipation) {
      // In this round the blows come only once she guards again, so the interruption has to take
      // the new guard away.
      ASSERT_TRUE(fighter.RunUntil([&] { return boss->IsGuarding; }));
      mind->damageWhileRecharging = -1;
    } else {
      mind->damageWhileRecharging = 15;
    }
    ASSERT_TRUE(FightUntil([&] { return mind->IsIn(mind->stHurt); }, 4));
    EXPECT_FALSE(boss->IsGuarding);
    ASSERT_TRUE(fighter.RunUntil([&] { return mind->IsIn(mind->stAction); }, 3)) << "she attacks at once";
    EXPECT_LT(int(launched.back()), 100) << "no combo";
    // The count starts afresh and the attack she has just begun is already taken off: with a limit
    // of 3 it stands at 2.
    EXPECT_EQ(mind->actionsBeforeShieldRecharge, mind->currentFightParameters.maxActionsBeforeShieldRecharge - 1);
  }
}

TEST_F(VeduzorudeFightTest, ChangesWeaponBeforeADueRechargeAndGoesOnWithIt) {
  Begin(Fight::DEDARI);
  const auto& second = mind->dedariFightParameters.at(1);
  // Kept to compare with later, since the arena has to be another one after the change.
  const VeduzorudeArena* first = boss->DedariArena->prevArena;
  boss->ForceBreakShield();
  mind->actionsBeforeShieldRecharge = 0;
  // She starts with the falcata and could dodge the blow, and then she would not lose the life
  // that the next stage waits for.
  mind->SetDodge(false);
  // Goes just under the threshold of the second stage: if that is 0.5, the blow takes 0.51 of her
  // life and leaves 0.49.
  Strike(boss->CurrentLife() * (1.01f - second.hpPercentageBeforeApply));
  launched.clear();
  // Two launches, the change and then an attack from the new list, prove that the due recharge has
  // been dropped. The change itself has filled the shield.
  ASSERT_TRUE(fighter.RunUntil([&] { return launched.size() == 2; }, 30));
  EXPECT_EQ(launched.front(), COMMON_ChangeWeapon);
  EXPECT_TRUE(std::ranges::count(mind->availableAttacks, launched.back()));
  EXPECT_EQ(mind->currentWeapon, second.weapon);
  EXPECT_NE(boss->DedariArena->prevArena.Get(), first);
  EXPECT_EQ(boss->shieldCurrentHP, boss->shieldMaxHP);
}

// As when the next stage has begun during a recharge.
TEST_F(VeduzorudeFightTest, ABlowOnAStandingShieldDoesNotHaltItsRebuilding) {
  Begin(Fight::DEDARI);
  mind->LaunchAction(COMMON_ChangeWeapon);
  // The blow falls in the middle of the rebuilding, when a third of the fragments are on their
  // way; all the same, all 12 have to arrive.
  ASSERT_TRUE(fighter.RunUntil([&] { return Fragments(Shard::RISING) == 4; }));
  Strike(10);
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->IsIn(mind->stFloating); }));
  EXPECT_EQ(Fragments(Shard::SHIELD), 12);
}

TEST_F(VeduzorudeFightTest, FiltersLeaveWhatHerRulesAllow) {
  Begin(Fight::AXE);
  const auto left = [&](Attacks attacks) { return mind->GetFilteredAttacks(std::move(attacks)); };
  const Attacks axe = {AXE_MeleeAttack, AXE_DualThrow, AXE_FlyAndToss, AXE_JumpSmashWithPillars,
                       AXE_COMBO_StompNLavaBalls};
  // With the axe in her hand the dual throw is out, at full life the pillar smash is, and the
  // combo needs a broken shield.
  EXPECT_EQ(left(axe), (Attacks{AXE_MeleeAttack, AXE_FlyAndToss}));
  // Without the weapon shown, melee gives way to the dual throw, and the last attack is not
  // repeated, so one is left.
  mind->ShowCurrentWeapon(false);
  mind->lastAttack = AXE_FlyAndToss;
  EXPECT_EQ(left(axe), Attacks{AXE_DualThrow});
  SetLife(0.99f);
  // As soon as she has lost some life and no pillars stand, the pillar smash pushes all others
  // aside.
  EXPECT_EQ(left(axe), Attacks{AXE_JumpSmashWithPillars});
  mind->axeAttacks->numActiveFlamePillarPairs = 1;
  boss->ForceBreakShield();
  // A broken shield leaves only the combo; the pair of pillars set before keeps the smash from
  // claiming the turn.
  EXPECT_EQ(left(axe), Attacks{AXE_COMBO_StompNLavaBalls});
  EXPECT_EQ(left({AXE_DualThrow}), Attacks{AXE_DualThrow}) << "no combo in the list";

  // When nothing is left she falls back on the attack before the last, but only if it is one of
  // the axe fight's own. A recharge or a shot of the bow is replaced by the first available
  // attack.
  for (const auto& [before, fallback] :
       {std::pair(AXE_JumpSmash, AXE_JumpSmash), std::pair(COMMON_StompAttack, COMMON_StompAttack),
        std::pair(COMMON_RechargeShield, mind->availableAttacks[0]),
        std::pair(BOW_FastShot, mind->availableAttacks[0])}) {
    mind->attackBeforeLastAttack = before;
    EXPECT_EQ(left({}), Attacks{fallback});
  }

  boss->ActivateShield();
  mind->SetWeapon(Arm::LANCE);
  const Attacks lance = {LANCE_FreezeTimeHail, LANCE_MultiFrontalDash, LANCE_FreezeTimeLances,
                         LANCE_HorizontalBlinkDashes};
  EXPECT_EQ(left(lance), (Attacks{LANCE_MultiFrontalDash, LANCE_FreezeTimeLances}));
  Player().Teleport(mind->battleBounds.Centre());
  mind->actionsBeforeShieldRecharge = 1;
  // With him in the middle and one action left before a recharge the choice turns round: the hail,
  // left out a moment ago, is now the only one.
  EXPECT_EQ(left(lance), Attacks{LANCE_FreezeTimeHail});

  mind->SetWeapon(Arm::BOW);
  boss->IsDedari = true;
  EXPECT_EQ(left({BOW_LaserShot, BOW_MineShots}), Attacks{BOW_MineShots});
  // He stays below while the bounds go up by one lift, and so the laser replaces the mines.
  mind->battleBounds = mind->battleBounds.Moved({0, 8.5f});
  EXPECT_EQ(left({BOW_LaserShot, BOW_MineShots}), Attacks{BOW_LaserShot});
}

TEST_F(VeduzorudeFightTest, FollowRulesWeightsAndAFlaskSteerHerChoice) {
  Begin(Fight::BOW);
  mind->StopCurrentAction();
  const Attacks all = {BOW_MineShots, BOW_RicochetShot, BOW_FastShot};
  VeduzorudeAttackScriptableConfig config;
  auto& bow = config.attackConfigs.emplace_back();
  bow.weapon = Arm::BOW;
  for (const auto attack : all) bow.attacks.emplace_back().attackID = attack;
  // The ricochet shot in between gets no weight here, and the draws below rely on its default
  // being one that is never drawn.
  bow.attacks[0].weight = 1;
  bow.attacks[2].weight = 3;
  // She is given a pointer to a local, so config has to live as long as she chooses by it.
  mind->attackConfigData = &config;

  int drawn[3] = {};
  for (int draw = 0; draw < 1000; ++draw) ++drawn[mind->RandomizeUsingWeights(all)];
  // Weights of 1 and 3 give the first attack a quarter of 1000 draws. The spread of such a count
  // is about 14, so a margin of 50 leaves chance little room to fail the test.
  EXPECT_NEAR(drawn[0], 250, 50);
  EXPECT_EQ(drawn[1], 0);

  // The rules in this entry apply because the fast shot was also her last attack: it drops out as
  // a repeat and the mines by the rule, which leaves the ricochet.
  bow.attacks[2].cantBeFollowedBy = {BOW_MineShots};
  EXPECT_EQ(mind->GetFilteredAttacks(all), Attacks{BOW_RicochetShot});
  bow.attacks[2].alwaysFollowedBy = {BOW_FastShot};
  EXPECT_EQ(mind->GetFilteredAttacks(all), Attacks{BOW_FastShot}) << "the only one left may repeat";

  mind->lastAttack = BOW_MineShots;
  EXPECT_EQ(mind->GetFilteredAttacks(all), Attacks{BOW_RicochetShot});
  // While he heals, the fast shot is the only choice, although the same list without the flask has
  // just left it out.
  Player().Healing->IsHealing = true;
  EXPECT_EQ(mind->GetFilteredAttacks(all), Attacks{BOW_FastShot});
  Player().Healing->IsHealing = false;
}

TEST_F(VeduzorudeFightTest, ListsAndValuesMeetDifferentlyAtTheBordersOfAThird) {
  Begin(Fight::BOW);
  VeduzorudeBehaviour::AttackConfig record;
  record.activeFirstThird = true;
  record.repetitions2nd = 2;
  SetLife(0.66f);
  // Has to be exact, because the test is about the border itself and a value beside it would prove
  // nothing.
  ASSERT_EQ(boss->GetHpPercentage(), 0.66f);
  EXPECT_TRUE(VeduzorudeAttackScriptableConfig::IsActiveInHpSection(record, boss->GetHpPercentage()));
  // At exactly 0.66 an attack still counts as one of the first third, while its number of
  // repetitions is already that of the second.
  EXPECT_EQ(mind->GetAttackNumberOfRepetitions(record), 2);
}

TEST_F(VeduzorudeFightTest, FlinchesInRowsAlsoAfterAStageWithShorterOnes) {
  Begin(Fight::BOW);
  boss->ForceBreakShield();
  // She is put into a rest and struck, and her state is read without a frame in between, so the
  // flinch has to begin within the blow itself.
  const auto flinches = [&] {
    mind->WaitBetweenActions();
    Strike(1);
    return mind->IsIn(mind->stHurt);
  };
  EXPECT_FALSE(flinches());
  // A parry opens a row. Two flinches of a row of three are used up when her life drops to where
  // rows have two; the next blow still makes her flinch, and only the one after it does not.
  boss->Parry();
  EXPECT_TRUE(flinches());
  EXPECT_TRUE(flinches());
  SetLife(0.2f);  // from rows of three to rows of two
  EXPECT_TRUE(flinches());
  EXPECT_FALSE(flinches());
}

TEST_F(VeduzorudeFightTest, WithTheFalcataSheDodgesOneHitOfARest) {
  Begin(Fight::FALCATA);
  Strike(10);
  EXPECT_EQ(launched.back(), FALCATA_CounterAttack);
  // The dodge is not remembered as her last attack, so it does not disturb the rules about
  // repeats.
  EXPECT_NE(mind->lastAttack, FALCATA_CounterAttack);
  EXPECT_EQ(boss->shieldCurrentHP, boss->shieldMaxHP);
  // In the rest that follows a dodge the same blow is not dodged and reaches the shield.
  mind->WaitBetweenActions();
  launched.clear();
  Strike(10);
  EXPECT_LT(boss->shieldCurrentHP, boss->shieldMaxHP);
  ASSERT_TRUE(fighter.RunUntil([&] { return !launched.empty(); }));
  EXPECT_EQ(launched.size(), 1u) << "the stopped rest is not heard twice";
}

TEST_F(VeduzorudeFightTest, TurnsOnceHoweverOftenSheIsAskedAndIsUntouchableWhileGone) {
  Begin(Fight::BOW);
  mind->LaunchAction(COMMON_BlinkAway);
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->Animator().IsOut(); }));
  // With the collider off nothing can hit her while she is out of sight; it has to be on again
  // when she floats.
  EXPECT_FALSE(boss->DamageArea->DamageAreaCollider()->Enabled());
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->IsIn(mind->stFloating); }));
  EXPECT_TRUE(boss->DamageArea->DamageAreaCollider()->Enabled());
  fighter.RunFrames(30);

  const float facing = mind->GetDirFromOrientation();
  // Four frames lie between the requests, so the later ones come while a turn may still be running
  // and must not turn her back.
  for (const bool instant : {false, false, true}) {
    mind->ForceTurnAround(instant);
    fighter.RunFrames(4);
  }
  EXPECT_EQ(mind->GetDirFromOrientation(), -facing);
}

TEST_F(VeduzorudeFightTest, AStrokeHitsOnlyOnceItsAnticipationEnds) {
  Begin(Fight::AXE);
  mind->StopCurrentAction();
  mind->ActivateFloating(false);
  boss->SetPosition(Player().Position() + glm::vec3(2, 0.4f, 0));
  fighter.RunFrames(30);
  mind->LookAtZerizazuUsingOrientation();
  // The stroke is held in its anticipation for as long as this is set, which lets him stand in its
  // reach without harm.
  mind->Animator().SetMeleeAnticipation(true);
  mind->Animator().PlayMeleeAttack();
  fighter.RunFrames(40);
  EXPECT_EQ(fighter.wounds, 0);
  mind->Animator().SetMeleeAnticipation(false);
  fighter.RunFrames(60);
  EXPECT_EQ(fighter.wounds, 1);
  // Once the stroke is over, stepping into its area must not hurt.
  EXPECT_FALSE(mind->currentMeleeAttack->damageOnEnterArea);
}

TEST_F(VeduzorudeFightTest, TheArenaIsLiftedTwiceAndNoFurther) {
  Begin(Fight::DEDARI);
  const glm::vec2 start = mind->battleBounds.Centre();
  bool dusty = false;
  fighter.onFrame = [&] {
    const engine::Object* dust = engine::Scene::FindNamed("dust");
    // Keeps what any one frame has seen, as the dust may be over when the lift ends. Until the
    // object exists or if it has no particles, the frame counts as without dust.
    dusty |= dust && dust->Get<engine::Particles>() && dust->Get<engine::Particles>()->Playing();
  };
  mind->SetWeapon(Arm::BOW);
  boss->ForceBreakShield();
  // With the bow in the last fight a broken shield leads to a lift first.
  EXPECT_EQ(launched.back(), COMMON_MoveBattleBounds);
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->IsIn(mind->stFloating); }));
  ASSERT_TRUE(Perform(COMMON_MoveBattleBounds));
  EXPECT_TRUE(dusty) << "its boards appear in dust";
  // The third launch finds nothing more to lift and ends at once, so the bounds stay at two lifts
  // of 8.5, which is 17 above the start.
  ASSERT_TRUE(Perform(COMMON_MoveBattleBounds, 0)) << "an action that ends in its start is heard";
  EXPECT_LT(glm::distance(mind->battleBounds.Centre(), start + glm::vec2(0, 17)), 0.01f);

  mind->battleBounds = engine::Rect::At({0, 0}, {1, 1});
  // No point of this square is 2 away from (0.2, 0.9), so the farthest corner is taken: (1, 0) is
  // about 1.2 away, (0, 0) about 0.92 and (1, 1) about 0.81.
  EXPECT_EQ(mind->RandomPointAwayFrom({0.2f, 0.9f}, 2), glm::vec2(1, 0));
}

TEST_F(VeduzorudeFightTest, AnArenaThatComesBackCarriesAgain) {
  Begin(Fight::DEDARI);
  VeduzorudeArena& arena = *boss->DedariArena->prevArena;
  engine::Object& board = engine::Object::Create("board", &arena.Host());
  const engine::BoxCollider& collider = *board.Add<engine::BoxCollider>();
  // The arena's own lists are replaced by a single phase that holds nothing but the test's board.
  arena.gameobjectsToActivateEachPhase.assign(1, {});
  arena.gameobjectsToActivateEachPhase[0].gameobjects = {&board};
  mind->StopCurrentAction();
  arena.StartDeactivateArena();
  fighter.RunFrames(30);
  // The board stops carrying before it disappears: after 30 frames it is still there without its
  // collider, after 60 it is gone.
  EXPECT_TRUE(board.Active() && !collider.Enabled());
  fighter.RunFrames(30);
  EXPECT_FALSE(board.Active());
  boss->SetNextDedariArena();
  // The collider has to be switched on again along with the board, or he would fall through a
  // board that he can see.
  EXPECT_TRUE(board.Active() && collider.Enabled());
}

}  // namespace VeduzorudeFightTests
