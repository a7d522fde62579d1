#pragma once
#include "player/effects/SwordSpark.h"
#include "player/states/PlayerStateBehaviour.h"
#include "player/sword/VerticalAttack.h"

// The behaviours of the sword's states. Animation events open their hit windows, and ZerizazuAttack chains the combo.

// A stroke that hit nothing is followed at once by another one, when attack was pressed again during it. That starts
// part-way through its clip, but before the event SetSwordSlash, which shows the arc when the blade swings.
class RepeatedBlow {
 public:
  void Begin() { _isAttackFired = false; }
  void Listen(const Zerizazu& player);
  bool Wanted(const Zerizazu& player) const;

 private:
  bool _isAttackFired = false;
};

class AttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AttackBehaviour, PlayerStateBehaviour)
  float desiredPlayBackTime = 0.45f;  // normalised time at which a miss leads to the next stroke
  float desiredBackwardTime = 0.2f;   // and from which that is played
  SwordSpark::SwordSparkType swordSpark = SwordSpark::SwordSparkType::swordSpark_1;

 protected:
  void Enter() override;
  void Update(float time) override;

 private:
  void TurnWithStick();
  void CancelIntoCrouch();
  RepeatedBlow _repeated;
};

class AirAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AirAttackBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};

class AirUpwardAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AirUpwardAttackBehaviour, PlayerStateBehaviour)
  glm::vec2 AttackAreaOffset{0}, AttackAreaSize{0};

 protected:
  void Update(float) override { _area.Set(*_zerizazu, AttackAreaOffset, AttackAreaSize); }
  void Exit() override { _area.Restore(); }

 private:
  AttackAreaOverride _area;
};

class GroundUpwardAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundUpwardAttackBehaviour, PlayerStateBehaviour)
  glm::vec2 AttackAreaOffset{0}, AttackAreaSize{0};
  float DesiredBackwardTime = 0.2f, DesiredPlayBackTime = 0.45f;

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  AttackAreaOverride _area;
  ClimbSuspension _ladders;
  RepeatedBlow _repeated;
};

// ---- the end of a combo

// On "Combo_3": an attack press in time plays the finisher that the combo skill and the stick select.
class FinishingComboStarterBehaviour : public PlayerStateBehaviour {
  DESCRIBED(FinishingComboStarterBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;

 private:
  enum class JoyStickDirection { Up, Down, Center };
  void PlayFinisher();

  float _attackBuffer = 0, _joyStickBuffer = 0;  // seconds since the button went down, and since the stick was pushed
  JoyStickDirection _comboDirection = JoyStickDirection::Center;
};

// The base of finishers and lunges: it blocks the input and gives the attack area its own dimensions.
class FarReachingBlow : public PlayerStateBehaviour {
  DESCRIBED(FarReachingBlow, PlayerStateBehaviour)
  VerticalAttack::AttackAreaDimensions AttackAreaDimensions;

 protected:
  void Enter() override;
  void Exit() override { _blocker.Release(); }

 private:
  StateBlocker _blocker;
};

SUBCLASS(FinishingComboUpBehaviour, FarReachingBlow)
SUBCLASS(FinishingComboDownBehaviour, FarReachingBlow)

class LungeAttackBehaviour : public FarReachingBlow {
  DESCRIBED(LungeAttackBehaviour, FarReachingBlow)
 protected:
  void Exit() override;
};

class VerticalAttackLandingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(VerticalAttackLandingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  ClimbSuspension _ladders;
};

// On the combo's states: a parry press or a held dash button cancels the stroke.
class CancelComboBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CancelComboBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { Cancel(); }
  void Update(float) override { Cancel(); }

 private:
  void Cancel();
};
