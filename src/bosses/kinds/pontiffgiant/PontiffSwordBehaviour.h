#pragma once
#include "enemies/framework/EnemyBehaviour.h"
#include "engine/tween/Tween.h"

class ClipEffects;
class EntityMotionChecker;
class PontiffGiantBossfightPoints;
class PontiffSwordMeleeAttack;

// All motion of the flying sword: it drifts after the player, and slashes or plunges when the giant says so. At a turn
// of 0 its tip points down.
class PontiffSwordBehaviour : public EnemyBehaviour {
  COMPONENT(PontiffSwordBehaviour, EnemyBehaviour)
  enum class SWORD_STATES { FLYING_AROUND, MID_ACTION, DESTROYED, STUN };

  // Authored: its parts.
  engine::Ref<engine::Object> parentOfTrails, eyeTransform;
  engine::Ref<PontiffSwordMeleeAttack> meleeAttack;
  engine::Ref<PontiffGiantBossfightPoints> bossfightPoints;
  engine::Ref<EntityMotionChecker> motionChecker;

  // Authored: its attacks, in seconds, degrees and units.
  float preSlashAngle = -120;
  float anticipationDuration = 1.5f, attackDuration = 1.4f, plungeDuration = 0.25f;
  engine::Ease anticipationEasing = engine::Ease::OutQuad, attackEasing = engine::Ease::InOutQuad;
  float slashXMovement = 8, slashYMovement = -3;
  engine::LayerMask filter;  // what a plunge ends at

  // Authored: its drift.
  float rotatingFreq = 2.75f, maxAngle = 10;
  float rotationDampFactor = 0.05f;  // the share of the way to its tilt that it turns in a frame
  float normalHeight = 4;            // above the arena's centre
  float accel = 0.5f, maxSpeed = 0.5f;
  glm::vec2 chasingOffset{0};  // from the player, on its own side of him

  engine::Event<> OnSwordDestroyed, OnSlashFinished, OnPlungeFinished;
  SWORD_STATES currentSwordState = SWORD_STATES::FLYING_AROUND;
  glm::vec2 velocity{0};

  void ChangeSwordState(SWORD_STATES state);
  engine::Tween Move(glm::vec2 position, float duration);
  void Slash();
  void Plunge();
  void BackToFlyingAround();
  void Revive();  // it counts as destroyed until it has flown back
  void Damage() override;
  void Death() override;
  float GetBaseHeight() const;
  float SideOfPlayer() const;  // 1 if he is level with it or to its right, else -1

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kBrakingDistance = 2;
  static constexpr float kPlungeRise = 3, kPlungeReach = 30, kPlungeGap = 1.5f;

  glm::vec2 GetDirToZerizazu(glm::vec2 from) const;
  void FlyAround() { ChangeSwordState(SWORD_STATES::FLYING_AROUND); }
  float TravelSeconds() const { return anticipationDuration + attackDuration * 0.5f; }
  void CheckWall();
  void Swing(float side);
  void OnMeleeAttackGuarded();
  void OnMeleeAttackFinished();
  void Fall();
  void PlungeFinished();
  engine::Sequence FlyBackSoon();
  void SetSharp(bool sharp);
  void ShowAlive(bool alive);
  void TurnBy(float degrees, float seconds, engine::Ease ease, engine::Callback<> then);
  void KillTweens();

  engine::Ref<ClipEffects> _effects;
  engine::Tween currentXTween;
  float _flyAroundCounter = 0;
  bool _swinging = false;
};
