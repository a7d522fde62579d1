#pragma once
#include "core/EntityStatus.h"
#include "core/Trait.h"
#include "engine/physics/Physics.h"
#include "entities/Ability.h"

class GrabCliffLede;
class PlatformCharacterController;
class PlatformCharacterInput;
class Zerizazu;

// Drives the sword into soft walls. The player hangs from it until it leaps off, lets go, or is knocked off.
class WallJump : public Trait {
  COMPONENT(WallJump, Trait)
  // Authored.
  std::vector<engine::Ref<Ability>> ToogledAbilities;  // not while hanging
  engine::LayerMask WallLayerMask;
  float HookHeightFromPivotPoint = 1, Distance = 1;         // where the blade strikes, and how far it reaches
  float StickCoolDown = 1;                                  // after a leap, before it may hang again
  float JumpOffCoolDown = 1;                                // after a leap, how long it must hang before the next
  float GravityDragDistance = 0.25f, GravityDragLapse = 1;  // it sinks a little while the blade takes hold
  float StickDistanceToWall = 2;                            // from the wall to the player's place
  float WallJumpAcc = 2, WallJumpSpeed = 2;
  float RestoreWallJumpAfterDamageLapse = 0.4f;

  bool IsHanging() const { return _stickToWall; }
  bool EndStickCoolDown() const { return _stickCoolDownTimer < 0; }
  bool EndJumpOffCoolDown() const { return _jumpOffCoolDownTimer < 0; }

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnTraitDisable() override;

 private:
  bool CanHook() const;
  void Hook();
  void Stick();
  void CheckCancelHook();
  engine::Sequence UnHang();
  bool CanDetach() const;
  void Detach();
  void JumpOff();
  void EndHanging();
  void ResetWallJumpStatus();
  void UnhangByEvent();
  void EntityOwnerOnDamaged();
  void OnCameraShakeOverthrow();
  engine::Sequence RestoreRayCastAfterDamageDelay();
  engine::Sequence ShakeOverthrowPenalty();
  engine::Sequence DisableAbility();
  void CheckWallCollider();
  void ToogleAbilities(bool on);
  void SetGravity(float gravity);
  bool CanCancelHook() const;
  static EntityOrientation GetReverseOrientation(EntityOrientation orientation);
  glm::vec3 GetClimbPosition(const engine::Collider& wall) const;

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<PlatformCharacterController> CharacterController;
  engine::Ref<PlatformCharacterInput> CharacterInput;
  engine::Ref<GrabCliffLede> DisabledAbilityWhenUse;
  engine::Hit _wallHit;  // of this frame's probe
  engine::SequenceHandle _unHang;
  EntityOrientation playerStickedOrientation = EntityOrientation::Right;
  bool _stickToWall = false, _jumpOffWall = false;
  bool _isJumpOffStacked = false;                              // the leap has turned the player
  float _wallJumpTimer = -1;                                   // left of the leap's push
  float _stickCoolDownTimer = -1, _jumpOffCoolDownTimer = -1;  // below 0: over
  float _defaultRayCastDistance = 0;
};
