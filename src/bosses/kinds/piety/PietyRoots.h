#pragma once
#include <optional>

#include "enemies/attacks/EnemyAttack.h"
#include "engine/animation/StateBehaviour.h"

class PietyMonster;

// Raises the giant's roots. Its trigger fills the arena: the bottom is the floor, the sides are the arena's ends.
class PietyRootsManager : public engine::Component {
  COMPONENT(PietyRootsManager, engine::Component)
  // Authored.
  engine::LayerMask TargetLayer;
  engine::Ref<::PietyMonster> PietyMonster;  // or found in the scene
  engine::Ref<engine::Object> PietyRootPrefab;
  float MinSpawnRootDistance = 3;  // units in front of the boss in which no following root rises
  float MinDistanceBetweenFollowingRoots = 2;
  float RootDamage = 0;  // the charts overwrite it
  float DominoRootsOffset = 1.5f;

  engine::Ref<engine::Object> Target;  // the player, once he has entered

  float Floor() const { return Collider->WorldBounds().low.y; }
  void EnableNearestRoots();  // one after another, under the player
  void EnableDominoRoots();   // a row to either side of the smash
  void GetRoot(glm::vec2 position);
  void StoreRoot(engine::Object& root);

 protected:
  void Wake() override { Collider = Get<engine::BoxCollider>(); }
  void Begin() override;
  void Tick() override;
  void ContactEnter(engine::Collider& other) override;

 private:
  static constexpr float kFollowingSeconds = 0.5f, kDominoSeconds = 0.1f;  // between two roots
  static constexpr float kFierceBelow = 0.5f;                              // of the boss's life

  engine::Sequence SpawnFollowingRoots(int count);
  engine::Sequence SpawnDominoRoots(int count, float start, float side);
  float GetTargetXPosition() const;
  float GetNearestRootToLastRoot(float x, float last) const;
  bool RootIsTooCloseToBoss(glm::vec2 point) const;

  engine::Ref<engine::BoxCollider> Collider;
  std::vector<engine::Ref<engine::Object>> _pietyRoots;  // switched off, and ready to rise again
};

// Bursts from the floor, and strikes at most once before it sinks again. The sword can't hurt it.
class PietyRoot : public EnemyWeapon, public IDamageable {
  COMPONENT(PietyRoot, EnemyWeapon)
  // Authored.
  engine::LayerMask TargetLayer;
  std::string HitSound;

  engine::Ref<PietyRootsManager> Manager;

  // ---- for its clip
  void AllowAttack() { CanAttack = true; }
  void DisallowAttack() { CanAttack = false; }
  void EnableSpriteRenderer() { _spriteRenderer->SetEnabled(true); }
  void DisableSpriteRenderer() { _spriteRenderer->SetEnabled(false); }
  void PlayAttack();

  void Damage(Hit) override;
  bool SparkOnImpact() const override { return false; }
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void OnAwake() override { _spriteRenderer = Get<engine::SpriteRenderer>(); }
  void OnDisable() override { LaunchAttack = false; }
  void ContactStay(engine::Collider& other) override;

 private:
  engine::Ref<engine::SpriteRenderer> _spriteRenderer;
  bool CanAttack = false, LaunchAttack = false;
};

// Hands the root back to its manager near the end of its clip.
class PietyRootRiseFallBehaviour : public engine::StateBehaviour {
  DESCRIBED(PietyRootRiseFallBehaviour, engine::StateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
};
