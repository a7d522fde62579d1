/*
 * Holds one JSON object in memory, loaded from the file at the first call. Lookups read only that
 * object; a change alters it and then writes the whole of it out again.
 */
#include "engine/files/Preferences.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/StoredJson.h"

namespace engine {

static bool diskFailed = false;  // the file exists but could not be read, so it must not be overwritten

static std::string File() { return Files::Folder() + "/preferences.json"; }

// A missing file reads as "{}" and so starts empty without an error. An unreadable one does too,
// but sets diskFailed.
static Json& Kept() {
  static Json kept = [] {
    const std::optional<std::string> text = Files::Read(File());
    diskFailed = !text && Files::Exists(File());
    const Json read = ParseJsonOrNull(text.value_or("{}"));
    if (read.is_object()) return read;
    Error(File() + " is damaged: the preferences start anew");
    return Json::object();
  }();
  return kept;
}

// The pointer is good only until the next change, which may move the members.
static const Json* Find(std::string_view key) {
  const auto found = Kept().find(key);
  return found == Kept().end() ? nullptr : &*found;
}

// Callers go through Kept() first, so diskFailed is settled by now. If it is set, changes last
// only until the program ends. Invalid UTF-8 is replaced, where dump would otherwise throw.
static void Keep() {
  if (diskFailed || !Files::Write(File(), Kept().dump(1, ' ', false, Json::error_handler_t::replace)))
    Error(File() + " can't be written");
}

bool Preferences::Has(std::string_view key) { return Find(key); }
// A value of another type counts as missing.
double Preferences::Number(std::string_view key, double otherwise) {
  const Json* const value = Find(key);
  return value && value->is_number() ? value->get<double>() : otherwise;
}
std::string Preferences::Text(std::string_view key, std::string_view otherwise) {
  const Json* const value = Find(key);
  return value && value->is_string() ? value->get<std::string>() : std::string(otherwise);
}

void Preferences::Set(std::string_view key, double value) {
  Kept()[std::string(key)] = value;
  Keep();
}
void Preferences::Set(std::string_view key, std::string_view value) {
  Kept()[std::string(key)] = value;
  Keep();
}
void Preferences::Remove(std::string_view key) {
  if (Kept().erase(std::string(key))) Keep();
}

}  // namespace engine
