#pragma once

class BreakableObject;
class Enemy;
struct Hit;

// The messages that an item sends to the other components of its object, in their order.
struct ItemListener {
  virtual ~ItemListener() = default;

  // Every level load adds the owned items and equips the worn ones again, since it makes a new player.
  virtual void OnAddInventoryObject() {}
  virtual void OnRemoveInventoryObject() {}
  virtual void OnResetInventoryObject() {}  // after a death, and before the inventory is emptied
  virtual void OnEquipInventoryObject() {}
  virtual void OnUnEquipInventoryObject() {}
  virtual void OnUseInventoryObject() {}  // a prayer is cast

  // Only an equipped item tells these.
  virtual void OnHitEnemy(const Hit&) {}
  virtual void OnKillEnemy(Enemy&) {}
  virtual void OnHitReceived(const Hit&) {}
  virtual void OnBreakBreakable(BreakableObject&) {}
  virtual void OnZerizazuDead() {}
  virtual void OnZerizazuHealthChanged(float) {}
  virtual void OnNumberOfCurrentFlasksChanged(float) {}
};
