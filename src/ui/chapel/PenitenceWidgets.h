#pragma once
#include "engine/interface/Controls.h"
#include "ui/controls/BaseMenuScreen.h"

class CustomScrollView;

// Offers the three penitences, or none. It is left only by choosing one of the four and confirming that.
class ChoosePenitenceWidget : public BaseMenuScreen {
  COMPONENT(ChoosePenitenceWidget, BaseMenuScreen)
  using Callback = engine::Callback<>;
  using Buttons = std::vector<engine::Ref<engine::Selectable>>;
  static constexpr const char* BLOCKER_NAME = "UIBLOCKING_PENITENCE";

  // Authored.
  engine::Ref<engine::Text> penitenceTitle, penitenceInfoText;
  engine::Ref<CustomScrollView> penitenceScroll;
  Buttons buttons;                          // the three penitences, then none
  engine::Ref<engine::Group> chooseCanvas;  // around the buttons

  bool touchChoosePenitence = false;  // until it has faded out

  void Open(Callback onChoosing, Callback onContinue);
  void Open() override;
  void Close() override;

  void Option_SelectPE01() { Focus(PE01); }
  void Option_SelectPE02() { Focus(PE02); }
  void Option_SelectPE03() { Focus(PE03); }
  void Option_SelectNoPenitence() { Focus(None); }
  void Option_ActivatePE01() { Press(PE01); }
  void Option_ActivatePE02() { Press(PE02); }
  void Option_ActivatePE03() { Press(PE03); }
  void Option_ContinueWithNoPenitence() { Press(None); }
  void PressFocused() { Press(index); }  // for the on-screen button

  void ResetButtonsNavigation();
  static void SetButtonsNavigationMode(const Buttons& buttons, engine::Selectable::Navigation mode);

 protected:
  void OnClose() override;

 private:
  enum Option { PE01, PE02, PE03, None };
  static constexpr float kFadeSeconds = 1;

  void Focus(Option option);
  void Press(Option option);
  void ChooseAndClose();

  Callback onChoosingPenitence, onContinueWithoutChoosingPenitence;
  Option index = PE02;  // in focus; kept from one opening to the next
  bool isInConfirm = false, _closing = false;
};

// Shows the current penitence, and lets the player give it up after a confirmation.
class AbandonPenitenceWidget : public QuestionScreen {
  COMPONENT(AbandonPenitenceWidget, QuestionScreen)
  using Callback = engine::Callback<>;
  static constexpr const char* BLOCKER_NAME = ChoosePenitenceWidget::BLOCKER_NAME;

  // Authored.
  engine::Ref<engine::Text> penitenceTitle, penitenceInfoText;
  engine::Ref<engine::Object> PE01Medal, PE02Medal, PE03Medal;
  std::string soundOnAbandoning = "event:/SFX/UI/ChangeTab", soundOnExiting = "event:/SFX/UI/ChangeTab";

  bool touchAbandonPenitence = false;  // until it has faded out

  void Open(Callback onAbandoning, Callback onContinue);
  void Open() override;
  void GoAbandon() { GoSubmit(); }

 protected:
  const char* Blocker() const override { return BLOCKER_NAME; }
  void OnBack() override;
  void OnSubmit() override;
  void OnClose() override;
  void Tick() override;

 private:
  void UpdatePenitenceTexts();
  void Abandon();
  void KeepAsking() { isConfirmationPopupOpen = false; }

  Callback onAbandoningPenitence, onContinueWithoutAbandoningPenitence;
  bool isConfirmationPopupOpen = false;
};
