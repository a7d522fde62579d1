#pragma once
#include "world/interactables/KneelingPlace.h"

// An altar where the player kneels, rests and saves, and comes back to after a death. The first use lights it.
class PrieDieu : public KneelingPlace {
  COMPONENT(PrieDieu, KneelingPlace)
  struct PrieDieuPersistenceData : PersistentData {
    DESCRIBED(PrieDieuPersistenceData, PersistentData)
    bool lighted = false;
  };

  // Authored.
  EntityOrientation spawnOrientation = EntityOrientation::Right;  // of the player when he spawns here
  float initialDelay = 0;                                         // seconds from the first use until it is lit
  std::string OnFirstUse, OnReuse;                                // events; may be empty
  std::string activationId;                                       // a sound of the catalogues
  float activationDelay = 0;                                      // seconds
  // One object with an animator for each prie-dieu level, which alms raise.
  engine::Ref<engine::Object> interactableAnimatorLevel1, interactableAnimatorLevel2, interactableAnimatorLevel3;
  bool gotoAttrackWhenActivate = false;
  engine::Ref<engine::Animator> savedSign;  // optional: its trigger "SHOW" says that the game is saved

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
  engine::Sequence OnUse() override;

 private:
  static constexpr float kBeside = 1.3f;                             // units from its middle to where he kneels
  static constexpr int kLevelWithFervour = 2, kLevelWithTravel = 3;  // prie-dieu levels

  engine::Sequence ActivationLogic();
  engine::Sequence ReActivationLogic();
  static engine::Sequence KneelMenu(bool canUseInventory, bool canUseTeleport);
  static engine::Sequence ChangeSwordHearts();
  void ShallowActivationLogic();

  bool ligthed = false;
};
