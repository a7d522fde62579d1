#pragma once
#include "engine/interface/Text.h"
#include "ui/controls/BaseMenuScreen.h"

// Shows what a stronger flask costs, and calls back with the player's answer once it has faded out. The caller holds
// the player meanwhile, and makes the trade.
class UpgradeFlasksWidget : public BaseMenuScreen {
  COMPONENT(UpgradeFlasksWidget, BaseMenuScreen)
  using Callback = engine::Callback<>;
  enum class UpgradeFlasksAnswer { None, Upgrade, Back };

  // Authored.
  engine::Ref<engine::Object> errorMessageObject, upgradeMessageObject;  // one of them is shown
  engine::Ref<engine::Text> qiText, flaskText, priceText;
  engine::Colour defaultColor, errorColor;  // of a requirement that is met, and of one that is not
  std::vector<std::string> givableQuestItemIds{"QI101", "QI102", "QI103", "QI104", "QI105"};

  void Open(float tears, Callback onUpgrade, Callback onContinue);
  void Open() override;
  void Close() override { FadeOut(kFadeSeconds); }
  void Option_UpgradeFlasks() { Answer(UpgradeFlasksAnswer::Upgrade); }
  void Option_Back() { Answer(UpgradeFlasksAnswer::Back); }

  bool CanGiveQuestItem() const;
  static bool CanSacrificeFlask();
  bool CanAffordUpgrade() const;
  bool IsFlasksUpgradePossible() const { return CanGiveQuestItem() && CanSacrificeFlask() && CanAffordUpgrade(); }

 protected:
  void Tick() override;
  void OnClose() override;

 private:
  static constexpr float kFadeSeconds = 1, kAlphaToAnswer = 0.9f;

  void Answer(UpgradeFlasksAnswer answer);

  Callback onUpgradeFlask, onContinueWithoutUpgrading;
  float price = 0;  // tears
  UpgradeFlasksAnswer chosenAnswer = UpgradeFlasksAnswer::None;
};
