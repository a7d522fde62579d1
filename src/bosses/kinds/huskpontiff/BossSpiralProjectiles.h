#pragma once
#include <vector>

#include "enemies/attacks/EnemyAttack.h"
#include "engine/tween/Tween.h"

class SpinBehavior;

// A ring of projectiles that spins up and widens. They ride on markers below the ring's centre.
class BossSpiralProjectiles : public engine::Component, public IDirectAttack {
  COMPONENT(BossSpiralProjectiles, engine::Component)
  static constexpr int MAX_PROJECTILES = 20;

  // Authored.
  float initialRadius = 3, finalRadius = 20;
  float maxAngularSpeed = 180;  // degrees a second
  engine::Ease radiusGrowthEase = engine::Ease::Linear, angularSpeedEase = engine::Ease::Linear;
  engine::Ref<engine::Object> spinningTransform;  // the centre; it has a SpinBehavior
  engine::Ref<engine::Object> projectilePrefab;
  int testAttackNumber = 8;
  float testAttackDuration = 2, testExtensionTime = 2;

  float atkDuration = 4, extensionTime = 1;  // seconds in which this ring grows, and in which it then only spins
  std::vector<engine::Ref<Projectile>> currentProjectiles;

  void ActivateAttack(int numberOfProjectiles, float duration, float extension);
  void TestAttack() { ActivateAttack(testAttackNumber, testAttackDuration, testExtensionTime); }
  float GetCurrentRadius() const { return currentRadius; }
  void SetRadius(float radius);
  float GetAngularSpeed() const;
  void SetAngularSpeed(float speed);
  void UpdateDummies(int index, float distance);
  void UpdateAllDummies(float distance);
  void KeepRotating(float seconds) { Start(Ride(seconds), _riding); }

  void CreateHit() override {}
  void SetDamage(int damage) override { _damage = damage; }

 protected:
  void Begin() override;

 private:
  void PrepareDummies(int count);
  engine::Sequence Ride(float seconds);

  float currentRadius = 0;
  int _damage = 0;  // 0: the template's
  std::vector<engine::Ref<engine::Object>> dummies;
  engine::Tween radiusTween, speedTween;
  engine::SequenceHandle _riding;
};
