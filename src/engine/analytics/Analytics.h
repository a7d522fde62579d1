#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Appends analytics events to analytics.log in the data folder, one line each. Nothing is sent over the network.
class Analytics {
 public:
  static void Start();  // reads remote.json; Design and Heatmap do nothing before this call
  static bool Started();

  static void Design(std::string_view event, std::optional<float> value = {});  // "Scene:EVENT:name"
  static void Heatmap(std::string_view event, float x, float y);
  static void Custom(std::string_view event, const std::map<std::string, std::string>& data);  // works before Start

  // Values that can be changed without a new version of the game: remote.json in the data folder, {"NAME": "True"}.
  static bool HasRemoteValues();
  static std::string Remote(std::string_view name, std::string_view otherwise);
};

}  // namespace engine
