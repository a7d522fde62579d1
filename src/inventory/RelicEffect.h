#pragma once
#include "inventory/ItemListener.h"
#include "inventory/Items.h"

// Base of the effects that only need to know whether their relic is worn.
class RelicEffect : public engine::Component, public ItemListener {
  COMPONENT(RelicEffect, engine::Component)
  engine::Ref<::Relic> Relic;

  void OnEquipInventoryObject() override { OnEquipEffect(); }
  void OnUnEquipInventoryObject() override { OnUnEquipEffect(); }

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}       // in every frame, worn or not
  virtual void OnEquipEffect() {}  // also while a slot is loaded from the menu, when there is no player
  virtual void OnUnEquipEffect() {}

  void Wake() final;
  void Begin() final { OnStart(); }
  void Tick() final { OnUpdate(); }
};
