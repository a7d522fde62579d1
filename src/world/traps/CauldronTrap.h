#pragma once
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "world/Actionables.h"

class TileableBeamLauncher;

// A hanging cauldron that pours for a while when it is used. The SimpleDamageArea on its beam does the damage.
class CauldronTrap : public engine::Component, public PlainActionable {
  COMPONENT(CauldronTrap, engine::Component)
  // Authored.
  engine::Ref<engine::Animator> trapAnimator;  // has the flag "ATTACK"; its clips call TriggerLiquid and StopLiquid
  engine::Ref<engine::Animator> beamAnimator;  // has the triggers "FALL" and "VANISH"
  engine::Ref<TileableBeamLauncher> beam;
  float fallDelay = 0.3f;  // seconds from a use to the toggle
  std::string FallAudio;   // its parameter "End" leads to its ending
  float timeActive = 5;    // seconds until it stops by itself
  float maxSeconds = 1;    // that the liquid takes to reach the ground

  bool TrapActivated = false;

  void Use() override;
  void Toggle() { TrapActivated ? Deactivate() : Activate(); }
  void Activate();
  void Deactivate();
  void StartFall();
  void StopFall();
  void StartGrow();
  void PlayFallAudio();
  void StopFallAudio() { _fallAudioEvent.SetParameter("End", 1); }
  void DisposeFallAudioInstance();

 protected:
  void Gone() override { DisposeFallAudioInstance(); }

 private:
  engine::Sequence StopInTime();
  engine::Sequence Grow(float length);

  engine::EventInstance _fallAudioEvent;
  engine::SequenceHandle _growing;
};

// Passes the events of the cauldron's clips on.
class CauldronTrapAnimatorEvents : public engine::Component {
  COMPONENT(CauldronTrapAnimatorEvents, engine::Component)
  engine::Ref<CauldronTrap> ownerTrap;  // authored

  void TriggerLiquid() { ownerTrap->StartFall(); }
  void StopLiquid() { ownerTrap->StopFall(); }
};
