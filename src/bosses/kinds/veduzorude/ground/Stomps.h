#pragma once
#include <functional>

#include "bosses/kinds/veduzorude/actions/Toolkit.h"

namespace VeduzorudeActions {

struct StompAttack {
  glm::vec2 targetPoint{0};        // of a leap without a blink or a jump method
  bool doBlinkBeforeJump = false;  // it leaps at the player, from above him
  bool doStompDamage = false;
  bool usePillars = false;       // the leap raises spikes
  bool bounceAfterJump = false;  // never after a blink
  float bounceHeight = 0;
  std::function<void()> jumpMethod{};  // leaps instead
};

// It leaps, spinning, and stamps on the floor. A stop does not halt the leap.
class StompAttack_EnemyAction : public ActionWith<StompAttack, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  void Leap() const;

  engine::Ref<VeduzorudeMeleeAttack> previousMeleeAttack;
  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
};

struct MultiStompAttack {
  int n = 0;
  float secondsBetweenJumps = 0;  // also after the last
  StompAttack stomp;
};

class MultiStompAttack_EnemyAction : public ActionWith<MultiStompAttack, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;

  StompAttack_EnemyAction& ACT_STOMP = SubAction<StompAttack_EnemyAction>();
};

}  // namespace VeduzorudeActions
