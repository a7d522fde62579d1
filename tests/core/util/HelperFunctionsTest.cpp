/*
 * Checks helpers from several corners of the game: collider queries, blood drops, the sparks a
 * level gives the player, colour palettes, authored data, a text file and a debug drawing. Tests
 * that need content write their own JSON or picture first and then load or spawn it, so the order
 * of writing before loading matters. Objects and player data that a test changes are mostly put
 * back by hand at its end.
 */
#include <filesystem>

#include "GameTest.h"
#include "core/LogicManager.h"
#include "core/util/ColliderUtil.h"
#include "core/util/GameplayUtils.h"
#include "effects/BloodParticleFixer.h"
#include "enemies/spawning/EnemiesBalance.h"
#include "engine/files/Files.h"
#include "levels/SpawnManager.h"
#include "map/earlier/MapPictures.h"
#include "player/Zerizazu.h"
#include "player/effects/SwordSpark.h"
#include "screen/ScreenColorPaletteData.h"
#include "story/NPC.h"
#include "ui/credits/HandleTextFile.h"

namespace {

class HelperFunctionsTest : public GameTest {};

TEST_F(HelperFunctionsTest, AQueryKnowsNothingOfTheOneBefore) {
  NPC& bystander = Spawn<NPC>("NPC/bystander", {15, 0});
  bystander.DamageArea->Host().tag = "NPC";
  EXPECT_EQ(ColliderUtil::QueryBox(Here({15, 0}), {1, 1}, 0, "NPC").size(), 2u);  // with the floor
  EXPECT_EQ(ColliderUtil::QueryCircleEntity(Here({15, 0}), 1, "NPC"), &bystander);
  // Nine units above the place where the two queries before found him. A result left over from
  // them would come back here instead of null.
  EXPECT_EQ(ColliderUtil::QueryBoxEntity(Here({15, 9}), {1, 1}, 0, "NPC"), nullptr);
  bystander.Host().Destroy();
}

TEST_F(HelperFunctionsTest, DropsOfBloodEndOnTheFloor) {
  // A single burst of three drops, aimed downwards. Their life of 9 seconds is far longer than the
  // test, so they can end in time just by touching the floor.
  ContentFolder::Write("templates/Test/drops.json", R"({"BloodParticleFixer": {}, "Particles": {
    "loops": false, "rate": 0, "burst": 3, "seconds": 0.1, "direction": -90, "speed": 4, "life": 9, "endsAt": ["Floor"]}})");
  auto& blood = Spawn<BloodParticleFixer>("Test/drops", {18, 2});
  // From a height of 2 at speed 4 a drop needs at most 0.5 seconds to the floor.
  RunSeconds(0.6f);
  ASSERT_EQ(blood.collisionEvents.size(), 3u);
  EXPECT_NEAR(blood.collisionEvents[0].point.y, 0, 0.01f);
  EXPECT_FALSE(blood.Get<engine::Particles>()->Playing());
}

TEST_F(HelperFunctionsTest, ALevelHandsItsSparksToThePlayerOnce) {
  ContentFolder::Write("templates/Test/sparks.json",
                       R"({"ZerizazuFollowerSwordSparksSpawner": {"swordSparks": ["effects/sword-spark-2"]}})");
  Spawn<ZerizazuFollowerSwordSparksSpawner>("Test/sparks");
  Zerizazu* player = Core::Logic->Zerizazu;
  auto& sparks = player->SwordSparkSpawner->SwordSparks;
  // A copy, not a reference, because the list itself is about to be replaced.
  const auto own = sparks;
  SpawnManager::OnPlayerSpawn(player);
  // Reads the size of the list handed over and puts the player's own list back in one step. The
  // next spawn must then leave that list alone; a second handover would replace it again.
  EXPECT_EQ(std::exchange(sparks, own).size(), 1u);
  SpawnManager::OnPlayerSpawn(player);
  EXPECT_EQ(sparks.size(), own.size());
}

TEST_F(HelperFunctionsTest, APaletteIsTakenFromTheLowestRowOfItsPicture) {
  engine::Pixels strip{{8, 2}, std::vector<unsigned char>(8 * 2 * 4, 255)};
  // Eight pixels to a row and four bytes to a pixel, so this sets the red of the second, lowest
  // row to 0, 10, up to 70. The upper row stays at 255, which would give away a reading from
  // there.
  for (int x = 0; x < 8; ++x) strip.bytes[(8 + x) * 4] = x * 10;
  ASSERT_TRUE(strip.Save(engine::Assets::File("pictures", "test-strip", ".png")));
  ContentFolder::Write("data/Test/palette.json",
                       R"({"ScreenColorPaletteData": {"paletteTexture": "test-strip", "paletteSize": 3}})");
  auto& palette = *engine::Assets::Get<ScreenColorPaletteData>("Test/palette");
  const auto reds = [&] {
    std::vector<long> found;
    for (const engine::Colour& colour : palette.colors) found.push_back(std::lround(colour.r * 255));
    return found;
  };
  palette.Generate();
  // Red is ten times the column, so the colours come from columns 2, 6 and 7.
  EXPECT_EQ(reds(), (std::vector<long>{20, 60, 70}));
  palette.paletteSize = 2;
  // With a smaller size the list is cut from the end, and the first two colours stay.
  palette.AdjustColorList();
  EXPECT_EQ(reds(), (std::vector<long>{20, 60}));
}

TEST_F(HelperFunctionsTest, AuthorsTablesAreRead) {
  // States its life and purge points and takes the rest from the nun it is like. The contact
  // damage checked below is such an inherited value.
  ContentFolder::Write("templates/Test/strong-nun.json",
                       R"({"like": "Enemies/Nun", "Nun": {"Stats": {"LifeBase": 77}, "purgePointsWhenDead": 5}})");
  // The first entry names just a template, and Load fills in its numbers from there. The second
  // gives its own LifeBase, which must not be overwritten. The third names no template and must
  // not stop the loading.
  ContentFolder::Write("data/Test/balance.json", R"({"EnemiesBalance": {"GroundEnemies": [
    {"Template": "Test/strong-nun"}, {"Template": "NPC/bystander", "LifeBase": 1}, {}]}})");
  auto& balance = *engine::Assets::Get<EnemiesBalance>("Test/balance");
  balance.Load();
  EXPECT_EQ(balance.GroundEnemies[0].LifeBase, 77);
  EXPECT_EQ(balance.GroundEnemies[0].PurgePoints, 5);
  EXPECT_GT(balance.GroundEnemies[0].ContactDamage, 0);
  EXPECT_EQ(balance.GroundEnemies[1].LifeBase, 1);

  ContentFolder::Write("data/Test/zones.json", R"({"MapData": {"data": {
    "D01_Z02": {"domain": "D01", "zone": "Z02", "cells": [{"center": [1, 2], "size": [20, 11]}]}}}})");
  const auto& zone = engine::Assets::Get<DataContainer::MapData>("Test/zones")->data.at("D01_Z02");
  // The key is put together from domain and zone, and equals the one under which the record is
  // stored.
  EXPECT_EQ(zone.GetKey(), "D01_Z02");
  EXPECT_EQ(zone.cells.at(0).size.x, 20);
}

TEST_F(HelperFunctionsTest, AddressesAreAddedLineByLineForTheOwnerAlone) {
  HandleTextFile::WriteString("one@example.org");
  HandleTextFile::WriteString("two@example.org");
  EXPECT_EQ(engine::Files::Read(engine::Files::Folder() + "/emails.txt"), "one@example.org\ntwo@example.org\n");
  using std::filesystem::perms;
  // Compared for equality, so a single extra right for the group or for others fails the test.
  EXPECT_EQ(std::filesystem::status(engine::Files::Folder() + "/emails.txt").permissions(),
            perms::owner_read | perms::owner_write);
}

TEST_F(HelperFunctionsTest, ADebugCrossGoesAfterItsTime) {
  GameplayUtils::DrawDebugCross(Here({0, 2}), engine::Colour::Red(), 0.5f);
  // Slightly longer than the 0.5 seconds the cross is meant to last.
  RunSeconds(0.6f);
  EXPECT_EQ(engine::Scene::FindNamed("debug cross"), nullptr);
}

}  // namespace
