/*
 * Runs the use of an altar. The first use lights it after a delay. Later uses kneel, wait for the
 * clip, offer a menu if the player has something to do there, and stand up. Both ways pass through
 * ShallowActivationLogic, which sets the checkpoint, refills the player and saves, and both bring
 * back enemies and broken things. The level that alms have raised decides the altar's look, the
 * refill of fervour and the choice of travel.
 */
#include "world/interactables/PrieDieu.h"

#include "analytics/MetricManager.h"
#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "enemies/spawning/EnemySpawner.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/AlmsManager.h"
#include "ui/UIController.h"
#include "world/breakables/BreakableManager.h"

DESCRIBE(PrieDieu::PrieDieuPersistenceData,
         FIELDS(lighted) SAVED_AS("Tools.Level.Interactables.PrieDieu+PrieDieuPersistenceData"))
DESCRIBE(PrieDieu, FIELDS(spawnOrientation, initialDelay, OnFirstUse, OnReuse, activationId, activationDelay,
                          interactableAnimatorLevel1, interactableAnimatorLevel2, interactableAnimatorLevel3,
                          gotoAttrackWhenActivate, savedSign) CALLS(ShallowUse))

void PrieDieu::SetLigthed(bool value) {
  if (interactableAnimator) interactableAnimator->Set("ACTIVE", value);
  ligthed = value;
}

void PrieDieu::OnPlayerReady() {
  ShowLook({interactableAnimatorLevel1, interactableAnimatorLevel2, interactableAnimatorLevel3},
           Core::Alms->GetPrieDieuLevel());
}

// ---- the use

static void BringBackBrokenThings() {
  Core::Logic->UsePrieDieu();
  Core::Logic->BreakableManager->Reset();
}

engine::Sequence PrieDieu::OnUse() {
  co_await StepBeside(kBeside);
  // The figure will replace the player on the screen, so it is placed after his step, where he has
  // come to stand.
  if (interactorAnimator) interactorAnimator->Host().SetPosition(Player()->Position());
  if (ligthed)
    co_await ReActivationLogic();
  else
    co_await ActivationLogic();
  BringBackBrokenThings();
}

engine::Sequence PrieDieu::ActivationLogic() {
  Core::Metrics->CustomEvent("PRIEDIEU_ACTIVATED", Host().name);
  Core::Audio->PlaySfxOnCatalog(activationId, activationDelay);
  LetFigureTakeOver();
  if (interactorAnimator) interactorAnimator->SetTrigger("ACTIVATION");
  // Nothing below has happened if the sequence ends during this wait: the altar is still unlit and
  // the checkpoint unchanged.
  co_await engine::Seconds(initialDelay);
  // Must come before the save in ShallowActivationLogic, because the altar's saved state is read
  // from this field.
  ligthed = true;
  // Two events: a general one that carries the altar's name, and the one authored for this altar.
  Core::Events->LaunchEvent(GenericFirstUse, Host().name);
  Core::Events->LaunchEvent(OnFirstUse);
  ShallowActivationLogic();
  if (gotoAttrackWhenActivate) Core::Logic->LoadAttrackScene();
  Core::Logic->EnemySpawner->RespawnDeadEnemies();
}

engine::Sequence PrieDieu::ReActivationLogic() {
  // The checkpoint and the save come first, so what the player changes in the menu is later than
  // this save.
  ShallowActivationLogic();
  KneelDown();
  Core::Events->LaunchEvent(OnReuse);
  // Enemies return once the figure is on its knees, not while it is still going down.
  co_await WaitUntilKneeling();
  Core::Logic->EnemySpawner->RespawnDeadEnemies();
  // Without sword hearts, level 2 offers nothing and he stands up at once, while level 3 opens the
  // menu with travel alone.
  const bool canUseInventory = HaveAnySwordHearts(),
             canUseTeleport = Core::Alms->GetPrieDieuLevel() >= kLevelWithTravel;
  if (canUseInventory || canUseTeleport) co_await KneelMenu(canUseInventory, canUseTeleport);
  StandUp();
}

bool PrieDieu::HaveAnySwordHearts() { return !Core::InventoryManager->GetSwordsOwned().empty(); }

static void NoteKneeling(const std::string& step) { engine::Note("<color=magenta>" + step + "</color>"); }

engine::Sequence PrieDieu::KneelMenu(bool canUseInventory, bool canUseTeleport) {
  using enum KneelPopUpWidget::Modes;
  UIController& interface = *UIController::instance;
  // At least one of the two is true here, as the caller has checked. Without the inventory it must
  // therefore be travel.
  interface.ShowKneelMenu(!canUseInventory ? PrieDieu_teleport : canUseTeleport ? PrieDieu_all : PrieDieu_sword);
  NoteKneeling("KNEEL MENU");
  for (bool active = true; active && !Player()->Status.Dead;) {
    // The menu counts as finished unless the last branch finds that nothing was pressed. One
    // choice thus ends it, and so does the player's death. If several buttons are pressed in one
    // frame, the inventory goes first, then leaving, then travel.
    active = false;
    if (canUseInventory && interface.IsInventoryMenuPressed()) {
      co_await ChangeSwordHearts();
    } else if (interface.IsStopKneelPressed()) {
      NoteKneeling("CLOSING KNEEL MENU DIRECTLY");
    } else if (canUseTeleport && interface.IsTeleportMenuPressed()) {
      interface.HideKneelMenu();
      BringBackBrokenThings();  // a journey ends the use here
      co_await interface.ShowMapTeleport();
    } else {
      active = true;
    }
    co_await engine::NextFrame();
  }
  interface.HideKneelMenu();
}

// Ends when the inventory is closed again.
engine::Sequence PrieDieu::ChangeSwordHearts() {
  constexpr float kSecondsToOpen = 0.5f;
  UIController& interface = *UIController::instance;
  NoteKneeling("OPEN INVENTORY");
  interface.SelectTab(NewInventoryWidget::TabType::Sword);
  interface.ToggleInventoryMenu();
  // Made invisible, not closed: KneelMenu hides it properly after this sequence has ended.
  interface.MakeKneelMenuInvisible();
  co_await engine::RealSeconds(kSecondsToOpen);  // the inventory has paused the game
  // The same button closes the inventory again, but the loop trusts the widget's own state. It
  // also ends if the inventory is closed in another way, and after the toggle it goes on until the
  // closing is done.
  while (!interface.IsInventoryClosed()) {
    co_await engine::NextFrame();
    if (!interface.IsInventoryMenuPressed()) continue;
    NoteKneeling("CLOSING INVENTORY");
    interface.ToggleInventoryMenu();
  }
  NoteKneeling("INVENTORY IS CLOSED, CLOSING KNEEL MENU");
}

void PrieDieu::ShallowActivationLogic() {
  Core::SpawnManager->SetActivePrieDieu(this);
  EntityStats& stats = Player()->Stats;
  stats.Refill();
  // From level 2 on, fervour is filled to its current maximum as well.
  if (Core::Alms->GetPrieDieuLevel() >= kLevelWithFervour) stats.Fervour.SetToCurrentMax();
  Core::Persistence->SaveGameForMobile();
  // LastSaveFailed must be read after the save above, so the sign doesn't promise a save that
  // failed.
  if (savedSign && !Core::Persistence->LastSaveFailed) savedSign->SetTrigger("SHOW");
}

void PrieDieu::ShallowUse() {
  static const engine::OperationName kBefore("OnUsePre"), kAfter("OnUsePost");
  // The object gets the messages of a use, but there is no kneeling, no first-use or reuse event
  // and no call to respawn enemies. `ligthed` isn't set here either.
  Host().Send(kBefore);
  ShallowActivationLogic();
  Host().Send(kAfter);
}

// ---- saving

std::unique_ptr<PersistentData> PrieDieu::GetCurrentPersistentState(const std::string&, bool) {
  auto data = CreatePersistentData<PrieDieuPersistenceData>();
  data->lighted = ligthed;
  return data;
}

void PrieDieu::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // Goes through SetLigthed so that the animator shows the loaded state too. Data of another type
  // throws std::bad_cast.
  SetLigthed(dynamic_cast<const PrieDieuPersistenceData&>(data).lighted);
}
