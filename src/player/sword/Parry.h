#pragma once
#include "core/Core.h"
#include "entities/Ability.h"
#include "entities/combat/Hit.h"

class Zerizazu;
class ZerizazuSword;

// The raised sword. An ordinary blow that arrives in its short moment is turned aside, and the game slows down to let
// the player enjoy it; a heavy one becomes a slide behind the guard.
class Parry : public Ability {
  COMPONENT(Parry, Ability)
  // Authored.
  engine::Ref<ZerizazuSword> Sword;  // it decides whether a parry succeeds
  float slowTimeDuration = 0.3f;     // in real time
  engine::Curve slowTimeCurve;
  std::string ParryGuardFx;  // heard when the sword goes up

  Core::SimpleEvent OnParryCast;

  bool SuccessParry = false;     // a blow was turned aside during this cast
  bool IsOnParryChance = false;  // this is the moment
  float ParryWindow = 0;         // seconds left of it

  bool IsRunningParryAnim() const;
  bool ReadyToCast() const;  // not while hurt, after a deep fall or in the middle of a great blow
  bool CheckParry(const Hit& hit);
  static bool IsHitParryable(const Hit& hit);

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;

 private:
  bool IsGrounded();
  void CheckParryWindow();
  void StopParry();
  void ParrySuccess(bool success);

  engine::Ref<Zerizazu> _zerizazu;
  float _timeGrounded = 0;  // seconds without a break
};
