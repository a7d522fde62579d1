/*
 * Moves one body and answers to the master. Orders change the state of a state machine, whose
 * states call back into the moving methods and switches here; a target point is shared between the
 * orders and the steering. Dancing sets the position directly from the path, while going to a
 * point steers there. ActionFinished closes an action by freeing the body and raising the event
 * that the master waits for.
 */
#include "bosses/kinds/anguish/SingleAnguishBehaviour.h"

#include "bosses/framework/BossAttackWarning.h"
#include "bosses/kinds/anguish/AnguishBossfightConfig.h"
#include "bosses/kinds/anguish/DancePath.h"
#include "bosses/kinds/anguish/FloatingWeapon.h"
#include "core/PoolManager.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/BossEnemySpawn.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "world/mechanisms/ScrollableModulesManager.h"

DESCRIBE(SingleAnguishAttackConfig, FIELDS(attackType, preparationSeconds))
DESCRIBE(SingleAnguishBehaviour,
         FIELDS(currentPath, currentCurve, secondsToFullLoop, pathOffset, ghostTrail, scrollManager, bossfightConfig,
                spear, mace, shield, spearAttack, spearStartFx, maceAttack, maceSurroundInfo, shieldAttack,
                attacksConfiguration) CALLS(IssueShieldAttack))

void SingleAnguishBehaviour::OnAwake() {
  SingleAnguish = Get<::SingleAnguish>();
  attackWarning = Host().GetBelow<BossAttackWarning>();
  scrollManager->OnUpdateHeight.Add(this, &SingleAnguishBehaviour::ScrollManager_OnUpdateHeight);
  // Tested because not every body throws a mace.
  if (maceAttack) maceAttack->OnPathFinished.Add(this, &SingleAnguishBehaviour::OnProjectilePathFinished);
}

void SingleAnguishBehaviour::OnStart() { PreparePoolOnce(spearStartFx, 1); }

void SingleAnguishBehaviour::OnUpdate() {
  _fsm.DoUpdate();
  // Runs on through attacks and merging, so the dance point keeps moving while the body is away,
  // and the body rejoins the dance where it would have been by then.
  if (!_fsm.IsInState(stIntro)) _updateCounter += engine::Time::delta;
}

void SingleAnguishBehaviour::StartIntro() {
  constexpr float kFadeSeconds = 3;
  currentState = BOSS_STATES::MID_ACTION;
  Entity->Sound("PlayAppear");
  // The intro counts as an action: the tween's end reports it, after 3 seconds.
  engine::Tween::Alpha(*Entity->SpriteRenderer, 1, kFadeSeconds,
                       {.onComplete = {this, &SingleAnguishBehaviour::ActionFinished}});
}

void SingleAnguishBehaviour::ActionFinished() {
  // Set before the master is told, so that a listener already finds the body available.
  currentState = BOSS_STATES::AVAILABLE_FOR_ACTION;
  NotifyMaster();
}

void SingleAnguishBehaviour::Death() {
  EnemyBehaviour::Death();
  ActivateSteering(false);
  ChangeState(stDeath);
  ActivateCollider(false);  // leaving the master has switched it on
}

// ---- moving

void SingleAnguishBehaviour::ChangeState(SingleAnguishState& next) {
  // Death is final. A late order, such as a return to the dance, changes nothing.
  if (!_fsm.IsInState(stDeath)) _fsm.ChangeState(next);
}

void SingleAnguishBehaviour::StopDancing() {
  engine::Note("STOP DANCING");
  ChangeToAction();
}

void SingleAnguishBehaviour::BackToDance() {
  engine::Note("BACK TO DANCE");
  ChangeState(stGoToDancePoint);
}

void SingleAnguishBehaviour::IssueMerge(glm::vec2 point) {
  ChangeState(stGoToMergePoint);
  _currentTargetPoint = point;
}

void SingleAnguishBehaviour::IssueCombo(glm::vec2 point) {
  currentState = BOSS_STATES::MID_ACTION;
  ChangeState(stGoToComboPoint);
  _currentTargetPoint = point;
}

void SingleAnguishBehaviour::SetPath(engine::Spline* s) {
  currentPath = s;
  engine::Note("CURRENT PATH CHANGED");
}

glm::vec3 SingleAnguishBehaviour::GetNextPathPoint() const {
  // With an offset of 2, a counter of 11 and a loop of 4 seconds, 13 leaves 1, so the curve is
  // read at 0.25. Without a path the body stays where it is.
  return PointOfDance(currentPath, currentCurve, secondsToFullLoop, pathOffset + _updateCounter, Position());
}

void SingleAnguishBehaviour::UpdateGoToDancePointState() {
  // Taken anew on each call, since the dance point moves on; merge and combo points stay as
  // ordered.
  _currentTargetPoint = GetNextPathPoint();
  UpdateGoToTargetPoint();
}

void SingleAnguishBehaviour::UpdateGoToTargetPoint() {
  SingleAnguish->arriveBehaviour->target = {_currentTargetPoint, 0};
}

bool SingleAnguishBehaviour::IsCloseToTargetPoint(float closeRange) const {
  // Depth is left out, so a body at another z can still arrive.
  return glm::distance(glm::vec2(Position()), _currentTargetPoint) < closeRange;
}

void SingleAnguishBehaviour::ScrollManager_OnUpdateHeight(float delta) {
  // The scroll is added to the position directly, and only while a state has asked for it through
  // SetScroll.
  if (followScroll) SetPosition(Position() + glm::vec3(0, delta, 0));
}

// ---- switches

void SingleAnguishBehaviour::ActivateSteering(bool enabled) {
  SingleAnguish->autonomousAgent->SetEnabled(enabled);
  // Cleared both ways, so that no speed from an earlier trip is carried into the next.
  SingleAnguish->autonomousAgent->currentVelocity = glm::vec3(0);
}

void SingleAnguishBehaviour::ActivateGhostMode(bool enabled) { ghostTrail->EnableGhostTrail = enabled; }

void SingleAnguishBehaviour::ActivateSprite(bool activate) {
  Entity->SpriteRenderer->SetEnabled(activate);
  ActivateCollider(activate);
}

void SingleAnguishBehaviour::ActivateCollider(bool enabled) { Entity->DamageArea->EnableCollider(enabled); }

void SingleAnguishBehaviour::ActivateWeapon(bool activate) {
  // A body has only some of the three, so empty ones are passed over. Hiding with the animation
  // leaves their objects active.
  for (const engine::Ref<FloatingWeapon>& weapon : {spear, shield, mace})
    if (weapon) weapon->Activate(activate, true);
}
