#pragma once
#include <string>
#include <vector>

// A content folder of the test's own, in place of the game's. The first file must be written before the engine looks
// for one; the folder goes with the program.
class ContentFolder {
 public:
  static void Write(const std::string& file, const std::string& text);  // below content/

  // Everything of the game's own content is there too. What the test writes stands in its place.
  static void LinkGame();

  // What was logged since the last call.
  static std::vector<std::string> TakeLog();
};
