/*
 * Shows for each item that it changes one measurable thing in the expected direction, and that
 * nothing of it stays once it is taken off. A row of the table joins items with a measure, a
 * function that plays a scene in the yard and answers with a number. The parameterised test takes
 * that number without the item, then with it: at first, when put on again, after a door and after
 * a death. Between these it compares a list of the player's attributes with how they were at the
 * start. The tests at the end cover what doesn't fit a row, and check that no wearable item lacks
 * one.
 */
#include <map>

#include "core/PoolManager.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/framework/EnemyHealthBar.h"
#include "engine/content/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sounds.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/CheckTrap.h"
#include "player/WearingTest.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/Dash.h"
#include "player/companions/AlliedCherub.h"
#include "player/companions/Familiar.h"
#include "player/companions/HoveringSummon.h"
#include "player/prayers/PrayerUse.h"
#include "player/sword/ZerizazuAttack.h"
#include "progression/PenitenceManager.h"
#include "progression/SkillManager.h"
#include "projectiles/Projectile.h"
#include "projectiles/TileableBeamLauncher.h"

namespace {

// Each measure plays a short scene, and answers with a number that an item changes.
struct Measure : WearingTest {
  // Gives the change of the stat over the scene, so a loss is negative and the callers that
  // measure damage turn the sign. A victim named in the first argument is spawned before the scene
  // starts. The stat is held by reference and read again afterwards, so its owner must still
  // exist.
  template <class F>
  static float Gain(const VariableAttribute& stat, F scene) {
    const float before = stat.Current();
    scene();
    return stat.Current() - before;
  }
  // Counts how often the condition is asked, the last time included, so the answer is at least 1.
  // That one is there with and without the item, and drops out of the comparison.
  template <class F>
  static float FramesWhile(F holds) {
    float frames = 0;
    RunUntil([&] { return ++frames, !holds(); });
    return frames;
  }
  static void Strike() { Tap(InputActions::Attack, 0.6f); }
  static void Drink() { Tap(InputActions::Flask, 1.1f); }
  static void Pray() { Tap(InputActions::Prayer, 1.1f); }

  // ---- what he deals
  static float Stroke() { return -Gain(Victim(1.8f).Stats.Life, Strike); }
  // The left side of the comma runs first: the flasks are emptied, then the stroke is measured.
  static float StrokeWithoutFlasks() { return Stats().Flask.SetCurrent(0), Stroke(); }
  // The wound may push him, so he is put back at the middle, where the victim is in reach.
  static float StrokeAfterAWound() { return Wound<>(), RunSeconds(1), Put({0, 0}), Stroke(); }
  // What a kill adds to the next stroke: if the cold one takes 20 and the one after the kill 25,
  // the answer is 5.
  static float WarmthOfAKill() {
    const float cold = Stroke();
    LifeOfAKill();
    return Stroke() - cold;
  }
  static float Shot() {
    Core::SkillManager->GetSkill("RANGED_1")->unlocked = true;
    return -Gain(Victim(3).Stats.Life, [] { Tap(InputActions::Range_Attack, 1.5f); });
  }
  static float StrokesFromAfarAfterADash() {
    Tap(InputActions::Dash, 0.7f);
    // The dash has carried him away, and the victim has to stand at 6 from where he strikes.
    Put({0, 0});
    return -Gain(Victim(6).Stats.Life, [] { Strike(), Strike(); });
  }
  static float ShotsStruckDown() {
    const engine::Ref<Projectile> shot =
        TakeFromPool(engine::Assets::Template("Projectiles/Ember"), Here({2, 1}))->Get<Projectile>();
    Strike();
    const bool gone = !shot->Host().Active();
    // A shot that was not struck down is put out here, so that it can't fly into the next measure.
    shot->Host().SetActive(false);
    return gone;
  }
  // A product, so the answer is 0 if the level is 0 or if the stroke takes nothing.
  static float SwordLevel() { return float(Player().ZerizazuAttack->CurrentLevel()) * Stroke(); }

  // ---- what he takes
  template <DamageElement element = DamageElement::Normal>
  static float Wound() {
    const Hit hit{.DamageType = DamageType::Normal, .DamageElement = element, .DamageAmount = 10};
    return -Gain(Stats().Life, [&] { Player().Damage(hit); });
  }
  // The two frames give an item that watches for low life time to notice it. The hit of 10 is less
  // than the 15 left.
  static float WoundNearDeath() { return Stats().Life.SetCurrent(15), RunFrames(2), Wound<>(); }
  static float WoundWhileDrinking() { return Tap(InputActions::Flask, 0.2f), Wound<>(); }
  static float ParriesFromBehind() {
    // Settle has turned him to the right, so this one stands behind him.
    Enemy& enemy = Victim(-2);
    enemy.SetOrientation(EntityOrientation::Right);
    Tap(InputActions::Parry, 0.15f);
    Player().Damage(Hit{.AttackingEntity = &enemy.Host(), .DamageAmount = 10});
    // True only if the hit took nothing from the 40 of Settle and he has turned round to the
    // enemy.
    return Player().CurrentLife() == 40 && Player().Status.Orientation == EntityOrientation::Left;
  }

  // ---- what he gains
  static float MostLife() {
    // 1000 is meant to lie above his maximum, so the gain is what was missing: with a maximum of
    // 80 and the 40 of Settle, 40.
    return Gain(Stats().Life, [] { Stats().Life.SetCurrent(1000); });
  }
  // Settle has just filled it, so the current value is the maximum.
  static float MostFervour() { return Stats().Fervour.Current(); }
  // Emptied first, for a full bar could show no gain. The stroke here is the scene, and its own
  // answer is dropped.
  static float FervourOfAStroke() { return Stats().Fervour.SetCurrent(0), Gain(Stats().Fervour, Stroke); }
  static float FervourOfAWait() {
    return Stats().Fervour.SetCurrent(0), Gain(Stats().Fervour, [] { RunSeconds(1.1f); });
  }
  static float FervourOfAFlask() { return Stats().Fervour.SetCurrent(0), Gain(Stats().Fervour, Drink); }
  static float LifeOfAFlask() { return Stats().Life.SetCurrent(5), Gain(Stats().Life, Drink); }
  // The victim has 1 life, so one stroke kills it.
  static float LifeOfAKill() { return Victim(1.8f, 1), Gain(Stats().Life, Strike); }
  static float TearsOfAKill() { return Victim(1.8f, 1), Gain(Stats().Purge, Strike); }
  static float GuiltOfADeath() {
    Die();
    const int drops = Core::GuiltManager->GetDropsCount();
    // Cleared after the count, so that the next death is not counted on top of this one.
    Core::GuiltManager->ResetGuilt(false);
    return float(drops);
  }
  static float MothsOfADeath() {
    GuiltOfADeath();
    // RB31 has taken the place of RB30 in the slot. It is then removed and RB30 put on again, so
    // that the scene can be played once more.
    const bool hatched = Items().IsRosaryBeadEquipped("RB31") && !Items().IsRosaryBeadOwned("RB30");
    Items().RemoveRosaryBead("RB31");
    if (hatched) Wear(Items().GetRosaryBead("RB30"));
    return hatched;
  }

  // ---- how he moves
  static float WalkFrom(float x, float seconds) {
    Put({x, 0});
    RunFrames(5);
    // The button stays down when the measure ends; the Settle before the next one lets go of it.
    engine::Input::Press(InputActions::Move_Horizontal);
    RunSeconds(seconds);
    return Player().Position().x - Here({x, 0}).x;
  }
  static float Walk() { return WalkFrom(0, 0.5f); }
  static float WalkInMud() { return WalkFrom(kMud, 0.4f); }
  static float RunAfterADash() {
    engine::Input::Press(InputActions::Move_Horizontal);
    Tap(InputActions::Dash, 1.1f);
    return Player().Position().x - Here().x;
  }
  static float WaitForADash() {
    return Tap(InputActions::Dash), FramesWhile([] { return !Player().Dash->ReadyToUse(); });
  }
  static float FramesIn(engine::AnimatorId state) {
    // If he never comes into this state, the count below ends at its first question and gives 1.
    RunUntil([&] { return Player().Animator->IsName(state); }, 3);
    return FramesWhile([&] { return Player().Animator->IsName(state); });
  }
  // Dropped from 14 above the ground, so that he lands hard.
  static float TimeToGetUp() { return Put({0, 14}), FramesIn("HardLanding"); }
  static float TimeToDrink() { return Tap(InputActions::Flask), FramesIn("Healing"); }
  // The prayer is needed both with and without the bead, so the measure puts it on by itself.
  static float TimeToPray() { return WearPrayer("PR01"), Tap(InputActions::Prayer), FramesIn("AuraTransform"); }

  // ---- what the yard does
  static float Poisoning() {
    return Put({kPoison, 0}), -Gain(Stats().Life, [] { RunSeconds(1); });
  }
  static float SurvivesTheAbyss() {
    Put(kAboveTheAbyss);
    RunSeconds(1.5f);
    // Being alive is not enough: he must also stand on the ground near the middle again, or the
    // answer is 0.
    if (!Player().Status.Dead) return Player().Status.IsGrounded && std::abs(Player().Position().x - Here().x) < 2;
    // He is brought back and freed of guilt even when the measure fails him, since the next one
    // needs him alive.
    ComeBack();
    Core::GuiltManager->ResetGuilt(false);
    return 0;
  }
  static float RingsAtTheWall() {
    // The difference is taken because the list of played sounds goes back further than this scene.
    const auto rung = [] { return float(engine::Sounds::Played("event:/SFX/Zerizazu/Items/HandBell").size()); };
    const float before = rung();
    Put({kAltar, 0});
    RunSeconds(6.2f);
    return rung() - before;
  }
  // After a second he either still stands up there or has fallen to the ground, where the height
  // is about 0.
  static float HeightOnTheHiddenPath() { return Put(kAboveThePath), RunSeconds(1), Player().Position().y - Here().y; }
  static float HeightUpTheRoot() {
    Put({kRoot, 0});
    RunSeconds(2);
    engine::Input::Press(InputActions::Move_Vertical);
    RunSeconds(1);
    const float height = Player().Position().y - Here().y;
    // The height is read already; he climbs down again so that the next Settle can find him at
    // rest.
    engine::Input::SetAxis(InputActions::Move_Vertical, -1);
    RunSeconds(1.5f);
    return height;
  }
  static float Familiars() { return float(engine::Scene::FindAll<Familiar>().size()); }
  static float BarsOfLife() {
    // A wound comes first, for an enemy's bar is counted only while it is enabled.
    Stroke();
    return float(std::ranges::count_if(engine::Scene::FindAll<EnemyHealthBar>(), &EnemyHealthBar::IsEnabled));
  }

  // ---- prayers; the victim stands beyond the shock of the cast, unless the prayer stays as near
  template <int tenths>
  static float Prayed() {
    return -Gain(Victim(tenths / 10.f).Stats.Life, [] {
      Tap(InputActions::Prayer, 0.3f);
      for (int shot = 0; shot < 8; ++shot) {
        RunSeconds(0.25f);
        Picture(std::to_string(shot));
      }
    });
  }
  static float PrayedPoison() {
    Pray();
    // The poison stays where he prayed. He steps away, so what the victim loses there does not
    // come from him.
    Put({-3, 0});
    return -Gain(Victim(0.5f).Stats.Life, [] { RunSeconds(0.8f), Picture("poison"); });
  }
  static float PrayedStuns() {
    const engine::Ref<Enemy> enemy = &Victim(3);
    Tap(InputActions::Prayer, 0.6f);
    Picture("stun");
    return enemy->IsStunt;
  }
  // The life he gets back from a stroke while the prayer lasts; the stroke's own answer is
  // dropped.
  static float PrayedLife() { return Pray(), Picture("thirst"), Gain(Stats().Life, Stroke); }
  static float PrayedTears() { return Pray(), Picture("harvest"), TearsOfAKill(); }
  static float PrayedStroke() {
    Pray();
    RunSeconds(0.5f);
    // The last half second leaves time for blows that land later than his own.
    return -Gain(Victim(1.8f).Stats.Life, [] { Strike(), Picture("stroke"), RunSeconds(0.5f); });
  }
  static float PrayedWound() { return Pray(), Wound<>(); }
  static float PrayedHome() {
    Tap(InputActions::Prayer, 1);
    Picture("home");
    RunSeconds(1);
    RunUntil([] { return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked(); });
    // Settle had put him in the middle, 7.5 away from the altar, so being within 2 of it means
    // that he was carried there.
    return std::abs(Player().Position().x - Here({kAltar, 0}).x) < 2;
  }
};

// The items of one row are tried one after another, not together, and each must pass by itself.
struct Row {
  std::vector<std::string> items;
  float (*measure)();
  int change;  // 1: the item raises the measure; -1: it lowers it
};
// The first item names the row, and so the test. The name must therefore be unique in the table
// and made of letters, digits or underscores.
void PrintTo(const Row& row, std::ostream* out) { *out << row.items.front(); }

using M = Measure;
// The sign tells only the direction and not whether it does him good: HE01 has 1 because he takes
// a heavier wound with it.
const Row kRows[] = {{{"RB01"}, M::WarmthOfAKill, 1},
                     {{"HE06"}, M::Stroke, 1},
                     {{"RB02"}, M::ParriesFromBehind, 1},
                     {{"RB03"}, M::StrokesFromAfarAfterADash, 1},
                     {{"RB04"}, M::Wound<DamageElement::Fire>, -1},
                     {{"RB05", "HE04"}, M::TearsOfAKill, 1},
                     {{"RB06"}, M::Wound<DamageElement::Magic>, -1},
                     {{"RB07"}, M::TimeToPray, -1},
                     {{"RB08"}, M::TimeToDrink, -1},
                     {{"RB09"}, M::Familiars, 1},
                     {{"RB10"}, M::WoundNearDeath, -1},
                     {{"RB11"}, M::Wound<DamageElement::Toxic>, -1},
                     {{"RB12"}, M::Wound<DamageElement::Lightning>, -1},
                     {{"RB13"}, M::Wound<DamageElement::Contact>, -1},
                     {{"RB14"}, M::LifeOfAKill, 1},
                     {{"RB15"}, M::TimeToGetUp, -1},
                     {{"RB16", "HE02"}, M::FervourOfAStroke, 1},
                     {{"RB17", "RB18", "RB19"}, M::MostLife, 1},
                     {{"RB20", "RB102"}, M::LifeOfAFlask, 1},
                     {{"RB21"}, M::StrokeWithoutFlasks, 1},
                     {{"RB22"}, M::Wound<>, -1},
                     {{"RB23"}, M::StrokeAfterAWound, 1},
                     {{"RB24", "RB25", "RB26"}, M::MostFervour, 1},
                     {{"RB27"}, M::WaitForADash, -1},
                     {{"RB28"}, M::WoundWhileDrinking, -1},
                     {{"RB29"}, M::Shot, 1},
                     {{"RB30"}, M::MothsOfADeath, 1},
                     {{"RB31"}, M::GuiltOfADeath, -1},
                     {{"RB101"}, M::FervourOfAWait, 1},
                     {{"RB103"}, M::FervourOfAFlask, 1},
                     {{"RB203"}, M::Walk, 1},
                     {{"HE01"}, M::Wound<>, 1},
                     {{"HE03"}, M::MostLife, -1},
                     {{"HE05"}, M::WaitForADash, 1},
                     {{"HE07"}, M::Wound<DamageElement::Contact>, 1},
                     {{"HE08"}, M::RunAfterADash, 1},
                     {{"HE10"}, M::ShotsStruckDown, 1},
                     {{"HE201"}, M::SwordLevel, 1},
                     {{"RE01"}, M::WalkInMud, 1},
                     {{"RE02"}, M::Poisoning, -1},
                     {{"RE03"}, M::SurvivesTheAbyss, 1},
                     {{"RE04"}, M::RingsAtTheWall, 1},
                     {{"RE05"}, M::HeightOnTheHiddenPath, 1},
                     {{"RE06"}, M::BarsOfLife, 1},
                     {{"RE10"}, M::HeightUpTheRoot, 1},
                     {{"PR01", "PR05", "PR07", "PR08", "PR09", "PR10", "PR12"}, M::Prayed<55>, 1},
                     {{"PR02", "PR03"}, M::Prayed<19>, 1},
                     {{"PR04"}, M::PrayedLife, 1},
                     {{"PR06"}, M::PrayedTears, 1},
                     {{"PR11"}, M::PrayedPoison, 1},
                     {{"PR13"}, M::PrayedStuns, 1},
                     {{"PR14", "PR17", "PR201"}, M::PrayedStroke, 1},
                     {{"PR15", "PR16"}, M::PrayedWound, -1},
                     {{"PR202"}, M::PrayedHome, 1}};

class WornItemsTest : public WearingTest, public testing::WithParamInterface<Row> {
 protected:
  using Condition = std::map<std::string, double>;

  static BaseInventoryObject* Find(const std::string& id) {
    // The kind is not written in the rows, so each of the four is asked in turn; null if none
    // knows the id.
    for (const ItemType type : {ItemType::Bead, ItemType::Prayer, ItemType::Relic, ItemType::Sword})
      if (BaseInventoryObject* item = Items().GetBaseObject(id, type)) return item;
    return nullptr;
  }

  static int ThingsPrayedFor() {
    static const std::vector<std::string> templates = engine::Templates::In("prayers");
    int count = int(engine::Scene::FindAll<AlliedCherub>().size() + engine::Scene::FindAll<HoveringSummon>().size());
    for (const engine::Object* pool : PoolManager::Instance()->Host().Children())
      for (const engine::Object* copy : pool->Children())
        count += copy->Active() && !copy->Get<TileableBeamLauncher>() &&  // a spent beam stays, unseen
                 std::ranges::count(templates, "prayers/" + copy->name);
    return count;
  }

  // All that an item may change about the player.
  static Condition HowHeIs() {
    Zerizazu& he = Player();
    const auto& trail = *he.Host().GetBelow<GhostTrailGenerator>();
    // Numbers, switches and colours all become doubles, so that two conditions can be compared as
    // whole maps. An item that changes something else about him needs an entry here, or what it
    // leaves behind goes unnoticed.
    Condition all = {{"walk", he.PlatformCharacterController->MaxWalkingSpeed()},
                     {"walk after a dash", he.Dash->DefaultMoveSetting.Speed},
                     {"sword level", he.ZerizazuAttack->CurrentLevel()},
                     {"sword colour", int(he.ZerizazuAttack->AttackColor)},
                     {"parries in front", he.ZerizazuAttack->Sword()->CheckParryEnemyDirection},
                     {"gains fervour", he.obtainsFervour},
                     {"leaves guilt", he.GuiltDrop},
                     {"changes hearts", he.AllowEquipSwords},
                     {"invulnerable", he.Status.Invulnerable},
                     {"protected", he.DamageArea->PrayerProtectionEnabled},
                     {"heavy strokes", he.ZerizazuAttack->IsHeavyAttackPrayerEquipped},
                     {"familiars", Measure::Familiars()},
                     {"spared by abysses", he.TrapChecker->AvoidTrapDamage},
                     {"animation", he.Animator->speed},
                     {"drinking", he.Animator->Number("HEALING_SPEED_MULTIPLIER")},
                     {"praying", he.Animator->Number("PRAYER_SPEED_MULTIPLIER")},
                     {"trail", trail.EnableGhostTrail},
                     {"trail colour", trail.TrailColor.g},
                     {"tinted", he.SpriteRenderer->SharedMaterial()->HasKeyword("COLOR_LERP_ON")},
                     {"casting", he.PrayerCast->IsUsingAbility},
                     {"blocked", Core::Input->InputBlocked()},
                     {"fervour flasks", Core::PenitenceManager->UseFervourFlasks},
                     {"things prayed for", ThingsPrayedFor()}};
    for (int stat = 0; stat < EntityStats::kStatsCount; ++stat) {
      const auto type = EntityStats::StatsTypes(stat);
      // Rounded to thousandths, so that tiny remains of adding and taking away a bonus don't
      // count: 1.0001 and 1 both give 1000.
      all[std::string(engine::NameOf(type))] = std::round(he.Stats.GetByType(type)->Final() * 1000);
    }
    return all;
  }

  static float Measured() {
    // Runs after the item is put on, so fervour and flasks are filled up to the maximum that the
    // item gives.
    Settle();
    return GetParam().measure();
  }

  // An effect that is running may take its time.
  static void TakeOffAndExpect(const Condition& before) {
    Items().RemoveEquipableObjects();
    Settle();
    // Stops at the first second in which all is as before. The loop below then compares entry by
    // entry, so that a failure names the attribute.
    for (int second = 0; second < 20 && HowHeIs() != before; ++second) RunSeconds(1);
    for (const auto& [what, value] : HowHeIs()) EXPECT_EQ(value, before.at(what)) << what;
  }
};

TEST_P(WornItemsTest, ActsAlsoAfterADoorAndADeathAndLeavesNoTrace) {
  // What an earlier prayer left in the scene must be gone first, or it would become part of the
  // condition to return to.
  RunUntil([] { return ThingsPrayedFor() == 0; });
  const Condition before = HowHeIs();
  const float bare = Measured();
  const auto expectEffect = [&](const char* when) {
    const float worn = Measured();
    // Multiplied by the sign, both directions become a positive number: a wound of 10 that falls
    // to 8 with a change of -1 gives 2.
    EXPECT_GT((worn - bare) * float(GetParam().change), 0.01f) << when << ": " << worn << " instead of " << bare;
  };
  for (const std::string& id : GetParam().items) {
    SCOPED_TRACE(id);
    Wear(Find(id));
    expectEffect("at first");
    TakeOffAndExpect(before);

    Wear(Find(id));
    expectEffect("put on again");
    Enter(kYard);
    expectEffect("after a door");
    Die();
    Core::GuiltManager->ResetGuilt(false);
    if (!Items().IsOwned(Find(id))) Items().RemoveRosaryBead("RB31"), Wear(Find(id));  // the cocoon has hatched
    expectEffect("after a death");
    TakeOffAndExpect(before);
  }
  // The measures themselves must leave nothing behind either. The tolerance is wider than 0.01
  // because a scene needn't run quite alike twice.
  EXPECT_NEAR(Measured(), bare, 0.15f);
}

INSTANTIATE_TEST_SUITE_P(Each, WornItemsTest, testing::ValuesIn(kRows), testing::PrintToStringParamName());

// It belongs to WearingTest because GoogleTest does not let TEST_F and TEST_P share one suite. An
// item added to the game without a row fails here by its id.
TEST_F(WearingTest, EveryItemThatCanBeWornHasARow) {
  for (const ItemType type : {ItemType::Bead, ItemType::Prayer, ItemType::Relic, ItemType::Sword})
    for (const std::string& id : InventoryManager::GetAllIds(type))
      EXPECT_TRUE(std::ranges::any_of(kRows, [&](const Row& row) { return std::ranges::count(row.items, id); })) << id;
}

TEST_F(WearingTest, ASprintEndsInMud) {
  Wear(Items().GetSword("HE08"));
  Put({3, 0});
  // Held to the end of the test, so he runs on from 3 into the mud at 12.
  engine::Input::SetAxis(InputActions::Move_Horizontal, 1);
  Tap(InputActions::Dash, 0.6f);
  const auto& trail = *Player().Host().GetBelow<GhostTrailGenerator>();
  EXPECT_TRUE(trail.EnableGhostTrail);
  RunSeconds(1);
  EXPECT_FALSE(trail.EnableGhostTrail);
  // The first sprint has been heard already; only the second dash, in the mud, is to be judged.
  engine::Sounds::ForgetPlays();
  Tap(InputActions::Dash, 0.6f);
  EXPECT_TRUE(engine::Sounds::Played("event:/SFX/Zerizazu/Items/Sprint").empty()) << "it can't begin there";
}

// Or a prayer that hurts or protects would pay for the next one.
TEST_F(WearingTest, NoBeadGathersFervourWithoutAStroke) {
  for (const char* id : {"RB13", "RB16"}) {
    Wear(Items().GetRosaryBead(id));
    WearPrayer("PR11");
    Tap(InputActions::Prayer, 1.1f);
    Victim(0.5f);
    // Protected under a name, which must be the same when the protection is lifted below.
    Player().DamageArea->Protect("TEST", true);
    // Read after the prayer has been paid for, so its price is not part of the comparison.
    const float before = Stats().Fervour.Current();
    for (int blow = 0; blow < 20; ++blow) Player().Damage({.DamageAmount = 1}), RunSeconds(0.2f);
    EXPECT_EQ(Stats().Fervour.Current(), before) << id;
    Player().DamageArea->Protect("TEST", false);
    Items().RemoveEquipableObjects();
    Settle();
  }
}

TEST_F(WearingTest, EachPrayerSaysWhatItCosts) {
  for (const std::string& id : InventoryManager::GetAllIds(ItemType::Prayer)) {
    const Prayer& prayer = *Items().GetPrayer(id);
    // A prayer that needs 30 must have the words Costs 30 fervour in its description, so a new
    // price also needs a new text.
    EXPECT_NE(prayer.description.find("Costs " + std::to_string(prayer.fervourNeeded) + " fervour"), std::string::npos)
        << id;
  }
}

}  // namespace
