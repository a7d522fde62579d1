#pragma once
#include "engine/picture/Particles.h"

// The wind that a WindAreaParticleEffector on the same object reads.
class IWindArea {
 public:
  virtual ~IWindArea() = default;
  virtual glm::vec3 GetWindForce() const = 0;
  virtual bool IsWindDisabled() const = 0;
};

// Blows particles sideways with the wind area on the same object, and may emit more of them in a stronger wind.
class WindAreaParticleEffector : public engine::Component {
  COMPONENT(WindAreaParticleEffector, engine::Component)
  // Authored.
  std::vector<engine::Ref<engine::Particles>> psList;
  bool changeEmissionRate = true;
  float maxRate = 10, minRate = 10;          // particles a second, in the full wind and in none
  float maxForce = 15;                       // the force that counts as full
  bool stopIfWindDisabled = false;           // then they go back to their own drift
  bool modifyXMultiplierRelatively = false;  // the wind scales their own drift instead of replacing it
  float xMultiplierFactor = 0.2f;            // of that scaling
  bool resetMultiplierSmoothly = false;
  float lerpTime = 0.5f;  // seconds of a smooth reset

 protected:
  void Wake() override { _windZone = Get<IWindArea>(); }
  void Begin() override;
  void Tick() override;

 private:
  void Bend(engine::Particles& particles, float startingDrift, float force) const;
  void Reset(engine::Particles& particles, float startingDrift) const;
  void SetRate(engine::Particles& particles, float force) const;

  const IWindArea* _windZone = nullptr;     // on the same object, so it lives as long
  std::vector<float> startingXMultipliers;  // the drift of each of psList
  bool resetPending = false;
};
