#pragma once
#include "engine/picture/SpriteRenderer.h"
#include "world/interactables/Interactable.h"

// Base of the altars: the steps of kneeling down, of talking while on the knees, and of standing up again.
class KneelingPlace : public Interactable {
  COMPONENT(KneelingPlace, Interactable)
  // Authored.
  engine::Ref<engine::SpriteRenderer> entityRenderer;  // the stand-in's sprite, flipped to the player's facing
  std::string kneeStartId, kneeEndId;                  // sounds of the catalogues
  float kneeStartDelay = 0, kneeEndDelay = 0;          // seconds

 protected:
  void OnUpdate() override;
  void ObjectEnable() override;
  void ObjectDisable() override;
  void InteractionEnd() override { ShowPlayer(true); }

  void ShowLook(std::initializer_list<engine::Object*> looks, int level);  // from 1; the last serves all other levels
  void LetFigureTakeOver();
  void KneelDown();
  engine::Sequence WaitUntilKneeling();
  void StandUp();

  // Leaves the answer in DialogResponse. A conversation that can't start counts as declined.
  engine::Sequence StartConversationAndWait(std::string id, int purge = 0);
  static engine::Sequence ShowMessage(std::string id, float time);

  static constexpr int kYes = 0, kDeclined = -1, kNoAnswerYet = -10;
  int DialogResponse = 0;

 private:
  void OnAnimationEvent(const std::string& id);
  void DialogEnded(const std::string& id, int response);

  bool zerizazuKneeing = false;  // from the trigger "KNEE_START" to the clip event "KNEE_END"
};
