#pragma once
#include <string>

#include "persistence/SnapShot.h"

// The file of a save slot or of its backup, read and checked. Reading changes nothing, on disk or in the game.
struct SlotFile {
  enum class State {
    Missing,
    DiskFailed,    // it exists but can't be read now; it may well be good, so nothing may take its place
    Damaged,       // it is no saved game, or one that can't be played
    NoCheckpoint,  // it can be played, but only from the first level
    Good
  };

  explicit SlotFile(const std::string& path);

  State state = State::Missing;
  int diskError = 0;  // errno's value, for DiskFailed
  SnapShot snapshot;  // empty unless CanBePlayed

  bool CanBePlayed() const { return state >= State::NoCheckpoint; }
  bool IsWorseThan(const SlotFile& backup) const { return backup.CanBePlayed() && backup.state > state; }
  // Saves only ever gain records of game systems, so a file that lacks one of its backup's is damaged.
  void CheckAgainst(const SlotFile& backup);

 private:
  void SetDamaged(const std::string& reason);

  std::string _path;
};
