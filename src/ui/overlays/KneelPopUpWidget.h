#pragma once
#include <map>

#include "engine/scene/Component.h"

class UITrigger;
namespace engine {
class Animator;
}

// Lists what the player can do while he kneels. It reads no input: the altar asks UIController for the buttons.
class KneelPopUpWidget : public engine::Component {
  COMPONENT(KneelPopUpWidget, engine::Component)
  enum class Modes { PrieDieu_sword, PrieDieu_teleport, PrieDieu_all, Altar };
  using Objects = std::vector<engine::Ref<engine::Object>>;

  // Authored.
  engine::Ref<engine::Object> messageRoot;
  Objects buttons;                                                                     // every hint
  std::map<Modes, Objects> buttonsConfig;                                              // the hints of each mode
  engine::Ref<UITrigger> touchAcceptTrigger, touchBackTrigger, touchInventoryTrigger;  // set by touching a hint

  bool IsShowing = false;
  Modes CurrentMode = Modes::PrieDieu_sword;

  void ShowPopUp(Modes mode);
  void HidePopUp();  // IsShowing stays true for two more frames
  void UpdateText();

 protected:
  void Wake() override;

 private:
  static constexpr const char* ANIMATOR_VARIABLE = "IsEnabled";
  engine::Sequence SafeEnd();

  engine::Ref<engine::Animator> animator;
};
