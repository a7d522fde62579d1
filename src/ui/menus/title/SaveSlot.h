#pragma once
#include "ui/menus/title/PenitenceSlot.h"

// One entry of SelectSaveSlots: where a saved game stands, and the buttons that delete and convert it.
class SaveSlot : public engine::Component {
  COMPONENT(SaveSlot, engine::Component)
  using SlotsModes = SelectSaveSlots::SlotsModes;

  // Authored.
  engine::Ref<engine::Object> Buttons, ButtonDelete, ButtonUpgradeGamePlus;
  engine::Ref<engine::Text> SlotNumber, ZoneText, PurgeText, InfoText;
  engine::Colour ColorSelected, ColorUnselected;
  bool ChangeInfoColor = true;
  bool IsPilgrim = false;  // the wide layout: it has a line under it, and makes room for the convert button
  engine::Ref<PenitenceSlot> Penitence;
  engine::Ref<engine::Image> Background;  // the frame
  engine::Ref<engine::Sprite> NormalSelectedBackgorund, NormalUnSelectedBackgorund;
  engine::Ref<engine::Sprite> PlusSelectedBackgorund, PlusUnSelectedBackgorund;
  engine::Ref<engine::Sprite> UpgradeNormalSelectedBackgorund, UpgradeNormalUnSelectedBackgorund;
  engine::Ref<engine::Object> ngObject;  // marks a new game plus
  engine::Ref<engine::Image> lineBackground;
  engine::Ref<engine::Sprite> linesLargeBackground, linesShortBackground;

  bool IsEmpty = true, CanLoad = false, IsNewGamePlus = false, CanConvertToNewGamePlus = false;
  int NewGamePlusUpgrades = 0;

  void SetNumber(int number) { SlotNumber->text = std::to_string(number) + " -"; }
  void SetData(const std::string& zoneName, const std::string& info, int purge, bool canLoad, bool isPlus,
               bool canConvert, int newGamePlusUpgrades, SlotsModes mode);
  void SetEmpty(SlotsModes mode) { SetData("", "", 0, false, false, false, 0, mode); }
  void SetSelected(bool selected);
  void SetPenitenceData(const PenitenceSlot::SaveData* data) { Penitence->UpdateFromSavegameData(data); }
  void SetPenitenceConfig(const PenitenceSlot::Config& config) { Penitence->SetPenitenceConfig(config); }

  void TouchButtons(bool enable);  // shows the buttons that the entry has; false hides them
  // One part by itself, for buttons of a template. The list only calls TouchButtons.
  void enableButtons() { Buttons->SetActive(true); }
  void disableButtons() { Buttons->SetActive(false); }
  void enableUpgradeButton() { ButtonUpgradeGamePlus->SetActive(true); }
  void disableUpgradeButton() { ButtonUpgradeGamePlus->SetActive(false); }
  void enableDeleteButton() { ButtonDelete->SetActive(true); }
  void disableDeleteButton() { ButtonDelete->SetActive(false); }

 private:
  bool OffersConversion() const { return !IsEmpty && CanConvertToNewGamePlus && CurrentMode == SlotsModes::Normal; }
  void ShowFrame(bool selected);

  SlotsModes CurrentMode = SlotsModes::Normal;
};
