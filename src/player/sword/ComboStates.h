#pragma once
#include "player/effects/SwordSpark.h"
#include "player/states/PlayerStateBehaviour.h"

// The states of Combo.cpp that Zerizazu's events hand out.

// A stroke that hit nothing is followed at once by another one, when attack was pressed again during it. That starts
// part-way through its clip, but before the event SetSwordSlash, which shows the arc when the blade swings. The arcade
// has no combo, so there a stroke that hit is followed by the same one too, once it is almost over.
class RepeatedBlow {
 public:
  void Begin() { _isAttackFired = false; }
  void Listen(const Zerizazu& player);
  bool Wanted(const Zerizazu& player, float time, float afterMiss) const;  // both in normalised time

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
  void Enter() override { _zerizazu->OnAirAttackBehaviour_OnEnter(*this); }
};
