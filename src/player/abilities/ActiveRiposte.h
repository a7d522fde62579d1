#pragma once
#include "core/Ability.h"

// The blow that answers a parry: what others ask of it.
class ActiveRiposte : public Ability {
 public:
  bool IsTriggeredRiposte = false;
  virtual void MakeRiposte() = 0;
};
