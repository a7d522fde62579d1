#pragma once
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// Reads the balance charts: tables whose first line names the columns.
class CSVReader {
 public:
  using Cell = std::variant<int, float, std::string>;  // a number only if the whole cell is one
  using Row = std::map<std::string, Cell, std::less<>>;

  // A chart of content/data by its path, without ".csv". One that is missing is reported and has no rows.
  static std::vector<Row> Read(const std::string& path);
  static std::vector<Row> Parse(std::string_view text);
};
