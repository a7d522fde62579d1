/*
 * Plays and stops the Particles on its own object or, through Systems(), those below it, which can
 * also take over its scale. The first call that needs the list gathers it, and later calls reuse
 * it.
 */
#include "engine/picture/Particles.h"

// Lets clip events and level objects play, stop and scale the particles of an effect. Unused so far.
class ParticleSystemsController : public engine::Component {
  COMPONENT(ParticleSystemsController, engine::Component)
  void PlayParticles() {
    if (auto* rootSystem = Get<engine::Particles>()) rootSystem->Play();
  }
  void StopParticles() {
    if (auto* rootSystem = Get<engine::Particles>()) rootSystem->Stop();
  }
  void PlayParticlesInChildren() {
    for (const auto& system : Systems()) system->Play();
  }
  void StopParticlesInChildren() {
    for (const auto& system : Systems()) system->Stop();
  }
  void CopyParentScaleToChildren() {
    for (const auto& system : Systems()) system->Host().SetLocalScale(Host().LocalScale());
  }

 private:
  // Destroyed systems are dropped first, so callers can use the entries untested. The objects
  // below are searched only while the list is empty: a system added later isn't found as long as
  // an old one lives.
  const std::vector<engine::Ref<engine::Particles>>& Systems() {
    std::erase_if(childrenSystems, [](const auto& system) { return !system; });
    if (childrenSystems.empty())
      for (engine::Particles* system : Host().GetAllBelow<engine::Particles>()) childrenSystems.emplace_back(system);
    return childrenSystems;
  }

  std::vector<engine::Ref<engine::Particles>> childrenSystems;
};

DESCRIBE(ParticleSystemsController, CALLS(PlayParticles, StopParticles, PlayParticlesInChildren,
                                          StopParticlesInChildren, CopyParentScaleToChildren))
