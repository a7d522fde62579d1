#pragma once
#include "core/GameSystem.h"
#include "engine/content/Assets.h"

// A script of console lines, in content/data/SharedCommands.
class SharedCommand : public engine::DataAsset {
  DESCRIBED(SharedCommand, engine::DataAsset)
  // Authored.
  std::string Description;
  std::string commands;  // one a line; a line that begins with "//" is a comment

  std::string Id;  // its file's name in upper case
  bool running = false;
};

// Holds the console scripts that ship with the game. They are found by id only, never by a typed path.
class SharedCommands : public GameSystem {
 public:
  void Initialize() override { RefreshCommands(); }
  void RefreshCommands();
  const std::vector<engine::Ref<SharedCommand>>& GetAllCommands() const { return Commands; }

  // The script with that id, else the first whose id begins with it, else the first whose id contains it.
  SharedCommand* GetCommandFromName(std::string_view id) const;
  // Runs all its lines at once. False if there is no such script, no console yet, or the script is running already.
  bool ExecuteCommand(std::string_view Id);

 private:
  static constexpr std::string_view COMMAND_DIRECTORY = "SharedCommands/";

  std::vector<engine::Ref<SharedCommand>> Commands;  // in load order; their ids differ
};
