/*
 * Runs the knight's cycle: wait unseen, appear beside the player, lunge, fade and return to the
 * start. The tree calls the first steps, and callbacks carry on from there: a finished fade-in
 * plays the clue, and the lerper's stop begins the fade-out. GotCloseToPlayer and GotRamp let each
 * step happen once in a cycle, and BackToOrigin clears them for the next. _transitioning keeps a
 * second fade from starting over a running one, and GotParry breaks the chain so that he stays
 * where he was stopped.
 */
#include "enemies/kinds/ghostknight/GhostKnightBehaviour.h"

#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/kinds/ghostknight/GhostKnight.h"
#include "engine/math/Random.h"
#include "engine/tween/Tween.h"
#include "entities/motion/MotionLerper.h"

DESCRIBE(GhostKnightBehaviour, FIELDS(AwaitTimeBeforeAttack, AwaitTimeBeforeStalk, DistanceToPlayerBeforeAttack,
                                      FallbackDisplacement, TimeBecomeInVisible, TimeBecomeVisible, GotCloseToPlayer,
                                      GotRamp) CALLS(AwakeAttackBehaviour, GetCloseToPlayer, Appear, Disappear,
                                                     BackToOrigin, EnableDamageArea, SetSpriteInvisible))

GhostKnight& GhostKnightBehaviour::Knight() const { return BodyAs<GhostKnight>(); }

GhostKnightAnimatorInyector& GhostKnightBehaviour::Driver() const {
  return static_cast<GhostKnightAnimatorInyector&>(*Entity->AnimatorInyector);
}

void GhostKnightBehaviour::OnStart() {
  Knight().MotionLerper->OnLerpStart.Add(this, &GhostKnightBehaviour::OnLerpStart);
  Knight().MotionLerper->OnLerpStop.Add(this, &GhostKnightBehaviour::OnLerpStop);
  Entity->OnDeath.Add(this, &GhostKnightBehaviour::GhostKnightOnDeath);
}

// ---- stalking

bool GhostKnightBehaviour::AwakeAttackBehaviour() {
  const bool near = Entity->DistanceToTarget <= Entity->ActivationRange;
  // Each call adds one frame's time, so it has to be called once a frame. Leaving the range loses
  // the whole wait: after 1.9 of 2 seconds, one frame outside starts it again from 0.
  _elapsedTimeBeforeStalk = near ? _elapsedTimeBeforeStalk + engine::Time::delta : 0;
  return near && _elapsedTimeBeforeStalk >= AwaitTimeBeforeStalk;
}

void GhostKnightBehaviour::GetCloseToPlayer() {
  // The exchange stands last, so a call during a fade or without a target does not use up the
  // approach.
  if (_transitioning || !HasTarget() || std::exchange(GotCloseToPlayer, true)) return;
  const glm::vec3 target = Entity->Target->Position();
  SetPosition({GetHorizontalRndPositionBeforeAttack(target), target.y + YPosOffset, 0});
  Appear(TimeBecomeVisible);
}

float GhostKnightBehaviour::GetHorizontalRndPositionBeforeAttack(glm::vec3 targetPos) const {
  const float drawn = engine::Random::Range(0.f, 1.f) >= 0.5f ? 1 : -1;
  const glm::vec2 chest = glm::vec2(targetPos) + glm::vec2(0, 1);
  // For a player at x 10, a distance of 5 and a drawn side of 1, it tries 15 and then 5. A side is
  // free if ShortOfWall returns the place unchanged. If both are blocked, the drawn side, 15, is
  // taken anyway.
  for (const float side : {drawn, -drawn})  // nobody sees him in a wall
    if (const glm::vec2 place = chest + glm::vec2(side * DistanceToPlayerBeforeAttack, 0);
        ShortOfWall(chest, place) == place)
      return place.x;
  return targetPos.x + drawn * DistanceToPlayerBeforeAttack;
}

void GhostKnightBehaviour::LookAtTarget(glm::vec3 targetPos) {
  if (!_transitioning) EnemyBehaviour::LookAtTarget(targetPos);
}

void GhostKnightBehaviour::BackToOrigin() {
  engine::Tween::Kill(Host());  // a parry still pushes him
  SetPosition(Knight().StartPoint);
  // Left set, these would make the next GetCloseToPlayer and Attack return at once, and he would
  // never lunge again.
  GotCloseToPlayer = GotRamp = false;
  _elapsedTimeBeforeStalk = 0;
}

// ---- fading

void GhostKnightBehaviour::Appear(float time) {
  if (_transitioning) return;
  Driver().Appear();
  Fade(1, time, &GhostKnightBehaviour::BecomeVisible);
  Knight().Sounds().Appear();
}

void GhostKnightBehaviour::Disappear(float time) {
  if (_transitioning) return;
  // Hides him now, without waiting for a step of the tween.
  if (time <= 0) SetSpriteInvisible();
  Fade(0, time, &GhostKnightBehaviour::BecomeInvisible);
  if (time > 0) Knight().Sounds().Disappear();  // or he would be heard whenever his room is entered
}

// The tween's first step sets _transitioning, so the tree can still turn him in the frame in which he appears.
void GhostKnightBehaviour::Fade(float alpha, float time, void (GhostKnightBehaviour::*then)()) {
  engine::Tween::Alpha(*Entity->SpriteRenderer, alpha, time,
                       {.onStep = {this, &GhostKnightBehaviour::OnTransition}, .onComplete = {this, then}});
}

void GhostKnightBehaviour::OnTransition() {
  // He can be hit only while more than half opaque. The last step may leave either value, so
  // BecomeVisible and BecomeInvisible set it for good.
  EnableDamageArea(Entity->SpriteRenderer->colour.a > 0.5f);
  _transitioning = true;
}

void GhostKnightBehaviour::BecomeVisible() {
  _transitioning = false;
  EnableDamageArea(true);
  Driver().AttackClue();
}

void GhostKnightBehaviour::BecomeInvisible() {
  _transitioning = false;
  EnableDamageArea(false);
  BackToOrigin();
  SetIsHurt(false);
  // A parry ends with the cycle at the latest; kept longer, it would stop the next lunge from
  // ending in a fade.
  GotParry = false;
  Knight().Sounds().StopAttack();
}

void GhostKnightBehaviour::EnableDamageArea(bool isEnabled) { Entity->DamageArea->EnableCollider(isEnabled); }
void GhostKnightBehaviour::SetSpriteInvisible() { Entity->SpriteRenderer->colour = engine::Colour(1, 1, 1, 0); }

// ---- his lunge

void GhostKnightBehaviour::Attack() {
  if (std::exchange(GotRamp, true)) return;
  // He was placed 1 unit below the player's position, so 2 units up is the same height at which
  // GetHorizontalRndPositionBeforeAttack looked for walls.
  const glm::vec2 chest = glm::vec2(Position()) + glm::vec2(0, 2), way(SignOf(Entity->Status.Orientation), 0);
  const float reach = Knight().MotionLerper->distanceToMove;
  const float free = glm::distance(chest, ShortOfWall(chest, chest + way * reach));
  // The lerper takes a share of distanceToMove, which must not be 0. With a reach of 8 and a wall
  // 6 units off, the share is 0.75 and the lunge ends at the wall.
  Knight().MotionLerper->StartLerping({way * (free / reach), 0});
  Entity->IsAttacking = true;
}

void GhostKnightBehaviour::StopMovement() {
  // During a parry this does nothing, so code that must end the lunge even then calls StopLerping
  // itself.
  if (!GotParry) Knight().MotionLerper->StopIfLerping();
}

void GhostKnightBehaviour::OnLerpStart() {
  if (IsDead()) return;
  Knight().Sounds().Attack();
  Knight().Trail->EnableGhostTrail = true;
}

void GhostKnightBehaviour::OnLerpStop() {
  Entity->IsAttacking = false;
  Knight().Trail->EnableGhostTrail = false;
  // The trail and the attack flag are cleared for every stop, but only a lunge that was neither
  // parried nor fatal leads to the fade.
  if (IsDead() || GotParry) return;
  Driver().AttackToIdle();
  Disappear(TimeBecomeInVisible);
}

// ---- being parried, hit and killed

void GhostKnightBehaviour::Parry() {
  constexpr float kSlideSeconds = 3;
  SetIsHurt(true);
  // With a FallbackDisplacement of 2 he slides back 1 unit over 3 seconds; a hit in that time
  // replaces this slide with one of 2 units.
  DamageDisplacement(FallbackDisplacement / 2, kSlideSeconds);
  Knight().MotionLerper->StopLerping();
  Driver().ParryReaction();
  Core::Logic->CameraShakeManager->Shake("Parry");
}

void GhostKnightBehaviour::Alive() {
  EnemyBehaviour::Alive();
  GotParry = false;
  SetIsHurt(false);
  Driver().Damage();
}

void GhostKnightBehaviour::Damage() {
  constexpr float kSlideSeconds = 1;
  Driver().ColorFlash(engine::Colour(1, 0, 0, 1));
  Entity->Animator->speed = 1;
  if (GotParry) {
    DamageDisplacement(FallbackDisplacement, kSlideSeconds);
    Driver().Damage();
    Knight().Sounds().StopAttack();
    if (!IsDead()) Knight().Sounds().Damage();
  }
  // StopMovement would leave the lunge running if he dies while parried.
  if (IsDead()) Knight().MotionLerper->StopLerping();
  EnableDamageArea(false);
}

glm::vec2 GhostKnightBehaviour::GetDamageFallbackPosition() const {
  // At x 10, with a sign of 1 and a displacement of 2, this gives 8: always away from where he
  // faces.
  return {Position().x - FallbackDisplacement * SignOf(Entity->Status.Orientation), Position().y};
}

void GhostKnightBehaviour::DamageDisplacement(float displacement, float time) {
  StopMovement();
  // The old slide is ended first, so two tweens never pull his x at once, and the new one starts
  // from where he is now.
  engine::Tween::Kill(Host());
  const float back = Position().x - displacement * SignOf(Entity->Status.Orientation);
  engine::Tween::MoveX(Host(), back, time, {.ease = engine::Ease::OutSine});
}

void GhostKnightBehaviour::GhostKnightOnDeath() {
  StopMovement();
  // With the tree stopped, it can no longer make him appear, turn or lunge while he dies.
  StopBehaviour();
  Knight().Sounds().Death();
  Start(InsistOnDeath());
}

// The death clip destroys him, and so ends this.
engine::Sequence GhostKnightBehaviour::InsistOnDeath() {
  for (;;) {
    // The trigger is set at once and then every second, so he does not depend on the animator
    // taking the first one.
    Driver().Death();
    co_await engine::Seconds(1);
  }
}
