#pragma once
#include <string>
#include <string_view>

// Small helpers for ids and keys. They treat texts as plain letters, which all ids are.

bool IsBlank(std::string_view text);  // empty or only white space
std::string UpperCase(std::string_view text);
std::string LowerCase(std::string_view text);
std::string Replaced(std::string_view text, std::string_view what, std::string_view with);

// How ids of flags, events, skills and dialogs are written: upper case, "_" for a blank.
std::string FormattedId(std::string_view id);

// As printf writes it: Formatted("%.2f", 1.5).
[[gnu::format(printf, 1, 2)]] std::string Formatted(const char* format, ...);
