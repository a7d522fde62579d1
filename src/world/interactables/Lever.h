#pragma once
#include "world/interactables/Interactable.h"

enum class LeverMode { OneActivation, MultipleActivation, Elevator };
enum class LeverAction { Interact, Unlock };

// Sets off other things of its level when it is pulled. Down means consumed.
class Lever : public Interactable {
  COMPONENT(Lever, Interactable)
  struct LeverPersistenceData : PersistentData {
    DESCRIBED(LeverPersistenceData, PersistentData)
    bool AlreadyUsed = false;
  };

  // Authored.
  std::vector<engine::Ref<engine::Object>> target;
  LeverAction action = LeverAction::Interact;  // what becomes of them
  LeverMode mode = LeverMode::OneActivation;
  float animationDelay = 0;                                        // from the pull until it has moved
  std::string onActivation, onDeactivation, onLocked, onUnlocked;  // events; may be empty
  std::string activationSound;
  float soundDelay = 0;

  bool CanBeConsumed() const override { return mode == LeverMode::MultipleActivation || !consumed; }
  void ActivateActionable(const std::vector<engine::Ref<engine::Object>>& objects) const;

  // By a level script. Those that take their time launch the event of the other way, as scripts expect.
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
