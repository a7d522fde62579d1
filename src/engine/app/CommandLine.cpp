/*
 * Turns the words of the command line into the fields that Application::Run reads. A table maps
 * each option to a function that takes its own values from the words, all through one shared
 * position. A value that doesn't fit is thrown as std::invalid_argument, whose text says what was
 * wanted. The constructor turns that into mistake and stops, leaving later options unread. Only
 * --seed acts at once, on Random, instead of filling a field.
 */
#include "engine/app/CommandLine.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <fstream>
#include <functional>
#include <stdexcept>

#include "engine/math/Random.h"

namespace engine {

const char* const CommandLine::kHelp = R"(Plays the game in a window.

  --unseen               without a window, as fast as it goes; saves nothing unless DATA=FOLDER stands before the line
  --frames N             ends after so many frames
  --presses FILE         presses keys and buttons: "30 press Jump", "45 release Jump", "50 axis Move Horizontal 1",
                         "60 key Escape" (frame first); "90 console kill enemies" hands a line to the console
  --picture FRAME FILE   writes what that frame shows to a PNG file; may be given several times
  --sound FILE           writes what an unseen run sounds like, before any limiter, to a WAV file
  --scene NAME           opens this scene of content/scenes instead of the first one
  --seed N               the same chance in every run
  --size WIDTHxHEIGHT    of the window
  --touch                shows the controls for fingers; the mouse is one
  --tutorials            shows the tutorials in a run with --unseen, too
  --debug                counts as a debug build: F2 opens the console
  --actions              prints what level scripts can do: the text of docs/actions.md
  --verbose              prints the whole log, not only errors; game.log in the data folder always has it all
)";

namespace {

template <class T>
T Number(std::string_view text, T most, const char* wanted = "a whole number") {
  T number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The number must fill the whole text, so "12a" fails at the a. Empty text and numbers too big
  // for T come back as errors, which is how a missing value is noticed.
  if (error != std::errc() || end != text.data() + text.size() || number < 0 || number > most)
    throw std::invalid_argument(wanted);
  return number;
}

int FrameNumber(std::string_view text) { return Number(text, 1'000'000'000); }

glm::ivec2 Size(std::string_view text) {
  constexpr int kMost = 16384;
  // "640x480" is split at 3 into 640 and 480. Without an x the first part is the whole text and
  // the second is empty, which Number refuses.
  const size_t sign = std::min(text.find('x'), text.size());
  const glm::ivec2 size(Number(text.substr(0, sign), kMost, "WIDTHxHEIGHT"),
                        Number(text.substr(std::min(sign + 1, text.size())), kMost, "WIDTHxHEIGHT"));
  if (size.x == 0 || size.y == 0) throw std::invalid_argument("more than nothing");
  return size;
}

std::string ReadableFile(const std::string& path) {
  // Directories are ruled out first because on some systems an ifstream opens them without an
  // error.
  if (std::filesystem::is_directory(path) || !std::ifstream(path))
    throw std::invalid_argument("a file that can be read");
  return path;
}

}  // namespace

CommandLine::CommandLine(const std::vector<std::string>& words) {
  size_t next = 0;
  std::string option, value;
  const auto read = [&]() -> const std::string& {
    // A word that starts with -- is the next option and stays for the main loop; the value then
    // counts as empty. The result also remains in value, for the message about a mistake.
    const bool left = next < words.size() && !words[next].starts_with("--");
    return value = left ? words[next++] : "";
  };
  const std::map<std::string, std::function<void()>, std::less<>> options{
      {"--actions", [&] { actions = true; }},
      {"--debug", [] {}},  // the game asks for these three itself
      {"--touch", [] {}},
      {"--tutorials", [] {}},
      {"--frames", [&] { frames = FrameNumber(read()); }},
      {"--help", [&] { help = true; }},
      {"--picture",
       [&] {
         // Kept in a variable of its own, since the next read overwrites value with the path.
         const int frame = FrameNumber(read());
         if (read().empty()) throw std::invalid_argument("a file after the frame");
         pictures.emplace(frame, value);
       }},
      {"--presses", [&] { presses = ReadableFile(read()); }},
      {"--scene",
       [&] {
         scene = read();
         if (scene.empty()) throw std::invalid_argument("the name of a scene");
       }},
      {"--seed", [&] { Random::Seed(Number<uint64_t>(read(), ~uint64_t(0))); }},
      {"--size", [&] { size = Size(read()); }},
      {"--sound",
       [&] {
         sound = read();
         if (sound.empty()) throw std::invalid_argument("a file");
       }},
      {"--unseen", [&] { unseen = true; }},
      {"--verbose", [&] { verbose = true; }},
  };
  while (next < words.size()) {
    option = words[next++];
    const auto known = options.find(option);
    // A word with one dash is skipped unless a second dash would make it an option: -x is ignored,
    // but -debug is reported as a mistake.
    const bool foreign = option.starts_with('-') && !option.starts_with("--") && !options.contains('-' + option);
    if (foreign) continue;  // a store's launcher adds such arguments
    // Surplus values end here too: in "--help me", the word me is looked up as an option.
    if (known == options.end()) {
      mistake = "There is no option " + option + ". There are:";
      for (const auto& [name, read] : options) mistake += ' ' + name;
      return;
    }
    try {
      known->second();
    } catch (const std::invalid_argument& wanted) {
      mistake = option + " needs " + wanted.what() + ", not \"" + value + "\". See --help.";
      return;
    }
  }
  // Pictures are sorted by frame, so the last one decides. With --frames 600 the run ends after
  // frame 599, and a picture of frame 600 would never be taken. A negative count means no limit.
  if (frames >= 0 && !pictures.empty() && pictures.rbegin()->first >= frames)
    mistake = "--picture " + std::to_string(pictures.rbegin()->first) +
              " comes too late: the run has the frames 0 to " + std::to_string(frames - 1) + '.';
}

}  // namespace engine
