#pragma once
#include "engine/interface/Graphic.h"
#include "map/MapData.h"

// One kind of mark in the bar from which the player chooses on the map screen.
class NewMapMenuWidgetMarkItem : public engine::Component {
  COMPONENT(NewMapMenuWidgetMarkItem, engine::Component)
  std::string IconChildName = "Icon", SelectionChildName = "Selection";  // authored

  MapData::MarkType MarkId{};

  void SetInitialData(MapData::MarkType id, engine::Sprite* sprite, bool selected);  // before the other two
  void SetSelected(bool selected) { Selection->SetActive(selected); }
  void SetDisabled(bool disabled);

 private:
  engine::Ref<engine::Image> Sprite, SelectionImage;
  engine::Ref<engine::Object> Selection;
};
