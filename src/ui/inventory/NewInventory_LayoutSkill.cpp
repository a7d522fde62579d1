/*
 * Shows the skill tree and sells the selected skill to a player who holds a button in edit mode.
 * Wake numbers the buttons in tree order, and that index is what selecting, restoring and ButtonAt
 * work with. ShowLayout stores the edit mode before it redraws the buttons, because prices depend
 * on it, and then selects the initial button. From there Tick adds up the held time until
 * GoOnBuying unlocks the skill, while letting go, selecting another button or disabling the layout
 * goes through StopBuying, which starts the count again from zero.
 */
#include "ui/inventory/NewInventory_LayoutSkill.h"

#include "audio/FMODAudioManager.h"
#include "core/util/Text.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "progression/GameModeManager.h"
#include "progression/SkillManager.h"
#include "ui/controls/MenuButton.h"
#include "ui/hud/PlayerPurgePoints.h"
#include "ui/inventory/NewInventory_Description.h"

DESCRIBE(NewInventory_Skill, FIELDS(skill, nomalColor, disabledColor, backgorundLocked, backgorundUnLocked,
                                    backgorundEnabled, skillImage, focus, cost, costText, tierText))
DESCRIBE(NewInventory_LayoutSkill,
         FIELDS(skillsRoot, description, maxTier, purgeControl, timeToUnlockSKill, unlockMask, soundElementChange,
                soundUnlockSkill, initialSkill) CALLS(TouchUnlockPressed, CancelEditMode))

// ---- a button

EventsButton* NewInventory_Skill::GetEventButton() const { return &Need<EventsButton>(); }

// A button counts as locked only if the skill could not be bought even with enough points. One
// that is merely too expensive therefore keeps the enabled background and its picture, and shows
// no tier number.
void NewInventory_Skill::UpdateStatus() {
  const UnlockableSkill* shown = Core::SkillManager->GetSkill(skill);
  if (!shown) return Log::Error("Skills", "The tree names the unknown skill " + skill);
  const bool owned = shown->unlocked, locked = !owned && !Core::SkillManager->CanUnlockSkillNoCheckPoints(skill);
  Need<engine::Image>().sprite = owned ? backgorundUnLocked : locked ? backgorundLocked : backgorundEnabled;
  skillImage->sprite = owned ? shown->smallImageBuyed : shown->smallImage;
  skillImage->SetEnabled(!locked);
  tierText->text = locked ? std::to_string(shown->tier) : "";
  tierText->colour = disabledColor;
}

void NewInventory_Skill::SetFocus(bool bFocus, bool editMode) {
  const SkillManager& skills = *Core::SkillManager;
  const bool buyable = skills.CanUnlockSkillNoCheckPoints(skill);
  const bool priced = bFocus && !skills.IsSkillUnlocked(skill) && (editMode || buyable);
  focus->SetActive(bFocus);
  cost->SetActive(priced);
  costText->Host().SetActive(priced);
  costText->text = buyable ? std::to_string(skills.GetSkill(skill)->cost) : "???";
  costText->colour = priced && editMode && skills.CanUnlockSkill(skill) ? nomalColor : disabledColor;
}

// ---- the tree

void NewInventory_LayoutSkill::Wake() {
  unlockMask->amount = 0;
  // The index captured by each handler equals the button's place in cachedSkills, so both must
  // grow together. If no button carries initialSkill, initialSlot stays 0.
  for (int index = 0; NewInventory_Skill * button : skillsRoot->GetAllBelow<NewInventory_Skill>()) {
    if (button->skill == initialSkill) initialSlot = index;
    button->GetEventButton()->onSelected.Add(this, [this, index] { SelectSkill(index, true); });
    cachedSkills.push_back(button);
    ++index;
  }
}

void NewInventory_LayoutSkill::ShowLayout(NewInventoryWidget::TabType, bool editMode) {
  // A boss rush has tears without end, and nothing to buy.
  purgeControl->Host().Parent()->SetActive(
      !Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::BOSS_RUSH));
  purgeControl->RefreshPoints(true);
  inEditMode = editMode;
  UpdateAllSKills();
  maxTier->text = Formatted("%g", Core::SkillManager->GetCurrentSwordGrade());
  RestoreSlotPosition(initialSlot);
}

// Takes the focus frame off every button, the selected one included, so callers have to select a
// button afterwards.
void NewInventory_LayoutSkill::UpdateAllSKills() {
  for (NewInventory_Skill* button : cachedSkills) {
    button->UpdateStatus();
    button->SetFocus(false, inEditMode);
  }
}

NewInventory_Skill* NewInventory_LayoutSkill::ButtonAt(int index) const {
  return index >= 0 && index < int(cachedSkills.size()) ? cachedSkills[size_t(index)].Get() : nullptr;
}

void NewInventory_LayoutSkill::RestoreSlotPosition(int slotPosition) {
  const NewInventory_Skill* button = ButtonAt(slotPosition);
  if (!button) return;
  description->SetKill(button->GetSkillId(), inEditMode);  // at once, since the button is selected two frames later
  // Stopping the earlier sequence lets the latest request win when two arrive within the two
  // frames of waiting.
  _focus.Stop();
  Start(FocusSkillSecure(slotPosition), _focus);
}

engine::Sequence NewInventory_LayoutSkill::FocusSkillSecure(int skill) {
  co_await engine::EndOfFrame();
  co_await engine::EndOfFrame();
  // Select() can raise onSelected, whose handler asks for the sound; the flag mutes it, since the
  // player did not move the selection. The direct call below settles the selection even when no
  // event is raised.
  ignoreSelectSound = true;
  ButtonAt(skill)->GetEventButton()->Select();
  ignoreSelectSound = false;
  SelectSkill(skill, false);
}

void NewInventory_LayoutSkill::SelectSkill(int skill, bool playSound) {
  NewInventory_Skill* button = ButtonAt(skill);
  if (!button) return;
  // Time held on one skill must not count towards the next.
  StopBuying();
  if (NewInventory_Skill* before = ButtonAt(currentSelected)) before->SetFocus(false, inEditMode);
  currentSelected = skill;
  description->SetKill(button->GetSkillId(), inEditMode);
  if (playSound && !ignoreSelectSound) Core::Audio->PlayOneShot(soundElementChange);
  button->SetFocus(true, inEditMode);
}

// ---- buying

void NewInventory_LayoutSkill::Tick() {
  if (!inEditMode) return;
  const NewInventory_Skill* button = ButtonAt(currentSelected);
  const bool held = touchUnlockPressed || engine::Input::Player().Held(InputActions::UI_Contextual);
  if (held && button && Core::SkillManager->CanUnlockSkill(button->GetSkillId()))
    GoOnBuying(button->GetSkillId());
  else
    StopBuying();
}

void NewInventory_LayoutSkill::GoOnBuying(const std::string& skill) {
  // Unscaled time keeps the count in real seconds, whatever the game's time scale. With
  // timeToUnlockSKill at 2, half a second of holding fills the mask to 0.25.
  timePressingUnlock += engine::Time::unscaledDelta;
  unlockMask->amount = timePressingUnlock / timeToUnlockSKill;
  PlayLoadingPurchaseFx();
  if (timePressingUnlock < timeToUnlockSKill - engine::Time::kSlack) return;
  Core::SkillManager->UnlockSkill(skill);
  // The order matters: the update clears all focus, then SelectSkill restores it and, through
  // StopBuying, resets the time, the mask and a pending touch. One touch thus buys one skill.
  UpdateAllSKills();
  SelectSkill(currentSelected, false);
  Core::Audio->PlayOneShot(soundUnlockSkill);
}

void NewInventory_LayoutSkill::StopBuying() {
  timePressingUnlock = 0;
  touchUnlockPressed = false;
  if (unlockMask) unlockMask->amount = 0;
  StopLoadingPurchaseFx();
}

void NewInventory_LayoutSkill::PlayLoadingPurchaseFx() {
  // Runs on each frame of the hold; the kept event makes the sound start just once.
  if (_loadingPurchaseFxEvent) return;
  _loadingPurchaseFxEvent = Core::Audio->CreateEvent(loadingPurchaseFx, glm::vec3(0));
  _loadingPurchaseFxEvent.start();
}

void NewInventory_LayoutSkill::StopLoadingPurchaseFx() { FMODAudioManager::StopEvent(_loadingPurchaseFxEvent); }
