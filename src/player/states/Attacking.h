#pragma once
#include "player/effects/SwordSpark.h"
#include "player/states/PlayerStateBehaviour.h"
#include "player/sword/VerticalAttack.h"

// The blows of the sword. When they land is said by their clips; which one follows, by the player's attack.

// A blow that struck nobody starts again from its middle while the button is pressed anew.
class RepeatedBlow {
 public:
  void Begin() { _isAttackFired = false; }
  void Listen(const Zerizazu& player);
  bool Wanted(const Zerizazu& player) const;
  static void StartAgain(const Zerizazu& player, engine::AnimatorId state, float time, const char* trail);

 private:
  bool _isAttackFired = false;
};

class AttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AttackBehaviour, PlayerStateBehaviour)
 public:
  int damageAmount = 0;
  float desiredBackwardTime = 0.2f, desiredPlayBackTime = 0.45f;  // a missed blow goes back to the first at the second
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
 public:
  int damageAmount = 0;

 protected:
  void Enter() override;
  void Update(float time) override { kHits.Update(*_zerizazu, time); }
  void Exit() override;

 private:
  static constexpr HitWindow kHits{0.6f, 1};
};

class AirUpwardAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AirUpwardAttackBehaviour, PlayerStateBehaviour)
 public:
  glm::vec2 AttackAreaOffset{0}, AttackAreaSize{0};

 protected:
  void Enter() override { _animator->Set("AIR_ATTACKING", true); }
  void Update(float) override { _area.Set(*_zerizazu, AttackAreaOffset, AttackAreaSize); }
  void Exit() override;

 private:
  AttackAreaOverride _area;
};

class GroundUpwardAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundUpwardAttackBehaviour, PlayerStateBehaviour)
 public:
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

// Of the third blow: pressed in time, it leads on to the finisher that was learned, up or down with the stick.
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

// Nobody steers during these, and they reach further.
class FarReachingBlow : public PlayerStateBehaviour {
  DESCRIBED(FarReachingBlow, PlayerStateBehaviour)
 public:
  VerticalAttack::AttackAreaDimensions AttackAreaDimensions;

 protected:
  void Enter() override;
  void Exit() override { _blocker.Release(); }

 private:
  StateBlocker _blocker;
};

class FinishingComboUpBehaviour : public FarReachingBlow {
  DESCRIBED(FinishingComboUpBehaviour, FarReachingBlow)
 protected:
  void Enter() override;
};

class FinishingComboDownBehaviour : public FarReachingBlow {
  DESCRIBED(FinishingComboDownBehaviour, FarReachingBlow)
};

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

// Of the blows that a parry or a dash may cut short.
class CancelComboBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CancelComboBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { Cancel(); }
  void Update(float) override { Cancel(); }

 private:
  void Cancel();
};
