/*
 * Shows the three requirements for a stronger flask, each coloured by whether it is met, and takes
 * one answer. Open checks them once and shows either the upgrade or the error message; Answer
 * stores the choice and starts the fade out, and OnClose calls back. Nothing is taken from the
 * player here.
 */
#include "ui/chapel/UpgradeFlasksWidget.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"
#include "ui/controls/MenuButton.h"

DESCRIBE(UpgradeFlasksWidget,
         FIELDS(errorMessageObject, upgradeMessageObject, qiText, flaskText, priceText, defaultColor, errorColor,
                givableQuestItemIds) CALLS(Option_UpgradeFlasks, Option_Back))

bool UpgradeFlasksWidget::CanGiveQuestItem() const {
  InventoryManager& inventory = *Core::InventoryManager;
  return std::ranges::any_of(givableQuestItemIds,
                             [&](const std::string& id) { return inventory.IsOwned(inventory.GetQuestItem(id)); });
}

// A bonus of 0 is still enough; at -1 there is no flask left to give.
bool UpgradeFlasksWidget::CanSacrificeFlask() { return Core::Logic->Zerizazu->Stats.Flask.PermanetBonus > -1; }

bool UpgradeFlasksWidget::CanAffordUpgrade() const { return price <= Core::Logic->Zerizazu->Stats.Purge.Current(); }

void UpgradeFlasksWidget::Open(float tears, Callback onUpgrade, Callback onContinue) {
  // Stored before Open, which prints the price and compares it with the player's tears.
  price = tears;
  onUpgradeFlask = onUpgrade;
  onContinueWithoutUpgrading = onContinue;
  Open();
}

void UpgradeFlasksWidget::Open() {
  FadeIn(kFadeSeconds);
  qiText->colour = CanGiveQuestItem() ? defaultColor : errorColor;
  flaskText->colour = CanSacrificeFlask() ? defaultColor : errorColor;
  priceText->text = Formatted("%g", price);
  priceText->colour = CanAffordUpgrade() ? defaultColor : errorColor;
  errorMessageObject->SetActive(!IsFlasksUpgradePossible());
  upgradeMessageObject->SetActive(IsFlasksUpgradePossible());
  upgradeMessageObject->Need<MenuButton>().OnDeselect(nullptr);
  // Clears the answer of the last opening; otherwise Answer would refuse every new one.
  chosenAnswer = UpgradeFlasksAnswer::None;
}

void UpgradeFlasksWidget::Tick() {
  if (engine::Input::Player().WentDown(InputActions::UI_Back)) Option_Back();
}

void UpgradeFlasksWidget::Answer(UpgradeFlasksAnswer answer) {
  // Too early in the fade in, an answer is ignored. The second test is needed because alpha is
  // still above 0.9 when the fade out begins, and the first answer has to stand.
  if (canvasGroup().alpha < kAlphaToAnswer || chosenAnswer != UpgradeFlasksAnswer::None) return;
  chosenAnswer = answer;
  Close();
}

// Closing without an answer counts as going back.
void UpgradeFlasksWidget::OnClose() {
  (chosenAnswer == UpgradeFlasksAnswer::Upgrade ? onUpgradeFlask : onContinueWithoutUpgrading)();
  Host().SetActive(false);
}
