#pragma once
// The list of all commands, and those that serve the console itself.
#include "console/ConsoleCommand.h"

std::vector<std::shared_ptr<ConsoleCommand>> MakeConsoleCommands();

// Lists all names; "help NAME" runs "NAME help".
class Help : public NamedCommand<"help"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class ExitCommand : public NamedCommand<"exit"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

// Lists and runs the scripts of SharedCommands.
class SharedCommandsCommand : public NamedCommand<"command"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
  bool ExecuteIfIsCommand(const std::string& command);  // false if there is no such script

 private:
  bool RefuseIfRunning(const std::string& id) const;
};
