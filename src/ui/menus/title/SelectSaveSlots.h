#pragma once
#include "engine/interface/Controls.h"
#include "ui/controls/ButtonReader.h"

class NewMainMenu;
class SaveSlot;
class ShowHideUIItem;

// The list of save slots. The player takes one, deletes one, or asks to convert one to a new game plus. The list starts
// nothing: whoever opened it waits until IsShowing is false, and then reads the choice.
class SelectSaveSlots : public engine::Component {
  COMPONENT(SelectSaveSlots, engine::Component)
  enum class SlotsModes { Normal, BossRush };  // for boss rush a slot can only be taken, and only a used one

  // The medals of a penitence: while it is current, once it is completed, and once it is abandoned.
  struct PenitenceData {
    RECORD(PenitenceData)
    std::string id;
    engine::Ref<engine::Sprite> InProgress, Completed, Missing;
  };

  // Authored.
  std::vector<engine::Ref<SaveSlot>> slots;               // entry i shows slot i
  std::vector<engine::Ref<engine::Selectable>> AllSlots;  // their buttons
  engine::Ref<engine::Object> buttonNewGame, buttonContinue;
  engine::Ref<engine::Group> ButtonsSlotsRoot;  // the row of touch buttons under the list
  // The questions. Their parent is the confirmation box.
  engine::Ref<engine::Object> ConfirmationUpgradeRoot, ConfirmationUpgradePlusRoot, ConfirmationDeleteRoot;
  engine::Ref<engine::Text> askForBackup;
  engine::Ref<engine::Selectable> confirmButton, cancelButton;
  engine::Ref<ShowHideUIItem> corruptedSaveMessage;
  float timetoShowCorruptedMessage = 2;  // real seconds
  std::vector<PenitenceData> PenitencesConfig;

  bool IsShowing = false;
  bool IsConfirming = false, IsConfirmingUpgrade = false;
  int SelectedSlot = -1;  // highlighted, or chosen; -1: none
  bool MustConvertToNewgamePlus = false;
  bool CanLoadSelectedSlot() const;

  void Clear();
  void SetAllData(NewMainMenu* mainMenu, SlotsModes mode);  // reads the slots and opens the list
  void TouchButtons(bool enable);
  void TouchEnableSlots() { SwitchTouchElements(true); }
  void TouchDisableSlots() { SwitchTouchElements(false); }

  // ---- bound to the buttons
  void OnSelectedSlots(int idx);  // highlights it
  void OnSelectSlot(int idx);     // highlights it and takes it
  void OnSelect();                // takes the highlighted one
  void OnAcceptSlots(int idx);
  void OnSelectSlotDelete(int idx);
  void OnUpgradeTouch(int idx);
  void OnUpgrade();
  void OnBack() { touchBack = IsShowing; }
  void OnConfirmationDelete();  // answers yes to every question
  void OnConfirmationCancel();

 protected:
  void Tick() override;
  void OnDisable() override;

 private:
  bool IsEntry(int idx) const { return idx >= 0 && idx < int(slots.size()); }
  bool IsCampaign() const { return CurrentSlotsMode == SlotsModes::Normal; }
  bool IsBrowsing() const { return IsShowing && !IsConfirming && !_warning && !ButtonReader::AnyTakesButtons(); }
  bool FillEntry(int idx);
  bool IsUnreadable(int idx) const;
  static int FreeSlot();
  void ShowPrompt(bool emptyEntry);
  void SwitchTouchElements(bool enable);
  void ForgetTouches();
  bool RefusesTouch(const std::string& logStart) const;

  engine::Sequence WarnOfDamage();
  void OnWarningHidden(ShowHideUIItem* message);
  void SetNavigation(engine::Selectable::Navigation navigation);

  void KeepSelection();
  void GoBack();
  void AskToDelete();
  void AskToConvert();
  void AskToPlayBackup();
  void SetConfirming(engine::Object& question);
  void DeleteSlot();
  void PlayBackup();

  engine::Ref<NewMainMenu> parentMainMenu;
  SlotsModes CurrentSlotsMode = SlotsModes::Normal;
  bool _warning = false;  // from the warning's fade-in to the end of its fade-out
  // Set by touch buttons, and read by Tick.
  bool touchDelete = false, touchUpgrade = false, touchBack = false, touchReadyToDelete = false;
  int touchSlotToDelete = -1, touchSlotToUpgrade = -1;
};
