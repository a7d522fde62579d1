/*
 * Builds the catalogue of items from templates and tracks, for each kind, what is owned and what
 * sits in which slot. InitializeObjects fills one Family per kind; later operations share the
 * pointers held there and compare items by identity, not by id. SetInSlot fills slots and UnEquip
 * empties them, keeping the wear lists in step with the items' own equip calls. Player and combat
 * events reach worn items through ForEachEquipped. Saving turns the lists into ids and loading
 * looks them up in the catalogue, so InitializeObjects must run before a state is restored.
 */
#include "inventory/InventoryManager.h"

#include <algorithm>

#include "analytics/MetricManager.h"
#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/content/Copy.h"
#include "engine/content/Templates.h"
#include "engine/texts/Texts.h"
#include "input/TouchHiddenButton.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "progression/AchievementsManager.h"

using SaveData = InventoryManager::InventoryPersistenceData;

DESCRIBE(InventoryManager::InventoryPersistenceData,
         FIELDS(ownRellics, wearRellics, ownBeads, wearBeads, ownQuestItems, ownCollectibleItems, ownPrayers,
                wearPrayers, prayerDecipher, ownSwords, wearSwords, keys)
             SAVED_AS("Framework.Managers.InventoryManager+InventoryPersistenceData"))

namespace {
// Ties a kind to its class, slot count and lists in the saved data. The class name also names the
// template folder and the parent object of the kind's items. A kind with 0 slots has a null wear,
// which saving and loading must test before use.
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
// In the order in which a saved inventory is restored.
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
// Sizes the fixed array in ForEachEquipped: the largest of 3, 8, 1 and 1, so 8. A new kind with
// slots has to be listed here too, or its worn items could overrun that array.
constexpr int kMostSlots = std::max({InventoryManager::NUM_RELLICS_SLOTS, InventoryManager::MAX_BEADS_SLOTS,
                                     InventoryManager::NUM_SWORDS_SLOTS, InventoryManager::MAX_PRAYERS_SLOTS});

const Kind* FindKind(ItemType type) {
  const auto found = std::ranges::find(kKinds, type, &Kind::type);
  return found == std::end(kKinds) ? nullptr : &*found;
}
}  // namespace

// Compares class descriptions by address. The class must be one of those in kKinds, because the
// search result is used without a test for the end.
ItemType InventoryManager::KindOf(const engine::ClassInfo& itemClass) {
  return std::ranges::find_if(kKinds, [&](const Kind& kind) { return &kind.itemClass() == &itemClass; })->type;
}

void InventoryManager::Start() {
  engine::Texts::OnLanguageChanged.Add(this, &InventoryManager::OnLocalizationChange);
  ZerizazuDamageArea::OnHitGlobal.Add(this, &InventoryManager::OnZerizazuHit);
  InitializeObjects();
}

void InventoryManager::AllInitialized() { Core::Persistence->AddPersistentManager(*this); }

void InventoryManager::Dispose() {
  ZerizazuDamageArea::OnHitGlobal.Remove(this, &InventoryManager::OnZerizazuHit);
  engine::Texts::OnLanguageChanged.Remove(this, &InventoryManager::OnLocalizationChange);
}

// ---- the catalogue

void InventoryManager::InitializeObjects() {
  using enum ItemType;
  // The parent object is made once and reused, since ResetPersistence runs this method again.
  if (!mainObject) {
    mainObject = &engine::Object::Create("Inventory Objects");
    mainObject->Keep();
  }
  // Gives each kind as many empty slots as it has in kKinds. The size of wear does not change
  // after this, so it serves as the bound for slot numbers; quest items and collectibles get size
  // 0 and thus refuse every slot.
  for (const Kind& kind : kKinds) Of(kind.type) = {{}, {}, Items(size_t(kind.slots))};
  // These resets come before loading because items with carryonstart go through AddBaseObject,
  // which sets LastAddedObject and its flag. Resetting afterwards would wipe out that record.
  ownBossKeys.fill(false);
  ObjectsConvertedToTears.clear();
  LastAddedObject = nullptr;
  AnyLastUsedObjectUntilLastCalled = false;

  size_t total = 0;
  for (const ItemType type : {Relic, Bead, Quest, Collectible, Prayer, Sword}) {
    LoadBaseInventoryObjects(type);
    total += Of(type).all.size();
  }
  Log::Debug("Inventory", std::to_string(total) + " items loaded succesfully.");
  for (const ItemType type : {Bead, Relic, Quest, Prayer, Collectible, Sword})
    Log::Debug("Inventory", std::to_string(Of(type).all.size()) + " " + FindKind(type)->plural + ".");

  // No copy is made of this one: the reference points into the template itself, and it belongs to
  // no Family.
  const engine::Object* tears = engine::Assets::Template(GameConstants::TEARS_GENERIC_OBJECT);
  TearsGenericObject = tears ? tears->Get<TearsObject>() : nullptr;
  // Clearing the code makes the next call pass its test for an unchanged language. Without it, a
  // second run in the same language would leave the newly made items untranslated.
  currentLanguage.clear();
  OnLocalizationChange();
}

void InventoryManager::LoadBaseInventoryObjects(ItemType type) {
  const engine::ClassInfo& itemClass = FindKind(type)->itemClass();
  // The folder survives a reload, but its old items are destroyed first so that they do not pile
  // up beside the new ones. The loop ends only if Destroy takes the child out of the list at once.
  engine::Object* folder = mainObject->Child(itemClass.name);
  if (!folder) folder = &engine::Object::Create(itemClass.name, mainObject);
  while (!folder->Children().empty()) folder->Children().back()->Destroy();

  for (const std::string& path : engine::Templates::In("Inventory/" + itemClass.name)) {
    engine::Object* original = engine::Assets::Template(path);
    if (!original) {
      Log::Error("Inventory", "Error instanciating prefab " + path);
      continue;
    }
    engine::Object& made = engine::Copy(*original, folder);
    auto* item = static_cast<BaseInventoryObject*>(made.Get(itemClass));
    if (!item) {
      Log::Error("Inventory", "Error on prefab " + made.name + " hasn't " + itemClass.name + " component, skip");
      made.Destroy();
      continue;
    }
    // AddBaseObject reports this object name to the metrics, so it has to be the id before a
    // carryonstart item is added below.
    made.name = item->id;
    // If two templates share an id, the later one takes the entry in the catalogue.
    Of(type).all[item->id] = item;
    if (item->carryonstart) AddBaseObject(item);
  }
}

// Works from the templates alone, so no inventory has to exist. The list is cached for the life of
// the program, and the returned reference stays valid; an empty result is looked up again on the
// next call. An unknown kind gives an empty list.
const std::vector<std::string>& InventoryManager::GetAllIds(ItemType type) {
  static std::map<ItemType, std::vector<std::string>> cached;
  std::vector<std::string>& ids = cached[type];
  const Kind* kind = FindKind(type);
  if (!ids.empty() || !kind) return ids;
  for (const std::string& path : engine::Templates::In("Inventory/" + kind->itemClass().name))
    if (engine::Object* original = engine::Assets::Template(path))
      if (const auto* item = static_cast<BaseInventoryObject*>(original->Get(kind->itemClass())))
        ids.push_back(item->id);
  std::ranges::sort(ids);
  return ids;
}

engine::LanguageSource* InventoryManager::GetLanguageSource() { return engine::Texts::AddSource(LANGUAGE_PREFAB_NAME); }

void InventoryManager::OnLocalizationChange() {
  using enum ItemType;
  const std::string& language = engine::Texts::Current().code;
  if (language == currentLanguage) return;
  if (!currentLanguage.empty()) Log::Debug("Inventory", "Language change, localize items to: " + language);
  currentLanguage = language;
  for (const ItemType type : {Bead, Relic, Quest, Collectible, Prayer, Sword})
    for (const auto& [id, item] : Of(type).all) TranslateObject(*item);
  if (TearsGenericObject) TranslateObject(*TearsGenericObject);
}

// Builds each term from the item's translation id and an ending, so an id X gives X_CAPTION,
// X_DESCRIPTION and X_LORE. A missing term is logged; in that case, or when the term has no text
// in the current language, the item keeps the text it had.
void InventoryManager::TranslateObject(BaseInventoryObject& item) const {
  constexpr std::pair<std::string_view, std::string BaseInventoryObject::*> kTexts[] = {
      {"_CAPTION", &BaseInventoryObject::caption},
      {"_DESCRIPTION", &BaseInventoryObject::description},
      {"_LORE", &BaseInventoryObject::lore}};
  const engine::LanguageSource* source = GetLanguageSource();
  for (const auto& [ending, text] : kTexts) {
    const std::string term = item.GetBaseTranslationID() + std::string(ending);
    if (!source || !source->HasTerm(term))
      Log::Error("Term " + term + " not found in Inventory Localization");
    else if (const std::string* found = source->Find(term, currentLanguage))
      item.*text = *found;
  }
}

BaseInventoryObject* InventoryManager::GetBaseObject(std::string_view id, ItemType itemType) const {
  if (!FindKind(itemType)) return nullptr;
  const auto& all = Of(itemType).all;
  // Only the requested id is put into upper case, not the catalogue's keys. So "he201" finds an
  // item whose id is "HE201", but an item authored with a lower-case id could not be found.
  const auto found = all.find(UpperCase(id));
  return found == all.end() ? nullptr : found->second.Get();
}

InventoryManager::Items InventoryManager::GetAll(ItemType type) const {
  Items items;
  for (const auto& [id, item] : Of(type).all) items.push_back(item);
  return items;
}

// ---- what is owned

bool InventoryManager::IsOwned(const BaseInventoryObject* item) const {
  return item && std::ranges::count(Of(item->GetItemType()).own, item, &engine::Ref<BaseInventoryObject>::Get);
}

// Refuses null, an item already owned and any TearsObject, which is a payment and never a
// possession. The item joins the owned list before Add runs, so whatever Add triggers already sees
// it as owned.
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
  // Unequipping comes first, so the item's UnEquip call runs while it is still owned, and no slot
  // is left holding an item the player has lost.
  UnEquip(item->GetItemType(), item);
  std::erase_if(Of(item->GetItemType()).own, [&](const auto& owned) { return owned == item; });
  item->Remove();
  return true;
}

// Reading the type uses up the flag, but the type itself stays and is returned again by later
// calls.
ItemType InventoryManager::LastAddedObjectType() {
  AnyLastUsedObjectUntilLastCalled = false;
  return lastAddedObjectType;
}

// The list of converted ids lets GetBaseObjectOrTears later repeat the outcome of the latest
// attempt. A first pickup adds the item and clears its id from the list; a second one finds it
// owned, records the id once and returns TearsGenericObject.
BaseInventoryObject* InventoryManager::AddBaseObjectOrTears(BaseInventoryObject* item) {
  if (!item) {
    Log::Error("Inventory", "AddBaseObjectOrTears: the id names no item, so nothing is given");
    return nullptr;
  }
  const std::string internalId = item->GetInternalId();
  if (AddBaseObject(item)) {
    std::erase(ObjectsConvertedToTears, internalId);
    return item;
  }
  if (std::ranges::find(ObjectsConvertedToTears, internalId) == ObjectsConvertedToTears.end())
    ObjectsConvertedToTears.push_back(internalId);
  if (Zerizazu* player = Core::Logic->Zerizazu)
    player->Stats.Purge.SetCurrent(player->Stats.Purge.Current() + TearsGenericObject->TearsForDuplicatedObject);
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

// ---- what is equipped

static EquipableInventoryObject& Equipable(BaseInventoryObject& item) {
  return static_cast<EquipableInventoryObject&>(item);
}

BaseInventoryObject* InventoryManager::GetInSlot(ItemType type, int slot) const {
  const Items& wear = Of(type).wear;
  return slot >= 0 && slot < int(wear.size()) ? wear[size_t(slot)].Get() : nullptr;
}

int InventoryManager::GetBaseObjectEquippedSlot(const BaseInventoryObject* item) const {
  if (!item) return -1;
  const Items& wear = Of(item->GetItemType()).wear;
  const auto found = std::ranges::find(wear, item, &engine::Ref<BaseInventoryObject>::Get);
  return found == wear.end() ? -1 : int(found - wear.begin());
}

bool InventoryManager::IsAnyEquipped(ItemType type) const {
  return std::ranges::any_of(Of(type).wear, [](const auto& item) { return item && Equipable(*item).IsEquiped; });
}

// Swords count as soon as they are owned. An owned bead in no slot gives false, while an owned
// sword in no slot gives true.
bool InventoryManager::IsBaseObjectEquipped(const BaseInventoryObject* item) const {
  const bool needsWearing = item && item->IsEquipable() && item->GetItemType() != ItemType::Sword;
  return needsWearing ? IsInSlot(item) : IsOwned(item);
}

// Unlike SetInSlot, a null item here is refused and does not empty the slot.
bool InventoryManager::EquipBaseObject(BaseInventoryObject* item, int slot) {
  return item && SetInSlot(item->GetItemType(), slot, item);
}

// True means that the slot exists and the item fits its kind, not that something is now worn: an
// item that is not deciphered leaves the slot empty. Moving a bead from slot 2 to slot 5 first
// unequips the occupant of slot 5, then clears slot 2, then equips the bead again.
bool InventoryManager::SetInSlot(ItemType type, int slot, BaseInventoryObject* item) {
  Items& wear = Of(type).wear;
  if (slot < 0 || slot >= int(wear.size())) return false;
  if (item && item->GetItemType() != type) return false;
  if (const BaseInventoryObject* before = wear[size_t(slot)]) UnEquip(type, before);
  if (!item || !item->IsDeciphered()) return true;
  UnEquip(type, item);  // from another slot; no item is in two slots
  Core::Metrics->CustomEvent("ITEM_EQUIPED", item->Host().name);
  // The slot is filled before Equip and the event, so code that runs from either finds the item in
  // place.
  wear[size_t(slot)] = item;
  Equipable(*item).Equip();
  OnItemEquiped(item->id);
  return true;
}

void InventoryManager::UnEquip(ItemType type, const BaseInventoryObject* item) {
  for (engine::Ref<BaseInventoryObject>& worn : Of(type).wear) {
    if (!worn || (item && worn != item)) continue;
    // The item is told while the slot still holds it; only then is the slot cleared.
    Equipable(*worn).UnEquip();
    worn = nullptr;
  }
}

void InventoryManager::RemoveEquipableObjects() {
  for (const ItemType type : {ItemType::Bead, ItemType::Prayer, ItemType::Relic, ItemType::Sword}) UnEquip(type);
}

// SetInSlot does not consult this number; it accepts bead slots 0 to 7.
int InventoryManager::GetRosaryBeadSlots() const {
  return Core::Logic->Zerizazu ? int(Core::Logic->Zerizazu->Stats.BeadSlots.Final()) : 0;
}

// ---- completion, new game plus and saving

float InventoryManager::GetPercentageCompletition() const {
  size_t counted = 0;
  for (const Family& family : families)
    counted += size_t(std::ranges::count_if(family.own, [](auto& item) { return item->AddPercentageCompletition(); }));
  return float(counted) * GameConstants::PercentageValues.at(PercentageType::ItemAdded);
}

void InventoryManager::PrepareForNewGamePlus() {
  using enum ItemType;
  // Walks a copy of each owned list, because items are erased from the real one on the way.
  for (const ItemType type : {Relic, Bead, Quest, Prayer, Collectible, Sword})
    for (const engine::Ref<BaseInventoryObject>& item : Items(Of(type).own)) {
      if (item->preserveInNewGamePlus) continue;
      std::erase(Of(type).own, item);
      item->Remove();
    }
  ownBossKeys.fill(false);
  // Kept items leave their slots too; they stay owned but have to be equipped again.
  RemoveEquipableObjects();
}

void InventoryManager::ResetObjectsEffects() {
  using enum ItemType;
  for (const ItemType type : {Bead, Collectible, Prayer, Quest, Relic, Sword})
    for (const engine::Ref<BaseInventoryObject>& item : Items(Of(type).own)) item->Reset();
}

// Unused places in the array stay null and are skipped: three relic slots leave five. An item that
// an earlier effect has just unequipped is still told, since the copy holds it.
template <class F>
void InventoryManager::ForEachEquipped(F tell) {
  for (const ItemType type : {ItemType::Bead, ItemType::Relic, ItemType::Prayer, ItemType::Sword}) {
    std::array<engine::Ref<BaseInventoryObject>, kMostSlots> worn;  // a copy, since an effect may unequip its item
    std::ranges::copy(Of(type).wear, worn.begin());
    for (BaseInventoryObject* item : worn)
      if (item) tell(*item);
  }
}

void InventoryManager::OnZerizazuDead() {
  ForEachEquipped([](BaseInventoryObject& item) { item.ZerizazuDead(); });
}

void InventoryManager::OnDamageInflicted(const Hit& hit) {
  ForEachEquipped([&](BaseInventoryObject& item) { item.HitEnemy(hit); });
}

void InventoryManager::OnEnemyKilled(Enemy& enemy) {
  ForEachEquipped([&](BaseInventoryObject& item) { item.KillEnemy(enemy); });
}

void InventoryManager::OnZerizazuHit(::Zerizazu&, const Hit& hit) {
  ForEachEquipped([&](BaseInventoryObject& item) { item.HitReceived(hit); });
}

void InventoryManager::OnBreakBreakable(BreakableObject& breakable) {
  ForEachEquipped([&](BaseInventoryObject& item) { item.BreakableBreak(breakable); });
}

void InventoryManager::Update() {
  const ::Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  // Stores the new value and reports a change, except when the old value was -1. With life 100,
  // the first Update goes from -1 to 100 silently; a drop to 80 is then reported as 80, and a
  // further 80 is not. The values are kept while there is no player.
  const auto changed = [](float& last, float now) { return last != now && std::exchange(last, now) != -1; };
  if (changed(PlayerHealth, player->Stats.Life.Current()))
    ForEachEquipped([this](BaseInventoryObject& item) { item.ZerizazuHealthChanged(PlayerHealth); });
  if (changed(NumOfFlasks, player->Stats.Flask.Current()))
    ForEachEquipped([this](BaseInventoryObject& item) { item.NumberOfCurrentFlasksChanged(NumOfFlasks); });
}

void InventoryManager::ResetPersistence() {
  // Must come first, since InitializeObjects empties the owned lists and destroys the item
  // objects.
  ResetObjectsEffects();
  InitializeObjects();
}

std::unique_ptr<PersistentData> InventoryManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<InventoryPersistenceData>();
  const auto ids = [](const Items& items) {
    SaveData::Ids found;
    // An empty slot still gets an entry, so the position in the saved list is the slot number.
    // Relics in slots 0 and 2 give three entries.
    for (const auto& item : items) found.push_back(item ? item->id : "");
    return found;
  };
  for (const Kind& kind : kKinds) {
    (*data).*kind.own = ids(Of(kind.type).own);
    if (kind.wear) (*data).*kind.wear = ids(Of(kind.type).wear);
  }
  // Counts of zero are left out; loading treats a prayer without an entry as reset.
  for (const auto& [id, item] : Of(ItemType::Prayer).all)
    if (const int deciphered = static_cast<Prayer&>(*item).CurrentDecipher) data->prayerDecipher[id] = deciphered;
  data->keys.assign(ownBossKeys.begin(), ownBossKeys.end());
  return data;
}

void InventoryManager::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // The cast throws std::bad_cast if the data belongs to another system.
  const auto& saved = dynamic_cast<const InventoryPersistenceData&>(data);
  for (const Kind& kind : kKinds) {
    Items owned;
    for (const std::string& id : saved.*kind.own) {
      BaseInventoryObject* item = GetBaseObject(id, kind.type);
      if (!item) {
        Log::Error("", "*** Inventory Persistence, missing ID:" + id);
        continue;
      }
      // An id saved twice is taken once, so Add runs once per item. Add is called directly because
      // AddBaseObject would send metrics again and change LastAddedObject.
      if (std::ranges::count(owned, item, &engine::Ref<BaseInventoryObject>::Get)) continue;
      owned.emplace_back(item);
      item->Add();
    }
    // Replaces the whole list, so an item given by carryonstart stays owned only if the save names
    // it. This precedes the slots, so equip effects see the restored list.
    Of(kind.type).own = owned;
    if (!kind.wear) continue;
    for (int slot = 0; const std::string& id : saved.*kind.wear)
      SetInSlot(kind.type, slot++, GetBaseObject(id, kind.type));
  }
  if (TouchPrayerButton::Instance) TouchPrayerButton::Instance->UpdateVisibility();
  for (const auto& [id, item] : Of(ItemType::Prayer).all) {
    auto& prayer = static_cast<Prayer&>(*item);
    // The reset comes first because the saved count is added, not assigned; restoring twice would
    // otherwise add it twice.
    prayer.ResetDecipher();
    if (const auto found = saved.prayerDecipher.find(id); found != saved.prayerDecipher.end())
      prayer.AddDecipher(found->second);
  }
  // Copies only the slots both sides have. A save with two keys leaves slots 2 and 3 as they were.
  for (size_t key = 0; key < std::min(saved.keys.size(), ownBossKeys.size()); ++key) ownBossKeys[key] = saved.keys[key];
}

// ---- for developers

static bool IsKnownKind(ItemType type) {
  if (!FindKind(type)) Log::Error("Unknown AddAll param: " + std::to_string(int(type)));
  return FindKind(type);
}

void InventoryManager::AddAll(ItemType type) {
  // Has to precede GetAll, because Of indexes the families with at, which throws for a number of 6
  // or more.
  if (!IsKnownKind(type)) return;
  for (BaseInventoryObject* item : GetAll(type)) AddBaseObject(item);
}

void InventoryManager::RemoveAll(ItemType type) {
  if (!IsKnownKind(type)) return;
  for (BaseInventoryObject* item : GetAll(type)) RemoveBaseObject(item);
}

void InventoryManager::TestAddAllObjects() {
  using enum ItemType;
  for (const ItemType type : {Bead, Prayer, Quest, Relic, Collectible, Sword}) AddAll(type);
}
