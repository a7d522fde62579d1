/*
 * Gives the general operations of an inventory class a typed name for each kind of item, and holds
 * no state of its own. A call takes an item or an id as an ItemOrId, the private Find turns it
 * into a pointer of the right class, and All passes it to the subclass's general operation. Items
 * come back through static_cast, which checks nothing at run time, so the code relies on the
 * subclass keeping the kinds apart.
 */
#pragma once
#include <concepts>
#include <vector>

#include "inventory/Items.h"

// An argument that is either an item of the class T or its id; nullptr and "" stand for none.
template <class T>
struct ItemOrId {
  ItemOrId(T* given) : item(given) {}
  ItemOrId(const engine::Ref<T>& given) : item(given) {}
  // nullptr needs its own overload: in C++20 it also converts to string_view by way of const
  // char*, so the template below would take it and read a null pointer as text.
  ItemOrId(std::nullptr_t) {}
  // A template, because an implicit conversion may contain only one user-defined step: a
  // std::string that first had to become a string_view could not go on to become an ItemOrId.
  template <std::convertible_to<std::string_view> Text>
  ItemOrId(const Text& given) : id(given) {}

  T* item = nullptr;
  // Not a copy: the text must outlive the ItemOrId. An argument lives long enough for the call,
  // but a stored ItemOrId may not be so lucky.
  std::string_view id;
};

// The operations of InventoryManager, its only subclass, under the names that they have for each kind of item:
// AddRelic("RE01") is AddBaseObject for relics. New code can do without them.
template <class Inventory>
class ItemsByKind {
 public:
  using Items = std::vector<engine::Ref<BaseInventoryObject>>;

  Relic* GetRelic(std::string_view id) const { return Find<Relic>(id); }
  RosaryBead* GetRosaryBead(std::string_view id) const { return Find<RosaryBead>(id); }
  Prayer* GetPrayer(std::string_view id) const { return Find<Prayer>(id); }
  Sword* GetSword(std::string_view id) const { return Find<Sword>(id); }
  QuestItem* GetQuestItem(std::string_view id) const { return Find<QuestItem>(id); }
  CollectibleItem* GetCollectibleItem(std::string_view id) const { return Find<CollectibleItem>(id); }

  // A given pointer goes straight to AddBaseObject. An id is looked up first, and the result is
  // passed on as it is, null included.
  bool AddRelic(ItemOrId<Relic> item) { return All().AddBaseObject(Find(item)); }
  bool AddRosaryBead(ItemOrId<RosaryBead> item) { return All().AddBaseObject(Find(item)); }
  bool AddPrayer(ItemOrId<Prayer> item) { return All().AddBaseObject(Find(item)); }
  bool AddSword(ItemOrId<Sword> item) { return All().AddBaseObject(Find(item)); }
  bool AddQuestItem(ItemOrId<QuestItem> item) { return All().AddBaseObject(Find(item)); }
  bool AddCollectibleItem(ItemOrId<CollectibleItem> item) { return All().AddBaseObject(Find(item)); }

  bool RemoveRelic(ItemOrId<Relic> item) { return All().RemoveBaseObject(Find(item)); }
  bool RemoveRosaryBead(ItemOrId<RosaryBead> item) { return All().RemoveBaseObject(Find(item)); }
  bool RemovePrayer(ItemOrId<Prayer> item) { return All().RemoveBaseObject(Find(item)); }
  bool RemoveSword(ItemOrId<Sword> item) { return All().RemoveBaseObject(Find(item)); }
  bool RemoveQuestItem(ItemOrId<QuestItem> item) { return All().RemoveBaseObject(Find(item)); }
  bool RemoveCollectibleItem(ItemOrId<CollectibleItem> item) { return All().RemoveBaseObject(Find(item)); }

  bool IsRelicOwned(ItemOrId<Relic> item) const { return All().IsOwned(Find(item)); }
  bool IsRosaryBeadOwned(ItemOrId<RosaryBead> item) const { return All().IsOwned(Find(item)); }
  bool IsPrayerOwned(ItemOrId<Prayer> item) const { return All().IsOwned(Find(item)); }
  bool IsSwordOwned(ItemOrId<Sword> item) const { return All().IsOwned(Find(item)); }
  bool IsQuestItemOwned(ItemOrId<QuestItem> item) const { return All().IsOwned(Find(item)); }
  bool IsCollectibleItemOwned(ItemOrId<CollectibleItem> item) const { return All().IsOwned(Find(item)); }

  Items GetAllRelics() const { return All().GetAll(ItemType::Relic); }
  Items GetAllRosaryBeads() const { return All().GetAll(ItemType::Bead); }
  Items GetAllPrayers() const { return All().GetAll(ItemType::Prayer); }
  Items GetAllSwords() const { return All().GetAll(ItemType::Sword); }
  Items GetAllQuestItems() const { return All().GetAll(ItemType::Quest); }
  Items GetAllCollectibleItems() const { return All().GetAll(ItemType::Collectible); }

  // These hand on the reference from GetOwned, while the GetAll functions above return a vector by
  // value. Loop over a copy when the loop adds or removes items, as the list may change.
  const Items& GetRelicsOwned() const { return All().GetOwned(ItemType::Relic); }
  const Items& GetRosaryBeadOwned() const { return All().GetOwned(ItemType::Bead); }
  const Items& GetPrayersOwned() const { return All().GetOwned(ItemType::Prayer); }
  const Items& GetSwordsOwned() const { return All().GetOwned(ItemType::Sword); }
  const Items& GetQuestItemOwned() const { return All().GetOwned(ItemType::Quest); }
  const Items& GetCollectibleItemOwned() const { return All().GetOwned(ItemType::Collectible); }
  // Filters a copy, so the owned list stays whole: from Laments, Hymn, Laments a call for Hymn
  // returns one prayer. The cast needs a list of nothing but prayers, with no null entries.
  Items GetPrayersOwned(Prayer::PrayerType type) const {
    Items prayers = GetPrayersOwned();
    std::erase_if(prayers, [type](const auto& item) { return static_cast<Prayer&>(*item).prayerType != type; });
    return prayers;
  }

  bool IsRelicEquipped(ItemOrId<Relic> item) const { return All().IsInSlot(Find(item)); }
  bool IsRosaryBeadEquipped(ItemOrId<RosaryBead> item) const { return All().IsInSlot(Find(item)); }
  bool IsPrayerEquipped(ItemOrId<Prayer> item) const { return All().IsInSlot(Find(item)); }
  bool IsSwordEquipped(ItemOrId<Sword> item) const { return All().IsInSlot(Find(item)); }

  bool IsAnyRelicEquipped() const { return All().IsAnyEquipped(ItemType::Relic); }
  bool IsAnyRosaryBeadEquiped() const { return All().IsAnyEquipped(ItemType::Bead); }
  bool IsAnyPrayerEquipped() const { return All().IsAnyEquipped(ItemType::Prayer); }
  bool IsAnySwordHeartEquiped() const { return All().IsAnyEquipped(ItemType::Sword); }
  // Inventory is still incomplete when this base is instantiated. Its constant can be named here
  // because the body is compiled only once the function is used.
  bool IsTrueSwordHeartEquiped() const { return IsSwordEquipped(Inventory::TRUE_SWORD_ID) && IsAnySwordHeartEquiped(); }

  // The cast is right as long as a slot of this kind holds nothing but relics. A null result stays
  // null.
  Relic* GetRelicInSlot(int slot) const { return static_cast<Relic*>(All().GetInSlot(ItemType::Relic, slot)); }
  RosaryBead* GetRosaryBeadInSlot(int slot) const {
    return static_cast<RosaryBead*>(All().GetInSlot(ItemType::Bead, slot));
  }
  Prayer* GetPrayerInSlot(int slot) const { return static_cast<Prayer*>(All().GetInSlot(ItemType::Prayer, slot)); }
  Sword* GetSwordInSlot(int slot) const { return static_cast<Sword*>(All().GetInSlot(ItemType::Sword, slot)); }

  // The slot number goes through unchanged, so its range is up to SetInSlot.
  bool SetRelicInSlot(int slot, ItemOrId<Relic> item) { return All().SetInSlot(ItemType::Relic, slot, Find(item)); }
  bool SetRosaryBeadInSlot(int slot, ItemOrId<RosaryBead> item) {
    return All().SetInSlot(ItemType::Bead, slot, Find(item));
  }
  bool SetPrayerInSlot(int slot, ItemOrId<Prayer> item) { return All().SetInSlot(ItemType::Prayer, slot, Find(item)); }
  bool SetSwordInSlot(int slot, ItemOrId<Sword> item) { return All().SetInSlot(ItemType::Sword, slot, Find(item)); }

  int GetRelicSlot(const Relic* item) const { return All().GetBaseObjectEquippedSlot(item); }
  int GetRosaryBeadSlot(const RosaryBead* item) const { return All().GetBaseObjectEquippedSlot(item); }
  // The reverse of GetPrayerInSlot(int): a prayer gives its slot number. A plain 0 as the argument
  // picks the int version.
  int GetPrayerInSlot(const Prayer* item) const { return All().GetBaseObjectEquippedSlot(item); }
  int GetSwordInSlot(const Sword* item) const { return All().GetBaseObjectEquippedSlot(item); }

  // ---- for tools
  static const std::vector<std::string>& GetAllRelicsId() { return Inventory::GetAllIds(ItemType::Relic); }
  static const std::vector<std::string>& GetAllBeadsId() { return Inventory::GetAllIds(ItemType::Bead); }
  static const std::vector<std::string>& GetAllQuestItemsId() { return Inventory::GetAllIds(ItemType::Quest); }
  static const std::vector<std::string>& GetAllPrayersId() { return Inventory::GetAllIds(ItemType::Prayer); }
  static const std::vector<std::string>& GetAllCollectibleItemsId() {
    return Inventory::GetAllIds(ItemType::Collectible);
  }
  static const std::vector<std::string>& GetAllSwordsId() { return Inventory::GetAllIds(ItemType::Sword); }

 private:
  // Valid only because this object is the base part of an Inventory; an ItemsByKind must not be
  // created on its own.
  const Inventory& All() const { return static_cast<const Inventory&>(*this); }
  Inventory& All() { return static_cast<Inventory&>(*this); }

  // AddRelic("RE01") arrives with a null item, so the id and the kind of Relic go to
  // GetBaseObject, and the result is cast to Relic*. nullptr and "" both end in a lookup of the
  // empty id.
  template <class T>
  T* Find(ItemOrId<T> given) const {
    return given.item ? given.item
                      : static_cast<T*>(All().GetBaseObject(given.id, Inventory::KindOf(T::StaticClass())));
  }
};
