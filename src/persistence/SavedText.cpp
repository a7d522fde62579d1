#include "persistence/SavedText.h"

#include <array>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

#include "core/util/Text.h"
#include "engine/classes/Describe.h"

using engine::ClassInfo;
using engine::Json;
using engine::Kind;
using engine::ValueType;

namespace SavedText {

// ---- Base64

static constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string ToBase64(std::string_view bytes) {
  std::string text;
  text.reserve((bytes.size() + 2) / 3 * 4);
  for (size_t i = 0; i < bytes.size(); i += 3) {
    const auto byte = [&](size_t at) { return at < bytes.size() ? unsigned((unsigned char)bytes[at]) : 0u; };
    const unsigned three = byte(i) << 16 | byte(i + 1) << 8 | byte(i + 2);
    for (const int shift : {18, 12, 6, 0}) text += kLetters[three >> shift & 63];
  }
  const size_t missing = (3 - bytes.size() % 3) % 3;
  text.replace(text.size() - missing, missing, missing, '=');
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  static const auto values = [] {
    std::array<int, 256> values;
    values.fill(-1);
    for (size_t i = 0; i < kLetters.size(); ++i) values[(unsigned char)kLetters[i]] = int(i);
    return values;
  }();
  while (!text.empty() && IsBlank(text.substr(text.size() - 1))) text.remove_suffix(1);
  if (text.size() % 4) return {};
  for (int padding = 0; padding < 2 && text.ends_with('='); ++padding) text.remove_suffix(1);

  std::string bytes;
  bytes.reserve(text.size() / 4 * 3 + 2);
  unsigned bits = 0;
  int held = 0;
  for (const char letter : text) {
    const int value = values[(unsigned char)letter];
    if (value < 0) return {};
    bits = bits << 6 | unsigned(value);
    held += 6;
    if (held < 8) continue;
    held -= 8;
    bytes += char(bits >> held & 255);
  }
  return bytes;
}

// ---- JSON

// Letters beyond the plain ones are escaped in texts, but not in keys.
static void Print(const Json& json, std::string& to) {
  const auto plain = [](const Json& one, bool escaped) {
    return one.dump(-1, ' ', escaped, Json::error_handler_t::replace);
  };
  if (!json.is_structured()) {
    to += plain(json, true);
    return;
  }
  to += json.is_object() ? '{' : '[';
  const char* between = "";
  for (const auto& [key, member] : json.items()) {
    to += std::exchange(between, ",");
    if (json.is_object()) to += plain(key, false) + ':';
    Print(member, to);
  }
  to += json.is_object() ? '}' : ']';
}

std::string Print(const Json& json) {
  std::string text;
  Print(json, text);
  return text;
}

// Files may hold "\0", "\a" and bare control characters, which the standard doesn't know.
static std::string Standard(std::string_view text) {
  std::string standard;
  standard.reserve(text.size());
  bool inside = false;  // a text
  for (size_t i = 0; i < text.size(); ++i) {
    const char letter = text[i];
    if (letter == '"') inside = !inside;
    if (letter == '\\' && i + 1 < text.size()) {
      const char escaped = text[++i];
      if (escaped == '0' || escaped == 'a')
        standard += escaped == '0' ? "\\u0000" : "\\u0007";
      else
        (standard += letter) += escaped;
    } else if (inside && (unsigned char)letter < ' ') {
      standard += Formatted("\\u%04x", unsigned(letter));
    } else {
      standard += letter;
    }
  }
  return standard;
}

Json Parse(std::string_view text) { return Json::parse(Standard(text)); }

// ---- described objects, from what authors write to what is saved

// A file with "NaN" in it could not be read again.
static double Saved(double number, bool isFloat) {
  if (std::isnan(number)) return 0;
  constexpr double kMost = std::numeric_limits<float>::max();
  return isFloat ? std::strtod(Formatted("%.7g", std::clamp(number, -kMost, kMost)).c_str(), nullptr) : number;
}

static void ToSaved(Json& json, const ClassInfo& type);

static void ToSaved(Json& json, const ValueType& type) {
  switch (type.kind) {
    case Kind::Number:
      json = Saved(json.get<double>(), &type == &engine::TypeOf<float>());
      break;
    case Kind::Point: {
      const Json numbers = std::exchange(json, Json::object());
      for (size_t i = 0; i < numbers.size(); ++i)
        json[std::string(1, "xyz"[i])] = Saved(numbers[i].get<double>(), true);
      break;
    }
    case Kind::Object:
    case Kind::Described:
      json = nullptr;
      break;
    case Kind::Record:
      ToSaved(json, *type.about());
      break;
    case Kind::List:
    case Kind::Dictionary:
      for (Json& element : json) ToSaved(element, *type.element);
      break;
    default:
      break;
  }
}

static void ToSaved(Json& json, const ClassInfo& type) {
  if (type.base) ToSaved(json, *type.base);
  for (const engine::Field& field : type.fields) ToSaved(json[std::string(field.name)], field.type);
}

Json Write(const engine::Described& object) {
  const ClassInfo& type = object.Class();
  Json fields;
  engine::WriteRecord(&object, type, fields);
  ToSaved(fields, type);
  Json json = {{"$type", type.savedName}};
  json.update(fields);
  return json;
}

// ---- and back

static const Json* FindId(const Json& in, const Json& id) {
  if (const auto own = in.is_object() ? in.find("$id") : in.end(); own != in.end() && *own == id) return &in;
  if (in.is_structured())
    for (const Json& part : in)
      if (const Json* found = FindId(part, id)) return found;
  return nullptr;
}

Json Reader::Resolved(const Json& saved) const {
  const Json* meant = &saved;
  if (const auto other = saved.is_object() ? saved.find("$ref") : saved.end(); other != saved.end())
    if (meant = FindId(_file, *other); !meant) throw std::runtime_error("there is no object " + other->dump());
  if (const auto wrapped = meant->is_object() ? meant->find("$content") : meant->end(); wrapped != meant->end())
    return *wrapped;
  return *meant;
}

Json Reader::Authored(const Json& saved, const ValueType& type) const {
  Json json = Resolved(saved);
  if (type.kind == Kind::Record) return Authored(json, *type.about());
  if (type.kind == Kind::Point && json.is_object()) {
    Json numbers = Json::array();
    for (const char* name : {"x", "y", "z"})
      if (json.contains(name)) numbers.push_back(json[name]);
    return numbers;
  }
  if (type.kind == Kind::List || type.kind == Kind::Dictionary)
    for (Json& element : json) element = Authored(element, *type.element);
  return json;
}

// Without what the class doesn't have, and without what is nothing: those fields keep their defaults.
Json Reader::Authored(const Json& saved, const ClassInfo& type) const {
  Json fields = Json::object();
  if (!saved.is_object()) return fields;
  for (const auto& [key, json] : saved.items()) {
    const engine::Field* field = type.FindField(key);
    if (!field || json.is_null() || field->type.kind == Kind::Object || field->type.kind == Kind::Described) continue;
    fields[key] = Authored(json, field->type);
  }
  return fields;
}

std::unique_ptr<engine::Described> Reader::Read(const Json& saved, const ClassInfo& base) const {
  const Json object = Resolved(saved);
  const std::string name = object.is_object() ? object.value("$type", "") : "";
  const ClassInfo* type = ClassInfo::Named(name);
  if (!type || !type->make || !type->Is(base)) throw std::runtime_error("\"" + name + "\" is no kind of " + base.name);
  std::unique_ptr<engine::Described> made = type->make();
  const Json fields = Authored(object, *type);
  engine::ReadRecord(made.get(), *type, engine::Reader(fields, _path));
  return made;
}

}  // namespace SavedText
