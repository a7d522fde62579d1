#pragma once
#include "bosses/framework/BossBrain.h"
#include "bosses/kinds/piety/PietyMonster.h"

class PietyClawAttack;
class PietySmashAttack;
class PietySpitAttack;
class PietyStompAttack;

// The tree "bosses/piety" decides when the giant walks, turns, strikes and spits; it adds no attacks to BossBrain,
// which only leads it through its intro and its death. This class chooses between claw and stomp, and answers every
// new stage of its life with a smash.
class PietyMonsterBehaviour : public BossBrain {
  COMPONENT(PietyMonsterBehaviour, BossBrain)
  Core::SimpleEvent OnBehaviourChange;  // a new stage has begun

  engine::Ref<PietyStompAttack> StompAttack;
  engine::Ref<PietyClawAttack> ClawAttack;
  engine::Ref<PietySmashAttack> SmashAttack;
  engine::Ref<PietySpitAttack> SpitAttack;

  // ---- asked by the tree
  bool Awake = false;          // its intro is over
  bool TargetOnRange = false;  // the player stands at its feet
  bool ReadyToAttack = false;  // and has done so for a while
  bool Attacking = false;      // a claw or a stomp was ordered and is not over
  bool Spiting = false;        // a volley is wanted or under way
  bool StatusChange = false;   // the smash plays
  int StompAttackCounter = 0;  // since the last volley
  bool CanSpit() const { return StompAttackCounter > 1; }
  bool IsSmashing() const;  // also while the smash waits for its turn
  bool IsTargetBehind();

  // ---- ordered by the tree
  void Idle() override;
  void Wander() override {}
  void Chase(engine::Object*) override;   // the way it faces
  void LookAtTarget(glm::vec3) override;  // always turns round
  void Attack() override;
  void Spit();
  void StopMovement() override;
  void StopTurning();

  void SetNewBossStatus(PietyMonster::BossStatus status);
  void PietyMonsterOnEntityDie();

 protected:
  virtual void OnBossBehaviourChange() { OnBehaviourChange(); }

  void OnAwake() override;
  void OnUpdate() override;
  engine::Sequence Intro() override;
  engine::Sequence Dying() override;

 private:
  static constexpr float kStompChance = 0.45f;
  static constexpr float kRisingSeconds = 1.7f, kRoaringSeconds = 1.6f, kDyingSeconds = 4;

  void CheckLifeStage();

  engine::Ref<PietyMonster> _pietyMonster;
  bool lastAttackWasArea = false;
};
