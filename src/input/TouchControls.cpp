/*
 * Turns fingers on the window into button and axis values of the custom controller
 * "TouchController". TouchScreen fits the layout to the window and remembers where each finger
 * came down. A button counts its fingers and reports only the change between none and some. A
 * stick adopts one finger, looks it up by its id in each Tick and centres itself when that finger
 * ends; after being enabled it first searches the remembered landings for a finger to adopt.
 */
#include "input/TouchControls.h"

#include <algorithm>

#include "core/util/Text.h"
#include "engine/app/Application.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Interface.h"
#include "engine/picture/Window.h"
#include "screen/ScreenManager.h"

DESCRIBE(TouchScreen, FIELDS(controls))
DESCRIBE(TouchButton, FIELDS(element, pressedSprite, region))
DESCRIBE(TouchJoystick, FIELDS(rim, knob, reach, deadZone, moveToTouchPosition))
DESCRIBE(TouchJoystickArea, FIELDS(joystick))
DESCRIBE(CustomJoystickSnap, FIELDS(angles))

static engine::CustomController& TouchController() { return *engine::Input::Custom("TouchController"); }

// ---- TouchScreen

static std::vector<engine::Touch> landed;  // the fingers on the screen, each where it came down

// A landing is stored once and not updated while the finger moves, so its position stays the place
// of first contact. Removing on began as well keeps one entry for a finger number that is used
// again.
void TouchScreen::Tick() {
  for (const engine::Touch& touch : engine::Input::Touches()) {
    if (touch.began || touch.ended) std::erase_if(landed, [&](const auto& one) { return one.finger == touch.finger; });
    if (touch.began) landed.push_back(touch);
  }
}

void TouchScreen::Wake() {
  Fit();
  ScreenManager::OnSettingsChanged.Add(this, &TouchScreen::Fit);
  if (engine::Application::OnPhone() || std::ranges::count(engine::Application::Arguments(), "--touch"))
    controls->Host().SetActive(true);
}

void TouchScreen::Fit() {
  const glm::vec2 pixels = glm::max(engine::Window::Size(), 1);
  // The smaller ratio lets the whole layout fit. A window of 1280 by 960 gives ratios of 2 and
  // 2.67, so the scale is 2 and the controls get 640 by 480 points.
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
  // A second finger on a held button changes the count from 1 to 2 and sends nothing. Without this
  // return the pressed sprite would be stored as the resting one.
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
void TouchJoystick::Follow(int64_t finger, glm::vec2 start) {
  if (_finger) return;
  _finger = finger;
  // This comes before PushTo, which measures from the rim; a rim that jumps to the finger
  // therefore starts with no push.
  if (moveToTouchPosition) rim->SetAt(Host().ToLocal({start, 0}));
  PushTo(start);
}

void TouchJoystick::TakeUpRestingFinger() {
  for (const engine::Touch& touch : landed) {
    const auto hits = engine::Interface::HitTest(touch.position);
    const engine::Object* hit = hits.empty() ? nullptr : engine::Interface::FindHandler<PointerDownHandler>(hits[0]);
    const auto* area = hit ? hit->Get<TouchJoystickArea>() : nullptr;
    if (hit == &Host() || (area && area->joystick == this)) Follow(touch.finger, touch.position);
  }
}

void TouchJoystick::Tick() {
  if (std::exchange(_appeared, false)) TakeUpRestingFinger();
  if (!_finger) return;
  const auto touches = engine::Input::Touches();
  const auto touch = std::ranges::find(touches, *_finger, &engine::Touch::finger);
  if (touch == touches.end() || touch->ended) return LetGo();
  PushTo(touch->position);
}

void TouchJoystick::PushTo(glm::vec2 position) {
  constexpr float kGain = 1.05f;  // so that a thumb which is not quite straight still pushes all the way
  const glm::vec2 offset = glm::vec2(Host().ToLocal({position, 0})) - rim->At();
  // Dividing by at least reach limits the push to a length of 1 and avoids dividing by zero at the
  // middle. With a reach of 26, an offset of 13 gives 0.5 and sends 0.525; an offset of 52 gives
  // 1, and the gain is clamped away.
  const glm::vec2 push = offset / std::max(glm::length(offset), reach);
  knob->SetAt(push * reach);
  SetRawValue(glm::length(push) < deadZone ? glm::vec2(0) : glm::clamp(push * kGain, -1.f, 1.f));
}

void TouchJoystick::LetGo() {
  // Without a finger nothing is written, so disabling an idle stick leaves the axes alone.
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
    // Sine goes to x and cosine to y because the angles run clockwise from up: 90 gives (1, 0).
    target.SetLocalPosition({std::sin(glm::radians(angle)), std::cos(glm::radians(angle)), 0});
    targets.emplace_back(&target);
  }
}

void CustomJoystickSnap::Tick() {
  if (targets.size() > 1) Need<TouchJoystick>().SetRawValue(targets[1]->LocalPosition());
}
