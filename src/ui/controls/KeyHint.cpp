/*
 * Rebuilds a text with key names whenever something it depends on changes: the language, or a
 * switch between keyboard, joystick and touch. Each of these events leads to the same Refresh,
 * which OnEnable also calls.
 */
#include "ui/controls/KeyHint.h"

#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"
#include "localization/LocalizationManager.h"

DESCRIBE(KeyText, FIELDS(words, plate))
DESCRIBE(TouchArea, FIELDS(onClick))

void KeyText::Wake() {
  engine::Texts::OnLanguageChanged.Add(this, &KeyText::Refresh);
  Core::Input->KeyboardPressed.Add(this, &KeyText::Refresh);
  Core::Input->JoystickPressed.Add(this, &KeyText::Refresh);
  TouchControllerVisibility::OnFingersTakeOver.Add(this, &KeyText::Refresh);
}

void KeyText::Refresh() {
  // Changes that arrive while it is not running are skipped; OnEnable catches up on them.
  if (!Running()) return;
  auto* text = Get<engine::Text>();
  if (!text) return;  // the file that lacks it is named in the log
  const std::string* translated = engine::Texts::Find(words);
  text->text = LocalizationManager::ParseRichText(translated ? *translated : words, words, text);
  if (plate) plate->SetEnabled(!text->text.empty());
}
