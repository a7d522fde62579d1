#pragma once
#include "bosses/kinds/zadudidev/ZadudIdevRosaryManager.h"

class BasicTurret;
class TileableBeamLauncher;

// One bead of a rosary. In the sectors of its pattern it fires outwards: a beam after a charge, or shots at once.
// Its first child is turned outwards, and carries the beam and the turret.
class ZadudIdevRosaryBead : public engine::Component {
  COMPONENT(ZadudIdevRosaryBead, engine::Component)
  enum class BeadState { stInactive, stActive, stHidden, stCharging, stBeam, stProjectile, stDestroyed };
  static constexpr float MAX_CHARGE = 0.5f;  // seconds

  // Authored.
  engine::Ref<TileableBeamLauncher> beamLauncher;
  int maxHits = 0;

  float currentAngle = 0;  // degrees about the rosary's centre, from 0 to 360
  std::vector<ZadudIdevRosaryAngles> angleSections;
  ROSARY_BEAD_TYPE currentType = ROSARY_BEAD_TYPE::BEAM;
  int hits = 0;
  float chargeCounter = 0;

  void Init(ZadudIdevRosaryManager& manager) { _manager = &manager; }
  void PointAlong(glm::vec2 outwards);
  void SetPattern(const ZadudIdevRosaryPattern& pattern);
  void Hide() { ChangeUnlessDestroyed(BeadState::stHidden); }
  void Show() { ChangeUnlessDestroyed(BeadState::stInactive); }
  void ForceDestroy() { ChangeState(BeadState::stDestroyed); }
  void Regenerate();

  BeadState CurrentState() const { return _state; }
  bool IsDestroyed() const { return _state == BeadState::stDestroyed; }
  bool IsInsideActiveAngle() const;

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void ChangeState(BeadState next);
  void ChangeUnlessDestroyed(BeadState next);
  void Enter();
  void ActivateBeam();
  engine::Sequence DeactivateBeam();
  void SwitchTurret(bool on);

  BeadState _state = BeadState::stInactive;
  engine::Ref<ZadudIdevRosaryManager> _manager;
  engine::Ref<BasicTurret> _turret;
  engine::Ref<engine::Object> _laserParent;
  float _warningTime = 0.5f;
};
