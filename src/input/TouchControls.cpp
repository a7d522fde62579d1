#include "input/TouchControls.h"

#include <algorithm>

#include "core/util/Text.h"
#include "engine/app/Application.h"
#include "engine/interface/Canvas.h"
#include "engine/picture/Window.h"
#include "screen/ScreenManager.h"

DESCRIBE(TouchScreen, FIELDS(controls))
DESCRIBE(TouchButton, FIELDS(element, pressedSprite, region))
DESCRIBE(TouchJoystick, FIELDS(rim, knob, reach, deadZone, moveToTouchPosition))
DESCRIBE(TouchJoystickArea, FIELDS(joystick))
DESCRIBE(CustomJoystickSnap, FIELDS(angles))

static engine::CustomController& TouchController() { return *engine::Input::Custom("TouchController"); }

// ---- TouchScreen

void TouchScreen::Wake() {
  Fit();
  ScreenManager::OnSettingsChanged.Add(this, &TouchScreen::Fit);
  if (engine::Application::OnPhone() || std::ranges::count(engine::Application::Arguments(), "--touch"))
    controls->Host().SetActive(true);
}

void TouchScreen::Fit() {
  const glm::vec2 pixels = glm::max(engine::Window::Size(), 1);
  const float scale =
      std::min(pixels.x / ScreenManager::HORIZONTAL_RESOLUTION, pixels.y / ScreenManager::VERTICAL_RESOLUTION);
  Need<engine::Canvas>().size = pixels;
  Need<engine::ScreenRect>().SetSize(pixels);
  Need<engine::ScreenRect>().SetAt(pixels / 2.f);
  controls->Host().SetLocalScale({scale, scale, 1});
  controls->SetSize(pixels / scale);
}

// ---- TouchButton

void TouchButton::SetFingers(int fingers) {
  const bool down = fingers > 0;
  if ((std::exchange(_fingers, fingers) > 0) == down) return;
  TouchController().SetButton(element, down);
  auto* image = Get<engine::Image>();
  if (!image || !pressedSprite) return;
  if (down) _restingSprite = image->sprite;
  image->sprite = down ? pressedSprite : _restingSprite;
}

// ---- TouchJoystick

void TouchJoystick::SetRawValue(glm::vec2 value) {
  constexpr int HorizontalAxis = 0, VerticalAxis = 10;
  TouchController().SetAxis(HorizontalAxis, value.x);
  TouchController().SetAxis(VerticalAxis, value.y);
}

// Only the rim moves to the finger; the stick's own object keeps its place in the layout.
void TouchJoystick::OnPointerDown(engine::PointerEvent* event) {
  if (_finger) return;
  _finger = event->finger;
  if (moveToTouchPosition) rim->SetAt(Host().ToLocal({event->position, 0}));
  OnDrag(event);
}

void TouchJoystick::OnDrag(engine::PointerEvent* event) {
  constexpr float kGain = 1.05f;  // so that a thumb which is not quite straight still pushes all the way
  if (_finger != event->finger) return;
  const glm::vec2 offset = glm::vec2(Host().ToLocal({event->position, 0})) - rim->At();
  const glm::vec2 push = offset / std::max(glm::length(offset), reach);
  knob->SetAt(push * reach);
  SetRawValue(glm::length(push) < deadZone ? glm::vec2(0) : glm::clamp(push * kGain, -1.f, 1.f));
}

void TouchJoystick::OnPointerUp(engine::PointerEvent* event) {
  if (_finger == event->finger) LetGo();
}

void TouchJoystick::LetGo() {
  if (!std::exchange(_finger, std::nullopt)) return;
  SetRawValue({0, 0});
  for (const auto& part : {rim, knob})
    if (part) part->SetAt({0, 0});
}

// ---- CustomJoystickSnap

void CustomJoystickSnap::Wake() {
  if (engine::Object* old = Host().Child("SnapTargets")) old->Destroy();
  engine::Object& snapTargetsParent = engine::Object::Create("SnapTargets", &Host());
  for (const float angle : angles) {
    engine::Object& target = engine::Object::Create(Formatted("%gº", angle), &snapTargetsParent);
    target.SetLocalPosition({std::sin(glm::radians(angle)), std::cos(glm::radians(angle)), 0});
    targets.emplace_back(&target);
  }
}

void CustomJoystickSnap::Tick() {
  if (targets.size() > 1) Need<TouchJoystick>().SetRawValue(targets[1]->LocalPosition());
}
