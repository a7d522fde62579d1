#pragma once
// The commands that act on the world around the player.
#include "console/ConsoleCommand.h"

class Level;

class FlagCommand : public NamedCommand<"flag"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class DialogCommand : public NamedCommand<"dialog"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

// Changes the level. "load" then shows the list of its altars and doors; "loadnoui" goes to its first altar.
class LoadLevel : public ConsoleCommand {
 public:
  Words GetNames() const override { return {"load", "loadmenu", "loadnoui"}; }
  void Execute(const std::string& command, const Words& parameters) override;

 private:
  void ShowListAfterNextLoad();
  void OnLevelLoaded(Level*, Level*);

  // Keeps the waiting command alive: the spawn in the new level replaces all commands before OnLevelLoaded.
  static inline std::shared_ptr<ConsoleCommand> _waiting;
};

// Shows or hides the grey sprites of the level's layout.
class Graybox : public NamedCommand<"graybox"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
  static void ShowGraybox(bool visible);
};
