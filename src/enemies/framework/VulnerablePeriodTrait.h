#pragma once
#include "core/Trait.h"

class Enemy;

// Opens a window in which its enemy is vulnerable. Of two that overlap, the first to end closes both.
class VulnerablePeriodTrait : public Trait {
  COMPONENT(VulnerablePeriodTrait, Trait)
  float vulnerablePeriodDuration = 0;  // authored, in seconds

  void StartVulnerablePeriod(Enemy& enemy);

 private:
  engine::Sequence Period(engine::Ref<Enemy> enemy);
};
