/*
 * Loads the script assets into a list, finds one by a full or partial id, and feeds its lines one
 * by one to the console widget. Lookup relies on the upper-case ids that the refresh assigns, so a
 * script can be found only after a refresh.
 */
#include "console/SharedCommands.h"

#include <algorithm>
#include <sstream>

#include "console/ConsoleWidget.h"
#include "core/Log.h"
#include "core/util/Text.h"

DESCRIBE(SharedCommand, FIELDS(Description, commands))

void SharedCommands::RefreshCommands() {
  Commands.clear();
  engine::Assets::ReadAgain(COMMAND_DIRECTORY);
  for (SharedCommand* script : engine::Assets::All<SharedCommand>(COMMAND_DIRECTORY)) {
    script->Id = UpperCase(script->Name());
    // A script whose id is already listed takes the place of the earlier one, so ids stay unique
    // and the position in the list is kept.
    const auto same = std::ranges::find_if(Commands, [script](const auto& known) { return known->Id == script->Id; });
    (same == Commands.end() ? Commands.emplace_back() : *same) = script;
  }
}

SharedCommand* SharedCommands::GetCommandFromName(std::string_view id) const {
  if (id.empty()) return nullptr;  // every id begins with that
  const std::string wanted = UpperCase(id);
  SharedCommand *begins = nullptr, *contains = nullptr;
  for (SharedCommand* script : Commands) {
    if (script->Id == wanted) return script;
    // Only remembered, not returned, since an exact match may still follow. With GIVEALL before
    // ALLSKILLS, "all" gives ALLSKILLS: a beginning beats an earlier match inside an id.
    if (!begins && script->Id.starts_with(wanted)) begins = script;
    if (!contains && script->Id.find(wanted) != std::string::npos) contains = script;
  }
  return begins ? begins : contains;
}

bool SharedCommands::ExecuteCommand(std::string_view Id) {
  SharedCommand* script = GetCommandFromName(Id);
  if (!script || script->running) return false;
  if (!ConsoleWidget::Instance) {
    Log::Error("Console", "The script " + script->Id + " can't run before the player has spawned.");
    return false;
  }
  // If one of the lines leads back to this script, the flag makes that inner call return false
  // instead of recursing without end.
  script->running = true;
  // Carriage returns go first, because getline splits at the line feed only and would leave one at
  // the end of each line of a file with Windows line ends.
  std::istringstream lines(Replaced(script->commands, "\r", ""));
  for (std::string line; std::getline(lines, line);)
    if (!line.starts_with("//")) engine::Guarded(script->Id, [&] { ConsoleWidget::Instance->ProcessCommand(line); });
  script->running = false;
  return true;
}
