#pragma once
#include "engine/interface/Graphic.h"
#include "engine/picture/Material.h"

class BaseInventoryObject;
class EventsButton;

// An image that can be drawn without its colours.
class GreyableImage : public engine::Image {
  COMPONENT(GreyableImage, engine::Image)
  engine::Ref<engine::Material> greyMaterial;  // authored
  bool grey = false;

 protected:
  void Paint(const engine::Brush& brush) override;
};

// A cell of the item grid, or an equip slot beside it.
class NewInventory_GridItem : public engine::Component {
  COMPONENT(NewInventory_GridItem, engine::Component)
  // Authored.
  engine::Ref<engine::Image> frameBack, objectImage;
  engine::Ref<engine::Object> frameObj;  // has the image and the animator of the selection, and a grid cell's button
  engine::Ref<engine::Sprite> frameSelected;
  engine::Ref<engine::Sprite> backDisabled, backNothing, backUnEquipped, backEquipped;

  engine::Ref<BaseInventoryObject> inventoryObject;

  EventsButton* Button() const;
  void SetObject(BaseInventoryObject* invObj);
  void UpdateStatus(bool p_enabled, bool p_selected, bool p_equiped);
  void UpdateSelect(bool selected);
  void ActivateGrayscale() { SetGrey(true); }
  void DeactivateGrayscale() { SetGrey(false); }

 private:
  void SetGrey(bool grey);
};
