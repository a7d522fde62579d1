/*
 * Passes the authored on or off values to Switch as the state is entered, reaches a share of its
 * clip and is left.
 */
#include "bosses/framework/HurtBoxBehaviour.h"

#include <utility>

DESCRIBE(HurtBoxBehaviour,
         FIELDS(collisionOnEnter, collisionOnExit, useAnimationPercentage, percentageToUse, collisionOnPercentage))

void HurtBoxBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  collisionOnPercentageUsed = false;
  Switch(animator, collisionOnEnter);
}

void HurtBoxBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) {
  // The exchange must stay last: evaluated earlier, it would use up the one switch before the
  // share is reached.
  if (useAnimationPercentage && state.time >= percentageToUse && !std::exchange(collisionOnPercentageUsed, true))
    Switch(animator, collisionOnPercentage);
}

void HurtBoxBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  Switch(animator, collisionOnExit);
}
