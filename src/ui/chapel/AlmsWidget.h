#pragma once
#include "engine/interface/Text.h"
#include "ui/controls/BasicUIBlockingWidget.h"

// Lets the player choose how many tears he gives. The number runs faster the longer up or down is held.
class AlmsWidget : public BasicUIBlockingWidget {
  COMPONENT(AlmsWidget, BasicUIBlockingWidget)
  engine::Ref<engine::Text> NumberText;  // authored

  void SubmitPressed();

 protected:
  void OnWidgetShow() override;
  void Tick() override;

 private:
  static constexpr float MovementEpsilon = 0.1f;

  static float ReadAxis();
  void RunNumber(float axis);
  void EndPress();
  void CheckCurrent();
  engine::Sequence CloseAfterUnlock();

  float CurrentNumber = 0;  // only its whole part is shown and given
  bool WaitToSkinUI = false;

  // The current press.
  bool IsPressing = false;
  float TimePressing = 0;     // real seconds
  float TimesLastSound = -1;  // real seconds since the last click; -1: none yet
  int NumberBeforePress = 0, FactorBeforePress = 0;
};

// The list beside the number: what was given, and what each tier costs. Tiers that are reached stand out.
class AlmsLedger : public engine::Component {
  COMPONENT(AlmsLedger, engine::Component)
  // Authored.
  engine::Ref<engine::Text> given;
  engine::Ref<engine::Object> tiers;  // a child for each, with the text "tears" below it
  engine::Colour reached, ahead;

 protected:
  void OnEnable() override;
};
