/*
 * Reads a text of timed presses and plays them by frame number. FromText passes the words of each
 * line to Parse, whose helpers read the arguments at once and return a function to run later, or
 * an empty one if something is wrong, which FromText reports. Play runs these functions in order
 * of their frames and moves _next forward, so each line is played once and a script cannot be
 * rewound.
 */
#include "engine/input/PressScript.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "engine/input/Actions.h"
#include "engine/input/Input.h"
#include "engine/picture/Window.h"

namespace engine {

// Action names may contain spaces.
static std::string RestOf(std::istream& words) {
  std::string rest;
  // Takes all that is left of the line. The blanks before a remark that was cut off would
  // otherwise count as part of the name.
  std::getline(words >> std::ws, rest);
  while (!rest.empty() && isspace((unsigned char)rest.back())) rest.pop_back();
  return rest;
}

static std::function<void()> PressOfAction(std::istream& words, float value) {
  const std::string name = RestOf(words);
  // Tested before an Action is made, so that a wrong name is reported with its line in the script.
  if (Actions::Index(name) < 0) return {};
  return [action = Action(name), value] { Input::SetAxis(action, value); };
}

static std::function<void()> MoveOfAxis(std::istream& words) {
  const std::string rest = RestOf(words);
  // The last blank divides name and value: "Move Horizontal -1" splits at 15 into "Move
  // Horizontal" and -1. Without a blank the whole rest is the name and the value is 0.
  const size_t blank = std::min(rest.rfind(' '), rest.size());
  const std::string name = rest.substr(0, blank);
  const float value = std::strtof(rest.c_str() + blank, nullptr);
  if (Actions::Index(name) < 0) return {};
  return [action = Action(name), value] { Input::SetAxis(action, value); };
}

static std::function<void()> TapOfKey(std::istream& words) {
  const std::string name = RestOf(words);
  if (Input::Keyboard().Find(name) < 0) return {};
  return [key = Key(name)] {
    Input::PressKey(key);
    Input::ReleaseKey(key);
  };
}

// Places are given as in a picture of this size that fills the window.
static glm::vec2 OnWindow(glm::vec2 place) {
  constexpr glm::vec2 kPicture{640, 360};
  // The smaller scale keeps the whole picture inside the window, and y is turned over because the
  // script counts it downwards. In a window of 1280 by 720 the scale is 2, so 100, 40 lies -220,
  // -140 from the centre and becomes 200, 640.
  const glm::vec2 window = Window::Size();
  const float scale = std::min(window.x / kPicture.x, window.y / kPicture.y);
  const glm::vec2 fromCentre = place - kPicture / 2.f;
  return window / 2.f + glm::vec2(fromCentre.x, -fromCentre.y) * scale;
}

static std::function<void()> PointTo(std::istream& words, bool click) {
  glm::vec2 place;
  if (!(words >> place.x >> place.y)) return {};
  // The place is converted when the line is played, so it fits the size that the window has then.
  return [place, click] {
    Input::Point(OnWindow(place));
    if (!click) return;
    Input::Press(MouseButton::Left);
    Input::Release(MouseButton::Left);
  };
}

static std::function<void()> PutFinger(std::istream& words) {
  int finger;
  glm::vec2 place;
  if (!(words >> finger >> place.x >> place.y)) return {};
  return [finger, place] { Input::PutFinger(finger, OnWindow(place)); };
}

static std::function<void()> LiftFinger(std::istream& words) {
  int finger;
  if (!(words >> finger)) return {};
  return [finger] { Input::LiftFinger(finger); };
}

static std::function<void()> LineForConsole(std::istream& words) {
  const std::string line = RestOf(words);
  if (line.empty()) return {};
  return [line] { PressScript::linesForConsole.push_back(line); };
}

static std::function<void()> Parse(const std::string& what, std::istream& words) {
  if (what == "press") return PressOfAction(words, 1);
  if (what == "release") return PressOfAction(words, 0);
  if (what == "axis") return MoveOfAxis(words);
  if (what == "key") return TapOfKey(words);
  if (what == "console") return LineForConsole(words);
  if (what == "click" || what == "point") return PointTo(words, what == "click");
  if (what == "finger") return PutFinger(words);
  if (what == "lift") return LiftFinger(words);
  return {};
}

// Lists the valid words for the message about a wrong line.
static std::string Choices(const std::string& what) {
  // A wrong line that begins with one of these three gets the names of the actions; the others,
  // "key" included, get the list of words.
  if (what != "press" && what != "release" && what != "axis")
    return "press, release, axis, key, click, point, finger, lift, console";
  std::string names;
  for (const ActionInfo& action : Actions::All()) names += (names.empty() ? "" : ", ") + action.name;
  return names;
}

PressScript PressScript::FromText(std::string_view text, const std::string& file) {
  PressScript script;
  std::istringstream lines{std::string(text)};
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    // Counted before empty lines are skipped, so the number in a message matches the text.
    ++number;
    // Without a "#" find returns npos, and min then keeps the whole line.
    line.resize(std::min(line.find('#'), line.size()));
    std::istringstream words(line);
    if ((words >> std::ws).eof()) continue;
    int frame;
    std::string what, rest;
    std::function<void()> press;
    if (words >> frame >> what && frame >= 0) press = Parse(what, words);
    // A word left over makes the line wrong: "lift 1 2" is reported, not played as "lift 1".
    if (press && !(words >> rest))
      script._lines.push_back({frame, std::move(press)});
    else
      Error(file + ":" + std::to_string(number) + ": cannot press \"" + line + "\", but " + Choices(what));
  }
  // Stable, so that lines of the same frame are played as they were written, such as a point
  // before a click.
  std::stable_sort(script._lines.begin(), script._lines.end(),
                   [](const Line& one, const Line& other) { return one.frame < other.frame; });
  return script;
}

PressScript PressScript::FromFile(const std::string& file) {
  std::ifstream stream(file);
  if (!stream) {
    Error("cannot open " + file);
    return PressScript();
  }
  std::ostringstream text;
  text << stream.rdbuf();
  return FromText(text.str(), file);
}

void PressScript::Play(int frame) {
  // Lines of frames that were passed over are caught up on here.
  for (; _next < _lines.size() && _lines[_next].frame <= frame; ++_next) _lines[_next].press();
}

}  // namespace engine
