#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files/Files.h"
#include "engine/files/Preferences.h"

using namespace engine;

TEST(FilesTest, AFileThatCannotBeWrittenKeepsWhatItHeld) {
  const std::string file = Files::Folder() + "/Savegames//slot";  // as the game writes it
  EXPECT_EQ(Files::Read(file), std::nullopt);
  EXPECT_TRUE(Files::Write(file, std::string_view("a\0b", 3)));
  EXPECT_TRUE(Files::Append(file, "\nc"));
  std::filesystem::create_directory(file + ".new");  // stands in the way
  EXPECT_FALSE(Files::Write(file, "lost"));
  EXPECT_EQ(Files::Read(file), std::string("a\0b\nc", 5));
}

TEST(FilesTest, PreferencesAreKept) {
  EXPECT_EQ(Preferences::Number("BOSS_TRIES", 1), 1);
  Preferences::Set("BOSS_TRIES", 3);
  Preferences::Set("name", "Nun");
  EXPECT_EQ(Preferences::Number("BOSS_TRIES", 1), 3);
  EXPECT_EQ(Preferences::Number("name", 7), 7);  // of another kind
  Preferences::Remove("BOSS_TRIES");
  EXPECT_FALSE(Preferences::Has("BOSS_TRIES"));
  EXPECT_EQ(Files::Read(Files::Folder() + "/preferences.json"), "{\n \"name\": \"Nun\"\n}");
}
