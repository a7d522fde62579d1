#pragma once
#include <memory>
#include <string>

#include "engine/classes/Describe.h"

// Base of every saved record. SAVED_AS gives the name of its class in saved files.
class PersistentData : public engine::Described {
  DESCRIBED(PersistentData, engine::Described)
  PersistentData() = default;
  explicit PersistentData(std::string id) : UniqId(std::move(id)) {}

  std::string debugName = "Manager";
  std::string UniqId;  // the key under which the record is stored
};

// Implemented by everything that is saved: the game systems that keep progress, and the player's stats.
class PersistentInterface {
 public:
  virtual ~PersistentInterface() = default;

  virtual std::string GetPersistenID() const = 0;
  virtual int GetOrder() const { return 0; }  // lower orders are saved and restored first
  // Returns a new record of the current state. dataPath is the slot's folder, for additional files.
  virtual std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) = 0;
  // isloading: a slot is being loaded from its file; otherwise records are applied anew after a level change or reset.
  virtual void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) = 0;
  virtual void ResetPersistence() = 0;  // to the state of a new game
};

// Chooses how much a flag, an item or a destination adds to the completion percentage.
enum class PercentageType {
  BossDefeated_1,
  BossDefeated_2,
  Upgraded,
  Exploration,
  Teleport_A,
  EndingA,
  ItemAdded,
  Custom,
  Map,
  Map_NgPlus,
  BossDefeated_NgPlus,
  Penitence_NgPlus,
  Teleport_B
};
