#pragma once
#include "bosses/framework/BossBrain.h"

// A brain that draws no attack by itself. After each waiting period it is available, until its behaviour tree sees
// CanExecuteNewAction and calls an operation of the kind that ends in LaunchAttack. Its phases need no attacks.
// The graph of its boss has the trigger "INTRO", and its death takes the body away.
class ClassicBossBrain : public BossBrain {
  COMPONENT(ClassicBossBrain, BossBrain)
  enum class BOSS_STATES { WAITING, MID_ACTION, AVAILABLE_FOR_ACTION };

  // Authored.
  float introSeconds = 3;
  engine::Ref<engine::Object> laterLooks;  // switched on by the second phase; may be empty

  BOSS_STATES currentState = BOSS_STATES::WAITING;

  bool CanExecuteNewAction() const;  // never while there is no living player
  void ChangeBossState(BOSS_STATES newState) { currentState = newState; }
  float GetHealthPercentage() const;
  void LookAtTarget(glm::vec3 targetPos) override { TurnAtOnce(targetPos); }

 protected:
  engine::Sequence Intro() override;
  engine::Sequence WaitingPeriod(float seconds) override;
  void AfterWaitingPeriod() { currentState = BOSS_STATES::AVAILABLE_FOR_ACTION; }
  engine::Sequence Dying() override;
  void OnPhaseBegins(int phase) override;  // also sets "Phase" of the arena's music
};
