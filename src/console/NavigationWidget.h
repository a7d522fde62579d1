#pragma once
#include "ui/UIWidget.h"

namespace engine {
class Button;
class Selectable;
}  // namespace engine

// For developers: a list of the level's altars and doors. The level is paused until one is chosen; then the player is
// moved there.
class NavigationWidget : public UIWidget {
  COMPONENT(NavigationWidget, UIWidget)
  // Authored.
  engine::Ref<engine::Object> buttonTemplate;  // has a Button, a Text and a NavigationButton
  engine::Ref<engine::Object> list;
  int ButtonFontSize = 10;

  void Show(bool b);  // stays hidden in a level without altars and doors
  void GenerateList();
  void DestroyList();
  void CreateButton(const std::string& identificativeName, const glm::vec3& position);

 protected:
  void Wake() override;
  void Tick() override;

 private:
  engine::Ref<engine::Button> firstButton, previousButton;
};

class NavigationButton : public engine::Component {
  COMPONENT(NavigationButton, engine::Component)
  glm::vec3 destination{0};

  void ButtonPressed();
};

// For authors: turns the links between controls by a quarter, so that a row can become a column. Unused so far.
class NavigationRotation : public engine::Component {
  COMPONENT(NavigationRotation, engine::Component)
  std::vector<engine::Ref<engine::Selectable>> selectables;  // authored

  void RotateNavigation();
};
