#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Frame.h"

using namespace engine;
namespace fs = std::filesystem;

TEST(FilesTest, AFileIsReplacedAsAWholeOrNotAtAll) {
  const std::string file = Files::DataFolder() + "slot.save";
  const std::string text("one\0two\n", 8);
  EXPECT_FALSE(Files::Read(file));
  EXPECT_FALSE(Files::Write(file, "a longer text that must not shine through"));
  EXPECT_FALSE(Files::Write(file, text));
  EXPECT_EQ(Files::Read(file), text);
  EXPECT_FALSE(Files::Append(file, "three"));
  EXPECT_EQ(Files::Read(file), text + "three");

  fs::create_directory(file + ".new");  // so that the new text has nowhere to go
  EXPECT_TRUE(Files::Write(file, "lost"));
  EXPECT_EQ(Files::Read(file), text + "three");
  EXPECT_EQ(Files::Write(Files::DataFolder() + "nowhere/slot.save", ""), std::errc::no_such_file_or_directory);
}

TEST(FilesTest, PreferencesKeepTheirKindAndAreWrittenWithTheFrame) {
  EXPECT_EQ(Preferences::Get("BOSS_TRIES", 3), 3);
  Preferences::Set("BOSS_TRIES", 5);
  Preferences::Set("volume", 0.5f);
  Preferences::Set("name", "Ash");
  Preferences::Set("gone", 1);
  Preferences::Remove("gone");
  EXPECT_EQ(Preferences::Get("BOSS_TRIES", 0), 5);
  EXPECT_EQ(Preferences::Get("volume", 1.f), 0.5f);
  EXPECT_EQ(Preferences::Get("name", std::string()), "Ash");
  EXPECT_EQ(Preferences::Get("name", 7), 7);
  EXPECT_FALSE(Preferences::Has("gone"));
  Frame::Run();
  EXPECT_EQ(Files::Read(Files::DataFolder() + "preferences.json"),
            "{\n \"BOSS_TRIES\": 5,\n \"volume\": 0.5,\n \"name\": \"Ash\"\n}");
}
