/*
 * Logs events as lines of JSON and answers questions about remote values from a file that Start
 * loads into memory. Changes to that file count only after another Start.
 */
#include "engine/analytics/Analytics.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/classes/Reader.h"
#include "engine/files/Files.h"
#include "engine/files/StoredJson.h"
#include "engine/scene/Time.h"

namespace engine {

static bool started = false;
static Json remote;

static void Log(std::string_view event, Json&& more) {
  Json line{{"seconds", std::round(Time::real * 10) / 10}, {"event", event}};
  line.update(more);
  // By default dump throws on text that isn't valid UTF-8; with replace, such bytes become a
  // replacement character and the line is still written.
  Files::Append(Files::Folder() + "/analytics.log", line.dump(-1, ' ', false, Json::error_handler_t::replace) + '\n');
}

void Analytics::Start() {
  remote = ParseJsonOrNull(Files::Read(Files::Folder() + "/remote.json").value_or(""));
  started = true;
}
bool Analytics::Started() { return started; }

void Analytics::Design(std::string_view event, std::optional<float> value) {
  if (started) Log(event, value ? Json{{"value", *value}} : Json::object());
}
void Analytics::Heatmap(std::string_view event, float x, float y) {
  if (started) Log(event, {{"x", x}, {"y", y}});
}
void Analytics::Custom(std::string_view event, const std::map<std::string, std::string>& data) {
  Log(event, {{"data", data}});
}

bool Analytics::HasRemoteValues() { return remote.is_object(); }
std::string Analytics::Remote(std::string_view name, std::string_view otherwise) {
  if (!remote.is_object()) return std::string(otherwise);
  const auto found = remote.find(name);
  // Only text counts: {"NAME": true} holds a boolean, so the caller gets his own default, just as
  // for an absent name.
  return std::string(found != remote.end() && found->is_string() ? found->get<std::string>() : otherwise);
}

}  // namespace engine
