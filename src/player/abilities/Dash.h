#pragma once
#include "core/Core.h"
#include "engine/scene/Layers.h"
#include "entities/Ability.h"
#include "player/Zerizazu.h"

class GhostTrailGenerator;
class SmartPlatformCollider;

// Decides all about the dash: the player's short slide over the ground, with a lower collider. It ends after the stat
// DashRide, at a wall, at an edge or on damage. The states at the end of Dash.cpp cancel it into other moves.
class Dash : public Ability {
  COMPONENT(Dash, Ability)

  // The controller's walking drag and top speed, as a pair that can be saved and applied.
  struct MoveSetting {
    RECORD(MoveSetting)
    float Drag = 0, Speed = 0;
    static MoveSetting Of(const PlatformCharacterController& controller);
    void Apply(PlatformCharacterController& controller) const;
  };

  // Authored.
  float DashDrag = 0, DashMaxWalkingSpeed = 0;
  glm::vec2 DashCollisionCenter{0}, DashCollisionSize{1};  // of his SmartPlatformCollider during the dash
  engine::LayerMask UpperBlockLayer;                       // the layers that count as a ceiling
  engine::Ref<engine::Object> cooldownFinishedFX;          // shown when it is ready again
  glm::vec2 fxOffset{0};

  Core::SimpleEvent OnStartDash, OnFinishDash;

  bool StopByDamage = false;
  MoveSetting DefaultMoveSetting, DashMoveSetting;

  bool IsDashAnimRunning() const;          // as of AnimatorInyector's last update, so for longer than the cast
  bool StandUpAfterDash() const;           // he runs on
  bool CrouchAfterDash() const;            // he is still low
  void OnGround(engine::Animator& graph);  // these two are called by AnimatorInyector
  void InTheAir(engine::Animator& graph);
  void CastAtOnce();    // out of whichever state he is in
  void Leave();         // for another move, even in the frame in which the dash began
  void Evade(bool on);  // clip events tell when blows miss him

  bool IsUpperBlocked() const;  // there is a ceiling less than 2.5 units above his feet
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
  bool WantsDash() const;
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
