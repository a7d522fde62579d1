/*
 * Takes the player out of the story into the arcade game and back again. Enter fades out, saves
 * the story, notes its slot, mode and stats in members, then switches to the arcade slot and
 * strips the player. Leave notes the winnings, loads the story and respawns him; the level load
 * that follows starts WaitBeforeRewards, which puts the noted stats back and then pays out. Both
 * ways check the state again after their fade, because the player can leave the game while it
 * runs.
 */
#include "progression/DemakeManager.h"

#include <algorithm>

#include "camera/CameraManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/picture/RigShaker.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/ColorPaletteManager.h"
#include "progression/PenitenceManager.h"
#include "ui/UIController.h"
#include "ui/overlays/FadeWidget.h"

void DemakeManager::Initialize() {
  // The inventory stays shut for as long as the mode lasts. Hanging this on the mode's events
  // covers each way out of it, the pause menu included.
  Core::GameModeManager->OnEnterDemakeMode.Add(this, [] { UIController::instance->CanOpenInventory = false; });
  Core::GameModeManager->OnExitDemakeMode.Add(this, [] { UIController::instance->CanOpenInventory = true; });
}

bool DemakeManager::IsRunning() { return Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::DEMAKE); }

static engine::Sequence Whiten(engine::Colour from) {
  constexpr float kSeconds = 2;
  return FadeWidget::instance->FadeCoroutine(from, engine::Colour::White(), kSeconds, true, {});
}

static bool IsInAGame() {
  return Core::Logic->Zerizazu && !Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::MENU);
}

// ---- the way in

void DemakeManager::StartDemakeRun() {
  if (!_fading && !IsRunning() && IsInAGame()) Core::Instance()->Start(Enter());
}

engine::Sequence DemakeManager::Enter() {
  // Set during the fade, so that StartDemakeRun and EndDemakeRun refuse to start a second sequence
  // beside this one.
  _fading = true;
  co_await Whiten(engine::Colour::Clear());
  _fading = false;
  UIController::instance->HideIntroDemakeWidget();
  if (!IsInAGame()) co_return;  // he left through the pause menu meanwhile
  // Has to come before the slot and the mode change: it saves the story and reads both of them as
  // they are now.
  RememberStory();
  Log::Debug("[DemakeManager] actual slot before change to DEMAKE_SLOT " + std::to_string(prevSlot));
  // Switched before the next save, which would otherwise go to the story's slot.
  PersistentManager::SetAutomaticSlot(DEMAKE_SLOT);
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::DEMAKE);
  Core::Persistence->cloudSaveEnabled = true;
  Core::Persistence->SaveGame(false);
  StripPlayer();
  CameraManager::Instance->RigShake->SetShakesEnabled(false);  // OptionPages::RestoreCameraShake undoes it
  Core::SpawnManager->PrepareForSpawnFromEditor();
  Core::LevelManager->ChangeLevel(FIRST_DEMAKE_SCENE, false, false, false, engine::Colour::White());
}

void DemakeManager::RememberStory() {
  Core::Persistence->SaveGame(false);  // the way back loads it
  const EntityStats& stats = Core::Logic->Zerizazu->Stats;
  prevSlot = PersistentManager::GetAutomaticSlot();
  prevMode = Core::GameModeManager->GetCurrentGameMode();
  prevPurge = stats.Purge.Current();
  prevLife = stats.Life.Current();
  prevFervour = stats.Fervour.Current();
  // Marks the place to which SpawnFromCustom brings the player back in Leave.
  Core::SpawnManager->SetCurrentToCustomSpawnData(false);
}

void DemakeManager::StripPlayer() {
  EntityStats& stats = Core::Logic->Zerizazu->Stats;
  // The bonus goes first so that the refill works with the reduced maximum. Purge and Fervour are
  // set after the refill, so they end at 0 whatever it filled.
  stats.Life.SetPermanentBonus(0);
  stats.Refill();
  stats.Purge.SetCurrent(0);
  stats.Fervour.SetCurrent(0);
  stats.Strength.ResetBonus();
  stats.Strength.ResetUpgrades();
  Core::PenitenceManager->DeactivateCurrentPenitence();
  Core::PenitenceManager->UseStocksOfHealth = true;
  Core::InventoryManager->RemoveEquipableObjects();
}

// ---- the way back

void DemakeManager::EndDemakeRun(bool completed, int numSpecialItems) {
  if (!_fading && IsRunning()) Core::Instance()->Start(Leave(completed, numSpecialItems));
}

engine::Sequence DemakeManager::Leave(bool completed, int numSpecialItems) {
  _fading = true;
  co_await Whiten(completed ? engine::Colour::Clear() : engine::Colour::Black());
  _fading = false;
  if (!IsRunning()) co_return;  // he left through the pause menu meanwhile
  // The purge and the flag belong to the arcade game and must be read before RestoreStory loads
  // the story over them.
  purgeToGrant = Core::Logic->Zerizazu->Stats.Purge.Current();
  grantSkin1 = false;
  grantSkin2 = Core::Events->GetFlag(SKIN2_FLAG);
  if (!RestoreStory()) {
    PersistentManager::ResetAutomaticSlot();
    Core::Logic->LoadMenuScene(false);
    co_return;
  }
  // Added before the spawn below, whose level load is the one to catch.
  LevelManager::OnLevelLoaded.Add(this, &DemakeManager::OnArcadeLevelLoad);
  if (completed) AddReward(numSpecialItems);
  Core::SpawnManager->SpawnFromCustom(true, engine::Colour::White());
}

// The slot is set first, so that the closing save lands in the story's slot. If loading fails,
// nothing is saved and the mode stays as it was; Leave then goes to the menu.
bool DemakeManager::RestoreStory() {
  PersistentManager::SetAutomaticSlot(prevSlot);
  if (!Core::Persistence->LoadGameWithOutRespawn(prevSlot)) return false;
  Core::GameModeManager->ChangeMode(prevMode);
  Core::Persistence->cloudSaveEnabled = true;
  Core::Persistence->SaveGame(false);
  return true;
}

// The item count is clamped to 0..5, the indices of the reward table. With 250 purge from the run,
// 3 items give 250 + 1000 = 1250. All 5 give the skin and no purge while the skin is locked, and
// 250 + 3000 = 3250 once it is owned.
void DemakeManager::AddReward(int numSpecialItems) {
  constexpr int kAll = int(purgeRewardsByIndex.size()) - 1;
  const int found = std::clamp(numSpecialItems, 0, kAll);
  grantSkin1 = found == kAll && !Core::ColorPaletteManager->IsColorPaletteUnlocked(ColorPaletteManager::DEMAKE1_SKIN);
  purgeToGrant = grantSkin1 ? 0 : purgeToGrant + float(purgeRewardsByIndex[size_t(found)]);
}

void DemakeManager::OnArcadeLevelLoad(Level*, Level*) {
  // Removed at once, so that later level loads pay nothing.
  LevelManager::OnLevelLoaded.Remove(this, &DemakeManager::OnArcadeLevelLoad);
  Core::Instance()->Start(WaitBeforeRewards());
}

static engine::Sequence WaitForUnlockPopUp() {
  constexpr float kSecondsToOpen = 0.05f;
  // Gives the pop-up time to open; without it the loop could find none active and end immediately.
  co_await engine::RealSeconds(kSecondsToOpen);
  while (UIController::instance->IsUnlockActive()) co_await engine::NextFrame();
}

engine::Sequence DemakeManager::WaitBeforeRewards() {
  constexpr float kPopUpSeconds = 3;
  if (Zerizazu* player = Core::Logic->Zerizazu) {
    // SetCurrent replaces the amount, so the noted stats must be back before the winnings are
    // added below.
    player->Stats.Purge.SetCurrent(std::exchange(prevPurge, 0));
    player->Stats.Life.SetCurrent(std::exchange(prevLife, 0));
    player->Stats.Fervour.SetCurrent(std::exchange(prevFervour, 0));
  }
  co_await engine::RealSeconds(1);
  if (std::exchange(grantSkin1, false)) {
    Core::ColorPaletteManager->UnlockDemake1ColorPalette();
    co_await WaitForUnlockPopUp();
  }
  if (std::exchange(grantSkin2, false)) {
    Core::ColorPaletteManager->UnlockDemake2ColorPalette();
    co_await WaitForUnlockPopUp();
  }
  // The pop-ups may have stayed open for long, so the game is checked again before paying. The
  // amount is cleared either way.
  const float pay = std::exchange(purgeToGrant, 0);
  if (pay <= 0 || !IsInAGame()) co_return;
  // The player is fetched anew, since the one from before the waits may be gone.
  VariableAttribute& tears = Core::Logic->Zerizazu->Stats.Purge;
  tears.SetCurrent(tears.Current() + pay);
  const BaseInventoryObject& winnings = *Core::InventoryManager->GetBaseObjectOrTears("QI78", ItemType::Quest);
  UIController::instance->ShowObjectPopUp(UIController::PopupItemAction::GetObejct, winnings.caption, winnings.picture,
                                          ItemType::Quest, kPopUpSeconds, true);
}
