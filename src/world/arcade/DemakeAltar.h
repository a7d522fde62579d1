#pragma once
#include "engine/sound/Sound.h"
#include "world/interactables/KneelingPlace.h"

// The machine in the inn. It takes tears, and shows the title of the arcade game. It remembers nothing.
class DemakeAltar : public KneelingPlace {
  COMPONENT(DemakeAltar, KneelingPlace)
  // Authored.
  float Price = 2500;  // tears
  std::string insertCoinEvent;
  std::string OnAltarUse = "DEMAKE_ALTAR_ACTIVATED";  // the event of every use

 protected:
  void OnPlayerReady() override { CheckAnimationEvents(); }
  void ObjectEnable() override;
  void ObjectDisable() override;
  engine::Sequence OnUse() override { return ActivationLogic(); }

 private:
  engine::Sequence ActivationLogic();
  engine::Sequence DemakeAltarCourrutine();
  engine::Sequence InsertCoin();
  void OnFadeShowEnd();
  static void OnPressStart();

  engine::EventInstance arcadeEventInstance;
};
