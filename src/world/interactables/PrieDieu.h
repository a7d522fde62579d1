#pragma once
#include "engine/picture/SpriteRenderer.h"
#include "world/interactables/Interactable.h"

// An altar where the player kneels, rests and saves, and comes back to after a death. The first use lights it.
class PrieDieu : public Interactable {
  COMPONENT(PrieDieu, Interactable)
  struct PrieDieuPersistenceData : PersistentData {
    DESCRIBED(PrieDieuPersistenceData, PersistentData)
    bool lighted = false;
  };

  // Authored.
  EntityOrientation spawnOrientation = EntityOrientation::Right;  // of the player when he spawns here
  engine::Ref<engine::SpriteRenderer> entityRenderer;  // the stand-in's sprite, flipped to the player's facing
  float initialDelay = 0;                              // seconds from the first use until it is lit
  std::string OnFirstUse, OnReuse;                     // events; may be empty
  std::string activationId, kneeStartId, kneeEndId;    // sounds of the catalogues
  float activationDelay = 0, kneeStartDelay = 0, kneeEndDelay = 0;
  // One object with an animator for each prie-dieu level, which alms raise.
  engine::Ref<engine::Object> interactableAnimatorLevel1, interactableAnimatorLevel2, interactableAnimatorLevel3;
  bool gotoAttrackWhenActivate = false;

  std::string GenericFirstUse = "PRIEDIEU_ACTIVATED";  // the event of every first use

  bool Ligthed() const { return ligthed; }
  void SetLigthed(bool value);
  static bool HaveAnySwordHearts();
  void ShallowUse();  // sets the checkpoint, refills and saves, without kneeling

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  bool IsOpenOrActivated() const override { return ligthed; }

 protected:
  void OnPlayerReady() override;
  void OnUpdate() override;
  void ObjectEnable() override;
  void ObjectDisable() override;
  void InteractionEnd() override { ShowPlayer(true); }
  engine::Sequence OnUse() override;

 private:
  static constexpr int kLevelWithFervour = 2, kLevelWithTravel = 3;  // prie-dieu levels

  engine::Sequence ActivationLogic();
  engine::Sequence ReActivationLogic();
  static engine::Sequence KneelMenu(bool canUseInventory, bool canUseTeleport);
  static engine::Sequence ChangeSwordHearts();
  void ShallowActivationLogic();
  void LetFigureTakeOver();
  void OnAnimationEvent(const std::string& id);

  bool ligthed = false;
  bool zerizazuKneeing = false;  // from the trigger "KNEE_START" to the clip event "KNEE_END"
};
