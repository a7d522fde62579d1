/*
 * Declares twelve console commands, each a class of its own that hands its one typed word to
 * NamedCommand as a template argument. A command gets its behaviour by overriding Execute, which
 * receives the word and the list of parameters. No class here declares a field, so a command that
 * has to remember something between two runs needs a place for it elsewhere.
 */
#pragma once
// The commands that change what the player has achieved.
#include "console/ConsoleCommand.h"

class AchievementCommand : public NamedCommand<"achievement"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class AlmsCommand : public NamedCommand<"alms"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class GameModeCommand : public NamedCommand<"gamemode"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class GuiltCommand : public NamedCommand<"guilt"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class SkillCommand : public NamedCommand<"skill"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class SkinCommand : public NamedCommand<"skin"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
  // Static, like its counterpart below, so it can be called without a SkinCommand object. For the
  // same reason neither can use the command's non-static members.
  static void UnlockAllColorPalettes();
  static void LockAllColorPalettes();
};

class PenitenceCommand : public NamedCommand<"penitence"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class VevidaCommand : public NamedCommand<"vevida"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class TutorialsCommand : public NamedCommand<"tutorial"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class SaveGameCommand : public NamedCommand<"savegame"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class DemakeCommand : public NamedCommand<"demake"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class BossRushCommand : public NamedCommand<"bossrush"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};
