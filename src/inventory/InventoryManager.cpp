#include "inventory/InventoryManager.h"

#include <algorithm>

#include "analytics/MetricManager.h"
#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/content/Copy.h"
#include "engine/content/Templates.h"
#include "engine/texts/Texts.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"

using SaveData = InventoryManager::InventoryPersistenceData;

DESCRIBE(InventoryManager::InventoryPersistenceData,
         FIELDS(ownRellics, wearRellics, ownBeads, wearBeads, ownQuestItems, ownCollectibleItems, ownPrayers,
                wearPrayers, prayerDecipher, ownSwords, wearSwords, keys)
             SAVED_AS("Framework.Managers.InventoryManager+InventoryPersistenceData"))

namespace {
struct Kind {
  ItemType type;
  const engine::ClassInfo& (*itemClass)();
  int slots;
  const char* plural;
  SaveData::Ids SaveData::*own;
  SaveData::Ids SaveData::*wear;
};
template <class T>
const engine::ClassInfo& ClassOf() {
  return T::StaticClass();
}
const Kind kKinds[] = {
    {ItemType::Relic, ClassOf<Relic>, InventoryManager::NUM_RELLICS_SLOTS, "relics", &SaveData::ownRellics,
     &SaveData::wearRellics},
    {ItemType::Bead, ClassOf<RosaryBead>, InventoryManager::MAX_BEADS_SLOTS, "beads", &SaveData::ownBeads,
     &SaveData::wearBeads},
    {ItemType::Quest, ClassOf<QuestItem>, 0, "quest items", &SaveData::ownQuestItems, nullptr},
    {ItemType::Collectible, ClassOf<CollectibleItem>, 0, "collectibles", &SaveData::ownCollectibleItems, nullptr},
    {ItemType::Sword, ClassOf<Sword>, InventoryManager::NUM_SWORDS_SLOTS, "swords", &SaveData::ownSwords,
     &SaveData::wearSwords},
    {ItemType::Prayer, ClassOf<Prayer>, InventoryManager::MAX_PRAYERS_SLOTS, "prayers", &SaveData::ownPrayers,
     &SaveData::wearPrayers}};
}  // namespace

void InventoryManager::Start() {
  engine::Texts::OnLanguageChanged.Add(this, &InventoryManager::OnLocalizationChange);
  InitializeObjects();
}

void InventoryManager::AllInitialized() { Core::Persistence->AddPersistentManager(*this); }

// ---- what there is

void InventoryManager::InitializeObjects() {
  if (!mainObject) {
    mainObject = &engine::Object::Create("Inventory Objects");
    mainObject->Keep();
  }
  ownBossKeys.fill(false);
  size_t total = 0;
  for (const Kind& kind : kKinds) {
    Of(kind.type) = {};
    Of(kind.type).wear.resize(size_t(kind.slots));
    LoadBaseInventoryObjects(kind.type);
    total += Of(kind.type).all.size();
  }
  Log::Debug("Inventory", std::to_string(total) + " items loaded succesfully.");
  for (const Kind& kind : kKinds)
    Log::Debug("Inventory", std::to_string(Of(kind.type).all.size()) + " " + kind.plural + ".");

  const engine::Object* tears = engine::Assets::Template("Inventory/TearObject");
  TearsGenericObject = tears ? tears->Get<TearsObject>() : nullptr;
  currentLanguage.clear();
  OnLocalizationChange();
}

void InventoryManager::LoadBaseInventoryObjects(ItemType type) {
  const engine::ClassInfo& itemClass = std::ranges::find(kKinds, type, &Kind::type)->itemClass();
  engine::Object* folder = mainObject->Child(itemClass.name);
  if (!folder) folder = &engine::Object::Create(itemClass.name, mainObject);
  while (!folder->Children().empty()) folder->Children().back()->Destroy();

  for (const std::string& path : engine::Templates::In("Inventory/" + itemClass.name)) {
    engine::Object& made = engine::Copy(*engine::Assets::Template(path), folder);
    auto* item = static_cast<BaseInventoryObject*>(made.Get(itemClass));
    if (!item) {
      Log::Error("Inventory", "Error on prefab " + made.name + " hasn't " + itemClass.name + " component, skip");
      made.Destroy();
      continue;
    }
    made.name = item->id;
    Of(type).all[item->id] = item;
    if (item->carryonstart) AddBaseObject(item);
  }
}

void InventoryManager::OnLocalizationChange() {
  const std::string& language = engine::Texts::Current().code;
  if (language == currentLanguage) return;
  if (!currentLanguage.empty()) Log::Debug("Inventory", "Language change, localize items to: " + language);
  currentLanguage = language;
  for (const Family& family : families)
    for (const auto& [id, item] : family.all) TranslateObject(*item);
  if (TearsGenericObject) TranslateObject(*TearsGenericObject);
}

void InventoryManager::TranslateObject(BaseInventoryObject& item) {
  constexpr std::pair<std::string_view, std::string BaseInventoryObject::*> kTexts[] = {
      {"_CAPTION", &BaseInventoryObject::caption},
      {"_DESCRIPTION", &BaseInventoryObject::description},
      {"_LORE", &BaseInventoryObject::lore}};
  for (const auto& [ending, text] : kTexts) {
    const std::string term = item.GetBaseTranslationID() + std::string(ending);
    if (const std::string* found = engine::Texts::Find(term))
      item.*text = *found;
    else
      Log::Error("", "Term " + term + " not found in Inventory Localization");
  }
}

BaseInventoryObject* InventoryManager::GetBaseObject(std::string_view id, ItemType itemType) const {
  const auto& all = Of(itemType).all;
  const auto found = all.find(UpperCase(id));
  return found == all.end() ? nullptr : found->second.Get();
}

// ---- what is owned

bool InventoryManager::IsOwned(const BaseInventoryObject* item) const {
  return item && std::ranges::count(Of(item->GetItemType()).own, item, &engine::Ref<BaseInventoryObject>::Get);
}

bool InventoryManager::AddBaseObject(BaseInventoryObject* item) {
  if (!item || IsOwned(item) || dynamic_cast<TearsObject*>(item)) return false;
  Core::Metrics->CustomEvent("ITEM_ADQUIRED", item->Host().name);
  Of(item->GetItemType()).own.push_back(item);
  item->Add();
  lastAddedObjectType = item->GetItemType();
  AnyLastUsedObjectUntilLastCalled = true;
  LastAddedObject = item;
  if (item->AddPercentageCompletition()) Core::AchievementsManager->CheckProgressToAC46();
  return true;
}

bool InventoryManager::RemoveBaseObject(BaseInventoryObject* item) {
  if (!IsOwned(item)) return false;
  TakeOff(item->GetItemType(), item);
  std::erase_if(Of(item->GetItemType()).own, [&](const auto& owned) { return owned == item; });
  item->Remove();
  return true;
}

ItemType InventoryManager::LastAddedObjectType() {
  AnyLastUsedObjectUntilLastCalled = false;
  return lastAddedObjectType;
}

BaseInventoryObject* InventoryManager::AddBaseObjectOrTears(BaseInventoryObject* item) {
  if (!item || AddBaseObject(item)) return item;
  const std::string internalId = item->GetInternalId();
  if (std::ranges::find(ObjectsConvertedToTears, internalId) == ObjectsConvertedToTears.end())
    ObjectsConvertedToTears.push_back(internalId);
  VariableAttribute& purge = Core::Logic->Zerizazu->Stats.Purge;
  purge.SetCurrent(purge.Current() + TearsGenericObject->TearsForDuplicatedObject);
  return TearsGenericObject;
}

BaseInventoryObject* InventoryManager::GetBaseObjectOrTears(std::string_view id, ItemType itemType) const {
  BaseInventoryObject* item = GetBaseObject(id, itemType);
  if (!item || !std::ranges::count(ObjectsConvertedToTears, item->GetInternalId())) return item;
  return TearsGenericObject;
}

void InventoryManager::SetBossKey(int slot, bool owned) {
  if (slot >= 0 && slot < NUM_BOSS_KEYS) ownBossKeys[size_t(slot)] = owned;
}

// ---- what is worn

static EquipableInventoryObject& Worn(BaseInventoryObject& item) {
  return static_cast<EquipableInventoryObject&>(item);
}

BaseInventoryObject* InventoryManager::InSlot(ItemType type, int slot) const {
  const Items& wear = Of(type).wear;
  return slot >= 0 && slot < int(wear.size()) ? wear[size_t(slot)].Get() : nullptr;
}

int InventoryManager::GetBaseObjectEquippedSlot(const BaseInventoryObject* item) const {
  if (!item) return -1;
  const Items& wear = Of(item->GetItemType()).wear;
  const auto found = std::ranges::find(wear, item, &engine::Ref<BaseInventoryObject>::Get);
  return found == wear.end() ? -1 : int(found - wear.begin());
}

bool InventoryManager::IsAnyWorn(ItemType type) const {
  return std::ranges::any_of(Of(type).wear, [](const auto& item) { return item && Worn(*item).IsEquiped; });
}

bool InventoryManager::IsBaseObjectEquipped(const BaseInventoryObject* item) const {
  const bool needsWearing = item && item->IsEquipable() && item->GetItemType() != ItemType::Sword;
  return needsWearing ? IsWorn(item) : IsOwned(item);
}

bool InventoryManager::EquipBaseObject(BaseInventoryObject* item, int slot) {
  return item && Wear(item->GetItemType(), slot, item);
}

bool InventoryManager::Wear(ItemType type, int slot, BaseInventoryObject* item) {
  Items& wear = Of(type).wear;
  if (slot < 0 || slot >= int(wear.size())) return false;
  if (const BaseInventoryObject* before = wear[size_t(slot)]) TakeOff(type, before);
  if (!item) return true;
  Core::Metrics->CustomEvent("ITEM_EQUIPED", item->Host().name);
  wear[size_t(slot)] = item;
  Worn(*item).Equip();
  OnItemEquiped(item->id);
  return true;
}

void InventoryManager::TakeOff(ItemType type, const BaseInventoryObject* item) {
  for (engine::Ref<BaseInventoryObject>& worn : Of(type).wear) {
    if (!worn || (item && worn != item)) continue;
    Worn(*worn).UnEquip();
    worn = nullptr;
  }
}

void InventoryManager::RemoveEquipableObjects() {
  for (const ItemType type : {ItemType::Bead, ItemType::Prayer, ItemType::Relic, ItemType::Sword}) TakeOff(type);
}

int InventoryManager::GetRosaryBeadSlots() const {
  return Core::Logic->Zerizazu ? int(Core::Logic->Zerizazu->Stats.BeadSlots.Final()) : 0;
}

// ---- through the games

float InventoryManager::GetPercentageCompletition() const {
  size_t counted = 0;
  for (const Family& family : families)
    counted += size_t(std::ranges::count_if(family.own, [](auto& item) { return item->AddPercentageCompletition(); }));
  return float(counted) * GameConstants::PercentageValues.at(PercentageType::ItemAdded);
}

void InventoryManager::PrepareForNewGamePlus() {
  for (Family& family : families)
    for (const engine::Ref<BaseInventoryObject>& item : Items(family.own)) {
      if (item->preserveInNewGamePlus) continue;
      std::erase(family.own, item);
      item->Remove();
    }
  ownBossKeys.fill(false);
  RemoveEquipableObjects();
}

void InventoryManager::ResetObjectsEffects() {
  for (const Family& family : families)
    for (const engine::Ref<BaseInventoryObject>& item : Items(family.own)) item->Reset();
}

void InventoryManager::OnZerizazuDead() {
  for (const ItemType type : {ItemType::Bead, ItemType::Relic, ItemType::Prayer, ItemType::Sword})
    for (BaseInventoryObject* item : Items(Of(type).wear))  // one may take itself off
      if (item) static_cast<EquipableInventoryObject*>(item)->OnZerizazuDead();
}

void InventoryManager::ResetPersistence() {
  ResetObjectsEffects();
  InitializeObjects();
}

std::unique_ptr<PersistentData> InventoryManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<InventoryPersistenceData>();
  const auto ids = [](const Items& items) {
    SaveData::Ids found;
    for (const auto& item : items) found.push_back(item ? item->id : "");
    return found;
  };
  for (const Kind& kind : kKinds) {
    (*data).*kind.own = ids(Of(kind.type).own);
    if (kind.wear) (*data).*kind.wear = ids(Of(kind.type).wear);
  }
  for (const auto& [id, item] : Of(ItemType::Prayer).all)
    if (const int deciphered = static_cast<Prayer&>(*item).CurrentDecipher) data->prayerDecipher[id] = deciphered;
  data->keys.assign(ownBossKeys.begin(), ownBossKeys.end());
  return data;
}

void InventoryManager::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  const auto& saved = dynamic_cast<const InventoryPersistenceData&>(data);
  for (const Kind& kind : kKinds) {
    Items owned;
    for (const std::string& id : saved.*kind.own) {
      BaseInventoryObject* item = GetBaseObject(id, kind.type);
      if (!item) {
        Log::Error("", "*** Inventory Persistence, missing ID:" + id);
        continue;
      }
      owned.emplace_back(item);
      item->Add();
    }
    Of(kind.type).own = owned;
    if (!kind.wear) continue;
    for (int slot = 0; const std::string& id : saved.*kind.wear) Wear(kind.type, slot++, GetBaseObject(id, kind.type));
  }
  for (const auto& [id, item] : Of(ItemType::Prayer).all) {
    auto& prayer = static_cast<Prayer&>(*item);
    prayer.ResetDecipher();
    if (const auto found = saved.prayerDecipher.find(id); found != saved.prayerDecipher.end())
      prayer.AddDecipher(found->second);
  }
  for (size_t key = 0; key < std::min(saved.keys.size(), ownBossKeys.size()); ++key) ownBossKeys[key] = saved.keys[key];
}
