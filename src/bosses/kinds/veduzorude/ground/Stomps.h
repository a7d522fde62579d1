#pragma once
#include <functional>

#include "bosses/kinds/veduzorude/actions/Toolkit.h"

namespace VeduzorudeActions {

// It leaps, spinning, and stamps on the floor: under the player after a blink, on a point, or as a jump method says.
// A stop does not halt the leap.
class StompAttack_EnemyAction : public VeduzorudeAction {
 public:
  struct Style {
    std::function<void()> jumpMethod{};  // leaps instead of the small jump smash
    bool doBlinkBeforeJump = false;
    bool doStompDamage = false;
    bool usePillars = false;       // the small jump smash raises spikes
    bool bounceAfterJump = false;  // never after a blink
    float bounceHeight = 0;
  };

  EnemyAction& StartAction(EnemyBehaviour& e, const Style& style);
  EnemyAction& StartAction(EnemyBehaviour& e, glm::vec2 _targetPoint, bool doBlinkBeforeJump, bool doStompDamage,
                           bool usePillars, bool bounceAfterJump, float bounceHeight);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  void Leap() const;

  Style _style;
  glm::vec2 targetPoint{0};
  engine::Ref<VeduzorudeMeleeAttack> previousMeleeAttack;
  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
};

class MultiStompAttack_EnemyAction : public VeduzorudeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, int _n, float _secondsBetweenJumps,
                           const StompAttack_EnemyAction::Style& style);

 private:
  engine::Sequence BaseCoroutine() override;

  int n = 0;
  float secondsBetweenJumps = 0;  // also after the last
  StompAttack_EnemyAction::Style _style;
  StompAttack_EnemyAction& ACT_STOMP = SubAction<StompAttack_EnemyAction>();
};

}  // namespace VeduzorudeActions
