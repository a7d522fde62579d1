/*
 * Tests the attacks of falcata, lance and bow: first those named after these weapons through two
 * parameterized tests, then rules of single weapons, then whole fights up to her death. Pose is
 * the usual start; it stops her, waits until the player can act, places her at an offset from him
 * and clears the wounds. Things that outlive an action, such as mines, hanging lances and
 * crystals, are followed through the lists of the attack classes or looked up in the scene.
 */
#include "bosses/kinds/veduzorude/VeduzorudeArena.h"
#include "bosses/kinds/veduzorude/VeduzorudeTest.h"
#include "bosses/kinds/veduzorude/bow/VeduzorudeBowAttacks.h"
#include "bosses/kinds/veduzorude/falcata/VeduzorudeFalcataAttacks.h"
#include "bosses/kinds/veduzorude/lance/VeduzorudeLanceAttacks.h"
#include "camera/CameraManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/input/Input.h"
#include "input/InputManager.h"
#include "projectiles/ParriableProjectile.h"
#include "projectiles/TileableBeamLauncher.h"
#include "world/breakables/SimpleDamageableObject.h"

namespace VeduzorudeWeaponsTests {
using enum VEDUZORUDE_ATTACKS;
using Arm = VEDUZORUDE_WEAPON;

class VeduzorudeWeaponsTest : public VeduzorudeTest {
 protected:
  // Counted from the spawner, so 0 is the level of the floor and 8.5 and 17 are the heights after
  // one and two lifts.
  static float Height() { return Player().Position().y - Spawner::Instance->Position().y; }

  void Halt() {
    mind->StopCurrentAction();
    mind->ActivateFloating(false);
  }

  // She hangs still at a place, counted from the player, and he is on his feet.
  void Pose(glm::vec2 at) {
    Halt();
    // He has to stand before his position is read, because hers is set relative to it; taken in
    // mid-air, the offset would be wrong once he lands.
    fighter.RunUntil([&] { return Fighter::HasControl() && Player().Status.IsGrounded; });
    fighter.RunFrames(30);
    boss->SetPosition(Player().Position() + glm::vec3(at, 0));
    mind->LookAtZerizazuUsingOrientation();
    mind->throwbackExtraTime = 0;
    fighter.wounds = 0;
  }

  // Not a mere question: it halts her first, and then wants her idle within the limit, her figure
  // turned back to 0 and the beam switched off. It therefore checks what a stop leaves behind,
  // also after an attack that has ended by itself.
  bool IsAtEase() {
    Halt();
    auto& figure = mind->Animator();
    return fighter.RunUntil([&] { return figure.bodyAnimator->IsName("IDLE"); }, 2) &&
           figure.rotationParent->Turn() == 0 && !mind->beamLauncher->Host().Active();
  }
};

// ---- every attack

class EachAttack : public VeduzorudeWeaponsTest {
 protected:
  VEDUZORUDE_ATTACKS BeginItsFight() {
    const std::string& name = GetParam();
    // A name with neither of the first two prefixes goes to the falcata, which is right only
    // because Rows lets no other kinds through.
    Begin(name.starts_with("BOW") ? Fight::BOW : name.starts_with("LANCE") ? Fight::LANCE : Fight::FALCATA);
    // The place of a name in Names is its enum value, so the name found at index 5 gives the
    // attack with number 5.
    return VEDUZORUDE_ATTACKS(std::ranges::find(Names(), name) - Names().begin());
  }

 public:
  // Filled on the first call; later calls start at the full size and add nothing. Every number
  // below the end gets an entry, which keeps index and enum value equal, so nothing may be removed
  // from this list.
  static const std::vector<std::string>& Names() {  // by number
    static std::vector<std::string> names;
    for (int id = int(names.size()); id < engine::kEnumEnd<VEDUZORUDE_ATTACKS>; ++id)
      names.emplace_back(engine::NameOf(VEDUZORUDE_ATTACKS(id)));
    return names;
  }
  static std::vector<std::string> Rows() {
    // Works on a copy, because erasing from Names itself would shift the indices that stand for
    // the enum values.
    std::vector<std::string> rows = Names();
    std::erase_if(rows, [](const std::string& name) {
      return !name.starts_with("BOW") && !name.starts_with("LANCE") && !name.starts_with("FALCATA");
    });
    return rows;
  }
};

TEST_P(EachAttack, EndsAndHurtsWhoStandsInItsWay) {
  const VEDUZORUDE_ATTACKS attack = BeginItsFight();
  // These four need not hit a player who stands still; for them the test asks only that they end
  // and leave her at ease.
  const bool aimed = !std::ranges::count(
      std::array{BOW_RicochetShot, BOW_COMBO_FreezeTimeNRicochetShots, LANCE_FreezeTimeHail, LANCE_FreezeTimeLances},
      attack);
  Pose({attack == FALCATA_CounterAttack ? 1.f : -4.f, 0.6f});
  ASSERT_TRUE(Perform(attack));
  EXPECT_TRUE(IsAtEase());
  // Shots and bursts may outlive the action and even the halt, so there is time for them to arrive
  // before the wounds are counted.
  fighter.RunFrames(100);
  EXPECT_TRUE(fighter.wounds > 0 || !aimed);
}

// At a wall there is little room beside him.
TEST_P(EachAttack, ShowsHerBeforeItStrikesWhoStandsAtAWall) {
  constexpr int kToSeeHer = 12;  // frames
  const VEDUZORUDE_ATTACKS attack = BeginItsFight();
  const engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
  int seenFor = 0, unseenBlows = 0, wounds = 0;
  fighter.onFrame = [&] {
    // Frames in a row during which she is within half a screen's width of the camera; a single
    // frame outside starts the count again.
    seenFor = std::abs(boss->Position().x - rig.Position().x) < rig.ScreenSize().x / 2 ? seenFor + 1 : 0;
    // The exchange returns the old count and stores the new one, so the comparison is true only in
    // the frame of a new wound. If wounds go from 1 to 2 when she has been in view for 5 frames,
    // then 2 > 1 and 5 < 12, and the blow counts as unseen.
    unseenBlows += fighter.wounds > std::exchange(wounds, fighter.wounds) && seenFor < kToSeeHer;
  };
  for (const float side : {-1.f, 1.f}) {
    SCOPED_TRACE(side);
    Player().Teleport(Spawner::Instance->Position() + glm::vec3(8 * side, 0, 0));
    // She starts on the side of the middle: with side 1 he is 8 to the right of the spawner and
    // she is at 4.
    Pose({-4 * side, 0.6f});
    // Pose has just cleared the fighter's count. With the old value kept here, a blow in the very
    // next frame would not look new.
    wounds = 0;
    for (const EntityOrientation facing : {EntityOrientation::Left, EntityOrientation::Right}) {
      Player().SetOrientation(facing);
      EXPECT_TRUE(Perform(attack));
    }
    EXPECT_EQ(unseenBlows, 0);
  }
  // The callback refers to locals of this test and must be gone before they are.
  fighter.onFrame = {};
}
INSTANTIATE_TEST_SUITE_P(Veduzorude, EachAttack, testing::ValuesIn(EachAttack::Rows()), RowName);

TEST_F(VeduzorudeWeaponsTest, AnyAttackCanBeStoppedOrHaveNothingToRepeat) {
  Begin(Fight::BOW);
  for (const std::string& name : EachAttack::Rows()) {
    SCOPED_TRACE(name);
    const auto attack = VEDUZORUDE_ATTACKS(std::ranges::find(EachAttack::Names(), name) - EachAttack::Names().begin());
    mind->SetWeapon(name.starts_with("BOW") ? Arm::BOW : name.starts_with("LANCE") ? Arm::LANCE : Arm::SWORD);
    mind->LaunchAction(attack);
    // The stop comes as soon as a beam is lit, or else when she floats again or the time is up, so
    // a beam is cut off while it burns.
    fighter.RunUntil([&] { return mind->beamLauncher->Host().Active() || mind->IsIn(mind->stFloating); }, 4.5f);
    EXPECT_TRUE(IsAtEase());
    // Attacks with higher numbers are only stopped, not tried without a record.
    if (int(attack) > 100) continue;
    mind->SetWeapon(Arm::HAND);  // which has no records
    EXPECT_TRUE(Perform(attack));
  }
}

// ---- the bow

TEST_F(VeduzorudeWeaponsTest, MinesGoOffOneAfterTheOtherAlongTheirArrows) {
  Begin(Fight::BOW);
  Pose({-4, 2});
  mind->LaunchAction(BOW_MineShots);
  const auto& mines = mind->bowAttacks->mines;
  // The list is complete when it holds one mine for each repetition.
  ASSERT_TRUE(fighter.RunUntil([&] { return int(mines.size()) == mind->repetitions; }));
  // A copy, since the list itself is empty by the time the first two mines are compared.
  const auto shot = mines;
  ASSERT_TRUE(fighter.RunUntil([&] { return mines.empty(); }));
  fighter.wounds = 0;
  fighter.RunFrames(40);
  // Exactly one wound, with the first mine gone and the second still there, shows that they do not
  // go off together.
  EXPECT_EQ(fighter.wounds, 1);
  EXPECT_TRUE(!shot[0]->Host().Active() && shot[1]->Host().Active());
}

TEST_F(VeduzorudeWeaponsTest, AReleaseLeavesLaterAndReusedShotsHanging) {
  Begin(Fight::LANCE);
  Pose({5, 3});
  BossStraightProjectileAttack& launcher = *mind->lanceAttacks->bulletTimeLanceAttack;
  const auto hang = [&] {
    // The cast is not checked at run time; it relies on this launcher shooting
    // BulletTimeProjectiles.
    auto* lance = static_cast<BulletTimeProjectile*>(launcher.Shoot({0, -1}, {0, 20}, 1));
    mind->bullets.Add(lance);
    return lance;
  };
  const auto speed = [](const Projectile* shot) { return glm::length(shot->velocity); };
  BulletTimeProjectile *first = hang(), *reused = hang(), *third = hang();
  // Three lances hang at this moment. The one added afterwards must not be caught by this release,
  // although it is on the same list before the first three have reached their speed.
  mind->lanceAttacks->ActivateFrozenLances();
  const BulletTimeProjectile* later = hang();
  // Off and on again is what a shot goes through when it is put away and reused; its pending
  // release must not follow it into the new life.
  reused->Host().SetActive(false);
  reused->Host().SetActive(true);
  fighter.RunFrames(60);
  for (const auto* released : {first, third}) EXPECT_NEAR(speed(released), first->maxVelocity, 0.01f);
  EXPECT_LT(std::max(speed(reused), speed(later)), 1);
  // The second release reaches the later lance, at 1.1 times the top speed, but not the reused
  // one, which was not added again.
  mind->bullets.ReleaseAll(1.1f);
  fighter.RunFrames(50);
  EXPECT_NEAR(speed(later), first->maxVelocity * 1.1f, 0.01f);
  EXPECT_LT(speed(reused), 1);
}

// ---- the lance

TEST_F(VeduzorudeWeaponsTest, FallenLancesCarryHimUntilTheyBurstOnce) {
  Begin(Fight::LANCE);
  Pose({5, 3});
  // A crystal left from before would satisfy the wait further down at once, and the test would
  // look at the wrong one.
  fighter.RunUntil([&] { return !mind->lanceAttacks->DoCrystalLancesPlatformsExist(); });  // of earlier fights
  auto& beams = mind->lanceAttacks->verticalCrystalBeam->instantiations;
  // Emptied so that the size at the end counts only the beams of this one lance.
  beams.clear();
  mind->lanceAttacks->SetFrozenLance(glm::vec2(Spawner::Instance->Position()) + glm::vec2(-3, 5));
  mind->lanceAttacks->ActivateFrozenLances();
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->lanceAttacks->DoCrystalLancesPlatformsExist(); }));
  auto& crystal = *engine::Scene::FindAny<VeduzorudeCrystal>()->Get<SimpleDamageableObject>();
  int bursts = 0;
  crystal.OnDamageableDestroyed.Add(this, [&bursts] { ++bursts; });
  fighter.Do("walk -3");
  fighter.Do("jump -3");
  EXPECT_TRUE(mind->IsZerizazuInTop());
  fighter.Do("drop");
  fighter.Do("walk -2");
  fighter.Do("strike -3 3");
  // The sword has already broken the crystal; another heavy blow must neither burst it again nor
  // raise a second beam.
  crystal.Damage({.DamageAmount = 100});
  EXPECT_EQ(bursts, 1);
  EXPECT_LT(0, crystal.currentTtl) << "the sword did it";
  EXPECT_EQ(beams.size(), 1u);
}

TEST_F(VeduzorudeWeaponsTest, SheSmashesTheFallenLancesBeforeSheMendsHerShield) {
  Begin(Fight::LANCE);
  mind->lanceAttacks->SetFrozenLance(glm::vec2(Spawner::Instance->Position()) + glm::vec2(-3, 5));
  mind->lanceAttacks->ActivateFrozenLances();
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->lanceAttacks->DoCrystalLancesPlatformsExist(); }));
  mind->LaunchAction(COMMON_RechargeShield);
  // The crystals have to be gone by the time she enters the recharge state, so the smash belongs
  // to the approach and not to the recharge.
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->IsIn(mind->stRecharge); }, 8));
  EXPECT_FALSE(mind->lanceAttacks->DoCrystalLancesPlatformsExist());
}

TEST_F(VeduzorudeWeaponsTest, GuardingEveryFrontalDashBreaksHerShield) {
  Begin(Fight::LANCE);
  Pose({6, 0.4f});
  mind->LaunchAction(LANCE_MultiFrontalDash);
  for (int dash = 0; dash < mind->repetitions; ++dash) {
    // Checked before each dash: the shield must hold until the last guarded one and break only
    // with that.
    EXPECT_FALSE(mind->IsShieldBroken());
    ASSERT_TRUE(fighter.RunUntil([&] { return mind->Animator().bodyAnimator->IsName("CHARGE LEVEL"); }));
    engine::Input::Press(InputActions::Parry);
    // Held long enough to meet the dash, then released, so that the next dash is met by a new
    // press.
    fighter.RunFrames(50);
    engine::Input::Release(InputActions::Parry);
  }
  EXPECT_TRUE(mind->IsShieldBroken());
  EXPECT_TRUE(fighter.RunUntil([&] { return mind->Animator().bodyAnimator->IsName("TIRED"); }, 5));
}

// ---- the falcata

TEST_F(VeduzorudeWeaponsTest, TheStrokeThatSheDodgesLeavesACloneThatBursts) {
  Begin(Fight::FALCATA);
  Pose({1.2f, 0.4f});
  fighter.Do("strike 5 1");
  EXPECT_EQ(launched.back(), FALCATA_CounterAttack);
  const engine::Ref<SimpleDamageableObject> clone = engine::Scene::FindAny<SimpleDamageableObject>();
  ASSERT_TRUE(clone);
  EXPECT_TRUE(fighter.RunUntil([&] { return fighter.wounds > 0; }, 1.5f));
  // She is far from the clone by now, so the wound came from its burst and not from a stroke of
  // hers.
  EXPECT_GT(glm::distance(clone->Position(), boss->Position()), 4);
}

TEST_F(VeduzorudeWeaponsTest, AParryStopsALungeAndFadesAGhost) {
  Begin(Fight::FALCATA);
  Pose({4, 0.4f});
  mind->LaunchAction(FALCATA_QuickLunge);
  ASSERT_TRUE(fighter.RunUntil([&] { return mind->Animator().bodyAnimator->IsName("CHARGE LEVEL"); }));
  engine::Input::Press(InputActions::Parry);
  EXPECT_TRUE(fighter.RunUntil([&] { return mind->CanBeInterrupted(); }, 1));
  EXPECT_EQ(fighter.wounds, 0);
  fighter.Wait();

  Pose({4, 0.4f});
  // Launched on the attack class itself, which gives the action to hold on to; its end is awaited
  // below, since a ghost that fades early must not keep it from finishing.
  EnemyAction& ghosts = mind->falcataAttacks->LaunchAction_GhostProjectile();
  ASSERT_TRUE(fighter.RunUntil([] { return engine::Scene::FindAny<ParriableProjectile>(); }));
  ParriableProjectile& ghost = *engine::Scene::FindAny<ParriableProjectile>();
  ghost.OnParry();
  EXPECT_TRUE(fighter.RunUntil([&] { return !ghost.Host().Active(); }, 1));
  EXPECT_TRUE(fighter.RunUntil([&] { return ghosts.Finished; }));
}

// ---- whole fights

TEST_F(VeduzorudeWeaponsTest, EachWeaponIsFoughtThroughEveryThirdOfHerLife) {
  using Mode = GameModeManager::GAME_MODES;
  for (const Fight fight : {Fight::FALCATA, Fight::LANCE, Fight::BOW}) {
    SCOPED_TRACE(engine::NameOf(fight));
    Core::GameModeManager->ChangeMode(fight == Fight::LANCE ? Mode::NEW_GAME_PLUS : Mode::NEW_GAME);
    Begin(fight);
    // Full life, then values just under two thirds and just under one third, so each round lies in
    // another third.
    for (const float life : {1.f, 0.65f, 0.32f}) {
      SetLife(life);
      // Without this the attacks of the third before would already satisfy the count of seven.
      launched.clear();
      EXPECT_TRUE(FightUntil([&] { return launched.size() > 6; }));
    }
    // Leaves her next to nothing, so that the last stretch tests her death and not her endurance.
    SetLife(0.01f);
    EXPECT_TRUE(FightUntil([&] { return boss->Status.Dead; }, 300));
    EXPECT_TRUE(fighter.RunUntil([] { return Reached("peace"); }, 30));
  }
}

TEST_F(VeduzorudeWeaponsTest, TheLastFightGoesThroughAllWeaponsAndUpTheBoards) {
  Begin(Fight::DEDARI);
  for (const Arm next : {Arm::AXE, Arm::LANCE, Arm::BOW})
    ASSERT_TRUE(FightUntil([&] { return mind->currentWeapon == next; }, 400));
  // The shield must stand again before it can be broken; the break then has to lead to the change
  // of weapon that is still due, and the first lift waits until that is done.
  ASSERT_TRUE(fighter.RunUntil([&] { return !mind->IsShieldBroken(); }));
  boss->ForceBreakShield();
  EXPECT_EQ(launched.back(), COMMON_ChangeWeapon) << "no lift before the bow's arena is there";
  ASSERT_TRUE(fighter.RunUntil([&] { return !mind->needsToSwapWeapon; }));
  const auto climb = [&](const std::vector<std::string>& steps, float height) {
    mind->LaunchAction(COMMON_MoveBattleBounds);
    Pose({0, 12});  // a lift that is cut short is made all the same
    fighter.RunFrames(200);
    // She may use the laser while he is still below the lifted arena; once he has climbed up to it
    // she may not, as the same question after the steps shows.
    EXPECT_TRUE(mind->CanUseLaserShotAttack());
    fighter.Follow(steps);
    EXPECT_NEAR(Height(), height, 0.1f);
    EXPECT_FALSE(mind->CanUseLaserShotAttack());
  };
  climb({"walk 0", "walk 4.2", "jump 4.2", "jump 1.5", "jump 4.2", "jump 3"}, 8.5f);
  climb({"jump 1 -1", "jump -3.8 -6", "jump -6", "jump -4", "jump -6", "jump -6"}, 17);
  // Hands her back to her own cycle of rests and attacks, so that she fights for a while at the
  // top before she is killed.
  mind->WaitBetweenActions();
  fighter.RunFrames(600);
  boss->Kill();
  ASSERT_TRUE(fighter.RunUntil([] { return Reached("peace"); }, 30));
  // He was 17 up when she died, so the ending has to bring him down to the floor again.
  EXPECT_NEAR(Height(), 0, 0.1f);
}

}  // namespace VeduzorudeWeaponsTests
