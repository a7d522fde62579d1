#pragma once
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/audio/MaterialAudio.h"

class PietyMonster;

// Turns the behaviour's orders into parameters of the graph "bosses/piety".
class PietyMonsterAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(PietyMonsterAnimatorInyector, EnemyAnimatorInyector)
  static constexpr engine::AnimatorId kWalk = "WALK", kTurnAround = "TURN_AROUND", kSpiting = "SPITING";
  static constexpr engine::AnimatorId kClaw = "SLASH_ATTACK", kStomp = "STOMP_ATTACK", kSmash = "SMASH_ATTACK",
                                      kSpit = "SPIT_ATTACK";

  void Idle();
  void Walk();
  void TurnAround() override;
  void StopTurning() { Set(kTurnAround, false); }
  void AreaAttack() { StandAndTrigger(kSmash); }
  void StompAttack() { StandAndTrigger(kStomp); }
  void ClawAttack() { StandAndTrigger(kClaw); }
  void SpitAttack();
  void StopSpiting();
  void ResetAttacks();
  void Death() override;
  bool IsSmashPending() const;

  // ---- for the clips: 1 is yes, 0 is no
  void CanMove(int allow);
  void AvoidBarrierCollision(int allow);  // 1 switches the barrier on

 private:
  void Stand();
  void StandAndTrigger(engine::AnimatorId attack);
};

// Receives the events of the giant's clips.
class PietyAnimatorBridge : public engine::Component {
  COMPONENT(PietyAnimatorBridge, engine::Component)
  engine::Ref<::PietyMonster> PietyMonster;  // authored

  bool AllowWalkCameraShake = false;  // steps shake the camera and raise dust

  void StompAttack();
  void ClawAttack();
  void SmashAttack();
  void StompAttackResizeDamageArea();
  void SetDefaultDamageArea();
  void LaunchRoots();
  void LaunchDominoRoots();
  void Spit();  // one thorn; the last of a volley ends it
  void DestroyBushes();
  void ReadyToAttack() {}

  void StompCameraShake();
  void WalkCameraShake();
  void SmashRumble();
  void StepRumble();
  void GetStepDust();

  template <size_t row>
  void PlayRow();  // one of the sound events
};

class PietyMonsterAudio : public MaterialAudio {
  COMPONENT(PietyMonsterAudio, MaterialAudio)
  // Played by thorns, bushes and roots.
  static constexpr std::string_view SpitExplosionEventKey = "RoziruSpitExplosion", SpitGrowEventKey = "RoziruSpitGrow",
                                    SpitHitEventKey = "RoziruSpitHit", SpitDestroyEventKey = "RoziruSpitDestroyHit";
};
