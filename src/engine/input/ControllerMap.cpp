/*
 * Keeps the list of bindings between action ids and the elements of one controller, and turns it
 * into text and back. The text names elements instead of numbering them, and reading looks each
 * name up on the controller again. Reading replaces the whole list, and puts the old one back if
 * the text breaks off. Bindings that are read get new ids, since they pass through Add like
 * others.
 */
#include "engine/input/ControllerMap.h"

#include <algorithm>
#include <optional>

#include "engine/classes/EnumNames.h"
#include "engine/input/Actions.h"

namespace engine {

ControllerMap::ControllerMap(Controller& itsController, std::string itsCategory)
    : controller(&itsController), kind(itsController.kind), category(std::move(itsCategory)) {}

// The pointer leads into the list, so adding or removing a binding may invalidate it.
const Binding* ControllerMap::Find(int bindingId) const {
  const auto found =
      std::find_if(_bindings.begin(), _bindings.end(), [&](const Binding& one) { return one.id == bindingId; });
  return found == _bindings.end() ? nullptr : &*found;
}

bool ControllerMap::Has(int action) const {
  return std::any_of(_bindings.begin(), _bindings.end(), [&](const Binding& one) { return one.action == action; });
}

// Copies, so the caller may remove bindings while going through them.
std::vector<Binding> ControllerMap::On(int element) const {
  std::vector<Binding> found;
  for (const Binding& binding : _bindings)
    if (binding.element == element) found.push_back(binding);
  return found;
}

const std::string& ControllerMap::ElementName(const Binding& binding) const {
  return controller->NameOf(binding.element);
}

// The counter is shared by all maps, so ids start at 1 and no two calls return the same. Equal
// bindings are not merged.
int ControllerMap::Add(int action, Pole pole, int element, bool locked) {
  static int last = 0;
  _bindings.push_back({++last, action, pole, element, locked});
  return last;
}

bool ControllerMap::Remove(int bindingId) {
  return std::erase_if(_bindings, [&](const Binding& one) { return one.id == bindingId; });
}

// ---- as text: <map controller="Keyboard" category="Default"> <bind action="5" element="J"/> … </map>

static constexpr std::pair<char, std::string_view> kMarks[] = {
    {'&', "&amp;"}, {'<', "&lt;"}, {'>', "&gt;"}, {'"', "&quot;"}};

// NextTag ends a tag at the first '>' and an attribute ends at the next quote, so neither may
// stand in a value as it is.
static std::string Escaped(std::string_view text) {
  std::string escaped;
  for (const char letter : text) {
    const auto mark =
        std::find_if(std::begin(kMarks), std::end(kMarks), [&](auto& one) { return one.first == letter; });
    if (mark == std::end(kMarks))
      escaped += letter;
    else
      escaped += mark->second;
  }
  return escaped;
}

// Each mark is consumed whole and its result is not looked at again: "&amp;lt;" gives "&lt;", not
// "<". An '&' that starts no known mark is kept.
static std::string Unescaped(std::string_view text) {
  std::string plain;
  while (!text.empty()) {
    const auto mark =
        std::find_if(std::begin(kMarks), std::end(kMarks), [&](auto& one) { return text.starts_with(one.second); });
    plain += mark == std::end(kMarks) ? text.front() : mark->first;
    text.remove_prefix(mark == std::end(kMarks) ? 1 : mark->second.size());
  }
  return plain;
}

// Pole and lock are written only where they differ from what FromText assumes without them:
// positive and not locked.
std::string ControllerMap::ToText() const {
  std::string text = "<map controller=\"" + std::string(NameOf(kind)) + "\" category=\"" + Escaped(category) + '"';
  if (kind == ControllerKind::Joystick) text += " device=\"" + Escaped(controller->name) + '"';
  text += ">\n";
  for (const Binding& binding : _bindings) {
    text +=
        "  <bind action=\"" + std::to_string(binding.action) + "\" element=\"" + Escaped(ElementName(binding)) + '"';
    if (binding.pole == Pole::Negative) text += " pole=\"Negative\"";
    if (binding.locked) text += " locked=\"true\"";
    text += "/>\n";
  }
  return text + "</map>\n";
}

// One tag of such a text: its name, and its attributes.
struct Tag {
  // Views into the text being read, which must outlive the tag. `rest` keeps its leading blank,
  // which the search for an attribute relies on.
  std::string_view name, rest;

  // In ` action="5"` the match is at 0 and the value begins at 0 + 6 + 3 = 9, past the blank, the
  // equals sign and the quote. A missing attribute gives "".
  std::string operator[](const std::string& attribute) const {
    const size_t at = rest.find(' ' + attribute + "=\"");
    if (at == std::string_view::npos) return {};
    const size_t begin = at + attribute.size() + 3;
    return Unescaped(rest.substr(begin, rest.find('"', begin) - begin));
  }
};

// Moves `text` past the tag, skipping whatever stands before it. Without a complete tag `text`
// stays as it was.
static std::optional<Tag> NextTag(std::string_view& text) {
  const size_t begin = text.find('<'), end = text.find('>', begin);
  if (end == std::string_view::npos) return {};
  const std::string_view inner = text.substr(begin + 1, end - begin - 1);
  text.remove_prefix(end + 1);
  // A tag without a blank, such as "/map", is all name and has an empty rest.
  const size_t blank = std::min(inner.find(' '), inner.size());
  return Tag{inner.substr(0, blank), inner.substr(blank)};
}

// A header for another kind, category or joystick is refused before the bindings are touched. True
// means that the text was complete, not that each binding in it was taken over.
bool ControllerMap::FromText(std::string_view text) {
  auto tag = NextTag(text);
  if (!tag || tag->name != "map" || (*tag)["controller"] != NameOf(kind) || (*tag)["category"] != category)
    return false;
  if (kind == ControllerKind::Joystick && (*tag)["device"] != controller->name) return false;
  std::vector<Binding> before = std::exchange(_bindings, {});
  for (tag = NextTag(text); tag && tag->name == "bind"; tag = NextTag(text)) {
    const int element = controller->Find((*tag)["element"]);
    const std::string action = (*tag)["action"];
    // At most 8 digits, so the largest is 99999999, which fits an int, and stoi can't throw.
    const bool number = !action.empty() && action.size() < 9 && std::all_of(action.begin(), action.end(), isdigit);
    // A binding whose element or action no longer exists is skipped, and the others still load.
    if (element < 0 || !number || Actions::Index(std::stoi(action)) < 0) continue;
    Add(std::stoi(action), (*tag)["pole"] == "Negative" ? Pole::Negative : Pole::Positive, element,
        (*tag)["locked"] == "true");
  }
  // Only the closing tag confirms the new list. With no bindings before it, the map ends up empty.
  if (tag && tag->name == "/map") return true;
  _bindings = std::move(before);  // the text is incomplete or of another kind
  return false;
}

}  // namespace engine
