/*
 * Runs one bead of the rosary as a state machine. A pattern makes it active and gives it weapon,
 * timing and sectors; PointAlong keeps its angle. When the angle enters a sector the bead charges,
 * then fires a beam or its turret until it leaves the sector, and becomes active again. Changes of
 * state go through ChangeState, which shuts down the old weapon before the new state begins.
 */
#include "bosses/kinds/zadudidev/ZadudIdevRosaryBead.h"

#include <algorithm>

#include "engine/math/Motion.h"
#include "engine/scene/Time.h"
#include "projectiles/TileableBeamLauncher.h"
#include "world/traps/BasicTurret.h"

DESCRIBE(ZadudIdevRosaryBead, FIELDS(beamLauncher, maxHits))

void ZadudIdevRosaryBead::Wake() {
  _turret = Host().GetBelow<BasicTurret>();
  _laserParent = &Host().NeedChild("outwards");
}

void ZadudIdevRosaryBead::PointAlong(glm::vec2 outwards) {
  const float angle = engine::AngleOf(outwards);
  _laserParent->SetTurn(angle);
  // Brings negative angles into the range of the sectors: -90 becomes 270.
  currentAngle = angle < 0 ? angle + 360 : angle;
}

bool ZadudIdevRosaryBead::IsInsideActiveAngle() const {
  return std::ranges::any_of(angleSections, [this](const ZadudIdevRosaryAngles& sector) {
    // Both bounds are exclusive, and the start must be smaller than the end: a sector from 350 to
    // 10 would match no angle.
    return sector.startAngle < currentAngle && currentAngle < sector.endAngle;
  });
}

// The state changes first, so that what is switched off is the weapon of the old pattern.
void ZadudIdevRosaryBead::SetPattern(const ZadudIdevRosaryPattern& pattern) {
  // A destroyed bead stays destroyed here but still takes over the type and sectors of the
  // pattern.
  ChangeUnlessDestroyed(pattern.ID == DEACTIVATED_ROSARY_PATTERN ? BeadState::stInactive : BeadState::stActive);
  currentType = pattern.beadType;
  angleSections = pattern.activeSections;
  if (currentType == ROSARY_BEAD_TYPE::PROJECTILE)
    _turret->SetFireParameters(pattern.projectileSpeed, pattern.projectileFireRate);
  else
    _warningTime = pattern.beamWarningTime;
}

void ZadudIdevRosaryBead::Regenerate() {
  hits = maxHits;
  // Calls ChangeState directly, because this is the way back for a destroyed bead.
  ChangeState(BeadState::stInactive);
}

// ---- its states

void ZadudIdevRosaryBead::Tick() {
  using enum BeadState;
  switch (_state) {
    case stActive:
      if (IsInsideActiveAngle()) ChangeState(stCharging);
      return;
    case stCharging:
      chargeCounter += engine::Time::delta;
      // Projectiles skip the charge and begin on the first tick in this state. A beam waits until
      // the counter exceeds MAX_CHARGE; the sector is not tested meanwhile, so a bead that has
      // left it drops back to active one tick after reaching stBeam.
      if (currentType == ROSARY_BEAD_TYPE::PROJECTILE) return ChangeState(stProjectile);
      if (chargeCounter > MAX_CHARGE) ChangeState(stBeam);
      return;
    case stBeam:
    case stProjectile:
      if (!IsInsideActiveAngle()) ChangeState(stActive);
      return;
    default:
      return;
  }
}

void ZadudIdevRosaryBead::ChangeUnlessDestroyed(BeadState next) {
  if (!IsDestroyed()) ChangeState(next);
}

void ZadudIdevRosaryBead::ChangeState(BeadState next) {
  // The weapon is chosen by the state being left, so this must run before _state is overwritten.
  if (_state == BeadState::stBeam) Start(DeactivateBeam());
  if (_state == BeadState::stProjectile) {
    SwitchTurret(false);
    engine::Note("DEACTIVATE ROSARY TURRET");
  }
  _state = next;
  Enter();
}

void ZadudIdevRosaryBead::Enter() {
  using enum BeadState;
  switch (_state) {
    case stInactive:
      return currentType == ROSARY_BEAD_TYPE::BEAM ? void(Start(DeactivateBeam())) : SwitchTurret(false);
    case stCharging:
      chargeCounter = 0;
      return engine::Note("BEAD ENTERING CHARGING");
    case stBeam:
      return ActivateBeam();
    case stProjectile:
      SwitchTurret(true);
      return engine::Note("ACTIVATE ROSARY TURRET");
    case stDestroyed:
      return _manager->OnBeadDestroyed(*this);
    default:
      return;
  }
}

// ---- its weapons

void ZadudIdevRosaryBead::ActivateBeam() {
  // The launcher's object was switched off after the last beam and has to be active again first.
  beamLauncher->Host().SetActive(true);
  beamLauncher->ActivateDelayedBeam(_warningTime, true);
  engine::Note("ACTIVATING BEAM");
}

engine::Sequence ZadudIdevRosaryBead::DeactivateBeam() {
  constexpr float kFadeSeconds = 0.3f;
  engine::Note("DEACTIVATING BEAM");
  beamLauncher->ClearAll();  // a warning that ends now must not turn into a beam outside the sector
  beamLauncher->ActivateBeamAnimation(false);
  // The object stays active for this long so that the closing animation can be seen.
  co_await engine::Seconds(kFadeSeconds);
  beamLauncher->Host().SetActive(false);
}

void ZadudIdevRosaryBead::SwitchTurret(bool on) {
  _turret->isActivated = on;
  _turret->ForceShoot();
}
