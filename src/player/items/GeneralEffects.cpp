// Small effects that suit any kind of item.
#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "effects/GhostTrailGenerator.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "inventory/ObjectEffect.h"
#include "player/Zerizazu.h"
#include "world/interactables/InventoryObjectInspector.h"

// Plays a sound when it is applied.
class ItemAudio : public ObjectEffect {
  COMPONENT(ItemAudio, ObjectEffect)
  // Authored.
  std::string audioId;
  float delay = 0;  // seconds

 protected:
  bool OnApplyEffect() override {
    Core::Audio->PlaySfx(audioId, delay);
    return true;
  }
};
DESCRIBE(ItemAudio, FIELDS(audioId, delay))

// Keeps a flag set while it is applied.
class ItemFlag : public ObjectEffect {
  COMPONENT(ItemFlag, ObjectEffect)
  std::string flagName;  // authored

 protected:
  bool OnApplyEffect() override {
    Core::Events->SetFlag(flagName, true);
    return true;
  }
  void OnRemoveEffect() override { Core::Events->SetFlag(flagName, false); }
};
DESCRIBE(ItemFlag, FIELDS(flagName))

// Keeps the player's after-images on, in a colour of its own.
class ItemGhostTrail : public ObjectEffect {
  COMPONENT(ItemGhostTrail, ObjectEffect)
  engine::Colour color = engine::Colour::White();  // authored

 protected:
  bool OnApplyEffect() override {
    trail = Player()->Host().GetBelow<GhostTrailGenerator>();
    if (trail) prevColor = trail->TrailColor;
    return true;
  }
  void OnUpdate() override {
    if (!trail || trail->EnableGhostTrail || Player()->IsOnExecution) return;
    trail->EnableGhostTrail = true;
    trail->TrailColor = color;
  }
  void OnRemoveEffect() override {
    if (!trail) return;
    trail->TrailColor = prevColor;
    trail->EnableGhostTrail = false;
    trail = nullptr;
  }

 private:
  engine::Ref<GhostTrailGenerator> trail;
  engine::Colour prevColor;
};
DESCRIBE(ItemGhostTrail, FIELDS(color))

// Does nothing. To make the player invulnerable, use an ItemTemporalEffect. Unused so far.
SUBCLASS(Invulnerability, ObjectEffect)

// Turns its item into another one.
class ObjectEffect_ChangeItem : public ObjectEffect {
  COMPONENT(ObjectEffect_ChangeItem, ObjectEffect)
  // Authored.
  InventoryObjectInspector NewItem;
  bool addObject = false;  // false: its own item is only removed
  bool equip = false;      // the new item takes the slot of the old one

 protected:
  bool OnApplyEffect() override {
    InventoryManager& items = *Core::InventoryManager;
    const bool added = !addObject || items.AddBaseObject(NewItem.GetInvObject());
    const int slot = items.GetBaseObjectEquippedSlot(InvObj);
    const bool removed = added && items.RemoveBaseObject(InvObj);
    if (slot != -1 && equip) items.EquipBaseObject(NewItem.GetInvObject(), slot);
    return removed;
  }
};
DESCRIBE(ObjectEffect_ChangeItem, FIELDS(NewItem, addObject, equip))

// Plays the state whose PR202TeleportBehaviour takes the player back to his altar.
class ZerizazuTeleportToPriedieu : public ObjectEffect {
  COMPONENT(ZerizazuTeleportToPriedieu, ObjectEffect)
  std::string ZerizazuAnimatorState = "ReturnToHarbour";  // authored

 protected:
  bool OnApplyEffect() override {
    if (Core::Input->HasBlocker("INTERACTABLE")) return false;
    Player()->Animator->Play(engine::AnimatorId(ZerizazuAnimatorState), 0);
    return true;
  }
};
DESCRIBE(ZerizazuTeleportToPriedieu, FIELDS(ZerizazuAnimatorState))
