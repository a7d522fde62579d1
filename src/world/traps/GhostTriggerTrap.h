#pragma once
#include "core/PoolClaim.h"
#include "core/PoolObject.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

// A harmless heap of paper: pages fly up around whoever walks through it.
class GhostTriggerTrap : public engine::Component {
  COMPONENT(GhostTriggerTrap, engine::Component)
  // Authored.
  engine::LayerMask TargetMask;
  engine::Ref<engine::Object> GhostTriggerPrefab;  // a GhostTriggerEffect
  int NumPages = 3;                                // at most, at a time
  glm::vec2 Offset{0};
  float TriggerTimeOffset = 0.1f;  // seconds between two bursts
  std::string BlowPaperSheetFx;

  engine::Ref<engine::BoxCollider> TrapCollider;
  engine::Ref<engine::Object> Target;
  bool TargetIsInsideTrap = false;
  glm::vec3 OldSpawnPosition{0};

  void SpawnFlyingPages(const glm::vec3& position);
  glm::vec3 GetSpawnPagesPosition(const glm::vec3& targetPosition) const;
  void PlayBlowPaperSheets() const;

 protected:
  void Wake() override { TrapCollider = Get<engine::BoxCollider>(); }
  void Begin() override { _pages.Claim(GhostTriggerPrefab, NumPages * kBurstsInTheAir); }
  void Tick() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  static constexpr int kBurstsInTheAir = 5;
  static constexpr float _distanceOffset = 0.3f;  // units that the walker must move for the next burst

  float _currentTriggerLapse = 0;
  PoolClaim _pages;
};

// One flying page. Its animator's number "FLY_PAGES" chooses the flight, whose end calls ResetAnimatorParameter.
class GhostTriggerEffect : public PoolObject {
  COMPONENT(GhostTriggerEffect, PoolObject)
  int NumAnimations = 3;  // authored
  engine::Ref<engine::Animator> Animator;

  void OnObjectReuse() override { PlayRandomAnim(); }
  void PlayRandomAnim();
  void ResetAnimatorParameter();

 protected:
  void Wake() override { Animator = Get<engine::Animator>(); }
};
