#pragma once
#include "console/ConsoleCommand.h"

// Runs the tools of this folder:
//   tool open
//   tool run MapGenerator SaveAllMaps
class ToolCommand : public NamedCommand<"tool"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
  bool ToLowerAll() const override { return false; }
  bool HasLowerParameters() const override { return false; }

 private:
  void Run(const Words& words) const;
};
