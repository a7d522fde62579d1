#pragma once
#include "entities/Entity.h"
#include "entities/combat/LevelSleepTime.h"

namespace engine {
class Body;
class FloorReflection;
class Particles;
}  // namespace engine

class Ability;
class ActiveRiposte;
class AirAttackBehaviour;
class AnimatorInyector;
class AttackArea;
class AttackBehaviour;
class BloodDecalPumper;
class CameraManager;
class ChargedAttack;
class CheckTrap;
class ColorFlash;
class Combo;
class Crouch;
class Dash;
class DashDustGenerator;
class DrivePlayer;
class Enemy;
class EntityRumble;
class FervourPenance;
class FloorDistanceChecker;
class GrabCliffLede;
class GrabLadder;
class GuardSlide;
class Healing;
class LungeAttack;
class MotionLerper;
class Parry;
class PhysicsSwitcher;
class PlatformCharacterController;
class PlatformCharacterInput;
class PrayerUse;
class RangeAttack;
class RunAndJump;
class StateMachine;
class StepDustSpawner;
class SwordSparkSpawner;
class ThrowBack;
class VerticalAttack;
class WallJump;
class ZerizazuAttack;
class ZerizazuAttackAnimations;
class ZerizazuAudio;
class ZerizazuCancelEffect;
class ZerizazuDamageArea;
class ZerizazuMoveAnimations;

// The player character. His components find one another through the references here. One that his template lacks is
// empty, so test an ability before you use it. Only his sword and the moves that LeaveMoves names are
// always there.
class Zerizazu : public Entity, public IDamageable {
  COMPONENT(Zerizazu, Entity)

  // A shape of his SmartPlatformCollider.
  struct CollisionSkin {
    glm::vec2 CenterCollision{0}, CollisionSize{0};
  };

  // ---- authored
  float Normal = 0, Heavy = 0, Critical = 0;  // real seconds of hit-stop, by the strength of a blow
  bool obtainsFervour = true, GuiltDrop = true, AllowEquipSwords = true;
  engine::Ref<engine::Object> Cherubs;  // the template of the cherub that brings the player back
  engine::Ref<engine::FloorReflection> reflections;

  // ---- events
  Core::SimpleEvent OnDead;  // raised once when he dies
  engine::Event<AttackBehaviour&> OnAttackBehaviourEnters;
  engine::Event<AirAttackBehaviour&> OnAirAttackBehaviourEnters;
  Core::SimpleEvent OnJump;

  // ---- his components: on his own object
  engine::Ref<::AnimatorInyector> AnimatorInyector;
  engine::Ref<::MotionLerper> PlayerHitMotionLerper;
  engine::Ref<::PlatformCharacterInput> PlatformCharacterInput;
  engine::Ref<::RunAndJump> RunAndJump;
  engine::Ref<::PlatformCharacterController> PlatformCharacterController;
  engine::Ref<PhysicsSwitcher> Physics;
  engine::Ref<engine::Body> RigidBody;
  engine::Ref<::StateMachine> StateMachine;
  // on his own object or a child
  engine::Ref<::ColorFlash> ColorFlash;
  engine::Ref<CheckTrap> TrapChecker;
  engine::Ref<::ZerizazuMoveAnimations> ZerizazuMoveAnimations;
  engine::Ref<::ZerizazuAttackAnimations> ZerizazuAttackAnimations;
  engine::Ref<::StepDustSpawner> StepDustSpawner;
  engine::Ref<::AttackArea> AttackArea;
  engine::Ref<ZerizazuDamageArea> DamageArea;
  engine::Ref<::ZerizazuAttack> ZerizazuAttack;
  engine::Ref<::Combo> Combo;
  engine::Ref<::VerticalAttack> VerticalAttack;
  engine::Ref<::RangeAttack> RangeAttack;
  engine::Ref<::LungeAttack> LungeAttack;
  engine::Ref<::SwordSparkSpawner> SwordSparkSpawner;
  engine::Ref<::GrabCliffLede> GrabCliffLede;
  engine::Ref<::GrabLadder> GrabLadder;
  engine::Ref<ZerizazuAudio> Audio;
  engine::Ref<::ChargedAttack> ChargedAttack;
  engine::Ref<::Crouch> Crouch;
  engine::Ref<::Dash> Dash;
  engine::Ref<FloorDistanceChecker> FloorChecker;
  engine::Ref<::BloodDecalPumper> BloodDecalPumper;
  engine::Ref<::MotionLerper> MotionLerper;
  engine::Ref<::DashDustGenerator> DashDustGenerator;
  engine::Ref<::Healing> Healing;
  engine::Ref<PrayerUse> PrayerCast;
  engine::Ref<FervourPenance> Penance;
  engine::Ref<::Parry> Parry;
  engine::Ref<EntityRumble> Rumble;
  engine::Ref<::GuardSlide> GuardSlide;
  engine::Ref<engine::Particles> ParticleSystem;
  engine::Ref<::DrivePlayer> DrivePlayer;
  engine::Ref<::ActiveRiposte> ActiveRiposte;
  engine::Ref<::ThrowBack> ThrowBack;
  engine::Ref<::WallJump> WallJump;
  engine::Ref<ZerizazuCancelEffect> CancelEffect;

  ::LevelSleepTime LevelSleepTime;
  engine::Ref<::CameraManager> CameraManager;

  // ---- what he is doing. Each move decides that in its own class.
  bool IsClimbingLadder() const;      // GrabLadder
  bool StepOnLadder() const;          // FloorDistanceChecker: his feet touch one
  bool IsGrabbingCliffLede() const;   // GrabCliffLede
  bool IsClimbingCliffLede() const;   // the same: he hangs from it or climbs up
  bool IsCrouched() const;            // Crouch
  bool IsJumpingOff() const;          // the same: he drops through a one-way floor
  bool IsDashing() const;             // Dash
  bool IsStickedOnWall() const;       // WallJump
  bool IsAttackCharged() const;       // ChargedAttack
  bool ReleaseChargedAttack() const;  // the same: he strikes
  bool IsJumping() const;             // the animator: he jumps or falls

  // ---- set by other classes
  bool IsOnExecution = false, IsPickingCollectibleItem = false;
  bool IsSmashed = false, IsDeadInAir = false, DeathEventLaunched = false;

  // ---- operations
  void Damage(Hit hit) override;  // leads to a parry, a guard slide or DamageArea->TakeDamage
  using Entity::Damage;
  glm::vec3 GetPosition() const override { return Position(); }
  glm::vec2 GetVelocity() const;
  void SetOrientation(EntityOrientation orientation, bool allowFlipRenderer = true,
                      bool searchForRenderer = false) override;
  EntityOrientation GetOrientation() const;
  bool IsVisible() const { return IsVisibleFrom(SpriteRenderer); }
  void SetInVisible(bool invisible);  // despite its name, true shows him
  void Hide();                        // switches off sprite, hurt box, shadow and physics, for a cutscene

  void LeaveMoves();                  // ends any of the moves above, for what takes him out of it
  void HoldStill();                   // for a move on the spot: no dash, jump, climb or drop of the same frame joins it
  void Teleport(glm::vec2 position);  // also stops him and switches his colliders on
  void ForceMove(glm::vec2 position);  // walks him there; the caller must clear PlayerInputBlocker afterwards
  void Respawn();                      // at the last prie-dieu
  void CherubRespawn();
  void GoToMainMenu();
  void EnableAbilities(bool enable);
  void EnableTraits(bool enable);

  void ShowTutorial(const std::string& tutorialId);  // unless it was seen
  void ShowTutorial(const std::string& id, float delay) { Start(ShowTutorialAfter(id, delay)); }

  void IncrementFervour(const Hit& hit);  // for a blow that landed
  void GetPurge(const Enemy& enemy);      // for a kill

  void OnAttackBehaviour_OnEnter(AttackBehaviour& behaviour) { OnAttackBehaviourEnters(behaviour); }
  void OnAirAttackBehaviour_OnEnter(AirAttackBehaviour& behaviour) { OnAirAttackBehaviourEnters(behaviour); }
  void OnJumpTrigger() { OnJump(); }

  bool BleedOnImpact() const override { return Entity::BleedOnImpact(); }
  bool SparkOnImpact() const override { return Entity::SparkOnImpact(); }

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  void OnEntityDead(Entity* entity);
  engine::Sequence ShowTutorialAfter(std::string id, float delay);
  bool Ignores(const Hit& hit) const;
  bool Deflects(const Hit& hit);
  bool SlidesOnGuard(const Hit& hit);
  engine::Sequence ForcedWalk(float targetX);
};
