#pragma once
#include "core/Core.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"
#include "entities/combat/Hit.h"
#include "player/abilities/Dash.h"

class AttackArea;
class ICollisionEmitter;
struct Collider2DParam;

// The thrust that a dash turns into when attack is held. Each skill makes it longer, faster and stronger.
class LungeAttack : public Ability {
  COMPONENT(LungeAttack, Ability)
  // Authored; a value for each skill.
  float LungeLapse = 0.5f, LungeLapse2 = 0.6f, LungeLapse3 = 0.7f;  // seconds
  float LungeMaxWalkingSpeed = 1, LungeMaxWalkingSpeed2 = 1, LungeMaxWalkingSpeed3 = 1;
  float DamageFactor1 = 1, DamageFactor2 = 1, DamageFactor3 = 1;
  std::string LungeMovementFxLevel1, LungeMovementFxLevel2, LungeMovementFxLevel3;
  float LungeDrag = 0;
  std::string LungeEnemyHitFx;
  engine::LayerMask GroundLayerMask;
  float _myWidth = 0, _myHeight = 0;  // units; they move the start of the ground probe ahead and down

  Core::SimpleEvent OnLungeAttackStart;

  void OpenWindow(bool open) { CanHit = open; }  // animation events tell when it hits
  bool IsAvailable() const { return CanExecuteSkilledAbility() && HasEnoughFervour(); }
  void PlayLungeAnimByLevelReached();

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;

 private:
  bool IsLungeAnimRunning() const;
  int Level() const;  // 1 to 3 by the skill at the last cast, 0 without one
  float GetLungeSpeedByLevel() const;
  float GetLungeLapseByLevel() const;
  float GetDamageFactorByLevel() const;
  bool IsGrounded() const;
  void AddLungeForce();
  void StopLungeForce();
  void AttackAreaOnStay(ICollisionEmitter& area, const Collider2DParam& target);
  void AttackDamageableEntity(IDamageable& target);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<PlatformCharacterController> _playerController;
  Dash::MoveSetting LungeMoveSetting;
  engine::EventInstance _lungeMovementFx;
  engine::Tween _slowsDown[2];
  float _currentLungeLapse = 0;  // seconds since the thrust began
  bool _stopMovementComplete = false;
  bool CanHit = false;        // the hit window is open
  bool _newEnemyHit = false;  // something has entered the attack area since the last hit
  std::vector<engine::Ref<engine::Object>> _hitEntities;
};
