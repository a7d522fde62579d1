#pragma once
#include <string>
#include <string_view>

// Small helpers for ids and keys. They handle ASCII only, as all ids are.

bool IsBlank(std::string_view text);  // empty or only white space
std::string UpperCase(std::string_view text);
std::string LowerCase(std::string_view text);
void Replace(std::string& text, std::string_view what, std::string_view with);
std::string Replaced(std::string_view text, std::string_view what, std::string_view with);

// Normalises the id of a flag, event, skill or dialog: upper case, "_" for a blank.
std::string FormattedId(std::string_view id);

// Formats like printf: Formatted("%.2f", 1.5).
[[gnu::format(printf, 1, 2)]] std::string Formatted(const char* format, ...);
