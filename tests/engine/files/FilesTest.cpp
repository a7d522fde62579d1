/*
 * Writes and reads real files below Files::Folder(), first plain ones, then the preferences, then
 * large and broken JSON texts held in memory. What they have in common is that a failure must cost
 * nothing: a failed write leaves the old content, and a text that can't be read gives null.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/StoredJson.h"

using namespace engine;

TEST(FilesTest, AFileThatCannotBeWrittenKeepsWhatItHeld) {
  // The folder doesn't exist yet and the path has a double slash, so Write has to make the one and
  // bear the other.
  const std::string file = Files::Folder() + "/Savegames//slot";  // as the game writes it
  EXPECT_EQ(Files::Read(file), std::nullopt);
  // The length keeps the zero byte inside the text; without it the view would end after "a".
  EXPECT_TRUE(Files::Write(file, std::string_view("a\0b", 3)));
  EXPECT_TRUE(Files::Append(file, "\nc"));
  // New content goes to this name first, so a folder there makes the write fail before the old
  // file is touched.
  std::filesystem::create_directory(file + ".new");  // stands in the way
  EXPECT_FALSE(Files::Write(file, "lost"));
  EXPECT_EQ(Files::Read(file), std::string("a\0b\nc", 5));
}

TEST(FilesTest, PreferencesAreKept) {
  EXPECT_EQ(Preferences::Number("BOSS_TRIES", 1), 1);
  Preferences::Set("BOSS_TRIES", 3);
  Preferences::Set("name", "Nun");
  EXPECT_EQ(Preferences::Number("BOSS_TRIES", 1), 3);
  // A value of another kind counts as missing, so the caller's default comes back.
  EXPECT_EQ(Preferences::Number("name", 7), 7);  // of another kind
  Preferences::Remove("BOSS_TRIES");
  EXPECT_FALSE(Preferences::Has("BOSS_TRIES"));
  EXPECT_EQ(Files::Read(Files::Folder() + "/preferences.json"), "{\n \"name\": \"Nun\"\n}");
}

// Searching an object for each of its keys, or a list after each of its objects, would take minutes here.
TEST(FilesTest, AnyJsonIsReadAtOnceOrRefused) {
  constexpr int kMany = 100'000;
  std::string members, objects;
  for (int i = 0; i < kMany; ++i) {
    members += '"' + std::to_string(i) + "\": 1,";
    objects += "{},";
  }
  // The key "7" comes a second time at the end of the large object, and a comment follows the
  // JSON.
  const std::string text = "{\"list\": [" + objects + "{" + members + "\"7\": 2}]} // by hand";
  std::vector<std::string> repeated;
  const Json saved = ParseJson(text).at("list"), authored = ParseJson(text, &repeated).at("list");
  // The many empty objects and the large one after them.
  EXPECT_EQ(saved.size(), kMany + 1u);
  EXPECT_EQ(saved.back().size(), size_t(kMany));
  EXPECT_EQ(saved.back().at("7"), 2) << "the last of equal keys counts";
  EXPECT_EQ(authored.back().at("7"), 1) << "the first one, where the author is told of the others";
  EXPECT_EQ(repeated, std::vector{"list/" + std::to_string(kMany) + "/7"});

  const auto nested = [](int depth) { return std::string(depth, '[') + std::string(depth, ']'); };
  // 64 levels are the most that is read. Each list holds just the next one, hence the size of 1.
  EXPECT_EQ(ParseJson(nested(64)).size(), 1u);
  // One level too many, far too many for a parser that calls itself, a text cut short, a number
  // beyond the range of a double, and no text.
  for (const std::string& bad :
       {nested(65), nested(kMany), std::string("{\"a\": 1"), std::string("[1e999]"), std::string()})
    EXPECT_EQ(ParseJsonOrNull(bad), nullptr) << bad.substr(0, 80);
}
