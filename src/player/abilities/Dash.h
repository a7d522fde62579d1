#pragma once
#include "core/Core.h"
#include "engine/scene/Layers.h"
#include "entities/Ability.h"
#include "player/Zerizazu.h"

class GhostTrailGenerator;
class SmartPlatformCollider;

// The player's short slide over the ground: below low ceilings, and out of reach of blows. It ends at a wall, at an
// edge and with every wound; the states that show it cut it short for another move.
class Dash : public Ability {
  COMPONENT(Dash, Ability)

  // How fast the player runs and how soon it stands. Whoever changes it for a while keeps what was there before.
  struct MoveSetting {
    float Drag = 0, Speed = 0;
    static MoveSetting Of(const PlatformCharacterController& controller);
    void Apply(PlatformCharacterController& controller) const;
  };

  // Authored.
  float DashDrag = 0, DashMaxWalkingSpeed = 0;
  glm::vec2 DashCollisionCenter{0}, DashCollisionSize{1};  // of what keeps the player out of walls
  engine::LayerMask UpperBlockLayer;                       // what makes a low ceiling
  engine::Ref<engine::Object> cooldownFinishedFX;          // shown when it is ready again
  glm::vec2 fxOffset{0};

  Core::SimpleEvent OnStartDash, OnFinishDash;

  bool StandUpAfterDash = false, CrouchAfterDash = false;  // how it ends
  bool StopByDamage = false;
  MoveSetting DefaultMoveSetting, DashMoveSetting;

  bool IsUpperBlocked() const;  // a low ceiling keeps the player down
  bool IsLowAhead() const;      // one only gets on by staying low
  void SetDashSkinCollision() { SetSkin(_dashCollisionSkin); }
  void SetDefaultSkinCollision() { SetSkin(_defaultCollisionSkin); }

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;
  void OnCooldownFinished() override;

 private:
  void AddDashForce();
  void SetSkin(const Zerizazu::CollisionSkin& skin);
  void SetReachable(bool reachable);
  bool HasRoomToStand() const;
  engine::Sequence DelaySetDefaultCollision();
  void OnDamaged();
  void OnMotionProfileLoaded();

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<PlatformCharacterController> _playerController;
  engine::Ref<SmartPlatformCollider> _zerizazuCollider;
  engine::Ref<::GhostTrailGenerator> GhostTrailGenerator;
  Zerizazu::CollisionSkin _defaultCollisionSkin, _dashCollisionSkin;
  engine::SequenceHandle _standsUp;
  float _deltaTimeDashing = 0;
  float _dashDirection = 0;
  bool _isDashDirectionSet = false;
};
