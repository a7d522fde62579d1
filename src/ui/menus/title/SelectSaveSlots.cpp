/*
 * Lets the player take, delete or convert a save, or play the backup of an unreadable one.
 * SetAllData fills the entries and opens the list; the result is handed back by dropping
 * IsShowing, with SelectedSlot and MustConvertToNewgamePlus left for the menu to read. Touches on
 * delete and convert only set flags, which Tick handles together with the pad. Questions open
 * through SetConfirming, and the answer arrives in OnConfirmationDelete or OnConfirmationCancel.
 * If a slot is damaged, a warning comes first and the first entry is selected only when it is
 * hidden.
 */
#include "ui/menus/title/SelectSaveSlots.h"

#include <algorithm>
#include <cerrno>
#include <cmath>

#include "core/util/Text.h"
#include "engine/tween/Tween.h"
#include "input/InputManager.h"
#include "localization/LocalizationManager.h"
#include "map/NewMapManager.h"
#include "progression/PublicSlotData.h"
#include "ui/controls/ShowHideUIItem.h"
#include "ui/menus/title/NewMainMenu.h"
#include "ui/menus/title/SaveSlot.h"

DESCRIBE(SelectSaveSlots::PenitenceData, FIELDS(id, InProgress, Completed, Missing))
DESCRIBE(SelectSaveSlots,
         FIELDS(slots, AllSlots, buttonNewGame, buttonContinue, ButtonsSlotsRoot, ConfirmationUpgradeRoot,
                ConfirmationUpgradePlusRoot, ConfirmationDeleteRoot, askForBackup, confirmButton, cancelButton,
                corruptedSaveMessage, timetoShowCorruptedMessage, PenitencesConfig)
             CALLS(OnSelectedSlots, OnSelectSlot, OnSelect, OnAcceptSlots, OnSelectSlotDelete, OnUpgradeTouch,
                   OnUpgrade, OnBack, OnConfirmationDelete, OnConfirmationCancel))

// ---- filling the list

void SelectSaveSlots::Clear() {
  IsShowing = IsConfirming = MustConvertToNewgamePlus = false;
  SelectedSlot = -1;
  ShowPrompt(false);
  // Players see numbers from 1, while the indices used everywhere else start at 0.
  for (int number = 1; const auto& slot : slots) {
    slot->SetNumber(number++);
    slot->SetEmpty(CurrentSlotsMode);
    slot->SetPenitenceConfig(PenitencesConfig);
  }
}

// The attract mode may close the menu while the list, a question or the warning is open.
void SelectSaveSlots::OnDisable() {
  IsShowing = IsConfirming = false;
  // The rest is only for an open warning. It undoes what WarnOfDamage set up, since the message
  // may not get to finish: the handler is removed, the fade stopped, and the navigation given
  // back, which would otherwise stay None.
  if (!std::exchange(_warning, false)) return;
  corruptedSaveMessage->OnHidden.Remove(this, &SelectSaveSlots::OnWarningHidden);
  engine::Tween::Kill(*corruptedSaveMessage->canvasGroup);
  corruptedSaveMessage->canvasGroup->alpha = 0;
  SetNavigation(engine::Selectable::Navigation::Explicit);
}

// Also refills the open list after a deletion. The mode is stored before the entries are filled,
// because FillEntry passes it on to them.
void SelectSaveSlots::SetAllData(NewMainMenu* mainMenu, SlotsModes mode) {
  parentMainMenu = mainMenu;
  CurrentSlotsMode = mode;
  IsConfirming = MustConvertToNewgamePlus = false;
  IsShowing = true;
  SelectedSlot = -1;
  ForgetTouches();
  if (ConfirmationUpgradeRoot) ConfirmationUpgradeRoot->Parent()->SetActive(true);

  bool damaged = false;
  // The |= calls FillEntry for each entry, even after a damaged one was found; a short-circuiting
  // || would leave the rest unfilled.
  for (int idx = 0; IsEntry(idx); ++idx) damaged |= !FillEntry(idx);
  if (damaged)
    Start(WarnOfDamage());
  else
    OnSelectedSlots(0);
}

static std::string PlayTimeText(float seconds) {
  // Whole minutes only: 7500 seconds gives 2 hours and 5 minutes, "2h 5m", and 300 seconds gives
  // just "5m".
  const int hours = int(seconds / 3600), minutes = int(std::fmod(seconds, 3600.f) / 60);
  return (hours >= 1 ? Formatted("%dh ", hours) : "") + Formatted("%dm", minutes);
}

static std::string SlotInfoText(const PersistentManager::PersitentPersistenceData& saved) {
  constexpr float kMostPercent = 150;
  // Capped at 150 and rounded to two decimals, so 37.456 becomes 37.46. The %g drops trailing
  // zeros, so 50 stays "50".
  const std::string completed = Formatted("%g", std::round(std::min(saved.Percent, kMostPercent) * 100.0) / 100);
  return Core::Localization->GetValueWithParams(Core::Localization->Get("UI_Slot/TEXT_SLOT_INFO"),
                                                {{"playtime", PlayTimeText(saved.Time)}, {"completed", completed}});
}

static std::string Words(const char* key) { return Core::Localization->Get(std::string("UI_Slot/") + key); }

// Where the backup of an unreadable slot can be played, so that the slot's own file stays as it is; -1: nowhere.
int SelectSaveSlots::FreeSlot() {
  // A slot that has no save but still has a backup doesn't count as free.
  for (int slot = 0; slot < PersistentManager::MAX_SLOTS; ++slot)
    if (!Core::Persistence->GetSlotData(slot) && !Core::Persistence->ExistBackupSlot(slot)) return slot;
  return -1;
}

static std::string UnreadableText(const PersistentManager::PublicSlotData& slot, bool hasRoom) {
  // Joins two messages: why the file can't be read, and whether its backup exists and has a free
  // slot to go to.
  const bool forbidden = slot.diskError == EACCES || slot.diskError == EPERM;
  return Words(forbidden ? "NO_PERMISSION" : "DISK_FAILS") + ' ' +
         Words(!slot.persistence->HasBackup ? "NO_BACKUP"
               : hasRoom                    ? "HAS_BACKUP"
                                            : "NO_ROOM_FOR_BACKUP");
}

// Text without CanLoad is the mark of a slot with a disk error; FillEntry gives that combination
// to no other slot.
bool SelectSaveSlots::IsUnreadable(int idx) const {
  const SaveSlot& entry = *slots[size_t(idx)];
  return !entry.IsEmpty && !entry.CanLoad;
}

// Returns false if the slot's file is damaged, even if its backup can be loaded.
bool SelectSaveSlots::FillEntry(int idx) {
  SaveSlot& entry = *slots[size_t(idx)];
  const auto data = Core::Persistence->GetSlotData(idx);
  if (data && data->diskError) {
    entry.SetData(Words("UNREADABLE"), UnreadableText(*data, FreeSlot() >= 0), int(data->persistence->Purge), false,
                  false, false, 0, CurrentSlotsMode);
    // A disk error isn't reported as damage, so it brings up no warning; the entry's own text
    // explains it.
    return true;
  }
  if (!data || (data->persistence->Corrupted && !data->persistence->HasBackup)) {
    entry.SetEmpty(CurrentSlotsMode);
    // Written straight to the label after SetEmpty, because passing the word as the zone name
    // would make the entry count as filled.
    entry.ZoneText->text = Core::Localization->Get("UI_Slot/EMPTY");
    // Both cases look empty, but only the corrupted save without a backup returns false and leads
    // to the warning.
    return !data;
  }
  const PersistentManager::PersitentPersistenceData& saved = *data->persistence;
  const ZoneKey key{saved.CurrentDomain, saved.CurrentZone, ""};
  std::string zone = Core::NewMapManager->ZoneHasName(key) ? Core::NewMapManager->GetZoneName(key) : "";
  if (zone.empty()) zone = Core::Localization->Get("UI_Slot/UNKNOWN_ZONE");  // without a name it would look empty
  entry.SetPenitenceData(data->penitence.get());
  entry.SetData(zone, SlotInfoText(saved), int(saved.Purge), true, saved.IsNewGamePlus, saved.CanConvertToNewGamePlus,
                saved.NewGamePlusUpgrades, CurrentSlotsMode);
  return !saved.Corrupted;
}

// ---- the warning about a damaged slot

void SelectSaveSlots::SetNavigation(engine::Selectable::Navigation navigation) {
  for (const auto& button : AllSlots) button->navigation = navigation;
}

// While the warning is up nothing can be selected: navigation is off, the selection is cleared,
// and Tick returns early. The handler is added before Hide, so that the end of hiding is caught.
engine::Sequence SelectSaveSlots::WarnOfDamage() {
  _warning = true;
  SetNavigation(engine::Selectable::Navigation::None);
  engine::Interface::Select(nullptr);
  corruptedSaveMessage->Show();
  co_await engine::RealSeconds(timetoShowCorruptedMessage);
  corruptedSaveMessage->OnHidden.Add(this, &SelectSaveSlots::OnWarningHidden);
  corruptedSaveMessage->Hide();
}

void SelectSaveSlots::OnWarningHidden(ShowHideUIItem* message) {
  // Removed on each run, or the next warning would add a second registration.
  message->OnHidden.Remove(this, &SelectSaveSlots::OnWarningHidden);
  _warning = false;
  SetNavigation(engine::Selectable::Navigation::Explicit);
  // The step that SetAllData left out because of the warning.
  OnSelectedSlots(0);
}

// ---- taking a slot

bool SelectSaveSlots::CanLoadSelectedSlot() const {
  return IsEntry(SelectedSlot) && slots[size_t(SelectedSlot)]->CanLoad;
}

// In modes other than the campaign both prompts are hidden.
void SelectSaveSlots::ShowPrompt(bool emptyEntry) {
  if (buttonNewGame) buttonNewGame->SetActive(IsCampaign() && emptyEntry);
  if (buttonContinue) buttonContinue->SetActive(IsCampaign() && !emptyEntry);
}

// An index that isn't an entry, such as -1, is stored too: the old entry loses its highlight and
// no other gains it.
void SelectSaveSlots::OnSelectedSlots(int idx) {
  if (!IsBrowsing()) return;
  if (IsEntry(SelectedSlot) && SelectedSlot != idx) slots[size_t(SelectedSlot)]->SetSelected(false);
  SelectedSlot = idx;
  if (!IsEntry(idx)) return;
  slots[size_t(idx)]->SetSelected(true);
  ShowPrompt(slots[size_t(idx)]->IsEmpty);
}

void SelectSaveSlots::OnSelectSlot(int idx) {
  if (!IsBrowsing() || !IsEntry(idx)) return;
  // Chosen before OnSelectedSlots runs, since that makes idx the SelectedSlot and the first case
  // would then match each time.
  const char* how = idx == SelectedSlot           ? "OnSelect go"
                    : slots[size_t(idx)]->IsEmpty ? "OnSelect go empty "
                                                  : "OnSelect ";
  Log::Raw(how + std::to_string(idx));
  OnSelectedSlots(idx);
  OnAcceptSlots(idx);
  parentMainMenu->PlaySoundOnMove();
}

void SelectSaveSlots::OnSelect() {
  if (!IsShowing) return;
  Log::Raw("OnSelect " + std::to_string(SelectedSlot));
  OnAcceptSlots(SelectedSlot);
}

void SelectSaveSlots::OnAcceptSlots(int idx) {
  // In the campaign an empty entry can be taken and begins a new game; in other modes only a
  // loadable one can.
  if (!IsBrowsing() || !IsEntry(idx) || (!IsCampaign() && !slots[size_t(idx)]->CanLoad)) return;
  if (IsUnreadable(idx)) return AskToPlayBackup();
  Log::Raw("OnAcceptSlots slot " + std::to_string(idx));
  // Ends the wait in ChooseSlot, which then reads SelectedSlot. An unreadable slot doesn't get
  // this far, so the list stays open behind its question.
  IsShowing = false;
  SelectedSlot = idx;
}

// ---- each frame

void SelectSaveSlots::Tick() {
  if (_warning || !IsCampaign() || ButtonReader::AnyTakesButtons()) return;
  const engine::InputPlayer& player = engine::Input::Player();
  // The exchange stands first, so the touch is used up even when the pad's button went down in the
  // same frame.
  if (std::exchange(touchBack, false) || player.WentDown(InputActions::UI_Back)) GoBack();
  // IsBrowsing is asked anew before each action, because the one before it may have closed the
  // list or opened a question.
  if (IsBrowsing() && IsEntry(SelectedSlot) && (touchDelete || player.WentDown(InputActions::UI_Contextual)))
    AskToDelete();
  if (IsBrowsing() && IsEntry(SelectedSlot) && (touchUpgrade || player.WentDown(InputActions::UI_Options)))
    AskToConvert();
  if (IsShowing) KeepSelection();
}

// A question opens on "no", so that pressing twice loses nothing.
void SelectSaveSlots::KeepSelection() {
  // Runs in each frame, so a lost selection comes back. The confirm button may keep the selection
  // once the player has moved to it.
  if (IsConfirming && !confirmButton->Selected()) cancelButton->Select();
  if (!IsConfirming && IsEntry(SelectedSlot)) AllSlots[size_t(SelectedSlot)]->Select();
}

void SelectSaveSlots::GoBack() {
  // Back closes one level at a time: first an open question, and the list only with the next
  // press.
  if (IsConfirming) return OnConfirmationCancel();
  if (!IsShowing) return;
  parentMainMenu->PlaySoundOnBack();
  if (IsEntry(SelectedSlot)) slots[size_t(SelectedSlot)]->TouchButtons(false);
  // ChooseSlot reads -1 as going back to the menu.
  SelectedSlot = -1;
  IsShowing = false;
}

// ---- the questions

void SelectSaveSlots::AskToDelete() {
  // Cleared at once, or the question would open again after being answered. touchReadyToDelete
  // stays set for DeleteSlot's log.
  touchDelete = false;
  Log::Raw(
      Formatted("SelectSaveSlot Update delete SelectedSlot %d touchSlotToDelete %d", SelectedSlot, touchSlotToDelete));
  if (slots[size_t(SelectedSlot)]->IsEmpty) return ForgetTouches();
  SetConfirming(*ConfirmationDeleteRoot);
}

// Copies the touch before ForgetTouches wipes it. A touch names its slot, which is then
// highlighted; the pad means SelectedSlot.
void SelectSaveSlots::AskToConvert() {
  const bool touched = touchUpgrade;
  const int named = touchSlotToUpgrade;
  ForgetTouches();
  if (touched && !IsEntry(named)) return;
  Log::Raw(Formatted("SelectSaveSlots upgrade %s mode SelectedSlot %d touchSlotToUpgrade %d", touched ? "touch" : "pad",
                     SelectedSlot, named));
  if (touched) OnSelectedSlots(named);
  const SaveSlot& entry = *slots[size_t(SelectedSlot)];
  // A game with upgrades already counted gets the other question, and one that can't be loaded or
  // converted gets none.
  if (!entry.IsEmpty && entry.CanLoad && entry.CanConvertToNewGamePlus)
    SetConfirming(entry.NewGamePlusUpgrades ? *ConfirmationUpgradePlusRoot : *ConfirmationUpgradeRoot);
}

// Without a backup or a free slot there is nothing to ask, so only the back sound is played. The
// slot is shown counted from 1: free index 2 is named as 3.
void SelectSaveSlots::AskToPlayBackup() {
  const int room = FreeSlot();
  const auto data = Core::Persistence->GetSlotData(SelectedSlot);
  if (room < 0 || !data || !data->persistence->HasBackup) return parentMainMenu->PlaySoundOnBack();
  askForBackup->text =
      Core::Localization->GetValueWithParams(Words("ASK_BACKUP"), {{"slot", std::to_string(room + 1)}});
  SetConfirming(askForBackup->Host());
}

// The highlight can't move while the question is open, so the answer is always about SelectedSlot.
void SelectSaveSlots::SetConfirming(engine::Object& question) {
  parentMainMenu->PlaySoundOnAccept();
  IsConfirming = true;
  // Remembered for OnConfirmationDelete, which answers yes to each of the questions.
  IsConfirmingUpgrade = &question == ConfirmationUpgradeRoot || &question == ConfirmationUpgradePlusRoot;
  for (engine::Object* one : {ConfirmationUpgradeRoot.Get(), ConfirmationUpgradePlusRoot.Get(),
                              ConfirmationDeleteRoot.Get(), &askForBackup->Host()})
    one->SetActive(one == &question);
  TouchDisableSlots();
  // Puts the menu in CONFIRM, the state without which OnConfirmationCancel does nothing.
  parentMainMenu->SetConfirmationDeleteFromSlot();
}

void SelectSaveSlots::OnConfirmationDelete() {
  if (!IsConfirming) return;
  if (IsConfirmingUpgrade) {
    MustConvertToNewgamePlus = true;
    IsShowing = false;
  } else if (askForBackup->Host().ActiveSelf()) {
    // SetConfirming leaves just one question active, so the backup question being active tells it
    // from the deletion.
    PlayBackup();
  } else {
    DeleteSlot();
  }
  // Closes the question after a yes as well; for a conversion or a played backup the list has
  // already dropped IsShowing by then.
  OnConfirmationCancel();
}

void SelectSaveSlots::DeleteSlot() {
  if (touchReadyToDelete)
    Log::Raw(Formatted("OnConfirmationDelete touch mode SlotSelected is %d touchSlotToDelete was %d", SelectedSlot,
                       touchSlotToDelete));
  else
    Log::Raw(Formatted("OnConfirmationDelete pad mode SlotSelected is %d", SelectedSlot));
  Core::Persistence->DeleteSaveGame(SelectedSlot);
  // Fills the whole list again, which also resets the highlight and shows the deleted slot as it
  // now is.
  SetAllData(parentMainMenu, SlotsModes::Normal);
}

void SelectSaveSlots::PlayBackup() {
  const int room = FreeSlot();
  if (room >= 0) Core::Persistence->CopyBackup(SelectedSlot, room);
  // Whether the copy worked is judged by the slot existing afterwards. If it doesn't, the entry
  // says so and the list stays open.
  if (room < 0 || !Core::Persistence->ExistSlot(room)) {
    slots[size_t(SelectedSlot)]->InfoText->text = Words("CANT_COPY");
    return;
  }
  // Without this the entry would still count as empty, CanLoadSelectedSlot would be false, and the
  // menu would begin a new game instead of loading the copy.
  FillEntry(room);
  SelectedSlot = room;
  IsShowing = false;
}

void SelectSaveSlots::OnConfirmationCancel() {
  // Tests the menu's state rather than IsConfirming, because DeleteSlot has already cleared
  // IsConfirming through SetAllData when this is called after a yes.
  if (parentMainMenu->State() != NewMainMenu::MenuState::CONFIRM) return;
  IsConfirming = false;
  ForgetTouches();
  parentMainMenu->SetNormalModeFromConfirmation();
  parentMainMenu->PlaySoundOnBack();
  TouchEnableSlots();
}

// ---- touches

void SelectSaveSlots::ForgetTouches() {
  touchDelete = touchUpgrade = touchBack = touchReadyToDelete = false;
  touchSlotToDelete = touchSlotToUpgrade = -1;
}

// True means the touch must be ignored, and the reason has been logged.
bool SelectSaveSlots::RefusesTouch(const std::string& logStart) const {
  if (IsBrowsing() && IsCampaign()) return false;
  Log::Raw(logStart + " isconfirming " + (IsConfirming ? "True" : "False") + " CurrentSlotMode " +
           std::string(engine::NameOf(CurrentSlotsMode)));
  return true;
}

void SelectSaveSlots::OnSelectSlotDelete(int idx) {
  if (!IsShowing) return Log::Raw(Formatted("OnSelectSlotDelete IsShowing isFalse Slot %d", idx));
  if (RefusesTouch("OnSelectSlotDelete")) return;
  if (!IsEntry(idx)) return Log::Raw(Formatted("OnConfirmationDelete review touchSlotToDelete was %d", idx));
  if (slots[size_t(idx)]->IsEmpty) return Log::Raw(Formatted("OnSelectSlotDelete Slot %d is empty", idx));
  // AskToDelete works on SelectedSlot, so the touched entry has to be highlighted before the flag
  // is set.
  OnSelectedSlots(idx);
  Log::Raw(Formatted("OnSelectSlotDelete %d", idx));
  touchDelete = touchReadyToDelete = true;
  touchSlotToDelete = idx;
}

void SelectSaveSlots::OnUpgradeTouch(int idx) {
  if (!IsShowing || RefusesTouch("OnUpgrade")) return;
  // The highlight isn't moved yet; AskToConvert does that when Tick handles the flag.
  touchSlotToUpgrade = idx;
  touchUpgrade = true;
  Log::Raw(Formatted("SelectSaveSlot OnUpgradeTouch SelectSlot %d touchSlotToUpgrade %d", SelectedSlot, idx));
}

void SelectSaveSlots::OnUpgrade() {
  if (IsShowing && !RefusesTouch("OnUpgrade")) touchUpgrade = true;
}

void SelectSaveSlots::TouchButtons(bool enable) {
  if (!IsCampaign() || !ButtonsSlotsRoot) return;
  // Transparent buttons could still be pressed, so input is switched along with the visibility.
  ButtonsSlotsRoot->alpha = enable ? 1 : 0;
  ButtonsSlotsRoot->interactable = ButtonsSlotsRoot->touchable = enable;
}

// An entry's child "Background" is the area on which it can be touched.
void SelectSaveSlots::SwitchTouchElements(bool enable) {
  for (const auto& slot : slots) {
    if (engine::Object* area = slot->Host().Child("Background")) area->SetActive(enable);
    slot->Buttons->SetActive(enable);
  }
  TouchButtons(enable);
}
