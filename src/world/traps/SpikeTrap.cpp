/*
 * Moves rows of spikes and marks the ground under still ones. SpikeTrapManager sorts its row once,
 * then Tick starts a run whenever delayTime has passed, and the run calls RiseSpikes on the traps
 * by their index. RiseSpikes just sets the animator's flag; the collider is switched by the rise
 * and fall states while the animator plays them.
 */
#include "world/traps/SpikeTrap.h"

#include "engine/picture/Camera.h"
#include "engine/scene/Time.h"
#include "world/terrain/NoSafePosition.h"

DESCRIBE(SpikeTrap, CALLS(RiseSpikes))
DESCRIBE(SpikeTrapRiseBehaviour)
DESCRIBE(SpikeTrapFallBehaviour)
DESCRIBE(SpikeTrapAnimations, CALLS(PlaySpikesUp, PlaySpikesDown))
DESCRIBE(SpikeTrapManager,
         FIELDS(horizontalOrder, spikeTrapEnabled, spikeTraps, riseMode, delayTime, interval, oddRising))
DESCRIBE(StillSpikeTrap, FIELDS(overlapFilter))

void SpikeTrap::Wake() {
  deathAnimator = Get<engine::Animator>();
  spikeTrapColllider = Get<engine::BoxCollider>();
  spikeRenderer = Get<engine::SpriteRenderer>();
}

void SpikeTrap::Tick() {
  const engine::Camera* camera = engine::Camera::Main();
  isVisible = spikeRenderer && camera && IsVisibleFrom(*spikeRenderer, *camera);
}

bool SpikeTrap::IsVisibleFrom(const engine::Renderer& renderer, const engine::Camera& camera) {
  return renderer.VisibleFrom(camera);
}

void SpikeTrap::RiseSpikes(bool rise) {
  // The animator is told about changes alone. Spikes start lowered, so lowering them first does
  // nothing.
  if (std::exchange(spikesAreRaised, rise) != rise && deathAnimator) deathAnimator->Set("RISE", rise);
}

static void MakeDeadly(const engine::Animator& animator, bool deadly) {
  const auto* trap = animator.Get<SpikeTrap>();
  if (trap && trap->SpikeTrapCollider()) trap->SpikeTrapCollider()->SetEnabled(deadly);
}

void SpikeTrapRiseBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) {
  MakeDeadly(animator, true);
}
void SpikeTrapFallBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) {
  MakeDeadly(animator, false);
}

// ---- SpikeTrapManager

void SpikeTrapManager::OrderSpikesTraps() {
  // Empty entries go first, as the sort reads each trap's position. The resulting index sets the
  // order of a wave and which traps count as odd.
  std::erase_if(spikeTraps, [](const auto& trap) { return !trap; });
  std::ranges::stable_sort(spikeTraps, {},
                           [this](const auto& trap) { return trap->Position()[horizontalOrder ? 0 : 1]; });
}

void SpikeTrapManager::Tick() {
  deltaDelayTime += engine::Time::delta;
  if (deltaDelayTime < delayTime - engine::Time::kSlack) return;
  switch (riseMode) {
    case RiseMode::Carrousel:
      return runCarrousel();
    case RiseMode::Alternate:
      return runAlternate();
    case RiseMode::Simultaneous:
      return runSimultaneous();
  }
}

void SpikeTrapManager::runCarrousel() {
  // Tick comes here in every frame while a wave runs, since the time is not reset until the wave
  // ends; outSpread stops a second start. Four traps at 0.15 take 0.6 seconds, as the last is also
  // followed by a pause, so with a delayTime of 2 waves start about 2.6 apart.
  if (!std::exchange(outSpread, true)) Start(Rise(interval, !isRise));
}

void SpikeTrapManager::runSimultaneous() {
  deltaDelayTime = 0;
  Start(Rise(0, !isRise));
}

void SpikeTrapManager::runAlternate() {
  deltaDelayTime = 0;
  Start(RiseOdd(0, !isRise));
}

engine::Sequence SpikeTrapManager::Rise(float secondsBetween, bool rise) {
  for (size_t i = 0; i < spikeTraps.size(); ++i) {
    if (spikeTraps[i]) spikeTraps[i]->RiseSpikes(rise);
    co_await engine::Seconds(secondsBetween);
  }
  if (std::exchange(outSpread, false)) deltaDelayTime = 0;  // a wave's pause counts from its end
  isRise = rise;
}

// The four turns: odd ones up, odd ones down, even ones up, even ones down. The first run has turn 1.
engine::Sequence SpikeTrapManager::RiseOdd(float secondsBetween, bool rise) {
  // Just kept up to date here: the turn, not this flag, decides who moves and which way.
  isRise = rise;
  const int turn = ++spikesCicleCounter % 4;
  for (size_t i = 0; i < spikeTraps.size(); ++i) {
    // Indices count from 0, so the second trap is the first odd one. Turn 2, for example, picks
    // the even ones and raises them; turn 3 lowers them again.
    if (spikeTraps[i] && (i % 2 == 1) == (turn < 2)) spikeTraps[i]->RiseSpikes(turn % 2 == 0);
    co_await engine::Seconds(secondsBetween);
  }
}

// ---- StillSpikeTrap

void StillSpikeTrap::SetNoSafePositionToOverlappedCollider() {
  // Room for five colliders, so a trap marks five at most.
  engine::Ref<engine::Collider> contacts[5];
  const int count = TrapCollider ? engine::Physics::Overlap(*TrapCollider, overlapFilter, contacts) : 0;
  // Ground that several traps touch keeps a single mark.
  for (engine::Collider* touched : std::span(contacts, count)) touched->Host().GetOrAdd<NoSafePosition>();
}
