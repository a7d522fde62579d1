#pragma once
#include "enemies/framework/WalkingEnemy.h"

// A walker that is run by a behaviour tree, like the nun. The tree starts when the player first comes within
// ActivationDistance, stops for a stun and starts again after it. Attacks have a cool-down.
class TreeWalkerBehaviour : public WalkingBehaviour {
  COMPONENT(TreeWalkerBehaviour, WalkingBehaviour)
  // Authored.
  float ActivationDistance = 0;  // units
  float MaxVisibleHeight = 2;    // units above or below
  float MinAttackDistance = 2;   // units; only the tree reads it
  float AttackCoolDown = 2;      // seconds

  bool Awaken = false;  // the distance has started the tree

  void Attack() override;  // stops, and sets "ATTACK" if the cool-down is over
  bool TargetCanBeVisible() { return IsTargetWithinHeight(MaxVisibleHeight); }
  void ResetCoolDown() { _currentAttackLapse = 0; }

  void Execution() override;
  void Alive() override;

 protected:
  bool comesRoundAtHalfLife = false;  // a kind's constructor sets it

  void OnUpdate() override;
  void CountAttackLapse();  // unless it attacks
  void AwakeNearTarget();   // starts the tree, once

  float _currentAttackLapse = 0;  // seconds since the last attack; does not grow during one
};
