#pragma once
#include "engine/interface/Controls.h"
#include "engine/tween/Tween.h"

// A button that also reports being selected and being left.
class EventsButton : public engine::Pressable, public engine::Clickable {
  COMPONENT(EventsButton, engine::Pressable)
  // Authored.
  bool submitOnTouchSelected = true;  // false: a first touch selects it, and only a second one submits
  engine::BoundEvent onSelected, onClick;

  engine::Callback<engine::MoveEvent*> OnMoveCallback;  // called after the selection has moved on

  bool SubmitOnTouchSelected() const { return submitOnTouchSelected; }
  void Press() override;
  engine::BoundEvent& Clicks() override { return onClick; }
  void OnSelect(engine::InterfaceEvent* event) override;
  void OnMove(engine::MoveEvent* event) override;
  void OnPointerDown(engine::PointerEvent* event) override;
  void OnPointerClick(engine::PointerEvent* event) override;

 private:
  bool _wasSelected = false;  // when the finger came down
};

// Gives one text of a MenuButton with ChangeAllTexts colours of its own. Unused so far.
class ButtonColor : public engine::Component {
  COMPONENT(ButtonColor, engine::Component)
  engine::Colour textColorDefault, textColorHighlighted, textColorDisabled;  // authored

  engine::Colour GetColor(bool highlighted, bool interactable) const;
};

// The looks and sounds of a menu entry. It needs a Button or an EventsButton on its object; the template ui/menu-entry
// has all of it.
class MenuButton : public engine::Component,
                   public engine::SelectHandler,
                   public engine::DeselectHandler,
                   public engine::MoveHandler {
  COMPONENT(MenuButton, engine::Component)
  enum class BUTTON_MOVEMENT_SOUND { CLASSIC, NONE, HORIZONTAL, VERTICAL, BOTH };  // CLASSIC: if it has a neighbour

  // Authored.
  engine::Ref<engine::Text> buttonText;
  engine::Colour textColorDefault, textColorHighlighted, textColorDisabled;
  bool ChangeText = true;                                     // without a buttonText, take the first text below it
  bool ChangeAllTexts = false;                                // colour every text below it
  engine::Ref<engine::Object> selectedChild, selectedChild2;  // shown while it is selected
  BUTTON_MOVEMENT_SOUND whenToSoundOnMove = BUTTON_MOVEMENT_SOUND::CLASSIC;
  std::string OnMoveAudio, OnClickAudio;
  engine::BoundEvent OnSelectAction;
  bool useDisplacement = false;  // displacementRect slides while it is selected
  engine::Ref<engine::ScreenRect> displacementRect;
  glm::vec2 displacement{0};  // points

  engine::Event<MenuButton*> OnMenuButtonSelected;

  void OnSelect(engine::InterfaceEvent* event) override;
  void OnDeselect(engine::InterfaceEvent* event) override;  // menus also call it to refresh the colours
  void OnMove(engine::MoveEvent* event) override;
  void ShowSelected(bool selected);  // its colours also depend on whether it can be used

 protected:
  void Wake() override;
  void Begin() override { InheritedStart(); }
  virtual void InheritedAwake() {}
  virtual void InheritedStart() {}
  virtual void OnSelectInherited() {}
  virtual void OnDeselectedInherited() {}

 private:
  void TaskOnClick();
  void MakeClickable();
  void ColourAllTexts(bool highlighted);
  void Slide(glm::vec2 to, float seconds);
  bool SoundsOn(engine::MoveDirection direction) const;
  bool aloneButton() const;

  engine::Ref<engine::Selectable> _control;
  glm::vec2 initPos{0};
  engine::Tween _slide;
};

// A menu entry that is half transparent unless it is selected or under the pointer. Unused so far.
class OrvaneButton : public MenuButton, public engine::PointerEnterHandler, public engine::PointerExitHandler {
  COMPONENT(OrvaneButton, MenuButton)
  void showButtonFocusEffect(bool show);
  void OnPointerEnter(engine::PointerEvent*) override { Focus(true); }
  void OnPointerExit(engine::PointerEvent*) override { Focus(false); }

 protected:
  void InheritedAwake() override;
  void InheritedStart() override;
  void OnSelectInherited() override { Focus(true); }
  void OnDeselectedInherited() override { Focus(false); }

 private:
  void Focus(bool on);

  engine::Ref<engine::Image> buttonImage;
  engine::Colour buttonImageColor;
  bool enabledButton = false;  // the focus is shown
};

// The entry of a boss-rush course, which may still be locked.
class BossRushButton : public engine::Component {
  COMPONENT(BossRushButton, engine::Component)
  engine::Ref<engine::Object> EnableImage, LockedImage;  // authored

  void SetData(int index, bool unlocked);
};
