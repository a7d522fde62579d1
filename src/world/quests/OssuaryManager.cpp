/*
 * Turns collectibles from the inventory into shown places and completed groups. Begin hides all
 * places, then shows those of claimed collectibles without effects. A delivery shows the carried
 * ones in turn, and its callback marks them claimed, counts the groups and launches
 * CheckRewardsEvent. Completeness is read from which places are active, so places must be shown
 * before a group or the whole ossuary is checked.
 */
#include "world/quests/OssuaryManager.h"

#include <algorithm>

#include "core/Core.h"
#include "core/EventManager.h"
#include "core/PoolManager.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"
#include "inventory/InventoryManager.h"
#include "progression/AchievementsManager.h"

DESCRIBE(OssuaryItem, FIELDS(itemId))
DESCRIBE(OssuaryItemGroups, FIELDS(groupId, items))
DESCRIBE(OssuaryManager,
         FIELDS(ossuaryItems, activateIfOssuaryComplete, deactivateIfOssuaryComplete, ossuaryGroups, activationFX,
                CheckRewardsEvent)
             CALLS(ClaimCarriedItems, IsThereAnyCollectibleNotClaimed, WorthOfPendingRewards, IsOssuaryComplete))

void OssuaryItem::ActivateItem() {
  ActivateItemSilently();
  engine::Tween::PunchScale(Host(), glm::vec3(1), 0.3f, 2, 1);
}

static bool AllShown(const std::vector<engine::Ref<OssuaryItem>>& places) {
  // Reads the objects and not the claim marks; an empty list counts as shown.
  return std::ranges::all_of(places, [](const auto& place) { return place->Host().Active(); });
}

// ---- collectibles in the inventory

OssuaryManager::Ids OssuaryManager::OwnedCollectibles(bool claimed) {
  Ids ids;
  for (const auto& item : Core::InventoryManager->GetCollectibleItemOwned())
    if (Core::InventoryManager->GetCollectibleItem(item->id)->ClaimedInOssuary() == claimed) ids.push_back(item->id);
  return ids;
}

void OssuaryManager::ClaimInInventory(const Ids& ids) {
  for (const std::string& id : ids) Core::InventoryManager->GetCollectibleItem(id)->SetClaimedInOssuary(true);
}

void OssuaryManager::UnclaimInInventory(const Ids& ids) {
  for (const std::string& id : ids) Core::InventoryManager->GetCollectibleItem(id)->SetClaimedInOssuary(false);
}

// ---- entering the room

void OssuaryManager::Begin() {
  constexpr int kEffects = 10;
  PreparePoolOnce(activationFX, kEffects);
  // Everything is hidden first, since a place left active in the scene would count towards
  // IsOssuaryComplete without its collectible.
  for (const auto& place : ossuaryItems) place->DeactivateItemSilently();
  ActivateRetrievedCollectiblesSilently();
  anyPendingCollectible = IsThereAnyCollectibleNotClaimed();
}

// Gives null for an id without a place, which callers must check; of places with the same id the
// first is taken.
OssuaryItem* OssuaryManager::GetOssuaryItem(const std::string& id) const {
  const auto found = std::ranges::find_if(ossuaryItems, [&](const auto& place) { return place->itemId == id; });
  return found == ossuaryItems.end() ? nullptr : found->Get();
}

void OssuaryManager::ActivateRetrievedCollectiblesSilently() {
  for (const std::string& id : GetAlreadyRetrievedCollectibles())
    if (OssuaryItem* place = GetOssuaryItem(id)) place->ActivateItemSilently();
  // This runs on entering the room. A delivery does not come through here, so one that completes
  // the ossuary changes the activation lists at the next Begin.
  if (!IsOssuaryComplete()) return;
  CheckActivationLists();
  Core::AchievementsManager->GrantAchievement("AC19");
}

bool OssuaryManager::IsOssuaryComplete() const { return AllShown(ossuaryItems); }

void OssuaryManager::CheckActivationLists() {
  for (const auto& object : activateIfOssuaryComplete) object->SetActive(true);
  for (const auto& object : deactivateIfOssuaryComplete) object->SetActive(false);
}

// ---- a delivery

void OssuaryManager::ClaimCarriedItems() {
  // With nothing to claim no sequence starts, so the reward counts stay as they were and
  // CheckRewardsEvent is not launched.
  if (IsThereAnyCollectibleNotClaimed())
    Start(ClaimSequence(GetNonClaimedCollectibles(), {this, &OssuaryManager::OnActivationsFinished}));
}

// A collectible without a place is claimed unseen.
engine::Sequence OssuaryManager::ClaimSequence(Ids ids, engine::Callback<> callback) {
  constexpr float kSecondsForEach = 0.25f;
  // The sequence holds ids by value because the caller's temporary list is gone while it waits
  // between items.
  for (const std::string& id : ids) {
    if (OssuaryItem* place = GetOssuaryItem(id)) {
      place->ActivateItem();
      ActivationEffect(place->Position());
    }
    // The wait also follows an id without a place, so 4 ids take about 1 second before the
    // callback.
    co_await engine::Seconds(kSecondsForEach);
  }
  callback();
}

void OssuaryManager::ActivationEffect(glm::vec2 pos) {
  if (activationFX) TakeFromPool(activationFX, glm::vec3(pos, 0));
}

void OssuaryManager::OnActivationsFinished() {
  // Claiming waits for the end of the sequence: one cut short marks nothing, and its collectibles
  // can be delivered again.
  ClaimInInventory(GetNonClaimedCollectibles());
  CheckGroupCompletion();
}

// ---- the groups

OssuaryManager::OssuaryGroupStatus::OssuaryGroupStatus(OSSUARY_GROUPS itsGroup)
    : group(itsGroup),
      flag(std::string(engine::NameOf(group)) + "_OSSUARY_FLAG"),
      isCompleted(Core::Events->GetFlag(flag)) {}

// Builds the list anew on each call, because a status reads its flag once, on construction. The
// groups are written out since the enum's values skip 4 and cannot simply be counted through.
std::vector<OssuaryManager::OssuaryGroupStatus> OssuaryManager::AllGroups() {
  using enum OSSUARY_GROUPS;
  std::vector<OssuaryGroupStatus> all;
  for (const OSSUARY_GROUPS group :
       {LEFT_TOP, LEFT_MIDDLE, LEFT_BOTTOM_1, LEFT_BOTTOM_2, MIDDLE_TOP_LEFT, MIDDLE_TOP_RIGHT, MIDDLE_BOTTOM_LEFT,
        MIDDLE_BOTTOM_RIGHT, RIGHT_TOP, RIGHT_MIDDLE, RIGHT_BOTTOM_1, RIGHT_BOTTOM_2})
    all.emplace_back(group);
  return all;
}

void OssuaryManager::CheckGroupCompletion() {
  // With 3 groups flagged and 2 newly full, this ends at 3 claimed and 2 pending; a next delivery
  // that fills none ends at 5 and 0.
  pendingRewards = alreadyClaimedRewards = 0;
  for (const OssuaryGroupStatus& status : AllGroups()) {
    if (status.isCompleted) {
      ++alreadyClaimedRewards;
    } else if (CheckGroup(status.group)) {
      // The flag makes the group count as already claimed from the next delivery on, so it is
      // pending just once.
      Core::Events->SetFlag(status.flag, true);
      ++pendingRewards;
    }
  }
  // Launched last, so that listeners find both counts up to date.
  Core::Events->LaunchEvent(CheckRewardsEvent);
}

bool OssuaryManager::CheckGroup(OSSUARY_GROUPS g) const {
  const auto found = std::ranges::find(ossuaryGroups, g, &OssuaryItemGroups::groupId);
  // An entry with an empty list is complete, whereas a group without an entry is not.
  if (found != ossuaryGroups.end()) return AllShown(found->items);
  engine::Note("Ossuary Group " + std::string(engine::NameOf(g)) + " has no items!");
  return false;
}

// ---- ResetAlreadyRetrievedCollectibles

void OssuaryManager::ResetAlreadyRetrievedCollectibles() {
  for (const OssuaryGroupStatus& status : AllGroups()) Core::Events->SetFlag(status.flag, false);
  // Has to come before the unclaiming: it finds the places through the claimed ids, and afterwards
  // there would be none.
  DeactivateRetrievedCollectiblesSilently();
  UnclaimInInventory(GetAlreadyRetrievedCollectibles());
}

void OssuaryManager::DeactivateRetrievedCollectiblesSilently() {
  OssuaryManager* room = engine::Scene::FindAny<OssuaryManager>();
  // Without a room in the scene the flags and claim marks are still reset; there are just no
  // places to hide.
  if (!room) return;
  for (const std::string& id : GetAlreadyRetrievedCollectibles())
    if (OssuaryItem* place = room->GetOssuaryItem(id)) place->DeactivateItemSilently();
  room->alreadyClaimedRewards = 0;
}
