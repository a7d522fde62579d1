#pragma once
#include "entities/Ability.h"

// The plunge with the blade down: what others ask of it.
class VerticalAttack : public Ability {
 public:
  struct AttackAreaDimensions {
    RECORD(AttackAreaDimensions)
    glm::vec2 AttackAreaOffset{0}, AttackAreaSize{0};
  };
  virtual void SetAttackAreaDimensionsBySkill() = 0;
  virtual void SetDefaultAttackAreaDimensions() = 0;
};
