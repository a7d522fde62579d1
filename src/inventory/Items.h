#pragma once
#include "engine/base/Event.h"
#include "engine/content/Assets.h"
#include "engine/picture/Sprite.h"
#include "engine/scene/Component.h"
#include "inventory/ItemListener.h"

enum class ItemType { Relic, Prayer, Bead, Quest, Collectible, Sword };

// Base of every item. InventoryManager makes one object for each template below content/templates/Inventory, whether
// the item is owned or not. The object's other components are the item's effects: see ObjectEffect and ItemListener.
class BaseInventoryObject : public engine::Component {
  COMPONENT(BaseInventoryObject, engine::Component)
  // How many items of a kind earn its achievement.
  static constexpr int TOTAL_NUMBER_OF_PRAYERS_FOR_AC16 = 13, TOTAL_NUMBER_OF_RELIC_FOR_AC17 = 7,
                       TOTAL_NUMBER_OF_BEADS_FOR_AC18 = 30, TOTAL_NUMBER_OF_COLLECTIBLE_FOR_AC19 = 44,
                       TOTAL_NUMBER_OF_SWORD_FOR_AC20 = 9;

  // Authored.
  std::string id;  // two capitals for the kind and a number: "RB01"
  engine::Ref<engine::Sprite> picture;
  bool carryonstart = false;  // owned from the start
  bool preserveInNewGamePlus = false;

  std::string caption, description, lore;  // in the current language, from content/texts/Inventory/Languages
  bool IsOwned = false;                    // a death clears it; ask InventoryManager::IsOwned instead

  virtual ItemType GetItemType() const = 0;
  virtual bool IsEquipable() const { return false; }
  virtual bool AskForPercentageCompletition() const { return false; }  // items of this kind can count for completion
  virtual bool AddPercentageCompletition() const { return false; }     // this item does
  virtual bool IsDecipherable() const { return false; }
  virtual bool IsDeciphered() const { return true; }
  virtual bool HasLore() const { return true; }
  virtual std::string NameWhenFound() const { return caption; }
  std::string GetBaseTranslationID() const { return Class().name + "/" + id; }
  std::string GetInternalId() const;  // "Relic__RE01"

  // Only InventoryManager calls these. Each sends its message to the item's effects.
  void Add();
  void Remove();
  void Reset();
  void ZerizazuDead() { Tell(&ItemListener::OnZerizazuDead); }
  void HitEnemy(const Hit& hit) { Tell(&ItemListener::OnHitEnemy, hit); }
  void KillEnemy(Enemy& enemy) { Tell(&ItemListener::OnKillEnemy, enemy); }
  void HitReceived(const Hit& hit) { Tell(&ItemListener::OnHitReceived, hit); }
  void BreakableBreak(BreakableObject& broken) { Tell(&ItemListener::OnBreakBreakable, broken); }
  void ZerizazuHealthChanged(float life) { Tell(&ItemListener::OnZerizazuHealthChanged, life); }
  void NumberOfCurrentFlasksChanged(float flasks) { Tell(&ItemListener::OnNumberOfCurrentFlasksChanged, flasks); }

  void RemoveAllObjectEffets();  // by force, those that are applied
  bool WillBlockSwords() const;  // one of its effects locks the sword heart (ObjectEffect::BlocksSwords)

 protected:
  template <class Message, class... Arguments>
  void Tell(Message message, Arguments&... arguments) {
    for (ItemListener* listener : Host().GetAll<ItemListener>())
      engine::Guarded("item effect", [&] { (listener->*message)(arguments...); });
  }

 private:
  void CountForAchievement() const;
};

// An item that goes into an equipment slot; its effects work only while it is equipped.
class EquipableInventoryObject : public BaseInventoryObject {
  COMPONENT(EquipableInventoryObject, BaseInventoryObject)
  bool UsePercentageCompletition = true;  // authored
  bool IsEquiped = false;

  bool IsEquipable() const override { return true; }
  bool AskForPercentageCompletition() const override { return true; }
  bool AddPercentageCompletition() const override { return UsePercentageCompletition; }
  void Equip();
  void UnEquip();
  void Use();  // a prayer is cast
};

class Relic : public EquipableInventoryObject {
  COMPONENT(Relic, EquipableInventoryObject)
  ItemType GetItemType() const override { return ItemType::Relic; }
};

class RosaryBead : public EquipableInventoryObject {
  COMPONENT(RosaryBead, EquipableInventoryObject)
  struct Id {
    static constexpr std::string_view PigeonSkull = "RB01", UvulaProclamation = "RB04", HollowPearl = "RB05",
                                      BallOfHair = "RB06", FrozenOlive = "RB10", RedWaxSmallBall = "RB17",
                                      RedWaxMediumBall = "RB18", RedWaxBigBall = "RB19", LimestoneRingFinger = "RB22",
                                      BlueWaxSmallBall = "RB24", BlueWaxMediumBall = "RB25", BlueWaxBigBall = "RB26",
                                      PelicanEffigy = "RB28";
  };
  ItemType GetItemType() const override { return ItemType::Bead; }
};

// A sword heart: an item that is set into the sword, not the weapon itself.
class Sword : public EquipableInventoryObject {
  COMPONENT(Sword, EquipableInventoryObject)
  struct Id {
    static constexpr std::string_view SteamingIncenseHeart = "HE01";
  };
  ItemType GetItemType() const override { return ItemType::Sword; }
};

class Prayer : public EquipableInventoryObject {
  COMPONENT(Prayer, EquipableInventoryObject)
  enum class PrayerType { Laments, Thanksgiving, Hymn };
  struct Id {
    static constexpr std::string_view DistressingChant = "PR04";
  };

  // Authored.
  int decipherMax = 0;
  int fervourNeeded = 20;
  PrayerType prayerType = PrayerType::Laments;
  float EffectTime = 0;  // seconds that the prayer lasts; Wake raises it to the longest of its timed effects

  int CurrentDecipher = 0;

  ItemType GetItemType() const override { return ItemType::Prayer; }
  bool IsDecipherable() const override { return true; }
  void ResetDecipher() { CurrentDecipher = 0; }
  void AddDecipher(int number);

 protected:
  void Wake() override;
};

class QuestItem : public BaseInventoryObject {
  COMPONENT(QuestItem, BaseInventoryObject)
  ItemType GetItemType() const override { return ItemType::Quest; }
};

// A bone that the player finds and brings to the ossuary.
class CollectibleItem : public BaseInventoryObject {
  COMPONENT(CollectibleItem, BaseInventoryObject)
  bool UsePercentageCompletition = true;  // authored

  ItemType GetItemType() const override { return ItemType::Collectible; }
  bool HasLore() const override { return false; }
  bool AskForPercentageCompletition() const override { return true; }
  bool AddPercentageCompletition() const override { return UsePercentageCompletition; }
  bool ClaimedInOssuary() const;
  void SetClaimedInOssuary(bool claimed) const;
};

// The tears that are paid instead of an item which the player already owns. It is in no catalogue.
class TearsObject : public BaseInventoryObject {
  COMPONENT(TearsObject, BaseInventoryObject)
  float TearsForDuplicatedObject = 1200;  // authored
  std::string Amount(float tears) const;  // "250 Tears of Ash"
  std::string NameWhenFound() const override { return Amount(TearsForDuplicatedObject); }
  ItemType GetItemType() const override { return ItemType::Quest; }
};

// An item's texts and picture as a data asset, for things that are shown like an item but can't be owned.
class BaseElement : public engine::DataAsset {
  DESCRIBED(BaseElement, engine::DataAsset)
  std::string id, caption, description, lore;
  engine::Ref<engine::Sprite> picture;
  bool carryonstart = false;
};
