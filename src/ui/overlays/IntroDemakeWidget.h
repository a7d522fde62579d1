#pragma once
#include "ui/controls/BaseMenuScreen.h"

// The title of the arcade game. It is paid for, so the only way on is to press start; whoever opened it closes it.
class IntroDemakeWidget : public BaseMenuScreen {
  COMPONENT(IntroDemakeWidget, BaseMenuScreen)
  std::string soundOnAccept = "event:/SFX/UI/ChangeTab";  // authored

  bool isOpen = false, isClosing = false, accepted = false;

  void Open(engine::Callback<> accept);
  void Open() override;
  void Close() override;
  void PressStart();  // also for a touch

 protected:
  void OnOpen() override;
  void OnClose() override;
  void Tick() override;

 private:
  static constexpr const char* BLOCKER_NAME = "UIBLOCKING_CONFIRMATION";
  engine::Callback<> onAccept;
};
