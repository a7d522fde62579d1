/*
 * Tests the casting of prayers and what follows from it: price, duration and sound, the penance
 * that turns life and tears into fervour, the flight of the cherubs, the shots of a gem, and the
 * chalice that enemies fill. Most checks compare a value before and after a short scene in the
 * yard of WearingTest. The chalice has a fixture of its own, which kills enemies through a Fighter
 * and reads how full it is from the quest item that he owns.
 */
#include "Fighter.h"
#include "core/PoolManager.h"
#include "enemies/kinds/procession/Processioner.h"
#include "engine/scene/Scene.h"
#include "player/WearingTest.h"
#include "player/abilities/DrivePlayer.h"
#include "player/companions/AlliedCherub.h"
#include "player/prayers/FervourPenance.h"
#include "player/prayers/PrayerUse.h"
#include "progression/SkillManager.h"
#include "ui/UIController.h"
#include "ui/hud/PlayerFervour.h"

namespace {

class PrayingTest : public WearingTest {
 protected:
  static constexpr const char* kChallenge = "D14Z98S01";
  // A bare level, used only for the test of the barred way back.
  static inline const bool challenge = AddLevel(kChallenge);
};

TEST_F(PrayingTest, APrayerIsPaidForLastsItsTimeAndNeedsFervourGroundAndAnEndOfTheLast) {
  // Gives the fervour lost by one press of the button, so 0 means that the cast was refused.
  const auto paid = [] {
    const float before = Player().CurrentFervour();
    Tap(InputActions::Prayer, 1.1f);
    return before - Player().CurrentFervour();
  };
  WearPrayer("PR06");
  Wear(Items().GetSword("HE01"));  // five seconds more
  // He is still in the air when he presses, so nothing may be paid.
  Put({0, 4});
  RunFrames(3);
  EXPECT_EQ(paid(), 0);
  // One less than the price of 30.
  Stats().Fervour.SetCurrent(29);
  EXPECT_EQ(paid(), 0);
  Stats().Fervour.SetToCurrentMax();
  EXPECT_EQ(paid(), 30);
  Stats().Fervour.SetToCurrentMax();
  // Fervour is full again, so only the running prayer can refuse this cast.
  EXPECT_EQ(paid(), 0);
  RunSeconds(8.2f);
  // The two waits of 1.1 seconds and these 8.2 make about 10.4 since the cast, and half of the
  // timer is left. After 10.1 seconds more it has to be over.
  EXPECT_NEAR(PlayerFervour::Instance->prayerTimer->amount, 0.5f, 0.01f);
  EXPECT_TRUE(PlayerFervour::Instance->normalPrayerInUse->ActiveSelf());
  for (const auto& ring : {PlayerFervour::Instance->normalPrayerInUse, PlayerFervour::Instance->pe02PrayerInUse})
    EXPECT_LT(ring->Get<engine::Image>()->colour.a, PlayerFervour::Instance->prayerTimer->colour.a / 2)
        << "what is spent looks like what is left";
  Picture("timer");
  RunSeconds(10.1f);
  EXPECT_FALSE(PlayerFervour::Instance->normalPrayerInUse->ActiveSelf());
  Stats().Fervour.SetToCurrentMax();
  EXPECT_EQ(paid(), 30);
}

TEST_F(PrayingTest, ItsSoundEndsWithAPrayerThatIsCutShort) {
  const auto sounds = [] {
    return std::ranges::any_of(engine::Sounds::Find("event:/SFX/Zerizazu/Prayers/ZerizazuFervor").Instances(),
                               [](auto& one) { return one.State() == engine::PlaybackState::PLAYING; });
  };
  WearPrayer("PR06");
  for (const bool walks : {false, true}) {
    Settle();
    Tap(InputActions::Prayer);
    ASSERT_TRUE(RunUntil(sounds, 2));
    // First the prayer is ended by force; in the second round he is led away in the middle of it.
    walks ? Player().DrivePlayer->MoveToPosition(Here({2, 0}), EntityOrientation::Left)
          : Player().PrayerCast->ForcePrayerEnd();
    RunSeconds(0.5f);
    EXPECT_FALSE(sounds()) << (walks ? "on the walk to an altar" : "when its cherubs are gone");
  }
}

TEST_F(PrayingTest, PenanceTradesLifeAndTearsForFervourAndNeverShoots) {
  Core::SkillManager->GetSkill("RANGED_1")->unlocked = true;
  const float cost = Player().Penance->GetPurgeCost();
  // The first row gives 15 life and the cost for 25 fervour: 40 life becomes 25, cost + 1 tears
  // become 1, and 10 fervour becomes 35. The second holds on for 3 seconds with tears for more and
  // still pays once. Then come refusals: life of just 15, and tears that only equal the cost. The
  // last lets go too early, and loses 7 fervour but neither life nor tears.
  const struct {
    float life, tears, heldSeconds, fervourGained;
  } cases[] = {{40, cost + 1, 0.6f, 25},
               {40, cost * 9, 3, 25},
               {15, cost + 1, 1, 0},
               {40, cost, 1, 0},
               {40, cost + 1, 0.1f, -7}};
  for (const auto& one : cases) {
    Stats().Life.SetCurrent(one.life);
    Stats().Purge.SetCurrent(one.tears);
    Stats().Fervour.SetCurrent(10);
    // Only the row held for 3 seconds begins with a dash; those held for 1 second do not.
    if (one.heldSeconds > 1) Tap(InputActions::Dash);  // he may ask for it before another move is over
    engine::Input::Press(InputActions::Range_Attack);
    RunSeconds(one.heldSeconds);
    engine::Input::Release(InputActions::Range_Attack);
    RunSeconds(1.55f);
    const bool done = one.fervourGained > 0;
    EXPECT_EQ(Player().CurrentFervour(), 10 + one.fervourGained) << &one - cases;
    // As a number done is 1 or 0, so a refused penance must leave life and tears as they were.
    EXPECT_EQ(Player().CurrentLife(), one.life - 15 * done);
    EXPECT_EQ(Stats().Purge.Current(), one.tears - cost * done);
    EXPECT_FALSE(Core::Input->InputBlocked());
  }

  // A plunge allows shots again while the button is still held.
  Core::SkillManager->GetSkill("VERTICAL_1")->unlocked = true;
  // Without tears no penance can be done, so any change of the 10 fervour would come from a shot.
  Stats().Purge.SetCurrent(0);
  Stats().Fervour.SetCurrent(10);
  engine::Input::Press(InputActions::Range_Attack);
  RunSeconds(0.6f);
  Put({0, 5});
  // Down together with attack, in the air, makes the plunge.
  engine::Input::SetAxis(InputActions::Move_Vertical, -1);
  engine::Input::Press(InputActions::Attack);
  ASSERT_TRUE(RunUntil([] { return Player().Animator->IsName("VerticalAttackLanding"); }, 2));
  engine::Input::SetAxis(InputActions::Move_Vertical, 0);
  engine::Input::Release(InputActions::Attack);
  RunSeconds(2);
  engine::Input::Release(InputActions::Range_Attack);
  RunSeconds(0.5f);
  EXPECT_EQ(Player().CurrentFervour(), 10);
}

TEST_F(PrayingTest, CherubsFlyPastABearerAndASoulWhomNothingHurts) {
  WearPrayer("PR05");
  // He stands between the player and the victim, so the cherubs have to pass him.
  auto& bearer = Spawn<Processioner>("Enemies/Processioner", {2.2f, 0});
  bearer.ChainedAngelComposition = false;  // they would attack his angel
  auto& soul = Spawn<Enemy>("Enemies/Ghost");
  RunFrames(1);
  soul.SetEnabled(false);          // or it might fly away
  soul.SetPosition(Here({1, 2}));  // right before them
  const Enemy& victim = Victim(4.5f);
  Tap(InputActions::Prayer, 6);
  // All three cherubs must reach the victim, for 28 each: 1000 - 84 leaves 916.
  EXPECT_EQ(victim.CurrentLife(), 1000 - 3 * 28);
  soul.Host().Destroy();
  bearer.Host().Destroy();
}

TEST_F(PrayingTest, TheLastCherubEndsThePrayerAndStraysDoNotSpoilTheNext) {
  const auto cherubs = [] { return engine::Scene::FindAll<AlliedCherub>(); };
  const auto launched = [&] {
    return std::ranges::any_of(cherubs(), [](AlliedCherub* one) { return one->Behaviour->IsLaunched(); });
  };
  WearPrayer("PR05");
  Enemy& guard = Victim(4);
  // Cherubs do not set out against one who guards, so after 3 seconds all three still wait.
  guard.IsGuarding = true;
  Tap(InputActions::Prayer, 3);
  EXPECT_EQ(cherubs().size(), 3u);
  guard.IsGuarding = false;
  guard.SetPosition(Here({6.5f, 0}));
  ASSERT_TRUE(RunUntil(launched, 0.2f));
  // The target vanishes while they are in flight. The strays must be gone in the end, and the
  // casts below must still do full damage.
  guard.Host().Destroy();
  RunSeconds(14);
  EXPECT_TRUE(cherubs().empty());

  for (int cast = 0; cast < 3; ++cast) {  // the third takes stored cherubs
    Settle();
    const Enemy& victim = Victim(5);
    Tap(InputActions::Prayer, 3);
    EXPECT_FALSE(Player().PrayerCast->IsUsingAbility);
    RunSeconds(1);
    EXPECT_EQ(victim.CurrentLife(), 1000 - 3 * 28);
    EXPECT_TRUE(cherubs().empty());
  }

  Settle();
  Enemy& hider = Victim(5);
  Tap(InputActions::Prayer);
  ASSERT_TRUE(RunUntil(launched, 3));
  // For two seconds in mid-flight the victim has no area that can be hurt. It is then given back,
  // and at least one cherub must still strike.
  const engine::Ref<DamageArea> area = std::exchange(hider.EntityDamageArea, {});
  RunSeconds(2);
  hider.EntityDamageArea = area;
  RunSeconds(4);
  EXPECT_LT(hider.CurrentLife(), 1000) << "they do not wait until it can be hurt";
}

TEST_F(PrayingTest, TheGemShootsThriceAndPoolsDoNotGrowWithDoors) {
  // The number of copies in the pool, whether in use or not; another entry into the level must not
  // add to it.
  const auto pooled = [] { return PoolManager::Instance()->Host().Child("shard pool")->Children().size(); };
  const size_t copies = pooled();
  Enter(kYard);
  Settle();
  EXPECT_EQ(pooled(), copies);

  const auto shots = [] { return engine::Sounds::Played("event:/SFX/Zerizazu/Items/Shard").size(); };
  const size_t before = shots();
  Wear(Items().GetRosaryBead("RB03"));
  // The dash readies the gem. Of the five strokes that follow only three may shoot.
  Tap(InputActions::Dash, 0.5f);
  for (int stroke = 0; stroke < 5; ++stroke) Tap(InputActions::Attack, 0.45f);
  EXPECT_EQ(shots() - before, 3u);
}

TEST_F(PrayingTest, TheWayBackIsBarredInSomeLevels) {
  Enter(kChallenge);
  Settle();
  WearPrayer("PR202");
  Tap(InputActions::Prayer, 0.6f);
  EXPECT_TRUE(Player().Status.Invulnerable);
  RunSeconds(0.7f);
  // By now the cast has ended without a journey, and has to leave him free to move, open to wounds
  // and at normal speed.
  EXPECT_FALSE(Player().Status.Invulnerable || Core::Input->InputBlocked() || Core::LevelManager->InsideChangeLevel);
  EXPECT_EQ(Player().Animator->speed, 1);
}

// ---- the chalice

class ChaliceTest : public WearingTest {
 protected:
  // The ids are joined, so owning two stages at once gives a string like QI75QI76 and fails the
  // comparison.
  static std::string Held() {
    std::string held;
    for (const char* id : {"QI75", "QI76", "QI77"})
      if (Items().IsOwned(Items().GetBaseObject(id, ItemType::Quest))) held += id;
    return held;
  }
  static void Slay(const std::string& kind) {
    Settle();
    // The reference becomes empty if the enemy is destroyed, and the loop below tests it for that
    // before it reads Dead.
    const engine::Ref<Enemy> enemy = &Spawn<Enemy>("Enemies/" + kind, {4, 0});
    enemy->Stats.Life.Build(1, 0, 1);
    Fighter fighter;
    // He must not die in the fight, for a death empties the chalice.
    fighter.unkillable = true;
    // The limit keeps a fight that can't be won from going on for ever; the caller then sees it
    // from the chalice.
    for (int frame = 0; frame < 3600 && enemy && !enemy->Status.Dead; ++frame) fighter.Fight(*enemy);
  }
};

TEST_F(ChaliceTest, IsFilledByThreeKindsAndPouredOut) {
  Items().AddQuestItem("QI75");
  // What he should hold after each kill, in this order. The nun adds nothing. The barrel brings
  // the second stage, which stays through the fool and the acolyte until the swimmer completes it.
  // The door after each kill shows that the stage is kept.
  const std::pair<const char*, const char*> kills[] = {
      {"Nun", "QI75"}, {"cellar-barrel", "QI76"}, {"Fool", "QI76"}, {"Acolyte", "QI76"}, {"Swimmer", "QI77"}};
  for (const auto& [name, held] : kills) {
    Slay(name);
    Enter(kYard);
    EXPECT_EQ(Held(), held) << name;
  }
  Put({-4, 0});
  RunSeconds(1);
  Tap(InputActions::Interact, 1);
  EXPECT_TRUE(Core::Events->GetFlag("D01Z05S23_CHALICEPUZZLE"));
  EXPECT_EQ(Held(), "");
}

TEST_F(ChaliceTest, RunsDryAtADeathAndAtTravelsAndFillsAgainAtOnce) {
  const auto arrive = [] {
    // The journey may not have begun yet, and then the condition below would hold at once.
    RunSeconds(2);
    RunUntil([] { return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked(); });
  };
  const std::function<void()> ways[] = {
      [] { Die(); }, [&] { WearPrayer("PR202"), Tap(InputActions::Prayer), arrive(); },
      [&] { Core::SpawnManager->SpawnFromTeleportOnPrieDieu(kYard, true), arrive(); },
      [] {
        // The first star gives the element found and the second what it points to.
        const TeleportDestination& stone =
            **std::ranges::find_if(Core::SpawnManager->GetAllTeleports(), [](const auto& one) { return one->useInUI; });
        Core::SpawnManager->SetTeleportActive(stone.id, true);
        SpawnManager::OnTeleport(stone.teleportName);  // its room is not among the test's levels
        Enter(kYard);
      }};
  Items().AddQuestItem("QI75");
  // Each way is gone twice, first with a chalice partly filled and then with an empty one. The
  // fool at the start of the next round shows that it still fills.
  for (const auto& way : ways) {
    Slay("Fool");
    EXPECT_EQ(Held(), "QI76");
    Settle();
    way();
    EXPECT_EQ(Held(), "QI75") << &way - ways;
    EXPECT_TRUE(UIController::instance->IsShowingPopUp()) << &way - ways;
    Settle();
    way();  // the empty one must go on listening
  }
}

}  // namespace
