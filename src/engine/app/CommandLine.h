#pragma once
#include <glm/vec2.hpp>
#include <map>
#include <string>
#include <vector>

namespace engine {

// What the words after the program's name ask for.
struct CommandLine {
  explicit CommandLine(const std::vector<std::string>& words);

  static const char* const kHelp;  // the text of --help

  std::string mistake;  // what is wrong with the words; the rest is then not to be used
  bool help = false, actions = false, unseen = false, verbose = false;
  int frames = -1;  // no end
  std::string presses, scene, sound;
  std::multimap<int, std::string> pictures;  // by frame
  glm::ivec2 size{1280, 720};
};

}  // namespace engine
