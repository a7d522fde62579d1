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
  bool Ready() const { return !sensor.empty(); }
  // All are false without an interactable.
  bool InteractableCanBeConsumed() const;
  bool InteractableIsBeingUsed() const;
  bool InteractablePlayerInside() const;
  bool InteractableLocked() const;

 protected:
  void Begin() override;
  void Tick() override;

 private:
  void CreateInputIcon();
  void HideOnceHeLeft();  // he may leave one sensor for another
  bool MayShow() const;
  void FadeIn();
  engine::Sequence DelayerShowNotification();

  engine::Ref<InputIcon> inputIcon;
  bool AllwaysShow = false, Showing = false;  // such a prompt ignores the sensors, and stays until the first use
  engine::SequenceHandle _comes;
};
