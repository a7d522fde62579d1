/*
 * Builds the full set of console commands and implements the ones that serve the console itself.
 * The console asks for a new set at a player spawn, then initializes and starts the commands, so
 * the bodies here can rely on Console being set. Help answers for a single command by sending a
 * new line back through the console. Scripts are reached in two ways, through the table below and
 * through the console's fallback for words it doesn't know, and both pass the same check for a
 * script that is already running.
 */
#include "console/Commands.h"

#include "console/CombatCommands.h"
#include "console/ConsoleWidget.h"
#include "console/InventoryCommand.h"
#include "console/MapCommands.h"
#include "console/PresetCommands.h"
#include "console/ProgressCommands.h"
#include "console/SharedCommands.h"
#include "console/StatsCommand.h"
#include "console/SystemCommands.h"
#include "console/WorldCommands.h"
#include "console/tools/ToolCommand.h"
#include "core/Core.h"

// The pack expands from left to right, so the vector keeps the order of the template arguments, on
// which the lookup of shortened names depends.
template <class... Commands>
static std::vector<std::shared_ptr<ConsoleCommand>> MakeEach() {
  return {std::make_shared<Commands>()...};
}

// Of several names that begin with a typed word, the first in this order wins.
std::vector<std::shared_ptr<ConsoleCommand>> MakeConsoleCommands() {
  return MakeEach<Invincible, FervourRefill, Kill, Help, Restart, LoadLevel, LanguageCommand, InventoryCommand,
                  StatsCommand, BonusCommand, SendEvent, MaxFervour, DialogCommand, ExitCommand, Graybox,
                  SaveGameCommand, SkillCommand, TimescaleCommand, TeleportCommand, ShowUICommand, ExecutionCommand,
                  DebugCommand, AudioCommand, FlagCommand, GuiltCommand, TestPlanCommand, AchievementCommand,
                  SkinCommand, DebugUICommand, MapCommand, ShowCursor, GameModeCommand, PenitenceCommand,
                  SharedCommandsCommand, AlmsCommand, TutorialsCommand, BossRushCommand, VevidaCommand, DemakeCommand,
                  CameraCommand, CompletionCommand, MetricsCommand, CloudMobileCommand, ToolCommand>();
}

void Help::Execute(const std::string&, const Words& parameters) {
  constexpr size_t kFullLine = 131;  // letters
  if (!parameters.empty()) {
    // Stops an endless loop: "help help" would otherwise be sent to the console as "help help"
    // again. For "help kill" the line below sends "kill help".
    if (parameters[0] == "help") return Write("Use help COMMAND to get help");
    return Console->ProcessCommand(parameters[0] + " help");
  }
  Write("Available commands:");
  std::string line;
  for (const std::string& name : Console->GetAllNames()) {
    line += name + ", ";
    // The length is tested after a whole name has been added, so names are never split and a line
    // may run somewhat past the limit.
    if (line.size() >= kFullLine) Write(std::exchange(line, ""));
  }
  if (!line.empty()) Write(line);
}

void ExitCommand::Execute(const std::string&, const Words&) { Console->SetEnabled(false); }

void SharedCommandsCommand::Execute(const std::string& command, const Words& parameters) {
  const std::vector<Subcommand> rows = {
      {"help", Exactly(), "",
       [this](const Call&) {
         for (const char* line :
              {"Available COMMAND subcommands:", "command help: This help", "command list: Show all commands",
               "command refresh: Reload all commands", "command IDCOMMAND: Execute IDCOMMAND command"})
           Write(line);
       }},
      {"list", Exactly(), "",
       [this](const Call&) {
         Write("All shared commands");
         for (const auto& script : Core::SharedCommands->GetAllCommands())
           Write(script->Id + " :" + script->Description);
       }},
      {"refresh", Exactly(), "",
       [this](const Call&) {
         Core::SharedCommands->RefreshCommands();
         Write("Commands refreshed");
       }},
  };
  Words ignored;
  const std::string word = GetSubcommand(parameters, ignored);
  // Dispatch would refuse a word that has no row, so such a word is taken as a script's id
  // instead. The rows come first: a script with the id "list" can't be started by "command list".
  if (std::ranges::count(rows, word, &Subcommand::word)) return Dispatch(command, parameters, "COMMAND", rows);
  if (!RefuseIfRunning(word)) WriteCommandResult("Executing " + word, Core::SharedCommands->ExecuteCommand(word));
}

// True also when a running script is refused, so that the console doesn't add "Command not found"
// to the refusal.
bool SharedCommandsCommand::ExecuteIfIsCommand(const std::string& command) {
  return RefuseIfRunning(command) || Core::SharedCommands->ExecuteCommand(command);
}

// An unknown id gives false without a message and leaves the answer to ExecuteCommand.
bool SharedCommandsCommand::RefuseIfRunning(const std::string& id) const {
  const SharedCommand* script = Core::SharedCommands->GetCommandFromName(id);
  if (!script || !script->running) return false;
  Write("The script " + script->Id + " is already running.");
  return true;
}
