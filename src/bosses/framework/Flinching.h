#pragma once
#include "enemies/framework/EnemyStates.h"

// Counts the hits at which a boss flinches; after maxHitsInRecovery it counters or vanishes. Most bosses flinch only
// while IsRecovering(), which their clips switch.
class Flinching {
 public:
  int maxHitsInRecovery = 3;  // authored: hits until the counter

  virtual ~Flinching() = default;
  bool IsRecovering() const { return _recovering; }
  void SetRecovering(bool open) { _recovering = open; }
  virtual void OnHitReactionAnimationCompleted();  // the flinch was not interrupted: the count begins anew

  static void PlayHurt(engine::Animator* animator);  // sets "HURT"; a hit during a flinch restarts its clip

 protected:
  bool HasFlinchedOut() const { return _currentRecoveryHits >= maxHitsInRecovery; }

  bool _recovering = false;  // hits make it flinch
  int _currentRecoveryHits = 0;
};

// On the state "HURT" of a boss whose brain is Flinching.
class BossHurtBehaviour : public EnemyStateBehaviour {
  DESCRIBED(BossHurtBehaviour, EnemyStateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
};
