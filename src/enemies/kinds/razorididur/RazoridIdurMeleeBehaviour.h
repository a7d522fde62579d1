#pragma once
#include "enemies/framework/FloatingGhostBehaviour.h"

// Hovers at a distance, facing the player; dashes straight ahead, fades, and appears again.
class RazoridIdurMeleeBehaviour : public RammingGhostBehaviour {
  COMPONENT(RazoridIdurMeleeBehaviour, RammingGhostBehaviour)
  // Authored.
  float MinTimeDisappeared = 2;  // seconds; it counts only while the husk is awake
  float RammingDistance = 14;
  float ChaseHorizontalOffset = 8, ChaseVerticalOffset = -2;  // of its place, from the player

  void Appear(float time) override;
  void Disappear(float time) override;
  void Chase(engine::Object*) override;
  void Attack() override;
  void LookAtTarget(glm::vec3 targetPos) override { LookAtTarget(targetPos, false); }
  void LookAtTarget(glm::vec3 targetPos, bool force);
  void HurtDisplacement(engine::Object*) override {}
  void Ramming();  // a clip's event

 protected:
  void OnUpdate() override;

 private:
  void RammingVariantAttack();
  bool CheckLookAtTargetConditions() const;
  void SetOrientation(glm::vec3 targetPos);

  float _disappearedTime = 0;
};
