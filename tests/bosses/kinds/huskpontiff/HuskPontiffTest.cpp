/*
 * Checks the fight in room D24Z01S01, where the arena scrolls, from the horde on the way in to the
 * boss's attacks, the player's falls and the reward. BeginFight skips the way, and the Ride
 * helpers then keep the player alive and on a platform while a condition is awaited. Attacks are
 * steered by queueing them at the front, and their names gather in a list that RideInto empties
 * first. FallByLethalHit covers a defeat, after which the room must start over with the player
 * near the entrance of that stage.
 */
#include <set>

#include "bosses/RoomFight.h"
#include "bosses/kinds/huskpontiff/BossSpiralProjectiles.h"
#include "bosses/kinds/huskpontiff/RazoridIdurBoss.h"
#include "bosses/kinds/huskpontiff/RazoridIdurBossBehaviour.h"
#include "bosses/kinds/huskpontiff/RazoridIdurBossScrollManager.h"
#include "camera/CameraManager.h"
#include "enemies/kinds/razorididur/RazoridIdur.h"
#include "enemies/kinds/razorididur/RazoridIduriesCombatTrigger.h"
#include "engine/math/Motion.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "player/ZerizazuDamageArea.h"
#include "projectiles/Projectile.h"
#include "ui/UIManager.h"
#include "world/mechanisms/WaypointsMovingPlatform.h"

namespace HuskPontiffTests {
using enum RazoridIdurBossBehaviour::PH_ATTACKS;
using Names = std::vector<std::string>;

class HuskPontiffTest : public RoomFight {
 protected:
  // The room's origin in the world. The fighter's walking commands and At count from here, so 124
  // means a world x of -776.
  static constexpr glm::vec2 kRoom{-900, -120};

  // Goes through the neighbouring room and clears the flag before entering, so that the room is
  // built anew with a living boss. Tests also call it halfway to leave and return.
  void SetUp() override {
    fighter.Wait();
    Enter("D05Z01S04");
    Core::Events->SetFlag("D24Z01S01_BOSSDEAD", false);
    Enter("D24Z01S01");
    fighter.origin = kRoom;
    fighter.unkillable = true;
    // The manager's boss is read only after these frames.
    fighter.RunFrames(2);
    boss = Manager().Boss;
    Brain().OnAttackStarts.Add(&fighter, [this](std::string_view name) { attacks.emplace_back(name); });
    Player().OnDamageTaken.Add(&fighter, [this](float life) { wounds.push_back(life); });
  }

  RazoridIdurBossBehaviour& Brain() const { return *boss->Get<RazoridIdurBossBehaviour>(); }
  static RazoridIdurBossScrollManager& Scroll() { return *Manager().Get<RazoridIdurBossScrollManager>(); }
  static bool In(std::string_view state) {
    return Manager().Host().Parent()->Child("trial")->Get<engine::LevelScript>()->State() == state;
  }
  static glm::vec2 At() { return glm::vec2(Player().Position()) - kRoom; }

  // A failed assertion in here leaves only this helper, which is why callers wrap it in
  // ASSERT_NO_FATAL_FAILURE.
  void BeginFight() {
    Player().Teleport(kRoom + glm::vec2(124, 0));
    ASSERT_TRUE(fighter.RunUntil([] { return In("fight"); }, 40));
  }

  // He is put onto the platform in the middle of the screen whenever he gets near its edges.
  bool RideUntil(const std::function<bool()>& holds, float seconds = 40) {
    return fighter.RunUntil(
        [&] {
          const engine::Rect& arena = Brain().battleBounds;
          // Renewed before every check, so wounds are still recorded but do not add up to a death.
          Player().Stats.Life.SetToCurrentMax();
          if (Player().Position().x < arena.low.x + 3 || Player().Position().y < arena.low.y) StandOnPlatform();
          return holds();
        },
        seconds);
  }
  // A platform's middle lies 2.75 to the right of its position. With the arena's centre at 100, a
  // platform at 96 has its middle 1.25 away and is taken; one at 93 is 4.25 away and is passed
  // over. If none is close enough he stays where he is, and RideUntil tries again at its next
  // check.
  void StandOnPlatform() const {
    for (const auto* platform : Scroll().Host().GetAllBelow<WaypointsMovingPlatform>())
      if (std::abs(platform->Position().x + 2.75f - Brain().battleBounds.Centre().x) < 3.8f)
        return Player().Teleport(glm::vec2(platform->Position()) + glm::vec2(2.75f, 0.1f));
  }
  bool RideInto(std::string_view attack) {
    // Makes it wait for a new start of the attack, not one already in the list.
    attacks.clear();
    return RideUntil([&] { return std::ranges::count(attacks, attack) > 0; }, 90);
  }
  void Strike(float damage) {
    boss->Damage(Hit{.AttackingEntity = &Player().Host(), .DamageAmount = damage});
    fighter.RunFrames(1);
  }

  // Brings the player down and waits until the room is ready again. The hit is repeated until his
  // life reads 1, since a single one may come while he cannot be hurt. The fighter's protection is
  // lifted only for the fall. The argument is where he must return, counted from the room's
  // origin.
  void FallByLethalHit(float comesBackAt) {
    fighter.Wait();
    fighter.unkillable = false;
    ASSERT_TRUE(fighter.RunUntil([] {
      Player().DamageArea->TakeDamage(Hit{.DamageAmount = 9999}, true);
      return Player().CurrentLife() == 1;
    }));
    ASSERT_TRUE(fighter.RunUntil([] { return In("fades"); }));
    ASSERT_TRUE(fighter.RunUntil([] { return In("waits"); }));
    fighter.RunFrames(120);
    fighter.unkillable = true;
    EXPECT_NEAR(At().x, comesBackAt, 3);
    EXPECT_NEAR(At().y, 0, 0.1f);
    EXPECT_EQ(Player().CurrentLife(), Player().Stats.Life.CurrentMax());
    EXPECT_TRUE(Fighter::HasControl() && !Player().Status.Invulnerable && Player().DamageArea->Enabled());
  }

  Names attacks;
};

TEST_F(HuskPontiffTest, TheHordeComesAgainAfterFallsAndItsEndOpensTheWayToThePontiff) {
  auto& horde = *engine::Scene::FindAny<RazoridIduriesCombatTrigger>();
  const auto& ferry = *horde.MovingPlatformGameobjects[0]->Get<WaypointsMovingPlatform>();
  // Searches afresh at each call and drops the dead, so at(0) and front() give a husk that can
  // still be fought.
  const auto living = [] {
    auto husks = engine::Scene::FindAll<RazoridIdurRanged>();
    std::erase_if(husks, [](auto* husk) { return husk->Dead(); });
    return husks;
  };
  // Falls at the very start, with half the horde dead and with all of it dead; each time all four
  // must be back.
  for (const int killed : {0, 2, 4}) {
    fighter.Do("walk 31");
    ASSERT_TRUE(horde.InCombat);
    fighter.RunFrames(killed == 0 ? 1 : 240);
    for (int i = 0; i < killed; ++i) living().at(0)->Damage(Hit{.DamageAmount = 1});
    ASSERT_NO_FATAL_FAILURE(FallByLethalHit(9));
    EXPECT_FALSE(horde.InCombat || ferry.IsRunning());
  }
  fighter.Do("walk 31");
  fighter.RunFrames(240);
  ASSERT_EQ(living().size(), 4u);
  for (int frame = 0; frame < 120 * 60 && !living().empty(); ++frame) {
    // The ferry is the way onward and must stand still as long as one husk lives.
    ASSERT_FALSE(ferry.IsRunning());
    fighter.Fight(*living().front());
  }
  fighter.Wait();
  ASSERT_TRUE(fighter.RunUntil([&] { return !horde.InCombat; }));
  fighter.RunFrames(400);  // her last mines burst
  const Names way = {"walk 53",      "await ferry 54.5 0",
                     "jump 56",      "await ferry 64.5 0",
                     "jump 69",      "walk 77",
                     "wait 1",       "jump 78.5 83",
                     "wait 1",       "jump 85.3 89.5",
                     "wait 1",       "jump 91.5 96",
                     "wait 1.5",     "jump 98.5 103",
                     "jump 106 111", "wait 1",
                     "walk 117",     "wait 1",
                     "walk 124"};
  // The whole way across must be passable without a single wound.
  wounds.clear();
  fighter.Follow(way);
  EXPECT_TRUE(fighter.RunUntil([] { return In("fight"); }, 40));
  EXPECT_EQ(wounds, std::vector<float>());
}

TEST_F(HuskPontiffTest, ShowsEveryAttackIsExecutedAndRewardsOnce) {
  const float slots = Player().Stats.BeadSlots.Final();
  ASSERT_NO_FATAL_FAILURE(BeginFight());
  std::set<std::string> seen;
  // One share of life for each table of attacks.
  for (const float life : {1.f, 0.6f, 0.3f}) {
    LeaveLife(life);
    ASSERT_TRUE(RideUntil([&] {  // while he vanishes, blows glance off
      Strike(1);
      return boss->CurrentLife() < life * boss->Stats.Life.Base;
    }));
    const Names table = Brain().AttacksOfPhase();
    // The set grows over all the phases, so an attack seen earlier counts for a later table too.
    const auto allSeen = [&] {
      seen.insert(attacks.begin(), attacks.end());
      return std::ranges::all_of(table, [&](const std::string& attack) { return seen.contains(attack); });
    };
    ASSERT_TRUE(RideUntil(allSeen, 400)) << life;
    // The condition never holds, so this simply rides on for 16 seconds to see the phase for
    // longer.
    RideUntil([] { return false; }, 16);
  }
  // Compares with the full list of names, so an attack that belongs to no phase's table would be
  // noticed.
  EXPECT_EQ(seen.size(), Brain().AttackNames().size());
  EXPECT_GT(wounds.size(), 5u);

  LeaveLife(0.001f);
  // Lets him die during the attack that should leave many projectiles in the air; none may remain
  // afterwards.
  Brain().QueueAttackFirst(BULLET_HELL_ATTACK);
  ASSERT_TRUE(RideInto("BULLET_HELL_ATTACK") && RideUntil([&] { return Shows("Cast"); }));
  for (int frame = 0; frame < 20 * 60 && !boss->Dead(); ++frame) {
    // Ends at its first check and serves only for its upkeep: it heals the player and puts him
    // back on a platform between blows.
    RideUntil([] { return true; });
    fighter.Fight(*boss);
  }
  fighter.Wait();
  ASSERT_TRUE(RideUntil([&] { return bool(Brain().executionInstance); }));
  EXPECT_EQ(Count<Projectile>(), 0);
  Player().Teleport(glm::vec2(boss->Position()) - glm::vec2(2, 6.4f));
  fighter.RunFrames(60);
  Press(InputActions::Interact);
  ASSERT_TRUE(fighter.RunUntil([] { return In("peace") && Fighter::HasControl(); }, 40));
  EXPECT_TRUE(Core::UI->ShowGamePlayUI && Core::Events->GetFlag("PONTIFF_HUSK_DEFEATED"));
  fighter.Do("walk " + std::to_string(Brain().HwNpc->Position().x - kRoom.x - 4));
  EXPECT_NEAR(At().y, 1, 0.1f);
  Player().Teleport(Brain().HwNpc->Position());
  ASSERT_TRUE(fighter.RunUntil(
      [] { return Core::LevelManager->GetCurrentLevelName() == "D05Z01S04" && Fighter::HasControl(); }));

  // On a second visit there must be no enemy and no new fight, while the rewards are kept.
  Enter("D24Z01S01");
  fighter.Do("walk 40");
  EXPECT_EQ(Count<Enemy>(), 0);
  EXPECT_TRUE(Core::InventoryManager->IsRosaryBeadOwned("RB203"));
  EXPECT_GT(Player().Stats.BeadSlots.Final(), slots);
}

TEST_F(HuskPontiffTest, BeginsAnewAfterAFallInAnyAttackAndInHisDeath) {
  for (const auto attack : {CHARGED_BLAST, MACHINEGUN_ATTACK, LASERS_ATTACK, ALT_SPIRAL_PROJECTILES, BLASTS_ATTACK}) {
    SCOPED_TRACE(engine::NameOf(attack));
    ASSERT_NO_FATAL_FAILURE(BeginFight());
    ASSERT_TRUE(RideInto("SPIRAL_PROJECTILES"));
    // The list was emptied on the way in, so a size of one proves that this attack opens the
    // fight.
    EXPECT_EQ(attacks.size(), 1u);
    EXPECT_TRUE(Shows("IDLE") || Shows("TURN"));
    Brain().QueueAttackFirst(attack);
    ASSERT_TRUE(RideInto(engine::NameOf(attack)));
    RideUntil([] { return false; }, 2.5f);
    // In the last round the blow kills him, so that the fall comes during his death instead of
    // during an attack.
    Strike(attack == BLASTS_ATTACK ? 9999 : 20);
    // Passes at once while he lives; when he is dead, it waits until the execution is offered.
    ASSERT_TRUE(RideUntil([&] { return !boss->Dead() || Brain().executionInstance; }));
    ASSERT_NO_FATAL_FAILURE(FallByLethalHit(116));
    EXPECT_EQ(Brain().GetHpPercentage(), 1);
    EXPECT_TRUE(Shows("HIDE") && !Scroll().IsScrolling() && !Brain().executionInstance);
    EXPECT_EQ(Count<Projectile>(), 0);
  }
  // After all these falls the boss must still be one that can be wounded.
  ASSERT_NO_FATAL_FAILURE(BeginFight());
  Strike(20);
  EXPECT_LT(Brain().GetHpPercentage(), 1);
}

TEST_F(HuskPontiffTest, TheHitAfterAThresholdCallsTheBlastFromWhichOnlyZuvovezeShelters) {
  ASSERT_NO_FATAL_FAILURE(BeginFight());
  // A positive number stands him to the left of the protector, where he is sheltered: 2 puts him
  // two units left, and -1 puts him one unit to the right, in the blast.
  for (const float behind : {2.f, -1.f}) {
    SCOPED_TRACE(behind);
    LeaveLife(behind > 0 ? 0.67f : 0.34f);
    // This blow crosses the threshold but must not yet call the blast; the small one after it
    // does.
    Strike(40);
    EXPECT_FALSE(Brain().IsQueued(CHARGED_BLAST));
    Strike(1);
    ASSERT_TRUE(Brain().IsQueued(CHARGED_BLAST));
    ASSERT_TRUE(RideUntil([&] { return bool(Brain().ZuvovezeProtectorInstance); }, 90));
    Player().Teleport(glm::vec2(Brain().ZuvovezeProtectorInstance->Position()) + glm::vec2(-behind, 0.1f));
    ASSERT_TRUE(RunInto("Blast"));
    EXPECT_NEAR(Brain().ZuvovezeProtectorInstance->Position().y, Player().Position().y, 0.1f) << "on the moving deck";
    wounds.clear();
    ASSERT_TRUE(RunInto("IDLE", 0.5f));
    EXPECT_EQ(wounds.empty(), behind > 0);
    ASSERT_TRUE(RideUntil([&] { return !Brain().ZuvovezeProtectorInstance; }));
    EXPECT_FALSE(Player().Status.Invulnerable);
  }
}

TEST_F(HuskPontiffTest, LasersWarnBeforeTheyBurnAndABlowSendsANeedleBack) {
  ASSERT_NO_FATAL_FAILURE(BeginFight());
  ASSERT_TRUE(RideInto("SPIRAL_PROJECTILES"));
  // Each call puts its attack at the front, so the one queued last comes first: the lasers, then
  // the needles.
  Brain().QueueAttackFirst(MACHINEGUN_ATTACK);
  Brain().QueueAttackFirst(LASERS_ATTACK);
  ASSERT_TRUE(RideInto("LASERS_ATTACK"));
  wounds.clear();
  // Two equal spans in the same beam: the first only warns, and the second has to hurt.
  for (const bool burns : {false, true}) {
    for (int frame = 0; frame < 55; ++frame) {
      // Repeated on every frame because the laser's place moves along with the arena.
      Player().Teleport(glm::vec2(Brain().TransformsForLasers[1]->Position()) + glm::vec2(0.5f, 1.5f));
      fighter.RunFrames(1);
    }
    EXPECT_EQ(wounds.empty(), !burns);
  }
  ASSERT_TRUE(RideUntil([&] { return Shows("Burst"); }));
  Player().SetOrientation(EntityOrientation::Left);
  for (int blow = 0; blow < 60 && Shows("Burst"); ++blow) {
    // Puts him back when he has come too near the boss, so that he waits for the needles at a
    // distance.
    if (Away() < 6) StandOnPlatform();
    Press(InputActions::Attack);
    fighter.RunFrames(5);
  }
  EXPECT_LT(Brain().GetHpPercentage(), 1);
}

TEST_F(HuskPontiffTest, LeavingDuringHisFirstWordsOrTheBlastGivesThePlayerBack) {
  Player().Teleport(kRoom + glm::vec2(124, 0));
  ASSERT_TRUE(fighter.RunUntil([] { return Core::Input->HasBlocker("HW_DIALOG_TIME"); }));
  // Leaves and enters again in the middle of the words; the block on the input must not outlive
  // the room.
  SetUp();
  EXPECT_FALSE(Core::Input->HasBlocker("HW_DIALOG_TIME"));

  ASSERT_NO_FATAL_FAILURE(BeginFight());
  Brain().QueueAttackFirst(CHARGED_BLAST);
  ASSERT_TRUE(RideUntil([&] { return bool(Brain().ZuvovezeProtectorInstance); }));
  // Kept before leaving, since the brain that holds it goes with the room. Afterwards it may be
  // either destroyed or merely inactive.
  const engine::Ref<engine::Object> protector = Brain().ZuvovezeProtectorInstance;
  Player().Teleport(glm::vec2(protector->Position()) + glm::vec2(-1, 0.1f));
  ASSERT_TRUE(fighter.RunUntil([] { return Player().Status.Invulnerable; }));
  Enter("D05Z01S04");
  EXPECT_FALSE(Player().Status.Invulnerable || (protector && protector->Active()));
}

TEST_F(HuskPontiffTest, TheDoorOnHisPorchLeadsBack) {
  ASSERT_NO_FATAL_FAILURE(BeginFight());
  ASSERT_NO_FATAL_FAILURE(FallByLethalHit(116));
  fighter.Do("walk 113");
  Press(InputActions::Interact);
  EXPECT_TRUE(fighter.RunUntil(
      [] { return Core::LevelManager->GetCurrentLevelName() == "D05Z01S04" && Fighter::HasControl(); }));
}

TEST_F(HuskPontiffTest, ARingHasWholeDegreesAndAtMostTwentyBalls) {
  BossSpiralProjectiles& ring = *Brain().SpiralProjectilesAttack;
  ring.ActivateAttack(7, 1, 1);
  std::vector<int> angles;
  // Adds a full turn before the remainder so that angles below zero land between 0 and 359: -52
  // becomes 308.
  for (const auto& ball : ring.currentProjectiles)
    angles.push_back(int(std::round(engine::AngleOf(ball->Position() - ring.Position()) + 360)) % 360);
  // Steps of 360 / 7, about 51.43 degrees, with the fraction cut off: the third ball is at 102.86
  // and so at 102, and the seventh at 308.57 and so at 308.
  EXPECT_EQ(angles, (std::vector{0, 51, 102, 154, 205, 257, 308}));
  ring.ActivateAttack(25, 1, 1);
  EXPECT_EQ(ring.currentProjectiles.size(), 20u);
  fighter.RunFrames(125);
  EXPECT_EQ(Count<Projectile>(), 0);
}

TEST_F(HuskPontiffTest, TheWindRisesWhereTheRingThatTravelsWasLeftInTheArena) {
  ASSERT_NO_FATAL_FAILURE(BeginFight());
  // Measured from the arena, as both move through the world during the fight.
  const auto centre = [&] {
    return Brain().WindSpiralProjectilesAttack->spinningTransform->Position().x -
           Brain().combatAreaParent->Position().x;
  };
  // Queued in reverse, so that the travelling ring comes first and the wind after it.
  Brain().QueueAttackFirst(WIND_ATTACK);
  Brain().QueueAttackFirst(ALT_SPIRAL_PROJECTILES);
  ASSERT_TRUE(RideUntil([&] { return Shows("Charge"); }) && RideUntil([&] { return !Shows("Charge"); }));
  const float left = centre();
  EXPECT_NEAR(left, -Brain().battleSize.x / 2, 0.3f) << "it has travelled to the left edge";
  ASSERT_TRUE(RideInto("WIND_ATTACK") && RideUntil([&] { return Shows("Charge"); }));
  EXPECT_NEAR(centre(), left, 0.1f);
}

TEST_F(HuskPontiffTest, PictureAndFootingStaySteadyFarFromTheOrigin) {
  constexpr float kHurry = 40;
  ASSERT_NO_FATAL_FAILURE(BeginFight());
  Brain().StopCurrentAction();
  Brain().DeathTrapLeft->SetActive(false);
  // Takes the player out of play, because nobody could ride the platforms at this speed.
  Player().Host().SetActive(false);
  // Shortens the cycle to the time in which one module passes at the hurried speed, so that the
  // floor keeps up; the old value is kept for later.
  const float cycle = std::exchange(Scroll().TimeToCycleNewModule, Scroll().ModuleWidth / kHurry);
  ASSERT_TRUE(fighter.RunUntil([] { return Scroll().Modules[0]->Position().x > kRoom.x + 130; }, 30));
  Scroll().Speed = kHurry;
  // From the room's origin at -900 this is 2000 units, or 50 seconds at 40 units a second, within
  // the limit of 60.
  ASSERT_TRUE(fighter.RunUntil([&] { return Brain().combatAreaParent->Position().x > 1100; }, 60));
  Scroll().Speed = 0;
  Scroll().TimeToCycleNewModule = cycle;
  Scroll().CycleNewModule();
  fighter.RunFrames(180);
  Scroll().Speed = 1;
  Player().Host().SetActive(true);
  StandOnPlatform();
  fighter.RunFrames(30);

  const engine::Object& camera = CameraManager::Instance->GameCamera->Host();
  const float x = Player().Position().x;
  for (int frame = 0; frame < 240; ++frame) {
    const float before = camera.Position().x;
    fighter.RunFrames(1);
    ASSERT_TRUE(Player().Status.IsGrounded) << frame;
    // The margin is a little wider than one step of 1/64, so a frame may move the camera by 0,
    // 1/64 or 2/64, but 3/64 would count as a jerk.
    ASSERT_NEAR(camera.Position().x - before, 1 / 64.f, 1 / 60.f) << frame;
    ASSERT_NEAR(camera.Position().x, Brain().combatAreaParent->Position().x, 0.04f) << frame;
  }
  // The arena has moved on by about four units in these 240 frames, but a player who stands still
  // must not be carried along.
  EXPECT_NEAR(Player().Position().x, x, 0.01f);
}
}  // namespace HuskPontiffTests
