#pragma once
#include "ui/controls/BaseMenuScreen.h"

// Announces, once for an installation, that a game mode can now be played. Any input closes it.
class ModeUnlockedWidget : public BaseMenuScreen, public ButtonReader {
  COMPONENT(ModeUnlockedWidget, BaseMenuScreen)
  enum class ModesToUnlock { BossRush };

  bool isOpen = false;                       // it has faded in and reads input
  bool Showing() const { return _showing; }  // from Open on; what lies below takes no input

  void Open(ModesToUnlock modeUnlocked);  // nothing, if that mode was announced before
  void Open() override;
  void Close() override;
  bool TakesButtons() const override { return _showing; }
  void TouchSelect() { touchPress = isOpen; }

 protected:
  void OnOpen() override { isOpen = true; }
  void OnClose() override;
  void Tick() override;

 private:
  static constexpr const char* APP_SETTINGS_MODES_UNLOCKED_KEYS[] = {"bossrush_unlocked"};  // by mode

  engine::Sequence FadeInAfterPatchNotes();

  std::vector<ModesToUnlock> unlockedModes;
  bool touchPress = false, _showing = false, _closing = false;
};
