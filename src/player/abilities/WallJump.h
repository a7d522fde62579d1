#pragma once
#include "core/EntityStatus.h"
#include "core/Trait.h"
#include "engine/physics/Physics.h"
#include "entities/Ability.h"

class GrabCliffLede;
class PlatformCharacterController;
class PlatformCharacterInput;
class Zerizazu;

// Decides all about hanging on walls: the player sticks his sword into a climbable one when attack is held in the air,
// and hangs there until he jumps, lets go or is hit.
class WallJump : public Trait {
  COMPONENT(WallJump, Trait)
  // Authored.
  std::vector<engine::Ref<Ability>> ToogledAbilities;  // switched off while he hangs
  engine::LayerMask WallLayerMask;
  float HookHeightFromPivotPoint = 1, Distance = 1;         // units: height and length of the wall probe
  float StickCoolDown = 1;                                  // seconds after a jump before he can stick again
  float JumpOffCoolDown = 1;                                // seconds that he must hang before the next jump
  float GravityDragDistance = 0.25f, GravityDragLapse = 1;  // he slips so many units in so many seconds
  float StickDistanceToWall = 2;                            // units between the wall and his position
  float WallJumpAcc = 2, WallJumpSpeed = 2;
  float RestoreWallJumpAfterDamageLapse = 0.4f;
  std::string tutorial;  // the page about soft walls: whoever leaps off one needs it no more

  bool IsStickedOnWall() const { return _hold == Hold::Sticks; }
  void OnGround();  // these two are called by AnimatorInyector
  void InTheAir();
  void Leave();  // without a jump

  bool EndStickCoolDown() const { return _stickCoolDownTimer < 0; }
  bool EndJumpOffCoolDown() const { return _jumpOffCoolDownTimer < 0; }

 protected:
  void OnStart() override;
  void OnTraitDisable() override;

 private:
  enum class Hold { None, Sticks, TurnsAway, Leaps };

  bool CanHook() const;
  void Hook();
  void Stick();
  void CheckCancelHook();
  engine::Sequence UnHang();
  bool CanDetach() const;
  void Detach();
  void JumpOff();
  void EndHanging();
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
  Hold _hold = Hold::None;
  bool _looksForWalls = true;                                  // not for a while after a hit
  float _wallJumpTimer = -1;                                   // seconds left of the jump's acceleration
  float _stickCoolDownTimer = -1, _jumpOffCoolDownTimer = -1;  // seconds; below 0 they have run out
};
