#include "engine/files/Preferences.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/classes/Reader.h"
#include "engine/files/Files.h"
#include "engine/scene/Frame.h"

namespace engine {

static bool changed = false;

static std::string File() { return Files::DataFolder() + "preferences.json"; }

static Json Load() {
  const auto text = Files::Read(File());
  if (!text) return Json::object();
  Json json = Json::parse(*text, nullptr, false);
  if (json.is_object()) return json;
  Warn(File() + " is damaged; all preferences start afresh");
  return Json::object();
}

static Json& Values() {
  static Json values = Load();
  return values;
}

static void Save() {
  if (!std::exchange(changed, false)) return;
  const std::string text = Values().dump(1, ' ', false, Json::error_handler_t::replace);
  if (const auto error = Files::Write(File(), text)) Error(File() + " can't be written: " + error.message());
}
static const TurnAt turn(Stage::Leaving, &Save);

template <class T>
static T Find(std::string_view name, const T& otherwise, bool (Json::*fits)() const) {
  const auto found = Values().find(name);
  return found != Values().end() && ((*found).*fits)() ? found->get<T>() : otherwise;
}

template <class T>
static void Put(std::string_view name, const T& value) {
  Json& old = Values()[std::string(name)];
  if (old == Json(value)) return;
  old = value;
  changed = true;
}

int Preferences::Get(std::string_view name, int otherwise) { return Find(name, otherwise, &Json::is_number_integer); }
float Preferences::Get(std::string_view name, float otherwise) { return Find(name, otherwise, &Json::is_number_float); }
std::string Preferences::Get(std::string_view name, const std::string& otherwise) {
  return Find(name, otherwise, &Json::is_string);
}

void Preferences::Set(std::string_view name, int value) { Put(name, value); }
void Preferences::Set(std::string_view name, float value) { Put(name, value); }
void Preferences::Set(std::string_view name, const std::string& value) { Put(name, value); }

bool Preferences::Has(std::string_view name) { return Values().contains(name); }
void Preferences::Remove(std::string_view name) { changed |= Values().erase(std::string(name)) > 0; }

}  // namespace engine
