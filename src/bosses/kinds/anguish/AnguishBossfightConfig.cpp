/*
 * Serves the fight in the shaft with its flame wall and with markers picked at random, and runs
 * the spear that sticks in the wall. The spear listens to its trap: the first use starts a shake,
 * and the end of the shake breaks it. Reuse from the pool ends a leftover shake and makes the
 * spear whole again.
 */
#include "bosses/kinds/anguish/AnguishBossfightConfig.h"

#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "world/breakables/BreakableObject.h"
#include "world/scenery/FlameWalls.h"
#include "world/traps/TriggerBasedTrap.h"

DESCRIBE(AnguishBossfightConfig, FIELDS(maceSpline, beamPoints, spearComboPointsL, spearComboPointsR, flameWall))
DESCRIBE(AnguishCrashedSpear, FIELDS(trap, breakable))

void AnguishBossfightConfig::ShowFlameWall() const {
  constexpr float kHeight = 2.5f, kSwaySeconds = 2;
  FlameWall::Raise(*flameWall, kHeight, kSwaySeconds);
}

void AnguishBossfightConfig::HideFlameWall() const { FlameWall::Lower(*flameWall); }

engine::Object* AnguishBossfightConfig::GetDifferentBeamTransform(engine::Object* currentTransform) const {
  // Filters a copy, so the authored list stays complete. Coming from the middle of three points,
  // the result is left or right; null rules out no marker, which is how GetRandomBeamPoint draws
  // from the full list.
  Points others = beamPoints;
  std::erase_if(others, [&](const auto& point) { return point.Get() == currentTransform; });
  return others.empty() ? currentTransform : engine::Random::Pick(others).Get();
}

const AnguishBossfightConfig::Points& AnguishBossfightConfig::GetSpearPoints() const {
  return engine::Random::Unit() > 0.5f ? spearComboPointsL : spearComboPointsR;
}

// ---- a crashed spear

void AnguishCrashedSpear::Begin() { trap->OnUsedEvent.Add(this, &AnguishCrashedSpear::OnUsed); }

void AnguishCrashedSpear::OnObjectReuse() {
  // Comes before Restore, so that a Break set off by completing the shake cannot hit the renewed
  // spear.
  engine::Tween::Complete(trap->Host());
  _used = false;
  breakable->Restore();
}

void AnguishCrashedSpear::OnUsed(TriggerBasedTrap&) {
  // Further uses are ignored until OnObjectReuse clears the flag.
  if (std::exchange(_used, true)) return;
  Host().NeedBelow<BreakableDamageArea>().DamageAreaCollider()->SetEnabled(false);
  // The shake lasts as long as the trap's last delay, and Break waits for its end.
  engine::Tween::PunchPosition(trap->Host(), {0, 0.2f, 0}, trap->lastDelay, 20, 1,
                               {.onComplete = {this, &AnguishCrashedSpear::Break}});
}

void AnguishCrashedSpear::Break() { breakable->Use(); }
