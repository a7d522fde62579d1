/*
 * Shows the maps and teleports of the world and changes them: which map is current, what is
 * revealed, which teleports are active. MapCommand and TeleportCommand put their functions into a
 * table for Dispatch, and those call the manager in Core and write what comes back. Map words
 * arrive with their case kept, so names go on as typed and are put in upper case just for
 * comparing with fixed words. Typed teleport ids are put in upper case before use.
 */
#include "console/MapCommands.h"

#include "core/util/Text.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"
#include "progression/GameModeManager.h"
#include "ui/UIController.h"

void MapCommand::Execute(const std::string& command, const Words& parameters) {
  NewMapManager& maps = *Core::NewMapManager;
  const auto list = [&](const Call&) {
    Write("Available MAPs:");
    for (const std::string& id : maps.GetAllMaps()) Write(id + (id == maps.GetCurrentMap() ? "  <--- Current" : ""));
  };
  const auto set = [&](const Call& call) { WriteCommandResult(call.label, maps.SetCurrentMap(call.words[0])); };
  const auto secrets = [&](const Call&) {
    Write("Available Secrets:");
    for (const SecretData* secret : maps.GetAllSecrets())
      Write(secret->Name + ", revealed: " + ConsoleTruth(secret->Revealed));
  };
  const auto secret = [&](const Call& call) {
    const std::string state = UpperCase(call.words[1]);
    // "on" and "true" count in either case. Another word, "off" as well as a misspelt one, turns
    // the secret off.
    WriteCommandResult(call.label, maps.SetSecret(call.words[0], state == "ON" || state == "TRUE"));
  };
  const auto reveal = [this](const Call& call) { Reveal(call.words); };
  // The three reveal rows differ in their help and share one function, so it does not matter which
  // of them is picked. They are unchecked because Reveal counts the words itself.
  Dispatch(command, parameters, "MAP",
           {{"list", Exactly(), ": List all maps.", list},
            {"set", Exactly(Word()), " MAPID: Set current map.", set},
            {"secrets", Exactly(), ": List currentmap secrets.", secrets},
            {"secret", Exactly(Word(), Word()), " SECRETID ON/OFF: Sets the secret SECRETID on or off in current map.",
             secret},
            {"reveal", kUnchecked, " all: Reveal all map", reveal},
            {"reveal", kUnchecked, " DISTRICT: Reveal district DISTRICT", reveal},
            {"reveal", kUnchecked, " DISTRICT ZONE: Reveal zone ZONE in district DISTRICT", reveal},
            {"unrevealed", kUnchecked, ": Lists all unrevealed cells in current map",
             [this](const Call&) { ListUnrevealed(); }}});
}

// Two words are district and zone. A single word is tried as "all", then as "ng", and otherwise
// taken for a district, so a district by one of those two names could not be revealed as a whole.
void MapCommand::Reveal(const Words& words) const {
  NewMapManager& maps = *Core::NewMapManager;
  if (words.size() == 2) return maps.RevealAllZone(words[0], words[1]);
  if (words.size() != 1)
    return Write("The command map reveal needs 1 or 2 params. You passed " + std::to_string(words.size()));
  if (UpperCase(words[0]) == "ALL") return maps.RevealAllMap();
  if (UpperCase(words[0]) == "NG") return maps.RevealAllNGMap();
  maps.RevealAllDistrict(words[0]);
}

void MapCommand::ListUnrevealed() const {
  const auto cells = Core::NewMapManager->GetUnrevealedCellsForCompletion();
  Write(Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS) ? "Map type: NG+"
                                                                                         : "Map type: base");
  Write("Total unrevealed cells: " + std::to_string(cells.size()));
  for (const CellData* cell : cells) Write("   Cell: " + cell->ZoneId.GetKey() + " " + cell->CellKey.ToString());
}

// A named teleport is activated whatever its useInUI says, while "all" passes over those without
// it. "all" is matched in lower case, unlike the ids.
void TeleportCommand::UnlockTeleport(const std::string& teleportID) {
  if (teleportID != "all") return Core::SpawnManager->SetTeleportActive(UpperCase(teleportID), true);
  for (const auto& place : Core::SpawnManager->GetAllTeleports())
    if (place->useInUI) Core::SpawnManager->SetTeleportActive(place->id, true);
}

void TeleportCommand::Execute(const std::string& command, const Words& parameters) {
  const auto list = [this](const Call&) {
    Write("*** All teleports:");
    for (const auto& place : Core::SpawnManager->GetAllTeleports())
      Write(place->id + ": " + place->caption + "  (" + place->sceneName + ", " + place->teleportName + ")");
  };
  const auto go = [](const Call& call) { Core::SpawnManager->Teleport(UpperCase(call.words[0])); };
  const auto show = [](const Call&) { UIController::instance->ShowTeleportUI(); };
  const auto unlock = [](const Call& call) { UnlockTeleport(call.words[0]); };
  Dispatch(command, parameters, {"TELEPORT", false, "Command unknown"},
           {{"list", Exactly(), ": List all teleports ID", list},
            {"go", Exactly(Word()), " IDTELEPORT: Teleport to this teleport", go},
            {"showui", Exactly(), ": Show the teleport UI", show},
            {"unlock", Exactly(Word()), " [ID|ALL]: Unlocks the teleport ID or all", unlock}});
}

// Without a player nothing is reloaded. The name comes from the manager that makes the change, so
// the same level is loaded again; ResetCurrent follows after the change has been asked for.
void Restart::Execute(const std::string&, const Words&) {
  if (!ValidatePlayer()) return;
  Write("Reloading current level...");
  Core::LevelManager->ChangeLevel(Core::LevelManager->GetCurrentLevelName());
  Core::Persistence->ResetCurrent();
}
