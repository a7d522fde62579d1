#pragma once
#include "bosses/framework/StockActions.h"

class VeduzorudeBehaviour;

// One family of the boss's attacks, on a child of the boss with a template of its own. It holds the family's authored
// parts, one object of each of its actions, and the launchers that VeduzorudeAttackTable.cpp names. When a launcher is
// called, the behaviour has set the rest after the attack and its `repetitions`.
//
//   EnemyAction& VeduzorudeBowAttacks::LaunchAction_FastShots() {
//     return fastShots_EA.StartAction(*mind, {.waitTime = 0.4f, .numShots = mind->repetitions});
//   }
class VeduzorudeRepertoire : public engine::Component {
  COMPONENT(VeduzorudeRepertoire, engine::Component)
  void Join(VeduzorudeBehaviour& behaviour);  // on the boss's first frame

 protected:
  virtual void Prepare() = 0;  // makes its pools; `mind` is set

  engine::Ref<VeduzorudeBehaviour> mind;
};
