#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/picture/SpriteRenderer.h"

// Spikes that rise and fall on command. They deal no damage: entities die at an enabled collider with the tag
// "SpikeTrap", which the two state behaviours below switch.
class SpikeTrap : public engine::Component {
  COMPONENT(SpikeTrap, engine::Component)
  void RiseSpikes(bool rise);  // sets the animator's flag "RISE"
  bool IsVisible() const { return isVisible; }
  bool SpikeAreRaised() const { return spikesAreRaised; }
  engine::BoxCollider* SpikeTrapCollider() const { return spikeTrapColllider; }
  static bool IsVisibleFrom(const engine::Renderer& renderer, const engine::Camera& camera);

 protected:
  void Wake() override;
  void Tick() override;

 private:
  engine::Ref<engine::Animator> deathAnimator;
  engine::Ref<engine::BoxCollider> spikeTrapColllider;
  engine::Ref<engine::SpriteRenderer> spikeRenderer;
  bool spikesAreRaised = false, isVisible = false;
};

class SpikeTrapRiseBehaviour : public engine::StateBehaviour {
  DESCRIBED(SpikeTrapRiseBehaviour, engine::StateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;
};

class SpikeTrapFallBehaviour : public engine::StateBehaviour {
  DESCRIBED(SpikeTrapFallBehaviour, engine::StateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;
};

// Takes the clip events of a spike trap, and does nothing with them.
class SpikeTrapAnimations : public engine::Component {
  COMPONENT(SpikeTrapAnimations, engine::Component)
  void PlaySpikesUp() {}
  void PlaySpikesDown() {}
};

// Raises and lowers a row of spike traps.
class SpikeTrapManager : public engine::Component {
  COMPONENT(SpikeTrapManager, engine::Component)
  enum class RiseMode {
    Carrousel,    // a wave raises them one after the other, and the next wave lowers them
    Alternate,    // every other one rises and falls, then the rest do
    Simultaneous  // all together
  };

  // Authored.
  bool horizontalOrder = false;  // the row is sorted by x; otherwise by y
  std::vector<engine::Ref<SpikeTrap>> spikeTraps;
  RiseMode riseMode = RiseMode::Carrousel;
  float delayTime = 0;                               // seconds between two runs
  float interval = 0.15f;                            // seconds between neighbours in a wave
  bool spikeTrapEnabled = false, oddRising = false;  // have no effect

  void OrderSpikesTraps();

 protected:
  void Begin() override { OrderSpikesTraps(); }
  void Tick() override;

 private:
  void runCarrousel();
  void runAlternate();
  void runSimultaneous();
  engine::Sequence Rise(float secondsBetween, bool rise);
  engine::Sequence RiseOdd(float secondsBetween, bool rise);

  float deltaDelayTime = 0;
  bool isRise = false;     // the last run raised them
  bool outSpread = false;  // a wave is running
  int spikesCicleCounter = 0;
};

// Spikes that never move. They keep the player from being put back onto the ground that they touch.
class StillSpikeTrap : public engine::Component {
  COMPONENT(StillSpikeTrap, engine::Component)
  engine::ContactFilter overlapFilter;  // authored
  engine::Ref<engine::Collider> TrapCollider;
  void SetNoSafePositionToOverlappedCollider();

 protected:
  void Wake() override { TrapCollider = Get<engine::Collider>(); }
  void Begin() override { SetNoSafePositionToOverlappedCollider(); }
};
