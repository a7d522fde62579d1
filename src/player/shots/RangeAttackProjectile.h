#pragma once
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"
#include "player/shots/PlayerShot.h"

class RangeAttack;
class RangeAttackBalance;

// The thrown blade. With RANGED_1 it flies straight; with RANGED_2 it comes back to the player; with RANGED_3 it also
// explodes where it turns or meets a wall.
class RangeAttackProjectile : public PlayerShot {
  COMPONENT(RangeAttackProjectile, PlayerShot)
  static constexpr float VanishingTime = 0.3f;  // seconds in which it slows down as it fades

  // Authored.
  engine::Ref<RangeAttackBalance> RangeAttackDamageBySwordLevel;
  float MaxSpeed = 0, Acceleration = 0;  // units a second, and their gain in a second
  float Lifetime = 0;                    // seconds of the way out, and as many of the way back
  engine::LayerMask EnemyLayer, BlockLayer;
  std::string HitSound, VanishSound, FlightSound;

  void Store() { Destroy(); }

 protected:
  void Launch() override;
  void OnUpdate() override;
  void OnDisable() override;
  void ContactEnter(engine::Collider& other) override;

 private:
  static constexpr float kTurnSeconds = 0.1f;

  void ResetMotionStatus();
  void BasicMotion();
  void BoomerangMotion();
  void LinearMotion();
  void Deceleration(float time, const engine::Callback<>& callback = {});
  void OnDecelerationFinish();
  void ProjectileExplosion();
  void Vanish(float vanishTime);
  Hit GetHit();
  void PlayFlightFx();
  void StopFlightFx();

  engine::Ref<RangeAttack> RangeAttackAbility;
  engine::EventInstance _rangeAttackFlightAudioInstance;
  engine::Tween _deceleration;
  glm::vec3 _dir{0};
  float Speed = 0;
  float _currentLifeTime = 0, _returningTime = 0;  // seconds
  bool _vanishing = false, _returning = false, _blocked = false, _isExplode = false;
};

// Returns the blade to its pool when the state ends.
class RangeAttackVanishBehaviour : public engine::StateBehaviour {
  DESCRIBED(RangeAttackVanishBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

// The explosion of the blade with RANGED_3.
class RangeAttackExplosion : public PlayerShot {
  COMPONENT(RangeAttackExplosion, PlayerShot)
  // Authored.
  engine::Ref<::RangeAttackBalance> RangeAttackBalance;
  float DamageFactor = 1;  // times the damage of the blade
  std::string BlastSoundFx, BlastHitSoundFx;

  using PlayerShot::Attack;
  void Attack() { Attack(_explosionHit); }
  void Dispose() { Destroy(); }

 protected:
  void Launch() override;

 private:
  Hit _explosionHit;
};

// Strikes in its first update, provided that the clip lasts longer than half a second, and returns the explosion to its
// pool when the state ends.
class RangeAttackExplosionBehaviour : public engine::StateBehaviour {
  DESCRIBED(RangeAttackExplosionBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator&, const engine::StateInfo&) override { attack = false; }
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;

 private:
  bool attack = false;  // it has struck
};
