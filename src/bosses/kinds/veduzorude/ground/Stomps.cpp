#include "bosses/kinds/veduzorude/ground/Stomps.h"

#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "enemies/attacks/ClipEffects.h"

namespace VeduzorudeActions {

EnemyAction& StompAttack_EnemyAction::StartAction(EnemyBehaviour& e, const Style& style) {
  _style = style;
  return EnemyAction::StartAction(e);
}

EnemyAction& StompAttack_EnemyAction::StartAction(EnemyBehaviour& e, glm::vec2 _targetPoint, bool doBlinkBeforeJump,
                                                  bool doStompDamage, bool usePillars, bool bounceAfterJump,
                                                  float bounceHeight) {
  targetPoint = _targetPoint;
  return StartAction(e, {{}, doBlinkBeforeJump, doStompDamage, usePillars, bounceAfterJump, bounceHeight});
}

engine::Sequence StompAttack_EnemyAction::BaseCoroutine() {
  previousMeleeAttack = Mind().currentMeleeAttack;
  if (_style.doBlinkBeforeJump) {
    const glm::vec2 abovePlayer = Mind().GetPointBelowZerizazu(false) + glm::vec2(0, 4);
    co_await ACT_BLINK.StartAction(*owner, abovePlayer, 0.2f, true, true).waitForCompletion;
  } else {
    co_await ACT_LOOK.StartAction(*owner).waitForCompletion;
  }
  StompPose(_style.doStompDamage);
  Animator().bodyAnimator->Get<ClipEffects>()->ShowRedGlint(0, 0.2f);
  Leap();
  co_await Wait(1.25f);
  if (_style.bounceAfterJump && !_style.doBlinkBeforeJump)
    co_await Move(Here() + glm::vec2(0, _style.bounceHeight), 0.3f, Ease::OutQuart);

  Mind().LookAtZerizazuUsingOrientation();
  Animator().ClearStompAttackTrigger();
  co_await LeaveStompPose();
  Mind().currentMeleeAttack = previousMeleeAttack;
  FinishAction();
}

void StompAttack_EnemyAction::Leap() const {
  if (_style.jumpMethod) return _style.jumpMethod();
  if (_style.doBlinkBeforeJump) return Mind().groundAttacks->DoSmallJumpSmash(_style.usePillars);
  Mind().groundAttacks->DoSmallJumpSmashToPoint(targetPoint, _style.usePillars);
}

void StompAttack_EnemyAction::DoOnStop() {
  Animator().SetWeaponVisible(true);
  ClearMeleePose();
  Mind().currentMeleeAttack->damageOnEnterArea = false;
  Mind().currentMeleeAttack = previousMeleeAttack;
}

// ---- several in a row

EnemyAction& MultiStompAttack_EnemyAction::StartAction(EnemyBehaviour& e, int _n, float _secondsBetweenJumps,
                                                       const StompAttack_EnemyAction::Style& style) {
  n = _n;
  secondsBetweenJumps = _secondsBetweenJumps;
  _style = style;
  return EnemyAction::StartAction(e);
}

engine::Sequence MultiStompAttack_EnemyAction::BaseCoroutine() {
  for (int i = 0; i < n; ++i) {
    co_await ACT_STOMP.StartAction(*owner, _style).waitForCompletion;
    co_await Wait(secondsBetweenJumps);
  }
  FinishAction();
}

}  // namespace VeduzorudeActions
