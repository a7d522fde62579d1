#pragma once
#include "engine/interface/Controls.h"
#include "ui/UIWidget.h"

// Marks the part of the end screen that holds its buttons.
SUBCLASS(EndScreenBody, engine::Component)

// Closes a showing of the game: thanks, a link to its web page, and a field for the visitor's e-mail address.
class EndScreenWidget : public UIWidget {
  COMPONENT(EndScreenWidget, UIWidget)
  engine::Ref<engine::Object> congratsText, endMenuFirstSelected;  // authored; both optional

  static inline engine::Ref<EndScreenWidget> instance;

  void EnableEndSceneBody();
  void setEndMenuButtonsSelectables();
  void LoadMainMenu();

  std::string getInputText() const { return emailInputField ? emailInputField->Value() : ""; }
  void emptyInputText();
  void StoreEmail();

  void VisitCorvalantisFundingPage();  // the address is the setting WEB_PAGE of the build
  static void openURL(const std::string& url);

 protected:
  void Wake() override;

 private:
  engine::Ref<engine::InputField> emailInputField;
  engine::Ref<EndScreenBody> endScreenBody;
};

// Receives the event of the title's clip that shows the rest of the screen.
class EndScreenTitle : public engine::Component {
  COMPONENT(EndScreenTitle, engine::Component)
  void EnableSceneBody();
};
