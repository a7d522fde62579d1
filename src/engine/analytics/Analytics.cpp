#include "engine/analytics/Analytics.h"

#include <SDL_filesystem.h>

#include <cstdlib>
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/classes/Reader.h"
#include "engine/scene/Time.h"

namespace engine {

static bool started = false;
static Json remote;

static std::string DataFile(const char* name) {
  if (const char* const set = std::getenv("DATA")) return std::string(set) + '/' + name;
  char* const folder = SDL_GetPrefPath("", "game");
  const std::string file = (folder ? folder : "") + std::string(name);
  SDL_free(folder);
  return file;
}

static void Log(std::string_view event, Json&& more) {
  Json line{{"seconds", std::round(Time::real * 10) / 10}, {"event", event}};
  line.update(more);
  std::ofstream(DataFile("analytics.log"), std::ios::app)
      << line.dump(-1, ' ', false, Json::error_handler_t::replace) << '\n';
}

void Analytics::Start() {
  std::ifstream file(DataFile("remote.json"));
  remote = Json::parse(file, nullptr, false, true);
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
  return std::string(found != remote.end() && found->is_string() ? found->get<std::string>() : otherwise);
}

}  // namespace engine
