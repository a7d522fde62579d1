#pragma once
#include "core/PoolObject.h"
#include "entities/Ability.h"

// Rewards a well-timed counter-attack. An attack press inside its window sets IsTriggeredRiposte, with which the next
// hit can execute an enemy at once. A press before the window loses that chance, though the counter is still struck.
class ActiveRiposte : public Ability {
  COMPONENT(ActiveRiposte, Ability)
  // Authored.
  float OpportunityWindowOffset = 0;  // seconds from the cast until the window opens
  engine::Ref<engine::Object> RiposteEffectObject;
  int RiposteEffectPoolSize = 1;
  glm::vec2 RiposteEffectOffset{0};  // from the player; x is mirrored when he faces left

  bool IsTriggeredRiposte = false;

  void MakeRiposte();  // called when a riposte has executed an enemy

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;

 private:
  void TriggerActiveRiposte();
  engine::Sequence UnsetActiveRiposte();
  glm::vec2 GetRiposteEffectPosition() const;

  float _opportunityOffsetLapse = 0, _opportunityWindowLapse = 0;  // seconds left
};

// The pooled effect of a riposte.
SUBCLASS(ActiveRiposteEffect, PoolObject)
