#pragma once
#include "bosses/framework/BossBrain.h"
#include "engine/physics/Physics.h"

// A brain that draws no attack by itself. After a waiting period CanExecuteNewAction is true, until its behaviour tree
// calls an operation of the kind that ends in LaunchAttack. Its phases need no attacks. The graph of its boss has the
// trigger "INTRO", and its death takes the body away.
class ClassicBossBrain : public BossBrain {
  COMPONENT(ClassicBossBrain, BossBrain)
  enum class BOSS_STATES { WAITING, MID_ACTION, AVAILABLE_FOR_ACTION };

  // Authored.
  float introSeconds = 3;
  engine::LayerMask fightBoundariesLayerMask;  // of the walls that its lunges end at

  BOSS_STATES currentState = BOSS_STATES::WAITING;

  bool CanExecuteNewAction() const;  // never while there is no living player
  void ChangeBossState(BOSS_STATES newState) { currentState = newState; }
  float GetHealthPercentage() const;
  void LookAtTarget(glm::vec3 targetPos) override { TurnAtOnce(targetPos); }
  bool CloseToPointX(glm::vec2 point, float distance) const { return std::abs(point.x - Position().x) < distance; }
  bool CloseToTarget(float distance);
  float GetDirFromOrientation() const;  // 1 or -1
  bool HasSpaceInDirection(glm::vec2 direction) const { return !WallAlong(direction); }
  glm::vec2 ClampToFightBoundaries(glm::vec2 displacement) const;  // ends short of a wall
  void ActivateCollisions(bool on);                                // of its hurt box; never on once it is dead

 protected:
  engine::Sequence Intro() override;
  engine::Sequence WaitingPeriod(float seconds) override;
  void AfterWaitingPeriod() { currentState = BOSS_STATES::AVAILABLE_FOR_ACTION; }
  engine::Sequence Dying() override;
  void OnPhaseBegins(int phase) override;                     // also sets "Phase" of the arena's music
  virtual void Narrate(const std::string& /*line*/) const {}  // a kind may log what it is told to do

 private:
  engine::Hit WallAlong(glm::vec2 direction) const;
};
