/*
 * Carries out what the behaviour tree orders and watches the giant's life. Orders go to the
 * animator through Driver(), and clip events later report back by changing the flags that the tree
 * asks for. Each update also compares the life left with the stages, and a new stage is answered
 * with a smash once no other attack is under way.
 */
#include "bosses/kinds/piety/PietyMonsterBehaviour.h"

#include "bosses/kinds/piety/PietyAnimation.h"
#include "bosses/kinds/piety/PietyMeleeAttacks.h"
#include "bosses/kinds/piety/PietyThorns.h"
#include "core/LogicManager.h"
#include "engine/math/Random.h"
#include "engine/scripts/LevelScript.h"

DESCRIBE(PietyMonsterBehaviour, FIELDS(Awake, TargetOnRange, ReadyToAttack, Attacking, Spiting, StatusChange)
                                    CALLS(CanSpit, IsSmashing, IsTargetBehind, Spit, StopTurning))

void PietyMonsterBehaviour::OnAwake() {
  _pietyMonster = Get<PietyMonster>();
  StompAttack = Host().GetBelow<PietyStompAttack>();
  ClawAttack = Host().GetBelow<PietyClawAttack>();
  SmashAttack = Host().GetBelow<PietySmashAttack>();
  SpitAttack = Host().GetBelow<PietySpitAttack>();
}

void PietyMonsterBehaviour::OnUpdate() {
  if (Core::Logic->CurrentState() == LogicStates::PlayerDead) {
    Idle();
    StopBehaviour();
  }
  CheckLifeStage();
}

// The fight opens after 1.7 + 1.6 = 3.3 seconds. Until then the brain is paused by
// PietyMonster::OnStart, so it must be enabled here.
engine::Sequence PietyMonsterBehaviour::Intro() {
  _pietyMonster->Driver().Set("AWAKE", true);
  co_await engine::Seconds(kRisingSeconds);
  engine::LevelScript::Broadcast("PIETY ROARS");
  co_await engine::Seconds(kRoaringSeconds);
  Awake = true;
  _pietyMonster->EnablePiety(true);
  _pietyMonster->EnableBehaviour(true);
}

engine::Sequence PietyMonsterBehaviour::Dying() {
  PietyMonsterOnEntityDie();
  co_await engine::Seconds(kDyingSeconds);
}

// The tree is stopped before the death is ordered, so that it can't send the animator another
// order afterwards.
void PietyMonsterBehaviour::PietyMonsterOnEntityDie() {
  StopMovement();
  StopBehaviour();
  _pietyMonster->Driver().Death();
}

// ---- stages

void PietyMonsterBehaviour::CheckLifeStage() {
  using enum PietyMonster::BossStatus;
  constexpr float kFirstFrom = 0.9f;
  constexpr std::pair<float, PietyMonster::BossStatus> kStagesFrom[] = {
      {0.8f, Second}, {0.6f, Third}, {0.4f, Forth}, {0.2f, Fifth}, {0.05f, Sixth}};

  const float life = _pietyMonster->LifeLeft();
  if (life >= kFirstFrom && std::exchange(_pietyMonster->CurrentBossStatus, First) == First) return;
  // The stage waits for the attack to end, and for a claw or stomp since the last smash, so two
  // smashes don't follow each other. Life lost meanwhile can skip stages: a fall from 0.85 to 0.5
  // leads from Second straight to Forth.
  if (Attacking || IsAttacking() || lastAttackWasArea) return;
  // The limits fall, so the first match is the right one: a life of 0.7 fails 0.8 and meets 0.6,
  // which is Third. Below 0.05 no stage matches and the last one stays.
  for (const auto& [from, stage] : kStagesFrom)
    if (life >= from) return SetNewBossStatus(stage);
}

void PietyMonsterBehaviour::SetNewBossStatus(PietyMonster::BossStatus status) {
  if (std::exchange(_pietyMonster->CurrentBossStatus, status) == status) return;
  _pietyMonster->Driver().AreaAttack();
  OnBossBehaviourChange();
  lastAttackWasArea = true;
  OnAttackStarts("Smash");
}

bool PietyMonsterBehaviour::IsSmashing() const { return StatusChange || _pietyMonster->Driver().IsSmashPending(); }

// ---- walking

bool PietyMonsterBehaviour::IsTargetBehind() {
  // A margin that keeps the giant from turning to and fro over a player who stands beneath it.
  constexpr float kUnderneath = 0.3f;
  if (!HasTarget()) return false;
  const float toTheRight = Entity->Target->Position().x - Position().x;
  // Facing left at x 4 with the player at 5, the difference is 1 and he is behind; facing right it
  // is -1 and he is not.
  return (_pietyMonster->FacesLeft() ? toTheRight : -toTheRight) > kUnderneath;
}

void PietyMonsterBehaviour::Idle() {
  StopMovement();
  _pietyMonster->Driver().Idle();
}

void PietyMonsterBehaviour::Chase(engine::Object*) {
  // The walk is ordered below even while CanMove is false, because its clip is what allows the
  // movement.
  _pietyMonster->CanMove ? PushStick() : ReleaseStick();
  _pietyMonster->Driver().Walk();
}

void PietyMonsterBehaviour::LookAtTarget(glm::vec3) {
  StopMovement();
  _pietyMonster->Driver().TurnAround();
}

void PietyMonsterBehaviour::StopMovement() {
  ReleaseStick();
  _pietyMonster->Driver().Stop();
}

void PietyMonsterBehaviour::StopTurning() {
  // Flag and parameter must be cleared together: with the flag left on, the animator would ignore
  // the next turn.
  TurningAround = false;
  _pietyMonster->Driver().StopTurning();
}

// ---- attacks

void PietyMonsterBehaviour::Attack() {
  StopMovement();
  // The giant stops in either case, but a second order is refused until the first is over.
  if (Attacking || !TargetOnRange) return;
  Attacking = true;
  lastAttackWasArea = false;
  // A draw of 0.3 gives a stomp and one of 0.7 a claw.
  const bool stomps = engine::Random::Unit() <= kStompChance;
  stomps ? _pietyMonster->Driver().StompAttack() : _pietyMonster->Driver().ClawAttack();
  // Adds 1 for a stomp and 0 for a claw; at 2, CanSpit becomes true.
  StompAttackCounter += stomps;
  OnAttackStarts(stomps ? "Stomp" : "Claw");
}

void PietyMonsterBehaviour::Spit() {
  StopMovement();
  // Only starts the clip; its events throw the thorns and end the volley.
  _pietyMonster->Driver().SpitAttack();
}
