#pragma once
#include <string>
#include <string_view>

// Where a file of tests lies: "tests/enemies/kinds/nun/NunTest.cpp". Its __FILE__ looks different in each build.
inline std::string TestPath(std::string_view file) { return std::string(file.substr(file.rfind("tests/"))); }
