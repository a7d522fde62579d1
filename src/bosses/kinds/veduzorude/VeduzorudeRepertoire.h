#pragma once
#include "bosses/framework/StockActions.h"

class VeduzorudeBehaviour;

// One family of the boss's attacks, on a child of the boss with a template of its own. It holds the family's authored
// parts, one object of each of its actions, and the launchers that VeduzorudeAttackTable.cpp names. When a launcher is
// called, the behaviour has set the rest after the attack and its `repetitions`.
//
//   EnemyAction& VeduzorudeBowAttacks::LaunchAction_FastShots() {
//     return fastShots_EA.StartAction(*mind, 0.4f, mind->repetitions, *bulletTimeProjectileAttack);
//   }
class VeduzorudeRepertoire : public engine::Component {
  COMPONENT(VeduzorudeRepertoire, engine::Component)
  void Join(VeduzorudeBehaviour& behaviour);  // on the boss's first frame

 protected:
  virtual void Prepare() = 0;  // makes its pools; `mind` is set
  EnemyAction& OnlyWait();     // stands in for an attack that is not there yet

  engine::Ref<VeduzorudeBehaviour> mind;

 private:
  WaitSeconds_EnemyAction _standIn;
};
