/*
 * Runs the end screen from the title's clip to the visitor's choice. The clip's event reaches
 * EnableEndSceneBody through the static instance, and that shows the body and selects its first
 * button. The buttons then load the main menu, open the web page or store the typed address.
 */
#include "ui/credits/EndScreenWidget.h"

#include "core/LogicManager.h"
#include "engine/app/Browser.h"
#include "ui/credits/HandleTextFile.h"

DESCRIBE(EndScreenWidget, FIELDS(congratsText, endMenuFirstSelected)
                              CALLS(LoadMainMenu, StoreEmail, VisitCorvalantisFundingPage, EnableEndSceneBody))
DESCRIBE(EndScreenTitle, CALLS(EnableSceneBody))

void EndScreenTitle::EnableSceneBody() {
  if (EndScreenWidget::instance) EndScreenWidget::instance->EnableEndSceneBody();
}

void EndScreenWidget::Wake() {
  instance = this;
  emailInputField = Host().GetBelow<engine::InputField>(engine::Search::All);
  endScreenBody = Host().GetBelow<EndScreenBody>(engine::Search::All);
  // Confirming the field just ends the editing; nothing is written until StoreEmail is called.
  if (emailInputField)
    emailInputField->OnEntered.Add(this, [this](const std::string&) { emailInputField->SetEditing(false); });
}

void EndScreenWidget::EnableEndSceneBody() {
  if (congratsText) congratsText->SetActive(true);
  // A repeated event stops here, so it doesn't move the selection away from where the player has
  // put it.
  if (!endScreenBody || endScreenBody->Host().ActiveSelf()) return;
  endScreenBody->Host().SetActive(true);
  setEndMenuButtonsSelectables();
}

void EndScreenWidget::setEndMenuButtonsSelectables() {
  if (endMenuFirstSelected) engine::Interface::Select(endMenuFirstSelected.Get());
}

void EndScreenWidget::LoadMainMenu() { Core::Logic->LoadMenuScene(true); }

void EndScreenWidget::emptyInputText() {
  // Without a field the text reads as empty, so this check also guards the pointer.
  if (!getInputText().empty()) emailInputField->SetValue("");
}

void EndScreenWidget::StoreEmail() {
  if (getInputText().empty()) return;
  HandleTextFile::WriteString(getInputText());
  emptyInputText();
}

void EndScreenWidget::VisitCorvalantisFundingPage() { openURL(WEB_PAGE); }

void EndScreenWidget::openURL(const std::string& url) { engine::OpenInBrowser(url); }
