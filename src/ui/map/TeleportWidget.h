#pragma once
#include "engine/interface/Text.h"
#include "engine/tween/Tween.h"
#include "ui/controls/BasicUIBlockingWidget.h"

class EventsButton;
class TeleportDestination;

// The screen of a travel stone: an icon on a picture for each destination that is unlocked.
class TeleportWidget : public BasicUIBlockingWidget {
  COMPONENT(TeleportWidget, BasicUIBlockingWidget)
  using TeleportCancelDelegate = engine::Event<>;
  static inline TeleportCancelDelegate OnTeleportCancelled;  // it has closed, and the player stays

  // Authored.
  engine::Ref<engine::Sprite> teleportSprite, selectedTeleportSprite;
  engine::Ref<engine::Object> teleportRoot;  // a destination's selectedSlot counts its children
  engine::Ref<engine::Text> teleportDestinationText;
  engine::Ref<engine::Text> standsHere;  // says so of the stone that he stands at, which leads nowhere
  bool displaceTravelButon = true;       // the travel button glides from icon to icon
  engine::Ref<engine::ScreenRect> travelButton;
  glm::vec2 travelButtonOffset{4, 0};  // points from the icon
  engine::Ease movementEaseType = engine::Ease::Linear;
  float movementTime = 0.2f;  // seconds

  void SelectElement(int elementNumber);
  void ActivateElement(int slot);  // only the selected one

  // For on-screen buttons.
  void TouchAccept() { ActivateElement(currentSelected); }
  void TouchBack();

 protected:
  void OnWidgetShow() override;
  void OnWidgetHide() override;
  void Tick() override;

 private:
  struct TeleportObject {
    engine::Ref<engine::Image> image;
    engine::Ref<TeleportDestination> destination;
    engine::Ref<EventsButton> button;
  };

  void AddIcon(TeleportDestination& destination);
  void UpdateNavigation();
  static void UpdateNavigationFor(engine::Selectable& selectable, std::span<engine::Selectable* const> selectables);
  engine::Sequence FocusSlotSecure(int slot, bool ignoreSound);
  void ShowIcons(int selected);
  void UpdateOnDestination(int targetIdx);

  std::vector<TeleportObject> teleports;
  int currentSelected = -1;
  bool isCanceled = false, firstSelectionAfterShow = true;
  bool _travelling = false;  // a destination was taken, so back no longer cancels
};
