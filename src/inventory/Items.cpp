/*
 * Turns a change in an item's life (owned, removed, reset, equipped, used) into a message to the
 * effects on the same object, after updating the item's own state where there is any. The first
 * acquisition that counts for completion is also written to an event flag and added to an
 * achievement. That flag outlives the item's removal, so IsOwned and the flag can differ. Prayers
 * and collectibles add their deciphering progress and their ossuary claim.
 */
#include "inventory/Items.h"

#include <algorithm>
#include <cmath>

#include "analytics/MetricManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "inventory/ObjectEffect.h"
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
  // The first part is the name of the enum value, not of the class: a RosaryBead with the id RB01
  // gives Bead__RB01, while GetBaseTranslationID gives RosaryBead/RB01.
  return std::string(engine::NameOf(GetItemType())) + "__" + id;
}

// ---- owned

void BaseInventoryObject::Add() {
  IsOwned = true;
  Tell(&ItemListener::OnAddInventoryObject);
  const std::string flag = id + "_OWNED";
  // Remove leaves this flag set, so losing an item and finding it again doesn't raise the
  // achievement twice.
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
  // Each item adds an equal share: 100 / 44 is about 2.27 for a collectible, 100 / 7 about 14.29
  // for a relic.
  Core::AchievementsManager->Achievements.at(collection->achievement)
      .AddProgressSafeTo99(100.f / float(collection->complete));
  if (collection->type == ItemType::Collectible) Core::AchievementsManager->CheckFlagsToGrantAC19();
}

// Rounding first lets %g print a whole number: 249.6 becomes 250.
std::string TearsObject::Amount(float tears) const { return Formatted("%g ", std::round(tears)) + caption; }

void BaseInventoryObject::Remove() {
  IsOwned = false;
  Tell(&ItemListener::OnRemoveInventoryObject);
}

void BaseInventoryObject::Reset() {
  IsOwned = false;
  Tell(&ItemListener::OnResetInventoryObject);
}

void BaseInventoryObject::RemoveAllObjectEffets() {
  // An effect that is still waiting for its first application isn't applied and is passed over.
  for (ObjectEffect* effect : Host().GetAll<ObjectEffect>())
    if (effect->IsApplied()) effect->RemoveEffect(true);
}

bool BaseInventoryObject::WillBlockSwords() const {
  return std::ranges::any_of(Host().GetAll<ObjectEffect>(),
                             [](const ObjectEffect* effect) { return effect->Enabled() && effect->BlocksSwords(); });
}

// ---- equipped and used

void EquipableInventoryObject::Equip() {
  IsEquiped = true;
  Tell(&ItemListener::OnEquipInventoryObject);
}

void EquipableInventoryObject::UnEquip() {
  IsEquiped = false;
  Tell(&ItemListener::OnUnEquipInventoryObject);
}

void EquipableInventoryObject::Use() {
  const glm::vec3 place = Core::Logic->Zerizazu->Position();
  Core::Metrics->CustomEvent("ITEM_USED", Host().name);
  Core::Metrics->HeatmapEvent("HM_ITEM_USED", Host().name, place.x, place.y);
  Tell(&ItemListener::OnUseInventoryObject);
}

// The authored EffectTime is the lower bound: 5 with timed effects of 8 and 3 gives 8.
void Prayer::Wake() {
  for (const ObjectEffect* effect : Host().GetAll<ObjectEffect>())
    if (effect->effectType == ObjectEffect::EffectType::OnUse && effect->LimitTime)
      EffectTime = std::max(EffectTime, effect->EffectTime);
  Log::Debug("Inventory", "Prayer " + id + Formatted("  Time:%g", EffectTime));
}

void Prayer::AddDecipher(int number) {
  Core::Metrics->CustomEvent("DECIPHER_FERVOUR", "", float(number));
  // Only the upper end is capped: 2 plus 5 with a decipherMax of 3 gives 3, though the metric
  // reports 5.
  CurrentDecipher = std::min(decipherMax, CurrentDecipher + number);
}

// The claim lives in the event flags, not in the item, so the setter can be const.
bool CollectibleItem::ClaimedInOssuary() const { return Core::Events->GetFlag("CLAIMED_" + id); }
void CollectibleItem::SetClaimedInOssuary(bool claimed) const { Core::Events->SetFlag("CLAIMED_" + id, claimed); }
