/*
 * Turns chart text into rows keyed by column name. Parse splits the text into lines and the lines
 * into fields, then turns each field into a whole number, a decimal number or text. The splitting
 * works on views into the caller's text, and the finished rows own copies.
 */
#include "core/util/CSVReader.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <sstream>

#include "core/util/Text.h"
#include "engine/base/Log.h"
#include "engine/content/Assets.h"

// A line ends with "\r", "\n", "\r\n" or "\n\r".
static std::vector<std::string_view> Lines(std::string_view text) {
  std::vector<std::string_view> lines;
  size_t end;
  while ((end = text.find_first_of("\r\n")) != text.npos) {
    lines.push_back(text.substr(0, end));
    // At the very end of the text this is a single character. "\n\n" counts as two line ends, so
    // the empty line between them is kept and Parse skips it.
    const std::string_view ends = text.substr(end, 2);
    text.remove_prefix(end + (ends == "\r\n" || ends == "\n\r" ? 2 : 1));
  }
  // The rest is added even if empty, so there is at least one line and Parse may take lines[0].
  lines.push_back(text);
  return lines;
}

// A comma inside quotes, with an odd number of them behind it, is part of the text.
static std::vector<std::string_view> Fields(std::string_view line) {
  std::vector<std::string_view> fields;
  // In a,"b,c",d the first comma has 2 quotes behind it and splits, the second has 1 and stays,
  // the third has 0 and splits.
  auto quotesLeft = std::ranges::count(line, '"');
  size_t start = 0;
  for (size_t i = 0; i < line.size(); ++i) {
    if (line[i] == '"') --quotesLeft;
    if (line[i] != ',' || quotesLeft % 2) continue;
    fields.push_back(line.substr(start, i - start));
    start = i + 1;
  }
  fields.push_back(line.substr(start));
  return fields;
}

template <class T>
static bool ReadNumber(std::string_view text, T& number) {
  while (!text.empty() && IsBlank(text.substr(0, 1))) text.remove_prefix(1);
  while (!text.empty() && IsBlank(text.substr(text.size() - 1))) text.remove_suffix(1);
  // std::from_chars accepts a leading minus but no plus.
  if (text.starts_with('+')) text.remove_prefix(1);
  if (text.find_first_of("0123456789") == text.npos) return false;  // the library also reads "nan" and "inf"
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}

static CSVReader::Cell ReadCell(std::string_view field) {
  while (field.starts_with('"')) field.remove_prefix(1);
  while (field.ends_with('"')) field.remove_suffix(1);
  std::string text(field);
  std::erase(text, '\\');
  // "12" becomes an int. "1.5" leaves ".5" unread as an int and becomes a float, as does
  // "3000000000", which overflows an int. "12 kg" stays text.
  if (int whole; ReadNumber(text, whole)) return whole;
  if (float number; ReadNumber(text, number)) return number;
  return text;
}

std::vector<CSVReader::Row> CSVReader::Parse(std::string_view text) {
  std::vector<Row> rows;
  const auto lines = Lines(text);
  const auto columns = Fields(lines[0]);
  for (size_t i = 1; i < lines.size(); ++i) {
    const auto fields = Fields(lines[i]);
    if (fields[0].empty()) continue;
    Row& row = rows.emplace_back();
    // A short line leaves its last columns out of the row, and surplus fields are dropped.
    for (size_t j = 0; j < std::min(columns.size(), fields.size()); ++j)
      row[std::string(columns[j])] = ReadCell(fields[j]);
  }
  return rows;
}

std::vector<CSVReader::Row> CSVReader::Read(const std::string& path) {
  std::ifstream file(engine::Assets::File("data", path, ".csv"));
  if (!file) {
    engine::Error("there is no chart \"" + path + '"');
    return {};
  }
  std::ostringstream text;
  text << file.rdbuf();
  return Parse(text.str());
}
