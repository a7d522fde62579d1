#pragma once
#include "engine/scene/Component.h"

enum class OSSUARY_GROUPS {
  LEFT_TOP,
  LEFT_MIDDLE,
  LEFT_BOTTOM_1,
  LEFT_BOTTOM_2,
  MIDDLE_TOP_LEFT = 5,
  MIDDLE_TOP_RIGHT,
  MIDDLE_BOTTOM_LEFT,
  MIDDLE_BOTTOM_RIGHT,
  RIGHT_TOP,
  RIGHT_MIDDLE,
  RIGHT_BOTTOM_1,
  RIGHT_BOTTOM_2
};

// The place of one collectible in the ossuary. Its object is shown once that has been delivered.
class OssuaryItem : public engine::Component {
  COMPONENT(OssuaryItem, engine::Component)
  std::string itemId;  // authored

  void ActivateItemSilently() { Host().SetActive(true); }
  void DeactivateItemSilently() { Host().SetActive(false); }
  void ActivateItem();
};

struct OssuaryItemGroups {
  RECORD(OssuaryItemGroups)
  OSSUARY_GROUPS groupId = OSSUARY_GROUPS::LEFT_TOP;
  std::vector<engine::Ref<OssuaryItem>> items;
};

// Shows the bones that the player has delivered, takes those that he carries, and counts the groups that they complete.
// The room's script gives the rewards. All that lasts is kept in flags.
class OssuaryManager : public engine::Component {
  COMPONENT(OssuaryManager, engine::Component)
  using Ids = std::vector<std::string>;

  // Authored.
  std::vector<engine::Ref<OssuaryItem>> ossuaryItems;
  std::vector<engine::Ref<engine::Object>> activateIfOssuaryComplete, deactivateIfOssuaryComplete;
  std::vector<OssuaryItemGroups> ossuaryGroups;
  engine::Ref<engine::Object> activationFX;
  std::string CheckRewardsEvent;  // launched after each delivery

  bool anyPendingCollectible = false;  // when the room was entered; unused so far
  int pendingRewards = 0;              // groups that the last delivery completed
  int alreadyClaimedRewards = 0;       // groups that were complete before it

  // For the room's script.
  void ClaimCarriedItems();
  bool IsThereAnyCollectibleNotClaimed() const { return !GetNonClaimedCollectibles().empty(); }
  float WorthOfPendingRewards(float each) const { return float(pendingRewards) * each; }
  bool IsOssuaryComplete() const;

  static Ids GetNonClaimedCollectibles() { return OwnedCollectibles(false); }
  static Ids GetAlreadyRetrievedCollectibles() { return OwnedCollectibles(true); }
  static int CountAlreadyRetrievedCollectibles() { return int(GetAlreadyRetrievedCollectibles().size()); }
  static void ResetAlreadyRetrievedCollectibles();  // undoes all deliveries

 protected:
  void Begin() override;

 private:
  struct OssuaryGroupStatus {
    explicit OssuaryGroupStatus(OSSUARY_GROUPS itsGroup);
    OSSUARY_GROUPS group;
    std::string flag;
    bool isCompleted;
  };
  static std::vector<OssuaryGroupStatus> AllGroups();
  static Ids OwnedCollectibles(bool claimed);
  static void ClaimInInventory(const Ids& ids);
  static void UnclaimInInventory(const Ids& ids);
  static void DeactivateRetrievedCollectiblesSilently();

  OssuaryItem* GetOssuaryItem(const std::string& id) const;
  void ActivateRetrievedCollectiblesSilently();
  void CheckActivationLists();
  engine::Sequence ClaimSequence(Ids ids, engine::Callback<> callback);
  void ActivationEffect(glm::vec2 pos);
  void OnActivationsFinished();
  void CheckGroupCompletion();
  bool CheckGroup(OSSUARY_GROUPS g) const;
};
