/*
 * Those already inside when it is switched on are struck once through the stay event, later
 * arrivals through the enter event.
 */
#include "enemies/attacks/DazezoMeleeAttack.h"

#include <utility>

DESCRIBE(DazezoMeleeAttack)

void DazezoMeleeAttack::SetDealsDamage(bool on) {
  // Switching it on while it is on does not allow another blow at those who stay.
  if (std::exchange(dealsDamage, on) != on) _strikesAtStay = on;
}

void DazezoMeleeAttack::OnEnterAttackArea() {
  if (!dealsDamage) return;
  _strikesAtStay = false;
  CurrentWeaponAttack();
}

void DazezoMeleeAttack::OnStayAttackArea() {
  if (_strikesAtStay) OnEnterAttackArea();
}
