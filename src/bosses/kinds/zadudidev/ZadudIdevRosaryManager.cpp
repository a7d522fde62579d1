/*
 * Keeps a ring of beads running along a closed curve and hands them the pattern that decides where
 * they fire. Wake makes the copies, Begin collects them, and Tick eases speed and radius before it
 * moves the ring, so that a frame uses its own values. A new pattern enters through
 * SetPatternFromDatabase, which sets the targets of the easing, restarts the timer and informs the
 * beads. EndPattern, by timer or by call, goes the same way with the deactivated pattern.
 */
#include "bosses/kinds/zadudidev/ZadudIdevRosaryManager.h"

#include <algorithm>

#include "bosses/kinds/zadudidev/ZadudIdevRosaryBead.h"
#include "core/PoolManager.h"
#include "engine/content/Copy.h"
#include "engine/math/Motion.h"
#include "engine/scene/Time.h"
#include "projectiles/Projectile.h"

DESCRIBE(ZadudIdevRosaryAngles, FIELDS(startAngle, endAngle))
DESCRIBE(ZadudIdevRosaryPattern, FIELDS(ID, activeTime, maxSpeed, radiusOffset, activeSections, beadType,
                                        projectileSpeed, projectileFireRate, beamWarningTime))
DESCRIBE(ZadudIdevRosaryScriptablePattern, FIELDS(patterns))
DESCRIBE(ZadudIdevRosaryManager,
         FIELDS(spline, center, beadTemplate, patternDatabase, speed, radiusOffset, maxBeads, smoothTime, smoothCurve,
                rechargeFX) CALLS(Clear, Recharge, HideBeads, ShowBeads, DestroyAllBeads))

const ZadudIdevRosaryPattern& ZadudIdevRosaryScriptablePattern::GetPattern(std::string_view ID) const {
  // Static, since callers receive a reference. Under an unknown ID the ring eases to speed 0, and
  // the activeTime of 0 leaves it there until another pattern is set.
  static const ZadudIdevRosaryPattern none;
  const auto found = std::ranges::find(patterns, ID, &ZadudIdevRosaryPattern::ID);
  return found == patterns.end() ? none : *found;
}

void ZadudIdevRosaryManager::Wake() {
  // Copied under the host, where Begin looks for them.
  for (int i = 0; i < maxBeads; ++i) engine::Copy(*beadTemplate, Position(), 0, &Host());
}

void ZadudIdevRosaryManager::Begin() {
  for (auto* bead : Host().GetAllBelow<ZadudIdevRosaryBead>()) {
    beads.push_back(bead);
    bead->Init(*this);
  }
  PlaceBeads();
  // Set before the first pattern, so that its easing starts from the authored values.
  _lastSpeed = speed;
  _lastRadius = radiusOffset;
  SetPatternFromDatabase(DEACTIVATED_ROSARY_PATTERN);
}

void ZadudIdevRosaryManager::Tick() {
  if (_smoothChangeCounter < smoothTime) Smooth();
  // The remainder keeps the sign of speed, so a ring that runs backwards counts from 0 down
  // towards -1.
  updateCounter = std::fmod(updateCounter + engine::Time::delta * speed, 1.f);
  PlaceBeads();
  if (_currentPattern != DEACTIVATED_ROSARY_PATTERN) RunTimer();
}

void ZadudIdevRosaryManager::Smooth() {
  _smoothChangeCounter += engine::Time::delta;
  // In the frame that passes smoothTime both ends of the blend become the target, so it lands
  // there exactly whatever the curve returns.
  if (_smoothChangeCounter > smoothTime) {
    _smoothChangeCounter = smoothTime;
    _lastRadius = _targetRadius;
    _lastSpeed = _targetSpeed;
  }
  const float share = smoothCurve.At(_smoothChangeCounter / smoothTime);
  radiusOffset = engine::Lerp(_lastRadius, _targetRadius, share);
  speed = engine::Lerp(_lastSpeed, _targetSpeed, share);
}

void ZadudIdevRosaryManager::PlaceBeads() {
  for (size_t i = 0; i < beads.size(); ++i) {
    // With 8 beads and a counter of 0.9, bead 2 stands at 0.25 + 0.9 = 1.15, thus 0.15. With -0.1,
    // bead 0 gets -0.1, which the next line but one lifts to 0.9.
    const float along = std::fmod(float(i) / float(beads.size()) + updateCounter, 1.f);
    const glm::vec2 outwards = beads[i]->Position() - center->Position();
    beads[i]->SetPosition(spline->PointAt(along < 0 ? along + 1 : along) +
                          glm::vec3(Projectile::Unit(outwards) * radiusOffset, 0));
    beads[i]->PointAlong(outwards);
  }
}

// ---- patterns

void ZadudIdevRosaryManager::SetPatternFromDatabase(std::string_view id) {
  const ZadudIdevRosaryPattern& pattern = patternDatabase->GetPattern(id);
  // Taken from the pattern found, not from the argument: an unknown id leaves this empty.
  _currentPattern = pattern.ID;
  _targetSpeed = pattern.maxSpeed;
  _targetRadius = pattern.radiusOffset;
  _smoothChangeCounter = 0;
  _currentTimer = pattern.activeTime;
  for (const auto& bead : beads) bead->SetPattern(pattern);
}

// Only a pattern whose timer begins at 0 is endless: one that counts down to exactly 0 ends like any other.
void ZadudIdevRosaryManager::RunTimer() {
  if (_currentTimer < 0) return EndPattern();
  if (_currentTimer == 0) return;
  _currentTimer -= engine::Time::delta;
  if (_currentTimer == 0) _currentTimer = -engine::Time::delta;
}

void ZadudIdevRosaryManager::EndPattern() {
  // Before the event, so that a pattern set by a listener is not overwritten.
  SetPatternFromDatabase(DEACTIVATED_ROSARY_PATTERN);
  OnPatternEnded(*this);
}

// ---- all its beads

void ZadudIdevRosaryManager::RegenerateAllBeads() {
  for (const auto& bead : beads) bead->Regenerate();
}

void ZadudIdevRosaryManager::Recharge() {
  EndPattern();
  Start(RegenerateInTurn());
}

engine::Sequence ZadudIdevRosaryManager::RegenerateInTurn() {
  isRecharging = true;
  // The first bead returns at once and the others a second apart, so 8 beads keep the flag up for
  // 8 seconds.
  for (const auto& bead : beads) {
    if (rechargeFX && PoolManager::Instance()->HasPool(*rechargeFX)) TakeFromPool(rechargeFX, bead->Position());
    bead->Regenerate();
    co_await engine::Seconds(1);
  }
  isRecharging = false;
}

void ZadudIdevRosaryManager::HideBeads() {
  for (const auto& bead : beads) bead->Hide();
}

void ZadudIdevRosaryManager::ShowBeads() {
  for (const auto& bead : beads) bead->Show();
}

void ZadudIdevRosaryManager::DestroyAllBeads() {
  for (const auto& bead : beads) bead->ForceDestroy();
}

bool ZadudIdevRosaryManager::AllBeadsDestroyed() const {
  return std::ranges::all_of(beads, [](const auto& bead) { return bead->IsDestroyed(); });
}

// Counts on the bead being in stDestroyed already when it calls; otherwise the last one would
// still pass for alive.
void ZadudIdevRosaryManager::OnBeadDestroyed(ZadudIdevRosaryBead&) {
  if (AllBeadsDestroyed()) OnAllBeadsDestroyed();
}
