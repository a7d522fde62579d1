#pragma once
#include "enemies/attacks/LastingAttacks.h"

// A blow of the mace that Dazezo and the legionaries carry. While it deals damage it strikes whoever is inside its
// area, and again whenever somebody enters.
class DazezoMeleeAttack : public MeleeAttack {
  COMPONENT(DazezoMeleeAttack, MeleeAttack)
  bool DealsDamage() const { return dealsDamage; }
  void SetDealsDamage(bool on);
  bool IsCurrentlyDealingDamage() const override { return dealsDamage; }

 protected:
  void OnEnterAttackArea() override;
  void OnStayAttackArea() override;

 private:
  bool dealsDamage = false;
  bool _strikesAtStay = false;  // it has not struck since it was switched on
};

SUBCLASS(DazezoWeapon, EnemyWeapon)
