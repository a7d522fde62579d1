#pragma once
#include "engine/animation/Animator.h"
#include "entities/Ability.h"

class Zerizazu;

// Decides when the player strikes, and which stroke follows which: Combo.cpp has a table of them, and their states.
// ZerizazuAttack decides what a stroke does to those whom it reaches.
class Combo : public Ability {
  COMPONENT(Combo, Ability)
  // The range from which the number of kills until the next execution is drawn.
  struct ExecutionTier {
    RECORD(ExecutionTier)
    int MinExecutionTier = 0, MaxExecutionTier = 0;  // the maximum is excluded
  };
  ExecutionTier DefaulExecutionTier, FirstUpgradeExecutionTier, SecondUpgradeExecutionTier;  // authored

  bool IsAvailable() const { return CanExecuteSkilledAbility(); }  // with a finisher
  std::string GetMaxSkill() const;                                 // the id of the last unlocked skill, or empty

  bool IsRunningBasicCombo() const;     // a stroke keeps him in place
  bool IsRunningCombo() const;          // "Combo_3" or what follows it is running
  bool IsRunningUpgradedCombo() const;  // "Combo_4" or a finisher is running
  bool IsComboCharged() const;          // enough strokes have landed for "Combo_3"
  void ChargeCombo() { ++_charge; }
  void ResetCombo() { _charge = 0; }

  void OnGround(engine::Animator& graph);  // these two are called by AnimatorInyector
  void InTheAir(engine::Animator& graph);
  void Continue();  // called by ZerizazuAttack in every frame: leads to the next stroke, if attack was pressed in time

 protected:
  void OnAwake() override;

 private:
  void FinishCombo();

  engine::Ref<Zerizazu> _zerizazu;
  int _running = 0;       // flags of the strokes since the combo began, see Combo.cpp
  int _charge = 0;        // normal strokes that landed
  float _sincePress = 0;  // seconds
};
