/*
 * Turns the drawing brain into one that waits for orders: its waiting period doesn't end by
 * itself, so Fight doesn't come to NextAttack, and neither the queue nor Draw is asked there.
 * LaunchAttack replaces the waiting sequence, and after the attack the next waiting period starts.
 * The rest measures the way to the target and to the walls, and keeps the music and the hurt box
 * in step with the fight.
 */
#include "bosses/framework/ClassicBossBrain.h"

#include "bosses/framework/BossBody.h"
#include "bosses/framework/BossFightManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "player/Zerizazu.h"
#include "projectiles/Projectile.h"

DESCRIBE(ClassicBossBrain,
         FIELDS(introSeconds, fightBoundariesLayerMask) CALLS(CanExecuteNewAction, ChangeBossState, GetHealthPercentage,
                                                              CloseToPointX, CloseToTarget, HasSpaceInDirection))

bool ClassicBossBrain::CanExecuteNewAction() const {
  const Zerizazu* player = Core::Logic->Zerizazu;
  return currentState == BOSS_STATES::AVAILABLE_FOR_ACTION && player && !player->Status.Dead;
}

float ClassicBossBrain::GetHealthPercentage() const { return BodyAs<BossBody>().GetHealthPercentage(); }

engine::Sequence ClassicBossBrain::Intro() {
  if (HasTarget()) Entity->SetOrientation(FacingTowards(Position().x, GetTarget()->Position().x), true, true);
  SetAnimator("INTRO", true);
  co_await engine::Seconds(introSeconds);
}

// LaunchAttack leaves currentState as it is, so CanExecuteNewAction stays true through an attack
// unless something changes the state.
engine::Sequence ClassicBossBrain::WaitingPeriod(float seconds) {
  currentState = BOSS_STATES::WAITING;
  co_await engine::Seconds(seconds);
  AfterWaitingPeriod();
  for (;;) co_await engine::NextFrame();  // LaunchAttack ends this
}

engine::Sequence ClassicBossBrain::Dying() {
  constexpr float kLongest = 8;  // seconds, for a body that stays
  // Makes CanExecuteNewAction false, so the behaviour tree isn't told that a dying boss is free to
  // act.
  currentState = BOSS_STATES::WAITING;
  if (laterLooks) laterLooks->SetActive(false);
  EnemyBehaviour::Death();
  co_await engine::Seconds(kLongest);
}

void ClassicBossBrain::OnPhaseBegins(int phase) {
  BossBrain::OnPhaseBegins(phase);
  if (auto* music = Host().GetAbove<BossFightAudio>()) music->SetBossTrackParam("Phase", float(phase));
}

// ---- its place

bool ClassicBossBrain::CloseToTarget(float distance) {
  return HasTarget() && CloseToPointX(GetTarget()->Position(), distance);
}

float ClassicBossBrain::GetDirFromOrientation() const { return SignOf(Entity->Status.Orientation); }

// From its knees: the floor is on the layer of the walls.
engine::Hit ClassicBossBrain::WallAlong(glm::vec2 direction) const {
  constexpr glm::vec2 kKnees{0, 0.5f};
  // A direction of no length meets no wall, so HasSpaceInDirection is true for it.
  if (direction == glm::vec2(0)) return {};
  return engine::Physics::Ray(glm::vec2(Position()) + kKnees, direction, glm::length(direction),
                              fightBoundariesLayerMask);
}

glm::vec2 ClassicBossBrain::ClampToFightBoundaries(glm::vec2 displacement) const {
  constexpr float kShareOfFreeWay = 0.9f;
  Narrate("<color=cyan>DRAWING DIR LINE IN GREEN</color>");
  // Looks only as far as the displacement goes: for one of 6, a wall 7 away changes nothing, while
  // a wall 4 away shortens it to 3.6 in the same direction.
  const engine::Hit wall = WallAlong(displacement);
  if (!wall) return displacement;
  Narrate("<color=cyan>CLAMPING DISPLACEMENT</color>");
  return Projectile::Unit(displacement) * kShareOfFreeWay * wall.distance;
}

// Asked to switch on after death, it switches off instead.
void ClassicBossBrain::ActivateCollisions(bool on) { Entity->DamageArea->EnableCollider(on && !IsDead()); }
