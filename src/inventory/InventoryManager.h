#pragma once
#include <array>
#include <concepts>
#include <map>
#include <vector>

#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/base/Event.h"
#include "inventory/Items.h"

class Zerizazu;
namespace engine {
class LanguageSource;
}

// The catalogue of all items, which of them the player owns and has equipped, and the boss keys. Ids may be given in
// any case of letters. For an unknown id or no item, an operation changes nothing and answers false, nullptr or -1.
class InventoryManager : public GameSystem, public PersistentInterface {
 public:
  using ItemType = ::ItemType;
  using ItemEvent = engine::Event<const std::string&>;
  using Items = std::vector<engine::Ref<BaseInventoryObject>>;

  static constexpr int NUM_RELLICS_SLOTS = 3, MAX_BEADS_SLOTS = 8, MAX_PRAYERS_SLOTS = 1, NUM_SWORDS_SLOTS = 1;
  static constexpr int NUM_BOSS_KEYS = 4;
  static constexpr std::string_view TRUE_SWORD_ID = "HE201", PERSITENT_ID = "ID_INVENTORY";

  struct InventoryPersistenceData : PersistentData {
    DESCRIBED(InventoryPersistenceData, PersistentData)
    InventoryPersistenceData() : PersistentData(std::string(PERSITENT_ID)) {}
    using Ids = std::vector<std::string>;
    Ids ownRellics, wearRellics, ownBeads, wearBeads, ownQuestItems, ownCollectibleItems, ownPrayers, wearPrayers;
    std::map<std::string, int> prayerDecipher;
    Ids ownSwords, wearSwords;
    std::vector<bool> keys;
  };

  // An argument that is either an item of the class T or its id; nullptr and "" stand for none.
  template <class T>
  struct ItemOrId {
    ItemOrId(T* given) : item(given) {}
    ItemOrId(const engine::Ref<T>& given) : item(given) {}
    ItemOrId(std::nullptr_t) {}
    template <std::convertible_to<std::string_view> Text>
    ItemOrId(const Text& given) : id(given) {}

    T* item = nullptr;
    std::string_view id;
  };

  ItemEvent OnItemEquiped;  // with the item's id
  engine::Ref<TearsObject> TearsGenericObject;
  engine::Ref<BaseInventoryObject> LastAddedObject;  // the inventory menu opens on it
  bool AnyLastUsedObjectUntilLastCalled = false;     // an item was added since LastAddedObjectType was last called
  ItemType LastAddedObjectType();

  // ---- any kind
  BaseInventoryObject* GetBaseObject(std::string_view id, ItemType itemType) const;
  Items GetAll(ItemType type) const;                                   // the kind's catalogue, by id
  const Items& GetOwned(ItemType type) const { return Of(type).own; }  // in the order of adding
  bool IsOwned(const BaseInventoryObject* item) const;
  bool AddBaseObject(BaseInventoryObject* item);     // false if it is owned already
  bool RemoveBaseObject(BaseInventoryObject* item);  // unequips it first
  // Pays tears for an item that is owned already. Both answer what the player got: the item or TearsGenericObject.
  BaseInventoryObject* AddBaseObjectOrTears(BaseInventoryObject* item);
  BaseInventoryObject* GetBaseObjectOrTears(std::string_view id, ItemType itemType) const;

  int GetSlotCount(ItemType type) const { return int(Of(type).wear.size()); }  // 0 for quest items and collectibles
  BaseInventoryObject* GetInSlot(ItemType type, int slot) const;
  bool SetInSlot(ItemType type, int slot, BaseInventoryObject* item);  // nullptr empties it; false: no such slot
  bool EquipBaseObject(BaseInventoryObject* item, int slot);
  int GetBaseObjectEquippedSlot(const BaseInventoryObject* item) const;
  bool IsInSlot(const BaseInventoryObject* item) const { return GetBaseObjectEquippedSlot(item) >= 0; }
  // What doors ask: relics, beads and prayers must be equipped; hearts, quest items and collectibles only owned.
  bool IsBaseObjectEquipped(const BaseInventoryObject* item) const;

  // ---- the same operations for one kind
  Relic* GetRelic(std::string_view id) const { return Find<Relic>(id); }
  RosaryBead* GetRosaryBead(std::string_view id) const { return Find<RosaryBead>(id); }
  Prayer* GetPrayer(std::string_view id) const { return Find<Prayer>(id); }
  Sword* GetSword(std::string_view id) const { return Find<Sword>(id); }
  QuestItem* GetQuestItem(std::string_view id) const { return Find<QuestItem>(id); }
  CollectibleItem* GetCollectibleItem(std::string_view id) const { return Find<CollectibleItem>(id); }

  bool AddRelic(ItemOrId<Relic> item) { return AddBaseObject(Find(item)); }
  bool AddRosaryBead(ItemOrId<RosaryBead> item) { return AddBaseObject(Find(item)); }
  bool AddPrayer(ItemOrId<Prayer> item) { return AddBaseObject(Find(item)); }
  bool AddSword(ItemOrId<Sword> item) { return AddBaseObject(Find(item)); }
  bool AddQuestItem(ItemOrId<QuestItem> item) { return AddBaseObject(Find(item)); }
  bool AddCollectibleItem(ItemOrId<CollectibleItem> item) { return AddBaseObject(Find(item)); }

  bool RemoveRelic(ItemOrId<Relic> item) { return RemoveBaseObject(Find(item)); }
  bool RemoveRosaryBead(ItemOrId<RosaryBead> item) { return RemoveBaseObject(Find(item)); }
  bool RemovePrayer(ItemOrId<Prayer> item) { return RemoveBaseObject(Find(item)); }
  bool RemoveSword(ItemOrId<Sword> item) { return RemoveBaseObject(Find(item)); }
  bool RemoveQuestItem(ItemOrId<QuestItem> item) { return RemoveBaseObject(Find(item)); }
  bool RemoveCollectibleItem(ItemOrId<CollectibleItem> item) { return RemoveBaseObject(Find(item)); }

  bool IsRelicOwned(ItemOrId<Relic> item) const { return IsOwned(Find(item)); }
  bool IsRosaryBeadOwned(ItemOrId<RosaryBead> item) const { return IsOwned(Find(item)); }
  bool IsPrayerOwned(ItemOrId<Prayer> item) const { return IsOwned(Find(item)); }
  bool IsSwordOwned(ItemOrId<Sword> item) const { return IsOwned(Find(item)); }
  bool IsQuestItemOwned(ItemOrId<QuestItem> item) const { return IsOwned(Find(item)); }
  bool IsCollectibleItemOwned(ItemOrId<CollectibleItem> item) const { return IsOwned(Find(item)); }

  Items GetAllRelics() const { return GetAll(ItemType::Relic); }
  Items GetAllRosaryBeads() const { return GetAll(ItemType::Bead); }
  Items GetAllPrayers() const { return GetAll(ItemType::Prayer); }
  Items GetAllSwords() const { return GetAll(ItemType::Sword); }
  Items GetAllQuestItems() const { return GetAll(ItemType::Quest); }
  Items GetAllCollectibleItems() const { return GetAll(ItemType::Collectible); }

  const Items& GetRelicsOwned() const { return GetOwned(ItemType::Relic); }
  const Items& GetRosaryBeadOwned() const { return GetOwned(ItemType::Bead); }
  const Items& GetPrayersOwned() const { return GetOwned(ItemType::Prayer); }
  const Items& GetSwordsOwned() const { return GetOwned(ItemType::Sword); }
  const Items& GetQuestItemOwned() const { return GetOwned(ItemType::Quest); }
  const Items& GetCollectibleItemOwned() const { return GetOwned(ItemType::Collectible); }
  Items GetPrayersOwned(Prayer::PrayerType prayerType) const;

  bool IsRelicEquipped(ItemOrId<Relic> item) const { return IsInSlot(Find(item)); }
  bool IsRosaryBeadEquipped(ItemOrId<RosaryBead> item) const { return IsInSlot(Find(item)); }
  bool IsPrayerEquipped(ItemOrId<Prayer> item) const { return IsInSlot(Find(item)); }
  bool IsSwordEquipped(ItemOrId<Sword> item) const { return IsInSlot(Find(item)); }

  bool IsAnyRelicEquipped() const { return IsAnyEquipped(ItemType::Relic); }
  bool IsAnyRosaryBeadEquiped() const { return IsAnyEquipped(ItemType::Bead); }
  bool IsAnyPrayerEquipped() const { return IsAnyEquipped(ItemType::Prayer); }
  bool IsAnySwordHeartEquiped() const { return IsAnyEquipped(ItemType::Sword); }
  bool IsTrueSwordHeartEquiped() const { return IsSwordEquipped(TRUE_SWORD_ID) && IsAnySwordHeartEquiped(); }

  Relic* GetRelicInSlot(int slot) const { return static_cast<Relic*>(GetInSlot(ItemType::Relic, slot)); }
  RosaryBead* GetRosaryBeadInSlot(int slot) const { return static_cast<RosaryBead*>(GetInSlot(ItemType::Bead, slot)); }
  Prayer* GetPrayerInSlot(int slot) const { return static_cast<Prayer*>(GetInSlot(ItemType::Prayer, slot)); }
  Sword* GetSwordInSlot(int slot) const { return static_cast<Sword*>(GetInSlot(ItemType::Sword, slot)); }

  bool SetRelicInSlot(int slot, ItemOrId<Relic> item) { return SetInSlot(ItemType::Relic, slot, Find(item)); }
  bool SetRosaryBeadInSlot(int slot, ItemOrId<RosaryBead> item) { return SetInSlot(ItemType::Bead, slot, Find(item)); }
  bool SetPrayerInSlot(int slot, ItemOrId<Prayer> item) { return SetInSlot(ItemType::Prayer, slot, Find(item)); }
  bool SetSwordInSlot(int slot, ItemOrId<Sword> item) { return SetInSlot(ItemType::Sword, slot, Find(item)); }

  int GetRelicSlot(const Relic* item) const { return GetBaseObjectEquippedSlot(item); }
  int GetRosaryBeadSlot(const RosaryBead* item) const { return GetBaseObjectEquippedSlot(item); }
  int GetPrayerInSlot(const Prayer* item) const { return GetBaseObjectEquippedSlot(item); }
  int GetSwordInSlot(const Sword* item) const { return GetBaseObjectEquippedSlot(item); }

  int GetRosaryBeadSlots() const;  // how many of the eight the player has unlocked
  void RemoveEquipableObjects();   // empties every slot; the items stay owned
  void RemoveBeads() { UnEquip(ItemType::Bead); }
  void RemovePrayers() { UnEquip(ItemType::Prayer); }

  // ---- boss keys, 0 to 3
  void AddBossKey(int slot) { SetBossKey(slot, true); }
  void RemoveBossKey(int slot) { SetBossKey(slot, false); }
  bool CheckBossKey(int slot) const { return slot >= 0 && slot < NUM_BOSS_KEYS && ownBossKeys[slot]; }

  float GetPercentageCompletition() const;
  void PrepareForNewGamePlus();
  void ResetObjectsEffects();              // sends "OnResetInventoryObject" to every owned item; no effect is removed
  void OnZerizazuDead();                   // sends "OnZerizazuDead" to every equipped item
  void OnDamageInflicted(const Hit& hit);  // the sword calls these two; they tell every equipped item
  void OnEnemyKilled(Enemy& enemy);
  void OnBreakBreakable(BreakableObject& breakable);
  static engine::LanguageSource* GetLanguageSource();

  // ---- for the console and for tools
  void AddAll(ItemType type);
  void RemoveAll(ItemType type);
  void TestAddAllObjects();
  static const std::vector<std::string>& GetAllIds(ItemType type);  // sorted; read from the templates
  static const std::vector<std::string>& GetAllRelicsId() { return GetAllIds(ItemType::Relic); }
  static const std::vector<std::string>& GetAllBeadsId() { return GetAllIds(ItemType::Bead); }
  static const std::vector<std::string>& GetAllQuestItemsId() { return GetAllIds(ItemType::Quest); }
  static const std::vector<std::string>& GetAllPrayersId() { return GetAllIds(ItemType::Prayer); }
  static const std::vector<std::string>& GetAllCollectibleItemsId() { return GetAllIds(ItemType::Collectible); }
  static const std::vector<std::string>& GetAllSwordsId() { return GetAllIds(ItemType::Sword); }

  void Start() override;
  void AllInitialized() override;
  void Update() override;  // tells the equipped items when life or flasks have changed
  void Dispose() override;

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override;

 private:
  static constexpr std::string_view LANGUAGE_PREFAB_NAME = "Inventory/Languages";

  struct Family {                                                              // the items of one kind
    std::map<std::string, engine::Ref<BaseInventoryObject>, std::less<>> all;  // by id
    Items own;                                                                 // in the order of adding
    Items wear;                                                                // by slot
  };
  const Family& Of(ItemType type) const { return families.at(size_t(type)); }
  Family& Of(ItemType type) { return families.at(size_t(type)); }

  static ItemType KindOf(const engine::ClassInfo& itemClass);
  template <class T>
  T* Find(ItemOrId<T> given) const {
    return given.item ? given.item : static_cast<T*>(GetBaseObject(given.id, KindOf(T::StaticClass())));
  }
  bool IsAnyEquipped(ItemType type) const;
  void UnEquip(ItemType type, const BaseInventoryObject* item = nullptr);  // nullptr: every item of the kind
  void SetBossKey(int slot, bool owned);

  template <class F>
  void ForEachEquipped(F tell);
  void OnZerizazuHit(::Zerizazu& damaged, const Hit& hit);

  void InitializeObjects();
  void LoadBaseInventoryObjects(ItemType type);
  void OnLocalizationChange();
  void TranslateObject(BaseInventoryObject& item) const;

  std::array<Family, 6> families;  // by kind
  std::array<bool, NUM_BOSS_KEYS> ownBossKeys{};
  engine::Ref<engine::Object> mainObject;     // the parent of all item objects
  float PlayerHealth = -1, NumOfFlasks = -1;  // at the last Update; -1 before the first
  ItemType lastAddedObjectType = ItemType::Bead;
  std::vector<std::string> ObjectsConvertedToTears;  // internal ids; neither saved nor reset
  std::string currentLanguage;                       // the code of the language that the items' texts are in
};
