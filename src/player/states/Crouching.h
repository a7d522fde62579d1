#pragma once
#include "player/states/PlayerStateBehaviour.h"

// Going down. From there the player strikes low, or drops through a floor.
class CrouchDownBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CrouchDownBehaviour, PlayerStateBehaviour)
 public:
  float allowJumpOffReadyLenght = 0;  // times the seconds of its clip: the part after which it can drop

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;
};

class CrouchAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CrouchAttackBehaviour, PlayerStateBehaviour)
 public:
  int damageAmount = 0;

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
