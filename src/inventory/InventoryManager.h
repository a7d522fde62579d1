#pragma once
#include <array>
#include <map>

#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/base/Event.h"
#include "inventory/ItemsByKind.h"

class Zerizazu;
namespace engine {
class LanguageSource;
}

// The catalogue of all items, which of them the player owns and has equipped, and the boss keys. Ids may be given in
// any case of letters. For an unknown id or no item, an operation changes nothing and answers false, nullptr or -1.
// ItemsByKind adds the same operations for each kind of item: GetRelic, AddPrayer, SetSwordInSlot.
class InventoryManager : public GameSystem, public PersistentInterface, public ItemsByKind<InventoryManager> {
 public:
  using ItemType = ::ItemType;
  using ItemEvent = engine::Event<const std::string&>;
  using Items = ItemsByKind::Items;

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

  ItemEvent OnItemEquiped;  // with the item's id
  engine::Ref<TearsObject> TearsGenericObject;
  engine::Ref<BaseInventoryObject> LastAddedObject;  // the inventory menu opens on it
  bool AnyLastUsedObjectUntilLastCalled = false;     // an item was added since LastAddedObjectType was last called
  ItemType LastAddedObjectType();

  BaseInventoryObject* GetBaseObject(std::string_view id, ItemType itemType) const;
  Items GetAll(ItemType type) const;                                   // the kind's catalogue, by id
  const Items& GetOwned(ItemType type) const { return Of(type).own; }  // in the order of adding
  bool IsOwned(const BaseInventoryObject* item) const;
  bool AddBaseObject(BaseInventoryObject* item);     // false if it is owned already
  bool RemoveBaseObject(BaseInventoryObject* item);  // unequips it first
  // Pays tears for an item that is owned already. Both return TearsGenericObject if tears were paid, or else the item.
  BaseInventoryObject* AddBaseObjectOrTears(BaseInventoryObject* item);
  BaseInventoryObject* GetBaseObjectOrTears(std::string_view id, ItemType itemType) const;

  int GetSlotCount(ItemType type) const { return int(Of(type).wear.size()); }  // 0 for quest items and collectibles
  BaseInventoryObject* GetInSlot(ItemType type, int slot) const;
  bool SetInSlot(ItemType type, int slot, BaseInventoryObject* item);  // nullptr empties it; false: no such slot
  bool EquipBaseObject(BaseInventoryObject* item, int slot);
  int GetBaseObjectEquippedSlot(const BaseInventoryObject* item) const;
  bool IsInSlot(const BaseInventoryObject* item) const { return GetBaseObjectEquippedSlot(item) >= 0; }
  // For doors that need an item: relics, beads and prayers must be equipped, all other items only owned.
  bool IsBaseObjectEquipped(const BaseInventoryObject* item) const;
  bool IsAnyEquipped(ItemType type) const;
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
  static ItemType KindOf(const engine::ClassInfo& itemClass);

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
  std::vector<std::string> ObjectsConvertedToTears;  // internal ids, of this run; not saved
  std::string currentLanguage;                       // the code of the language that the items' texts are in
};
