/*
 * Turns the JSON of a behaviour tree into the node objects that are ticked later. Load opens the
 * file and a TreeReader walks through it: first the classes in "for", because the names in the
 * nodes are looked up among them, then the nodes from the top down. ReadKind chooses by the shape
 * of the JSON, recurses into lists and objects, and has strings cut into words, whose form decides
 * the kind of text node. A node that can't be read is reported and replaced by a FailingNode, so
 * the rest still loads. The steps share the TreeFile being filled and the counter that numbers its
 * nodes.
 */
#include "engine/trees/TreeFile.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/content/AuthoredFile.h"
#include "engine/trees/TreeNode.h"

namespace engine {
DESCRIBE(TreeFile)
TreeFile::TreeFile() = default;
// Defined here because the header only declares TreeNode, and deleting top needs the complete
// class.
TreeFile::~TreeFile() = default;

namespace {
// Splits a text at its spaces; 'a text' and [1, 2] are one word each.
std::vector<std::string> WordsOf(const std::string& text) {
  std::vector<std::string> words;
  // With only spaces left the search gives npos, which is not below the size and ends the loop.
  for (size_t at = text.find_first_not_of(' '); at < text.size(); at = text.find_first_not_of(' ', at)) {
    const char close = text[at] == '\'' ? '\'' : text[at] == '[' ? ']' : ' ';
    size_t end = text.find(close, at + 1);
    // A closing quote or bracket stays part of the word, a space does not; without a closing
    // character the word runs to the end. "SetPhase 'second' 2 FAST" gives SetPhase, 'second', 2
    // and FAST.
    end = end == text.npos ? text.size() : end + (close != ' ');
    words.push_back(text.substr(at, end - at));
    at = end;
  }
  return words;
}

class TreeReader {
 public:
  explicit TreeReader(TreeFile& tree) : _tree(tree) {}

  void ReadFile(const Reader& from) {
    // Set before anything can fail, so that top isn't null when the check below gives up.
    _tree.top = std::make_unique<FailingNode>();
    if (!from.json().is_object() || !from.json().contains("for"))
      return from.Expected("{ } with \"for\", the classes that the tree asks");
    ReadClasses(from.At("for", from.json()["for"]));
    // The root is read from a copy without "for", since Has would report that key as not belonging
    // beside "first" or "do".
    Json top = from.json();
    top.erase("for");
    _tree.top = ReadNode(Reader(top, from.File()));
    // Numbers are given out from 0, so this is one more than the highest.
    _tree.nodes = _next;
  }

 private:
  void ReadClasses(const Reader& from) {
    std::vector<std::string> names;
    TypeOf<decltype(names)>().read(&names, from);
    for (const std::string& name : names) {
      // Gives "NunBehaviour or Nun" for the message in Unknown. A rejected class is listed too,
      // but gets no place in receivers, so the indices count accepted classes only.
      _classes += (_classes.empty() ? "" : " or ") + name;
      const ClassInfo* type = ClassInfo::Named(name);
      if (type && type->Is(Component::StaticClass()))
        _tree.receivers.push_back(type);
      else
        from.Wrong('"' + name + "\" is no component");
    }
  }

  // ---- structure

  NodePointer ReadNode(const Reader& from) {
    return Numbered([&] { return ReadKind(from); });
  }

  // Takes the number before the children are read, so a node comes before its descendants and its
  // subtree fills the range from number up to, but not including, end. A list of two waits that is
  // numbered 0 has end 3, and the waits are 1 and 2. TreeTick::Reset relies on this. It also turns
  // a null result into a FailingNode, so parents never hold a null part.
  template <class F>
  NodePointer Numbered(F read) {
    const int number = _next++;
    NodePointer node = read();
    if (!node) node = std::make_unique<FailingNode>();
    node->number = number;
    node->end = _next;
    return node;
  }

  NodePointer ReadKind(const Reader& from) {
    const Json& json = from.json();
    if (json.is_string()) return ReadText(from, WordsOf(json.get<std::string>()));
    if (json.is_array()) return ReadList<SequenceNode>(from);
    if (Has(from, "first")) return ReadList<SelectorNode>(from.At("first", json["first"]));
    // Must come before the test for "do" alone, which would report "if" as a key that doesn't
    // belong.
    if (Has(from, "if", "do")) return ReadWhile(from);
    if (Has(from, "repeat", "times")) return ReadRepeat(from);
    if (Has(from, "not")) return ReadNot(ReadNode(from.At("not", json["not"])));
    // Lets the root be a list or a text, although it has to be an object to hold "for". The inner
    // value gets no number of its own.
    if (Has(from, "do")) return ReadKind(from.At("do", json["do"]));
    from.Expected("a text, a list, or { } with \"first\", \"if\", \"repeat\", \"not\" or \"do\"");
    return nullptr;
  }

  // Whether it has the key. Reports any key besides the two.
  static bool Has(const Reader& from, std::string_view key, std::string_view other = {}) {
    // An absent key returns before the loop, so trying one kind after another reports nothing.
    // Surplus keys are reported only for the kind that fits, and the node is still read.
    if (!from.json().is_object() || !from.json().contains(key)) return false;
    for (const auto& [name, json] : from.json().items())
      if (name != key && name != other) from.At(name, json).Wrong("doesn't belong beside \"" + std::string(key) + '"');
    return true;
  }

  // One part that takes time makes the whole list take time. An empty list is accepted: as a
  // sequence it succeeds at once, as a selector it fails.
  template <class T>
  NodePointer ReadList(const Reader& from) {
    if (!from.json().is_array()) return from.Fail("expected a list");
    auto list = std::make_unique<T>();
    for (size_t i = 0; i < from.json().size(); ++i) {
      list->parts.push_back(ReadNode(from.At(std::to_string(i), from.json()[i])));
      list->takesTime |= list->parts.back()->takesTime;
    }
    return list;
  }

  NodePointer ReadWhile(const Reader& from) {
    if (!from.json().contains("do")) return from.Fail("lacks \"do\"");
    auto node = std::make_unique<WhileNode>();
    const Reader condition = from.At("if", from.json()["if"]);
    node->condition = ReadNode(condition);
    // WhileNode treats a condition that is still Running like one that failed, so a wait in there
    // could never let the action run.
    if (node->condition->takesTime) condition.Wrong("is asked in every frame, so it can't take time");
    node->action = ReadNode(from.At("do", from.json()["do"]));
    node->takesTime = node->action->takesTime;
    return node;
  }

  NodePointer ReadRepeat(const Reader& from) {
    auto node = std::make_unique<RepeatNode>();
    // True even if the part is instant, because RepeatNode answers Running between two rounds.
    node->takesTime = true;
    node->part = ReadNode(from.At("repeat", from.json()["repeat"]));
    if (const auto times = from.json().find("times"); times != from.json().end())
      TypeOf<int>().read(&node->times, from.At("times", *times));
    return node;
  }

  // The part must not be null; both callers get it from Numbered. Its takesTime is read before the
  // pointer is moved away.
  static NodePointer ReadNot(NodePointer part) {
    auto node = std::make_unique<InverterNode>();
    node->takesTime = part->takesTime;
    node->part = std::move(part);
    return node;
  }

  // ---- texts

  using Words = std::span<const std::string>;

  NodePointer ReadText(const Reader& from, Words words) {
    if (words.empty()) return from.Fail("says nothing");
    // The rest of the text becomes a node with its own number: "not IsAwake" makes an inverter
    // and, one number higher, the test. A repeated "not" nests further.
    if (words[0] == "not") return ReadNot(Numbered([&] { return ReadText(from, words.subspan(1)); }));
    auto node = ReadAction(from, words);
    if (node) node->place = std::string(from.File()) + ": " + from.Place();
    return node;
  }

  // The order decides between forms that look alike. The fixed words come first, so a method named
  // wait can't be called with one argument. Three words with neither "=" nor a relation in the
  // middle are a call with two arguments.
  std::unique_ptr<TextNode> ReadAction(const Reader& from, Words words) {
    if (words.size() == 2 && words[0] == "wait") return ReadWait(from, words[1]);
    if (words.size() == 3 && words[0] == "count" && words[1] == "down") return ReadCountDown(from, words[2]);
    if (words.size() >= 2 && words[0] == "animator") return ReadAnimator(from, words.subspan(1));
    if (words.size() == 3 && words[1] == "=") return ReadSet(from, words[0], words[2]);
    if (words.size() == 3 && RelationFrom(words[1]) != Relation::None) return ReadComparison(from, words);
    return ReadCall(from, words);
  }

  std::unique_ptr<TextNode> ReadWait(const Reader& from, const std::string& seconds) {
    auto node = std::make_unique<WaitNode>();
    node->takesTime = true;
    node->seconds = ReadOperand(seconds);
    return Suit(from, node->seconds, TypeOf<float>()) ? std::move(node) : nullptr;
  }

  std::unique_ptr<TextNode> ReadCountDown(const Reader& from, const std::string& name) {
    auto node = std::make_unique<CountDownNode>();
    node->receiver = Find(name, node->property);
    if (node->receiver < 0) return Unknown(from, name);
    // Reads is null for a property that can't be read, so it is checked before its kind. A whole
    // number is refused as well.
    const bool number = node->property.Reads() && node->property.Reads()->kind == Kind::Float;
    if (!number || !node->property.Writes()) return from.Fail(name + " is no number that can be set");
    return node;
  }

  std::unique_ptr<TextNode> ReadAnimator(const Reader& from, Words words) {
    if (words.size() != 1 && !(words.size() == 3 && words[1] == "="))
      return from.Fail("expected animator NAME = value");
    auto node = std::make_unique<AnimatorNode>();
    const ClassInfo* animator = &Animator::StaticClass();
    auto& receivers = _tree.receivers;
    // If "for" doesn't name the Animator, find gives the end, whose index is the size, and that is
    // where the next line appends it. Indices given out earlier stay valid. Later texts then find
    // names in the Animator too, after the authored classes.
    node->receiver = int(std::ranges::find(receivers, animator) - receivers.begin());
    if (node->receiver == int(receivers.size())) receivers.push_back(animator);
    node->parameter = AnimatorId(words[0]);
    node->value = ReadOperand(words.size() == 1 ? "true" : words[2]);
    // Looks at the type and not the value, so a property that is true or false passes as well as
    // the words themselves.
    const bool truth = std::holds_alternative<bool>(node->value.Example());
    return truth || Suit(from, node->value, TypeOf<float>()) ? std::move(node) : nullptr;
  }

  std::unique_ptr<TextNode> ReadSet(const Reader& from, const std::string& name, const std::string& value) {
    auto node = std::make_unique<SetNode>();
    node->receiver = Find(name, node->property);
    if (node->receiver < 0) return Unknown(from, name);
    if (!node->property.Writes()) return from.Fail(name + " can't be set");
    node->value = ReadOperand(value);
    // Checked against the type that the setter takes, which need not be the one that the getter
    // gives.
    return Suit(from, node->value, *node->property.Writes()) ? std::move(node) : nullptr;
  }

  std::unique_ptr<TextNode> ReadComparison(const Reader& from, Words words) {
    auto node = std::make_unique<TestNode>();
    node->left = ReadOperand(words[0]);
    node->relation = RelationFrom(words[1]);
    node->right = ReadOperand(words[2]);
    // The left side has to be a property: "4 < DistanceToTarget" is reported. A receiver of 0 or
    // more also means that Reads below isn't null, as ReadOperand sees to that.
    if (node->left.receiver < 0) return Unknown(from, words[0]);
    const ValueType* type = node->left.property.Reads();
    // A whole number is compared as a float, so that it can be held against 2.5.
    if (type->kind == Kind::Int) type = &TypeOf<float>();
    if (Orders(node->relation) && type->kind != Kind::Float) return from.Fail(words[0] + " is no number");
    return Suit(from, node->right, *type) ? std::move(node) : nullptr;
  }

  // Looks for an operation that takes these arguments, class by class in the order of "for";
  // node->receiver counts along and is the index of the class when the loop breaks. The first
  // operation with the right name is kept only to say what it takes. If no class knows the name,
  // the text is tried as a test of a property.
  std::unique_ptr<TextNode> ReadCall(const Reader& from, Words words) {
    auto node = std::make_unique<CallNode>();
    for (const std::string& word : words.subspan(1)) {
      node->operands.push_back(ReadOperand(word));
      node->arguments.push_back(node->operands.back().Example());
    }
    const Operation* known = nullptr;
    const OperationName name(words[0]);
    for (const ClassInfo* type : _tree.receivers) {
      if (!known && !type->Find(name).empty()) known = type->Find(name)[0];
      node->operation = type->Find(name, node->arguments);
      if (node->operation) break;
      ++node->receiver;
    }
    if (!node->operation && known)
      return from.Fail(words[0] + " takes " + Wanted(*known) + ", not " + Listed(words.subspan(1)));
    if (!node->operation) return ReadTest(from, words);
    for (size_t i = 0; i < node->operands.size(); ++i) {
      if (!Suit(from, node->operands[i], *node->operation->parameters[i])) return nullptr;
      // Copied after Suit, which may have changed a name into its enumeration number. CallNode::Do
      // later replaces only the arguments that come from properties.
      node->arguments[i] = node->operands[i].constant;
    }
    return node;
  }

  std::unique_ptr<TextNode> ReadTest(const Reader& from, Words words) {
    auto node = std::make_unique<TestNode>();
    node->left = ReadOperand(words[0]);
    if (node->left.receiver < 0 || words.size() > 1) return Unknown(from, words[0]);
    const Kind kind = node->left.property.Reads()->kind;
    if (kind != Kind::Bool && kind != Kind::Object && kind != Kind::Reference)
      return from.Fail(words[0] + " is neither true nor false: compare it");
    return node;
  }

  // ---- names and values

  Operand ReadOperand(const std::string& word) const {
    Operand operand;
    operand.text = word;
    if (word.front() == '\'') {
      // For 'second' the last quote is at 7, so 6 characters are taken from 1. If the closing
      // quote is missing, rfind gives 0, the length wraps around to the maximum and the rest of
      // the word is taken.
      operand.constant = word.substr(1, word.rfind('\'') - 1);
      return operand;
    }
    // Without exceptions: a word that is no JSON gives a discarded value, which none of the tests
    // below accept, and goes on to the search for a property.
    const Json json = Json::parse(word, nullptr, false);
    if (json.is_boolean() || json.is_number() || json.is_array()) {
      Read(operand.constant, Reader(json, "tree"));
      return operand;
    }
    constexpr std::string_view kPlace = ".position";
    operand.place = word.ends_with(kPlace);
    // "target.position" has 15 characters, of which the last 9 are cut off, so "target" is looked
    // up.
    operand.receiver = Find(word.substr(0, word.size() - (operand.place ? kPlace.size() : 0)), operand.property);
    const ValueType* type = operand.receiver < 0 ? nullptr : operand.property.Reads();
    if (!type || (operand.place && type->kind != Kind::Object && type->kind != Kind::Reference)) operand.receiver = -1;
    if (operand.receiver < 0) {
      // Not reported here, because only the caller knows whether an enumeration value is wanted in
      // this place.
      operand.constant = word;
      operand.isName = true;
    }
    return operand;
  }

  // The first class in the order of "for" that has the name wins, and hides the same name in later
  // ones.
  int Find(std::string_view name, Property& property) const {
    for (size_t i = 0; i < _tree.receivers.size(); ++i)
      if ((property = Property(*_tree.receivers[i], name))) return int(i);
    return -1;
  }

  // Converts the operand to the wanted type. False, with a report, if it can't be converted.
  static bool Suit(const Reader& from, Operand& operand, const ValueType& wanted) {
    if (operand.isName && wanted.kind == Kind::Enum) {
      int number;
      if (SetEnumeration(number, wanted.names, operand.constant)) {
        operand.constant = number;
        return true;
      }
    }
    // A bare word fits nothing but an enumeration, so a misspelt property is reported and not
    // passed on as a text. Texts need quotes.
    if (!operand.isName && MatchScore(wanted, operand.Example())) return true;
    from.Wrong(operand.text + " is no " + std::string(wanted.name));
    return false;
  }

  std::unique_ptr<TextNode> Unknown(const Reader& from, const std::string& name) const {
    from.Wrong(_classes + " has no " + name);
    return nullptr;
  }

  template <class T>
  static std::string Listed(std::span<T> names) {
    std::string text;
    for (const std::string_view name : names) text.append(text.empty() ? "" : " ").append(name);
    return text.empty() ? "nothing" : text;
  }
  static std::string Wanted(const Operation& operation) {
    std::vector<std::string_view> names;
    for (const ValueType* type : operation.parameters) names.push_back(type->name);
    return Listed(std::span(names));
  }

  TreeFile& _tree;
  std::string _classes;  // for messages
  int _next = 0;
};

// Null only if the file itself can't be read. Mistakes inside it still give a tree, with failing
// nodes in their places.
std::unique_ptr<Asset> Load(const std::string& file, const std::string&) {
  const AuthoredFile read(file);
  if (!read) return nullptr;
  auto tree = std::make_unique<TreeFile>();
  TreeReader(*tree).ReadFile(read.Start());
  return tree;
}
const AssetFiles files(TreeFile::StaticClass(), "trees", ".json", &Load);
}  // namespace

}  // namespace engine
