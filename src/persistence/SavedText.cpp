/*
 * Turns described objects into JSON text and back, and checks the Base64 and checksum that files
 * wrap around it. On the way out, Write takes the engine's authored form and ToSaved rewrites it
 * in place; Print makes it text. On the way in, ReadFile decodes, checks and parses a file and
 * hands the JSON to a callback. A Reader needs FindShared to have run over that JSON before Read
 * can follow a "$ref". Authored then undoes ToSaved, so that the engine can fill the object. Bad
 * input is thrown as an exception, which ReadFile turns into a log entry and false.
 */
#include "persistence/SavedText.h"

#include <array>
#include <cmath>
#include <nlohmann/json.hpp>

#include "core/Log.h"
#include "core/PersistentInterface.h"
#include "core/util/Text.h"
#include "engine/classes/Describe.h"
#include "engine/files/StoredJson.h"

using engine::ClassInfo;
using engine::Json;
using engine::Kind;
using engine::ValueType;

namespace SavedText {

// ---- Base64

static constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string ToBase64(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4, '=');
  char* next = text.data();
  for (size_t i = 0; i < bytes.size(); i += 3) {
    const auto byte = [&](size_t at) { return at < bytes.size() ? unsigned((unsigned char)bytes[at]) : 0u; };
    const unsigned three = byte(i) << 16 | byte(i + 1) << 8 | byte(i + 2);
    for (const int shift : {18, 12, 6, 0}) *next++ = kLetters[three >> shift & 63];
  }
  // The last group has written letters for its absent bytes too; these become padding. Four bytes
  // make eight letters, and missing is (3 - 1) % 3 = 2, so the text ends in "==".
  const size_t missing = (3 - bytes.size() % 3) % 3;
  text.replace(text.size() - missing, missing, missing, '=');
  return text;
}

// Refuses a length that is no multiple of four after trimming, and letters outside the alphabet,
// including a "=" before the padding. An empty text is valid and gives an empty result.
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
    // held counts the bits not yet written out. "TQ" brings 19 and 16, so bits is 19 * 64 + 16 =
    // 1232 and held is 12; 1232 >> 4 = 77 is "M", and the 4 bits left over are dropped.
    bits = bits << 6 | unsigned(value);
    held += 6;
    if (held < 8) continue;
    held -= 8;
    bytes += char(bits >> held & 255);
  }
  return bytes;
}

// ---- the checksum

static constexpr std::string_view kChecksum = "\"checksum\"";

// Returns the end of the file's text, closing brace included. So the argument must be an object's
// text without its brace, such as {"a":1 and with at least one member, or the comma would be
// misplaced. The sum wraps at 32 bits.
std::string Checksum(std::string_view before) {
  uint32_t sum = 2166136261;
  for (const char letter : before) sum = (sum ^ (unsigned char)letter) * 16777619;
  return ',' + std::string(kChecksum) + ':' + std::to_string(sum) + '}';
}

static bool HasWrongChecksum(std::string_view text) {
  // The last occurrence counts, since saved texts may contain the word as well. All from the comma
  // before it to the end must match, so even a blank after the brace is wrong. A text without a
  // checksum passes.
  const size_t at = text.rfind(kChecksum);
  return at != text.npos && (at == 0 || text.substr(at - 1) != Checksum(text.substr(0, at - 1)));
}

// ---- JSON

static void PrintText(std::string_view text, bool isKey, std::string& to) {
  using namespace std::string_view_literals;
  // Both lists run in parallel: a letter's index in the first picks its escape in the second. The
  // sv suffix is needed, as the text would otherwise end at its "\0".
  constexpr std::string_view kEscaped = "\\\"\0\a\b\t\n\f\r"sv, kEscapes = "\\\"0abtnfr";
  const auto isAscii = [](char letter) { return (unsigned char)letter < 128; };
  to += '"';
  for (size_t i = 0; i < text.size(); ++i) {
    const char letter = text[i];
    if (!isAscii(letter)) {  // such letters become \u escapes, except in keys
      const size_t start = i;
      while (i + 1 < text.size() && !isAscii(text[i + 1])) ++i;
      // The whole run goes to the library at once, because a UTF-8 letter spans several bytes and
      // can't be escaped byte by byte. Invalid bytes become the replacement character instead of
      // throwing.
      const std::string quoted =
          Json(text.substr(start, i + 1 - start)).dump(-1, ' ', !isKey, Json::error_handler_t::replace);
      to.append(quoted, 1, quoted.size() - 2);
    } else if (const size_t escape = letter <= '"' || letter == '\\' ? kEscaped.find(letter) : text.npos;
               escape != text.npos) {
      (to += '\\') += kEscapes[escape];
    } else {
      // Control characters without an entry in kEscaped are written bare; Standard makes them
      // readable again.
      to += letter;
    }
  }
  to += '"';
}

static void Print(const Json& json, std::string& to) {
  if (json.is_string()) return PrintText(json.get_ref<const std::string&>(), false, to);
  if (!json.is_structured()) {
    to += json.is_boolean() ? (json.get<bool>() ? "true" : "false") : json.dump();
    return;
  }
  to += json.is_object() ? '{' : '[';
  for (auto member = json.begin(); member != json.end(); ++member) {
    if (member != json.begin()) to += ',';
    if (json.is_object()) {
      PrintText(member.key(), true, to);
      to += ':';
    }
    Print(*member, to);
  }
  to += json.is_object() ? '}' : ']';
}

// Gives the key exactly as Print writes it, quotes included and with non-ASCII letters unescaped,
// so that it can be compared with printed text.
std::string PrintKey(std::string_view key) {
  std::string text;
  PrintText(key, true, text);
  return text;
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
    // Only unescaped quotes get here, because the branch below consumes a backslash together with
    // the letter after it. That also keeps the "0" in "\\0" from being taken for an escape.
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

Json Parse(std::string_view text) { return engine::ParseJson(Standard(text)); }

// Text that isn't Base64 gives false without a log entry; later failures are logged. Exceptions
// from the callback are caught too, so it may have done part of its work when the answer is false.
bool ReadFile(std::string_view text, const std::string& logPrefix, const std::function<void(const Json&)>& read) {
  const std::optional<std::string> decoded = FromBase64(text);
  if (!decoded) return false;
  const char* step = " parsing error: ";
  try {
    if (HasWrongChecksum(*decoded)) throw std::runtime_error("it is not what was saved, by its checksum");
    const Json json = Parse(*decoded);
    step = " deserialization error: ";
    read(json);
    return true;
  } catch (const std::runtime_error& failure) {
    Log::Error(logPrefix + step + failure.what());
  } catch (const std::exception& failure) {
    // The JSON library's own exceptions aren't runtime_errors, so a value of the wrong type ends
    // up here.
    Log::Error(logPrefix + " deserialization exception: " + failure.what());
  }
  return false;
}

// ---- described objects, from the authored form to the saved one

// No number of the game comes near this. Writing clamps to it, so a file that holds a larger one is damaged.
static constexpr int kLargestNumber = 1'000'000'000;

static double Saved(double number, bool isFloat) {
  if (!std::isfinite(number)) throw std::runtime_error("a number is not finite");
  number = std::clamp<double>(number, -kLargestNumber, kLargestNumber);
  // Seven digits are enough for a float and keep the text short: 0.1f widens to 0.10000000149, is
  // printed as "0.1" and saved as 0.1. Doubles keep their digits.
  return isFloat && number != 0 ? std::strtod(Formatted("%.7g", number).c_str(), nullptr) : number;
}

static void ToSaved(Json& json, const ClassInfo& type);

static void ToSaved(Json& json, const ValueType& type) {
  switch (type.kind) {
    case Kind::Int:
      json = std::clamp<int64_t>(json.get<int64_t>(), -kLargestNumber, kLargestNumber);
      break;
    case Kind::Enum:
      if (!json.is_string()) throw std::runtime_error("an enumeration's value " + json.dump() + " has no name");
      break;
    case Kind::Float:
      // float and double share a kind, so the address of the type tells them apart. A copied
      // ValueType would be treated as double.
      json = Saved(json.get<double>(), &type == &engine::TypeOf<float>());
      break;
    case Kind::Vector: {
      // [1, 2] becomes {"x": 1, "y": 2}. The letters limit a vector to three numbers.
      const Json numbers = std::exchange(json, Json::object());
      for (size_t i = 0; i < numbers.size(); ++i)
        json[std::string(1, "xyz"[i])] = Saved(numbers[i].get<double>(), true);
      break;
    }
    case Kind::Object:
    case Kind::Reference:
      // Links to other objects aren't saved: the key stays, with null, and Authored skips it when
      // reading.
      json = nullptr;
      break;
    case Kind::Record:
      ToSaved(json, *type.about());
      break;
    case Kind::List:
    case Kind::Map:
      for (Json& element : json) ToSaved(element, *type.element);
      break;
    default:
      break;
  }
}

static void ToSaved(Json& json, const ClassInfo& type) {
  // Inherited fields lie in the same JSON object as the type's own, so the whole chain of bases
  // has to be converted.
  if (type.base) ToSaved(json, *type.base);
  for (const engine::Field& field : type.fields) ToSaved(json[std::string(field.name)], field.type);
}

Json Write(const engine::Described& object) {
  const ClassInfo& type = object.Class();
  Json json = Json::object();
  // Starts at one for "$type".
  size_t members = 1;
  for (const ClassInfo* part = &type; part; part = part->base) members += part->fields.size();
  json.get_ref<Json::object_t&>().reserve(members);  // growing would copy all members again and again
  json["$type"] = type.savedName;
  engine::WriteRecord(&object, type, json);
  ToSaved(json, type);
  return json;
}

// ---- and back

void Reader::FindShared(const Json& in) {
  // Ids are kept as JSON text, so 1 and "1" differ; of duplicates, the first wins. The map points
  // into the parsed JSON, which must therefore outlive its use by this Reader.
  if (const auto id = in.is_object() ? in.find("$id") : in.end(); id != in.end()) {
    std::string text = id->dump();
    Count(text.size());
    _shared.try_emplace(std::move(text), &in);
  }
  if (in.is_structured())
    for (const Json& part : in) FindShared(part);
}

static size_t SizeOf(const Json& value) {
  if (value.is_string()) return value.get_ref<const std::string&>().size();
  // A plain value counts as 1 and null as 0. ["ab", 5] is 2 elements + 2 letters + 1 = 5.
  size_t size = value.size();
  if (value.is_structured())
    for (const Json& part : value) size += SizeOf(part);
  return size;
}

// Each "$ref" reads its object anew, so a short file could fill the memory.
void Reader::Count(size_t size) const {
  constexpr size_t kMost = 4 << 20;  // values and letters; a whole game has some tens of thousands
  if ((_read += size) > kMost) throw std::runtime_error("it holds too much");
}

// Follows one "$ref" and then unwraps one "$content", in that order, because a shared list is
// stored as an object with both "$id" and "$content". A "$ref" that leads to another is not
// followed further.
const Json& Reader::Resolved(const Json& saved) const {
  const Json* meant = &saved;
  Count(meant->size());  // all of its members are looked at
  if (const auto other = saved.is_object() ? saved.find("$ref") : saved.end(); other != saved.end()) {
    const std::string id = other->dump();
    Count(id.size());
    const auto shared = _shared.find(id);
    if (shared == _shared.end()) throw std::runtime_error("there is no object " + other->dump());
    meant = shared->second;
    Count(meant->size());
  }
  if (const auto wrapped = meant->is_object() ? meant->find("$content") : meant->end(); wrapped != meant->end()) {
    meant = &*wrapped;
    Count(meant->size());
  }
  return *meant;
}

// Refuses what the engine's reader would accept: numbers that are too large, and plain values in place of lists.
Json Reader::Authored(const Json& saved, const ValueType& type) const {
  const Json& value = Resolved(saved);
  Count(1);
  if (value.is_number() && std::abs(value.get<double>()) > kLargestNumber)
    throw std::runtime_error("the number " + value.dump() + " is too large");
  if (type.kind == Kind::String && value.is_null()) return "";
  if (type.kind == Kind::Record) return Authored(value, *type.about());
  if (type.kind == Kind::Vector) {
    // The reverse of ToSaved: {"x": 1, "y": 2} becomes [1, 2], so the number of coordinates is
    // that of the file.
    Json numbers = Json::array();
    for (const char* name : {"x", "y", "z"})
      if (value.contains(name)) numbers.push_back(Authored(value[name], engine::TypeOf<float>()));
    return numbers;
  }
  if (type.kind != Kind::List && type.kind != Kind::Map) {
    // The value is copied whole, so its full size counts. A "$ref" deeper inside it is not
    // resolved.
    Count(SizeOf(value));
    return value;
  }
  // Null is refused here as well; an empty list has to be saved as [].
  if (type.kind == Kind::List ? !value.is_array() : !value.is_object())
    throw std::runtime_error("expected a " + std::string(type.name));
  if (value.is_array()) {
    Json elements = Json::array();
    for (const Json& element : value) elements.push_back(Authored(element, *type.element));
    return elements;
  }
  Json members = Json::object();
  for (const auto& [key, member] : value.items()) {
    Count(key.size());
    // The keys come from one object and are distinct, so each can be appended without a search for
    // an earlier one.
    members.get_ref<Json::object_t&>().emplace_back(key, Authored(member, *type.element));
  }
  return members;
}

Json Reader::Authored(const Json& saved, const ClassInfo& type) const {
  if (!saved.is_object()) throw std::runtime_error("expected the fields of " + type.name);
  Json fields = Json::object();
  for (const auto& [key, json] : saved.items()) {
    const engine::Field* field = type.FindField(key);
    // Keys that match no field are passed over, so a file may hold fields that the type doesn't
    // have.
    if (!field || field->type.kind == Kind::Object || field->type.kind == Kind::Reference) continue;
    if (json.is_null() && field->type.kind == Kind::Other) continue;  // an optional value that is absent
    fields[key] = Authored(json, field->type);
  }
  return fields;
}

std::unique_ptr<engine::Described> Reader::Read(const Json& saved, const ClassInfo& base) const {
  const Json& object = Resolved(saved);
  const std::string name = object.is_object() ? object.value("$type", "") : "";
  const ClassInfo* type = ClassInfo::Named(name);
  // The name must be the one that Write stores, not merely one that Named accepts. The type must
  // also be constructible and derive from base; a bare PersistentData is refused.
  if (!type || !type->make || !type->Is(base) || type->savedName != name || type == &PersistentData::StaticClass())
    throw std::runtime_error("Unable to locate specified type \"" + name + '"');
  std::unique_ptr<engine::Described> made = type->make();
  const Json fields = Authored(object, *type);
  // Works through its lifetime alone, so it must be created before ReadRecord and last until that
  // returns.
  const engine::StrictReading strict;
  engine::ReadRecord(made.get(), *type, engine::Reader(fields, _path));
  return made;
}

}  // namespace SavedText
