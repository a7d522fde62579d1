#pragma once
#include "world/interactables/Interactable.h"

enum class LeverMode { OneActivation, MultipleActivation, Elevator };
enum class LeverAction { Interact, Unlock };

// Uses or unlocks its `target` objects when the player pulls it. It is down while it is `consumed`.
class Lever : public Interactable {
  COMPONENT(Lever, Interactable)
  struct LeverPersistenceData : PersistentData {
    DESCRIBED(LeverPersistenceData, PersistentData)
    bool AlreadyUsed = false;
  };

  // Authored.
  std::vector<engine::Ref<engine::Object>> target;
  LeverAction action = LeverAction::Interact;  // what is done to each target
  LeverMode mode = LeverMode::OneActivation;
  float animationDelay = 0;                                        // seconds from the pull until it counts as moved
  std::string onActivation, onDeactivation, onLocked, onUnlocked;  // events; may be empty
  std::string activationSound;
  float soundDelay = 0;

  bool CanBeConsumed() const override { return mode == LeverMode::MultipleActivation || !consumed; }
  void ActivateActionable(const std::vector<engine::Ref<engine::Object>>& objects) const;

  // For level scripts. SetLeverUp launches onActivation and SetLeverDown onDeactivation: the opposite of a pull.
  void SetLeverUp();
  void SetLeverDown();
  void SetLeverUpInstantly();
  void SetLeverDownInstantly();

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnBlocked(bool blocked) const override;
  void InteractionEnd() override;
  engine::Sequence OnUse() override;
  void PlayerReposition() override;

 private:
  void OnAnimationEvent(const std::string& id);
  void PlayAudio(const std::string& key) const;
  void SnapTo(bool down);
  void SetActive(bool value);
  engine::Sequence MoveUp();
  engine::Sequence MoveDown();

  bool active = false;
};
