// Every new find can be reached with the real buttons, by steps as in content/trials/routes.
#include "player/Zerizazu.h"
#include "trials/Road.h"
#include "trials/Trial.h"

namespace {

// One row of the table below. The rows fill it by position, so the order of the fields is part of
// their format: the level to test, the level he comes from, the name of the object he must end
// beside, and the steps that take him there.
struct Way {
  const char *level, *from, *find;
  // The steps run one after another, each from where the last one left him, so changing a number
  // early in a row can spoil all that follow it.
  Steps steps;
};

// A row's index is the parameter of its test, so a row put in the middle renumbers those after it.
// The name of a find need not be unique here: "closet find" stands in many rows, and only the
// level tells them apart.
const Way kWays[] = {
    {"D17Z01S01", "D17Z01S02", "ember", {"wear RE10", "climb 14.9", "walk 13.7"}},
    {"D01Z01S01",
     "D17Z01S01",
     "prayer",
     {"jump 38 43", "ledge 48", "walk 53", "walk 55", "walk 59", "jump 60.1 65", "climb 75", "jump 75.3", "jump 72",
      "jump 75.4", "jump 77.5", "jump 80.5", "jump 94.4 99"}},
    {"D01Z01S02",
     "D01Z01S01",
     "find",
     {"descend 31", "walk 36.4", "use", "wait 2", "jump 37 39", "jump 40 44", "strike 46 4", "walk 76.5"}},
    {"D01Z01S02",
     "D01Z01S01",
     "slab",
     {"descend 31", "walk 36.4", "use", "wait 2", "jump 37 39", "jump 40 44", "strike 46 4", "walk 53", "use", "wait 2",
      "climb 58"}},
    {"D01Z02S02",
     "D01Z01S04",
     "pearl",
     {"jump 23.5 27.2", "jump 28.7 33.5", "jump 31.4 27.8", "jump 27 23.4", "jump 22.6 19.8", "jump 17.7 13.2",
      "jump 10.8 6.4", "walk 4"}},
    {"D01Z02S01", "D01Z02S02", "thanks for the roof", {"walk 63.8", "jump 62",   "jump 60",   "walk 53",   "jump 51",
                                                       "jump 48.5", "walk 46",   "jump 42.4", "walk 40.7", "jump 36.6",
                                                       "walk 32",   "jump 29.4", "walk 28.5", "jump 25",   "walk 23.7",
                                                       "jump 20.6", "jump 17.4", "walk 15",   "jump 11",   "walk 8.8",
                                                       "jump 5"}},
    {"D01Z02S04", "D01Z02S01", "red wax", {"climb 5.75", "walk 1.5"}},
    {"D01Z02S05", "D01Z02S02", "usurer", {"descend 29.75", "walk 15.5"}},
    {"D02Z01S02", "D02Z01S01", "closet find", {"walk 70.6", "jump 68.4", "jump 72.2", "strike 73.5 4", "walk 78"}},
    {"D02Z01S03",
     "D02Z01S02",
     "prayer over the mud",
     {"wear RE01", "walk 76", "jump 74", "jump 70", "walk 69.4", "use", "walk 50", "jump 50"}},
    {"D02Z01S04",
     "D02Z01S03",
     "lees",
     {"wear RE01", "wear RE02", "walk 60", "jump 54.2 51", "descend 47.25", "walk 15.6"}},
    {"D02Z01S04", "D02Z01S06", "closet find", {"walk 8.7", "jump 10.6", "jump 8.2", "strike 6.5 4", "walk 1.8"}},
    {"D02Z01S05", "D02Z01S01", "closet find", {"walk 8.7", "jump 10.6", "jump 7.6", "strike 5.5 4", "walk 1.8"}},
    {"D02Z01S07", "D02Z01S03", "tick", {"walk 17.6", "jump 15.8", "jump 10.6", "walk 9.6"}},
    {"D02Z01S08", "D02Z01S05", "pyres", {"jump 10.5 13", "descend 27.25", "walk 16.2"}},
    {"D03Z01S01", "D03Z01S02", "find", {"descend 69.25", "walk 77"}},
    {"D03Z01S03", "D03Z01S04", "closet find", {"walk 70.4", "jump 69.3", "jump 72.2", "strike 73.5 4", "walk 78"}},
    {"D03Z01S04",
     "D03Z01S03",
     "gem find",
     {"walk 2.4", "jump 2.4", "jump 5.8", "jump 2", "jump 6", "jump 11", "walk 12.9", "strike 14.5 4", "walk 19.2"}},
    {"D04Z01S01", "D01Z02S02", "find", {"walk 37.8", "jump 40", "descend 48.25", "walk 60.8"}},
    {"D04Z01S01", "D01Z02S02", "gleaners", {"wear RE10", "climb 23.6", "walk 22"}},
    {"D04Z01S02", "D04Z01S03", "down", {"walk 13.2", "jump 15.6", "jump 19"}},
    {"D04Z01S03", "D04Z01S02", "gourd", {"walk 66.6", "jump 64", "jump 62.4", "jump 60"}},
    {"D04Z01S05", "D04Z01S02", "amber", {"jump 13 16", "walk 17.8", "jump 17.8", "jump 21.8"}},
    {"D05Z01S01", "D07Z01S01", "closet find", {"walk 70.8", "jump 67", "jump 67.4 72.2", "strike 73.5 4", "walk 78"}},
    {"D05Z01S02",
     "D05Z01S03",
     "swift",
     {"climb 36.5", "jump 35.4 31.6", "jump 30.8 26.6", "jump 25.8 21.4", "jump 20.6 16.2", "jump 15.4 10",
      "walk 3.6"}},
    {"D05Z01S03", "D05Z01S02", "storm", {"walk 54.6", "jump 54.6", "jump 58", "jump 53.6", "jump 58"}},
    {"D05Z01S04", "D05Z01S03", "closet find", {"walk 49.5", "jump 49.5", "jump 52.4", "strike 53.5 4", "walk 58"}},
    {"D07Z01S01",
     "D04Z01S04",
     "clapper hymn",
     {"climb 24", "jump 26 28.8", "jump 30.2 33", "jump 32.4 29", "jump 27.8 24", "jump 22.3 17", "jump 14.3 11",
      "walk 5.5", "jump 4.4", "jump 1.2"}},
    // Who comes from behind opens the gates, such as in a game that was saved before there were any.
    {"D01Z01S01",
     "D01Z01S02",
     "nave gate",
     {"walk 126.9", "walk 123", "walk 112", "await bier 107 7", "await bier 108 7", "jump 112 109.5",
      "await bier 105 7", "jump 105.3 102.5"}},
    {"D01Z01S02", "D01Z01S03", "west", {"walk 14.6", "jump 13.8 11.5", "door D01Z01S01"}},
    {"D01Z01S03", "D01Z01S04", "clock gate", {"walk 98", "drop", "drop", "drop", "walk 93.6", "descend 93", "walk 57"}},
    // The upper ways, from one end of a room to a closet at the other.
    {"D02Z01S02",
     "D02Z01S03",
     "closet find",
     {"jump 12.5 15.5", "jump 17.3 23.5", "jump 28.5", "jump 33", "jump 37.7", "jump 42", "jump 46.8", "jump 51.2",
      "jump 56.4", "jump 61.6", "jump 66.8", "jump 72.2", "strike 73.5 4", "walk 78"}},
    {"D02Z01S05",
     "D02Z01S08",
     "closet find",
     {"jump 51.5 49", "jump 47", "walk 45.2", "jump 47.3 51.5", "jump 46.5", "jump 41.2", "jump 36.7", "jump 32.2",
      "jump 27.7", "jump 23", "jump 18.2", "jump 13", "jump 7.6", "strike 5.5 4", "walk 1.8"}},
    {"D03Z01S03", "D03Z01S02", "closet find", {"walk 16.8", "jump 19.2", "jump 23.7", "jump 28",        "jump 33",
                                               "jump 37.7", "jump 42.2", "jump 47",   "jump 47.9 51.6", "jump 52.4 56",
                                               "walk 64.6", "use",       "wait 1.5",  "drop",           "walk 64.8",
                                               "jump 66.8", "walk 70.4", "jump 69",   "jump 72.2",      "strike 73.5 4",
                                               "walk 78"}},
    {"D05Z01S01",
     "D05Z01S02",
     "closet find",
     {"walk 11", "jump 13.2", "jump 17.8", "jump 22.6", "jump 27.2", "jump 31.8", "jump 36", "jump 41", "jump 45.7",
      "jump 49.8", "jump 54.2", "jump 58.8", "jump 63.4", "jump 67.8", "jump 72.2", "strike 73.5 4", "walk 78"}},
    {"D05Z01S04",
     "D05Z01S03",
     "closet find",
     {"jump 37 35", "walk 34", "jump 33.5", "jump 37.8", "jump 42.4", "jump 47.2", "jump 52.4", "strike 53.5 4",
      "walk 58"}},
};

// Adds nothing to its base; it only gives these tests a suite name of their own to be instantiated
// under.
class FindsTest : public LevelTrial {};

// Plays one row from the entrance to its last step, then measures how far he stands from the find.
// It checks only that he gets near enough, not that he picks it up.
TEST_P(FindsTest, CanBeReached) {
  // The parameter is the index as text. Numbers() makes it from the size of the same table, so it
  // cannot point past the end.
  const Way& way = kWays[std::stoi(GetParam())];
  // The parameter is a bare number, so a failure would not say which way broke without the level
  // and find named here.
  SCOPED_TRACE(std::string(way.level) + " " + way.find);
  Enter(way.level, way.from);
  Fighter fighter;
  BeginInRoom(fighter);
  // Gives his place relative to the fighter's origin. It is worked out anew at each call, so the
  // checks at the end see where he stopped and not where he began.
  const auto at = [&] { return glm::vec2(Core::Logic->Zerizazu->Position()) - fighter.origin; };
  for (const std::string& step : way.steps) {
    // A step that cannot be done throws. FAIL leaves the test at once, with the step in its
    // message, so the later steps and the distance checks never run from a wrong place.
    try {
      fighter.Do(step);
    } catch (const std::runtime_error& failure) {
      FAIL() << step << ": " << failure.what();
    }
  }
  // Looked up after the steps, so it is searched for in the scene they end in. The way to "west"
  // ends by going through a door.
  const engine::Object* find = engine::Scene::FindNamed(way.find);
  // Has to stop the test here, as the next line reads the position of the find.
  ASSERT_TRUE(find);
  // The origin is taken off both places and cancels out, so this is simply the way from him to the
  // find.
  const glm::vec2 away = glm::vec2(find->Position()) - fighter.origin - at();
  // If he stops at exactly 13.7, as in the first row, the find has to lie between 12.1 and 15.3.
  EXPECT_LT(std::abs(away.x), 1.6f) << "he is at " << at().x << ", " << at().y;
  // Much tighter than the width, so standing on the floor straight below a find that lies on a
  // ledge does not count as reaching it.
  EXPECT_LT(std::abs(away.y), 0.6f) << "he is at " << at().x << ", " << at().y;
}

std::vector<std::string> Numbers() {
  std::vector<std::string> numbers;
  // Runs from "0" to one less than the number of rows, so a new row in the table becomes a test
  // without any change here.
  for (size_t i = 0; i < std::size(kWays); ++i) numbers.push_back(std::to_string(i));
  return numbers;
}
// Each row is a test of its own, so a way that breaks does not hide the result of the others, and
// one can be run alone.
INSTANTIATE_TEST_SUITE_P(Find, FindsTest, testing::ValuesIn(Numbers()), RowName);

}  // namespace
