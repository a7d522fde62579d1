/*
 * Checks that analytics events end up as lines in analytics.log, that one sent before Start leaves
 * no line there, and that Remote reads remote.json or falls back to the given value.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/analytics/Analytics.h"
#include "engine/files/Files.h"

using namespace engine;

TEST(AnalyticsTest, EventsGoToALogAndRemoteValuesComeFromAFile) {
  Files::Write(Files::Folder() + "/remote.json", R"({"ITEM_USED": "True"})");

  Analytics::Design("D01Z01S01:TOO_EARLY");
  Analytics::Start();
  Analytics::Design("D01Z01S01:PLAYER_DEATH:Nun");
  Analytics::Design("D01Z01S01:NORMAL_BOSS_KILLED", 0);
  Analytics::Custom("TRIGGER_ENTER", {{"SCENE", "D01Z01S01"}});

  std::string log, line;
  // What stands before "event" is cut off, so the comparison covers just name, value and data; a
  // line without it would make substr throw.
  for (std::ifstream file(Files::Folder() + "/analytics.log"); std::getline(file, line);)
    log += line.substr(line.find("\"event")) + '\n';
  EXPECT_EQ(log,
            "\"event\":\"D01Z01S01:PLAYER_DEATH:Nun\"}\n"
            "\"event\":\"D01Z01S01:NORMAL_BOSS_KILLED\",\"value\":0.0}\n"
            "\"event\":\"TRIGGER_ENTER\",\"data\":{\"SCENE\":\"D01Z01S01\"}}\n");
  EXPECT_EQ(Analytics::Remote("ITEM_USED", "False"), "True");
  EXPECT_EQ(Analytics::Remote("ITEM_EQUIPED", "False"), "False");
}
