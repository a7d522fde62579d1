#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Patroller.h"
#include "entities/audio/MaterialAudio.h"

class FlagellantAnimatorInyector;
struct SmartCollision2D;

// A penitent who lashes his own back until he sees another. He runs at the player with his whip, and flinches at every
// hit. His behaviour tree is enemies/flagellant.
class Flagellant : public Patroller {
  COMPONENT(Flagellant, Patroller)
  // Authored.
  float MIN_SPEED = 1.4f, MAX_SPEED = 3.5f;  // units a second, wandering and chasing
  bool canBeStunLocked = true;               // he flinches at hits and turns to the attacker

  FlagellantAnimatorInyector& Driver() const;
  void HitDisplacement(const glm::vec3& enemyPos, DamageType) override { SlideAway(enemyPos, kPush, kPushSeconds); }
  void PumpBloodDecal() {}

 protected:
  void TakeHit(const Hit& hit) override;
  void OnTrapFall() override;
  void SwitchPhysics() override;
  void OnStart() override;

 private:
  static constexpr float kPush = 2, kPushSeconds = 0.25f;
  static constexpr float kSettlesAfter = 1;  // seconds from his death until his physics stop, once on the ground
  void OnSideCollision(const SmartCollision2D& collision, engine::Object&);

  float timeDead = 0;
};

class FlagellantBehaviour : public PatrollerBehaviour {
  COMPONENT(FlagellantBehaviour, PatrollerBehaviour)
  float RangeGroundDetection = 2;  // authored, in units

  void Idle() override;
  void Wander() override;                // walks for some seconds, and rests for two idle clips
  void Chase(engine::Object*) override;  // runs the way he faces, at full speed at once
  void Attack() override;
  void Damage() override;
  void Parry() override;
  float GetMaxWanderingLapse() const;  // a random head start of the next walk, in seconds
  bool IsPatrolBlocked() const;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnDeath() override;

 private:
  static constexpr float MaxTimeWandering = 8, IdleAnimClipDuration = 2.87f, kLongestHeadStart = 4;  // seconds
  static constexpr float kProbeAhead = 0.75f;                                                        // half widths

  Flagellant& Body() const { return BodyAs<Flagellant>(); }

  float _currentTimeWandering = 0;
  double _wanderTimer = 0;  // the game time of his last step
};

class FlagellantAttack : public WeaponAttack {
  COMPONENT(FlagellantAttack, WeaponAttack)
  using WeaponAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack(::DamageType) override { CurrentWeaponAttack(); }  // always with the authored type

 protected:
  Hit WeaponHit() const override;
};

SUBCLASS(FlagellantWhip, MeleeWeapon)

class FlagellantAudio : public MaterialAudio {
  COMPONENT(FlagellantAudio, MaterialAudio)
 protected:
  void OnStart() override;
};
