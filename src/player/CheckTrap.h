#pragma once
#include "core/Trait.h"
#include "engine/physics/Collider.h"

// A trigger on the player's feet. It kills him on spikes and in abysses, which it knows by their tags.
class CheckTrap : public Trait {
  COMPONENT(CheckTrap, Trait)
  static constexpr const char *ZerizazuKilled = "ZERIZAZU_KILLED", *SpikesTrap = "SPIKES", *AbyssTrap = "ABYSS";
  static constexpr float ColliderOverlapVOffset = 0.15f;  // units that the feet must sink into spikes

  bool AvoidTrapDamage = false;                    // set by an item: an abyss doesn't kill
  bool DeathBySpike = false, DeathByFall = false;  // DeathByFall is unused so far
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
