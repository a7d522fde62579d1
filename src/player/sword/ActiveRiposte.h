#pragma once
#include "core/PoolObject.h"
#include "entities/Ability.h"

// The answer to a parry. Pressed in the right moment after it, the next blow is a riposte, which beats many an enemy
// into its stun at once.
class ActiveRiposte : public Ability {
  COMPONENT(ActiveRiposte, Ability)
  // Authored.
  float OpportunityWindowOffset = 0;  // seconds until the moment comes
  engine::Ref<engine::Object> RiposteEffectObject;
  int RiposteEffectPoolSize = 1;
  glm::vec2 RiposteEffectOffset{0};  // ahead of the player

  bool IsTriggeredRiposte = false;

  void MakeRiposte();  // it has struck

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

// What shows that it succeeded.
class ActiveRiposteEffect : public PoolObject {
  COMPONENT(ActiveRiposteEffect, PoolObject)
};
