/*
 * Moves one highlight between the entries of a menu. Begin subscribes to each listed button, and
 * the event of a selected one starts a slide to the marker paired with it.
 */
#include "engine/interface/ScreenRect.h"
#include "ui/controls/MenuButton.h"

struct ButtonAndMarker {
  RECORD(ButtonAndMarker)
  engine::Ref<MenuButton> button;
  engine::Ref<engine::ScreenRect> marker;  // where the highlight goes for it
};

// A menu's highlight, which slides to the marker of the selected button. Unused so far.
class MoveTowardsSelectedButton : public engine::Component {
  COMPONENT(MoveTowardsSelectedButton, engine::Component)
  // Authored.
  float travelSeconds = 0.2f;
  std::vector<ButtonAndMarker> buttonsAndPositionMarkers;

 protected:
  // Each entry needs both a button and a marker, as both are dereferenced. The marker is captured
  // here, so later changes to the list have no effect.
  void Begin() override {
    for (const ButtonAndMarker& entry : buttonsAndPositionMarkers)
      entry.button->OnMenuButtonSelected.Add(this,
                                             [this, marker = entry.marker.Get()](MenuButton*) { SlideTo(*marker); });
  }

 private:
  void SlideTo(const engine::ScreenRect& marker) {
    engine::ScreenRect* const rt = &Need<engine::ScreenRect>();
    // Ends a slide still under way, which would otherwise go on pulling towards the previous
    // marker.
    engine::Tween::Kill(*rt);
    // Sharing the marker's parent lets marker.At() serve as the target for the highlight's own
    // position.
    Host().SetParent(marker.Host().Parent(), false);
    engine::Tween::Value(
        rt, [rt] { return rt->At(); }, [rt](glm::vec2 at) { rt->SetAt(at); }, marker.At(), travelSeconds,
        {.ease = engine::Ease::InOutQuad});
  }
};

DESCRIBE(ButtonAndMarker, FIELDS(button, marker))
DESCRIBE(MoveTowardsSelectedButton, FIELDS(travelSeconds, buttonsAndPositionMarkers))
