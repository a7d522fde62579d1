/*
 * Parses a small table under four kinds of line ending and checks which cells become whole
 * numbers, fractions or texts.
 */
#include <gtest/gtest.h>

#include "core/util/CSVReader.h"

using Cell = CSVReader::Cell;

TEST(CSVReader, TellsNumbersFromTexts) {
  for (const char* end : {"\n", "\r", "\r\n", "\n\r"}) {
    const std::string e = end;
    const auto rows = CSVReader::Parse("Id,Name,\"Life, Base\"" + e + "\"A1\",100,2.5" + e + e + ",5,6" + e +
                                       "\"B2\",\"a, b\", -7 ,9" + e + "C3,a\\b" + e);
    // The blank line and the row with an empty first cell are dropped. C3 is short, so it has no
    // third entry.
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_EQ(rows[0], (CSVReader::Row{{"Id", "A1"}, {"Name", 100}, {"\"Life, Base\"", 2.5f}}));
    EXPECT_EQ(rows[1], (CSVReader::Row{{"Id", "B2"}, {"Name", "a, b"}, {"\"Life, Base\"", -7}}));
    EXPECT_EQ(rows[2], (CSVReader::Row{{"Id", "C3"}, {"Name", "ab"}}));
  }
  EXPECT_TRUE(CSVReader::Parse("Id,Name").empty());
  EXPECT_TRUE(CSVReader::Parse("").empty());
}
