/*
 * Finds the icon and selection objects of one mark item by child name, gives the icon its sprite,
 * and greys both images when the item is disabled.
 */
#include "ui/map/NewMapMenuWidgetMarkItem.h"

DESCRIBE(NewMapMenuWidgetMarkItem, FIELDS(IconChildName, SelectionChildName))

void NewMapMenuWidgetMarkItem::SetInitialData(MapData::MarkType id, engine::Sprite* sprite, bool selected) {
  Sprite = Host().NeedChild(IconChildName).Get<engine::Image>();
  Selection = Host().Child(SelectionChildName);
  SelectionImage = Selection->GetBelow<engine::Image>(engine::Search::All);
  Sprite->sprite = sprite;
  Sprite->SetNativeSize();
  // Needs Selection, so it can't move above the lookups.
  SetSelected(selected);
  MarkId = id;
}

void NewMapMenuWidgetMarkItem::SetDisabled(bool disabled) {
  Sprite->colour = SelectionImage->colour = disabled ? engine::Colour(0.5f, 0.5f, 0.5f, 1) : engine::Colour::White();
}
