#pragma once
#include "enemies/framework/EnemyStates.h"

// What the brains of bosses share who flinch at a hit while they are open, and answer the last one of a row. Clips open
// and close them through SetRecovering.
class Flinching {
 public:
  int maxHitsInRecovery = 3;  // authored: the hits of a row

  virtual ~Flinching() = default;
  bool IsRecovering() const { return _recovering; }
  void SetRecovering(bool open) { _recovering = open; }
  virtual void OnHitReactionAnimationCompleted();  // a flinch has played to its end: the row is over

  static void PlayHurt(engine::Animator* animator);  // sets "HURT"; a hit during a flinch begins it anew

 protected:
  bool HasFlinchedOut() const { return _currentRecoveryHits >= maxHitsInRecovery; }

  bool _recovering = false;  // it is open
  int _currentRecoveryHits = 0;
};

// On the state "HURT" of a boss whose brain is Flinching.
class BossHurtBehaviour : public EnemyStateBehaviour {
  DESCRIBED(BossHurtBehaviour, EnemyStateBehaviour)
 public:
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
};
