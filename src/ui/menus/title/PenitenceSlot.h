#pragma once
#include <map>

#include "progression/PenitenceManager.h"
#include "ui/menus/title/SelectSaveSlots.h"

// The row of medals on a save slot: one for each penitence that is current, completed or abandoned.
class PenitenceSlot : public engine::Component {
  COMPONENT(PenitenceSlot, engine::Component)
  using Config = std::vector<SelectSaveSlots::PenitenceData>;
  using SaveData = PenitenceManager::PenitencePersistenceData;

  // Authored.
  engine::Ref<engine::Object> childElement;  // an image; each medal is a copy of it
  float spacing = 20;                        // points from one medal to the next

  void SetPenitenceConfig(const Config& config);
  void UpdateFromSavegameData(const SaveData* data);  // nullptr: no medals

 protected:
  void Wake() override { childElement->SetActive(false); }

 private:
  void AddMedal(const std::string& id, engine::Sprite* sprite);

  std::map<std::string, SelectSaveSlots::PenitenceData> allPenitences;  // by id
  std::vector<engine::Ref<engine::Object>> _medals;
};
