#pragma once
#include "core/Trait.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Layers.h"
#include "entities/combat/Hit.h"

class Enemy;
class EnemyBehaviour;

// Stops the player's dash when he dashes into the sides of the collider on this object.
class EnemyBarrier : public Trait {
  COMPONENT(EnemyBarrier, Trait)
  // Authored.
  engine::LayerMask TargetLayer;
  float HeightOffset = 0;                 // of the rays, above the collider's bottom
  float RaycastDistance = 0.1f;           // units beyond the collider's sides
  bool OnlyForward = false;               // only on the side that the owner faces
  bool activateOnlyIfPlayerSeen = false;  // the collider is enabled while the behaviour sees the player
  bool UseSpriteRenderer = true;          // it rests while the owner's sprite is not visible
  std::string HitSoundFx;
  engine::Ref<engine::Object> HitVfx;
  glm::vec2 HitVfxOffset{0};
  float cd = 0.5f;  // seconds between two stops

  void StopPlayerDash();

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  void CheckDeactivation();
  void OnOwnerDeath() { SetEnabled(false); }
  float TouchedSide() const;  // -1, 1, or 0 for none

  engine::Ref<engine::Collider> _barrierCollider;
  engine::Ref<EnemyBehaviour> behaviour;
  Hit _contactHit;
  float _cdCounter = 0;
};

// Keeps its object on the side that the enemy faces. Author it for an enemy that faces right.
class EnemyRootPoint : public engine::Component {
  COMPONENT(EnemyRootPoint, engine::Component)
  engine::Ref<::Enemy> Enemy;
  glm::vec2 LocalStartPosition{0};

  using Component::SetPosition;
  void SetPosition();

 protected:
  void Begin() override;
  void Tick() override { SetPosition(); }
};

// Lays the sprite of a child on the ground below the owner, for owners that don't use the shared blob shadows.
class CustomShadowTrait : public Trait {
  COMPONENT(CustomShadowTrait, Trait)
  // Authored.
  bool showShadow = true;  // false: the sprite is left as it is
  engine::LayerMask groundLayerMask;
  glm::vec2 castPoint{0}, shadowOffset{0};  // from this object; from the ground
  float raycastDistance = 0;

 protected:
  void OnStart() override { _spriteRenderer = Host().GetBelow<engine::SpriteRenderer>(); }
  void OnLateUpdate() override;

 private:
  engine::Ref<engine::SpriteRenderer> _spriteRenderer;
};

// Freezes the owner's animation for a moment whenever it is damaged.
class EnemyHitStun : public Trait {
  COMPONENT(EnemyHitStun, Trait)
  float hitStunAmount = 0.25f;  // authored, in seconds of game time

  bool onHitStun = false;

  void OnDamage();
  void SetAnimatorSpeed(float spd);

 protected:
  void OnTraitEnable() override;

 private:
  engine::Sequence ActivateHitStun(float seconds);
  engine::SequenceHandle hitStunCoroutine;
};
