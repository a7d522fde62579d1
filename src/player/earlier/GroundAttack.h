#pragma once
#include "player/earlier/LegacyAbility.h"

class CollisionSensor;

// A plain delayed strike without combo or Hit. The player's template uses ZerizazuAttack instead.
class GroundAttack : public LegacyAbility {
  COMPONENT(GroundAttack, LegacyAbility)
  // Authored.
  float damageDelay = 1;                      // seconds
  engine::Ref<CollisionSensor> affectedArea;  // every entity that touches it is damaged

 protected:
  void OnAbilityStart() override;

 private:
  engine::Sequence DamageDelay();
};
