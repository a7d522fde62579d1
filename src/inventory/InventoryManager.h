#pragma once
#include <array>
#include <map>
#include <vector>

#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/base/Event.h"
#include "inventory/Items.h"

// What the player owns and wears. Operations take an item or its id, in any case of letters; for what there is not they
// answer false or nothing.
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

  ItemEvent OnItemEquiped;
  engine::Ref<TearsObject> TearsGenericObject;
  engine::Ref<BaseInventoryObject> LastAddedObject;  // the menu opens on it
  bool AnyLastUsedObjectUntilLastCalled = false;     // and nobody has asked for its kind yet
  ItemType LastAddedObjectType();

  // ---- any kind
  BaseInventoryObject* GetBaseObject(std::string_view id, ItemType itemType) const;
  bool AddBaseObject(BaseInventoryObject* item);
  bool RemoveBaseObject(BaseInventoryObject* item);
  bool IsBaseObjectEquipped(const BaseInventoryObject* item) const;  // of a kind that nobody wears: owned
  bool EquipBaseObject(BaseInventoryObject* item, int slot);
  int GetBaseObjectEquippedSlot(const BaseInventoryObject* item) const;  // -1: none
  // Who has it already gets tears. Both answer with what was given.
  BaseInventoryObject* AddBaseObjectOrTears(BaseInventoryObject* item);
  BaseInventoryObject* GetBaseObjectOrTears(std::string_view id, ItemType itemType) const;

  // ---- one kind
  Relic* GetRelic(std::string_view id) const { return Find<Relic>(ItemType::Relic, id); }
  RosaryBead* GetRosaryBead(std::string_view id) const { return Find<RosaryBead>(ItemType::Bead, id); }
  Prayer* GetPrayer(std::string_view id) const { return Find<Prayer>(ItemType::Prayer, id); }
  Sword* GetSword(std::string_view id) const { return Find<Sword>(ItemType::Sword, id); }
  QuestItem* GetQuestItem(std::string_view id) const { return Find<QuestItem>(ItemType::Quest, id); }
  CollectibleItem* GetCollectibleItem(std::string_view id) const {
    return Find<CollectibleItem>(ItemType::Collectible, id);
  }

  bool AddRelic(std::string_view id) { return AddBaseObject(GetRelic(id)); }
  bool AddRosaryBead(std::string_view id) { return AddBaseObject(GetRosaryBead(id)); }
  bool AddPrayer(std::string_view id) { return AddBaseObject(GetPrayer(id)); }
  bool AddSword(std::string_view id) { return AddBaseObject(GetSword(id)); }
  bool AddQuestItem(std::string_view id) { return AddBaseObject(GetQuestItem(id)); }
  bool AddCollectibleItem(std::string_view id) { return AddBaseObject(GetCollectibleItem(id)); }

  bool RemoveRelic(std::string_view id) { return RemoveBaseObject(GetRelic(id)); }
  bool RemoveRosaryBead(std::string_view id) { return RemoveBaseObject(GetRosaryBead(id)); }
  bool RemovePrayer(std::string_view id) { return RemoveBaseObject(GetPrayer(id)); }
  bool RemoveSword(std::string_view id) { return RemoveBaseObject(GetSword(id)); }
  bool RemoveQuestItem(std::string_view id) { return RemoveBaseObject(GetQuestItem(id)); }
  bool RemoveCollectibleItem(std::string_view id) { return RemoveBaseObject(GetCollectibleItem(id)); }

  bool IsRelicOwned(std::string_view id) const { return IsOwned(GetRelic(id)); }
  bool IsRosaryBeadOwned(std::string_view id) const { return IsOwned(GetRosaryBead(id)); }
  bool IsPrayerOwned(std::string_view id) const { return IsOwned(GetPrayer(id)); }
  bool IsSwordOwned(std::string_view id) const { return IsOwned(GetSword(id)); }
  bool IsQuestItemOwned(std::string_view id) const { return IsOwned(GetQuestItem(id)); }
  bool IsCollectibleItemOwned(std::string_view id) const { return IsOwned(GetCollectibleItem(id)); }

  const Items& GetRelicsOwned() const { return Of(ItemType::Relic).own; }
  const Items& GetRosaryBeadOwned() const { return Of(ItemType::Bead).own; }
  const Items& GetPrayersOwned() const { return Of(ItemType::Prayer).own; }
  const Items& GetSwordsOwned() const { return Of(ItemType::Sword).own; }
  const Items& GetQuestItemOwned() const { return Of(ItemType::Quest).own; }
  const Items& GetCollectibleItemOwned() const { return Of(ItemType::Collectible).own; }

  // ---- what is worn; there may be nothing in a slot
  bool IsRelicEquipped(std::string_view id) const { return IsWorn(GetRelic(id)); }
  bool IsRosaryBeadEquipped(std::string_view id) const { return IsWorn(GetRosaryBead(id)); }
  bool IsPrayerEquipped(std::string_view id) const { return IsWorn(GetPrayer(id)); }
  bool IsSwordEquipped(std::string_view id) const { return IsWorn(GetSword(id)); }

  bool IsAnyRelicEquipped() const { return IsAnyWorn(ItemType::Relic); }
  bool IsAnyRosaryBeadEquiped() const { return IsAnyWorn(ItemType::Bead); }
  bool IsAnyPrayerEquipped() const { return IsAnyWorn(ItemType::Prayer); }
  bool IsAnySwordHeartEquiped() const { return IsAnyWorn(ItemType::Sword); }
  bool IsTrueSwordHeartEquiped() const { return IsSwordEquipped(TRUE_SWORD_ID); }

  Relic* GetRelicInSlot(int slot) const { return static_cast<Relic*>(InSlot(ItemType::Relic, slot)); }
  RosaryBead* GetRosaryBeadInSlot(int slot) const { return static_cast<RosaryBead*>(InSlot(ItemType::Bead, slot)); }
  Prayer* GetPrayerInSlot(int slot) const { return static_cast<Prayer*>(InSlot(ItemType::Prayer, slot)); }
  Sword* GetSwordInSlot(int slot) const { return static_cast<Sword*>(InSlot(ItemType::Sword, slot)); }

  bool SetRelicInSlot(int slot, std::string_view id) { return Wear(ItemType::Relic, slot, GetRelic(id)); }
  bool SetRosaryBeadInSlot(int slot, std::string_view id) { return Wear(ItemType::Bead, slot, GetRosaryBead(id)); }
  bool SetPrayerInSlot(int slot, std::string_view id) { return Wear(ItemType::Prayer, slot, GetPrayer(id)); }
  bool SetSwordInSlot(int slot, std::string_view id) { return Wear(ItemType::Sword, slot, GetSword(id)); }

  int GetRosaryBeadSlots() const;  // that the player may use
  void RemoveEquipableObjects();   // takes everything off
  void RemoveBeads() { TakeOff(ItemType::Bead); }
  void RemovePrayers() { TakeOff(ItemType::Prayer); }

  // ---- the keys to the bosses
  void AddBossKey(int slot) { SetBossKey(slot, true); }
  void RemoveBossKey(int slot) { SetBossKey(slot, false); }
  bool CheckBossKey(int slot) const { return slot >= 0 && slot < NUM_BOSS_KEYS && ownBossKeys[slot]; }

  float GetPercentageCompletition() const;
  void PrepareForNewGamePlus();
  void ResetObjectsEffects();
  void OnZerizazuDead();  // tells what he wears

  void Start() override;
  void AllInitialized() override;

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override;

 private:
  struct Family {
    std::map<std::string, engine::Ref<BaseInventoryObject>, std::less<>> all;  // by id
    Items own;                                                                 // in the order of adding
    Items wear;                                                                // by slot
  };
  const Family& Of(ItemType type) const { return families[size_t(type)]; }
  Family& Of(ItemType type) { return families[size_t(type)]; }

  template <class T>
  T* Find(ItemType type, std::string_view id) const {
    return static_cast<T*>(GetBaseObject(id, type));
  }
  bool IsOwned(const BaseInventoryObject* item) const;
  bool IsWorn(const BaseInventoryObject* item) const { return GetBaseObjectEquippedSlot(item) >= 0; }
  bool IsAnyWorn(ItemType type) const;
  BaseInventoryObject* InSlot(ItemType type, int slot) const;
  bool Wear(ItemType type, int slot, BaseInventoryObject* item);
  void TakeOff(ItemType type, const BaseInventoryObject* item = nullptr);  // none: all of that kind
  void SetBossKey(int slot, bool owned);

  void InitializeObjects();
  void LoadBaseInventoryObjects(ItemType type);
  void OnLocalizationChange();
  static void TranslateObject(BaseInventoryObject& item);

  std::array<Family, 6> families;  // by kind
  std::array<bool, NUM_BOSS_KEYS> ownBossKeys{};
  engine::Ref<engine::Object> mainObject;  // holds all items
  ItemType lastAddedObjectType = ItemType::Bead;
  std::vector<std::string> ObjectsConvertedToTears;
  std::string currentLanguage;  // of the texts in the items
};
