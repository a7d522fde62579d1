/*
 * Starts the fade and the delayed load once per press: the load comes after one second, before the
 * 1.5 second fade ends, and `pressed` blocks repeats until then.
 */
#include "ui/menus/Escape.h"

#include "core/LogicManager.h"
#include "engine/input/Input.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(Escape)

void Escape::Tick() {
  static const engine::Key escape("Escape");
  if (!pressed && engine::Input::WentDown(escape)) Start(Leave());
}

engine::Sequence Escape::Leave() {
  constexpr float kFadeSeconds = 1.5f, kLoadAfter = 1;
  pressed = true;
  FadeWidget::instance->Fade(true, kFadeSeconds);
  co_await engine::Seconds(kLoadAfter);
  Core::Logic->LoadMenuScene(true);
  pressed = false;
}
