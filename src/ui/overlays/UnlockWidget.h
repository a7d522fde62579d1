#pragma once
#include "engine/interface/Text.h"
#include "ui/controls/ButtonReader.h"

// Announces an unlocked colour palette until the player presses back. UIController::ShowUnlock fades it in and out.
class UnlockWidget : public engine::Component, public ButtonReader {
  COMPONENT(UnlockWidget, engine::Component)
  struct LocalizationText {
    RECORD(LocalizationText)
    engine::Ref<engine::Text> mesh;
    std::string text;  // the term "UI_Extras/UNLOCK_" and an unlock's id
  };

  // Authored.
  engine::Ref<engine::Group> rootCanvas;
  engine::Ref<engine::Object> buttonBackInGame;
  float alphaInGame = 0.8f;
  engine::Ref<engine::Image> skinPreviewImage;
  std::vector<LocalizationText> texts;  // one for each unlock

  bool WantToExit = false;  // the player has pressed back

  void Configurate(const std::string& id);
  void ShowInGame();
  bool TakesButtons() const override { return Host().Active(); }  // also while it fades
  void TouchBackEnable() { touchBack = true; }

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void BuildText();

  std::string unlockId;
  bool IsShowing = false, touchBack = false;
};
