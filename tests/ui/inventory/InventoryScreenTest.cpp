/*
 * Plays the inventory screen as a player would: finding, wearing and removing items, changing
 * hearts at an altar, buying skills at a shrine and reading entries in two languages. The fixture
 * empties the bag and the skills, saves that state and enters a small level of its own with a
 * bead, an altar and a shrine. Tests walk there with UseAt, work the screen with Do, Poke and
 * Move, and read the result from the managers or from the selected cell. Effects are measured in
 * play, by the damage of a stroke or the fervour that a shot costs.
 */
#include "../overlays/OverlayTest.h"
#include "enemies/framework/Enemy.h"
#include "engine/interface/Selectable.h"
#include "engine/texts/Texts.h"
#include "inventory/InventoryManager.h"
#include "inventory/ObjectEffect_Stat.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/SkillManager.h"
#include "ui/inventory/NewInventory_GridItem.h"
#include "ui/inventory/NewInventory_LayoutSkill.h"

namespace {
using enum NewInventoryWidget::MenuState;
using Tab = NewInventoryWidget::TabType;

class InventoryScreenTest : public OverlayTest {
 protected:
  static constexpr const char* kChapel = "D98Z01S02";
  // An entry names the object it is modelled on, its place and the component fields to set. The x
  // values -6, -12 and 12 are the ones that the tests pass to UseAt.
  static inline const bool level = AddLevel(kChapel, R"({
    "bead": {"like": "level/pickup", "at": [-6, 0], "UniqueId": {"uniqueId": "bead"}, "InteractableInvAdd": {"itemType": "Bead", "item": "RB01"}},
    "altar": {"like": "level/altar", "at": [-12, 0], "UniqueId": {"uniqueId": "altar"}},
    "shrine": {"like": "level/skill-shrine", "at": [12, 0], "UniqueId": {"uniqueId": "shrine"}}})");

  // The save comes after both resets, so slot 0 holds no items or skills until the game saves
  // again.
  InventoryScreenTest() {
    Bag().ResetPersistence();
    Core::SkillManager->ResetPersistence();
    Core::Persistence->SaveGame(0, true);
    Enter(kChapel);
    RunSeconds(1);
  }
  // A test may stop while an action is held, the screen is open or another language is set, so all
  // three are undone here.
  ~InventoryScreenTest() override {
    engine::Input::ReleaseAll();
    Hub().HideInventory();
    engine::Texts::SetLanguage("en");
  }

  static InventoryManager& Bag() { return *Core::InventoryManager; }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static NewInventoryWidget& Screen() { return *Hub().newInventoryMenu; }
  static engine::Object& Part(const std::string& path) { return *Screen().pages->Child(path); }
  static void Do(int action) {
    Tap(action);
    RunFrames(4);
  }
  static void Poke(const std::string& path) {
    Touch(Part(path));
    RunFrames(4);
  }
  static void Move(engine::MoveDirection direction) {
    engine::Interface::Move(direction);
    RunFrames(4);
  }
  // The ten frames give the object time to notice the player before the action is tapped.
  static void UseAt(float x) {
    Player().Teleport(Here({x, 0}));
    RunFrames(10);
    Do(InputActions::Interact);
  }
  // The selection has to lie in a grid of items. The result is empty if that cell holds none.
  static std::string Selected() {
    const BaseInventoryObject* item = engine::Interface::Selected()->GetAbove<NewInventory_GridItem>()->inventoryObject;
    return item ? item->id : "";
  }
  // Strikes a fresh enemy once and returns the life it lost, or 0 if nothing landed within a
  // second. The player is moved back to the starting point, so a test has to call UseAt again
  // afterwards.
  static float DamageOfAStroke() {
    Player().Teleport(Here());
    Player().SetOrientation(EntityOrientation::Right);
    Enemy& enemy = Spawn<Enemy>("Enemies/Nun", {1.6f, 0});
    enemy.Stats.Life.Build(200, 0, 200);
    RunFrames(3);
    Tap(InputActions::Attack);
    RunUntil([&] { return enemy.CurrentLife() < 200; }, 1);
    const float damage = 200 - enemy.CurrentLife();
    enemy.Host().Destroy();
    // Lets the stroke finish, so that the next action isn't swallowed by it.
    RunSeconds(1.5f);
    return damage;
  }
  static void Look(const std::string& name) {
    RunFrames(12);
    ExpectWordsFit(Screen().Host());
    Picture(name);
  }
};

TEST_F(InventoryScreenTest, ABeadIsFoundReadWornFeltKeptAndTakenOff) {
  const float bare = DamageOfAStroke();
  // A second bead, so that there is a neighbour to move to and two effects to keep.
  Bag().AddRosaryBead("RB17");
  UseAt(-6);
  ASSERT_TRUE(RunUntil([] { return Hub().IsShowingPopUp() && Bag().IsRosaryBeadOwned("RB01"); }));
  RunSeconds(4);
  const size_t moves = Heard("event:/SFX/UI/ChangeSelection");
  Do(InputActions::Inventory);
  ASSERT_TRUE(Hub().Paused());
  EXPECT_EQ(Selected(), "RB01");
  Do(InputActions::Inventory_Lore);
  // While the lore is open this must not put the bead on, which is checked once the page is
  // closed.
  Do(InputActions::UI_Submit);
  EXPECT_EQ(Screen().loreDescription->text, Bag().GetRosaryBead("RB01")->lore);
  Do(InputActions::UI_Back);
  EXPECT_FALSE(Bag().IsAnyRosaryBeadEquiped());
  // Opening the screen and turning to the lore and back are silent; the move further down makes
  // exactly one sound.
  EXPECT_EQ(Heard("event:/SFX/UI/ChangeSelection"), moves);
  Do(InputActions::UI_Submit);
  Move(engine::MoveDirection::Left);
  EXPECT_EQ(Heard("event:/SFX/UI/ChangeSelection"), moves + 1);
  Do(InputActions::UI_Submit);
  Move(engine::MoveDirection::Right);
  Do(InputActions::UI_Back);
  ASSERT_FALSE(Hub().Paused() || Blocked("INVENTORY"));

  // Checks both effects at once: the maximum life of 110 and a stroke that does 2 more than the
  // bare one. It is repeated after each event that could drop them.
  const auto expectWorn = [&](const char* when) {
    EXPECT_EQ(Player().Stats.Life.CurrentMax(), 110) << when;
    EXPECT_EQ(DamageOfAStroke(), bare + 2) << when;
  };
  expectWorn("at once");
  UseAt(-12);
  RunSeconds(8);
  Enter(kFirstLevel);
  EXPECT_EQ(Player().CurrentLife(), 110);
  expectWorn("in another level");
  Player().Kill();
  ASSERT_TRUE(ComesBackAtAKey());
  RunSeconds(6);
  expectWorn("after a death");
  Player().Host().Destroy();  // as in the main menu
  RunFrames(1);
  // The save made by the constructor held no beads, so those found after this load were saved on
  // the way here.
  ASSERT_TRUE(Core::Persistence->LoadGame(0));
  RunSeconds(8);
  expectWorn("after loading");

  Bag().AnyLastUsedObjectUntilLastCalled = false;
  Do(InputActions::Inventory);
  EXPECT_EQ(Selected(), "RB01");
  Do(InputActions::UI_Submit);
  Do(InputActions::UI_Back);
  // The other bead was not taken off, so the 2 extra damage belonged to RB01.
  EXPECT_EQ(DamageOfAStroke(), bare);
}

TEST_F(InventoryScreenTest, PagesTurnAndTouchesChooseSlots) {
  Bag().AddRelic("RE01");
  Bag().AddAll(ItemType::Bead);
  // Makes slot 5 the last one open and leaves slot 6 closed, which the touches below rely on.
  Player().Stats.BeadSlots.SetPermanentBonus(4);
  const InventoryManager::Items& beads = Bag().GetRosaryBeadOwned();
  Do(InputActions::Inventory);
  RunFrames(10);
  // The screen opens at the bead added last, which is on a later page, hence the step back to the
  // first.
  EXPECT_EQ(Selected(), beads.back()->id);
  Poke("items/previous");
  Poke("items/cells/Grid_Element7");
  EXPECT_FALSE(Bag().IsAnyRosaryBeadEquiped()) << "a touch only reads";
  // Cell 7 ends the first row of eight. A page holds 32 cells, so the step right lands on the
  // first cell of the next page, number 32, and the step left returns to 7.
  Move(engine::MoveDirection::Right);
  EXPECT_EQ(Selected(), beads[32]->id);
  Move(engine::MoveDirection::Left);
  EXPECT_EQ(Selected(), beads[7]->id);

  Poke("items/beads/5");
  // The closed slot must not take over as the target, so the bead still goes into slot 5.
  Poke("items/beads/6");  // not unlocked
  Poke("items/equip");
  EXPECT_EQ(Bag().GetRosaryBeadInSlot(5), beads[7].Get());
  // Touching a filled slot takes its bead off.
  Poke("items/beads/5");
  EXPECT_FALSE(Bag().IsAnyRosaryBeadEquiped());
  Touch(*Screen().tabParent->Child("Tab_2"));
  RunFrames(4);
  Poke("items/equip");
  EXPECT_EQ(Bag().GetRelicInSlot(0), Bag().GetRelic("RE01"));
  Player().Stats.BeadSlots.ResetUpgrades();

  Touch(*Screen().tabParent->Child("Tab_1"));
  RunFrames(4);
  // Leaves the screen on its second page before the bag shrinks to a single bead, so reopening
  // must not look for that page.
  Poke("items/next");
  Do(InputActions::UI_Back);
  Bag().ResetPersistence();
  Bag().AddRosaryBead("RB01");
  Bag().AnyLastUsedObjectUntilLastCalled = false;
  Do(InputActions::Inventory);
  EXPECT_EQ(Selected(), "RB01") << "the second page is gone";
}

TEST_F(InventoryScreenTest, HeartsChangeOnlyAtAnAltarAndOneThatLocksAsksFirst) {
  Bag().AddSword("HE201");
  Do(InputActions::Inventory);
  Do(InputActions::UI_Submit);
  EXPECT_FALSE(Part("items/question").Active() || Bag().IsAnySwordHeartEquiped());
  // Closes the screen on another tab, so finding the hearts at the altar below is the altar's
  // doing.
  Do(InputActions::Inventory_Right);
  Do(InputActions::UI_Back);

  UseAt(-12);
  RunSeconds(4);
  if (!Hub().CanEquipSwordHearts()) Do(InputActions::Interact);  // the first use only lit it
  ASSERT_TRUE(RunUntil([] { return Hub().CanEquipSwordHearts(); }));
  Do(InputActions::Inventory);
  ASSERT_EQ(Screen().CurrentTab(), Tab::Sword);
  Do(InputActions::UI_Submit);
  RunSeconds(2);
  Look("question");
  // Refusing closes the question alone: the screen stays open and the heart stays off.
  Do(InputActions::UI_Back);
  RunSeconds(0.4f);
  EXPECT_TRUE(Hub().IsShowingInventory() && !Bag().IsAnySwordHeartEquiped());
  Do(InputActions::UI_Submit);
  // The first tap brings up the question again and this one agrees to it.
  Do(InputActions::UI_Submit);
  RunSeconds(0.4f);
  EXPECT_TRUE(Bag().IsSwordEquipped("HE201"));
  EXPECT_EQ(Selected(), "HE201");
  Do(InputActions::UI_Submit);
  EXPECT_TRUE(Bag().IsSwordEquipped("HE201")) << "the true heart is not given up";
  Do(InputActions::UI_Back);
  EXPECT_TRUE(RunUntil([] { return !Core::Input->InputBlocked(); }));
}

TEST_F(InventoryScreenTest, ASkillIsBoughtByHoldingOrByOneTouchAndCanThenBeUsed) {
  Player().Stats.SwordGrade.SetPermanentBonus(3);
  Player().Stats.Purge.SetCurrent(1100);
  // Tells whether the ranged attack can be used, by whether a shot takes something from the 40
  // fervour.
  const auto shootingCosts = [] {
    Player().SetCurrentFervour(40);
    Tap(InputActions::Range_Attack);
    RunSeconds(1.5f);
    return Player().CurrentFervour() < 40;
  };
  const auto hold = [](float seconds) {
    engine::Input::Press(InputActions::UI_Contextual);
    RunSeconds(seconds);
    engine::Input::Release(InputActions::UI_Contextual);
    RunFrames(1);
  };
  EXPECT_FALSE(shootingCosts());
  UseAt(12);
  RunFrames(10);
  ASSERT_EQ(NewInventoryWidget::CurrentMenuState(), UnlockSkills);
  // The touch starts the two seconds of buying by itself. Moving on after one of them has to call
  // it off, as nothing may be unlocked later on.
  Poke("skills/unlock");
  RunSeconds(1);
  Look("shrine");
  Move(engine::MoveDirection::Right);
  RunSeconds(2.5f);
  // Buying takes two seconds without a break: 1.9 is too short, and it doesn't count towards the
  // next hold.
  hold(1.9f);
  EXPECT_EQ(Core::SkillManager->GetUnLockedSkillsNumber(), 0);
  hold(2.1f);
  EXPECT_TRUE(Core::SkillManager->IsSkillUnlocked("RANGED_1"));
  Move(engine::MoveDirection::Down);  // too dear
  hold(2.1f);
  Poke("skills/tree/COMBO_1");
  Poke("skills/unlock");
  RunSeconds(2.1f);
  EXPECT_TRUE(Core::SkillManager->IsSkillUnlocked("COMBO_1"));
  // The two skills cost 1000 together. The dear one was held just as long and took nothing.
  EXPECT_EQ(Player().Stats.Purge.Current(), 100);
  Do(InputActions::UI_Back);
  RunSeconds(1);
  EXPECT_TRUE(shootingCosts());

  // More than enough to pay with, so that the place is what prevents the sale.
  Player().Stats.Purge.SetCurrent(5000);
  Bag().AnyLastUsedObjectUntilLastCalled = false;
  Do(InputActions::Inventory);
  ASSERT_EQ(Screen().CurrentTab(), Tab::Abilities);
  Move(engine::MoveDirection::Down);
  hold(2.1f);
  EXPECT_EQ(Core::SkillManager->GetUnLockedSkillsNumber(), 2) << "away from the shrine nothing is sold";
}

TEST_F(InventoryScreenTest, EveryEntryOfEveryTabFitsInEveryLanguage) {
  Bag().TestAddAllObjects();
  // Something is worn as well, so the filled slots are among what gets checked.
  Bag().SetRosaryBeadInSlot(1, "RB04");
  Bag().SetPrayerInSlot(0, "PR02");
  for (const char* language : {"en", "es"}) {
    engine::Texts::SetLanguage(language);
    Bag().AnyLastUsedObjectUntilLastCalled = false;
    // The loop over the tabs assumes that it starts at the first one, whichever tab was open
    // before.
    Hub().SelectTab(Tab::Rosary);
    Do(InputActions::Inventory);
    Do(InputActions::Inventory_Lore);
    Look("lore");
    Do(InputActions::UI_Back);
    for (const Tab tab : Screen().tabOrder) {
      ASSERT_EQ(Screen().CurrentTab(), tab);
      Look(std::string(engine::NameOf(tab)));
      for (engine::Selectable* entry : Screen().pages->GetAllBelow<engine::Selectable>()) {
        // Selecting an entry changes the text shown for it, so the words are measured again after
        // each one.
        entry->Select();
        ExpectWordsFit(Screen().Host());
      }
      Do(InputActions::Inventory_Right);
    }
    // One step right per tab leads round to the start.
    EXPECT_EQ(Screen().CurrentTab(), Tab::Rosary);
    Do(InputActions::UI_Back);
    RunSeconds(0.5f);
  }
}

}  // namespace
