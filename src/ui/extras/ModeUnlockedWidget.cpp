/*
 * An announcement passes through a chain of flags: Open sets _showing and starts a sequence that
 * waits and fades in, OnOpen lets Tick read input, and Close fades out. OnClose then clears the
 * flags and deactivates the object, ready for another opening.
 */
#include "ui/extras/ModeUnlockedWidget.h"

#include <nlohmann/json.hpp>

#include "input/InputManager.h"
#include "persistence/AppSettings.h"
#include "ui/UIController.h"

DESCRIBE(ModeUnlockedWidget, CALLS(TouchSelect))

void ModeUnlockedWidget::Open(ModesToUnlock modeUnlocked) {
  const char* key = APP_SETTINGS_MODES_UNLOCKED_KEYS[int(modeUnlocked)];
  if (std::ranges::count(unlockedModes, modeUnlocked)) return;
  unlockedModes.push_back(modeUnlocked);
  // A missing key yields null, which does not equal true, so a mode without an entry is announced.
  if (AppSettings::Read().value(key, engine::Json()) == true) return;
  Open();
  AppSettings::WriteAndUpload({{key, true}}, "[ModeUnlockedWidget] WriteFileAppSettings");
}

// The sequence runs on UIController, since this object is still inactive.
void ModeUnlockedWidget::Open() {
  _showing = true;
  UIController::instance->Start(FadeInAfterPatchNotes());
}

engine::Sequence ModeUnlockedWidget::FadeInAfterPatchNotes() {
  constexpr float kDelay = 0.1f, kFadeInSeconds = 1;
  co_await engine::Seconds(kDelay);
  // Patch notes that open during the short delay also hold the announcement back.
  co_await engine::Until([] { return !UIController::instance->IsPatchNotesShowing(); });
  canvasGroup().alpha = 0;
  FadeIn(kFadeInSeconds);
}

void ModeUnlockedWidget::Tick() {
  if (!isOpen || _closing) return;
  const engine::InputPlayer& player = engine::Input::Player();
  if (std::exchange(touchPress, false) || player.AnyWentDown() || player.AxisRaw(InputActions::UI_Horizontal) != 0 ||
      player.AxisRaw(InputActions::UI_Vertical) != 0)
    Close();
}

void ModeUnlockedWidget::Close() {
  constexpr float kFadeOutSeconds = 0.2f;
  // Tick still runs with isOpen set during the fade, and this keeps further input from starting a
  // second one.
  _closing = true;
  FadeOut(kFadeOutSeconds);
}

void ModeUnlockedWidget::OnClose() {
  isOpen = _showing = _closing = touchPress = false;
  Host().SetActive(false);
}
