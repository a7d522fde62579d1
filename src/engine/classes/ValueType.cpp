/*
 * Moves plain values between JSON, raw memory and Value, and does the untyped half of the work for
 * enumerations, records, lists and dictionaries. PlainType packs the local Read, Write, Convert
 * and AsValue for one type into a table of functions, which TypeOf returns; the functions for
 * composite types call the tables of their fields, or a callback, for the parts. Mistakes in a
 * file go through Reader::Wrong, which either throws or reports and returns, so code after a
 * report has to cope with going on.
 */
#include "engine/classes/ValueType.h"

#include <cctype>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/classes/ClassInfo.h"
#include "engine/files/StoredJson.h"
#include "engine/scene/Object.h"

namespace engine {

// ---- plain values

static void Read(bool& value, const Reader& from) {
  // The kind is checked before get, and on a mismatch the value is left as it was, so a default
  // set in code survives a mistake in the file. The plain Read functions below do the same.
  if (!from.json().is_boolean()) return from.Expected("true or false");
  value = from.json().get<bool>();
}
static void Read(int& value, const Reader& from) {
  // 3.0 is a float to the JSON library and is refused, though it is whole.
  if (!from.json().is_number_integer()) return from.Expected("a whole number");
  value = from.json().get<int>();
}
static void Read(unsigned& value, const Reader& from) {
  // The parser stores a whole number without a minus sign as unsigned, so -1 fails this check.
  if (!from.json().is_number_unsigned()) return from.Expected("a whole number that is not negative");
  value = from.json().get<unsigned>();
}
static void Read(float& value, const Reader& from) {
  if (!from.json().is_number()) return from.Expected("a number");
  value = from.json().get<float>();
}
static void Read(double& value, const Reader& from) {
  if (!from.json().is_number()) return from.Expected("a number");
  value = from.json().get<double>();
}
static void Read(std::string& value, const Reader& from) {
  if (!from.json().is_string()) return from.Expected("a text");
  value = from.json().get<std::string>();
}
template <int N>
static void ReadVector(glm::vec<N, float>& value, const Reader& from) {
  const Json& json = from.json();
  const bool right = json.is_array() && json.size() >= 2 && json.size() <= N &&
                     std::all_of(json.begin(), json.end(), [](const Json& number) { return number.is_number(); });
  if (!right) return from.Expected(N == 2 ? "[x, y]" : "[x, y] or [x, y, z]");
  // With N = 3 and two numbers, z keeps what it had: [1, 2] read into (0, 0, 5) gives (1, 2, 5).
  for (int i = 0; i < int(json.size()); ++i) value[i] = json[i].template get<float>();
}
static void Read(glm::vec2& value, const Reader& from) { ReadVector<2>(value, from); }
static void Read(glm::vec3& value, const Reader& from) { ReadVector<3>(value, from); }

template <class T>
static void Write(const T& value, Json& to) {
  to = value;
}
static void Write(const glm::vec2& value, Json& to) { to = Json::array({value.x, value.y}); }
static void Write(const glm::vec3& value, Json& to) { to = Json::array({value.x, value.y, value.z}); }

// Each of these returns false, and writes nothing, for a value that can't be converted.
template <class T>
static bool Convert(const Value& from, T& to) {
  return std::visit(
      [&to]<class V>(const V& value) {
        // bool counts as arithmetic here, so true becomes 1 for an int, and 2.7 becomes 2; a text
        // is not parsed into a number.
        constexpr bool kSame = std::is_same_v<V, T>, kNumbers = std::is_arithmetic_v<V> && std::is_arithmetic_v<T>;
        if constexpr (kSame)
          to = value;
        else if constexpr (kNumbers)
          to = T(value);
        return kSame || kNumbers;
      },
      from);
}
template <>
bool Convert(const Value& from, unsigned& to) {
  int number = 0;
  // Value has no unsigned, so the number comes as an int; a negative one would wrap round to a
  // huge value.
  if (!Convert(from, number) || number < 0) return false;
  to = unsigned(number);
  return true;
}
// A vector, or the position of an object or a component.
template <>
bool Convert(const Value& from, glm::vec3& to) {
  const auto* object = std::get_if<Ref<Object>>(&from);
  const auto* described = std::get_if<Ref<Described>>(&from);
  const auto* component = described ? dynamic_cast<const Component*>(described->Get()) : nullptr;
  if (const auto* vector = std::get_if<glm::vec3>(&from))
    to = *vector;
  else if (object && *object)
    to = (*object)->Position();
  else if (component)
    to = component->Position();
  else
    return false;
  return true;
}
template <>
bool Convert(const Value& from, glm::vec2& to) {
  glm::vec3 vector;
  // The vec3 version must stand above this one, as this call would otherwise instantiate the
  // general template.
  if (!Convert(from, vector)) return false;
  to = vector;
  return true;
}

template <class T>
static Value AsValue(const T& value) {
  // Value holds neither unsigned, double nor vec2, so they travel as int, float and a vec3 with z
  // = 0.
  if constexpr (std::is_same_v<T, unsigned>)
    return int(value);
  else if constexpr (std::is_same_v<T, double>)
    return float(value);
  else if constexpr (std::is_same_v<T, glm::vec2>)
    return glm::vec3(value, 0);
  else
    return value;
}

template <class T>
static const ValueType& PlainType(Kind kind, std::string_view name) {
  // There is one table per T, filled at the first call: a later call with another kind or name for
  // the same T would get the first one back. The name is only a view, so its text must live as
  // long as the table.
  static const ValueType type = [&] {
    ValueType plain;
    plain.kind = kind;
    plain.name = name;
    plain.read = [](void* value, const Reader& from) { Read(*static_cast<T*>(value), from); };
    plain.write = [](const void* value, Json& to) { Write(*static_cast<const T*>(value), to); };
    plain.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    plain.get = [](const void* value) { return AsValue(*static_cast<const T*>(value)); };
    plain.set = [](void* value, const Value& from) { return Convert(from, *static_cast<T*>(value)); };
    return plain;
  }();
  return type;
}
template <>
const ValueType& TypeOf<bool>() {
  return PlainType<bool>(Kind::Bool, "true or false");
}
template <>
const ValueType& TypeOf<int>() {
  return PlainType<int>(Kind::Int, "whole number");
}
template <>
const ValueType& TypeOf<unsigned>() {
  return PlainType<unsigned>(Kind::Int, "whole number");
}
template <>
const ValueType& TypeOf<float>() {
  return PlainType<float>(Kind::Float, "number");
}
template <>
const ValueType& TypeOf<double>() {
  return PlainType<double>(Kind::Float, "number");
}
template <>
const ValueType& TypeOf<std::string>() {
  return PlainType<std::string>(Kind::String, "text");
}
template <>
const ValueType& TypeOf<glm::vec2>() {
  return PlainType<glm::vec2>(Kind::Vector, "point");
}
template <>
const ValueType& TypeOf<glm::vec3>() {
  return PlainType<glm::vec3>(Kind::Vector, "point");
}

void Read(Value& value, const Reader& from) {
  const auto read = [&]<class T>(T own) {
    // The new value is stored even if this read reports a mistake, unless the report throws: ["a"]
    // leaves a zero point behind.
    TypeOf<T>().read(&own, from);
    value = std::move(own);
  };
  const Json& json = from.json();
  if (json.is_boolean()) return read(false);
  // This comes before is_number, which is true for whole numbers as well: 3 becomes an int, 3.0 a
  // float.
  if (json.is_number_integer()) return read(0);
  if (json.is_number()) return read(0.f);
  if (json.is_string()) return read(std::string());
  if (json.is_array()) return read(glm::vec3(0));
  if (!json.is_null()) return from.Expected("a truth, a number, a text or a point");
  value = {};
}

std::string TextOf(const Value& value) {
  struct Texts {
    std::string operator()(std::monostate) const { return "nothing"; }
    std::string operator()(bool truth) const { return truth ? "true" : "false"; }
    std::string operator()(int whole) const { return std::to_string(whole); }
    std::string operator()(float number) const { return Json(number).dump(); }
    std::string operator()(const std::string& text) const { return '"' + text + '"'; }
    std::string operator()(const glm::vec3& point) const { return Json::array({point.x, point.y, point.z}).dump(); }
    std::string operator()(const Ref<Object>& object) const { return object ? object->name : "no object"; }
    std::string operator()(const Ref<Described>& described) const {
      return described ? described->Class().name : "no reference";
    }
    std::string operator()(const RecordValue& record) const { return record.type ? record.type->name : "no record"; }
  };
  return std::visit(Texts(), value);
}

// ---- enumerations

void ReadEnumeration(int& value, std::span<const std::string_view> names, const Reader& from) {
  if (!from.json().is_string()) return from.Expected("a name");
  const auto text = from.json().get<std::string>();
  if (SetEnumeration(value, names, Value(text))) return;
  // Files may write a name like a word: "wrap" is Wrap.
  std::string capital = text;
  // toupper must not be given a negative char, so a byte above 127 goes through unsigned char
  // first.
  if (!text.empty()) capital[0] = char(std::toupper((unsigned char)text[0]));
  if (SetEnumeration(value, names, Value(capital))) return;
  std::string known;
  for (std::string_view name : names)
    if (!name.empty()) known += (known.empty() ? "" : ", ") + std::string(name);
  from.Wrong('"' + text + "\" is none of " + known);
}

void WriteEnumeration(int value, std::span<const std::string_view> names, Json& to) {
  // The cast makes a negative number huge, so one comparison rules out both ends before names is
  // indexed.
  if (size_t(value) < names.size() && !names[value].empty())
    to = std::string(names[value]);
  else
    to = value;
}

bool SetEnumeration(int& value, std::span<const std::string_view> names, const Value& from) {
  if (const auto* number = std::get_if<int>(&from)) {
    value = *number;
    return true;
  }
  const auto* text = std::get_if<std::string>(&from);
  // Gaps in names are empty, so an empty text would match the first of them.
  if (!text || text->empty()) return false;
  for (size_t i = 0; i < names.size(); ++i)
    if (names[i] == *text) {
      value = int(i);
      return true;
    }
  return false;
}

// ---- records, lists, dictionaries

void ReadRecord(void* record, const ClassInfo& type, const Reader& from) {
  if (!from.json().is_object()) return from.Expected("{ } with the fields of " + type.name);
  // Only the fields present in the file are touched, so the rest keep their values, and an unknown
  // one doesn't stop those after it unless reporting throws.
  for (const auto& [key, json] : from.json().items()) {
    const Reader at = from.At(key, json);
    if (const Field* field = type.FindField(key))
      field->type.read(field->In(record), at);
    else
      at.Wrong(type.name + " has no such field");
  }
}

void WriteRecord(const void* record, const ClassInfo& type, Json& to) {
  // An object that is already there is kept, because the call for the base fills the same one; the
  // base's fields are thus written first.
  if (!to.is_object()) to = Json::object();
  if (type.base) WriteRecord(record, *type.base, to);
  for (const Field& field : type.fields) field.type.write(field.In(record), to[std::string(field.name)]);
}

void CopyRecord(void* to, const void* from, const ClassInfo& type) {
  // Going field by field lets each type's own copy run, which plain assignment of the struct would
  // skip; references need it to lead into the copy.
  for (const ClassInfo* info = &type; info; info = info->base)
    for (const Field& field : info->fields) field.type.copy(field.In(to), field.In(from));
}

void ReadList(const Reader& from, void* list, void (*add)(void* list, const Reader& element)) {
  // A single point still needs the outer brackets: [1, 2] is taken for two elements.
  if (!from.json().is_array()) return add(list, from);  // a single one needs no brackets
  size_t index = 0;
  for (const Json& json : from.json()) add(list, from.At(index++, json));
}

void ReadDictionary(const Reader& from, void* dictionary,
                    void (*add)(void* dictionary, std::string_view key, const Reader& member)) {
  if (!from.json().is_object()) return from.Expected("{ }");
  for (const auto& [key, json] : from.json().items()) add(dictionary, key, from.At(key, json));
}

void MakeList(Json& json) { json = Json::array(); }
void MakeDictionary(Json& json) { json = Json::object(); }
Json& AddElement(Json& list) { return list.emplace_back(); }
// The keys come from a map and so differ; searching for each one would make a large dictionary slow to write.
Json& AddMember(Json& dictionary, std::string_view key) {
  // ordered_json keeps an object as a vector of pairs, so the returned reference holds only until
  // the next member is added. The dictionary must already be an object, or get_ref throws.
  return dictionary.get_ref<Json::object_t&>().emplace_back(std::string(key), Json()).second;
}

// ---- places in a file

std::string Reader::Place() const {
  std::string place = _outer ? _outer->Place() : "";
  // Key "x" in element 2 of the list "steps" gives "steps/2/x"; a Reader made for a whole file has
  // no name and adds nothing.
  const std::string step = _index >= 0 ? std::to_string(_index) : std::string(_name);
  if (!step.empty()) place += (place.empty() ? "" : "/") + step;
  return place;
}

void Reader::Wrong(std::string_view text) const {
  const std::string place = Place();
  std::string message = std::string(_file) + ": " + (place.empty() ? "" : place + ": ") + std::string(text);
  if (StrictReading::IsOn()) throw std::runtime_error(message);
  Error(std::move(message));
}

}  // namespace engine
