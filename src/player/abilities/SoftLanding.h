/*
 * Declares a landing blow that casts itself: OnUpdate watches the animator, and OnCastStart finds
 * the targets and hits them at once.
 */
#pragma once
#include "entities/Ability.h"
#include "entities/combat/Hit.h"

class AttackArea;

// Damages everything around the player when the state "HardLanding" begins.
class SoftLanding : public Ability {
  COMPONENT(SoftLanding, Ability)
  engine::Ref<AttackArea> HardLandingAttackArea;  // authored

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;

 private:
  void EnableVerticalAttackCollider(bool enable);
  Hit GetHardLandingHit() const;
  void GetDamageableEntities();
  void AttackDamageableEntities(const Hit& hit);

  // Filled and emptied within one OnCastStart, so it is empty between landings.
  std::vector<engine::Ref<IDamageable>> _damageableEntities;
};
