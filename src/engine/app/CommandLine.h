#pragma once
#include <glm/vec2.hpp>
#include <map>
#include <string>
#include <vector>

namespace engine {

// The program's arguments, parsed.
struct CommandLine {
  explicit CommandLine(const std::vector<std::string>& words);

  static const char* const kHelp;  // the text of --help

  std::string mistake;  // an error message; if there is one, ignore the other fields
  bool help = false, actions = false, unseen = false, verbose = false;
  int frames = -1;  // no end
  std::string presses, scene, sound;
  std::multimap<int, std::string> pictures;  // by frame
  glm::ivec2 size{1280, 720};
};

}  // namespace engine
