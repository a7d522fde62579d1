#pragma once
#include "input/InputIcon.h"
#include "input/InputManager.h"

class CollisionSensor;
class Interactable;

// Shows an interactable's button prompt while the player is near enough to use it.
class InputNotifier : public engine::Component {
  COMPONENT(InputNotifier, engine::Component)
  // Authored.
  int action = InputActions::Interact;
  bool requiresInteractable = true;
  engine::Ref<Interactable> connectToInteractable;
  bool showWhenInputBlocked = false;
  engine::Ref<engine::Object> glyph;  // the template with an InputIcon
  std::vector<engine::Ref<CollisionSensor>> sensor;
  float fadeTime = 0.15f;

  void ShowNotification();
  void HideNotification();

 protected:
  void Begin() override;
  void Tick() override;

 private:
  void CreateInputIcon();
  bool MayShow() const;
  engine::Sequence DelayerShowNotification();

  engine::Ref<InputIcon> inputIcon;
  bool Showing = false;  // one that is always there, until it has been used
  engine::SequenceHandle _comes;
};
