#pragma once
#include <vector>

#include "core/Core.h"
#include "core/PersistentInterface.h"

class Level;

// Saves and loads the game in its slots.
class PersistentManager : public GameSystem, public PersistentInterface {
 public:
  using PersistentData = ::PersistentData;
  using PercentageType = ::PercentageType;

  void AddPersistentManager(PersistentInterface& participant);
  void ResetAll();                 // to the state of a new game
  void RestoreStored();            // refills the player
  float PercentCompleted() const;  // of the game

  // ---- called around every level change
  void OnBeforeLevelLoad(const Level* oldLevel, const Level* newLevel);
  void OnLevelLoaded(const Level* oldLevel, const Level* newLevel);

  void Initialize() override;

  std::string GetPersistenID() const override { return "ID_PERSISTENT_MANAGER"; }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string&, bool) override { return {}; }
  void SetCurrentPersistentState(const PersistentData&, bool, const std::string&) override {}
  void ResetPersistence() override {}

 private:
  static constexpr int NOT_INITIALIZED_SLOT = -1;
  static inline int CurrentSaveSlot = NOT_INITIALIZED_SLOT;
  std::vector<PersistentInterface*> InOrder() const;

  std::vector<PersistentInterface*> persistenceSystems;  // in the order in which they joined
};
