/*
 * Switches touch buttons on and off as the game's state changes. The base class gets its target
 * objects from TouchRemapManager, and runs a sequence that first lets the subclass settle Visible
 * and then applies it; layout editing overrides the result. Level loads and the start and end of
 * editing trigger this again, and the flask button adds the player's flask count. The button for
 * shooting works without that base and switches its own object directly.
 */
#include "input/TouchHiddenButton.h"

#include "core/LogicManager.h"
#include "input/TouchRemapManager.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "progression/SkillManager.h"

DESCRIBE(TouchHiddenButton)
DESCRIBE(TouchFlaskButton)
DESCRIBE(TouchPrayerButton)
DESCRIBE(TouchInteractButton)
DESCRIBE(TouchRangeAttackButton)

template <class T>
static void BecomeInstance(T* button, const char* mark) {
  // A second instance is reported but still takes over, so the last one to wake is used.
  if (T::Instance)
    engine::Error("Duplicated " + std::string(T::StaticClass().name) + " singleton" + mark + " (" +
                  T::Instance->Host().name + ")");
  T::Instance = button;
}

// ---- TouchHiddenButton

void TouchHiddenButton::Begin() {
  TouchRemapManager::Instance->OnStartRemap.Add(this, &TouchHiddenButton::ShowButtons);
  TouchRemapManager::Instance->OnFinishRemap.Add(this, &TouchHiddenButton::UpdateTargetButton);
  LevelManager::OnLevelLoaded.Add(this, [this](Level*, Level*) { UpdateVisibility(); });  // another slot may be loaded
  UpdateTargetButton();
}

void TouchHiddenButton::ShowButtons() {
  for (const auto& button : buttons) button->SetActive(true);
}

void TouchHiddenButton::UpdateTargetButton() {
  // The old targets are shown before the list is replaced; one that drops out of the list would
  // otherwise stay hidden. On the first call the list is empty.
  ShowButtons();
  buttons = TargetButtons();
  UpdateVisibility();
}

engine::Sequence TouchHiddenButton::ApplyVisibility() {
  co_await RefreshVisibility();
  // The mode is read after the wait, so it is the mode at the moment the buttons are switched that
  // counts.
  for (const auto& button : buttons) button->SetActive(Visible || TouchRemapManager::Instance->RemapMode());
}

// ---- the flask

void TouchFlaskButton::Begin() {
  TouchHiddenButton::Begin();
  SpawnManager::OnPlayerSpawn.Add(this, &TouchFlaskButton::Watch);
  // A player who spawned before this listener was added would otherwise go unnoticed until the
  // next spawn.
  if (Core::Logic->Zerizazu) Watch(Core::Logic->Zerizazu);
}

void TouchFlaskButton::Watch(Zerizazu* player) {
  // OnPlayerSpawn is also raised for a player who is only moved, and who has this listener already.
  player->Stats.Flask.OnChanged.Remove(this, &TouchHiddenButton::UpdateVisibility);
  player->Stats.Flask.OnChanged.Add(this, &TouchHiddenButton::UpdateVisibility);
  UpdateVisibility();
}

TouchHiddenButton::Buttons TouchFlaskButton::TargetButtons() const {
  return TouchRemapManager::Instance->FindFlaskButton();
}

// Until there is a player the sequence waits frame by frame, and the button keeps the state it
// has.
engine::Sequence TouchFlaskButton::RefreshVisibility() {
  while (!Core::Logic->Zerizazu) co_await engine::NextFrame();
  Visible = Core::Logic->Zerizazu->Stats.Flask.Current() > 0;
}

// ---- the prayer

void TouchPrayerButton::Wake() { BecomeInstance(this, "!"); }

TouchHiddenButton::Buttons TouchPrayerButton::TargetButtons() const {
  return TouchRemapManager::Instance->FindPrayerButton();
}

engine::Sequence TouchPrayerButton::RefreshVisibility() {
  // Reading the slot a frame later also catches a change made after the request in the same frame.
  co_await engine::NextFrame();
  Visible = Core::InventoryManager->GetPrayerInSlot(0) != nullptr;
}

// ---- interacting

void TouchInteractButton::Wake() { BecomeInstance(this, ":"); }

TouchHiddenButton::Buttons TouchInteractButton::TargetButtons() const {
  return TouchRemapManager::Instance->FindInteractButton();
}

// Leaves Visible alone; the wait lets a value that is set just after UpdateVisibility still count.
engine::Sequence TouchInteractButton::RefreshVisibility() { co_await engine::NextFrame(); }

// ---- shooting

void TouchRangeAttackButton::Wake() {
  BecomeInstance(this, "!");
  // TouchRemapManager sets its Instance in its own Wake, which must have run before this one.
  TouchRemapManager::Instance->OnStartRemap.Add(this, &TouchRangeAttackButton::UpdateVisbility);
  TouchRemapManager::Instance->OnFinishRemap.Add(this, &TouchRangeAttackButton::UpdateVisbility);
  LevelManager::OnLevelLoaded.Add(this, [this](Level*, Level*) { UpdateVisbility(); });  // another slot may be loaded
  UpdateVisbility();
}

void TouchRangeAttackButton::UpdateVisbility() {
  Host().SetActive(Core::SkillManager->IsSkillUnlocked(RANGE_ATTACK_SKILL) || TouchRemapManager::Instance->RemapMode());
}
