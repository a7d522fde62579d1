#pragma once
#include "engine/interface/Canvas.h"

class BasicUIBlockingWidget;

// Keeps one of a menu's entries selected while the menu is open, and none of them while it is closed.
class KeepFocus : public engine::Component {
  COMPONENT(KeepFocus, engine::Component)
  // Authored.
  std::vector<engine::Ref<engine::Object>> allowedObjects;
  engine::Ref<engine::Object> firstSelected;
  engine::Ref<engine::Group> checkGroup;  // the menu is open while this is visible and interactable; none: always
  engine::Ref<BasicUIBlockingWidget> parentBlockingWidget;  // and while this is active

  std::vector<engine::Ref<engine::Object>>& AllowedObjects() { return allowedObjects; }

 protected:
  void Wake() override;
  void Tick() override;

 private:
  static constexpr float ALPHA_EPSYLON = 0.9f;

  bool GroupIsOpen() const;
  bool MenuIsOpen() const;
  bool IsAllowed(const engine::Object* object) const;
  void SelectFirst();
  engine::Object* Fallback() const;

  engine::Ref<engine::Object> lastFocusObject;
  bool firstActivation = false;  // firstSelected has been selected once
};
