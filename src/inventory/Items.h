#pragma once
#include "engine/picture/Sprite.h"
#include "engine/scene/Component.h"

enum class ItemType { Relic, Prayer, Bead, Quest, Collectible, Sword };

// Something that the player can own. Each item of the game is an object of its own for the whole run, made from a
// template below content/templates/Inventory. What it does is said by the other components of that object: they answer
// messages such as "OnAddInventoryObject" and "OnEquipInventoryObject".
class BaseInventoryObject : public engine::Component {
  COMPONENT(BaseInventoryObject, engine::Component)
  // Authored.
  std::string id;  // two letters for the kind and a number
  engine::Ref<engine::Sprite> picture;
  bool carryonstart = false;  // owned from the start
  bool preserveInNewGamePlus = false;

  std::string caption, description, lore;  // in the current language
  bool IsOwned = false;

  virtual ItemType GetItemType() const = 0;
  virtual bool IsEquipable() const { return false; }
  virtual bool HasLore() const { return true; }
  virtual bool AddPercentageCompletition() const { return false; }  // the first one brings the player nearer to the end
  std::string GetBaseTranslationID() const { return Class().name + "/" + id; }
  std::string GetInternalId() const;

  // For the inventory alone.
  void Add();
  void Remove();
  void Reset();

 protected:
  void Tell(engine::OperationName message) { Host().Send(message); }

 private:
  void CountForAchievement() const;
};

// One that does something only while it is worn.
class EquipableInventoryObject : public BaseInventoryObject {
  COMPONENT(EquipableInventoryObject, BaseInventoryObject)
  bool UsePercentageCompletition = true;  // authored
  bool IsEquiped = false;

  bool IsEquipable() const override { return true; }
  bool AddPercentageCompletition() const override { return UsePercentageCompletition; }
  void Equip();
  void UnEquip();
  void Use();
  void OnZerizazuDead();
};

class Relic : public EquipableInventoryObject {
  COMPONENT(Relic, EquipableInventoryObject)
  ItemType GetItemType() const override { return ItemType::Relic; }
};

class RosaryBead : public EquipableInventoryObject {
  COMPONENT(RosaryBead, EquipableInventoryObject)
  ItemType GetItemType() const override { return ItemType::Bead; }
};

// A heart for the sword.
class Sword : public EquipableInventoryObject {
  COMPONENT(Sword, EquipableInventoryObject)
  ItemType GetItemType() const override { return ItemType::Sword; }
};

class Prayer : public EquipableInventoryObject {
  COMPONENT(Prayer, EquipableInventoryObject)
  enum class PrayerType { Laments, Thanksgiving, Hymn };
  // Authored.
  int decipherMax = 0;
  int fervourNeeded = 20;
  PrayerType prayerType = PrayerType::Laments;

  int CurrentDecipher = 0;

  ItemType GetItemType() const override { return ItemType::Prayer; }
  void ResetDecipher() { CurrentDecipher = 0; }
  void AddDecipher(int number);
};

class QuestItem : public BaseInventoryObject {
  COMPONENT(QuestItem, BaseInventoryObject)
  ItemType GetItemType() const override { return ItemType::Quest; }
};

// The bones for the ossuary.
class CollectibleItem : public BaseInventoryObject {
  COMPONENT(CollectibleItem, BaseInventoryObject)
  bool UsePercentageCompletition = true;  // authored

  ItemType GetItemType() const override { return ItemType::Collectible; }
  bool HasLore() const override { return false; }
  bool AddPercentageCompletition() const override { return UsePercentageCompletition; }
  bool ClaimedInOssuary() const;
  void SetClaimedInOssuary(bool claimed) const;
};

// What the player gets instead of something that he has.
class TearsObject : public BaseInventoryObject {
  COMPONENT(TearsObject, BaseInventoryObject)
  float TearsForDuplicatedObject = 1200;  // authored
  ItemType GetItemType() const override { return ItemType::Quest; }
};
