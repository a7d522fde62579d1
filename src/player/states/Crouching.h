#pragma once
#include "player/states/PlayerStateBehaviour.h"

// The crouch. From it the player can attack low or drop through a one-way platform.
class CrouchDownBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CrouchDownBehaviour, PlayerStateBehaviour)
 public:
  float allowJumpOffReadyLenght = 0;  // times the clip's length: the normalised time from which he can drop

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;
};

class CrouchAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CrouchAttackBehaviour, PlayerStateBehaviour)
 public:
  int damageAmount = 0;  // as in AttackBehaviour

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  static constexpr HitWindow kHits{0.35f, 0.7f};
};

class CrouchUpBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CrouchUpBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
};
