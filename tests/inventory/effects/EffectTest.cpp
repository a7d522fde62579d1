/*
 * Wears items on a live player and watches when their effects are applied and removed, and what
 * they do to his stats. A traced effect logs its own calls next to the letters of a scripted
 * sequence, so that one string shows the order of causes and results; the other tests read the
 * stats directly. Items and player are reached through Core and outlive a single check, so the
 * inventory is reset around each test, and stats are set to known values before they are measured.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/input/Input.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "inventory/ObjectEffect_Stat.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "progression/PenitenceManager.h"

// Writes down "+" for each application and "-" for each removal.
class TracedEffect : public ObjectEffect {
  COMPONENT(TracedEffect, ObjectEffect)
  std::string trace;
  bool takesHold = true;

 protected:
  // The comma operator logs the call first and then returns takesHold. An application that returns
  // false is logged as "+", yet gets no "-" when the bead is taken off.
  bool OnApplyEffect() override { return trace += '+', takesHold; }
  void OnRemoveEffect() override { trace += '-'; }
};
DESCRIBE(TracedEffect)

namespace {

class EffectTest : public GameTest {
 protected:
  // The reset comes before the level is entered, so that no worn item touches the stats of the
  // player who is then filled up to full life.
  EffectTest() {
    Items().ResetPersistence();
    Enter(kFirstLevel);
    Stats().Life.SetToCurrentMax();
    RunSeconds(0.5f);
  }
  ~EffectTest() override { Items().ResetPersistence(); }
  static InventoryManager& Items() { return *Core::InventoryManager; }
  static EntityStats& Stats() { return Core::Logic->Zerizazu->Stats; }
  static void Tap(int action) {
    engine::Input::Press(action);
    RunFrames(2);
    engine::Input::Release(action);
  }
  // Kills one enemy with a real sword stroke: the player is turned towards it, and its life is cut
  // to 1 so that a single hit is enough. The 0.6 seconds let the stroke land and the death be
  // handled.
  static void Slay() {
    Core::Logic->Zerizazu->SetOrientation(EntityOrientation::Right);
    Enemy& enemy = Spawn<Enemy>("Enemies/Nun", {1.6f, 0});
    RunFrames(2);
    enemy.SetCurrentLife(1);
    Tap(InputActions::Attack);
    RunSeconds(0.6f);
  }
};

TEST_F(EffectTest, TriggersConditionsAndTimersDecideWhenItIsAppliedAndRemoved) {
  using Type = ObjectEffect::EffectType;
  using When = ObjectEffect::ConditionType;
  // Each is worn for: h a sword hit, w 0.55 seconds, l low life, f full life, d a dash, x a death; then taken off.
  const struct {
    Type type;
    void (*author)(TracedEffect&);
    std::string steps, trace;
  } cases[] = {{Type::OnEquip, [](TracedEffect&) {}, "hw", "+hw-"},
               {Type::OnEquip, [](TracedEffect& e) { e.takesHold = false; }, "w", "+w"},
               {Type::OnEquip,
                [](TracedEffect& e) {
                  e.Conditions = {{When::WhenLifeUnderPercent, 20}};
                },
                "lfl", "l+f-l+-"},
               {Type::OnEquip,
                [](TracedEffect& e) {
                  e.StoppingConditions = {{When::WhenLifeUnderPercent, 20}};
                },
                "lf", "+lf-"},
               {Type::OnEquip,
                [](TracedEffect& e) {
                  e.LimitTime = true, e.EffectTime = 9, e.StoppingConditions = {{When::WhenDamageReceived, 0}};
                },
                "wlf", "+wl-f"},
               {Type::OnUpdate, [](TracedEffect&) {}, "ww", "+w+w+-"},
               {Type::OnceOnTimer, [](TracedEffect& e) { e.TimeToWait = 1; }, "wwww", "ww+ww-"},
               {Type::OnHitEnemy, [](TracedEffect&) {}, "hhw", "h+h+w"},
               {Type::OnHitEnemy, [](TracedEffect& e) { e.LimitTime = true, e.EffectTime = 1; }, "hhww", "h+h-+ww-"},
               {Type::OnHitEnemy, [](TracedEffect& e) { e.OnlyWhenUsingPrayer = true; }, "h", "h"},
               {Type::OnAbilityCast, [](TracedEffect& e) { e.abilityName = "Dash"; }, "wdw", "wd+w--"},
               {Type::OnZerizazuDead, [](TracedEffect&) {}, "hx", "hx+"}};
  for (const auto& one : cases) {
    Stats().Life.SetToCurrentMax();
    RunFrames(1);
    // The bead is looked up again for each case, after the reset that ended the previous one, and
    // gets a traced effect of its own.
    RosaryBead& bead = *Items().GetRosaryBead("RB28");
    TracedEffect& effect = *bead.Host().Add<TracedEffect>();
    effect.effectType = one.type;
    one.author(effect);
    // The effect must be fully set up by now: an OnEquip effect is applied within this call,
    // before a single frame has run, which is why its "+" stands before the first letter.
    Items().SetRosaryBeadInSlot(0, &bead);
    for (const char step : one.steps) {
      // The letter goes in before the step is carried out, so that whatever the step causes is
      // written to its right.
      effect.trace += step;
      if (step == 'h') Items().OnDamageInflicted({});
      if (step == 'l' || step == 'f') Stats().Life.SetCurrent(step == 'l' ? 20 : 100);
      if (step == 'd') Tap(InputActions::Dash);
      if (step == 'x') Items().OnZerizazuDead();
      // At 60 frames a second 33 frames are 0.55 seconds, so a TimeToWait of 1 passes during the
      // second wait and not the first. The other steps get two frames, enough for a change of life
      // to be noticed.
      RunFrames(step == 'w' ? 33 : 2);
    }
    // The trace is compared straight after this call, so the last "-" has to be written while the
    // beads are being removed, not a frame later.
    Items().RemoveBeads();
    EXPECT_EQ(effect.trace, one.trace);
    Items().ResetPersistence();
    RunFrames(1);
  }
}

TEST_F(EffectTest, EveryShippedBonusChangesItsStatAndLeavesNoTrace) {
  // Effects that wait for low life stay off at full life, to which the fixture has just filled the
  // player.
  Stats().Life.SetCurrent(5);
  Stats().Flask.SetCurrent(0);
  for (const ItemType type : {ItemType::Bead, ItemType::Sword, ItemType::Prayer})
    for (BaseInventoryObject* item : Items().GetAll(type)) {
      const auto effects = item->Host().GetAll<ObjectEffect_Stat>();
      float lasts = 0;  // the longest of them
      // A timed bonus can outlast its item's stay in the slot. With effects of 5 and 8 seconds the
      // wait below is 8.1 seconds, so that neither is still running when the stat is compared.
      for (const ObjectEffect_Stat* effect : effects)
        if (effect->LimitTime) lasts = std::max(lasts, effect->EffectTime + 0.1f);
      for (const ObjectEffect_Stat* effect : effects) {
        if (effect->effectMode != ObjectEffect_Stat::EffectMode::Bonus) continue;
        if (effect->Class().name != "ObjectEffect_Stat") continue;
        const Attribute& stat = *Stats().GetByType(effect->statType);
        const float before = stat.Final();
        Items().SetInSlot(type, 0, item);
        // The cast relies on OnUse effects sitting on prayers; on a bead or a sword it would not
        // be valid.
        if (effect->effectType == ObjectEffect::EffectType::OnUse) static_cast<Prayer*>(item)->Use();
        // Reports a hit without swinging the sword, so that bonuses waiting for one are applied as
        // well.
        ZerizazuDamageArea::OnHitGlobal(*Core::Logic->Zerizazu, {});
        EXPECT_NE(stat.Final(), before) << item->id;
        Items().SetInSlot(type, 0, nullptr);
        RunSeconds(lasts);
        EXPECT_EQ(stat.Final(), before) << item->id;
      }
    }
}

TEST_F(EffectTest, AnAmountCanComeFromTheHitAndFromAnotherStatAndAChanceOfZeroStillComesUp) {
  RosaryBead& bead = *Items().GetRosaryBead("RB28");
  ObjectEffect_Stat& effect = *bead.Host().Add<ObjectEffect_Stat>();
  effect.effectType = ObjectEffect::EffectType::OnHitEnemy;
  effect.effectMode = ObjectEffect_Stat::EffectMode::Current;
  effect.statType = EntityStats::StatsTypes::Purge;
  effect.UseHitAsBaseValue = true;
  effect.valueType = ObjectEffect_Stat::ValueType::BasedOnMaxStat;
  effect.statValueType = EntityStats::StatsTypes::Life;
  effect.value = 5;
  effect.multiplier = 2;
  Items().SetRosaryBeadInSlot(0, &bead);
  // The tears start from zero on each call, so the result covers just the hits of that call.
  const auto tearsAfter = [](int hits) {
    Stats().Purge.SetCurrent(0);
    while (hits--) Items().OnDamageInflicted({.DamageAmount = 25});
    return Stats().Purge.Current();
  };
  EXPECT_EQ(tearsAfter(1), 260);
  effect.percentToExecute = 0;
  // Dividing by the 260 of a single hit gives the number of hits on which the effect came up. At
  // one in a hundred, 10000 hits give about 100, with a standard deviation near 10, so the margin
  // of 50 leaves room for chance.
  EXPECT_NEAR(tearsAfter(10000) / 260, 100, 50);
}

TEST_F(EffectTest, AKillHealsOrUnderStocksSpeedsUpRegeneration) {
  Items().SetRosaryBeadInSlot(0, "RB14");
  Stats().Life.SetCurrent(50);
  Slay();
  EXPECT_EQ(Stats().Life.Current(), 53);

  Core::PenitenceManager->ActivatePE02();
  Stats().Life.SetCurrent(50);
  Slay();
  // Ends by hand the effect started by the second kill. Life must still be 50, where the same kill
  // gave 3 points before the penitence.
  Items().GetRosaryBead("RB14")->Get<ObjectEffect>()->RemoveEffect(true);
  EXPECT_EQ(Stats().Life.Current(), 50);
  // The fixture resets just the inventory, so the penitence would otherwise stay on for the tests
  // that follow.
  Core::PenitenceManager->DeactivateCurrentPenitence();
}

TEST_F(EffectTest, ThereAreEnoughItemsToCompleteEachCollectionThatIsWorn) {
  // Counts the items that add to the completion percentage, not the whole collection. With fewer
  // than the required number, a collection could not be completed.
  const auto counted = [](ItemType type) {
    return std::ranges::count_if(Items().GetAll(type), [](auto& item) { return item->AddPercentageCompletition(); });
  };
  EXPECT_GE(counted(ItemType::Bead), BaseInventoryObject::TOTAL_NUMBER_OF_BEADS_FOR_AC18);
  EXPECT_GE(counted(ItemType::Prayer), BaseInventoryObject::TOTAL_NUMBER_OF_PRAYERS_FOR_AC16);
  EXPECT_GE(counted(ItemType::Sword), BaseInventoryObject::TOTAL_NUMBER_OF_SWORD_FOR_AC20);
}

}  // namespace
