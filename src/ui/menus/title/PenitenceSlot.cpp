/*
 * Rebuilds a row of medal images from the penitences of a save, with sprites from a configuration
 * that has to be set first.
 */
#include "ui/menus/title/PenitenceSlot.h"

#include "core/Log.h"
#include "engine/content/Copy.h"

DESCRIBE(PenitenceSlot, FIELDS(childElement, spacing))

void PenitenceSlot::SetPenitenceConfig(const Config& config) {
  allPenitences.clear();
  for (const SelectSaveSlots::PenitenceData& medals : config) allPenitences[medals.id] = medals;
}

void PenitenceSlot::UpdateFromSavegameData(const SaveData* data) {
  // Emptying the list also matters for AddMedal, which places each medal by the number already
  // there.
  for (const auto& medal : std::exchange(_medals, {})) medal->Destroy();
  if (!data) return;
  for (const SavedPenitence& penitence : data->allPenitences) {
    if (penitence.Id.empty()) continue;
    const auto found = allPenitences.find(penitence.Id);
    // Completed wins over current, and current over abandoned; a penitence that is none of these
    // gets no medal.
    if (found == allPenitences.end())
      Log::Error("PenitenceSlot: Error penitence " + penitence.Id + " not found in config");
    else if (penitence.Completed)
      AddMedal(penitence.Id, found->second.Completed);
    else if (penitence.Id == data->currentPenitence.Id)
      AddMedal(penitence.Id, found->second.InProgress);
    else if (penitence.Abandoned)
      AddMedal(penitence.Id, found->second.Missing);
  }
}

void PenitenceSlot::AddMedal(const std::string& id, engine::Sprite* sprite) {
  engine::Object& medal = engine::Copy(*childElement, childElement->Parent());
  medal.name = "Penitence_" + id;
  medal.SetActive(true);
  engine::Image& image = medal.Need<engine::Image>();
  image.sprite = sprite;
  // Placed before it joins the list: with a spacing of 20, the third medal finds two and stands at
  // 40.
  image.Area().SetAt({spacing * float(_medals.size()), 0});
  _medals.emplace_back(&medal);
}
