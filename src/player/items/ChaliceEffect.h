#pragma once
#include "inventory/ObjectEffect.h"

class Entity;
class Level;

// The chalice is three quest items, each with this effect: empty, filling and full. Killing one enemy of each listed
// kind fills it. It runs dry when the player dies or travels other than on foot.
class ChaliceEffect : public ObjectEffect {
  COMPONENT(ChaliceEffect, ObjectEffect)
  // Authored.
  std::vector<std::string> EnemiesNames;  // beginnings of the names of their objects
  std::string CurrentChaliceId;           // the item that it sits on

  static inline bool ShouldUnfillChalice = false;  // at the next level load

  void OnRemoveInventoryObject() override { ClearEvents(); }

 protected:
  void OnAwake() override {  // another game begins
    ShouldUnfillChalice = false;
    _untold = nullptr;
  }
  bool OnApplyEffect() override;
  void OnRemoveEffect() override { ClearEvents(); }

 private:
  static constexpr std::string_view FLAGNAME_PUZZLE_COMPLETED = "D01Z05S23_CHALICEPUZZLE";
  static constexpr std::string_view FIRST_CHALICE_ID = "QI75", SECOND_CHALICE_ID = "QI76", THIRD_CHALICE_ID = "QI77";

  void SuscribeToEvents();
  void ClearEvents();
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  void OnTeleport(const std::string& spawnId);
  void OnTeleportPrieDieu(const std::string&) { _arrivesByTeleport = true; }
  void OnEntityDead(Entity* entity);
  void CheckAndFillChalice(const Enemy& enemy);
  void UnfillChalice();
  void ExchangeFor(std::string_view id, const char* message);

  static inline const char* _untold = nullptr;  // a message that waits until the dead player has risen
  bool _arrivesByTeleport = false;
};
