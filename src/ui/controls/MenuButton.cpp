/*
 * Gives menu entries their behaviour, colours, sounds and movement. EventsButton is the control
 * that turns input into bound events; MenuButton sits beside a control on the same object, listens
 * to its clicks and reacts to selection. Subclasses of MenuButton add to it through the Inherited
 * hooks, which run in the middle of its own steps, so the order of those steps matters.
 */
#include "ui/controls/MenuButton.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"

DESCRIBE(EventsButton, FIELDS(submitOnTouchSelected, onSelected, onClick))
DESCRIBE(ButtonColor, FIELDS(textColorDefault, textColorHighlighted, textColorDisabled))
DESCRIBE(MenuButton, FIELDS(buttonText, textColorDefault, textColorHighlighted, textColorDisabled, ChangeText,
                            ChangeAllTexts, selectedChild, selectedChild2, whenToSoundOnMove, OnMoveAudio, OnClickAudio,
                            OnSelectAction, useDisplacement, displacementRect, displacement))
DESCRIBE(OrvaneButton)
DESCRIBE(BossRushButton, FIELDS(EnableImage, LockedImage))

// ---- EventsButton

void EventsButton::Press() {
  if (Running() && Interactable()) onClick();
}

void EventsButton::OnSelect(engine::InterfaceEvent* event) {
  Pressable::OnSelect(event);
  if (Running() && Interactable()) onSelected();
}

void EventsButton::OnMove(engine::MoveEvent* event) {
  Pressable::OnMove(event);
  OnMoveCallback(event);
}

void EventsButton::OnPointerDown(engine::PointerEvent* event) {
  // Noted before the base class handles the press, so that a selection made by this very touch
  // does not count as an earlier one.
  _wasSelected = Selected();
  Pressable::OnPointerDown(event);
}

void EventsButton::OnPointerClick(engine::PointerEvent* event) {
  // With submitOnTouchSelected off, a click on an entry that was not yet selected ends here and
  // submits nothing.
  if (submitOnTouchSelected || _wasSelected) Pressable::OnPointerClick(event);
}

// ---- MenuButton

engine::Colour ButtonColor::GetColor(bool highlighted, bool interactable) const {
  // Disabled wins over highlighted.
  return !interactable ? textColorDisabled : highlighted ? textColorHighlighted : textColorDefault;
}

void MenuButton::Wake() {
  // Found first, because ColourAllTexts reads from it whether the entry can be used.
  _control = Get<engine::Selectable>();
  if (ChangeAllTexts) ColourAllTexts(false);
  // The resting place, read once. Slides go to it or to it plus displacement, so interrupted ones
  // do not add up.
  if (useDisplacement) initPos = displacementRect->At();
  if (auto* clickable = Get<engine::Clickable>()) clickable->Clicks().Add(this, &MenuButton::TaskOnClick);
  if (ChangeText && !buttonText) buttonText = Host().GetBelow<engine::Text>(engine::Search::All);
  // Must come before MakeClickable. OrvaneButton looks for its Image in this hook, and would
  // otherwise pick up the clear one added for touches and later raise its alpha.
  InheritedAwake();
  MakeClickable();
}

// Touches only land on a graphic.
void MenuButton::MakeClickable() {
  // An Image that is already there is switched on, even if it was authored as off.
  if (auto* image = Get<engine::Image>()) return image->SetEnabled(true);
  Host().Add<engine::Image>()->colour = engine::Colour::Clear();
}

void MenuButton::OnSelect(engine::InterfaceEvent*) {
  constexpr float kSlideSeconds = 0.5f;
  ShowSelected(true);
  // The colours are set by now, so a subclass can still change their alpha. Listeners and the
  // authored action follow last.
  OnSelectInherited();
  Slide(initPos + displacement, kSlideSeconds);
  OnMenuButtonSelected(this);
  OnSelectAction();
}

void MenuButton::OnDeselect(engine::InterfaceEvent*) {
  constexpr float kSlideSeconds = 0.2f;
  ShowSelected(false);
  OnDeselectedInherited();
  Slide(initPos, kSlideSeconds);
}

void MenuButton::ShowSelected(bool selected) {
  if (buttonText) buttonText->colour = selected ? textColorHighlighted : textColorDefault;
  // Runs after buttonText was coloured and so has the last word on it if it lies below this
  // object. Only this path uses the disabled colour.
  if (ChangeAllTexts) ColourAllTexts(selected);
  if (selectedChild) selectedChild->SetActive(selected);
  if (selectedChild2) selectedChild2->SetActive(selected);
}

void MenuButton::ColourAllTexts(bool highlighted) {
  // Without a control the entry counts as usable.
  const bool interactable = !_control || _control->interactable;
  const engine::Colour usual = !interactable ? textColorDisabled
                               : highlighted ? textColorHighlighted
                                             : textColorDefault;
  for (engine::Text* text : Host().GetAllBelow<engine::Text>(engine::Search::All)) {
    // A ButtonColor on the text itself overrides the colours of the entry.
    const auto* own = text->Get<ButtonColor>();
    text->colour = own ? own->GetColor(highlighted, interactable) : usual;
  }
}

void MenuButton::Slide(glm::vec2 to, float seconds) {
  if (!useDisplacement) return;
  // The earlier slide has to end first, or two tweens would write the position of the same
  // rectangle.
  _slide.Kill();
  engine::ScreenRect* rect = displacementRect;
  _slide = engine::Tween::Value(
      rect, [rect] { return rect->At(); }, [rect](glm::vec2 at) { rect->SetAt(at); }, to, seconds,
      {.ease = engine::Ease::InOutQuad});
}

void MenuButton::OnMove(engine::MoveEvent* event) {
  if (event && SoundsOn(event->direction)) Core::Audio->PlayOneShot(OnMoveAudio);
}

bool MenuButton::SoundsOn(engine::MoveDirection direction) const {
  using enum BUTTON_MOVEMENT_SOUND;
  if (whenToSoundOnMove == CLASSIC) return !aloneButton();
  const bool sideways = direction == engine::MoveDirection::Left || direction == engine::MoveDirection::Right;
  // HORIZONTAL sounds for Left and Right and is silent for Up and Down; VERTICAL is the reverse.
  // NONE matches neither.
  return whenToSoundOnMove == BOTH || whenToSoundOnMove == (sideways ? HORIZONTAL : VERTICAL);
}

// Asked at each move, since a Column links its entries only after they have woken.
bool MenuButton::aloneButton() const {
  // Only explicit navigation with all four links empty counts as alone. In any other mode the
  // entry is taken to have neighbours.
  return _control && _control->navigation == engine::Selectable::Navigation::Explicit && !_control->up &&
         !_control->down && !_control->left && !_control->right;
}

void MenuButton::TaskOnClick() { Core::Audio->PlayOneShot(OnClickAudio); }

// ---- OrvaneButton

void OrvaneButton::InheritedAwake() {
  buttonImage = Get<engine::Image>();
  if (buttonImage) buttonImageColor = buttonImage->colour;
}

void OrvaneButton::InheritedStart() {
  // Shows the unfocused look directly, since Focus(false) does nothing while the flag is already
  // false.
  enabledButton = false;
  showButtonFocusEffect(false);
}

void OrvaneButton::Focus(bool on) {
  // Selection and pointer both end up here, so a second request for the same state changes
  // nothing.
  if (std::exchange(enabledButton, on) != on) showButtonFocusEffect(on);
}

void OrvaneButton::showButtonFocusEffect(bool show) {
  const float alpha = show ? 1 : 0.5f;
  // Takes red, green and blue from the colour found on waking and replaces only the alpha.
  if (buttonImage) buttonImage->colour = {buttonImageColor.r, buttonImageColor.g, buttonImageColor.b, alpha};
  if (buttonText) buttonText->colour.a = alpha;
}

// ---- BossRushButton

void BossRushButton::SetData(int, bool unlocked) {
  // Set before the refresh below, which reads it to choose between the usual and the disabled
  // colours.
  if (auto* control = Get<engine::Selectable>()) control->interactable = unlocked;
  if (EnableImage) EnableImage->SetActive(unlocked);
  if (LockedImage) LockedImage->SetActive(!unlocked);
  // Brings the entry back to its unselected look in the colours that now apply. The null event is
  // fine, as MenuButton does not use it.
  if (auto* entry = Get<MenuButton>()) entry->OnDeselect(nullptr);
}
