#include "inventory/Items.h"

#include <algorithm>

#include "analytics/MetricManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"

DESCRIBE(BaseInventoryObject, FIELDS(id, picture, carryonstart, preserveInNewGamePlus))
DESCRIBE(EquipableInventoryObject, FIELDS(UsePercentageCompletition))
DESCRIBE(Relic)
DESCRIBE(RosaryBead)
DESCRIBE(Sword)
DESCRIBE(Prayer, FIELDS(decipherMax, fervourNeeded, prayerType, EffectTime))
DESCRIBE(QuestItem)
DESCRIBE(CollectibleItem, FIELDS(UsePercentageCompletition))
DESCRIBE(TearsObject, FIELDS(TearsForDuplicatedObject))
DESCRIBE(BaseElement, FIELDS(id, caption, description, lore, picture, carryonstart))

std::string BaseInventoryObject::GetInternalId() const {
  return std::string(engine::NameOf(GetItemType())) + "__" + id;
}

// ---- owned

void BaseInventoryObject::Add() {
  static const engine::OperationName kMessage("OnAddInventoryObject");
  IsOwned = true;
  Tell(kMessage);
  const std::string flag = id + "_OWNED";
  if (!AddPercentageCompletition() || Core::Events->GetFlag(flag)) return;
  Core::Events->SetFlag(flag, true, preserveInNewGamePlus);
  CountForAchievement();
}

void BaseInventoryObject::CountForAchievement() const {
  struct Collection {
    ItemType type;
    const char* achievement;
    int complete;
  };
  static constexpr Collection kCollections[] = {{ItemType::Relic, "AC17", TOTAL_NUMBER_OF_RELIC_FOR_AC17},
                                                {ItemType::Prayer, "AC16", TOTAL_NUMBER_OF_PRAYERS_FOR_AC16},
                                                {ItemType::Bead, "AC18", TOTAL_NUMBER_OF_BEADS_FOR_AC18},
                                                {ItemType::Sword, "AC20", TOTAL_NUMBER_OF_SWORD_FOR_AC20},
                                                {ItemType::Collectible, "AC19", TOTAL_NUMBER_OF_COLLECTIBLE_FOR_AC19}};
  const auto collection = std::ranges::find(kCollections, GetItemType(), &Collection::type);
  if (collection == std::end(kCollections)) return;
  Core::AchievementsManager->Achievements.at(collection->achievement)
      .AddProgressSafeTo99(100.f / float(collection->complete));
  if (collection->type == ItemType::Collectible) Core::AchievementsManager->CheckFlagsToGrantAC19();
}

void BaseInventoryObject::Remove() {
  static const engine::OperationName kMessage("OnRemoveInventoryObject");
  IsOwned = false;
  Tell(kMessage);
}

void BaseInventoryObject::Reset() {
  static const engine::OperationName kMessage("OnResetInventoryObject");
  IsOwned = false;
  Tell(kMessage);
}

void BaseInventoryObject::ZerizazuDead() {
  static const engine::OperationName kMessage("OnZerizazuDead");
  Tell(kMessage);
}

// ---- equipped and used

void EquipableInventoryObject::Equip() {
  static const engine::OperationName kMessage("OnEquipInventoryObject");
  IsEquiped = true;
  Tell(kMessage);
}

void EquipableInventoryObject::UnEquip() {
  static const engine::OperationName kMessage("OnUnEquipInventoryObject");
  IsEquiped = false;
  Tell(kMessage);
}

void EquipableInventoryObject::Use() {
  static const engine::OperationName kMessage("OnUseInventoryObject");
  const glm::vec3 place = Core::Logic->Zerizazu->Position();
  Core::Metrics->CustomEvent("ITEM_USED", Host().name);
  Core::Metrics->HeatmapEvent("HM_ITEM_USED", Host().name, place.x, place.y);
  Tell(kMessage);
}

void Prayer::AddDecipher(int number) {
  Core::Metrics->CustomEvent("DECIPHER_FERVOUR", "", float(number));
  CurrentDecipher = std::min(decipherMax, CurrentDecipher + number);
}

bool CollectibleItem::ClaimedInOssuary() const { return Core::Events->GetFlag("CLAIMED_" + id); }
void CollectibleItem::SetClaimedInOssuary(bool claimed) const { Core::Events->SetFlag("CLAIMED_" + id, claimed); }
