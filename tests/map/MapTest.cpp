/*
 * Checks which cells of the map are known, marked and counted, on a small map that the suite
 * writes as JSON before its tests. Each test starts from reset game data, then reveals cells by
 * position or all together, or enters levels, and asks the map manager what it knows. Cells are
 * named by column and row, while the player's place is given in world units that the manager turns
 * into a cell.
 */
#include "GameTest.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "map/NewMapManager.h"
#include "map/SecretReveal.h"
#include "progression/AchievementsManager.h"

namespace {

using enum EditorMapCellData::CellSide;
using Mark = MapData::MarkType;
using Marks = std::vector<Mark>;

// A map of one room, in the columns 3 to 5 and the rows -1 and 0. Its name sorts before the game's own.
class MapTest : public GameTest {
 protected:
  static void SetUpTestSuite() {
    ContentFolder::Write("data/New Maps/ADLC3.json", R"({"EditorMapData": {"rooms": "New Maps/Test/"}})");
    // Shares its rooms with the first map, so that a state saved on one fits the other.
    ContentFolder::Write("data/New Maps/Old.json", R"({"EditorMapData": {"rooms": "New Maps/Test/"}})");
    // Rows are written from the top down, and the last one lies on the corner's row: ".A." is row
    // -1 and "?+#" is row 0, with rock at {5, 0}. Doors are a side and a number counted from the
    // corner: E1 is the east door of row 0, S2 the south door of column 5. A secret brings a whole
    // set of rows and doors of its own.
    ContentFolder::Write("data/New Maps/Test/D98Z01S01.json", R"({"MapRoom": {"corner": [3, -1],
      "cells": {"rows": ["?+#", ".A."], "doors": ["W0", "E1"]},
      "secrets": {"cellar": {"rows": ["?+#", ".AP"], "doors": ["W0", "E1", "S2"]},
        "loft": {"rows": ["?##", "?+#", ".A."], "doors": ["W0", "E1"]}}}})");
    AddLevel("D02Z01S09");
    AddLevel("D02Z01S10");
    AddLevel("D19Z01S01");
  }
  MapTest() { Core::Logic->ResetAllData(); }

  static NewMapManager& Map() { return *Core::NewMapManager; }
  // Only for a key that the current map contains.
  static const CellData& Cell(CellKey key) { return *Map().DEBUG_GetCurrentMap()->Find(key); }
};

TEST_F(MapTest, ARoomsLettersBecomeCellsWithWallsAndDoors) {
  EXPECT_EQ(Cell({3, -1}).Walls, (std::array{false, true, true, false}));
  EXPECT_TRUE(Cell({3, -1}).Doors[West]);
  EXPECT_TRUE(Cell({4, 0}).Doors[East]);  // the last cell before the rock
  EXPECT_FALSE(Map().GetCellType({5, 0}));
  // Five letters aren't rock, but just the three of the lower row count.
  EXPECT_EQ(Map().GetTotalCells(), 3);

  Map().RevealCellInPosition({80, -15});  // edges belong to the cell on their right and above
  EXPECT_EQ(Map().GetPlayerCell(), (CellKey{4, -1}));
  EXPECT_EQ(Map().GetAllRevealedCells().size(), 1u);
  EXPECT_FLOAT_EQ(Map().GetPercentageCompletition(), 38 / 3.f);
  // 80 was already column 4, and 79.9 is still column 3.
  EXPECT_EQ(Map().GetCellKeyFromPosition("D98Z01S01", {79.9f, -3}), (CellKey{3, 0}));
  // The same point in a room that the map doesn't have gives no key.
  EXPECT_FALSE(Map().GetCellKeyFromPosition("D02Z01S09", {79.9f, -3}));
  EXPECT_EQ(Map().GetCellKeyFromPosition("D98Z01S01", {70, 11}), (CellKey{3, 1})) << "only the secret loft has it";
}

TEST_F(MapTest, MarksAndSecretsAreSavedAndPassFromAnOlderMap) {
  ASSERT_TRUE(Map().SetCurrentMap("Old"));
  EXPECT_FALSE(Map().AddMarkOnCell({3, -1}, Mark::Chest));  // not revealed
  Map().RevealAllNGMap();
  EXPECT_TRUE(Map().AddMarkOnCell({5, -1}, Mark::Chest));
  // The cell is revealed, but it already has a mark from the player.
  EXPECT_FALSE(Map().AddMarkOnCell({5, -1}, Mark::Red));
  EXPECT_FALSE(Map().AddMarkOnCell({4, -1}, Mark::Red));  // an altar
  SecretReveal{.RevealSecret = true, .MapId = "", .SecretId = "cellar"}.Reveal();

  const auto saved = Map().GetCurrentPersistentState("", true);
  Map().ResetPersistence();
  EXPECT_TRUE(Map().GetAllMarks().empty());
  Map().SetCurrentPersistentState(*saved, true, "");
  // The state was taken on Old, yet restoring it makes ADLC3 the current map and carries the
  // revealed cells, the mark and the secret over.
  EXPECT_EQ(Map().GetCurrentMap(), "ADLC3");
  // PrieDieu and VevidaPortal come from the letters A and P, the latter only through the cellar;
  // the player's Chest is added behind them.
  EXPECT_EQ(Map().GetAllMarks(),
            (std::map<CellKey, Marks>{{{4, -1}, {Mark::PrieDieu}}, {{5, -1}, {Mark::VevidaPortal, Mark::Chest}}}));
  EXPECT_EQ(Map().GetAllRevealSecretsCells(), (std::vector<CellKey>{{5, -1}}));
  EXPECT_TRUE(Map().GetAllRevealedCells().back()->Doors[South]);
  // The + cell stays hidden, even after RevealAllNGMap.
  EXPECT_FALSE(Cell({4, 0}).Revealed);
}

TEST_F(MapTest, WithoutACurrentMapNothingIsRevealed) {
  // A fresh state names no map, so the calls below have none to work on and must do nothing.
  Map().SetCurrentPersistentState(NewMapManager::NewMapPersistenceData(), true, "");
  Map().RevealAllMap();
  Map().RevealAllZone("D98", "Z01");
  Map().RevealCellInPosition({80, -15});
  EXPECT_EQ(Map().GetPercentageCompletition(), 0);
  EXPECT_TRUE(Map().GetAllRevealedCells("ADLC3").empty());
}

TEST_F(MapTest, ANamedZoneCountsOnceWhenItIsEntered) {
  for (const char* level : {"D02Z01S09", "D02Z01S10"}) Enter(level);
  EXPECT_EQ(Map().GetCurrentZoneName(), "The Flooded Tannery");
  // The second level lies in the same zone and doesn't replace the first as the safe scene.
  EXPECT_EQ(Map().CurrentSafeScene.GetLevelName(), "D02Z01S09");
  const float progress = Core::AchievementsManager->CheckAchievementProgress("AC21");
  EXPECT_GT(progress, 0);

  // A zone without a map neither moves the safe scene nor adds to the achievement, and coming back
  // to a zone already counted adds nothing either.
  Enter("D19Z01S01");
  EXPECT_FALSE(Map().CanShowMapInCurrentZone());
  EXPECT_EQ(Map().CurrentSafeScene.GetLevelName(), "D02Z01S09");
  Enter("D02Z01S10");
  EXPECT_EQ(Core::AchievementsManager->CheckAchievementProgress("AC21"), progress);
}

}  // namespace
