/*
 * Checks the inventory with a few items written for the purpose and with the shipped ones: a saved
 * state must bring back ownership, slots and deciphering, a second copy must turn to tears, and
 * descriptions must follow the language. The templates are written once, before the first test
 * runs. The manager is one object shared by the tests, so the fixture's destructor empties it to
 * keep collected items out of the next test.
 */
#include "GameTest.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/texts/Texts.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"

namespace {

class InventoryTest : public GameTest {
 protected:
  static void SetUpTestSuite() {
    for (const char* id : {"RB90", "RB91"})
      ContentFolder::Write("templates/Inventory/RosaryBead/" + std::string(id) + ".json",
                           R"({"RosaryBead": {"id": ")" + std::string(id) + R"("}})");
    ContentFolder::Write("templates/Inventory/Prayer/PR90.json", R"({"Prayer": {"id": "PR90", "decipherMax": 5}})");
  }
  ~InventoryTest() override { Bag().ResetPersistence(); }
  static InventoryManager& Bag() { return *Core::InventoryManager; }
};

TEST_F(InventoryTest, ComesBackAsItWasSaved) {
  // Ids are matched without regard to case: the bead added here as "rb90" is found below as
  // "RB90".
  EXPECT_TRUE(Bag().AddRosaryBead("rb90"));
  EXPECT_TRUE(Bag().AddRosaryBead("RB91"));
  EXPECT_FALSE(Bag().AddRosaryBead("RB92"));
  EXPECT_TRUE(Bag().AddPrayer("PR90"));
  // Slots count from 0 and 7 is the highest one accepted; 8 is refused even for a bead that is
  // owned.
  EXPECT_TRUE(Bag().SetRosaryBeadInSlot(7, "RB90"));
  EXPECT_FALSE(Bag().SetRosaryBeadInSlot(8, "RB91"));
  EXPECT_TRUE(Bag().SetRosaryBeadInSlot(0, "RB91"));
  EXPECT_TRUE(Bag().SetRosaryBeadInSlot(7, "RB91"));  // takes the other one off, and moves there
  EXPECT_EQ(Bag().GetRosaryBeadInSlot(0), nullptr);
  EXPECT_FALSE(Bag().IsRosaryBeadEquipped("RB90"));
  // The template sets decipherMax to 5, so adding 9 stops at 5, which is also the value expected
  // after loading.
  Bag().GetPrayer("PR90")->AddDecipher(9);
  Bag().AddBossKey(2);
  EXPECT_TRUE(Core::Events->GetFlag("RB90_OWNED"));
  EXPECT_FLOAT_EQ(Bag().GetPercentageCompletition(), 0.75f);

  const auto saved = Bag().GetCurrentPersistentState("", true);
  Bag().ResetPersistence();
  EXPECT_FALSE(Bag().IsRosaryBeadOwned("RB90"));
  EXPECT_FALSE(Bag().CheckBossKey(2));
  RunFrames(1);
  Bag().SetCurrentPersistentState(*saved, true, "");
  EXPECT_EQ(Bag().GetRosaryBeadOwned().size(), 2u);
  EXPECT_EQ(Bag().GetRosaryBeadInSlot(7), Bag().GetRosaryBead("RB91"));
  EXPECT_TRUE(Bag().GetRosaryBead("RB91")->IsEquiped);
  EXPECT_EQ(Bag().GetPrayer("PR90")->CurrentDecipher, 5);
  EXPECT_TRUE(Bag().CheckBossKey(2));

  EXPECT_TRUE(Bag().RemoveRosaryBead("RB91"));
  EXPECT_EQ(Bag().GetRosaryBeadInSlot(7), nullptr);
}

TEST_F(InventoryTest, WhatOneHasAlreadyTurnsToTears) {
  BaseInventoryObject* bead = Bag().GetRosaryBead("RB90");
  const VariableAttribute& purge = Core::Logic->Zerizazu->Stats.Purge;
  EXPECT_EQ(Bag().AddBaseObjectOrTears(bead), bead);
  // The first copy was kept as an item, so the tears are measured from here, and the second must
  // add exactly 1200.
  const float before = purge.Current();
  EXPECT_EQ(Bag().AddBaseObjectOrTears(bead), Bag().TearsGenericObject);
  EXPECT_EQ(purge.Current(), before + 1200);
  EXPECT_EQ(Bag().AddBaseObjectOrTears(nullptr), nullptr);
}

TEST_F(InventoryTest, EveryShippedItemHasAPictureAndTextsThatFollowTheLanguage) {
  using enum ItemType;
  for (const ItemType type : {Relic, Prayer, Bead, Quest, Collectible, Sword})
    for (const BaseInventoryObject* item : Bag().GetAll(type)) {
      if (item->id == "RB90" || item->id == "RB91" || item->id == "PR90") continue;
      EXPECT_TRUE(item->picture && !item->caption.empty() && !item->description.empty()) << item->id;
      // This has to be a copy: the item's own text changes with SetLanguage, and a reference would
      // compare the Spanish text with itself.
      const std::string english = item->description;
      engine::Texts::SetLanguage("es");
      EXPECT_NE(item->description, english) << item->id;
      engine::Texts::SetLanguage("en");
    }
}

}  // namespace
