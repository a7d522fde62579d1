#pragma once
#include "enemies/framework/EnemyBehaviour.h"

class GhostKnight;
class GhostKnightAnimatorInyector;

// Stalks unseen, appears at one side of the player, shows his clue, lunges, and fades back to his start. A parry stops
// the lunge and leaves him standing. A hit makes him untouchable until he next fades.
class GhostKnightBehaviour : public EnemyBehaviour {
  COMPONENT(GhostKnightBehaviour, EnemyBehaviour)
  static constexpr float YPosOffset = -1;

  // Authored, in seconds and units.
  float AwaitTimeBeforeAttack = 0.2f;  // for a tree's own use
  float AwaitTimeBeforeStalk = 2;
  float DistanceToPlayerBeforeAttack = 5;
  float FallbackDisplacement = 2;  // by a hit after a parry; the parry itself pushes him half as far
  float TimeBecomeInVisible = 0.5f, TimeBecomeVisible = 0.5f;

  bool GotCloseToPlayer = false;
  bool GotRamp = false;  // the lunge of this appearance has begun

  // ---- for the tree
  bool AwakeAttackBehaviour();  // counts this frame; true once the player has stayed in range long enough
  void GetCloseToPlayer();
  float GetHorizontalRndPositionBeforeAttack(glm::vec3 targetPos) const;
  glm::vec2 GetDamageFallbackPosition() const;
  void Appear(float time);  // these three do nothing during a fade
  void Disappear(float time);
  void LookAtTarget(glm::vec3 targetPos) override;
  void Attack() override;
  void StopMovement() override;
  void BackToOrigin();
  void EnableDamageArea(bool isEnabled);
  void SetSpriteInvisible();

  void Damage() override;
  void Parry() override;
  void Alive() override;

 protected:
  void OnStart() override;
  void OnPlayerDead() override { OnDeathPlayer(); }

 private:
  GhostKnight& Knight() const;
  GhostKnightAnimatorInyector& Driver() const;
  void Fade(float alpha, float time, void (GhostKnightBehaviour::*then)());
  void OnTransition();
  void BecomeVisible();
  void BecomeInvisible();
  void OnLerpStart();
  void OnLerpStop();
  void DamageDisplacement(float displacement, float time);
  void OnDeathPlayer() { StopBehaviour(); }
  void GhostKnightOnDeath();
  engine::Sequence InsistOnDeath();

  float _elapsedTimeBeforeStalk = 0;
  bool _transitioning = false;  // a fade runs
};
