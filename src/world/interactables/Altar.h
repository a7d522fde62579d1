#pragma once
#include "world/interactables/KneelingPlace.h"

// The chapel's altar, where the player gives alms and, once he has given some, buys off his guilt.
class Altar : public KneelingPlace {
  COMPONENT(Altar, KneelingPlace)
  struct AltarPersistenceData : PersistentData {
    DESCRIBED(AltarPersistenceData, PersistentData)
    bool lighted = false;  // always; the altar remembers nothing
  };

  // Authored.
  float PurgeBasePrice = 100;                  // tears for each drop of guilt, with a sword of grade 0
  std::string OnAltarUse = "ALTAR_ACTIVATED";  // the event of every use
  engine::Ref<engine::Object> interactableAnimatorLevel1, interactableAnimatorLevel2, interactableAnimatorLevel3,
      interactableAnimatorLevel4, interactableAnimatorLevel5, interactableAnimatorLevel6, interactableAnimatorLevel7;

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData&, bool, const std::string&) override {}

 protected:
  void OnPlayerReady() override;
  engine::Sequence OnUse() override { return ActivationLogic(); }

 private:
  static constexpr int kLevelWithConfessor = 2, kLevelOfFreeConfession = 6;  // altar levels

  engine::Sequence ActivationLogic();
  engine::Sequence KneelMenu();
  engine::Sequence ConfessorCourrutine();
  engine::Sequence OfferAbsolution(float price);
  float ConfessionPrice(int drops) const;
};
