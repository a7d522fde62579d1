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

  // Reads a file of content/data by its path without ".csv". A missing file is logged and gives no rows.
  static std::vector<Row> Read(const std::string& path);
  static std::vector<Row> Parse(std::string_view text);
};
