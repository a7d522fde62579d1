#pragma once
#include "core/Trait.h"
#include "engine/physics/Collider.h"

// On the player's feet: spikes, abysses and worse.
class CheckTrap : public Trait {
  COMPONENT(CheckTrap, Trait)
  static constexpr const char *ZerizazuKilled = "ZERIZAZU_KILLED", *SpikesTrap = "SPIKES", *AbyssTrap = "ABYSS";
  static constexpr float ColliderOverlapVOffset = 0.15f;  // the feet must sink so deep into spikes

  bool AvoidTrapDamage = false;  // an item carries the player over the abyss
  bool DeathBySpike = false, DeathByFall = false;
  engine::Ref<engine::Collider> FloorCollider;

  bool IsOwnerThrown() const;

 protected:
  void OnAwake() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;

 private:
  bool OverlapTrapCollider(const engine::Collider& trap) const;
  void StepOnSpikes(const engine::Collider& spikes);
  void FallIntoAbyss();
  void HeavyTrapHit();
  void Kill();
};
