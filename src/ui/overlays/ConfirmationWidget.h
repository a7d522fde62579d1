#pragma once
#include "engine/interface/Text.h"
#include "ui/controls/BaseMenuScreen.h"

// Asks a yes-or-no question. onAccept is called when it starts to fade out, onBack when it has faded out.
class ConfirmationWidget : public QuestionScreen {
  COMPONENT(ConfirmationWidget, QuestionScreen)
  using Callback = engine::Callback<>;
  static constexpr const char* BLOCKER_NAME = "UIBLOCKING_CONFIRMATION";

  // Authored. The sounds are crossed: back plays soundOnAccept, and accepting plays soundOnBack.
  engine::Ref<engine::Text> infoText, acceptText, backText;
  std::string soundOnAccept = "event:/SFX/UI/ChangeTab", soundOnBack = "event:/SFX/UI/ChangeTab";

  // All three do nothing while it is closing.
  void Open(const std::string& infoMessage, Callback accept, Callback back);
  void Open(const std::string& infoMessage, const std::string& acceptMessage, const std::string& backMessage,
            Callback accept, Callback back);
  void Open() override;
  void Close() override;

 protected:
  const char* Blocker() const override { return BLOCKER_NAME; }
  void OnBack() override { Answer(false, soundOnAccept); }
  void OnSubmit() override { Answer(true, soundOnBack); }
  void OnClose() override;

 private:
  void Answer(bool accept, const std::string& sound);

  Callback onAccept, onBack;
  bool accepted = false;
};
