/*
 * Provides the string helpers behind ids and number parsing. The functions that return a string
 * work on a copy, and only Replace changes its argument.
 */
#include "core/util/Text.h"

#include <algorithm>
#include <cstdarg>
#include <cstdio>

// The range from tab to carriage return also covers line feed, vertical tab and form feed.
static bool IsSpace(char letter) { return letter == ' ' || (letter >= '\t' && letter <= '\r'); }

bool IsBlank(std::string_view text) { return std::ranges::all_of(text, IsSpace); }

std::string UpperCase(std::string_view text) {
  std::string upper(text);
  for (char& letter : upper)
    if (letter >= 'a' && letter <= 'z') letter = char(letter - 'a' + 'A');
  return upper;
}

std::string LowerCase(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower)
    if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
  return lower;
}

void Replace(std::string& text, std::string_view what, std::string_view with) {
  // Continues behind the inserted text, so replacing "a" with "aa" ends. The searched text must
  // not be empty, as it would be found at every position.
  for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size()) text.replace(at, what.size(), with);
}

std::string Replaced(std::string_view text, std::string_view what, std::string_view with) {
  std::string result(text);
  Replace(result, what, with);
  return result;
}

std::string FormattedId(std::string_view id) {
  std::string formatted = UpperCase(id);
  std::ranges::replace(formatted, ' ', '_');
  return formatted;
}

std::string Formatted(const char* format, ...) {
  // Longer results are cut to 511 characters, since the terminating zero takes one.
  char text[512];
  std::va_list values;
  va_start(values, format);
  std::vsnprintf(text, sizeof text, format, values);
  va_end(values);
  return text;
}
