#pragma once
#include "core/Core.h"
#include "engine/math/Curve.h"
#include "entities/Ability.h"
#include "entities/combat/Hit.h"

class Interactable;
class Zerizazu;
class ZerizazuSword;

// The timed guard. A normal hit inside its window does no damage and starts a short slow motion; a heavy one goes to
// GuardSlide.
class Parry : public Ability {
  COMPONENT(Parry, Ability)
  // Authored.
  engine::Ref<ZerizazuSword> Sword;  // it decides whether a parry succeeds
  float slowTimeDuration = 0.3f;     // real seconds
  engine::Curve slowTimeCurve;
  std::string ParryGuardFx;  // heard when the sword goes up

  Core::SimpleEvent OnParryCast;

  bool SuccessParry = false;     // a hit was parried during this cast
  bool IsOnParryChance = false;  // a hit that arrives now is tested for a parry
  float ParryWindow = 0;         // seconds left of the window

  void RaiseParryEvent() { OnParryCast(); }
  bool IsRunningParryAnim() const;
  bool ReadyToCast() const;         // false while he is hurt, climbs, lands hard or releases a charged attack
  bool CheckParry(const Hit& hit);  // ends the chance, whether or not it parries the hit
  void OpenChance(bool open) { IsOnParryChance = open; }
  void CastAtOnce();      // out of a stroke
  void Protect(bool on);  // nothing hurts him while he parries and strikes back
  static bool IsHitParryable(const Hit& hit);

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;

 private:
  bool IsGrounded();
  void CheckParryWindow();
  void ReturnToIdle();
  void LoseGround();
  void OnSInteractionStarted(Interactable*) { IsOnParryChance = false; }
  void StartParry();
  void StopParry();
  void ParrySuccess(bool success);

  engine::Ref<Zerizazu> _zerizazu;
  float _timeGrounded = 0;      // seconds on the ground since he last landed
  bool _attackPressed = false;  // in the frame before
};
