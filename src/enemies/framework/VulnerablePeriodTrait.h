#pragma once
#include "core/Trait.h"

class Enemy;

// Sets an enemy's IsVulnerable for a time. When two periods overlap, the first to end clears the flag.
class VulnerablePeriodTrait : public Trait {
  COMPONENT(VulnerablePeriodTrait, Trait)
  float vulnerablePeriodDuration = 0;  // authored, in seconds

  void StartVulnerablePeriod(Enemy& enemy);

 private:
  engine::Sequence Period(engine::Ref<Enemy> enemy);
};
