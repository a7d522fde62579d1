/*
 * Opens and closes the scene that holds the authoring tools, and calls an operation of one of them
 * by name. Execute gives Dispatch one entry per subcommand; the one for run leads to Run, which
 * looks for a loaded component whose class name matches the first word. A tool answers only while
 * its component is in a loaded scene, so open usually has to come first.
 */
#include "console/tools/ToolCommand.h"

#include "console/tools/CheckFonts.h"
#include "console/tools/MapGenerator.h"
#include "console/tools/TestSceneTools.h"
#include "console/tools/ZonesLocalization.h"
#include "core/util/Text.h"
#include "engine/content/Scenes.h"

static constexpr const char* kWorkshop = "map-building";

void ToolCommand::Execute(const std::string& command, const Words& parameters) {
  const auto open = [](const Call&) {
    // The check keeps a second open from adding the same scene twice.
    if (!engine::Scenes::Find(kWorkshop)) engine::Scenes::Load(kWorkshop, engine::Scenes::Mode::Add);
  };
  const auto close = [](const Call&) {
    if (engine::Scenes::Find(kWorkshop)) engine::Scenes::Unload(kWorkshop);
  };
  Dispatch(command, parameters, "TOOL",
           {{"open", Exactly(), ": Load the scene that holds the tools", open},
            {"close", Exactly(), ": Unload it", close},
            {"run", kUnchecked, " TOOL OPERATION [WORD...]: Run a tool; it reports to the log",
             [this](const Call& call) { Run(call.words); }}});
}

template <class... Tools>
static std::vector<engine::Component*> LoadedTools() {
  // Gives one entry per type in the order listed, null where no such component is found.
  return {engine::Scene::FindAny<Tools>()...};
}

void ToolCommand::Run(const Words& words) const {
  if (words.size() < 2) return void(ValidateParams("tool run", 2, words));
  // The first two words are the tool and its operation; "run CheckFonts X a b" passes on a and b.
  const std::vector<engine::Value> arguments(words.begin() + 2, words.end());
  for (engine::Component* tool :
       LoadedTools<MapGenerator, ZonesLocalization, BundleToolset, CheckFonts, CheckMapRuntime, AutoConnectLinks>())
    if (tool && LowerCase(tool->Class().name) == LowerCase(words[0]))
      return WriteCommandResult(words[0] + " " + words[1],
                                engine::Call(*tool, engine::OperationName(words[1]), arguments));
  Write("No loaded scene has the tool " + words[0] + ", use tool open");
}
