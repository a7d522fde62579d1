#pragma once
// The commands that act on the player and on those who fight him.
#include "console/ConsoleCommand.h"

// Keeps the life full. A death leads back to the last safe place.
class Invincible : public NamedCommand<"invincible"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
  void Update() override;

 private:
  static inline bool enabled = false;
};

// Keeps the fervour full.
class FervourRefill : public NamedCommand<"fervourrefill"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
  void Update() override;

 private:
  static inline bool enabled = false;
};

class Kill : public NamedCommand<"kill"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;

 private:
  void KillPlayer(bool backToAltar);
  void KillNamed(const std::string& name);
};

// Makes every hit stun an enemy for an execution.
class ExecutionCommand : public NamedCommand<"execution"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
  static void EnableDebugExecution(bool enable);  // LevelManager passes it on to the enemies of later levels
};

// Lists the bonuses of the player's stats.
class BonusCommand : public NamedCommand<"bonus"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;

 private:
  void ListBonuses() const;
};
