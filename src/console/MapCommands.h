#pragma once
// The commands that show the world and move through it.
#include "console/ConsoleCommand.h"

// The one command of the game whose words keep the case in which they were typed.
class MapCommand : public NamedCommand<"map"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
  bool ToLowerAll() const override { return false; }
  bool HasLowerParameters() const override { return false; }

 private:
  void Reveal(const Words& words) const;
  void ListUnrevealed() const;
};

class TeleportCommand : public NamedCommand<"teleport"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
  static void UnlockTeleport(const std::string& teleportID);  // or "all"
};

class Restart : public NamedCommand<"restart"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};
